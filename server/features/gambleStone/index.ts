import type { GameServer } from "../../GameServer";
import { auction } from "./auction";
import { appraisal } from "./appraisal";
import { hall } from "./hall";
import { pavilion } from "./pavilion";

/** Raw stones: live in the hall on some days of the week, under the hammer on the others. */
export function gambleStone(server: GameServer): void {
  hall(server);
  auction(server);
  pavilion(server);
  appraisal(server);
}
