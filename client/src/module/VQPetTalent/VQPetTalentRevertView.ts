/*
 * Shows what a reset of one pet's talents gives back and asks the server for that reset. onEnable
 * keeps the pet's id for the request and its table id for looking the talents up again. The panel
 * closes on the answer, or in redraw once nothing is left to refund.
 */
import type { DeputyGS2C } from "../../../message/game/DeputyGS2C";
import {
  UserPetTalenResetC2GS,
  UserPetTalenResetGS2C,
} from "../../../message/game/userPetTalenMsg";
import { UI_VQPetTalentRevertView } from "../../../res/ui/VQPetTalent";
import { askRecord } from "../../manager/ask";
import { DC } from "../../manager/DataCenter";
import { FUIBase } from "../../manager/FGUI";
import { PetMgr } from "../VQPet/PetMgr";
import { talentRefund } from "./rules";

/** Takes back all talents of a pet's kind, and all that they have cost. */
export class VQPetTalentRevertView extends FUIBase<UI_VQPetTalentRevertView> {
  static override ui = UI_VQPetTalentRevertView;

  private petId = 0;
  private cfgId = 0;

  override onAwake(): void {
    this.ui.m_btn_cancel.onClick(this, this.onClosePanel);
    // The id is read at the click, so the request names the pet of the latest onEnable.
    this.ui.m_btn_sure.onClick(this, () =>
      askRecord(
        this,
        UserPetTalenResetC2GS.with({ petId: this.petId }),
        { answer: UserPetTalenResetGS2C },
        () => this.close(),
      ),
    );
  }

  override onEnable(pet: DeputyGS2C): void {
    const { ui } = this;
    const talent = PetMgr.getPetTalentData(pet.cfgId);
    Object.assign(this, { petId: pet.id, cfgId: pet.cfgId });
    ui.m_pet.setData(pet);
    ui.m_question.setVars({ name: PetMgr.getPetName(pet.cfgId, DC.selfVo.userPetTaletData) ?? "" });
    // Without talent data the list is emptied, so that no refund of an earlier pet stays.
    ui.m_rewards.show(talent ? talentRefund(talent) : []);
  }

  /** The talent was taken back, though the answer was lost. */
  protected override redraw(): void {
    const talent = PetMgr.getPetTalentData(this.cfgId);
    if (!talent || talentRefund(talent).length === 0) this.close();
  }
}
