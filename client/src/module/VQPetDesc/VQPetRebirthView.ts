/*
 * Sets a pet beside its reborn form, with the growth, the cost and the title condition, and sends
 * the rebirth once it is confirmed. Only the id is kept, and redraw looks up the pet and its
 * rebirth row afresh. onSure tests the title, then the cost; sound, message and closing wait for
 * the answer.
 */
import { DeputyRebirthC2GS, DeputyRebirthGS2C } from "../../../message/game/UserDeputyData";
import { UI_VQPetRebirthView } from "../../../res/ui/VQPetTips";
import { askRecord } from "../../manager/ask";
import { DC } from "../../manager/DataCenter";
import { FUIBase } from "../../manager/FGUI";
import { VQPetRebirthTbl } from "../../tbl";
import { FloatEffect } from "../floatText/FloatEffect";
import { playGainSound } from "../VQPet/gainSound";
import { showGrowth } from "../VQPet/petLists";
import { VQPropMgr } from "../VQProp/VQPropMgr";
import { TOP_GRADE } from "../item/rewardLook";
import { showNamedPet } from "./namedPet";
import { titleRefusal } from "./rebirth";

/** A pet at the top of its chain begins a second life. */
export class VQPetRebirthView extends FUIBase<UI_VQPetRebirthView> {
  static override ui = UI_VQPetRebirthView;

  private petId = 0;

  override onAwake(): void {
    this.ui.m_btn_sure.onClick(this, this.onSure);
  }

  override onEnable(petId: number): void {
    this.petId = petId;
    this.redraw();
  }

  protected override redraw(): void {
    const { ui } = this;
    const pet = DC.getDeputyById(this.petId);
    const rebirth = pet && VQPetRebirthTbl.getCfgPetId(pet.cfgId);
    // Covers a pet that is gone as well as one whose kind has no rebirth row.
    if (!rebirth) return this.close();
    // The new cfgId goes on a copy, since setting it on `pet` would change the player's own
    // record. Level and the other values stay the same, so the growth below comes from the change
    // of kind alone.
    const reborn = Object.assign(pet.copyOne(), { cfgId: rebirth.rebirth_id });
    showNamedPet(ui.m_from, pet, "今生");
    showNamedPet(ui.m_to, reborn, "重生");
    showGrowth(ui.m_prop, VQPropMgr.getPetProp({ pet }), VQPropMgr.getPetProp({ pet: reborn }));
    ui.m_cost.show(rebirth.cost);
    // titleRefusal gives an empty string when nothing stands in the way; `||` lets that fall
    // through to the other hint, which `??` would not.
    ui.m_hint.text = titleRefusal() || "等级、装备和位置都会保留";
    ui.m_btn_sure.grayed = titleRefusal() !== "";
  }

  private onSure(): void {
    if (titleRefusal()) return void FloatEffect.upItems(titleRefusal());
    if (!this.ui.m_cost.check()) return;
    askRecord(
      this,
      DeputyRebirthC2GS.with({ depId: this.petId }),
      { answer: DeputyRebirthGS2C },
      () => {
        playGainSound(TOP_GRADE);
        FloatEffect.upItems("重生成功");
        this.close();
      },
    );
  }
}
