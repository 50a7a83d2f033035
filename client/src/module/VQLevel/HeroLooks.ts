/*
 * Turns a look or a table row into skin path, weapon and scale, and puts changed looks on the hero
 * and its pet in the exploration world. The lookups by level and by transfer share one helper,
 * which takes the clothes from the row. The world methods write to the objects' messages, and do
 * nothing while the object is absent.
 */
import { Sex } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { VQPlayerLevelTbl, VQRoleTransferTbl } from "../../tbl";
import {
  type HeroSkin,
  heroSkinOf,
  type PlayerLook,
  type WeaponSlots,
} from "../../utils/VQViewUtils/players";
import { WorldObjectMgr } from "../fakeWorld/worldObject/WorldObjectMgr";

type Outfit = [url: string, weapon: WeaponSlots, scale: number];

/** How the hero looks: for a title, for a job, and in the exploration world. */
export class HeroLooks {
  getHeroSkinPath(look: PlayerLook): HeroSkin {
    return heroSkinOf(look);
  }

  getHeroSkinPathByLvSex(lv: number, sex: number): Outfit {
    return outfitOf(VQPlayerLevelTbl.getCfg(lv), sex);
  }

  getHeroSkinPathByTransferSex(transferId: number, sex: number): Outfit {
    return outfitOf(VQRoleTransferTbl.getCfg(transferId), sex);
  }

  changeHeroSkin(look: PlayerLook): void {
    const hero = WorldObjectMgr.ins.getFirstHeroObj();
    if (!hero) return;
    const [path, weapon] = heroSkinOf(look);
    // The wing goes into the hero's data, and is dropped if that has no skin yet; path and weapon
    // are sent either way.
    if (hero.data.skin) hero.data.skin.wing = look.skinWing;
    hero.messages.skinPath = path;
    hero.messages.weaponChange = weapon;
  }

  changeGodDogAction(): void {
    const objects = WorldObjectMgr.ins;
    const dog = objects?.getOneObjectById(objects.getFirstHeroObj()?.petObjId ?? 0);
    if (dog) dog.messages.action = dog.data.skin?.curAction;
  }
}

/** With the weapon that the player wears, whichever outfit is shown. */
function outfitOf(
  row: { maleAvatar: number; femaleAvatar: number } | undefined,
  sex: number,
): Outfit {
  // Any sex but male takes the female avatar. Without a row the cloth stays undefined, and
  // `heroSkinOf` has to choose by sex alone.
  const skinCloth = sex === Sex.Male ? row?.maleAvatar : row?.femaleAvatar;
  const [url, , scale] = heroSkinOf({ username: "", sex, skinCloth });
  return [url, heroSkinOf(DC.selfVo)[1], scale];
}
