/*
 * Puts monsters on the fake world's map and takes beaten ones off again. `addMonster` joins a
 * table row with the figure from `monsterSkin` and hands both to the shared object container as
 * one record. `sendHome` takes such an object later and starts its end through its skin data and
 * its last action.
 */
import type { PointLike } from "../../../../../../engine";
import { VQMonsterTbl } from "../../../../tbl";
import { WorldObjectTypeEm } from "../../FakeWorldDefines";
import { objects } from "../../scope";
import { monsterSkin } from "../../worldObject/monsterSkin";
import type { WorldObject } from "../../worldObject/WorldObject";
import type { SkinData } from "../../worldObject/WorldObjectData";
import { act, reveal } from "../commands/CommandComp";

export const MONSTER_SPEED = 900;

/** A monster that can run and fight. */
export function addMonster(
  monsterId: number,
  { x, y }: PointLike,
  mapIndex: number,
  look: Partial<SkinData> = {},
): WorldObject | undefined {
  const row = VQMonsterTbl.getCfg(monsterId);
  const figure = monsterSkin(monsterId);
  if (!row || !figure) return void console.error(`monster ${monsterId} has no row or no skin`);
  // Later entries win: `look` can override all the others, and the fixed ones override `figure`.
  // `?? undefined` turns a null column into an absent value.
  const skin: SkinData = {
    ...figure,
    type: WorldObjectTypeEm.Monster,
    monsterType: row.subType,
    hide: false,
    defaultAction: "idle",
    auraVFX: row.auraVFX ?? undefined,
    auraScale: row.auraScale ?? undefined,
    ...look,
  };
  return objects().addOneObject(
    { skin, move: { speed: MONSTER_SPEED }, hpBar: {} },
    x,
    y,
    mapIndex,
  );
}

/** A beaten monster plays its last action, and is gone. */
export function sendHome(monster: WorldObject | undefined): void {
  if (!monster?.data.skin) return;
  reveal(monster);
  // Set before `act`, so that the object is already marked when "die" starts.
  monster.data.skin.playOnceAutoDestroy = true;
  act(monster, "die", false);
}
