import { alarm } from "../alarm";
import { eCmdType, toJson } from "../../client/message/commands";
import { eUnionHelp } from "../../client/message/enums";
import type { DeputyGS2C } from "../../client/message/game/DeputyGS2C";
import { MsgTool } from "../../client/message/messageBase";
import type { Seen } from "../../client/message/seen";
import { OtherUnionMine, unionMine, unionMineData } from "../../client/message/vq/unionWorks";
import { mineSearches } from "../../client/src/manager/DataCenter/rules/charges";
import { JOINT_SITE, jointTier } from "../../client/src/manager/DataCenter/rules/guildMine";
import {
  digSeconds,
  JOINT_CALL,
  jointReward,
  mineHelpSeconds,
} from "../../client/src/module/VQGuildMine/rules";
import { canDig, whyNotSend } from "../../client/src/module/VQGuildMine/rules/needs";
import { ScienceEffect } from "../../client/src/module/VQGuildTechnology/rules";
import { lineupPets } from "../../client/src/module/VQProp/power";
import {
  type ItemPair,
  VQGuildMineLvTbl,
  VQGuildMineTbl,
  VQGuildMineteamlvTbl,
} from "../../client/src/tbl";
import { Chance } from "../../engine/core";
import type { CommandHandler, GameServer } from "../GameServer";
import {
  findGuild,
  type Guild,
  guildOf,
  LEFT_MAIL,
  onMemberEnter,
  onMemberLeave,
  requireGuild,
} from "../guilds";
import type { Answer, Player } from "../Player";
import { playerState, stateOf } from "../state";
import { deltaOf, drawByWeights, grant, petsToSend, petToSend } from "../players";
import { Refused, refuse, refuseIf } from "../refuse";
import { distinctIn, wholeNumber } from "../requests";
import { onCall } from "./chat/calls";
import { isOnline } from "./friends/presence";
import { askForHelp, onHelped, shortenHelp } from "./guildHelp/requests";
import { scienceBonus } from "./guildScience";
import { sendMail } from "./mails";

/** How the guid of every joint site begins. */
const JOINT_GUID = "joint_";
/** So many of a guild's residents are at every joint site, and so many more dig sites of their own. */
const RESIDENTS = { atJointSite: 2, atOwnSites: 4 };
/** They begin in the last seconds before the joint site opens, each by himself. */
const BEGUN_WITHIN = 600;
/** So many of their own sites ask for help, and for so many hands. */
const RESIDENTS_ASK = { sites: 2, hands: 3 };

/** So many of those who are about follow a call to the joint site, each within so many seconds. */
const FOLLOW = { atMost: 2, within: 40 };

interface Progress {
  level: number;
  exp: number;
}

/** `waiting` is what the joint sites have brought him and he has not claimed. */
const minerOf = playerState("guildMine", () => ({
  level: 1,
  exp: 0,
  mine: new unionMineData(),
  waiting: { goods: [] as ItemPair[], exp: 0 },
  /** When his pets have come to the joint site. */
  jointSince: 0,
  /** How much of which joint site he has been paid for last. */
  jointPaid: { guid: "", part: 0 },
  found: 0,
}));
export const teamOf = stateOf("guildMineTeam", (_: Guild) => ({
  level: 1,
  exp: 0,
  joint: new unionMine(),
  /** The residents who have come to the joint site because somebody called. */
  called: [] as string[],
  /** What helpers have taken off the residents' sites, by guid. */
  sooner: {} as Record<string, number>,
}));

/** The joint site is dug out: whoever has dug hears of his reward, and all of what mates want help with. */
const finishJointSite = alarm("guildMineJoint", (server, guildId: string) => {
  const guild = findGuild(server, guildId);
  if (!guild || teamOf(guild).joint.time > server.now) return;
  renewJointSite(guild);
  for (const member of guild.online) {
    member.push(eCmdType.unionMineInfo, info(member));
    inform(guild, member);
  }
});

const comeCalled = alarm("guildMineCalled", (server, username: string) => {
  const resident = server.findPlayer(username);
  const guild = resident && guildOf(resident);
  if (!guild || isAtJointSite(guild, username)) return;
  teamOf(guild).called.push(username);
  for (const member of guild.online) inform(guild, member);
});

