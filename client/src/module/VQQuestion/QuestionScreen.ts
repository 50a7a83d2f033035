/*
 * Leads the player through one group of questions. onEnable picks the group and shows its first
 * question, choose records the options, and onSure stores the answer and either shows the next
 * question or sends everything in a single request. The screen closes on the reply, or when the
 * changed client data tells that the group is answered.
 */
import { eCmdType, toJson } from "../../../message/commands";
import { OneQuestionnaireData } from "../../../message/vq/questionnaire";
import type {
  AnswerItem1,
  AnswerItem2,
  UI_VQQuestionView,
  UI_VQQuestionView2,
} from "../../../res/ui/VQQuestion";
import { ask, isAsking } from "../../manager/ask";
import { EventName } from "../../manager/EventName";
import { FUIBase, offer } from "../../manager/FGUI";
import { VQQuestionTbl } from "../../tbl";
import { MsgLock } from "../../tools/MsgLock";
import { FloatEffect } from "../floatText/FloatEffect";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { QuestionProxy } from "./QuestionProxy";
import { nextQuestion, optionsOf, QuestionType } from "./rules";

/** Of `m_c1`. */
const PAGES: Record<QuestionType, number> = {
  [QuestionType.One]: 0,
  [QuestionType.Several]: 1,
  [QuestionType.OwnWords]: 2,
  [QuestionType.Quiz]: 0,
};
/** By the page. */
const KINDS = ["单选", "多选", "随便说说"];
/**
 * Enough for twelve options to a question.
 */
const LETTERS = "ABCDEFGHIJKL";

/** Asks the questions of a group one by one, and sends all answers at the end. */
export abstract class QuestionScreen<
  UI extends UI_VQQuestionView | UI_VQQuestionView2,
