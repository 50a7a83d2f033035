import {
  type Drawing,
  type LoaderOptions,
  type Make,
  maker,
  UIImage,
  UILoader,
  uiRoot,
} from "../../../../engine";

/** The design's. */
const WIDTH = 1080;
const HEIGHT = 2160;
/** By which the picture of a place goes on above and below its own size. */
const OVERHANG = 120;

/** Left, right, above and below, each as its way from the picture. */
const SIDES = [
  [-1, 0],
  [1, 0],
  [0, -1],
  [0, 1],
] as const;
type Side = (typeof SIDES)[number];

/**
 * Falls from the picture's edge to the screen's, so that nobody takes what is mirrored for a thing.
 * Below, it begins within the picture: its ground goes on down to the deck.
 */
const shade = ([right, down]: Side): Drawing => ({
  key: `steadyShade${right},${down}`,
  box: [0, 0, 180, 180],
  soft: true,
  svg: () =>
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 180 180"><linearGradient id="a" x1="${+(right < 0)}" x2="${+(right > 0)}" y1="${+(down < 0)}" y2="${+(down > 0)}"><stop stop-color="#06111A" stop-opacity="0"/><stop offset="${down > 0 ? 0.5 : 0.4}" stop-color="#06111A" stop-opacity="${down > 0 ? 0.96 : 0.7}"/><stop offset="1" stop-color="#06111A" stop-opacity=".96"/></linearGradient><path fill="url(#a)" d="M0 0h180v180H0z"/></svg>`,
});

export interface SteadyOptions extends LoaderOptions {
  /** What stands on it is laid out from the root's top, not from the middle. */
  fromTop?: boolean;
}

/** Covers a screen, but does not grow with it: beyond the design's size it goes on mirrored. */
class SteadyPicture extends UILoader {
  fromTop = false;
  private edges: { mirrored: UIImage; veil: UIImage }[] = [];

  protected override contentArea() {
    const { width, height } = this.contentSize();
    const isBroad = this._width > WIDTH;
    const isTall = !isBroad && this._height > HEIGHT;
    if (!(isBroad || isTall) || width === 0 || height === 0) return super.contentArea();
    const scale = Math.max(WIDTH / width, (isTall ? HEIGHT : this._height) / height);
    const [wide, high] = [width * scale, height * scale];
    const y = isTall && this.fromTop ? uiRoot.y + (HEIGHT - high) / 2 : (this._height - high) / 2;
    return [(this._width - wide) / 2, y, wide, high] as const;
  }

  protected override arranged(): void {
    super.arranged();
    const [x, top, width, inner] = this.contentArea();
    const { content } = this;
    // A place is drawn on above and below its layout rectangle.
    const beyond =
      content && "size" in content && content.size
        ? (-content.box[1] * inner) / content.size[1]
        : 0;
    const y = top - beyond;
    const height = inner + 2 * beyond;
    const gaps = [x, this._width - x - width, y, this._height - y - height];
    for (const [index, side] of SIDES.entries()) {
      const gap = gaps[index];
      const isBare = gap > (side[1] === 0 ? 0.5 : OVERHANG);
      if (!isBare && !this.edges[index]) continue;
      const { mirrored, veil } = (this.edges[index] ??= this.addEdge(side));
      mirrored.visible = veil.visible = isBare;
      if (!isBare) continue;
      const [right, down] = side;
      mirrored.source = this.source;
      mirrored.setXY(x + right * width, top + down * height).setSize(width, inner);
      veil
        .setXY(right > 0 ? x + width : 0, down > 0 ? y + height - gap : 0)
        .setSize(right ? gap : this._width, down ? (down > 0 ? 2 * gap : gap) : this._height);
      this.clipped = true;
    }
  }

  /** What drifts over the picture lies between the two. */
  private addEdge(side: Side) {
    const [mirrored, veil] = [new UIImage(), new UIImage()];
    mirrored.flipX = side[0] !== 0;
    mirrored.flipY = side[1] !== 0;
    veil.source = shade(side);
    return { mirrored: this.addChildAt(mirrored, 0), veil: this.addChild(veil) };
  }
}

/**
 * The picture of a place where things stand on what is drawn: they stay there on a broad or
 * tall screen when they are laid out from the middle, or from the top with `fromTop`.
 */
export const steadyPicture = (url = "", options?: SteadyOptions): Make<UILoader> =>
  maker(() => new SteadyPicture(), { inset: 0, fill: "cover", ...options, source: url });
