/** The boss behind the gate: for a whole day's hours teams of a guild go to talk to him. */
import { eCmdType, type MemberRankRow, toJson } from "../../client/message/commands";
import {
  eTeambattleType,
  eTeamLeaveReason,
  eTeamtype,
  MonsterStatSource,
} from "../../client/message/enums";
import type { ActorInitParams } from "../../client/message/fight/actorParams";
import { userBaseInfo } from "../../client/message/vq/userInfo";
import { IDAllocator } from "../../client/src/module/combat/logic";
import {
  getMonsterProps,
  makeMonstersInitParamsFromGroup,
  makePlayerInitParams,
} from "../../client/src/module/combat/world";
import { whyTooFew, whyTooMany } from "../../client/src/module/VQGuildBoss/rules";
import {
  bossAfter,
  bossesOf,
  LAND_GATE,
  LandRank,
  newestGroup,
  openHours,
  TEAM_SIZE,
  WHOLE_BAR,
  whyAsleep,
  whyNoVisit,
  whyTeamWaits,
} from "../../client/src/module/VQGuildForbiddenLand/rules";
import { WHOLE } from "../../client/src/module/VQProp/attributes";
import { bandOf } from "../../client/src/module/VQRanking/rules";
import { prizesOfVisit } from "../../client/src/module/VQTeamFight/rules";
import { mateRecord } from "../../client/src/module/VQTeamChapter/rules";
import {
  VQGuildForbiddenLandBossRankTbl,
  VQGuildForbiddenLandBossSetTbl,
  VQGuildForbiddenLandBossTbl,
  VQMonsterTbl,
} from "../../client/src/tbl";
import { dayNumber, dayStart, weekday, weekStart } from "../../client/src/utils/calendar";
import type { CommandHandler, GameServer } from "../GameServer";
import {
  allGuilds,
  type Guild,
  guildOf,
  onMemberEnter,
  onMemberJoin,
  onMemberLeave,
  requireGuild,
} from "../guilds";
import { grant, hasEarnedFunction, requireFunction } from "../players";
import type { Player } from "../Player";
import { Refused, refuse, refuseIf } from "../refuse";
import { formOf } from "../residents/zeal";
import { dayEnd, resetTime } from "../resetTime";
import { playerState, stateOf } from "../state";
import { type Lineup, onServerFight } from "./fights";
import { isOnline } from "./friends/presence";
import { shared } from "./friends/ties";
import { rankRow } from "./guild/records";
import { sendMail } from "./mails";
import { drawn, wavesOf } from "./team/dungeons";
import { onTeamKind, type TeamKind } from "./team/kinds";
import { allRooms, closeRoom, loseMember, matesIn, roomOf } from "./team/rooms";
import { type MateKind, onTeamMates, showTeam } from "./teamMates";

const { forbiddenLandBoss } = eTeambattleType;
const MONDAY = 1;
const MOST_ROWS = 100;
const RESIDENTS_EVERY = 600;
/**
 * A resident's day. Three visits of a player grow faster than his power, so `harm` counts by its
 * square; the boss himself feels a share of the power only, else a strong guild would turn his board
 * over by the hour.
 */
const RESIDENT = { harm: 3e-7, felt: 0.06 };
/** Its number among what residents are keen on. */
const FORBIDDEN_LAND = 66;

const landState = stateOf("forbiddenLand", ({ server }: Guild) => ({
  boss: bossesOf(newestGroup(dayNumber(server.openedAt, server.now, resetTime())))[0]?.id ?? 1,
  /** What has been done to him. */
  harm: 0,
  week: 0,
  /** Of the week, by all members. */
  weekHarm: 0,
}));

const visitorState = playerState("forbiddenLandVisitor", (player) => ({
  day: 0,
  attempts: 0,
  week: 0,
  weekHarm: 0,
  /** For whom he has done it. */
  guildId: guildOf(player)?.id,
  team: [] as string[],
}));

export function landOf(guild: Guild): ReturnType<typeof landState> {
  const land = landState(guild);
  const week = weekStart(guild.server.now, resetTime());
  return land.week === week ? land : Object.assign(land, { week, weekHarm: 0 });
}

