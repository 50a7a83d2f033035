/*
 * Handles how players find, ask, accept and leave each other as friends, and tells friends who is
 * online. An application waits in the circle of the one who was asked until he answers; a yes
 * makes the tie, a no takes it off the list. Residents use the same commands as players, sent for
 * them by alarms and schedules, so one set of checks holds for both. Presence is kept by comparing
 * what was last seen with what is so now, and friends hear of the differences.
 */
import { alarm } from "../../alarm";
import { eCmdType, toJson } from "../../../client/message/commands";
import { FunctionOpenType, LetterAnswer, PartnerDataSource } from "../../../client/message/enums";
import { partnerDataBase } from "../../../client/message/vq/friendData";
import { whyNoParting } from "../../../client/src/module/VQFriend/rules";
import { VQRelationshipFriendTbl as Settings } from "../../../client/src/tbl";
import type { CommandHandler, GameServer } from "../../GameServer";
import type { Player } from "../../Player";
import { hasEarnedFunction } from "../../players";
import { Refused, refuse, refuseIf } from "../../refuse";
import { transientState } from "../../state";
import { dogOf } from "../dog/visits";
import { onNewFace } from "../faces";
import { sendMail } from "../mails";
import { bonds } from "./bonds";
import { dogGuests } from "./dogGuests";
import { fedOf, kindness } from "./kindness";
import { isOnline, noteSeen } from "./presence";
import {
  befriend,
  part,
  circleOf,
  friendRecord,
  friendsOf,
  otherPlayer,
  presentPlayer,
  sendCircle,
  shared,
  tellAnew,
  tellRefused,
  tieOf,
  whyFull,
} from "./ties";

/**
 * For an applicant who is away when his application is accepted.
 */
const ACCEPTED_MAIL = 3309;
const ACCEPT_SECONDS = { least: 3, most: 25 };
/** Now and then a resident would like to know somebody who is online. */
const MEETING = { every: 1200, mostWaiting: 3, levels: 12 };
/** Whoever has so many friends is asked less often: twice in a week with an hour a day. */
const COMPANY = { friends: 15, chance: 0.1 };
/**
 * In characters, counted after the spaces around the text are gone.
 */
const LONGEST_SEARCH = 20;

/** The guild's list tells of the same people as often. */
const PRESENCE_SECONDS = 60;

/** Who was online a second ago, and of each resident whether he was a minute ago. */
const seenOnline = transientState((_: GameServer) => ({
  players: new Set<Player>(),
  residents: new Map<Player, boolean>(),
}));

/**
 * Checks the application again when the alarm goes off, because it may no longer be on the
 * resident's list after the 3 to 25 seconds.
 */
const accept = alarm<[resident: string, player: string]>(
  "friendAccept",
  (server, [name, username]) => {
    const resident = server.findPlayer(name);
    if (resident && circleOf(resident).applicants.includes(username))
      server.act(resident, eCmdType.applyFriendAgree, [LetterAnswer.Agree], [username]);
  },
);

/** Friends, their applications, bonds and gifts. */
export function friends(server: GameServer): void {
  bonds(server);
  kindness(server);
  dogGuests(server);
  server.onEnter(sendCircle);
  server.onNewDay((player) => {
    if (player.connection) sendCircle(player);
  });

  onNewFace(server, (player) => {
    for (const friend of friendsOf(player)) tellAnew(friend, player);
  });

  server.onCommand(eCmdType.applyFriend, applyFriend);
  server.onCommand(eCmdType.applyFriendAgree, applyFriendAgree);
  server.onCommand(eCmdType.deleteFriend, deleteFriend);
  server.onCommand(eCmdType.findFriend, findFriend);
  server.onCommand(eCmdType.recommendFriend, recommendFriend);
  server.onCommand(eCmdType.friendPartnerData, friendPartnerData);

  // Whoever was online at the last look and is not now has left, and whoever is new has come. Both
  // are noted as seen before their friends hear of it.
  server.onSecond(() => {
    const seen = seenOnline(server);
    const online = new Set(server.online);
    for (const player of seen.players) {
      if (online.has(player)) continue;
      noteSeen(player);
      tellFriends(player, false);
    }
    for (const player of online) {
      if (seen.players.has(player)) continue;
      noteSeen(player);
      tellFriends(player, true);
    }
    // Replaced last, since both loops compare with the old set.
    seen.players = online;
  });

  // A resident who answers, brings something or takes it is there, whatever his hours.
  server.onAnswered((player) => {
    if (!player.isResident) return;
    // Must be read before `noteSeen`, which may itself turn the answer to yes and hide that he has
    // just come.
    const wasHere = isOnline(player);
    noteSeen(player);
    if (wasHere) return;
    // Kept in the map as well, so that the next look of `friendPresence` finds him already here
    // and does not announce him a second time.
    seenOnline(server).residents.set(player, true);
    tellFriends(player, true);
  });

  const residents = () => server.everybodyKnown.filter(({ isResident }) => isResident);
  server.schedule.every("friendPresence", PRESENCE_SECONDS, () => {
    // Keeps the time of connected players fresh while they stay, not just when they come and go.
    server.online.forEach(noteSeen);
    const seen = seenOnline(server).residents;
    for (const resident of residents()) {
      const [was, is] = [seen.get(resident), isOnline(resident)];
      seen.set(resident, is);
      // At the first look nobody has come or gone yet.
      if (was !== undefined && was !== is) tellFriends(resident, is);
    }
  });
  server.schedule.every("friendMeetings", MEETING.every, () => {
    const awake = residents().filter(isOnline);
    for (const player of server.online) meet(player, awake);
  });
}

