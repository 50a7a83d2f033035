/*
 * Joins the parts that make up fighting and re-exports what other features need: lineups, records,
 * and the entrances for fights computed by the server or by the client. Calling fights with a
 * server installs the handlers of all parts.
 */
import type { GameServer } from "../../GameServer";
import { ladders } from "./ladders";
import { practice } from "./practice";
import { fightRecords } from "./records";
import { reportedFights } from "./reportedFights";
import { serverFights } from "./serverFights";

export * from "./lineups";
export { findFightRecord, keepFightRecord } from "./records";
export {
  asOpponent,
  type DuelPlan,
  expectReport,
  isDueling,
  onJoinScene,
  opponentOf,
} from "./reportedFights";
export {
  type FightOutcome,
  type FightPlan,
  type FightRequest,
  onServerFight,
  openFight,
  openServerFight,
} from "./serverFights";

/** The one way in which every mode fights. */
export function fights(server: GameServer): void {
  for (const part of [serverFights, reportedFights, fightRecords, ladders, practice]) part(server);
}
