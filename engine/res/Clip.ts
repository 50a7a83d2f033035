import type { PictureSource } from "./drawing";
import { Picture } from "./Picture";

/** A picture that plays the frames of its source round and round. */
export class Clip extends Picture {
  constructor(source: PictureSource = "") {
    super(source);
    this.playing = true;
  }

  get playing(): boolean {
    return this.projector.playing;
  }
  set playing(playing: boolean) {
    this.projector.playing = playing;
  }

  get frame(): number {
    return this.projector.frame;
  }
}
