/*
 * Shows one rally with its captain, its members and its countdown, and offers what the player's
 * role allows: to join, leave, disband, invite or send somebody home. `data` is the rally last
 * seen; followed changes replace it from the map data, and the view closes when it is no longer
 * there. `refresh` sets the role on `m_c1` and then calls `refreshTime`, which draws the slots;
 * that order matters, since the slots read the role back. A timer repeats `refreshTime` every
 * second.
 */
import { timer } from "../../../../engine";
import type { Granted } from "../../../loginmodule/manager/GameSocketManager";
import { eCmdType } from "../../../message/commands";
import { signURL } from "../../../res/ui/VQCommon";
import { type MemberSlot, UI_VQGuildWorldTeamInfo } from "../../../res/ui/VQGuildWorldTeam";
import { isAsking } from "../../manager/ask";
import { DC, GSMIns } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { FGUIManager, FUIBase, offer, UINameConst } from "../../manager/FGUI";
import { MsgLock } from "../../tools/MsgLock";
import { DateUtil } from "../../utils/DateUitl";
import { ServerTime } from "../../utils/ServerTime";
import { StringUtils } from "../../utils/StringUtils";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import { SLGMassMgr } from "../VQGuildWorld/mgr/SLGMassMgr";
import { type Rally, VQGuildSLGDataMgr } from "../VQGuildWorld/mgr/VQGuildSLGDataMgr";
import { whyTooLate } from "../VQGuildWorld/rules/rallies";
import { askToRecall } from "../VQGuildWorld/view/askToRecall";
import { showPlayerHead } from "../VQOtherPlayer/playerHead";
import {
  endOf,
  hasSetOff,
  isUnderWay,
  joinTitle,
  ON_THE_WAY,
  targetOf,
  whyNoJoin,
} from "./rallyLook";

const SECOND = 1000;
/**
 * The captain and two who join.
 */
const SLOTS = 3;
/**
 * Pages of `m_c1`. `render` compares the controller with CAPTAIN, so the role is held there and in
 * no field.
 */
const [STRANGER, MEMBER, CAPTAIN] = [0, 1, 2];

/** One rally: who is in it, and how long it still waits. */
export class VQGuildWorldTeamInfo extends FUIBase<UI_VQGuildWorldTeamInfo> {
  static override ui = UI_VQGuildWorldTeamInfo;

  protected override readonly follows = [
    EventName.VQ_SLG_MASS_CHANGE,
    EventName.VQ_SLG_GET_SLGINFO_SUCCESS,
  ];

  override data: Rally | undefined = undefined;
  /** Where somebody is sent home, another can be invited at once. */
  private readonly lock = new MsgLock();

  override onAwake(): void {
    const { ui } = this;
    ui.m_icon.icon = signURL("rally");
    ui.m_list.itemRenderer = (at, cell) => this.render(at, cell);
    // The reason is worked out from the rally held at that moment, not from the one shown when the
    // button was wired.
    offer(
      this,
      ui.m_btn_add,
      () => this.data && whyNoJoin(this.data),
      () => this.data && SLGMassMgr.ins.sendUnionSLGMassJoin(this.data.guid, 1),
    );
    // Shared by the three controls below, none of which may change a rally that has set off.
    const whyNot = () => whyTooLate(this.data !== undefined && hasSetOff(this.data));
    offer(this, ui.m_btn_del, whyNot, this.onDel);
    offer(this, ui.m_btn_apply, whyNot, openAsks);
    offer(this, ui.m_free, whyNot, () => {
      if (this.data)
        SLGMassMgr.ins.sendUnionSetNoApplyJoin(Number(ui.m_free.selected), this.data.guid);
    });
  }

  override onEnable(rally: Rally): void {
    this.data = rally;
    GSMIns.onGranted(eCmdType.unionSLGDisMass, this, this.onMassDis);
    timer.loop(SECOND, this, this.refreshTime);
    this.refresh();
  }

  override onDisable(): void {
    // Undoes the `onGranted` of `onEnable`; without it a closed view could still react to a rally
    // being left.
    GSMIns.offAllCaller(this);
  }

  refreshTime(): void {
    if (!this.data) return;
    const { ui } = this;
    // An end that has already passed counts as 0, never as a negative time.
    const left = Math.max(0, endOf(this.data) - ServerTime.serverTime);
    const isGone = hasSetOff(this.data);
    ui.m_lab_time.text = isGone
      ? ON_THE_WAY + DateUtil.getShort_countdown(left)
      : DateUtil.timeCountDown1(left);
    ui.m_btn_add.title = joinTitle(this.data);
    // Setting the count draws the slots again even though it stays the same. This is how the
    // captain's buttons vanish at the next tick after the rally sets off.
    ui.m_list.numItems = SLOTS;
  }

