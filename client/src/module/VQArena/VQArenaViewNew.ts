/*
 * Runs the venue page: a crowd strolls around a stage and sends up two of its number for a show
 * fight, beside the player's score, tickets and season goals. The reply to the user list fills
 * arrivals, and onFrame turns one of them into a head each frame and moves all heads. Once the
 * last is in, awaitFight, beginShowFight, checkShowFight and endShowFight follow one another by
 * timer, sharing the pair's indices, the turn and the strikes left. Disabling breaks the duel off
 * but keeps the crowd, which goes only on destroy.
 */
import { chance, clock, timer } from "../../../../engine/core";
import { ArenaRewardKind, enumArenaType, enumStatus } from "../../../message/enums";
import {
  ArenaSceneUserListC2GS,
  ArenaSceneUserListGS2C,
  type ArenaUserData,
} from "../../../message/game/ArenaMsg";
import { UI_VQArenaRoleSpineCon, UI_VQArenaViewNew } from "../../../res/ui/VQArena";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, UINameConst } from "../../manager/FGUI";
import { VQArenaGroupTbl } from "../../tbl";
import { MsgLock } from "../../tools/MsgLock";
import { ServerTime } from "../../utils/ServerTime";
import { FGUITipsManager } from "../Tips/FGUITipsManager";
import { OtherPlayerMgr } from "../VQOtherPlayer/OtherPlayerMgr";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { ArenaMgr } from "./ArenaMgr";
import { claim, type Goal, seasonGoals } from "./claims";
import { openPeakReplays } from "./openPeakReplays";
import { VQArenaCtrl } from "./VQArenaCtrl";
import type { VQArenaRoleSpineCon } from "./VQArenaRoleSpineCon";
import { VQArenaHeadState, VQArenaVenueHead } from "./VQArenaVenueHead";

// Runs as the module loads, so ahead of the create in addHead, whose result is taken for a
// VQArenaRoleSpineCon.
VQArenaCtrl.bindAll();

const MOST_FIGURES = 20;
const ASK_AFTER_MS = 100;
/**
 * CHECK_MS is also the pace of the duel, since each check lets one fighter strike: a blow every
 * two seconds.
 */
const [FIRST_FIGHT_MS, NEXT_FIGHT_MS, CHECK_MS] = [1000, 10_000, 2000];
/**
 * Counted for both together: as they take turns, each strikes five times.
 */
const STRIKES = 10;
const NO_TURN = -1;
const LEAST_BETWEEN_CLAIMS_MS = 1000;
/**
 * The place in this array is the page of a box's m_state, so the order must match the pages: def0
 * is 0, kelingqu 1, yilingqu 2.
 */
const GOAL_STATES = [enumStatus.def0, enumStatus.kelingqu, enumStatus.yilingqu];

/** The venue: the crowd around the stage, on which two of them meet now and then. */
export class VQArenaViewNew extends FUIBase<UI_VQArenaViewNew> {
  static override ui = UI_VQArenaViewNew;
  protected override readonly follows = [EventName.VQ_ARENA_UPDATE, EventName.STOCK_CHANGED];

  venueHeads: VQArenaVenueHead[] = [];
  /**
   * Indices into venueHeads. They stay after a fight has ended, until the next pair is drawn.
   */
  fightHeadIdxArr: [left: number, right: number] = [0, 0];
  /** 0 when the left one strikes next, 1 when the right one does. */
  fightTurn = NO_TURN;
  fightCount = 0;
  private readonly claims = Object.assign(new MsgLock(), { delay: LEAST_BETWEEN_CLAIMS_MS });

  /** They come one a frame, so that the page does not stall. */
  private arrivals: ArenaUserData[] = [];

  override onAwake(): void {
    const { ui } = this;
    ui.m_btn_log.onClick(this, this.onDialogClick);
    ui.m_btn_look.onClick(this, this.onLookClick);
    ui.m_btn_first.onClick(this, this.onShowFirstReward);
    ui.m_btn_fight.onClick(this, this.onOpenChallenge);
    ui.m_btn_top.onClick(this, openPeakReplays);
    // Bound before onEnable can ask for the list, and for one reply only.
    GSMIns.once(ArenaSceneUserListGS2C.KEY, this, this.onVenueList);
    VQReddotManager.ins.bindReddot(ui.m_btn_log.m_red, VQReddotConst.playArenaCommonLog);
    VQReddotManager.ins.bindReddot(ui.m_btn_first.m_red, VQReddotConst.playArenaCommonFirst);
    VQReddotManager.ins.bindReddot(ui.m_btn_look.m_red, VQReddotConst.playArenaCommonDay);
    ui.m_venue.removeChildren(true);
  }

