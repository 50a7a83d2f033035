/*
 * Lists the guild's help requests, each with its progress and a button, and adds a button to help
 * all and a bar of what the player has earned today. redraw sorts a copy of the manager's list
 * into requests, from which the renderer takes its rows by index. Both kinds of button end in the
 * help method of VQGuildHelpMgr.
 */
import { type HelpRow, UI_VQGuildHelpView } from "../../../res/ui/VQGuildYard";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { FUIBase, offer } from "../../manager/FGUI";
import { VQGuildSettingTbl } from "../../tbl";
import { ItemMgr } from "../item/ItemMgr";
import { showPlayerHead } from "../VQOtherPlayer/playerHead";
import { requestText } from "./requestText";
import { type HelpRequest, VQGuildHelpMgr } from "./VQGuildHelpMgr";

/** Who wants help, the own requests last. */
export class VQGuildHelpView extends FUIBase<UI_VQGuildHelpView> {
  static override ui = UI_VQGuildHelpView;
  protected override readonly follows = [
    EventName.VQ_GUILD_HELP_DATA_REFRESH,
    EventName.VQ_GUILD_HELP_COUNT_REFRESH,
  ];

  private requests: HelpRequest[] = [];

  override onAwake(): void {
    this.ui.m_list.itemRenderer = (at, cell) => this.render(this.requests[at], cell);
    const { ins } = VQGuildHelpMgr;
    offer(this, this.ui.m_btn_allHelp, whyNoHelp, () => ins.guildHelp());
    this.ui.m_btn_allHelp.m_red.visible = true; // it is silent while the button is grey
  }

  override onEnable(): void {
    this.redraw();
  }

  protected override redraw(): void {
    const { ui } = this;
    const { ins } = VQGuildHelpMgr;
    // Rank 0 is for requests neither his own nor helped by him, 1 for those he has helped, 2 for
    // his own. Within a rank the difference is 0, so the time decides and the newest comes first.
    const order = (one: HelpRequest) => (isOwn(one) ? 2 : Number(hasHelped(one)));
    this.requests = ins.guildHelpList.toSorted((a, b) => order(a) - order(b) || b.time - a.time);
    ui.m_list.setData(this.requests);
    ui.m_empty.visible = this.requests.length === 0;
    this.refreshCount();
  }

  /** What his help has earned today, of the most that it can. */
  private refreshCount(): void {
    const { ui } = this;
    const { help_time = 0, help_reward = [] } = VQGuildSettingTbl;
    // Only the first reward pair counts. Without one both numbers are 0 and the bar stays empty.
    const [key, amount] = help_reward[0] ?? [0, 0];
    ui.m_icon.icon = ItemMgr.getItemIcon(key);
    ui.m_amount.text = `x${amount}`;
    // With 20 paid helps of 50 each the bar ends at 1000: 7 helps fill it to 350, and 23 still
    // give 1000.
    ui.m_progress.max = help_time * amount;
    // Whoever goes on helping earns no more.
    ui.m_progress.value = Math.min(VQGuildHelpMgr.ins.guildHelpCount, help_time) * amount;
  }

  private render(request: HelpRequest, cell: HelpRow): void {
    const { nickname, useList, count, guid } = request;
    showPlayerHead(cell.m_head, request, cell);
    cell.m_name.text = nickname;
    cell.m_what.text = requestText(request);
    cell.m_progress.max = count;
    cell.m_progress.value = useList.length;
    cell.m_c1.selectedIndex = Number(isOwn(request) || hasHelped(request));
    // Own requests must be asked about first, as everything else in this state is one he has
    // helped.
    cell.m_done.text = isOwn(request) ? "我的" : "帮过了";
    cell.m_btn_help.setClick(() => VQGuildHelpMgr.ins.help([guid]));
  }
}

/**
 * Gives the reason why helping all is not possible, or undefined when it is. The empty list is
 * tested first, because it too has a help count of 0 and would otherwise claim that all were
 * helped.
 */
function whyNoHelp(): string | undefined {
  const { ins } = VQGuildHelpMgr;
  if (ins.guildHelpList.length === 0) return "当前没有可以帮助的信息";
  return ins.getHelpCount() === 0 ? "您已经全部帮助过了" : undefined;
}

const isOwn = ({ username }: HelpRequest): boolean => username === DC.selfVo.username;
const hasHelped = ({ useList }: HelpRequest): boolean => useList.includes(DC.selfVo.username);
