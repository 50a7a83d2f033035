/** Several members march together against one target. */
import { alarm } from "../../alarm";
import { eCmdType, type Json, toJson } from "../../../client/message/commands";
import { unionSLGState, unionSLGType } from "../../../client/message/enums";
import { slgMassInfo, type unionCampsiteData } from "../../../client/message/vq/unionWorld";
import { whyNoRecall } from "../../../client/src/module/VQGuildWorld/rules/armies";
import {
  FINAL_RALLY_REWARD,
  hasRoom,
  isFreeFor,
  NO_RALLY,
  rallyRewards,
  whyNoRally,
  whyNoRoom,
  whyNotAdmit,
  whyNotInvite,
  whyNotJoin,
  whyTooLate,
} from "../../../client/src/module/VQGuildWorld/rules/rallies";
import { canRally, monsterOf } from "../../../client/src/module/VQGuildWorld/rules/targets";
import { VQGuildAssembleTbl } from "../../../client/src/tbl";
import { dayStart, SECONDS_PER_DAY, timeOfDay } from "../../../client/src/utils/calendar";
import type { CommandHandler, GameServer } from "../../GameServer";
import { findGuild, type Guild, guildOf, onMemberLeave, requireGuild } from "../../guilds";
import { grant } from "../../players";
import type { Player } from "../../Player";
import { Refusal, Refused, refuse, refuseIf } from "../../refuse";
import { entryAt, listIn, wholeNumber } from "../../requests";
import { dayEnd, resetTime } from "../../resetTime";
import { transientState } from "../../state";
import { takeBackCalls } from "../chat/lines";
import { awakeFirst } from "../friends/presence";
import { requireRight } from "../guild/news";
import { GuildRight } from "../../../client/src/module/VQGuild/rules/rights";
import { armyOf, onTurnedHome, recall, requireTarget, sendArmy, setOff } from "./armies";
import { isWanted, onEventGone, populate } from "./events";
import { mailLeft } from "./reports";
import { nextGuid, pushToGuild, worldOf } from "./state";

/**
 * Brings members of a guild together against one target and sends them off at a set time. `gather`
 * starts a rally, for a player or for the automatic calls: it stores the rally, sends the leader's
 * army to wait, sets the alarm for the departure and runs the hooks. Until then members can join,
 * apply, be invited or leave, which `gatheringRally` guards by the state of the leader's army.
 * `departAt` empties the lists, counts the rally for the day and sets off. A rally ends when it is
 * disbanded or its army has turned home, and `endRally` tells the guild.
 */
const MOST_TIMES = 4;
/** Where the rows say nothing. */
const GATHERING_SECONDS = 180;
/** An automatic rally begins late rather than not at all, but no later than this. */
const LATEST_CALL = 600;
/**
 * Also how far ahead each run looks for automatic rallies, so that none falls between two runs.
 */
const CALLS_EVERY = 60;

/**
 * Only the keys: when the alarm goes off, guild, rally and army are looked up anew, and any of
 * them may be gone.
 */
interface Departure {
  guildId: string;
  guid: string;
}

const deskOf = transientState((_: GameServer) => ({
  onRally: [] as ((guild: Guild, rally: slgMassInfo) => void)[],
}));

/** Runs when a rally begins to gather, and when a resident is invited to it. */
export function onRally(
  server: GameServer,
  hook: (guild: Guild, rally: slgMassInfo) => void,
): void {
  deskOf(server).onRally.push(hook);
}

/**
 * There may be no such row, so whoever reads it has a fallback or refuses.
 */
const settings = () => VQGuildAssembleTbl.getCfg(1);

const departAt = alarm("guildRallies", (server, at: Departure) => {
  const guild = findGuild(server, at.guildId);
  const rally = guild && worldOf(guild).rallies[at.guid];
  const leader = rally && armyOf(guild, rally.massUsername, rally.tagGuid);
  // The alarm is not cancelled when a rally is disbanded. It then finds no rally, or no leader
  // still waiting, and does nothing.
  if (!guild || !rally || leader?.state !== unionSLGState.goMass) return;
  // Who was only invited or had only applied stays behind, and the guild sees the lists empty.
  Object.assign(rally, { inviteList: [], applyList: [] });
  tell(guild, rally);
  // One that nobody marches in counts for nobody.
  countRally(guild, rally);
  setOff(guild, leader);
});

