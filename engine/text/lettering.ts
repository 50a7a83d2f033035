import { Rectangle, Texture } from "pixi.js";
import { atlas, BYTES_PER_PIXEL, type Slot } from "../res/atlas";
import { BORDER } from "../res/strips";
import { newPen, type Pen } from "../res/svg/pen";
import { cssFont } from "./fonts";

/** Letters of one look; `y` is their baseline. */
export interface Word {
  text: string;
  x: number;
  y: number;
  width: number;
  size: number;
  bold: boolean;
  underline: boolean;
  /** One colour, or several from top to bottom. */
  fill: string | readonly string[];
}

/** All that decides the pixels of a text. */
export interface Lettering {
  words: Word[];
  font: string;
  spacing: number;
  strokeColor: string;
  strokeWidth: number;
}

/** A lettering as pixels on a page of the atlas, shared by all texts that look the same. */
export interface Sheet {
  key: string;
  lettering: Lettering;
  slot: Slot;
  /** Another one when the slot has moved. */
  texture: Texture;
  /** Where the texture lies and how much a pixel of it covers, in the lettering's units. */
  x: number;
  y: number;
  scale: number;
  users: number;
}

/** How far letters reach above and below their baseline, in font sizes. */
const ASCENT = 1.05;
const DESCENT = 0.32;
/** Every phone takes a texture of 4096; rounding adds a pixel at each end. */
const LARGEST_SIDE = 4094 - 2 * BORDER;

/** So much of the atlas is left to texts that nobody shows: most of them come back soon. */
const MOST_RESTING_BYTES = 2 * 1024 * 1024;

/**
 * Wider than a phone's screen: nearly every text has room on it. After each text the browser copies the
 * canvas, and more than 900 kB would come fresh from the system each time.
 */
const CANVAS = { width: 1280, height: 176 };

const sheets = new Map<string, Sheet>();
/** Those without a user, the longest unused first. */
const resting = new Set<Sheet>();
let restingBytes = 0;
/** All texts are written on one canvas: a new one, or another size, costs more than the writing. */
let pen: Pen | undefined;

/** What the texts that somebody shows take up on the atlas. */
export const textSlots = (): Slot[] =>
  [...sheets.values()].flatMap(({ users, slot }) => (users > 0 ? slot : []));

export const textMemoryBytes = (): number =>
  Array.from(sheets.values(), bytesOf).reduce((sum, bytes) => sum + bytes, 0);

/** `density` is device pixels for each unit. Whoever takes a sheet gives it back. */
export function takeSheet(lettering: Lettering, density: number): Sheet {
  const key = JSON.stringify([lettering, density]);
  const sheet = sheets.get(key) ?? make(key, lettering, density);
  sheets.set(key, sheet);
  if (resting.delete(sheet)) restingBytes -= bytesOf(sheet);
  sheet.users++;
  return sheet;
}

export function giveSheetBack(sheet: Sheet): void {
  if (--sheet.users > 0) return;
  resting.add(sheet);
  restingBytes += bytesOf(sheet);
  for (const oldest of resting) {
    if (restingBytes <= MOST_RESTING_BYTES) return;
    resting.delete(oldest);
    restingBytes -= bytesOf(oldest);
    sheets.delete(oldest.key);
    oldest.texture.destroy();
    atlas.free(oldest.slot);
  }
}

const bytesOf = ({ slot }: Sheet): number => slot.width * slot.height * BYTES_PER_PIXEL;

/** After the graphics card has lost its memory. */
export function restoreSheets(): void {
  sheets.forEach(paint);
}

function make(key: string, lettering: Lettering, density: number): Sheet {
  const { words, strokeWidth } = lettering;
  let [left, top, right, bottom] = [Infinity, Infinity, -Infinity, -Infinity];
  for (const { x, y, width, size } of words) {
    const over = strokeWidth / 2 + size * 0.08;
    left = Math.min(left, x - over);
    right = Math.max(right, x + width + over);
    top = Math.min(top, y - size * ASCENT - strokeWidth / 2);
    bottom = Math.max(bottom, y + size * DESCENT + strokeWidth / 2);
  }
  const zoom = Math.min(density, LARGEST_SIDE / Math.max(right - left, bottom - top));
  const [x, y] = [Math.floor(left * zoom), Math.floor(top * zoom)];
  // A text that is shrunk into a box without a size has no place, and so no length.
  const wide = Math.max(1, Math.ceil(right * zoom) - x || 1);
  const high = Math.max(1, Math.ceil(bottom * zoom) - y || 1);
  const slot = atlas.take(wide + 2 * BORDER, high + 2 * BORDER);
  const place = { x: x / zoom, y: y / zoom, scale: 1 / zoom };
  const sheet = { key, lettering, slot, texture: textureOf(slot), ...place, users: 0 };
  slot.moved = () => {
    sheet.texture.destroy();
    sheet.texture = textureOf(slot);
  };
  paint(sheet);
  return sheet;
}

function textureOf({ page, x, y, width, height }: Slot): Texture {
  const frame = new Rectangle(x + BORDER, y + BORDER, width - 2 * BORDER, height - 2 * BORDER);
  return new Texture({ source: page, frame });
}

/** The border stays empty, so that no neighbour on the page bleeds into a text that moves. */
function paint({ lettering, slot, x, y, scale }: Sheet): void {
  const { width, height } = slot;
  const part = atlas.takesParts ? { width, height } : undefined;
  pen ??= newPen(1, 1);
  empty(
    pen,
    part ? Math.max(width, CANVAS.width) : width,
    part ? Math.max(height, CANVAS.height) : height,
  );
  const zoom = 1 / scale;
  pen.setTransform(zoom, 0, 0, zoom, BORDER - x * zoom, BORDER - y * zoom);
  write(pen, lettering, zoom);
  atlas.upload(slot, { y: 0, pixels: pen.canvas, part });
}

function empty(pen: Pen, width: number, height: number): void {
  const { canvas } = pen;
  if (canvas.width !== width || canvas.height !== height) {
    Object.assign(canvas, { width, height });
    return;
  }
  pen.setTransform(1, 0, 0, 1, 0, 0);
  pen.clearRect(0, 0, width, height);
}

function write(pen: Pen, lettering: Lettering, zoom: number): void {
  const { words, font, spacing, strokeColor, strokeWidth } = lettering;
  const trace = (word: Word, method: "fillText" | "strokeText"): void => {
    pen.font = cssFont(font, word.size, word.bold);
    const y = Math.round(word.y * zoom) / zoom; // a baseline between two pixels blurs the bars
    let { x } = word;
    for (const letters of spacing ? word.text : [word.text]) {
      pen[method](letters, x, y);
      if (spacing) x += pen.measureText(letters).width + spacing;
    }
  };
  // All outlines first: none may cut into the letter before it.
  if (strokeWidth > 0) {
    pen.lineJoin = "round";
    pen.lineWidth = strokeWidth;
    pen.strokeStyle = strokeColor;
    for (const word of words) trace(word, "strokeText");
  }
  for (const word of words) {
    pen.fillStyle = paintOf(pen, word);
    trace(word, "fillText");
    if (word.underline)
      pen.fillRect(word.x, word.y + word.size * 0.18, word.width - spacing, word.size / 16);
  }
}

function paintOf(pen: Pen, { fill, y, size }: Word): string | CanvasGradient {
  if (typeof fill === "string") return fill;
  const gradient = pen.createLinearGradient(0, y - size, 0, y + size * 0.2);
  fill.forEach((colour, i) => gradient.addColorStop(i / Math.max(1, fill.length - 1), colour));
  return gradient;
}
