/*
 * Shows the wanted board of one land and lets the player hunt, skip, collect the boss reward and
 * turn to other lands. The land on show is `lastLand` in VQDailyWantedMgr, so it outlives the
 * window; `refresh` checks it, replaces it if need be and draws everything from it. A button's
 * reason and its action are worked out separately, so both must judge posters in the same order.
 * Skips and rewards go through the manager, fights through VQServerCombatMgr2, and the update
 * event brings the result back to `refresh`.
 */
import type { MonsterRewardExploreMapInfo } from "../../../message/game/MonsterRewardMsg";
import { eRankType } from "../../../message/enums";
import type { Reason } from "../../../message/reason";
import { UI_VQDailyWantedView, type WantedItem } from "../../../res/ui/VQDailyWanted";
import { enter, motions } from "../../../res/ui/VQCommon";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, offer, UINameConst } from "../../manager/FGUI";
import { VQDailyWantedTbl, VQMonsterRewardDialogTbl, VQPlayerLevelTbl } from "../../tbl";
import { StringUtils } from "../../utils/StringUtils";
import { PowerTextChangePropEm, setPowerText } from "../../utils/VQViewUtils";
import { FGFightMonsterReward } from "../combat/manager/FGFightMonsterReward";
import { VQServerCombatMgr2 } from "../combat/manager/server-combat-2";
import { FloatEffect } from "../floatText/FloatEffect";
import { VQBeStrongCtr } from "../VQBeStrong/VQBeStrongCtr";
import { reachedLands } from "../VQBigWorld/rules";
import { landName } from "../VQBigWorld/sideLineLooks";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import {
  bountiesOf,
  canChallenge,
  canSkip,
  costOf,
  isBossHidden,
  isLastGroup,
  isRewardDue,
  needFightOf,
  openBounties,
} from "./rules";
import { VQDailyWantedMgr } from "./VQDailyWantedMgr";
import { posterPicture } from "./pictures";
import { showRules } from "../Tips/showRules";

/** `VQDescribe` */
const RULES = 2600;

/** States of a monster's cell. */
enum Hunt {
  /**
   * The values are page numbers of the cell's `m_c2`, so their order must match its pages.
   */
  Fight,
  Skip,
  Done,
}

/** The board of one land: three small posters, and the boss who comes out after them. */
export class VQDailyWantedView extends FUIBase<UI_VQDailyWantedView> {
  static override ui = UI_VQDailyWantedView;
  override blockOther = true;
  protected override readonly follows = [
    EventName.VQ_MONSTER_REWARD_UPDATE,
    EventName.VQ_COMBAT_POWER_CHANGED,
    EventName.STOCK_CHANGED,
  ];

  /** The row of the boss on the large poster. */
  bossId = 0;

  /**
   * Set by `refresh` for the handlers; undefined while no reached land has posters.
   */
  private land: MonsterRewardExploreMapInfo | undefined;
  /**
   * Stands in for a text field in `setPowerText`, of which only the returned number is used.
   */
  private readonly scratch = { color: "" };

  refresh(): void {
    const { ui } = this;
    const geoIds = this.geoIds();
    const mgr = VQDailyWantedMgr.ins;
    // The land looked at last stays as long as it is still in the list; otherwise `landToHunt`
    // chooses.
    if (!geoIds.includes(mgr.lastLand)) mgr.lastLand = landToHunt(geoIds);
    const land = (this.land = mgr.getMapDailyDataByMapId(mgr.lastLand));
    ui.m_btn_left.visible = ui.m_btn_right.visible = geoIds.length > 1;
    const here = geoIds.indexOf(mgr.lastLand);
    const calls = geoIds.map((geoId) => VQDailyWantedMgr.landCalls(geoId));
    // Each arrow's dot speaks for the lands on its side. With three lands and the middle one on
    // show, left looks at index 0 and right at index 2.
    ui.m_redLeft.visible = calls.slice(0, here).includes(true);
    ui.m_redRight.visible = calls.slice(here + 1).includes(true);
    ui.m_own.setVars({ power: StringUtils.convertNum(DC.selfVo.combatPower) });
    if (!land) return this.showEmpty();

    const rows = bountiesOf(land);
    const boss = rows.find((row) => row.ifBoss);
    this.bossId = boss?.id ?? 0;
    ui.m_land.title = `${landName(land.geoId)} 第${land.groupId}榜`;
    ui.m_list_monster.setData(
      rows.filter((row) => !row.ifBoss),
      (row, cell) => this.onMonsterRender(row, cell),
    );
    this.showBoss(boss, land);
    const told = VQMonsterRewardDialogTbl.getAllCfg().find(
      ({ geoId, groupId }) => geoId === land.geoId && groupId === land.groupId,
    );
    // The first dialogue is for a board with open posters, the second for one where all are done.
    // A group without a row leaves the words blank.
    ui.m_words.text = (openBounties(land).length > 0 ? told?.dialog1 : told?.dialog2) ?? "";
  }

