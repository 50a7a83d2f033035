/*
 * Shows the guild's sign-in for the day: both offers with their rewards, the guild's progress and
 * who has signed. A tap only sends the request; the count of signings in VQGuildMgr then decides
 * what is drawn. A risen count is remembered in hasPoint until the reward window closes, and then
 * a point flies to the progress bar. The page index of m_signs doubles as the count last drawn, so
 * a refresh must be compared with it before redraw overwrites it.
 */
import type { UIObject } from "../../../../../../engine";
import { eUnionLog } from "../../../../../message/enums";
import type { unionLog } from "../../../../../message/vq/unionData";
import { type SignRow, UI_VQGuildSignInView } from "../../../../../res/ui/VQGuild";
import { E } from "../../../../manager/E";
import { EventName } from "../../../../manager/EventName";
import { FUIBase, UINameConst } from "../../../../manager/FGUI";
import { VQGuildChekinTbl, VQGuildLevelTbl } from "../../../../tbl";
import { DateUtil } from "../../../../utils/DateUitl";
import { VQResUrlEm } from "../../../../VQDefines";
import { showWay } from "../../../kit/showWay";
import { VQFlyMgr } from "../../../VQFly/VQFlyMgr";
import { VQGuildMgr } from "../../VQGuildMgr";
import { closeWithoutGuild } from "../closeWithoutGuild";

const [FREE, PAID] = [1, 2];

/** The day's list of names: the first line is free, the second treats everybody. */
export class VQGuildSignInView extends FUIBase<UI_VQGuildSignInView> {
  static override ui = UI_VQGuildSignInView;

  protected override readonly follows = [EventName.VQ_GUILD_LVUP, EventName.VQ_GUILD_LOG_REFRESH];
  private lines: unionLog[] = [];
  /** He has signed, and has yet to see the point fly. */
  private hasPoint = false;

  override onAwake(): void {
    const { ui } = this;
    ui.m_list.itemRenderer = (at, cell) => this.render(this.lines[at], cell);
    ui.m_btn_free.onClick(this, this.sign);
    ui.m_btn_sign.onClick(this, this.sign);
  }

  override onEnable(): void {
    E.ins
      .on(EventName.VQ_GUILD_SIGN_IN_REFRESH, this, this.onSigned)
      .on(EventName.OPEN_CLOSE_PANEL, this, this.onPanel);
    closeWithoutGuild(this);
    this.redraw();
  }

  /** The line that he writes is the next one of the day, whichever button he taps. */
  private sign(): void {
    // With a count of 0 the next line is 1, the free one, even if the other button was tapped;
    // with a count of 1 it is 2, and the button's own check has to pass before anything is sent.
    const isPaid = VQGuildMgr.ins.signInCount + 1 === PAID;
    if (!isPaid || this.ui.m_btn_sign.check()) VQGuildMgr.ins.signIn(isPaid);
  }

  /**
   * Drawn at 0 and now at 1 means a new signing; a count that fell from 2 to 0 does not. A point
   * still waiting survives further refreshes, because the flag is only ever raised here.
   */
  private onSigned(): void {
    // Or a new day has begun, or the line was cut.
    this.hasPoint ||= VQGuildMgr.ins.signInCount > this.ui.m_signs.selectedIndex;
    this.redraw();
  }

  /** Until he has seen it, the reward lies over the whole screen. */
  private onPanel(opens: boolean, name: string): void {
    if (!this.hasPoint || opens || name !== UINameConst.VQGetRewardView.uiName) return;
    // Lowered before the flight starts, so that closing the reward window again does not send a
    // second point.
    this.hasPoint = false;
    const { ui } = this;
    const middleOf = (part: UIObject) => part.localToGlobal(part.width / 2, part.height / 2);
    const url = `${VQResUrlEm.slgResIcon}flyPoint.png`;
    // The flight may outlast the view, so its callback draws nothing once the view is destroyed.
    VQFlyMgr.inst.flyBezier(middleOf(ui.m_btn_free), middleOf(ui.m_progress), ui, url, () => {
      if (!this.destroyed) this.redraw();
    });
  }

  protected override redraw(): void {
    const { ui } = this;
    this.showLines();
    const { selfGuildInfo, signInCount } = VQGuildMgr.ins;
    const { fLv = 1, GDEXP = 0, dayEXP = 0 } = selfGuildInfo ?? {};
    const level = VQGuildLevelTbl.getCfg(fLv);
    // With a most of 500 and 480 gained today, an offer of 50 shows +20; at 500 it shows that the
    // day is full. A level without a config gives a most of 0 and so reads as full too.
    const most = level?.maxExp ?? 0;
    // What is beyond the day's most is lost to the guild.
    const gainOf = (exp = 0) => (dayEXP < most ? `+${Math.min(exp, most - dayEXP)}` : "今天满了");
    ui.m_level.setVars({ level: fLv });
    ui.m_today.setVars({ now: dayEXP, most });
    showWay(ui.m_progress, GDEXP, level?.upgrade);
    ui.m_signs.selectedIndex = signInCount;
    const [free, paid] = [VQGuildChekinTbl.getCfg(FREE), VQGuildChekinTbl.getCfg(PAID)];
    ui.m_title_free.text = free?.name ?? "";
    ui.m_title_sign.text = paid?.name ?? "";
    ui.m_rewards_free.show(free?.reward);
    ui.m_rewards_sign.show(paid?.reward);
    ui.m_exp_free.setVars({ gain: gainOf(free?.exp) });
    ui.m_exp_sign.setVars({ gain: gainOf(paid?.exp) });
    ui.m_btn_sign.show(paid?.cost?.[0]);
    ui.m_btn_sign.grayed = signInCount === 0;
    ui.m_btn_free.m_red.visible = true;
  }

  private showLines(): void {
    // The filter makes a new array, so reversing it leaves the manager's log in its own order.
    this.lines = VQGuildMgr.ins.guildLogList
      .filter(({ type }) => type === eUnionLog.sign)
      .reverse();
    this.ui.m_list.numItems = this.lines.length;
    this.ui.m_empty.visible = this.lines.length === 0;
  }

  private render({ str, time }: unionLog, cell: SignRow): void {
    // A line such as "Ann 2" gives the name Ann and row 2 of the sign-in table, whose name is
    // shown; an unknown row shows nothing.
    const [name, row] = str.split(" ");
    cell.m_name.text = name;
    cell.m_what.text = VQGuildChekinTbl.getCfg(Number(row))?.name ?? "";
    cell.m_time.text = `${DateUtil.getDayTime(time * 1000)} ${DateUtil.getHM(time * 1000)}`;
  }
}
