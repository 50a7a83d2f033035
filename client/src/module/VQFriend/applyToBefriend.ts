import { FloatEffect } from "../floatText/FloatEffect";
import { FriendMgr } from "./FriendMgr";

/** A second application, while the first waits for its answer, would tell the other nothing new. */
export function applyToBefriend(username: string): void {
  if (FriendMgr.ins.hasApply(username)) FloatEffect.upItems("已经申请过了，等他回个话");
  else FriendMgr.ins.sendApplyFriend(username);
}
