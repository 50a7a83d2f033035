/*
 * Lists the visits in which the player's shadow helped others, with today's count and the rule and
 * rewards from the settings row. It draws once on opening and again whenever the manager reports a
 * changed log.
 */
import { UI_VQTeamChapterLogView } from "../../../res/ui/VQTeamChapter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { VQTeamChapterParaTbl, VQTeamChapterTbl } from "../../tbl";
import { DateUtil } from "../../utils/DateUitl";
import { VQTeamChapterMgr } from "./VQTeamChapterMgr";

/** Where the player's shadow has helped. */
export class VQTeamChapterLogView extends FUIBase<UI_VQTeamChapterLogView> {
  static override ui = UI_VQTeamChapterLogView;

  override onEnable(): void {
    E.ins.on(EventName.VQ_TEAM_CHAPTER_HELP_LOG_CHANGED, this, this.refresh);
    this.refresh();
  }

  private refresh(): void {
    const { ui } = this;
    const { helpLogs, helpNum } = VQTeamChapterMgr.ins;
    const settings = VQTeamChapterParaTbl.getCfg(1);
    ui.m_count.setVars({ count: helpNum });
    ui.m_rule.setVars({ count: settings?.OnlineassistanceTime ?? 0 });
    ui.m_rewards.show(settings?.OnlineassistanceShow);
    ui.m_isEmpty.selectedIndex = Number(helpLogs.length === 0);
    // The manager appends new entries at the end, so the reversed copy puts the latest additions
    // on top and leaves its array untouched. Entry times are in seconds and are multiplied for the
    // formatter's milliseconds.
    ui.m_list.setData(helpLogs.toReversed(), ({ nickname, cfgId, time }, cell) => {
      const boss = VQTeamChapterTbl.getCfg(cfgId)?.name ?? "";
      cell.m_title.text = `陪${nickname}看完了《${boss}》`;
      cell.m_time.text = DateUtil.getYTD_hms(time * 1000, "t月d日 h:m");
    });
  }
}
