import { curDUI, duiLabel, duiNextLine, duiXLeftSpace, rect } from "../dui";

/** For what stands at the beginning of a row: twelve letters. */
export const LABEL_WIDTH = 340;

const TITLE_SCALE = 1.3;
const LINE_SPACE = 6;

/** On a line of its own. */
export function titleLabel(text: string): void {
  duiLabel(text, curDUI().skin.checker.colorNormal, TITLE_SCALE);
  duiNextLine();
}

/** What follows begins at the same place, however long the text is. */
export function prefixLabel(text: string, width = LABEL_WIDTH): void {
  const dui = curDUI();
  const { cx } = dui;
  duiLabel(text);
  dui.cx = cx + width;
}

/** Between two parts of a panel. */
export function seperateLine(): void {
  const dui = curDUI();
  const { x, y, w } = rect(dui.cx, dui.cy + LINE_SPACE, duiXLeftSpace(), 0);
  dui.g.drawLine(x, y, x + w, y, dui.skin.group.colorBorder, 2);
  dui.maxy = Math.max(dui.maxy, y + LINE_SPACE);
  duiNextLine();
}
