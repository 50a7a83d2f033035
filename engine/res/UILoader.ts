import { type Callback, runCallback, timer } from "../core";
import { type Make, maker } from "../ui/declare";
import { packages, parseItemURL } from "../ui/packages";
import type { Size } from "../ui/placement";
import { UIComponent } from "../ui/UIComponent";
import type { UIObject } from "../ui/UIObject";
import { uiRoot } from "../ui/uiRoot";
import type { Box, PictureSource } from "./drawing";
import { manifest } from "./manifest";
import { painter } from "./painter";
import { PictureEvent } from "./Projector";
import { canRasterise } from "./raster";
import { STAND_IN_SECONDS } from "./standIn";
import { type ClipOptions, UIClip } from "./UIClip";

/** As designed, scaled to fit inside, scaled to leave no border, or stretched; centred unless it `stands`. */
export type LoaderFill = "none" | "inside" | "cover" | "stretch";

export interface LoaderOptions extends ClipOptions {
  fill?: LoaderFill;
  /** On the lower edge, where the scene behind it has its ground. */
  stands?: boolean;
}

/** Shows whatever an address stands for: a picture, a clip, or a component of a package. */
export class UILoader extends UIClip {
  stands = false;
  private _fill: LoaderFill = "inside";
  private _source: PictureSource = "";
  private declaredItem: UIObject | undefined;

  override get source(): PictureSource {
    return this._source;
  }
  override set source(source: PictureSource) {
    if (source === this._source || this.destroyed) return;
    this._source = source;
    const before = this.declaredItem;
    this.declaredItem = undefined;
    if (before) this.invalidate();
    this.projector.isBackdrop =
      this._fill === "cover" && this._width >= uiRoot.width && this._height >= uiRoot.height / 2;
    if (!this.takeDeclaredItem()) this.projector.source = source;
    // Emptied first, a clip tells whoever waits for the end of its run.
    if (before instanceof UIClip) before.source = "";
    before?.dispose();
  }

  get url(): string {
    return this.icon;
  }
  set url(url: string) {
    this.icon = url;
  }

  get fill(): LoaderFill {
    return this._fill;
  }
  set fill(fill: LoaderFill) {
    this._fill = fill;
    this.invalidate();
  }

  /** What it shows; nothing while it is empty or loading. */
  get content(): UIObject | Exclude<PictureSource, string> | undefined {
    return this.declaredItem ?? this.projector.content;
  }

  get component(): UIComponent | undefined {
    return this.declaredItem instanceof UIComponent ? this.declaredItem : undefined;
  }

  override get playing(): boolean {
    return super.playing;
  }
  override set playing(playing: boolean) {
    super.playing = playing;
    if (this.declaredItem instanceof UIClip) this.declaredItem.playing = playing;
  }

  override setPlaySettings(start = 0, end = -1, times = 0, endAt = -1, done?: Callback | null) {
    const item = this.declaredItem;
    if (item instanceof UIClip) item.setPlaySettings(start, end, times, endAt, done);
    else if (!item) super.setPlaySettings(start, end, times, endAt, done);
    // A component plays by itself, but the caller waits.
    else if (times > 0) timer.once(STAND_IN_SECONDS * 1000, this, () => runCallback(done));
  }

  protected override contentSize(): Size {
    return this.declaredItem?.wanted() ?? super.contentSize();
  }

  protected override contentArea(): Box {
    const { _width: wide, _height: high, _fill: fill } = this;
    const { width, height } = this.contentSize();
    const stretches = fill === "stretch" || (fill !== "none" && this.projector.isElastic);
    if (stretches || width === 0 || height === 0) return [0, 0, wide, high];
    const pick = fill === "cover" ? Math.max : Math.min;
    const scale = fill === "none" ? 1 : pick(wide / width, high / height);
    const above = high - height * scale;
    return [
      (wide - width * scale) / 2,
      this.stands ? above : above / 2,
      width * scale,
      height * scale,
    ];
  }

  protected override contentChanged(): void {
    // The address has brought its package in, which may declare the item itself.
    if (this.projector.content && this.takeDeclaredItem()) return;
    super.contentChanged();
  }

  protected override arranged(): void {
    super.arranged();
    const [x, y, width, height] = this.contentArea();
    if (this._fill === "cover") this.clipped = x < -1 || y < -1;
    const item = this.declaredItem;
    if (!item) return;
    const size = item.wanted();
    item.setXY(x, y).setScale(width / size.width || 1, height / size.height || 1);
  }

  private takeDeclaredItem(): boolean {
    const url = this._source;
    const declaration = typeof url === "string" && parseItemURL(url) && packages.find(url);
    if (!declaration) return false;
    this.projector.source = "";
    this.declaredItem = this.addChild(declaration.create()).setPivot(0, 0);
    this.invalidate();
    this.event(PictureEvent.LOADED);
    return true;
  }
}

export function loader(source: PictureSource = "", options?: LoaderOptions): Make<UILoader> {
  if (typeof source === "string") bringPainter(source).catch(() => {}); // who shows it tries again
  return maker(() => new UILoader(), { ...options, source });
}

/** What draws a picture is fetched together with the screen that declares it, not once that is made. */
async function bringPainter(url: string): Promise<void> {
  if (canRasterise() && url && !manifest.has(url)) await painter().picture(url);
}
