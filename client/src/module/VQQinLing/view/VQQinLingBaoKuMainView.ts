/*
 * Leads the player through the vault level by level: a door animation is played, and when it ends
 * the page that fits the manager's view state is shown. Entering a level, knocking and breaking a
 * door all run through playDoor and end in onEnterAnimEnd. The play counter discards overtaken
 * animations, and the shown level tells whether news from the server means a new way in. The door
 * is loaded once from onAwake, and before that is done info events only redraw. Knocking itself
 * belongs to a DoorPanel, enabled and disabled along with this view.
 */
import { type Skeleton, timer } from "../../../../../engine";
import { UI_VQQinLingBaoKuMainView } from "../../../../res/ui/VQQinLing";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { FGUIManager, FUIBase, offer, UINameConst } from "../../../manager/FGUI";
import { playSk, showSK } from "../../../utils/VQViewUtils";
import { FloatEffect } from "../../floatText/FloatEffect";
import { closeWithoutGuild } from "../../VQGuild/view/closeWithoutGuild";
import { VQCurrencyBar } from "../../VQMain/VQCurrencyBar";
import { whyNotFree } from "../../VQTeamBtn/rules";
import { VQQinLingMgr } from "../VQQinLingMgr";
import {
  BaoKuViewState,
  QinLingAnim,
  QinLingEvents,
  QinLingPlayerType,
  QLSessionType,
} from "../VQQinLingTypes";
import { DoorPanel } from "./DoorPanel";
import { qlGetTransitionAnim, qlRefreshLevelProgress, restAnim } from "./levelProgress";
import { openWindow } from "./openWindow";
import { roomBoss, showCrew } from "./roomBoss";

export const QIN_LING_DOOR_URL = "dynamic/skin/trial/vaultDoor";

const CHAT_GUILD_TAB = 3;
/**
 * The page indices of m_page, in the order in which the controller holds them.
 */
const [APPROACH, REWARDS, BOSS, DOOR, FINISHED] = [0, 1, 2, 3, 4];

/** The vault: one level after another, each a boss's room or a door. */
export class VQQinLingBaoKuMainView extends FUIBase<UI_VQQinLingBaoKuMainView> {
  static override ui = UI_VQQinLingBaoKuMainView;
  override blockOther = true;

  /** None where it cannot be loaded: the vault goes on without it. */
  private door: Skeleton | undefined;
  /**
   * Set once showSK has returned, even if it brought no skeleton.
   */
  private isReady = false;
  private readonly page = new DoorPanel();
  /** Counts what the door is asked to do, so that an overtaken play shows nothing. */
  private plays = 0;
  /** The level that the door shows; none before the first way in. */
  private shownLevel = -1;
  /**
   * The play of the latest knock. It starts out resolved, so a door that breaks without a knock
   * has nothing to wait for.
   */
  private knocked: Promise<unknown> = Promise.resolve();

  private get state(): BaoKuViewState {
    return VQQinLingMgr.ins.viewState;
  }

  override onAwake(): void {
    const { ui } = this;
    ui.m_btn_back.onClick(this, this.onClosePanel);
    ui.m_strip.m_btn_preview.onClick(this, this.onClickViewLevel);
    ui.m_btn_chat.onClick(this, this.onClickChat);
    ui.m_btn_rank.onClick(this, this.onClickRank);
    ui.m_btn_log.onClick(this, this.onClickLog);
    ui.m_btn_gift.onClick(this, () => openWindow(UINameConst.VQQinLingGiftView));
    ui.m_btn_rewards.onClick(this, this.openRewards);
    ui.m_btn_look.onClick(this, this.onClickLook);
    const isGuest = () => VQQinLingMgr.ins.session.type === QLSessionType.Assist;
    offer(this, ui.m_btn_team, () => whyNotFree(isGuest()), this.onClickTeam);
    VQCurrencyBar.fill(ui.m_top, this.module);
    this.page.wrap(ui.m_doorPage);
    void this.loadDoor();
  }

