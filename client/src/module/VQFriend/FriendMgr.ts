/*
 * Keeps the player's friends, applications and bonds in step with the server and tells the screens
 * what has changed. The send methods only ask; the lists change when the granted answer reaches
 * its handler, which the constructor has registered. A handler unpacks the reply, updates the
 * shared lists, shows a floating notice where one is due and raises an event for the screens. The
 * whole state comes with onFriendList, and the other handlers alter single entries of it. Bonds
 * are held as pairs of the player's own state and the friend's, and most questions about them are
 * answered from these pairs.
 */
import { marked } from "../../../../engine";
import type { Granted } from "../../../loginmodule/manager/GameSocketManager";
import { eCmdType, type FriendBond, fromJson, type Plain, toJson } from "../../../message/commands";
import {
  BondAction,
  eChatType,
  FriendBondState,
  LetterAnswer,
  PartnerDataSource,
} from "../../../message/enums";
import { InventoryAddGS2C } from "../../../message/game/Inventory";
import type { cFriendData } from "../../../message/vq/friendData";
import { ask } from "../../manager/ask";
import { ChatManager } from "../../manager/ChatManager";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, standingHere, UINameConst } from "../../manager/FGUI";
import { game } from "../../game";
import { single } from "../../single";
import {
  type ItemPair,
  VQItemTbl,
  VQPartnerInteractFoodTbl,
  VQRelationshipFriendTbl,
  VQRelationshipGiftTbl,
} from "../../tbl";
import { DateUtil } from "../../utils/DateUitl";
import { LocalUtil } from "../../utils/LocalUtil";
import { ServerTime } from "../../utils/ServerTime";
import { FloatEffect } from "../floatText/FloatEffect";
import { VQDogNet } from "../VQDogHouse/VQDogNet";
import { whyNoBond } from "./rules";

/**
 * The plain data form of a friend, as fromJson yields it, without the methods of the message
 * class.
 */
export type Friend = Plain<cFriendData>;
type Dog = Friend["dogData"];

const ONLINE_TIME_KEY = "friendOnlineTime";
/** One notice at most in so many seconds, whichever friend comes. */
const ONLINE_NOTICE_SECONDS = 120;
/** An application that nobody answers counts for a day. */
const APPLICATION_SECONDS = 86_400;

/** The player's friends, as the server has them. */
export class FriendMgr {
  static get ins(): FriendMgr {
    // The constructor subscribes to the socket, so a second instance would handle every reply
    // twice; take the manager from here.
    return single(FriendMgr);
  }

  /**
   * The list is replaced when it is loaded or a friend goes, while the friends in it are changed
   * in place. A reference to the array can therefore grow stale.
   */
  friendList: Friend[] = [];
  /** Those who have asked the player. */
  friendApplyList: Friend[] = [];
  /** By user name: his own state, the friend's, and since when. */
  friendBindList: Record<string, FriendBond> = {};
  /** When the player has asked each user, in the server's seconds. */
  mySelfApplyList: Record<string, number> = {};
  /** Unset until the first recommendation has come. */
  recommendFriendList: Friend[] | undefined = undefined;
  /** Whose dog he wishes to see, and still waits for. */
  private isVisit = (_: string) => false;

  constructor() {
    // These replies also come unasked, when the other side acts, so they are heard for the whole
    // run and not tied to a single request.
    GSMIns.onGranted(eCmdType.friendList, this, this.onFriendList)
      .onGranted(eCmdType.friendInfo, this, this.onFriendInfo)
      .onGranted(eCmdType.applyFriend, this, this.onApplyFriend)
      .onGranted(eCmdType.applyFriendInfo, this, this.onApplyFriendInfo)
      .onGranted(eCmdType.applyFriendAgree, this, this.onApplyFriendAgree)
      .onGranted(eCmdType.deleteFriend, this, this.onDeleteFriend)
      .onGranted(eCmdType.recommendFriend, this, this.onRecommendFriend)
      .onGranted(eCmdType.friendBind, this, this.onFriendBind)
      .onGranted(eCmdType.friendBindHandle, this, this.onFriendBindHandle)
      .onGranted(eCmdType.feedPartner, this, this.onFeedPartner)
      .onGranted(eCmdType.friendIntimacyChange, this, this.onFriendIntimacyChange)
      .onGranted(eCmdType.sendFlower, this, this.onSendFlower)
      .onGranted(eCmdType.friendOnline, this, this.onFriendOnline)
      .onGranted(eCmdType.friendPartnerData, this, this.onFriendPartnerData);
  }

