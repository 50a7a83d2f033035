/*
 * Keeps the scene's objects in a table by id, beside smaller indexes that adding fills. Adding
 * takes an object from the pool or makes one, enters it in the table and places it, and only then
 * lets it build its components, which find their owner through that table. A pass of `update`
 * passes on a changed time scale, updates the objects and runs the script last. Removing deletes
 * the table entry first, then clears and pools the object.
 */
import { Point, type PointLike } from "../../../../../engine";
import { game } from "../../../game";
import { single } from "../../../single";
import { WorldObjectTypeEm } from "../FakeWorldDefines";
import { FakeWorldResMgr } from "../mgr/FakeWorldResMgr";
import { world, worldMgr } from "../scope";
import { WorldScript } from "../script/WorldScript";
import { WorldObject } from "./WorldObject";
import type { WorldObjectData } from "./WorldObjectData";

/** Owns every object of the scene. An id is never given twice, so an old one finds nothing. */
export class WorldObjectMgr extends WorldScript {
  static get ins(): WorldObjectMgr {
    return single(WorldObjectMgr);
  }

  readonly hasSkinObjs = new Set<WorldObject>();
  readonly blockObjs = new Set<WorldObject>();
  /** Where the next loot falls; (0, 0) is nowhere. */
  readonly lastBattlePos = new Point();
  /** The ways down from a floor of the labyrinth. */
  readonly rogueExitPorts: number[] = [];

  /** In the order of their ids. */
  private readonly table = new Map<number, WorldObject>();
  private readonly byOid = new Map<number, WorldObject>();
  private readonly pool: WorldObject[] = [];
  /** The player's own comes first. */
  private readonly heroIds: number[] = [];
  /**
   * Raised before use, so the first id is 1 and 0 stays free for pooled objects. Add two objects
   * and remove the first: the next add reuses that instance under id 3.
   */
  private lastId = 0;
  private isTimeScaleDirty = false;

  get worldObjects(): Iterable<WorldObject> {
    return this.table.values();
  }

  /** It moves with the hero. */
  get heroPos(): Point {
    return this.getFirstHeroObj()?.pos ?? new Point();
  }

  update(dt: number, visibleAreaChanged: boolean): void {
    // A Map's walk skips entries deleted before their turn and reaches those added meanwhile, so
    // an object spawned during the pass is still updated in it.
    for (const object of this.table.values()) {
      if (visibleAreaChanged) this.updateSkinObjVis(object);
      if (this.isTimeScaleDirty) object.setTimeScale(worldMgr().timeScale);
      object.update(dt);
    }
    this.updateScript(dt);
    this.isTimeScaleDirty = false;
  }

  /** The objects hear of it in the next pass. */
  markTimeScaleDirty(): void {
    this.isTimeScaleDirty = true;
  }

  addOneObject(
    info: WorldObjectData,
    x: number,
    y: number,
    mapIndex: number,
    init = true,
  ): WorldObject {
    const id = ++this.lastId;
    const object = this.pool.pop() ?? new WorldObject();
    this.table.set(id, object);
    object.mapIndex = mapIndex;
    object.timeScale = worldMgr().timeScale;
    // The place must be set before `init`, because a component may read it there, as `AreaComp`
    // does for its cells.
    object.setPos(x, y);
    object.init(id, info, init);
    if (info.skin) FakeWorldResMgr.addPreloadResPath(info.skin.path);
    this.file(object);
    this.updateSkinObjVis(object);
    return object;
  }

  removeOneObject(object: WorldObject | null | undefined): void {
    // A pooled object has id 0, which the table never holds, so a second removal stops here
    // instead of pooling it twice.
    if (!object || this.table.get(object.id) !== object) return;
    this.hasSkinObjs.delete(object);
    this.blockObjs.delete(object);
    this.table.delete(object.id);
    // A later object with the same oid takes over the entry, which must then survive this removal.
    if (object.oid !== undefined && this.byOid.get(object.oid) === object)
      this.byOid.delete(object.oid);
    object.clear();
    this.pool.push(object);
  }

  removeOneObjectById(id: number): void {
    this.removeOneObject(this.table.get(id));
  }

  /** The heroes stay, and their dogs with them. */
  removeObjectsByMapIndex(mapIndex: number): void {
    const staying = this.heroIds.flatMap((id) => [id, this.table.get(id)?.petObjId]);
    // Ids are collected before anything is removed; if clearing one object removes another, the
    // latter's id simply finds nothing.
    const leaving = [...this.table]
      .filter(([id, object]) => object.mapIndex === mapIndex && !staying.includes(id))
      .map(([id]) => id);
    this.forgetRoom(mapIndex);
    for (const id of leaving) this.removeOneObjectById(id);
  }

  getOneObjectById(id: number): WorldObject | undefined {
    return this.table.get(id);
  }

  getWorldObjectByOid(oid: number): WorldObject | undefined {
    return this.byOid.get(oid);
  }

  getFirstHeroObj(): WorldObject | undefined {
    return this.table.get(this.heroIds[0]);
  }

  getHeroObjs(): WorldObject[] {
    // Removing a hero leaves his id in `heroIds`, so ids without an object are dropped here.
    return this.heroIds.flatMap((id) => this.table.get(id) ?? []);
  }

  getFirstHeroObjPos(): PointLike {
    const hero = world().isWorldLoaded ? this.getFirstHeroObj() : undefined;
    return { x: hero?.x ?? 0, y: hero?.y ?? 0 };
  }

  pushSkinObj(object: WorldObject): void {
    if (object.data.skin) this.hasSkinObjs.add(object);
  }

  /** What stands far from the view is neither shown nor updated, and its skin is not made. */
  updateSkinObjVis(object: WorldObject): void {
    const { skin, updateFroce } = object.data;
    // These keep `isUpdate` as it is, true from the start, so they are updated even far from the
    // view.
    if (!skin || skin.hide) return;
    const isOn =
      skin.type === WorldObjectTypeEm.Hero ||
      skin.type === WorldObjectTypeEm.GouZi ||
      !!updateFroce ||
      world().visibleCheckAreaRect.contains(object.x, object.y);
    object.isUpdate = isOn;
    object.visible = isOn;
  }

  /** Notes an object's id under its room. */
  setOneRogueData(
    object: WorldObject,
    table: Record<number, number[] | undefined>,
    mapIndex: number,
  ): void {
    (table[mapIndex] ??= []).push(object.id);
  }

  clear(): void {
    this.clearScript();
    // `lastId` is not reset, so ids kept from before still find nothing afterwards.
    for (const object of this.table.values()) this.removeOneObject(object);
    this.heroIds.length = 0;
    this.rogueExitPorts.length = 0;
    this.lastBattlePos.setTo(0, 0);
  }

  private file(object: WorldObject): void {
    const { skin, rogueBlock, roguePort } = object.data;
    if (object.oid !== undefined) this.byOid.set(object.oid, object);
    if (skin?.type === WorldObjectTypeEm.Hero) this.heroIds.push(object.id);
    if (rogueBlock) this.blockObjs.add(object);
    if (roguePort) this.rogueExitPorts.push(object.id);
  }
}

declare module "../../../game" {
  interface Game {
    WorldObjectMgr: typeof WorldObjectMgr;
  }
}
game.WorldObjectMgr = WorldObjectMgr;