/** The members have seen its time run down. */
const callAt = alarm<string>("guildRallyCalls", (server, id) => {
  const guild = findGuild(server, id);
  if (guild) callIfDue(guild);
});

export function rallies(server: GameServer): void {
  onTurnedHome(server, (guild, { massGuid }) => {
    // Several armies of one rally can come home with the same guid; `endRally` ignores a rally
    // that is already gone.
    if (massGuid) endRally(guild, massGuid);
  });

  // Whom somebody else has beaten nobody has to wait for.
  onEventGone(server, (guild, guid) => {
    for (const rally of Object.values(worldOf(guild).rallies))
      if (rally.tagGuid === guid && isGathering(guild, rally)) disband(guild, rally);
  });

  // Has to run before the new day begins for the counts: `mailRewards` goes through
  // `ralliesToday`, which would set them to 0 first.
  server.schedule.daily("guildRallyRewards", dayEnd(), () => {
    for (const player of server.players) {
      const guild = guildOf(player);
      if (guild) mailRewards(player, guild);
    }
  });

  server.onNewDay((player) => {
    const guild = player.connection && guildOf(player);
    if (!guild) return;
    const camp = worldOf(guild).camps[player.username];
    // Sent through `ralliesToday`, so the player sees the counts of the new day and not
    // yesterday's.
    if (camp) tellCamp(player, ralliesToday(guild, camp));
    player.push(eCmdType.unionMassSet, { texts: [toJson(nextRallyTimes(guild))] });
  });

  onMemberLeave(server, (player, guild) => {
    // The rewards first, while his camp can still be looked up.
    mailRewards(player, guild);
    for (const rally of Object.values(worldOf(guild).rallies)) {
      // A leader takes his rally down with him, a follower only himself. Everybody else is just
      // struck off the lists.
      if (rally.massUsername === player.username) disband(guild, rally);
      else if (isIn(rally, player.username)) leave(guild, rally, player.username);
      else forget(guild, rally, player.username);
    }
  });

  server.onCommand(eCmdType.unionSLGMass, mass);
  server.onCommand(eCmdType.unionSLGMassJoin, massJoin);
  server.onCommand(eCmdType.unionSLGMassApplyAgree, massApplyAgree);
  server.onCommand(eCmdType.unionMassInvite, massInvite);
  server.onCommand(eCmdType.unionRemoveSelfFromMassInvite, removeSelfFromMassInvite);
  server.onCommand(eCmdType.unionSetNoApplyJoin, setNoApplyJoin);
  server.onCommand(eCmdType.unionSLGDisMass, disMass);
  server.onCommand(eCmdType.unionMassSet, massSet);
  server.onCommand(eCmdType.unionMassTaskReward, massTaskReward);

  // Its times are a guild's own: somebody's may come within the next minute.
  server.schedule.every("guildAutoRallies", CALLS_EVERY, () => {
    for (const guild of new Set(server.online.flatMap((player) => guildOf(player) ?? []))) {
      callIfDue(guild);
      for (const time of nextRallyTimes(guild))
        if (time <= server.now + CALLS_EVERY) callAt(server, time, guild.id);
    }
  });
}

const mass: CommandHandler<eCmdType.unionSLGMass> = (player, [timeIndex, element], [guid]) => {
  const guild = requireGuild(player);
  const event = requireTarget(player, guid);
  // The target must be among the guild's events; a find on the player's own radar will not do, as
  // the others could not march there.
  if (!canRally(event) || !entryAt(worldOf(guild).events, guid)) refuse("这里一个人就够了");
  refuseIf(whyNoRally(isInAny(guild, player.username)));
  // The client sends the place in the list of gathering times, not the seconds. A place beyond the
  // list is refused.
  const seconds = settings()?.assembletime[wholeNumber(timeIndex, 0)] ?? refuse(Refused.BadRequest);
  const recommendAttr = wholeNumber(element, 0, 3);
  return { texts: [toJson(gather(guild, player, guid, seconds, { recommendAttr }))] };
};

