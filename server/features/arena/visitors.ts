/** What the residents do in the arena: they challenge the player now and then, and each other for show. */
import { FightRecordType, FunctionOpenType } from "../../../client/message/enums";
import { eRankType } from "../../../client/message/enums";
import { ArenaDianFengLogUserData } from "../../../client/message/game/ArenaMsg";
import type { GameServer } from "../../GameServer";
import type { Player } from "../../Player";
import { hasEarnedFunction } from "../../players";
import { equalsOf } from "../../residents/equals";
import { stateOf } from "../../state";
import { againstPlayer, computeFight, keepFightRecord } from "../fights";
import { foeOf } from "../friends/foes";
import { rankingOf } from "../rankings";
import { settleBout } from "./duels";
import { deedsOf, placesOf, rivalRecord } from "./standing";

/**
 * With a chance of 0.3 at each check, 1200 seconds apart, a player is attacked about once in 4000
 * seconds, until three visits have been counted.
 */
const VISITS = { everySeconds: 1200, chance: 0.3, most: 3, power: [0.7, 1.05] } as const;
const PEAK = { everySeconds: 3 * 3600, champions: 12, kept: 20, first: 5 };

/** The latest first. */
const peakOf = stateOf("arenaPeak", (_: GameServer) => ({
  logs: [] as ArenaDianFengLogUserData[],
}));

export function visitors(server: GameServer): void {
  // This is the one reset here, so a player who stays away suffers at most three of these visits
  // before he enters again.
  server.onEnter((player) => (deedsOf(player).visits = 0));

  server.schedule.every("arenaVisitors", VISITS.everySeconds, () => {
    if (server.settings.idleResidents) return;
    for (const player of server.players) {
      const { fights, visits } = deedsOf(player);
      const isOpen = hasEarnedFunction(player, FunctionOpenType.Arena, server.now);
      // Whoever has never fought in the arena is left in peace, and no random number is drawn for
      // those skipped here.
      if (!isOpen || fights === 0 || visits >= VISITS.most) continue;
      if (server.chance.random() < VISITS.chance) challenge(player);
    }
  });

  server.schedule.every("arenaPeak", PEAK.everySeconds, () => {
    // Nobody has looked yet: the first look stages the first fights.
    if (!server.settings.idleResidents && peakOf(server).logs.length > 0) stagePeakFight(server);
  });
}

/** A resident of about his power attacks the player, online or not. */
export function challenge(player: Player): void {
  const { server } = player;
  const visitor = foeOf(player, equalsOf(player, server.residents, VISITS.power));
  // Without a suitable resident nothing is counted, so the visit may still come at a later check.
  if (!visitor) return;
  const { result, isWin } = fight(visitor, player);
  deedsOf(player).visits++;
  // The visitor is the attacker, so isWin is his win, and settleBout takes him first for the same
  // reason.
  settleBout(visitor, player, isWin, keepFightRecord(server, FightRecordType.Arena, result));
}

export function peakFights(server: GameServer): ArenaDianFengLogUserData[] {
  // The counter advances even if stagePeakFight finds fewer than two champions and adds nothing,
  // so the loop ends in that case too. With two logs there are three more attempts.
  for (let fights = peakOf(server).logs.length; fights < PEAK.first; fights++)
    stagePeakFight(server);
  return peakOf(server).logs;
}

function stagePeakFight(server: GameServer): void {
  const champions = rankingOf(server, eRankType.arena).slice(0, PEAK.champions);
  // Shuffling and taking the first two gives two different fighters out of the twelve best. No
  // settleBout follows, so the bout moves no points.
  const [attacker, defender] = server.chance.shuffle(champions.map(([one]) => one));
  if (!attacker || !defender) return;
  const { result, isWin } = fight(attacker, defender);
  const places = placesOf(server);
  const log = Object.assign(new ArenaDianFengLogUserData(), {
    fightuuid: keepFightRecord(server, FightRecordType.ArenaPeak, result),
    createIime: server.now,
    attacker: rivalRecord(attacker, places),
    defender: rivalRecord(defender, places),
    isWin,
  });
  const { logs } = peakOf(server);
  logs.unshift(log);
  // The new log went in at the front, so cutting from index 20 drops the oldest.
  logs.splice(PEAK.kept);
}

function fight(attacker: Player, defender: Player) {
  return computeFight(againstPlayer(attacker, defender), attacker.server.chance.int(0, 2 ** 31));
}