function visitorOf(player: Player): ReturnType<typeof visitorState> {
  const visitor = visitorState(player);
  const { now } = player.server;
  const [day, week] = [dayStart(now, resetTime()), weekStart(now, resetTime())];
  if (visitor.day !== day) Object.assign(visitor, { day, attempts: 0 });
  return visitor.week === week ? visitor : Object.assign(visitor, { week, weekHarm: 0 });
}

export function forbiddenLand(server: GameServer): void {
  onMemberEnter(server, (player, guild) => {
    residentsVisit(guild);
    tellVisitor(player);
  });

  onMemberJoin(server, (player, guild) => {
    const others = guild.members.filter((one) => one !== player);
    if (!player.isResident && others.every(({ isResident }) => isResident))
      makeUpFor(others, guild);
  });

  // Whoever leaves the guild leaves the teams that he was asked into.
  onMemberLeave(server, (player, guild) => {
    visitorOf(player).team = [];
    for (const member of guild.members) {
      const visitor = visitorOf(member);
      if (!visitor.team.includes(player.username)) continue;
      visitor.team = visitor.team.filter((username) => username !== player.username);
      showTeam(member, eTeamtype.forbiddenLand);
    }
    // No gate of his leads to the boss any more; the leader's guild even tells who sits there.
    const room = roomOf(player);
    if (room?.type === forbiddenLandBoss && !room.run) loseMember(server, room, player.username);
  });

  server.schedule.every("forbiddenLandResidents", RESIDENTS_EVERY, () => {
    for (const guild of new Set(server.online.flatMap((player) => guildOf(player) ?? [])))
      if (residentsVisit(guild)) tellBoss(guild);
  });

  server.schedule.weekly("forbiddenLandRanks", MONDAY, dayEnd(), () => payRanks(server));

  server.onNewDay((player) => {
    if (player.connection) tellVisitor(player);
  });

  server.onCommand(eCmdType.unionForbiddenLandBossInfo, info);

  onServerFight(server, eTeamtype.forbiddenLand, (player, { row }) => {
    const guild = requireOpen(player);
    if (landOf(guild).boss !== row) refuse(Refused.Outdated);
    refuseIf(whyNoVisit(visitorOf(player).attempts));
    refuseIf(whyTeamWaits(roomOf(player)?.type === forbiddenLandBoss));
    const team = teamOf(player, guild);
    refuseIf(whyTooFew(team.length, TEAM_SIZE));
    return {
      fight: lineupOf(guild, team),
      // However it ends, he has been there.
      settle({ statistics, isVoid }) {
        if (isVoid) return;
        const units = statistics.flatMap(({ blue }) => blue);
        visit(
          player,
          row,
          units.reduce((sum, { damage }) => sum + damage, 0),
        );
        return { reward: grant(player, drawn(player, prizesOfVisit(row))) };
      },
    };
  });

  onTeamKind(server, forbiddenLandBoss, visitInRoom);
  onTeamMates(server, eTeamtype.forbiddenLand, ownTeam);

  const restTime = openHours(server.now).endTime - dayStart(server.now);

  server.schedule.daily("forbiddenLandRest", restTime, () => {
    // Also on a day on which no player has looked in.
    for (const guild of allGuilds(server)) residentsVisit(guild);
    closeRooms(server, eTeamLeaveReason.forbiddenLandBossFightEnd);
  });

  server.onCommand(eCmdType.unionForbiddenLandBossRank, rank);
}

