/** The fights, and what they change for both sides. */
import {
  enumArenaType,
  enumInvZ7Z8Str,
  enumTaskType,
  FightRecordType,
  FunctionOpenType,
  ServerCounter,
} from "../../../client/message/enums";
import { stockOf } from "../../../client/message/applyInventory";
import {
  type ArenaLogUserData,
  ArenaFightEnd,
  ArenaProtectedTimeGS2C,
} from "../../../client/message/game/ArenaMsg";
import { Camps, setPowerSupOn } from "../../../client/src/module/combat/logic";
import { protectionLeft, ticketPrice } from "../../../client/src/module/VQArena/rules";
import { VQArenaScoreTbl } from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import type { Player } from "../../Player";
import { count, grant, pay, requireFunction, sync } from "../../players";
import { Refused, refuse } from "../../refuse";
import { drawDrops } from "../explore/steps";
import { againstPlayer, computeFight, isDueling, keepFightRecord, onJoinScene } from "../fights";
import { wrong } from "../friends/foes";
import {
  changePoints,
  deedsOf,
  isCounting,
  logRecord,
  placesOf,
  rivalRecord,
  sendLooks,
  settingsOf,
} from "./standing";

const LOG_LENGTH = 15;
/**
 * The client's own fight does not travel: its replay is one of the same lineups that ends as it did.
 * After so many fair ones each try leans a tenth more towards who has won.
 */
const [FAIR_REPLAYS, LEANING_REPLAYS] = [4, 14];

export function duels(server: GameServer): void {
  onJoinScene(server, enumTaskType.type_arena, (player, { tar_username }) => {
    requireFunction(player, FunctionOpenType.Arena, server.now);
    const { fightUserList, logUserList, attacklogUserList } = player.data.arenaData;
    const known = [...fightUserList, ...logUserList, ...attacklogUserList];
    const isKnown = known.some(({ username }) => username === tar_username);
    const rival = (isKnown && server.findPlayer(tar_username)) || refuse(Refused.Outdated);
    if (protectionLeft(deedsOf(rival).beatenAt, server.now) > 0) refuse("对方刚下擂台，让他喘口气");
    const deeds = deedsOf(player);
    if (!deeds.paidFor) charge(player);
    deeds.paidFor = tar_username;
    return { opponent: rival, counts: true, settle: (isWin) => settle(player, rival, isWin) };
  });

  server.onWake((player) => {
    if (player.isResident || isDueling(player)) return;
    const deeds = deedsOf(player);
    // A challenge that has come to no blow comes back, as a free one.
    if (deeds.paidFor) player.data.arenaData.challengeTimes++;
    deeds.paidFor = "";
  });
}

/**
 * Settles a fight between any two: points, protection and both logs. `recordId` is that of the
 * replay, empty if there is none. Gives the changes of the attacker's and the defender's points.
 */
export function settleBout(
  attacker: Player,
  defender: Player,
  isWin: boolean,
  recordId: string,
): [number, number] {
  const [mine, his] = [attacker, defender].map(({ data }) => data.arenaData.score);
  const changes: [number, number] = [0, 0];
  if (isCounting(attacker.server)) {
    changes[0] = changePoints(attacker, pointsFor(isWin, mine, his));
    changes[1] = changePoints(defender, pointsFor(!isWin, his, mine));
  }
  if (isWin) {
    protect(defender);
    wrong(attacker, defender);
  }
  const { arenaData } = defender.data;
  enterLog(
    attacker.data.arenaData.attacklogUserList,
    logRecord(attacker, defender, isWin, recordId),
  );
  enterLog(arenaData.logUserList, logRecord(defender, attacker, !isWin, recordId));
  arenaData.hasNewLog = true;
  arenaData.rank = placesOf(defender.server).get(defender.username) ?? 0;
  sync(defender, "arenaData");
  return changes;
}

