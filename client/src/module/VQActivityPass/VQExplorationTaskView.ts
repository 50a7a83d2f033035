/*
 * Lists the tasks of all the page's nodes under three tabs. show sorts them into `_dataMap`, notes
 * which are claimed and sets the red dots, and only then draws the chosen tab from that map; a
 * change of tab draws from it again without sorting anew. Incoming records are compared with
 * `claimed`, so that points float only for tasks that were not claimed before.
 */
import { itemURL } from "../../../../engine";
import { enumStatus } from "../../../message/enums";
import { Activity1BaseData, type Activity2Data } from "../../../message/game/ActivityMsg";
import type { ActivityRow } from "../../../res/ui/VQActivity";
import { UI_VQExplorationTaskView } from "../../../res/ui/VQActivityPass";
import { GSMIns } from "../../manager/DataCenter";
import { offer } from "../../manager/FGUI";
import { VQActivity2Tbl } from "../../tbl";
import { FloatEffect } from "../floatText/FloatEffect";
import type { PageEntry } from "../VQActivity/entries";
import { ActivityPage, whyNoWay } from "../VQActivity/page/ActivityPage";
import { PassState } from "../VQBattlePass/rules";
import { showGoal } from "../VQSeason/showGoal";

/** A task as the page keeps it. */
interface TaskEntry {
  a2Data: Activity2Data;
  cfg2: VQActivity2Tbl;
  /** The activity that holds it. */
  id: number;
}

const ICON = itemURL("VQExplorationTaskView", "score");

/** The tasks that raise the exploration's pass, by how often they come. */
export class VQExplorationTaskView extends ActivityPage<UI_VQExplorationTaskView> {
  static override ui = UI_VQExplorationTaskView;

  /** The tab of each `VQActivity1.dailyreset`. */
  private readonly _dailyReset: Record<number, number> = { 1: 0, 2: 1, 0: 2 };
  /**
   * Records arrive for other activities too; those whose id is not in this set are passed over.
   */
  private _subActivityIdSet = new Set<number>();
  private _dataMap = new Map<number, TaskEntry[]>();
  /** What was claimed before a change is told: only what is new floats. */
  private claimed = new Set<number>();

  override onAwake(): void {
    super.onAwake();
    this.ui.m_c1.onChanged(this, this._onStateChanged);
  }

  override onEnable(): void {
    super.onEnable();
    GSMIns.onRecord(Activity1BaseData, this, this._onActivity1BaseData);
  }

  protected show(): void {
    this._refreshDataMap();
    this._onStateChanged();
  }

  _refreshDataMap(): void {
    // Built from nothing each time, so tasks that have left the nodes do not linger.
    this._dataMap = new Map();
    this._subActivityIdSet = new Set(this.nodes.map(({ id }) => id));
    for (const node of this.nodes) {
      // A `dailyreset` of 1, 2 or 0 leads to tab 0, 1 or 2. A value outside the table goes to the
      // first tab instead of being lost.
      const tab = this._dailyReset[node.config.dailyreset] ?? 0;
      // A task needs a goal other than 0. An entry with a cost is left out, as that is the kind
      // through which the level purchase sells levels.
      const tasks = this.entriesOf(node).filter(({ row }) => row.value && !row.cost);
      const entries = tasks.map(({ data, row, aId }) => ({ a2Data: data, cfg2: row, id: aId }));
      // Appended to what the tab already holds, because several nodes can have the same
      // `dailyreset` and a plain set would drop the tasks of the earlier ones.
      this._dataMap.set(tab, [...(this._dataMap.get(tab) ?? []), ...entries]);
    }
    const all = [...this._dataMap.values()].flat();
    // Tasks that are already claimed at this redraw float nothing when a later record repeats
    // them.
    this.claimed = new Set(all.filter(isClaimed).map(({ a2Data }) => a2Data.cfgId));
    const { m_tab0, m_tab1, m_tab2 } = this.ui;
    [m_tab0, m_tab1, m_tab2].forEach((tab, at) => {
      const entries = this._dataMap.get(at) ?? [];
      tab.m_red.visible = entries.some(({ a2Data }) => a2Data.status === enumStatus.kelingqu);
    });
  }

  _onStateChanged(): void {
    const entries = this._dataMap.get(this.ui.m_c1.selectedIndex) ?? [];
    const sorted = this.inOrder(entries.map(asPageEntry));
    this.ui.m_list.setData(sorted, (entry, cell) => this.renderTask(entry, cell));
  }

  /** Each task that has just been claimed shows its points. */
  _onActivity1BaseData({ id, children }: Activity1BaseData): void {
    if (!this._subActivityIdSet.has(id)) return;
    // Grows only for tasks that float: if the first and third of three tasks are new, they get 0
    // and 1, without a gap.
    let index = 0;
    for (const { cfgId, status } of children) {
      const score = VQActivity2Tbl.getCfg(cfgId)?.score ?? 0;
      const isNew = status === enumStatus.yilingqu && !this.claimed.has(cfgId);
      if (!isNew || score <= 0) continue;
      // Noted at once, so a second record with the same task floats nothing even if no show has
      // come between.
      this.claimed.add(cfgId);
      FloatEffect.upItems2(null, score, index++, undefined, { icon: ICON, name: "积分" });
    }
  }

  private renderTask(entry: PageEntry, cell: ActivityRow): void {
    const { data, row } = entry;
    const isDue = data.status === enumStatus.kelingqu;
    // Unfinished and claimable tasks are told apart here; a claimed one overrides both where the
    // state is set below.
    const open = isDue ? PassState.CanReceive : PassState.NoReceive;
    showGoal(cell, {
      title: row.title,
      note: `积分+${row.score}`,
      have: data.count,
      need: row.value ?? 0,
      state: data.status === enumStatus.yilingqu ? PassState.Recevied : open,
    });
    cell.m_rewards.show(row.bonus);
    offer(
      this,
      cell.m_btn,
      () => whyNoWay(entry),
      () => this._onClickBtn(entry),
    );
  }

  /** The way there, or the claim. */
  _onClickBtn(entry: PageEntry): void {
    // Unfinished tasks go through claim as well as claimable ones; only a claimed task ignores the
    // tap.
    if (entry.data.status !== enumStatus.yilingqu) this.claim(entry);
  }
}

const isClaimed = ({ a2Data }: TaskEntry): boolean => a2Data.status === enumStatus.yilingqu;

/**
 * The list's sorting and the claim take a PageEntry, so the kept names are turned back here.
 */
const asPageEntry = ({ a2Data: data, cfg2: row, id: aId }: TaskEntry): PageEntry => ({
  data,
  row,
  aId,
});
