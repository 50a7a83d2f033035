import { VQPropTbl } from "../../tbl";
import { PetCatalogue } from "../VQPet/PetCatalogue";
import { ELEMENTS } from "../VQProp/fightProps";

/** What a guild's wonders give to the pets of one element is named by the attribute that it raises. */
export function giftTexts(key: string, value: number): [name: string, value: string] {
  const [raised, element = ""] = VQPropTbl.getCfg(key) ? [key] : key.split("_TEAM_");
  const whose = PetCatalogue.getPetTypeCN2(ELEMENTS.indexOf(element) + 1);
  return [whose + VQPropTbl.getName(raised), `+${VQPropTbl.convertPropValueToText(raised, value)}`];
}
