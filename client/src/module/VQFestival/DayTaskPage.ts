/*
 * Runs an activity of several days: a tab per day, the tasks and packs of the chosen day, and a
 * track of rewards for the points. show() finds the nodes by role and rebuilds everything in a
 * fixed order. The open day comes first, as the red dots of the entries depend on it; then the
 * entries are grouped by day in _dataMap, from which the tabs take their own dots and the list its
 * rows. Taps on rows and rewards end in a jump, a purchase or a message to the server.
 */
import type { UIComponent } from "../../../../engine";
import { enumStatus } from "../../../message/enums";
import { type DayTab, type ScoreCell, TRACK } from "../../../res/ui/VQFestival";
import type { UI_VQQingDianTaskView } from "../../../res/ui/VQFestival";
import { DC } from "../../manager/DataCenter";
import { RechargeMgr } from "../../manager/RechargeMgr";
import type { VQActivity2Tbl } from "../../tbl";
import { DateUtil } from "../../utils/DateUitl";
import { FloatEffect } from "../floatText/FloatEffect";
import { leadTo } from "../jump/leadTo";
import { PurchaseForm, type VQPurchaseButton } from "../kit/VQPurchaseButton";
import { entriesOfNode, type PageEntry } from "../VQActivity/entries";
import { ActivityPage } from "../VQActivity/page/ActivityPage";
import { dayOfEntry, productOf } from "../VQActivity/rules";
import { VQActivityNet } from "../VQActivity/VQActivityNet";
import type { VQActivityNode } from "../VQActivity/VQActivityNode";
import { inRole, Role, trackFill } from "./dayTasks";

/** `VQActivity2.viplevel` of a pack among the tasks. */
const PACK = 2;

interface DayEntry extends PageEntry {
  reddot: boolean;
}

export interface Day {
  day: number;
  unlock: boolean;
  reddot: boolean;
  isfinish: boolean;
}

/** What a programme of days is drawn on. */
type Programme = Pick<
  UI_VQQingDianTaskView,
  "m_dayList" | "m_list" | "m_scoreList" | "m_scoreBar" | "m_score" | "m_scoreIcon"
>;

/**
 * The number is used directly as the page of m_lock, so the order of the names matters.
 */
enum Lock {
  Locked,
  Open,
  Finished,
}

/** Seven days of tasks and packs, whose points lead along a track of rewards. */
export abstract class DayTaskPage<UI extends UIComponent & Programme> extends ActivityPage<UI> {
  protected _taskNode: VQActivityNode | undefined;
  protected _scoreNode: VQActivityNode | undefined;
  /** Of the programme: later days are locked. */
  protected _openDay = 0;
  protected _score = 0;
  /** Until the player chooses one, it is today's. */
  protected _dayIndex = -1;
  protected _dayArr: Day[] = [];
  protected abstract readonly _dayMap: readonly string[];
  /**
   * Entries by day, rebuilt at each show; both the tabs and the task list read it.
   */
  private readonly _dataMap = new Map<number, DayEntry[]>();

  override onAwake(): void {
    super.onAwake();
    this.ui.m_dayList.onClickItem(this, (cell) => this._onClickDayItem(cell));
  }

  protected show(): void {
    this._taskNode = inRole(this.nodes, Role.Days);
    this._scoreNode = inRole(this.nodes, Role.Score);
    const parts = this.taskNodes;
    // Days are counted from the start time of the first node with tasks or packs, or from the
    // page's own node if there is none.
    this._openDay = DateUtil.getOpenDay((parts[0] ?? this._node).activityData.sT);
    // Without this, each further show would add the same entries once more.
    this._dataMap.clear();
    for (const node of parts) this._parseChildren(node);
    this._sortDataMap();
    this._refreshDayArr();
    this._refreshTaskList();
    this._refreshScore();
  }

  /** The activities whose entries are the rows of the days. */
  protected get taskNodes(): VQActivityNode[] {
    // A role without a node adds nothing. Tasks stand before packs, and as sorting is stable,
    // entries of equal rank keep that order.
    return [Role.Tasks, Role.Packs].flatMap((role) => inRole(this.nodes, role) ?? []);
  }

  protected override get endTime(): number {
    // The score node's rT decides the end; without that node the base class does.
    return this._scoreNode?.activityData.rT ?? super.endTime;
  }

  private _parseChildren(node: VQActivityNode): void {
    for (const entry of entriesOfNode(node)) {
      const day = dayOfEntry(entry.row);
      // Something claimable on a later day gets no dot yet: with open day 3, an entry of day 4
      // stays unmarked.
      const reddot = day <= this._openDay && entry.data.status === enumStatus.kelingqu;
      const ofDay = this._dataMap.get(day) ?? [];
      this._dataMap.set(day, ofDay);
      ofDay.push({ ...entry, reddot });
    }
  }

  /** What can be claimed, what is still to do, what is done. */
  private _sortDataMap(): void {
    for (const ofDay of this._dataMap.values()) ofDay.sort((a, b) => placeOf(a) - placeOf(b));
  }

  /** The first entry of the days stands for the whole run. */
  private _refreshDayArr(): void {
    const days = this._taskNode ? entriesOfNode(this._taskNode).filter(isDay) : [];
    // The childId of a row in the days node is its day number, the same key as in _dataMap.
    this._dayArr = days.map(({ data, row: { childId: day } }) => {
      const unlock = day <= this._openDay;
      const reddot = unlock && (this._dataMap.get(day) ?? []).some((entry) => entry.reddot);
      return { day, unlock, reddot, isfinish: unlock && data.status === enumStatus.yilingqu };
    });
    // Picks the latest unlocked day: with days 1 to 7 and open day 3 that is index 2. If none is
    // unlocked it stays -1 and the next show tries again. A day that the player chose survives
    // later shows.
    if (this._dayIndex < 0) this._dayIndex = this._dayArr.findLastIndex(({ unlock }) => unlock);
    this._showDays();
  }

