/*
 * Describes the messages between players and the lists around them: friends, bonds, gifts, mail,
 * rankings and the quiz. Commands pair a request with its reply, while pushes bring changes that
 * the player did not ask for. Many replies name the other player at `value1[1]`, which tells the
 * client whose entry to update.
 */
import type {
  BondAction,
  enumChatType,
  eRankType,
  FriendBondState,
  LetterAnswer,
  PartnerDataSource,
  QuizState,
} from "../enums";
import type { InventoryAddGS2C } from "../game/Inventory";
import type { OneMailData } from "../game/MailMsg";
import type { InventoryText, Json } from "../json";
import type { cFriendData, partnerDataBase } from "../vq/friendData";
import type { eCmdType } from "./eCmdType";
import type { Command, Push } from "./layout";

/** The states of both sides, and since when. */
export type FriendBond = [own: FriendBondState, theirs: FriendBondState, time: number];

export interface SocialCommands {
  [eCmdType.share]: Command<{
    value: [channel: enumChatType];
    strvalue: [user: string, shareData: string, content: string];
    numbers: [channel: enumChatType];
  }>;
  [eCmdType.friendList]: Push<{
    texts: [
      friends: Json<cFriendData[]>,
      applications: Json<cFriendData[]>,
      bonds: Json<Record<string, FriendBond>>,
      ownApplications: Json<Record<string, number>>,
    ];
  }>;
  [eCmdType.friendInfo]: Push<{ texts: [friend: Json<cFriendData>] }>;
  [eCmdType.friendOnline]: Push<{ numbers: [isOnline: number]; texts: [user: string] }>;
  [eCmdType.findFriend]: Command<{
    strvalue: [text: string];
    texts: [players: Json<cFriendData[]>];
  }>;
  [eCmdType.recommendFriend]: Command<{ texts: [players: Json<cFriendData[]>] }>;
  [eCmdType.applyFriend]: Command<{ strvalue: [user: string]; texts: [user: string] }>;
  [eCmdType.applyFriendInfo]: Push<{ texts: [applicant: Json<cFriendData>] }>;
  /** `friendInfo` follows where he agrees. */
  [eCmdType.applyFriendAgree]: Command<{
    value: [answer: LetterAnswer];
    strvalue: [user: string];
    numbers: [answer: LetterAnswer];
    texts: [user: string];
  }>;
  /**
   * The reply names both sides, so the friend to drop is whichever of the two is not the player
   * himself.
   */
  [eCmdType.deleteFriend]: Command<{
    strvalue: [user: string];
    texts: [actor: string, removed: string];
  }>;
  /** Asks, or agrees to what the friend has asked. */
  [eCmdType.friendBind]: Command<{
    value: [action: BondAction];
    strvalue: [user: string];
    numbers: [action: BondAction];
    texts: [user: string, bond: Json<FriendBond>];
  }>;
  /** Refuses. Also comes when the friend has done something. */
  [eCmdType.friendBindHandle]: Command<{
    value: [action: BondAction];
    strvalue: [user: string];
    numbers: [action: BondAction];
    texts: [user: string, bond: Json<FriendBond>];
  }>;
  [eCmdType.sendFlower]: Command<{
    value: [gift: number, count: number];
    strvalue: [user: string];
    numbers: [gift: number, time: number, degree: number];
    /**
     * `sentToday` takes its type from the friend record's `sendItem`, so a change there changes
     * this reply too.
     */
    texts: [user: string, inv: InventoryText, sentToday: Json<cFriendData["sendItem"]>];
  }>;
  [eCmdType.feedPartner]: Command<{
    value: [kind: PartnerDataSource];
    /**
     * The keys of `cost` may be numbers or texts, so compare them with care: `5` and `"5"` are not
     * strictly equal.
     */
    strvalue: [user: string, cost: Json<[key: number | string, count: number][]>];
    numbers: [kind: PartnerDataSource, feedNum: number, feedTime: number];
    texts: [user: string, dog: Json<partnerDataBase>, inv: InventoryText];
  }>;
  [eCmdType.friendIntimacyChange]: Push<{
    numbers: [intimacy: number, feedTime: number];
    texts: [user: string];
  }>;
  [eCmdType.friendPartnerData]: Command<{
    value: [source: PartnerDataSource];
    strvalue: [user: string];
    numbers: [source: PartnerDataSource, fedAt: number];
    texts: [user: string, dog: Json<partnerDataBase>, nickname: string];
  }>;
  [eCmdType.mailDatas]: Command<{
    strvalue: [mailIds: Json<string[]>];
    /**
     * The unused text keeps `mails` at `value1[2]`.
     */
    texts: [unused1: string, mails: Json<OneMailData[]>];
  }>;
  /** For each ranking: its id, the player's place, his value. */
  [eCmdType.getRank]: Command<{
    value: [...rankings: eRankType[]];
    /**
     * One flat list, read in steps of three after the result: the first ranking fills `value2[1]`
     * to `value2[3]`, the second `value2[4]` to `value2[6]`. The type does not enforce a multiple
     * of three.
     */
    numbers: [...triples: number[]];
  }>;
  [eCmdType.gjjQuestion]: Push<{ numbers: [question: number, askedAt: number, state: QuizState] }>;
  [eCmdType.gjjAnswer]: Command<{
    value: [question: number, option: number];
    /**
     * A wrong answer is not a refusal: `isRight` is filled only where the result in `value2[0]` is
     * not 0.
     */
    numbers: [isRight: number];
    texts: [rows: Json<number[]>, rewards: Json<InventoryAddGS2C[]>];
  }>;
}
