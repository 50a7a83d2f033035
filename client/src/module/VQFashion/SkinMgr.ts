/*
 * Answers whether the player owns a given hero, weapon or tent look. The methods differ only in
 * the type passed to ownsLook and read DC.selfVo at each call, so nothing is kept here.
 */
import { FashionPropType } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { single } from "../../single";
import { ownsLook } from "./rules/looks";

/** Which of the looks that nobody sells the player has earned. */
export class SkinMgr {
  static get inst(): SkinMgr {
    return single(SkinMgr);
  }

  isHeroSkinUnlock(id: number): boolean {
    return ownsLook(DC.selfVo, FashionPropType.Hero, id);
  }

  isWeaponSkinUnlock(id: number): boolean {
    return ownsLook(DC.selfVo, FashionPropType.Weapon, id);
  }

  isTentSkinUnlock(id: number): boolean {
    return ownsLook(DC.selfVo, FashionPropType.Tent, id);
  }
}
