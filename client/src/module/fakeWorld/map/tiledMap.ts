/** The map files as they are stored; maps/README.md tells what their layers and objects mean. */

/** Below the page's root. `rooms`, `slg`, `home` and `tiles` lie in it. */
export const MAP_FOLDER = "map";

export interface TiledProperty {
  name: string;
  type: string;
  value: unknown;
}

export interface TiledPoint {
  x: number;
  y: number;
}

/** Its place counts a cell as `FakeWorldGridWH.h` units along both axes. */
export interface TiledObject extends TiledPoint {
  id: number;
  name: string;
  type: string;
  width: number;
  height: number;
  /** Both from the object's own place. */
  polygon?: TiledPoint[];
  polyline?: TiledPoint[];
  properties?: TiledProperty[];
  /** The room that it has been handed on for. */
  mapIndex: number;
}

export interface TiledLayer {
  name: string;
  type: "tilelayer" | "objectgroup";
  visible: boolean;
  /** Tile numbers, row by row. */
  data?: number[];
  objects?: TiledObject[];
}

export interface TiledTile {
  id: number;
  /** "moving": a skeleton stands behind its image's name. */
  type?: string;
  image: string;
  imagewidth: number;
  imageheight: number;
  objectgroup?: { objects: Pick<TiledObject, "type" | "x" | "y" | "polygon">[] };
}

export interface TiledTileSet {
  tiles: TiledTile[];
}

export interface TiledMap {
  /** In cells. */
  width: number;
  height: number;
  layers: TiledLayer[];
  /** `source` is seen from the map's own folder. */
  tilesets: { firstgid: number; source: string }[];
  properties?: TiledProperty[];
}
