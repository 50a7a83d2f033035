/*
 * Runs the page of the guild boss in three states: the boss as he is, the boss weakened, and the
 * team being formed. Manager events and a one-second timer lead to redraw, which reads everything
 * from VQGuildBossMgr and settles the state. In the team state the slots say who sits where, while
 * the figures stand as separate nodes under one root, found by user name. Slots and figures must
 * therefore change together, and leaving the state through endTeam clears both along with the
 * manager's team.
 */
import { DisplayNode, NodeEvent, type Pointer, timer, uiRoot } from "../../../../engine";
import type { TeamMate } from "../../../message/commands";
import { GuildBossReward } from "../../../message/enums";
import { type BossSlot, MateActions, UI_VQGuildBossMainView } from "../../../res/ui/VQGuildBoss";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, offer, UINameConst } from "../../manager/FGUI";
import { VQGuildBossSettingTbl, VQGuildBossTbl } from "../../tbl";
import { liftOut } from "../../tools/liftOut";
import { DateUtil } from "../../utils/DateUitl";
import { ServerTime } from "../../utils/ServerTime";
import { spokenDays } from "../../utils/spoken";
import { isClickUI, showLocalPlayer, showMonster, showPlayer } from "../../utils/VQViewUtils";
import { closeWithoutGuild } from "../VQGuild/view/closeWithoutGuild";
import { confirm } from "../VQGuild/view/confirm";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { VQTeamChapterMgr } from "../VQTeamChapter/VQTeamChapterMgr";
import { showAntiques } from "./antiqueCells";
import { callToBoss, whyQuiet } from "./callToBoss";
import { lairHours, whyTooFew } from "./rules";
import { type LeftTimes, VQGuildBossMgr } from "./VQGuildBossMgr";

/**
 * The numbers are used directly as the page index of m_state, so their order must match the pages
 * in the UI.
 */
enum UIState {
  Normal,
  Weak,
  Team,
}

/**
 * A fixed place on the page. x and y are the anchor's global position, not a local one, and info
 * is undefined while the place is free. Dragging swaps info between slots and leaves the rest
 * where it is.
 */
interface Slot {
  index: number;
  ui: BossSlot;
  x: number;
  y: number;
  info?: { leader: boolean; user: TeamMate };
}

/**
 * Keyed by property names as they come in bossData.curProps. A key that is not listed gives an
 * empty title, and redraw then hides the label.
 */
const TRAITS: Record<string, string | undefined> = {
  BEAST_DMG_RED: "今天不怕百兽",
  PUPPET_DMG_RED: "今天不怕神机",
  GHOST_DMG_RED: "今天不怕古灵",
  SKILL_DMG_REDUCE: "今天不怕绝招",
};

/** The boss of the guild in his den, and the team that goes to see him. */
export class VQGuildBossMainView extends FUIBase<UI_VQGuildBossMainView> {
  static override ui = UI_VQGuildBossMainView;
  override blockOther = true;
  protected override readonly follows = [
    EventName.VQ_GUILD_BOSS_CHANGED,
    EventName.VQ_GUILD_BOSS_TEAMATES_CHANGED,
    EventName.VQ_GUILD_INFO_CHANGE, // the next boss goes by the guild's level
  ];

  /**
   * The row drawn last. redraw compares it by identity, so the kill reward is set up again only
   * when the row changes.
   */
  cfg: VQGuildBossTbl | undefined = undefined;
  bossSettingCFG!: VQGuildBossSettingTbl;
  slots: Slot[] = [];
  /** One root for each who is seated, named after his user name. */
  skRootRoot!: DisplayNode;
  uiState = UIState.Normal;

  /**
   * The popup over a seated teammate. Its kick button is bound anew at each show, so it acts on
   * the one tapped last.
   */
  readonly actionView = {
    show: (username: string, nickname: string, x: number, y: number) => {
      const { actions } = this;
      actions.m_name.text = nickname;
      actions.m_btn_kick.setClick(() => {
        this.actionView.hide();
        VQGuildBossMgr.ins.sendChangeTeamate(username, false, false);
      });
      uiRoot.showPopup(actions);
      const foot = uiRoot.globalToLocal(x, y);
      const most = uiRoot.width - actions.width - 20;
      // Centred over the foot, but kept 20 from either edge. With a root 700 wide and a popup of
      // 300, most is 380: a foot at 100 gives -50 and is raised to 20, one at 600 gives 450 and is
      // cut to 380.
      actions.setXY(Math.min(Math.max(foot.x - actions.width / 2, 20), most), foot.y - 506);
    },
    hide: () => uiRoot.hidePopup(this.actions),
  };

