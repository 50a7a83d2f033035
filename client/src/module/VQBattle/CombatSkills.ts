import { type Callback, Coroutine, runCallback, timer, type UIObject } from "../../../../engine";
import { ActorType, Camps, CustomIndexEm, SkillType, TurnActionType } from "../../../message/enums";
import type { HeroInitParams } from "../../../message/fight/actorParams";
import { LingBaoBattleData } from "../../../message/game/LingBaoMsg";
import { type EnergyBead, Hand, type SkillButton } from "../../../res/ui/VQBattle";
import { DC } from "../../manager/DataCenter";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { VQSkillClientTbl, VQSkillTbl } from "../../tbl";
import * as VQViewUtils from "../../utils/VQViewUtils";
import { GuideBigSkillState } from "../../utils/VQViewUtils";
import { VQ_Drop_ICON_URL } from "../../VQDefines";
import * as playback from "../combat/playback";
import { FightType, VQServerCombatMgr } from "../combat/server-combat";
import { WorldFlags } from "../combat/world/BattleWorld";
import { WorldFightSign } from "../combat/WorldFightSign";
import { FloatEffect } from "../floatText/FloatEffect";
import { VQAutoExploreMgr } from "../VQAutoExplore/VQAutoExploreMgr";
import { FromEm } from "../VQFight/FightEnum";
import { VQFightMgr } from "../VQFight/VQFightMgr";
import { CombatHeader } from "./CombatHeader";
import { getAutoBigSkillFlag, getCombatSpeed, setAutoBigSkillFlag } from "./VQCombatSpeed";

/** A tapped skill comes in the next turn, or in the one after it if the foe's comes first. */
const READY_TURNS = 3;
const AUTO_HINT_MS = 5000;
/** So long the guide's words stay for somebody who may not be looking. */
const READING_MS = 8000;

export interface BigSkillSlot extends VQViewUtils.BigSkillButton {
  /** 0 in an empty slot. */
  skillId: number;
  icon: string;
  skillIndex: number;
  cost: number;
  isAuto: boolean;
  skillBtn: SkillButton;
  fbSkillReadyBar: SkillButton["m_ready"];
}

/** The battle screen's big skills: energy, buttons, the auto switch, and the guides to both. */
export abstract class CombatSkills extends CombatHeader {
  _bigSkillInfos: BigSkillSlot[] = [];
  _speed = 1;
  _isAutoBigSkill = false;
  /** Who stays lit while a skill darkens the field. */
  readonly _showMaskActorUIDs: number[] = [];
  guideBigSkillState = GuideBigSkillState.None;
  inputTurnIndex = -1;
  dous: EnergyBead[] = [];
  _finger: Hand | undefined = undefined;

  protected readonly co = new Coroutine();

  /** Whose input that was, if the fight has taken it. */
  private inputSlot: BigSkillSlot | undefined;

  /**
   * The auto challenge or auto exploration has begun it, or he has gone to his camp since his step: he may not
   * be looking, and the big skills are cast by themselves. What he begins himself meanwhile is his to fight.
   */
  protected get isUnattended(): boolean {
    const { from } = VQFightMgr.ins;
    if (from === FromEm.MainLevel || from === FromEm.MainTower) return VQFightMgr.levelAuto;
    if (VQServerCombatMgr.ins.fight?.type === FightType.JiJingZhiTa) return VQFightMgr.muteAuto;
    const isSquareBoss = this._world.options.fightSign === WorldFightSign.SquareBoss;
    const isMetOnTheWay = isSquareBoss || this.uiData?.isActiveOpen === false;
    return isMetOnTheWay && (VQAutoExploreMgr.ins.isOpen || FGUIManager.ins.isBelowHisOwn(this.ui));
  }

  /** The fight stands still until the guided skill is cast. */
  private get isGuideWaiting(): boolean {
    return this.guideBigSkillState !== GuideBigSkillState.None && this._speed === 0;
  }

  /** What has been tapped in this turn, for the next: there is room for one. */
  private get comingSkill(): BigSkillSlot | undefined {
    return this.inputTurnIndex === this.player.globalTurnIndex ? this.inputSlot : undefined;
  }

  /** Tapped, and neither cast nor given up: the turn on the screen knows nothing of it yet. */
  private get unpaidSkill(): BigSkillSlot | undefined {
    return this._bigSkillInfos.find(
      ({ fbSkillReadyBar: bar, skillId }) => bar.visible && this.castOf(skillId) < 0,
    );
  }

