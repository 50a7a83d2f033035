import { GameSocketManager, type Reply } from "../../../loginmodule/manager/GameSocketManager";
import { eCmdType, fromJson, type Plain } from "../../../message/commands";
import type { cFriendData } from "../../../message/vq/friendData";
import { game } from "../../game";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { single } from "../../single";
import { ServerTime } from "../../utils/ServerTime";
import { FloatEffect } from "../floatText/FloatEffect";
import { JumpView } from "../jump/JumpView";

/** Where another player's dog is asked for. */
export enum PartnerDataSource {
  Friends = 0,
  Home = 1,
  PlayerCard = 2,
  Chat = 3,
  Diary = 4,
}

/** The player's friends. */
export class FriendMgr {
  static get ins(): FriendMgr {
    return single(FriendMgr);
  }

  friendList: Plain<cFriendData>[] = [];
  /** When the player asked each user, in the server's seconds. */
  mySelfApplyList: Record<string, number> = {};

  constructor() {
    const socket = GameSocketManager.ins;
    socket.onReply(eCmdType.applyFriend, this, this.onApplyFriend);
    socket.onReply(eCmdType.friendPartnerData, this, this.onFriendPartnerData);
  }

  getFriendData(username: string): Plain<cFriendData> | null {
    return this.friendList.find((friend) => friend.username === username) ?? null;
  }

  sendApplyFriend(username: string): void {
    GameSocketManager.ins.send(eCmdType.applyFriend, [], [username]);
  }

  sendFriendPartnerData(username: string, kind = PartnerDataSource.Friends): void {
    GameSocketManager.ins.send(eCmdType.friendPartnerData, [kind], [username]);
  }

  private onApplyFriend({ value1: [error, username], value2 }: Reply<eCmdType.applyFriend>): void {
    if (value2[0] !== 1) return DC.showErr(error);
    this.mySelfApplyList[username] = ServerTime.serverTime;
    FloatEffect.upItems("申请好友成功");
    E.ins.event(EventName.VQ_FRIEND_MY_APPLY_LIST_REFRESH);
  }

  private onFriendPartnerData({ value1, value2 }: Reply<eCmdType.friendPartnerData>): void {
    const [error, username, dogText, nickname] = value1;
    const [result, kind] = value2;
    if (result !== 1) return DC.showErr(error);
    const dog = fromJson(dogText);
    const friend = this.getFriendData(username);
    if (friend && dog) friend.dogData = dog;
    const payload = [username, friend?.nickname ?? nickname, dog, kind];
    JumpView.openByEvent(EventName.VQ_FRIEND_GET_PARTNER_DATA, payload, "VQDogHouseVisitView");
  }
}

declare module "../../game" {
  interface Game {
    FriendMgr: typeof FriendMgr;
  }
}
game.FriendMgr = FriendMgr;
