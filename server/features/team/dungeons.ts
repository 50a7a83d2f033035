/** The kinds of team play that this folder holds itself. */
import {
  eTeambattleType,
  eTeamLeaveReason,
  ExploreEventType,
  FunctionOpenType,
  ServerCounter,
} from "../../../client/message/enums";
import { type Prize, prizesOf, realmCard } from "../../../client/src/module/VQTeamFight/rules";
import { SIDE_LINE } from "../../../client/src/module/VQTeam/rules";
import { Demand, meets, missing } from "../../../client/src/module/VQTeamTreasure/rules";
import {
  type ItemPair,
  VQExploreSideEventTbl,
  VQExploreSideEventTeamFightTbl,
  VQMapBossSetTbl,
  VQTeamTreasureBoxTbl,
  VQTeamTreasureMainTbl,
  VQTeamTreasureMonTbl,
  VQTeamTreasureTbl,
} from "../../../client/src/tbl";
import { daysBetween } from "../../../client/src/utils/calendar";
import type { GameServer } from "../../GameServer";
import { guildOf } from "../../guilds";
import type { Player } from "../../Player";
import { count, drawByWeights, hasEarnedFunction } from "../../players";
import { Refused } from "../../refuse";
import { resetTime } from "../../resetTime";
import { findOpenLine, finishSideLine, type OpenLine } from "../bigWorld/lands";
import { onTeamKind, type TeamKind } from "./kinds";
import { matesIn } from "./rooms";
import type { Settled } from "./settlements";
import { gatesOf, gradeIn, standingOf } from "./standing";
import { noteClear } from "./townClears";

/**
 * A rate counts parts of ten thousand: 2,500 is met by a roll of up to 2,500, one time in four.
 */
const WHOLE = 10_000;
const { lingjing, mainLevel, subTeam } = eTeambattleType;

/** The day of the world, from 1. */
export const worldDay = ({ now, openedAt }: Pick<GameServer, "now" | "openedAt">): number =>
  daysBetween(openedAt, now, resetTime()) + 1;

/**
 * A demand without an entry here is answered by hindranceOf with ConditionUnmet.
 */
const CODES: Partial<Record<Demand, Refused>> = {
  [Demand.Day]: Refused.TooEarly,
  [Demand.Level]: Refused.LevelTooLow,
};

/** Why that dungeon is closed to him; a resident goes wherever his level lets him. */
export function hindranceOf(player: Player, row: VQTeamTreasureTbl): Refused | string | undefined {
  const { seen: data, isResident, server } = player;
  const { shipGrade: level, combatPower: power } = data;
  // Gates and best grade stay blank here, since the first check asks only for day and level; the
  // real ones are filled in below, for real players.
  const reach = { day: worldDay(server), gates: [], level, power, best: 0 };
  // Day comes before level, so whoever fails both is told that it is too early.
  const closed = [Demand.Day, Demand.Level].find((demand) => !meets(row, demand, reach));
  if (closed !== undefined) return CODES[closed];
  if (isResident) return undefined;
  if (!hasEarnedFunction(player, FunctionOpenType.TeamRealms, server.now)) return Refused.NotOpen;
  // What counts is his best grade one difficulty lower in the same mainland: for fightType 3 it is
  // that of fightType 2.
  const best = gradeIn(standingOf(player).history, lingjing, row.mainland, row.fightType - 1);
  const demand = missing(row, { ...reach, gates: gatesOf(player), best });
  return demand === undefined ? undefined : (CODES[demand] ?? Refused.ConditionUnmet);
}

/**
 * A rate of 0 never comes, as the lowest roll is 1; nor does an undefined one, as a comparison
 * with it is false.
 */
const happens = (player: Player, rate: number): boolean => player.chance.int(1, WHOLE) <= rate;

/** Each comes by its own chance. */
export function drawn(player: Player, prizes: readonly Prize[]): ItemPair[] {
  // A full rate is granted without a roll. Several prizes may come at once, or none, and the rate
  // is dropped from what is returned.
  return prizes
    .filter(([, , rate]) => rate >= WHOLE || happens(player, rate))
    .map(([item, count]) => [item, count]);
}

/** Of a fight against the map's boss, and of all that are shown like it. */
export const rounds = (): number => VQMapBossSetTbl.limit_fighttime ?? 0;

/**
 * An undefined room is looked up as 0, so callers can pass on the result of a failed table lookup
 * as it is.
 */
export const wavesOf = (room: number | undefined) => VQTeamTreasureMonTbl.getCfg(room ?? 0);

/** That a box comes with the card, by the run's grade from the lowest. */
const boxChances = (row: VQTeamTreasureBoxTbl): number[] => [
  row.Creward_pool_rate,
  row.Breward_pool_rate,
  row.Areward_pool_rate,
  row.Sreward_pool_rate,
];

/**
 * Mainland and fightType together name the row that every rule of this kind starts from; each
 * method copes with a pair that has no row.
 */
