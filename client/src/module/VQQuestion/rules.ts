import { VQQuestionTbl } from "../../tbl";

/** `VQQuestion.type` */
export enum QuestionType {
  One = 1,
  OwnWords = 2,
  Several = 3,
  Quiz = 4,
}

const MOST_OPTIONS = 12;

export function optionsOf(question: VQQuestionTbl): string[] {
  return Array.from({ length: MOST_OPTIONS }, (_, i): string | undefined =>
    Reflect.get(question, `answer${i + 1}`),
  ).flatMap((text) => (text ? String(text) : []));
}

/** What follows the option chosen, counted from 1; nothing at the end. */
export function nextQuestion(question: VQQuestionTbl, option = 1): VQQuestionTbl | undefined {
  // A quiz keeps its right answer in `turn`.
  const turns = question.type === QuestionType.Quiz ? [] : question.turnList;
  if (turns.length > 0) return VQQuestionTbl.getCfg(Number(turns.at(option - 1) ?? turns[0]));
  const group = VQQuestionTbl.groupObj[question.group] ?? [];
  return group.at(group.indexOf(question) + 1);
}

/** The groups that ask for an opinion; the others are quizzes. */
export function surveyGroups(): number[] {
  const asked = VQQuestionTbl.getAllCfg().filter(({ type }) => type !== QuestionType.Quiz);
  return [...new Set(asked.map(({ group }) => group))];
}
