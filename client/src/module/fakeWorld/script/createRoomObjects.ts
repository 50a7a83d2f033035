/*
 * Turns the objects of a placed map into world objects, and adds them to the packages and dances
 * in which they are played. The set-up first reads the room's row, counts the map's stations and
 * derives the points from both. It then reserves packages, adds a door's mini game, and sends each
 * map object through a filter before making it. What the map leaves open is filled from the room's
 * row, partly by how many of a kind came before, so the order of the map's objects matters.
 */
import type { PointLike } from "../../../../../engine";
import { VQExploreChapterTbl, VQExploreRoomGroupTbl, VQMonsterTbl } from "../../../tbl";
import { Utils } from "../../../utils/Utils";
import { keepsakeAt, monsterLevelAt, monsterTitleOf, storyBefore } from "../../VQLevel/rules";
import type { TiledObject } from "../map/tiledMap";
import { type PlacedRoom, VQMapMgr } from "../map/VQMapMgr";
import { FakeWorldObjectInitDataMgr, type RoomInitData } from "../mgr/FakeWorldObjectInitDataMgr";
import { objects } from "../scope";
import type { WorldObjectData } from "../worldObject/WorldObjectData";
import { registerCommands } from "./commands";
import { boxAt, doorOf, type MiniGame } from "./miniGames";
import { readers } from "./readers";
import { propertiesOf } from "./readers/properties";
import { lastStationOf, pointOfStation, pointsOfRoom, type RoomPoint } from "./roomPoints";
import { WorldObjectCreateCount } from "./WorldObjectCreateCount";

const PREFIX = "WorldObject_";
/** A point's story is told when the hero has come up to one of these. */
const MEETINGS = ["monster", "mainLevel"];
/**
 * The kind of object at which a box's mini game may be added.
 */
const FIND = "playActionAndExeAltar";
/** `VQMonster.subType`. */
const ELITE = 2;

/** Makes the objects of a room that has just been placed, and sorts its commands into packages and dances. */
export function createRoomObjects(room: PlacedRoom): void {
  // Must come first, as the objects made below carry command records.
  registerCommands();
  new RoomSetUp(room).run();
}

/** A map has a package for each station; the room has one for each point, which walks several stations. */
class RoomSetUp {
  private readonly mapIndex: number;
  private readonly init: RoomInitData | undefined;
  /**
   * The highest package number on the map, or 0 when no object has one.
   */
  private readonly stations: number;
  /**
   * Counted from 0, while packages count from 1: package 3 belongs to `points[2]`.
   */
  private readonly points: RoomPoint[];
  /**
   * Stories already placed in this room. Several monsters of one point would otherwise each bring
   * the same story.
   */
  private readonly told = new Set<number>();

  constructor(private readonly room: PlacedRoom) {
    this.mapIndex = room.index;
    this.init = FakeWorldObjectInitDataMgr.getRoomInitData(room.index);
    this.stations = Math.max(0, ...room.objects.map((object) => stationOf(object) ?? 0));
    // Stays empty without init data or stations; then each station is its own package.
    this.points = this.init && this.stations > 0 ? pointsOfRoom(this.init.row) : [];
  }

  run(): void {
    const manager = objects();
    // `count` raises these object by object, so they must start from 0 for each room.
    manager._rogueNewBoonCount = manager._rogueTrapCount = manager._rogueMonsterCount = 0;
    // One more than there are points, since numbering starts at 1 and 0 is accepted as a package
    // too: 5 points reserve 6.
    if (this.stations > 0)
      manager.reservePackages(this.mapIndex, (this.points.length || this.stations) + 1);
    const door = this.init && doorOf(this.init.row);
    // Goes into package 1 ahead of the room's own objects, at the place of the first of them.
    if (door) this.addMiniGame(door, 1, this.toWorld(this.room.objects[0]));
    for (const object of this.room.objects) if (this.exists(object)) this.make(object);
    // Comes last, because any object above may still have moved the hero's starting place.
    manager.fixHeroPos(this.mapIndex);
  }

