import type { FightResult, TeamMate } from "../../../message/commands";
import { ActorType, Camps } from "../../../message/enums";
import type { InventoryAddGS2C } from "../../../message/game/Inventory";
import { type TeamateCard, UI_VQBattleTeamView } from "../../../res/ui/VQBattle";
import { GSMIns } from "../../manager/DataCenter";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { VQGuildBossSettingTbl } from "../../tbl";
import { StringUtils } from "../../utils/StringUtils";
import { getActorName, isBigBoss, showPlayer } from "../../utils/VQViewUtils";
import * as flow from "../combat/fightFlow";
import * as playback from "../combat/playback";
import { VQServerCombatMgr } from "../combat/server-combat";
import { type CastFn, createServerWorld } from "../combat/server-world";
import { CombatFinishCode } from "../combat/world/BattleWorld";
import { ItemMgr } from "../item/ItemMgr";
import { BattleScreen } from "./CombatView";
import { type BattleTeamArgs, BattleTeamViewType } from "./teamFight";

enum ItemState {
  NotFight,
  Fighting,
  Dead,
}

/** The screen offers to skip from this round on. */
const skipRound = 2;
const ROUNDS = 5;
const HERO_SCALE = 0.34;

/** The layers into which a fight draws. */
export const getCombatLayers = flow.getCombatLayers;

/** A team against one boss: each member has his own fight, and the boss keeps his wounds. */
export class VQBattleTeamView extends BattleScreen {
  static override ui = UI_VQBattleTeamView;
  static readonly getCombatLayers = getCombatLayers;

  declare ui: UI_VQBattleTeamView;
  args!: BattleTeamArgs;
  curPlayerIndex = -1;
  bossUID = 0;
  isEnd = false;
  settlementResult: boolean | undefined = undefined;

  override onAwake(): void {
    super.onAwake();
    this.ui.m_btn_leave.onClick(this, () => flow.endFight());
  }

  override onEnable(args: BattleTeamArgs): void {
    this.args = args;
    this.cards.forEach((card, at) => {
      card.visible = at < args.players.length;
      if (card.visible) this.initTeamate(card, args.players[at]);
    });
    this.beginFight();
  }

  beginFight(): void {
    const { args } = this;
    const cast = VQServerCombatMgr.ins.createAsyncCast();
    const castAndKeep: CastFn = async (inputs) => {
      const result = await cast(inputs);
      if (result) args.fightResult = result;
      return result;
    };
    const boss = this.findBossParams();
    this.bossUID = boss?.uid ?? 0;
    const world = createServerWorld(getCombatLayers(), args.fightResult, castAndKeep, {
      bgURL: args.bgURL,
      skipRound,
      userdata: { cfg: boss && { name: getActorName(boss) }, maxScore: args.best },
      finishCallback: (code, _world, _blueAlive, redAlive) =>
        this.onFightEnd(redAlive === 0, code === CombatFinishCode.Skip),
    });
    flow.takeScreen(world);
    this.begin({ world, showStart: false });
    this.ui.m_btn_skip.visible = false;
  }

  /** The one before him has done what he could. */
  showNextFight(): void {
    this.setItemState(this.curPlayerIndex, ItemState.Dead);
    this.curPlayerIndex = this._world.curPlayerIndex;
    this.setItemState(this.curPlayerIndex, ItemState.Fighting);
  }

  onFightEnd(win: boolean, skip: boolean): void {
    flow.abortOnCutLine(false);
    this.isEnd = true;
    this.settlementResult = win;
    // Without a line, now or before the reward has come, none will.
    const isLost = !VQServerCombatMgr.ins.fight;
    VQServerCombatMgr.ins.endFight(skip);
    if (isLost || this.args.type === BattleTeamViewType.GuildBoss) return this.showSettlement();
    GSMIns.on("close", this, () => this.showSettlement());
  }

  /** Once, after the end. */
  onInventoryResult(
    inventory: InventoryAddGS2C,
    fightResult: FightResult | undefined,
    win: boolean,
  ): void {
    if (!this.isEnd || this.args.inventory)
      throw new Error("a reward has come that nobody waits for");
    this.args.inventory = inventory;
    this.settlementResult = this.args.isWin = win;
    if (fightResult?.turns.length) this.args.fightResult = fightResult;
    this.showSettlement();
  }

  refreshRoundLeft(): void {
    const text = `${Math.max(0, ROUNDS - playback.getLogicRound(this.player))}回合`;
    if (this.ui.m_roundLeft.title !== text) this.ui.m_roundLeft.title = text;
  }

