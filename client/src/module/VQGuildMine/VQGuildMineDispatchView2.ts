/*
 * Shows one site that is being dug and offers the single action that fits its state. The state is
 * never stored: a getter works it out from the site, its owner, the help given and the server's
 * clock, and it picks the page, the button's title and the note. Replies lead to redraw, which
 * fetches the site anew by guid and closes the panel when it is gone. A timer does the same work
 * for the one change that comes without a message, the end of the digging.
 */
import { timer } from "../../../../engine";
import { eCmdType } from "../../../message/commands";
import { eUnionHelp } from "../../../message/enums";
import type { OtherUnionMine, unionMine } from "../../../message/vq/unionWorks";
import { UI_VQGuildMineDispatchView2 } from "../../../res/ui/VQGuildMine";
import { ask } from "../../manager/ask";
import { DataCenter, DC, GSMIns } from "../../manager/DataCenter";
import { JOINT_SITE } from "../../manager/DataCenter/rules/guildMine";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, offer, UINameConst } from "../../manager/FGUI";
import { VQGuildMineTbl } from "../../tbl";
import { DateUtil } from "../../utils/DateUitl";
import { ServerTime } from "../../utils/ServerTime";
import { FloatEffect } from "../floatText/FloatEffect";
import { closeWithoutGuild } from "../VQGuild/view/closeWithoutGuild";
import { VQGuildHelpMgr } from "../VQGuildHelp/VQGuildHelpMgr";
import { callToJointSite, whyHoarse } from "./callToJointSite";
import { shownReward, SiteOwner, SiteState, siteState } from "./rules";
import { type Site, siteName, sitePicture } from "./siteLook";

/**
 * States missing here have nothing to do, and refresh gives their button an empty title.
 */
const ACTIONS: Partial<Record<SiteState, string>> = {
  [SiteState.CanAsk]: "求助",
  [SiteState.CanHelp]: "帮忙",
  [SiteState.Done]: "领取",
  [SiteState.Joint]: "喊人",
};
/**
 * A full Record: a new SiteState does not compile until it has a note.
 */
const NOTES: Record<SiteState, string> = {
  [SiteState.CanAsk]: "请团里的人搭把手，能早点挖完",
  [SiteState.Asked]: "团里的人看见了，会陆续来帮忙",
  [SiteState.CanHelp]: "搭把手，他能早点挖完",
  [SiteState.Helped]: "你帮过忙了，他记着呢",
  [SiteState.Done]: "灵兽坐在矿石上等你",
  [SiteState.Over]: "这里已经挖完了",
  [SiteState.Joint]: "人越多，每个人分到的越多",
};

/** How a site stands: the player's own, or one that he helps. */
export class VQGuildMineDispatchView2 extends FUIBase<UI_VQGuildMineDispatchView2> {
  static override ui = UI_VQGuildMineDispatchView2;

  protected override readonly follows = [EventName.VQ_GUILD_HELP_DATA_REFRESH];
  /**
   * declare narrows the type of the inherited field without creating one here that would overwrite
   * its value.
   */
  declare data: Site;
  cfg: VQGuildMineTbl | undefined = undefined;
  uiType = SiteOwner.Self;

