/*
 * Shows one skill's present and next effect, the role level it asks for and the skill that has to
 * be finished before it. The entry comes from the practice ground when a skill is tapped; the
 * unfinished predecessor is looked up here from the player's current data.
 */
import { UI_VQTipsMasterSkillView } from "../../../res/ui/VQGuildYard";
import { DC } from "../../manager/DataCenter";
import { FUIBase } from "../../manager/FGUI";
import { closeWithoutGuild } from "../VQGuild/view/closeWithoutGuild";
import { missingBefore, skillProps } from "./rules";
import { type MasterEntry } from "./VQGuildMasterView";
import { skillIcon } from "./skillIcon";

/** One skill of the practice ground. */
export class VQTipsMasterSkillView extends FUIBase<UI_VQTipsMasterSkillView> {
  static override ui = UI_VQTipsMasterSkillView;
  override closesOnMask = true;

  override onEnable({ cfg, lv }: MasterEntry): void {
    closeWithoutGuild(this);
    const { ui } = this;
    // With 20 per level, "+{0}" at level 3 becomes "+60".
    const textAt = (level: number) =>
      cfg.props_desc1.replace("{0}", `${skillProps(cfg, level)[0]?.[1] ?? 0}`);
    ui.m_icon.icon = skillIcon(cfg);
    ui.m_name.text = cfg.step_name;
    ui.m_lv.text = `${lv}/${cfg.maxlevel}级`;
    ui.m_now.m_value.text = lv > 0 ? textAt(lv) : "还没学";
    // At the top level there is no next effect, so its row is hidden.
    ui.m_next.visible = lv < cfg.maxlevel;
    ui.m_next.m_value.text = textAt(lv + 1);
    ui.m_open.m_value.text = `角色${cfg.firstlevel}级`;
    const before = missingBefore(DC.selfVo.userGuildMasterData, cfg);
    ui.m_before.visible = before !== undefined;
    ui.m_before.m_value.text = before?.step_name ?? "";
    ui.m_desc.setVars({ text: cfg.step_desc });
  }
}
