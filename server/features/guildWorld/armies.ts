/** Marches: out, at their target, and home. They go on while their owner is away. */
import { whyNoMore, whyNoRecall } from "../../../client/src/module/VQGuildWorld/rules/armies";
import { alarm } from "../../alarm";
import { eCmdType, toJson } from "../../../client/message/commands";
import { ServerCounter, unionSLGState, type unionSLGType } from "../../../client/message/enums";
import { unionSLGEvent, unionSLGUser } from "../../../client/message/vq/unionWorld";
import { ScienceEffect } from "../../../client/src/module/VQGuildTechnology/rules";
import {
  type Journey,
  journeyTo,
  type Strength,
} from "../../../client/src/module/VQGuildWorld/rules/targets";
import type { CommandHandler, GameServer } from "../../GameServer";
import { findGuild, type Guild, requireGuild } from "../../guilds";
import { count } from "../../players";
import type { Player } from "../../Player";
import { Refused, refuse, refuseIf } from "../../refuse";
import { transientState } from "../../state";
import { scienceBonus } from "../guildScience";
import { endIfDue, findTarget } from "./events";
import { explorerOf, pushToGuild, requireAttacks, spendAttacks, worldOf } from "./state";

const { marching, gohome, goMass } = unionSLGState;

/** What armies do at events of a kind. */
export interface TargetKind {
  /** Refuses who may not go there. */
  check?(player: Player, event: unionSLGEvent, guild: Guild): void;
  /** What the march takes of his strength; it comes back if he calls the army back in time. */
  cost?(event: unionSLGEvent, guild: Guild): { of: Strength; count: number } | undefined;
  /** What an army does there. */
  work(event: unionSLGEvent): unionSLGState;
  /** What comes of it, the captain of a rally first. Whether they have won. */
  settle(players: Player[], event: unionSLGEvent, guild: Guild): boolean;
}

/** The end of what an army does now. It counts only while the army has the same `endTime`. */
interface Leg {
  guildId: string;
  username: string;
  tagGuid: string;
  endTime: number;
}

const marshalOf = transientState((_: GameServer) => ({
  kinds: new Map<unionSLGType, TargetKind>(),
  onHome: [] as ((guild: Guild, army: unionSLGUser) => void)[],
}));

/** Lets armies be sent to events of that kind. */
export function onTarget(server: GameServer, type: unionSLGType, kind: TargetKind): void {
  marshalOf(server).kinds.set(type, kind);
}

/** Runs when what an army came for is over, once for a rally: it is its captain's then. */
export function onTurnedHome(
  server: GameServer,
  hook: (guild: Guild, army: unionSLGUser) => void,
): void {
  marshalOf(server).onHome.push(hook);
}

const kindOf = (guild: Guild, type: unionSLGType): TargetKind =>
  marshalOf(guild.server).kinds.get(type) ?? refuse(Refused.NotOpen);

/** Refuses, and changes nothing, where he cannot send an army. */
export function requireTarget(player: Player, guid: string): unionSLGEvent {
  const guild = requireGuild(player);
  const event = findTarget(player, guid) ?? refuse("它刚走，脚印还是热的");
  const kind = kindOf(guild, event.type);
  refuseIf(whyNoMore(worldOf(guild).armies[player.username]?.[guid] !== undefined));
  kind.check?.(player, event, guild);
  const cost = kind.cost?.(event, guild);
  if (cost) requireAttacks(player, cost.of, cost.count);
  return event;
}

/** The caller has asked `requireTarget`. With a rally's guid it waits for the others. */
export function sendArmy(
  player: Player,
  event: unionSLGEvent,
  rally?: { guid: string; endTime: number },
): unionSLGUser {
  const guild = requireGuild(player);
  const kind = kindOf(guild, event.type);
  const cost = kind.cost?.(event, guild);
  if (cost) spendAttacks(player, cost.of, cost.count);
  const { now } = guild.server;
  const army = Object.assign(new unionSLGUser(), {
    username: player.username,
    tagGuid: event.guid,
    tagPoint: event.point,
    type: event.type,
    cfgID: event.cfgid,
    massGuid: rally?.guid ?? "",
    startTime: now,
  });
  (worldOf(guild).armies[player.username] ??= {})[event.guid] = army;
  if (rally) Object.assign(army, { state: goMass, endTime: rally.endTime });
  else begin(guild, [army], marching, journeyOf(guild, [army]).out);
  if (rally) tell(guild, army);
  return army;
}

/** The rally sets off. Its captain's army leads. */
export function setOff(guild: Guild, leader: unionSLGUser): void {
  const armies = companyOf(guild, leader);
  if (worldOf(guild).events[leader.tagGuid])
    return begin(guild, armies, marching, journeyOf(guild, armies).out);
  for (const army of armies) giveBack(guild, army);
  turnHome(guild, armies);
}

/** Back home on the way that it has come, with the strength that it would have cost. */
export function recall(guild: Guild, army: unionSLGUser): void {
  const isOut = army.state === marching;
  // A fight that its captain has left does not take place.
  if (army.state !== gohome) giveBack(guild, army);
  army.massGuid = "";
  begin(guild, [army], gohome, isOut ? guild.server.now - army.startTime : 1);
}

/** The strength that the march has taken. Its target may be gone by now. */
function giveBack(guild: Guild, { username, type, cfgID: cfgid }: unionSLGUser): void {
  const player = guild.server.findPlayer(username);
  const target = Object.assign(new unionSLGEvent(), { type, cfgid });
  const cost = kindOf(guild, type).cost?.(target, guild);
  if (player && cost) spendAttacks(player, cost.of, -cost.count);
}

