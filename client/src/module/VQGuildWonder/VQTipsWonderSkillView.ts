/*
 * Draws one wonder's skill from the row that `onEnable` is given, and sends off its use when the
 * button is tapped. `redraw` takes everything anew from that row, the guild's present level and
 * the skill's waiting time, so it can run again whenever one of these has changed.
 */
import { UI_VQTipsWonderSkillView } from "../../../res/ui/VQGuildWonder";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import type { VQGuildWonderTbl } from "../../tbl";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import { canUse, levelOf, readyAt, skillOf } from "./skills";
import { raiseText, skillText } from "./skillText";
import { VQGuildWonderMgr } from "./VQGuildWonderMgr";

enum Page {
  Words,
  Ready,
  Used,
}

/** A skill of a wonder: what it does, and its use where it has one. */
export class VQTipsWonderSkillView extends FUIBase<UI_VQTipsWonderSkillView> {
  static override ui = UI_VQTipsWonderSkillView;
  override closesOnMask = true;

  // Mates build on while he reads.
  protected override readonly follows = [EventName.VQ_GUILD_WONDER_DATA_REFRESH];
  private row: VQGuildWonderTbl | undefined = undefined;

  override onAwake(): void {
    // The row is read at the tap, so the one handler serves whichever row is shown by then.
    this.ui.m_btn_use.onClick(this, () => {
      const skill = this.row && skillOf(this.row);
      if (skill) VQGuildWonderMgr.ins.unionWonderSkill(skill.id);
      this.close();
    });
  }

  override onEnable(row: VQGuildWonderTbl): void {
    this.row = row;
    this.redraw();
  }

  protected override redraw(): void {
    const { row, ui } = this;
    if (!row) return;
    const isReached = levelOf(row.type) >= row.wonder_level;
    const raise = raiseText(row);
    ui.m_tipBg.quality = isReached ? 5 : 1;
    ui.m_icon.url = VQGuildMgr.getWonderSkillIcon(row.type, row.wonder_level, true);
    ui.m_lab_name.text = row.effect_name ?? "";
    ui.m_lab_tag.text = isReached
      ? row.skill_act === 1
        ? "每天可用一次"
        : "一直生效"
      : (row.effect_desc2 ?? "").replace("{0}", `${row.wonder_level}`);
    ui.m_lab_desc.text = skillText(row);
    ui.m_lab_prop.text = raise;
    ui.m_lab_prop.visible = raise !== "";
    ui.m_rewards.show(skillOf(row)?.effect_reward);
    const time = readyAt(row);
    // Below the level, or for a skill that simply works, the words stay. A reached skill with
    // `readyAt` above 0 fails `canUse` and shows as used.
    ui.m_c1.selectedIndex = canUse(row) ? Page.Ready : isReached && time ? Page.Used : Page.Words;
    // At the end `readyAt` gives 0, so this redraw turns the page from used to ready.
    if (time) ui.m_lab_time.until(time, { onEnd: () => this.redraw() });
  }
}