const massJoin: CommandHandler<eCmdType.unionSLGMassJoin> = (player, [isJoining], [guid]) => {
  const guild = requireGuild(player);
  const { username } = player;
  if (!isJoining) {
    // Turning down an invitation does not ask whether the rally still gathers: one that is gone is
    // simply answered.
    const refused = entryAt(worldOf(guild).rallies, guid);
    if (refused) forget(guild, refused, username);
    return { numbers: [0], texts: [guid] };
  }
  const rally = gatheringRally(guild, guid);
  refuseIf(whyNotJoin(rally, username, isInAny(guild, username)));
  const isFree = isFreeFor(rally, username);
  if (isFree) join(guild, rally, player);
  else {
    // Whoever applies must be able to march now. Nothing is spent yet, so `canCome` asks again
    // when he is let in.
    requireTarget(player, rally.tagGuid);
    rally.applyList.push(username);
    tell(guild, rally);
  }
  // 1 if he is in, 0 if he only waits for an answer.
  return { numbers: [Number(isFree)], texts: [guid] };
};

const massApplyAgree: CommandHandler<eCmdType.unionSLGMassApplyAgree> = (
  player,
  [isAgreed],
  [guid, username],
) => {
  const guild = requireGuild(player);
  const rally = ownRally(guild, player, guid);
  if (!rally.applyList.includes(username)) refuse(Refused.Outdated);
  const applicant = guild.members.find((one) => one.username === username);
  if (isAgreed) {
    const isOnHisWay = armyOf(guild, username, rally.tagGuid) !== undefined;
    refuseIf(whyNotAdmit(rally, isOnHisWay, isInAny(guild, username)));
  }
  // Asked here so that the leader reads why the applicant cannot come, instead of a refusal that
  // speaks of himself.
  if (isAgreed && applicant && !canCome(applicant, rally)) refuse("他今天走不动了");
  if (isAgreed && applicant) join(guild, rally, applicant);
  else forget(guild, rally, username);
  return { numbers: [Number(Boolean(isAgreed))], texts: [guid, username] };
};

const massInvite: CommandHandler<eCmdType.unionMassInvite> = (player, _, [guid, username]) => {
  const guild = requireGuild(player);
  const rally = ownRally(guild, player, guid);
  const guest =
    guild.members.find((one) => one.username === username) ?? refuse(Refused.NoSuchPlayer);
  refuseIf(whyNotInvite(rally, isIn(rally, username), isInAny(guild, username)));
  // Before the hooks run, since they look in this list for the residents invited. A second
  // invitation adds no second name but is sent again.
  if (!rally.inviteList.includes(username)) rally.inviteList.push(username);
  const { nickname } = player.data;
  guest.push(eCmdType.unionMassInvite, { texts: [player.username, nickname, guid] });
  if (guest.isResident) for (const hook of deskOf(player.server).onRally) hook(guild, rally);
  return { texts: [username, guest.data.nickname, guid] };
};

const removeSelfFromMassInvite: CommandHandler<eCmdType.unionRemoveSelfFromMassInvite> = (
  player,
  _,
  [guid],
) => {
  const guild = requireGuild(player);
  forget(guild, entryAt(worldOf(guild).rallies, guid) ?? refuse(Refused.Outdated), player.username);
  return { texts: [guid] };
};

const setNoApplyJoin: CommandHandler<eCmdType.unionSetNoApplyJoin> = (player, [isFree], [guid]) => {
  const guild = requireGuild(player);
  const rally = ownRally(guild, player, guid);
  // Opening the rally also lets in those already waiting, so nobody has to apply twice.
  rally.noApplyJoin = Boolean(isFree);
  if (isFree) admitApplicants(guild, rally);
  tell(guild, rally);
  // The answer is the reverse of the request: 1 when applications are needed, 0 when the rally is
  // open.
  return { numbers: [Number(!isFree)], texts: [guid] };
};

const disMass: CommandHandler<eCmdType.unionSLGDisMass> = (player, _, [guid, username]) => {
  const guild = requireGuild(player);
  const rally = gatheringRally(guild, guid);
  const leads = rally.massUsername === player.username;
  // The leader may send anybody home; everyone else may only take himself out.
  if (!leads && username !== player.username) refuse(Refused.NoRight);
  if (!isIn(rally, username)) refuseIf(whyNoRecall(undefined));
  // If the leader goes the rally is over; without another member it goes on.
  if (username === rally.massUsername) disband(guild, rally);
  else leave(guild, rally, username);
  return { texts: [guid, username] };
};