  override onEnable(): void {
    closeWithoutGuild(this);
    const trial = VQQinLingMgr.ins;
    const reason = trial.whyNoVault();
    // A refusal shows its reason and closes before the listeners and the timer below are set up.
    if (reason) {
      FloatEffect.upItems(reason);
      return this.close();
    }
    E.ins
      .on(EventName.VQ_QIN_LING_KNOCK_DOOR, this, this.onKnock)
      .on(EventName.VQ_QIN_LING_REFRESH, this, this.enter)
      .on(EventName.VQ_QIN_LING_BAO_KU_GET_REWARDS, this, this.onRewardsTaken)
      .on(EventName.VQ_QIN_LING_BAO_KU_DOOR_REFRESH, this, this.onDoorRefresh)
      .on(EventName.VQ_QIN_LING_INFO_UPDATE, this, this.onInfo);
    // Asked every second, so that the vault closes even if the player is inside when its week
    // ends.
    timer.loop(1000, this, this.closeAfterWeek);
    trial.noteBaoKuEntry();
    trial.reqInfo();
    // Draws what is known already, without waiting for the answer to reqInfo.
    this.redraw();
    this.page.enable();
  }

  override onDisable(): void {
    this.page.disable();
  }

  /** What still lies behind a door comes by mail. */
  private closeAfterWeek(): void {
    if (VQQinLingMgr.ins.isBaoKuOpen) return;
    FGUIManager.ins.closePanel(UINameConst.VQQinLingBaoKuRewardsView.uiName);
    this.close();
  }

  private async loadDoor(): Promise<void> {
    const door = await showSK(QIN_LING_DOOR_URL, this.ui.m_door, { aniName: QinLingAnim.Door });
    // The view may have been destroyed while the door was loading, and then its parts must not be
    // touched.
    if (this.destroyed) return;
    this.door = door;
    this.isReady = true;
    this.enter();
  }

  /** Plays the way in, and then shows what is to be done. */
  private enter(): void {
    this.redraw();
    // Without info there is no level to enter. shownLevel then stays at -1, so the first info to
    // arrive differs from it and onInfo comes back here.
    if (!VQQinLingMgr.ins.info) return;
    const trial = VQQinLingMgr.ins;
    // True only if neither event is pending. A pending GetRewards settles the test, and KillBoss
    // is then not pulled.
    const fromPre =
      !trial.pullEvent(QinLingEvents.GetRewards) && !trial.pullEvent(QinLingEvents.KillBoss);
    this.shownLevel = trial.info?.level ?? 0;
    this.ui.m_page.selectedIndex = APPROACH;
    // The room stays empty while the door moves; onEnterAnimEnd puts the crew in where the level
    // has a boss.
    showCrew(this.ui.m_crew, []);
    void this.playDoor(qlGetTransitionAnim(this.state, fromPre));
  }

  /** Once, and then shows what is to be done. */
  private async playDoor(
    anim: QinLingAnim,
    after: Promise<unknown> = Promise.resolve(),
  ): Promise<void> {
    // Each play takes the next number and gives up if a later one has begun, both after the wait
    // and after the animation. If a knock is play 5 and the break that follows is play 6, the
    // knock still ends and lets the break start, but only play 6 goes on to choose a page.
    const play = ++this.plays;
    await after;
    if (this.destroyed || play !== this.plays) return;
    await playSk(anim, this.door);
    if (!this.destroyed && play === this.plays) this.onEnterAnimEnd();
  }

  /**
   * Lets the door rest in a loop and picks the page by rank: waiting rewards first, then the
   * finished vault, then a door, and a boss's room for what remains. Only that last one needs a
   * name and a crew.
   */
  private onEnterAnimEnd(): void {
    const { ui, state } = this;
    const { info, isFinished } = VQQinLingMgr.ins;
    this.door?.play(restAnim(state), true);
    if (state === BaoKuViewState.GetRewards) {
      ui.m_page.selectedIndex = REWARDS;
      return this.openRewards();
    }
    ui.m_page.selectedIndex = isFinished ? FINISHED : state === BaoKuViewState.Door ? DOOR : BOSS;
    if (isFinished || state === BaoKuViewState.Door || !info) return;
    const boss = roomBoss(info.serverPhase, info.level);
    ui.m_bossName.setVars({ name: boss?.name ?? "" });
    if (boss) showCrew(ui.m_crew, boss.monsters);
  }

