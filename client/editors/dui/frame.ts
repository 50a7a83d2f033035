/** A frame of the debug UI, from `duiBegin` to `duiEnd`; between them each widget is one call. */
import { stage } from "../../../engine";
import { curDUI, setCurDUI } from "./current";
import { duiContextMenu, endEdit } from "./edits";
import { duiBeginGroup, duiEndGroup } from "./groups";
import { duiNextCustomLine, rect } from "./layout";
import type { DuiContext } from "./records";
import { duiLabel } from "./widgets";

const TIP_SCALE = 0.8;
const TIP_GAP = 16;

export function duiBegin(context: DuiContext): void {
  setCurDUI(context);
  context.lastHot.reset();
  context.g.setSize(stage.width, stage.height);
  context.g.clear();
  context.scopes.length = 0;
  context.nextAlloc.reset();
  context.group = undefined;
  context.isOverGroup = context.isEditSeen = false;
  context.cx = context.cy = context.maxx = context.maxy = 0;
}

export function duiEnd(): void {
  const dui = curDUI();
  const { mouse, curHot, curInteract, curExecuted, curEdit, textInput } = dui;
  duiContextMenu();
  curHot.initFrom(dui.lastHot);
  if (mouse.hasDownEvent) curInteract.initFrom(curHot);
  curExecuted.reset();
  if (mouse.hasUpEvent) {
    if (curInteract.equals(curHot)) curExecuted.initFrom(curInteract);
    if (!curInteract.equals(curEdit)) endEdit(dui);
    curInteract.reset();
  }
  // The enter key, another window or a field that is drawn no more ends the typing as well.
  if (curEdit.id && !(dui.isEditSeen && textInput.focused)) endEdit(dui);
  if (dui.tips.length > 0) {
    duiTips();
    dui.tips.length = 0;
  }
  dui.g.flush();
  setCurDUI(undefined);
}

/** In a box beside the pointer, which is as large as the tips of the last frame were. */
function duiTips(): void {
  const { mouse, lastTipSize, tips, skin, g } = curDUI();
  const { width, height } = lastTipSize;
  const x = mouse.x + width > stage.width ? mouse.x - width : mouse.x;
  const y = mouse.y + height > stage.height ? mouse.y - height : mouse.y;
  const { shadowOffset: shadow, shadowColor } = skin.tips;
  g.drawRect(x - shadow, y - shadow, width + 2 * shadow, height + 2 * shadow, shadowColor);
  duiBeginGroup("tips", rect(x, y, width, height), { x: 0, y: 0 });
  for (const { text, color } of tips) {
    duiLabel(text, color, TIP_SCALE);
    duiNextCustomLine(TIP_GAP);
  }
  const content = duiEndGroup(false);
  // The content begins inside the border.
  const { extendX, extendY } = skin.group;
  Object.assign(lastTipSize, { width: content.w + extendX, height: content.h + extendY });
}
