/*
 * Keeps an open tip in step with one event on the map. Opening stores the cell, its grid record
 * and the event; afterwards army, event and map messages either redraw the tip or close it, and a
 * one-second timer renews the place and journey lines. Subclasses extend redraw and call the base
 * first. As the base closes the tip when the event or its row is gone, a subclass has to check for
 * them again before it uses them.
 */
import { type DisplayNode, timer, type UIObject, type UIText } from "../../../../../engine";
import { FakeSLGMsgHandleTypeEm } from "../../../../message/enums";
import type { Reason } from "../../../../message/reason";
import type { RewardList } from "../../../../res/ui/VQCommon/RewardList";
import { DC } from "../../../manager/DataCenter";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { FUIBase } from "../../../manager/FGUI";
import { showSK } from "../../../utils/VQViewUtils";
import { FloatEffect } from "../../floatText/FloatEffect";
import { VQGuildMgr } from "../../VQGuild/VQGuildMgr";
import {
  type Army,
  type MapEvent,
  type SLGGridData,
  VQGuildSLGDataMgr,
} from "../mgr/VQGuildSLGDataMgr";
import { SLGMassMgr } from "../mgr/SLGMassMgr";
import type { MapGridData } from "../rules/grid";
import { targetRow, type TargetRow } from "../rules/targets";
import { lookOf } from "../scene/looks";
import type { TipArgs } from "./openCellTip";
import { showSpoils } from "./showSpoils";
import { journeyWords, wayTo } from "./wayTo";

export interface TipUI extends DisplayNode {
  m_img_mask: UIObject;
  m_img_tip: UIObject;
  m_img_back: UIObject;
  m_lab_name: UIText;
  m_lab_place: UIText;
  m_lab_desc: UIText;
  /** Where a team can be sent. */
  m_lab_journey?: UIText;
  m_spine: DisplayNode;
  m_c2: { selectedIndex: number };
}

/** A tip about an event on the map. It goes as soon as the player's own army sets out for its cell. */
export abstract class CellTip<UI extends TipUI & FUIBase["ui"]> extends FUIBase<UI> {
  /**
   * These three are filled together by onEnable. Only evtData is replaced while the tip is open,
   * so handlers have to read it afresh instead of keeping a copy.
   */
  mapGridData: MapGridData | undefined = undefined;
  slgGridData: SLGGridData | undefined = undefined;
  evtData: MapEvent | undefined = undefined;

  protected readonly figureScale: number = 0.7;
  protected readonly explanation: string =
    "队伍从你的帐篷出发，到了就动手，忙完自己回来。单独上路可以叫回，动了手就只能等。队伍没回来，帐篷也搬不了。";

  /**
   * Whether the player had a team out for this event when the tip opened; onMapAnew compares it
   * with the present state.
   */
  private wasOut = false;

  /**
   * He counts as out while the guild data holds a record of his own under this event's guid.
   */
  private get isOut(): boolean {
    return VQGuildSLGDataMgr.ins.getSelfUnionSLGUserData(this.evtData?.guid ?? "") !== undefined;
  }

  protected get row(): TargetRow | undefined {
    return this.evtData && targetRow(this.evtData);
  }

  protected get whereabouts(): string {
    return this.evtData ? wayTo(this.evtData) : "";
  }

  /**
   * A getter, so that a subclass can put its own words here; showPlace asks for it again every
   * second.
   */
  protected get journey(): string {
    return this.evtData ? journeyWords(this.evtData) : "";
  }

  override onAwake(): void {
    const { ui } = this;
    // Only an explicit false keeps the mask from closing the tip; an undefined setting still
    // closes it.
    if (this.closesOnMask !== false) ui.m_img_mask.onClick(this, this.onClosePanel);
    ui.m_img_tip.setClick(() => this.onTip(1));
    ui.m_img_back.setClick(() => this.onTip(0));
  }

  override onEnable([mapGridData, slgGridData, evtData]: TipArgs): void {
    Object.assign(this, { mapGridData, slgGridData, evtData });
    // Has to follow the assignment, because isOut reads the guid of the stored event.
    this.wasOut = this.isOut;
    E.ins
      .on(EventName.VQ_SLG_ARMY_LINE_STATE_CHANGE, this, this.onChange)
      .on(EventName.VQ_SLG_EVT_STATE_CHANGE, this, this.onEventChange)
      .on(EventName.VQ_SLG_GET_SLGINFO_SUCCESS, this, this.onMapAnew)
      .on(EventName.VQ_SLG_SET_MAP_POS_BY_POINT, this, this.changeMapPosByPoint);
    timer.loop(1000, this, this.showPlace);
    this.onTip(0);
    this.redraw();
  }

