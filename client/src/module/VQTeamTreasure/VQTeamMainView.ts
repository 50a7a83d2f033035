/*
 * Runs the screen of one land, where a player picks a depth, unlocks it, opens a room or looks for
 * a team. `onEnable` builds the rules and the opening steps, attaches the listeners, asks for
 * fresh data and draws; `refresh` then redraws everything from `rules`, which hold the chosen
 * depth. The tab controller and `rules` must name the same depth, and `m_page` is the state that
 * decides whether tabs, lock and match button may change. Server events move the page between its
 * states, and a timer updates the clocks each second.
 */
import { NodeEvent, stage, timer, type UIObject } from "../../../../engine";
import { eTeambattleType } from "../../../message/enums";
import { UI_VQTeamMainView } from "../../../res/ui/VQTeamTreasure";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import {
  enumWindowAniType,
  FGUIManager,
  FUIBase,
  offer,
  type UIInfo,
  UINameConst,
} from "../../manager/FGUI";
import { SoundUtils } from "../../manager/SoundUtils";
import { VQTeamTreasureSetTbl, VQTeamTreasureTbl } from "../../tbl";
import { DateUtil } from "../../utils/DateUitl";
import { ServerTime } from "../../utils/ServerTime";
import { DoubleTakeState, TeamBuff } from "../VQTeam/TeamRewards";
import { VQTeamCtrl } from "../VQTeam/VQTeamCtrl";
import { landIn } from "../VQTeamHall/showHallOf";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { buffWords } from "./buffs";
import { conditionsOf } from "./conditions";
import { OpeningSteps } from "./OpeningSteps";
import { isDue } from "./rewards";
import { VQTeamTreasure } from "./VQTeamTreasure";
import { isMatchedFor, playSearch, showMatchBar, whyNoRoom, whyNoSearch } from "../VQTeam/matchBar";
import { markOdds } from "../VQTeam/markOdds";

const { lingjing } = eTeambattleType;
const UNLOCK_SOUND = 10121;
/**
 * The gap between the lower edge of a ball and its tip, in the units of `setXY`.
 */
const BALL_GAP = 5;

/**
 * The values are the indices of `m_page`. `OpeningSteps.begin` tests for 0, so `Open` has to stay
 * first.
 */
enum Page {
  Open,
  Matching,
  Locked,
}

/** A land's gate with its lamps, one for each depth: here a team is formed or found. */
export class VQTeamMainView extends FUIBase<UI_VQTeamMainView> {
  static override ui = UI_VQTeamMainView;
  override blockOther = true;

  mainLand = 0;
  /** False while refused matches bar the player. */
  canMatch = true;

  protected override readonly follows = [
    EventName.VQ_TEAM_DOUBLE_NUM_CHANGED,
    EventName.VQ_TEAM_FIRST_REWARD_STATE_CHANGED,
    EventName.VQ_TEAM_LINGJING_RANK_REWARD_GET,
    EventName.VQ_ROLE_GRADE_CHANGED,
  ];

  private rules!: VQTeamTreasure;
  private steps: OpeningSteps | undefined;

  /** From 1. */
  get difficulty(): number {
    // The depth is kept in the rules alone. Whoever changes it there must also set the tab
    // controller, which counts from 0: depth 3 is tab 2.
    return this.rules.fightType;
  }

  private get args2(): readonly [land: number, difficulty: number] {
    return [this.mainLand, this.difficulty];
  }

  private get tabs() {
    const { m_tab0, m_tab1, m_tab2, m_tab3 } = this.ui;
    return [m_tab0, m_tab1, m_tab2, m_tab3];
  }

  /** By `TeamBuff`. */
  private get balls() {
    const { m_ball0, m_ball1, m_ball2, m_ball3 } = this.ui;
    return [m_ball0, m_ball1, m_ball2, m_ball3];
  }

  private get isMatchedHere(): boolean {
    return isMatchedFor(lingjing, this.mainLand);
  }

  private get isMatching(): boolean {
    return this.ui.m_page.selectedIndex === Page.Matching;
  }

