/** Each draws itself, and tells at once what the user has done to it. */
import { makeFontName } from "../../src/module/combat/core/font";
import type { Rect } from "../../src/module/combat/core/rect";
import { curDUI } from "./current";
import { duiAllocID, duiTrimID } from "./ids";
import { isClicked, isHot, makeInteractionRect } from "./interaction";
import {
  duiAlloc2Rect,
  duiAllocTextRect,
  duiAllocTextRectWithBorder,
  duiAllocTextRectWithFixedSize,
  duiNextLine,
  duiXLeftSpace,
} from "./layout";
import { type Alloc2RectResult, InteractionType } from "./records";

const TEXT_BUTTON_HOT = "#1F1F1F";
const HOT_RECT_TEXT = "#000";
const MULTI_LINE_WIDTH = 3;

/** `noRect` leaves it out of hovering. */
export function duiLabel(text: string, color?: string, scale?: number, noRect = false): string {
  const { skin, g } = curDUI();
  const font = scale === undefined ? skin.defaultFont : scaledFont(scale);
  const rc = duiAllocTextRect(font, text);
  // A label's interaction can be hot but is never drawn differently. Registering it also makes it
  // the `lastInteraction`, which `noRect` prevents.
  if (!noRect) makeInteractionRect(duiAllocID(text), rc, InteractionType.None);
  g.fillText(text, rc.x, rc.y, font, color ?? skin.labelColor);
  return text;
}

/** A line for every `rowCharNum` characters. */
export function duiLabelMultiLine(
  text: string,
  rowCharNum: number,
  color?: string,
  scale?: number,
): string {
  // With 25 characters and `rowCharNum` 10 the rows begin at 0, 10 and 20. `rowCharNum` must be
  // above 0, or the loop would not end; an empty text draws nothing.
  for (let at = 0; at < text.length; at += rowCharNum) {
    // Breaks come only between rows, so the next widget stands beside the last row unless the
    // caller starts a new line.
    if (at > 0) duiNextLine();
    duiLabel(text.slice(at, at + rowCharNum), color, scale);
  }
  return text;
}

/**
 * True for a single frame, the one after the release, because `duiEnd` settles the clicks. The
 * size comes from the visible label, while the id takes the whole text, so two buttons can read
 * the same and stay apart.
 */
export function duiButton(text: string): boolean {
  const { skin, g } = curDUI();
  const { extendX, extendY, colorText } = skin.button;
  const label = duiTrimID(text);
  const { inner, outer } = duiAllocTextRectWithBorder(skin.defaultFont, label, extendX, extendY);
  // The ground is drawn first, or it would cover the label.
  const isDone = buttonGround(text, outer);
  g.fillText(label, inner.x, inner.y, skin.defaultFont, colorText);
  return isDone;
}

/**
 * The label is not fitted to the size: one that is too long runs over both edges.
 */
export function duiButtonWithSize(text: string, width: number, height: number): boolean {
  const area = duiAllocTextRectWithFixedSize(width, height, 0);
  const isDone = buttonGround(text, area.outer);
  centredLabel(text, area);
  return isDone;
}

/**
 * Only the letters show the hover, as there is no ground. The clickable area is just the measured
 * text, without a border around it.
 */
export function duiTextButton(text: string, fontScale = 1): boolean {
  const { skin, g } = curDUI();
  const [label, font] = [duiTrimID(text), scaledFont(fontScale)];
  const rc = duiAllocTextRect(font, label);
  const interaction = makeInteractionRect(duiAllocID(text), rc, InteractionType.Click);
  const color = isHot(interaction) ? TEXT_BUTTON_HOT : skin.button.colorText;
  g.fillText(label, rc.x, rc.y, font, color);
  return isClicked(interaction);
}

/** A place of the caller's own that can be clicked. Its id stands in no scope. */
export function duiHotRect(id: string, rc: Rect, color?: string, text?: string): boolean {
  const { skin, g } = curDUI();
  const { colorHot, colorBorder } = skin.button;
  // The id is used as it is, so the caller must keep it different from the ids of other widgets.
  // Nothing is allocated either, and the layout cursor stays where it was.
  const interaction = makeInteractionRect(id, rc, InteractionType.Click);
  // Without a colour nothing is drawn here, not even for the hover, but clicks still count.
  if (color) g.drawRect(rc.x, rc.y, rc.w, rc.h, isHot(interaction) ? colorHot : color, colorBorder);
  if (text) {
    // `fillText` is given the top of the line: a rectangle centred at 130 with font size 28 puts
    // it at 130 - 14 = 116.
    const top = rc.centerY - skin.fontSize / 2;
    g.fillText(text, rc.centerX, top, skin.defaultFont, HOT_RECT_TEXT, "center");
  }
  return isClicked(interaction);
}

