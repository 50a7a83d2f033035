/*
 * Holds one pet per slot for the exchange and sends their ids once every slot is full. onAwake
 * registers the target and its slots, and the other methods read them through `slots` and
 * `chosen`. A tapped slot opens the picking list with the pets held so far; the answer returns
 * first as ON_SELECT_CHANGE, which fills the slots, and then through the callback, which empties
 * those whose pet was unticked. Each change of the slots ends in refreshState, which draws them
 * again.
 */
import { timer } from "../../../../engine";
import type { DeputyGS2C } from "../../../message/game/DeputyGS2C";
import { DeputyExchangeMSG } from "../../../message/game/UserDeputyData";
import {
  EXCHANGE_SECONDS,
  type ExchangeSlot,
  UI_VQPetExchangeView,
} from "../../../res/ui/VQPetExchange";
import { askRecord } from "../../manager/ask";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, UINameConst } from "../../manager/FGUI";
import { VQPetTbl } from "../../tbl";
import { FloatEffect } from "../floatText/FloatEffect";
import { ItemMgr } from "../item/ItemMgr";
import { VQCommonIcon } from "../item/VQCommonIcon";
import type { VQPetExchangeTipsData } from "../Tips/records/pets";
import { TipsBase } from "../Tips/TipsBase";
import { PET_CHANGES } from "../VQPet/petChanges";
import { PetMgr } from "../VQPet/PetMgr";
import { type PickSlot, SelectTypeEm } from "./picking";
import { EXCHANGE_BOX, EXCHANGE_NEEDS } from "./rules";

/** An empty slot has the colour of the grade that it asks for. */
const EMPTY_GRADE = 5;

interface Slot {
  need: number;
  selected: DeputyGS2C | null;
}

/** Two pets for a box from which one is chosen. */
export class VQPetExchangeView extends TipsBase<UI_VQPetExchangeView, VQPetExchangeTipsData> {
  static override ui = UI_VQPetExchangeView;
  override drawCallOptimize = true;

  protected override readonly follows = PET_CHANGES;

  readonly targetList: number[] = [];
  /**
   * Slots by target. The records are changed in place, so the map itself stays as onAwake filled
   * it.
   */
  readonly needMap = new Map<number, Slot[]>();
  /** From the tap on the button until the answer is there. */
  private isBusy = false;

  private get slots(): Slot[] {
    return this.needMap.get(this.targetList[0]) ?? [];
  }

  private get chosen(): DeputyGS2C[] {
    return this.slots.flatMap(({ selected }) => selected ?? []);
  }

  init(): void {
    const [target] = this.targetList;
    new VQCommonIcon(this.ui.m_box).setData(ItemMgr.getItemData(target, 1));
    this.ui.m_name.text = ItemMgr.getItemName(target);
    for (const slot of this.slots) slot.selected = null;
    this.refreshState();
  }

  /** A slot keeps its pet for as long as the player can give it. */
  clear(): void {
    for (const slot of this.slots)
      if (slot.selected && (!DC.getDeputyById(slot.selected.id) || PetMgr.getUseOf(slot.selected)))
        slot.selected = null;
    this.refreshState();
  }

  itemRender(index: number, item: ExchangeSlot): void {
    const { selected } = this.slots[index];
    const row = VQPetTbl.getCfg(selected?.cfgId ?? 0);
    item.m_c1.selectedIndex = selected ? 1 : 0;
    item.m_pet.setData(selected);
    item.m_name.text = (row && PetMgr.getPetName(row.id, DC.selfVo.userPetTaletData)) ?? "选择灵兽";
    // The colour index is one less than the grade, so a slot without a pet falls back to grade 5
    // and uses index 4.
    item.m_name.color = ItemMgr.getQualityColor((row?.getRealQuatily() ?? EMPTY_GRADE) - 1);
  }

  onClickListItem(cell: ExchangeSlot): void {
    if (this.isBusy) return;
    const type = SelectTypeEm.DeputyShipExchange;
    const index = this.ui.m_list.indexOfCell(cell);
    const { need } = this.slots[index];
    const onChosen = (pets: readonly DeputyGS2C[]) => this.keepOnly(pets);
    E.ins.event(EventName.OPEN_SELECT_VIEW, [type, { need, index }, this.slots.length, 1]);
    // The whole choice is edited at once: the demand is the number of slots, 2 with the present
    // EXCHANGE_NEEDS, and the ticks start from the pets of all slots, not just the tapped one.
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQPetExchangeSelectView, {
      args: [type, { need, index, deputy: this.chosen, onChosen }, this.slots.length],
      showAni: enumWindowAniType.Scale,
    });
  }

  /**
   * An array is dealt out by position, a single pet goes to the slot that was tapped, and a slot
   * given nothing keeps its pet unless an earlier slot now has it. With A and B in the slots and
   * only C confirmed, the first gets C and the second keeps B until keepOnly clears it.
   */
  onSelectChange(type: SelectTypeEm, itemData: DeputyGS2C | DeputyGS2C[], data: PickSlot): void {
    if (type !== SelectTypeEm.DeputyShipExchange) return;
    const seen = new Set<number>();
    this.slots.forEach((slot, index) => {
      const given = Array.isArray(itemData)
        ? itemData.at(index)
        : index === data.index
          ? itemData
          : null;
      const pet = given ?? slot.selected;
      // No pet stands in two slots.
      slot.selected = pet && !seen.has(pet.id) ? pet : null;
      if (pet) seen.add(pet.id);
    });
    this.refreshState();
  }

  /** A pet that the player has unticked leaves its slot. */
  private keepOnly(pets: readonly DeputyGS2C[]): void {
    for (const slot of this.slots)
      if (!pets.some(({ id }) => id === slot.selected?.id)) slot.selected = null;
    this.refreshState();
  }

  protected override redraw(): void {
    this.clear();
  }

  refreshState(): void {
    this.ui.m_list.numItems = this.slots.length;
    this.ui.m_c1.selectedIndex = this.chosen.length < this.slots.length ? 1 : 0;
  }

  onBtnExchange(): void {
    if (this.isBusy) return;
    // The ids are fixed here, so the request names the pets held at the tap, even if a slot
    // changes during the delay.
    const depIdArr = this.chosen.map(({ id }) => id);
    if (depIdArr.length < this.slots.length) return FloatEffect.upItems("请选择足够灵兽");
    this.isBusy = true;
    this.ui.m_t0.play();
    // Serves success and failure alike, so that a failed request does not leave the view busy and
    // the button dead.
    const done = () => (this.isBusy = false);
    timer.once(EXCHANGE_SECONDS * 1000, this, () =>
      askRecord(
        this,
        DeputyExchangeMSG.with({ depIdArr }),
        { answer: DeputyExchangeMSG, onFailed: done },
        done,
      ),
    );
  }

  override onAwake(): void {
    const { m_list, m_btn_exchange } = this.ui;
    this.targetList.push(EXCHANGE_BOX);
    this.needMap.set(
      EXCHANGE_BOX,
      EXCHANGE_NEEDS.map((need) => ({ need, selected: null })),
    );
    m_btn_exchange.onClick(this, this.onBtnExchange);
    m_list.itemRenderer = (index, item) => this.itemRender(index, item);
    m_list.onClickItem(this, this.onClickListItem);
    // Comes after the target, the slots and the renderer are set, since it reads the first two and
    // setting numItems draws the cells.
    this.init();
    E.ins
      .on(EventName.ON_SELECT_CHANGE, this, this.onSelectChange)
      .on(EventName.DEPUTY_SHIP_DATA_CHANGE, this, this.clear);
  }
}
