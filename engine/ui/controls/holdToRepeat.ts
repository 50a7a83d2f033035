import { type Owner, timer } from "../../core";
import { NodeEvent } from "../../display/NodeEvent";
import type { Pointer } from "../../display/Pointer";
import { inputElement } from "../../text/inputElement";
import type { UIObject } from "../UIObject";

const HOLD_MS = 350; // an unhurried tap is over by then, and must count once
const REPEAT_MS = 100;
const HOLD_SLOP = 60; // a finger that has moved this far has left the button

/** One step at the press, then one every 100 ms while the finger stays. Set again, it is replaced. */
export function holdToRepeat(button: UIObject, owner: Owner, step: () => unknown): void {
  button.on(NodeEvent.DOWN, owner, beginHold, [button, step]);
}

function beginHold(this: Owner, button: UIObject, step: () => unknown, pointer: Pointer): void {
  // The step is taken from what has just been typed.
  inputElement.owner?.blur();
  let hasLeft = false;
  const stop = () => {
    hasLeft = true;
    timer.clear(button, repeat);
  };
  const repeat = () => {
    // A step may have reached the limit and disabled the button, or closed its view.
    if (!button.isShowing || !button.enabled) return stop();
    step.call(this);
  };
  pointer.whenHeld(button, HOLD_MS, () => {
    if (hasLeft) return;
    timer.loop(REPEAT_MS, button, repeat);
    repeat();
  });
  pointer.follow(
    button,
    ({ movedX, movedY }) => Math.hypot(movedX, movedY) > HOLD_SLOP && stop(),
    stop,
  );
  step.call(this);
}