  onMonsterRender(row: VQDailyWantedTbl, cell: WantedItem): void {
    const need = needFightOf(row) ?? 0;
    const isDone = this.land?.finishIds.includes(row.id);
    const canBeSkipped = canSkip(row, DC.selfVo);
    cell.m_icon.url = posterPicture(row);
    cell.m_name.text = row.name;
    cell.m_power.setVars({ power: StringUtils.convertNum(need) });
    cell.m_c1.selectedIndex = this.getStyleByPower(row.killPower, need);
    // Done is asked first, so a caught monster is stamped even if the player could skip it.
    cell.m_c2.selectedIndex = isDone ? Hunt.Done : canBeSkipped ? Hunt.Skip : Hunt.Fight;
    cell.m_btn_fight.title = canBeSkipped ? "擒获" : "挑战";
    cell.m_btn_fight.show(costOf(row).at(0));
    // The reason is asked of `whyNoHunt`, while the action keeps the skip or fight choice that the
    // cell's title shows.
    offer(
      this,
      cell.m_btn_fight,
      () => whyNoHunt(row),
      () => this.onFightMonster(row.id, canBeSkipped),
    );
    cell.m_tap.setClick(() => this.onBossOrMonsterClick(row.id));
  }

  /** 0 where the power is enough to win by hand, else 1 to 3 as the fight gets harder. */
  getStyleByPower(killPower: number, needPower: number): number {
    if (DC.selfVo.combatPower >= killPower) return 0;
    // With too little power the result of `setPowerText` is capped at 2 and moved up by one: 0
    // gives 1, 1 gives 2, and 2 or more gives 3.
    return 1 + Math.min(2, setPowerText(PowerTextChangePropEm.TextColor, this.scratch, needPower));
  }

  /** Of the row that is fought, the boss unless told. */
  checkItemEnough(id = this.bossId): boolean {
    const row = VQDailyWantedTbl.getCfg(id);
    const reason = row && whyNoPaper(row);
    if (reason) FloatEffect.upItems(reason);
    // An id without a row gives no reason and so passes; `onFightMonster` looks for the row itself
    // first.
    return !reason;
  }

  onFightMonster(id: number, skip: boolean): void {
    const row = VQDailyWantedTbl.getCfg(id);
    if (!row || !this.checkItemEnough(id)) return;
    // Skipping leaves before the check for a background fight, since it needs no fight of its own.
    if (skip) return VQDailyWantedMgr.ins.skipMonster(id);
    if (VQServerCombatMgr2.ins.isBackFighting)
      return FloatEffect.upItems("当前正在后台战斗中，无法进行战斗！");
    // The fight is handed over as a callback, so the strength warning decides when it starts.
    VQBeStrongCtr.openBeStrongWarn(needFightOf(row) ?? 0, () => this.gogogoFight(id));
  }

  onFightClick(): void {
    const { land } = this;
    if (!land) return;
    // A waiting reward goes before any hunt.
    if (isRewardDue(land)) return VQDailyWantedMgr.ins.takeBossReward(land.geoId);
    const next = nextBounty(land);
    if (next) this.onFightMonster(next.id, canSkip(next, DC.selfVo));
  }

  /**
   * Undefined means that nothing stands in the way. The order follows `onFightClick`: a due reward
   * is accepted first, and the next poster is judged last.
   */
  private whyNoFight(): Reason {
    const { land } = this;
    if (!land) return "还没有人贴悬赏";
    if (isRewardDue(land)) return undefined;
    if (land.takenBossReward) return "这里的悬赏都揭完了，明早再贴新的";
    const next = nextBounty(land);
    return next && whyNoHunt(next);
  }

