/*
 * Lets the player go through the lands he has reached, see how far each vein is joined and pay for
 * the next point. The chosen land is kept in `land`, and `redraw` derives the rest from it and
 * from the player's record, so a tap on a land just sets it and draws again. Opening a point sends
 * its id and counts nothing up here: progress is read from the record.
 */
import { VQ_OpenLoong_Msg } from "../../../message/vq/VQAntiqueMsg";
import type { IdolLand } from "../../../res/ui/VQBigWorld/idols";
import { UI_VQLoongMainView } from "../../../res/ui/VQLoong";
import { askRecord } from "../../manager/ask";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { VQLoongTbl } from "../../tbl";
import { FloatEffect } from "../floatText/FloatEffect";
import type { VQLoongMainData } from "../Tips/records/treasures";
import { TipsBase } from "../Tips/TipsBase";
import { lampBurns, reachedLands } from "../VQBigWorld/rules";
import { landArt, landBandURL, landName } from "../VQBigWorld/sideLineLooks";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { foundOn, LAST_ORDER, nextPoint } from "./rules";
import { gainsOf, showGain, veinURL } from "./veinLook";

/** The dragon under each land, which is found part by part. */
export class VQLoongMainView extends TipsBase<UI_VQLoongMainView, VQLoongMainData> {
  static override ui = UI_VQLoongMainView;
  override blockOther = true;
  protected override readonly follows = [EventName.VQ_LOONG_CHANGE, EventName.STOCK_CHANGED];
  /** It is a page, behind the tips that its cells open. */
  protected override closesOnRequest = false;

  private lands: number[] = [];
  private land = 0;

  private get loong(): number {
    return DC.selfVo.vq_antiqueData.loong;
  }

  override onAwake(): void {
    const { ui } = this;
    VQCurrencyBar.fill(ui.m_top, this.module);
    ui.m_btn_back.onClick(this, this.onClosePanel);
    ui.m_btn_open.onClick(this, this.onOpen);
    ui.m_lands.itemRenderer = (index, cell) => this.showLand(this.lands[index], cell);
    ui.m_lands.onClickItem(this, (_, index) => {
      this.land = this.lands[index];
      this.redraw();
    });
  }

  /** At the land in which something is left to find. */
  override onEnable(record: VQLoongMainData): void {
    super.onEnable(record);
    // With nothing to find next, the page opens at the land of the last point found, or at land 1
    // before the first.
    this.land = nextPoint(DC.selfVo)?.page ?? VQLoongTbl.getCfg(this.loong)?.page ?? 1;
    // This fills `lands`, which the scroll below searches. A land that is not in it gives -1,
    // raised to 0.
    this.redraw();
    this.ui.m_lands.scrollToView(Math.max(0, this.lands.indexOf(this.land)));
  }

  protected override redraw(): void {
    const { ui, land, loong } = this;
    // The renderer looks lands up by index, so the new list must be in place before the count is
    // set.
    this.lands = reachedLands(DC.selfVo);
    ui.m_lands.numItems = this.lands.length;
    ui.m_lands.refreshVirtualList();
    const found = foundOn(land, loong);
    const next = nextPoint(DC.selfVo);
    const isHere = next?.page === land;
    // With 3 found and the 4th next, row 4 is shown and its gains are measured against row 3. If
    // the next point lies elsewhere, the last one found here is shown; 0 found becomes order 1, so
    // an untouched land shows its first point.
    const shown = isHere ? next : VQLoongTbl.getCfgByPageAndOrder(land, Math.max(found, 1));
    ui.m_bg.url = `dynamic/ui/uibg/view-${landArt(land)}.jpg`;
    ui.m_vein.url = veinURL(found);
    ui.m_found.title = `${landName(land)}的龙 ${found}/${LAST_ORDER}`;
    ui.m_desc.text =
      found > 0
        ? (VQLoongTbl.getCfgByPageAndOrder(land, found)?.desc ?? "")
        : "它还睡着，打着很小声的呼噜。";
    // A whole vein hands over plain pairs without a third value, so `showGain` hides the arrow and
    // shows totals.
    const gains = found === LAST_ORDER ? shown?.prop : shown && gainsOf(shown);
    ui.m_list.setData(gains ?? [], showGain);
    ui.m_cost.show(isHere ? next.cost : null);
    ui.m_btn_open.grayed = !isHere;
    ui.m_btn_open.m_red.improves = this.calls(land);
    ui.m_note.text = isHere ? "" : this.whyNot(found);
  }

  /** The next part lies there, and can be paid for. */
  private calls(land: number): boolean {
    const next = nextPoint(DC.selfVo);
    return next?.page === land && DC.chkItemCostEnough(next.cost, false);
  }

  /**
   * Meant for a land without the next point. The whole vein is tested first, since a joined land
   * needs neither its lamp nor an earlier part.
   */
  private whyNot(found: number): string {
    if (found === LAST_ORDER) return "这一段接上了";
    if (!lampBurns(DC.selfVo, this.land)) return `点亮${landName(this.land)}的长明灯，才看得见它`;
    return "前面的那一段还没接上";
  }

  private onOpen(): void {
    const next = nextPoint(DC.selfVo);
    // The grayed button still takes taps and answers with the reason already on the page; nothing
    // is sent.
    if (next?.page !== this.land) return FloatEffect.upItems(this.ui.m_note.text);
    if (!this.ui.m_cost.check()) return;
    askRecord(this, VQ_OpenLoong_Msg.with({ openId: next.id }), { answer: VQ_OpenLoong_Msg });
  }

  private showLand(land: number, cell: IdolLand): void {
    cell.m_icon.url = landBandURL(land);
    cell.m_name.text = landName(land);
    // With the 4th point of land 3 reached, lands 1 and 2 show 7/7, land 3 shows 4/7 and later
    // ones 0/7.
    cell.m_progress.text = `${foundOn(land, this.loong)}/${LAST_ORDER}`;
    cell.m_new.visible = false;
    // For the selected land the open button carries the red dot instead.
    cell.m_red.improves = land !== this.land && this.calls(land);
    cell.selected = land === this.land;
  }
}
