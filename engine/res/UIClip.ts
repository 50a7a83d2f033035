import type { Callback } from "../core";
import { type Make, maker } from "../ui/declare";
import type { PictureSource } from "./drawing";
import { type ImageOptions, UIImage } from "./UIImage";

export interface ClipOptions extends ImageOptions {
  playing?: boolean;
  timeScale?: number;
}

/** A movie clip. It loops until it is told otherwise; a single picture counts as one long frame. */
export class UIClip extends UIImage {
  get playing(): boolean {
    return this.projector.playing;
  }
  set playing(playing: boolean) {
    this.projector.playing = playing;
  }

  get frame(): number {
    return this.projector.frame;
  }
  set frame(frame: number) {
    this.projector.frame = frame;
  }

  get frameCount(): number {
    return this.projector.frameCount;
  }

  get timeScale(): number {
    return this.projector.timeScale;
  }
  set timeScale(scale: number) {
    this.projector.timeScale = scale;
  }

  /**
   * Plays from `start` to `end` so many times, 0 without end, rests on `endAt` and calls back: also
   * while hidden, and at once when it is given another source. -1 is the last frame. A clip that is
   * still loading begins when it is there.
   */
  setPlaySettings(start = 0, end = -1, times = 0, endAt = -1, done?: Callback | null): void {
    this.projector.setPlaySettings(start, end, times, endAt, done);
  }
}

export function clip(source: PictureSource = "", options?: ClipOptions): Make<UIClip> {
  return maker(() => new UIClip(), { ...options, source });
}
