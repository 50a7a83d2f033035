/*
 * Lists what a pet's talents add to it, measured as the difference between a fresh talent record
 * and the pet's present one. The gains are split into shown and remaining props, and the outer
 * list draws one block for each group through its renderer.
 */
import type { DeputyGS2C } from "../../../message/game/DeputyGS2C";
import { type PropBlock, UI_PetTalentPropView } from "../../../res/ui/VQPetTalent";
import { FUIBase } from "../../manager/FGUI";
import { type AttrPair, VQPetTbl } from "../../tbl";
import { SHOWN_PROPS } from "../VQPet/petLists";
import { PetMgr } from "../VQPet/PetMgr";
import { freshTalent } from "./rules";
import { gainsBetween, showGain } from "./talentGains";

const [BASIC, SECONDARY] = [1, 2];

/** All that its talents give a pet. */
export class PetTalentPropView extends FUIBase<UI_PetTalentPropView> {
  static override ui = UI_PetTalentPropView;
  override beginsAnew = true;

  private blocks: { type: number; props: AttrPair[] }[] = [];

  onRenderPropItem(index: number, item: PropBlock): void {
    const { type, props } = this.blocks[index];
    item.title = type === BASIC ? "基础属性" : "二级属性";
    item.m_list.setData(props, showGain);
  }

  override onAwake(): void {
    this.ui.m_list.itemRenderer = (index, item) => this.onRenderPropItem(index, item);
  }

  override onEnable(pet: DeputyGS2C): void {
    const row = VQPetTbl.getCfg(pet.cfgId);
    const talent = PetMgr.getPetTalentData(pet.cfgId);
    // Without a table row or a talent record there is nothing to compare, and the empty list leads
    // to the empty notice.
    const gains = row && talent ? gainsBetween(pet, freshTalent(row), talent) : [];
    // Basic props come first. A group without gains is dropped, so no heading stands over an empty
    // list.
    this.blocks = [
      { type: BASIC, props: gains.filter(([key]) => SHOWN_PROPS.includes(key)) },
      { type: SECONDARY, props: gains.filter(([key]) => !SHOWN_PROPS.includes(key)) },
    ].filter(({ props }) => props.length > 0);
    this.ui.m_list.numItems = this.blocks.length;
    this.ui.m_empty.visible = this.blocks.length === 0;
  }
}