/** The guild mine. Each member holds a copy of the guild's joint site, with his own pets on it. */
export function guildMine(server: GameServer): void {
  // A site that his pets do not fit would else bar the search for good.
  server.onNewDay((player) => {
    const idle = sitesOf(player).filter(
      ({ type, petList }) => type !== JOINT_SITE && petList.length === 0,
    );
    for (const { guid } of idle) delete minerOf(player).mine.unionMineList[guid];
    if (idle.length > 0 && guildOf(player)) player.push(eCmdType.unionMineInfo, info(player));
  });

  onMemberLeave(server, (player, guild) => {
    const joint = minerOf(player).mine.unionMineList[teamOf(guild).joint.guid];
    if (joint?.petList.length > 0) {
      renewJointSite(guild, [player]);
      if (joint.guid === teamOf(guild).joint.guid) payUntilNow(player, joint);
      for (const member of guild.online) inform(guild, member);
    }
    const done = sitesOf(player).filter(
      (site) => site.type !== JOINT_SITE && isDugOut(player, site),
    );
    const gains = [takeWaiting(player), ...done.map((site) => closeSite(player, guild, site))];
    const goods = gains.flatMap((gain) => gain.goods);
    if (goods.length > 0) sendMail(player, LEFT_MAIL, { reward: goods, isPaid: false });
    for (const { exp } of gains) gainExp(minerOf(player), exp, VQGuildMineLvTbl);
    // His next guild has not been asked yet.
    for (const site of sitesOf(player)) site.isHelp = false;
  });

  onMemberEnter(server, (player, guild) => {
    player.push(eCmdType.unionMineInfo, info(player));
    inform(guild, player);
  });

  server.onCommand(eCmdType.unionMineInfo, info);

  server.onCommand(eCmdType.unionMineUserList, (player) => ({
    texts: [toJson(jointDiggers(guildFor(player)))],
  }));

  server.onCommand(eCmdType.unionMineOpen, unionMineOpen);
  server.onCommand(eCmdType.unionMineSet, unionMineSet);
  server.onCommand(eCmdType.unionMineHelp, help);

  onHelped(server, eUnionHelp.mine, (owner, request, helper) => {
    const { str: guid } = request;
    const seconds = mineHelpSeconds() + scienceBonus(helper, ScienceEffect.HelpSeconds);
    const site = minerOf(owner).mine.unionMineList[guid];
    if (site) {
      site.time = Math.max(site.time - seconds, server.now);
      owner.push(eCmdType.unionMineHelp, { numbers: [site.time], texts: [guid] });
    } else if (owner.isResident) {
      const { sooner } = teamOf(requireGuild(owner));
      sooner[guid] = (sooner[guid] ?? 0) + seconds;
    }
    shortenHelp(owner, request, seconds);
    if (!helper.isResident) helper.push(eCmdType.unionMineInfo, info(helper));
  });

  server.onCommand(eCmdType.unionMineReward, reward);

  onCall(server, JOINT_CALL, (player) => {
    const { chance, now, settings } = server;
    if (settings.idleResidents) return;
    const guild = guildFor(player);
    const free = guild.members.filter(
      (one) => one.isResident && isOnline(one) && !isAtJointSite(guild, one.username),
    );
    for (const { username } of chance.shuffle(free).slice(0, FOLLOW.atMost))
      comeCalled(server, now + chance.int(1, FOLLOW.within), username);
  });
}

/** Once the joint site is dug out, it pays, and the next one is found. Who has just left is paid too. */
function renewJointSite(guild: Guild, leavers: readonly Player[] = []): void {
  const { server } = guild;
  const team = teamOf(guild);
  if (team.joint.time > server.now) return;
  payJointSite(guild, [...guild.members, ...leavers]);
  const players = guild.members.filter(({ isResident }) => !isResident);
  const row = rowFor(guild, players.map(petsToSend), ({ teammineid }) => [teammineid]);
  team.joint = begun(newSite(row.teammineid, JOINT_GUID + server.now), server.now);
  finishJointSite(server, team.joint.time, guild.id);
  team.called = [];
  team.sooner = {};
  for (const { username, guid, time } of residentSites(guild).slice(0, RESIDENTS_ASK.sites)) {
    const owner = server.findPlayer(username);
    const wanted = { count: RESIDENTS_ASK.hands, seconds: time - server.now };
    if (owner) askForHelp(owner, eUnionHelp.mine, guid, wanted);
  }
}

