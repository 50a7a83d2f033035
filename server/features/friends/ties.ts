/** Who is whose friend. A tie stands on both sides. */
import { eCmdType, toJson } from "../../../client/message/commands";
import { FriendBondState } from "../../../client/message/enums";
import { cFriendData, partnerDataBase } from "../../../client/message/vq/friendData";
import { whyNoMoreFriends } from "../../../client/src/module/VQFriend/rules";
import { guildOf } from "../../guilds";
import type { Player } from "../../Player";
import { isReleased } from "../../Population";
import { Refused, refuse, refuseIf } from "../../refuse";
import { playerState, storedClass } from "../../state";
import { isOnline, lastSeen } from "./presence";

export class Tie {
  /** What gifts have made of the friendship; both sides have the same. */
  degree = 0;
  /** Of the player with his friend's dog. */
  intimacy = 0;
  fedAt = 0;
  /** Gifts sent today, by their rows. */
  sent: Record<string, number> = {};
  sentAt = 0;
  bond = FriendBondState.None;
  bondAt = 0;
}
storedClass("FriendTie", Tie);

/** By user name. */
export const circleOf = playerState("friends", () => ({
  ties: new Map<string, Tie>(),
  /** Those who have asked him, the oldest first. */
  applicants: [] as string[],
  /** Residents whom he has refused, or parted with: they do not ask again. */
  turnedAway: [] as string[],
  /** When he has asked others. */
  applied: {} as Record<string, number>,
  /** Closeness won today: by gifts, and by feeding. */
  today: { gifts: 0, feeding: 0 },
  /** What he has done today for those who are no longer his friends. */
  parted: {} as Record<string, Pick<Tie, "sent" | "sentAt" | "fedAt">>,
}));

export function tieOf(player: Player, other: Player): Tie | undefined {
  return circleOf(player).ties.get(other.username);
}

export function requireTie(player: Player, other: Player): Tie {
  return tieOf(player, other) ?? refuse("你们还不是好友");
}

/** Those too whose role has been deleted: they stay until they are let go. */
export const allFriendsOf = (player: Player): Player[] =>
  [...circleOf(player).ties.keys()].flatMap((name) => player.server.findPlayer(name) ?? []);

export const friendsOf = (player: Player): Player[] =>
  allFriendsOf(player).filter((friend) => !isReleased(friend));

export const whyFull = (player: Player): string | undefined =>
  whyNoMoreFriends(circleOf(player).ties.size);

/** Forgets whatever was asked between them. */
export function befriend(one: Player, other: Player): void {
  refuseIf(whyFull(one));
  if (whyFull(other)) refuse("对方好友满了");
  for (const [player, friend] of [
    [one, other],
    [other, one],
  ]) {
    const circle = circleOf(player);
    circle.applicants = circle.applicants.filter((name) => name !== friend.username);
    delete circle.applied[friend.username];
    circle.ties.set(friend.username, Object.assign(new Tie(), circle.parted[friend.username]));
    delete circle.parted[friend.username];
  }
  one.push(eCmdType.friendInfo, { texts: [toJson(friendRecord(one, other))] });
  other.push(eCmdType.friendInfo, { texts: [toJson(friendRecord(other, one))] });
}

/** Who makes friends again on the same day has no more to give than before. */
export function part(one: Player, other: Player): void {
  for (const [player, { username }] of [
    [one, other],
    [other, one],
  ]) {
    const { ties, parted } = circleOf(player);
    const tie = ties.get(username);
    if (!tie) continue;
    const { sent, sentAt, fedAt } = tie;
    parted[username] = { sent, sentAt, fedAt };
    ties.delete(username);
  }
}

/** How the player's list shows somebody, friend or not. */
export function friendRecord(player: Player, other: Player): cFriendData {
  const { seen: data } = other;
  const guild = guildOf(other);
  const tie = tieOf(player, other);
  return Object.assign(shared(new cFriendData(), data), {
    lv: data.shipGrade,
    online: Number(isOnline(other)),
    offTime: lastSeen(other),
    unionName: guild?.data.name ?? "",
    unionId: guild ? String(guild.id) : "",
    dogData: shared(new partnerDataBase(), data.vq_partner),
    degree: tie?.degree ?? 0,
    isBind: tie?.bond ?? FriendBondState.None,
    bindTime: tie?.bondAt ?? 0,
    intimacy: tie?.intimacy ?? 0,
    sendItem: tie?.sent ?? {},
    sendItemTime: tie?.sentAt ?? 0,
    feedPartnerTime: tie?.fedAt ?? 0,
  });
}

export function sendCircle(player: Player): void {
  const circle = circleOf(player);
  const known = allFriendsOf(player);
  const waiting = circle.applicants
    .flatMap((name) => player.server.findPlayer(name) ?? [])
    .filter((other) => !isReleased(other));
  circle.applicants = waiting.map(({ username }) => username);
  player.push(eCmdType.friendList, {
    texts: [
      toJson(known.map((friend) => friendRecord(player, friend))),
      toJson(waiting.map((other) => friendRecord(player, other))),
      toJson(Object.fromEntries(known.map((friend) => [friend.username, bondOf(player, friend)]))),
      toJson(circle.applied),
    ],
  });
}

/** After a change of the friend's record: the client replaces it with the whole list only, and repaints at a friend's news. */
export function tellAnew(player: Player, friend: Player): void {
  if (!player.connection) return;
  sendCircle(player);
  player.push(eCmdType.friendInfo, { texts: [toJson(friendRecord(player, friend))] });
}

/**
 * After a refusal: whoever has asked may ask again. His client repaints at a friendship's end, even where
 * there was none.
 */
export function tellRefused(player: Player, other: Player): void {
  if (!player.connection) return;
  sendCircle(player);
  player.push(eCmdType.deleteFriend, { texts: [other.username, player.username] });
}

/** The states of both sides, from the player's. */
export function bondOf(
  player: Player,
  other: Player,
): [own: FriendBondState, theirs: FriendBondState, time: number] {
  const own = tieOf(player, other);
  const theirs = tieOf(other, player);
  return [
    own?.bond ?? FriendBondState.None,
    theirs?.bond ?? FriendBondState.None,
    own?.bondAt ?? 0,
  ];
}

/** Takes the fields that the plain record has, and no others. */
export function shared<T extends object>(record: T, source: object): T {
  const fields = Object.entries(source).filter(([name]) => Object.hasOwn(record, name));
  return Object.assign(record, Object.fromEntries(fields));
}

export function otherPlayer(player: Player, username: string | undefined): Player {
  const other = player.server.findPlayer(username ?? "") ?? refuse(Refused.NoSuchPlayer);
  return other === player ? refuse(Refused.BadRequest) : other;
}

/** Refuses a role that has been deleted. */
export function presentPlayer(player: Player, username: string | undefined): Player {
  const other = otherPlayer(player, username);
  return isReleased(other) ? refuse(Refused.NoSuchPlayer) : other;
}