  /** 0 is the boss. */
  onBossOrMonsterClick(id: number): void {
    const args = id || this.bossId;
    // Still 0 when the group has no boss or the board is empty, and then no window opens.
    if (!args) return;
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQDailyWantedTipsView, {
      args,
      showAni: enumWindowAniType.Scale,
    });
  }

  onClickRankCB(): void {
    E.ins.event(EventName.VQ_OPEN_RANK_LIST_VIEW, [eRankType.bounties]);
  }

  override onAwake(): void {
    const { ui } = this;
    E.ins.event(EventName.VQ_MONSTER_REWARD_CLICK);
    ui.makeFullScreen();
    VQCurrencyBar.fill(ui.m_top, this.module);
    ui.m_btn_rules.onClick(this, () => showRules(RULES));
    offer(this, ui.m_btn_fight, this.whyNoFight, this.onFightClick);
    ui.m_boss.setClick(() => this.onBossOrMonsterClick(0));
    ui.m_btn_back.onClick(this, this.onClosePanel);
    ui.m_btn_rank.onClick(this, this.onClickRankCB);
    ui.m_btn_left.onClick(this, () => this.turn(-1));
    ui.m_btn_right.onClick(this, () => this.turn(1));
  }

  /** Without a land it shows the one that was looked at last, as long as there is something to do. */
  override onEnable(geoId?: number): void {
    const { ins: mgr } = VQDailyWantedMgr;
    // A named land wins. Otherwise the last one is given up only if it does not call and is either
    // finished or outdone by another land that does; the 0 then makes `refresh` choose anew.
    if (geoId) mgr.lastLand = geoId;
    else if (!VQDailyWantedMgr.landCalls(mgr.lastLand) && this.isElsewhere(mgr.lastLand))
      mgr.lastLand = 0;
    this.refresh();
    enter(this.ui.m_list_monster.cells, motions.row);
  }

  /**
   * Draws without the entrance motion, which is kept for opening the window and turning to another
   * land.
   */
  protected override redraw(): void {
    this.refresh();
  }

  private gogogoFight(id: number): void {
    VQServerCombatMgr2.ins.begin(new FGFightMonsterReward(id));
  }

  private showBoss(boss: VQDailyWantedTbl | undefined, land: MonsterRewardExploreMapInfo): void {
    const { m_boss, m_btn_fight, m_progress, m_list_reward } = this.ui;
    const isBeaten = boss !== undefined && land.finishIds.includes(boss.id);
    const hidden = isBossHidden(land);
    const due = isRewardDue(land);
    const small = bountiesOf(land).filter((row) => !row.ifBoss);
    const caught = small.filter(({ id }) => land.finishIds.includes(id)).length;
    // Needed because `showEmpty` hides the poster, and a land may appear while the window is open.
    m_boss.visible = true;
    m_boss.m_icon.url = boss ? posterPicture(boss) : "";
    m_boss.m_name.text = boss?.name ?? "";
    m_boss.m_power.setVars({ power: StringUtils.convertNum((boss && needFightOf(boss)) ?? 0) });
    m_boss.m_hint.text = isBeaten ? "" : hidden ? "还躲着" : "露面了";
    m_boss.m_stamp.visible = isBeaten;
    m_boss.m_power.visible = !isBeaten;
    m_list_reward.show(boss?.reward ?? [], { claimed: land.takenBossReward });
    const challenge = hidden ? "揭下一张" : "挑战首恶";
    // The due reward is tested first, then the taken one; what remains is a hunt, named after a
    // small poster or after the boss.
    m_btn_fight.title = due ? "领取赏格" : land.takenBossReward ? "已揭完" : challenge;
    const next = nextBounty(land);
    const title = next && titleLackingFor(next);
    m_btn_fight.m_red.visible = due;
    // Takes the same order as the button's title. During the hunt it counts the small posters,
    // such as 2/3 with two caught, unless the next poster asks for a title that the player lacks.
    m_progress.text = due
      ? isLastGroup(land)
        ? "首恶落网，赏格在此"
        : "首恶落网，领了赏格换新榜"
      : land.takenBossReward
        ? "明早五点再贴新榜"
        : title === undefined
          ? `已擒获 ${caught}/${small.length}`
          : `${next?.name}：头衔达到${title}后可以揭`;
  }

  /**
   * Clears `bossId` as well, so that a tap cannot open the poster of a land shown before.
   */
  private showEmpty(): void {
    const { ui } = this;
    this.bossId = 0;
    ui.m_land.title = "还没有悬赏";
    ui.m_words.text = "板子空着，只有几颗图钉。等你走到下一处，就有人来贴了。";
    ui.m_list_monster.numItems = 0;
    ui.m_boss.visible = false;
  }

  /** Nothing hangs in the land any more, or only another one calls. */
  private isElsewhere(geoId: number): boolean {
    return (
      VQDailyWantedMgr.checkDailyFinishedByMapId(geoId) ||
      this.geoIds().some((other) => VQDailyWantedMgr.landCalls(other))
    );
  }

  /**
   * Keeps the order of `reachedLands` and leaves out lands without poster data, so what it lists
   * can be drawn.
   */
  private geoIds(): number[] {
    const mgr = VQDailyWantedMgr.ins;
    return reachedLands(DC.selfVo).filter((geoId) => mgr.getMapDailyDataByMapId(geoId));
  }

  private turn(step: -1 | 1): void {
    const geoIds = this.geoIds();
    const at = geoIds.indexOf(VQDailyWantedMgr.ins.lastLand) + step;
    // Wraps round at both ends. With three lands, 2 + 1 gives 3 % 3 = 0, the first; 0 - 1 stays
    // -1, which `at` reads as the last. An empty list gives 0.
    VQDailyWantedMgr.ins.lastLand = geoIds.at(at % geoIds.length) ?? 0;
    this.refresh();
    enter(this.ui.m_list_monster.cells, motions.row);
  }
}