  override onAwake(): void {
    const { ui } = this;
    ui.m_btn_back.onClick(this, this.onClosePanel);
    offer(
      this,
      ui.m_btn_create,
      () => (this.isMatchedHere ? "正在找队伍，先取消匹配" : (whyNoRoom() ?? this.whyNotPlay())),
      this.requestCreateRoom,
    );
    // While he is matched here no reason is given, so that the same button still reaches
    // `onAutoMatch`, which then cancels the search.
    offer(
      this,
      ui.m_btn_match,
      () => (this.isMatchedHere ? undefined : (whyNoSearch() ?? this.whyNotPlay())),
      this.onAutoMatch,
    );
    offer(this, ui.m_btn_unlock, this.whyMissing, this.onUnlockClick);
    ui.m_btn_reward.onClick(this, () => this.openOf(UINameConst.VQTeamPassRewardView));
    ui.m_btn_rank.onClick(this, () => this.openOf(UINameConst.VQTeamLingJingRankView));
    ui.m_btn_ticket.onClick(this, () => this.openOf(UINameConst.VQTeamTicketBuyView));
    ui.m_double.onClick(this, this.onDoubleClick);
    ui.m_c1.onChanged(this, this.onTabChanged);
    this.balls.forEach((ball, kind) =>
      ball.onClick(this, (pointer) => {
        // The stage listens for clicks to hide the tip; if this one went on up to it, the tip
        // would vanish as soon as it was shown.
        pointer.stopPropagation();
        this.onShowBuffTip(kind, ball);
      }),
    );
    VQCurrencyBar.fill(ui.m_top, this.module);
  }

  override onEnable(land: number): void {
    this.mainLand = land;
    this.rules = new VQTeamTreasure(land);
    // He may come back while he is being matched.
    const depth = this.isMatchedHere && VQTeamCtrl.data.matchGoal?.[2];
    // `depth` is `false` when he is not matched here, which `??` would let through; `||` falls
    // back to the depth that the rules select.
    this.rules.setDifficulty(depth || this.rules.getSelectDiff());
    // Made anew at each opening, because an `OpeningSteps` that has ended tells nothing any more.
    this.steps = new OpeningSteps(this);
    E.ins
      .on(EventName.VQ_TEAM_MATCH_STATE_CHANGED, this, this.onAutoMatchState)
      .on(EventName.VQ_TEAM_LINGJING_UNLOCK, this, this.playUnlockAni)
      .on(EventName.VQ_TEAM_TICKETS_NUM_CHANGED, this, this.refreshTickets);
    stage.on(NodeEvent.CLICK, this, this.hideTip);
    timer.loop(1000, this, this.updateTimes);
    VQTeamCtrl.rTeamHistory();
    VQTeamCtrl.rTeamLingjingRankNum();
    this.ui.m_panel_unlock.visible = this.ui.m_tip.visible = false;
    // Set after the rules, so that `onTabChanged` finds tab and depth equal and returns without a
    // click sound or a second refresh.
    this.ui.m_c1.selectedIndex = this.difficulty - 1;
    this.refresh();
    // The match may have begun before the listener was attached, so its state is applied by hand.
    if (this.isMatchedHere) this.onAutoMatchState();
  }

  override doShowAniComplete(): void {
    super.doShowAniComplete();
    // `begin` goes by `m_page`, so the page must have been set by now; on a locked depth or during
    // a match it does nothing.
    this.steps?.begin();
  }

  override onDisable(): void {
    // Once ended, the steps pass control down their chain without opening another window, even if
    // a tip closes later.
    this.steps?.end();
    playSearch(this, false);
  }

  protected override redraw(): void {
    this.refresh();
  }

  refresh(): void {
    const { ui, rules } = this;
    const { row } = rules;
    if (!row) return;
    ui.m_name.title = row.name;
    ui.m_bg.url = `dynamic/ui/uibg/gate-${landIn(row.menu_icon)}.jpg`;
    // Lamp 0 is the dark one: an open depth 2 takes lamp-2, a locked one lamp-0.
    ui.m_lamp.url = `dynamic/ui/team/lamp-${rules.isUnlock() ? this.difficulty : 0}.png`;
    [ui.m_foe0, ui.m_foe1, ui.m_foe2].forEach((foe, at) => {
      const [name] = row.monster_sign[at] ?? [];
      foe.url = name ? `dynamic/ui/VQTeam/${name}.png` : "";
    });
    const best = rules.myScore;
    ui.m_hasGrade.selectedIndex = Number(best > 0);
    if (best > 0) ui.m_grade.m_c1.selectedIndex = rules.getScoreIndex(best);
    // The next score to reach, held at the top: of 5, a best of 0 aims at 1, a best of 3 at 4, and
    // a best of 5 stays at 5.
    const aim = Math.min(best + 1, rules.maxScore);
    ui.m_aim.setVars({ grade: rules.getScoreStr(aim) });
    const prizes = rules.getScoreRewardPreview(aim);
    // The list takes item and count; the third entry, the odds, is put on each cell by the same
    // index, so the order must not change between the two.
    ui.m_rewards.show(
      prizes.map(([item, count]) => [item, count]),
      { each: (cell, at) => markOdds(cell, prizes[at][2]) },
    );
    ui.m_btn_reward.m_red.visible = rules.hasFirstReward();
    ui.m_btn_rank.m_red.visible = rules.hasRankReward();
    // Helping others is possible at any depth.
    this.balls.forEach((ball, kind) => {
      ball.visible = kind === TeamBuff.Assist || VQTeamCtrl.buffIsOpen(...this.args2, kind);
    });
    this.refreshTabs();
    this.refreshLock();
    this.refreshDoubleState();
    this.refreshTickets();
    // Comes after `refreshLock`, which sets the `m_page` and `m_day` that this reads.
    this.updateTimes();
  }

