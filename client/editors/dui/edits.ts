/** Fields that are typed into, and lists to choose from. They give the value as it stands now. */
import { calcTextSizeExact } from "../../src/module/combat/core/font";
import { Rect, rectContains, type Vec2 } from "../../src/module/combat/core/rect";
import { curDUI } from "./current";
import { duiBeginGroup, duiEndGroup } from "./groups";
import { duiAllocID } from "./ids";
import { isClicked, isHot, makeInteractionRect } from "./interaction";
import { beginCompact, duiAllocRect, duiNextLine, endCompact, rect } from "./layout";
import { type ComboOption, type DuiContext, InteractionType } from "./records";
import { duiSelectWithSize } from "./widgets";

const NO_OPTION = "-";
const MOST_OPTIONS_SEEN = 12;
const ARROW = "▾";
const measured: Vec2 = { x: 0, y: 0 };

/** The text that is being typed, or `text`. */
export function duiEditStr(id: string, text: string): string {
  const dui = curDUI();
  const { skin, textInput, curEdit } = dui;
  const rc = fieldRect();
  const interaction = makeInteractionRect(duiAllocID(id), rc, InteractionType.Click);
  const isEdited = interaction.equals(curEdit);
  // While the text input is visible it shows the letters itself, so the field draws none. If it is
  // hidden because the field is scrolled out of the group, `text` is drawn instead.
  drawField(rc, isEdited || isHot(interaction), isEdited && textInput.visible ? "" : text);
  if (isEdited) {
    // Marks that the edited field was drawn in this frame; the click that starts an edit sets it
    // as well.
    dui.isEditSeen = true;
    placeTextInput(dui, rc);
    return textInput.text;
  }
  // The click's own frame still returns `text`. From the next frame on, the text input's content
  // is returned, whether or not it is a sensible value.
  if (isClicked(interaction)) {
    curEdit.initFrom(interaction);
    dui.isEditSeen = true;
    dui.textInputLastNumberString = undefined;
    textInput.set({ visible: true, text, fontSize: skin.fontSize });
    placeTextInput(dui, rc);
    textInput.focus();
    textInput.selectAll();
  }
  return text;
}

/** The number as it reads when it has been typed whole; nothing while the field is not being edited. */
export function duiEditNumberStr(id: string, value: string): string | undefined {
  const dui = curDUI();
  // Compares ids before the field is drawn, so `duiAllocID` has to give the same id here and
  // inside `duiEditStr`. In the frame of the opening click the result is still undefined.
  if (dui.curEdit.id !== duiAllocID(id)) {
    duiEditStr(id, value);
    return undefined;
  }
  // The raw text is kept because the value can't hold a half-typed "-" or "3."; `duiEditStr` draws
  // it when the text input is hidden.
  const typed = duiEditStr(id, dui.textInputLastNumberString ?? value);
  dui.textInputLastNumberString = typed;
  const number = Number(typed);
  // "12x" gives NaN and "1e999" Infinity, and both return undefined, so the callers keep their
  // value. "1e3" returns "1000".
  return Number.isFinite(number) ? String(number) : undefined;
}

export function duiEditInt(id: string, value: number): number {
  const typed = duiEditNumberStr(id, String(value));
  // `trunc` cuts towards zero: -3.7 becomes -3, where `floor` would give -4.
  return typed === undefined ? value : Math.trunc(Number(typed));
}

export function duiEditNumber(id: string, value: number): number {
  const typed = duiEditNumberStr(id, String(value));
  return typed === undefined ? value : Number(typed);
}

/** -1 stands for no option. A click opens the list of them, from which the value comes a frame later. */
export function duiCombo<T = number>(
  id: string,
  options: readonly ComboOption<T>[],
  value: T | -1,
): T | -1 {
  const dui = curDUI();
  const rc = fieldRect();
  const interaction = makeInteractionRect(duiAllocID(id), rc, InteractionType.Click);
  const chosen = options.find((option) => option.value === value);
  drawField(rc, isHot(interaction), chosen?.text ?? NO_OPTION, ARROW);
  const isOpen = dui.menu?.id === interaction.id;
  // `duiContextMenu` notes the choice in one frame and the combo with the same id takes it here in
  // the next, which also closes the list.
  if (isOpen && dui.menu?.chosen) {
    const { chosen: taken } = dui.menu;
    dui.menu = undefined;
    return taken.value as T;
  }
  // A click on the field of an open list closes it. This relies on the list still being there when
  // the click is told, one frame after the release.
  if (isClicked(interaction))
    dui.menu = isOpen ? undefined : openMenu(interaction.id, rc, options, value);
  return value;
}

