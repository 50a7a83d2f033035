import { NodeEvent, timer, type UIComponent, type UIObject } from "../../../../../engine";
import { UI_Hand } from "../../../../res/ui/VQExploreScene";

/** Three taps of the hand. */
const SHOWN_MS = 2600;

/** A hand points at the control that lifts a limit, until that is tapped or for a moment. */
export function showLimitHint(screen: UIComponent, control: UIObject): void {
  if (!control.isShowing) return;
  timer.once(SHOWN_MS, control, remove);
  if (control.marks.limitHint) return;
  const middle = control.localToGlobal(control.width / 2, control.width / 2);
  const { x, y } = screen.globalToLocal(middle.x, middle.y);
  const hand = screen.addChild(UI_Hand.create().set({ x, y }));
  hand.m_t0.play(null, -1);
  control.marks.limitHint = () => hand.dispose();
  control.on(NodeEvent.CLICK, control, remove);
}

function remove(this: UIObject): void {
  const { limitHint } = this.marks;
  timer.clear(this, remove);
  this.off(NodeEvent.CLICK, this, remove);
  this.marks.limitHint = undefined;
  if (typeof limitHint === "function") limitHint();
}