  /**
   * Tests in turn the chapter's opening, the event and the kind of point; an object that names
   * none of them passes.
   */
  private exists(object: TiledObject): boolean {
    const { flag, list, num } = propertiesOf(object);
    if (flag("firstRoom") && !this.opensChapter()) return false;
    const event = num("event");
    // With 2 of 5 points done, only the last three can still call for an event's object.
    const due = this.points.slice(this.init?.pointsDone ?? 0);
    if (event && !due.some(({ eventId }) => eventId === event)) return false;
    const kinds = list("points");
    if (kinds.length === 0) return true;
    const station = stationOf(object) ?? 0;
    const point = this.packageOf(station);
    // A point may walk several stations, each with its own copy of such an object. Only the copy
    // at the point's last station is kept, so it appears once.
    const isLast = station === lastStationOf(point, this.points.length, this.stations);
    return isLast && (this.points[point - 1]?.kinds.some((kind) => kinds.includes(kind)) ?? false);
  }

  /**
   * Places the hero, reads the record, fills it from the row, counts it, and only then makes the
   * object, unless its point is done.
   */
  private make(object: TiledObject): void {
    const manager = objects();
    const { mapIndex } = this;
    const { num, flag } = propertiesOf(object);
    // "WorldObject_monster" becomes "monster", the key into `readers`.
    const kind = object.type.slice(PREFIX.length);
    const place = this.toWorld(object);
    // A polyline's corners are relative to its object: with the object at (100, 50), a corner (10,
    // 0) lies at (110, 50) on the map.
    const path = (object.polyline ?? []).map(({ x, y }) =>
      this.toWorld({ x: object.x + x, y: object.y + y }),
    );
    const station = stationOf(object);
    const packageIndex = station === undefined ? undefined : this.packageOf(station);
    // With `pointsDone` 2, packages 1 and 2 are past and 3 is due. Package 0 and objects without a
    // package are never past.
    const isPast = !!packageIndex && packageIndex <= (this.init?.pointsDone ?? 0);
    // The hero starts at the first room's entrance, or where the points behind him have left him.
    const heroPlace = kind === "start" ? place : isPast && !num("ownerOid") && path.at(-1);
    // Stands before the search for a reader, so a "start" needs none. Each past path overwrites
    // the one before, which leaves the hero at the end of the last in map order. A path with an
    // `ownerOid` is another figure's and does not count.
    if (heroPlace && mapIndex <= manager.curMapIndex)
      manager.getHeroInitPos().setTo(heroPlace.x, heroPlace.y);

    const read = readers[kind];
    if (!read) return;
    const oid = num("Oid") ? Utils.resetOidByMapIndex(mapIndex, num("Oid")) : undefined;
    const comps: WorldObjectData = { oid, mapIndex, initX: object.x, initY: object.y };
    read(object, comps, path);
    // Needs the record that the reader has just written, as it fills only commands that are there.
    this.fillFromTable(comps, packageIndex ?? 0);
    this.count(object, kind);
    // Past objects are still read and counted above, because the row's monsters are chosen by how
    // many came before. Leaving earlier would shift the monsters still to come.
    if (isPast) return;
    comps.needsHeroAlive = flag("won");

    const isTalk = propertiesOf(object).list("points").includes("talk");
    // A meeting's story is added before its object, a talk's story after it.
    if (packageIndex && MEETINGS.includes(kind)) this.addStory(packageIndex, place);
    const made = manager.addOneObject(comps, place.x, place.y, mapIndex);
    // A dance wins over a package. An object with neither a dance, a package nor a loop is made
    // but joins nothing.
    if (num("dance")) manager.addToDance(made, danceOf(object));
    else if (packageIndex !== undefined || num("loop"))
      manager.addToPackage(made, {
        packageIndex: packageIndex ?? num("package"),
        loop: packageIndex === undefined ? num("loop") : 0,
        goLoop: num("goLoop"),
        auto: flag("auto"),
      });
    if (packageIndex && isTalk) this.addStory(packageIndex, place);
    const box = kind === FIND && packageIndex && boxAt(this.points[packageIndex - 1]?.eventId);
    if (box) this.addMiniGame(box, packageIndex, place);
  }

