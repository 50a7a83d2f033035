import { G } from "../../src/module/combat/core/global";
import { type Rect, rectContains } from "../../src/module/combat/core/rect";
import { curDUI } from "./current";
import { Interaction, type InteractionType } from "./records";

/** What lies outside the open group is cut off, and what lies under the open menu is covered. */
export function duiIsOver(rc: Rect): boolean {
  const { mouse, group, isOverGroup, menu, isInMenu } = curDUI();
  if (group && !isOverGroup) return false;
  if (menu && !isInMenu && rectContains(menu.rc, mouse.x, mouse.y)) return false;
  return rectContains(rc, mouse.x, mouse.y);
}

/** Enters a widget. The last one under the pointer takes the hover and the press. */
export function makeInteractionRect(
  id: string,
  rc: Rect,
  type: InteractionType,
  record = true,
): Interaction {
  const dui = curDUI();
  const interaction = G.frame.struct(Interaction, id, type);
  if (duiIsOver(rc)) dui.lastHot.initFrom(interaction);
  if (record) dui.lastInteraction.initFrom(interaction);
  return interaction;
}

export function isHot(interaction: Interaction): boolean {
  return interaction.equals(curDUI().curHot);
}

export function isClicked(interaction: Interaction): boolean {
  return interaction.equals(curDUI().curExecuted);
}
