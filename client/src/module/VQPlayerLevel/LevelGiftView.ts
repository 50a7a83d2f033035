import type { UIComponent } from "../../../../engine";
import { E } from "../../manager/E";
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

  /** Turning to another level asks for its record. */
  set curTbl(row: VQPlayerLevelTbl | undefined) {
    if (!row || row.player_lv === this.level?.player_lv) return;
    this.level = row;
    VQPlayerLevelCtrl.ins.getArea3(LEVEL_RECORD, row.player_lv);
    this.onRefresh();
  }

  get info(): GiftEntry | undefined {
    return VQPlayerLevelCtrl.ins.giftData.getGiftData(this.level?.player_lv ?? 0).at(0);
  }

  abstract onRefresh(): void;

  override onAwake(): void {
    E.ins.on(EventName.VQ_AREA_DATA_CHANGE, this, this.onRefresh);
    E.ins.on(EventName.ON_ORDER_END, this, this.onRefresh);
  }

  onAwardItemRender([key, count]: ItemPair, cell: VQItem): void {
    new VQCommonIcon(cell).setData(ItemMgr.getItemData(key, count), false, true);
  }
}
