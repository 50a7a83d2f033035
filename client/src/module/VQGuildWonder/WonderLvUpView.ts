/*
 * Tells that a wonder has reached its present level: the old and new number, the attributes that
 * changed, and the skill if this level has one. It works from the wonder's kind alone and compares
 * the current level with the one just below, so a jump over several levels shows only the last
 * step.
 */
import { type eUnionWonderType, SoundEnum } from "../../../message/enums";
import { UI_WonderLvUpView } from "../../../res/ui/VQGuildWonder";
import { FUIBase } from "../../manager/FGUI";
import { VQGuildWonderTbl, VQPropTbl } from "../../tbl";
import { showSK } from "../../utils/VQViewUtils";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import { propValue, wonderSkeleton } from "./look";
import { levelOf } from "./skills";
import { levelProps } from "./rules/wonders";
import { skillText } from "./skillText";
import { VQGuildWonderMgr } from "./VQGuildWonderMgr";

const SCALE = 1.3;

/** A wonder has grown. */
export class WonderLvUpView extends FUIBase<UI_WonderLvUpView> {
  static override ui = UI_WonderLvUpView;
  override openSoundId = SoundEnum.VQ_SPECIAL_GET_REWARD_SOUND;

  override onEnable(kind: eUnionWonderType): void {
    const { ui } = this;
    const level = levelOf(kind);
    const row = VQGuildWonderTbl.getCfgByTypeAndLv(kind, level);
    const before = new Map(levelProps(kind, level - 1).map(([key, value]) => [key, value]));
    ui.m_lab_name.text = VQGuildWonderMgr.ins.getName(kind);
    // Keeps a wonder at level 0 from showing -1 as its old level.
    ui.m_lab_old.text = `${Math.max(level - 1, 0)}级`;
    ui.m_lab_new.text = `${level}级`;
    // An attribute that is new at this level has nothing in `before`, so it passes too and is
    // listed as rising from 0.
    const raised = levelProps(kind, level).filter(([key, value]) => value !== before.get(key));
    ui.m_list.visible = raised.length > 0;
    ui.m_list.setData(raised, ([key, value], cell) => {
      cell.m_title.text = `全体${VQPropTbl.getName(key)}`;
      cell.m_value.text = propValue([key, before.get(key) ?? 0]);
      cell.m_next.text = propValue([key, value]);
    });
    // A missing row gives undefined, which ends as 0, the page without a skill.
    ui.m_c1.selectedIndex = Number(Boolean(row?.effect_id.length));
    if (row?.effect_id.length) {
      ui.m_icon.url = VQGuildMgr.getWonderSkillIcon(kind, level, true);
      ui.m_lab_skill.text = row.effect_name ?? "";
      ui.m_lab_desc.text = skillText(row);
    }
    void showSK(wonderSkeleton(kind), ui.m_spine, { scale: SCALE, aniName: "idle_a" });
  }
}
