/*
 * Gives the sheets of maps, chapters and rooms their accessors, with lookups from a land, an area
 * or a room to the rows that belong to it. Apart from the keyed ones, they filter or search all
 * rows at each call and keep nothing between calls.
 */
import { ProgressRoomType } from "../../message/enums";
import { sheet, table } from "./accessor";
import * as tbl from "./rows/explore";

export class VQBigMapInfoTbl extends table(tbl.VQBigMapInfo, "id") {}

export class VQBigMapNodeInfoTbl extends sheet(tbl.VQBigMapNodeInfo, "id") {
  /**
   * Map 3 with node 2 is the id 302, so node numbers must stay below 100. Use `getCfgById` for an
   * id that is already put together.
   */
  static getCfg(mapId: number, nodeId: number): VQBigMapNodeInfoTbl | undefined {
    return VQBigMapNodeInfoTbl.getCfgById(mapId * 100 + nodeId);
  }

  static getCfgById(id: number): VQBigMapNodeInfoTbl | undefined {
    return VQBigMapNodeInfoTbl.DIC?.get(id);
  }
}

export class VQChapterMapTbl extends table(tbl.VQChapterMap, "id") {
  static getCfgsByLand(land: number | string): VQChapterMapTbl[] {
    // A land may come as text, and the strict comparison needs a number: "1" finds the rows of
    // land 1, and text that is no number finds none.
    return VQChapterMapTbl.rows.filter((row) => row.mainlandId === Number(land));
  }
}

export class VQExploreAFKRoomTbl extends table(tbl.VQExploreAFKRoom, "id") {}

export class VqExplorTriggeredBossTbl extends table(tbl.VQExploreBossList, "id") {}

/** The same sheet by square. */
export const VQExploreBossListTbl = {
  getCfgsByRoomId: (roomId: number): VqExplorTriggeredBossTbl[] =>
    VqExplorTriggeredBossTbl.rows.filter((row) => row.AFKRoom === roomId),
};

export class VQExploreChapterTbl extends table(tbl.VQExploreChapter, "id") {
  static getArrByMainLandId(mainLandId: number | string): VQExploreChapterTbl[] {
    return VQExploreChapterTbl.getAllCfg().filter((row) => row.mainLandId === Number(mainLandId));
  }

  /** The chapter whose square this room is; 0 when there is none. */
  static getChapterIdByAfkId(roomId: number): number {
    // Just the first room of a chapter's group counts as its square. The test for a room above 0
    // keeps room 0 from matching a chapter that has 0 in that cell.
    return (
      VQExploreChapterTbl.rows.find((row) => roomId > 0 && row.afkExploreRoomGroup?.[0] === roomId)
        ?.id ?? 0
    );
  }
}

export class VQExploreChapterBoxTbl extends table(tbl.VQExploreChapterBox, "mainLandId") {
  static readonly getCfgAll = VQExploreChapterBoxTbl.getAllCfg;
}

export class VQExploreChapterCollectTbl extends table(tbl.VQExploreChapterCollect, "id") {}

export class VQExploreEventMainLevelTbl extends table(tbl.VQExploreEventMainLevel, "id") {}

export class VQExploreEventSpecialTbl extends table(tbl.VQExploreEventSpecial, "id") {}

export class VQExploreProgressTbl extends table(tbl.VQExploreProgress, "id") {
  /** An area's rows by kind of room, each kind with a list. */
  static getCfgByArea(areaId: number): Map<ProgressRoomType, VQExploreProgressTbl[]> | undefined {
    const rows = VQExploreProgressTbl.rows.filter((row) => row.aeraId === areaId);
    // An area without rows is undefined, so that it differs from one that merely lacks a kind of
    // room.
    if (rows.length === 0) return undefined;
    const kinds = [ProgressRoomType.Main, ProgressRoomType.Square, ProgressRoomType.Boss];
    // A kind without rows still gets its empty list, so callers can read all three kinds without a
    // check. Rows of any other kind are left out.
    return new Map(kinds.map((kind) => [kind, rows.filter((row) => row.roomType === kind)]));
  }
}

export class VQExploreRoomTbl extends table(tbl.VQExploreRoom, "id") {}

export class VQExploreRoomGroupTbl extends table(tbl.VQExploreRoomGroup, "id") {}

export class VQExploreWorldMapTbl extends table(tbl.VQExploreWorldMap, "id") {
  static readonly getCfgAll = VQExploreWorldMapTbl.getAllCfg;
}

export class VQMapMoveTbl extends table(tbl.VQMapMove, "id") {}

export class VQRoomTbl extends table(tbl.VQRoom, "id") {}
