/** What the tags around a piece of text say about it; the rest is the text object's own style. */
export interface Marks {
  color?: string;
  size?: number;
  bold?: boolean;
  underline?: boolean;
  href?: string;
}

export type Offsets = readonly [top: number, right: number, bottom: number, left: number];

export interface InlinePicture {
  src: string;
  isAnimated: boolean;
  /** As high and wide as the text where the tag gives no size. */
  width?: number;
  height?: number;
  /** Room around the picture; negative where its own edge is empty. */
  offsets: Offsets;
}

/** A piece of text, in which "\n" ends a line, or a picture. */
export interface Run {
  content: string | InlinePicture;
  marks: Marks;
}

type Attributes = Record<string, string | undefined>;

/** No tag may make a letter or a picture larger than this: a line of chat must not cover the screen. */
const LARGEST = 1080;
/** Of more open tags than this the oldest holds to the end: each tag costs a pass over the open ones. */
const DEEPEST = 32;
const NO_OFFSETS: Offsets = [0, 0, 0, 0];

const TAG =
  /\[(\/?)([a-z]+)(?:=([^[\]]*))?\]|<(\/?)([a-z]+)((?:\s+[a-z-]+\s*=\s*(?:'[^']*'|"[^"]*"))*)\s*\/?>/gi;
const ATTRIBUTE = /([a-z-]+)\s*=\s*(?:'([^']*)'|"([^"]*)")/gi;
const COLOR = /^#(?:[0-9a-f]{3}|[0-9a-f]{6}|[0-9a-f]{8})$/i;

const ENTITIES = new Map([
  ["nbsp", "\u00a0"],
  ["lt", "<"],
  ["gt", ">"],
  ["amp", "&"],
  ["quot", '"'],
  ["apos", "'"],
]);

/** Makes a text of other players safe inside markup: it shows letter for letter. */
export const escapeMarkup = (text: string): string =>
  text.replace(/[&<>[\]{}'"]/g, (letter) => `&#${letter.charCodeAt(0)};`);

/** The tag of an inline picture; an address that ends in ".json" is played. */
export function pictureMarkup(
  src: string,
  width: number,
  height: number,
  offsets?: readonly number[],
): string {
  const margin = offsets ? `margin:${offsets.map((length) => `${length}px`).join(" ")};` : "";
  const tag = src.endsWith(".json") ? "chatimg srcc" : "img src";
  return `<${tag}='${escapeMarkup(src)}' style='width:${width}px;height:${height}px;${margin}'/>`;
}

/** The words of a marked-up text, without its tags and pictures. */
export const stripMarkup = (markup: string): string => wordsOf(parseMarkup(markup));

export const wordsOf = (runs: readonly Run[]): string =>
  runs.map(({ content }) => (typeof content === "string" ? content : "")).join("");

/**
 * Reads both dialects, `[color=…]` and `<span …>`, also mixed. Whatever is unknown or broken shows as
 * it was typed; a tag that is never closed ends with the text.
 */
export function parseMarkup(markup: string): Run[] {
  const runs: Run[] = [];
  const open: { name: string; marks: Marks }[] = [];
  const lasting: Marks = {};
  let marks: Marks = {};
  let endsParagraph = false;

  const add = (content: Run["content"]): void => {
    // Line feeds between paragraphs only lay out the source.
    if (content === "" || (endsParagraph && typeof content === "string" && /^\n\s*$/.test(content)))
      return;
    const last = runs.at(-1);
    if (endsParagraph && last) runs.push({ content: "\n", marks: {} });
    endsParagraph = false;
    runs.push({ content, marks });
  };
  const restyle = (): void => {
    if (open.length > DEEPEST) Object.assign(lasting, open.shift()?.marks);
    marks = Object.assign({ ...lasting }, ...open.map((tag) => tag.marks));
  };
  const close = (name: string): boolean => {
    const at = open.findLastIndex((tag) => tag.name === name);
    if (at < 0) return false;
    open.splice(at, 1);
    return true;
  };
  const begin = (name: string, attributes: Attributes): boolean => {
    const content = name === "<br" ? "\n" : pictureOf(name, attributes);
    const given = marksOf(name, attributes);
    if (content) add(content);
    else if (given) open.push({ name, marks: given });
    return Boolean(content ?? given);
  };

  let end = 0;
  for (const match of markup.matchAll(TAG)) {
    const [typed, squareSlash, square, value, angleSlash, angle, attributes] = match;
    add(decode(markup.slice(end, match.index)));
    end = match.index + typed.length;
    const name = (square ? `[${square}` : `<${angle}`).toLowerCase();
    const isKnown =
      squareSlash || angleSlash
        ? close(name)
        : begin(name, square ? { value } : attributesOf(attributes));
    if (!isKnown) add(typed);
    else if (name === "<p" || name === "<div") endsParagraph = true;
    restyle();
  }
  add(decode(markup.slice(end)));
  return runs;
}

/** The run with letters, a picture and the room around it no larger than `largest`. */
export function withinSize(run: Run, largest: number): Run {
  const { content, marks } = run;
  if (largest >= LARGEST) return run;
  const fitted = (marks.size ?? 0) > largest ? { ...marks, size: largest } : marks;
  if (typeof content === "string") return { content, marks: fitted };
  const zoom = largest / Math.max(largest, content.height ?? 0, ...content.offsets);
  const [top, right, bottom, left] = content.offsets.map((length) => length * zoom);
  const [width, height] = [content.width, content.height].map((side) => side && side * zoom);
  return {
    content: { ...content, width, height, offsets: [top, right, bottom, left] },
    marks: fitted,
  };
}

function decode(text: string): string {
  return text
    .replace(/\r\n?/g, "\n")
    .replace(/&(?:#(\d{1,5})|([a-z]+));/g, (typed, code?: string, name = "") =>
      code ? String.fromCodePoint(Number(code)) : (ENTITIES.get(name) ?? typed),
    );
}

/** A tag's attributes, with the entries of its `style` among them. */
function attributesOf(text: string): Attributes {
  const attributes: Attributes = {};
  for (const [, name, single, double] of text.matchAll(ATTRIBUTE))
    attributes[name.toLowerCase()] = decode(single ?? double);
  for (const entry of attributes.style?.split(";") ?? []) {
    const [name, value] = entry.split(":");
    if (value) attributes[name.trim().toLowerCase()] = value.trim();
  }
  return attributes;
}

function lengthOf(text = ""): number | undefined {
  const length = Number.parseFloat(text);
  return length > 0 ? Math.min(length, LARGEST) : undefined;
}

/** The tags that enclose text; nothing for any other. */
function marksOf(name: string, attributes: Attributes): Marks | undefined {
  const { value = "", href } = attributes;
  switch (name) {
    case "[color":
      return COLOR.test(value) ? { color: value } : undefined;
    case "[size":
      return lengthOf(value) ? { size: lengthOf(value) } : undefined;
    case "[b":
    case "<b":
    case "<strong":
      return { bold: true };
    case "[u":
    case "<u":
      return { underline: true };
    case "<a":
      return href === undefined ? undefined : { ...styleOf(attributes), href, underline: true };
    case "<span":
    case "<font":
    case "<p":
    case "<div":
      return styleOf(attributes);
    default:
      return undefined;
  }
}

function styleOf(attributes: Attributes): Marks {
  const marks: Marks = {};
  const size = lengthOf(attributes["font-size"]);
  if (attributes.color && COLOR.test(attributes.color)) marks.color = attributes.color;
  if (size) marks.size = size;
  if (attributes["font-weight"] === "bold") marks.bold = true;
  return marks;
}

function pictureOf(name: string, attributes: Attributes): InlinePicture | undefined {
  const isAnimated = name === "<chatimg";
  const src = isAnimated ? attributes.srcc : name === "<img" ? attributes.src : undefined;
  if (!src || !/^(?:dynamic\/|ui:\/\/)/.test(src) || /\.\.|\\|%2e/i.test(src)) return undefined;
  const sides = attributes.margin?.split(/\s+/).map(Number.parseFloat) ?? [];
  const isValid = sides.length === 4 && sides.every((side) => Math.abs(side) <= LARGEST);
  return {
    src,
    isAnimated,
    width: lengthOf(attributes.width),
    height: lengthOf(attributes.height),
    offsets: isValid ? [sides[0], sides[1], sides[2], sides[3]] : NO_OFFSETS,
  };
}
