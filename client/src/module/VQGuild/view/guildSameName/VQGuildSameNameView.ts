/*
 * Shows how many members bear the guild's shared name, the bonus this brings and the reward the
 * player can collect for it. The guild's tier follows from the number of bearers, but the reward
 * follows from what this player has already taken, so the two may stand at different rows of the
 * table. Redraw works both out anew from the manager and the player's data; the view itself keeps
 * only the log lines and the lock on claiming.
 */
import { eUnionJob, eUnionLog } from "../../../../../message/enums";
import type { unionLog } from "../../../../../message/vq/unionData";
import { type LogRow, UI_VQGuildSameNameView } from "../../../../../res/ui/VQGuild";
import { DC } from "../../../../manager/DataCenter";
import { EventName } from "../../../../manager/EventName";
import { FUIBase, offer, UINameConst } from "../../../../manager/FGUI";
import { VQGuildNameTbl } from "../../../../tbl";
import { MsgLock } from "../../../../tools/MsgLock";
import { propText } from "../../../VQProp/propText";
import { bearsName, nextSameNameReward, sameNameTier, whyNoNewName } from "../../rules";
import { VQGuildMgr } from "../../VQGuildMgr";
import { closeWithoutGuild } from "../closeWithoutGuild";
import { renderLog } from "../renderLog";
import { openWindow } from "../settings";

/**
 * The values are the pages of m_claim. Waits and Due must stay 0 and 1, because redraw turns a
 * boolean straight into one of them.
 */
enum Claim {
  Waits = 0,
  Due = 1,
  Done = 2,
}

/** The name that the members share, and what it brings once enough of them bear it. */
export class VQGuildSameNameView extends FUIBase<UI_VQGuildSameNameView> {
  static override ui = UI_VQGuildSameNameView;

  protected override readonly follows = [
    EventName.VQ_GUILD_INFO_CHANGE,
    EventName.VQ_GUILD_LOG_REFRESH,
    EventName.VQ_GUILD_SAME_NAME_REWARD_REFRESH,
    EventName.VQ_NICKNAME_OR_HEADICON_CHANGED,
  ];
  private readonly lock = MsgLock.getOne();
  /**
   * Read by the list's renderer through the index, so it is replaced before the list gets its
   * data.
   */
  private lines: unionLog[] = [];

  override onAwake(): void {
    const { ui } = this;
    ui.m_list.itemRenderer = (at, cell: LogRow) => renderLog(this.lines[at], cell);
    offer(this, ui.m_btn_get, () => VQGuildMgr.ins.whyNoSameNameReward(), this.onReceive);
    ui.m_btn_edit.onClick(this, openWindow(UINameConst.VQGuildIdentityView));
    // The reason is worked out from the current nickname and prefix on each call, so a change of
    // either counts without wiring the button again.
    offer(
      this,
      ui.m_btn_bear,
      () => whyNoNewName(DC.selfVo.nickname, VQGuildMgr.ins.selfGuildInfo?.fNickname ?? ""),
      openWindow(UINameConst.VQGuildBearNameView),
    );
  }

  override onEnable(): void {
    closeWithoutGuild(this);
    this.redraw();
  }

  override onDestroy(): void {
    this.lock.clear();
  }

  private onReceive(): void {
    // A second tap while the lock is held sends no second claim.
    if (this.lock.isLock) return;
    this.lock.addLock();
    VQGuildMgr.ins.getGuildSameNameReward();
  }

  protected override redraw(): void {
    const { ui } = this;
    const { selfGuildInfo, selfUserData, guildLogList } = VQGuildMgr.ins;
    // The manager gives a reason for refusing, so having none means that the reward can be taken.
    const isDue = !VQGuildMgr.ins.whyNoSameNameReward();
    const { fNickname = "", nicknameCount = 0 } = selfGuildInfo ?? {};
    const tier = sameNameTier(nicknameCount);
    const next = nextSameNameReward(DC.selfVo.nicknameReward);
    ui.m_prefix.text = fNickname ? `“${fNickname}”` : "还没有冠名";
    ui.m_btn_edit.title = fNickname ? "改冠名" : "定冠名";
    ui.m_count.setVars({ count: nicknameCount });
    // Without a tier the bar still gets a maximum of 1, not 0.
    ui.m_progress.max = tier?.need ?? 1;
    ui.m_progress.value = nicknameCount;
    ui.m_buff.setVars({ need: tier?.need ?? 0, buff: propText(tier?.buff ?? []) });
    ui.m_bears.selectedIndex = Number(bearsName(DC.selfVo.nickname, fNickname));
    ui.m_leads.selectedIndex = Number(selfUserData?.position === eUnionJob.president);
    // With a reward ahead, false gives Waits and true gives Due; with none left it is Done,
    // whatever isDue says.
    ui.m_claim.selectedIndex = next ? Number(isDue) : Claim.Done;
    ui.m_btn_get.m_red.visible = isDue;
    // Once all is taken, the last row of the table stays on show, marked as claimed.
    const shown = next ?? VQGuildNameTbl.getAllCfg().at(-1);
    ui.m_tier.setVars({ need: shown?.need ?? 0 });
    ui.m_rewards.show(shown?.reward, { claimed: !next });
    this.lines = guildLogList.filter(({ type }) => type === eUnionLog.sameName).reverse();
    ui.m_list.setData(this.lines);
    ui.m_empty.visible = this.lines.length === 0;
  }
}
