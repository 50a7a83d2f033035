import { callGuarded, clamp, clock, type Owner, type PointLike } from "../core";
import type { DisplayNode } from "./DisplayNode";
import { NodeEvent } from "./NodeEvent";
import { Pointer, type Press } from "./Pointer";
import { type IsNext, TapJudge } from "./TapJudge";

/** Turns presses, moves and releases in stage coordinates into the events of the nodes under them. */
export class Input {
  /** Off: nothing is heard; presses under way end as lost. */
  enabled = true;
  /** Off: a second finger is ignored while one is down. */
  multiTouch = true;
  /** Where the pointer was last. */
  x = 0;
  y = 0;
  /** The device's own time of what is told now, where it gives one. */
  heardAt: number | undefined = undefined;
  /** What is being tapped, while its listeners run. */
  tapped: DisplayNode | undefined = undefined;
  /** When the last tap was, by `clock.elapsed`. */
  lastTapTime = -Infinity;
  /** When a finger or a key has last been used, by `clock.elapsed`. */
  lastTouchTime = -Infinity;
  /** Told of every press before any listener can stop it: the UI root closes its pop-ups here. */
  beforePress: ((target: DisplayNode) => void) | undefined;

  private readonly judge = new TapJudge();
  private readonly presses = new Map<number, Press>();
  private dragged: DisplayNode | null = null;

  constructor(
    private readonly root: DisplayNode & {
      nodeAt(x: number, y: number): DisplayNode;
      tappedAt(x: number, y: number): DisplayNode;
    },
  ) {}

  /** He taps one and the same thing again and again, and his next tap is on its way. */
  get isHammering(): boolean {
    return this.judge.isHammering;
  }

  /** The same, but the things may be different ones. */
  get isInRhythm(): boolean {
    return this.judge.isInRhythm;
  }

  /** The fingers that are down. */
  get touches(): readonly (PointLike & { id: number })[] {
    return [...this.presses.values()];
  }

  /** In ms. A slow phone tells of a whole throw between two frames, while the clock stands still. */
  get time(): number {
    return this.heardAt ?? clock.elapsed;
  }

  /**
   * A finger that stays within `tremble` of this point has not moved. What comes of a press by somebody who
   * `hasLooked` is meant, whatever has just come or gone.
   */
  press(x: number, y: number, id = 0, tremble = 0, hasLooked = false): void {
    this.lastTouchTime = clock.elapsed;
    this.cancel(id);
    if (!this.enabled || (!this.multiTouch && this.presses.size > 0)) return;
    const aimed = this.aim(x, y);
    this.beforePress?.(aimed);
    const under = this.underTap(aimed);
    const isMeant = hasLooked || this.judge.means(under, x, y);
    const target = isMeant ? aimed : this.root;
    // Taken now: a redraw may replace the pressed picture, and its cell is still to be tapped.
    const pressed = isMeant && !target.swallowsTaps ? chain(under) : [];
    const press: Press = {
      id,
      startX: x,
      startY: y,
      startTime: clock.now,
      startFrame: clock.frameCount,
      x,
      y,
      tremble,
      pressed,
      followers: [],
    };
    this.presses.set(id, press);
    this.raise(new Pointer(NodeEvent.DOWN, target, x, y, press));

    const node = target.swallowsTaps ? undefined : chain(target).find((one) => one.draggable);
    if (node) press.followers.push({ owner: node, move: this.dragStarter(node, id) });
  }

  move(x: number, y: number, id = 0): void {
    if (!this.enabled) return this.cancel(id);
    const press = this.presses.get(id);
    if (press) this.lastTouchTime = clock.elapsed;
    if (press && trembles(press, x, y)) return;
    if (press) Object.assign(press, { x, y, tremble: 0 });
    const pointer = new Pointer(NodeEvent.MOVE, this.aim(x, y), x, y, press);
    for (const { owner, move } of press?.followers ?? []) tell(owner, move, [pointer]);
    this.raise(pointer);
  }

  release(atX: number, atY: number, id = 0): void {
    const press = this.presses.get(id);
    if (!press || !this.enabled) return this.cancel(id);
    this.presses.delete(id);
    this.lastTouchTime = clock.elapsed;
    const { x, y } = trembles(press, atX, atY) ? press : { x: atX, y: atY };
    const target = this.aim(x, y);
    // What is tapped is settled before any listener moves or hides it.
    const under = this.underTap(target);
    const tapped = press.pressed.find((node) => node.contains(under));
    const pointer = new Pointer(NodeEvent.UP, target, x, y, press);
    for (const { owner, end } of press.followers) tell(owner, end, [pointer, false]);
    this.raise(pointer);
    if (tapped && press.pressed.length > 0 && !under.swallowsTaps) {
      this.tapped = tapped;
      this.lastTapTime = clock.elapsed;
      this.judge.note(tapped, x, y);
      this.raise(new Pointer(NodeEvent.CLICK, tapped, x, y, press));
      this.tapped = undefined;
    }
  }

