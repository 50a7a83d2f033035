import { type Callback, clamp, clock, runCallback, TIME_SLACK_MS } from "../core";
import {
  type AnyPicture,
  type Drawer,
  type Frames,
  type Movie,
  type PictureSource,
  sizeOfPicture,
  type Still,
} from "./drawing";
import { frameCountOf, frameMsOf, MovieScreen } from "./MovieScreen";
import { resources } from "./resources";
import { gapFor, STAND_IN_SECONDS } from "./standIn";
import { Surface, type SurfaceHost } from "./Surface";

const FRAME_MS = 1000 / 24;

/** What pictures, images, loaders and clips raise when their address has been answered. */
export const PictureEvent = {
  LOADED: "loaded",
  /** The file stays away; a stand-in is shown. */
  ERROR: "error",
} as const;

/** The node that a projector works for. */
export interface Screen extends SurfaceHost {
  /** What it has to show has changed, and perhaps its size; with the event to raise, if any. */
  changed(event?: string): void;
  isShowing(): boolean;
  isOnStage(): boolean;
}

interface Run {
  start: number;
  /** -1 for the last frame, here and in `endAt`. */
  end: number;
  timesLeft: number;
  endAt: number;
  done?: Callback | null;
}

const ENDLESS: Run = { start: 0, end: -1, timesLeft: Infinity, endAt: -1 };

/** What every kind of picture has in common: it resolves a source, shows it and plays its frames. */
export class Projector {
  readonly surface: Surface;
  /** Nothing while the source is empty or loading. */
  content?: AnyPicture | Drawer;
  timeScale = 1;
  /** A backdrop stays until the next one can be seen. */
  isBackdrop = false;
  private _source: PictureSource = "";
  private movieScreen?: MovieScreen;
  private letGo?: () => void;
  private area?: [x: number, y: number, width: number, height: number];
  private _frame = 0;
  private shownMs = 0;
  /** Nothing once a counted run has ended. */
  private run: Run | undefined = ENDLESS;
  private isFollowing = false;
  private isDisposed = false;

  constructor(
    private readonly screen: Screen,
    private _playing: boolean,
  ) {
    this.surface = new Surface(screen);
  }

  get source(): PictureSource {
    return this._source;
  }
  set source(source: PictureSource) {
    if (source === this._source || this.isDisposed) return;
    // One drawing gives way to the next without a gap; behind an address may stand any other thing.
    const isAddressed = typeof source === "string" || typeof this._source === "string";
    if (isAddressed && !(this.isBackdrop && source)) this.surface.clear();
    this._source = source;
    this.letGo?.();
    this.letGo = undefined;
    const cutShort = this.run?.done;
    this.run = ENDLESS;
    this._frame = this.shownMs = 0;
    if (typeof source !== "string") this.take(source);
    else {
      this.take(undefined);
      if (source) this.load(source);
    }
    // Whoever waits for the end of a run must not wait for ever.
    runCallback(cutShort);
  }

  /** The size that the content has by itself. A drawer has none. */
  get size(): { width: number; height: number } {
    const { content } = this;
    if (!content || typeof content === "function") return { width: 0, height: 0 };
    return sizeOfPicture(content);
  }

  /** Whether the content takes any proportions without being distorted. */
  get isElastic(): boolean {
    const { content } = this;
    return typeof content === "function" || (!!content && "key" in content && !!content.slices);
  }

  get hasPixels(): boolean {
    return !this.isLoading && (this.movieScreen ?? this.surface).isDrawn;
  }

  get frameCount(): number {
    const { movie } = this;
    if (movie) return frameCountOf(movie);
    return this.frames?.frames.length ?? (this.content ? 1 : 0);
  }

  get frame(): number {
    return this._frame;
  }
  set frame(frame: number) {
    this._frame = this.content ? clamp(frame, 0, this.frameCount - 1) : frame;
    this.shownMs = 0;
    this.show();
  }

  get playing(): boolean {
    return this._playing;
  }
  set playing(playing: boolean) {
    this._playing = playing;
    this.follow();
  }