  override onEnable(): void {
    E.ins.on(EventName.ARENA_REWARD_STATE_CHANGED, this, this.refreshReward);
    // On a first opening the crowd is asked for, and the fights wait until it has arrived. On a
    // return it is still there, so only a new fight is set up.
    if (this.venueHeads.length === 0) timer.once(ASK_AFTER_MS, this, this.inquire);
    else this.awaitFight(FIRST_FIGHT_MS);
    timer.frameLoop(1, this, this.onFrame);
    timer.loop(1000, this, this.updateTime);
    this.redraw();
  }

  /** Its timers have ended, so a duel would stand still. */
  override onDisable(): void {
    if (this.venueHeads.length === 0) return;
    this.fightTurn = NO_TURN;
    // If no duel is on, the last pair is merely sent on a new walk.
    for (const index of this.fightHeadIdxArr) this.venueHeads.at(index)?.endFight();
  }

  override onDestroy(): void {
    for (const head of this.venueHeads) head.destroy();
    this.venueHeads = [];
  }

  onGetReward(id: number): void {
    // The claim goes out only when the lock lets this id through.
    if (this.claims.take(id)) claim({ kind: ArenaRewardKind.WeeklyTarget, id });
  }

  protected override redraw(): void {
    const { ui } = this;
    const { settings, ticketCount } = ArenaMgr;
    const { score, rank } = DC.selfVo.arenaData;
    ui.m_season.title = settings?.name ?? "";
    ui.m_tier.title = VQArenaGroupTbl.getCfgByScore(score)?.name ?? "";
    ui.m_score.title = `${score}分`;
    // By mail he hears his place in the tier.
    ui.m_rank.title = rank > 0 ? `全服第${rank}名` : "未上榜";
    ui.m_ticket.text = `还能打 ${ticketCount} 场`;
    this.refreshReward();
    this.updateTime();
  }

  private refreshReward(): void {
    const { m_bar, m_list_target } = this.ui;
    const goals = seasonGoals();
    // At least 1, so that the bar keeps a range even without goals.
    m_bar.max = Math.max(1, goals.length);
    m_bar.value = alongBoxes(goals, DC.selfVo.arenaData.seasonFights);
    m_list_target.setData(goals, (goal, cell) => {
      cell.m_state.selectedIndex = GOAL_STATES.indexOf(goal.status);
      cell.m_count.title = `${goal.need}场`;
      // A box that can be claimed is claimed by the click; any other opens the window with the
      // targets.
      cell.setClick(() => {
        if (goal.status === enumStatus.kelingqu) this.onGetReward(goal.id);
        else this.onLookClick();
      });
    });
  }

  /** Between two seasons it counts to the next. */
  private updateTime(): void {
    const { weekStartTime, weekEndTime } = ArenaMgr.inst.season;
    // Before the start it counts to weekStartTime, from that moment on to weekEndTime. It is
    // judged anew every second, so the words change by themselves when the season opens.
    const isRunning = ServerTime.serverTime >= weekStartTime;
    this.ui.m_time.until(isRunning ? weekEndTime : weekStartTime, {
      words: isRunning ? "本季还剩 {time}" : "{time}后开季，现在只练手",
    });
  }

  /** For the crowd. Once they are there, they stay. */
  protected override inquire(): void {
    // Those still waiting in arrivals count as well, or an early call could ask twice for the same
    // crowd.
    if (this.venueHeads.length + this.arrivals.length > 0) return;
    GSMIns.sendServer(ArenaSceneUserListC2GS.with({ arenaType: enumArenaType.common }));
  }

  private onVenueList({ userList }: ArenaSceneUserListGS2C): void {
    // slice makes an array of its own, so the shifts in onFrame do not shorten the list in the
    // reply.
    this.arrivals = userList.slice(0, MOST_FIGURES).map((user) => user.copyOne());
  }

  private onFrame(): void {
    const newcomer = this.arrivals.shift();
    if (newcomer) {
      this.addHead(newcomer);
      // Only the last newcomer starts the fights, so the first pair is drawn from the full crowd.
      // An empty reply starts none.
      if (this.arrivals.length === 0) this.awaitFight(FIRST_FIGHT_MS);
    }
    // Newcomers of this frame are moved along with the rest. The time passed is in milliseconds,
    // as the heads expect.
    for (const head of this.venueHeads) head.update(clock.delta);
  }