  /** What the next skill has to live on, once the one that is under way is paid. */
  private get spareEnergy(): number {
    const soul = playback.getHeroSoulActor(this.player, Camps.Blue);
    if (!soul) return 0;
    const left = Math.min(soul.energy, playback.energyAfterTurn(this.player, soul));
    return left - (this.unpaidSkill?.cost ?? 0);
  }

  onBigSkillBtnClick(index: number): boolean {
    const slot = this._bigSkillInfos.at(index);
    if (!slot || this.hasFlag(WorldFlags.CantCast)) return false;
    if (this.guideBigSkillState && !(slot.canCast && this.endGuideCastSkill(index))) return false;
    const coming = this.comingSkill;
    if (coming && coming !== slot) return false;
    if (!VQViewUtils.onBigSkillBtnClick(slot)) return false;
    this.inputTurnIndex = this.player.globalTurnIndex;
    // A second tap on it asks for nothing new.
    if (this._world.castBigSkill(slot.skillIndex) || coming) {
      this.inputSlot = slot;
      // One that still waits behind the foe's skill gives way to it.
      for (const { fbSkillReadyBar: bar } of this._bigSkillInfos)
        if (bar !== slot.fbSkillReadyBar) bar.visible = false;
    } else {
      this.inputSlot = undefined;
      slot.fbSkillReadyBar.visible = false;
      FloatEffect.upItems("这一下没赶上，等会儿再点它");
    }
    return true;
  }

  endGuideCastSkill(index: number): boolean {
    if (index !== VQViewUtils.getGuideBigSkillIndex(this.guideBigSkillState)) return false;
    timer.clear(this, this.castGuidedSkill);
    this._world.__endDelayNextFinish?.();
    this._speed = getCombatSpeed();
    this.removeFinger();
    this._bigSkillInfos[index].skillBtn.m_guide.visible = false;
    DC.setCustomData(CustomIndexEm.VQCombat, "guideBigSkill", this.guideBigSkillState);
    this.guideBigSkillState = GuideBigSkillState.None;
    return true;
  }

  onClickAutoBigSkill(): void {
    if (this.hasFlag(WorldFlags.HighLightAutoCast)) return;
    if (!this.guideBigSkillState) this.removeFinger();
    this._isAutoBigSkill = !this._isAutoBigSkill;
    for (const slot of this._bigSkillInfos) slot.isAuto = this._isAutoBigSkill;
    setAutoBigSkillFlag(this._isAutoBigSkill ? 1 : 0);
    this.setAutoBigSkillBtnState();
    if (!this.isGuideWaiting) return;
    // The switch answers the guide, too.
    if (this._isAutoBigSkill) this.castGuidedSkill();
    else if (!this.isUnattended) timer.clear(this, this.castGuidedSkill);
  }

  setAutoBigSkillBtnState(): void {
    const { m_state, m_t0 } = this.ui.m_btn_bigSkillAuto;
    m_state.selectedIndex = this._isAutoBigSkill ? 1 : 0;
    if (this._isAutoBigSkill) return m_t0.play(undefined, -1);
    m_t0.stop();
    if (!this.guideBigSkillState) this.startAutoCastGuide();
  }

  async onBattleCastSkill(
    skillId: number,
    caster: playback.Actor,
    handler: Callback,
    skillCounter: number,
    targetActorUIDs: readonly number[],
  ): Promise<void> {
    const { ui, co, _bigSkillInfos: slots } = this;
    const mark = () =>
      VQViewUtils.onBattleCastShowMask(ui, this._showMaskActorUIDs, targetActorUIDs);
    try {
      await playback.showSkillUIEffect(ui, co, this, slots, skillId, caster, skillCounter, mark);
    } finally {
      runCallback(handler);
    }
  }

  showFingerAt(x: number, y: number): void {
    if (!this._finger) {
      this._finger = this.ui.addChild(Hand.create());
      this._finger.m_t0.play(undefined, -1);
    }
    this._finger.setXY(x, y);
  }

  updateDous(): void {
    const soul = playback.getHeroSoulActor(this.player, Camps.Blue);
    if (!soul) return;
    this.dous.forEach((bead, i) => {
      const state = soul.energy > i ? 1 : 0;
      if (state === bead.m_c1.selectedIndex) return;
      bead.m_c1.selectedIndex = state;
      if (state) bead.m_t0.play();
    });
  }

  protected initSkills(): void {
    const mayCast = !this.hasFlag(WorldFlags.CantCast);
    this.dous = VQViewUtils.collectEnergyDou(this.ui.m_skillButtons);
    this._isAutoBigSkill = this.hasFlag(WorldFlags.HighLightAutoCast) || !!getAutoBigSkillFlag();
    if (mayCast) this.guideBigSkillState = VQViewUtils.getBigSkillGuildState();
  }

