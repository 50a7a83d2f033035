import { VQMonsterTbl, VQSkinTbl } from "../../../tbl";
import { VQResUrlEm } from "../../../VQDefines";
import type { SkinData } from "./WorldObjectData";

/**
 * How a row of the monster table looks: a creature, a chest, a trap. Nothing for an unknown one. Its
 * height comes with its figure, so that a room asks for the art of none that is far away.
 */
export function monsterSkin(monsterId: number): SkinData | undefined {
  const monster = VQMonsterTbl.getCfg(monsterId);
  const skin = monster && VQSkinTbl.getCfg(monster.skin);
  if (!monster || !skin) return undefined;
  return {
    path: VQResUrlEm.skillBaseUrl + skin.res,
    scale: monster.skinScale * skin.scale,
  };
}
