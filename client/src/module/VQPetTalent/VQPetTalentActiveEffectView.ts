/*
 * Stages a pet with its reached talents beside the local player's figure. Opening it fills in the
 * name, tags and skill text, then starts loading the hero, the effect and the pet side by side
 * without waiting for them. A repeating timer makes the pet perform its moves in turn.
 */
import { type Skeleton, timer } from "../../../../engine";
import type { DeputyGS2C } from "../../../message/game/DeputyGS2C";
import { UI_VQPetTalentActiveEffectView } from "../../../res/ui/VQPetTalentActive";
import { UIAniEm } from "../../Enum";
import { DC } from "../../manager/DataCenter";
import { FUIBase } from "../../manager/FGUI";
import { VQPetTbl, VQQualityTbl } from "../../tbl";
import { showLocalPlayer, showSK } from "../../utils/VQViewUtils";
import { getReachedTalents } from "../combat/world/petTalents";
import { frolic } from "../VQPet/petFigure";
import { showTags } from "../VQPet/petLists";
import { PetMgr } from "../VQPet/PetMgr";
import { describeSkills, getEffUrl } from "./ways";

const SCALE = { hero: 1.7, pet: 1.9 };
const MOVES = ["attack_1_a", "attack_spell_a"];
const MOVE_MS = 1600;

/** A pet in the shape that its talents give it shows its moves, and the hero cheers it on. */
export class VQPetTalentActiveEffectView extends FUIBase<UI_VQPetTalentActiveEffectView> {
  static override ui = UI_VQPetTalentActiveEffectView;
  override blockOther = true;
  override closesOnMask = true;

  private figure: Skeleton | undefined;
  private moves = 0;

  override onEnable({ cfgId }: DeputyGS2C): void {
    const { ui } = this;
    const row = VQPetTbl.getCfg(cfgId);
    if (!row) return this.close();
    const talents = DC.selfVo.userPetTaletData;
    const reached = getReachedTalents(PetMgr.getPetTalentData(cfgId) ?? null);
    ui.m_bg.url = `dynamic/ui/uibg/petTalentBg${row.type}.jpg`;
    ui.m_name.set({
      text: PetMgr.getPetName(cfgId, talents),
      color: VQQualityTbl.getColor(row.quality),
    });
    showTags(ui.m_list_tag, row);
    // When the reached talents yield no skill text, a line encouraging further progress takes its
    // place.
    ui.m_desc.text = describeSkills(reached) || "继续领悟，它会学到新的本领";
    ui.m_t0.play();

    void showLocalPlayer(ui.m_hero, SCALE.hero).then(([hero]) => hero?.play(UIAniEm.Idle2, true));
    void showSK(getEffUrl(row.type), ui.m_effect, { scale: SCALE.pet });
    // Hands the pet's figure to the field that the timer reads, as the loading runs on after this
    // method has returned.
    const keep = (figure: Skeleton) => (this.figure = figure);
    void PetMgr.createPetSpine(cfgId, ui.m_pet, SCALE.pet, false, keep, talents);
    timer.loop(MOVE_MS, this, this.showMove);
  }

  private showMove(): void {
    // The counter keeps growing and the remainder picks the move: 0, 1, 2 and 3 give the first,
    // second, first and second.
    void frolic(this.figure, MOVES[this.moves++ % MOVES.length]);
  }
}
