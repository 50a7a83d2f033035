/*
 * Builds one SVG drawing of a puppet's pose at time 0 of a motion and remembers it by puppet and
 * key. A rig gives the placed pieces, their transformed corners give the box, and the SVG text is
 * put together only when the drawing's `svg` is called.
 */
import type { Matrix } from "pixi.js";
import { type Box, type Drawing, layoutOf, type Still } from "../res/drawing";
import type { Puppet } from "../res/puppet";
import type { Performance } from "./animations";
import { areaOf, Rig, type SlotPictures } from "./Rig";

interface Part {
  picture: Drawing;
  area: Box;
  matrix: Matrix;
  alpha: number;
}

/**
 * Held weakly, so the stills of a puppet go when nothing else refers to it.
 */
const stills = new WeakMap<Puppet, Map<string, Drawing | undefined>>();

/** How a figure begins a motion, as one picture. Nothing where a piece is a file or adds its light. */
export function stillOf(
  puppet: Puppet,
  url: string,
  performance: Performance,
  slots: SlotPictures,
): Drawing | undefined {
  const filled = Array.from(slots, ([slot, picture]) => `${slot}=${picture?.key ?? ""}`);
  const key = ["still", url, performance.name, ...filled].join(" ");
  let known = stills.get(puppet);
  if (!known) stills.set(puppet, (known = new Map<string, Drawing | undefined>()));
  // Asks `has` because undefined is a result too: a figure that can't be one picture is not posed
  // again.
  if (!known.has(key)) {
    const parts = partsOf(puppet, performance, slots);
    known.set(key, parts && drawn(key, parts));
  }
  return known.get(key);
}

function partsOf(
  puppet: Puppet,
  { view, motion }: Performance,
  slots: SlotPictures,
): Part[] | undefined {
  const rig = new Rig(puppet.views[view] ?? []);
  rig.addSpareSlots(slots, puppet.height);
  rig.pose(motion, 0);
  const parts: Part[] = [];
  for (const { piece, picture, matrix, alpha } of rig.picturesWith(slots)) {
    // One such piece gives up the whole still, even at alpha 0, as this comes before the alpha
    // test.
    if (!("svg" in picture) || picture.slices || piece.glows) return undefined;
    if (alpha > 0) parts.push({ picture, area: areaOf(picture, piece.fit), matrix, alpha });
  }
  return parts.length > 0 ? parts : undefined;
}

function drawn(key: string, parts: readonly Part[]): Drawing {
  let [left, top, right, bottom] = [Infinity, Infinity, -Infinity, -Infinity];
  const boxes = parts.map(({ picture, area }) => boxOn(picture, area));
  parts.forEach(({ matrix }, i) => {
    const [x, y, width, height] = boxes[i];
    // A matrix may turn or mirror the piece, so each corner can be the outermost one.
    for (const corner of [
      { x, y },
      { x: x + width, y },
      { x, y: y + height },
      { x: x + width, y: y + height },
    ]) {
      const at = matrix.apply(corner);
      left = Math.min(left, at.x);
      top = Math.min(top, at.y);
      right = Math.max(right, at.x);
      bottom = Math.max(bottom, at.y);
    }
  });
  const [x, y] = [Math.floor(left), Math.floor(top)];
  // Rounds outwards so that no edge is cut: from 1.4 to 9.2 gives x 1 and width 9.
  const box: Box = [x, y, Math.ceil(right) - x, Math.ceil(bottom) - y];
  const svg = async () => {
    const texts = await Promise.all(parts.map(({ picture }) => picture.svg()));
    const pieces = parts.map((part, i) => placed(part, texts[i], boxes[i], i));
    return `${opening(box, box)}${pieces.join("")}</svg>`;
  };
  return { key, box, svg };
}

/** Where a picture's box lies when its layout rectangle lies on `area`. */
function boxOn(picture: Still, [x, y, width, height]: Box): Box {
  const { box } = picture;
  const [left, top, wide, high] = layoutOf(picture);
  // A layout of 100 by 100 on an area of 50 by 50 at x 10 scales by 0.5; a box that starts 20 left
  // of the layout then starts at 10 - 20 * 0.5 = 0.
  const [scaleX, scaleY] = [width / wide, height / high];
  return [
    x + (box[0] - left) * scaleX,
    y + (box[1] - top) * scaleY,
    box[2] * scaleX,
    box[3] * scaleY,
  ];
}

const opening = (box: Box, [x, y, width, height]: Box): string =>
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="${box.join(" ")}" x="${x}" y="${y}" width="${width}" height="${height}" preserveAspectRatio="none">`;

/** The pieces' gradients and clips get names of their own. */
function placed({ picture, matrix, alpha }: Part, text: string, box: Box, i: number): string {
  // The text must begin with its svg tag, since all up to the first ">" is dropped for a new
  // opening. In piece 2, `id="a"` becomes `id="p2a"` and `url(#a)` becomes `url(#p2a)`, so
  // references still match.
  const inner = text
    .slice(text.indexOf(">") + 1, text.lastIndexOf("</svg>"))
    .replace(/( id="|url\(#|href="#)/g, `$1p${i}`);
  const { a, b, c, d, tx, ty } = matrix;
  const transform = `matrix(${[a, b, c, d, tx, ty].map((value) => +value.toFixed(4)).join(" ")})`;
  return `<g transform="${transform}" opacity="${alpha}">${opening(picture.box, box)}${inner}</svg></g>`;
}
