/*
 * Plays a draw as a light that climbs through the cells of a prize tower and stops on the drawn
 * one. A click passes through clickLottery to the base class's draw, and play starts a frame loop
 * that steps the light until selectItem marks the prize; onRollEnd then brings in the next tower,
 * if there is one, and ends the play. With the skip box ticked, or a prize that is not in the
 * tower, play goes straight to onRollEnd. The array `jackpot` ties it together: its positions are
 * the cell numbers used by the items, the floors and the target.
 */
import { enumWindowAniType, UINameConst } from "../../manager/FGUI";
import { type LightCell, UI_VQActivityLotteryPage } from "../../../res/ui/VQActivityDraws";
import { clock, timer, tweenMs } from "../../../../engine";
import { VQActivity2Tbl, type VQActivitylotteryModuleTbl } from "../../tbl";
import type { PageEntry } from "../VQActivity/entries";
import { remainTime } from "../VQActivity/page/remainTime";
import { DrawStagePage, LIGHT, type Lot } from "./DrawStagePage";
import { jackpotOf, nextFloors, roundAfter } from "./rules/boards";
import { roundOf, roundRewardsOf } from "./rules";
import { showMilestones } from "./milestones";

const MANY = 10;
const LAPS = 2;
/** In frames a step. */
const [FIRST_SPEED, SLOWER] = [2, 3];
/**
 * The last ten steps are the slowing ones, counted back from the end of the run.
 */
const SLOW_STEPS = 10;
const END_MS = 500;
const SKIP_KEY = "VQActivityLotteryPage";
const GLOW_MS = 260;

/** A tower of ten prizes. The light goes up and round, floor by floor, to the one that was drawn. */
export class VQActivityLotteryPage extends DrawStagePage<UI_VQActivityLotteryPage> {
  static override ui = UI_VQActivityLotteryPage;

  protected override remainText = remainTime.bare;

  /** The cells of each floor, from the top one down. */
  readonly jackpotItemIds = [[9], [7, 8], [4, 5, 6], [0, 1, 2, 3]];
  /** The prizes of the tower that stands, by cell. */
  jackpot: readonly VQActivitylotteryModuleTbl[] = [];
  /** The rounds before it. */
  private passed = 0;

  /** Steady, then slowing down. */
  private state = 0;
  private speed = FIRST_SPEED;
  private elapsed = 0;
  private selectedIndex = -1;
  private stepTotal = 0;
  private switchStateStep = 0;

  get jackpotSize(): number {
    return this.jackpot.length;
  }

  private get lottery(): PageEntry | undefined {
    return this.entriesOf().at(0);
  }

  private get _lotteryId(): number {
    return VQActivity2Tbl.getCfg(this.lottery?.data.cfgId ?? 0)?.value ?? 0;
  }

  /** A floor first, then one of its prizes. */
  protected override get lots(): Lot[] {
    const { allCount, numArr } = this._activityData;
    const round = roundAfter(this._lotteryId, allCount);
    const floors = nextFloors(this._lotteryId, allCount, numArr[0] ?? 0);
    return floors.flatMap(({ layer_ID, layer_rate }) => {
      const prizes = jackpotOf(this._lotteryId, round).filter((one) => one.layer_ID === layer_ID);
      // The floor's rate is shared out by the prizes' own rates, so its weights add up to
      // `layer_rate`. A floor of 20 with prizes rated 30 and 10 gives them 15 and 5.
      const sum = prizes.reduce((total, { rate }) => total + rate, 0);
      return prizes.map(({ reward: [prize], rate }) => ({
        prize,
        weight: (layer_rate * rate) / sum,
      }));
    });
  }

  /**
   * Frames may come in fractions: with a speed of 2, an elapsed 1.6 rounds up to a due step. The
   * step then subtracts the full 2, and the -0.4 left over makes the next one wait longer, so the
   * average pace holds.
   */
  private get isStepDue(): boolean {
    return Math.round(this.elapsed) >= this.speed;
  }

  private get items(): LightCell[] {
    return this.jackpot.map((_, at) => this.ui.getChild(`item${at}`) as LightCell);
  }

  /**
   * In the order of `jackpotItemIds`, because passItem uses one index for both.
   */
  private get lights() {
    const { m_floor1, m_floor2, m_floor3, m_floor4 } = this.ui;
    return [m_floor1, m_floor2, m_floor3, m_floor4];
  }

  override onAwake(): void {
    super.onAwake();
    const { ui } = this;
    this.keepTick(ui.m_skip, SKIP_KEY);
    ui.m_skip.onChanged(this, () => this.storeTick(ui.m_skip, SKIP_KEY));
    ui.m_btn_log.onClick(this, this.onOpenLog);
  }

  override onDisable(): void {
    super.onDisable();
    // Stops the frame loop too, so a light cut off halfway does not run on behind a closed page.
    this.darken();
  }

  protected refreshView(): void {
    const { ui } = this;
    // Comes first because it sets `passed`, which the milestones and the round text read.
    this.refreshJackpot();
    this.refreshMilestones();
    ui.m_round.text = `已走过 ${this.passed} 轮`;
    const price = this.lottery?.row.cost?.[0];
    this.showButton(ui.m_one, "摇一声", price, 1, () => this.clickLottery(1));
    this.showButton(ui.m_ten, "摇十声", price, MANY, () => this.clickLottery(MANY));
  }

