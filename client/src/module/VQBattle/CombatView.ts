import {
  type Callback,
  clock,
  type DisplayNode,
  NodeEvent,
  type Pointer,
  runCallback,
  stage,
  timer,
  tweenSeconds,
} from "../../../../engine";
import { inTurn } from "../../../../engine/host/turns";
import { zvCfg } from "../../../cfg/zvCfg";
import { ActorType, Camps } from "../../../message/enums";
import { UI_CombatView } from "../../../res/ui/VQBattle";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, UINameConst } from "../../manager/FGUI";
import { SoundUtils } from "../../manager/SoundUtils";
import { VQMainLevelTbl } from "../../tbl";
import * as VQViewUtils from "../../utils/VQViewUtils";
import { abortFight, GMgr, LOAD_FAILED_NOTICE, overFight } from "../combat/fightFlow";
import * as playback from "../combat/playback";
import { type BattleWorld, WorldFlags } from "../combat/world/BattleWorld";
import { FloatEffect } from "../floatText/FloatEffect";
import { VQFloatPromptCtrl } from "../VQFloatPromptItem/VQFloatPromptCtrl";
import { VQMagicWeaponSuitEffsTip } from "../VQMagicWeapon/VQMagicWeaponSuitEffsTip";
import { fightersOf } from "./actorLooks";
import { CombatSkills } from "./CombatSkills";
import {
  getCombatSpeed,
  LAST_FREE_STEP,
  mayUseStep,
  recoverSpeed,
  toggleCombatSpeed,
} from "./VQCombatSpeed";

export { setAutoBigSkillFlag } from "./VQCombatSpeed";

/** The field appears behind the start view after this part of its time. */
const FIELD_APPEARS = 0.3;
const HUD_FADES_SECONDS = 0.2;
/** The fight has stood still while the page was away, and so has its clock. */
const LONGEST_FRAME_MS = 100;

export interface CombatArgs {
  world: BattleWorld;
  showStart: boolean;
}

/** What every screen of a fight does. It owns no rule: it drives the world, and draws around its playback. */
export abstract class BattleScreen extends CombatSkills {
  override blockOther = true;

  readonly _blueBars: playback.HPBar[] = [];
  readonly _redBars: playback.HPBar[] = [];
  /** Milliseconds in which turns have been played. */
  fightTime = 0;
  /** The fight of several in a row for which buttons and bars are built. */
  fightIndex = -1;
  selectActor: playback.Actor | undefined = undefined;

  private suitTip: VQMagicWeaponSuitEffsTip | undefined;
  private isTipArmed = false;
  private isSettled = false;

  update(): void {
    const { _world: world, player } = this;
    // Called away, he casts nothing: a fight that needs him waits.
    if (!stage.pageVisible && !this._isAutoBigSkill && !this.isUnattended) return;
    const dt = clock.delta;
    if (player.hasFailed) return abortFight(LOAD_FAILED_NOTICE);
    if (world.curPlayerIndex !== this.fightIndex) this.showFight();
    // A guide that holds the fight holds its clock.
    const isHeld = this._speed === 0 || playback.isCombatPlayerPaused(player);
    this.updateTime(isHeld ? 0 : Math.min(dt, LONGEST_FRAME_MS));
    this.updateBars();
    this.updateDous();
    this.updateSides(dt);
    if (this.isTeamBoss) this.updateTeamBoss(dt);
    if (playback.isCombatPlayerHasTurnData(player) && !isHeld) {
      this.fightTime += dt;
      this.refreshBattleInfos();
    }
    this.updateSkills();
    // Last: the world may end the fight, and this view with it.
    world.update(dt / 1000, this._speed);
  }

  initHPBars(): void {
    const { player, ui } = this;
    playback.recreateHPBars(this._blueBars, player, ui, Camps.Blue);
    if (!this.isTeamBoss) playback.recreateHPBars(this._redBars, player, ui, Camps.Red);
  }

