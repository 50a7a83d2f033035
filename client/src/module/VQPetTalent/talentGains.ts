/** What talents are worth to one pet, in whole points. */
import type { UI } from "../../../../engine";
import type { DeputyGS2C } from "../../../message/game/DeputyGS2C";
import { type PetTalenData, UserPetTalenData } from "../../../message/game/userPetTalenMsg";
import type { valueLine } from "../../../res/ui/VQCommon";
import { DC } from "../../manager/DataCenter";
import { type AttrPair, VQPropTbl } from "../../tbl";
import { petProps } from "../VQProp/fightProps";

/**
 * The given talent stands in for all talents of the player. The spread makes a new object and
 * replaces the talents only there, so selfVo keeps its own.
 */
export function propsWith(pet: DeputyGS2C, talent: PetTalenData): AttrPair[] {
  const userPetTaletData = UserPetTalenData.with({ petTalenArr: [talent] });
  return petProps(pet, DC.selfVo.propFight1, { ...DC.selfVo, userPetTaletData });
}

/** The attributes that rise, each by how much. */
export function gainsBetween(pet: DeputyGS2C, from: PetTalenData, to: PetTalenData): AttrPair[] {
  // A key that was absent before counts as 0. From 100 to 130 gives 30, from absent to 5 gives 5,
  // and an equal or lower value is left out.
  const before = new Map(propsWith(pet, from));
  return propsWith(pet, to)
    .map(([key, value]): AttrPair => [key, value - (before.get(key) ?? 0)])
    .filter(([, gain]) => gain > 0);
}

export function showGain([key, value]: AttrPair, line: UI<ReturnType<typeof valueLine>>): void {
  line.title = VQPropTbl.getCfg(key)?.name ?? "";
  line.m_value.text = `+${VQPropTbl.convertPropValueToText(key, value)}`;
}