  override onAwake(): void {
    const { ui } = this;
    ui.m_list_slot.itemRenderer = (at, { m_pet }) => {
      const pet = this.data.petList[at];
      // Past the end of petList pet is undefined, and the seat is then set to its empty page.
      m_pet.setData(pet);
      // Nobody joins those who dig.
      if (!pet) m_pet.m_cell.m_state.selectedPage = "empty";
    };
    offer(this, ui.m_btn_sure, this.whyNot, this.onSure);
    ui.m_btn_tip.onClick(this, () =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGuildMineTips2, {
        showAni: enumWindowAniType.Scale,
      }),
    );
  }

  override onEnable([site, uiType]: [site: unionMine | OtherUnionMine, uiType: SiteOwner]): void {
    closeWithoutGuild(this);
    this.data = site;
    this.uiType = uiType;
    this.cfg = VQGuildMineTbl.getCfg(site.id);
    const { unionMineInfo, unionMineInform, unionMineHelp, unionMineReward } = eCmdType;
    for (const command of [unionMineInfo, unionMineInform, unionMineHelp, unionMineReward])
      GSMIns.onGranted(command, this, this.redraw);
    const { ui } = this;
    const isJoint = site.type === JOINT_SITE;
    ui.m_img.url = sitePicture(site);
    // Only a mate's site carries a nickname, so its presence decides whether the title names an
    // owner.
    ui.m_title.text = `${"nickname" in site ? `${site.nickname}的` : ""}${siteName(site)}`;
    ui.m_btn_tip.visible = isJoint;
    // Counted by the site's seats, not by the pets sent: two seats with one pet show one pet and
    // one empty seat.
    ui.m_list_slot.numItems = this.cfg?.petnum ?? 0;
    // Started before redraw, so that a site already at its end can stop the loop at once.
    timer.loop(1000, this, this.refreshTime);
    this.redraw();
  }

  private get state(): SiteState {
    const { data, uiType } = this;
    const hasHelped = VQGuildHelpMgr.ins.hasHelped(data.guid, eUnionHelp.mine);
    return siteState(data, uiType, hasHelped, ServerTime.serverTime);
  }

  /** Once it is claimed, the site is gone from the mountain. */
  protected override redraw(): void {
    // Only the guid is taken from the old object; the rest is read from DC, where a reply may have
    // changed it.
    const { guid } = this.data;
    const site =
      this.uiType === SiteOwner.Self
        ? DataCenter.getMineDataByGUID(guid)
        : DataCenter.getOtherMineDataByGUID(guid);
    if (!site) return this.close();
    this.data = site;
    this.refresh();
  }

  private refresh(): void {
    const { data, state, ui } = this;
    // The number of diggers matters for the joint site, whose share grows with it.
    ui.m_list_reward.show(shownReward(data, DC.unionMineTeamNum));
    ui.m_c1.selectedIndex = state;
    ui.m_btn_sure.title = ACTIONS[state] ?? "";
    ui.m_note.text = NOTES[state];
    this.refreshTime();
  }

  private refreshTime(): void {
    const { data, ui } = this;
    // Seconds to the end: a time of 160 at server time 100 leaves 60. At 0 or below, the text is
    // blank and the loop is stopped.
    const left = data.time - ServerTime.serverTime;
    const isRunning = data.petList.length > 0 && left > 0;
    ui.m_lab_time.text = isRunning ? `寻宝剩余时间:${DateUtil.getHMS_countdown(left)}` : "";
    if (left > 0) return;
    timer.clear(this, this.refreshTime);
    // refresh and refreshTime call each other. It ends after one round, because refresh sets the
    // page to the current state first and the comparison then finds them equal.
    if (ui.m_c1.selectedIndex !== this.state) this.refresh();
  }

  private whyNot(): string | undefined {
    // A pause between calls is the one reason for refusal, so the other states give none.
    return this.state === SiteState.Joint ? whyHoarse() : undefined;
  }

  /**
   * Joint, Done and CanAsk return early, each with its own request. Whatever state is left goes on
   * to the help list, where a missing request ends in a notice instead of a command.
   */
  private onSure(): void {
    const { guid } = this.data;
    const { state } = this;
    if (state === SiteState.Joint) return callToJointSite();
    if (state === SiteState.Done)
      return void ask(this, eCmdType.unionMineReward, { strvalue: [guid] });
    if (state === SiteState.CanAsk)
      return void ask(this, eCmdType.unionMineHelp, { strvalue: [guid] }, () =>
        FloatEffect.upItems("已发送到互助列表"),
      );
    const request = VQGuildHelpMgr.ins.getOneByStr(guid, eUnionHelp.mine);
    if (request) VQGuildHelpMgr.ins.help([request.guid]);
    else FloatEffect.upItems("当前没有可以帮助的信息");
  }
}
