/*
 * Counts the red dots of the crystal mine and passes them to the reddot manager. init ties one set
 * of four dots to each activity position with this trigger, and realRefresh fills the set of the
 * current position. The day's look into the shop, kept in local storage under the user's name,
 * decides whether goods that cost something are counted.
 */
import { FunctionOpenType } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { VQActivity1Tbl } from "../../tbl";
import { DateUtil } from "../../utils/DateUitl";
import { LocalUtil } from "../../utils/LocalUtil";
import { ServerTime } from "../../utils/ServerTime";
import { VQActivityManager } from "../VQActivity/VQActivityManager";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { VQReddotData } from "../VQReddot/VQReddotData";
import { DiggingCtr } from "./DiggingCtr";
import { canDig, freeRows, isGiftLeft, payableRows } from "./reminders";
import { TRIGGER } from "./rules/layerShop";

const LOOKED_KEY = "diggingShopLookedAt";

/** The dots inside the crystal mine. */
export class VQDiggingReddot extends VQReddotData {
  /** Goods that cost something call until the player has looked into the shop that day. */
  static get showBuy(): boolean {
    // Without a record the last look counts as time 0, long past, so the shop is new to the
    // player.
    const lookedAt = LocalUtil.getAnyLocal<number>(LOOKED_KEY, DC.selfVo.username) ?? 0;
    return DateUtil.isAcrossTimePoint(lookedAt) > 0;
  }

  static noteLook(): void {
    LocalUtil.setAnyLocal(LOOKED_KEY, ServerTime.serverTime, DC.selfVo.username);
  }

  protected override readonly gate = FunctionOpenType.Digging;
  protected override readonly triggers = [
    EventName.ACTIVITY_DATA_CHANGE,
    EventName.OPEN_DIGGING_SHOP_VIEW,
    EventName.REFRESH_GIFT_DATA,
    EventName.UPDATE_BAG,
  ];
  protected override readonly countsLater = true;

  override init(): void {
    const { diggingWaCount, diggingShopFirst, diggingShopCanBuy, diggingGift } = VQReddotConst;
    // The positions come from the table, and super.init follows once they are mapped.
    for (const { pos } of VQActivity1Tbl.getCfgByTrigger(TRIGGER))
      DiggingCtr.setMap(pos, diggingWaCount!, diggingShopFirst!, diggingShopCanBuy!, diggingGift!);
    super.init();
  }

  override realRefresh(): void {
    const { curPos } = DiggingCtr;
    const dots = DiggingCtr.getByPos(curPos);
    if (!dots) return;
    // Without a node the activity is not there, and all four counts fall to nothing.
    const node = VQActivityManager.ins.getNodeArrByPos(curPos).at(0);
    const isNew = VQDiggingReddot.showBuy;
    const goods = node ? freeRows().length + (isNew ? payableRows().length : 0) : 0;
    const { ins } = VQReddotManager;
    // Kept for comparison, so that the event goes out when this dot changes and not with each
    // update of the bag.
    const before = ins.getReddotCount(dots.diggingWaCount);
    this.setCount(dots.diggingWaCount, !!node && canDig());
    // Pickaxes come from anywhere: the entrances look again.
    if (ins.getReddotCount(dots.diggingWaCount) !== before)
      E.ins.event(EventName.ON_ACTiVITY_RERREFRESH);
    // With one free row and two payable ones both shop dots count 3 before the day's look.
    // Afterwards this one is 0 and the next is 1, for the free row.
    this.setCount(dots.diggingShopFirst, isNew ? goods : 0);
    this.setCount(dots.diggingShopCanBuy, goods);
    this.setCount(dots.diggingGift, !!node && isGiftLeft(node));
  }
}
