import { UI_VQQuestionView } from "../../../res/ui/VQQuestion";
import { QuestionScreen } from "./QuestionScreen";

/** The questionnaire as a window. */
export class VQQuestionView extends QuestionScreen<UI_VQQuestionView> {
  static override ui = UI_VQQuestionView;
}
