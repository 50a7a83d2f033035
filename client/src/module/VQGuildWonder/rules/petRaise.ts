/** What a wonder adds to pets in fights: so much for every few levels of each. */
import { eUnionWonderType } from "../../../../message/enums";
import { type AttrMap, type AttrPair, VQGuildWonderSkillTbl } from "../../../tbl";
import { WHOLE } from "../../VQProp/attributes";
import { steppedEffect } from "./steppedEffect";

/** The wonder with the skill that favours pets, and the level that opens it. */
export const PET_WONDER = { type: eUnionWonderType.zhangcai, lv: 10 };

/** Stands among the owner's attributes, and names the skill. It is none that a screen shows. */
export const PET_WONDER_KEY = "PET_WONDER";

/** In ten-thousandths. */
export const petRaise = (skill: VQGuildWonderSkillTbl | null | undefined, lv: number): number =>
  steppedEffect(skill, lv - 1);

export function raiseByLevel(props: AttrPair[], lv: number, owner: Readonly<AttrMap>): AttrPair[] {
  const raise = petRaise(VQGuildWonderSkillTbl.getCfg(owner[PET_WONDER_KEY] ?? 0), lv);
  return props.map(([key, value]) => [key, value + Math.floor((value * raise) / WHOLE)]);
}