  protected clickLottery(times: number): void {
    const { lottery } = this;
    if (this.isPlaying || !lottery) return;
    const cost = lottery.row.cost?.map(([key, amount]) => [key, amount * times] as const) ?? [];
    this.draw(lottery, times, cost as never);
  }

  /** An unknown prize is shown at once: no cell stands for it. */
  protected play(text: string): void {
    const target = this.jackpot.findIndex(({ ID }) => String(ID) === text);
    if (this.ui.m_skip.selected || target < 0) return this.onRollEnd();
    this.onStartRoll(this.jackpotSize, target);
  }

  private onStartRoll(itemNum: number, target: number): void {
    this.state = 0;
    this.speed = FIRST_SPEED;
    this.elapsed = 0;
    this.selectedIndex = -1;
    // Two laps, then on to the target. Ten prizes and target 3 make 24 steps; starting from -1,
    // the light ends at 23 % 10 = 3.
    this.stepTotal = itemNum * LAPS + target + 1;
    // In the same example 14 steps run at the steady speed and the other 10 slow down.
    this.switchStateStep = this.stepTotal - SLOW_STEPS;
    timer.frameLoop(1, this, this.onFrame);
  }

  private onFrame(): void {
    this.elapsed += clock.deltaFrames;
    if (!this.isStepDue) return;
    this.playSound(LIGHT.step);
    // A long frame may owe several steps. They are all taken here, while the sound above plays
    // once for the frame.
    while (this.isStepDue && this.stepTotal > 0) this.step();
    if (this.stepTotal > 0) return;
    timer.clear(this, this.onFrame);
    this.after(END_MS, () => this.selectItem());
  }

  private step(): void {
    this.elapsed -= this.speed;
    this.selectedIndex = (this.selectedIndex + 1) % this.jackpotSize;
    this.passItem(this.selectedIndex);
    // Speed is the wait before a step, so adding to it slows the light. The first slow step still
    // waits 2 frames, the next 5, then 8, up to 29 for the tenth.
    if (this.state === 1) this.speed += SLOWER;
    else if (--this.switchStateStep <= 0) this.state = 1;
    this.stepTotal--;
  }

  /** The floor of the cell is lit with it. */
  private passItem(at: number): void {
    const { items, lights } = this;
    for (const [index, item] of items.entries()) item.m_c2.selectedIndex = Number(index === at);
    items[at].m_t0.play();
    const floor = this.jackpotItemIds.findIndex((ids) => ids.includes(at));
    for (const [index, light] of lights.entries()) {
      // Only a light at full strength starts to fade; one that is already fading is left to its
      // tween.
      if (index === floor) light.alpha = 1;
      else if (light.alpha === 1) tweenMs.to(light, { alpha: 0 }, GLOW_MS, { owner: this });
    }
  }

  private selectItem(): void {
    const item = this.items[this.selectedIndex];
    const isTop = this.jackpotItemIds[0].includes(this.selectedIndex);
    item.m_c2.selectedIndex = 2;
    this.playSound(LIGHT.stop);
    // The single cell of the top floor lights the whole tower and has an animation of its own. The
    // callback asks `isPlaying` again, so a play that has ended meanwhile is not ended twice.
    if (isTop) for (const light of this.lights) light.alpha = 1;
    (isTop ? item.m_t2 : item.m_t1).play(() => this.isPlaying && this.onRollEnd());
  }

  /** A new tower is looked at before the reward covers it. */
  private onRollEnd(): void {
    this.darken();
    if (!this.refreshJackpot()) return this.endPlay();
    this.refreshMilestones();
    this.after(END_MS, () => this.endPlay());
  }

  /** True when other prizes stand there now. */
  private refreshJackpot(): boolean {
    this.passed = this._activityData.allCount;
    const jackpot = jackpotOf(this._lotteryId, roundAfter(this._lotteryId, this.passed));
    // Towers are told apart by the ID of their first prize alone. This has to be compared before
    // `jackpot` is overwritten, and the first filling does not count as a change because the old
    // tower is empty.
    const isNew = jackpot[0]?.ID !== this.jackpot[0]?.ID;
    const isChange = isNew && this.jackpotSize > 0;
    // Must be set before the loop, since `items` finds its cells from the length of this array.
    this.jackpot = jackpot;
    for (const [at, { reward, bigPrize_sign }] of jackpot.entries()) {
      const item = this.items[at];
      item.m_item.setData(...reward[0]);
      item.m_c1.selectedIndex = bigPrize_sign;
      if (isChange) item.m_t1.play();
    }
    return isChange;
  }

  protected override refreshMilestones(): void {
    const { passed } = this;
    const { strArr } = this._activityData;
    showMilestones(
      this.ui.m_list,
      roundRewardsOf(this._lotteryId).map(({ criteria_round: code, reward }) => ({
        title: `第${roundOf(code)}轮`,
        reward,
        isReached: passed >= roundOf(code),
        isNear: passed + 1 === roundOf(code),
        isClaimed: strArr.includes(String(code)),
        // The claim sends the code of the row, not the round number shown in the title; `strArr`
        // is searched for the same code.
        claim: () => this.clickGetReward(code),
      })),
    );
  }

  private clickGetReward(round: number): void {
    this.claimMilestone(round);
  }

  private onOpenLog(): void {
    this.openWindow(UINameConst.VQActivityDrawLogView, {
      args: this._node,
      showAni: enumWindowAniType.Scale,
    });
  }

  private darken(): void {
    timer.clear(this, this.onFrame);
    for (const light of this.lights) light.alpha = 0;
    for (const item of this.items) item.m_c2.selectedIndex = 0;
  }
}
