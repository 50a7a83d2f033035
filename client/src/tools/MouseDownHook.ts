import {
  type Callback,
  type DisplayNode,
  type Pointer,
  releaseOwner,
  runCallback,
  UIScrollable,
} from "../../../engine";
import { liftOut } from "./liftOut";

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
    /** Undoes the start of a drag whose finger is lost, or has only tapped: then `onClick` follows. */
    private readonly onReturn?: Callback<[Pointer]>,
  ) {}

  onMouseDown(arg: Arg, press: Pointer): void {
    const { area } = this;
    if (this.destroyed) return;
    liftOut(this, press, {
      list: area instanceof UIScrollable ? area : undefined,
      lift: () => {
        if (area.onStage) runCallback(this.onDragStart, arg, press);
        return area.onStage;
      },
      putBack: () => runCallback(this.onReturn, press),
      tap: () => area.onStage && runCallback(this.onClick, arg, press),
    });
  }

  onDestroy(): void {
    this.destroyed = true;
    releaseOwner(this);
  }
}
