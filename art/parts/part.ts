import type { Box } from "../svg";
import type { Quality, TextStyle } from "./theme";

/** Lengths at the four sides. */
export type Sides = [left: number, top: number, right: number, bottom: number];

export type State = "normal" | "pressed" | "selected" | "disabled" | "focus" | "done" | "new";

export interface Part {
  drawing: string;
  /** All that is drawn, shadow and outline too. The part itself lies at 0, 0 and is as large as asked. */
  box: Box;
  /** Where the text goes, or the sign, the item or other parts. */
  content: Box;
  text?: TextStyle;
  /** Where the text goes when something else fills the content. */
  label?: Box;
  /**
   * How much at each side of `box` stays as it is when the picture is stretched as a nine-slice. Where
   * opposite sides take all of it, that length is kept. A part without slices is drawn for its size.
   */
  slices?: Sides;
}

/** What a part is drawn for. */
export interface Wish {
  width: number;
  height: number;
  state: State;
  quality?: Quality;
  /** How many stars, dots or steps there are. */
  count: number;
  /** How many of them are lit; of a cool-down the part that is left, from 1 to 0. */
  value: number;
}

/** A part as it is designed: distances are measured from its own edges. */
export interface Drawn {
  drawing: string;
  /** How far shadow and outline reach beyond the edges. */
  over?: Sides;
  /** The distance of the content from the edges. */
  inset?: Sides;
  text?: TextStyle;
  label?: Box;
  /** Corners that never stretch. */
  corners?: Sides;
}

export interface Design {
  size: [width: number, height: number];
  /** Beside the normal one. Others look normal. */
  states?: State[];
  /** It has no sharp edge, and needs few pixels. */
  soft?: boolean;
  /** It may come last: no window waits for it. */
  ornament?: boolean;
  /** The most pixels for one of its units. */
  finest?: number;
  draw(wish: Wish): Drawn;
}

export const all = (length: number): Sides => [length, length, length, length];

/** Corners of a part that stretches only sideways. */
export const ends = (height: number, left: number, right = left): Sides => [
  left,
  height / 2,
  right,
  height / 2,
];

const none = all(0);

/** Measures a design from the upper left corner of its picture. */
export function measured(
  { drawing, over = none, inset = none, text, label, corners }: Drawn,
  { width, height }: Wish,
): Part {
  const [left, top, right, bottom] = over;
  const whole = [width + left + right, height + top + bottom];
  const slices = corners?.map((length, side) => length + over[side]!);
  return {
    drawing,
    box: [-left, -top, whole[0]!, whole[1]!],
    content: [inset[0], inset[1], width - inset[0] - inset[2], height - inset[1] - inset[3]],
    text,
    label,
    // Where opposite corners have no room, they share it: beyond, each would show parts of the other.
    slices: slices?.map((length, side) => {
      const both = length + slices[(side + 2) % 4]!;
      return length * Math.min(1, whole[side % 2]! / both);
    }) as Sides | undefined,
  };
}
