/*
 * Ties a view to one level's pack. Setting `curTbl` requests the record of a newly chosen level
 * and draws at once from what is already known. The answer is announced by `VQ_AREA_DATA_CHANGE`,
 * which the view follows, and `redraw` then passes to the subclass's `onRefresh`.
 */
import type { UIComponent } from "../../../../engine";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import type { ItemPair, VQPlayerLevelTbl } from "../../tbl";
import { ItemMgr } from "../item/ItemMgr";
import { VQCommonIcon } from "../item/VQCommonIcon";
import type { VQItem } from "../item/VQItem";
import { LEVEL_RECORD, VQPlayerLevelCtrl } from "./VQPlayerLevelCtrl";
import type { GiftEntry } from "./VQPlayerLevelGiftData";

/** A view of one level's pack. */
export abstract class LevelGiftView<UI extends UIComponent> extends FUIBase<UI> {
  private level: VQPlayerLevelTbl | undefined;

  get curTbl(): VQPlayerLevelTbl | undefined {
    return this.level;
  }

  /** Turning to another level asks for its record. The same one may have changed unseen, on another tab. */
  set curTbl(row: VQPlayerLevelTbl | undefined) {
    // Clearing is not possible: an undefined row leaves the former level in place.
    if (!row) return;
    const isOther = row.player_lv !== this.level?.player_lv;
    this.level = row;
    if (isOther) VQPlayerLevelCtrl.ins.getArea3(LEVEL_RECORD, row.player_lv);
    this.onRefresh();
  }

  get info(): GiftEntry | undefined {
    // Before a level is set, level 0 is looked up. A level without packs gives undefined, and of
    // several packs the first in table order counts.
    return VQPlayerLevelCtrl.ins.giftData.getGiftData(this.level?.player_lv ?? 0).at(0);
  }

  abstract onRefresh(): void;

  protected override readonly follows = [EventName.VQ_AREA_DATA_CHANGE, EventName.ON_ORDER_END];

  protected override redraw(): void {
    this.onRefresh();
  }

  onAwardItemRender([key, count]: ItemPair, cell: VQItem): void {
    new VQCommonIcon(cell).setData(ItemMgr.getItemData(key, count), false, true);
  }
}
