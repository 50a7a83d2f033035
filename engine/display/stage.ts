import { clock } from "../core";
import { device } from "../host/device";
import { DisplayNode } from "./DisplayNode";
import { Input } from "./Input";
import { nearestControl } from "./nearestControl";

const DROWSY_AFTER_MS = 60_000;
/** Between two steps or blows. */
const ACT_MS = 1000;

export type ScaleMode = "fixedwidth" | "fixedheight" | "fixedauto";

export interface StageOptions {
  /** The design size. */
  width: number;
  height: number;
  /**
   * The side that is kept. The room between notch and home bar is never lower than the design, so
   * "fixedwidth" widens on a broad screen.
   */
  scaleMode: ScaleMode;
  /** Beyond it the stage grows no wider and stands between bars, as in a desktop's window. */
  maxWidth: number;
  /** Where it stands then. */
  alignH: "left" | "center" | "right";
  /** Screens keep so much free at their top anyway: a notch moves them only by the rest. */
  freeTop: number;
  background: string;
}

const DEFAULTS: StageOptions = {
  width: 1080,
  height: 2160,
  scaleMode: "fixedwidth",
  maxWidth: Infinity,
  alignH: "center",
  freeTop: 0,
  background: "#000000",
};

/** The root of the display tree, in design pixels. Its `y` lifts all of it over a soft keyboard. */
class Stage extends DisplayNode {
  readonly input = new Input(this);
  options = DEFAULTS;
  /** How far the UI root normally lies below the stage's top. */
  uiTop = 0;
  /** The size of the UI root, which full-screen components follow. */
  uiSize = { width: DEFAULTS.width, height: DEFAULTS.height };
  /** CSS pixels for one design pixel. */
  screenScale = 1;
  /** The page's canvas; none without a page. */
  canvas: HTMLCanvasElement | undefined = undefined;
  /** Off while somebody types: a window that gets lower then makes room for the soft keyboard. */
  followsWindow = true;
  /** The window that it was last fitted to, in CSS pixels. */
  followed = { width: 0, height: 0 };
  /** False while the page is in the background. */
  pageVisible = true;
  /** Off: frames run, and the canvas keeps its last picture. For tools that draw in software. */
  isDrawn = true;
  /** While somebody is in here, frames run and the canvas keeps its last picture. */
  readonly stillFor = new Set<object>();
  /** It darkens what lies behind it: that rests, and is painted anew a few times a second. */
  ground = (): DisplayNode | undefined => undefined;
  /** When a figure last did more than wait, in play time. */
  actedAt = -Infinity;
  /** Something is told or fought, also while no figure acts. */
  isEventful = (): boolean => false;
  /** Shows frame rate and script time over the canvas. */
  showStats = false;

  constructor() {
    super();
    this.name = "stage";
    this._onStage = true;
    this.setSize(DEFAULTS.width, DEFAULTS.height);
  }

  /** Nobody has touched it for a while, nor does anybody act: half of the pictures will do. */
  get isDrowsy(): boolean {
    const { elapsed } = clock;
    if (elapsed - this.input.lastTouchTime < DROWSY_AFTER_MS) return false;
    return elapsed - this.actedAt > ACT_MS && !this.isEventful();
  }

  get bgColor(): string {
    return this.options.background;
  }
  set bgColor(background: string) {
    this.options = { ...this.options, background };
  }

  configure(options: Partial<StageOptions>): void {
    this.options = { ...DEFAULTS, ...options };
  }

  /** Fits a window of this size; false where the stage stays as it is. A phone may be turned at any time. */
  follow(windowWidth: number, windowHeight: number): boolean {
    if (windowWidth === 0 || windowHeight === 0) return false;
    if (!this.followsWindow && windowWidth === this.followed.width) return false;
    this.followed = { width: windowWidth, height: windowHeight };
    this.fit(windowWidth, windowHeight);
    return true;
  }

  /** Takes the size that the scale mode gives on a screen of so many CSS pixels. */
  fit(screenWidth: number, screenHeight: number): void {
    const { width, height, scaleMode, maxWidth, freeTop } = this.options;
    const aboveHomeBar = screenHeight - device.safeBottom;
    const scale =
      scaleMode === "fixedheight"
        ? screenHeight / height
        : Math.min(
            screenWidth / width,
            aboveHomeBar / height,
            (aboveHomeBar - device.safeTop) / (height - freeTop),
          );
    this.screenScale = scale;
    const { width: oldWidth, height: oldHeight } = this;
    this.setSize(
      Math.min(maxWidth, Math.round(screenWidth / scale)),
      Math.round(screenHeight / scale),
    );
    // Notch and home bar may have moved all the same.
    if (this.width === oldWidth && this.height === oldHeight) this.announceSize();
  }

  /** What a tap at this point is meant for. */
  tappedAt(x: number, y: number): DisplayNode {
    const passed: DisplayNode[] = [];
    let hit = this.nodeAt(x, y);
    while (hit.onlyScrolls) {
      hit.mouseEnabled = false;
      passed.push(hit);
      hit = this.nodeAt(x, y);
    }
    for (const list of passed) list.mouseEnabled = true;
    return hit;
  }

  /** What a press at this point reaches; the stage itself where there is nothing. */
  nodeAt(x: number, y: number): DisplayNode {
    const missed: DisplayNode[] = [];
    const hit = this.hitTest(x, y, missed) ?? this;
    return (missed.length > 0 && nearestControl(this, hit, missed, x, y)) || hit;
  }
}

export const stage = new Stage();
