import type { HeroRecord } from "../map/heroes";
import { objects, tricks, world } from "../scope";
import type { GuildChapterData } from "./FakeGuildChapterMgr";

/** Such a chapter is placed whole. */
const MAX_ROOM_NUM = 66;

/**
 * Clears the scene and builds a chapter outside the line, with its heroes at the start. `beforeRooms`
 * runs when the maps are there. The caller marks the world as loaded.
 */
export async function buildChapter(
  { roomPool, soundId }: GuildChapterData,
  otherDatas: readonly HeroRecord[] = [],
  beforeRooms?: () => void,
): Promise<void> {
  const scene = world();
  scene.isLoopMap = false;
  scene.maxRoomNum = MAX_ROOM_NUM;
  scene.clearAllRooms();
  tricks().setMusic(soundId);
  scene.roomIds = [...roomPool];
  objects().curPackageIndex = 0;
  await scene.vqMapMgr.loadAllMapResource(roomPool, scene.lightSprite);
  beforeRooms?.();
  scene.addOneRoom(roomPool[0]);
  scene.createBg(roomPool[0]);
  const { x, y } = objects().getHeroInitPos();
  await scene.addSelfHeroAndDogPlayer(x, y, otherDatas);
}