  /**
   * Null means that the user is no friend, and several handlers use it as just that test.
   */
  getFriendData(username: string): Friend | null {
    return this.friendList.find((friend) => friend.username === username) ?? null;
  }

  /** What today's presents can still add to friendships, whoever gets them. */
  get friendlyLeft(): number {
    // Each friend carries today's presents as counts by gift id. The ids are object keys, hence
    // text, and are turned into numbers for the table.
    const sent = this.friendList.flatMap(({ sendItem }) => Object.entries(sendItem ?? {}));
    const gained = sent.reduce(
      (sum, [gift, count]) =>
        sum + count * (VQRelationshipGiftTbl.getCfg(Number(gift))?.friendly ?? 0),
      0,
    );
    // With a daily limit of 100, three gifts worth 10 and two worth 5 make 40 and leave 60. A sum
    // above the limit leaves 0 and not a negative rest.
    return Math.max((VQRelationshipFriendTbl.daily_friendly ?? 0) - gained, 0);
  }

  /** Whether the player's own application still waits for its answer. */
  hasApply(username: string): boolean {
    // Asking also tidies up: an application that has run out is deleted on the way. One made at
    // second 1000 still counts at 87400, when exactly a day has passed, and is dropped at 87401.
    const time = this.mySelfApplyList[username];
    if (!time) return false;
    if (ServerTime.serverTime - time <= APPLICATION_SECONDS) return true;
    delete this.mySelfApplyList[username];
    return false;
  }

  /** Whether the friend waits for an answer about a bond, or about its end. */
  checkBind(username: string): boolean {
    // Bonds are looked at only for those in the friend list, so an entry without a friend asks for
    // nothing.
    const bond = this.getFriendData(username) && this.friendBindList[username];
    if (!bond) return false;
    const [own, theirs] = bond;
    // The friend's request alone is not enough, the own state must still be the one it answers:
    // none for a new bond, bonded for its end. Once the player has asked for the same himself,
    // nothing is left to answer.
    return (
      (theirs === FriendBondState.AskedToBond && own === FriendBondState.None) ||
      (theirs === FriendBondState.AskedToRelease && own === FriendBondState.Bonded)
    );
  }

  /**
   * Both sides must be bonded. While either has asked for release this is false, and so is
   * canFeed.
   */
  isBonded(username: string): boolean {
    const [own, theirs] = this.friendBindList[username] ?? [];
    return own === FriendBondState.Bonded && theirs === FriendBondState.Bonded;
  }

  /** Why he cannot ask for a bond, or agree to one. */
  whyNoBond(username: string): string | undefined {
    // The rule gets the player's own state towards this user, the friendship between them, and his
    // own states towards everybody, this user included. Without an entry the state is None and the
    // degree 0.
    const [own = FriendBondState.None] = this.friendBindList[username] ?? [];
    const bonds = Object.values(this.friendBindList).map(([state]) => state);
    return whyNoBond(own, this.getFriendData(username)?.degree ?? 0, bonds);
  }

  /**
   * Needs a bond, no bite yet today and at least one dish in stock. The stock is looked through
   * last, after the cheaper questions.
   */
  canFeed(username: string): boolean {
    const friend = this.getFriendData(username);
    if (!friend || !this.isBonded(username) || isFedToday(friend)) return false;
    return VQPartnerInteractFoodTbl.getAllCfg().some(
      ({ item_id }) => DC.getItemCostNum(item_id) > 0,
    );
  }

  sendRecommendFriend(): void {
    ask(this, eCmdType.recommendFriend, {});
  }

  /**
   * The answer is taken by the callback of this very request and leaves the lists here untouched.
   * An unreadable answer is told as an empty result.
   */
  sendFindFriend(text: string): void {
    // Others ask too, for one player's face.
    ask(this, eCmdType.findFriend, { strvalue: [text] }, ({ value1: [, players] }) =>
      E.ins.event(EventName.VQ_FRIEND_FIND, [fromJson(players) ?? []]),
    );
  }

