import type { Matrix } from "pixi.js";
import { clock, Rectangle } from "../core";
import { DisplayNode } from "../display/DisplayNode";
import { stage } from "../display/stage";
import { sound } from "../host";
import { type Still, stillsOf } from "../res/drawing";
import { track } from "../res/pending";
import type { Puppet } from "../res/puppet";
import { resources } from "../res/resources";
import { standInPuppet } from "../res/standIn";
import { Surface } from "../res/Surface";
import { type Performance, performanceOf } from "./animations";
import { Rig } from "./Rig";
import { stillOf } from "./stillOf";
import { Templet, TempletCache } from "./Templet";

const TIME_SLACK = 1e-6;
const SHARPNESS_SLACK = 1.25; // a scale may overshoot this far before the pieces are drawn anew

/** Whoever loops through anything else only waits, or adorns the place. */
const ACTS = /^(run|push|attack)/;

/** On the stage, with the templet: a player was destroyed while it was still loading. */
export const SPINE_DESTROY = "SPINE_DESTROY";

export const SkeletonEvent = {
  LOADED: "loaded",
  /** Inside the call of `play`, with the animation and whether it loops. */
  PLAYED: "played",
  /** With the label's name. */
  LABEL: "label",
  /** At the end of a single play and at `stop`; not when another play takes over. */
  STOPPED: "stopped",
  /** The templet cannot be loaded. Plays still take their time and end. */
  ERROR: "error",
} as const;

interface Play {
  asked: string | number;
  loops: boolean;
  seconds: number;
  /** Labels up to this moment of the round have been raised. */
  announced: number;
  hasEnded: boolean;
  /** Nothing while the templet loads. */
  performance?: Performance;
}

/** Plays the animations of a templet. Its origin is the puppet's: at the feet. */
export class Skeleton extends DisplayNode {
  playbackRate = 1;
  /** For what only flickers or sways, and of which there are many: it moves in every second frame. */
  isCalm = false;
  private _templet: Templet | undefined;
  private puppet: Puppet | undefined;
  private current: Play | undefined;
  private isPaused = false;
  private _isStill = false;
  private readonly rigs = new Map<string, Rig>();
  private seen: Rig | undefined;
  private detail = 0;
  private givenWidth: number | undefined;
  private readonly slotPictures = new Map<string, Still | null>();
  private readonly slotHolds = new Map<string, () => void>();
  private readonly sounds = new Set<string>();
  private _mask: DisplayNode | null = null;
  private readonly rehearsal = Surface.rehearsal;

  /** With an address it loads by itself. */
  constructor(source?: string | Templet) {
    super();
    if (typeof source === "string") this.load(source);
    else this.templet = source;
  }

  get templet(): Templet | undefined {
    return this._templet;
  }
  /** What was being played goes on from its start, once the templet is there. */
  set templet(templet: Templet | undefined) {
    if (templet === this._templet || this.destroyed) return;
    this.dropTemplet();
    this._templet = templet;
    if (!templet) return;
    templet.addReference();
    if (!templet.isLoading) this.arrived();
    else templet.on(Templet.COMPLETE, this, this.arrived).on(Templet.ERROR, this, this.arrived);
  }

  /** The name of what is played, or was played last. */
  get currentAnimation(): string | undefined {
    return this.current?.performance?.name;
  }

  get isPlaying(): boolean {
    return !!this.current && !this.current.hasEnded && !this.isPaused && !this._isStill;
  }

  private get isActing(): boolean {
    return !this.current?.loops || ACTS.test(this.currentAnimation ?? "");
  }

  /**
   * It stands as it begins what it plays, drawn as one picture: for crowds, of whom a few move at a
   * time. A still figure cannot tell where its slots are.
   */
  get isStill(): boolean {
    return this._isStill;
  }
  set isStill(isStill: boolean) {
    if (isStill === this._isStill) return;
    this._isStill = isStill;
    if (isStill && this.current)
      Object.assign(this.current, { seconds: 0, announced: -TIME_SLACK });
    this.wake();
  }

  /** One of its views has all its pixels, whether it is shown or not. */
  get isDrawn(): boolean {
    if (this.seen) return true;
    for (const rig of this.rigs.values()) if (rig.isDrawn) return true;
    return false;
  }

  override get width(): number {
    return this._width;
  }
  /** Stretches the puppet sideways, as a line between two points needs it. */
  override set width(width: number) {
    this.givenWidth = width;
    this.measure();
  }

  get mask(): DisplayNode | null {
    return this._mask;
  }
  /** A node in the skeleton's space, outside of which nothing is drawn. It ends with the skeleton. */
  set mask(mask: DisplayNode | null) {
    this.container.mask = null;
    if (mask !== this._mask) this._mask?.dispose();
    this._mask = mask;
    if (mask) this.container.mask = this.addChild(mask).container;
  }

