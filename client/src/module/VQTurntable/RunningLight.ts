import { clock, timer, type UIComponent } from "../../../../engine";
import type { PrizeCell } from "../../../res/ui/VQTeamTurntable";
import { FUIBase } from "../../manager/FGUI";

const FIRST_SPEED = 2;
const PAUSE_MS = 500;

enum Roll {
  Constant = 0,
  Slowing = 1,
}

/** A light that runs from prize to prize, and slows down before it stops. */
export abstract class RunningLight<T extends UIComponent> extends FUIBase<T> {
  override closesOnMask = false;

  _row = 3;
  abstract _col: number;
  itemNum = 0;
  state = Roll.Constant;
  /** Frames for a step, and how many more each step takes while it slows. */
  speed = FIRST_SPEED;
  accelerationSpeed = 3;
  elapsed = 0;
  selectedIndex = -1;
  stepTotal = 0;
  switchStateStep = 0;

  protected abstract get cells(): PrizeCell[];

  private get isStepDue(): boolean {
    return Math.round(this.elapsed) >= this.speed;
  }

  /** The light rests where it has stopped. */
  protected abstract selectItem(): void;

  /** Once for all steps of a long frame. */
  protected onStep(): void {}

  /** So many steps in all, of which the last `slow` slow down. */
  protected run(steps: number, slow: number): void {
    this.state = Roll.Constant;
    this.speed = FIRST_SPEED;
    this.elapsed = 0;
    this.selectedIndex = -1;
    this.stepTotal = steps;
    this.switchStateStep = steps - slow;
    timer.frameLoop(1, this, this.onFrame);
  }

  private onFrame(): void {
    this.elapsed += clock.deltaFrames;
    if (!this.isStepDue) return;
    this.onStep();
    while (this.isStepDue && this.stepTotal > 0) this.step();
    if (this.stepTotal > 0) return;
    timer.clear(this, this.onFrame);
    timer.once(PAUSE_MS, this, this.selectItem);
  }

  private step(): void {
    this.elapsed -= this.speed;
    const { cells } = this;
    if (this.selectedIndex >= 0) cells[this.selectedIndex].m_c1.selectedPage = "plain";
    this.selectedIndex = (this.selectedIndex + 1) % this.itemNum;
    cells[this.selectedIndex].m_c1.selectedPage = "lit";
    if (this.state === Roll.Slowing) this.speed += this.accelerationSpeed;
    else if (--this.switchStateStep === 0) this.state = Roll.Slowing;
    this.stepTotal--;
  }
}
