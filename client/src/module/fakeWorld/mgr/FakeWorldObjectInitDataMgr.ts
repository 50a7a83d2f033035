import { single } from "../../../single";
import type { VQExploreRoomTbl } from "../../../tbl";

export interface RoomInitData {
  row: VQExploreRoomTbl;
  /** So many of its points lie behind the player: what stood there is not made. */
  pointsDone: number;
}

class Rooms extends Map<number, RoomInitData> {}

/** The rows from which rooms' objects are set up, by the index that each room has or will get. */
export class FakeWorldObjectInitDataMgr {
  static addOneRoomInitData(mapIndex: number, row: VQExploreRoomTbl, pointsDone = 0): void {
    single(Rooms).set(mapIndex, { row, pointsDone });
  }

  static getRoomInitData(mapIndex: number): RoomInitData | undefined {
    return single(Rooms).get(mapIndex);
  }

  static clear(): void {
    single(Rooms).clear();
  }
}
