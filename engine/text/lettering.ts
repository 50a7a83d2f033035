import { CanvasSource, Texture } from "pixi.js";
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

/** A lettering as pixels, shared by all texts that look the same. */
export interface Sheet {
  key: string;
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
/** Every phone takes a texture of this side. */
const LARGEST_SIDE = 4096;

const sheets = new Map<string, Sheet>();

/** The bytes of all textures that texts hold now. */
export function textMemoryBytes(): number {
  let bytes = 0;
  for (const { texture } of sheets.values()) bytes += texture.width * texture.height * 4;
  return bytes;
}

/** `density` is device pixels for each unit. Whoever takes a sheet gives it back. */
export function takeSheet(lettering: Lettering, density: number): Sheet {
  const key = JSON.stringify([lettering, density]);
  const sheet = sheets.get(key) ?? paint(key, lettering, density);
  sheets.set(key, sheet);
  sheet.users++;
  return sheet;
}

export function giveSheetBack(sheet: Sheet): void {
  if (--sheet.users > 0) return;
  sheets.delete(sheet.key);
  const canvas = sheet.texture.source.resource as HTMLCanvasElement;
  sheet.texture.destroy(true);
  canvas.width = canvas.height = 0; // iOS counts a canvas until it is collected
}

function paint(key: string, lettering: Lettering, density: number): Sheet {
  const { words, strokeWidth } = lettering;
  let [left, top, right, bottom] = [Infinity, Infinity, -Infinity, -Infinity];
  for (const { x, y, width, size } of words) {
    const over = strokeWidth / 2 + size * 0.08;
    left = Math.min(left, x - over);
    right = Math.max(right, x + width + over);
    top = Math.min(top, y - size * ASCENT - strokeWidth / 2);
    bottom = Math.max(bottom, y + size * DESCENT + strokeWidth / 2);
  }
  const zoom = Math.min(density, (LARGEST_SIDE - 2) / Math.max(right - left, bottom - top));
  const [x, y] = [Math.floor(left * zoom), Math.floor(top * zoom)];
  const canvas = document.createElement("canvas");
  canvas.width = Math.ceil(right * zoom) - x;
  canvas.height = Math.ceil(bottom * zoom) - y;
  // In software: a canvas on the graphics card costs more to set up than a label to write.
  const pen = canvas.getContext("2d", { willReadFrequently: true })!;
  pen.setTransform(zoom, 0, 0, zoom, -x, -y);
  write(pen, lettering, zoom);
  const texture = new Texture({
    source: new CanvasSource({ resource: canvas, resolution: 1, autoGarbageCollect: true }),
  });
  return { key, texture, x: x / zoom, y: y / zoom, scale: 1 / zoom, users: 0 };
}

function write(pen: CanvasRenderingContext2D, lettering: Lettering, zoom: number): void {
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

function paintOf(pen: CanvasRenderingContext2D, { fill, y, size }: Word): string | CanvasGradient {
  if (typeof fill === "string") return fill;
  const gradient = pen.createLinearGradient(0, y - size, 0, y + size * 0.2);
  fill.forEach((colour, i) => gradient.addColorStop(i / Math.max(1, fill.length - 1), colour));
  return gradient;
}
