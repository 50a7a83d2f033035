/*
 * Opens and closes the one clipped area in which widgets can be laid out and scrolled. Beginning a
 * group moves the layout cursor to its scrolled origin and clips the drawing; the widgets between
 * then push `maxx` and `maxy` outwards, and ending it turns that reach into the content's size.
 * Scrolling works on the caller's `offset`, so the position lasts from frame to frame though the
 * group itself does not. Each begin needs its end before the next group.
 */
import { clamp } from "../../../engine";
import { G } from "../../src/module/combat/core/global";
import { type Rect, rectContains, type Vec2 } from "../../src/module/combat/core/rect";
import { assert } from "../../src/module/combat/core/utils";
import { curDUI } from "./current";
import { duiIsOver, isHot, makeInteractionRect } from "./interaction";
import { rect } from "./layout";
import { Group, InteractionType } from "./records";

const WHEEL_STEP = 0.8;
const SHORTEST_THUMB = 40;

/** `offset` is the caller's, and changes when the group is scrolled. */
export function duiBeginGroup(id: string, rc: Rect, offset: Vec2, noBG = false): void {
  const dui = curDUI();
  const { extendX, extendY, colorBG, colorBorder } = dui.skin.group;
  assert(!dui.group, `group ${id} inside another`);
  const group = (dui.group = G.frame.struct(Group, id, rc, offset, extendX, extendY));
  // The origin already holds the scroll offset, so widgets are laid out at their scrolled places
  // and need no shift of their own.
  dui.cx = dui.maxx = group.ox;
  dui.cy = dui.maxy = group.oy;
  dui.isOverGroup = rectContains(rc, dui.mouse.x, dui.mouse.y);
  if (!noBG) dui.g.drawRect(rc.x, rc.y, rc.w, rc.h, colorBG, colorBorder, 1);
  dui.g.save();
  dui.g.clipRect(rc);
}

/** Gives the rectangle that the content takes. */
export function duiEndGroup(scroll = true): Rect {
  const dui = curDUI();
  const { group, maxx, maxy, g } = dui;
  assert(group, "no group is open");
  // The clip goes before the bars are drawn, but the group stays open until after `duiScroll`, as
  // the bars take their id and hover test from it.
  g.restore();
  const { scrollBarSize } = dui.skin.group;
  const { ox, oy, rc, offset } = group;
  const content = rect(ox, oy, maxx - ox + scrollBarSize, maxy - oy + scrollBarSize);
  if (scroll) duiScroll(rc, content, offset);
  dui.group = undefined;
  dui.isOverGroup = false;
  dui.maxx = 0;
  return content;
}

/** By the wheel, or by the bars, which stand where there is more than `rc` can show. */
export function duiScroll(rc: Rect, content: Rect, offset: Vec2): void {
  const { mouse } = curDUI();
  // `content` is already shifted by the offset, which is taken out again: a bottom at 450 with
  // offset -50 and `rc` ending at 300 leaves 450 + 50 - 300 = 200 to scroll.
  const moreY = Math.max(0, content.maxy - offset.y - rc.maxy);
  const moreX = Math.max(0, content.maxx - offset.x - rc.maxx);
  if (mouse.wheel !== 0 && duiIsOver(rc)) {
    // The wheel moves the content sideways only when nothing is left to scroll vertically.
    if (moreY > 0) offset.y -= mouse.wheel * WHEEL_STEP;
    else offset.x -= mouse.wheel * WHEEL_STEP;
  }
  if (moreY > 0) offset.y += dragBar("y", rc, moreY, offset.y);
  if (moreX > 0) offset.x += dragBar("x", rc, moreX, offset.x);
  // This also pulls the offset back when the content has shrunk, down to 0 when all of it fits.
  offset.y = clamp(offset.y, -moreY, 0);
  offset.x = clamp(offset.x, -moreX, 0);
}

/** Draws a bar, and tells how far it has been dragged, in the offset's units. */
function dragBar(axis: "x" | "y", rc: Rect, more: number, offset: number): number {
  const { skin, g, mouse, group, curInteract } = curDUI();
  const { scrollBarSize: thick, colorBorder } = skin.group;
  const isUpright = axis === "y";
  const length = (isUpright ? rc.h : rc.w) - thick;
  // The callers make sure that `more` is above 0. With length 300 and more 300 the thumb is 150
  // long, and offset -100 puts it at 150 * 100 / 300 = 50.
  const thumb = Math.max(SHORTEST_THUMB, (length * length) / (length + more));
  const at = ((length - thumb) * clamp(-offset, 0, more)) / more;
  const bar = isUpright
    ? rect(rc.maxx - thick, rc.y + at, thick, thumb)
    : rect(rc.x + at, rc.maxy - thick, thumb, thick);
  // Unrecorded, so `lastInteraction` still names the last widget of the content.
  const interaction = makeInteractionRect(
    `${group?.id}/bar/${axis}`,
    bar,
    InteractionType.Click,
    false,
  );
  // The press lasts until the release, so the drag goes on when the pointer leaves the bar.
  const isHeld = interaction.equals(curInteract);
  const colour = isHeld || isHot(interaction) ? skin.button.colorHot : colorBorder;
  g.drawRect(bar.x + 2, bar.y + 2, bar.w - 4, bar.h - 4, colour);
  // In the example above, 10 pixels of pointer give -10 * 300 / 150 = -20 of offset, which moves
  // the thumb by the same 10.
  return isHeld ? (-(isUpright ? mouse.dy : mouse.dx) * more) / Math.max(1, length - thumb) : 0;
}
