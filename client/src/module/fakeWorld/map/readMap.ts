import { TileMapTexAreaTypeEm } from "../FakeWorldDefines";
import {
  MAP_FOLDER,
  type TiledMap,
  type TiledObject,
  type TiledTile,
  type TiledTileSet,
} from "./tiledMap";

const ROAD_LAYER = "SirThisWay";
const AREA_LAYER = "太君,ここでどうぞ";
const OBJECT_PREFIX = "WorldObject_";
const MIRRORED = 2 ** 31;
const SHAPE_TYPES: Record<string, TileMapTexAreaTypeEm | undefined> = {
  WorldObject_objectVolume: TileMapTexAreaTypeEm.Alpha,
  WorldObject_objectCollision: TileMapTexAreaTypeEm.Block,
};

/** Outlines x0, y0, x1, y1 … in the pixels of a tile's image. */
export type TileAreas = Partial<Record<TileMapTexAreaTypeEm, number[]>>;

export interface TextureInfo {
  url: string;
  w: number;
  h: number;
  isMoving: boolean;
  areas: TileAreas | undefined;
}

export interface DrawnTile {
  /** Among the drawn layers, from the lowest. */
  layer: number;
  texture: TextureInfo;
  isMirrored: boolean;
}

/** What a map file holds, shared by all rooms that are made of it. */
export interface RoomMap {
  data: TiledMap;
  /** By row and column: 1 where one can stand. Empty for a map without a road. */
  road: number[][];
  /** The ground's outline in the units of objects. */
  area: number[] | undefined;
  /** By column + row × width. */
  cells: (DrawnTile[] | undefined)[];
  textures: TextureInfo[];
  lights: TiledObject[];
  objects: TiledObject[];
}

export const tileSetPaths = (path: string, { tilesets }: TiledMap): string[] =>
  tilesets.map(({ source }) => new URL(source, `file:///${path}`).pathname.slice(1));

/** `tileSets` are those that the map names, in its order. */
export function readMap(data: TiledMap, tileSets: readonly TiledTileSet[]): RoomMap {
  const { width, height, layers } = data;
  const textures = new Map<number, TextureInfo | undefined>();
  const textureOf = (gid: number): TextureInfo | undefined => {
    if (!textures.has(gid)) {
      const at = data.tilesets.findLastIndex(({ firstgid }) => firstgid <= gid);
      textures.set(
        gid,
        at < 0 ? undefined : readTile(gid - data.tilesets[at].firstgid, tileSets[at]),
      );
      if (!textures.get(gid)) console.error(`A map has the tile ${gid}, which no tile set holds`);
    }
    return textures.get(gid);
  };

  const cells: RoomMap["cells"] = Array.from({ length: width * height });
  const drawnLayers = layers.filter((one) => one.data && one.visible && one.name !== ROAD_LAYER);
  drawnLayers.forEach(({ data: gids = [] }, layer) =>
    gids.forEach((gid, at) => {
      const texture = gid > 0 && textureOf(gid % MIRRORED);
      if (texture) (cells[at] ??= []).push({ layer, texture, isMirrored: gid >= MIRRORED });
    }),
  );

  const road = layers.find(({ name }) => name === ROAD_LAYER)?.data;
  const outline = layers.find(({ name }) => name === AREA_LAYER)?.objects?.[0];
  const placed = layers.flatMap((layer) => layer.objects ?? []);
  return {
    data,
    road: Array.from({ length: road ? height : 0 }, (_, row) =>
      (road ?? []).slice(row * width, (row + 1) * width).map((gid) => (gid > 0 ? 1 : 0)),
    ),
    area: outline && pointsOf(outline),
    cells,
    textures: [...textures.values()].filter((texture) => texture !== undefined),
    lights: placed.filter(({ type }) => type === "light"),
    objects: placed.filter(({ type }) => type.startsWith(OBJECT_PREFIX)),
  };
}

/** Of several shapes of one type the last counts. */
export function areasOf(tileId: number, tiles?: readonly TiledTile[]): TileAreas | undefined {
  const shapes = tiles?.find(({ id }) => id === tileId)?.objectgroup?.objects;
  if (!shapes) return undefined;
  const areas: TileAreas = {};
  for (const shape of shapes) {
    const type = SHAPE_TYPES[shape.type];
    if (type) areas[type] = pointsOf(shape);
  }
  return areas;
}

function readTile(tileId: number, { tiles }: TiledTileSet): TextureInfo | undefined {
  const tile = tiles.find(({ id }) => id === tileId);
  if (!tile) return undefined;
  const isMoving = tile.type === "moving";
  return {
    url: `${MAP_FOLDER}/tiles/${tile.image}${isMoving ? "" : ".png"}`,
    w: tile.imagewidth,
    h: tile.imageheight,
    isMoving,
    areas: areasOf(tileId, [tile]),
  };
}

const pointsOf = ({ x, y, polygon = [] }: Pick<TiledObject, "x" | "y" | "polygon">): number[] =>
  polygon.flatMap((point) => [x + point.x, y + point.y]);