  sendApplyFriend(username: string): void {
    ask(this, eCmdType.applyFriend, {
      strvalue: [username],
      about: username,
    });
  }

  /**
   * The reply only takes the applicant off the list. The new friend himself comes in through
   * onFriendInfo.
   */
  sendApplyFriendAgree(username: string, agree: boolean): void {
    ask(this, eCmdType.applyFriendAgree, {
      value: [agree ? LetterAnswer.Agree : LetterAnswer.Refuse],
      strvalue: [username],
      about: username,
    });
  }

  sendDeleteFriend(username: string): void {
    ask(this, eCmdType.deleteFriend, { strvalue: [username], about: username });
  }

  /**
   * Serves asking for a bond and for its end, by kind. The new pair of states comes back to
   * onFriendBind.
   */
  sendFriendBind(username: string, kind: BondAction): void {
    const options = { about: username, rests: true };
    ask(this, eCmdType.friendBind, { value: [kind], strvalue: [username], ...options });
  }

  /** Refuses what the friend has asked. */
  sendDealFriendBind(username: string, kind: BondAction): void {
    const options = { about: username, rests: true };
    ask(this, eCmdType.friendBindHandle, { value: [kind], strvalue: [username], ...options });
  }

  sendFeedPartner(
    username: string,
    cost: readonly ItemPair[],
    kind = PartnerDataSource.Friends,
    onFailed?: () => void,
  ): void {
    // The tuple type keeps the name and the packed cost in their places; the spread makes a
    // mutable copy of the readonly cost for toJson.
    const strvalue: [string, ReturnType<typeof toJson<ItemPair[]>>] = [username, toJson([...cost])];
    // One bite a day: another dish meanwhile would be refused.
    const about = `bite ${username}`;
    ask(this, eCmdType.feedPartner, { value: [kind], strvalue, about, onFailed });
  }

  sendFriendPartnerData(username: string, kind = PartnerDataSource.Friends): void {
    // Set before asking, so that the answer finds it. A later request replaces it, and
    // onFriendPartnerData then tests against the newer one.
    this.isVisit = standingHere(username);
    ask(this, eCmdType.friendPartnerData, { value: [kind], strvalue: [username] });
  }

  sendFlower(username: string, gift: number, count: number): void {
    ask(this, eCmdType.sendFlower, { value: [gift, count], strvalue: [username], rests: true });
  }

  /** A private line that only this client sees, and only in this run. */
  addClientPrivateChat(
    content: string,
    type: eChatType,
    username: string,
    nickname: string,
    pUsername: string,
    pNickname: string,
  ): void {
    // Stamped with the server's time and not the device's.
    const createTime = ServerTime.serverTime;
    ChatManager.ins.addClientLine({
      content,
      type,
      username,
      nickname,
      pUsername,
      pNickname,
      createTime,
    });
  }

  /**
   * Replaces all four collections at once; a missing or unreadable part becomes empty, so the
   * readers need no check for it.
   */
  private onFriendList({ value1 }: Granted<eCmdType.friendList>): void {
    const [, friends, applications, bonds, applied] = value1;
    this.friendList = fromJson(friends) ?? [];
    this.friendApplyList = fromJson(applications) ?? [];
    this.friendBindList = fromJson(bonds) ?? {};
    this.mySelfApplyList = fromJson(applied) ?? {};
  }

  private onFriendInfo({ value1: [, text] }: Granted<eCmdType.friendInfo>): void {
    const friend = fromJson(text);
    if (!friend) return;
    const { username, nickname } = friend;
    // Only someone new to the list gets the greeting line in the chat, so a repeated message does
    // not greet twice.
    if (!this.getFriendData(username)) {
      this.friendList.push(friend);
      const words = "你们已经是好友了，打个招呼吧";
      const { selfVo } = DC;
      this.addClientPrivateChat(
        words,
        eChatType.FriendPrompt,
        username,
        nickname,
        selfVo.username,
        selfVo.nickname,
      );
    }
    // A bond that is already known is kept; a new friend starts with None on both sides.
    this.friendBindList[username] ??= [FriendBondState.None, FriendBondState.None, 0];
    // Whoever of the two had asked, the matter is settled, so the applications of both directions
    // go.
    this.dropApplicant(username);
    delete this.mySelfApplyList[username];
    E.ins.event(EventName.VQ_FACE_RENEWED, [friend]);
    E.ins.event(EventName.VQ_FRIEND_LIST_REFRESH);
  }

