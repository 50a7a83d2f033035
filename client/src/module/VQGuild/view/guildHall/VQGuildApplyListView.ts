/*
 * Lists those who want to join and sends the decision on one of them or on all. The manager owns
 * the list: rows are drawn from it, and a decision goes to it as usernames, with nothing removed
 * here. The refresh event brings the window up to date.
 */
import type { cUnionMember } from "../../../../../message/vq/unionData";
import { type ApplyRow, UI_VQGuildApplyListView } from "../../../../../res/ui/VQGuild";
import { E } from "../../../../manager/E";
import { EventName } from "../../../../manager/EventName";
import { FUIBase } from "../../../../manager/FGUI";
import { ServerTime } from "../../../../utils/ServerTime";
import { StringUtils } from "../../../../utils/StringUtils";
import { FloatEffect } from "../../../floatText/FloatEffect";
import { showPlayerHead } from "../../../VQOtherPlayer/playerHead";
import { VQGuildMgr } from "../../VQGuildMgr";
import { closeWithoutGuild } from "../closeWithoutGuild";
import { lastOnline } from "../guildNew/lastOnline";

/**
 * The position in the pair is the number sent to `dealApply`.
 */
const [REFUSED, AGREED] = [0, 1];

export class VQGuildApplyListView extends FUIBase<UI_VQGuildApplyListView> {
  static override ui = UI_VQGuildApplyListView;
  protected override readonly follows = [EventName.VQ_GUILD_APPLY_LIST_REFRESH];

  override onAwake(): void {
    const { ui } = this;
    // Reads the manager's list while drawing, so a row shows what stands at that place by then.
    ui.m_list.itemRenderer = (at, cell) => this.render(VQGuildMgr.ins.applyList[at], cell);
    ui.m_btn_agree.onClick(this, () => this.decideAll(AGREED));
    ui.m_btn_refuse.onClick(this, () => this.decideAll(REFUSED));
  }

  override onEnable(): void {
    closeWithoutGuild(this);
    // Runs before the event and the drawing, so that both see the list as this check leaves it.
    VQGuildMgr.ins.checkApplyListTime();
    E.ins.event(EventName.VQ_GUILD_APPLY_LIST_REFRESH); // the dot goes by the list
    this.redraw();
  }

  protected override redraw(): void {
    const { applyList } = VQGuildMgr.ins;
    const { ui } = this;
    ui.m_list.setData(applyList);
    const isEmpty = applyList.length === 0;
    // The buttons are greyed but not disabled here; a tap on an empty list gets a hint from
    // `decideAll`.
    ui.m_empty.visible = ui.m_btn_agree.grayed = ui.m_btn_refuse.grayed = isEmpty;
  }

  private decideAll(decision: number): void {
    // Taken at the tap, so it covers whoever is in the list then, in one request.
    const usernames = VQGuildMgr.ins.applyList.map(({ username }) => username);
    if (usernames.length === 0) return FloatEffect.upItems("还没有人来敲门");
    VQGuildMgr.ins.dealApply(decision, usernames);
  }

  private render(applicant: cUnionMember, cell: ApplyRow): void {
    // The buttons keep this username, so a tap decides on the applicant drawn here even if the
    // list has shifted since.
    const { username, time } = applicant;
    showPlayerHead(cell.m_head, applicant, cell);
    cell.m_name.text = applicant.nickname;
    cell.m_power.setVars({ power: StringUtils.convertNum(applicant.combatPower) });
    cell.m_note.text = lastOnline(time, ServerTime.serverTime);
    cell.m_btn_agree.setClick(() => VQGuildMgr.ins.dealApply(AGREED, [username]));
    cell.m_btn_refuse.setClick(() => VQGuildMgr.ins.dealApply(REFUSED, [username]));
  }
}