  protected override redraw(): void {
    const { ui } = this;
    const { info, isFinished } = VQQinLingMgr.ins;
    const level = info?.level ?? 0;
    // The rewards still lie in the level that has been left.
    const shown = VQQinLingMgr.ins.hasRewards ? level - 1 : level;
    qlRefreshLevelProgress(ui.m_strip, isFinished ? level : shown);
    // Levels count from 0 and titles from 1. At level 5 with rewards waiting, shown is 4 and the
    // title names level 5; without rewards shown is 5 and it names level 6.
    ui.m_name.title = isFinished ? "宝库" : `第${shown + 1}层`;
  }

  private onInfo(): void {
    const { info, events } = VQQinLingMgr.ins;
    // After a won fight `VQ_QIN_LING_REFRESH` leads on, once its settlement is closed.
    const isAwaited = this.shownLevel >= 0 && (events & QinLingEvents.KillBoss) !== 0;
    // A way in is played only for a level other than the shown one. News about the same level just
    // refreshes the strip and the title, so a running animation is not started over.
    if (this.isReady && this.shownLevel !== info?.level && !isAwaited) this.enter();
    else this.redraw();
  }

  private onKnock(isPower: boolean): void {
    if (this.state !== BaoKuViewState.Door) return;
    // Kept for onDoorRefresh, which passes it on as the play to wait for.
    this.knocked = this.playDoor(isPower ? QinLingAnim.KnockDoorPower : QinLingAnim.KnockDoor);
  }

  /** The knock is heard to its end before the door gives in. */
  private onDoorRefresh(): void {
    this.redraw();
    const { hasRewards, info } = VQQinLingMgr.ins;
    // The new level is noted at once, before the break has played. A repeated refresh, or an info
    // event with the same level, then finds it shown already and does not start a second
    // animation.
    if (!hasRewards || this.shownLevel === info?.level) return;
    this.shownLevel = info?.level ?? 0;
    this.ui.m_page.selectedIndex = APPROACH;
    void this.playDoor(QinLingAnim.Break, this.knocked);
  }

  /** Their window leads on when it closes, but it may have been left before the answer. */
  private onRewardsTaken(): void {
    const { uiName } = UINameConst.VQQinLingBaoKuRewardsView;
    if (!FGUIManager.ins.getActivePanel(uiName)) this.enter();
  }

  private openRewards(): void {
    // This is also the handler of the rewards button, which may be pressed when nothing is
    // waiting.
    if (VQQinLingMgr.ins.hasRewards) openWindow(UINameConst.VQQinLingBaoKuRewardsView);
  }

  private onClickViewLevel(): void {
    openWindow(UINameConst.VQQinLingLevelMapView);
  }

  private onClickChat(): void {
    E.ins.event(EventName.VQ_OPEN_OR_CLOSE_CHAT_VIEW, [true, CHAT_GUILD_TAB, 0]);
  }

  private onClickRank(): void {
    openWindow(UINameConst.VQQinLingRankView);
  }

  private onClickLog(): void {
    openWindow(UINameConst.VQQinLingLogView);
  }

  private onClickLook(): void {
    const { info } = VQQinLingMgr.ins;
    const boss = info && roomBoss(info.serverPhase, info.level);
    if (boss) openWindow(UINameConst.VQQinLingBossInfoView, boss.group);
  }

  private onClickTeam(): void {
    // The window opens without waiting for the team; it can be drawn without one and follows the
    // team's updates.
    VQQinLingMgr.ins.tryCreateTeam();
    openWindow(UINameConst.VQQinLingBaoKuBossView, QinLingPlayerType.Hoster);
  }
}
