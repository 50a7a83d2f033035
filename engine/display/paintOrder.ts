import { type Container, Matrix, type ViewContainer } from "pixi.js";
import { isClip } from "./DisplayNode";

/** In design pixels: a pixel of the canvas is painted where its middle is covered. */
const SLACK = 0.1;

/** What is drawn before it, from the back to the front. A mask is not drawn, and its picture needs it. */
export function layersBefore(container: Container): Container[] {
  const layers: Container[] = [];
  for (let at = container; at.parent; at = at.parent) {
    at.parent.sortChildren();
    const { children } = at.parent;
    const before = children.slice(0, children.indexOf(at));
    layers.unshift(...before.filter((one) => one.includeInBuild));
  }
  return layers;
}

export function liesIn(layers: readonly Container[], container: Container): boolean {
  for (let at: Container | null = container; at; at = at.parent)
    if (layers.includes(at)) return true;
  return false;
}

/** All that the topmost of these sprites that fill a screen hides. They are solid themselves. */
export function hiddenBy(
  sprites: readonly ViewContainer[],
  root: Container,
  width: number,
  height: number,
): Container[] {
  let hidden: Container[] = [];
  for (const sprite of sprites)
    if (fills(sprite, root, width, height) && !liesIn(hidden, sprite))
      hidden = layersBefore(sprite);
  return hidden;
}

/** Where it lies on the canvas. */
export function placeOf(container: Container): Matrix {
  const matrix = new Matrix();
  for (let at: Container | null = container; at; at = at.parent) {
    at.updateLocalTransform();
    matrix.prepend(at.localTransform);
  }
  return matrix;
}

/** Nothing on the way to the root hides it, cuts it within the screen or lets anything shine through. */
function fills(sprite: ViewContainer, root: Container, width: number, height: number): boolean {
  if (!covers(sprite, width, height)) return false;
  let top: Container = sprite;
  for (let at: Container | null = sprite; at; at = at.parent) {
    if (!at.visible || !at.renderable || at.alpha < 1) return false;
    if (at.localBlendMode !== "inherit" && at.localBlendMode !== "normal") return false;
    const { mask, effects = [] } = at;
    const isWhole = effects.length === 1 && isClip(mask) && covers(mask, width, height);
    if (effects.length > 0 && !isWhole) return false;
    top = at;
  }
  return top === root;
}

function covers(view: ViewContainer, width: number, height: number): boolean {
  const { a, b, c, d, tx, ty } = placeOf(view);
  const { minX, minY, maxX, maxY } = view.bounds;
  const reaches = (one: number, other: number, length: number) =>
    Math.min(one, other) < SLACK && Math.max(one, other) > length - SLACK;
  return (
    b === 0 &&
    c === 0 &&
    reaches(a * minX + tx, a * maxX + tx, width) &&
    reaches(d * minY + ty, d * maxY + ty, height)
  );
}