/** What the board's own button takes on: the boss once his followers are gone. */
function nextBounty(land: MonsterRewardExploreMapInfo): VQDailyWantedTbl | undefined {
  const open = openBounties(land);
  // Once no follower is open, the first open row is the boss, or undefined when all are done.
  return open.find((row) => !row.ifBoss) ?? open.at(0);
}

/** The title that the player still needs for a poster, if any. */
function titleLackingFor({ playerLevel }: VQDailyWantedTbl): string | undefined {
  // Undefined means that the title is high enough; a level without a row still counts as lacking.
  if (DC.selfVo.cLv >= playerLevel) return undefined;
  return VQPlayerLevelTbl.getCfg(playerLevel)?.lv_name ?? "";
}

/**
 * Every cost must be covered, and a poster that costs nothing passes.
 */
const whyNoPaper = (row: VQDailyWantedTbl): string =>
  costOf(row).every(([key, need]) => DC.getItemCostNum(key) >= need) ? "" : "消耗道具不足";

function whyNoHunt(row: VQDailyWantedTbl): string {
  const title = titleLackingFor(row);
  // The title is told before the papers, because papers are of no use until the title is reached.
  return title === undefined ? whyNoPaper(row) : `头衔达到${title}后可以揭这张悬赏`;
}

/** A land whose reward waits, else the newest with something within reach, else the first that is not finished. */
function landToHunt(geoIds: number[]): number {
  const lands = geoIds.flatMap((geoId) => VQDailyWantedMgr.ins.getMapDailyDataByMapId(geoId) ?? []);
  const open = lands.filter(({ geoId }) => !VQDailyWantedMgr.checkDailyFinishedByMapId(geoId));
  const isWithinReach = (land: MonsterRewardExploreMapInfo) =>
    openBounties(land).some(
      (row) => canChallenge(row, DC.selfVo) && (needFightOf(row) ?? 0) <= DC.selfVo.combatPower,
    );
  // Each search runs only if the one before found nothing. `findLast` takes the newest land within
  // reach, while the others take the earliest that fits.
  const land =
    lands.find(isRewardDue) ??
    open.findLast(isWithinReach) ??
    open.find((one) => VQDailyWantedMgr.landCalls(one.geoId)) ??
    open.at(0);
  // With all lands finished the last one is shown, and with no lands at all the answer is 0.
  return land?.geoId ?? geoIds.at(-1) ?? 0;
}
