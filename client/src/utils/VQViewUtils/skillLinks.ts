import { game } from "../../game";
import { EventName } from "../../manager/EventName";

/** Opens the tips of a linked skill: `label.onLink(this, onLinkSkill)`. A link is "id", "id,level" or "id,level,style". */
export function onLinkSkill(link: number | string): void {
  const [skillId, lv = 0, style = 0] = String(link).split(",").map(Number);
  if (!skillId) return;
  const record = game.FGUITipsManager?.ins.getData(EventName.VQ_SKILL_DESC_TIP);
  if (record) Object.assign(record, { skillId, lv, style }).show();
}
