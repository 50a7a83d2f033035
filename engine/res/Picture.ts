import { DisplayNode } from "../display/DisplayNode";
import type { PictureSource } from "./drawing";
import { Projector } from "./Projector";

/** A picture in a world or a text. It is as large as its source unless it is given a size. */
export class Picture extends DisplayNode {
  protected readonly projector = new Projector(
    {
      add: (sprite) => this.addDrawing(sprite),
      remove: (sprite) => this.removeDrawing(sprite),
      isShowing: () => this.isShowing,
      isOnStage: () => this.onStage,
      changed: (event) => {
        this.fit();
        if (event) this.event(event);
      },
    },
    false,
  );
  private givenWidth: number | undefined;
  private givenHeight: number | undefined;
  private _anchorX = 0;
  private _anchorY = 0;

  constructor(source: PictureSource = "") {
    super();
    this.source = source;
  }

  get source(): PictureSource {
    return this.projector.source;
  }
  set source(source: PictureSource) {
    this.projector.source = source;
  }

  override get hasPixels(): boolean {
    return super.hasPixels && this.projector.hasPixels;
  }

  /** 0 until the source has been loaded. */
  get sourceWidth(): number {
    return this.projector.size.width;
  }

  get sourceHeight(): number {
    return this.projector.size.height;
  }

  override get width(): number {
    return this._width;
  }
  override set width(width: number) {
    this.givenWidth = width;
    this.fit();
  }

  override get height(): number {
    return this._height;
  }
  override set height(height: number) {
    this.givenHeight = height;
    this.fit();
  }

  /** The pivot as a fraction of the size, whatever that turns out to be. */
  get anchorX(): number {
    return this._anchorX;
  }
  set anchorX(anchor: number) {
    this._anchorX = anchor;
    this.pivotX = anchor * this._width;
  }

  get anchorY(): number {
    return this._anchorY;
  }
  set anchorY(anchor: number) {
    this._anchorY = anchor;
    this.pivotY = anchor * this._height;
  }

  /** Multiplies the picture's colours; white leaves them. */
  set color(color: string) {
    this.projector.surface.tint = color;
  }

  /** For one that is scaled for good: the scale at which it is to be sharp. */
  set detail(scale: number) {
    this.projector.surface.detail = scale;
    this.fit();
  }

  override setSize(width: number, height: number): this {
    this.givenWidth = width;
    this.givenHeight = height;
    this.fit();
    return this;
  }

  override dispose(): void {
    this.projector.dispose();
    super.dispose();
  }

  protected override stageChanged(): void {
    super.stageChanged();
    this.projector.follow();
  }

  private fit(): void {
    const { size } = this.projector;
    const width = this.givenWidth ?? size.width;
    const height = this.givenHeight ?? size.height;
    if (this._anchorX) this.pivotX = this._anchorX * width;
    if (this._anchorY) this.pivotY = this._anchorY * height;
    this.projector.place(0, 0, width, height);
    super.setSize(width, height);
  }
}
