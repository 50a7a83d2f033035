/*
 * Works out two red dots, one for timed boxes in slots and bag and one for chests. realRefresh
 * counts both from the present stock and server time and hands them on through setCount; triggers
 * names the events that can change the result.
 */
import { FunctionOpenType } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { VQTimeBoxTbl } from "../../tbl";
import { ServerTime } from "../../utils/ServerTime";
import { areChestsDue } from "./chests";
import { PartnerMgr } from "./PartnerMgr";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";

/** A timed box that can be opened or put into a free slot, and the chests that open at once. */
export class VQPartnerBoxReddotData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.Partner;
  protected override readonly countsLater = true;
  protected override readonly triggers = [
    EventName.TIME_BOX_UPDATE,
    EventName.CHANGEITEM_COUNT,
    EventName.DISCOVER_TREASURE_DATA_CHANGE,
    EventName.VQ_HANGUP_TIME_CHANGED,
  ];

  override realRefresh(): void {
    // An empty slot never counts, and a filled one counts from the second its end time is reached.
    const ready = DC.getBagData().boxData.timeBoxArr.filter(
      (slot) => slot?.boxId && slot.eT <= ServerTime.serverTime,
    );
    // Boxes in the bag add at most 1, however many there are, and only with a slot free: two ready
    // slots and three waiting boxes give 3.
    const waits = VQTimeBoxTbl.getAllCfg().some(({ id }) => DC.getItemCostNum(id) > 0);
    this.setCount(
      VQReddotConst.partnerBoxes,
      ready.length + Number(waits && PartnerMgr.checkHaveBoxPos()),
    );
    this.setCount(VQReddotConst.partnerChests, areChestsDue());
  }
}