  override onDisable(): void {
    E.ins.event(EventName.VQ_SLG_CLEAR_MAP_CLICK_EFFECT);
  }

  /**
   * Both the cell and the name must match: a mate's army bound for the same cell leaves the tip
   * open. The point is that of the first cell of an area, where armies are sent, not necessarily
   * the cell that was clicked.
   */
  onChange(_type: FakeSLGMsgHandleTypeEm, { tagPoint, username }: Army): void {
    if (tagPoint === this.mapGridData?.point && username === DC.selfVo.username) this.close();
  }

  /** Others act on it too, while he reads. */
  onEventChange(change: FakeSLGMsgHandleTypeEm, event: MapEvent): void {
    if (event.guid !== this.evtData?.guid) return;
    if (change === FakeSLGMsgHandleTypeEm.Remove) {
      // No word about coming late if his own team is out for it or the event bears his name in
      // xiezhuName: then its removal is no surprise to him.
      const isOwn = this.isOut || event.xiezhuName === DC.selfVo.username;
      if (!isOwn) FloatEffect.upItems("来晚一步，那儿已经空了");
      return this.close();
    }
    this.evtData = event;
    this.redraw();
  }

  /** The line was cut: it may be gone by now, or the own army on its way there. */
  private onMapAnew(): void {
    const { ins } = VQGuildSLGDataMgr;
    const guid = this.evtData?.guid ?? "";
    // The guid is looked up among the guild's events first, then among the radar's. The result is
    // stored before the next line, since isOut depends on it. Opened with no team out, wasOut is
    // false; if the new data shows a team of his, isOut is true and the tip closes.
    this.evtData = ins.getUnionSLGEventData(guid) ?? ins.getUnionSLGRadarData(guid);
    if (!this.evtData || this.isOut !== this.wasOut) this.close();
    else this.redraw();
  }

  /** The player is led elsewhere. */
  changeMapPosByPoint(point: number): void {
    if (point !== this.mapGridData?.point) this.close();
  }

  /** 1 explains what it is, 0 goes back to what can be done. */
  onTip(page: number): void {
    this.ui.m_c2.selectedIndex = page;
    const { evtData, row } = this;
    if (!row || !evtData) return;
    // The tables name their text differently: some rows have desc, the others des.
    const words = "desc" in row ? row.desc : row.des;
    this.ui.m_lab_desc.text = page === 1 ? this.explanation : words;
  }

  protected override redraw(): void {
    const { ui, evtData, row } = this;
    // Reached too when an update brings an event without a row; nothing below can be drawn then.
    if (!evtData || !row) return this.close();
    ui.m_lab_name.text = row.name;
    this.showPlace();
    // The guild's level picks the monster; 1 stands in while there is no guild info.
    const look = lookOf(evtData, VQGuildMgr.ins.selfGuildInfo?.fLv ?? 1);
    // Not waited for, so the texts are there before the figure has loaded.
    if (look) void showSK(look.url, ui.m_spine, { scale: this.figureScale, aniName: "idle" });
  }

  /** His strength grows back while he reads, and his team goes on. */
  private showPlace(): void {
    const { ui } = this;
    if (!this.evtData) return;
    ui.m_lab_place.text = this.whereabouts;
    if (ui.m_lab_journey) ui.m_lab_journey.text = this.journey;
  }

  protected showRewards(list: Pick<RewardList, "show">): void {
    if (this.evtData) showSpoils(list, this.evtData);
  }

  /** Why the player cannot act there now. */
  protected whyNoAction(): Reason {
    return VQGuildSLGDataMgr.ins.whyNoAction(this.slgGridData, this.evtData);
  }

  /** Why he cannot call the others there now. */
  protected whyNoRally(): Reason {
    // What hinders any action is told first; the rally's own reasons are asked for only if there
    // is none.
    return this.whyNoAction() || SLGMassMgr.ins.whyNoRally(this.evtData?.guid);
  }
}
