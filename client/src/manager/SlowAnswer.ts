import { stage, timer, UIButton } from "../../../engine";
import { SlowSign } from "./SlowSign";

const LOOK_MS = 50;

/** While the server is slow to answer, what the player has tapped last shows that it is being done. */
export class SlowAnswer {
  private readonly sign = new SlowSign();

  /** `isOpen`: whether the answer to what the present tap has asked is still to come. */
  await(isOpen: () => boolean): void {
    const { tapped, x, y } = stage.input;
    if (!tapped) return;
    this.end();
    timer.loop(LOOK_MS, this, () => {
      if (!isOpen() || !tapped.contains(stage.tappedAt(x, y))) this.end();
    });
    // A button has it in its middle, a wide row or a map where the thumb was.
    const isButton = tapped instanceof UIButton;
    const middle = () => tapped.localToGlobal(tapped.width / 2, tapped.height / 2);
    this.sign.begin(isButton ? middle : () => ({ x, y }));
  }

  private end(): void {
    timer.clearAll(this);
    this.sign.end();
  }
}
