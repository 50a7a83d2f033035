import { ExploreRoomType } from "../../../../message/enums";
import { single } from "../../../single";
import { VQExploreRoomTbl, VQMiniGameConnectTbl, VQMiniGameMosaicTbl } from "../../../tbl";
import type { RecordOf } from "./records";

export type MiniGame = RecordOf<"miniGamePipeCmd">;

const [BOX, DOOR] = [1, 3];

/** Those behind the player. A point that is played again, after a defeat or a refusal, does without. */
class Played extends Set<string> {}

const keyOf = ({ type, param }: MiniGame): string => `${type} ${param}`;

export function noteMiniGame(played: MiniGame): void {
  single(Played).add(keyOf(played));
}

const unlessPlayed = (found: MiniGame): MiniGame | undefined =>
  single(Played).has(keyOf(found)) ? undefined : found;

/** What is found at some points lies in a box that wants an antique. */
export function boxAt(eventId: number | undefined): MiniGame | undefined {
  const row = VQMiniGameConnectTbl.getAllCfg().find(({ floorNum }) => floorNum === eventId);
  return row && unlessPlayed({ type: BOX, param: row.id });
}

/** The first treasure room stands open; the next ones have a locked door each. */
export function doorOf(room: VQExploreRoomTbl): MiniGame | undefined {
  const treasureRooms = VQExploreRoomTbl.rows.filter(
    ({ exploreRoomType }) => exploreRoomType === ExploreRoomType.Treasure,
  );
  const row = VQMiniGameMosaicTbl.getCfg(treasureRooms.findIndex(({ id }) => id === room.id));
  return row && unlessPlayed({ type: DOOR, param: row.id });
}
