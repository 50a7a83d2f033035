import { type DisplayNode, type PointLike, Rectangle, resources } from "../../../../../engine";
import { single } from "../../../single";
import { VQRoomTbl } from "../../../tbl";
import { Utils } from "../../../utils/Utils";
import type { Camera } from "../../combat/core/camera";
import type { Light, LightSprite } from "../../combat/core/light-sprite";
import { FakeWorldGridWH, TileMapTexAreaTypeEm } from "../FakeWorldDefines";
import { FakeWorldResMgr } from "../mgr/FakeWorldResMgr";
import { objects, tricks } from "../scope";
import { Abandoned } from "../script/Waits";
import { cellOfPos, posOfCell } from "./grid";
import { lineIntersect } from "./lines";
import {
  areasOf,
  type DrawnTile,
  readMap,
  type RoomMap,
  type TileAreas,
  tileSetPaths,
} from "./readMap";
import {
  MAP_FOLDER,
  type TiledMap,
  type TiledObject,
  type TiledTile,
  type TiledTileSet,
} from "./tiledMap";
import { type PlacedTile, placeTile, TileField } from "./TileField";
import { TileStock } from "./TileStock";

/** The drawn rectangle moves in steps of this length, and so only a few times a second. */
const VIEW_STEP = 128;
/** A lamp further outside the drawn rectangle burns too low to be seen in it. */
const LIGHT_REACH = 120;
const SEE_THROUGH_ALPHA = 0.4;

/** A room in the world's grid. */
export interface PlacedRoom {
  roomId: number;
  /** What its objects carry as `mapIndex`. */
  index: number;
  /** Where the room after it stands in the world's list. */
  nextIndex: number;
  /** Its first cell. */
  startTX: number;
  startTY: number;
  /** Its size in cells. */
  xGNum: number;
  yGNum: number;
  data: TiledMap;
  /** Its own copies of the map's world objects. */
  objects: TiledObject[];
}

interface Room extends PlacedRoom {
  map: RoomMap;
  tiles: PlacedTile[];
  lights: Light[];
}

/** A map file stays away, or is none. */
export class MapLoadError extends Error {}

/** The maps of the current mode: it loads them, joins their rooms in one grid and draws what is in view. */
export class VQMapMgr {
  static get ins(): VQMapMgr {
    return single(VQMapMgr);
  }

  /** Around all rooms. */
  readonly mapRect = new Rectangle();
  /** `isSetTo` tells that it has changed in this frame. */
  readonly lastDrawMapCheckRect = Object.assign(new Rectangle(), { isSetTo: false });

  /** Another one since the rooms were cleared last: so a load tells that it has been overtaken. */
  private _roomMapJsons = new Map<number, string>();
  private readonly maps = new Map<string, RoomMap>();
  /** The files in the loader's memory. */
  private _loadJsonPaths: string[] = [];
  /** The oldest first. */
  private readonly rooms: Room[] = [];
  private _nextRoomIndex = 0;
  private readonly field = new TileField();
  private readonly stock = new TileStock();
  private isDrawn = false;
  private _lightSp: LightSprite | undefined = undefined;
  private lightsInView: Light[] = [];
  private readonly _someAlwaysLights: Light[] = [];
  /** The shapes behind which figures show through, of the tiles in view. */
  private readonly _tempAreaPoints: { bounds: Rectangle; points: number[] }[] = [];

  get curRoomNum(): number {
    return this.rooms.length;
  }

  get nextRoomIndex(): number {
    return this._nextRoomIndex;
  }

  get placedRooms(): readonly PlacedRoom[] {
    return this.rooms;
  }

  /** Fails with `Abandoned` when another mode is entered meanwhile, or with a `MapLoadError`. */
  async loadAllMapResource(ids: readonly number[], lightSp: LightSprite): Promise<void> {
    const files = ids.map((id): [number, string] => {
      const row = VQRoomTbl.getCfg(id);
      if (!row) throw new Error(`There is no room ${id}`);
      return [id, `rooms/${row.file}`];
    });
    await this.loadMapFiles(files, lightSp);
  }

