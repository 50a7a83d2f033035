import type { Callback } from "../../../engine/core";

/** The settings of a frame animation. */
export class SailorAnimationData {
  name = "";
  /** Of its atlas. */
  url = "";
  /** Ms a frame. */
  interval = 125;
  loop = true;
  scaleX = 1;
  scaleY = 1;
  pivotX = 0.5;
  pivotY = 0.5;
  autoPlay = true;
  loadCallback: Callback | null = null;

  setScale(x: number, y: number): void {
    this.scaleX = x;
    this.scaleY = y;
  }

  setPivot(x: number, y: number): void {
    this.pivotX = x;
    this.pivotY = y;
  }
}
