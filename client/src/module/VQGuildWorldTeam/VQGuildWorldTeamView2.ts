/*
 * Draws the hall where rallies gather: the list, three places on the ground for the crew of one
 * rally, and the next reward for the day's count. A redraw collects rallies, waiting invitations
 * and rewards, while a timer sorts and draws the collected list every second; both ways end at the
 * ground, where a figure is rebuilt only when its place has changed hands. From its opening on,
 * the panel also hears fight reports and tells how rallies have ended. Its buttons lead to a
 * target on the map, to the invitations, or to the panel with all rallies.
 */
import { timer } from "../../../../engine";
import { eCmdType } from "../../../message/commands";
import { unionSLGType } from "../../../message/enums";
import { UI_VQGuildWorldTeamView2 } from "../../../res/ui/VQGuildWorldTeam";
import { GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, FUIBase, offer, UINameConst } from "../../manager/FGUI";
import { showPlayer } from "../../utils/VQViewUtils";
import { FloatEffect } from "../floatText/FloatEffect";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import { closeWithoutGuild } from "../VQGuild/view/closeWithoutGuild";
import { SLGArmyMgr } from "../VQGuildWorld/mgr/SLGArmyMgr";
import { RallyList, SLGMassMgr } from "../VQGuildWorld/mgr/SLGMassMgr";
import type { FightReport } from "../VQGuildWorld/mgr/VQGuildFightInfoMgr";
import { type Rally, VQGuildSLGDataMgr } from "../VQGuildWorld/mgr/VQGuildSLGDataMgr";
import { mostInRally, rallyRewards } from "../VQGuildWorld/rules/rallies";
import { reportLook } from "../VQGuildWorldInfo/reportLook";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { CALLED_BY_BELL } from "../VQGuildWorld/rules/targets";
import { openRally, showNextDrum, showRally, sortRallies, targetOf } from "./rallyLook";
import { FakePlaySLGMgr } from "../fakeWorld/mgr/tricks/FakePlaySLGMgr";

const SECOND = 1000;
const FIGURE_SCALE = 0.9;
/**
 * The looks of a place on the ground: somebody stands there, the rally still has room for
 * somebody, or the place lies beyond its size.
 */
const [THERE, WANTED, NOBODY] = [0, 1, 2];

/** The guild's rallies, and what the day's rallies have earned. */
export class VQGuildWorldTeamView2 extends FUIBase<UI_VQGuildWorldTeamView2> {
  static override ui = UI_VQGuildWorldTeamView2;

  override blockOther = true;

  protected override readonly follows = [
    EventName.VQ_SLG_MASS_CHANGE,
    EventName.VQ_SLG_ARMY_LINE_STATE_CHANGE,
    EventName.VQ_SLG_OTHER_PET_DATA,
    EventName.VQ_SLG_AUTO_MASS_SET_CHANGE,
    EventName.VQ_GUILD_MASS_TASK_REWARD_REFRESH,
    EventName.VQ_SLG_GET_SLGINFO_SUCCESS,
  ];

  private readonly rallies: Rally[] = [];
  /** Who stands on the ground, by place. */
  private readonly standing: (string | undefined)[] = [];

