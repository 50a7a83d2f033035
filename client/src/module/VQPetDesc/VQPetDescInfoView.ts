/*
 * Shows a pet's values, passives, kind and story, and opens a preview of the pet named by its
 * row's maxPetId. The bare import runs the bind call that ties VQPetData to the panel refreshed
 * here.
 */
import "./VQPetData";

import { UI_VQPetDescInfoView } from "../../../res/ui/VQPetDesc";
import { VQPetTbl } from "../../tbl";
import { PetMgr } from "../VQPet/PetMgr";
import { PetDescPage } from "./PetDescPage";

/** The page that tells of a pet: its values, its passives and its story. */
export class VQPetDescInfoView extends PetDescPage<UI_VQPetDescInfoView> {
  static override ui = UI_VQPetDescInfoView;

  refresh(): void {
    const { ui, pet } = this;
    if (!pet) return;
    ui.m_data.refresh(pet);
    ui.m_kind.text = PetMgr.getPetTypeCN(pet.cfgId);
    ui.m_story.text = VQPetTbl.getCfg(pet.cfgId)?.desc ?? "";
  }

  override onAwake(): void {
    this.ui.m_back.onClick(this, this.onClosePanel);
    // The pet is read at the click, so the preview follows a step to another pet.
    this.ui.m_preview.onClick(this, () =>
      PetMgr.openPetPreview(VQPetTbl.getCfg(this.pet?.cfgId ?? 0)?.maxPetId ?? 0),
    );
  }
}
