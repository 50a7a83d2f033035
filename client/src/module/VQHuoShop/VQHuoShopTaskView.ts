/*
 * Shows the errands of the chosen land in three tabs and lets the player claim them or go where
 * they are done. The rows are drawn from a snapshot that read() takes of tables and record, so
 * read() has to run before refresh(). A claim goes out through VQHuoShopNet, which updates the
 * record and then sends its event. The page answers with an animation on the old snapshot, and
 * only after that takes a new one.
 */
import { timer } from "../../../../engine";
import { eCmdType, toJson } from "../../../message/commands";
import { type TaskRow, UI_VQHuoShopTaskView } from "../../../res/ui/VQHuoShop";
import { claimOf } from "../../manager/ask";
import { E, type PayloadOf } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { DC } from "../../manager/DataCenter";
import { VQHuoshopTaskTbl } from "../../tbl";
import { FloatEffect } from "../floatText/FloatEffect";
import { ItemMgr } from "../item/ItemMgr";
import { ExploreEvtStateEm, sideLinesOf, stateOf } from "../VQBigWorld/rules";
import { openingHint } from "../VQBigWorld/sideLineLooks";
import { VQBigWorldMapMgr } from "../VQBigWorld/VQBigWorldMapMgr";
import { taskProgress } from "./rules";
import { TaskState, VQHuoShopData } from "./VQHuoShopData";
import { VQHuoShopNet } from "./VQHuoShopNet";

/**
 * The time the rows have for their animation before the list is read again.
 */
const CLAIM_MS = 250;
/**
 * Serves twice: its length sets the number of tabs, and its words label a row by tipsType, where 1
 * gives the first.
 */
const LABELS = ["办事", "听说", "出力"];
/** What can be claimed comes first, what is claimed last. */
const ORDER = [TaskState.Receive, TaskState.Goto, TaskState.Claimed];

interface TaskEntry {
  state: TaskState;
  cfg: VQHuoshopTaskTbl;
  cur: number;
  max: number;
}

/** Errands in one land, which pay the tower's coins. */
export class VQHuoShopTaskView extends FUIBase<UI_VQHuoShopTaskView> {
  static override ui = UI_VQHuoShopTaskView;

  /**
   * Entries by tab index, sorted as they are shown.
   */
  private _dataArr = new Map<number, TaskEntry[]>();
  /** While their rows leave. */
  private claimed: number[] | undefined;

  override onAwake(): void {
    const { ui } = this;
    ui.m_c1.onChanged(this, this.refresh);
    ui.m_btn_all.onClick(this, this._onClickReceive);
    ui.m_list.itemRenderer = (index, cell) => this._renderItem(index, cell);
  }

  override onEnable(): void {
    E.ins.on(EventName.VQ_HUO_SHOP_MSG, this, this._onShopMsg);
    E.ins.on(EventName.VQ_HUO_SHOP_SWITCH_MAINLAND, this, this.onSwitchMainland);
    E.ins.on(EventName.VQ_BIG_WORLD_MAP_MSG_CHANGE, this, this.delayedRefresh);
    // A claim may have been under way when the page was last left; without this the rows would be
    // drawn as leaving.
    this.claimed = undefined;
    this.onSwitchMainland();
  }

  protected override redraw(): void {
    // A redraw during the animation would end it early; the timer set by the claim refreshes the
    // page anyway.
    if (!this.claimed) this.delayedRefresh();
  }

  private onSwitchMainland(): void {
    this.read();
    // Opens the first tab with something to claim; if there is none, the present tab stays. Each
    // element is a pair of tab index and entries, so due[0] is the tab.
    const due = [...this._dataArr].find(([, entries]) =>
      entries.some(({ state }) => state === TaskState.Receive),
    );
    if (due) this.ui.m_c1.selectedIndex = due[0];
    this.refresh();
  }

  private read(): void {
    const rows = VQHuoshopTaskTbl.getAllCfg().filter(
      ({ geologyId }) => geologyId === VQHuoShopData.mainlandId,
    );
    const entries = rows.map((cfg): TaskEntry => {
      const [cur, max] = taskProgress(DC.selfVo, cfg);
      return { state: VQHuoShopData.stateOf(cfg), cfg, cur, max };
    });
    this._dataArr = new Map(
      LABELS.map((_, tab) => [
        tab,
        entries
          .filter(({ cfg }) => cfg.type === tab + 1)
          .toSorted((a, b) => ORDER.indexOf(a.state) - ORDER.indexOf(b.state)),
      ]),
    );
  }

  private get shown(): TaskEntry[] {
    return this._dataArr.get(this.ui.m_c1.selectedIndex) ?? [];
  }