  private onApplyFriend({ value1: [, username] }: Granted<eCmdType.applyFriend>): void {
    // Who had asked the player himself is his friend at once: nothing waits for an answer.
    const isFriend = this.getFriendData(username) !== null;
    if (!isFriend) this.mySelfApplyList[username] = ServerTime.serverTime;
    FloatEffect.upItems(isFriend ? "你们已经是好友了" : "申请好友成功");
    E.ins.event(EventName.VQ_FRIEND_MY_APPLY_LIST_REFRESH);
  }

  /**
   * A repeated application does not stand twice in the list, though the screens are told again.
   */
  private onApplyFriendInfo({ value1: [, text] }: Granted<eCmdType.applyFriendInfo>): void {
    const applicant = fromJson(text);
    if (!applicant) return;
    if (!this.friendApplyList.some(({ username }) => username === applicant.username))
      this.friendApplyList.push(applicant);
    E.ins.event(EventName.VQ_FRIEND_APPLY_LIST_REFRESH);
  }

  private onApplyFriendAgree({ value1: [, username] }: Granted<eCmdType.applyFriendAgree>): void {
    this.dropApplicant(username);
  }

  /**
   * Comes for both directions. If the player removes B, he is the actor and B is gone; if B
   * removes the player, B is the actor and is gone too.
   */
  private onDeleteFriend({ value1: [, actor, removed] }: Granted<eCmdType.deleteFriend>): void {
    const isOwnDeed = actor === DC.selfVo.username;
    const gone = isOwnDeed ? removed : actor;
    // Looked up before the list is filtered, or the friend would no longer be found and the notice
    // would not come.
    if (isOwnDeed && this.getFriendData(gone)) FloatEffect.upItems("解除好友成功");
    this.friendList = this.friendList.filter(({ username }) => username !== gone);
    delete this.friendBindList[gone];
    E.ins.event(EventName.VQ_FRIEND_LIST_REFRESH);
  }

  private onRecommendFriend({ value1: [, players] }: Granted<eCmdType.recommendFriend>): void {
    this.recommendFriendList = fromJson(players) ?? [];
    E.ins.event(EventName.VQ_FRIEND_RECOMMEND);
  }

  private onFriendBind({ value1, value2 }: Granted<eCmdType.friendBind>): void {
    const [, username, bond] = value1;
    // The new pair must be stored before isBonded reads it below. If the friend had agreed or
    // asked already, both are bonded now; otherwise the request waits.
    this.setBond(username, fromJson(bond));
    if (value2[1] === BondAction.Bond)
      FloatEffect.upItems(this.isBonded(username) ? "结缔成功" : "申请结缔成功");
  }

  /** What the friend has asked or answered; also the reply to the player's own refusal. */
  private onFriendBindHandle({ value1 }: Granted<eCmdType.friendBindHandle>): void {
    const [, username, bond] = value1;
    // Taken before setBond puts a new pair in its place, since the news lies in the difference
    // between the two.
    const before = this.friendBindList[username];
    this.setBond(username, fromJson(bond));
    const friend = this.getFriendData(username);
    if (friend) FloatEffect.upItems(bondNews(friend, this.friendBindList[username], before));
  }

  /**
   * Without a readable bond the old pair stays, but the screens are refreshed all the same.
   */
  private setBond(username: string, bond: FriendBond | undefined): void {
    if (bond) this.friendBindList[username] = bond;
    E.ins.event(EventName.VQ_FRIEND_LIST_REFRESH);
  }

