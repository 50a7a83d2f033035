/*
 * Lists the side lines of one reached land at a time, and lets the player go from a line to its
 * event on the map. Opening, tapping another land and the followed events all lead to redraw,
 * which reads the reached lands and the states of the lines anew. While the window is open, the
 * ids of the open lines are gathered in memory only. onDisable stores them, so the "new" marks
 * stay until the window has been closed.
 */
import { ExploreEventType } from "../../../../message/enums";
import { type SideEventRow, UI_VQExploreSideEventListView } from "../../../../res/ui/VQBigWorld";
import { DC } from "../../../manager/DataCenter";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { FUIBase } from "../../../manager/FGUI";
import type { VQExploreSideEventTbl } from "../../../tbl";
import { StringUtils } from "../../../utils/StringUtils";
import {
  ExploreEvtStateEm,
  fullScore,
  itemRowOf,
  reachedLands,
  sideLinesOf,
  stateOf,
} from "../rules";
import { kindNameOf, openingHint, pictureOf } from "../sideLineLooks";
import { VQBigWorldMapMgr } from "../VQBigWorldMapMgr";
import { isReady, crackCalls, SEEN_EVENTS, seenEvents } from "../VQBigWorldSmallMapRedData";
import { showReachedLand } from "./marks";

const { Active, None, Finish } = ExploreEvtStateEm;
/**
 * A state's place in this array is its sort rank: Active lines come first and Finish lines last.
 */
const ORDER = [Active, None, Finish];

/** Every side line of a land. Looking at a land marks its open ones as seen. */
export class VQExploreSideEventListView extends FUIBase<UI_VQExploreSideEventListView> {
  static override ui = UI_VQExploreSideEventListView;
  protected override readonly follows = [
    EventName.VQ_BIG_WORLD_MAP_MSG_CHANGE,
    EventName.STOCK_CHANGED,
    EventName.VQ_COMBAT_POWER_CHANGED,
  ];

  /**
   * Ids seen earlier, plus those of the active lines shown since opening. Each redraw pushes
   * again, so repeats pile up here until onDisable drops them.
   */
  private cdata: number[] = [];
  /**
   * How many ids were stored on opening, for onDisable to compare with.
   */
  private cdataLen = 0;
  private _mapIds: number[] = [];
  private _curMapIndex = 0;

  override onAwake(): void {
    this.ui.m_list_maps.setVirtual();
    this.ui.m_list_maps.onClickItem(this, (_, index) => {
      if (index === this._curMapIndex) return;
      this._curMapIndex = index;
      VQBigWorldMapMgr.ins.curSelectMapId = this._mapIds[index];
      this.redraw();
      this.ui.m_list_task.scrollPane.scrollTop();
    });
  }

  override onEnable(): void {
    const { m_list_maps: lands } = this.ui;
    this.cdata = [...seenEvents()];
    this.cdataLen = this.cdata.length;
    // Starts on the land reached last: three lands give index 2, and none gives 0 instead of -1.
    this._curMapIndex = Math.max(0, reachedLands(DC.selfVo).length - 1);
    this.redraw();
    if (this._mapIds.length === 0) return;
    lands.selectedIndex = this._curMapIndex;
    lands.scrollToView(this._curMapIndex);
    this.ui.m_list_task.scrollPane.scrollTop();
  }

  override onDisable(): void {
    const seen = [...new Set(this.cdata)];
    // Ids are only ever added, so an equal count means that nothing new was shown, and both the
    // saving and the event are skipped.
    if (seen.length === this.cdataLen) return;
    DC.setCustomData(...SEEN_EVENTS, seen);
    E.ins.event(EventName.VQ_BIG_WORLD_SMALL_NEW_EVENT);
  }

  protected override redraw(): void {
    // The exploration may reach the next land below the window.
    this._mapIds = reachedLands(DC.selfVo);
    this.ui.m_list_maps.setData(this._mapIds, showReachedLand);
    if (this._mapIds.length === 0) return;
    const mapId = this._mapIds[this._curMapIndex];
    const land = VQBigWorldMapMgr.ins.getMapDataByMapId(mapId);
    const rank = ({ id }: VQExploreSideEventTbl) => ORDER.indexOf(stateOf(land, id));
    // Sorting is stable, so lines of the same state keep the order in which sideLinesOf gives
    // them.
    const lines = sideLinesOf(mapId).sort((a, b) => rank(a) - rank(b));
    this.cdata.push(...VQBigWorldMapMgr.ins.getActiveEvts(mapId).map(({ id }) => id));
    this.ui.m_txt_pro.setVars({
      done: land?.subLineFinishArr.length ?? 0,
      total: fullScore(mapId),
    });
    this.ui.m_list_task.setData(lines, (line, cell) =>
      this.showLine(line, stateOf(land, line.id), cell),
    );
  }

  private showLine(
    line: VQExploreSideEventTbl,
    state: ExploreEvtStateEm,
    cell: SideEventRow,
  ): void {
    // A cost is looked up for Active lines only; undefined hides the cost part below.
    const cost = state === Active ? itemRowOf(line)?.cost : undefined;
    const isMust = line.exploreSideType === ExploreEventType.Power;
    cell.m_ctr_state.selectedIndex = state;
    cell.m_img_icon.url = pictureOf(line);
    cell.m_txt_name.text = line.name;
    // Asks the stored ids and not cdata, to which redraw has just added this very line: with cdata
    // the mark would never show.
    cell.m_img_new.visible = state === Active && !seenEvents().includes(line.id);
    cell.m_comp_cost.visible = cost !== undefined;
    cell.m_comp_cost.show(cost ?? null);
    // Cost and power exclude each other, and a line in state None shows neither.
    cell.m_comp_power.visible = state !== None && !cost;
    cell.m_comp_power.title = line.power
      ? `${isMust ? "需要" : "推荐"}战力：${StringUtils.convertNum(line.getPower())}`
      : kindNameOf(line);
    cell.m_comp_lock.title = openingHint(line);
    cell.m_btn_opera.m_red.callFor(crackCalls(line), isReady(line));
    cell.m_btn_opera.setClick(() => {
      this.close();
      VQBigWorldMapMgr.ins.goMapByEvtId(line.id);
    });
  }
}
