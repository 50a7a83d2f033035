/** Where the debug UI draws: everything anew in every frame, of which only the changes are carried out. */
import { DisplayNode, stage } from "../../../engine";
import { calcTextSizeExact } from "../../src/module/combat/core/font";
import { Rect, type Vec2 } from "../../src/module/combat/core/rect";

/** "#rrggbb" or "#rrggbbaa"; nothing leaves it out. */
type Colour = string | undefined;

/**
 * The kind is a number so that it can stand as the first of the eight fields in the flat `shapes`
 * list.
 */
enum Shape {
  Rect,
  Circle,
  Line,
}

interface Letters {
  text: string;
  font: string;
  colour: string;
  x: number;
  y: number;
  w: number;
  h: number;
}

/** Each shape is its kind, four numbers, fill, line and line width. */
const FIELDS = 8;

const size: Vec2 = { x: 0, y: 0 };

/** What lies under one clip: the shapes, and the texts above them. */
class Layer extends DisplayNode {
  clip: Rect | undefined;
  readonly texts: Letters[] = [];
  private shapes: (Colour | number)[] = [];
  /**
   * What `ground` shows now. `drawShapes` compares the new list with it and swaps the two arrays
   * after painting.
   */
  private drawnShapes: (Colour | number)[] = [];
  /**
   * `ground` is added before any text node, so within a layer the texts lie above the shapes,
   * whatever the order of the calls.
   */
  private readonly content = this.addChild(new DisplayNode());
  private readonly ground = this.content.addChild(new DisplayNode());
  /**
   * The text nodes on screen by font, colour and text. The value is a list because the same text
   * may stand in several places.
   */
  private letters = new Map<string, DisplayNode[]>();

  /**
   * Only the lists of the new frame are emptied. `drawnShapes` and `letters` stay, since `end`
   * needs them to find out what has changed.
   */
  begin(clip: Rect | undefined): this {
    this.clip = clip;
    this.texts.length = this.shapes.length = 0;
    return this;
  }

  /**
   * A box that merely touches the clip's edge does not count as outside. Without a clip nothing
   * does.
   */
  isOutside(x: number, y: number, w: number, h: number): boolean {
    const { clip } = this;
    return !!clip && (x > clip.maxx || y > clip.maxy || x + w < clip.x || y + h < clip.y);
  }

  hasTextUnder(x: number, y: number, w: number, h: number): boolean {
    return this.texts.some(
      (text) => text.x < x + w && text.y < y + h && text.x + text.w > x && text.y + text.h > y,
    );
  }

  /** A line thinner than a pixel would be gaps and dots. */
  shape(
    kind: Shape,
    a: number,
    b: number,
    c: number,
    d: number,
    fill: Colour,
    line: Colour,
    lineWidth: number,
  ): void {
    // At a screen scale of 0.5, one screen pixel is 1 / 0.5 = 2 units, so a line of width 1 is
    // drawn with 2.
    const width = Math.max(lineWidth, 1 / stage.screenScale);
    this.shapes.push(kind, a, b, c, d, fill, line, width);
  }

  end(): void {
    const { x = 0, y = 0, w = 0, h = 0 } = this.clip ?? {};
    this.setXY(x, y).setSize(w, h).clipped = !!this.clip;
    // The layer sits at the clip's corner and its content is moved back by as much, so drawing
    // keeps the surface's coordinates: with a clip at x 100, a text at 140 stays at 140.
    this.content.setXY(-x, -y);
    this.drawShapes();
    this.drawTexts();
  }

  private drawShapes(): void {
    const { shapes, drawnShapes } = this;
    // The flat list makes this a comparison of plain values. If nothing differs, the graphics of
    // the last frame stay as they are.
    if (
      shapes.length === drawnShapes.length &&
      shapes.every((shape, at) => shape === drawnShapes[at])
    )
      return;
    const pen = this.ground.graphics.clear();
    for (let at = 0; at < shapes.length; at += FIELDS) {
      const [kind, a, b, c, d] = shapes.slice(at, at + 5) as number[];
      const [fill, line, width] = shapes.slice(at + 5, at + FIELDS) as [Colour, Colour, number];
      if (kind === Shape.Rect) pen.drawRect(a, b, c, d, fill, line, width);
      else if (kind === Shape.Circle) pen.drawCircle(a, b, c, fill, line, width);
      else pen.drawLine(a, b, c, d, line!, width);
    }
    // The arrays change places, because `begin` empties `shapes`: with one array for both, the
    // record of what is drawn would be lost.
    this.shapes = drawnShapes;
    this.drawnShapes = shapes;
  }