  private onFeedPartner({ value1, value2 }: Granted<eCmdType.feedPartner>): void {
    const [, username, dogText, inv] = value1;
    const [, kind, feedNum, feedTime] = value2;
    // For a dog that is not fed as a friend's, the count and time of the player's bites are kept
    // with the dog data in VQDogNet.
    if (kind !== PartnerDataSource.Friends)
      Object.assign(VQDogNet.partnerNum, { feedNum, feedTime });
    const dog = fromJson(dogText);
    const friend = this.getFriendData(username);
    if (friend && dog) friend.dogData = dog;
    // Beyond the day's closeness he is fed all the same, and no change of it comes.
    if (friend) friend.feedPartnerTime = ServerTime.serverTime;
    // Stays empty if the reply brings no goods, so those who hear the event below get an object in
    // either case.
    const delta = new InventoryAddGS2C();
    if (inv) {
      delta.copydata(fromJson(inv));
      DC.addInventoryToC(delta);
      // Whoever has left the bowl, if only for another friend's, hears of it in passing.
      const { VQFeedDogView, VQDogFeedView } = UINameConst;
      // A feeding window for this very user or the other feeding window counts as looking on.
      // Otherwise the gains are floated, as nobody else would show them.
      const isSeen =
        FGUIManager.ins.getActivePanel(VQFeedDogView.uiName)?.username === username ||
        FGUIManager.ins.getActivePanel(VQDogFeedView.uiName) !== undefined;
      if (!isSeen) DC.floatInv2(delta);
    }
    // Raised last, when the dog, the feeding time and the stock are already up to date for the
    // listeners.
    E.ins.event(EventName.VQ_FRIEND_FEED_PARTNER_SUCCESS, [delta, kind, username, dog]);
  }

  private onFriendIntimacyChange({
    value1: [, username],
    value2: [, intimacy, feedTime],
  }: Granted<eCmdType.friendIntimacyChange>): void {
    // A zero leaves the friend as he is and raises no event.
    if (intimacy === 0) return;
    const friend = this.getFriendData(username);
    // Worked out before the new value overwrites the old: from 120 to 135 gives 15. For somebody
    // outside the list it is 0.
    const gain = friend ? intimacy - friend.intimacy : 0;
    if (friend) Object.assign(friend, { intimacy, feedPartnerTime: feedTime });
    E.ins.event(EventName.VQ_FRIEND_INTIMACY_REFRESH, [username, gain]);
  }

  private onSendFlower({ value1, value2 }: Granted<eCmdType.sendFlower>): void {
    const [, username, inv, sentToday] = value1;
    const [, gift, sendItemTime, degree] = value2;
    // The gift id leads to its row and from there to the item that bears the name. If either is
    // missing, the notice is left out.
    const item = VQItemTbl.getCfg(VQRelationshipGiftTbl.getCfg(gift)?.item ?? 0);
    if (item) FloatEffect.upItems(`已送出${item.name}`);
    if (inv) DC.addInventoryToC(fromJson(inv));
    const friend = this.getFriendData(username);
    if (friend) {
      // The reply carries the new total, so the gain has to be taken before it is stored. A total
      // that has not grown gives no notice.
      const gain = degree - friend.degree;
      if (gain > 0) FloatEffect.upItems(`友情 +${gain}`);
      // The counts sent today replace the old ones as a whole; friendlyLeft works from them.
      Object.assign(friend, { sendItemTime, degree, sendItem: fromJson(sentToday) ?? {} });
    }
    E.ins.event(EventName.VQ_FRIEND_GIFT_DATA_REFRESH);
  }

  private onFriendOnline({
    value1: [, username],
    value2: [, online],
  }: Granted<eCmdType.friendOnline>): void {
    const friend = this.getFriendData(username);
    if (!friend) return;
    friend.online = online;
    const now = ServerTime.serverTime;
    // The moment of leaving is taken from the arrival of this message.
    if (!online) friend.offTime = now;
    const self = DC.selfVo.username;
    // Stored under the player's own name, so that two accounts on one device do not silence each
    // other's notices.
    const last = LocalUtil.getAnyLocal<number>(ONLINE_TIME_KEY, self) ?? 0;
    // After a notice at second 1000, a friend who comes at 1120 is passed over and one at 1121 is
    // announced. Only a notice that is shown moves the mark, so a stream of arrivals cannot put it
    // off for good.
    if (online && now - last > ONLINE_NOTICE_SECONDS) {
      FloatEffect.upItems(`您的好友${friend.nickname}上线了`);
      LocalUtil.setAnyLocal(ONLINE_TIME_KEY, now, self);
    }
    E.ins.event(EventName.VQ_FRIEND_ONLINE_REFRESH);
  }