  private refresh(): void {
    const { ui } = this;
    [ui.m_tab0, ui.m_tab1, ui.m_tab2].forEach((tab, at) => {
      // The dots cover all three tabs, while the button below looks at the shown tab alone, just
      // as claiming does.
      tab.m_red.visible = (this._dataArr.get(at) ?? []).some(
        ({ state }) => state === TaskState.Receive,
      );
    });
    ui.m_list.setData(this.shown);
    ui.m_btn_all.grayed = !this.shown.some(({ state }) => state === TaskState.Receive);
  }

  private _renderItem(index: number, cell: TaskRow): void {
    const entry = this.shown[index];
    if (!entry) return;
    const { cfg, state, cur, max } = entry;
    // While a claim plays out, a row only moves: claimed ones leave, the others shift. The return
    // keeps the old contents, and the check of playing keeps a second refresh from starting the
    // animation over.
    if (this.claimed) {
      const ani = this.claimed.includes(cfg.id) ? cell.m_claimed : cell.m_shift;
      if (!ani.playing) ani.play();
      return;
    }
    // A cell may come here straight from its animation, so the words are put back in place and
    // made opaque before they are filled.
    cell.m_claimed.stop(false);
    // Shows the first reward pair only.
    const [[key, count]] = cfg.reward;
    const words = cell.getChild("words");
    words?.set({ offsetX: 0, offsetY: 0, alpha: 1 });
    cell.m_state.selectedIndex = state;
    cell.m_title.text = cfg.name;
    cell.m_icon.url = ItemMgr.getItemIcon(key);
    cell.m_count.text = `${count}`;
    cell.m_label.text = LABELS[cfg.tipsType - 1] ?? "";
    cell.m_bar.max = max;
    cell.m_bar.value = cur;
    const act = () => this._onClickBtn(entry);
    cell.m_btn.show(
      { reached: state === TaskState.Receive, claimed: state === TaskState.Claimed },
      act,
      { onGo: act },
    );
  }

  private _onClickBtn({ state, cfg }: TaskEntry): void {
    if (state === TaskState.Receive) return this.claim([cfg.id]);
    if (state !== TaskState.Goto) return;
    const land = VQBigWorldMapMgr.ins.getMapDataByMapId(cfg.geologyId);
    if (!land) return FloatEffect.upItems("还没有走到这里");
    const lines = sideLinesOf(cfg.geologyId).filter((row) => row.exploreSideType === cfg.sub_type);
    // One active line is enough to go to the map. The hint on how to open a line appears if none
    // is active and one has not begun; if neither is found, the map opens as well.
    const isOpen = lines.some(({ id }) => stateOf(land, id) === ExploreEvtStateEm.Active);
    const next = lines.find(({ id }) => stateOf(land, id) === ExploreEvtStateEm.None);
    if (!isOpen && next) return FloatEffect.upItems(openingHint(next));
    E.ins.event(EventName.VQ_BIG_WORLD_MAP_VIEW_OPEN_BY_HUO_SHOP, [cfg.geologyId, cfg.sub_type]);
    E.ins.event(EventName.VQ_OPEN_OR_CLOSE_HUO_SHOP_MAIN_VIEW, [false, 0, 0]);
  }

  private _onClickReceive(): void {
    const ids = this.shown
      .filter(({ state }) => state === TaskState.Receive)
      .map(({ cfg }) => cfg.id);
    // Checked here too, as graying the button does not by itself empty or fill the list of ids.
    if (ids.length === 0) return FloatEffect.upItems("暂未有可领取的任务");
    this.claim(ids);
  }

  private claim(ids: number[]): void {
    // All ids travel as one JSON string, so claiming a whole tab takes a single request.
    VQHuoShopNet.send(eCmdType.huo_taskGet, [], [toJson(ids)], claimOf(ids));
  }

  private _onShopMsg(...[type, , ids]: PayloadOf<EventName.VQ_HUO_SHOP_MSG>): void {
    if (type !== eCmdType.huo_taskGet) return;
    // Adds to a claim that is still playing: [5] followed by [6, 7] gives [5, 6, 7], and row 5
    // goes on leaving.
    this.claimed = [...(this.claimed ?? []), ...ids];
    this.ui.m_list.refreshVirtualList();
    timer.once(CLAIM_MS, this, this.delayedRefresh);
  }

  private delayedRefresh(): void {
    // Cleared before refresh(), or the renderer would go on animating instead of filling the rows.
    // The ids are in the record by now, so read() finds these tasks claimed and sorts them last.
    this.claimed = undefined;
    this.read();
    this.refresh();
  }
}
