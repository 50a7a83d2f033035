/*
 * Adds to the common tip how the piece compares with the worn one, and a button to put it on. The
 * page that `setData` chooses by the gain also decides later whether the button asks first.
 */
import type { EquipGS2C } from "../../../../message/game/EquipGS2C";
import type { UI_NewEquipTips } from "../../../../res/ui/VQEquip";
import { DC } from "../../../manager/DataCenter";
import { askToConfirm } from "../../Tips/askToConfirm";
import { brokenSuit } from "../rules/suits";
import { askToPutOn, ownSlots } from "../slots";
import { EquipTips } from "./EquipTips";
import { scoreGain, signed } from "./scoreGain";

/** A piece of the bag that could take the worn one's place. */
export class NewEquipTips extends EquipTips<UI_NewEquipTips> {
  override setData(piece: EquipGS2C): void {
    super.setData(piece, false);
    const gain = scoreGain(piece);
    this.ui.m_c1.selectedPage = gain < 0 ? "weaker" : gain > 0 ? "stronger" : "same";
    this.ui.m_change.text = gain === 0 ? "和身上的不相上下" : `评分 ${signed(gain)}`;
  }

  override onAwake(): void {
    super.onAwake();
    this.ui.m_btnsComp.m_btn_replace.onClick(this, this.onClickReplace);
  }

  private onClickReplace(): void {
    const { piece } = this;
    if (!piece) return;
    const replace = () => askToPutOn(this, piece);
    // Goes along with each question, as the piece may leave the bag while that is open.
    const holds = () => DC.getBagData().getEquip(piece.id) !== null;
    const suit = brokenSuit(ownSlots(), piece);
    const next = suit && `换上它，${suit}就拆开了`;
    // For a weaker piece the suit's warning goes along as `next`, undefined if no suit breaks.
    // Otherwise a broken suit is the only question, and without one the request goes out at once.
    if (this.ui.m_c1.selectedPage === "weaker")
      askToConfirm("要替换的装备弱于身上的装备，确定要替换吗？", replace, { next, holds });
    else if (next) askToConfirm(`${next}，确定要替换吗？`, replace, { holds });
    else replace();
  }
}
