/*
 * Draws one chapter at a time with its boss, rewards and waiting time, and switches between
 * browsing chapters and gathering a team in three slots. The team itself lives in the manager; the
 * slots here mirror it, and a redraw clears those who have left before seating newcomers. Entering
 * the team state fills the slots one step later, with the player first, because figures are placed
 * by the laid-out anchors. Going back from the team dismisses it, whereas merely disabling the
 * view empties the slots and leaves the manager's team for the next opening.
 */
import { DisplayNode, timer, uiRoot } from "../../../../engine";
import type { TeamMate } from "../../../message/commands";
import {
  type ChapterSlot,
  MateActions,
  UI_VQTeamChapterMainView,
} from "../../../res/ui/VQTeamChapter";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, offer, UINameConst } from "../../manager/FGUI";
import { VQTeamChapterTbl } from "../../tbl";
import { ServerTime } from "../../utils/ServerTime";
import { StringUtils } from "../../utils/StringUtils";
import {
  getUsedAntiques,
  getValidAntiqueInfos,
  showLocalPlayer,
  showMonster,
  showPlayer,
} from "../../utils/VQViewUtils";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { landIn } from "../VQTeamHall/showHallOf";
import { isUnlocked, whyNoFight, whyNoMate, whyNoTeam, winsADay } from "./rules";
import { VQTeamChapterMgr } from "./VQTeamChapterMgr";

enum UIState {
  Normal,
  Team,
}

interface SlotAntique {
  antiqueID: number;
  antiqueLV: number;
}

interface SlotInfo {
  username: string;
  nickname: string;
  power: number;
  /** The player himself. */
  leader: boolean;
  antiques: SlotAntique[];
}

interface Slot {
  index: number;
  ui: ChapterSlot;
  info?: SlotInfo;
}

const PLAYER_SCALE = 0.66;
const BOSS_SCALE = 1.05;

/** The stage of the team chapters: who is on tonight, and the three who have come to see him. */
export class VQTeamChapterMainView extends FUIBase<UI_VQTeamChapterMainView> {
  static override ui = UI_VQTeamChapterMainView;
  override blockOther = true;

  uiState = UIState.Normal;

  protected override readonly follows = [
    EventName.VQ_TEAM_CHAPTER_TEAMATES_CHANGED,
    EventName.VQ_TEAM_CHAPTER_CHANGED,
    EventName.VQ_TEAM_CHAPTER_TASK_REWARD_CHANGED,
  ];

  private chapter = 1;
  /** The chapter that comes next, as it was when the page was last drawn. */
  private due = 0;
  private shownMonster = 0;
  private slots: Slot[] = [];
  private readonly actions = MateActions.create();