/** The player's guild, with its joint site brought up to the moment. */
function guildFor(player: Player): Guild {
  const guild = requireGuild(player);
  renewJointSite(guild);
  const team = teamOf(guild);
  for (const member of guild.members) {
    const sites = minerOf(member).mine.unionMineList;
    if (team.joint.guid in sites) continue;
    for (const site of Object.values(sites)) if (site.type === JOINT_SITE) delete sites[site.guid];
    sites[team.joint.guid] = { ...team.joint, petList: [] };
  }
  return guild;
}

function info(player: Player): Answer<eCmdType.unionMineInfo> {
  const guild = guildFor(player);
  const [team, miner] = [teamOf(guild), minerOf(player)];
  return {
    numbers: [team.level, miner.level, team.exp, miner.exp],
    texts: [toJson(otherSites(guild, player)), toJson(miner.mine)],
  };
}

function siteFor(player: Player, guid: string): unionMine {
  guildFor(player);
  return sitesOf(player).find((site) => site.guid === guid) ?? refuse(Refused.Outdated);
}

const unionMineOpen: CommandHandler<eCmdType.unionMineOpen> = (player) => {
  const guild = guildFor(player);
  const miner = minerOf(player);
  const [searches, since] = mineSearches(miner.mine, miner.level, player.server.now);
  if (sitesOf(player).some(({ type }) => type !== JOINT_SITE)) refuse(Refused.ConditionUnmet);
  if (searches < 1) refuse("寻宝次数还没攒出来，等会儿再来");
  Object.assign(miner.mine, { setNum: searches - 1, setNumTime: since });
  const away = sitesOf(player).flatMap(({ petList }) => petList.map(({ id }) => id));
  const free = petsToSend(player).filter(({ id }) => !away.includes(id));
  const row = rowFor(guild, [free], ({ solomineid }) => solomineid);
  for (let left = VQGuildMineLvTbl.getCfg(miner.level)?.minemax ?? 0; left > 0; left--) {
    const guid = `${player.id}_${++miner.found}`;
    miner.mine.unionMineList[guid] = newSite(
      drawByWeights(player.chance, row.solomineid, row.solomineweight),
      guid,
    );
  }
  player.push(eCmdType.unionMineInfo, info(player));
  return {};
};

const unionMineSet: CommandHandler<eCmdType.unionMineSet> = (player, _, [guid, petIds]) => {
  const site = siteFor(player, guid);
  if (site.petList.length > 0) refuse(Refused.Outdated);
  const ids = distinctIn(petIds);
  wholeNumber(ids.length, 1, rowOf(site).petnum);
  const pets = ids.map((id) => petToSend(player, id));
  if (sitesOf(player).some(({ petList }) => petList.some(({ id }) => ids.includes(id))))
    refuse(Refused.PetInUse);
  refuseIf(whyNotSend(pets, site));
  site.petList = pets;
  const guild = requireGuild(player);
  if (site.type === JOINT_SITE) {
    minerOf(player).jointSince = player.server.now;
    for (const member of guild.online) inform(guild, member);
  } else {
    begun(site, player.server.now, scienceBonus(player, ScienceEffect.MineTime));
    showMates(guild, player);
  }
  return { texts: [toJson(site)] };
};

const help: CommandHandler<eCmdType.unionMineHelp> = (player, _, [guid]) => {
  const { server } = player;
  const site = siteFor(player, guid);
  if (site.isHelp) refuse(Refused.AlreadyHelped);
  if (site.type === JOINT_SITE || site.time <= server.now) refuse(Refused.ConditionUnmet);
  const wanted = { count: rowOf(site).helpmax, seconds: site.time - server.now };
  askForHelp(player, eUnionHelp.mine, guid, wanted);
  site.isHelp = true;
  return { numbers: [site.time], texts: [guid] };
};