/** In a room three players go together; each of them brings all that was said home to his guild. */
const visitInRoom: TeamKind = {
  hindrance(player, { mainland }) {
    const guild = guildOf(player);
    if (!guild) return Refused.NoGuild;
    const reason = whyAsleep(player.server.now);
    if (reason) return reason;
    if (landOf(guild).boss !== mainland) return Refused.Outdated;
    if (player.isResident) return undefined;
    if (!hasEarnedFunction(player, LAND_GATE, player.server.now)) return Refused.NotOpen;
    return whyNoVisit(visitorOf(player).attempts);
  },
  waves: ({ mainland }) => wavesOf(VQGuildForbiddenLandBossTbl.getCfg(mainland)?.monster_room_id),
  enemies(leader, ids) {
    const guild = guildOf(leader);
    return guild && [bossIn(guild, ids)];
  },
  rounds: () => mostRounds(),
  isVisit: true,
  endsWith: eTeamLeaveReason.autoMatchFightEnd,
  tickets: () => 0,
  card: (player, { mainland }) => drawn(player, prizesOfVisit(mainland)),
  onRunEnd(server, room, { harm }) {
    for (const mate of matesIn(server, room))
      if (!mate.isResident) visit(mate, room.mainland, harm);
  },
};

const ownTeam: MateKind = {
  candidates: (player) =>
    requireGuild(player)
      .members.filter((member) => member !== player)
      .map(mateOf)
      .sort((a, b) => b.power - a.power),
  chosen(player) {
    const guild = guildOf(player);
    return guild ? teamOf(player, guild).slice(1).map(mateOf) : [];
  },
  add(player, username) {
    const guild = requireGuild(player);
    const mate = guild.members.find((member) => member.username === username);
    if (!mate || mate === player) refuse(Refused.NoSuchPlayer);
    const visitor = visitorOf(player);
    visitor.team = teamOf(player, guild).flatMap((one) => (one === player ? [] : one.username));
    if (visitor.team.includes(username)) refuse(Refused.Outdated);
    refuseIf(whyTooMany(visitor.team.length + 1, TEAM_SIZE));
    visitor.team.push(username);
  },
  remove(player, username) {
    const visitor = visitorOf(player);
    visitor.team = visitor.team.filter((one) => one !== username);
  },
  dismiss: (player) => void (visitorOf(player).team = []),
};

function requireOpen(player: Player): Guild {
  const { server } = player;
  const guild = requireGuild(player);
  requireFunction(player, LAND_GATE, server.now);
  refuseIf(whyAsleep(server.now));
  return guild;
}

const info: CommandHandler<eCmdType.unionForbiddenLandBossInfo> = (player) => {
  const guild = requireOpen(player);
  residentsVisit(guild);
  return bossRecord(guild);
};

const rank: CommandHandler<eCmdType.unionForbiddenLandBossRank> = (player, [isPersonal]) => {
  const { server } = player;
  const own = requireGuild(player);
  if (isPersonal) {
    const ranked = rankedPlayers(server);
    const rows = ranked.slice(0, MOST_ROWS).map(([{ seen }, score]): MemberRankRow => ({
      ...shared(new userBaseInfo(), seen),
      score,
    }));
    const place = ranked.findIndex(([one]) => one === player);
    return { numbers: [1, place + 1, ranked[place]?.[1] ?? 0], texts: [toJson(rows)] };
  }
  const ranked = rankedGuilds(server);
  const rows = ranked.slice(0, MOST_ROWS).map(([guild, score]) => rankRow(guild, score));
  const place = ranked.findIndex(([one]) => one === own);
  return { numbers: [0, place + 1, ranked[place]?.[1] ?? 0], texts: [toJson(rows)] };
};

const mateOf = (member: Player) => ({
  ...mateRecord(member.seen),
  online: Number(isOnline(member)),
});

/** With the player first, and without those who have left the guild. */
function teamOf(player: Player, guild: Guild): Player[] {
  const mates = visitorOf(player).team.flatMap(
    (username) => guild.members.find((member) => member.username === username) ?? [],
  );
  return [player, ...mates];
}

const rowOf = (guild: Guild): VQGuildForbiddenLandBossTbl =>
  VQGuildForbiddenLandBossTbl.getCfg(landOf(guild).boss) ?? refuse(Refused.NotOpen);

