/*
 * Fits a loaded or drawn picture into a layout object's rectangle and can mask part of it away.
 * The projector resolves the source and reports back through `changed`, which leads either
 * straight to `arranged` or to a new layout. `arranged` hands the rectangle to the projector and
 * then renews the mask, so both follow the same size. `measure` supplies the natural size that the
 * layout may ask for.
 */
import { Graphics } from "pixi.js";
import { clamp } from "../core";
import { type Common, type Make, maker } from "../ui/declare";
import type { Size } from "../ui/placement";
import { UIObject } from "../ui/UIObject";
import type { Box, PictureSource } from "./drawing";
import { Projector } from "./Projector";

/** From the left, from the bottom, or clockwise from twelve o'clock. */
export type FillMethod = "horizontal" | "vertical" | "radial";

export interface ImageOptions extends Common {
  color?: string;
  flipX?: boolean;
  flipY?: boolean;
  fillMethod?: FillMethod;
  fillAmount?: number;
}

const OVERHANG = 24; // a fill cuts along one way only, and leaves shadows across it whole

/** A picture stretched over its rectangle. Given one length only, it keeps its proportions. */
export class UIImage extends UIObject {
  /**
   * The final `true` lets a source with several frames play from the start. A change is passed to
   * `contentChanged` before the event is raised.
   */
  protected readonly projector = new Projector(
    {
      add: (sprite) => this.addDrawing(sprite),
      remove: (sprite) => this.removeDrawing(sprite),
      isShowing: () => this.isShowing,
      isOnStage: () => this.onStage,
      changed: (event) => {
        this.contentChanged();
        if (event) this.event(event);
      },
    },
    true,
  );
  private _color = "#FFFFFF";
  private _flipX = false;
  private _flipY = false;
  private _fillMethod: FillMethod = "horizontal";
  private _fillAmount = 1;
  private fillShape: Graphics | undefined;

  get source(): PictureSource {
    return this.projector.source;
  }
  set source(source: PictureSource) {
    this.projector.source = source;
  }

  override get icon(): string {
    const { source } = this;
    return typeof source === "string" ? source : "";
  }
  override set icon(address: string) {
    // Table cells without a picture are null.
    this.source = address ?? "";
  }

  override get hasPixels(): boolean {
    return super.hasPixels && this.projector.hasPixels;
  }

  /** 0 until the source has been loaded. */
  get sourceWidth(): number {
    return this.contentSize().width;
  }

  get sourceHeight(): number {
    return this.contentSize().height;
  }

  /** Multiplies the picture's colours; white leaves them. */
  get color(): string {
    return this._color;
  }
  set color(color: string) {
    this.projector.surface.tint = this._color = color;
  }

  get flipX(): boolean {
    return this._flipX;
  }
  /**
   * Only the flag is kept here; `arranged` turns it into a negative length.
   */
  set flipX(on: boolean) {
    this._flipX = on;
    this.invalidate();
  }

  get flipY(): boolean {
    return this._flipY;
  }
  set flipY(on: boolean) {
    this._flipY = on;
    this.invalidate();
  }

  get fillMethod(): FillMethod {
    return this._fillMethod;
  }
  set fillMethod(method: FillMethod) {
    this._fillMethod = method;
    this.cut();
  }

  /** How much of it is seen, 0 to 1. */
  get fillAmount(): number {
    return this._fillAmount;
  }
  set fillAmount(amount: number) {
    this._fillAmount = clamp(amount, 0, 1);
    this.cut();
  }

  /**
   * The projector and the mask give back their drawings through this object, so they go before the
   * base class ends.
   */
  override dispose(): void {
    this.projector.dispose();
    this.dropFillShape();
    super.dispose();
  }

  /**
   * A looping source listens to the clock only on the stage, so the projector has to check again.
   */
  protected override stageChanged(): void {
    super.stageChanged();
    this.projector.follow();
  }

  protected contentSize(): Size {
    return this.projector.size;
  }

  /** Where the content lies within the object. */
  protected contentArea(): Box {
    return [0, 0, this._width, this._height];
  }

  /**
   * New content has made the projector forget its area, and nothing is shown until `arranged`
   * places it again. An undefined length in `placement` never equals a number, so such an image
   * takes the longer way.
   */
  protected contentChanged(): void {
    const { width, height } = this.placement;
    // With a size of its own no layout is touched: a cell that scrolls in only changes its icon.
    if (width === this._width && height === this._height) this.arranged();
    else this.invalidate();
  }

  protected override measure(given: number | undefined): Size {
    const { width, height } = this.contentSize();
    // Leaving here for a zero length also keeps the divisions below from a zero divisor.
    if (this.projector.isElastic || width === 0 || height === 0) return { width, height };
    const fixedHeight = this.placement.height;
    // A given width wins over a fixed height. A source of 200 by 100 with 50 given becomes 50 by
    // 25; with only a fixed height of 50 it becomes 100 by 50.
    const scale = given !== undefined ? given / width : (fixedHeight ?? height) / height;
    return { width: width * scale, height: height * scale };
  }

  protected override arranged(): void {
    const [x, y, width, height] = this.contentArea();
    const { _flipX: flipX, _flipY: flipY } = this;
    // Set before `place`, which picks the texture by this value. A scale of 0.5 with a zoom of 3
    // gives 1.5; anything below 1 counts as 1.
    this.projector.surface.detail = Math.max(1, Math.abs(this.scaleX) * (this.placement.zoom ?? 1));
    this.projector.place(
      flipX ? x + width : x,
      flipY ? y + height : y,
      flipX ? -width : width,
      flipY ? -height : height,
    );
    this.cut();
  }

  private cut(): void {
    const { _fillAmount: amount, _width: width, _height: height } = this;
    // A full picture needs no mask, and a setter called after disposal must not create a new one.
    if (amount === 1 || this.destroyed) return this.dropFillShape();
    const shape = (this.fillShape ??= this.addDrawing(new Graphics())).clear();
    this.container.mask = shape;
    if (this._fillMethod === "horizontal") {
      shape.rect(0, -OVERHANG, width * amount, height + 2 * OVERHANG);
    } else if (this._fillMethod === "vertical") {
      // Grows upwards: at a height of 100 and an amount of 0.25 it starts at 75 and is 25 high.
      shape.rect(-OVERHANG, height * (1 - amount), width + 2 * OVERHANG, height * amount);
    } else {
      const [x, y, top] = [width / 2, height / 2, -Math.PI / 2];
      // Starting from the centre makes the arc a wedge. Its radius exceeds half the diagonal, so
      // the corners are covered: 140 against 50 for 60 by 80.
      shape.moveTo(x, y).arc(x, y, width + height, top, top + 2 * Math.PI * amount);
    }
    shape.fill(0xffffff);
  }

  private dropFillShape(): void {
    if (!this.fillShape) return;
    // Taken before the removal, which destroys the shape and its hold on the context.
    const { context } = this.fillShape;
    this.container.mask = null;
    this.removeDrawing(this.fillShape);
    context.destroy(); // a drawing's end spares what others may share
    this.fillShape = undefined;
  }
}

export function image(source: PictureSource = "", options?: ImageOptions): Make<UIImage> {
  return maker(() => new UIImage(), { ...options, source });
}
