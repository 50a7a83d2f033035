/** What the player can do with a look right now. */
import { FashionPartType, FashionPropType } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import type { VQFashionClothesTbl } from "../../tbl";
import {
  isTopStar,
  type LookRow,
  lookRow,
  lookSkill,
  PAID,
  partOfKind,
  pieceOfLook,
} from "./rules/looks";
import { SkinMgr } from "./SkinMgr";
import { canActive, canExchange, canStarUp, starOf } from "./lookCalls";
import { VQFashionMgr } from "./VQFashionMgr";

const { Hero, Weapon, Tent } = FashionPropType;

/** The first outfit has a row for the role and one for the wardrobe. */
const SAME_LOOKS = [
  [1, 1001],
  [2, 1501],
];

/** 0 not owned, 1 owned and below its highest star, 2 at it; a free look has no stars. */
function stateOf(kind: FashionPropType, id: number, isEarned: boolean): 0 | 1 | 2 {
  if (lookRow(kind, id)?.fashion_type !== PAID) return isEarned ? 2 : 0;
  const star = starOf(kind, id);
  return star === 0 ? 0 : isTopStar(star) ? 2 : 1;
}

export const getFashionWeaponState = (id: number) =>
  stateOf(Weapon, id, SkinMgr.inst.isWeaponSkinUnlock(id));
export const canActiveFashionWeapon = (id: number): boolean => canActive(Weapon, id);
export const canStarUpFashionWeapon = (id: number): boolean => canStarUp(Weapon, id);
export const canExchangeFashionWeapon = (id: number): boolean => canExchange(Weapon, id);
export const getFashionWeaponSkill = (id: number, star: number) => skillOf(Weapon, id, star);

export const getFashionHeroState = (id: number) =>
  stateOf(Hero, id, SkinMgr.inst.isHeroSkinUnlock(id));
export const canActiveFashionHero = (id: number): boolean => canActive(Hero, id);
export const canStarUpFashionHero = (id: number): boolean => canStarUp(Hero, id);
export const canExchangeFashionHero = (id: number): boolean => canExchange(Hero, id);
export const getFashionHeroSkill = (id: number, star: number) => skillOf(Hero, id, star);

export function isFashionHeroUsed(id: number): boolean {
  const { job } = DC.selfVo;
  return id === job || SAME_LOOKS.some((looks) => looks.includes(job) && looks.includes(id));
}

/** 0 not owned, 1 owned. */
export function getFashionTentState(id: number): 0 | 1 {
  const isPaid = lookRow(Tent, id)?.fashion_type === PAID;
  return (isPaid ? starOf(Tent, id) > 0 : SkinMgr.inst.isTentSkinUnlock(id)) ? 1 : 0;
}

function skillOf(kind: FashionPropType, id: number, star: number): number {
  const row: LookRow | undefined = lookRow(kind, id);
  return row ? lookSkill(row, star) : 0;
}

/** Clothes as this player would wear them. */
export const outfitURL = (id: number): string =>
  `dynamic/fashion/${pieceOfLook(Hero, id, DC.selfVo.sex)}.png`;

/** What he has put on; 0 when he has chosen nothing. */
export function wornLook(kind: FashionPropType): number {
  const { job, jobW, jobT } = DC.selfVo;
  return { [Hero]: job, [Weapon]: jobW, [Tent]: jobT }[kind];
}

/** What is seen of him where he has chosen nothing: it does not come off. None for wings and medals. */
export function barePiece(part: number): VQFashionClothesTbl | undefined {
  const { sex, skin2Weapon } = DC.selfVo;
  const { ins } = VQFashionMgr;
  if (part === FashionPartType.CLOTHES) return ins.getNowWearClothes({ sex });
  if (part === FashionPartType.WEAPON) return ins.getNowWearWeapon({ sex, skin2Weapon });
  return part === FashionPartType.TENT ? ins.getNowWearTent({}) : undefined;
}

export const KEEPS_ONE = "总得留一件";

export const isFirstLook = (kind: FashionPropType, id: number): boolean =>
  pieceOfLook(kind, id, DC.selfVo.sex) === barePiece(partOfKind[kind])?.id;

const isUsed = (kind: FashionPropType, id: number): boolean =>
  wornLook(kind) === id || (wornLook(kind) === 0 && isFirstLook(kind, id));

/** The same questions, for whoever has the kind in hand. */
export const lookStates = {
  [Hero]: {
    state: getFashionHeroState,
    isUsed: (id: number) => isFashionHeroUsed(id) || isUsed(Hero, id),
  },
  [Weapon]: { state: getFashionWeaponState, isUsed: (id: number) => isUsed(Weapon, id) },
  [Tent]: { state: getFashionTentState, isUsed: (id: number) => isUsed(Tent, id) },
};
export { skillOf };
