/*
 * Shows a pet's icon, its name in the colour of its quality, and a note. Without a pet, the title
 * becomes a prompt in the colour of quality 1, and an omitted note clears the old one.
 */
import type { NamedPet } from "../../../res/ui/VQPetTips";
import { DC } from "../../manager/DataCenter";
import { VQQualityTbl } from "../../tbl";
import { PetMgr } from "../VQPet/PetMgr";
import { qualityOf } from "../VQPet/rules/compose";
import type { ShownPet } from "../VQPet/VQPetIcon";

/** Without a pet it asks for one. */
export function showNamedPet(place: NamedPet, pet: ShownPet | undefined, note = ""): void {
  place.m_pet.setData(pet);
  place.m_title.set({
    text: pet ? PetMgr.getPetName(pet.cfgId, DC.selfVo.userPetTaletData) : "选择灵兽",
    color: VQQualityTbl.getCfg(pet ? qualityOf(pet) : 1)?.stroke2,
  });
  place.m_note.text = note;
}