  updateBars(): void {
    const { player, _blueBars, _redBars, _showMaskActorUIDs: lit } = this;
    if (!player.isActing) VQViewUtils.onBattleCastShowMask(this.ui, lit);
    // The cast before it may only now take its total off the screen.
    if (lit.length > 0) this.ui.m_maskState.selectedIndex = 1;
    playback.updateHPBars(_blueBars, player, Camps.Blue, lit);
    playback.updateHPBars(_redBars, player, Camps.Red, lit);
    playback.updateActorsVisibility(player, lit, _blueBars, _redBars);
  }

  onClickSpeedUp(): void {
    const speed = toggleCombatSpeed();
    // The guide has stopped the fight, and sets the speed when it lets go.
    const isHeld = this._speed === 0;
    this._speed = speed;
    this.setSpeedSelect();
    if (isHeld) this._speed = 0;
  }

  setSpeedSelect(): void {
    let step = Math.max(0, zvCfg.combatSpeeds.indexOf(this._speed));
    if (!mayUseStep(step)) {
      step = LAST_FREE_STEP;
      recoverSpeed();
      this._speed = getCombatSpeed();
    }
    const button = this.ui.m_btn_speedup;
    button.m_speed.selectedIndex = step;
    button.m_title.text = `${zvCfg.combatSpeeds[step]}倍`;
  }