  private onFriendPartnerData({
    value1: [, username, dogText, nickname],
    value2: [, kind, fedAt],
  }: Granted<eCmdType.friendPartnerData>): void {
    const dog = fromJson(dogText);
    const friend = this.getFriendData(username);
    // Stored before the check below, so the friend's dog is fresh even if the answer is no longer
    // waited for.
    if (friend && dog) friend.dogData = dog;
    // A screen that has asked for itself hears it in any case.
    if (kind !== PartnerDataSource.Friends && !this.isVisit(username)) return;
    // The name in the friend list goes before the one in the reply, which serves for players
    // outside it.
    E.ins.event(EventName.VQ_FRIEND_GET_PARTNER_DATA, [
      username,
      friend?.nickname ?? nickname,
      dog,
      kind,
      fedAt,
    ]);
  }

  /**
   * Builds a new list and tells the screens, even if the name was not in it.
   */
  private dropApplicant(name: string): void {
    this.friendApplyList = this.friendApplyList.filter(({ username }) => username !== name);
    E.ins.event(EventName.VQ_FRIEND_APPLY_LIST_REFRESH);
  }
}

/** Nothing where the friend has only been refused: the player knows his own answer. */
function bondNews(
  { nickname }: Friend,
  [ownNow, theirsNow]: FriendBond,
  [own, theirs]: FriendBond = [FriendBondState.None, FriendBondState.None, 0],
): string | undefined {
  // The order of the cases matters. The player's own request is judged first; a refused one also
  // ends in None and must not reach the general case of a dissolved bond. What the friend asks
  // comes last.
  const { None, AskedToBond, AskedToRelease, Bonded } = FriendBondState;
  if (own === AskedToBond && ownNow === Bonded) return marked`${nickname}答应了，你们结缔了`;
  if (own === AskedToBond && ownNow === None) return marked`${nickname}这次没答应结缔`;
  if (own === AskedToRelease && ownNow === Bonded) return marked`${nickname}不想解除结缔`;
  // Left here are a bond or a request for release that has ended in None.
  if (own !== None && ownNow === None) return marked`你和${nickname}的结缔解除了`;
  // With the friend's state unchanged there is nothing new from him, so a repeated message brings
  // no second notice.
  if (theirs === theirsNow) return undefined;
  if (theirsNow === AskedToBond) return marked`${nickname}想和你结缔`;
  return theirsNow === AskedToRelease ? marked`${nickname}想解除结缔` : undefined;
}

/**
 * An unset or zero time means not fed yet, and is sorted out before the calendar day is compared.
 */
export function isFedToday({ feedPartnerTime }: Friend): boolean {
  return Boolean(feedPartnerTime) && DateUtil.isToday(feedPartnerTime);
}

/**
 * Ties each event to the order and types of its arguments, for those who raise it and those who
 * hear it.
 */
declare module "../../manager/E" {
  interface Payloads {
    [EventName.VQ_FRIEND_GET_PARTNER_DATA]: [
      username: string,
      nickname: string,
      dog: Dog | undefined,
      kind: PartnerDataSource,
      fedAt: number,
    ];
    [EventName.VQ_FRIEND_FIND]: [players: Friend[]];
    [EventName.VQ_FRIEND_FEED_PARTNER_SUCCESS]: [
      inv: InventoryAddGS2C,
      kind: PartnerDataSource,
      username: string,
      dog: Dog | undefined,
    ];
    [EventName.VQ_FRIEND_INTIMACY_REFRESH]: [username: string, gain: number];
  }
}

/**
 * Adds the entry to the type of the game object; the assignment below fills it when this module is
 * loaded.
 */
declare module "../../game" {
  interface Game {
    FriendMgr: typeof FriendMgr;
  }
}
// Puts the class itself there and not an instance, so the manager is first made when somebody
// reads ins.
game.FriendMgr = FriendMgr;
