import { UI_VQQuestionView2 } from "../../../res/ui/VQQuestion";
import { QuestionScreen } from "./QuestionScreen";

/** The questionnaire as a page of its own. */
export class VQQuestionView2 extends QuestionScreen<UI_VQQuestionView2> {
  static override ui = UI_VQQuestionView2;

  override onAwake(): void {
    super.onAwake();
    this.ui.m_backBtn.onClick(this, this.onClosePanel);
  }
}
