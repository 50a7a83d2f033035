/*
 * Carries counts and signs up the tree: a change at a leaf is told to its own badges and
 * callbacks, then each parent adds up its children anew and does the same. Types take the same way
 * up, but stop at a node that was given its own. A badge belongs to one node at a time, which the
 * shared `bindings` map records, and it is released when it is bound elsewhere, disposed, or its
 * parent is disposed.
 */
import {
  type Callback,
  callGuarded,
  type DisplayNode,
  Handler,
  NodeEvent,
  runCallback,
  uiRoot,
} from "../../../../engine";
import { ReddotType } from "./ReddotType";

/** What shows a node. The component `Reddot` is one. */
export interface VQIReddot {
  readonly isDisposed: boolean;
  readonly parent: DisplayNode | null;
  reddotCountChanged(node: VQReddotNode): void;
  setType(node: VQReddotNode, type: ReddotType): void;
}

export type CountCallback = Callback<[count: number, name: string]>;

/** Each badge's node, and the UI parent under which it was bound. */
const bindings = new WeakMap<VQIReddot, { node: VQReddotNode; parent: DisplayNode | null }>();

/** A counter of the tree: a leaf is set, any other node has the sum of its children. */
export class VQReddotNode {
  count = 0;
  private _type = ReddotType.General;
  readonly parents: VQReddotNode[] = [];
  readonly childs = new Map<string, VQReddotNode>();
  reddotArr: VQIReddot[] = [];
  private _countChangedCallbacks: CountCallback[] = [];
  /**
   * Tells a leaf that was set to 0 from one that was never set, so that the first 0 is also told.
   */
  isSetCount = false;
  private hasOwnType = false;

  constructor(readonly name: string) {}

  /** Until it is given one, a parent has that of its lit children: see `typeOfAll`. */
  get type(): ReddotType {
    return this._type;
  }
  set type(type: ReddotType) {
    // The first type given passes even if it equals the current one, because it must still fix the
    // type against the children's.
    if (this.hasOwnType && type === this._type) return;
    this.hasOwnType = true;
    this._type = type;
    this.reddootTypeChanged();
    for (const parent of this.parents) parent.followChildTypes();
  }

  /**
   * Links both sides and recounts nothing. From then on the child's parent is no leaf and refuses
   * `setCount`.
   */
  addParent(parent: VQReddotNode): void {
    if (!this.parents.includes(parent)) this.parents.push(parent);
    parent.childs.set(this.name, this);
  }

  setCount(count: number): void {
    if (this.childs.size > 0)
      return console.warn(`---- 红点设置错误，只能设置叶子节点，name: ${this.name} ----`);
    if (this.isSetCount && count === this.count) return;
    this.count = count;
    this.isSetCount = true;
    this.reddotCountChanged();
    for (const parent of this.parents) {
      parent.changeReddotCount();
      // Called on its own as well, because `changeReddotCount` returns early where the sum is the
      // same.
      parent.followChildTypes();
    }
  }

  changeReddotCount(): void {
    let sum = 0;
    for (const child of this.childs.values()) sum += child.count;
    // An unchanged sum ends the climb here, so nodes further up are not told for nothing.
    if (sum === this.count) return;
    this.count = sum;
    // The type comes before the count is told, so that callbacks and badges find the sign that
    // fits the new sum.
    this.followChildTypes();
    this.reddotCountChanged();
    for (const parent of this.parents) parent.changeReddotCount();
  }

  reddotCountChanged(): void {
    for (const badge of this.liveBadges()) badge.reddotCountChanged(this);
    // Runs over a copy, since a callback may take itself or others off. One that has been taken
    // off meanwhile is skipped; one that is added waits for the next change, having run at its
    // registration.
    for (const callback of [...this._countChangedCallbacks].reverse()) {
      if (!this._countChangedCallbacks.includes(callback)) continue;
      // Taken off before it runs, but not recovered, since it is about to be called.
      if (runsOnce(callback)) this.unRegisterCountChangedCallback(callback, false);
      this.tell(callback);
    }
  }

