/*
 * Loads the map of the dog's home once and turns it into positions in the house: placed tiles,
 * lights, named places and way-points. `load` fetches the map file, then the tile sets that it
 * names, and `place` fills the fields from both. `place` has to set `origin` before anything else,
 * because lights, places and markers are counted from it. All users share the instance that
 * `single` gives, and its lists are empty until `load` has ended; `isFloor` then answers from the
 * road grid.
 */
import { type PointLike, resources } from "../../../../engine";
import { single } from "../../single";
import { cellOfPos, posOfCell } from "../fakeWorld/map/grid";
import { readMap, type RoomMap, tileSetPaths } from "../fakeWorld/map/readMap";
import { type PlacedTile, placeTile } from "../fakeWorld/map/TileField";
import {
  MAP_FOLDER,
  type TiledMap,
  type TiledObject,
  type TiledTileSet,
} from "../fakeWorld/map/tiledMap";
import { FakeWorldGridWH } from "../fakeWorld/FakeWorldDefines";
import type { Pos } from "./VQDogTypes";

const FILE = `${MAP_FOLDER}/home/dogHouse.json`;
const CELL = FakeWorldGridWH.h;
const HALF_CELL = CELL / 2;

/** Where a child of the house stands, and the text that it carries. */
export interface HousePlace extends PointLike {
  data: string;
}

export interface HouseLight extends PointLike {
  url: string;
  alpha: number;
  scale: number;
}

/** The map of the house: its tiles, the places of its things, and the dog's way-points. */
export class HouseMap {
  /** There once `load` has ended. */
  static get ins(): HouseMap {
    return single(HouseMap);
  }

  /** The tiles' own origin in the house. */
  origin: PointLike = { x: 0, y: 0 };
  tiles: PlacedTile[] = [];
  lights: HouseLight[] = [];
  markers: Pos[] = [];
  readonly places = new Map<string, HousePlace>();
  private road: RoomMap["road"] = [];
  private isLoaded = false;

  /** For whoever opens the home: a window whose scene is missing must not open. */
  static async load(): Promise<void> {
    await HouseMap.ins.read();
  }

  /** Whether one can stand there. */
  isFloor(x: number, y: number): boolean {
    // The origin is taken off first, because the road grid is counted in the tiles' own
    // coordinates. Outside the grid the lookup gives undefined, which reads as no floor.
    const cell = cellOfPos(x - this.origin.x, y - this.origin.y);
    return Boolean(this.road[Math.floor(cell.y)]?.[Math.floor(cell.x)]);
  }

  async read(): Promise<void> {
    if (this.isLoaded) return;
    await resources.fetch(FILE);
    const map = resources.get<TiledMap>(FILE);
    if (!map) throw new Error(`${FILE} cannot be loaded`);
    const setPaths = tileSetPaths(FILE, map);
    await resources.fetch(setPaths);
    // A set that did not arrive drops out here, so the shorter list on the next line shows that
    // one is missing.
    const sets = setPaths.flatMap((path) => resources.get<TiledTileSet>(path) ?? []);
    if (sets.length < setPaths.length) throw new Error(`${FILE} lacks its tiles`);
    this.place(readMap(map, sets));
    // Set only at the very end: a load that failed on the way throws before this and can be tried
    // again.
    this.isLoaded = true;
  }

  private place({ data, road, cells, lights }: RoomMap): void {
    const edge = (name: string) =>
      Number(data.properties?.find((property) => property.name === name)?.value ?? 0);
    // A property that the map lacks counts as 0, so without either of them the origin is half a
    // cell above zero.
    this.origin = { x: edge("originX"), y: edge("originY") - HALF_CELL };
    this.road = road;
    this.tiles = cells.flatMap((tiles = [], at) => {
      // Cells are stored row by row: in a map 10 wide, index 23 is column 3 of row 2. An index
      // without tiles falls back to an empty list.
      const cell = { x: at % data.width, y: Math.floor(at / data.width) };
      return tiles.map((tile) => placeTile(tile, cell, posOfCell(cell.x, cell.y)));
    });
    this.lights = lights.map((light) => ({
      ...this.spot(light),
      url: String(valueOf(light, "url")),
      alpha: Number(valueOf(light, "alpha")),
      scale: Number(valueOf(light, "scaleX")),
    }));
    const objects = data.layers.flatMap((layer) => layer.objects ?? []);
    for (const object of objects)
      if (object.type === "furniture" || object.type === "child")
        this.places.set(object.name, {
          ...this.spot(object),
          data: String(valueOf(object, "data") ?? ""),
        });
    const markers = objects.filter(({ type }) => type === "pos");
    const names = markers.map(({ name }) => name);
    // Way-points name each other in the map, and here the names become indexes into `markers`.
    // `names` has the same order as `markers`, so neither may be sorted or filtered alone. A name
    // that no marker bears becomes -1.
    this.markers = markers.map((marker) => ({
      ...this.spot(marker),
      moveArr: listOf(marker, "moveArr").map((name) => names.indexOf(name)),
      idle: Boolean(valueOf(marker, "idle")),
      furniture: Number(valueOf(marker, "furniture") ?? 0),
      playInteractPos: pointOf(listOf(marker, "playInteractPos")),
    }));
  }

  /**
   * Takes a position from the map file to one in the house. Both coordinates are divided by the
   * cell's height, so an object at twice that height on each axis lies at cell 2, 2 before it is
   * projected.
   */
  private spot({ x, y }: PointLike): PointLike {
    const pos = posOfCell(x / CELL, y / CELL);
    return { x: this.origin.x + pos.x, y: this.origin.y + pos.y };
  }
}

const valueOf = ({ properties }: TiledObject, name: string): unknown =>
  properties?.find((property) => property.name === name)?.value;

/**
 * Splitting an empty text gives one empty entry, so the filter is what makes a missing property an
 * empty list.
 */
const listOf = (object: TiledObject, name: string): string[] =>
  String(valueOf(object, name) ?? "")
    .split(",")
    .filter((text) => text !== "");

/**
 * The texts "3" and "4" give the point 3, 4 as it stands, without the origin added; an empty list
 * gives undefined.
 */
const pointOf = ([x, y]: readonly string[]): PointLike | undefined =>
  x === undefined ? undefined : { x: Number(x), y: Number(y) };
