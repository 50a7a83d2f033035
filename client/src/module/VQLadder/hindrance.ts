import { DC } from "../../manager/DataCenter";
import { WINS_USED_UP } from "./rules";
import type { Level } from "./rungs";
import { VQLevelLayerCtr } from "./VQLevelLayerCtr";

/** What keeps the player from fighting the level now, in words; empty if he may. */
export function hindranceTo({ need_grade }: Pick<Level, "need_grade">): string {
  if (need_grade > DC.getShipGrade()) return `主角达到${need_grade}级可挑战`;
  return VQLevelLayerCtr.ins.winsLeft > 0 ? "" : WINS_USED_UP;
}
