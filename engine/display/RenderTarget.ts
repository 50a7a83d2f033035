import { RenderTexture } from "pixi.js";

const BYTES_PER_PIXEL = 4;
/** A screen that is turned and turned back finds its targets again. */
const SPARE_TARGETS = 2;

const spare: RenderTarget[] = [];

/** A texture in 32-bit RGBA that nodes are drawn into. It takes memory once it has been drawn. */
export class RenderTarget {
  readonly texture: RenderTexture;

  /** From the pool, or new. `resolution` is its pixels for one design pixel. */
  static take(width: number, height: number, resolution = 1): RenderTarget {
    const at = spare.findIndex(
      (one) => one.width === width && one.height === height && one.resolution === resolution,
    );
    return at < 0 ? new RenderTarget(width, height, resolution) : spare.splice(at, 1)[0];
  }

  private constructor(
    readonly width: number,
    readonly height: number,
    readonly resolution: number,
  ) {
    this.texture = RenderTexture.create({ width, height, resolution });
  }

  get bytes(): number {
    return this.texture.source.pixelWidth * this.texture.source.pixelHeight * BYTES_PER_PIXEL;
  }

  /** Back to the pool; nothing may show it any more. */
  release(): void {
    spare.push(this);
    if (spare.length > SPARE_TARGETS) spare.shift()?.texture.destroy(true);
  }
}