  /** Ends a press without a release and without a tap. */
  cancel(id = 0): void {
    const press = this.presses.get(id);
    if (!press) return;
    this.presses.delete(id);
    const pointer = new Pointer(NodeEvent.LEAVE, this.root, press.x, press.y, press);
    for (const { owner, end } of press.followers) tell(owner, end, [pointer, true]);
    this.raise(pointer);
  }

  wheel(x: number, y: number, delta: number): void {
    if (!this.enabled) return;
    const pointer = new Pointer(NodeEvent.WHEEL, this.aim(x, y), x, y);
    pointer.delta = delta;
    this.raise(pointer);
  }

  /** With `hasLooked` it is the tap of somebody who has seen what stands there now. */
  tap(x: number, y: number, hasLooked = false): void {
    this.press(x, y, 0, 0, hasLooked);
    this.release(x, y);
  }

  /**
   * For whatever lies over others and takes taps, just before it leaves the screen. Where it goes by itself, the
   * finger that was on its way to it reaches nothing below; where a tap has put it away, the second half of a
   * double one reaches only what `isNext`.
   */
  leaves(view: DisplayNode, isNext: IsNext = () => false): void {
    this.judge.leaves(view, isNext);
  }

  /** Runs the tap listeners of `node` alone. */
  fireClick(node: DisplayNode): void {
    const { x, y } = node.localToGlobal(node.width / 2, node.height / 2);
    node.event(NodeEvent.CLICK, new Pointer(NodeEvent.CLICK, node, x, y));
  }

  /** Lets `node` follow a finger that is down, in place of whatever is being dragged. */
  startDrag(node: DisplayNode, id = this.touches[0]?.id): void {
    const press = this.presses.get(id);
    const { parent } = node;
    if (!press || !parent) return;
    press.pressed = [];
    this.dragged = node;
    const grip = parent.globalToLocal(press.x, press.y);
    grip.setTo(grip.x - node.x, grip.y - node.y);
    press.followers.push({
      owner: node,
      move: (pointer) => {
        if (this.dragged !== node) return;
        const at = parent.globalToLocal(pointer.stageX, pointer.stageY);
        at.setTo(at.x - grip.x, at.y - grip.y);
        const bounds = node.dragBounds;
        if (bounds) {
          at.x = clamp(at.x, bounds.x, bounds.right - node.width);
          at.y = clamp(at.y, bounds.y, bounds.bottom - node.height);
        }
        node.setXY(at.x, at.y).event(NodeEvent.DRAG_MOVE, pointer);
      },
      end: (pointer) => {
        if (this.dragged !== node) return;
        this.dragged = null;
        node.event(NodeEvent.DRAG_END, pointer);
      },
    });
  }

  /** Ends the drag without `DRAG_END`. Inside `DRAG_START` it refuses the drag. */
  stopDrag(): void {
    this.dragged = null;
  }

  reset(): void {
    this.presses.clear();
    this.dragged = null;
    this.enabled = this.multiTouch = true;
    this.lastTapTime = this.lastTouchTime = -Infinity;
    this.judge.reset();
  }

  private dragStarter(node: DisplayNode, id: number): (pointer: Pointer) => void {
    let started = false;
    return (pointer) => {
      // Another finger drags something: that one is to be dropped first.
      if (started || (this.dragged && !this.dragged.destroyed)) return;
      if (!pointer.isDrag) return;
      started = true;
      this.startDrag(node, id);
      node.event(NodeEvent.DRAG_START, pointer);
    };
  }

  private aim(x: number, y: number): DisplayNode {
    this.x = x;
    this.y = y;
    return this.root.nodeAt(x, y);
  }

  /** What a tap is for where `target` is pressed. */
  private underTap(target: DisplayNode): DisplayNode {
    return target.onlyScrolls ? this.root.tappedAt(this.x, this.y) : target;
  }

  private raise(pointer: Pointer): void {
    for (const node of chain(pointer.target)) {
      if (node.swallowsTaps && pointer.type !== NodeEvent.WHEEL) continue;
      pointer.currentTarget = node;
      node.event(pointer.type, pointer);
      if (pointer.stopped) return;
    }
  }
}

function trembles({ startX, startY, tremble }: Press, x: number, y: number): boolean {
  return Math.hypot(x - startX, y - startY) < tremble;
}

/** The node and all around it, from the inside out. */
function chain(node: DisplayNode): DisplayNode[] {
  const nodes: DisplayNode[] = [];
  for (let at: DisplayNode | null = node; at; at = at.parent) nodes.push(at);
  return nodes;
}

function tell(
  owner: Owner,
  listener: ((...args: never[]) => void) | undefined,
  args: unknown[],
): void {
  const gone = owner && "destroyed" in owner && owner.destroyed === true;
  if (listener && !gone) callGuarded("pointer", listener, owner, args);
}