  refreshTabs(): void {
    // A separate instance, since the loop moves it through the depths; doing that with
    // `this.rules` would change the depth on show.
    const rules = new VQTeamTreasure(this.mainLand);
    this.tabs.forEach((tab, at) => {
      const exists = at + 1 <= rules.maxDiff;
      // Tabs beyond the last depth are hidden without asking the rules about them: with three
      // depths, the fourth tab never sets a difficulty.
      if (exists) rules.setDifficulty(at + 1);
      tab.visible = exists && rules.CondShowKFDay();
      if (!tab.visible) return;
      // The part after the first dot: "A·B" gives "B", and a name without a dot gives an empty
      // title.
      tab.title = rules.row?.name.split("·")[1] ?? "";
      tab.m_c1.selectedIndex = Number(rules.isUnlock());
      tab.m_red.visible = isDue(rules);
    });
  }

  refreshLock(): void {
    const { ui, rules } = this;
    ui.m_day.selectedIndex = Number(rules.CondKFDay());
    // The day is updated above even during a match, but the page must stay on `Matching` until
    // `onAutoMatchState` leaves it.
    if (this.isMatching) return;
    const isOpen = rules.isUnlock();
    ui.m_page.selectedIndex = isOpen ? Page.Open : Page.Locked;
    if (isOpen) return;
    const conditions = conditionsOf(rules);
    ui.m_conditions.setData(conditions, ({ text, isMet }, cell) => {
      cell.m_text.text = text;
      cell.m_met.selectedIndex = Number(isMet);
    });
  }

  refreshTickets(): void {
    const have = VQTeamCtrl.getTicketsRealNum();
    this.ui.m_txt_ticket.setVars({ have, max: VQTeamTreasureSetTbl.joinCount_max ?? 0 });
    this.ui.m_txt_help.visible = !this.rules.checkTicket();
  }

  /** The day's compass, where the dungeon has one. */
  refreshDoubleState(): void {
    const { ui } = this;
    const [gift] = VQTeamTreasureTbl.getCfg(...this.args2)?.gift ?? [];
    ui.m_double.visible = gift !== undefined;
    if (!gift) return;
    const state = VQTeamCtrl.getDoubleTakeState();
    ui.m_doubleState.selectedIndex = state;
    ui.m_doubleItem.setData(gift[0], gift[1]);
    // While the compass can be claimed its item takes no touch, which leaves the tap to
    // `m_double`, whose handler sends the claim.
    ui.m_doubleItem.touchable = state !== DoubleTakeState.Claimable;
    ui.m_doubleRed.visible = state === DoubleTakeState.Claimable;
  }

  requestCreateRoom(): void {
    // The guide's step counts as done at the press, before the server has answered.
    this.steps?.onCreate();
    VQTeamCtrl.rTeamCreate(lingjing, ...this.args2);
  }

  onAutoMatch(): void {
    // A second press cancels, and returns before the guide could take it for a new search.
    if (this.isMatchedHere) return VQTeamCtrl.stopMatching();
    this.steps?.onMatch();
    VQTeamCtrl.rTeamAutoMatch(lingjing, ...this.args2);
  }

  /** Of a player who has a room, its own screen tells. */
  onAutoMatchState(): void {
    const { ui, isMatchedHere } = this;
    playSearch(this, isMatchedHere);
    if (VQTeamCtrl.data.myRoomId !== undefined) return;
    if (isMatchedHere) {
      this.showMatchedDepth();
      ui.m_page.selectedIndex = Page.Matching;
      ui.m_btn_match.title = "取消匹配";
      const expected = VQTeamTreasureSetTbl.getCfg(1)!.mirror_cd;
      ui.m_txt_total.text = `匹配预计 ${DateUtil.getMS_countdown(expected)}`;
    } else {
      // Has to leave `Matching` first, because `refreshLock` returns early on that page; it then
      // chooses between open and locked.
      ui.m_page.selectedIndex = Page.Open;
      this.refreshLock();
    }
    this.updateTimes();
  }

  /** On a slow line he may look at another by the time that the search begins. */
  private showMatchedDepth(): void {
    const [, , depth] = VQTeamCtrl.data.matchGoal ?? [];
    if (depth === undefined || depth === this.difficulty) return;
    // The rules go first. With the tab set before them, `onTabChanged` would take the move for the
    // player's own.
    this.rules.setDifficulty(depth);
    this.ui.m_c1.selectedIndex = depth - 1;
    this.refresh();
  }