  private addHead(user: ArenaUserData): void {
    const { m_venue } = this.ui;
    const figure = UI_VQArenaRoleSpineCon.create() as VQArenaRoleSpineCon;
    figure.init(user);
    const head = new VQArenaVenueHead();
    // The living array, not a copy: heads that come later are seen by the earlier ones too. It
    // must be set before init, which looks for a spot that nobody in the crowd takes.
    head.crowd = this.venueHeads;
    head.init(figure, m_venue.width, m_venue.height);
    figure.setClick(() => OtherPlayerMgr.ins.getOtherInfo(user.username, false, user.fName));
    m_venue.addChild(figure);
    // Used in endShowFight alone, to settle who wins.
    head.power = user.combatPower;
    this.venueHeads.push(head);
  }

  private awaitFight(ms: number): void {
    timer.once(ms, this, this.beginShowFight);
  }

  private beginShowFight(): void {
    const { length } = this.venueHeads;
    // One alone cannot fight. No new timer is set here, so the round of fights ends.
    if (length < 2) return;
    const left = length === 2 ? 0 : chance.int(0, length - 1);
    // Right for a crowd of two, where left is 0. In a larger one a step of 1 to length - 1 is
    // added to left, which never leads back to it: with 5 heads and left at 3 the sums 4 to 7 give
    // 4, 0, 1 and 2.
    let right = 1;
    // Each of the others is as likely.
    if (length > 2) right = (left + chance.int(1, length - 1)) % length;
    this.fightHeadIdxArr = [left, right];
    this.venueHeads[left].startFight(true);
    this.venueHeads[right].startFight(false);
    // Runs on while the two are still walking, and until endShowFight or a disable stops it.
    timer.loop(CHECK_MS, this, this.checkShowFight);
  }

  private checkShowFight(): void {
    const fighters = this.fightHeadIdxArr.map((index) => this.venueHeads[index]);
    // True in just one check of a duel. The left one strikes in that same check and so leaves
    // fightReady, which keeps the count from being set back to ten.
    if (fighters.every(({ state }) => state === VQArenaHeadState.fightReady)) {
      this.fightTurn = 0;
      this.fightCount = STRIKES;
    }
    if (this.fightTurn === NO_TURN) return;
    // The count reaches 0 with the tenth blow, but the end comes at the next check, so that blow
    // has two seconds to play out.
    if (this.fightCount === 0) return this.endShowFight(fighters);
    fighters[this.fightTurn].attack();
    // Turns 0 into 1 and 1 into 0.
    this.fightTurn = 1 - this.fightTurn;
    this.fightCount--;
  }

  /** Of equals neither wins. */
  private endShowFight([left, right]: VQArenaVenueHead[]): void {
    left.stopFight(left.power > right.power);
    right.stopFight(right.power > left.power);
    this.fightTurn = NO_TURN;
    // The check loop belongs to one duel; beginShowFight starts another for the next pair.
    timer.clear(this, this.checkShowFight);
    this.awaitFight(NEXT_FIGHT_MS);
  }

  private onDialogClick(): void {
    const log = FGUITipsManager.ins.getData(EventName.VQ_ARENA_DIALOG);
    // The type is set before show, so that the window opens on the right log.
    log.arenaType = enumArenaType.common;
    log.show();
  }

  private onLookClick(): void {
    FGUITipsManager.ins.getData(EventName.VQ_ARENA_TARGET_REWARD).show();
  }

  private onShowFirstReward(): void {
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQArenaFirstRewardView, {
      args: enumArenaType.common,
      showAni: enumWindowAniType.Scale,
    });
  }

  private onOpenChallenge(): void {
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQArenaChallengeListViewNew, {
      args: enumArenaType.common,
      showAni: enumWindowAniType.Scale,
    });
  }
}

/** The boxes stand at even distances, whatever each asks for: the bar ends at the one just earned. */
function alongBoxes(goals: readonly Pick<Goal, "need">[], fights: number): number {
  // Box number i stands at i + 0.5 on a bar as long as the number of goals. With needs of 10, 20
  // and 30, 5 fights give 0.25, 10 give 0.5, 15 give 1, halfway between the first two boxes, and
  // 30 fill the bar with 3.
  const next = goals.findIndex(({ need }) => need > fights);
  if (next < 0) return goals.length;
  // Before the first box there is no earlier goal, so the count starts from 0.
  const last = goals[next - 1]?.need ?? 0;
  // The divisor stays above 0: the next goal needs more than the fights fought, the one before it
  // no more than these.
  const share = (fights - last) / (goals[next].need - last);
  return next === 0 ? share / 2 : next - 0.5 + share;
}
