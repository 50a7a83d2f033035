import { type Callback, clamp, type EaseFunction, type Tween, tweenSeconds } from "../../core";
import { UIComponent } from "../UIComponent";
import type { UIObject } from "../UIObject";

/** "none" leaves the title to the code. */
export type ProgressTitle = "none" | "value" | "valueAndMax" | "percent";

/**
 * Shows a value by the width of its member `bar`, and in its member `title`. The bar is declared
 * full, by pins (`inset: 6`) or a width; it is hidden when empty and never below its `minWidth`.
 */
export class UIProgressBar extends UIComponent {
  /** How all bars write their numbers. The kit sets it. */
  static writeNumber: (amount: number) => string = String;

  /** On: the bar keeps its size and shows the value as its `fillAmount`, as a ring must. */
  byFill = false;

  private range = { min: 0, max: 100, value: 0 };
  private _titleType: ProgressTitle = "none";
  private tween: Tween | undefined = undefined;
  private full: { left: number; right: number; width: number | undefined } | undefined = undefined;

  /** Setting it ends a running `tweenValue`, whose end callback does not come. */
  get value(): number {
    return this.range.value;
  }
  set value(value: number) {
    this.tween?.stop();
    this.change({ value });
  }

  get max(): number {
    return this.range.max;
  }
  set max(max: number) {
    this.change({ max });
  }

  get min(): number {
    return this.range.min;
  }
  set min(min: number) {
    this.change({ min });
  }

  /** How full it is, 0 to 1. */
  get share(): number {
    const { min, max, value } = this;
    if (max <= min) return max > 0 && value >= max ? 1 : 0;
    return clamp((value - min) / (max - min), 0, 1) || 0;
  }

  get titleType(): ProgressTitle {
    return this._titleType;
  }
  set titleType(type: ProgressTitle) {
    this._titleType = type;
    this.showTitle();
  }

  tweenValue(value: number, seconds: number, onComplete?: Callback, ease?: EaseFunction): Tween {
    this.tween?.stop();
    const show = (now: number) => this.change({ value: now });
    const options = { owner: this, onComplete, ease };
    return (this.tween = tweenSeconds.value(this.value, value, seconds, show, options));
  }

  /** Where the full bar lies in its parent. */
  protected trackOf(bar: UIObject): { left: number; width: number } {
    this.full ??= unpin(bar);
    const { left, right, width } = this.full;
    return { left, width: width ?? Math.max(0, (bar.parent ?? this).width - left - right) };
  }

  protected override arranged(): void {
    const bar = this.getChild("bar");
    if (!bar) return;
    const { share } = this;
    if (this.byFill && "fillAmount" in bar) bar.fillAmount = share;
    else {
      bar.width = Math.max(bar.placement.minWidth ?? 0, this.trackOf(bar).width * share);
      bar.visible = share > 0;
    }
  }

  private change(range: Partial<UIProgressBar["range"]>): void {
    Object.assign(this.range, range);
    this.showTitle();
    this.invalidate();
  }

  private showTitle(): void {
    if (this._titleType === "none") return;
    // Rounded down: it reads full only when it is.
    const whole = (amount: number) => Math.floor(amount + 1e-9);
    const { writeNumber: write } = UIProgressBar;
    this.text = {
      value: write(whole(this.value)),
      valueAndMax: `${write(whole(this.value))}/${write(whole(this.max))}`,
      percent: `${whole(this.share * 100)}%`,
    }[this._titleType];
  }
}

/** Frees the bar's right edge, and tells where it was declared. */
function unpin(bar: UIObject): { left: number; right: number; width: number | undefined } {
  const { inset, x, width, top = inset, bottom = inset, right = inset } = bar.placement;
  const left = bar.placement.left ?? inset ?? x ?? 0;
  bar.set({ left, top, bottom, inset: undefined, right: undefined, fillX: undefined });
  return { left, right: right ?? left, width: right === undefined ? width : undefined };
}
