import { recalculate } from "../../client/src/module/VQProp/growthLines";
import type { GameServer } from "../GameServer";
import type { Player } from "../Player";
import { transientState } from "../state";
import { sync } from "./sync";

type PowerHook = (player: Player) => boolean;

const hooksOf = transientState((_: GameServer) => [] as PowerHook[]);

/**
 * For attributes that are a share of others: once those stand, `write` sets its growth line, and
 * tells whether that has changed.
 */
export function onPower(server: GameServer, write: PowerHook): void {
  hooksOf(server).push(write);
}

/** Works out attributes and power anew, after anything that they rest on, and sends them. */
export function refreshPower(player: Player): void {
  recalculate(player.data);
  const changes = hooksOf(player.server).filter((write) => write(player));
  if (changes.length > 0) recalculate(player.data);
  sync(player, "propArr", "propFight1", "propFight", "deputyData", "combatPower");
}
