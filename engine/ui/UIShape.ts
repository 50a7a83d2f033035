/*
 * Draws a rectangle at the size the layout gives it, either straight into the node's graphics or,
 * with round corners, as a generated SVG picture stretched by slices. Setters merge into one
 * shared look and only mark the object; drawing waits until the layout calls `arranged`, which
 * reads that look and the final size.
 */
import type { Drawing } from "../res/drawing";
import { UIImage } from "../res/UIImage";
import { type Common, type Make, maker } from "./declare";
import { UIObject } from "./UIObject";

export interface ShapeOptions extends Common {
  radius?: number;
  lineColor?: string;
  lineWidth?: number;
}

interface Look {
  color: string;
  radius: number;
  lineColor: string;
  lineWidth: number;
}

/** Between the corners of the picture, where it stretches. */
const MIDDLE = 8;

/** A rectangle of one colour, as large as it is laid out. Without a colour it only catches taps. */
export class UIShape extends UIObject {
  private look: Look = { color: "", radius: 0, lineColor: "", lineWidth: 0 };
  /** The renderer does not smooth edges, so round corners are a picture. */
  private rounded: UIImage | undefined = undefined;

  /** "#rrggbb" or "#rrggbbaa". */
  get color(): string {
    return this.look.color;
  }
  set color(color: string) {
    this.change({ color });
  }

  get radius(): number {
    return this.look.radius;
  }
  set radius(radius: number) {
    this.change({ radius });
  }

  get lineColor(): string {
    return this.look.lineColor;
  }
  set lineColor(lineColor: string) {
    this.change({ lineColor });
  }

  get lineWidth(): number {
    return this.look.lineWidth;
  }
  set lineWidth(lineWidth: number) {
    this.change({ lineWidth });
  }

  protected override arranged(): void {
    const { color, radius, lineColor, lineWidth } = this.look;
    const { width, height } = this;
    // Cleared first, so that a switch to round corners or to no colour leaves no old rectangle
    // behind.
    const graphics = this.graphics.clear();
    const isSeen = Boolean(color || lineColor) && width > 0 && height > 0;
    if (this.rounded) this.rounded.visible = isSeen && radius > 0;
    if (!isSeen) return;
    if (radius <= 0)
      return void graphics.drawRect(0, 0, width, height, color, lineColor, lineWidth);
    // Half the shorter side is the limit: at 100 by 30, a radius of 40 becomes 15.
    const most = Math.floor(Math.min(width, height) / 2);
    const source = roundedRectangle({ ...this.look, radius: Math.min(radius, most) });
    this.rounded ??= this.addChild(new UIImage());
    this.rounded.set({ source, width, height, touchable: false });
  }

  private change(look: Partial<Look>): void {
    // Even a mere change of colour must invalidate, since drawing happens only in `arranged`.
    Object.assign(this.look, look);
    this.invalidate();
  }
}

function roundedRectangle({ color, radius, lineColor, lineWidth }: Look): Drawing {
  // Independent of the laid-out size. Radius 10 and line width 3 give side 28, `over` 3, a box of
  // 34 and slices of 13, which leaves 34 - 26 = 8 to stretch.
  const side = 2 * radius + MIDDLE;
  const over = Math.ceil(lineWidth / 2) + 1;
  const box = [-over, -over, side + 2 * over, side + 2 * over] as const;
  const corner = over + radius;
  const line = lineColor ? ` stroke="${lineColor}" stroke-width="${lineWidth}"` : "";
  // SVG fills with black by default, so an empty colour has to become "none".
  const rect = `<rect width="${side}" height="${side}" rx="${radius}" fill="${color || "none"}"${line}/>`;
  return {
    key: rect,
    box,
    size: [side, side],
    slices: [corner, corner, corner, corner],
    svg: () => `<svg xmlns="http://www.w3.org/2000/svg" viewBox="${box.join(" ")}">${rect}</svg>`,
  };
}

export function shape(color = "", options?: ShapeOptions): Make<UIShape> {
  return maker(() => new UIShape(), { color, ...options });
}
