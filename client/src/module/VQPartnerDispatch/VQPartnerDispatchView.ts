/*
 * Draws the errands on a map of nine fixed places, opens the window of the one clicked and asks
 * for a new batch. Opening builds the shared data first, then redraw reads the board from it,
 * assigns each entry a place through layoutOf and updates the refresh button. Between redraws a
 * one-second loop moves just the times of errands under way. Entrance effects play when the ids on
 * the board differ from those last shown.
 */
import { clamp, timer } from "../../../../engine";
import { ErrandAction, SoundEnum } from "../../../message/enums";
import { eCmdType } from "../../../message/commands";
import { type ErrandItem, UI_VQPartnerDispatchView } from "../../../res/ui/VQPartnerDispatch";
import { ask } from "../../manager/ask";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, UINameConst } from "../../manager/FGUI";
import { SoundUtils } from "../../manager/SoundUtils";
import { type ItemPair, VQFriendshipLedgerTbl, VQPlayerLevelTbl } from "../../tbl";
import { MsgLock } from "../../tools/MsgLock";
import { DateUtil } from "../../utils/DateUitl";
import { FloatEffect } from "../floatText/FloatEffect";
import { ItemMgr } from "../item/ItemMgr";
import { WarnLayerEm } from "../Tips/DontShowWarnMgr";
import { askToConfirm } from "../Tips/askToConfirm";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { errandURL, frameURL, headURL } from "./looks";
import { ErrandState } from "./rules";
import { successRate } from "./rules/success";
import { type ErrandEntry, VQPartnerDispatchData } from "./VQPartnerDispatchData";

/** From this grade on an errand is a great one. */
const ADVANCED = 5;
/** Which places of the board so many errands take. More take the first ones. */
const LAYOUTS: Record<number, number[]> = { 1: [3], 2: [3, 4], 3: [3, 4, 5] };
/**
 * Turns a position among the entries into an index into places. Two errands take places 3 and 4;
 * four have no row in LAYOUTS and take 0, 1, 2 and 3. More than nine would run past the places
 * there are.
 */
const layoutOf = (entries: readonly ErrandEntry[]): number[] =>
  LAYOUTS[entries.length] ?? entries.map((_, at) => at);

/** The map with its errands. */
export class VQPartnerDispatchView extends FUIBase<UI_VQPartnerDispatchView> {
  static override ui = UI_VQPartnerDispatchView;
  override blockOther = true;

  protected override readonly follows = [
    EventName.VQ_PARTNER_DISPATCH_ONE_DATA_CHANGED,
    EventName.VQ_PARTNER_DISPATCH_LIST_REFRESH,
  ];

  private readonly lock = MsgLock.getOne();
  private places: ErrandItem[] = [];
  /** The errands that have made their entrance. */
  private shown = "";

  override onAwake(): void {
    const { ui } = this;
    ui.m_btn_back.onClick(this, this.onClosePanel);
    ui.m_btn_refresh.onClick(this, this.onRefreshClick);
    VQCurrencyBar.fill(ui.m_top, this.module);
    // The index in this array equals the number in the child's name, which LAYOUTS relies on. The
    // cast checks nothing, so item0 to item8 must all exist in the ui.
    this.places = [0, 1, 2, 3, 4, 5, 6, 7, 8].map((at) => ui.getChild(`item${at}`) as ErrandItem);
  }

  override onEnable(): void {
    this.ui.m_t0.play();
    // A count of -1 repeats the transition without end.
    this.ui.m_t1.play(null, -1);
    VQPartnerDispatchData.build();
    // Forgotten before the redraw, so the entrances play at each opening even if the errands are
    // the same.
    this.shown = "";
    this.redraw();
    timer.loop(1000, this, this.refreshTimes);
  }

  override onDestroy(): void {
    this.lock.clear();
  }

  protected override redraw(): void {
    const { ui } = this;
    const entries = VQPartnerDispatchData.onBoard;
    const layout = layoutOf(entries);
    // All are hidden first and renderItem shows those in use; otherwise places of a larger earlier
    // batch would stay on the map.
    for (const place of this.places) place.visible = false;
    entries.forEach((entry, at) => this.renderItem(entry, this.places[layout[at]]));
    ui.m_empty.visible = entries.length === 0;

    // Errands 4 and 9 give "4,9". A mere change of state leaves this string as it was, so nobody
    // makes an entrance twice.
    const ids = entries.map(({ one }) => one.id).join();
    if (ids !== this.shown) this.showAppearing(entries, layout);
    this.shown = ids;

    const { cfg, count } = VQPlayerLevelTbl.getNextTaskLimit();
    // With no further limit to reach there is no row, and the hint switches to its other page with
    // its variables left alone.
    ui.m_hintMode.selectedIndex = Number(!!cfg);
    if (cfg) ui.m_hint.setVars({ name: cfg.lv_name, count: String(count) });
    const { refreshPrice: price, wantsNewBatch, batchBar } = VQPartnerDispatchData;
    // Gray is just the look; onRefreshClick gives the reason when the button is pressed.
    ui.m_btn_refresh.grayed = batchBar !== "";
    ui.m_btn_refresh.m_c1.selectedIndex = Number(price > 0);
    ui.m_btn_refresh.title = price > 0 ? `${price}` : "免费换一批";
    ui.m_btn_refresh.m_coin.url = ItemMgr.getItemIcon("GOLD");
    ui.m_btn_refresh.m_red.visible = wantsNewBatch;
  }