  /** The same for maps that are in no table: each is a path in the map folder, under the id to add it by. */
  async loadMapFiles(files: readonly [number, string][], lightSp: LightSprite): Promise<void> {
    this.clear();
    const own = this._roomMapJsons;
    this._lightSp = lightSp;
    for (const light of this._someAlwaysLights.splice(0)) light.destroyed = true;
    for (const [id, file] of files) own.set(id, `${MAP_FOLDER}/${file}`);
    const paths = [...new Set(own.values())];

    const maps = await this.loadJsons<TiledMap>(paths);
    const setPaths = [...new Set([...maps].flatMap(([path, map]) => tileSetPaths(path, map)))];
    const sets = await this.loadJsons<TiledTileSet>(setPaths);
    if (own !== this._roomMapJsons) throw new Abandoned();
    for (const [path, map] of maps) {
      const ownSets = tileSetPaths(path, map).flatMap((setPath) => sets.get(setPath) ?? []);
      this.maps.set(path, readMap(map, ownSets));
    }

    const needed = [...paths, ...setPaths];
    for (const path of this._loadJsonPaths) if (!needed.includes(path)) resources.release(path);
    this._loadJsonPaths = needed;
  }

  /**
   * Its way in lies right above the way out of the room before. Its last row holds only the sides of
   * its ground, which hang over the first row of that room.
   */
  addOneRoom(roomId: number): PlacedRoom {
    const map = this.mapOf(roomId);
    if (!map) throw new Error(`The map of room ${roomId} has not been loaded`);
    const { width, height } = map.data;
    const before = this.rooms.at(-1);
    const index = this._nextRoomIndex++;
    const room: Room = {
      roomId,
      index,
      nextIndex: index + 1,
      startTX: before ? before.startTX + doorOf(before.map.road[0]) - doorOf(map.road.at(-2)) : 0,
      startTY: before ? before.startTY - height + 1 : 0,
      xGNum: width,
      yGNum: height,
      data: map.data,
      objects: map.objects.map((object) => ({ ...object, mapIndex: index })),
      map,
      tiles: [],
      lights: [],
    };
    this.rooms.push(room);
    map.cells.forEach((tiles = [], at) => {
      const cell = { x: room.startTX + (at % width), y: room.startTY + Math.floor(at / width) };
      for (const tile of tiles) room.tiles.push(placeTile(tile, cell, posOfCell(cell.x, cell.y)));
    });
    room.lights = map.lights.flatMap((light) => this.addLight(index, light) ?? []);
    this.roomsChanged();
    return room;
  }

  /** Takes the oldest room away, and tells it. */
  removeOneRoom(): PlacedRoom | undefined {
    const room = this.rooms.shift();
    for (const light of room?.lights ?? []) light.destroyed = true;
    this.roomsChanged();
    return room;
  }

  /** A light that is drawn wherever it is, until the next maps are loaded. */
  addAlwaysLight(light: Light): void {
    this._someAlwaysLights.push(light);
  }

  layOnGround(pictures: DisplayNode): void {
    this.field.layOnGround(pictures);
  }

  update(_dt: number, camera: Camera, layer: DisplayNode): void {
    if (this.field.parent !== layer) layer.addChildAt(this.field, 0);
    const halfWidth = camera.viewportWidth / camera.scale / 2;
    const halfHeight = camera.viewportHeight / camera.scale / 2;
    const [left, width] = stepsAbout(camera.x, halfWidth);
    const [top, height] = stepsAbout(camera.y, halfHeight);
    const rect = this.lastDrawMapCheckRect;
    const isSame =
      rect.x === left && rect.y === top && rect.width === width && rect.height === height;
    if (!isSame || !this.isDrawn) {
      rect.setTo(left, top, width, height).isSetTo = true;
      this.draw();
    }
    this.stock.loadRes();
    this.updateSomething();
  }

  /** The next frame draws anew, though the view has not moved. */
  invalidate(): void {
    this.isDrawn = false;
  }

  getTileGridXYByPos(x: number, y: number): PointLike {
    return cellOfPos(x, y);
  }

  getPosByTileGridXY(tx: number, ty: number): PointLike {
    return posOfCell(tx, ty);
  }

  /** From the units of a room's map objects to the world. */
  getPosByObjectXY(mapIndex: number, x: number, y: number): PointLike {
    const { startTX = 0, startTY = 0 } = this.getRoomBaseDataByMapIndex(mapIndex) ?? {};
    return posOfCell(startTX + x / FakeWorldGridWH.h, startTY + y / FakeWorldGridWH.h);
  }

