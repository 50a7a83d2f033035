/*
 * Fills a text field with the present name of one preset and sends the changed name to the
 * manager. The id given on opening is kept for the later confirm.
 */
import { UI_VQLingBaoPresetNameView } from "../../../res/ui/VQLingBao/main";
import { DC } from "../../manager/DataCenter";
import { FUIBase } from "../../manager/FGUI";
import { FloatEffect } from "../floatText/FloatEffect";
import { VQLingBaoMgr } from "./VQLingBaoMgr";

/** Gives a preset another name. */
export class VQLingBaoPresetNameView extends FUIBase<UI_VQLingBaoPresetNameView> {
  static override ui = UI_VQLingBaoPresetNameView;

  private presetId = 1;

  override onAwake(): void {
    this.ui.m_btn_ok.onClick(this, this.onConfirm);
  }

  override onEnable(presetId = 1): void {
    this.presetId = presetId;
    const { presetGroupArr } = DC.selfVo.lingbaoUserData;
    // A preset that is not in the list gives an empty field.
    this.ui.m_input.text =
      presetGroupArr.find((group) => group.presetId === presetId)?.presetName ?? "";
  }

  private onConfirm(): void {
    const name = this.ui.m_input.text.trim();
    if (!name) return FloatEffect.upItems("名字不能空着");
    // The panel stays open until the callback runs, and is not closed again if it has been
    // destroyed by then.
    VQLingBaoMgr.ins.sendPresetRenameMsg(this.presetId, name, () => this.destroyed || this.close());
  }
}
