import { CollectionItem } from "../../../message/game/CollectionMsg";
import { VQAuctionCompanySettingTbl } from "../../tbl";
import type { AuctionData, AuctionGoods } from "../../../message/vq/auctionData";
import type { LotRow } from "../../../res/ui/VQAuctionCompany";
import { DataCenter, DC } from "../../manager/DataCenter";
import { StringUtils } from "../../utils/StringUtils";
import { ItemMgr } from "../item/ItemMgr";
import { VQCollectionDataMgr } from "../VQCollection/VQCollectionDataMgr";
import { VQCollectionMgr } from "../VQCollection/VQCollectionMgr";
import { pairOf } from "./rules";

/** 2 for the player's own highest bid, 1 for one that was beaten. */
export const scoreOf = ({ isBid, username }: AuctionData): number =>
  (isBid ? 1 : 0) + (username === DC.selfVo.username ? 1 : 0);

/** The answer to a price of his own puts another's lot into that list too. */
export const ownLots = (): AuctionData[] =>
  DataCenter.acMyShowACArr.filter(({ seller }) => seller === DC.selfVo.username);

/** A collectible is shown with its own traits, beside the player's of its type. */
export function showGoods(cell: LotRow["m_item"], goods: AuctionGoods): void {
  const piece = "cfgId" in goods ? new CollectionItem().copydata(goods) : undefined;
  cell.setData(...pairOf(goods));
  cell.showTips = !piece;
  cell.setClick(() => {
    if (!piece) return;
    const compareInfo = VQCollectionDataMgr.findDeckCollectionItem(piece.cfgId);
    VQCollectionMgr.showTips({ collectionInfo: piece, compareInfo });
  });
}

export function showLot(cell: LotRow, lot: AuctionData, verb: string, act: () => unknown): void {
  showGoods(cell.m_item, lot.ag);
  cell.m_name.text = ItemMgr.getItemName(pairOf(lot.ag)[0]);
  cell.m_time.until(lot.eT);
  cell.m_bidder.text = lot.username ? `${lot.nickname}出价最高` : "还没人举手";
  cell.m_icon.url = ItemMgr.getItemIcon(VQAuctionCompanySettingTbl.auction_currency ?? "");
  cell.m_price.text = StringUtils.convertNum(lot.buyNum);
  cell.m_state.selectedIndex = scoreOf(lot);
  cell.m_btn.title = verb;
  cell.m_btn.setClick(act);
}
