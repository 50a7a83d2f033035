import type { unionLog } from "../../../../../message/vq/unionData";
import { type DayRow, UI_VQGuildLogView } from "../../../../../res/ui/VQGuild";
import { EventName } from "../../../../manager/EventName";
import { FUIBase } from "../../../../manager/FGUI";
import { DateUtil } from "../../../../utils/DateUitl";
import { VQGuildMgr } from "../../VQGuildMgr";
import { closeWithoutGuild } from "../closeWithoutGuild";
import { logText } from "../logText";

/** Who all did the same are named up to this many. */
const MOST_NAMED = 2;

/** What has happened in the guild, the newest first. What several did on one day is one line. */
export class VQGuildLogView extends FUIBase<UI_VQGuildLogView> {
  static override ui = UI_VQGuildLogView;
  protected override readonly follows = [EventName.VQ_GUILD_LOG_REFRESH];

  override onEnable(): void {
    closeWithoutGuild(this);
    this.redraw();
  }

  protected override redraw(): void {
    const deeds = new Map<string, unionLog[]>();
    for (const line of VQGuildMgr.ins.guildLogList.toReversed()) {
      const deed = deedOf(line);
      deeds.set(deed, [...(deeds.get(deed) ?? []), line]);
    }
    this.ui.m_list.setData([...deeds.values()], renderDeed);
    this.ui.m_empty.visible = deeds.size === 0;
  }
}

const dayOf = ({ time }: unionLog): string => DateUtil.getDayTime(time * 1000);
const nameOf = ({ str }: unionLog): string => str.split(" ", 1)[0];

/** The line without its name. */
function deedOf(line: unionLog): string {
  return `${dayOf(line)} ${logText(line).replace(nameOf(line), "")}`;
}

function renderDeed(lines: unionLog[], cell: DayRow): void {
  const [newest] = lines;
  const people = [...new Map(lines.map((line) => [nameOf(line), line])).values()];
  [cell.m_head0, cell.m_head1, cell.m_head2].forEach((head, at) => {
    const line = people.at(at);
    head.visible = line !== undefined;
    if (line) head.setOtherHead(line.headIcon);
  });
  const named = people.slice(0, MOST_NAMED).map(nameOf).join("、");
  const who = people.length > MOST_NAMED ? `${named}等${people.length}人` : named;
  cell.m_text.text = logText({ ...newest, str: newest.str.replace(nameOf(newest), who) });
  cell.m_day.text = dayOf(newest);
  cell.m_hour.text = DateUtil.getHM(newest.time * 1000);
}