  /** The k-th monster of a room is the k-th of its row; a main level is its point's. */
  private fillFromTable(
    { fakeBattleCmd, mainLevelCmd, itemShowCmd }: WorldObjectData,
    point: number,
  ): void {
    if (!this.init) return;
    // An id set on the map stays; the event's keepsake only fills an empty one.
    if (itemShowCmd) itemShowCmd.id ||= keepsakeAt(this.points[point - 1]?.eventId ?? 0);
    const { monsterSet, goDieSet, teamChapterSet } = this.init.row;
    if (fakeBattleCmd) {
      const made = WorldObjectCreateCount.get("getMonsterData", this.mapIndex);
      // With one made before, this takes `monsterSet[1]`. A row that is too short leaves the map's
      // own monster.
      fakeBattleCmd.monsterId = monsterSet?.[made] ?? fakeBattleCmd.monsterId;
      fakeBattleCmd.goDieBehitCount = goDieSet?.[made] ?? fakeBattleCmd.goDieBehitCount;
      const eventId = this.points[point - 1]?.eventId ?? 0;
      // Looks at the monster chosen just above, so it must follow that choice. Title and level set
      // on the map are kept.
      if (eventId && VQMonsterTbl.getCfg(fakeBattleCmd.monsterId)?.subType === ELITE) {
        fakeBattleCmd.headTopTitle ||= monsterTitleOf(this.init.row.needChapter ?? 0);
        fakeBattleCmd.stepLv ||= monsterLevelAt(eventId);
      }
    }
    if (mainLevelCmd) {
      const made = WorldObjectCreateCount.get("getMainLevelData", this.mapIndex);
      // Unlike the title and the team chapter, these two replace whatever the record held.
      mainLevelCmd.eventId = this.points[point - 1]?.eventId;
      mainLevelCmd.mainLevelId = this.points[point - 1]?.mainLevelId;
      if (Array.isArray(teamChapterSet))
        mainLevelCmd.teamChapterId ||= Number(teamChapterSet[made] ?? 0);
    }
  }

  private count(object: TiledObject, kind: string): void {
    const manager = objects();
    manager.refreshWorldObjectCount(object);
    if (kind === "rogueNewBoon") manager._rogueNewBoonCount++;
    else if (kind === "rogueTrap") manager._rogueTrapCount++;
    else if (kind === "bossWanted") manager._rogueMonsterCount++;
  }

  private addStory(packageIndex: number, { x, y }: PointLike): void {
    const dialogGroupId = storyBefore(this.points[packageIndex - 1]?.eventId ?? 0);
    // An id of 0 means that no story belongs before this event.
    if (!dialogGroupId || this.told.has(dialogGroupId)) return;
    this.told.add(dialogGroupId);
    const story = objects().addOneObject({ storyCmd: { dialogGroupId } }, x, y, this.mapIndex);
    objects().addToPackage(story, { packageIndex });
  }

  /**
   * The game gets the same `needsHeroAlive` mark as map objects flagged `won`.
   */
  private addMiniGame(miniGamePipeCmd: MiniGame, packageIndex: number, { x, y }: PointLike): void {
    const data = { miniGamePipeCmd, needsHeroAlive: true };
    const made = objects().addOneObject(data, x, y, this.mapIndex);
    objects().addToPackage(made, { packageIndex });
  }

  private packageOf(station: number): number {
    const points = this.points.length;
    return points > 0 ? pointOfStation(station, points, this.stations) : station;
  }

  /**
   * True only while no point is done, and only for the first room in the first group that the
   * chapter lists.
   */
  private opensChapter(): boolean {
    if (!this.init || this.init.pointsDone > 0) return false;
    const { id, needChapter } = this.init.row;
    const [group = 0] = VQExploreChapterTbl.getCfg(needChapter ?? 0)?.randomExploreRoomGroup ?? [];
    return VQExploreRoomGroupTbl.getCfg(group)?.roomIds[0] === id;
  }

  private toWorld({ x, y }: PointLike): PointLike {
    const point = VQMapMgr.ins.getPosByObjectXY(this.mapIndex, x, y);
    return { x: point.x, y: point.y };
  }
}

/** None for what belongs to a loop, to a dance, or to no script. A camera shake's "loop" is its own. */
function stationOf(object: TiledObject): number | undefined {
  // A loop above 0 takes an object out of the stations even if it also names a package.
  const isInLoop = object.type !== `${PREFIX}cameraShake` && propertiesOf(object).num("loop") > 0;
  return isInLoop ? undefined : Utils.getMapObjPropNum(object, "package");
}

/**
 * The map's `floor` property becomes the dance's `wave`.
 */
function danceOf(object: TiledObject) {
  const { num, text } = propertiesOf(object);
  const team = { line: num("line"), wave: num("floor") };
  return { index: num("dance"), occasion: text("danceOf"), id: num("danceId"), ...team };
}
