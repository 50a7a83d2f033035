/** The part of SVG that the art speaks, read without a DOM. Whatever lies outside it is refused. */

export interface SvgElement {
  name: ElementName;
  attributes: Record<string, string | undefined>;
  children: SvgElement[];
  /** The letters of a `text`. */
  words: string;
}

export interface SvgDocument {
  root: SvgElement;
  /**
   * Of elements that share an id, the first is kept here; the later ones are found in the tree
   * only.
   */
  byId: Map<string, SvgElement>;
}

/** What an element hands down to those within it, with the values that hold outside of all. */
export const DEFAULT_STYLE = {
  color: "#000",
  fill: "#000",
  "fill-opacity": "1",
  "fill-rule": "nonzero",
  stroke: "none",
  "stroke-opacity": "1",
  "stroke-width": "1",
  "stroke-linejoin": "miter",
  "stroke-linecap": "butt",
  "stroke-dasharray": "none",
  "stroke-dashoffset": "0",
  "paint-order": "normal",
  "font-family": "serif",
  "font-size": "16",
  "font-weight": "400",
  "text-anchor": "start",
  "letter-spacing": "0",
};

/**
 * A key added to DEFAULT_STYLE becomes legal on each element that is listed through `drawn`.
 */
const drawn = (...own: string[]) =>
  new Set([...own, "id", "transform", "opacity", "clip-path", ...Object.keys(DEFAULT_STYLE)]);

const VOCABULARY = {
  svg: drawn("xmlns", "viewBox", "preserveAspectRatio", "x", "y", "width", "height"),
  g: drawn(),
  use: drawn("href"),
  path: drawn("d"),
  rect: drawn("x", "y", "width", "height", "rx", "ry"),
  circle: drawn("cx", "cy", "r"),
  ellipse: drawn("cx", "cy", "rx", "ry"),
  text: drawn("x", "y"),
  defs: new Set<string>(),
  clipPath: new Set(["id"]),
  linearGradient: new Set(["id", "x1", "y1", "x2", "y2"]),
  radialGradient: new Set(["id"]),
  stop: new Set(["offset", "stop-color", "stop-opacity"]),
};

export type ElementName = keyof typeof VOCABULARY;

const ENTITIES: Record<string, string> = { amp: "&", lt: "<", gt: ">", quot: '"', apos: "'" };
/**
 * Being global, it searches from `lastIndex`, which `readTag` sets before each use.
 */
const NAME_END = /[\s/>]/g;

/** Reads a closed picture, or any one element. Throws on what the painter could not paint. */
export function parseSvg(text: string): SvgDocument {
  const byId = new Map<string, SvgElement>();
  // A parent for the top level: it lies at the bottom of `open`, and at the end the picture must
  // be its only child.
  const outside = blank("defs");
  const open = [outside];
  for (let at = text.indexOf("<"); at >= 0;) {
    const end = text.indexOf(">", at);
    if (end < 0) throw new Error("SVG: a tag does not end");
    const next = text.indexOf("<", end);
    if (text[at + 1] === "/") {
      // The length check catches a stray closing `defs`, which would match the name of `outside`.
      if (open.pop()!.name !== text.slice(at + 2, end) || open.length === 0)
        throw new Error(`SVG: ${text.slice(at, end + 1)} closes what is not open`);
    } else {
      const element = readTag(text, at + 1, end);
      const { id } = element.attributes;
      if (id && !byId.has(id)) byId.set(id, element);
      open[open.length - 1].children.push(element);
      if (text[end - 1] !== "/") {
        open.push(element);
        // Only the letters up to the next tag count. With no next tag, `next` is -1 and the slice
        // loses a letter, but the `text` is then still open and the check after the loop throws.
        if (element.name === "text") element.words = lettersOf(text.slice(end + 1, next));
      }
    }
    at = next;
  }
  if (open.length !== 1 || outside.children.length !== 1)
    throw new Error("SVG: not one closed element");
  return { root: outside.children[0], byId };
}

/** An attribute as a number. */
export function lengthOf({ name, attributes }: SvgElement, key: string, otherwise = 0): number {
  // A missing attribute gives `otherwise` and an empty one 0; a unit, as in `10px`, gives NaN and
  // throws.
  const length = Number(attributes[key] ?? otherwise);
  if (Number.isNaN(length)) throw new Error(`SVG: <${name} ${key}="${attributes[key]}">`);
  return length;
}

const blank = (name: ElementName): SvgElement => ({
  name,
  attributes: {},
  children: [],
  words: "",
});

/**
 * `hasOwn` keeps out names that every object inherits, such as `constructor`.
 */
const isKnown = (name: string): name is ElementName => Object.hasOwn(VOCABULARY, name);

function readTag(text: string, start: number, end: number): SvgElement {
  // With `g id="a"` starting at 1, the space at 2 is found, `lastIndex` becomes 3 and the name
  // ends at 2.
  NAME_END.lastIndex = start;
  NAME_END.test(text);
  let at = NAME_END.lastIndex - 1;
  const name = text.slice(start, at);
  if (!isKnown(name)) throw new Error(`SVG: the painter knows no <${name}>`);
  const element = blank(name);
  const known = VOCABULARY[name];
  // The last two characters before `end` may be a blank and a slash, which are no attribute.
  while (at < end - 2) {
    const equals = text.indexOf('="', at);
    if (equals < 0 || equals > end) throw new Error(`SVG: cannot read <${text.slice(start, end)}>`);
    const key = text.slice(at, equals).trimStart();
    if (!known.has(key)) throw new Error(`SVG: the painter knows no "${key}" on <${name}>`);
    at = text.indexOf('"', equals + 2) + 1 || end;
    element.attributes[key] = text.slice(equals + 2, at - 1);
  }
  return element;
}

/**
 * There is one pass, so `&amp;lt;` becomes `&lt;` and no further. An entity without an entry, such
 * as `&nbsp;`, stays as written.
 */
const lettersOf = (text: string): string =>
  text.trim().replace(/&(\w+);/g, (entity, name: string) => ENTITIES[name] ?? entity);