  /** A text that only moves keeps its letters. */
  private drawTexts(): void {
    // Nodes with the same key are taken from the last frame's map and put into a new one. If 加
    // stood three times and now stands twice, two nodes are moved and the third is left over for
    // the loop at the end, which disposes of it.
    const before = this.letters;
    this.letters = new Map();
    for (const { text, font, colour, x, y, h } of this.texts) {
      const key = `${font}\n${colour}\n${text}`;
      const node = before.get(key)?.pop() ?? this.write(text, font, colour);
      // The letters are written with a "middle" baseline, so the node goes to half the height
      // below the top.
      node.setXY(x, y + h / 2);
      const alike = this.letters.get(key);
      if (alike) alike.push(node);
      else this.letters.set(key, [node]);
    }
    for (const nodes of before.values()) for (const node of nodes) node.dispose();
  }

  private write(text: string, font: string, colour: string): DisplayNode {
    const node = this.content.addChild(new DisplayNode());
    node.graphics.fillText(text, 0, 0, font, colour, "left", "middle");
    return node;
  }
}

/**
 * Spreads drawing calls over a stack of layers. A new layer begins when the clip changes or when a
 * shape would cover a text, which keeps the order of painting right. Call `clear` first, then
 * draw, then `flush`; layers are kept between frames and reused by their index.
 */
export class Surface extends DisplayNode {
  private readonly layers: Layer[] = [];
  private count = 0;
  private layer!: Layer;
  private readonly saved: (Rect | undefined)[] = [];

  constructor() {
    super();
    this.name = "debugUI";
    this.mouseEnabled = false;
    this.clear();
  }

  clear(): void {
    this.count = this.saved.length = 0;
    this.beginLayer(undefined);
  }

  /** Remembers the clip until `restore`. */
  save(): void {
    this.saved.push(this.layer.clip);
  }

  restore(): void {
    // This opens a new layer with the old clip instead of going back to the old layer, so what
    // follows lies above what was drawn inside the clip. With nothing saved, there is no clip.
    this.beginLayer(this.saved.pop());
  }

  clipRect({ x, y, w, h }: Rect): void {
    // The new clip replaces the current one and is not cut by it. The copy keeps it apart from
    // later changes to the caller's Rect.
    this.beginLayer(new Rect().init(x, y, w, h));
  }

  drawRect(
    x: number,
    y: number,
    w: number,
    h: number,
    fill: Colour,
    line?: Colour,
    lineWidth = 1,
  ): void {
    // `this.layer` is read after `aim`, which may have begun another layer.
    if (this.aim(x, y, w, h)) this.layer.shape(Shape.Rect, x, y, w, h, fill, line, lineWidth);
  }

  drawCircle(
    x: number,
    y: number,
    radius: number,
    fill: Colour,
    line?: Colour,
    lineWidth = 1,
  ): void {
    if (this.aim(x - radius, y - radius, 2 * radius, 2 * radius))
      this.layer.shape(Shape.Circle, x, y, radius, 0, fill, line, lineWidth);
  }

  drawLine(x: number, y: number, toX: number, toY: number, colour: string, width = 1): void {
    const [left, top] = [Math.min(x, toX), Math.min(y, toY)];
    if (this.aim(left, top, Math.abs(toX - x), Math.abs(toY - y)))
      this.layer.shape(Shape.Line, x, y, toX, toY, undefined, colour, width);
  }

  /** `y` is the top of a line as high as the font. */
  fillText(
    text: string,
    x: number,
    y: number,
    font: string,
    colour: string,
    align: "left" | "center" | "right" = "left",
  ): void {
    const { x: w, y: h } = calcTextSizeExact(size, text, font);
    // A text 40 wide at x 100 starts at 100, 80 or 60 for left, center and right.
    const left = x - w * { left: 0, center: 0.5, right: 1 }[align];
    if (text !== "" && !this.layer.isOutside(left, y, w, h))
      this.layer.texts.push({ text, font, colour, x: left, y, w, h });
  }

  /** Shows what has been drawn since `clear`. */
  flush(): void {
    this.layers.forEach((layer, at) => {
      // Layers that this frame did not reach are emptied, or they would go on showing the last
      // frame.
      if (at >= this.count) layer.begin(undefined);
      layer.end();
    });
  }

  /** The middle of a text that is shown; for tests, which tap it. */
  placeOf(text: string): Vec2 | undefined {
    // The topmost layer is searched first. `slice` makes a copy, so `reverse` leaves the order of
    // `layers` alone.
    for (const { texts } of this.layers.slice(0, this.count).reverse()) {
      const found = texts.find((one) => one.text === text);
      if (found) return { x: found.x + found.w / 2, y: found.y + found.h / 2 };
    }
    return undefined;
  }

  /** Whether the place is to be seen. What covers a text comes into a layer above it. */
  private aim(x: number, y: number, w: number, h: number): boolean {
    const { layer } = this;
    if (layer.isOutside(x, y, w, h)) return false;
    // In the same layer the shape would be painted beneath the text it should hide; the new layer
    // keeps the same clip.
    if (layer.hasTextUnder(x, y, w, h)) this.beginLayer(layer.clip);
    return true;
  }

  private beginLayer(clip: Rect | undefined): void {
    const at = this.count++;
    this.layers[at] ??= this.addChild(new Layer());
    this.layer = this.layers[at].begin(clip);
  }
}
