import { clamp, type Controller, timer, type Transition, type UIObject } from "../../../../engine";
import { fixedWidth } from "../../../../engine/text/fonts";
import { game } from "../../game";
import { UIColor } from "../UIColor";

const LAST_FIELD_NUMBER = 98;
const PET_PLACES = [1, 2, 3, 4, 5, 6] as const;

/** By how much of the recommended power the player has at least: enough, then three shortfalls. */
const POWER_COLOURS: [share: number, colour: string][] = [
  [1, UIColor.GREEN],
  [0.9, "#B88A00"],
  [0.75, "#E0700F"],
  [0, UIColor.RED],
];

export enum PowerTextChangePropEm {
  TextColor = "color",
  StrokeColor = "strokeColor",
}

/** `m_item1`, `m_item2`, ... up to the first that is missing. */
export function collectFields<O extends object, P extends string>(
  obj: O,
  prefix: P,
  begin = 1,
): NonNullable<O[keyof O & `${P}${number}`]>[] {
  const found = [];
  for (let i = begin; i <= LAST_FIELD_NUMBER; i++) {
    const member = obj[`${prefix}${i}` as keyof O & `${P}${number}`];
    if (!member) break;
    found.push(member);
  }
  return found;
}

/** A pet that stands lower on the screen is drawn over those above it. */
export function updatePetPos(ui: {
  m_group: Record<`m_pos${(typeof PET_PLACES)[number]}`, UIObject>;
}): void {
  const slots = PET_PLACES.map((place) => ui.m_group[`m_pos${place}`]);
  slots.sort((a, b) => a.y - b.y).forEach((slot, i) => (slot.sortingOrder = i + 1));
}

/** Whether a point of the stage lies on an object, where it is shown. */
export const isClickUI = (touchX: number, touchY: number, ui: UIObject): boolean =>
  ui.localToGlobalRect().contains(touchX, touchY);

/** An estimate: a Chinese character is one font size wide, a Latin one half of it. */
export const getLabWidth = (str: string, fontSize: number): number =>
  fixedWidth(str, fontSize, false);

/** Lowers the font size until the estimate fits the field. */
export function resizeFontSize(ui: { text: string; width: number; fontSize: number }): void {
  const { text, width } = ui;
  let size = ui.fontSize;
  while (size > 0 && getLabWidth(text, size) > width) size--;
  ui.fontSize = size;
}

/** Selects the page nearest to an index that the controller does not have. */
export function setCtrlSafeIdx(ctrl: Controller | null | undefined, idx: number): void {
  if (!ctrl?.pageCount) return;
  const safe = clamp(idx, 0, ctrl.pageCount - 1);
  if (safe !== idx) console.log(`设置了控制器${ctrl.name}的索引为${idx}失败 安全的设置为${safe}`);
  ctrl.selectedIndex = safe;
}

/** Plays a transition. Completes at its end, also when it is stopped or goes with its component. */
export function transitionComplete(transition: Transition): Promise<void> {
  return new Promise((resolve) => {
    const wait = {};
    const end = (): void => {
      timer.clearAll(wait);
      resolve();
    };
    timer.frameLoop(1, wait, () => transition.playing || end());
    transition.play(end);
  });
}

/** Colours a text by the player's power; answers 0 when it is enough, else 1 to 3 as it falls short. */
export function setPowerText<P extends PowerTextChangePropEm>(
  mode: P,
  text: Record<`${P}`, string>,
  recommended: number,
): number {
  const power = game.DataCenter?.ins.selfVo.combatPower ?? 0;
  const level = POWER_COLOURS.findIndex(([share]) => power >= recommended * share);
  text[`${mode}`] = POWER_COLOURS[level][1];
  return level;
}

/** 0 to 100 on a bar whose first milestone stands at `start` and whose others follow evenly to its end. */
export function calcProgress(score: number, milestones: readonly number[], start: number): number {
  const next = milestones.findIndex((milestone) => score < milestone);
  if (next < 0) return 100;
  const last = milestones.length - 1;
  const placeOf = (i: number) =>
    i === last ? 100 : i < 0 ? 0 : start + ((100 - start) * i) / last;
  const from = milestones[next - 1] ?? 0;
  const share = Math.max(0, (score - from) / (milestones[next] - from));
  return placeOf(next - 1) + (placeOf(next) - placeOf(next - 1)) * share;
}
