import { Container, Graphics, GraphicsContext } from "pixi.js";
import { clamp } from "../../core";
import type { ScrollAxis } from "./ScrollAxis";

/** The colour of what lies behind a point of the list; nothing where it is not of one colour. */
export type Ground = (x: number, y: number) => string | undefined;

const LENGTH = 48;
/** Each is about one pixel of a page high. */
const STEPS = 16;
/** Within so much of its height no ground shows a step. */
const SLICE = 24;

/** A unit square, solid along its upper edge and clear at its lower one. */
let ramp: GraphicsContext | undefined;

/** Lets content fade into its ground at those ends of a list beyond which there is more. */
export class EdgeFades {
  readonly view = new Container();
  length = LENGTH;

  private readonly ends = [0, 1].map(() => this.view.addChild(new Container<Graphics>()));

  /** It has no ground to fade into. */
  isHard(end: 0 | 1): boolean {
    return !this.ends[end].visible;
  }

  /** For the axis along which the list scrolls. */
  place(width: number, height: number, isSideways: boolean, ground: Ground): void {
    const along = isSideways ? width : height;
    const length = (this.length = Math.min(LENGTH, along / 4));
    // Grounds change their colour from top to bottom: a side takes it in slices.
    const count = isSideways ? Math.ceil(height / SLICE) : 1;
    const across = (isSideways ? height : width) / count;
    this.ends.forEach((fade, end) => {
      const at = end * along;
      while (fade.children.length < count) fade.addChild(new Graphics(rampShape()));
      fade.children.forEach((slice, index) => {
        const middle = (index + 0.5) * across;
        const colour = isSideways ? ground(at, middle) : ground(middle, at);
        slice.visible = index < count && colour !== undefined;
        slice.tint = colour ?? 0;
        slice.scale.set(across, end ? -length : length);
        slice.angle = isSideways ? -90 : 0;
        slice.position.set(isSideways ? at : 0, isSideways ? middle + across / 2 : at);
      });
      fade.visible = fade.children[0].visible;
    });
  }

  follow({ pos, max, endless }: ScrollAxis): void {
    [pos, max - pos].forEach((hidden, end) => {
      this.ends[end].alpha = endless ? 1 : clamp(hidden / (LENGTH / 2), 0, 1);
    });
  }
}

function rampShape(): GraphicsContext {
  if (ramp) return ramp;
  ramp = new GraphicsContext();
  for (let step = 0; step < STEPS; step++) {
    const alpha = (1 + Math.cos((Math.PI * step) / STEPS)) / 2;
    ramp.rect(0, step / STEPS, 1, 1 / STEPS).fill({ color: 0xffffff, alpha });
  }
  return ramp;
}
