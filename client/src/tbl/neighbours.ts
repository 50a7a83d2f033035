import type { UserDataGS2C } from "../../message/game/UserDataGS2C";
import { game } from "../game";

/**
 * What lookups ask of the managers above them. On the server, and before a feature is loaded,
 * nobody answers. A manager that enters itself in `game` is checked against its line here.
 */
interface Neighbours {
  DataCenter?: {
    ins: { selfVo: UserDataGS2C; chkCompleteTaskId(id: number): boolean };
  };
  GameSocketManager?: { selectServerID: number };
  TaskMainCtrl?: { getMax(task: UserDataGS2C["newTask"]): readonly number[] };
  VQTaskMainCtrl?: { from: number };
  VQLevelLayerCtr?: {
    ins: { getInfoByLand(landId: number): { layer: number } | null | undefined };
  };
  VQGuildMgr?: { ins: { inGuild: boolean } };
  VQFunctionOpenMgr?: { ins: { isOpen(id: number, showHint: boolean): boolean } };
  VQActivityManager?: {
    ins: { getHall(pos: number): { getNodeByClientKey(key: string): unknown } | null | undefined };
  };
  VqMouldGuildMgr?: { ins: { getStepIndex(guideType: number): number } };
}

export const neighbours: Neighbours = game;

/** The record of the player at this client. */
export function ownRecord(): UserDataGS2C | undefined {
  return neighbours.DataCenter?.ins.selfVo;
}

/** Without a word to the player. No function is always open. */
export function isFunctionOpen(id: number | null): boolean {
  return !id || (neighbours.VQFunctionOpenMgr?.ins.isOpen(id, false) ?? false);
}