const applyFriend: CommandHandler<eCmdType.applyFriend> = (player, _, [username]) => {
  const { server } = player;
  const other = presentPlayer(player, username);
  if (tieOf(player, other)) refuse("已是好友");
  refuseIf(whyFull(player));
  // The two have asked each other, so this counts as a yes and the tie is made at once, with no
  // second application left waiting.
  if (circleOf(player).applicants.includes(username)) {
    agree(player, other);
    return { texts: [username] };
  }
  const { applicants } = circleOf(other);
  // Asking again adds no second entry and sends no second notice, but the time in `applied` is
  // renewed below. If `apply_max` has no value it counts as 0, and every new application is
  // refused.
  if (!applicants.includes(player.username)) {
    if (applicants.length >= (Settings.apply_max ?? 0)) refuse("对方暂不见客");
    applicants.push(player.username);
    other.push(eCmdType.applyFriendInfo, { texts: [toJson(friendRecord(other, player))] });
  }
  // While this stands, `recommendFriend` leaves the other out. A refusal deletes it, or the new
  // day in `kindness` once it is older than a day.
  circleOf(player).applied[username] = server.now;
  if (other.isResident) {
    const { least, most } = ACCEPT_SECONDS;
    accept(server, server.now + other.chance.int(least, most), [username, player.username]);
  }
  return { texts: [username] };
};

/** Whoever has asked, and is away by now, reads of it. */
function agree(player: Player, applicant: Player): void {
  befriend(player, applicant);
  if (!applicant.connection) sendMail(applicant, ACCEPTED_MAIL, { values: [player.data.nickname] });
}

const applyFriendAgree: CommandHandler<eCmdType.applyFriendAgree> = (
  player,
  [answer],
  [username],
) => {
  // An answer counts only while the application is on the list, so a second answer to one already
  // refused is turned down as outdated.
  const circle = circleOf(player);
  if (!circle.applicants.includes(username)) refuse(Refused.Outdated);
  const other =
    answer === LetterAnswer.Agree ? presentPlayer(player, username) : otherPlayer(player, username);
  if (answer === LetterAnswer.Agree) agree(player, other);
  else if (answer === LetterAnswer.Refuse) {
    circle.applicants = circle.applicants.filter((name) => name !== username);
    // Remembered so that `meet` does not send the same resident again. It does not keep the player
    // from asking him.
    if (other.isResident) circle.turnedAway.push(username);
    delete circleOf(other).applied[player.username];
    tellRefused(other, player);
  } else refuse(Refused.BadRequest);
  return { numbers: [answer], texts: [username] };
};

const deleteFriend: CommandHandler<eCmdType.deleteFriend> = (player, _, [username]) => {
  const other = otherPlayer(player, username);
  refuseIf(whyNoParting(tieOf(player, other) !== undefined));
  // The tie is checked before this and gone after it. A resident who is dropped joins `turnedAway`
  // like one who was refused, and so does not ask again by himself.
  part(player, other);
  if (other.isResident) circleOf(player).turnedAway.push(username);
  other.push(eCmdType.deleteFriend, { texts: [player.username, username] });
  return { texts: [player.username, username] };
};