  load(url: string): void {
    this.templet = templets.getOrCreateTemplet(url);
  }

  /** A loop that runs already goes on unless `force` is set; a single play always starts anew. */
  play(animation: string | number, loop = false, force = false, startSeconds = 0): void {
    if (this.destroyed) return;
    const { current, puppet } = this;
    const performance = puppet && performanceOf(puppet, animation, loop);
    const isSame = performance ? performance.name === this.currentAnimation : false;
    if (loop && !force && isSame && current?.loops && this.isPlaying) return;
    this.current = {
      asked: animation,
      loops: loop,
      seconds: startSeconds,
      announced: startSeconds - TIME_SLACK,
      hasEnded: false,
      performance,
    };
    this.isPaused = false;
    this.wake();
    this.event(SkeletonEvent.PLAYED, [animation, loop]);
  }

  stop(): void {
    if (!this.current || this.current.hasEnded) return;
    this.current.hasEnded = true;
    this.event(SkeletonEvent.STOPPED);
  }

  pause(): void {
    this.isPaused = true;
  }

  resume(): void {
    this.isPaused = false;
    this.wake();
  }

  /** Shows the picture of an address in a slot; "" empties the slot, and none restores it. */
  setSlot(slot: string, url?: string): void {
    if (this.destroyed) return;
    this.slotHolds.get(slot)?.();
    this.slotHolds.delete(slot);
    const put = (picture: Still | null | undefined): void => {
      if (picture === undefined) this.slotPictures.delete(slot);
      else this.slotPictures.set(slot, picture);
      this.dress();
    };
    if (!url) return put(url === "" ? null : undefined);
    const letGo = resources.hold(url, "picture", (picture) => put(picture && stillsOf(picture)[0]));
    this.slotHolds.set(slot, letGo);
  }

  /** What `setSlot` has put there; null for an emptied slot. */
  slotPicture(slot: string): Still | null | undefined {
    return this.slotPictures.get(slot);
  }

  /**
   * Its `scaleX` for looking to a side: 1 as it is drawn, -1 mirrored. Painted figures are drawn
   * looking right from both sides, any other from behind ("b") only.
   */
  turnFor(pose: "a" | "b", looksRight: boolean): 1 | -1 {
    const isDrawnRight = pose === "b" || this._templet?.puppet?.views.front !== undefined;
    return looksRight === isDrawnRight ? 1 : -1;
  }

  /** Whether the view that it shows has a piece of this name. */
  hasSlot(slot: string): boolean {
    return this.seen?.matrixOf(slot) !== undefined;
  }

  /** Where a slot is at this moment, in the skeleton's space. Nothing while it loads. */
  slotMatrix(slot: string): Matrix | undefined {
    const rig = this.pose();
    return (rig?.matrixOf(slot) ?? rig?.matrixOf("root"))?.clone();
  }

  /** A sound that ends with the skeleton. */
  playSound(url: string, loops = 1): void {
    this.sounds.add(url);
    sound.playSound(url, { loops, done: () => this.sounds.delete(url) });
  }

  override hitTest(x: number, y: number, missed?: DisplayNode[]): DisplayNode | null {
    const child = this.children.length > 0 ? super.hitTest(x, y, missed) : null;
    if (child && child !== this) return child;
    const { _width: width, _height: height } = this;
    if (!new Rectangle(-width / 2, -height, width, height).contains(x, y)) return null;
    // A node's rectangle begins at its origin, the puppet's stands on it.
    return super.hitTest(x + width / 2, y + height) === this ? this : null;
  }

  override dispose(): void {
    if (this.destroyed) return;
    const loading = this._templet?.isLoading ? this._templet : undefined;
    this.dropTemplet();
    this.current = undefined;
    for (const letGo of this.slotHolds.values()) letGo();
    for (const url of this.sounds) sound.stopSound(url);
    this.mask = null;
    super.dispose();
    if (loading) stage.event(SPINE_DESTROY, loading);
  }

  protected override stageChanged(): void {
    if (this.onStage) this.wake();
  }

  private arrived(): void {
    const { puppet, url } = this._templet!;
    this.puppet = puppet ?? { ...standInPuppet(url), views: {} };
    const { current } = this;
    if (current) {
      const performance = performanceOf(this.puppet, current.asked, current.loops);
      this.current = { ...current, performance };
    }
    this.measure();
    this.wake();
    this.event(puppet ? SkeletonEvent.LOADED : SkeletonEvent.ERROR);
  }

