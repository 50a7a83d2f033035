/*
 * Lists what each place pays for the given treasure, as the multiple of the stake that its terms
 * yield.
 */
import { UI_VQNTreasureBetRewardView } from "../../../res/ui/VQNTreasureBet";
import { FUIBase } from "../../manager/FGUI";
import { factorsOf, termsOf } from "./rules";

/** What a place pays. Its argument is the treasure. */
export class VQNTreasureBetRewardView extends FUIBase<UI_VQNTreasureBetRewardView> {
  static override ui = UI_VQNTreasureBetRewardView;

  override onEnable(treasure = 1): void {
    // The factors are in order of place, so index 0 is the first place; 25000 parts read as ×2.5.
    this.ui.m_list.setData(factorsOf(termsOf(treasure)), (factor, cell, index) => {
      cell.m_name.text = `第${index + 1}名`;
      cell.m_factor.text = `猜中 ×${factor}`;
    });
  }
}
