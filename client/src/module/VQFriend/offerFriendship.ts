import type { UIButton } from "../../../../engine";
import { type FUIBase, offer } from "../../manager/FGUI";
import { FriendMgr } from "./FriendMgr";
import { whyNoMoreFriends } from "./rules";

/** A button that asks somebody to be a friend. */
export function offerFriendship(view: FUIBase, button: UIButton, username: string): void {
  button.title = FriendMgr.ins.hasApply(username) ? "已申请" : "加好友";
  offer(
    view,
    button,
    () => whyNotBefriend(username),
    () => FriendMgr.ins.sendApplyFriend(username),
  );
}

/** A second application, while the first waits for its answer, would tell the other nothing new. */
function whyNotBefriend(username: string): string | undefined {
  if (FriendMgr.ins.hasApply(username)) return "已经申请过了，等他回个话";
  return whyNoMoreFriends(FriendMgr.ins.friendList.length);
}