/** The open list of a combo, over everything else. */
export function duiContextMenu(): void {
  const dui = curDUI();
  const { menu, mouse } = dui;
  if (!menu) return;
  // Runs after the widgets. A list marked in one frame is dropped here in the next, which leaves
  // its combo one turn to take the choice or to see a click on its own field; dropped at once,
  // that click would open the list again.
  if (menu.isClosing || menu.chosen) {
    dui.menu = undefined; // its combo has had its turn, or is gone
    return;
  }
  const { rc, id } = menu;
  dui.isInMenu = true;
  makeInteractionRect(`${id}/menu`, rc, InteractionType.None, false);
  const gaps = beginCompact();
  dui.scopes.length = 0;
  duiBeginGroup(`${id}/menu`, rc, menu.offset);
  const width = rc.w - dui.skin.group.scrollBarSize;
  menu.options.forEach((option, at) => {
    const isCurrent = option.value === menu.value;
    // The position in the id keeps two options with the same text apart.
    if (duiSelectWithSize(`${option.text}§${id}/${at}`, isCurrent, width, rowHeight(dui)))
      menu.chosen = option;
    duiNextLine();
  });
  duiEndGroup();
  endCompact(gaps);
  dui.isInMenu = false;
  // A release outside the list only marks it. A release inside, as after a click on an option,
  // leaves it to `chosen`.
  menu.isClosing = mouse.hasUpEvent && !rectContains(rc, mouse.x, mouse.y);
}

/**
 * Nothing is written back here: while the edit lasted, every call of the field already gave its
 * text to the caller. Clearing the last string keeps it out of the next number field.
 */
export function endEdit(dui: DuiContext): void {
  dui.curEdit.reset();
  dui.textInput.blur();
  dui.textInput.visible = false;
  dui.textInputLastNumberString = undefined;
}

const rowHeight = ({ skin }: DuiContext): number => skin.fontSize + 2 * skin.select.extendY;

function openMenu(
  id: string,
  field: Rect,
  options: readonly ComboOption<unknown>[],
  value: unknown,
): DuiContext["menu"] {
  const dui = curDUI();
  const row = rowHeight(dui);
  const { scrollBarSize } = dui.skin.group;
  // Five options give five rows, thirty give twelve, and the rest is reached by scrolling. The
  // scroll bar's size is added in either case.
  const height = row * Math.min(options.length, MOST_OPTIONS_SEEN) + scrollBarSize;
  // Without options this is -Infinity, and the field's own width wins in the `Math.max` below.
  const widest = Math.max(
    ...options.map(({ text }) => calcTextSizeExact(measured, text, dui.skin.defaultFont).x),
  );
  // If the list would pass the surface's lower edge it opens above the field, but not higher than
  // 0.
  const fits = field.maxy + height <= dui.g.height;
  const rc = new Rect().init(
    field.x,
    fits ? field.maxy : Math.max(0, field.y - height),
    Math.max(field.w, widest + 2 * dui.skin.select.extendX + scrollBarSize),
    height,
  );
  const at = options.findIndex((option) => option.value === value);
  // Scrolls so that the current option has six rows above it: for index 10 the offset is -4 rows,
  // while for index 3, or -1 when nothing matches, it stays 0.
  const offset = { x: 0, y: -row * Math.max(0, at - MOST_OPTIONS_SEEN / 2) };
  return { id, rc, options, value, offset, chosen: undefined, isClosing: false };
}

function fieldRect(): Rect {
  const { skin } = curDUI();
  return duiAllocRect(skin.editor.width, skin.fontSize + 2 * skin.select.extendY);
}

function drawField(rc: Rect, isLit: boolean, text: string, sign = ""): void {
  const { skin, g } = curDUI();
  const { colorNormal, extendX, extendY, colorText } = skin.select;
  const { colorBorder, colorHot } = skin.button;
  g.drawRect(rc.x, rc.y, rc.w, rc.h, colorNormal, isLit ? colorHot : colorBorder, isLit ? 3 : 1);
  const [font, y] = [skin.defaultFont, rc.y + extendY];
  const signWidth = sign && skin.fontSize;
  g.fillText(
    shorten(text, rc.w - 2 * extendX - Number(signWidth)),
    rc.x + extendX,
    y,
    font,
    colorText,
  );
  g.fillText(sign, rc.maxx - extendX, y, font, colorBorder, "right");
}

/** What does not fit into the field ends in dots. */
function shorten(text: string, width: number): string {
  const { defaultFont } = curDUI().skin;
  const widthOf = (part: string) => calcTextSizeExact(measured, part, defaultFont).x;
  if (widthOf(text) <= width) return text;
  // A first guess from the average width of a letter: 40 letters that take 300 leave 20 for a room
  // of 150. The loop then drops letters until the dots fit too; the guess is never raised, so a
  // text with narrow letters in front may end a little early.
  let length = Math.floor((text.length * width) / widthOf(text));
  while (length > 0 && widthOf(`${text.slice(0, length)}…`) > width) length--;
  return `${text.slice(0, length)}…`;
}

/** It follows its field, and goes with one that is scrolled away. */
function placeTextInput({ textInput, group, skin }: DuiContext, { x, y, w, h }: Rect): void {
  const { extendX, extendY } = skin.select;
  textInput.setXY(x + extendX, y + extendY).setSize(w - 2 * extendX, h - 2 * extendY);
  // Outside a group the field is measured against itself, so the input stays visible.
  const rc = group?.rc ?? rect(x, y, w, h);
  // The input is hidden as soon as a part of the field passes the group's upper or lower edge: in
  // a group from 100 to 300, a field 30 high at y 280 ends at 310. The edit goes on, and the input
  // returns when the field is back in full.
  textInput.visible = y >= rc.y && y + h <= rc.maxy;
}
