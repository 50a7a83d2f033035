/*
 * Builds the log of help given: finished requests and open ones that already have a helper, newest
 * first. Each redraw merges two lists of VQGuildHelpMgr into entries and passes them to the list,
 * whose renderer looks up its row in entries by index. A row joins the asker's head and name with
 * a sentence about who helped and what came of it, the end of which comes from deedOf.
 */
import { eUnionHelp } from "../../../message/enums";
import { type HelpLogRow, UI_VQGuildHelpLogView } from "../../../res/ui/VQGuildYard";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { VQGuildHelpShopTbl, VQGuildScienceTbl } from "../../tbl";
import { DateUtil } from "../../utils/DateUitl";
import { ItemMgr } from "../item/ItemMgr";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import { showPlayerHead } from "../VQOtherPlayer/playerHead";
import { type HelpRequest, VQGuildHelpMgr } from "./VQGuildHelpMgr";

/** There is room for so many in a row. */
const MOST_HEADS = 8;

/** What the members have helped each other with, the latest first. */
export class VQGuildHelpLogView extends FUIBase<UI_VQGuildHelpLogView> {
  static override ui = UI_VQGuildHelpLogView;
  protected override readonly follows = [EventName.VQ_GUILD_HELP_DATA_REFRESH];

  private entries: HelpRequest[] = [];

  override onAwake(): void {
    this.ui.m_list.itemRenderer = (at, cell) => this.render(this.entries[at], cell);
  }

  override onEnable(): void {
    this.redraw();
  }

  protected override redraw(): void {
    const { doneList, guildHelpList } = VQGuildHelpMgr.ins;
    // A bargain of a whole day has its first helpers within minutes.
    const begun = guildHelpList.filter(({ useList }) => useList.length > 0);
    // The spread makes a new array, so the sort leaves the manager's own lists in their order.
    // entries must be set before setData, because the renderer reads from it.
    this.entries = [...doneList, ...begun].sort((a, b) => b.time - a.time);
    this.ui.m_list.setData(this.entries);
    this.ui.m_empty.visible = this.entries.length === 0;
  }

  private render(entry: HelpRequest, cell: HelpLogRow): void {
    showPlayerHead(cell.m_head, entry, cell);
    cell.m_name.text = entry.nickname;
    const isMine = entry.useList.includes(DC.selfVo.username);
    // With three helpers this gives 你和2位团友 if the player is one of them, otherwise 3位团友. If he was
    // the only helper, the next line puts a plain 你 in place of 你和0位团友.
    const all = isMine ? `你和${entry.useList.length - 1}位团友` : `${entry.useList.length}位团友`;
    cell.m_desc.text = `${isMine && entry.useList.length === 1 ? "你" : all}${deedOf(entry)}`;
    // A name without member data yields an empty array, which flatMap drops. So there can be fewer
    // heads than the sentence counts.
    const helpers = entry.useList.flatMap((name) => VQGuildMgr.ins.getGuildMemberData(name) ?? []);
    cell.m_helpers.setData(helpers.slice(0, MOST_HEADS), ({ username, headIcon, sex }, head) =>
      showPlayerHead(head, { username, headIcon, sex }),
    );
    // The entry's time is in seconds, while the date helpers are given milliseconds.
    cell.m_day.text = DateUtil.getDayTime(entry.time * 1000);
    cell.m_hour.text = DateUtil.getHM(entry.time * 1000);
  }
}

function deedOf({ type, str, z7z8Arr }: HelpRequest): string {
  switch (type) {
    case eUnionHelp.kanyidao: {
      const row = VQGuildHelpShopTbl.getCfg(Number(str));
      // Each number is one helper's cut: 30, 45 and 25 add up to 100. Starting from 0 keeps an
      // empty list from throwing.
      const cut = z7z8Arr.reduce((sum, one) => sum + one, 0);
      if (!row) return "帮忙砍了价";
      // Takes only the ids of the first goods and the first currency; their amounts play no part
      // in the sentence.
      const [[goods], [currency]] = [row.itemid[0], row.cost[0]];
      return `给${ItemMgr.getItemName(goods)}砍下${cut}${ItemMgr.getItemName(currency)}`;
    }
    case eUnionHelp.mine:
      return "帮忙挖了矿";
    case eUnionHelp.science:
      return `帮忙讲了${VQGuildScienceTbl.getCfg(Number(str))?.name ?? "新东西"}`;
    default:
      return "帮了忙";
  }
}