  private showAppearing(entries: readonly ErrandEntry[], layout: readonly number[]): void {
    entries.forEach(({ cfg }, at) => {
      this.places[layout[at]].m_t0.play();
      // One sound for each errand: grade 4 gets the ordinary one, grade 5 the advanced one.
      SoundUtils.ins.playSoundById(
        cfg.type >= ADVANCED
          ? SoundEnum.VQ_PARTNER_DISPATCH_REFRESH_ADVANCED
          : SoundEnum.VQ_PARTNER_DISPATCH_REFRESH,
      );
    });
  }

  private renderItem(entry: ErrandEntry, cell: ErrandItem): void {
    const { cfg, one, state } = entry;
    cell.visible = true;
    cell.m_state.selectedIndex = state;
    cell.m_frame.url = frameURL(cfg.type);
    cell.m_icon.url = errandURL(cfg);
    cell.m_title.text = cfg.name;
    const isOpen = state === ErrandState.NotDispatch;
    // An open errand shows the chance of the best team that could be sent; one already sent shows
    // that of the team on its way.
    const team = isOpen ? VQPartnerDispatchData.bestTeam(cfg) : one.fArr;
    const rate = successRate(cfg, team, DC.selfVo.flData.dic) / 100;
    // The time is in seconds, so 7200 reads as 2 hours.
    cell.m_rate.text = `${cfg.time / 3600}小时 · 把握${Math.floor(rate)}%`;
    cell.m_heads.setData(one.fArr, (id, head) => {
      head.url = headURL(VQFriendshipLedgerTbl.getCfg(id));
    });
    cell.m_red.visible = entry.canDispatch || state === ErrandState.Completed;
    this.renderTime(entry, cell);
    // The handler holds this entry, and a place serves different errands over time, so it has to
    // be set again at each drawing.
    cell.setClick(() =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQPartnerDispatchTipView, {
        args: entry,
        showAni: enumWindowAniType.Scale,
      }),
    );
  }

  /** The server's clock may be a moment ahead: no errand begins with more than its time. */
  private renderTime({ cfg, remainTime }: ErrandEntry, cell: ErrandItem): void {
    // With 3605 left of 3600 the time is held at 3600 and the bar at 0; past the end it stays at 0
    // and the bar at 100.
    const left = clamp(remainTime, 0, cfg.time);
    cell.m_time.text = DateUtil.getHMS_countdown(left);
    cell.m_bar.value = (1 - left / cfg.time) * 100;
  }

  private refreshTimes(): void {
    const entries = VQPartnerDispatchData.onBoard;
    // Worked out from the same board as in redraw, so that each time lands on the cell of its own
    // errand.
    const layout = layoutOf(entries);
    entries.forEach((entry, at) => {
      if (entry.state === ErrandState.Dispatching) this.renderTime(entry, this.places[layout[at]]);
    });
  }

  private onRefreshClick(): void {
    const { refreshPrice: price, batchBar } = VQPartnerDispatchData;
    // What stands against a new batch comes before the price, so nobody is asked to pay for one
    // that cannot be had. A free batch then skips the question.
    if (batchBar) return FloatEffect.upItems(batchBar);
    if (price === 0) return this.askRefresh();
    const cost: ItemPair[] = [["GOLD", price]];
    if (!DC.chkItemCostEnough(cost)) return;
    askToConfirm(`花${price}玉币换一批差事？`, () => this.askRefresh(), {
      layer: WarnLayerEm.ErrandRefresh,
      // Tells whether the question still stands: it no longer does once the price differs from the
      // one quoted or something keeps a new batch away.
      holds: () =>
        VQPartnerDispatchData.refreshPrice === price && VQPartnerDispatchData.batchBar === "",
    });
  }

  private askRefresh(): void {
    // The free and the paid way both pass here, so a repeated click sends nothing while the lock
    // holds.
    if (this.lock.isLock) return;
    // Nobody is sent on an errand that is going.
    ask(VQPartnerDispatchData, eCmdType.explorationTask1, {
      value: [ErrandAction.Refresh, DC.selfVo.vq_ETData.dayNum],
      isLast: true,
    });
    this.lock.addLock();
  }
}