const reward: CommandHandler<eCmdType.unionMineReward> = (player, _, [guid]) => {
  const miner = minerOf(player);
  // The joint site that has paid is gone by now: its guid, like the next one's, names what waits.
  const site = guid?.startsWith(JOINT_GUID) ? undefined : siteFor(player, guid);
  const guild = guildFor(player);
  const isDone = site ? isDugOut(player, site) : miner.waiting.goods.length > 0;
  if (!isDone) refuse(Refused.TooEarly);
  const { goods, exp } = site ? closeSite(player, guild, site) : takeWaiting(player);
  gainExp(miner, exp, VQGuildMineLvTbl);
  const inv = grant(player, goods);
  player.send(inv);
  inform(guild, player);
  if (site) showMates(guild, player);
  return { numbers: [miner.exp, miner.level], texts: [toJson(inv), toJson(miner.mine)] };
};

const isDugOut = ({ server }: Player, { petList, time }: unionMine): boolean =>
  petList.length > 0 && time <= server.now;

/** A site of his own has paid: the guild's mine grows with it too. */
function closeSite(player: Player, guild: Guild, site: unionMine) {
  const { reward: goods, soloexp: exp, teamexp } = rowOf(site);
  delete minerOf(player).mine.unionMineList[site.guid];
  gainExp(teamOf(guild), teamexp, VQGuildMineteamlvTbl);
  return { goods, exp };
}

/** What the joint sites have brought him is his now. */
function takeWaiting(player: Player): { goods: ItemPair[]; exp: number } {
  const miner = minerOf(player);
  const { waiting } = miner;
  miner.waiting = { goods: [], exp: 0 };
  miner.mine.reward = ["", 0];
  return waiting;
}

function rowOf({ id }: Pick<unionMine, "id">): VQGuildMineTbl {
  const row = VQGuildMineTbl.getCfg(id);
  if (!row) throw new Error(`the guild mine has no site ${id}`);
  return row;
}

function sitesOf(player: Player): unionMine[] {
  return Object.values(minerOf(player).mine.unionMineList);
}

function newSite(id: number, guid: string): unionMine {
  const { type, petqualitynum, pettype, pettypenum, petlv, petlvmun } = rowOf({ id });
  return Object.assign(new unionMine(), {
    guid,
    id,
    type,
    petqualitynum,
    pettype,
    pettypenum,
    petlv,
    petlvnum: petlvmun,
  });
}

/**
 * The row of the guild's level, or the last one before it whose sites most of these teams can dig: a guild
 * grows faster than its members' pets, and some come late.
 */
function rowFor(
  guild: Guild,
  teams: readonly DeputyGS2C[][],
  sitesIn: (row: VQGuildMineteamlvTbl) => number[],
): VQGuildMineteamlvTbl {
  const rows = VQGuildMineteamlvTbl.getAllCfg().filter(({ lv }) => lv <= teamOf(guild).level);
  const suits = (row: VQGuildMineteamlvTbl) =>
    teams.filter((pets) => sitesIn(row).every((id) => canDig(pets, newSite(id, "")))).length >
    teams.length / 2;
  return rows.findLast(suits) ?? rows[0];
}

/** `saved` is in hundredths of a per cent. */
function begun(site: unionMine, now: number, saved = 0): unionMine {
  return Object.assign(site, { ctime: now, time: now + digSeconds(site.id, saved) });
}

function gainExp(
  progress: Progress,
  exp: number,
  levels: { getCfg(level: number): { exp: number } | undefined },
): void {
  progress.exp += exp;
  for (;;) {
    const needed = levels.getCfg(progress.level)?.exp ?? Infinity;
    if (progress.exp < needed || !levels.getCfg(progress.level + 1)) return;
    progress.exp -= needed;
    progress.level++;
  }
}

function payJointSite(guild: Guild, workers: readonly Player[]): void {
  const team = teamOf(guild);
  const { guid, id } = team.joint;
  const diggers = workers.filter(
    (member) => minerOf(member).mine.unionMineList[guid]?.petList.length,
  );
  if (diggers.length === 0) return;
  const { teamexp } = rowOf({ id });
  const helpers = jointDiggers(guild).filter(({ username }) =>
    diggers.every((one) => one.username !== username),
  );
  const tier = jointTier(id, diggers.length + helpers.length);
  for (const member of diggers) {
    const { waiting, mine } = minerOf(member);
    payPart(member, team.joint, tier, 1);
    mine.reward = [toJson(deltaOf(member, waiting.goods)), tier];
  }
  gainExp(team, teamexp * diggers.length, VQGuildMineteamlvTbl);
}

