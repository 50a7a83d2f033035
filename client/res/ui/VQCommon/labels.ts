import { type PartName, sizeOf } from "../../../../art/parts";
import { type Common, stack } from "../../../../engine";
import { part, traitsOf, widget } from "./parts";
import { chosenName, styled } from "./texts";

export type ChipColour = "red" | "gold" | "azure" | "jade" | "dark";

export interface LabelOptions extends Common {
  quality?: number;
  fontSize?: number;
  markup?: boolean;
  /** In so many lines as they need, and as high. */
  wrap?: boolean;
}

/** Words stay at least this far from the ends of their ground. */
const END = 14;

/** Words on a part, which is as wide as they need unless it is given a width. Its `text` is theirs. */
export function labelled(
  name: PartName,
  title = "",
  { quality, fontSize, markup, wrap, ...place }: LabelOptions = {},
) {
  const { height = sizeOf(name)[1] } = place;
  const { content, style } = traitsOf(name, { height });
  const end = Math.max(END, content[0]);
  return widget(
    "Label",
    stack(
      {
        minWidth: Math.max(height, 2 * end),
        padding: [0, end],
        ...place,
        ...(wrap ? { minHeight: height } : { height }),
      },
      {
        m_bg: part(name, { inset: 0, quality }),
        m_title: styled(style)(title, { fillX: true, fontSize, markup, ...(wrap && chosenName) }),
      },
    ),
  );
}

/** A word on a small coloured ground; without a colour, in that of `m_bg.quality`. */
export const chip = (title = "", colour?: ChipColour, options?: LabelOptions) =>
  labelled(colour ? `${colour}Chip` : "chip", title, options);

/** The title of a window. */
export const ribbon = (title = "", options?: LabelOptions) =>
  labelled("ribbon", title, { minWidth: 420, maxWidth: 740, ...options });

/** The name of a place or a pet. */
export const plaque = (title = "", options?: LabelOptions) =>
  labelled("plaque", title, { minWidth: 360, height: 104, ...options });

/** A dark pill over the scene. */
export const strip = (title = "", options?: LabelOptions) => labelled("strip", title, options);

/** A message that passes. */
export const toast = (title = "", options?: LabelOptions) =>
  labelled("toast", title, { minWidth: 640, maxWidth: 1080, markup: true, ...options });

/** Across the whole screen. */
export const banner = (
  title: string,
  kind: "reward" | "win" | "lose" = "reward",
  options?: LabelOptions,
) => labelled(`${kind}Banner`, title, { fillX: true, ...options });