/** The caller turns its own flag. `showMultiFlag` stands for flags that differ. */
export function duiChecker(id: string, on: boolean, showMultiFlag = false): boolean {
  const { skin, g } = curDUI();
  const { size, extendSize, colorBG, colorBorder, borderSize, colorNormal, colorHot } =
    skin.checker;
  // Size 22 with 11 on each side gives an outer square of 44, so the ring has radius 22 and the
  // dot inside it radius 11.
  const { inner, outer } = duiAlloc2Rect(size, size, extendSize, extendSize);
  const interaction = makeInteractionRect(duiAllocID(id), outer, InteractionType.Click);
  g.drawCircle(outer.centerX, outer.centerY, outer.w / 2, colorBG, colorBorder, borderSize);
  // The mixed state goes before `on` and draws a dash in place of the dot; a click is reported all
  // the same.
  if (showMultiFlag) {
    const { x, maxx, centerY } = inner;
    g.drawLine(x, centerY, maxx, centerY, colorNormal, MULTI_LINE_WIDTH);
  } else if (on) {
    const color = isHot(interaction) ? colorHot : colorNormal;
    g.drawCircle(inner.centerX, inner.centerY, inner.w / 2, color);
  }
  return isClicked(interaction);
}

/**
 * Reports the click and keeps no choice: the caller stores what is selected and passes it in again
 * in the next frame.
 */
export function duiSelect(text: string, selected: boolean): boolean {
  const { skin, g } = curDUI();
  const { extendX, extendY, colorNormal, colorHot, colorBorder, borderSize, colorText } =
    skin.select;
  const label = duiTrimID(text);
  const { inner, outer } = duiAllocTextRectWithBorder(skin.defaultFont, label, extendX, extendY);
  const interaction = makeInteractionRect(duiAllocID(text), outer, InteractionType.Click);
  const fill = selected || isHot(interaction) ? colorHot : colorNormal;
  g.drawRect(outer.x, outer.y, outer.w, outer.h, fill, colorBorder, borderSize);
  g.fillText(label, inner.x, inner.y, skin.defaultFont, colorText);
  return isClicked(interaction);
}

export function duiSelectWithSize(
  text: string,
  selected: boolean,
  width: number,
  height: number,
): boolean {
  const { skin, g } = curDUI();
  // The idle ground and the border are those of a button; only the highlight comes from the
  // select's colours.
  const { colorNormal, colorBorder } = skin.button;
  const area = duiAllocTextRectWithFixedSize(width, height, 0);
  const { x, y, w, h } = area.outer;
  const interaction = makeInteractionRect(duiAllocID(text), area.outer, InteractionType.Click);
  const fill = selected || isHot(interaction) ? skin.select.colorHot : colorNormal;
  g.drawRect(x, y, w, h, fill, colorBorder);
  centredLabel(text, area);
  return isClicked(interaction);
}

/** The head of a part that opens and closes. Gives its new state. */
export function duiFold(text: string, open: boolean): boolean {
  const { skin, g } = curDUI();
  const { height, iconSize, padding, colorBG, colorBorder, borderSize, colorText } = skin.fold;
  // Leaves room for the icon with padding on both sides: 18 + 2 * 14 = 46.
  const inset = iconSize + 2 * padding;
  // The head takes the rest of the line, so its width depends on what already stands to its left.
  const { inner, outer } = duiAllocTextRectWithFixedSize(duiXLeftSpace(), height, inset);
  // Moves the cursor below the head at once, so the part that opens begins on its own line. The
  // rectangles above are already fixed and do not move.
  duiNextLine();
  const interaction = makeInteractionRect(duiAllocID(text), outer, InteractionType.Click);
  g.drawRect(outer.x, outer.y, outer.w, outer.h, colorBG, colorBorder, borderSize);
  g.fillText(text, inner.x, inner.y, skin.defaultFont, colorText);
  const iconColor = open ? skin.fold.colorOpen : skin.fold.colorClose;
  const iconY = outer.y + (height - iconSize) / 2;
  g.drawRect(outer.x + padding, iconY, iconSize, iconSize, iconColor);
  // The state flips only in the frame that sees the click. The caller has to store the result, or
  // the part falls back to its old state.
  return isClicked(interaction) ? !open : open;
}

/** Shows a text beside the pointer at the end of this frame. */
export function duiTip(text: string, color = curDUI().skin.labelColor): void {
  // Tips of one frame gather here and become rows of a single box, in the order of the calls.
  // `duiEnd` draws them after the widgets, so they lie on top, and then empties the list.
  curDUI().tips.push({ text, color });
}

/**
 * Rounds up to a whole size: scale 0.8 of 28 is 22.4 and becomes 23.
 */
function scaledFont(scale: number): string {
  const { fontName, fontSize } = curDUI().skin;
  return makeFontName(fontName, Math.ceil(scale * fontSize));
}

/**
 * The part that both kinds of button share: it registers the whole text as id, draws the box and
 * gives the click. The caller adds the label afterwards.
 */
function buttonGround(text: string, rc: Rect): boolean {
  const { skin, g } = curDUI();
  const { colorNormal, colorHot, colorBorder } = skin.button;
  const interaction = makeInteractionRect(duiAllocID(text), rc, InteractionType.Click);
  g.drawRect(rc.x, rc.y, rc.w, rc.h, isHot(interaction) ? colorHot : colorNormal, colorBorder);
  return isClicked(interaction);
}

function centredLabel(text: string, { inner }: Alloc2RectResult): void {
  const { skin, g } = curDUI();
  const { defaultFont, button } = skin;
  // `inner.y` is already centred, as (44 - 28) / 2 = 8 below the top for a height of 44. Across,
  // the middle is that of the whole box only with an inset of 0, which both callers pass.
  g.fillText(duiTrimID(text), inner.centerX, inner.y, defaultFont, button.colorText, "center");
}