const massSet: CommandHandler<eCmdType.unionMassSet> = (player, _, [text]) => {
  const guild = requireRight(player, GuildRight.Works);
  // Times are seconds of the day, from 0 to 86399.
  const times = listIn(text).map((time) => wholeNumber(time, 0, SECONDS_PER_DAY - 1));
  if (times.length > MOST_TIMES || new Set(times).size < times.length) refuse(Refused.BadRequest);
  worldOf(guild).rallyTimes = times.toSorted((a, b) => a - b);
  const answer = { texts: [toJson(nextRallyTimes(guild))] as [Json<number[]>] };
  for (const member of guild.online)
    if (member !== player) member.push(eCmdType.unionMassSet, answer);
  return answer;
};

const massTaskReward: CommandHandler<eCmdType.unionMassTaskReward> = (player, [isFinal]) => {
  const guild = requireGuild(player);
  const camp = worldOf(guild).camps[player.username] ?? refuse(Refused.Outdated);
  // `ralliesToday` comes before the lists are read: on a new day it puts a fresh `massRewards` in
  // place, and the push below must land in that one.
  const { massRewards, massCount, joinMassCount } = ralliesToday(guild, camp);
  // The final reward is asked for separately. The others come in order: the first one unclaimed,
  // and if that is not yet reached, the claim is refused.
  const next = rallyRewards(massCount + joinMassCount, massRewards).find(
    ({ id }) => (id === FINAL_RALLY_REWARD) === Boolean(isFinal) && !massRewards.includes(id),
  );
  if (!next) refuse(Refused.AlreadyClaimed);
  if (!next.isReached) refuse(Refused.ConditionUnmet);
  massRewards.push(next.id);
  player.send(grant(player, next.reward));
  return { numbers: [Number(Boolean(isFinal))], texts: [toJson(massRewards)] };
};

/** Those of the day that he has reached and not claimed. */
function mailRewards(player: Player, guild: Guild): void {
  const camp = worldOf(guild).camps[player.username];
  if (!camp || player.isResident) return;
  const { massRewards, massCount, joinMassCount } = ralliesToday(guild, camp);
  const due = rallyRewards(massCount + joinMassCount, massRewards).filter(
    ({ isReached, isClaimed }) => isReached && !isClaimed,
  );
  // Noted as claimed before the mail, so the daily run and a later departure from the guild do not
  // pay the same reward twice.
  massRewards.push(...due.map(({ id }) => id));
  mailLeft(
    player,
    due.flatMap(({ reward }) => reward),
  );
}

/** The automatic rallies that are still to come, first today's, then tomorrow's. */
export const nextRallyTimes = (guild: Guild): number[] => {
  const { now } = guild.server;
  // At 13:00, with rallies at 12:00 and 20:00, this gives today's 20:00 and then tomorrow's 12:00
  // and 20:00.
  const both = [now, now + SECONDS_PER_DAY].flatMap((day) => rallyTimesOn(guild, day));
  return both.filter((time) => time > now);
};

function rallyTimesOn(guild: Guild, day: number): number[] {
  const usual = (settings()?.autoopentime ?? []).map(([hour, minute]) => timeOfDay(hour, minute));
  // Only a guild that has never set its times gets the usual ones. An empty list is a choice too
  // and means no automatic rallies.
  return (worldOf(guild).rallyTimes ?? usual).map((second) => dayStart(day) + second);
}

function callIfDue(guild: Guild): void {
  const { now } = guild.server;
  const held = worldOf(guild);
  // Due is what lies after the last look, but at most 600 seconds back. If the last look was at
  // 11:40, a rally of 12:00 still begins at 12:05, but at 12:11 the span starts at 12:01 and it is
  // left out.
  const since = Math.max(held.calledAt, now - LATEST_CALL);
  // Moved on even when nothing is due. Several times within one span make a single call.
  held.calledAt = now;
  if (rallyTimesOn(guild, now).some((time) => time > since && time <= now)) callTogether(guild);
}

/** A resident leads it against a great one for whom nobody gathers yet, and anybody may join. */
function callTogether(guild: Guild): void {
  // First, so that great ones missing from the map are put back before a target is sought.
  populate(guild);
  const { events } = worldOf(guild);
  const target = Object.values(events).find(
    ({ type, guid }) => type === unionSLGType.jijie && !isWanted(guild, guid),
  );
  const residents = guild.members.filter((member) => member.isResident);
  // A resident already on his way to this target, or in another rally, cannot lead.
  const captain = awakeFirst(residents).find(
    ({ username }) => target && !armyOf(guild, username, target.guid) && !isInAny(guild, username),
  );
  if (!target || !captain) return;
  const seconds = settings()?.autotime ?? GATHERING_SECONDS;
  gather(guild, captain, target.guid, seconds, { isAuto: true });
}