const realm: TeamKind = {
  hindrance: (player, { mainland, fightType }) => {
    const row = VQTeamTreasureTbl.getCfg(mainland, fightType);
    return row ? hindranceOf(player, row) : Refused.BadRequest;
  },
  waves: ({ mainland, fightType }) => {
    const row = VQTeamTreasureTbl.getCfg(mainland, fightType);
    return row && row.type !== SIDE_LINE ? wavesOf(row.monster_room_id) : undefined;
  },
  // The price is the amount in the first cost entry; without a row or an entry the run costs 0.
  tickets: ({ mainland, fightType }) =>
    VQTeamTreasureTbl.getCfg(mainland, fightType)?.cost[0]?.[1] ?? 0,
  onRunEnd: (server, room, _, grade) => {
    const row = VQTeamTreasureTbl.getCfg(room.mainland, room.fightType);
    // Grade 0 leaves no trace: neither a clear is noted nor a counter raised.
    if (!row || grade === 0) return;
    const mates = matesIn(server, room);
    // One real player who betters his own best is enough. The history must still be without this
    // run: with the new grade already in it, nobody would be below it.
    const isFirst = mates.some(
      (mate) =>
        !mate.isResident &&
        gradeIn(standingOf(mate).history, lingjing, row.mainland, row.fightType) < grade,
    );
    // The highest grade equals the number of entries in reward_rate: with four entries only grade
    // 4 is noted. The names include the residents of the team.
    if (isFirst && grade === row.reward_rate.length)
      noteClear(
        server,
        row.id,
        mates.map(({ username }) => username),
      );
    for (const mate of mates) if (!mate.isResident) count(mate, ServerCounter.TeamRealms);
  },
  card: (player, { mainland, fightType, grade, isDouble, isLucky, mates }) => {
    const row = VQTeamTreasureTbl.getCfg(mainland, fightType);
    if (!row) return [];
    const guild = guildOf(player);
    // Both guards matter: he would otherwise count as his own guild mate, and two players without
    // a guild would match, undefined being equal to undefined.
    const hasMate = mates.some((username) => {
      const mate = player.server.findPlayer(username);
      return (
        mate !== undefined && mate !== player && guild !== undefined && guildOf(mate) === guild
      );
    });
    return drawn(player, realmCard(row, grade, { isLucky, isDouble, hasMate }));
  },
  // The first row in table order that fits place, difficulty and needed grade decides; at most one
  // item is drawn from it.
  box: (player, { mainland, fightType, grade }) => {
    const row = VQTeamTreasureBoxTbl.getAllCfg().find(
      (one) => one.mainland === mainland && one.difficulty === fightType && grade >= one.need,
    );
    // Grades start at 1 and the list at 0, so grade 4 reads the fourth chance. Grade 0 reads
    // undefined, and no box comes.
    if (!row || !happens(player, boxChances(row)[grade - 1])) return undefined;
    // Slots and weights are matched by position, so both lists must join big, small and ordinary
    // rewards in the same order.
    const slots = [...row.reward_big, ...row.reward_small, ...row.reward];
    const weights = [...row.reward_big_rate, ...row.reward_small_rate, ...row.reward_rate];
    return { row: row.id, reward: [drawByWeights(player.chance, slots, weights)] };
  },
};

/** The side line on which that event stands, while it is open to him. */
function openLineOf(player: Player, event: number): OpenLine | undefined {
  const row = VQExploreSideEventTbl.getAllCfg().find(
    (one) =>
      one.exploreSideType === ExploreEventType.TeamChallenge && one.exploreSideEventId === event,
  );
  return row && findOpenLine(player, row.id);
}

/** Through all of its waves: each is a grade more. */
const isWon = ({ grade }: Settled, room: number | undefined): boolean =>
  grade >= (wavesOf(room)?.minScore.length ?? Infinity);

/** The open line that the run has brought to its end. */
function wonLine(player: Player, settled: Settled): OpenLine | undefined {
  const room = VQExploreSideEventTeamFightTbl.getCfg(settled.mainland)?.monster_room_id;
  // A lost run yields undefined without any search for a line.
  return isWon(settled, room) ? openLineOf(player, settled.mainland) : undefined;
}

/** Whose line it is has the captain's share; whoever helps him has his own, and so has he for a lost run. */
const sideLine: TeamKind = {
  endsWith: eTeamLeaveReason.autoMatchFightEnd,
  hindrance: () => undefined,
  // Only whoever begins needs the open line; hindrance closes the run to nobody, so helpers can
  // come along.
  mayBegin: (player, { mainland }) => openLineOf(player, mainland) !== undefined,
  waves: ({ mainland }) =>
    wavesOf(VQExploreSideEventTeamFightTbl.getCfg(mainland)?.monster_room_id),
  rounds,
  tickets: () => 0,
  isOwn: (player, settled) => wonLine(player, settled) !== undefined,
  card: (player, settled) =>
    drawn(player, prizesOf(settled, wonLine(player, settled) !== undefined)),
  // The line is finished only after the card. The card asks wonLine for a line that is still open,
  // so finishing it earlier would cost him the captain's share.
  onCardDone: (player, settled) => {
    const line = wonLine(player, settled);
    if (line) finishSideLine(player, line);
  },
};

/** It is the run that opens the gate for him. */
function isPassing(player: Player, settled: Settled): boolean {
  const room = VQTeamTreasureMainTbl.getCfg(settled.mainland)?.monster_room_id;
  // Both must hold: all waves won, and the gate not yet among those he has passed. A repeated win
  // therefore counts as help.
  return isWon(settled, room) && !standingOf(player).passedGates.includes(settled.mainland);
}

const gate: TeamKind = {
  hindrance: () => undefined,
  mayBegin: (player, { mainland }) => gatesOf(player).includes(mainland),
  waves: ({ mainland }) => wavesOf(VQTeamTreasureMainTbl.getCfg(mainland)?.monster_room_id),
  rounds,
  tickets: () => 0,
  isOwn: isPassing,
  card: (player, settled) => drawn(player, prizesOf(settled, isPassing(player, settled))),
  onCardDone: (player, settled) => {
    // The gate is entered after the card is done, since isPassing turns false with it. The same
    // check keeps a gate from being entered twice.
    if (isPassing(player, settled)) standingOf(player).passedGates.push(settled.mainland);
  },
};

export function dungeons(server: GameServer): void {
  onTeamKind(server, lingjing, realm);
  onTeamKind(server, subTeam, sideLine);
  onTeamKind(server, mainLevel, gate);
}