  getRoomBaseDataByMapIndex(mapIndex: number): PlacedRoom | undefined {
    return this.rooms.find(({ index }) => index === mapIndex);
  }

  getRoomDataByRoomId(roomId: number): PlacedRoom | undefined {
    return this.rooms.find((room) => room.roomId === roomId);
  }

  getRoomInfoByGridXY(x: number, y: number): PlacedRoom | undefined {
    return this.roomAt(x, y);
  }

  /** One can stand where `gridType` is not 0. Nothing outside the rooms. */
  getGridDataByTPos(tx: number, ty: number): { gridType: number; mapIndex: number } | undefined {
    const [x, y] = [Math.floor(tx), Math.floor(ty)];
    const room = this.roomAt(x, y);
    if (!room) return undefined;
    const gridType = room.map.road[y - room.startTY]?.[x - room.startTX] ?? 0;
    return { gridType, mapIndex: room.index };
  }

  getGridDrawInfo(x: number, y: number): readonly DrawnTile[] | undefined {
    const room = this.roomAt(x, y);
    return room?.map.cells[x - room.startTX + (y - room.startTY) * room.xGNum];
  }

  /** A drawn tile, as a bush or a pillar, stands before this place. Whoever stops there is half seen. */
  isBehindTile({ x, y }: PointLike): boolean {
    return this._tempAreaPoints.some(
      ({ bounds, points }) => bounds.contains(x, y) && Utils.checkPointInPolygon(x, y, points),
    );
  }

  /** The same anywhere in the rooms, also out of view. */
  isHidden({ x, y }: PointLike): boolean {
    const hides = (tile: PlacedTile) => {
      const { w, h } = tile.texture;
      // There are hundreds of tiles, and few are near.
      if (x < tile.x || x > tile.x + w || y < tile.y || y > tile.y + h) return false;
      const shape = alphaShapeOf(tile);
      return !!shape && Utils.checkPointInPolygon(x, y, shape);
    };
    return this.rooms.some(({ tiles }) => tiles.some(hides));
  }

  /** The outline of each room's ground in the world, closed by its first point. */
  getWholeMapArea(): number[][] {
    return this.rooms.map(({ index, map: { area = [] } }) => {
      const points: number[] = [];
      for (let at = 0; at < area.length; at += 2) {
        const { x, y } = this.getPosByObjectXY(index, area[at], area[at + 1]);
        points.push(x, y);
      }
      return [...points, ...points.slice(0, 2)];
    });
  }

  getAreaInfos(tileId: number, tiles?: readonly TiledTile[]): TileAreas | undefined {
    return areasOf(tileId, tiles);
  }

  /** The index of the end of the first edge that the segment meets, or -1. */
  linePolygon(a1: PointLike, a2: PointLike, b: readonly PointLike[]): number {
    const at = b.findIndex((point, i) => this.lineLine(a1, a2, point, b[(i + 1) % b.length]));
    return at < 0 ? -1 : (at + 1) % b.length;
  }

  lineLine(a1: PointLike, a2: PointLike, b1: PointLike, b2: PointLike): boolean {
    const crossing = lineIntersect(a1.x, a1.y, a2.x, a2.y, b1.x, b1.y, b2.x, b2.y);
    return !!crossing && crossing.seg1 && crossing.seg2;
  }

  clear(): void {
    while (this.rooms.length > 0) this.removeOneRoom();
    this._roomMapJsons = new Map();
    this.maps.clear();
    this.field.clear();
    this.lightsInView = [];
    this._nextRoomIndex = 0;
    this.lastDrawMapCheckRect.setTo(0, 0, 0, 0);
  }

  private mapOf(roomId: number): RoomMap | undefined {
    return this.maps.get(this._roomMapJsons.get(roomId) ?? "");
  }

  /** Where two rooms share a row, its cells are the older one's. */
  private roomAt(x: number, y: number): Room | undefined {
    return this.rooms.find(
      ({ startTX, startTY, xGNum, yGNum }) =>
        x >= startTX && x < startTX + xGNum && y >= startTY && y < startTY + yGNum,
    );
  }