/** The one monster of his group, and what a bar of his life is. */
function bossUnit({ monster_group_id }: VQGuildForbiddenLandBossTbl, ids = new IDAllocator()) {
  const [unit] = makeMonstersInitParamsFromGroup(ids, monster_group_id);
  const monster = "cfgID" in unit ? VQMonsterTbl.getCfg(unit.cfgID) : undefined;
  if (!monster || !("attrAdj" in unit)) throw new Error(`nobody is in group ${monster_group_id}`);
  const props = Object.fromEntries(getMonsterProps(unit, monster));
  return { unit, props, bar: props.HP };
}

/** What is left of each bar of his life. */
function bossRecord(guild: Guild) {
  const row = rowOf(guild);
  const { bar } = bossUnit(row);
  const left = (bar * row.blood_count - landOf(guild).harm) / bar;
  const bars = Array.from({ length: row.blood_count }, (_, at) =>
    Math.ceil(Math.min(Math.max(left - at, 0), 1) * WHOLE_BAR),
  );
  return {
    numbers: [row.monster_group, row.id] as [number, number],
    texts: [toJson(bars)] as [ReturnType<typeof toJson<number[]>>],
  };
}

function tellBoss(guild: Guild): void {
  const record = bossRecord(guild);
  for (const member of guild.online) member.push(eCmdType.unionForbiddenLandBossInfo, record);
}

function tellVisitor(player: Player): void {
  const { attempts, weekHarm } = visitorOf(player);
  player.push(eCmdType.unionForbiddenLandUserInfo, { numbers: [attempts, weekHarm] });
}

const mostRounds = (): number => VQGuildForbiddenLandBossSetTbl.getCfg(1)?.limit_fighttime ?? 0;

/** As the guild has left him. */
function bossIn(guild: Guild, ids: IDAllocator): ActorInitParams {
  const row = rowOf(guild);
  const { unit, props, bar } = bossUnit(row, ids);
  const whole = bar * row.blood_count;
  const health = Math.max(1, Math.ceil((1 - landOf(guild).harm / whole) * WHOLE));
  const plain = { attrAdj: WHOLE, extraAttID: 0, uniqueAttID: 0 };
  const boss = { ...unit, ...plain, statSource: MonsterStatSource.FromCustom, health };
  return Object.assign(boss, { props: { ...props, HP: whole } });
}

function lineupOf(guild: Guild, team: readonly Player[]): Lineup {
  const ids = new IDAllocator();
  return {
    red: [bossIn(guild, ids)],
    blue: team.map(({ data }) => makePlayerInitParams(ids, data)),
    rules(combat) {
      combat.roundMax = mostRounds();
    },
  };
}

function visit(player: Player, boss: number, harm: number): void {
  visitorOf(player).attempts++;
  const guild = guildOf(player);
  if (guild) {
    land(player, guild, harm, { boss });
    tellBoss(guild);
  } else visitorOf(player).weekHarm += harm; // he was sent away while he talked
  tellVisitor(player);
}

function land(
  player: Player,
  guild: Guild,
  harm: number,
  { boss = landOf(guild).boss, felt = harm } = {},
): void {
  const held = landOf(guild);
  const visitor = visitorOf(player);
  visitor.weekHarm += harm;
  visitor.guildId = guild.id;
  held.weekHarm += harm;
  // Somebody else's last word may have come first.
  if (held.boss !== boss) return;
  held.harm += felt;
  const row = rowOf(guild);
  if (held.harm < bossUnit(row).bar * row.blood_count) return;
  const { now, openedAt } = guild.server;
  const next = bossAfter(row, dayNumber(openedAt, now, resetTime())) ?? row;
  Object.assign(held, { boss: next.id, harm: 0 });
  closeRooms(guild.server, eTeamLeaveReason.forbiddenLandBossFightFail, guild);
  const { kill_reward_mail: mail = 0 } = VQGuildForbiddenLandBossSetTbl.getCfg(1) ?? {};
  for (const member of guild.members)
    sendMail(member, mail, { values: [row.name], reward: row.boss_reward, isPaid: false });
}

/** Those that have not set out: whom they wait for is gone. */
function closeRooms(server: GameServer, reason: eTeamLeaveReason, of?: Guild): void {
  for (const room of allRooms(server)) {
    const leader = server.findPlayer(room.leader);
    const isTheirs = of === undefined || (leader !== undefined && guildOf(leader) === of);
    if (room.type === forbiddenLandBoss && !room.run && isTheirs) closeRoom(server, room, reason);
  }
}

