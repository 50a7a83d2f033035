/*
 * Gives the season of the current week, settling and replacing an outdated one on the way.
 */
import { seasonBegin } from "../../../client/src/module/VQTeamChallenge/rules/season";
import type { GameServer } from "../../GameServer";
import { beginSeason, type Season, storedSeason } from "./season";
import { payByMail } from "./stakes";

/** The season before is settled first. */
export function seasonNow(server: GameServer): Season {
  const season = storedSeason(server);
  if (season.begun === seasonBegin(server.now)) return season;
  // Must come before beginSeason, which wipes the teams and rounds the payment reads.
  if (season.isHeld) payByMail(server, season);
  return beginSeason(server);
}
