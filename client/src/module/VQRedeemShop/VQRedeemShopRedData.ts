/*
 * Lights a dot for each point shop in which the player could buy something at this moment. Any of
 * the triggers leads to a recount of all tabs, and isCalling decides for each one. A tab with a
 * read flag falls silent once that flag is set, until the daily event clears it.
 */
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { VQFunctionOpenMgr } from "../VQFunctionOpen/VQFunctionOpenMgr";
import { VQReddotData } from "../VQReddot/VQReddotData";
import { ownBuyer } from "../VQShop/ownBuyer";
import { leftOf, lockOf, shelfOf } from "../VQShop/rules";
import { type Tab, TABS } from "./tabs";

/** A shop for points calls while they buy something there. */
export class VQRedeemShopRedData extends VQReddotData {
  protected override readonly countsLater = true;
  protected override readonly triggers = [
    EventName.ON_BLACKBOARD_VALUE_CHANGED,
    EventName.CHANGEITEM_COUNT,
    EventName.CURRENCY_NUM_CHANGED,
    EventName.FUNCTION_OPEN,
    EventName.VQ_REFRESH_SHOP,
    EventName.VQ_GUILD_MEMBER_REFRESH,
    EventName.VQ_QUIT_GUILD,
  ];

  override addEvent(): void {
    super.addEvent();
    E.ins.on(EventName.ON_EVERY_DAY, this, this.forgetLooks);
  }

  override realRefresh(): void {
    // Every tab is set on each refresh, also to false, so a dot goes out when its last affordable
    // offer is gone.
    for (const tab of Object.values(TABS)) this.setCount(tab.reddot, isCalling(tab));
  }

  /** The new day has filled the shelves. */
  private forgetLooks(): void {
    for (const { read } of Object.values(TABS)) if (read) DC.setBoardVal(read, false);
  }
}

/**
 * One offer is enough, but it must pass all three tests: every part of its cost is covered, some
 * of it is left, and no lock holds it. A shut function or a set read flag ends the matter before
 * the shelf is looked at.
 */
function isCalling({ shop, opens, read }: Tab): boolean {
  if (!VQFunctionOpenMgr.ins.isOpen(opens) || (read && DC.getBoardVal(read) === true)) return false;
  const buyer = ownBuyer();
  return shelfOf(shop, buyer).some(
    (offer) =>
      offer.cost.every(([key, count]) => DC.getItemCostNum(key) >= count) &&
      leftOf(shop, offer, DC.selfVo) > 0 &&
      !lockOf(shop, offer.id, buyer),
  );
}
