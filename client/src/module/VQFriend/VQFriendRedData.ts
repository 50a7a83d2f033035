import { FunctionOpenType } from "../../../message/enums";
import { EventName } from "../../manager/EventName";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";
import { FriendMgr } from "./FriendMgr";
import { waitingGifts } from "./waitingGifts";

/** Players who would like to be his friend, and gifts of those who are. */
export class VQFriendRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.Friend;
  protected override readonly triggers = [
    EventName.VQ_FRIEND_APPLY_LIST_REFRESH,
    EventName.REFRESH_MAIL_RED,
  ];

  override realRefresh(): void {
    this.setCount(VQReddotConst.chatFriendApply, FriendMgr.ins.friendApplyList.length);
    this.setCount(VQReddotConst.chatFriendGift, waitingGifts().length);
  }
}
