/*
 * Draws the guild's plan as two lists of technology rows, with a head that tells the player's
 * donations and a strip for what he is learning. Opening it asks the server for the science data
 * and the donation ranking, splits the layout rows by type and then calls redraw, which fills the
 * head, both trees and the strip from the managers. The view keeps only the split rows and a lock
 * for help requests. A timer runs the countdown of a learning between redraws.
 */
import "./GuildTechnologyIcon";
import { timer } from "../../../../engine";
import { GuildMemberRank, GuildSkillType } from "../../../message/enums";
import { UI_VQGuildTechnologyMainView } from "../../../res/ui/VQGuildTechnology";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, offer, UINameConst } from "../../manager/FGUI";
import { VQGuildScienceLayoutTbl, VQGuildScienceTbl } from "../../tbl";
import { MsgLock } from "../../tools/MsgLock";
import { DateUtil } from "../../utils/DateUitl";
import { ServerTime } from "../../utils/ServerTime";
import { closeWithoutGuild } from "../VQGuild/view/closeWithoutGuild";
import { showLogo } from "../VQGuild/view/showLogo";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { levelOf } from "./rules";
import { scienceIcon } from "./scienceIcon";
import type { TechnologyView } from "./TechnologyView";
import "./TechnologyView";
import { VQGuildScienceMgr } from "./VQGuildScienceMgr";
import { whyNoScienceHelp } from "./whyNoScienceHelp";

/** The guild's plan: two trees of sciences, and what the player learns of them. */
export class VQGuildTechnologyMainView extends FUIBase<UI_VQGuildTechnologyMainView> {
  static override ui = UI_VQGuildTechnologyMainView;
  override blockOther = true;
  override drawCallOptimize = true;

  protected override readonly follows = [
    EventName.VQ_GUILD_SCIENCE_ALL_DATA_REFRESH,
    EventName.VQ_GUILD_SCIENCE_ONE_DATA_REFRESH,
    EventName.VQ_GUILD_INFO_CHANGE,
    EventName.VQ_GUILD_MEMBER_REFRESH, // his position may be another
    EventName.VQ_GUILD_RANK_REFRESH,
    EventName.STOCK_CHANGED,
  ];
  /**
   * Taken by onHelp after a request is sent, so that another tap while it is locked sends nothing.
   */
  private readonly lock = MsgLock.getOne();
  private growth: VQGuildScienceLayoutTbl[] = [];
  private battle: VQGuildScienceLayoutTbl[] = [];