  override onAwake(): void {
    const { ui } = this;
    // The cell finds its rally by index when it is drawn, so the array must already be in its
    // final order when the list is set.
    ui.m_list.itemRenderer = (at, cell) => showRally(this, this.rallies[at], cell);
    offer(this, ui.m_btn_create, () => SLGMassMgr.ins.whyNoRally(), this.onCreate);
    ui.m_btn_invite.onClick(this, this.onInvitations);
    ui.m_btn_all.onClick(this, () =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGuildWorldTeamView, { isCloseOther: false }),
    );
    ui.m_btn_back.onClick(this, this.onClosePanel);
    VQCurrencyBar.fill(ui.m_top, this.module);
  }

  override onEnable(): void {
    // A granted request of this kind collects the list anew at once, without waiting for one of
    // the followed events.
    GSMIns.onGranted(eCmdType.unionSLGDisMass, this, this.refreshList);
    E.ins.on(EventName.VQ_GUILD_FIGHT_INFOS_ADD, this, tellResults);
    closeWithoutGuild(this);
    timer.loop(SECOND, this, this.refreshListView);
    this.redraw();
    // This comes after the redraw, so his own rally opens over a hall that is already filled.
    const own = SLGMassMgr.ins.getSelfMassInfo(true, RallyList.Hall);
    if (own) openRally(own);
  }

  override onDisable(): void {
    // Takes back what onEnable has hung on GSMIns; otherwise a closed hall would go on collecting,
    // and each opening would add one more listener.
    GSMIns.offAllCaller(this);
  }

  protected override redraw(): void {
    this.refreshList();
    this.showNextDrum();
  }

  refreshList(): void {
    // The array is emptied and not replaced, because the manager fills the one it is given and the
    // item renderer reads the same field.
    this.rallies.length = 0;
    SLGMassMgr.ins.getMassInfoList(RallyList.Hall, this.rallies);
    // Page 0 is for somebody who is in a rally, page 1 for somebody who is in none. Here the
    // search is not narrowed to the hall's rallies.
    this.ui.m_c1.selectedIndex = Number(!SLGMassMgr.ins.getSelfMassInfo(true));
    // Invitations to him and applications count together, as one red mark stands for both.
    const waiting =
      SLGMassMgr.ins.getMassInfoList(RallyList.Invitations).length +
      SLGMassMgr.ins.getMassApplyList().length;
    this.ui.m_btn_invite.m_red.visible = waiting > 0;
    this.refreshListView();
    this.showRewards();
  }

  /** On the ground stands the rally that he is in, or else the first of the list. */
  refreshListView(): void {
    sortRallies(this.rallies);
    this.ui.m_c2.selectedIndex = Number(this.rallies.length === 0);
    this.ui.m_list.setData(this.rallies);
    // With no rally at all this passes undefined, which hides the goal and clears the three
    // places.
    this.showGround(SLGMassMgr.ins.getSelfMassInfo(true, RallyList.Hall) ?? this.rallies.at(0));
  }

  private showGround(rally?: Rally): void {
    const { ui } = this;
    // The leader comes first, so place 0 is his and the others follow in the order of
    // joinUsernames.
    const crew = rally ? [rally.massUsername, ...rally.joinUsernames] : [];
    const most = rally ? mostInRally() : 0;
    ui.m_goal.visible = rally !== undefined;
    ui.m_goal.title = rally ? targetOf(rally).name : "";
    for (const [at, place] of [ui.m_place0, ui.m_place1, ui.m_place2].entries()) {
      const username = crew.at(at);
      // With a crew of two and room for three, the places read THERE, THERE, WANTED; with room for
      // two, the last reads NOBODY.
      place.m_c1.selectedIndex = username ? THERE : at < most ? WANTED : NOBODY;
      const open = () => rally && openRally(rally);
      // Set before the skip below: the same player may stand here for another rally, and the tap
      // has to open the current one.
      place.setClick(open);
      // This runs every second, so a figure whose player has not changed is left standing instead
      // of being built again.
      if (this.standing[at] === username) continue;
      this.standing[at] = username;
      const member = username ? VQGuildMgr.ins.getGuildMemberData(username) : null;
      place.m_name.text = member?.nickname ?? "";
      place.m_body.removeChildren(true);
      if (member) void showPlayer(place.m_body, member, FIGURE_SCALE);
    }
  }

  private showNextDrum(): void {
    showNextDrum(this.ui.m_time);
  }

  /** The next reward of the day's rallies; a tap on it fetches it. */
  private showRewards(): void {
    const {
      massCount = 0,
      joinMassCount = 0,
      massRewards = [],
    } = VQGuildSLGDataMgr.ins.selfCampData ?? {};
    // Rallies he has called and rallies he has joined count alike towards the rewards.
    const count = massCount + joinMassCount;
    // The first unclaimed one in the order of rallyRewards. After one rally whose reward is
    // fetched, the words say that 2 are needed for the next.
    const next = rallyRewards(count, massRewards).find(({ isClaimed }) => !isClaimed);
    const { m_reward: words, m_list_reward: goods, m_btn_reward: button } = this.ui;
    words.text = `今天集结 ${count} 趟${next ? `，满 ${next.needed} 趟有礼` : "，礼都收齐了"}`;
    goods.visible = button.visible = next !== undefined;
    if (!next) return;
    goods.show(next.reward);
    // Claimed is plainly false, since the search above has passed over the claimed ones; the
    // button has only to tell whether the reward is reached.
    button.show({ reached: next.isReached, claimed: false }, () =>
      SLGMassMgr.ins.unionMassTaskReward(next.id),
    );
  }

  /** To the nearest of the great ones, or else to a monster; its tip offers the rally. */
  private onCreate(): void {
    const { jijie, monster } = unionSLGType;
    const point =
      SLGArmyMgr.ins.getNearestMonster(jijie, jijie) ??
      SLGArmyMgr.ins.getNearestMonster(CALLED_BY_BELL, monster);
    if (!point) return FloatEffect.upItems("大家伙们还没出门");
    FakePlaySLGMgr.ins.leadTo(point);
  }

  private onInvitations(): void {
    // Waiting invitations open page 0; without any it is page 1, whether or not an application
    // waits.
    const page = SLGMassMgr.ins.getMassInfoList(RallyList.Invitations).length > 0 ? 0 : 1;
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGuildWorldMassInviteListView, {
      args: [page],
      isCloseOther: false,
    });
  }
}

/** A rally that is over leaves the list: whoever waits for it here reads how it went. */
function tellResults(reports: readonly FightReport[]): void {
  // One batch may hold reports of other fights; those are passed over without a word.
  for (const report of reports)
    if (report.type === unionSLGType.jijie) FloatEffect.upItems(reportLook(report).desc);
}
