/*
 * Draws one match on the fight board and moves it along by the server's clock. show() takes a
 * match and the start of the next one; it switches to Playing and sets a timer for the end, or
 * goes straight to Rest. switchStatus redraws the five lines, while updateCD counts down beside it
 * second by second. The countdown and the end timer belong to this object, so show() and dispose()
 * can drop them together. endBout first slides the beaten out and then puts the board to rest,
 * provided the same match is still shown.
 */
import { timer, tweenMs } from "../../../../engine";
import { FighterState } from "../../../message/enums";
import type { BoutTitle, FightSlot, UI_VQGongFuFightStage3Page } from "../../../res/ui/VQGongFu";
import { ServerTime } from "../../utils/ServerTime";
import { stageTimeText } from "../../utils/stageTimeText";
import { StringUtils } from "../../utils/StringUtils";
import { powerText, showHead, showMarks, showName, userNamed } from "./entrants";
import { type Duel, type GFSession, GFUserFightState, VQGongFuData } from "./GFData";
import { DIVISIONS, INTERVAL_BY_DEFAULT, matchInterval, matchSeconds } from "./rules";
import { VQGongFuCtrl } from "./VQGongFuCtrl";

const LINES = 5;
const EXIT_MARGIN = 50;
const ENTER_MS = 500;
const LEAVE_MS = 600;

export enum BoardStatus {
  Rest = 0,
  Playing = 1,
}

const [NOT_BEGUN, OVER] = [-1, -2];

/** The fight board: five against five, before, in and after a match. */
export class VQGFFightCon {
  status = BoardStatus.Rest;
  /** The match that is shown. */
  bout: GFSession | undefined;
  /** When the next match begins. */
  target = 0;

  private readonly left: FightSlot[];
  private readonly right: FightSlot[];
  private readonly homes: [left: number, right: number];
  private readonly exit: number;

  constructor(
    private readonly ui: UI_VQGongFuFightStage3Page,
    private readonly title: BoutTitle,
  ) {
    this.left = [ui.m_left0, ui.m_left1, ui.m_left2, ui.m_left3, ui.m_left4];
    this.right = [ui.m_right0, ui.m_right1, ui.m_right2, ui.m_right3, ui.m_right4];
    this.homes = [ui.m_left0.x, ui.m_right0.x];
    // The distance travelled when entering or leaving: a slot 200 wide moves by 250.
    this.exit = ui.m_left0.width + EXIT_MARGIN;
    if (this.interval < INTERVAL_BY_DEFAULT) console.error("功夫战斗间隔不能小于60！！！");
  }

  get interval(): number {
    return matchInterval();
  }

  get attackSeconds(): number {
    return matchSeconds();
  }

  /** -1 before the fights of the week, -2 after them. */
  whichQuToday(): number {
    const day = VQGongFuCtrl.inst.today2FightDay();
    if (day < 0) return NOT_BEGUN;
    // The last entry of DIVISIONS fights on day 0, hence the reversal: with [1, 2, 3], day 0 gives
    // 3 and day 2 gives 1. A day past the end finds no entry and becomes OVER.
    return DIVISIONS.toReversed()[day] ?? OVER;
  }

  /** Shows the match as far as it has come by the server's clock. */
  show(bout: GFSession | undefined, target: number): void {
    // endBout reads the current match when it fires, so a timer left from the former match would
    // end the new one too early.
    timer.clearAll(this);
    // Compared by identity: showing the same object again redraws the board without a second
    // entrance.
    const isNew = bout !== undefined && bout !== this.bout;
    this.bout = bout;
    this.target = target;
    // Seconds until the match ends. One that began at 1000 and lasts 50 has 20 left at 1030; zero
    // or less means that it is over.
    const over = (bout?.time ?? 0) + this.attackSeconds - ServerTime.serverTime;
    this.updateTitle();
    if (bout && over > 0) {
      this.switchStatus(BoardStatus.Playing);
      // This has to follow switchStatus, whose rendering sets each slot to its home x.
      if (isNew) this.enterSlots();
      timer.once(over * 1000, this, this.endBout);
    } else this.switchStatus(BoardStatus.Rest);
    this.updateCD();
  }

  switchStatus(status: BoardStatus): void {
    this.status = status;
    for (let line = 0; line < LINES; line++) {
      // A match with fewer than five duels gives undefined here, which hides the slots and the
      // button of that line.
      const fight = this.bout?.userfight[line];
      this.leftRender(line, fight);
      this.rightRender(line, fight);
      this.centerRender(line, fight);
    }
  }

  readonly updateCD = (): void => {
    const { m_time, m_time2 } = this.ui;
    const left = this.target - ServerTime.serverTime;
    m_time.visible = m_time2.visible = left > 0;
    if (left <= 0) {
      // The chain of one-second timers ends at the target. A board at rest is drawn once more,
      // while one at play is left to endBout.
      if (this.target > 0 && this.status === BoardStatus.Rest) this.switchStatus(BoardStatus.Rest);
      return;
    }
    m_time.text = `${stageTimeText(left)}后`;
    timer.once(1000, this, this.updateCD);
  };

