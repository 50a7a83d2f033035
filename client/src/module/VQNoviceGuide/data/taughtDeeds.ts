/** What a guide would teach, and the player has done by himself before it came. */
import type { DisplayNode, Pointer } from "../../../../../engine";
import {
  CustomIndexEm,
  CustomKey,
  GuideStepType,
  GuideTriggerType,
  GuideType,
} from "../../../../message/enums";
import { DC } from "../../../manager/DataCenter";
import { UINameConst } from "../../../manager/FGUI";
import { VQGamePanelTbl, type VQNoviceGuideTbl } from "../../../tbl";
import { isFunctionOpen } from "../../../tbl/neighbours";
import { VQMailMgr } from "../../VQMail/VQMailMgr";
import { isNoviceStepComplete, storedModuleStep } from "./guideProgress";
import { findControl, findScreen, isOfUse, membersNamed } from "./guideScreens";

type Row = VQNoviceGuideTbl;

/** The ids of the rows whose control he has tapped unasked. */
const DONE = [CustomIndexEm.VQOtherGuide, CustomKey.guideDeedsDone] as const;
const TICKET = 201;
const TICKETS_FOR_TEN = 10;

/** By the lesson's screen: what it is about can be used up elsewhere. */
const isUsedUp: Record<string, () => boolean> = {
  // Not by the record, whose box is empty for a moment when a cut line is up again.
  [UINameConst.VQMailView.uiName]: () => VQMailMgr.ins.mailRedCount === 0,
  [UINameConst.VQPetLotteryView.uiName]: () => DC.getItemCostNum(TICKET) < TICKETS_FOR_TEN,
};

/** It is about a second companion's place, and there is none: who has skipped the first draw has drawn nobody. */
export const lacksCompanion = ({ sceneName, novice_value: [name] }: Row): boolean =>
  sceneName === UINameConst.VQMainBottomView.uiName &&
  name === "m_petBtn" &&
  DC.getDeputyLineUp(true).length > 1 &&
  Object.values(DC.deputyDic).every(({ id }) => DC.isDeputyUsed(id));

/**
 * `rows` are all of its guide, in their order. A story that is not about the lesson is still to be told. What it
 * takes may come as late as the lesson `isDue`.
 */
export function isDeedDone(row: Row, rows: readonly Row[], isDue = true): boolean {
  const at = rows.indexOf(row);
  const length = rows.slice(at).findIndex(({ recordStep }) => recordStep === 1) + 1;
  if (at < 0 || length === 0) return false;
  const way = rows.slice(at, at + length);
  const isOneStep = row.guidance_type !== GuideType.Novice || way.every(inStepOf(row));
  const { id, sceneName } = way[length - 1];
  const done = doneDeeds();
  const isDone = done.includes(id) || (isDue && (isUsedUp[sceneName]?.() ?? false));
  return isOneStep && isDone && !hasNews(way, done);
}

const inStepOf =
  ({ stepid }: Row) =>
  (other: Row) =>
    other.stepid === stepid;

/** What is told where he is led to is old once he has gone on from there by himself. */
function hasNews(way: readonly Row[], done: readonly number[]): boolean {
  const story = way.findIndex(({ novice_type }) => novice_type !== GuideStepType.ClickViewUI);
  if (story <= 0) return story === 0;
  const { sceneName } = way[story];
  return way.slice(story + 1).some((one) => one.sceneName === sceneName && !done.includes(one.id));
}

/** Of each guide, all rows in their order. A tap on what one of them will point at spares him that lesson. */
export function noteTap({ target, isDrag }: Pointer, guides: readonly (readonly Row[])[]): void {
  if (isDrag) return;
  const done = doneDeeds();
  const learnt = guides
    .flatMap((rows) => rows.filter((row, at) => isAhead(row) && isOpenAt(rows, at)))
    .filter(({ id }) => !done.includes(id))
    .filter((row) => liesOn(target, row) && !guides.some((rows) => isRepeated(row, rows)))
    .map(({ id }) => id);
  if (learnt.length > 0) DC.setCustomData(...DONE, [...done, ...learnt]);
}

/** A task's 前往 leads past the entrance of a new function. Who has been inside is not led there again. */
export function noteVisit(viewName: string, guides: readonly (readonly Row[])[]): void {
  const ways = VQGamePanelTbl.getAllCfg().filter(({ data }) => data[0] === viewName);
  const [func, ...others] = new Set(ways.map(({ funid }) => funid));
  if (!func || others.length > 0 || !isFunctionOpen(func)) return;
  const done = doneDeeds();
  const learnt = guides
    .filter(([first]) => first.func_open === func && pointsAtEntrance(first, viewName))
    .flatMap((rows) => rows.filter((row) => isAhead(row) && !done.includes(row.id)))
    .map(({ id }) => id);
  if (learnt.length > 0) DC.setCustomData(...DONE, [...done, ...learnt]);
}

/** One that begins in the function's own window is about what lies in there. */
const pointsAtEntrance = ({ trigger_value: [kind, place] }: Row, viewName: string): boolean =>
  kind === GuideTriggerType.FunctionOpened ||
  (kind === GuideTriggerType.ViewOnTop && place !== viewName);

const doneDeeds = (): readonly number[] => DC.getCustomData<number[]>(...DONE) ?? [];

function isAhead({ novice_type, guidance_type, stepid }: Row): boolean {
  if (novice_type !== GuideStepType.ClickViewUI) return false;
  if (guidance_type === GuideType.Novice) return DC.isNovice() && !isNoviceStepComplete(stepid);
  return storedModuleStep(guidance_type) < stepid;
}

/** A tap on a locked entrance only tells when it opens. The row, or one that leads to it, names the function. */
function isOpenAt(rows: readonly Row[], at: number): boolean {
  const func = rows.slice(0, at + 1).findLast(({ func_open }) => func_open)?.func_open;
  return !func || isFunctionOpen(func);
}

/** What several lessons point at is tapped all the time, each time for another reason. */
function isRepeated({ id, sceneName, novice_value }: Row, rows: readonly Row[]): boolean {
  return rows.some(
    (other) =>
      other.id !== id &&
      other.sceneName === sceneName &&
      String(other.novice_value) === String(novice_value),
  );
}

/** For a list, only the cell that the row names counts; else each control of that name, as in a list's rows. */
function liesOn(target: DisplayNode, { sceneName, novice_value }: Row): boolean {
  const root = findScreen(sceneName)?.root;
  if (!root?.contains(target)) return false;
  const [name, cell] = novice_value;
  const controls =
    cell === undefined
      ? membersNamed(root, String(name))
      : [findControl(root, novice_value)?.target];
  return controls.some((one) => one?.contains(target) && isOfUse(one));
}