const findFriend: CommandHandler<eCmdType.findFriend> = (player, _, [text = ""]) => {
  const asked = text.trim();
  if (asked === "" || asked.length > LONGEST_SEARCH) refuse(Refused.BadRequest);
  // An exact match of user name, ID or nickname. Such players are sorted ahead of those whose
  // nickname merely contains the text, so the cut to `search_max` takes the looser matches first.
  const isMeant = ({ seen, username }: Player) =>
    [username, String(seen.ID), seen.nickname].includes(asked);
  const alike = player.server.everybody.filter(
    (other) =>
      other !== player && isNamed(other) && (isMeant(other) || other.seen.nickname.includes(asked)),
  );
  // More may bear the name within theirs than are shown.
  const found = alike
    .sort((a, b) => Number(isMeant(b)) - Number(isMeant(a)))
    .slice(0, Settings.search_max);
  return { texts: [toJson(found.map((other) => friendRecord(player, other)))] };
};

const recommendFriend: CommandHandler<eCmdType.recommendFriend> = (player) => {
  const { applicants, applied } = circleOf(player);
  // Leaves out whoever has a tie, an application waiting here or one sent from here. The filter
  // also yields a new list, so the sort below does not reorder the server's own.
  const strangers = player.server.everybody.filter(
    (other) =>
      other !== player &&
      isNamed(other) &&
      !tieOf(player, other) &&
      !applicants.includes(other.username) &&
      !(other.username in applied),
  );
  const { shipGrade } = player.data;
  const distance = ({ seen }: Player) => Math.abs(seen.shipGrade - shipGrade);
  const most = Settings.recommend_max ?? 0;
  // Takes three times as many as are shown, the nearest in `shipGrade`, and draws from them by
  // chance. With a `recommend_max` of 5 the nearest 15 are shuffled and 5 remain, so that two
  // calls can give different people.
  const near = strangers.sort((a, b) => distance(a) - distance(b)).slice(0, most * 3);
  const chosen = player.chance.shuffle(near).slice(0, most);
  return { texts: [toJson(chosen.map((other) => friendRecord(player, other)))] };
};

const friendPartnerData: CommandHandler<eCmdType.friendPartnerData> = (
  player,
  [source = PartnerDataSource.Friends],
  [username],
) => {
  const owner = player.server.findPlayer(username) ?? refuse(Refused.NoSuchPlayer);
  const { vq_partner, nickname } = owner.data;
  // From the friend list a bonded friend would feed him, also before he has a home; all else is a visit.
  const isVisit =
    owner !== player && (source !== PartnerDataSource.Friends || vq_partner.isOpenInteract);
  // A visit reads the dog through `dogOf`; the owner himself, and a friend who opens a dog without
  // a home from the friend list, get the stored data.
  const dog = isVisit ? dogOf(owner) : vq_partner;
  return {
    numbers: [source, fedOf(player)[username] ?? 0],
    texts: [username, toJson(shared(new partnerDataBase(), dog)), nickname],
  };
};

function meet(player: Player, residents: readonly Player[]): void {
  const { applicants, ties, turnedAway } = circleOf(player);
  // Three waiting applications are enough, and a player who can take no more friends is not asked
  // at all.
  if (applicants.length >= MEETING.mostWaiting || whyFull(player)) return;
  // From 15 friends on, one meeting in ten goes ahead. With one every 1200 seconds, seven hours
  // online in a week bring 21 chances, of which about two remain.
  if (ties.size >= COMPANY.friends && player.chance.random() >= COMPANY.chance) return;
  const fitting = residents.filter(
    (resident) =>
      Math.abs(resident.seen.shipGrade - player.data.shipGrade) <= MEETING.levels &&
      !ties.has(resident.username) &&
      !applicants.includes(resident.username) &&
      !turnedAway.includes(resident.username),
  );
  const { server, username } = player;
  if (fitting.length === 0 || !hasEarnedFunction(player, FunctionOpenType.Friend, server.now))
    return;
  // Sent as the resident's own command, so it passes the checks of `applyFriend`. If the player
  // had already asked this resident, the two become friends at once.
  server.act(player.chance.pick(fitting), eCmdType.applyFriend, [], [username]);
}

/** One who is still choosing his name is nobody yet. */
const isNamed = ({ seen }: Player): boolean => seen.nickname !== "";

/**
 * Sends 1 for coming and 0 for leaving, to each entry of `friendsOf`.
 */
function tellFriends(player: Player, isHere: boolean): void {
  for (const friend of friendsOf(player))
    friend.push(eCmdType.friendOnline, { numbers: [Number(isHere)], texts: [player.username] });
}
