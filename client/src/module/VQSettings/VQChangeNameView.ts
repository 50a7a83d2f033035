/*
 * Lets the player type a new nickname, weeds out names that need no request, and sends the rest. A
 * click on OK leads through checkTexts to rename, which asks the server and closes the panel once
 * the answer has come. The card count is drawn on opening and again by redraw.
 */
import { RenameKind, TextCheckKind } from "../../../message/enums";
import { GuideChgNicknameMSG } from "../../../message/game/GLoginMsg";
import { UI_VQChangeNameView } from "../../../res/ui/VQSettings";
import { askRecord } from "../../manager/ask";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { StringUtils } from "../../utils/StringUtils";
import { FloatEffect } from "../floatText/FloatEffect";
import { checkTexts } from "../VQGuild/view/checkTexts";
import { RENAME_CARD } from "./rules";

/** The server judges the name, and knows whether the free change is spent. */
export class VQChangeNameView extends FUIBase<UI_VQChangeNameView> {
  static override ui = UI_VQChangeNameView;
  override closesOnMask = false;
  protected override readonly follows = [EventName.STOCK_CHANGED];

  override onAwake(): void {
    this.ui.m_btn_cancel.onClick(this, this.onClosePanel);
    this.ui.m_btn_ok.onClick(this, this.onClickOk);
  }

  override onEnable(): void {
    this.redraw();
  }

  protected override redraw(): void {
    this.ui.m_cards.setVars({ count: DC.getItemCostNum(RENAME_CARD) });
  }

  private onClickOk(): void {
    const name = this.ui.m_input_name.text.trim();
    if (!name) return FloatEffect.upItems("名字不能空着");
    // The trimmed text is compared, so the present name with spaces around it still counts as
    // unchanged.
    if (name === DC.selfVo.nickname) return FloatEffect.upItems("和现在的名字一样");
    if (StringUtils.checkString(name)) return;
    checkTexts(this, [[TextCheckKind.Nickname, name]], () => this.rename(name));
  }

  private rename(nickname: string): void {
    // The message carries the other profile fields beside the nickname, so their present values
    // are sent along with it.
    const { headIcon, headUrl, sex, curChat: chat } = DC.selfVo;
    const fields = { type: RenameKind.Free, nickname, headIcon, headUrl, sex, chat };
    const options = { answer: GuideChgNicknameMSG, alone: true };
    // Success is announced and the panel closed only in this callback, not when the request
    // leaves.
    askRecord(this, GuideChgNicknameMSG.with(fields), options, () => {
      FloatEffect.upItems("改名成功");
      this.close();
    });
  }
}
