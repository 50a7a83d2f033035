import { GameSocketManager } from "../../../loginmodule/manager/GameSocketManager";
import { shortName } from "../../single";
import type { DataCenter } from "./DataCenter";

/** `DataCenter.ins`. It stands below the subjects, so that their static members can reach it. */
export let DC: DataCenter;
/** `GameSocketManager.ins`. */
export let GSMIns: GameSocketManager;

export function bindShortNames(centre: typeof DataCenter): void {
  shortName(centre, (instance) => (DC = instance));
  shortName(GameSocketManager, (instance) => (GSMIns = instance));
}