function gather(
  guild: Guild,
  captain: Player,
  guid: string,
  seconds: number,
  more: Partial<slgMassInfo>,
): slgMassInfo {
  const { server } = guild;
  // Taken as given: both callers have found the event among the guild's before they come here.
  const event = worldOf(guild).events[guid];
  // `more` comes last, so it can replace the defaults, as the automatic calls do with `isAuto`.
  const rally = Object.assign(new slgMassInfo(), {
    guid: nextGuid(guild, "rally"),
    ...{ time: server.now, endtime: server.now + seconds, massUsername: captain.username },
    ...{ tagPoint: event.point, tagGuid: guid, type: event.type, cfgID: event.cfgid },
    mowuId: monsterOf(event, guild.data.level)?.id ?? 0,
    isAuto: false,
    // Residents are glad of anybody.
    noApplyJoin: captain.isResident,
    ...more,
  });
  worldOf(guild).rallies[rally.guid] = rally;
  // The army waits until the same second at which `departAt` goes off.
  sendArmy(captain, event, { guid: rally.guid, endTime: rally.endtime });
  departAt(server, rally.endtime, { guildId: guild.id, guid: rally.guid });
  tell(guild, rally, captain);
  withdraw(guild, captain.username);
  // Last, when the rally is stored and the leader's army sent: a hook can act on it as on any
  // other.
  for (const hook of deskOf(server).onRally) hook(guild, rally);
  return rally;
}

function join(guild: Guild, rally: slgMassInfo, player: Player): void {
  requireRoom(rally);
  // Room and target are both checked before a list changes, so a refusal leaves the rally as it
  // was.
  const event = requireTarget(player, rally.tagGuid);
  const isOther = (username: string) => username !== player.username;
  rally.inviteList = rally.inviteList.filter(isOther);
  rally.applyList = rally.applyList.filter(isOther);
  rally.joinUsernames.push(player.username);
  // Whoever still waits to be let in waits in vain.
  if (!hasRoom(rally)) rally.applyList = [];
  // However late somebody joins, he waits for the common departure and not for a time of his own.
  sendArmy(player, event, { guid: rally.guid, endTime: rally.endtime });
  tell(guild, rally);
  withdraw(guild, player.username);
}

/** Whoever has a rally waits no longer to be let into others. */
function withdraw(guild: Guild, username: string): void {
  for (const rally of Object.values(worldOf(guild).rallies)) {
    if (!rally.applyList.includes(username)) continue;
    rally.applyList = rally.applyList.filter((one) => one !== username);
    tell(guild, rally);
  }
}

/** As many as there is room for, in the order in which they have asked. */
function admitApplicants(guild: Guild, rally: slgMassInfo): void {
  // `join` puts new lists in place and does not alter this one, so the loop goes on through all
  // who had asked and skips nobody. Once the rally is full, `hasRoom` stops the rest.
  for (const username of rally.applyList) {
    const applicant = guild.members.find((member) => member.username === username);
    if (!applicant || isInAny(guild, username)) continue;
    if (hasRoom(rally) && canCome(applicant, rally)) join(guild, rally, applicant);
  }
}

function leave(guild: Guild, rally: slgMassInfo, username: string): void {
  rally.joinUsernames = rally.joinUsernames.filter((one) => one !== username);
  callBack(guild, rally, username);
  tell(guild, rally);
}

function disband(guild: Guild, rally: slgMassInfo): void {
  // The followers first, the leader last.
  for (const username of [...rally.joinUsernames, rally.massUsername])
    callBack(guild, rally, username);
  endRally(guild, rally.guid);
}

/** Only who marches or fights in this rally; who went there alone stays on his way. */
function callBack(guild: Guild, rally: slgMassInfo, username: string): void {
  const army = armyOf(guild, username, rally.tagGuid);
  // A member has one army for each target, so the rally's guid tells whether it marches in this
  // rally or went there on its own.
  if (army?.massGuid !== rally.guid) return;
  recall(guild, army);
}

