/** What a wonder adds to pets in fights: so much for every few levels of each. */
import { type AttrMap, type AttrPair, VQGuildWonderSkillTbl } from "../../../tbl";
import { WHOLE } from "../../VQProp/attributes";

/** Stands among the owner's attributes, and names the skill. It is none that a screen shows. */
export const PET_WONDER_KEY = "PET_WONDER";

export function raiseByLevel(props: AttrPair[], lv: number, owner: Readonly<AttrMap>): AttrPair[] {
  const skill = VQGuildWonderSkillTbl.getCfg(owner[PET_WONDER_KEY] ?? 0);
  const [step] = skill?.effect_para ?? [];
  if (!skill || !step) return props;
  const raise = Math.floor((lv - 1) / step) * skill.effect_para2[0];
  return props.map(([key, value]) => [key, value + Math.floor((value * raise) / WHOLE)]);
}