  showStart(): void {
    const { ui, player } = this;
    playback.pauseCombatPlayer(player);
    if (stage.canvas) this.updateFirstInTurn();
    const isActiveOpen = this.uiData?.isActiveOpen;
    const args: [playback.CombatPlayer, string?] = [player, this.bossName];
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQCombatStart, { args, isActiveOpen });
    ui.m_hud.visible = player.root.visible = false;
    const duration = zvCfg.combatStartDelay * 1000;
    timer.once(duration * FIELD_APPEARS, this, () => {
      ui.m_hud.visible = player.root.visible = true;
      ui.m_enter.play();
      playback.resetPlayerZoom(player);
    });
    timer.once(duration, this, this.closeStart);
  }

  closeStart(): void {
    FGUIManager.ins.closePanel(UINameConst.VQCombatStart.uiName);
    if (!this.showBattleGuide(true)) playback.resumeCombatPlayer(this.player);
    this.setAutoBigSkillBtnState();
  }

  /** The level's own guide, if it has one. A fight that is paused for it goes on when it closes. */
  showBattleGuide(isPause: boolean): boolean {
    const [key, page] = VQMainLevelTbl.getCfg(this._world?.options.levelID ?? 0)?.battleGuide ?? [];
    const view = key && UINameConst.getUIInfoByKey(key);
    if (!view) return false;
    FGUIManager.ins.createOrOpenPanel2(view, {
      args: [page, this.player, isPause],
      openErrorBack: () => isPause && playback.resumeCombatPlayer(this.player),
      ...overFight(),
    });
    return true;
  }

  initExitAndBack(world: BattleWorld): void {
    const { m_btn_back, m_btn_exit, m_btn_skip } = this.ui;
    m_btn_back.visible = this.hasFlag(WorldFlags.CanBack);
    m_btn_exit.visible = this.hasFlag(WorldFlags.CanExit);
    m_btn_skip.visible = world.options.skipRound !== undefined;
    m_btn_skip.grayed = !this.maySkip;
  }

  onClickExit(): void {
    if (this.hasFlag(WorldFlags.ExitWithoutConfirm)) return this._world.exit();
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQBattleExitItemView, {
      args: this._world,
      showAni: enumWindowAniType.Scale,
      ...overFight(),
    });
  }

  onClickSkip(): void {
    if (this.maySkip) this._world.skip();
    else FloatEffect.upItems(`第${this._world.options.skipRound}回合起可以跳过`);
  }

  onClickBG({ stageX, stageY }: Pointer): void {
    const actor = playback.peekActorFromScreen(this.player, stageX, stageY);
    if (actor && !actor.destroyed) this.showActorInfo(actor);
    else this.closeActorInfo();
  }

  onStageClickCB({ target }: Pointer): void {
    if (!this.suitTip || this.suitTip.dontCloseMe(target)) return;
    if (this.isTipArmed) this.closeSuitTip();
    else this.isTipArmed = true;
  }

  override onAwake(): void {
    const { ui } = this;
    ui.m_bg.onClick(this, this.onClickBG);
    ui.m_btn_bigSkillAuto.onClick(this, this.onClickAutoBigSkill);
    ui.m_btn_speedup.onClick(this, this.onClickSpeedUp);
    ui.m_btn_skip.onClick(this, this.onClickSkip);
    ui.m_btn_exit.onClick(this, this.onClickExit);
    ui.m_btn_back.onClick(this, () => this._world.back?.());
    ui.m_btn_info.onClick(this, this.onClickInfo);
    ui.m_btn_suit.onClick(this, this.onClickSuit);
  }

  protected begin({ world, showStart }: CombatArgs): void {
    const { ui } = this;
    const { combatLayer, floatLayer } = world.player.layers;
    this._world = world;
    this._speed = getCombatSpeed();
    for (const layer of [combatLayer, floatLayer]) ui.m_field.addChild(layer);
    this.placeField();
    world.player.onNumber = (isDamage, value, camp) => {
      // A cast's total still stands while the next one strikes.
      if (this._showMaskActorUIDs.length === 0)
        return VQViewUtils.countTotalDamage(ui, isDamage, value, camp);
      VQViewUtils.onTotalDamageOrHealShow(ui, isDamage, value, camp);
      ui.m_counted.play();
    };
    this.initHeader();
    this.initSkills();
    this.initExitAndBack(world);
    this.setSpeedSelect();
    VQViewUtils.onRoundBattleStartSetBGMusic(world.options.fightSign, this);

    E.ins
      .on(EventName.VQ_BATTLE_CAST_SKILL, this, this.onBattleCastSkill)
      .on(EventName.VQ_BATTLE_RANDOM_SKILL, this, this.onBattleRandomSkill)
      .on(EventName.VQ_COMBAT_NEXT_RED_UNITS_COUNTER, this, this.onNextFightCounter)
      .on(EventName.OPEN_OR_CLOSE_SETTLEMENT_VIEW, this, this.onSettlement);
    stage.on(NodeEvent.CLICK, this, this.onStageClickCB);
    stage.on(NodeEvent.RESIZE, this, this.placeField);
    timer.frameLoop(1, this, this.update);
    if (showStart) this.showStart();
  }

  override onDisable(): void {
    // The end of the fight plays what is open then.
    SoundUtils.ins.ofViews.delete(this);
    this.co.abort();
    this.closeSmallViews();
    FGUIManager.ins.closePanel(UINameConst.VQCombatStart.uiName);
    // Closed from outside: without its screen a fight would never end.
    if (GMgr.world !== this._world) return;
    if (this.isSettled) E.ins.event(EventName.OPEN_OR_CLOSE_SETTLEMENT_VIEW, false);
    if (GMgr.world === this._world) abortFight();
  }

  /** Only his own are known: not those of others' fights. */
  private get hasOwnSuits(): boolean {
    const { username, vq_antique } = DC.selfVo;
    const isHis = ({ initParams: one }: playback.Actor) =>
      one.type === ActorType.Hero && one.username === username;
    return (
      fightersOf(this.player, Camps.Blue).some(isHis) &&
      VQViewUtils.getHeroAntiqueSuitInfos(vq_antique).length > 0
    );
  }

  protected get maySkip(): boolean {
    return (
      Math.max(1, playback.getRound(this.player)) >= (this._world.options.skipRound ?? Infinity)
    );
  }

  /** A server's world makes its actors in its first update, which is too much beside a frame's work. */
  private updateFirstInTurn(): void {
    timer.clear(this, this.update);
    void inTurn("first", () => {
      if (GMgr.world !== this._world) return;
      timer.frameLoop(1, this, this.update);
      this._world.update(0, this._speed);
    });
  }

  /** The playback counts from the stage's corner, wherever the view stands. */
  private placeField(): void {
    const { x, y } = this.ui.globalToLocal(0, 0);
    this.ui.m_field.setXY(x, y);
  }

  protected showFight(): void {
    this.fightIndex = this._world.curPlayerIndex;
    this.closeActorInfo();
    this.ui.m_btn_suit.visible = this.hasOwnSuits;
    this.buildSkillButtons();
    this.initHPBars();
    this.showSides();
  }

  protected refreshBattleInfos(): void {
    this.ui.m_btn_skip.grayed = !this.maySkip;
    if (this.selectActor?.destroyed) this.closeActorInfo();
  }

  private async onBattleRandomSkill(
    camp: Camps,
    candidates: readonly number[],
    chosen: number,
    _spine: DisplayNode | undefined,
    _url: string,
    handler: Callback,
  ): Promise<void> {
    try {
      await playback.showRandomSkillUIEffect(this.ui, this.co, camp, candidates, chosen);
    } finally {
      runCallback(handler);
    }
  }

  private onSettlement(opens: boolean): void {
    if (!opens) return;
    this.isSettled = true;
    this.leaveOnlyField();
    // What was said in the fight would stand below its result.
    if (!FGUIManager.ins.isBelowHisOwn(this.ui)) VQFloatPromptCtrl.ins.forgetTexts();
  }

  /** Behind a settlement. */
  protected leaveOnlyField(): void {
    this.closeSmallViews();
    this.removeFinger();
    const { m_hud } = this.ui;
    m_hud.touchable = false;
    // It goes while the dark comes over the field.
    tweenSeconds.to(m_hud, { alpha: 0 }, HUD_FADES_SECONDS, {
      owner: this,
      onComplete: () => (m_hud.visible = false),
    });
  }

  private showActorInfo(actor: playback.Actor): void {
    const view = UINameConst.VQActorInfoView;
    if (actor === this.selectActor && FGUIManager.ins.getActivePanel(view.uiName)) return;
    this.closeActorInfo();
    // What the hand points out would lie below it.
    if (!this.guideBigSkillState) this.removeFinger();
    this.selectActor = actor;
    FGUIManager.ins.createOrOpenPanel2(view, { args: [this.player, actor], ...overFight() });
  }

  private closeActorInfo(): void {
    this.selectActor = undefined;
    FGUIManager.ins.closePanel(UINameConst.VQActorInfoView.uiName);
  }

  private onClickInfo(): void {
    this.closeActorInfo();
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQBattleInfoView, {
      args: [this.player, (actor: playback.Actor) => this.showActorInfo(actor)],
      showAni: enumWindowAniType.Scale,
      ...overFight(),
    });
  }

  private onClickSuit(): void {
    if (this.suitTip) return;
    this.isTipArmed = false;
    this.suitTip = new VQMagicWeaponSuitEffsTip(this.ui, DC.selfVo.vq_antique);
  }

  private closeSuitTip(): void {
    this.suitTip?.dispose();
    this.suitTip = undefined;
  }

  private closeSmallViews(): void {
    this.closeActorInfo();
    this.closeSuitTip();
    FGUIManager.ins.closePanel(UINameConst.VQBattleInfoView.uiName);
    FGUIManager.ins.closePanel(UINameConst.VQBattleGuideView.uiName);
    FGUIManager.ins.closePanel(UINameConst.VQBattleExitItemView.uiName);
  }
}

/** The screen of every fight but those of a team that goes in one after another. */
export class CombatView extends BattleScreen {
  static override ui = UI_CombatView;

  override onEnable(args: CombatArgs): void {
    this.begin(args);
  }
}