  /** For each fight of several in a row. */
  protected buildSkillButtons(): void {
    const { m_skill0, m_skill1, m_skill2 } = this.ui.m_skillButtons;
    const params = playback.getHeroActor(this.player, Camps.Blue)?.initParams;
    const hero = params?.type === ActorType.Hero ? params : undefined;
    this._bigSkillInfos = [m_skill0, m_skill1, m_skill2].map((skillBtn, index) =>
      this.makeSlot(skillBtn, index, hero),
    );
    const isBare = this._bigSkillInfos.every(({ skillId }) => !skillId);
    const { m_isBare, m_bare } = this.ui.m_skillButtons;
    m_isBare.selectedIndex = Number(isBare);
    m_bare.text = hero ? "没带灵宝" : "主角没上场";
    for (const { skillBtn } of this._bigSkillInfos) skillBtn.m_title.visible = !isBare;
    const guided = this._bigSkillInfos[VQViewUtils.getGuideBigSkillIndex(this.guideBigSkillState)];
    if (!guided?.skillId) this.guideBigSkillState = GuideBigSkillState.None;
    this.setAutoBigSkillBtnState();
  }

  protected updateSkills(): void {
    const { player, spareEnergy, unpaidSkill } = this;
    const isWatched = this.hasFlag(WorldFlags.CantCast);
    const isReadyOver = player.globalTurnIndex >= this.inputTurnIndex + READY_TURNS;
    for (const slot of this._bigSkillInfos) {
      const { skillId, skillIndex, skillBtn } = slot;
      if (!skillId) continue;
      const rest = player.turnData?.bigSkillCDs[skillIndex] ?? 0;
      slot.isInCD = rest > 0;
      const isPayable = slot === unpaidSkill || spareEnergy >= slot.cost;
      slot.canCast = isPayable && playback.isBigSkillCanCast(player, skillIndex);
      if (isReadyOver) slot.fbSkillReadyBar.visible = false;
      // Between two lists of turns nothing is known.
      if (!player.turnData) continue;
      const isResting = slot.isInCD && !this.isStillToCome(skillId);
      const isLit = slot.canCast && !isWatched;
      skillBtn.m_state.selectedPage = isResting ? "resting" : isLit ? "ready" : "waiting";
      if (!isResting) continue;
      skillBtn.m_rounds.text = String(rest);
      skillBtn.m_shade.value = rest / Math.max(rest, VQSkillTbl.getCfg(skillId)?.CD ?? 0);
    }
    if (this.guideBigSkillState) this.updateGuide();
    else if (this._isAutoBigSkill || this.isUnattended) this._world.autoCastBigSkill();
  }

  /** A turn's record tells how it ends: before its cast is seen, the skill rests there already. */
  private isStillToCome(skillId: number): boolean {
    const { turnData, actionIndex, isActing } = this.player;
    // One that only stands by has no place in them yet.
    const isExhausted = actionIndex > (turnData?.actions.length ?? 0);
    const next = isExhausted ? 0 : actionIndex + Number(isActing);
    return this.castOf(skillId) >= next;
  }

  /** Where the turn on the screen has it; -1 for nowhere. */
  private castOf(skillId: number): number {
    const uid = playback.getHeroSoulActor(this.player, Camps.Blue)?.initParams.uid;
    const actions = this.player.turnData?.actions ?? [];
    return actions.findLastIndex(
      (action) =>
        action.type === TurnActionType.Cast && action.skill === skillId && action.uid === uid,
    );
  }

  protected removeFinger(): void {
    timer.clear(this, this.endAutoCastGuide);
    this._finger?.dispose();
    this._finger = undefined;
    this.ui.m_hint.visible = false;
  }

