import { CollectionItem } from "../../../message/game/CollectionMsg";
import { VQAuctionCompanySettingTbl } from "../../tbl";
import type { AuctionData } from "../../../message/vq/auctionData";
import type { LotRow } from "../../../res/ui/VQAuctionCompany";
import { DC } from "../../manager/DataCenter";
import { StringUtils } from "../../utils/StringUtils";
import { ItemMgr } from "../item/ItemMgr";
import { VQCollectionDataMgr } from "../VQCollection/VQCollectionDataMgr";
import { VQCollectionMgr } from "../VQCollection/VQCollectionMgr";
import { pairOf } from "./rules";

/** 2 for the player's own highest bid, 1 for one that was beaten. */
export const scoreOf = ({ isBid, username }: AuctionData): number =>
  (isBid ? 1 : 0) + (username === DC.selfVo.username ? 1 : 0);

export function showLot(cell: LotRow, lot: AuctionData, verb: string, act: () => unknown): void {
  const [key, count] = pairOf(lot.ag);
  const score = scoreOf(lot);
  cell.m_item.setData(key, count);
  // A collectible is shown with its own traits, beside the player's of its type.
  const piece = "cfgId" in lot.ag ? new CollectionItem().copydata(lot.ag) : undefined;
  cell.m_item.showTips = !piece;
  cell.m_item.setClick(() => {
    if (!piece) return;
    const compareInfo = VQCollectionDataMgr.findDeckCollectionItem(piece.cfgId);
    VQCollectionMgr.showTips({ collectionInfo: piece, compareInfo });
  });
  cell.m_name.text = ItemMgr.getItemName(key);
  cell.m_time.until(lot.eT);
  cell.m_bidder.text = lot.username ? `${lot.nickname}出价最高` : "还没人举手";
  cell.m_icon.url = ItemMgr.getItemIcon(VQAuctionCompanySettingTbl.auction_currency ?? "");
  cell.m_price.text = StringUtils.convertNum(lot.buyNum);
  cell.m_state.selectedIndex = score;
  cell.m_mark.set({ visible: score > 0, text: score === 2 ? "领先" : "被超过" });
  cell.m_btn.title = verb;
  cell.m_btn.setClick(act);
}
