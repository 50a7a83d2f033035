import { single } from "../single";

/** @standIn The chat quiz. It raises `VQ_CHAT_QUESTION_CHANGE` when a question begins. */
export class GJJMgr {
  static get ins(): GJJMgr {
    return single(GJJMgr);
  }

  /** When the present question began, in the server's seconds; 0 without one. */
  questionTime = 0;

  GJJQuestionIsOpen(): boolean {
    return false;
  }
}
