/*
 * Runs a team's fights against one boss and shows the outcome. onEnable fills the members' cards
 * and beginFight builds the world; from then on showFight moves the marks from card to card and
 * refreshBattleInfos keeps numbers, life and rounds current. The end comes by two roads: a guild
 * boss is settled in onFightEnd, while a team chapter waits there until onInventoryResult brings
 * its reward. The args object is shared state: the latest fight result, the reward and the verdict
 * are written back into it.
 */
import type { FightResult, TeamMate } from "../../../message/commands";
import { ActorType, Camps } from "../../../message/enums";
import type { InventoryAddGS2C } from "../../../message/game/Inventory";
import { type TeamateCard, UI_VQBattleTeamView } from "../../../res/ui/VQBattle";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { SoundUtils } from "../../manager/SoundUtils";
import { VQGuildBossSettingTbl } from "../../tbl";
import { StringUtils } from "../../utils/StringUtils";
import { getActorName, isBigBoss, showPlayer } from "../../utils/VQViewUtils";
import * as flow from "../combat/fightFlow";
import * as playback from "../combat/playback";
import { VQServerCombatMgr } from "../combat/server-combat";
import { type CastFn, createServerWorld } from "../combat/server-world";
import { CombatFinishCode } from "../combat/world/BattleWorld";
import { WorldFightSign } from "../combat/WorldFightSign";
import { ItemMgr } from "../item/ItemMgr";
import { endSound } from "../VQFightSettlement/endSound";
import { fightersOf } from "./actorLooks";
import { easeBar } from "./CombatHeader";
import { BattleScreen } from "./CombatView";
import { type BattleTeamArgs, BattleTeamViewType } from "./teamFight";

/**
 * The values double as page indexes of a card's m_state, so their order is bound to the card.
 */
enum ItemState {
  NotFight,
  Fighting,
  Dead,
}

/** The screen offers to skip from this round on. */
const skipRound = 2;
const HERO_SCALE = 0.34;

/** The layers into which a fight draws. */
export const getCombatLayers = flow.getCombatLayers;

/** A team against one boss: each member has his own fight, and the boss keeps his wounds. */
export class VQBattleTeamView extends BattleScreen {
  static override ui = UI_VQBattleTeamView;
  static readonly getCombatLayers = getCombatLayers;

  declare ui: UI_VQBattleTeamView;
  args!: BattleTeamArgs;
  /**
   * -1 until the first fight is shown; setItemState and refreshPlayerHP both pass over a negative
   * index.
   */
  curPlayerIndex = -1;
  bossUID = 0;
  isEnd = false;
  /**
   * Undefined until the fight is over. onFightEnd sets it, and for a team chapter the win that
   * comes with the reward replaces it.
   */
  settlementResult: boolean | undefined = undefined;

  override onAwake(): void {
    super.onAwake();
    // The result tells what each has done to the boss's company, too.
    this.ui.m_dealt.text = "首领受创";
    this.ui.m_btn_leave.onClick(this, () => flow.endFight());
  }

  override onEnable(args: BattleTeamArgs): void {
    this.args = args;
    // There are three cards; with two players the third is hidden and not filled.
    this.cards.forEach((card, at) => {
      card.visible = at < args.players.length;
      if (card.visible) this.initTeamate(card, args.players[at]);
    });
    this.beginFight();
  }

  beginFight(): void {
    const { args } = this;
    const cast = VQServerCombatMgr.ins.createAsyncCast();
    // Wraps the cast so that args holds the newest result. When the cast yields nothing, the
    // former result stays.
    const castAndKeep: CastFn = async (inputs) => {
      const result = await cast(inputs);
      if (result) args.fightResult = result;
      return result;
    };
    const boss = this.findBossParams();
    // Needed before the world is made, for it goes into userdata, and later showFight and harm
    // find the boss by it.
    this.bossUID = boss?.uid ?? 0;
    const world = createServerWorld(getCombatLayers(), args.fightResult, castAndKeep, {
      bgURL: args.bgURL,
      skipRound,
      fightSign: WorldFightSign.TeamBoss,
      roundMax: VQGuildBossSettingTbl.getCfg(1)?.guildbossround,
      userdata: {
        cfg: boss && { name: getActorName(boss) },
        maxScore: args.best,
        bossUID: this.bossUID,
      },
      finishCallback: (code, _world, _blueAlive, redAlive) =>
        this.onFightEnd(redAlive === 0, code === CombatFinishCode.Skip),
    });
    flow.takeScreen(world);
    this.begin({ world, showStart: false });
    // The screen's own sum counts his helpers too.
    const { player } = world;
    const { onNumber } = player;
    // Put on after begin, and the handler found there is called first, so the boss's own sum is
    // written last and is the one that stays in the label.
    player.onNumber = (...number) => {
      onNumber?.(...number);
      this.refreshBossInfo();
    };
    this.ui.m_btn_skip.visible = false;
  }

  /** The one before him has done what he could. */
  showNextFight(): void {
    // The old card must be marked before the index is overwritten. On the first call the index is
    // -1 and this line does nothing.
    this.setItemState(this.curPlayerIndex, ItemState.Dead);
    this.curPlayerIndex = this._world.curPlayerIndex;
    this.setItemState(this.curPlayerIndex, ItemState.Fighting);
  }

  /** The guild's boss has paid at the start. A chapter counts only when its reward has come. */
  onFightEnd(win: boolean, skip: boolean): void {
    this.isEnd = true;
    const isGuildBoss = this.args.type === BattleTeamViewType.GuildBoss;
    // A guild boss also counts as beaten when the harm reaches the life he came with, even if some
    // of the red side still stand. The result must be set before showSettlement, which reads it.
    this.settlementResult = win || (isGuildBoss && this.bossLeft === 0);
    VQServerCombatMgr.ins.endFight(skip);
    if (isGuildBoss) this.showSettlement();
  }