function residentHarm(resident: Player): number {
  const { server, seen } = resident;
  const form = formOf(resident, FORBIDDEN_LAND, weekStart(server.now, resetTime()));
  return seen.combatPower ** 2 * RESIDENT.harm * form;
}

/** Each resident has his moment of the day, also while nobody looks. Whether somebody went. */
function residentsVisit(guild: Guild): boolean {
  const { server } = guild;
  const { startTime, endTime } = openHours(server.now);
  if (server.settings.idleResidents || guild.members.every(({ isResident }) => isResident))
    return false;
  const residents = guild.members.filter(({ isResident }) => isResident);
  const each = (endTime - startTime) / (residents.length + 1);
  const due = residents.filter(
    (one, at) => visitorOf(one).attempts === 0 && startTime + (at + 1) * each <= server.now,
  );
  for (const resident of due) {
    visitorOf(resident).attempts++;
    const luck = server.chance.between(0.8, 1.2);
    const felt = Math.round(resident.data.combatPower * RESIDENT.felt * luck);
    land(resident, guild, Math.round(residentHarm(resident) * luck), { felt });
  }
  return due.length > 0;
}

/** The days of the week on which nobody has watched them: the guild keeps its place. */
function makeUpFor(residents: readonly Player[], guild: Guild): void {
  const { server } = guild;
  if (server.settings.idleResidents) return;
  const days = weekday(server.now, resetTime()) - 1;
  for (const resident of residents) {
    const visitor = visitorOf(resident);
    const missing = Math.max(0, Math.round(residentHarm(resident) * days) - visitor.weekHarm);
    visitor.weekHarm += missing;
    landOf(guild).weekHarm += missing;
  }
}

function ranked<T>(all: readonly T[], scoreOf: (one: T) => number): [T, number][] {
  return all
    .map((one): [T, number] => [one, Math.round(scoreOf(one))])
    .filter(([, score]) => score > 0)
    .sort(([, a], [, b]) => b - a);
}

/** Whoever nobody has watched has been there every day of the week. */
const rankedPlayers = (server: GameServer) =>
  ranked([...server.everybody], (player) => {
    const watched = guildOf(player)?.members.some(({ isResident }) => !isResident) ?? true;
    const days = weekday(server.now, resetTime());
    return watched ? visitorOf(player).weekHarm : residentHarm(player) * days;
  });

const rankedGuilds = (server: GameServer) =>
  ranked(allGuilds(server), (guild) => {
    if (guild.members.some(({ isResident }) => !isResident)) return landOf(guild).weekHarm;
    const aDay = guild.members.reduce((sum, member) => sum + residentHarm(member), 0);
    return aDay * weekday(server.now, resetTime());
  });

function payRanks(server: GameServer): void {
  const { person_mail = 0, guild_mail = 0 } = VQGuildForbiddenLandBossSetTbl.getCfg(1) ?? {};
  const bandsOf = (kind: LandRank) =>
    VQGuildForbiddenLandBossRankTbl.getAllCfg()
      .filter(({ type }) => type === kind)
      .map(({ rank, rank_reward2: reward }) => ({ rank, reward }));
  const [own, together] = [LandRank.Personal, LandRank.Guild].map(bandsOf);
  rankedPlayers(server).forEach(([player], at) => {
    const reward = bandOf(own, at + 1)?.reward;
    if (reward) sendMail(player, person_mail, { values: [at + 1], reward, isPaid: false });
  });
  rankedGuilds(server).forEach(([guild], at) => {
    const reward = bandOf(together, at + 1)?.reward;
    if (!reward) return;
    // Also whoever has left it since.
    for (const player of server.players) {
      const { weekHarm, guildId } = visitorOf(player);
      if (weekHarm > 0 && guildId === guild.id)
        sendMail(player, guild_mail, {
          values: [at + 1, guild.data.name],
          reward,
          isPaid: false,
        });
    }
  });
}
