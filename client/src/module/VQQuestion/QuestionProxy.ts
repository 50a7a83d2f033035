/*
 * Decides whether the questionnaire's entrance is shown, and opens the fitting view. The answered
 * groups are read afresh from the player's client data each time, so nothing is kept here that
 * could grow stale; a change of that data or of the banner list refreshes button and red dot
 * together.
 */
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, UINameConst } from "../../manager/FGUI";
import { EntranceFrom } from "../../VQDefines";
import { EntranceProxyBase } from "../VQMain/view/entranceProxy/EntranceProxyBase";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { surveyGroups } from "./rules";

/** The entrance of the questionnaire, there while one is unanswered: a page at the camp, else a window. */
export class QuestionProxy extends EntranceProxyBase {
  /** The first group that the player has not answered; 0 without one. */
  static get id(): number {
    // 0 stands for none, so no group may bear the number 0.
    return surveyGroups().find((group) => !QuestionProxy.isAnswered(group)) ?? 0;
  }

  static isAnswered(group: number): boolean {
    // The entry is a JSON list of group numbers, such as "[1,2]". An absent or empty one is read
    // as an empty list, since JSON.parse would throw on it.
    const answered: number[] = JSON.parse(DC.clientV2Data[0] || "[]");
    return answered.includes(group);
  }

  override onAwake(): void {
    VQReddotManager.ins.bindReddot(this._btn.m_red, VQReddotConst.question);
  }

  override addEvent(): void {
    E.ins
      .on(EventName.VQ_REFRESH_BANNER_LIST, this, this._refreshEntrance)
      .on(EventName.VQ_CLIENT_DATA_CHANGED, this, this._refreshEntrance);
  }

  override _refreshEntrance(): void {
    const isAsked = QuestionProxy.id !== 0;
    this._setBtnVisible(isAsked);
    VQReddotManager.ins.setReddotCount(VQReddotConst.question, Number(isAsked));
  }

  override _onClickEntrance(): void {
    const windows = FGUIManager.ins;
    // At the camp the page opens without an animation, elsewhere the window opens with a scaling
    // one.
    if (this._params.args === EntranceFrom.MainCampsite)
      windows.createOrOpenPanel2(UINameConst.VQQuestionView2);
    else
      windows.createOrOpenPanel2(UINameConst.VQQuestionView, { showAni: enumWindowAniType.Scale });
  }
}