  refreshBossInfo(): void {
    const { m_team_boss_hp: bar, m_lab_totalDamage: harm } = this.ui;
    const boss = playback.findActor(this.player, this.bossUID);
    if (!boss) return;
    bar.m_hp.max = boss.hpMax;
    bar.m_hp.value = Math.max(0, boss.hp);
    bar.m_percent.text = `${Math.ceil((100 * Math.max(0, boss.hp)) / boss.hpMax)}%`;
    const text = StringUtils.convertNum(this.harm);
    if (harm.text !== text) harm.text = text;
  }

  /** His pets count with him, but neither dog nor lamp. */
  refreshPlayerHP(): void {
    const card = this.cards.at(this.curPlayerIndex);
    if (this.curPlayerIndex < 0 || !card) return;
    let [hp, hpMax] = [0, 0];
    for (const actor of this.player.actors) {
      const { type, uid } = actor.initParams;
      const counts = uid >= 0 && type !== ActorType.Partner && type !== ActorType.Ghost;
      if (actor.camp !== Camps.Blue || !counts) continue;
      hp += Math.max(0, actor.hp);
      hpMax += actor.hpMax;
    }
    card.m_hp.max = Math.max(hpMax, 1);
    card.m_hp.value = hp;
  }

  initTeamate(card: TeamateCard, user: TeamMate): void {
    card.m_level.setVars({ value: user.lv });
    card.m_head.setHeroHead(user.headIcon, user.lv, 0, user.sex);
    card.m_name.text = user.nickname;
    card.m_hp.max = card.m_hp.value = 1;
    card.m_state.selectedIndex = ItemState.NotFight;
    void showPlayer(card.m_pos, user, HERO_SCALE);
  }

  setItemState(index: number, state: ItemState): void {
    const card = index < 0 ? undefined : this.cards.at(index);
    if (!card) return;
    card.m_state.selectedIndex = state;
    card.m_shout.visible = state === ItemState.Fighting;
    if (state === ItemState.Fighting) card.m_t0.play();
  }

  override getRoundMax(): number {
    return VQGuildBossSettingTbl.getCfg(1)?.guildbossround ?? ROUNDS;
  }

  protected override get isTeamBoss(): boolean {
    return true;
  }

  protected override showFight(): void {
    const isFirst = this.fightIndex < 0;
    super.showFight();
    const boss = playback.findActor(this.player, this.bossUID);
    if (isFirst && boss)
      Object.assign(boss, { hp: this.args.bossCurHP, hpMax: this.args.bossMaxHP });
    this.showNextFight();
  }

  protected override updateTeamBoss(): void {
    this.refreshBossInfo();
    this.refreshPlayerHP();
    this.refreshRoundLeft();
  }

  protected override refreshBattleInfos(): void {
    super.refreshBattleInfos();
    const { m_btn_skip, m_round } = this.ui;
    const round = playback.getLogicRound(this.player);
    m_btn_skip.visible ||= round >= skipRound || this.curPlayerIndex > 0;
    m_round.text = `${Math.max(1, round)}/${this.getRoundMax()}`;
  }

  private get cards(): TeamateCard[] {
    const { m_player0, m_player1, m_player2 } = this.ui;
    return [m_player0, m_player1, m_player2];
  }

  private get harm(): number {
    const hp = playback.findActor(this.player, this.bossUID)?.hp ?? 0;
    return Math.max(0, this.args.bossCurHP - Math.max(0, hp));
  }

  private findBossParams() {
    return this.args.fightResult.redUnits.find(
      (unit) =>
        unit &&
        (this.args.type === BattleTeamViewType.GuildBoss
          ? unit.type === ActorType.GuildBoss
          : "cfgID" in unit && isBigBoss(unit.type, unit.cfgID)),
    );
  }

  private showSettlement(): void {
    const { ui, args } = this;
    if (args.type === BattleTeamViewType.TeamChapter) {
      const { players, inventory } = args;
      ui.m_hud.visible = ui.m_team.visible = false;
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQTeamChapterSettlementView, {
        ...{ args: { players, inventory, isWin: this.settlementResult === true } },
        ...{ isCloseOther: false, mustTopLayer: this.isTopLayer },
        openErrorBack: () => flow.endFight(),
      });
      return;
    }
    const boss = playback.findActor(this.player, this.bossUID);
    ui.m_isWin.selectedIndex = Number(this.settlementResult);
    ui.m_bossName.text = ui.m_team_boss_hp.m_name.text;
    ui.m_bossHP.max = args.bossMaxHP;
    ui.m_bossHP.value = Math.max(0, boss?.hp ?? 0);
    ui.m_harm.text = StringUtils.convertNum(this.harm);
    ui.m_rewards.show(ItemMgr.getItemArr(args.inventory, true));
    ui.m_hud.visible = ui.m_team.visible = false;
    ui.m_settlement.visible = true;
    ui.m_settled.play();
  }
}
