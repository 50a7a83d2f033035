import { FunctionOpenType } from "../../../message/enums";
import { EventName } from "../../manager/EventName";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";
import { FriendMgr } from "./FriendMgr";
import { waitingGifts } from "./waitingGifts";

/** Who would like to be his friend; gifts of those who are, what they ask about a bond, and whose dog he may feed. */
export class VQFriendRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.Friend;
  protected override readonly triggers = [
    EventName.VQ_FRIEND_APPLY_LIST_REFRESH,
    EventName.VQ_FRIEND_LIST_REFRESH,
    EventName.VQ_FRIEND_FEED_PARTNER_SUCCESS,
    EventName.REFRESH_MAIL_RED,
    EventName.STOCK_CHANGED, // a dog is fed from the bag
  ];

  override realRefresh(): void {
    const { friendApplyList, friendList } = FriendMgr.ins;
    const bonds = friendList.filter(
      ({ username }) => FriendMgr.ins.checkBind(username) || FriendMgr.ins.canFeed(username),
    );
    this.setCount(VQReddotConst.chatFriendApply, friendApplyList.length);
    this.setCount(VQReddotConst.chatFriendGift, waitingGifts().length);
    this.setCount(VQReddotConst.chatFriendBond, bonds.length);
  }
}
