/*
 * Fills the panel with a pet's short list of attributes and its passives. The row of the guild's
 * wonder skill is looked up once at construction and kept; refresh then works out from it the
 * percentage for the pet's present level and adds that to the attributes before they are drawn.
 */
import type { DeputyGS2C } from "../../../message/game/DeputyGS2C";
import { UI_PetData } from "../../../res/ui/VQPetDesc";
import { type VQGuildWonderSkillTbl, VQPetTbl } from "../../tbl";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import { openSkillTip, showPassives, showShortProps } from "../VQPet/petLists";
import { propWithWonderSkillAddValue, VQPropMgr } from "../VQProp/VQPropMgr";
import { PET_WONDER } from "../VQGuildWonder/rules/petRaise";
import { hasPetWonder, wonderBonus } from "./wonderBonus";

/** The values and passives of one of the player's pets. */
export class VQPetData extends UI_PetData.Base {
  readonly _wonderType = PET_WONDER.type;
  readonly _wonderLv = PET_WONDER.lv;
  _skillCfg: VQGuildWonderSkillTbl | null = null;

  override onConstruct(): void {
    this._skillCfg = VQGuildMgr.ins.getWonderSkillCfg(this._wonderType, this._wonderLv);
  }

  refresh(pet: DeputyGS2C): void {
    const row = VQPetTbl.getCfg(pet.cfgId);
    if (!row) return;
    // The unlock test has to be made here: wonderBonus reckons from the row and the level alone,
    // so a locked skill would otherwise raise the shown values.
    const bonus = hasPetWonder() ? this.getPetAddValue(pet.lv) : 0;
    showShortProps(
      this.m_list_propShort,
      propWithWonderSkillAddValue(VQPropMgr.getPetProp({ pet }), bonus),
    );
    showPassives(this, row, (...link) => this.onLink(...link));
  }

  /** In per cent. */
  getPetAddValue(lv: number): number {
    // A raise of 250 from petRaise comes back as 2.5.
    return wonderBonus(this._skillCfg, lv);
  }

  onLink(skillId: number, lv: number, style = 0): void {
    openSkillTip(skillId, lv, style);
  }
}

UI_PetData.bind(VQPetData);
