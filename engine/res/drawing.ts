import type { PuppetMotion, PuppetPiece } from "./puppet";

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
  /** It fills its box, and nothing shines through: over the whole screen it spares painting what lies behind. */
  isSolid?: boolean;
}

/** A picture given as SVG. Its size is known at once; its pixels are made when it is first shown. */
export interface Drawing extends Measured {
  /** The closed SVG text, its `viewBox` being `box`. Asked for only when pixels are needed. */
  svg(): string | Promise<string>;
  /** It has no sharp edge, as a glow or a night has none, and gets a quarter of the resolution. */
  soft?: boolean;
  /** It is painted after all else, and no window waits for it. */
  ornament?: boolean;
  /** The most pixels for one of its units. A dense screen shows a backdrop no better with more. */
  finest?: number;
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

/** Pictures that are moved about: a clip that costs its few pieces, however long it plays. */
export interface Movie {
  /** Its layout rectangle, around the 0, 0 of the pieces. They may leave it. */
  box: Box;
  pieces: readonly PuppetPiece[];
  motion: PuppetMotion;
  /** 1 unless told. */
  pace?: number;
}

/** What stands behind a picture's address. */
export type AnyPicture = Still | Frames | Movie;

/** Draws anew for each size at which it is shown. */
export type Drawer = (width: number, height: number) => Drawing;

/** What a picture can show. The empty address shows nothing. */
export type PictureSource = string | AnyPicture | Drawer;

/** The layout rectangle of a picture, in the coordinates of its box. */
export const layoutOf = ({ box, size }: Still): Box => (size ? [0, 0, size[0], size[1]] : box);

export const isOrnament = (picture: Still | undefined): boolean =>
  !!picture && "svg" in picture && !!picture.ornament;

/** The pictures that it is made of. */
export function stillsOf(picture: AnyPicture): Still[] {
  if ("key" in picture) return [picture];
  const parts = "frames" in picture ? picture.frames : picture.pieces;
  return parts.flatMap((part) => part.picture ?? []);
}

/** The size that a picture has by itself. */
export function sizeOfPicture(picture: AnyPicture): { width: number; height: number } {
  if ("motion" in picture) return { width: picture.box[2], height: picture.box[3] };
  const first = "frames" in picture ? picture.frames[0]?.picture : picture;
  const [, , width, height] = first ? layoutOf(first) : [0, 0, 0, 0];
  return { width, height };
}