  updateTitle(): void {
    const { title, bout } = this;
    title.visible = bout !== undefined;
    if (!bout) return;
    const { fightRecord } = VQGongFuCtrl.inst.data;
    const power = (side: number) =>
      StringUtils.convertNum(fightRecord?.getSessionPower(bout, side) ?? 0);
    title.m_power0.text = `战力 ${power(0)}`;
    title.m_power1.text = `战力 ${power(1)}`;
    title.m_groupTxt0.title = VQGongFuData.groupNames[bout.blueGroup] ?? "";
    title.m_groupTxt1.title = VQGongFuData.groupNames[bout.redGroup] ?? "";
    title.m_txt_num.text = boutNumber(bout);
  }

  leftRender(index: number, fight: Duel | undefined): void {
    this.slotRender(this.left[index], this.homes[0], fight?.blueUsername, fight, 0);
  }

  rightRender(index: number, fight: Duel | undefined): void {
    this.slotRender(this.right[index], this.homes[1], fight?.redUsername, fight, 1);
  }

  centerRender(index: number, fight: Duel | undefined): void {
    const { ui } = this;
    if (ui.isDisposed) return;
    const button = [ui.m_playback0, ui.m_playback1, ui.m_playback2, ui.m_playback3, ui.m_playback4][
      index
    ];
    const effect = [ui.m_eff0, ui.m_eff1, ui.m_eff2, ui.m_eff3, ui.m_eff4][index];
    button.visible = Boolean(fight?.guid);
    effect.visible = button.visible && this.status === BoardStatus.Playing;
    button.setClick(() => fight && VQGongFuCtrl.inst.requestPlayback(fight.guid));
  }

  /** A copy; with `isPreState` as he came into the match. */
  getUserStateData(userName: string, bout: GFSession, isPreState: boolean): GFUserFightState {
    // The state before a match is the one that the preceding match recorded. The first match has
    // no predecessor, so the copy then keeps its initial values.
    const from = isPreState ? VQGongFuCtrl.inst.data.fightRecord?.getPreSession(bout) : bout;
    return new GFUserFightState().copy(from?.userState.get(userName));
  }

  moveX(cell: FightSlot, fromX: number, toX: number, ms: number): Promise<void> {
    return move(cell, fromX, toX, ms, (x) => (cell.x = x));
  }

  moveY(cell: FightSlot, fromY: number, toY: number, ms: number): Promise<void> {
    return move(cell, fromY, toY, ms, (y) => (cell.y = y));
  }

  dispose(): void {
    timer.clearAll(this);
  }

  private slotRender(
    slot: FightSlot,
    home: number,
    username: string | undefined,
    fight: Duel | undefined,
    side: 0 | 1,
  ): void {
    if (this.ui.isDisposed) return;
    const { bout, status } = this;
    // Undoes any slide, so a beaten fighter who has left stands in his place again once the board
    // rests.
    slot.x = home;
    slot.visible = Boolean(username);
    if (!username || !bout || !fight) return;
    const user = userNamed(username);
    const isPlaying = status === BoardStatus.Playing;
    slot.m_name.text = username;
    // Slots are used again for other fighters; without this, one whose entrant is not found would
    // show the power of his predecessor.
    slot.m_power.text = "";
    if (user) {
      showHead(slot, user);
      showName(slot, user);
      slot.m_power.text = powerText(user);
    }
    // While the match plays, the marks come from the state before it and the victory mark is held
    // back, so the result is not given away.
    const state = this.getUserStateData(username, bout, isPlaying);
    showMarks(slot, state, fight.hasFight, !isPlaying && bout.finalVictory === side);
    slot.m_isFighting.selectedIndex = Number(isPlaying && fight.hasFight);
  }

  private enterSlots(): void {
    const [left, right] = this.homes;
    for (const slot of this.left) void this.moveX(slot, left - this.exit, left, ENTER_MS);
    for (const slot of this.right) void this.moveX(slot, right + this.exit, right, ENTER_MS);
  }

  /** The beaten leave, then the board rests. */
  private async endBout(): Promise<void> {
    // Kept in a local variable because show() may put up another match during the wait; the
    // comparison at the end then leaves the new match alone.
    const { bout } = this;
    if (!bout) return;
    const hasLost = (name: string) => bout.userState.get(name)?.fightStatus === FighterState.Lost;
    // At most one fighter of a line leaves, blue being checked first. A line without a beaten one
    // yields undefined, which Promise.all accepts.
    const leaving = bout.userfight.slice(0, LINES).map((fight, line) => {
      const [left, right] = this.homes;
      return hasLost(fight.blueUsername)
        ? this.moveX(this.left[line], left, left - this.exit, LEAVE_MS)
        : hasLost(fight.redUsername)
          ? this.moveX(this.right[line], right, right + this.exit, LEAVE_MS)
          : undefined;
    });
    await Promise.all(leaving);
    if (this.bout === bout && !this.ui.isDisposed) this.switchStatus(BoardStatus.Rest);
  }
}

export const boutNumber = (bout: GFSession): string => (bout.isFake ? "1" : String(bout.sesCount));

function move(
  cell: FightSlot,
  from: number,
  to: number,
  ms: number,
  put: (value: number) => void,
): Promise<void> {
  // Settles by the timer after `ms`, or earlier if the cell is disposed of; a second resolve has
  // no effect. The timer has no owner, so clearing the board's timers does not leave endBout
  // waiting.
  return new Promise((resolve) => {
    const tween = tweenMs.value(from, to, ms, (value) => {
      if (!cell.isDisposed) return put(value);
      tween.stop();
      resolve();
    });
    timer.once(ms, null, resolve);
  });
}
