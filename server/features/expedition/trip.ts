/*
 * Holds each player's expedition state and lays and sends his board. Commands fetch the board
 * through boardFor, which checks access, while server events use tripOf directly.
 */
import { eCmdType, toJson } from "../../../client/message/commands";
import { FunctionOpenType } from "../../../client/message/enums";
import { Anabasis } from "../../../client/message/vq/playModeData";
import { ExpdMapTbl, ExpdSettingTbl as Settings } from "../../../client/src/tbl";
import { wrap } from "../../../engine/core";
import { newLuck } from "../../luck";
import type { Player } from "../../Player";
import { drawByPairs, requireFunction } from "../../players";
import { playerState } from "../../state";

/** `week` is the number of the week whose map he plays. */
export const tripOf = playerState("expedition", ({ server, id }) => ({
  board: Object.assign(new Anabasis(), {
    diceNum: Settings.dicefirstnumber ?? 0,
    diceNumTime: server.now,
  }),
  week: 0,
  chance: newLuck(server, id),
}));

export function boardFor(player: Player): Anabasis {
  requireFunction(player, FunctionOpenType.Expedition, player.server.now);
  return tripOf(player).board;
}

export function sendBoard(player: Player): void {
  player.push(eCmdType.expeditionData, { texts: [toJson(tripOf(player).board)] });
}

export function mapOf(player: Player): ExpdMapTbl {
  const maps = ExpdMapTbl.getAllCfg();
  // The week number keeps growing; wrap brings it back into the list, so the first map follows the
  // last.
  return maps[wrap(tripOf(player).week, maps.length)];
}

/** The squares that a map leaves open are drawn anew for each lap. */
export function layBoard(player: Player): void {
  const { board, chance } = tripOf(player);
  const { id, maplattice, eventprobability } = mapOf(player);
  board.map = id;
  // A 0 in the map is an open square: [3, 0] keeps the 3 and draws the second. Sending the result
  // is left to the caller.
  board.lattice = maplattice.map((square) => square || drawByPairs(chance, eventprobability));
}