/** A free challenge, else a ticket, else the price of one. */
function charge(player: Player): void {
  const { arenaData } = player.data;
  const { play_cost: ticket, buytime_cost } = settingsOf(player.server);
  if (arenaData.challengeTimes > 0) {
    arenaData.challengeTimes--;
  } else if (ticket.every(([key, amount]) => stockOf(player.data, key) >= amount)) {
    player.send(pay(player, ticket));
  } else {
    player.send(pay(player, [ticketPrice(buytime_cost, arenaData) ?? refuse(Refused.NoTimesLeft)]));
    arenaData.buyTimes++;
  }
  sync(player, "arenaData");
}

function settle(player: Player, rival: Player, isWin: boolean): void {
  const { server } = player;
  const { arenaData } = player.data;
  const { play_reward, win_reward } = settingsOf(server);
  const lastRank = placesOf(server).get(player.username) ?? 0;
  const deeds = deedsOf(player);
  deeds.paidFor = "";
  deeds.fights++;
  deeds.weekFights++;
  arenaData.dayFights++;
  if (isCounting(server)) arenaData.seasonFights++;
  const changes = settleBout(player, rival, isWin, keepReplay(player, rival, isWin));
  const places = placesOf(server);
  arenaData.rank = places.get(player.username) ?? 0;
  count(player, ServerCounter.ArenaFights);
  if (isWin) count(player, ServerCounter.ArenaWins);
  const rewards = [play_reward];
  if (isWin) rewards.push(drawDrops(player.chance, win_reward));
  const invArr = rewards.map((reward) => grant(player, reward, enumInvZ7Z8Str.noPopSettlement));
  sync(player, "arenaData");
  sendLooks(player, [rival]);
  player.send(
    ArenaFightEnd.with({
      win: isWin,
      score: arenaData.score,
      scoreChange: changes[0],
      rank: arenaData.rank,
      lastRank,
      opponent: rivalRecord(rival, places),
      opponentScoreChange: changes[1],
      invArr,
      arenaType: enumArenaType.common,
    }),
  );
}

function pointsFor(isWin: boolean, own: number, others: number): number {
  const row = VQArenaScoreTbl.getCfgByScore(own, others);
  return (isWin ? row?.victory_score : row?.defeat_score) ?? 0;
}

/** Also in the lists of those who are there: they travel anew with each change of the record. */
function protect(player: Player): void {
  const { server, username } = player;
  const protectTime = (deedsOf(player).beatenAt = server.now);
  for (const one of server.online) {
    const { fightUserList, logUserList } = one.data.arenaData;
    for (const rival of [...fightUserList, ...logUserList])
      if (rival.username === username) rival.protectTime = protectTime;
    one.send(ArenaProtectedTimeGS2C.with({ username, protectTime }));
  }
}

function enterLog(log: ArenaLogUserData[], entry: ArenaLogUserData): void {
  log.unshift(entry);
  log.splice(LOG_LENGTH);
}

/** Gives the id of its record; none if the two cannot end like that. */
export function keepReplay(attacker: Player, defender: Player, isWin: boolean): string {
  const { server } = attacker;
  const [winner, loser] = isWin ? [Camps.Blue, Camps.Red] : [Camps.Red, Camps.Blue];
  const fair = againstPlayer(attacker, defender);
  for (let tries = 1; tries <= FAIR_REPLAYS + LEANING_REPLAYS; tries++) {
    const lean = (tries - FAIR_REPLAYS) / 10;
    const leaning: typeof fair = {
      ...fair,
      rules(combat) {
        setPowerSupOn(combat, winner, 1 + lean);
        setPowerSupOn(combat, loser, 1 - lean / 2);
      },
    };
    const fight = computeFight(lean > 0 ? leaning : fair, server.chance.int(0, 2 ** 31));
    if (fight.isWin === isWin) return keepFightRecord(server, FightRecordType.Arena, fight.result);
  }
  return "";
}