  private makeSlot(skillBtn: SkillButton, skillIndex: number, hero?: HeroInitParams): BigSkillSlot {
    const skill = hero?.skills
      .flatMap(({ id }) => VQSkillTbl.getCfg(id) ?? [])
      .filter(({ skillType }) => skillType === SkillType.BigSkill)
      .at(skillIndex);
    const skillId = skill?.id ?? 0;
    const look = VQSkillClientTbl.getCfg(skillId);
    const worn = new LingBaoBattleData().copydata(hero?.lingbaobattleData);
    const lingbaoInfo = VQViewUtils.getHeroLingBaoInfos(worn).find(({ lingbaoCFG }) =>
      lingbaoCFG.trueSkill.includes(skillId),
    );
    const pic = lingbaoInfo && `${VQ_Drop_ICON_URL}${lingbaoInfo.lingbaoCFG.pic}.png`;
    const icon = (skillBtn.m_icon.icon = pic ?? look?.getSkillIcon() ?? "");
    skillBtn.m_title.text = look?.name ?? "未佩戴";
    skillBtn.m_cost.text = String(skill?.costNum ?? "");
    skillBtn.m_bg.quality = lingbaoInfo?.starCFG.quality ?? 1;
    skillBtn.m_state.selectedPage = skill ? "waiting" : "empty";
    skillBtn.m_ready.visible = false;
    skillBtn.setClick(() => this.onBigSkillBtnClick(skillIndex) || this.tellWhyNot(skillIndex));
    return {
      skillId,
      icon,
      skillIndex,
      cost: skill?.costNum ?? 0,
      isInCD: false,
      canCast: false,
      isAuto: this._isAutoBigSkill,
      skillBtn,
      fbSkillReadyBar: skillBtn.m_ready,
      lingbaoInfo,
    };
  }

  private tellWhyNot(index: number): void {
    const { skillId, cost, isInCD } = this._bigSkillInfos[index];
    if (isInCD) return;
    // Where pets fight alone, his lingbao stay with him.
    const isHeroHere = playback.getHeroActor(this.player, Camps.Blue) !== undefined;
    if (!skillId)
      FloatEffect.upItems(isHeroHere ? "佩戴灵宝后，可以在这里施放" : "主角没上场，灵宝用不了");
    else if (this.hasFlag(WorldFlags.CantCast)) FloatEffect.upItems("这一场只能看，灵宝自己出手");
    else if (this.spareEnergy < cost) {
      const { unpaidSkill } = this;
      const name = unpaidSkill?.skillBtn.m_title.text;
      FloatEffect.upItems(name ? `灵力先给「${name}」，攒够了再点它` : "灵力不足");
    } else if (this.comingSkill) FloatEffect.upItems("一回合只出一招，下一回合再点它");
    else if (this.guideBigSkillState) {
      const guided = VQViewUtils.getGuideBigSkillIndex(this.guideBigSkillState);
      const name = this._bigSkillInfos[guided].skillBtn.m_title.text;
      FloatEffect.upItems(`先试试「${name}」，亮了就点它`);
    }
  }

  /** The fight stands still from the moment at which the guided skill can be cast. */
  private updateGuide(): void {
    const slot = this._bigSkillInfos[VQViewUtils.getGuideBigSkillIndex(this.guideBigSkillState)];
    if (!slot?.canCast || slot.isInCD || playback.isCombatPlayerPaused(this.player)) return;
    const { turnData } = this.player;
    // In the last turn there is none left to cast it in.
    if (!turnData?.blueAliveNum || !turnData.redAliveNum) return;
    if (!this.isGuideWaiting) {
      // It lies over the buttons.
      FGUIManager.ins.closePanel(UINameConst.VQActorInfoView.uiName);
      if (this.isUnattended || this._isAutoBigSkill)
        timer.once(READING_MS, this, this.castGuidedSkill);
    }
    this._speed = 0;
    slot.skillBtn.m_guide.visible = true;
    this.pointAt(slot.skillBtn, "灵力够了，点击灵宝施放技能");
  }

  private castGuidedSkill(): void {
    this.onBigSkillBtnClick(VQViewUtils.getGuideBigSkillIndex(this.guideBigSkillState));
  }

  /** Whoever was there has read it, and leaves the switch off. */
  private endAutoCastGuide(): void {
    this.removeFinger();
    if (!this.isUnattended) setAutoBigSkillFlag(0);
  }

  /** Until he has tried the switch, or has read this once. */
  private startAutoCastGuide(): void {
    const hasSkill = this._bigSkillInfos.some(({ skillId }) => skillId);
    if (!hasSkill || getAutoBigSkillFlag() !== undefined || this._finger) return;
    if (playback.isCombatPlayerPaused(this.player) || this.hasFlag(WorldFlags.CantCast)) return;
    this.pointAt(this.ui.m_btn_bigSkillAuto, "打开自动，灵宝会自己出手");
    timer.once(AUTO_HINT_MS, this, this.endAutoCastGuide);
  }

  private pointAt(target: UIObject, hint: string): void {
    // The next of a team's fights may begin behind the settlement.
    if (!target.isShowing || !this.ui.m_hud.touchable) return;
    const middle = target.localToGlobal(target.width * 0.6, target.height * 0.5);
    const { x, y } = this.ui.globalToLocal(middle.x, middle.y);
    this.showFingerAt(x, y);
    this.ui.m_hint.set({ text: hint, visible: true });
  }
}