/** Nobody of them is on the map any more. */
export function dropArmies(guild: Guild, username: string): void {
  const { armies } = worldOf(guild);
  for (const army of Object.values(armies[username] ?? {})) {
    if (army.state !== gohome) giveBack(guild, army);
    tell(guild, army, true);
  }
  delete armies[username];
}

export const armyOf = (guild: Guild, username: string, guid: string): unionSLGUser | undefined =>
  worldOf(guild).armies[username]?.[guid];

export const hasArmies = (guild: Guild, { username }: Player): boolean =>
  Object.keys(worldOf(guild).armies[username] ?? {}).length > 0;

const ringAt = alarm("guildArmies", (server, leg: Leg) => {
  const guild = findGuild(server, leg.guildId);
  const army = guild && armyOf(guild, leg.username, leg.tagGuid);
  if (guild && army?.endTime === leg.endTime) advance(guild, army);
});

export function armies(server: GameServer): void {
  server.onCommand(eCmdType.unionSLGDispatch, (player, _, [guid]) => ({
    texts: [toJson(sendArmy(player, requireTarget(player, guid)))],
  }));

  server.onCommand(eCmdType.unionSLGRadarDispatch, radarDispatch);
  server.onCommand(eCmdType.unionSLGDispatchStop, dispatchStop);
}

const radarDispatch: CommandHandler<eCmdType.unionSLGRadarDispatch> = (player, _, [guid]) => {
  requireGuild(player);
  if (!explorerOf(player).radarEvents[guid]) refuse(Refused.Outdated);
  return { texts: [toJson(sendArmy(player, requireTarget(player, guid)))] };
};

const dispatchStop: CommandHandler<eCmdType.unionSLGDispatchStop> = (player, _, [guid]) => {
  const guild = requireGuild(player);
  const army = armyOf(guild, player.username, guid);
  refuseIf(whyNoRecall(army));
  // A rally is left by `unionSLGDisMass`.
  if (!army || army.massGuid) refuse(Refused.BadRequest);
  recall(guild, army);
  return { texts: [toJson(army)] };
};

/** What the army did is done; what comes next? */
function advance(guild: Guild, army: unionSLGUser): void {
  const { server } = guild;
  const company = companyOf(guild, army);
  const players = company.flatMap(({ username }) => server.findPlayer(username) ?? []);
  if (army.state === gohome) {
    delete worldOf(guild).armies[army.username]?.[army.tagGuid];
    return tell(guild, army, true);
  }
  const event = players[0] && findTarget(players[0], army.tagGuid);
  if (!event || event.isDie) {
    // Somebody else was faster, perhaps while they fought.
    for (const each of company) giveBack(guild, each);
    return turnHome(guild, company);
  }
  const kind = kindOf(guild, event.type);
  if (army.state === marching)
    return begin(guild, company, kind.work(event), journeyOf(guild, company).work);
  const isWin = kind.settle(players, event, guild);
  for (const each of company) each.isWin = isWin;
  for (const player of players) count(player, ServerCounter.Marches);
  turnHome(guild, company);
}

function turnHome(guild: Guild, company: unionSLGUser[]): void {
  const [leader] = company;
  for (const hook of marshalOf(guild.server).onHome) hook(guild, leader);
  // From here on each goes his own way.
  for (const army of company) {
    army.massGuid = "";
    begin(guild, [army], gohome, journeyOf(guild, [army]).home);
  }
  endIfDue(guild, leader.tagGuid);
}

/** All of them do it together, and the first one's clock counts. */
function begin(guild: Guild, company: unionSLGUser[], state: unionSLGState, seconds: number): void {
  const { now } = guild.server;
  const endTime = now + Math.max(seconds, 1);
  for (const army of company) {
    Object.assign(army, { state, startTime: now, endTime });
    tell(guild, army);
  }
  const [{ username, tagGuid }] = company;
  ringAt(guild.server, endTime, { guildId: guild.id, username, tagGuid, endTime });
}

/** The army, and those that march with it in a rally, the captain's first. */
function companyOf(guild: Guild, army: unionSLGUser): unionSLGUser[] {
  if (!army.massGuid) return [army];
  const all = Object.values(worldOf(guild).armies).flatMap((own) => Object.values(own));
  return [army, ...all.filter((one) => one !== army && one.massGuid === army.massGuid)];
}

/** A rally is as fast as the one with the longest way. */
function journeyOf(guild: Guild, company: unionSLGUser[]): Journey {
  const { camps } = worldOf(guild);
  const each = company.map(({ username, type, cfgID: cfgid, tagPoint }) => {
    const player = guild.server.findPlayer(username);
    const faster = player ? scienceBonus(player, ScienceEffect.MarchSpeed) : 0;
    return journeyTo({ type, cfgid }, camps[username]?.point ?? 0, tagPoint, faster);
  });
  const longest = (part: keyof Journey) => Math.max(...each.map((one) => one[part]));
  return { out: longest("out"), work: longest("work"), home: longest("home") };
}

function tell(guild: Guild, army: unionSLGUser, isRemoved = false): void {
  pushToGuild(guild, eCmdType.unionSLGUserChg, {
    numbers: [Number(isRemoved)],
    texts: [toJson(army)],
  });
}
