/*
 * Builds the floating prompts that announce a gain, or a loss when the count is negative. Both
 * builders fill a fresh prompt, hang the caller's data on it, start its animation and return it
 * unplaced, so the caller has to add it to the screen. They share the sign rule in `signed`.
 */
import { escapeMarkup } from "../../../../engine";
import { onDark } from "../../../res/ui/VQCommon";
import { UI_VQFloatPromptItem2, UI_VQFloatPromptItem3 } from "../../../res/ui/VQCommon/prompts";
import type { ItemKey } from "../../tbl";
import { StringUtils } from "../../utils/StringUtils";
import type { GainLook, GainSource } from "../floatText/FloatEffect";
import { ItemMgr } from "../item/ItemMgr";
import { frameOf, shownGrade } from "../item/rewardLook";

/** Picture, name and count on a dark band. */
export function namedGain(
  id: ItemKey | null | undefined,
  count: number,
  look: GainLook,
): UI_VQFloatPromptItem2 {
  const prompt = UI_VQFloatPromptItem2.create();
  prompt.data = look;
  const { icon, name } = look;
  let color: string = onDark.main;
  // A picture given in `look` wins over the item's own, and then frame and quality colour are left
  // out even if `id` is set.
  if (icon) prompt.m_icon2.url = icon;
  else if (id) {
    prompt.m_iconBg.url = frameOf(id);
    prompt.m_icon1.url = ItemMgr.getItemIcon(id);
    color = ItemMgr.getQualityColor(shownGrade(ItemMgr.getQuality(id)) - 1, true);
  }
  // The title is read as markup, so a bracket in a name must not pass for a tag.
  const words = escapeMarkup(name ?? (id ? ItemMgr.getItemName(id) : ""));
  prompt.m_title.text = `[color=${color}]${words}[/color]  ${signed(count)}`;
  prompt.m_t0.play();
  return prompt;
}

/** Picture and count alone, for over a scene. */
export function bareGain(id: ItemKey, count: number, source: GainSource): UI_VQFloatPromptItem3 {
  const prompt = UI_VQFloatPromptItem3.create();
  const { m_item: item } = prompt;
  prompt.data = source;
  item.m_state.selectedPage = source.isCrit ? "crit" : "normal";
  item.m_icon.url = ItemMgr.getItemIcon(id);
  item.m_title.text = signed(count);
  (source.isCrit ? item.m_t1 : item.m_t0).play();
  return prompt;
}

function signed(count: number): string {
  // Zero counts as a gain: 0 gets the plus, -3 gets no prefix here.
  return (count < 0 ? "" : "+") + StringUtils.convertNum(count);
}
