/*
 * Gathers what is waiting in the big world into one list of rows: passing events with a countdown,
 * then the active side lines of the reached lands. A redraw replaces the rows and hands them to
 * the list, whose renderer fills a cell and remembers its label if the row counts down. A
 * one-second timer rewrites those labels and rebuilds the whole list once a countdown is at zero.
 * Clicking a row closes the view and opens the map for that row's land and guid.
 */
import { timer, type UIText } from "../../../../../engine";
import type { ExploreEventType } from "../../../../message/enums";
import {
  UI_VQBigWorldMiniMapEvtListView,
  type VQBigWorldMiniMapEvtItem,
} from "../../../../res/ui/VQMain/miniMapEvents";
import { DC } from "../../../manager/DataCenter";
import { EventName } from "../../../manager/EventName";
import { FUIBase } from "../../../manager/FGUI";
import { DateUtil } from "../../../utils/DateUitl";
import { VQResUrlEm } from "../../../VQDefines";
import { ReddotType } from "../../VQReddot/ReddotType";
import { passingEvents, passingSecondsLeft } from "../passingEvents";
import { reachedLands } from "../rules";
import { kindNameOf, landName, pictureOf } from "../sideLineLooks";
import { VQBigWorldMapMgr } from "../VQBigWorldMapMgr";
import { isReady, crackCalls, seenEvents } from "../VQBigWorldSmallMapRedData";

/**
 * Text rows keep the desc they were built with; CD rows have theirs rewritten each second from
 * `value`.
 */
export enum MiniMapListItemDescTypeEm {
  Text,
  CD,
}

interface EventRow {
  id: number;
  mapId: number;
  name: string;
  desc: string;
  icon: string;
  evtType?: ExploreEventType;
  descType: MiniMapListItemDescTypeEm;
  /** Of a countdown: when it ends. */
  value: number;
  /**
   * A passing event brings its own; a side line uses its id as a string, so the map is opened the
   * same way for both.
   */
  guid: string;
  isShowRed: boolean;
  redType: ReddotType;
}

const timeLeft = (endTime: number) =>
  `剩余时间：${DateUtil.getHMS_countdown(passingSecondsLeft({ endTime }))}`;

/** All that waits in the big world: what is about to pass first, then the newest land's. */
export class VQBigWorldMiniMapEvtListView extends FUIBase<UI_VQBigWorldMiniMapEvtListView> {
  static override ui = UI_VQBigWorldMiniMapEvtListView;
  protected override readonly follows = [
    EventName.VQ_FAST_BOOM_COST_HINT_REFRESH_VIEW,
    EventName.VQ_BIG_WORLD_MAP_MSG_CHANGE,
    EventName.STOCK_CHANGED,
    EventName.VQ_COMBAT_POWER_CHANGED,
    EventName.VQ_DIFENG_DATA_CHANGE,
  ];

  private rows: EventRow[] = [];
  /** By label, since cells are reused. */
  private readonly _cdLabDatas = new Map<UIText, EventRow>();

  override onAwake(): void {
    this.ui.m_img_listBg.url = `${VQResUrlEm.bigWorldUIRes}img_evtTipBg.png`;
    this.ui.m_list_evts.itemRenderer = (index, cell) => this.onEvtItemRenderCB(index, cell);
  }

  override onEnable(): void {
    timer.loop(1000, this, this.refreshCDLab);
    this.redraw();
  }

  protected override redraw(): void {
    // Labels kept from the previous rows would have the timer write old countdowns over new text.
    this._cdLabDatas.clear();
    this.rows = [...passingRows(), ...reachedLands(DC.selfVo).reverse().flatMap(sideLineRows)];
    this.ui.m_list_evts.setData(this.rows);
    this.ui.m_empty.visible = this.rows.length === 0;
  }

  private onEvtItemRenderCB(index: number, cell: VQBigWorldMiniMapEvtItem): void {
    const row = this.rows[index];
    cell.m_icon.url = row.icon;
    cell.m_lab_name.text = row.name;
    cell.m_lab_state.text = row.desc;
    cell.m_isShowRed.selectedIndex = Number(row.isShowRed);
    cell.m_red.visible = row.isShowRed;
    cell.m_red.setType(undefined, row.redType);
    // A reused cell may have shown a countdown before; left in the map, its label would be
    // overwritten on the next tick.
    this._cdLabDatas.delete(cell.m_lab_state);
    if (row.descType === MiniMapListItemDescTypeEm.CD) this._cdLabDatas.set(cell.m_lab_state, row);
    cell.setClick(() => {
      this.close();
      VQBigWorldMapMgr.ins.openBigWorldMapView(row.mapId, row.guid, true);
    });
  }

  /**
   * Goes through the rows rather than the labels, so a countdown without a cell at the moment
   * still ends on time.
   */
  private refreshCDLab(): void {
    for (const row of this.rows) {
      if (row.descType !== MiniMapListItemDescTypeEm.CD) continue;
      if (passingSecondsLeft({ endTime: row.value }) === 0) return this.redraw();
      // Kept in the row too, because a cell rendered later takes its text from there.
      row.desc = timeLeft(row.value);
    }
    for (const [label, row] of this._cdLabDatas) label.text = row.desc;
  }
}

/**
 * These events name no land, so the row takes the highest map id, or 0 while there is none.
 */
function passingRows(): EventRow[] {
  return passingEvents().map(({ cfgId, guid, row, icon, endTime }) => ({
    id: cfgId,
    mapId: VQBigWorldMapMgr.ins.getCurMaxMapId() ?? 0,
    name: row.name,
    desc: timeLeft(endTime),
    icon,
    descType: MiniMapListItemDescTypeEm.CD,
    value: endTime,
    guid,
    isShowRed: true,
    redType: ReddotType.General,
  }));
}

/**
 * A line gets a red dot if it is unseen, ready or meets crackCalls(). One already seen but ready
 * thus still shows a dot, as a green arrow; an unseen one that is not ready shows the general dot.
 */
function sideLineRows(mapId: number): EventRow[] {
  const seen = seenEvents();
  return VQBigWorldMapMgr.ins.getActiveEvts(mapId).map((line) => ({
    id: line.id,
    mapId,
    name: line.name,
    desc: `${landName(mapId)} · ${kindNameOf(line)}`,
    icon: pictureOf(line),
    evtType: line.exploreSideType,
    descType: MiniMapListItemDescTypeEm.Text,
    value: 0,
    guid: `${line.id}`,
    isShowRed: !seen.includes(line.id) || isReady(line) || crackCalls(line),
    redType: isReady(line) ? ReddotType.GreenArrow : ReddotType.General,
  }));
}
