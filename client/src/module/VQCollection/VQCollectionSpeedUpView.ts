/*
 * Lets the player choose how many items to spend on shortening a deck cell's wait. Opening stores
 * the cell and puts the amount at its maximum; redraw then works out the need from the time left,
 * fits the range to it and closes the view once the cell no longer waits. Stock and deck events
 * lead back to redraw, so the range follows what is held.
 */
import { UI_VQCollectionSpeedUpView } from "../../../res/ui/VQCollection/deck";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { VQCollectibleSettingTbl } from "../../tbl";
import { ServerTime } from "../../utils/ServerTime";
import { ItemMgr } from "../item/ItemMgr";
import { lessTimeNeedItemNum } from "./rules";
import { VQCollectionDataMgr } from "./VQCollectionDataMgr";
import { DeckSlotState, VQCollectionMgr } from "./VQCollectionMgr";

/** Sand for the hourglass of the next cell. */
export class VQCollectionSpeedUpView extends FUIBase<UI_VQCollectionSpeedUpView> {
  static override ui = UI_VQCollectionSpeedUpView;
  protected override readonly follows = [
    EventName.VQ_COLLECTION_DECK_DATA_CHANGE,
    EventName.STOCK_CHANGED,
  ];

  private cell = { x: 0, y: 0 };

  override onAwake(): void {
    this.ui.m_btn_use.onClick(this, this.onUse);
    this.ui.m_amount.onChanged(this, this.showSaved);
  }

  override onEnable(cell: { x: number; y: number }): void {
    this.cell = cell;
    const { m_amount } = this.ui;
    // Standing at the maximum is what redraw takes as "use all", so this has to precede it for the
    // amount to follow the new maximum.
    m_amount.value = m_amount.max;
    this.redraw();
  }

  private get item(): [key: number, seconds: number] {
    // Without a first Fasttime pair both numbers are 0, and the saved time then reads 0 minutes.
    const [key, seconds] = VQCollectibleSettingTbl.getCfg()?.Fasttime?.at(0) ?? [0, 0];
    return [Number(key), seconds];
  }

  protected override redraw(): void {
    const { ui, cell } = this;
    const { openTime } = DC.selfVo.collectionDeckData;
    const need = lessTimeNeedItemNum(openTime - ServerTime.serverTime);
    if (
      need === undefined ||
      VQCollectionMgr.getSlotState(cell.x, cell.y) !== DeckSlotState.Waiting
    )
      return this.close();
    const [key] = this.item;
    const held = DC.getItemCostNum(key);
    ui.m_time.until(openTime, { onEnd: () => this.close() });
    ui.m_item.setData(key, 1);
    ui.m_have.text = `${ItemMgr.getItemName(key)} 有${held}个`;
    // Whoever has chosen less keeps his choice.
    const takesAll = ui.m_amount.value === ui.m_amount.max;
    // A need of 5 with 3 held gives 1 to 3. With none held the range stays 1 to 1, and the cost
    // check in onUse decides.
    ui.m_amount.set({ min: 1, max: Math.max(1, Math.min(need, held)) });
    if (takesAll) ui.m_amount.value = ui.m_amount.max;
    this.showSaved();
  }

  private showSaved(): void {
    const { m_amount, m_saved } = this.ui;
    // Two items of 90 seconds make 180 / 60 = 3 minutes; parts of a minute are rounded.
    const minutes = Math.round((m_amount.value * this.item[1]) / 60);
    m_saved.text = `省下${minutes}分钟`;
  }

  private onUse(): void {
    const { value } = this.ui.m_amount;
    if (DC.chkItemCostEnough([[this.item[0], value]])) VQCollectionDataMgr.sendUseItem(value);
  }
}