  updateMatchLimitTime(): void {
    // During a match the button offers to cancel, so its bar and label are left alone.
    if (this.isMatching) return;
    this.canMatch = showMatchBar(this.ui.m_btn_match, "匹配队伍");
  }

  /** The depth is open. The lamp is lit, and then the screen is the dungeon's. */
  playUnlockAni(rowId: number): void {
    const { ui } = this;
    // The unlocking of another dungeon needs no show here, just fresh data.
    if (rowId !== this.rules.row?.id) return this.refresh();
    ui.m_page.selectedIndex = Page.Open;
    this.refreshTabs();
    ui.m_lamp.url = `dynamic/ui/team/lamp-${this.difficulty}.png`;
    ui.m_panel_unlock.visible = true;
    ui.m_ani_panel.play();
    ui.m_ani_unlock.play(() => {
      ui.m_panel_unlock.visible = false;
      this.refresh();
      // The steps were held back while the depth was locked; the page is open now, so they can
      // begin.
      this.steps?.begin();
    });
  }

  /** Below the ball of that kind. A tap anywhere else puts it away. */
  onShowBuffTip(kind: TeamBuff, ball: UIObject): void {
    const { m_tip, m_tipWords, m_tipRewards } = this.ui;
    const row = VQTeamTreasureTbl.getCfg(...this.args2);
    // Two kinds have goods to show; for the others, or without a table row, the reward part of the
    // tip is hidden.
    const goods: Partial<Record<TeamBuff, VQTeamTreasureTbl["show_double"]>> = {
      [TeamBuff.Double]: row?.show_double,
      [TeamBuff.SameGuild]: row?.show_group_member,
    };
    const shown = goods[kind] ?? null;
    m_tipWords.text = buffWords[kind];
    m_tipRewards.show(shown);
    m_tipRewards.visible = shown !== null;
    // The ball's lower left corner goes through global coordinates into those of the tip's parent,
    // since the two need not share a parent.
    const spot = m_tip.parent!.globalToLocal(...xyOf(ball.localToGlobal(0, ball.height)));
    m_tip.setXY(spot.x, spot.y + BALL_GAP);
    m_tip.visible = true;
  }

  private hideTip(): void {
    this.ui.m_tip.visible = false;
  }

  private onTabChanged(): void {
    const { ui, rules } = this;
    const tab = ui.m_c1.selectedIndex;
    if (tab === rules.fightType - 1) return;
    // During a match the tab springs back to the searched depth. Setting it calls this handler
    // again at most once, as the check above then finds them equal.
    if (this.isMatching) return void (ui.m_c1.selectedIndex = rules.fightType - 1);
    SoundUtils.ins.playClick();
    rules.setDifficulty(tab + 1);
    this.refresh();
    ui.m_ani_tab.play();
  }

  /** His power may have fallen since the lamp was lit. */
  private whyNotPlay(): string | undefined {
    return VQTeamCtrl.whyNoDepth(...this.args2) ?? this.whyMissing();
  }

  private whyMissing(): string | undefined {
    // Names the first unmet condition and no others; `undefined` means that all are met.
    const missing = conditionsOf(this.rules).find(({ isMet }) => !isMet);
    return missing && `还差一步：${missing.text}`;
  }

  private onUnlockClick(): void {
    SoundUtils.ins.playSoundById(UNLOCK_SOUND);
    const { row } = this.rules;
    // Nothing is lit yet: the show starts in `playUnlockAni`, when the unlock event arrives.
    if (row) VQTeamCtrl.rTeamUnlockLingjing(row.id);
  }

  private onDoubleClick(): void {
    if (VQTeamCtrl.getDoubleTakeState() === DoubleTakeState.Claimable)
      VQTeamCtrl.rTeamDoubleGet(...this.args2);
  }

  private openOf(view: UIInfo): void {
    SoundUtils.ins.playClick();
    FGUIManager.ins.createOrOpenPanel2(view, {
      args: this.args2,
      showAni: enumWindowAniType.Scale,
    });
  }

  private updateTimes(): void {
    const { ui, rules } = this;
    this.updateMatchLimitTime();
    const { matching, matchTime } = VQTeamCtrl.data;
    if (matching)
      ui.m_txt_time.text = DateUtil.getMS_countdown(Math.max(0, ServerTime.serverTime - matchTime));
    if (ui.m_day.selectedIndex === 1) return;
    // When this falls below zero `refreshLock` reads the day again, and once it sets `m_day` to 1
    // the check above ends the countdown.
    const left = DateUtil.getKFDaysTime(rules.row?.unlock_day ?? 0) - ServerTime.serverTime;
    if (left >= 0) ui.m_txt_day.text = DateUtil.getDHMS_countdown(left, "d天h小时m分s秒");
    else {
      this.refreshLock();
      this.refreshTabs();
    }
  }
}

const xyOf = ({ x, y }: { x: number; y: number }): [number, number] => [x, y];