  private _showDays(): void {
    this.ui.m_dayList.setData(this._dayArr, (_, cell, index) => this._renderDayItem(index, cell));
  }

  protected lockOf({ unlock }: Day): Lock {
    return unlock ? Lock.Open : Lock.Locked;
  }

  private _renderDayItem(index: number, cell: DayTab): void {
    const entry = this._dayArr[index];
    // _dayMap is indexed by the day number itself, not by the tab's position; a day missing there
    // is written in digits.
    cell.m_title.text = `第${this._dayMap[entry.day] ?? entry.day}天`;
    cell.m_lock.selectedIndex = this.lockOf(entry);
    cell.m_red.visible = entry.reddot;
    cell.selected = index === this._dayIndex;
  }

  /** A refused tab must not stay lit. */
  private _onClickDayItem(cell: DayTab): void {
    const index = this.ui.m_dayList.indexOfCell(cell);
    if (index === this._dayIndex) return;
    if (this._dayArr[index]?.unlock) {
      this._dayIndex = index;
      this._refreshTaskList();
      this.ui.m_list.scrollPane.scrollTop();
    } else FloatEffect.upItems("未解锁");
    // Runs after a refusal too, since `selected` is set from _dayIndex and not by the tap.
    this._showDays();
  }

  private _refreshTaskList(): void {
    // Without a chosen day the key is 0, and a key without entries gives an empty list.
    const entries = this._dataMap.get(this._dayArr[this._dayIndex]?.day ?? 0) ?? [];
    this.ui.m_list.setData(entries, (entry, cell) => {
      this.showEntry(cell, entry);
      cell.m_btn.setClick(() => this._onClickBuyBtn(cell.m_btn, entry));
    });
  }

  private _onClickBuyBtn({ form }: VQPurchaseButton, { data, row, aId }: DayEntry): void {
    // Jumping sends nothing, so it comes before the lock. The lock then holds back quick repeats
    // for the same cfgId.
    if (form === PurchaseForm.Goto) return leadTo(row.moduleID, row.title, row.value ?? 0);
    if (!this._msgLock.take(data.cfgId)) return;
    if (form === PurchaseForm.Purchased) return FloatEffect.upItems("已购买");
    if (form === PurchaseForm.Received) return FloatEffect.upItems("已领取");
    // A cost that the player cannot pay ends here, before any message goes out.
    if (form === PurchaseForm.Cost && !DC.chkItemCostEnough(row.cost)) return;
    // Only a pack with a price goes through an order; claims and packs with a cost share the
    // activity message.
    if (form === PurchaseForm.Price) RechargeMgr.ApplyGameOrderIdMSG(productOf(row));
    else VQActivityNet.ins.ActivityMSG(aId, data.cfgId);
  }

  protected _refreshScore(): void {
    const { ui, _scoreNode: node } = this;
    const entries = node ? entriesOfNode(node) : [];
    this._score = node?.activityData.allCount ?? 0;
    ui.m_scoreIcon.url = this.scoreIcon;
    ui.m_score.text = String(this._score);
    const goals = entries.map(({ row }) => row.value ?? 0);
    // trackFill turns the points into a width on the track, given the goals in the order of the
    // rewards.
    ui.m_scoreBar.width = trackFill(this._score, goals, TRACK);
    ui.m_scoreList.setData(entries, (entry, cell) => {
      // The cells share the track evenly: with five rewards each takes a fifth of TRACK.
      cell.width = TRACK / entries.length;
      this._setRewardItem(entry, cell);
    });
  }

  private _setRewardItem(entry: PageEntry, cell: ScoreCell): void {
    const { data, row } = entry;
    const isFresh = data.status === enumStatus.kelingqu;
    // Only the first bonus item is shown. While it can be claimed it has a red dot and no tips, as
    // a tap on the cell claims it then.
    cell.m_reward.show(row.bonus?.slice(0, 1), {
      claimed: data.status === enumStatus.yilingqu,
      tips: !isFresh,
      each: (item) => (item.m_red.visible = isFresh),
    });
    cell.m_value.text = String(row.value ?? 0);
    // Goes by the count and not by the status, so a goal stays marked as reached after its reward
    // has been claimed.
    cell.m_reached.selectedIndex = Number(data.count >= (row.value ?? 0));
    cell.m_light.selectedIndex = Number(isFresh);
    cell.setClick(() => this._onClickRewardItem(entry));
  }

  private _onClickRewardItem({ data, aId }: PageEntry): void {
    // The status is checked first, so a tap on a reward that is not ready does not take the lock.
    if (data.status !== enumStatus.kelingqu || !this._msgLock.take(data.cfgId)) return;
    VQActivityNet.ins.ActivityMSG(aId, data.cfgId);
  }
}

/**
 * Index 0 is the entry for the whole run and must not become a tab.
 */
const isDay = ({ row }: PageEntry, index: number): boolean => index > 0 && row.childId > 0;

const isPack = ({ viplevel }: VQActivity2Tbl): boolean => viplevel === PACK;

function placeOf({ data, row }: PageEntry): number {
  // Packs go by how often they were bought. With value2 at 3, a count of 2 gives 1 and a count of
  // 3 gives 2. Without value2 the limit is Infinity, so the pack never sinks to the end.
  if (isPack(row)) return data.count >= (row.value2 ?? Infinity) ? 2 : 1;
  // Smaller places come first: a done task, a claimable one and an open pack rank 2, 0 and 1, so
  // the claimable one leads.
  if (data.status === enumStatus.kelingqu) return 0;
  return data.status === enumStatus.yilingqu ? 2 : 1;
}
