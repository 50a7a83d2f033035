import { Container, Graphics } from "pixi.js";
import { measureIn } from "../text/fonts";
import { BASELINE, lineHeightOf } from "../text/layout";
import { LetteringSprite } from "../text/LetteringSprite";

/** "#rrggbb" or "#rrggbbaa"; nothing leaves the area or the line out. */
type Colour = string | null | undefined;

const FONT = /(bold\s+)?([\d.]+)px\s*(.*)/;

/** A node's own drawing: commands that stay until `clear`, later ones on top. */
export class VectorGraphics {
  readonly view = new Container();
  private shapes: Graphics | undefined;

  clear(): this {
    for (const drawn of this.view.removeChildren())
      if (drawn !== this.shapes) drawn.destroy({ children: true, context: true });
    this.shapes?.clear();
    return this;
  }

  drawRect(
    x: number,
    y: number,
    width: number,
    height: number,
    fill: Colour,
    line?: Colour,
    lineWidth = 1,
  ): this {
    return this.paint(this.pen().rect(x, y, width, height), fill, line, lineWidth);
  }

  drawCircle(
    x: number,
    y: number,
    radius: number,
    fill: Colour,
    line?: Colour,
    lineWidth = 1,
  ): this {
    return this.paint(this.pen().circle(x, y, radius), fill, line, lineWidth);
  }

  /** `points` holds x, y, x, y, ... */
  drawPoly(points: readonly number[], fill: Colour, line?: Colour, lineWidth = 1): this {
    return this.paint(this.pen().poly([...points]), fill, line, lineWidth);
  }

  drawLine(
    fromX: number,
    fromY: number,
    toX: number,
    toY: number,
    colour: string,
    width = 1,
  ): this {
    return this.drawLines([fromX, fromY, toX, toY], colour, width);
  }

  drawLines(points: readonly number[], colour: string, width = 1): this {
    return this.paint(this.pen().poly([...points], false), null, colour, width);
  }

  /** `font` reads like "28px Arial". The point is the text's top, or with "middle" its centre. */
  fillText(
    text: string,
    x: number,
    y: number,
    font: string,
    colour: string,
    align: "left" | "center" | "right" = "left",
    valign: "top" | "middle" = "top",
  ): this {
    const [, weight, length = "24", family = ""] = FONT.exec(font) ?? [];
    const [size, bold] = [Number(length), weight !== undefined];
    const width = measureIn(family)(text, size, bold);
    const baseline = size * BASELINE + (valign === "top" ? lineHeightOf(size) / 2 : 0);
    const left = -width * { left: 0, center: 0.5, right: 1 }[align];
    const word = { text, x: left, y: baseline, width, size, bold, underline: false, fill: colour };
    const lettering = { words: [word], font: family, spacing: 0, strokeColor: "", strokeWidth: 0 };
    this.view
      .addChild(new Container({ x, y }))
      .addChild(new LetteringSprite())
      .show(lettering, 1, 1);
    return this;
  }

  /** The emptied shapes wait outside the tree for the next command, so they are ended here. */
  destroy(): void {
    this.clear();
    this.shapes?.destroy();
  }

  private pen(): Graphics {
    if (!this.shapes || (this.shapes.parent && this.view.children.at(-1) !== this.shapes)) {
      this.shapes = new Graphics();
    }
    return this.shapes.parent ? this.shapes : this.view.addChild(this.shapes);
  }

  private paint(shape: Graphics, fill: Colour, line: Colour, width: number): this {
    if (fill) shape.fill(fill);
    if (line) shape.stroke({ color: line, width });
    shape.beginPath();
    return this;
  }
}
