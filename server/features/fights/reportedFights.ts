/**
 * The fights that the client computes. Its report is taken once for each fight opened here, and a win
 * is believed if the fight can be won at all.
 */
import { eCmdType } from "../../../client/message/commands";
import { enumTaskType, ReportedFight } from "../../../client/message/enums";
import {
  JoinNewSceneC2GS,
  JoinNewSceneGS2C,
  NewFightEndC2GS,
} from "../../../client/message/game/FightMsg";
import { DeputyGS2C } from "../../../client/message/game/DeputyGS2C";
import { OtherDataGS2C } from "../../../client/message/game/OtherDataGS2C";
import { DeputyPos } from "../../../client/message/game/UserDeputyData";
import { formationOf, HERO_ID } from "../../../client/message/lineup";
import { WHOLE } from "../../../client/src/module/VQProp/attributes";
import type { GameServer } from "../../GameServer";
import type { Player } from "../../Player";
import { Refused, refuse } from "../../refuse";
import { transientState } from "../../state";
import { spendBlessing } from "../fate";
import { sendMail } from "../mails";
import { hasFoughtNone, onAway } from "./leaving";
import { againstPlayer, computeFight, isBlessed, type Lineup } from "./lineups";

/** Whoever has an even chance wins the first of them, and the hopeless none. */
const RUNS = 12;
/** A row of `VQMail`. */
const LEFT_MAIL = 3007;

export interface DuelPlan {
  opponent: Player;
  /** It counts from its first blow on: one that is left this server fights to its end. */
  counts?: boolean;
  /** Pays, and sends the mode's closing record. */
  settle(isWin: boolean): void;
}

export type DuelMode = (player: Player, request: JoinNewSceneC2GS) => DuelPlan;

const modesOf = transientState((_: GameServer) => ({
  byTask: new Map<enumTaskType, DuelMode>(),
  unclaimed: undefined as DuelMode | undefined,
}));

interface Awaited {
  lineup: Lineup;
  settle: DuelPlan["settle"];
  /** Of one that counts. */
  duel?: { seed: number; rival: string; begunAt: number };
}

const awaitedOf = transientState((_: Player) => new Map<ReportedFight, Awaited>());

/** Enters a mode of duels. `mode` checks the request, refuses or not, and names the opponent. */
export function onJoinScene(server: GameServer, taskType: enumTaskType, mode: DuelMode): void {
  const { byTask } = modesOf(server);
  if (byTask.has(taskType)) throw new Error(`two features hold ${enumTaskType[taskType]}`);
  byTask.set(taskType, mode);
}

/** Stands in for every kind of duel that no feature has entered. */
export function onUnclaimedScene(server: GameServer, mode: DuelMode): void {
  modesOf(server).unclaimed = mode;
}

/**
 * The next `NewFightEndC2GS` about such a fight goes to `settle`. An earlier one that is still open is
 * forgotten. Gives the call that tells whether this one is: a chance that it is fought for is no longer free.
 */
export function expectReport(
  player: Player,
  fight: ReportedFight,
  lineup: Lineup,
  settle: DuelPlan["settle"],
): () => boolean {
  const report = { lineup, settle };
  awaitedOf(player).set(fight, report);
  return () => awaitedOf(player).get(fight) === report;
}

/** A duel that counts is being fought on his phone, with the line or without. */
export const isDueling = (player: Player): boolean =>
  awaitedOf(player).get(ReportedFight.Duel)?.duel !== undefined;

/** The phone that has fought it tells no more. */
function endDuel(player: Player): void {
  const awaited = awaitedOf(player);
  const { duel, lineup, settle } = awaited.get(ReportedFight.Duel) ?? {};
  if (!duel || !lineup) return;
  awaited.delete(ReportedFight.Duel);
  if (hasFoughtNone(player, duel.begunAt)) return;
  const { isWin } = computeFight(lineup, duel.seed);
  settle?.(isWin);
  if (isBlessed(player, lineup)) spendBlessing(player);
  sendMail(player, LEFT_MAIL, { values: [duel.rival, isWin ? "赢了" : "输了"] });
}

/** Luck and the player's own taps may do what these runs do not, so the foes begin them half beaten. */
function canBeWon(fight: Lineup): boolean {
  const red = fight.red.map((unit) => ({ ...unit, health: WHOLE / 2 }));
  for (let seed = 1; seed <= RUNS; seed++)
    if (computeFight({ ...fight, red }, seed).isWin) return true;
  return false;
}

/** For a fight that a client computes. */
export const asOpponent = (player: Player): OtherDataGS2C =>
  new OtherDataGS2C().copydata(opponentOf(player));

/**
 * The same to be written down at once: what it holds is his record's own. That has no formation, so his hero
 * stands among the pets.
 */
export function opponentOf({ seen }: Player): OtherDataGS2C {
  const shape = new OtherDataGS2C();
  const fields = Object.entries(seen).filter(([name]) => name in shape);
  const other = Object.assign(shape, Object.fromEntries(fields));
  const formation = formationOf(seen.formationData);
  const idx = formation?.idx[formation.deputyId.indexOf(HERO_ID)];
  if (!idx) return other;
  const hero = Object.assign(new DeputyPos(), { idx, deputy: DeputyGS2C.with({ id: HERO_ID }) });
  const deputyPosArr = [...other.deputyData.deputyPosArr, hero];
  return Object.assign(other, { deputyData: { ...other.deputyData, deputyPosArr } });
}

export function reportedFights(server: GameServer): void {
  server.onWake((player) => {
    if (!player.keepsPage) endDuel(player);
  });
  server.onEnter((player) => {
    const awaited = awaitedOf(player);
    for (const [fight, { duel }] of awaited) if (!duel) awaited.delete(fight);
  });
  onAway(server, endDuel);

  server.onRecord(JoinNewSceneC2GS, (player, request) => {
    const { taskType, taskTypeId } = request;
    if (!(taskType in enumTaskType)) refuse(Refused.BadRequest);
    const { byTask, unclaimed } = modesOf(server);
    const mode = byTask.get(taskType) ?? unclaimed ?? refuse(Refused.NotOpen);
    const plan = mode(player, request);
    const lineup = againstPlayer(player, plan.opponent);
    expectReport(player, ReportedFight.Duel, lineup, (isWin) => plan.settle(isWin));
    if (plan.counts) {
      const seed = server.chance.int(1, 2 ** 31 - 1);
      const { nickname: rival } = plan.opponent.data;
      awaitedOf(player).get(ReportedFight.Duel)!.duel = { seed, rival, begunAt: server.now };
      player.push(eCmdType.duelSeed, { numbers: [seed] });
    }
    const userList = [new OtherDataGS2C().copydata(player.data), asOpponent(plan.opponent)];
    player.send(JoinNewSceneGS2C.with({ taskType, taskTypeId, userList, batch: 1, max_batch: 1 }));
  });

  server.onRecord(NewFightEndC2GS, (player, { isWin, fight }) => {
    const awaited = awaitedOf(player);
    if (fight === ReportedFight.NoDuel) return void awaited.delete(ReportedFight.Duel);
    const { lineup, settle } = awaited.get(fight) ?? refuse(Refused.Outdated);
    awaited.delete(fight);
    settle(isWin && canBeWon(lineup));
    if (isBlessed(player, lineup)) spendBlessing(player);
  });
}