  private dropTemplet(): void {
    this._templet?.offAllCaller(this).removeReference();
    this._templet = this.puppet = this.seen = undefined;
    if (this.current) {
      this.current = {
        ...this.current,
        seconds: 0,
        announced: -TIME_SLACK,
        performance: undefined,
      };
    }
    for (const rig of this.rigs.values()) {
      rig.release();
      this.removeDrawing(rig.container);
    }
    this.rigs.clear();
  }

  private measure(): void {
    const { width = 0, height = 0 } = this.puppet ?? {};
    this.setSize(this.givenWidth ?? width, height);
    for (const { container } of this.rigs.values()) container.scale.x = this._width / width;
  }

  /** The pieces are made once the running code has set scale and animation, but before the frame. */
  private wake(): void {
    if (!this.puppet) return;
    clock.on("skeletons", this, this.advance);
    if (this.rigs.size === 0) void track(Promise.resolve().then(() => this.pose()));
  }

  private advance(_now: number, passedMs: number): void {
    // A loop that has left the stage rests: nothing but the clock might still refer to it.
    if (this.current?.loops && !this.onStage) return clock.off("skeletons", this, this.advance);
    if (this.isPlaying) this.pass(this.current!, (passedMs / 1000) * this.playbackRate);
    if (this.destroyed) return;
    if (this.isPlaying && ((this.isCalm && clock.frameCount % 2 > 0) || !this.isShowing)) return;
    if (this.isPlaying && this.isActing) stage.actedAt = clock.elapsed;
    const rig = this.pose();
    if (!this.isPlaying && rig === this.seen) clock.off("skeletons", this, this.advance);
  }

  /** A listener may play something else or end the skeleton: then this play says no more. */
  private pass(play: Play, seconds: number): void {
    if (!play.performance) return;
    const { motion, pace, seconds: length } = play.performance;
    const goesOn = () => this.current === play && !play.hasEnded;
    const labels = motion.labels && Object.entries(motion.labels).sort((a, b) => a[1] - b[1]);
    const announce = (until: number): void => {
      const from = play.announced;
      play.announced = until + TIME_SLACK;
      for (const [name, at] of labels ?? []) {
        const isDue = at / pace > from && at / pace <= until + TIME_SLACK;
        if (isDue && goesOn()) this.event(SkeletonEvent.LABEL, name);
      }
    };
    play.seconds += seconds;
    const isOver = play.seconds >= length - TIME_SLACK;
    announce(Math.min(play.seconds, length));
    if (!isOver || !goesOn()) return;
    if (play.loops) {
      // After a stall the rounds in between are passed over.
      play.seconds = length > 0 ? (play.seconds + TIME_SLACK) % length : 0;
      play.announced = -TIME_SLACK;
      announce(play.seconds);
    } else {
      play.seconds = length;
      this.stop();
    }
  }

  /** A view is seen only when all its pieces are drawn; until then the one before stays. */
  private pose(): Rig | undefined {
    if (!this.puppet) return undefined;
    const { puppet, _templet: templet } = this;
    const performance = this.current?.performance ?? performanceOf(puppet, 0, true);
    const still =
      this._isStill && templet?.puppet
        ? stillOf(puppet, templet.url, performance, this.slotPictures)
        : undefined;
    const view = still?.key ?? performance.view;
    const scale = Math.max(Math.abs(this.scaleX), Math.abs(this.scaleY), 0.5);
    const isBlurred = scale > this.detail * SHARPNESS_SLACK;
    if (isBlurred) this.detail = scale;
    const isNew = !this.rigs.has(view);
    if (isNew) {
      const made = still
        ? new Rig([{ name: "still", x: 0, y: 0, z: 0, picture: still }], false)
        : new Rig(puppet.views[view] ?? []);
      this.addDrawing(made.container).visible = false;
      this.rigs.set(view, made);
      this.measure();
    }
    if (isNew || isBlurred) Surface.rehearse(this.rehearsal, () => this.dress());
    const rig = this.rigs.get(view)!;
    if (!still) rig.pose(performance.motion, (this.current?.seconds ?? 0) * performance.pace);
    if (rig !== this.seen && rig.isDrawn) {
      if (this.seen) this.seen.container.visible = false;
      rig.container.visible = true;
      this.seen = rig;
      if (still) this.keepOnly(rig);
    }
    return rig;
  }

  private keepOnly(kept: Rig): void {
    for (const [view, rig] of this.rigs) {
      if (rig === kept) continue;
      rig.release();
      this.removeDrawing(rig.container);
      this.rigs.delete(view);
    }
  }

  private dress(): void {
    for (const rig of this.rigs.values()) {
      rig.addSpareSlots(this.slotPictures, this._height);
      rig.dress(this.slotPictures, this.detail);
    }
    if (this.rigs.size > 0) clock.on("skeletons", this, this.advance);
  }
}

export const templets = new TempletCache((templet) => new Skeleton(templet));
