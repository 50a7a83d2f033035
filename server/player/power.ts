import { recalculate } from "../../client/src/module/VQProp/growthLines";
import type { Player } from "../Player";
import { sync } from "./sync";

/** Works out attributes and power anew, after anything that they rest on, and sends them. */
export function refreshPower(player: Player): void {
  recalculate(player.data);
  sync(player, "propArr", "propFight1", "propFight", "deputyData", "combatPower");
}