> extends FUIBase<UI> {
  group = 0;
  cfgid = 0;
  /**
   * Answers given so far, in the order of asking. They live only here until they are sent, and a
   * new opening starts from none.
   */
  currQuestionDataList: OneQuestionnaireData[] = [];
  answerList: string[] = [];

  protected override readonly follows = [EventName.VQ_CLIENT_DATA_CHANGED];
  /** A double tap answers one question: one in his own words may stay without an answer. */
  private readonly lock = MsgLock.getOne();
  /**
   * Set by show, so nothing that reads it may run before the first question is shown.
   */
  private question!: VQQuestionTbl;
  /** The options chosen, counted from 1. */
  private chosen: number[] = [];

  refresh(): void {
    const { ui, question } = this;
    const page = PAGES[question.type as QuestionType];
    this.answerList = optionsOf(question);
    ui.m_c1.selectedIndex = page;
    // 1 when no question follows. The turn can hang on the option chosen, so this is worked out
    // again after each choice.
    ui.m_c2.selectedIndex = Number(!nextQuestion(question, this.chosen[0]));
    ui.m_lab_content.text = question.question;
    // Counts the questions answered, not their ids: after two answers the third asked shows 3,
    // even if others were skipped.
    ui.m_lab_value.setVars({ number: this.answered().length + 1, kind: KINDS[page] });
    // The list of the other page is emptied, so only the visible one has cells.
    ui.m_list_answer1.numItems = page === 0 ? this.answerList.length : 0;
    ui.m_list_answer2.numItems = page === 1 ? this.answerList.length : 0;
  }

  onAnswer1Render(index: number, cell: AnswerItem1): void {
    cell.m_lab_title.text = LETTERS[index];
    cell.m_lab_answer.text = this.answerList[index];
    cell.m_rowBg.state = this.chosen.includes(index + 1) ? "selected" : "normal";
    cell.setClick(() => this.choose(index + 1));
  }

  onAnswer2Render(index: number, cell: AnswerItem2): void {
    this.onAnswer1Render(index, cell);
    cell.m_tick.state = cell.m_rowBg.state;
  }

  onSure(): void {
    // A second tap is dropped while the lock holds, and also while the answers are on their way.
    if (this.lock.isLock || isAsking(this, eCmdType.questionnaire)) return;
    const answer = new OneQuestionnaireData();
    answer.cfgId = this.cfgid;
    answer.answers = this.chosen;
    answer.str = this.ui.m_input.text.trim();
    this.currQuestionDataList = [...this.answered(), answer];
    // For several choices the first is the lowest number, since choose keeps them sorted.
    const next = nextQuestion(this.question, this.chosen[0]);
    this.lock.addLock();
    if (next) this.show(next);
    else this.reqQuestionOver();
  }

  private whyNoAnswer(): string {
    // His own words may be left empty; any other type needs at least one option.
    const isChosen = this.question.type === QuestionType.OwnWords || this.chosen.length > 0;
    return isChosen ? "" : "请先选一个答案";
  }

  reqQuestionOver(): void {
    // Each answer is its own JSON text, while the group number travels apart in value.
    const strvalue = this.currQuestionDataList.map((answer) => toJson(answer));
    ask(this, eCmdType.questionnaire, { value: [this.group], strvalue }, () =>
      this.onQuestionRes(),
    );
  }

  onQuestionRes(): void {
    FloatEffect.upItems("阿福都记下了，多谢你");
    this.close();
  }

  override onAwake(): void {
    const { m_sure, m_list_answer1, m_list_answer2 } = this.ui;
    offer(this, m_sure, this.whyNoAnswer, this.onSure);
    m_list_answer1.itemRenderer = (index, cell) => this.onAnswer1Render(index, cell);
    m_list_answer2.itemRenderer = (index, cell) => this.onAnswer2Render(index, cell);
  }

  override onEnable(dataArr?: readonly unknown[]): void {
    const asked = dataArr?.[0];
    // Opened with a number it asks that group, answered or not; with anything else it takes the
    // first unanswered one.
    this.group = typeof asked === "number" ? asked : QuestionProxy.id;
    const first = VQQuestionTbl.groupObj[this.group]?.at(0);
    // An unknown group, or none left to answer, has no first question, and the screen closes
    // before any state is touched.
    if (!first) return this.close();
    this.currQuestionDataList = [];
    VQReddotManager.ins.setReddotCount(VQReddotConst.question, 0, true);
    this.show(first);
  }

  override onDestroy(): void {
    this.lock.clear();
  }

  /** The server has the answers, and its reply was lost with the line. */
  protected override redraw(): void {
    // While the request still runs, its own callback will finish the screen; without this check
    // the thanks could appear twice.
    if (QuestionProxy.isAnswered(this.group) && !isAsking(this, eCmdType.questionnaire))
      this.onQuestionRes();
  }

  /** Without the question on screen, whose answer is given anew after a failed sending. */
  private answered(): OneQuestionnaireData[] {
    // With answers to 1, 2 and 4 kept and question 4 on screen, 1 and 2 remain, and the new answer
    // to 4 replaces the old.
    return this.currQuestionDataList.filter(({ cfgId }) => cfgId !== this.cfgid);
  }

  private show(question: VQQuestionTbl): void {
    this.question = question;
    this.cfgid = question.id;
    // A new array, not an emptied one: onSure has given the old one to the stored answer, which
    // would lose its options.
    this.chosen = [];
    this.ui.m_input.text = "";
    this.refresh();
  }

  private choose(option: number): void {
    const others = this.chosen.filter((other) => other !== option);
    // A single choice replaces the last. Among several, a tap toggles: if the filter took
    // something out, the option was chosen and is now dropped. Tapping 4, then 2 gives [2, 4], and
    // tapping 2 again gives [4].
    if (this.question.type !== QuestionType.Several) this.chosen = [option];
    else if (others.length < this.chosen.length) this.chosen = others;
    else this.chosen = [...others, option].sort((a, b) => a - b);
    this.refresh();
  }
}
