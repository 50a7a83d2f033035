/*
 * Lets a pet switch between two talent ways. Opening it notes the present way, fills both cards
 * and preselects the present one; a tap on a card moves the selection, and the button requests the
 * change. The panel closes on the talent refresh event, or on a redraw that finds the way already
 * different.
 */
import type { DeputyGS2C } from "../../../message/game/DeputyGS2C";
import { UI_TalentChangeView } from "../../../res/ui/VQPetTalent";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { VQPetTbl } from "../../tbl";
import { FloatEffect } from "../floatText/FloatEffect";
import { PetMgr } from "../VQPet/PetMgr";
import { markWay, requestWay, showWay, waysOf } from "./ways";

/** Changes the way of a pet that has chosen one. */
export class TalentChangeView extends FUIBase<UI_TalentChangeView> {
  static override ui = UI_TalentChangeView;

  _pet: DeputyGS2C | undefined;
  _preTalentGroup = 0;
  _selectTalentGroup = 0;

  private ways: number[] = [];

  /** Items count from 1. */
  onClickVocation(item: number): void {
    // Card 1 stands for ways[0] and card 2 for ways[1].
    this._selectTalentGroup = this.ways[item - 1];
    markWay(this.ui.m_item1, item === 1);
    markWay(this.ui.m_item2, item === 2);
    this.ui.m_btn_streng.grayed = this._selectTalentGroup === this._preTalentGroup;
  }

  onClickStreng(): void {
    // The button is only grayed for the present way, so the tap still arrives here and is answered
    // with a notice instead of a request.
    if (this._selectTalentGroup === this._preTalentGroup)
      FloatEffect.upItems("选择的还是原来的天赋");
    else if (this._pet) requestWay(this._pet.id, this._selectTalentGroup);
  }

  override onAwake(): void {
    const { ui } = this;
    ui.m_item1.setClick(() => this.onClickVocation(1));
    ui.m_item2.setClick(() => this.onClickVocation(2));
    ui.m_btn_streng.onClick(this, this.onClickStreng);
    E.ins.on(EventName.VQ_PET_TALENT_DATA_REFRESH, this, this.onClosePanel);
  }

  override onEnable(pet: DeputyGS2C): void {
    const row = VQPetTbl.getCfg(pet.cfgId);
    if (!row) return;
    this._pet = pet;
    this._preTalentGroup = PetMgr.getPetTalentData(row.id)?.selectTalent ?? 0;
    this.ways = waysOf(row);
    [this.ui.m_item1, this.ui.m_item2].forEach((card, index) => {
      showWay(card, this.ways[index], row);
      card.m_now.visible = this.ways[index] === this._preTalentGroup;
    });
    // Turns the position back into a card number: a present way at index 1 selects card 2. It
    // relies on the ways and the present group set above.
    this.onClickVocation(this.ways.indexOf(this._preTalentGroup) + 1);
  }

  /** The choice was made, though its answer was lost. */
  protected override redraw(): void {
    const now = PetMgr.getPetTalentData(this._pet?.cfgId ?? 0)?.selectTalent ?? 0;
    if (now !== this._preTalentGroup) this.close();
  }
}
