import {
  type Callback,
  type DisplayNode,
  type Pointer,
  releaseOwner,
  runCallback,
} from "../../../engine";

/** A thumb drifts this far in an honest tap. */
const TAP_SLOP = 20;

/**
 * Tells a tap from the start of a drag, for things inside `area`:
 * `stone.on(NodeEvent.DOWN, hook, hook.onMouseDown, [shapeIndex])`. Both handlers get that argument and the press.
 */
export class MouseDownHook<Arg = unknown> {
  destroyed = false;

  constructor(
    private readonly area: DisplayNode,
    private readonly onDragStart: Callback<[Arg, Pointer]>,
    private readonly onClick: Callback<[Arg, Pointer]>,
  ) {}

  onMouseDown(arg: Arg, press: Pointer): void {
    if (this.destroyed) return;
    // Each finger for itself: a thumb may rest on another stone.
    let isDecided = false;
    const decide = (handler: Callback<[Arg, Pointer]> | null) => {
      if (isDecided) return;
      isDecided = true;
      if (this.area.onStage) runCallback(handler, arg, press);
    };
    press.follow(
      this,
      ({ movedX, movedY }) => {
        if (Math.hypot(movedX, movedY) <= TAP_SLOP) return;
        press.cancelClick();
        decide(this.onDragStart);
      },
      (_, lost) => decide(lost ? null : this.onClick),
    );
  }

  onDestroy(): void {
    this.destroyed = true;
    releaseOwner(this);
  }
}