  reddootTypeChanged(): void {
    for (const badge of this.liveBadges()) badge.setType(this, this._type);
  }

  /** A badge shows one node: that of a reused cell leaves the node that it showed before. */
  bindReddot(badge: VQIReddot | null | undefined): void {
    if (!badge || badge.isDisposed) return;
    const before = bindings.get(badge)?.node;
    // Must come before the new entry in `bindings`: releasing deletes the badge's entry, and would
    // otherwise delete the new one.
    if (before && before !== this) before.release((other) => other === badge);
    if (!this.reddotArr.includes(badge)) this.reddotArr.push(badge);
    const parent = badge.parent === uiRoot ? null : badge.parent;
    bindings.set(badge, { node: this, parent });
    parent?.on(NodeEvent.REMOVED, this, this.onParentRemoved, [parent]);
    badge.reddotCountChanged(this);
    badge.setType(this, this._type);
  }

  /** It runs at once, and at every change unless it is a one-shot. */
  registerCountChangedCallback(handler: CountCallback | null | undefined): void {
    if (!handler || this._countChangedCallbacks.includes(handler)) return;
    if (!runsOnce(handler)) this._countChangedCallbacks.push(handler);
    this.tell(handler);
  }

  unRegisterCountChangedCallback(
    handler: CountCallback | null | undefined,
    recoverHandler = true,
  ): void {
    this._countChangedCallbacks = this._countChangedCallbacks.filter((other) => other !== handler);
    if (recoverHandler && handler instanceof Handler) handler.recover();
  }

  private tell(callback: CountCallback): void {
    callGuarded(this.name, () => runCallback(callback, this.count, this.name), this);
  }

  followChildTypes(): void {
    if (this.hasOwnType) return;
    const type = typeOfAll([...this.childs.values()]);
    if (type !== this._type) {
      this._type = type;
      this.reddootTypeChanged();
    }
    // Goes on up even if the type here is the same: a child that is newly lit or gone dark can
    // change what its parent shows.
    for (const parent of this.parents) parent.followChildTypes();
  }

  private liveBadges(): VQIReddot[] {
    this.release((badge) => badge.isDisposed);
    return this.reddotArr;
  }

  private onParentRemoved(parent: DisplayNode): void {
    // A parent that is only taken off the stage may come back, so its badges stay bound and go on
    // counting.
    if (!parent.isDisposed) return;
    parent.off(NodeEvent.REMOVED, this, this.onParentRemoved);
    this.release((badge) => bindings.get(badge)?.parent === parent);
  }

  private release(goes: (badge: VQIReddot) => boolean): void {
    // Chosen before anything is deleted, because `goes` may itself read `bindings`. The list is
    // replaced, not cut, so a loop over the old one is not disturbed.
    const gone = this.reddotArr.filter(goes);
    this.reddotArr = this.reddotArr.filter((badge) => !gone.includes(badge));
    for (const badge of gone) bindings.delete(badge);
  }
}

/** Red where one of the lit is, else the arrow; what is only new calls nobody from here. */
export function typeOfAll(nodes: readonly VQReddotNode[]): ReddotType {
  // Unlit nodes have no say. A lit arrow beside lit news gives the arrow, news alone gives
  // `Quiet`, and nothing lit gives `General`, which shows nothing at a count of 0.
  const types = new Set(nodes.filter(({ count }) => count > 0).map(({ type }) => type));
  if (types.size === 0 || types.has(ReddotType.General)) return ReddotType.General;
  types.delete(ReddotType.News);
  types.delete(ReddotType.Quiet);
  return types.size > 0 ? ReddotType.GreenArrow : ReddotType.Quiet;
}

function runsOnce(callback: CountCallback): boolean {
  // A plain function has no such mark and therefore stays until it is unregistered.
  return callback instanceof Handler && callback.once;
}