  override onAwake(): void {
    const { ui } = this;
    this.slots = [ui.m_slot0, ui.m_slot1, ui.m_slot2].map((item, index) => ({ index, ui: item }));
    for (const slot of this.slots) slot.ui.setClick(() => this.onClickSlot(slot));
    ui.m_btn_back.onClick(this, this.onClickBack);
    offer(this, ui.m_btn_team, () => whyNoTeam(DC.selfVo, this.chapter), this.onClickTeam);
    // whyNoFight and the handlers are passed as bare methods and use `this`, so offer has to call
    // them on the view it gets as its first argument.
    offer(this, ui.m_btn_fight, this.whyNoFight, this.onClickFight);
    offer(
      this,
      ui.m_btn_invite,
      () => whyNoMate(VQTeamChapterMgr.ins.teamates.length),
      () => VQTeamChapterMgr.ins.sendAutoInvite(),
    );
    ui.m_btn_prev.onClick(this, () => this.showChapter(this.chapter - 1));
    ui.m_btn_next.onClick(this, () => this.showChapter(this.chapter + 1));
    // Opens on tab 0 while a first-win reward waits, otherwise on tab 1 with the rewards for
    // counted wins.
    ui.m_btn_reward.onClick(this, () =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQTeamChapterRewardView, {
        args: VQTeamChapterMgr.ins.hasFirstReward() ? 0 : 1,
        showAni: enumWindowAniType.Scale,
      }),
    );
    ui.m_btn_log.onClick(this, () =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQTeamChapterLogView, {
        showAni: enumWindowAniType.Scale,
      }),
    );
    ui.m_btn_shop.onClick(this, () =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQTeamChapterShopView, {
        showAni: enumWindowAniType.Scale,
      }),
    );
    VQCurrencyBar.fill(ui.m_top, this.module);
  }

  override onEnable(chapter?: number): void {
    const { lastCFG, teamates } = VQTeamChapterMgr.ins;
    // Must be set before showChapter, which redraws: with an old due of 3, a requested chapter 3
    // and a next chapter of 4, redraw would take the page for outdated and jump to 4.
    this.due = lastCFG?.id ?? 0;
    this.showChapter(chapter ?? lastCFG?.id ?? 1);
    // A team that he has formed before still waits for him.
    if (teamates.length > 0 && isUnlocked(DC.selfVo, this.chapter)) this.onTeamBegin();
  }

  /** Once its boss is won over, the next chapter takes the place of the one that was due. */
  protected override redraw(): void {
    const due = VQTeamChapterMgr.ins.lastCFG?.id ?? 0;
    // With chapter 4 on show and due, a win that makes 5 due moves the page to 5; someone browsing
    // chapter 2 stays there.
    if (this.chapter === this.due && due > this.due) this.chapter = due;
    this.due = due;
    this.refresh();
    this.refreshTeamates();
  }

  override onDisable(): void {
    this.onTeamEnd();
  }

  override onDestroy(): void {
    this.actions.dispose();
  }

  override onClosePanel(): void {
    this.onClickBack();
  }

  getCurConfig(): VQTeamChapterTbl {
    return VQTeamChapterTbl.getCfg(this.chapter) ?? VQTeamChapterTbl.ARRAY[0];
  }

  initSelfPlayerItem(): void {
    const { username, nickname, combatPower } = DC.selfVo;
    const antiques = getUsedAntiques().map(({ antiqueId, level }) => ({
      antiqueID: antiqueId,
      antiqueLV: level,
    }));
    const slot = this.getOrCreateSlot(username, nickname, combatPower, true, antiques);
    if (!slot) return;
    void showLocalPlayer(this.rootAt(slot, username), PLAYER_SCALE);
    this.refreshSlotUI(slot);
  }

  /** Nobody is moved who has a place already. */
  getOrCreateSlot(
    username: string,
    nickname: string,
    power: number,
    leader: boolean,
    antiques: SlotAntique[],
  ): Slot | undefined {
    // The slot that holds this name comes first, then the first free one; the result is undefined
    // when the three are taken by others. An occupant keeps the info he was seated with.
    const own = this.slots.find(({ info }) => info?.username === username);
    const slot = own ?? this.slots.find(({ info }) => !info);
    if (slot) slot.info ??= { username, nickname, power, leader, antiques };
    return slot;
  }

  refreshTeamates(): void {
    if (this.uiState !== UIState.Team) return;
    const { teamates } = VQTeamChapterMgr.ins;
    uiRoot.hidePopup(this.actions);
    for (const slot of this.slots) {
      const { info } = slot;
      // The player is skipped because `teamates` leaves him out and his slot would otherwise be
      // cleared.
      if (!info || info.leader || teamates.some(({ username }) => username === info.username))
        continue;
      this.clearSlot(slot);
    }
    // Seating comes after clearing so that a freed slot can be reused: with the player, A and B
    // seated and a new team of B and C, A's slot 1 empties, B stays in slot 2 and C gets slot 1.
    for (const mate of teamates) this.seat(mate);
  }

  onClickBack(): void {
    if (this.uiState === UIState.Normal) return this.close();
    VQTeamChapterMgr.ins.dismiss();
    this.onTeamEnd();
  }

  onClickTeam(): void {
    this.onTeamBegin();
  }

  onClickFight(): void {
    // Free slots yield an empty array, which flatMap drops. What remains is the fighting order,
    // with the player's own name included.
    const team = this.slots.flatMap(({ info }) => info?.username ?? []);
    VQTeamChapterMgr.ins.fight(this.getCurConfig(), team);
  }

  private whyNoFight(): string | undefined {
    const { teamates, winsLeft } = VQTeamChapterMgr.ins;
    const waits = VQTeamChapterMgr.ins.getChapterOpenDeltaTime(this.chapter) > 0;
    // Here the name means the function from the rules, not this method. The wait for the boss is
    // given as a reason only when the rules have none.
    return whyNoFight(teamates.length, winsLeft) ?? (waits ? "他还在描脸，等一会儿" : undefined);
  }

  private showChapter(id: number): void {
    this.chapter = Math.min(Math.max(id, 1), VQTeamChapterTbl.ARRAY.length);
    this.redraw();
  }

  private refresh(): void {
    const { ui, chapter } = this;
    const row = this.getCurConfig();
    const chapters = VQTeamChapterMgr.ins;
    const isWon = DC.selfVo.vq_teamChapterData.first.includes(chapter);
    ui.m_bg.url = `dynamic/ui/uibg/stage-${landIn(row.battlebg)}.jpg`;
    ui.m_name.title = `第${row.id}章 ${row.name}`;
    ui.m_power.setVars({ power: StringUtils.convertNum(row.power) });
    ui.m_words.text = isUnlocked(DC.selfVo, chapter) ? row.bosstalk : "……";
    // What the first win brings besides is fetched by hand.
    ui.m_rewards.show(isWon ? row.reward : [...row.reward, ...row.firstpassreward], {
      // Indexes from `row.reward.length` on belong to the first win: with two usual rewards and
      // one besides, cells 0 and 1 stay plain and cell 2 gets the label.
      each: (cell, at) => (cell.levelText = at < row.reward.length ? "" : "首胜"),
    });
    ui.m_left.setVars({ left: chapters.winsLeft, total: winsADay() });
    ui.m_btn_reward.m_red.visible = chapters.hasFirstReward() || chapters.hasAccumRewards();
    const isBrowsing = this.uiState === UIState.Normal;
    ui.m_btn_shop.visible = isBrowsing;
    ui.m_btn_prev.visible = isBrowsing && chapter > 1;
    ui.m_btn_next.visible = isBrowsing && chapter < VQTeamChapterTbl.ARRAY.length;
    this.showWaiting();
    const [monster] = row.showmonster;
    // Ends the refresh when the right figure is there already, so whatever must be updated each
    // time belongs above this line.
    if (this.shownMonster === monster) return;
    this.shownMonster = monster;
    ui.m_stage.removeChildren(true);
    void showMonster(monster, ui.m_stage, BOSS_SCALE);
  }

  private showWaiting(): void {
    const left = VQTeamChapterMgr.ins.getChapterOpenDeltaTime(this.chapter);
    const { m_opens, m_power } = this.ui;
    m_opens.visible = left > 0;
    m_power.visible = left <= 0;
    // The redraw at the end of the countdown comes back here with no time left and shows the power
    // instead.
    if (left > 0) m_opens.until(ServerTime.serverTime + left, { onEnd: () => this.redraw() });
  }

  private onTeamBegin(): void {
    this.uiState = UIState.Team;
    this.ui.m_ui.selectedIndex = UIState.Team;
    // Not redraw, which would seat the mates at once and give them slots ahead of the player.
    this.refresh();
    // The mats have their places once the page is laid out.
    timer.callLater(this, this.fillSlots);
  }

  private fillSlots(): void {
    if (this.uiState !== UIState.Team) return;
    this.initSelfPlayerItem();
    this.redraw();
  }

  private onTeamEnd(): void {
    this.uiState = UIState.Normal;
    this.ui.m_ui.selectedIndex = UIState.Normal;
    uiRoot.hidePopup(this.actions);
    for (const slot of this.slots) this.clearSlot(slot);
    this.refresh();
  }

  private onClickSlot({ info, ui }: Slot): void {
    if (info?.leader) return;
    if (!info)
      return void FGUIManager.ins.createOrOpenPanel2(UINameConst.VQTeamChapterInvitationListView, {
        showAni: enumWindowAniType.Scale,
      });
    const { actions } = this;
    actions.m_name.text = info.nickname;
    // One popup serves the slots, so its handler is set anew for the mate who was clicked. His
    // slot is cleared when the changed team comes back, not here.
    actions.m_btn_kick.setClick(() => {
      uiRoot.hidePopup(actions);
      VQTeamChapterMgr.ins.sendChangeTeamate(info.username, false);
    });
    uiRoot.showPopup(actions, ui, "above");
  }

  private seat(mate: TeamMate): void {
    const { username, nickname, power } = mate;
    // Has to be asked before getOrCreateSlot, which fills the slot; afterwards the name is found
    // in either case, and newcomers would get no figure.
    const isNew = !this.slots.some(({ info }) => info?.username === username);
    const slot = this.getOrCreateSlot(username, nickname, power, false, getValidAntiqueInfos(mate));
    if (!slot) return;
    if (isNew) void showPlayer(this.rootAt(slot, username), mate, PLAYER_SCALE);
    this.refreshSlotUI(slot);
  }

  private refreshSlotUI({ ui, info }: Slot): void {
    ui.m_state.selectedIndex = info ? 1 : 0;
    ui.m_name.text = info?.nickname ?? "";
    ui.m_power.text = info ? StringUtils.convertNum(info.power) : "";
    ui.m_leader.visible = info?.leader ?? false;
    ui.m_antiques.setData(info?.antiques ?? [], ({ antiqueID }, cell) =>
      cell.setData(antiqueID, 0),
    );
  }

  private clearSlot(slot: Slot): void {
    // The figure is found by the name in `info`, so it goes before `info` does.
    if (slot.info) this.ui.m_heroes.getChildByName(slot.info.username)?.destroy();
    slot.info = undefined;
    this.refreshSlotUI(slot);
  }

  /** Of a player's figure, named after him. */
  private rootAt({ ui }: Slot, username: string): DisplayNode {
    const { m_heroes } = this.ui;
    let root = m_heroes.getChildByName(username) as DisplayNode | null;
    if (!root) {
      root = m_heroes.addChild(new DisplayNode());
      root.name = username;
    }
    // The anchor lies in the slot and the figure in `m_heroes`, so the point goes through global
    // coordinates. A node that is found again is placed anew as well.
    const foot = ui.m_anchor.localToGlobal(0, 0);
    const spot = m_heroes.globalToLocal(foot.x, foot.y);
    root.setXY(spot.x, spot.y);
    return root;
  }
}
