import { type Common, type Make, maker } from "./declare";
import { UIObject } from "./UIObject";

export interface ShapeOptions extends Common {
  radius?: number;
  lineColor?: string;
  lineWidth?: number;
}

/** A rectangle of one colour, as large as it is laid out. Without a colour it only catches taps. */
export class UIShape extends UIObject {
  private look = { color: "", radius: 0, lineColor: "", lineWidth: 0 };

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
    const graphics = this.graphics.clear();
    if ((!color && !lineColor) || width === 0 || height === 0) return;
    if (radius > 0)
      graphics.drawRoundRect(0, 0, width, height, radius, color, lineColor, lineWidth);
    else graphics.drawRect(0, 0, width, height, color, lineColor, lineWidth);
  }

  private change(look: Partial<UIShape["look"]>): void {
    Object.assign(this.look, look);
    this.invalidate();
  }
}

export function shape(color = "", options?: ShapeOptions): Make<UIShape> {
  return maker(() => new UIShape(), { color, ...options });
}