/** Whoever leaves a running joint site has his share of it by the time that he has dug. */
function payUntilNow(player: Player, site: unionMine): void {
  const { jointSince, mine } = minerOf(player);
  const share = (player.server.now - Math.max(jointSince, site.ctime)) / (site.time - site.ctime);
  payPart(player, site, 1, paidPart(player, site) + share);
  delete mine.unionMineList[site.guid];
}

/** Pays him up to this part of the site: whoever comes back to it has only the rest at its end. */
function payPart(player: Player, site: unionMine, tier: number, part: number): void {
  const miner = minerOf(player);
  const before = paidPart(player, site);
  const due = (whole: number) => Math.floor(whole * part) - Math.floor(whole * before);
  const goods = jointReward(site.id, tier).map(([key, count]): ItemPair => [key, due(count)]);
  miner.waiting.goods.push(...goods.filter(([, count]) => count > 0));
  miner.waiting.exp += due(rowOf(site).soloexp);
  miner.jointPaid = { guid: site.guid, part };
}

function paidPart(player: Player, { guid }: unionMine): number {
  const { jointPaid } = minerOf(player);
  return jointPaid.guid === guid ? jointPaid.part : 0;
}

/** His sites lie on the others' mountains too. */
function showMates(guild: Guild, player: Player): void {
  for (const member of guild.online)
    if (member !== player) member.push(eCmdType.unionMineInfo, info(member));
}

function inform(guild: Guild, member: Player): void {
  const { joint, level, exp } = teamOf(guild);
  member.push(eCmdType.unionMineInform, {
    numbers: [jointDiggers(guild).length, joint.time, level, exp, joint.ctime],
  });
}

function jointDiggers(guild: Guild): OtherUnionMine[] {
  const { joint, called } = teamOf(guild);
  const first = diggingResidents(guild).slice(0, RESIDENTS.atJointSite);
  const later = guild.members.filter(
    (one) => called.includes(one.username) && !first.includes(one),
  );
  return [
    ...[...first, ...later].map(({ seen: data }) =>
      shown(data, { ...joint, petList: lineupPets(data).slice(0, 1) }),
    ),
    ...workedSites(guild.members).filter(({ guid }) => guid === joint.guid),
  ];
}

const isAtJointSite = (guild: Guild, username: string): boolean =>
  jointDiggers(guild).some((one) => one.username === username);

function otherSites(guild: Guild, player: Player): OtherUnionMine[] {
  return [
    ...residentSites(guild),
    ...workedSites(guild.members.filter((member) => member !== player)).filter(
      ({ type }) => type !== JOINT_SITE,
    ),
  ];
}

function residentSites(guild: Guild): OtherUnionMine[] {
  const { level, joint, sooner } = teamOf(guild);
  const ids = VQGuildMineteamlvTbl.getCfg(level)?.solomineid ?? [];
  return diggingResidents(guild)
    .slice(RESIDENTS.atJointSite)
    .map(({ id, seen: data }, at) => {
      const guid = `${data.username}_${joint.ctime}`;
      const start = joint.ctime - ((id * 97) % BEGUN_WITHIN);
      const site = begun(newSite(ids[at % ids.length], guid), start);
      site.time -= sooner[guid] ?? 0;
      return shown(data, { ...site, petList: lineupPets(data).slice(0, 1) });
    });
}

/** With each joint site others. Whoever comes into the guild meanwhile takes the place of one at most. */
function diggingResidents(guild: Guild): Player[] {
  const { ctime } = teamOf(guild).joint;
  const keenness = ({ id }: Player) => new Chance().seed(id * ctime).random();
  return guild.members
    .filter(({ isResident }) => isResident)
    .toSorted((a, b) => keenness(a) - keenness(b))
    .slice(0, RESIDENTS.atJointSite + RESIDENTS.atOwnSites);
}

function workedSites(members: Player[]): OtherUnionMine[] {
  return members.flatMap((member) =>
    sitesOf(member)
      .filter(({ petList }) => petList.length > 0)
      .map((site) => shown(member.seen, site)),
  );
}

function shown(owner: object, site: Seen<unionMine>): OtherUnionMine {
  const { guid, type, id, ctime, time, petList } = site;
  return Object.assign(MsgTool.copyDataB2A(new OtherUnionMine(), owner, true), {
    guid,
    type,
    id,
    ctime,
    time,
    petList,
  });
}
