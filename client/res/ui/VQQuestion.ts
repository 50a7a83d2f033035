/*
 * Lays out one questionnaire page in two dresses: a titled window, and a full screen with a host
 * above a sheet. Both take their content from form(), so a change there reaches both. Two
 * controllers steer it: m_c1 picks which of the three ways to answer is seen, and m_c2 turns the
 * button from 下一题 into 提交. The row texts start empty, and the note above the question holds
 * {number} and {kind} to be filled in.
 */
import { column, component, controller, list, loader, stack, type UI } from "../../../engine";
import {
  body,
  button,
  dim,
  heading,
  inputField,
  listRow,
  note,
  pageSheet,
  pageTitle,
  part,
  question,
  roundButton,
  screen,
  windowFrame,
} from "./VQCommon";

const PACKAGE = "VQQuestion";
/** Of an answer in the player's own words. */
const MOST_LETTERS = 200;

const answerRow = { height: 110, fillX: true };
/**
 * A function, so that each row component gets child definitions of its own. The answer grows into
 * the width that the title, and in the second row the tick, leave over.
 */
const answerWords = () => ({
  m_lab_title: heading("", { width: 48 }),
  m_lab_answer: body("", { grow: 1 }),
});

/** One of which only one can be chosen, and one of several. */
const QuestionContentItem1 = component(
  PACKAGE,
  "QuestionContentItem1",
  listRow(answerRow, answerWords()),
);
const QuestionContentItem2 = component(
  PACKAGE,
  "QuestionContentItem2",
  listRow(answerRow, { ...answerWords(), m_tick: part("tick") }),
);
export type AnswerItem1 = UI<typeof QuestionContentItem1>;
export type AnswerItem2 = UI<typeof QuestionContentItem2>;

/**
 * Inset -6 and padding 6 cancel out: rows stand flush with the stack, yet the list reaches 6
 * further on each side, which leaves room for what a row draws past its bounds.
 */
const answers = { inset: -6, padding: 6, gap: 14, virtual: true };

/** `m_c1`: 0 one answer, 1 several, 2 own words. `m_c2`: 1 at the last question. */
const form = () => ({
  m_lab_value: note("第 {number} 题 · {kind}"),
  m_lab_content: question(),
  middle: stack(
    { fillX: true, grow: 1 },
    {
      m_list_answer1: list(QuestionContentItem1, answers).shownOn("m_c1", 0),
      m_list_answer2: list(QuestionContentItem2, answers).shownOn("m_c1", 1),
      m_input: inputField({
        hint: "想到什么写什么，不写也行",
        maxLength: MOST_LETTERS,
        wrap: true,
        left: 0,
        right: 0,
        top: 0,
        height: 420,
      }).shownOn("m_c1", 2),
    },
  ),
  m_sure: button("下一题", { size: "main" }).on("m_c2", { 1: { title: "提交" } }),
  m_c1: controller(3),
  m_c2: controller(2),
});

export const UI_VQQuestionView = component(
  PACKAGE,
  "VQQuestionView",
  windowFrame({ title: "问卷", height: 1340 }, form()),
);
export type UI_VQQuestionView = UI<typeof UI_VQQuestionView>;

/**
 * The bust's bottom of 1330 is 30 less than the sheet's height of 1360, and the sheet comes later
 * in the list, so the bust ends behind a sheet that rests on the lower edge. Change the two
 * numbers together.
 */
export const UI_VQQuestionView2 = component(
  PACKAGE,
  "VQQuestionView2",
  screen({
    m_mask: dim(),
    picture: loader("dynamic/ui/uibg/story-inn.jpg", { inset: 0, fill: "cover" }),
    m_box_top: column({ left: 36, top: 78 }, { title: pageTitle("阿福的问卷") }),
    host: loader("dynamic/bust/阿福.png", { centerX: 0, bottom: 1330, width: 520, height: 520 }),
    sheet: pageSheet({ height: 1360, gap: 16 }, form()),
    m_backBtn: roundButton("back", undefined, { left: 36, bottom: 60 }),
  }),
);
export type UI_VQQuestionView2 = UI<typeof UI_VQQuestionView2>;
