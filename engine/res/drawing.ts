export type Box = readonly [x: number, y: number, width: number, height: number];
export type Sides = readonly [left: number, top: number, right: number, bottom: number];

interface Measured {
  /** The same key is the same picture, and one texture for all who show it. */
  key: string;
  /** What the picture covers, in design pixels. */
  box: Box;
  /**
   * The layout rectangle, which lies at 0, 0; shadows and outlines of `box` may overhang it.
   * Without it the whole box is the layout rectangle.
   */
  size?: readonly [width: number, height: number];
  /** Makes a nine-slice: how much at each side of `box` is never stretched. */
  slices?: Sides;
}

/** A picture given as SVG. Its size is known at once; its pixels are made when it is first shown. */
export interface Drawing extends Measured {
  /** The closed SVG text, its `viewBox` being `box`. Asked for only when pixels are needed. */
  svg(): string;
}

/** A picture that came as a file, or one frame of it. */
export interface Bitmap extends Measured {
  image: CanvasImageSource;
  /** The pixels of `image` that it shows. */
  crop: Box;
}

export type Still = Drawing | Bitmap;

/** Pictures that follow one another. */
export interface Frames {
  frames: readonly { picture: Still; extraMs?: number }[];
  /** How long a frame stands, before its `extraMs`; a 24th of a second unless told. */
  intervalMs?: number;
}

/** Draws anew for each size at which it is shown. */
export type Drawer = (width: number, height: number) => Drawing;

/** What a picture can show. The empty address shows nothing. */
export type PictureSource = string | Still | Frames | Drawer;

/** The layout rectangle of a picture, in the coordinates of its box. */
export const layoutOf = ({ box, size }: Still): Box => (size ? [0, 0, size[0], size[1]] : box);

/** The size that a picture has by itself. */
export function sizeOfPicture(picture: Still | Frames): { width: number; height: number } {
  const first = "frames" in picture ? picture.frames[0]?.picture : picture;
  const [, , width, height] = first ? layoutOf(first) : [0, 0, 0, 0];
  return { width, height };
}
