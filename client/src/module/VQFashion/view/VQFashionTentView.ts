/*
 * Supplies LookPage with the tents that suit the player and draws the selected one in the
 * container, without the turn and closet buttons that other looks use.
 */
import { FashionPropType } from "../../../../message/enums";
import { UI_VQFashionTentView } from "../../../../res/ui/VQFashion";
import { DC } from "../../../manager/DataCenter";
import { VQTentTbl } from "../../../tbl";
import { showTent } from "../../../utils/VQViewUtils";
import type { LookRow } from "../rules/looks";
import { FashionPage } from "../VQFashionMainCtrl";
import { LookPage } from "./LookPage";
import { TENT_SCALE } from "./tentScale";

/** The tents, which stand in the camp. */
export class VQFashionTentView extends LookPage {
  static override ui = UI_VQFashionTentView;

  protected readonly kind = FashionPropType.Tent;
  protected readonly page = FashionPage.Tent;
  protected readonly clickWords = "点击帐篷时装";

  protected get looks(): readonly LookRow[] {
    // Pages count from 0 and fashion types from 1, so page 0 lists type 1. A gender of 0 suits
    // everybody; another must equal the player's sex.
    const type = this.ui.m_c1.selectedIndex + 1;
    return VQTentTbl.getAllCfg().filter(
      ({ gender, fashion_type }) =>
        (gender === 0 || gender === DC.selfVo.sex) && fashion_type === type,
    );
  }

  refreshSp(): void {
    // Not awaited: the tent appears when it has loaded.
    void showTent(this.selectId, this.ui.m_container, TENT_SCALE);
  }

  override onAwake(): void {
    super.onAwake();
    this.ui.m_btn_change.visible = this.ui.m_btn_closet.visible = false;
  }
}
