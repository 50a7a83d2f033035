import { clamp, lerp, type Owner } from "../../core";
import type { DisplayNode } from "../../display/DisplayNode";
import { NodeEvent } from "../../display/NodeEvent";
import type { Pointer } from "../../display/Pointer";
import { UIProgressBar } from "./UIProgressBar";

/** A bar that the finger sets. Its member `grip` rides on the end of its member `bar`. */
export class UISlider extends UIProgressBar {
  /** Off: the finger also sets fractions. */
  wholeNumbers = true;
  override opaque: boolean | undefined = true;

  constructor() {
    super();
    this.on(NodeEvent.DOWN, null, (pointer: Pointer) => {
      // The list around it must not scroll.
      pointer.stopPropagation();
      pointer.follow(this, (moved) => this.slideTo(moved));
      this.slideTo(pointer);
    });
  }

  /** Raised when the finger changes the value; not when code sets it. */
  onChanged(caller: Owner, listener: (slider: this) => unknown): this {
    return this.on(NodeEvent.CHANGED, caller, listener);
  }

  protected override arranged(): void {
    super.arranged();
    const grip = this.getChild("grip");
    if (!grip?.parent) return;
    const { from, to } = this.travel();
    const x = lerp(from, to, this.share) - this.offsetOf(grip.parent);
    grip.x = x - grip.width * (grip.pivotAsAnchor ? 0.5 - grip.pivotX : 0.5);
  }

  /** The way of the grip's middle, in the slider's own space. */
  private travel(): { from: number; to: number } {
    const bar = this.getChild("bar");
    if (!bar?.parent) return { from: 0, to: this.width };
    const { left, width } = this.trackOf(bar);
    const from = this.offsetOf(bar.parent) + left;
    return { from, to: from + width };
  }

  /** Not by way of the stage: a window that is popping up has a scale of 0. */
  private offsetOf(box: DisplayNode | null): number {
    return box && box !== this ? box.x + this.offsetOf(box.parent) : 0;
  }

  private slideTo({ stageX, stageY }: Pointer): void {
    const { from, to } = this.travel();
    if (to <= from || this.max < this.min) return;
    const share = clamp((this.globalToLocal(stageX, stageY).x - from) / (to - from), 0, 1);
    const exact = lerp(this.min, this.max, share);
    const value = this.wholeNumbers ? clamp(Math.round(exact), this.min, this.max) : exact;
    if (value === this.value) return;
    this.value = value;
    this.event(NodeEvent.CHANGED, this);
  }
}
