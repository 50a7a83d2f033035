import { clock, NodeEvent, stage } from "../../../../../engine";
import { single } from "../../../single";
import { Arena } from "./Arena";
import { Keys } from "./Keys";

class FrameState {
  readonly frame = new Arena();
  readonly keys = new Keys();

  constructor() {
    stage.on(NodeEvent.KEY_DOWN, this.keys, this.keys.onKeyDown);
    stage.on(NodeEvent.KEY_UP, this.keys, this.keys.onKeyUp);
    stage.on(NodeEvent.VISIBILITY_CHANGE, this.keys, this.keys.letGo);
    clock.on("end", this, this.endFrame);
  }

  private endFrame(): void {
    this.frame.clear();
    this.keys.endFrame();
  }
}

/** What playback and editors share for the length of a frame. The simulation never uses it. */
export const G = {
  /** Starts listening to the keyboard; any other use does so too. */
  init(): void {
    single(FrameState);
  },

  get frame(): Arena {
    return single(FrameState).frame;
  },

  get keys(): Keys {
    return single(FrameState).keys;
  },
};
