import { type DisplayNode, faults, resources, templets } from "../../../../../engine";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { VQExploreRoomTbl, VQRoomTbl } from "../../../tbl";
import { LocalUtil } from "../../../utils/LocalUtil";
import { monsterSkin } from "../worldObject/monsterSkin";
import { climates, landOf } from "./climates";
import { readMap, tileSetPaths } from "./readMap";
import { Scenery } from "./Scenery";
import { MAP_FOLDER, type TiledMap, type TiledTileSet } from "./tiledMap";
import { nodeOf } from "./TileField";

const LAST_ROOM_KEY = "vq_lastRoom";

export function rememberRoom(roomId: number): void {
  LocalUtil.setAnyLocal(LAST_ROOM_KEY, roomId);
}

/** For the login: most players go on where this device has left them, or in a room of the same tiles. */
export function paintLastRoomAhead(): void {
  const roomId = LocalUtil.getAnyLocal(LAST_ROOM_KEY);
  if (typeof roomId === "number") paintAhead(roomId);
}

/** Has a room's pictures painted before the world is built, and holds them until that is done. */
export function paintAhead(roomId: number): void {
  const row = VQRoomTbl.getCfg(roomId);
  if (row) holdPictures(row).catch((error: unknown) => faults.report(error, "painting ahead"));
}

async function holdPictures(row: VQRoomTbl): Promise<void> {
  const isBuilt = new Promise<void>((done) =>
    E.ins.once(EventName.VQ_EXPLORELOADING_CLOSE, null, done),
  );
  fetchMonsters(row.id);
  const scenery = sceneryOf(row);
  const tiles = await tilesOf(`${MAP_FOLDER}/rooms/${row.file}`);
  await isBuilt;
  scenery?.dispose();
  for (const tile of tiles) tile.dispose();
}

/** The drawings of its monsters come by their kinds, and would be asked for when the room is built. */
function fetchMonsters(roomId: number): void {
  const room = VQExploreRoomTbl.getAllCfg().find((one) => one.roomId === roomId);
  for (const monster of room?.monsterSet ?? []) {
    const skin = monsterSkin(monster);
    if (skin) templets.getOrCreateTemplet(skin.path);
  }
}

function sceneryOf(row: VQRoomTbl): Scenery | undefined {
  const land = landOf(row);
  const climate = climates[land];
  return climate && new Scenery(land, climate, row);
}

/** A file that stays away is left to the real load, which tells the player. */
async function tilesOf(path: string): Promise<DisplayNode[]> {
  await resources.fetch(path);
  const map = resources.get<TiledMap>(path);
  if (!map) return [];
  const setPaths = tileSetPaths(path, map);
  await resources.fetch(setPaths);
  const sets = setPaths.flatMap((setPath) => resources.get<TiledTileSet>(setPath) ?? []);
  return sets.length === setPaths.length ? readMap(map, sets).textures.map(nodeOf) : [];
}