  /** Once, after the end. */
  onInventoryResult(
    inventory: InventoryAddGS2C,
    fightResult: FightResult | undefined,
    win: boolean,
  ): void {
    // args.inventory serves as the mark that the reward has come: a call before the end, or a
    // second one, throws instead of settling twice.
    if (!this.isEnd || this.args.inventory)
      throw new Error("a reward has come that nobody waits for");
    this.args.inventory = inventory;
    this.settlementResult = this.args.isWin = win;
    // A result without turns is not taken over, so the one kept during the fight stays.
    if (fightResult?.turns.length) this.args.fightResult = fightResult;
    this.showSettlement();
  }

  refreshRoundLeft(): void {
    // With a maximum of 15 rounds and round 12 running, 3 are left; a round past the maximum shows
    // 0. The title is written only when the text differs.
    const left = this.getRoundMax() - playback.getLogicRound(this.player);
    const text = `${Math.max(0, left)}回合`;
    if (this.ui.m_roundLeft.title !== text) this.ui.m_roundLeft.title = text;
  }

  refreshBossInfo(): void {
    const { m_lab_totalDamage: label } = this.ui;
    const text = StringUtils.convertNum(this.harm);
    if (label.text !== text) label.text = text;
  }

  /** His pets count with him, but neither dog nor lamp. */
  refreshPlayerHP(): void {
    const card = this.cards.at(this.curPlayerIndex);
    if (this.curPlayerIndex < 0 || !card) return;
    easeBar(card.m_hp, fightersOf(this.player, Camps.Blue), Infinity);
  }

  initTeamate(card: TeamateCard, user: TeamMate): void {
    card.m_level.setVars({ value: user.lv });
    card.m_head.setOtherHead(user.headIcon, 0, 0, 0, user.sex);
    card.m_name.text = user.nickname;
    card.m_hp.value = 100;
    card.m_state.selectedIndex = ItemState.NotFight;
    void showPlayer(card.m_pos, user, HERO_SCALE);
  }

  setItemState(index: number, state: ItemState): void {
    // at(-1) would give the last card, so a negative index is turned away before the lookup.
    const card = index < 0 ? undefined : this.cards.at(index);
    if (!card) return;
    card.m_state.selectedIndex = state;
    card.m_shout.visible = state === ItemState.Fighting;
    if (state === ItemState.Fighting) card.m_t0.play();
  }

  /** The boss has his at the top; his helpers have their own. */
  override initHPBars(): void {
    super.initHPBars();
    const { IgnoreBoss } = playback.RecreateHPBarsFlags;
    playback.recreateHPBars(this._redBars, this.player, this.ui, Camps.Red, IgnoreBoss);
  }

  protected override showFight(): void {
    const boss = playback.findActor(this.player, this.bossUID);
    // Only ahead of the first fight, while fightIndex is below 0, does the boss get his life from
    // args. Doing it for each member would wipe out the wounds dealt by those before.
    if (this.fightIndex < 0 && boss)
      Object.assign(boss, { hp: this.args.bossCurHP, hpMax: this.args.bossMaxHP });
    super.showFight();
    this.showNextFight();
  }

  protected override refreshBattleInfos(): void {
    super.refreshBattleInfos();
    // beginFight hides the button; from here on maySkip decides at each refresh.
    this.ui.m_btn_skip.visible = this.maySkip;
    this.refreshBossInfo();
    this.refreshPlayerHP();
    this.refreshRoundLeft();
  }

  private get cards(): TeamateCard[] {
    const { m_player0, m_player1, m_player2 } = this.ui;
    return [m_player0, m_player1, m_player2];
  }

  private get harm(): number {
    // Damage taken by the boss alone; 0 when he is not among the actors.
    return playback.findActor(this.player, this.bossUID)?.totalBedamage ?? 0;
  }

  /** In his lair: what he heals and wards off in a fight does not help him there. */
  private get bossLeft(): number {
    // With 500 life at the start and 600 harm the difference is -100, which is held at 0;
    // onFightEnd tests for exactly that 0.
    return Math.max(0, this.args.bossCurHP - this.harm);
  }

  private findBossParams() {
    // The list may have empty places, hence the first test. A guild boss is known by his type,
    // another by type and cfgID together. When nobody fits, beginFight goes on with bossUID 0 and
    // no cfg.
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
    this.leaveOnlyField();
    ui.m_team.visible = false;
    // A chapter's outcome is shown by a panel of its own, so this branch returns before the
    // settlement parts of this screen are touched.
    if (args.type === BattleTeamViewType.TeamChapter) {
      const { players, inventory } = args;
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQTeamChapterSettlementView, {
        ...{ args: { players, inventory, isWin: this.settlementResult === true } },
        ...{ isCloseOther: false, mustTopLayer: this.isTopLayer },
        openErrorBack: () => flow.endFight(),
      });
      return;
    }
    // onFightEnd has set the result by now, so this picks page 0 or 1; undefined would turn into
    // NaN.
    ui.m_isWin.selectedIndex = Number(this.settlementResult);
    SoundUtils.ins.playFor(ui, endSound(this.settlementResult === true));
    ui.m_bossName.text = ui.m_team_boss_hp.m_name.text;
    ui.m_bossHP.max = args.bossMaxHP;
    ui.m_bossHP.value = this.bossLeft;
    ui.m_harm.text = StringUtils.convertNum(this.harm);
    ui.m_rewards.show(ItemMgr.getItemArr(args.inventory, true));
    ui.m_settlement.visible = true;
    ui.m_settled.play();
  }
}