  override onAwake(): void {
    const { ui } = this;
    VQCurrencyBar.fill(ui.m_top, this.module);
    ui.m_btn_back.onClick(this, this.onClosePanel);
    ui.m_head.m_btn_donate.onClick(this, () =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGuildDonateView, {
        showAni: enumWindowAniType.Scale,
      }),
    );
    VQReddotManager.ins.bindReddot(ui.m_head.m_btn_donate.m_red, VQReddotConst.guildDonate);
    const { ins } = VQGuildScienceMgr;
    // With nothing being learned the id is 0. whyNoScienceHelp gives a reason only where it finds
    // a learning, so onHelp has to check for one itself.
    const whyNoHelp = () => whyNoScienceHelp(ins.selfLearningScience.at(0)?.id ?? 0);
    offer(this, ui.m_learning.m_btn_help, whyNoHelp, this.onHelp);
    // The handler reads icon.id at the moment of the tap, so an icon that has since been given
    // another science opens that one.
    const render = (row: VQGuildScienceLayoutTbl, cell: TechnologyView) => {
      cell.show(row);
      for (const icon of cell.icons) icon.setClick(() => this.openScience(icon.id));
    };
    ui.m_list_growth.itemRenderer = (at, cell) => render(this.growth[at], cell);
    ui.m_list_battle.itemRenderer = (at, cell) => render(this.battle[at], cell);
  }

  override onEnable(): void {
    closeWithoutGuild(this);
    VQGuildScienceMgr.ins.getGuildScienceData();
    this.inquire();
    // The rows must be split before redraw below, which takes the length of both lists from these
    // fields. Whatever is not GrowUp goes to battle, so each row lands in exactly one tree.
    const rows = VQGuildScienceLayoutTbl.getAllCfg();
    this.growth = rows.filter(({ type }) => type === GuildSkillType.GrowUp);
    this.battle = rows.filter(({ type }) => type !== GuildSkillType.GrowUp);
    // A donation makes the held ranking out of date, so this event asks for it again and does not
    // merely redraw.
    E.ins.on(EventName.VQ_GUILD_SCIENCE_DONATE_DATA_REFRESH, this, this.inquire);
    this.redraw();
  }

  override onDestroy(): void {
    this.lock.clear();
  }

  /** What he has given, and his place among the givers. */
  protected override inquire(): void {
    VQGuildMgr.ins.getMemberRank(GuildMemberRank.DonatedThisWeek);
  }

  protected override redraw(): void {
    const { selfGuildInfo } = VQGuildMgr.ins;
    showLogo(this.ui.m_head.m_logo, selfGuildInfo?.fFlagStr ?? 0);
    this.ui.m_head.m_name.text = selfGuildInfo?.fName ?? "";
    this.showDonations();
    const { m_list_growth, m_list_battle, m_tab0, m_tab1 } = this.ui;
    for (const [rows, tree, tab] of [
      [this.growth, m_list_growth, m_tab0],
      [this.battle, m_list_battle, m_tab1],
    ] as const) {
      // The first row with a science that calls for the player, or -1. With -1 the tree leads to
      // row 0 and the tab shows no improvement; with 3 it leads to the fourth row and the tab is
      // marked. numItems is set before leadTo, so that the row to lead to exists.
      const first = rows.findIndex(calls);
      tree.numItems = rows.length;
      tree.leadTo(Math.max(0, first), this);
      tab.m_red.improves = first >= 0;
    }
    this.showLearning();
  }

  private showDonations(): void {
    // Undefined until a ranking has arrived; both labels stay hidden till then, so that no false
    // zero is shown.
    const ranking = VQGuildMgr.ins.memberRankings.get(GuildMemberRank.DonatedThisWeek);
    const { m_lab_donate, m_lab_rank } = this.ui.m_head;
    m_lab_donate.visible = m_lab_rank.visible = ranking !== undefined;
    m_lab_donate.setVars({ count: ranking?.ownValue ?? 0 });
    // The `||` also turns a place of 0 into "无", which `??` would let through.
    m_lab_rank.setVars({ rank: ranking?.ownPlace || "无" });
  }

  private showLearning(): void {
    const { m_learning } = this.ui;
    // Only the first entry counts here, as in refreshTime and onHelp. Without one, the id falls
    // back to 0 and the title to its "nothing in hand" text.
    const learning = VQGuildScienceMgr.ins.selfLearningScience.at(0);
    const row = VQGuildScienceTbl.getCfg(learning?.id ?? 0);
    m_learning.m_c1.selectedIndex = learning ? 1 : 0;
    m_learning.m_icon.icon = learning ? scienceIcon(learning.id) : "dynamic/sign/book.png";
    m_learning.m_title.text = row ? `${row.name} ${levelOf(row.id)}级` : "手上没有在学的";
    // This text stands only while nothing is learned: otherwise refreshTime, called below without
    // waiting for the first tick, overwrites it at once.
    m_learning.m_lab_time.text = whatToLearn();
    if (!learning) return timer.clear(this, this.refreshTime);
    timer.loop(1000, this, this.refreshTime);
    this.refreshTime();
  }

  private refreshTime(): void {
    const { m_bar, m_lab_time } = this.ui.m_learning;
    const learning = VQGuildScienceMgr.ins.selfLearningScience.at(0);
    const total = VQGuildScienceTbl.getCfg(learning?.id ?? 0)?.learn_time ?? 0;
    // The entry's time is the moment at which the learning ends, so help that brings it nearer
    // makes the bar leap. With a total of 2400 and 600 left the bar stands at 1800. A moment
    // already past counts as 0 left, which keeps the bar from running over its end.
    const left = Math.max((learning?.time ?? 0) - ServerTime.serverTime, 0);
    m_bar.max = total;
    m_bar.value = total - left;
    m_lab_time.text = `还要 ${DateUtil.getHMS_countdown(left)}`;
    // Also reached when the entry has gone, since its time then counts as 0. The next redraw with
    // a learning starts the loop again.
    if (left === 0) timer.clear(this, this.refreshTime);
  }

  private onHelp(): void {
    const learning = VQGuildScienceMgr.ins.selfLearningScience.at(0);
    if (this.lock.isLock || !learning) return;
    VQGuildScienceMgr.ins.guildScienceHelp(learning.id);
    this.lock.addLock();
  }

  private openScience(id: number): void {
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGuildTechnologyDesc, {
      args: id,
      showAni: enumWindowAniType.Scale,
    });
  }
}

/** For whoever learns nothing just now. */
function whatToLearn(): string {
  const { activeScienceIds, selfScienceIds } = VQGuildScienceMgr.ins;
  // Asked first, so one unlocked science that he has not learned outweighs everything below.
  if (activeScienceIds.some((id) => !selfScienceIds.includes(id)))
    return "点一门亮着的科技，学会了换个团也算数";
  // The table has numeric ids and the learned list has strings, hence the conversion; without it
  // includes would find nothing.
  const knowsAll = VQGuildScienceTbl.getAllCfg().every(({ id }) =>
    selfScienceIds.includes(`${id}`),
  );
  return knowsAll ? "每一门都学到头了，可以去教别人" : "等团里研究出新的，就能来学";
}

/** An empty place of the tree has no id. */
const calls = ({ layout: [ids] }: VQGuildScienceLayoutTbl): boolean =>
  ids.some((id) => id > 0 && VQGuildScienceMgr.ins.calls(id));
