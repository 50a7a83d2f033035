import {
  type Drawing,
  type LoaderOptions,
  type Make,
  maker,
  UIImage,
  UILoader,
} from "../../../../engine";

/** The design's width. */
const WIDTH = 1080;

/** Falls from the picture's edge to the screen's, so that nobody takes what is mirrored for a thing. */
const shade = (side: -1 | 1): Drawing => ({
  key: `steadyShade${side}`,
  box: [0, 0, 180, 180],
  soft: true,
  svg: () =>
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 180 180"><linearGradient id="a" x1="${side < 0 ? 1 : 0}" x2="${side < 0 ? 0 : 1}"><stop stop-color="#06111A" stop-opacity="0"/><stop offset=".4" stop-color="#06111A" stop-opacity=".7"/><stop offset="1" stop-color="#06111A" stop-opacity=".96"/></linearGradient><path fill="url(#a)" d="M0 0h180v180H0z"/></svg>`,
});

/** Covers a screen, but does not grow with its width: beyond the design's it goes on mirrored. */
class SteadyPicture extends UILoader {
  private sides: { mirrored: UIImage; shade: UIImage }[] = [];

  protected override contentArea() {
    const { width, height } = this.contentSize();
    if (this._width <= WIDTH || width === 0 || height === 0) return super.contentArea();
    const scale = Math.max(WIDTH / width, this._height / height);
    const [wide, high] = [width * scale, height * scale];
    return [(this._width - wide) / 2, (this._height - high) / 2, wide, high] as const;
  }

  protected override arranged(): void {
    super.arranged();
    const [x, y, width, height] = this.contentArea();
    const isNarrow = x > 0 && this.contentSize().width > 0;
    if (isNarrow && this.sides.length === 0) {
      this.sides = ([-1, 1] as const).map((side) => {
        const [mirrored, veil] = [new UIImage(), new UIImage()];
        mirrored.flipX = true;
        veil.source = shade(side);
        // What drifts over the picture lies between the two.
        return { mirrored: this.addChildAt(mirrored, 0), shade: this.addChild(veil) };
      });
    }
    for (const [index, { mirrored, shade: veil }] of this.sides.entries()) {
      mirrored.visible = veil.visible = isNarrow;
      if (!isNarrow) continue;
      mirrored.source = this.source;
      mirrored.setXY(index === 0 ? x - width : x + width, y).setSize(width, height);
      veil.setXY(index === 0 ? 0 : x + width, 0).setSize(x, this._height);
    }
    if (isNarrow) this.clipped = true;
  }
}

/**
 * The picture of a place where things stand on what is drawn: they stay there on a broad screen
 * when they are laid out from the middle.
 */
export const steadyPicture = (url = "", options?: LoaderOptions): Make<UILoader> =>
  maker(() => new SteadyPicture(), { inset: 0, fill: "cover", ...options, source: url });
