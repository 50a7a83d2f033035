import { VQMonsterTbl, VQSkinTbl } from "../../../tbl";
import { Utils } from "../../../utils/Utils";
import { VQResUrlEm } from "../../../VQDefines";
import type { SkinData } from "./WorldObjectData";

/** How a row of the monster table looks: a creature, a chest, a trap. Nothing for an unknown one. */
export function monsterSkin(monsterId: number): SkinData | undefined {
  const monster = VQMonsterTbl.getCfg(monsterId);
  const skin = monster && VQSkinTbl.getCfg(monster.skin);
  if (!monster || !skin) return undefined;
  const path = VQResUrlEm.skillBaseUrl + skin.res;
  return {
    path,
    width: 0,
    height: Utils.getSpineHeight(path),
    scale: monster.skinScale * skin.scale,
  };
}