  onDel(): void {
    const { data } = this;
    if (!data) return;
    const { guid: massGuid, tagGuid } = data;
    // The rally is taken before the question, so a yes applies to the one he was asked about even
    // if `data` has been replaced since.
    askToRecall({ massGuid, tagGuid }, () => this.onDelSure(data, DC.selfVo.username, true));
  }

  onDelSure(data: Rally, username: string, isClose: boolean): void {
    // Checked here again, because the rally may have set off while the question was open. The name
    // decides what the request means: his own disbands as captain or leaves as member, another's
    // sends that member home. Only the first two close the view.
    if (isUnderWay(data)) return;
    SLGMassMgr.ins.sendUnionSLGDisMass(data.tagGuid, username);
    if (isClose) this.close();
  }

  /** The rally goes with its captain. */
  onMassDis({ value1: [, guid, username] }: Granted<eCmdType.unionSLGDisMass>): void {
    if (guid !== this.data?.guid) return;
    // Compared before `data` is replaced, as the captain's name is needed from the old record and
    // the new one may be gone.
    const isOver = username === this.data.massUsername;
    this.data = VQGuildSLGDataMgr.ins.slgMassInfoMap?.[guid];
    if (isOver || !this.data) this.close();
  }

  protected override redraw(): void {
    // Looked up again by guid, so the view goes on with the record that the map holds now.
    const held = VQGuildSLGDataMgr.ins.slgMassInfoMap?.[this.data?.guid ?? ""];
    if (!held) return this.close();
    this.data = held;
    this.refresh();
  }

  private refresh(): void {
    const { ui, data } = this;
    if (!data) return;
    const { username } = DC.selfVo;
    const { name, power } = targetOf(data);
    ui.m_name.text = name;
    ui.m_power.setVars({ power: StringUtils.convertNum(power) });
    const role = data.joinUsernames.includes(username) ? MEMBER : STRANGER;
    // Being captain outweighs membership, so it is checked last and independently of
    // `joinUsernames`.
    ui.m_c1.selectedIndex = data.massUsername === username ? CAPTAIN : role;
    ui.m_btn_del.title = ui.m_c1.selectedIndex === CAPTAIN ? "解散" : "退出";
    // The tick stands as he has tapped it until the last tap is answered.
    if (!isAsking(SLGMassMgr.ins, eCmdType.unionSetNoApplyJoin))
      ui.m_free.selected = data.noApplyJoin;
    ui.m_btn_apply.m_red.visible = SLGMassMgr.ins.getMassApplyList().length > 0;
    this.refreshTime();
  }

  private render(at: number, cell: MemberSlot): void {
    const { data } = this;
    if (!data) return;
    // Slot 0 is the captain and the others follow in the order of joining. With one who joined,
    // slot 1 is his and slot 2 gets undefined, which draws it as empty.
    const username = [data.massUsername, ...data.joinUsernames].at(at);
    const member = username ? VQGuildMgr.ins.getGuildMemberData(username) : null;
    const isGone = hasSetOff(data);
    const leads = this.ui.m_c1.selectedIndex === CAPTAIN && !isGone;
    cell.m_c1.selectedIndex = Number(!member);
    cell.m_btn_invite.visible = leads && !member;
    // `at > 0` leaves out the captain's own slot; he ends the rally with `m_btn_del` instead.
    cell.m_btn_del.visible = leads && member !== null && at > 0;
    cell.m_name.text = member?.nickname ?? (isGone ? "空着" : "等人来");
    cell.m_power.text = member ? `战力 ${StringUtils.convertNum(member.combat)}` : "";
    cell.m_power.visible = member !== null;
    if (member) showPlayerHead(cell.m_head, member);
    cell.m_btn_del.setClick(() => {
      // Locked before the request goes out, so that a second tap that meets the invite button of
      // the emptied slot opens nothing.
      this.lock.addLock();
      if (username) this.onDelSure(data, username, false);
    });
    cell.m_btn_invite.setClick(() => {
      if (this.lock.isLock) return;
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGuildWorldTeamList, {
        args: [data],
        isCloseOther: false,
      });
    });
  }
}

/**
 * The 1 is the page of applications in that view, which opens over this one without closing it.
 */
function openAsks(): void {
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGuildWorldMassInviteListView, {
    args: [1],
    isCloseOther: false,
  });
}
