/*
 * Sets the shared fund view up with start type 1 and adds a button that opens the growth fund,
 * with a red dot worked out at each refresh of the list.
 */
import { DC } from "../../manager/DataCenter";
import { enumWindowAniType, FGUIManager, UINameConst } from "../../manager/FGUI";
import { FundTrack, isTrackDue } from "../VQGeneralFund/rules";
import { VQPetFundBase } from "./VQPetFundBase";

export class VQPetFundView extends VQPetFundBase {
  protected readonly _config = {
    startType: 1,
    title: "title_pet",
    zi: "zi1",
    topBg: "top_pet",
    style: 1,
  };

  /** The second volume is sold on the welfare's page. */
  override onAwake(): void {
    super.onAwake();
    const showAni = enumWindowAniType.Scale;
    this.ui.m_btn_next.visible = true;
    this.ui.m_btn_next.onClick(this, () =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGrowthFund, { showAni }),
    );
  }

  override _refreshList(): void {
    super._refreshList();
    const rows = this._getCfgArr();
    // The dot follows the second track over this view's own rows at the current ship grade.
    this.ui.m_btn_next.m_red.visible = isTrackDue(
      this._one,
      rows,
      FundTrack.Second,
      DC.selfVo.shipGrade,
    );
  }
}
