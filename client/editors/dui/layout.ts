/** The layout runs from left to right; a new line begins below all that the area holds. */
import { stage } from "../../../engine";
import { calcTextSizeExact } from "../../src/module/combat/core/font";
import { G } from "../../src/module/combat/core/global";
import { Rect, type Vec2 } from "../../src/module/combat/core/rect";
import { curDUI } from "./current";
import { Alloc2RectResult, type AllocParams, CompactState, duiAllocRectStyles } from "./records";

const size: Vec2 = { x: 0, y: 0 };

export function rect(x: number, y: number, w: number, h: number): Rect {
  return G.frame.struct(Rect, x, y, w, h);
}

export function duiAllocRect(w: number, h: number): Rect {
  const dui = curDUI();
  const { group, nextAlloc } = dui;
  if (nextAlloc.style === duiAllocRectStyles.FixedWidthAndAlignRight) {
    const right = group ? group.rc.maxx + group.offset.x : stage.width;
    const rc = rect(right - nextAlloc.width, dui.cy, nextAlloc.width, h);
    nextAlloc.reset();
    dui.maxy = Math.max(dui.maxy, rc.maxy);
    return rc;
  }
  const rc = rect(dui.cx, dui.cy, w, h);
  dui.cx = rc.maxx + dui.skin.xGap;
  dui.maxx = Math.max(dui.maxx, rc.maxx);
  dui.maxy = Math.max(dui.maxy, rc.maxy);
  return rc;
}

/** Only the next allocation takes these. */
export function duiNextAlloc(style: AllocParams["style"], width: number): void {
  Object.assign(curDUI().nextAlloc, { style, width });
}

/** In the usual size it stands level with the letters of the buttons and fields beside it. */
export function duiAllocTextRect(font: string, text: string): Rect {
  const dui = curDUI();
  const { x, y } = calcTextSizeExact(size, text, font);
  const lowered = font === dui.skin.defaultFont ? dui.skin.button.extendY : 0;
  dui.cy += lowered;
  const rc = duiAllocRect(x, y);
  dui.cy -= lowered;
  return rc;
}

/** The outer rectangle is the one allocated. */
export function duiAllocTextRectWithBorder(
  font: string,
  text: string,
  extendX: number,
  extendY: number,
): Alloc2RectResult {
  const { x, y } = calcTextSizeExact(size, text, font);
  return duiAlloc2Rect(x, y, extendX, extendY);
}

/** The inner one is for a line of text, and begins so far from the left. */
export function duiAllocTextRectWithFixedSize(
  w: number,
  h: number,
  inset: number,
): Alloc2RectResult {
  const { fontSize } = curDUI().skin;
  const outer = duiAllocRect(w, h);
  const inner = rect(outer.x + inset, outer.y + (h - fontSize) / 2, outer.w - inset, fontSize);
  return G.frame.struct(Alloc2RectResult, inner, outer);
}

export function duiAlloc2Rect(
  innerWidth: number,
  innerHeight: number,
  bx: number,
  by: number,
): Alloc2RectResult {
  const outer = duiAllocRect(innerWidth + 2 * bx, innerHeight + 2 * by);
  const inner = rect(outer.x + bx, outer.y + by, innerWidth, innerHeight);
  return G.frame.struct(Alloc2RectResult, inner, outer);
}

export function duiNextLine(): void {
  duiNextCustomLine(curDUI().skin.yGap);
}

/** `space` is the gap above the new line. */
export function duiNextCustomLine(space: number): void {
  const dui = curDUI();
  dui.cx = dui.group?.ox ?? 0;
  dui.cy = dui.maxy + space;
}

export function duiNextXMove(dx: number): void {
  curDUI().cx += dx;
}

/** Up to the right edge, short of the scroll bar. */
export function duiXLeftSpace(): number {
  const { cx, group, skin } = curDUI();
  if (!group) return stage.width - cx;
  return group.rc.maxx + group.offset.x - group.borderX - skin.group.scrollBarSize - cx;
}

/** Until `endCompact` everything stands close together. */
export function beginCompact(): CompactState {
  const { skin } = curDUI();
  const { extendX, extendY } = skin.group;
  const state = G.frame.struct(CompactState, skin.xGap, skin.yGap, extendX, extendY);
  skin.xGap = skin.yGap = skin.group.extendX = skin.group.extendY = 0;
  return state;
}

export function endCompact({ xGap, yGap, extendX, extendY }: CompactState): void {
  const { skin } = curDUI();
  Object.assign(skin, { xGap, yGap });
  Object.assign(skin.group, { extendX, extendY });
}