  private readonly actions = MateActions.create();
  /**
   * Filled again by each refreshLeftTimesInfo. onClickFight reads the ticket count from here, so
   * it decides by what the page last showed.
   */
  private readonly tempLeftTimesInfo: LeftTimes = { times: 0, resetTimeLeft: 0 };
  /**
   * The monster now on the stage, 0 for none. It spares showBoss from loading the same model at
   * every redraw.
   */
  private shownMonster = 0;

  override onAwake(): void {
    const { ui } = this;
    this.bossSettingCFG = VQGuildBossSettingTbl.getCfg(1)!;
    this.skRootRoot = ui.m_heroes;
    ui.m_btn_back.onClick(this, this.onClickBack);
    offer(this, ui.m_btn_team, () => VQGuildBossMgr.ins.whyAway(), this.beginTeam);
    offer(this, ui.m_btn_fight, this.whyNoFight, this.onClickFight);
    offer(this, ui.m_btn_call, whyQuiet, callToBoss);
    ui.m_btn_rank.onClick(this, () =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGuildBossRankView, {
        showAni: enumWindowAniType.Scale,
      }),
    );
    ui.m_btn_bag.onClick(this, () =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGuildBossRewardView, {
        args: VQGuildBossMgr.ins.dueKind ?? GuildBossReward.Hits,
        showAni: enumWindowAniType.Scale,
      }),
    );
    VQCurrencyBar.fill(ui.m_top, this.module);
    this.initSlots([ui.m_slot0, ui.m_slot1, ui.m_slot2]);
  }

  override onEnable(): void {
    closeWithoutGuild(this);
    timer.loop(1000, this, this.refreshTimes);
    // Any earlier state is dropped first; redraw then picks Weak or Normal by the boss.
    this.uiState = UIState.Normal;
    this.redraw();
  }

  override onDisable(): void {
    // A team lives only as long as the page is open, so closing it in the team state dismisses the
    // team on the server too.
    if (this.uiState === UIState.Team) this.endTeam();
  }

  override onDestroy(): void {
    // The popup was created on its own and not as part of this page's UI, so it is disposed of
    // here.
    this.actions.dispose();
  }

  initSlots(components: BossSlot[]): void {
    this.slots = components.map((ui, index) => {
      const foot = ui.m_anchor.localToGlobal(0, 0);
      ui.onClick(this, () => this.onClickPlayer(index));
      ui.on(NodeEvent.DOWN, this, (press: Pointer) => this.onSlotDragStart(index, press));
      return { index, ui, x: foot.x, y: foot.y };
    });
  }

  /**
   * Seats the player as leader. He is not in the manager's teamates, which is why refreshTeamates
   * has to pass over his slot.
   */
  initSelfPlayerItem(): void {
    const user = VQTeamChapterMgr.makeTeamUserInfoForLocalPlayer();
    const slot = this.getOrCreateSlot(true, user);
    if (!slot) return;
    void showLocalPlayer(this.rootAt(slot, user.username), this.bossSettingCFG.playerscale);
    this.refreshSlotUI(slot);
  }

  /**
   * Brings the slots in line with the manager's team in two passes. Those who left are cleared
   * first, so that a newcomer in the same update finds the freed place.
   */
  refreshTeamates(): void {
    if (this.uiState !== UIState.Team) return;
    const { teamates } = VQGuildBossMgr.ins;
    for (const slot of this.slots) {
      if (!slot.info || slot.info.leader) continue;
      const { username } = slot.info.user;
      if (teamates.some((mate) => mate.username === username)) continue;
      this.skRootRoot.getChildByName(username)?.destroy();
      slot.info = undefined;
      this.refreshSlotUI(slot);
      this.actionView.hide();
    }
    for (const user of teamates) {
      // Asked before getOrCreateSlot, which seats the user: afterwards he would be found in every
      // case and no figure would be loaded for him.
      const isNew = !this.slots.some(({ info }) => info?.user.username === user.username);
      const slot = this.getOrCreateSlot(false, user);
      if (!slot) continue;
      if (isNew)
        void showPlayer(this.rootAt(slot, user.username), user, this.bossSettingCFG.playerscale);
      this.refreshSlotUI(slot);
    }
  }

  refreshSlotUI({ index, ui, info }: Slot): void {
    ui.m_location.selectedIndex = index;
    ui.m_state.selectedIndex = info ? 1 : 0;
    ui.m_name.text = info?.user.nickname ?? "";
    ui.m_leader.visible = info?.leader ?? false;
    showAntiques(ui.m_antiques, info?.user ?? { antiqueIds: [], antiqueLvs: [] });
  }

  /**
   * Shows the hits still needed to weaken the boss, and the guild's progress in the current hit
   * phase. With weakatk 50 and 53 hits the count stays at 0 instead of falling to -3.
   */
  refreshHitNum(): void {
    const { ui, cfg } = this;
    const { hitNum, bossData } = VQGuildBossMgr.ins;
    if (!cfg) return;
    ui.m_hitsLeft.setVars({ count: Math.max(0, cfg.weakatk - hitNum) });
    const phase = VQGuildBossMgr.ins.getGuildHitPhase(cfg, bossData.beatCount);
    ui.m_phase.max = phase.maxCount;
    ui.m_phase.value = phase.showCount;
    ui.m_btn_bag.m_title.setVars({ level: phase.level });
  }

  initKillReward(cfg: VQGuildBossTbl): void {
    this.ui.m_btn_kill.setClick(() =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGuildBossRewardView, {
        args: GuildBossReward.Kills,
        showAni: enumWindowAniType.Scale,
      }),
    );
    this.ui.m_killItems.setData(cfg.bosskillshowitem, (item, cell) => cell.setData(item, 0));
  }

  refreshWeakTime(): void {
    if (!this.ui.m_weak.visible || !this.cfg) return;
    // The weakness lasts weaktime from changeTime on. With a change at 1000, a length of 300 and
    // the clock at 1240, 60 are left; past the end it stays 0 until refreshTimes notices and
    // redraws.
    const end = VQGuildBossMgr.ins.bossData.changeTime + this.cfg.weaktime;
    const left = Math.max(0, end - ServerTime.serverTime);
    this.ui.m_weakTime.title = DateUtil.getHMS_countdown(left);
  }

  refreshLeftTimesInfo(): void {
    const { ui, bossSettingCFG: settings } = this;
    const left = VQGuildBossMgr.ins.getBossLeftTimesInfo(this.tempLeftTimesInfo, settings);
    const counts = { num: left.times, count: settings.ticketceiling };
    ui.m_tickets.setVars(counts);
    ui.m_recovery.setVars({ time: DateUtil.getHMS_countdown(left.resetTimeLeft) });
    ui.m_recovery.visible = left.resetTimeLeft > 0;
    ui.m_btn_fight.m_title.setVars(counts);
  }

  /**
   * The leader's own place does nothing, a teammate's opens the popup over his foot, and a free
   * one opens the invitation list with the slot's index.
   */
  onClickPlayer(index: number): void {
    const { info, x, y } = this.slots[index];
    if (info?.leader) return;
    if (info) return this.actionView.show(info.user.username, info.user.nickname, x, y);
    this.actionView.hide();
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGuildBossInvitationListView, {
      args: index,
      showAni: enumWindowAniType.Scale,
    });
  }

  /**
   * In the team state this goes back one step only: the team is dissolved and the boss page
   * returns. The redraw is needed because endTeam changes the state but not the pages shown.
   */
  onClickBack(): void {
    if (this.uiState !== UIState.Team) return this.close();
    this.endTeam();
    this.redraw();
  }

  private whyNoFight(): string | undefined {
    return whyTooFew(this.slots.filter(({ info }) => info).length, this.slots.length);
  }

  onClickFight(): void {
    // Slot order is the fighting order, which is what dragging is for. Free places yield an empty
    // array, which flatMap drops.
    const users = this.slots.flatMap(({ info }) => info?.user.username ?? []);
    const fight = () => VQGuildBossMgr.ins.fight(users);
    // With a ticket left the fight starts without a question. Otherwise the cost is checked first,
    // and the dialog opens only if the player can pay it.
    if (this.tempLeftTimesInfo.times > 0 || !this.cfg) return fight();
    const { cost } = this.cfg;
    // Holds only while the team is still on the page with every place taken; members can leave
    // while the dialog is open.
    const isReady = () => this.uiState === UIState.Team && this.slots.every(({ info }) => info);
    if (DC.chkItemCostEnough(cost))
      confirm(`鼓点用完了，敲${cost[0][1]}面讨伐战鼓再打一次？`, fight, isReady);
  }

  /** The hero is carried, and the place stays. */
  onSlotDragStart(index: number, press: Pointer): void {
    const slot = this.slots[index];
    const { skRootRoot: heroes } = this;
    // The figure carries the user name as node name. A free slot, or one whose figure is not
    // there, cannot be dragged.
    const root = slot.info && heroes.getChildByName(slot.info.user.username);
    if (!root) return;
    // Places the figure at an offset from its slot's anchor, counted in global coordinates.
    // Without arguments it goes back to its own place, which putBack relies on.
    const stand = (movedX = 0, movedY = 0) => {
      const { x, y } = heroes.globalToLocal(slot.x + movedX, slot.y + movedY);
      root.setXY(x, y);
    };
    liftOut(this, press, {
      place: slot.ui,
      lift: () => {
        this.actionView.hide();
        return !root.destroyed;
      },
      carry: ({ movedX, movedY }) => stand(movedX, movedY),
      drop: ({ stageX, stageY }) => {
        if (root.destroyed) return; // he has left the team meanwhile
        // Dropped outside every slot, the target is the slot he came from. The swap then changes
        // nothing, and rootAt below sets him back on his place.
        const target = this.slots.find(({ ui }) => isClickUI(stageX, stageY, ui)) ?? slot;
        // Only the occupants change places. If the target was free, its undefined moves over and
        // the first slot becomes free.
        [slot.info, target.info] = [target.info, slot.info];
        for (const one of [slot, target]) {
          if (one.info) this.rootAt(one, one.info.user.username);
          this.refreshSlotUI(one);
        }
      },
      putBack: () => stand(),
    });
  }

  /**
   * Returns the slot where the user already sits, else the first free one, else undefined when all
   * are taken. Looking for his own first keeps him from being seated twice, and ??= leaves the
   * info of someone seated as it was.
   */
  private getOrCreateSlot(leader: boolean, user: TeamMate): Slot | undefined {
    const own = this.slots.find(({ info }) => info?.user.username === user.username);
    const slot = own ?? this.slots.find(({ info }) => !info);
    if (slot) slot.info ??= { leader, user };
    return slot;
  }

  /**
   * Finds or creates the figure's node and moves it to the slot. As it is looked up by name, a
   * swap moves the loaded figure instead of loading it again.
   */
  private rootAt({ x, y }: Slot, username: string): DisplayNode {
    let root = this.skRootRoot.getChildByName(username) as DisplayNode | null;
    if (!root) {
      root = this.skRootRoot.addChild(new DisplayNode());
      root.name = username;
    }
    const spot = this.skRootRoot.globalToLocal(x, y);
    root.setXY(spot.x, spot.y);
    return root;
  }

  private beginTeam(): void {
    // The place of each anchor is known once the page is laid out.
    for (const slot of this.slots) {
      const foot = slot.ui.m_anchor.localToGlobal(0, 0);
      Object.assign(slot, { x: foot.x, y: foot.y });
    }
    // The state must be set before redraw, since refreshTeamates does nothing outside the team
    // state. The player is seated before that as well, so he gets the first place.
    this.uiState = UIState.Team;
    this.initSelfPlayerItem();
    this.redraw();
  }

  /**
   * Undoes all that belongs to a team: the manager's list, the invitation window, the popup, the
   * figures and the slots. It does not redraw, so whoever calls it while the page stays open must
   * do so.
   */
  private endTeam(): void {
    VQGuildBossMgr.ins.dismiss();
    FGUIManager.ins.closePanel(UINameConst.VQGuildBossInvitationListView.uiName);
    this.actionView.hide();
    this.skRootRoot.removeChildren(true);
    for (const slot of this.slots) {
      slot.info = undefined;
      this.refreshSlotUI(slot);
    }
    this.uiState = UIState.Normal;
  }

  protected override redraw(): void {
    this.refreshTeamates();
    const { ui } = this;
    const boss = VQGuildBossMgr.ins;
    const { row, bossData } = boss;
    if (!row) return;
    if (this.cfg !== row) {
      this.cfg = row;
      this.initKillReward(row);
    }
    const { isAwake } = boss;
    // The boss can leave while a team is being formed. The team is ended first, so that the next
    // step is free to choose the state anew.
    if (this.uiState === UIState.Team && !isAwake) this.endTeam();
    if (this.uiState !== UIState.Team)
      this.uiState = isAwake && boss.isWeak ? UIState.Weak : UIState.Normal;
    ui.m_state.selectedIndex = this.uiState;
    ui.m_isAwake.selectedIndex = Number(isAwake);
    ui.m_bossName.title = row.name;
    // Without a maxHp from the server the bar takes both values from the table and so appears
    // full.
    ui.m_hp.max = bossData.maxHp || row.attribute.HP;
    ui.m_hp.value = bossData.maxHp ? bossData.curHp : row.attribute.HP;
    const [trait = ""] = Object.keys(bossData.curProps);
    ui.m_trait.title = TRAITS[trait] ?? "";
    ui.m_trait.visible = isAwake && ui.m_trait.title !== "";
    const { killCount, bonus } = boss.getKillResult(row, bossData.killCount);
    ui.m_kills.setVars({ when: isAwake ? "今天" : "上回", count: killCount });
    ui.m_bonus.title = `它心虚了，伤害+${bonus}%`;
    ui.m_bonus.visible = isAwake && bonus > 0;
    ui.m_hitsLeft.visible = isAwake && this.uiState === UIState.Normal;
    ui.m_weak.visible = isAwake && boss.isWeak;
    ui.m_btn_bag.m_red.visible = boss.dueKind !== undefined;
    ui.m_btn_kill.m_red.visible =
      boss.own.drops.length > 0 || boss.due(GuildBossReward.Kills).length > 0;
    this.showBoss(isAwake ? row.showmonster : 0);
    this.showHours(isAwake);
    this.refreshHitNum();
    // This has to come after m_weak and m_isAwake are set. refreshTimes compares them with the
    // manager and calls redraw on a difference, so an earlier call would lead straight back here.
    this.refreshTimes();
  }

  private refreshTimes(): void {
    const { ui } = this;
    const { isAwake, isWeak } = VQGuildBossMgr.ins;
    // The boss wakes, leaves or recovers by the clock, without any message. The last drawn values
    // are compared each second, and a mismatch brings a full redraw in place of the small updates.
    if (ui.m_weak.visible !== (isAwake && isWeak) || ui.m_isAwake.selectedIndex !== Number(isAwake))
      return this.redraw();
    this.refreshWeakTime();
    this.refreshLeftTimesInfo();
  }

  /**
   * Monster 0 only empties the stage. The number is noted before loading starts, so a redraw in
   * the meantime does not load it twice.
   */
  private showBoss(monster: number): void {
    if (this.shownMonster === monster) return;
    this.shownMonster = monster;
    this.ui.m_stage.removeChildren(true);
    if (monster) void showMonster(monster, this.ui.m_stage, this.bossSettingCFG.bossscale);
  }

  /**
   * Tells when the boss can be met next, and leaves the texts alone while he is awake. Days come
   * from all opening entries, but the hours from the first pair alone; the end of the countdown
   * redraws the page.
   */
  private showHours(isAwake: boolean): void {
    const { opentime, endtime } = this.bossSettingCFG;
    const hours = isAwake ? undefined : lairHours(ServerTime.serverTime, this.bossSettingCFG);
    if (!hours) return;
    const days = spokenDays(opentime.map(([day]) => day));
    this.ui.m_opens.text = `${days} ${opentime[0][1]} 到 ${endtime[0][1]}`;
    this.ui.m_comes.until(hours.begin, { onEnd: () => this.redraw() });
  }
}
