/*
 * Turns a player's record into the data for his hero in the scene, and builds the data of a dog
 * that trails a hero. The dog knows its hero only by object id, so the hero needs its id first.
 */
import { Utils } from "../../../utils/Utils";
import { heroSkinOf, type PlayerLook, type WeaponSlots } from "../../../utils/VQViewUtils/players";
import { VQResUrlEm } from "../../../VQDefines";
import { WorldObjectDirEm, WorldObjectTypeEm } from "../FakeWorldDefines";
import type { WorldObjectData } from "../worldObject/WorldObjectData";

const HERO_WIDTH = 200;
const RUN_SPEED = 900;
const DOG = { path: `${VQResUrlEm.skillBaseUrl}dog/normal`, scale: 0.82 };

/** What the scene reads of a player's record, his own or another's. */
export interface HeroRecord extends PlayerLook {
  nickname: string;
  curTitle?: number;
}

/**
 * The weapon comes back twice, inside the skin and beside the data, so a caller need not dig it
 * out. A record without a title gets title id 0.
 */
export function heroData(record: HeroRecord): [WorldObjectData, WeaponSlots] {
  const [path, weapon, scale] = heroSkinOf(record);
  const data: WorldObjectData = {
    skin: {
      path,
      width: HERO_WIDTH,
      height: Utils.getSpineHeight(path),
      scale,
      dir: WorldObjectDirEm.RightUp,
      type: WorldObjectTypeEm.Hero,
      wing: record.skinWing,
      weapon,
    },
    hpBar: { name: record.nickname, titleId: record.curTitle ?? 0 },
    move: { speed: RUN_SPEED },
  };
  return [data, weapon];
}

/**
 * Uses the hero's run speed, so the two move at one pace.
 */
export const dogData = (heroId: number): WorldObjectData => ({
  skin: {
    ...DOG,
    height: Utils.getSpineHeight(DOG.path),
    dir: WorldObjectDirEm.RightUp,
    type: WorldObjectTypeEm.GouZi,
  },
  move: { speed: RUN_SPEED },
  follow: { followObjId: heroId },
});
