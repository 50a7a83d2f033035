import { type DisplayNode, stage, timer, UIButton, type UIComponent } from "../../../engine";
import { SmallLoadingSign } from "./FGUI/LoadingDisplay";

/** A tap that is answered sooner needs no sign, which would only flicker. */
const SLOW_MS = 700;
const LOOK_MS = 50;

/** While the server is slow to answer, what the player has tapped last shows that it is being done. */
export class SlowAnswer {
  private sign: UIComponent | undefined = undefined;

  /** `isOpen`: whether the answer to what the present tap has asked is still to come. */
  await(isOpen: () => boolean): void {
    const { tapped, x, y } = stage.input;
    if (!tapped) return;
    this.end();
    const isSeen = () => tapped.contains(stage.tappedAt(x, y));
    timer.loop(LOOK_MS, this, () => {
      if (!isOpen() || !isSeen()) this.end();
    });
    timer.once(SLOW_MS, this, () => this.show(tapped, x, y));
  }

  /** A button has it in its middle, a wide row or a map where the thumb was. */
  private show(tapped: DisplayNode, x: number, y: number): void {
    const isButton = tapped instanceof UIButton;
    const at = isButton ? tapped.localToGlobal(tapped.width / 2, tapped.height / 2) : { x, y };
    this.sign = stage.addChild(SmallLoadingSign.create());
    this.sign.setXY(at.x, at.y);
  }

  private end(): void {
    timer.clearAll(this);
    this.sign?.dispose();
    this.sign = undefined;
  }
}
