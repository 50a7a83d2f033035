import {
  type Owner,
  type Pointer,
  Rectangle,
  TAP_DRIFT,
  timer,
  type UIObject,
  type UIScrollable,
} from "../../../engine";

/** In units of the stage, along either axis: a finger that moves farther takes what it has pressed. */
const SLOP = 5;
/** On a thing in a list that scrolls the finger rests so long to take it. */
const REST_MS = 300;
/** And so long beyond the list's end, where it may also be on its way from a mere scroll. */
const REST_OUTSIDE_MS = 100;
/** The side of a thumb's place, for things that lie closer together than their own size. */
const THUMB = 96;

/** Something that can be carried elsewhere. */
export interface Load {
  /** The list that it lies in. */
  list?: UIScrollable;
  /** What hears its taps, and where it lies. */
  place?: UIObject;
  /** Whether the finger is still on the thing's own place; left out, on `place` or around the press. */
  isHome?(finger: Pointer): boolean;
  /** It comes along only once the finger has left its place, as what lives is not picked up by a mere tap. */
  stays?: boolean;
  /** Into the hand. False: it stays where it is. */
  lift(finger: Pointer): boolean;
  carry?(finger: Pointer): unknown;
  /** It is let go after a journey. */
  drop?(finger: Pointer): unknown;
  /** Back to where it was lifted: the finger is lost, or has only tapped. */
  putBack?(): unknown;
  /** Each tap of a thing that has no listener for taps. */
  tap?(finger: Pointer): unknown;
}

/**
 * Lets the finger of `press` carry a thing. One that never leaves its place has tapped it, however
 * it drifts there. Along its own way a list scrolls; out of it, or after a rest, the thing comes along.
 */
export function liftOut(owner: Owner, press: Pointer, load: Load): void {
  const pane = load.list?.scrollPane;
  if (pane?.isDragged) return; // by another finger
  const home = load.place?.localToGlobalRect() ?? around(press);
  const isHome = (at: Pointer) => load.isHome?.(at) ?? home.contains(at.stageX, at.stageY);
  let finger = press;
  let [isAway, isScroll, isTaken, isLifted] = [false, false, false, false];

  const take = () => {
    if (isTaken || !(finger.claim() || (isScroll && beyond(load.list!, finger)))) return;
    if (isScroll) pane?.stop();
    isTaken = true;
    isLifted = load.lift(finger);
    if (isLifted) load.carry?.(finger);
  };
  const onMove = (moved: Pointer) => {
    finger = moved;
    isAway ||= !isHome(moved);
    if (isTaken) return void (isLifted && load.carry?.(moved));
    isScroll ||= pane?.isDragged === true;
    if (load.stays && !isAway) return;
    if (goesOut(load.list, moved)) return take();
    if (isScroll) timer.once(REST_OUTSIDE_MS, owner, take);
  };
  const onEnd = (end: Pointer, isLost: boolean) => {
    timer.clear(owner, take);
    isAway ||= !isHome(end);
    if (isLifted && isAway && !isLost) return void load.drop?.(end);
    if (isLifted) load.putBack?.();
    if (isLost || isAway || (isScroll && !isTaken)) return;
    if (load.tap) load.tap(end);
    else if (isTaken) load.place?.fireClick();
  };
  press.follow(owner, onMove, onEnd);
  if (pane?.overflows) press.whenHeld(owner, REST_MS, take);
}

function goesOut(list: UIScrollable | undefined, finger: Pointer): boolean {
  const [x, y] = [Math.abs(finger.movedX), Math.abs(finger.movedY)];
  if (!list?.scrollPane.overflows) return Math.max(x, y) > SLOP;
  const isRow = list.scrollPane.horizontal.scrolls;
  const [along, across] = isRow ? [x, y] : [y, x];
  // A list scrolls from here on: only now is it told whether the finger goes along it or out of it.
  return (across >= TAP_DRIFT && across > along) || beyond(list, finger, isRow ? "y" : "x");
}

/** Whether the finger has left the list, or has left it along one axis. */
function beyond(list: UIScrollable, { stageX, stageY }: Pointer, axis?: "x" | "y"): boolean {
  const { x, y, right, bottom } = list.localToGlobalRect();
  const isBeside = stageX < x || stageX >= right;
  const isAbove = stageY < y || stageY >= bottom;
  return (axis !== "y" && isBeside) || (axis !== "x" && isAbove);
}

function around({ stageX, stageY }: Pointer): Rectangle {
  return new Rectangle(stageX - THUMB / 2, stageY - THUMB / 2, THUMB, THUMB);
}
