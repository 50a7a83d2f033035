/*
 * Fills two lists: the player's lots that are up now, and the goods in his bag that he could still
 * put up. Each redraw reads both afresh from the shared data, so the view holds no state of its
 * own. A tap in either list ends in openOwn, with the withdraw mode for a lot and the launch mode
 * for goods from the bag.
 */
import { UI_VQAuctionCompanyContent2 } from "../../../res/ui/VQAuctionCompany";
import { DataCenter, DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { admitsTitle } from "../../manager/DataCenter/rules/trade";
import { idsOnShow } from "../VQCollection/rules";
import { auctionRow, pairOf } from "./rules";
import { ownLots, showLot } from "./lotRow";
import { openOwn, OwnLotMode } from "./openLot";

/**
 * For a collectible the guid is its own id; for an item it is the config id as text.
 */
interface Own {
  cfgId: number;
  guid: string;
  count: number;
}

/** The player's own lots, and what else he could put up. */
export class VQAuctionCompanyContent2 extends FUIBase<UI_VQAuctionCompanyContent2> {
  static override ui = UI_VQAuctionCompanyContent2;

  protected override readonly follows = [
    EventName.VQ_AC_UPDATE,
    EventName.STOCK_CHANGED,
    EventName.VQ_REFRESH_RECHARGE_INFO, // the month card has slots of its own
  ];

  override onEnable(): void {
    this.redraw();
  }

  protected override redraw(): void {
    const { ui } = this;
    const lots = ownLots();
    ui.m_count.setVars({ count: lots.length, most: DataCenter.acLaunchCount });
    ui.m_list_sale.setData(lots, (lot, cell) =>
      showLot(cell, lot, "下架", () =>
        openOwn(OwnLotMode.Withdraw, Number(pairOf(lot.ag)[0]), lot.guid),
      ),
    );
    ui.m_noSale.visible = lots.length === 0;
    const bag = ownGoods();
    ui.m_list_bag.setData(bag, ({ cfgId, guid, count }, cell) => {
      cell.showTips = false;
      cell.setData(cfgId, count);
      cell.setClick(() => openOwn(OwnLotMode.Launch, cfgId, guid));
    });
    ui.m_noBag.visible = bag.length === 0;
  }
}

/** Collectibles that are identified and free, and the few items that the house takes. */
function ownGoods(): Own[] {
  const { bagData, cLv, collectionUserData } = DC.selfVo;
  const onShow = idsOnShow(collectionUserData);
  // An id without an auction row is refused before admitsTitle is asked, since that needs a row to
  // judge by.
  const takes = (cfgId: number) => {
    const row = auctionRow(cfgId);
    return row !== undefined && admitsTitle(row, cLv);
  };
  // Each collectible is an entry of its own with count 1, while an item is one entry for the whole
  // stack: id 5 with num 3 becomes cfgId 5, guid "5", count 3.
  return [
    ...bagData.collectionArr
      .filter(({ isIdentify, isLock }) => isIdentify && !isLock)
      .filter(({ id, cfgId }) => !onShow.has(id) && takes(cfgId))
      .map(({ cfgId, id }) => ({ cfgId, guid: id, count: 1 })),
    ...bagData.itemArr
      .filter(({ id, num }) => num > 0 && takes(id))
      .map(({ id, num }) => ({ cfgId: id, guid: String(id), count: num })),
  ];
}
