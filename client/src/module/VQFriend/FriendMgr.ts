import { GameSocketManager, type Granted } from "../../../loginmodule/manager/GameSocketManager";
import { eCmdType, fromJson, type Plain } from "../../../message/commands";
import type { cFriendData } from "../../../message/vq/friendData";
import { ask } from "../../manager/ask";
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

/** @standIn The player's friends. */
export class FriendMgr {
  static get ins(): FriendMgr {
    return single(FriendMgr);
  }

  friendList: Plain<cFriendData>[] = [];
  /** When the player asked each user, in the server's seconds. */
  mySelfApplyList: Record<string, number> = {};

  constructor() {
    const socket = GameSocketManager.ins;
    socket.onGranted(eCmdType.applyFriend, this, this.onApplyFriend);
    socket.onGranted(eCmdType.friendPartnerData, this, this.onFriendPartnerData);
  }

  getFriendData(username: string): Plain<cFriendData> | null {
    return this.friendList.find((friend) => friend.username === username) ?? null;
  }

  sendApplyFriend(username: string): void {
    ask(this, eCmdType.applyFriend, { strvalue: [username], parallel: true });
  }

  sendFriendPartnerData(username: string, kind = PartnerDataSource.Friends): void {
    ask(this, eCmdType.friendPartnerData, { value: [kind], strvalue: [username] });
  }

  private onApplyFriend({ value1: [, username] }: Granted<eCmdType.applyFriend>): void {
    this.mySelfApplyList[username] = ServerTime.serverTime;
    FloatEffect.upItems("申请好友成功");
    E.ins.event(EventName.VQ_FRIEND_MY_APPLY_LIST_REFRESH);
  }

  private onFriendPartnerData({ value1, value2 }: Granted<eCmdType.friendPartnerData>): void {
    const [, username, dogText, nickname] = value1;
    const [, kind] = value2;
    const dog = fromJson(dogText);
    const friend = this.getFriendData(username);
    if (friend && dog) friend.dogData = dog;
    JumpView.openByEvent(
      EventName.VQ_FRIEND_GET_PARTNER_DATA,
      [username, friend?.nickname ?? nickname, dog, kind],
      "VQDogHouseVisitView",
    );
  }
}

declare module "../../manager/E" {
  interface Payloads {
    [EventName.VQ_FRIEND_GET_PARTNER_DATA]: [
      username: string,
      nickname: string,
      dog: Plain<cFriendData>["dogData"] | undefined,
      kind: PartnerDataSource,
    ];
  }
}
