/*
 * Lists pets to choose from, keeps the ticks and hands the result to the opener. onEnable takes in
 * the request, redraw works out what is on offer and drops ticks whose pet has gone, and refresh
 * paints the list, the count and the confirm button from `pets` and `chosen`. Taps change `chosen`
 * through toggle and then repaint. Confirming closes the view first, then reports by event and by
 * the slot's callback.
 */
import type { DeputyGS2C } from "../../../message/game/DeputyGS2C";
import { type PickCell, UI_VQPetExchangeSelectView } from "../../../res/ui/VQPetExchange";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { VQPetTbl } from "../../tbl";
import { FloatEffect } from "../floatText/FloatEffect";
import { PET_CHANGES } from "../VQPet/petChanges";
import { PetMgr } from "../VQPet/PetMgr";
import { type PickSlot, SelectTypeEm } from "./picking";
import { meetsNeed } from "./rules";

const NO_SELECTION = -1;

/** The pets that may be given away. It chooses none by itself. */
export class VQPetExchangeSelectView extends FUIBase<UI_VQPetExchangeSelectView> {
  static override ui = UI_VQPetExchangeSelectView;

  protected override readonly follows = PET_CHANGES;

  /** How many may be chosen: -1 none, up to 1 a single one. */
  demand_num = 1;

  private type = SelectTypeEm.DeputyShipExchange;
  private slot: PickSlot = { need: 0, index: 0 };
  private pets: DeputyGS2C[] = [];
  /** In the order of the taps. */
  private chosen: DeputyGS2C[] = [];

  itemRender(index: number, cell: PickCell): void {
    const pet = this.pets[index];
    const isChosen = this.chosen.includes(pet);
    // The types of this pet and of the first one ticked, with 0 for a missing pet or row. Equal
    // types light the kin mark, which stays off for prices and for pets already ticked.
    const [type, reference] = [pet, this.chosen.at(0)].map(
      (one) => VQPetTbl.getCfg(one?.cfgId ?? 0)?.type ?? 0,
    );
    cell.m_pet.setData(pet, isChosen);
    cell.m_pet.setOffered(isChosen);
    cell.m_kin.visible =
      this.type === SelectTypeEm.DeputyShipExchange && !isChosen && type === reference;
    cell.title = PetMgr.getPetName(pet.cfgId, DC.selfVo.userPetTaletData) ?? "";
  }

  onClickItem(cell: PickCell): void {
    const index = this.ui.m_list.indexOfCell(cell);
    const pet: DeputyGS2C | undefined = this.pets[index];
    if (pet) {
      this.toggle(pet);
      E.ins.event(EventName.SELECTVIEW_CLICK_ITEM, [this.type, index, pet]);
    }
    this.refresh();
  }

  private get lacksPets(): boolean {
    return this.type === SelectTypeEm.PetCost && this.chosen.length < this.demand_num;
  }

  onConfirm(): void {
    const { type, slot, chosen, demand_num } = this;
    if (this.lacksPets) return FloatEffect.upItems("请选择足够灵兽");
    this.close();
    // An empty choice sends no event, since chosen[0] would be undefined for a single pick; the
    // callback below still gets the empty array.
    if (chosen.length > 0)
      E.ins.event(EventName.ON_SELECT_CHANGE, [type, demand_num > 1 ? chosen : chosen[0], slot]);
    slot.onChosen?.(chosen);
  }

  override onAwake(): void {
    const { m_list, m_btn_confirm } = this.ui;
    m_list.itemRenderer = (index, cell) => this.itemRender(index, cell);
    m_list.onClickItem(this, this.onClickItem);
    m_btn_confirm.onClick(this, this.onConfirm);
  }

  override onEnable([type, slot, demand]: [
    type: SelectTypeEm,
    slot: PickSlot,
    demand_num: number,
  ]): void {
    this.type = type;
    this.slot = slot;
    this.demand_num = demand;
    // A copy, because toggle pushes into this array and the opener's own must stay as it was.
    this.chosen = [...(slot.deputy ?? [])];
    this.redraw();
  }

  protected override redraw(): void {
    const { slot, chosen } = this;
    const offered =
      slot.offered ?? PetMgr.getAllPets(false).filter((pet) => meetsNeed(pet, slot.need));
    this.pets = offered
      .flatMap(({ id }) => DC.getDeputyById(id) ?? [])
      .filter((pet) => !PetMgr.getUseOf(pet))
      .sort((a, b) => a.lv - b.lv || a.cfgId - b.cfgId);
    // Keeps the order of the taps but swaps in the current objects, since itemRender and toggle
    // compare by reference, not by id.
    this.chosen = chosen.flatMap(({ id }) => this.pets.filter((pet) => pet.id === id));
    this.refresh();
  }

  private toggle(pet: DeputyGS2C): void {
    const { chosen, demand_num } = this;
    if (demand_num === NO_SELECTION) return;
    // With one to choose, a tap replaces the earlier pet, and a second tap on the same pet does
    // not untick it. With a demand of 2, a tap on a third pet only shows the message until one is
    // unticked.
    if (demand_num <= 1) this.chosen = [pet];
    else if (chosen.includes(pet)) this.chosen = chosen.filter((one) => one !== pet);
    else if (chosen.length < demand_num) chosen.push(pet);
    else FloatEffect.upItems("已经选够了");
  }

  private refresh(): void {
    const { ui } = this;
    ui.m_list.setData(this.pets);
    ui.m_empty.visible = this.pets.length === 0;
    ui.m_btn_confirm.grayed = this.lacksPets;
    ui.m_count.setVars({ count: this.chosen.length, need: Math.max(this.demand_num, 0) });
  }
}