  /** Plays from `start` to `end` so many times, 0 without end, and then rests on `endAt`. */
  setPlaySettings(start = 0, end = -1, times = 0, endAt = -1, done?: Callback | null): void {
    if (this.isDisposed) return;
    this.run = { start, end, timesLeft: times > 0 ? times : Infinity, endAt, done };
    this.frame = start;
    this.follow();
  }

  /** A negative length mirrors the picture. */
  place(x: number, y: number, width: number, height: number): void {
    this.area = [x, y, width, height];
    this.show();
  }

  /** Listens to the clock only while there is an end to tell, or a loop on the stage. */
  follow(): void {
    const { run } = this;
    const loopsOnStage = this.frameCount > 1 && this.screen.isOnStage();
    const moves = !!run && !this.isLoading && (loopsOnStage || run.timesLeft < Infinity);
    const follows = moves && this._playing;
    if (follows === this.isFollowing) return;
    this.isFollowing = follows;
    if (follows) clock.on("tweens", this, this.advance);
    else clock.off("tweens", this, this.advance);
  }

  dispose(): void {
    this.isDisposed = true;
    this.letGo?.();
    this.content = this.run = this.letGo = undefined;
    this.surface.clear();
    this.dropMovie();
    this.follow();
  }

  private get isLoading(): boolean {
    return !this.content && this._source !== "";
  }

  private get frames(): Frames | undefined {
    const { content } = this;
    return typeof content === "object" && "frames" in content ? content : undefined;
  }

  private get movie(): Movie | undefined {
    const { content } = this;
    return typeof content === "object" && "motion" in content ? content : undefined;
  }

  private dropMovie(): void {
    this.movieScreen?.dispose();
    this.movieScreen = undefined;
  }

  private load(url: string): void {
    const letGo = resources.hold(url, "picture", (picture) =>
      this.take(picture ?? gapFor(url), picture ? PictureEvent.LOADED : PictureEvent.ERROR),
    );
    // A listener of the event may have given it another source already, or ended it.
    if (this._source === url && !this.isDisposed) this.letGo = letGo;
    else letGo();
  }

  private take(content: Projector["content"], event?: string): void {
    this.content = content;
    this.area = undefined;
    this.dropMovie();
    this.surface.expect(this.frames?.frames.map(({ picture }) => picture) ?? []);
    this._frame = content ? clamp(this._frame, 0, this.frameCount - 1) : this._frame;
    this.follow();
    this.screen.changed(event);
  }

  private show(): void {
    const { content, area } = this;
    if (!content || !area) return;
    const [x, y, width, height] = area;
    let picture: Still | undefined;
    if (width === 0 || height === 0) this.dropMovie();
    else if (typeof content === "function") picture = content(Math.abs(width), Math.abs(height));
    else if ("motion" in content) {
      this.movieScreen ??= new MovieScreen(content, this.screen);
      this.movieScreen.show(this._frame, area, this.surface);
    } else picture = "frames" in content ? content.frames[this._frame]?.picture : content;
    if (picture) this.surface.show(picture, x, y, width, height);
    else this.surface.clear();
  }

  private advance(_now: number, passedMs: number): void {
    const run = this.run!;
    if (run.timesLeft === Infinity && !this.screen.isShowing()) return;
    const last = clamp(run.end < 0 ? Infinity : run.end, 0, this.frameCount - 1);
    const before = this._frame;
    this.shownMs += passedMs * this.timeScale;
    while (this.shownMs >= this.lengthOf(this._frame) - TIME_SLACK_MS) {
      this.shownMs -= this.lengthOf(this._frame);
      if (this._frame < last) this._frame++;
      else if (run.timesLeft === Infinity || --run.timesLeft > 0) this._frame = run.start;
      else return this.finish(run.endAt < 0 ? last : run.endAt, run.done);
    }
    if (this._frame !== before) this.show();
  }

  private lengthOf(frame: number): number {
    const { frames, movie } = this;
    if (movie) return frameMsOf(movie);
    if (!frames) return STAND_IN_SECONDS * 1000;
    return Math.max(1, (frames.intervalMs ?? FRAME_MS) + (frames.frames[frame]?.extraMs ?? 0));
  }

  private finish(restFrame: number, done: Run["done"]): void {
    this.run = undefined;
    this.frame = restFrame;
    this.follow();
    runCallback(done);
  }
}
