import type { Skeleton } from "../../../../engine";
import type { DeputyGS2C } from "../../../message/game/DeputyGS2C";
import type { PetTag } from "../../../res/ui/VQPet";
import { UI_PetDesc } from "../../../res/ui/VQPetDesc";
import { DC } from "../../manager/DataCenter";
import { VQPetTbl } from "../../tbl";
import { StringUtils } from "../../utils/StringUtils";
import { playSk, showSK } from "../../utils/VQViewUtils";
import { frolic, showOnStage } from "../VQPet/petFigure";
import { openSkillTip, showPlaque, showSkills, showTag } from "../VQPet/petLists";
import { PetMgr } from "../VQPet/PetMgr";

export const SKILLS_GROUND = "dynamic/ui/uibg/petDescBg2_1.png";
const LEVEL_UP_EFFECT = "dynamic/uieffect/fate/tx_ChongWuShengJi";
const EFFECT_SCALE = 2.4;

/** One of the player's pets on its stage, with its name, tags, skills and power. */
export class VQPetDesc extends UI_PetDesc.Base {
  _pet: DeputyGS2C | undefined = undefined;
  /** Of the pet that was drawn last: "id_level". */
  _petMark = "";

  private tags: string[] = [];
  private figure: Skeleton | undefined = undefined;
  /** The kind and skin on stage. */
  private look = "";

  override onConstruct(): void {
    this.m_list_tag.itemRenderer = (index, cell) => this.tagItemRender(index, cell);
    this.m_bg.url = SKILLS_GROUND;
    this.m_spine.onClick(this, () => void frolic(this.figure, "attack_1_a"));
  }

  refresh(pet: DeputyGS2C): void {
    const row = VQPetTbl.getCfg(pet.cfgId);
    if (!row) return;
    const talents = DC.selfVo.userPetTaletData;
    // The glow of a rise is no news of the pet that he turns to.
    if (pet.id !== this._pet?.id) this.m_effect.removeChildren(true);
    this._pet = pet;
    if (this.isChange()) void this.celebrate();
    this._petMark = `${pet.id}_${pet.lv}`;

    showPlaque(this.m_name, row, PetMgr.getPetName(row.id, talents), pet.lv);
    this.tags = row.tag_names ?? [];
    this.m_list_tag.numItems = this.tags.length;
    showSkills(this.m_list_skill, row, openSkillTip);
    this.m_power.text = `战力 ${StringUtils.convertNum(DC.getDeputyPower(pet))}`;
    const look = `${row.id} ${PetMgr.getPetSkinID(row.id, talents)}`;
    if (look === this.look) return;
    this.look = look;
    void showOnStage(this, row, talents).then((figure) => (this.figure = figure ?? this.figure));
  }

  /** The pet has gained a level since it was drawn. */
  isChange(): boolean {
    const [id, lv] = this._petMark.split("_").map(Number);
    return this._pet?.id === id && lv < this._pet.lv;
  }

  tagItemRender(index: number, cell: PetTag): void {
    showTag(cell, this.tags[index]);
  }

  private async celebrate(): Promise<void> {
    void frolic(this.figure);
    const effect = await showSK(LEVEL_UP_EFFECT, this.m_effect, {
      scale: EFFECT_SCALE,
      loop: false,
    });
    await playSk(0, effect);
    effect?.destroy();
  }
}

UI_PetDesc.bind(VQPetDesc);
