/** Puts parts, words and pictures on a page, as a game puts them on its stage. */
import { type Box, element, svg, vertical } from "../svg";
import { item, sign, type SignKey } from "../things";
import { part, type PartName, type Quality, type TextStyle, texture, type Wish } from ".";

/**
 * Sets no `position`: left and top count only if the page's own style positions the div.
 */
export const place = ([x, y, width, height]: Box, content: string, style = ""): string =>
  `<div style="left:${x}px;top:${y}px;width:${width}px;height:${height}px;${style}">${content}</div>`;

const moved = ([left, top, width, height]: Box, x: number, y: number): Box => [
  left + x,
  top + y,
  width,
  height,
];

/**
 * `encodeURIComponent` leaves the apostrophe alone, which would end the quoted address too early.
 */
const address = (picture: string): string =>
  `url('data:image/svg+xml,${encodeURIComponent(picture).replaceAll("'", "%27")}')`;

/** The texture of a part, stretched as a nine-slice. */
function stretched(name: PartName, wish: Partial<Wish>): string {
  const { drawing, box, slices } = texture(name, wish);
  if (!drawing) return "";
  const picture = address(svg(drawing, box));
  // Without slices the whole picture is scaled to the box.
  if (!slices) return `background:${picture} 0 0/100% 100%`;
  const [left, top, right, bottom] = slices;
  // Slices come as left, top, right, bottom, but CSS wants top, right, bottom, left. The slice
  // itself is written without a unit, the width in px; `fill` keeps the middle.
  const widths = `${top}px ${right}px ${bottom}px ${left}px`;
  return `border-image:${picture} ${widths.replaceAll("px", "")} fill/${widths}`;
}

/**
 * A `word` shows only on a part that has a text style.
 */
export interface Shown extends Partial<Wish> {
  word?: string;
  sign?: SignKey;
}

/** A part with its upper left corner at x, y, and what stands on it. */
export function show(
  name: PartName,
  x: number,
  y: number,
  { word, sign: key, ...wish }: Shown = {},
): string {
  const { box, content, label = content, text } = part(name, wish);
  // A gradient is no single colour, so the sign is then given none.
  const colour = typeof text?.fill === "string" ? text.fill : undefined;
  return (
    place(moved(box, x, y), "", stretched(name, wish)) +
    (key ? place(moved(content, x, y), sign(key, colour)) : "") +
    (word && text ? write([word], moved(label, x, y), text) : "")
  );
}

type Run = string | [text: string, colour: string];

/** Words in a box, as their style says. */
export function write(runs: Run[], box: Box, style: TextStyle): string {
  const [, , width, height] = box;
  const { size, weight, fill, stroke, align, spacing } = style;
  const text = runs.map((run) =>
    typeof run === "string" ? run : element("tspan", { fill: run[1] }, run[0]),
  );
  // `y` is the baseline, set below the middle by about half the height of a capital: a box 96 high
  // and a size of 38 give 48 + 13.87. `paint-order` puts the stroke under the fill, so a thick one
  // does not eat into the letters.
  const look = {
    x: { left: 0, middle: width / 2, right: width }[align ?? "middle"],
    y: height / 2 + size * 0.365,
    "text-anchor": { left: "start", middle: "middle", right: "end" }[align ?? "middle"],
    "font-size": size,
    "font-weight": weight,
    "letter-spacing": spacing,
    "xml:space": "preserve",
    fill: typeof fill === "string" ? fill : vertical(...fill),
    stroke: stroke?.colour,
    "stroke-width": stroke?.width,
    "stroke-linejoin": "round",
    "paint-order": "stroke",
  };
  return place(box, svg(element("text", look, text.join("")), [0, 0, width, height]));
}

/** An item in its cell, under a cover once it is claimed. */
export function goods(
  name: string,
  quality: Quality,
  count: string,
  [x, y, side]: [number, number, number],
  isClaimed = false,
): string {
  const wish = { width: side, height: side, quality };
  // Asked for its boxes and text style alone, with the same wish as `show` gets below, so that
  // item and count fit the drawn cell.
  const { content, label, text } = part("cell", wish);
  return (
    show("cell", x, y, wish) +
    place(moved(content, x, y), item(name)) +
    write([count], moved(label!, x, y), text!) +
    (isClaimed ? show("cellCover", x, y, { ...wish, state: "done" }) : "")
  );
}
