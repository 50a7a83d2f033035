import { DC } from "../../manager/DataCenter";
import { VQAdventureMgr } from "./VQAdventureMgr";

/** The small encounters on the way. */
export class VQAdventureFuncs {
  static play(id: number): void {
    VQAdventureMgr.ins.play(id);
  }
}

/** How many of them wait in the bag. */
export function getAdventureNum(): number {
  return DC.selfVo.bagData.adventureArr.reduce((sum, { num }) => sum + num, 0);
}