  private async loadJsons<Json>(paths: string[]): Promise<Map<string, Json>> {
    this._loadJsonPaths = [...new Set([...this._loadJsonPaths, ...paths])];
    const { promise, reject } = FakeWorldResMgr.loadLotFiles(paths);
    tricks().refreshWait.push(reject);
    await promise;
    return new Map(
      paths.map((path) => {
        const json = resources.get<Json>(path);
        if (!json) throw new MapLoadError(`${path} cannot be loaded`);
        return [path, json];
      }),
    );
  }

  private addLight(mapIndex: number, object: TiledObject): Light | undefined {
    const number = (name: string) => Utils.getMapObjPropNum(object, name);
    const url = Utils.getMapObjPropStr(object, "url");
    if (!url) return undefined;
    return this._lightSp?.addLight(url, {
      ...this.getPosByObjectXY(mapIndex, object.x, object.y),
      alpha: number("alpha"),
      rotation: number("rotation"),
      scaleX: number("scaleX"),
      scaleY: number("scaleY"),
      speed: number("speed"),
    });
  }

  private roomsChanged(): void {
    const corners = this.rooms.flatMap(({ startTX, startTY, xGNum, yGNum }) =>
      [0, xGNum].flatMap((x) => [0, yGNum].map((y) => posOfCell(startTX + x, startTY + y))),
    );
    const [xs, ys] = [corners.map(({ x }) => x), corners.map(({ y }) => y)];
    const [left, top] = [Math.min(...xs), Math.min(...ys)];
    if (corners.length === 0) this.mapRect.setTo(0, 0, 0, 0);
    else this.mapRect.setTo(left, top, Math.max(...xs) - left, Math.max(...ys) - top);
    this.stock.keep(this.rooms.flatMap(({ map }) => map.textures));
    this.invalidate();
  }

  private draw(): void {
    const rect = this.lastDrawMapCheckRect;
    this.isDrawn = true;
    this._tempAreaPoints.length = 0;
    const tiles = this.rooms.map((room) => room.tiles);
    for (const tile of this.field.showWithin(rect, tiles)) this.collectAlphaAreaPoints(tile);
    const lit = new Rectangle(
      rect.x - LIGHT_REACH,
      rect.y - LIGHT_REACH,
      rect.width + 2 * LIGHT_REACH,
      rect.height + 2 * LIGHT_REACH,
    );
    this.lightsInView = this.rooms.flatMap(({ lights }) =>
      lights.filter(({ x, y }) => lit.contains(x, y)),
    );
  }

  private collectAlphaAreaPoints(tile: PlacedTile): void {
    const points = alphaShapeOf(tile);
    if (!points) return;
    const { x, y, texture } = tile;
    this._tempAreaPoints.push({ bounds: new Rectangle(x, y, texture.w, texture.h), points });
  }

  private updateSomething(): void {
    this._lightSp?.beginFrame();
    for (const light of this.lightsInView) this._lightSp?.drawLight(light);
    for (const light of this._someAlwaysLights) this._lightSp?.drawLight(light);
    this.checkSomeWorldObjectInArea();
  }

  private checkSomeWorldObjectInArea(): void {
    for (const object of objects().hasSkinObjs) {
      if (!object.isUpdate || !object.visible || object.data.skin?.opaque) continue;
      const alpha = this.isBehindTile(object) ? SEE_THROUGH_ALPHA : 1;
      if (object.alpha !== alpha) object.setAlpha(alpha);
    }
  }
}

/** Behind which figures show through, in the world. Few tiles have one. */
function alphaShapeOf({ x, y, texture, isMirrored }: PlacedTile): number[] | undefined {
  return texture.areas?.[TileMapTexAreaTypeEm.Alpha]?.map((value, at) =>
    at % 2 ? y + value : x + (isMirrored ? texture.w - value : value),
  );
}

/** The column of a row's one road cell. A map that stands alone has none, and any will do. */
const doorOf = (row: readonly number[] = []): number => Math.max(0, row.indexOf(1));

/** The start and the length of a stretch of whole steps that covers so much on either side. */
function stepsAbout(middle: number, half: number): [start: number, length: number] {
  const steps = Math.ceil(half / VIEW_STEP + 0.75);
  return [(Math.round(middle / VIEW_STEP) - steps) * VIEW_STEP, 2 * steps * VIEW_STEP];
}