function endRally(guild: Guild, guid: string): void {
  const rally = worldOf(guild).rallies[guid];
  // Calling the armies back can already have ended the rally through `onTurnedHome`, so a second
  // end must do no harm.
  if (!rally) return;
  delete worldOf(guild).rallies[guid];
  takeBackCalls(guild.server, guid);
  // The leading 1 says that the rally is gone; `tell` sends 0 for one that is new or changed.
  pushToGuild(guild, eCmdType.unionMassBroadcast, { numbers: [1], texts: [toJson(rally)] });
}

/** Off its lists of guests and applicants. */
function forget(guild: Guild, rally: slgMassInfo, username: string): void {
  const { inviteList, applyList } = rally;
  // Without a change there is nothing to tell the guild.
  if (![...inviteList, ...applyList].includes(username)) return;
  rally.inviteList = inviteList.filter((one) => one !== username);
  rally.applyList = applyList.filter((one) => one !== username);
  tell(guild, rally);
}

const isIn = ({ massUsername, joinUsernames }: slgMassInfo, username: string): boolean =>
  massUsername === username || joinUsernames.includes(username);

/** Nobody is in two at a time, whether he leads, joins or is invited. */
const isInAny = (guild: Guild, username: string): boolean =>
  Object.values(worldOf(guild).rallies).some((rally) => isIn(rally, username));

/** While it gathers; once it has set off nobody joins or leaves. */
function gatheringRally(guild: Guild, guid: string): slgMassInfo {
  const rally = entryAt(worldOf(guild).rallies, guid) ?? refuse(NO_RALLY);
  refuseIf(whyTooLate(!isGathering(guild, rally)));
  return rally;
}

/**
 * The rally itself holds no state. It gathers as long as the leader's army waits in `goMass`;
 * without that army it counts as no longer gathering.
 */
const isGathering = (guild: Guild, { massUsername, tagGuid }: slgMassInfo): boolean =>
  armyOf(guild, massUsername, tagGuid)?.state === unionSLGState.goMass;

function ownRally(guild: Guild, player: Player, guid: string): slgMassInfo {
  const rally = gatheringRally(guild, guid);
  return rally.massUsername === player.username ? rally : refuse(Refused.NoRight);
}

/** Who has applied may have spent his strength elsewhere since. */
export function canCome(applicant: Player, { tagGuid }: slgMassInfo): boolean {
  try {
    // Uses the same check as a real march, so the two cannot disagree. Only a refusal means no;
    // any other error is passed on.
    return requireTarget(applicant, tagGuid) !== undefined;
  } catch (reason) {
    if (reason instanceof Refusal) return false;
    throw reason;
  }
}

const requireRoom = (rally: slgMassInfo): void => refuseIf(whyNoRoom(rally));

function countRally(guild: Guild, { massUsername, joinUsernames }: slgMassInfo): void {
  for (const username of [massUsername, ...joinUsernames]) {
    const camp = worldOf(guild).camps[username];
    if (!camp) continue;
    // The old day's counts are cleared before the new one is added, so the first rally of a day
    // counts as 1.
    ralliesToday(guild, camp)[username === massUsername ? "massCount" : "joinMassCount"]++;
    const player = guild.server.findPlayer(username);
    if (player) tellCamp(player, camp);
  }
}

const tellCamp = (player: Player, camp: unionCampsiteData): void =>
  player.push(eCmdType.unionSLGCamp, { numbers: [0], texts: [toJson(camp)] });

/** The counts of a new day begin at 0. */
export function ralliesToday({ server }: Guild, camp: unionCampsiteData): unionCampsiteData {
  // The day turns at the reset time, not at midnight. If that were 5:00, a rally at 23:00 and one
  // at 4:00 would share a day, and one at 5:01 would begin the next. The camp itself is changed
  // and returned, so callers can go on writing to it.
  if (dayStart(camp.massTime, resetTime()) < dayStart(server.now, resetTime()))
    Object.assign(camp, { massCount: 0, joinMassCount: 0, massRewards: [] });
  camp.massTime = server.now;
  return camp;
}

/** Whoever asked has it in his reply. */
function tell(guild: Guild, rally: slgMassInfo, asker?: Player): void {
  const texts: [Json<slgMassInfo>] = [toJson(rally)];
  for (const member of guild.online)
    if (member !== asker) member.push(eCmdType.unionMassBroadcast, { numbers: [0], texts });
}
