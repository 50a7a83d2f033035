/** Paints the art's SVG with Canvas 2D. It needs no DOM, so it runs in a worker as on the page. */
import type { Box } from "../drawing";
import { Extent } from "./Extent";
import { gradientOver } from "./gradients";
import { IDENTITY, type Matrix, multiply, numbersIn, transformed } from "./matrix";
import { DEFAULT_STYLE, lengthOf, parseSvg, type SvgElement } from "./parseSvg";
import { discard, newPen, type Pen } from "./pen";
import { traceShape } from "./trace";

/**
 * Styles are shared between elements that change nothing, so they are copied and never altered.
 */
type Style = typeof DEFAULT_STYLE;
type Pass = "fill" | "stroke";

/** What holds within an element. Its matrix leads to the picture's upper left corner. */
interface Setting {
  matrix: Matrix;
  style: Style;
  /**
   * The product of the opacities from the root down, begun anew at 1 inside a layer.
   */
  alpha: number;
}

/** An element as it is drawn, however many canvases the picture takes. */
interface Sketch extends Setting {
  element: SvgElement;
  /** Its parts would show through one another: it is drawn opaque on a canvas of its own. */
  isLayer: boolean;
  /**
   * Filled for groups only, in the order in which they are painted.
   */
  members: Sketch[];
  extent?: Extent;
}

/** A canvas, and where the picture's corner lies on it. */
interface Easel {
  pen: Pen;
  /**
   * Negative for a strip further down: if the strip begins at row 163, y is 1 - 163 = -162.
   */
  x: number;
  y: number;
  /** It holds a part of the picture only: what lies beyond need not be drawn. */
  isPart: boolean;
}

/**
 * The pen and the reckoning in extentOf must share this limit, or sharp corners would be cut off
 * at the edge of a layer.
 */
const MITER_LIMIT = 4;
/**
 * These are reached through references only, never by walking down the tree.
 */
const UNSEEN = new Set(["defs", "clipPath", "linearGradient", "radialGradient"]);
const TEXT_ALIGN: Record<string, CanvasTextAlign> = {
  start: "left",
  middle: "center",
  end: "right",
};

/** Paints a picture so that it fills an area of the canvas, whatever its proportions. */
export type SvgPainter = (pen: Pen, area: Box) => void;

/** Reads a closed picture once, for as many canvases as it takes. */
export function readSvg(text: string): SvgPainter {
  // Parsing comes before any painting, so text that cannot be parsed throws without touching a
  // canvas.
  const { root, byId } = parseSvg(text);
  if (root.name !== "svg") throw new Error(`SVG: a picture begins with <${root.name}>`);
  const own = root.attributes;
  const painting = new Painting(byId);
  let sketched: { sketches: Sketch[]; width: number; height: number } | undefined;
  return (pen, [x, y, width, height]) => {
    if (sketched?.width !== width || sketched.height !== height) {
      // The order matters: the picture's own viewBox wins over the one made from its size, while
      // the wanted size wins over its own.
      const attributes = {
        viewBox: `0 0 ${own.width} ${own.height}`,
        ...own,
        ...{ x: "0", y: "0", width: `${width}`, height: `${height}` },
        preserveAspectRatio: "none",
      };
      const setting = { matrix: IDENTITY, style: DEFAULT_STYLE, alpha: 1 };
      // Sketches hold for one size and are made anew for another. The copied root is a new key in
      // the caches, so the viewport's path at a former size is not used again; the shapes below it
      // keep theirs.
      sketched = { sketches: painting.sketch({ ...root, attributes }, setting), width, height };
    }
    // A canvas for the whole picture has at least its size, so nothing on it is tested for being
    // beyond the edge. A strip of 802 by 163 for a picture of 800 by 800 is a part.
    const isPart = pen.canvas.width < width || pen.canvas.height < height;
    for (const sketch of sketched.sketches) painting.draw(sketch, { pen, x, y, isPart });
  };
}

class Painting {
  /**
   * Paths and boxes are in the shape's own coordinates, before any matrix, so they serve every
   * size and every use of the element.
   */
  private readonly paths = new Map<SvgElement, Path2D>();
  private readonly boxes = new Map<SvgElement, Box>();

  constructor(private readonly byId: Map<string, SvgElement>) {}

  /** Nothing for what is not seen. */
  sketch(element: SvgElement, outer: Setting): Sketch[] {
    if (UNSEEN.has(element.name)) return [];
    const setting = within(element, outer);
    // Opacities multiply downwards, so nothing inside could become visible again.
    if (setting.alpha <= 0) return [];
    const isLayer = setting.alpha < 1 && this.overlapsItself(element, setting);
    // Copied before the setting changes below: the sketch keeps its own alpha and the matrix
    // outside its viewBox, and only the members get the new ones.
    const sketch: Sketch = { ...setting, element, isLayer, members: [] };
    if (isGroup(element)) {
      // The layer is laid on with the group's alpha later; if the members had it too, it would
      // count twice.
      if (isLayer) setting.alpha = 1;
      if (element.name === "svg") setting.matrix = multiply(setting.matrix, viewOf(element));
      sketch.members = this.membersOf(element).flatMap((member) => this.sketch(member, setting));
    }
    return [sketch];
  }

  draw(sketch: Sketch, easel: Easel): void {
    if (easel.isPart && !this.touches(sketch, easel)) return;
    if (sketch.isLayer) this.layer(sketch, easel);
    else this.drawClipped(sketch, easel, sketch.alpha);
  }

  /** Whether its parts would show through one another if each were made translucent by itself. */
  private overlapsItself(element: SvgElement, { style }: Setting): boolean {
    // Members are not tested for whether they really overlap. A single one takes over the group's
    // alpha and decides for itself.
    if (isGroup(element)) return this.membersOf(element).length > 1;
    // Half the width of a stroke lies over the fill.
    return style.fill !== "none" && style.stroke !== "none";
  }

  /** Draws it opaque on a canvas of its own, and lays that on. */
  private layer(sketch: Sketch, { pen, x, y }: Easel): void {
    const extent = this.extentOf(sketch, pen);
    // Whole pixels, outwards, and cut to the canvas: edges at 11.4 and 21.2 make a layer from 11
    // to 22.
    const left = Math.max(0, Math.floor(extent.left + x));
    const top = Math.max(0, Math.floor(extent.top + y));
    const width = Math.min(pen.canvas.width, Math.ceil(extent.right + x)) - left;
    const height = Math.min(pen.canvas.height, Math.ceil(extent.bottom + y)) - top;
    // An empty extent ends here too, as its width comes out as minus infinity.
    if (!(width > 0 && height > 0)) return;
    const own = newPen(width, height);
    // Shifted so that the layer's corner falls on 0, 0. The alpha of 1 keeps the strokes and fills
    // from showing through one another.
    this.drawClipped(sketch, { pen: own, x: x - left, y: y - top, isPart: true }, 1);
    // The layer is already in canvas pixels, while the pen still has the matrix of whatever it
    // drew last.
    pen.resetTransform();
    pen.globalAlpha = sketch.alpha;
    pen.drawImage(own.canvas, left, top);
    discard(own.canvas);
  }

  private touches(sketch: Sketch, { pen, x, y }: Easel): boolean {
    const { left, top, right, bottom } = this.extentOf(sketch, pen);
    const { width, height } = pen.canvas;
    return right + x > 0 && left + x < width && bottom + y > 0 && top + y < height;
  }

  /** All pixels that it may touch. */
  private extentOf(sketch: Sketch, pen: Pen): Extent {
    if (sketch.extent) return sketch.extent;
    const { element, matrix, style, members } = sketch;
    const extent = (sketch.extent = new Extent());
    // An inner svg is not measured by its members: it clips them to its rectangle, which is
    // reckoned below like a shape.
    if (element.name === "g" || element.name === "use") {
      for (const member of members) extent.include(this.extentOf(member, pen));
      return extent;
    }
    const [x, y, width, height] = this.boxOf(element, style, pen);
    const stroke = style.stroke === "none" ? 0 : Number(style["stroke-width"]);
    // A mitred corner reaches half the stroke's width times the limit: a stroke of 4 gives 8, and
    // a box of 60 by 40 adds 1.
    const over = (stroke * MITER_LIMIT) / 2 + (width + height) / 100; // curves bulge between steps
    extent.matrix = matrix;
    // One canvas pixel, whatever the scale, for edges that are smoothed into the next pixel.
    extent.margin = 1;
    extent.addBox([x - over, y - over, width + 2 * over, height + 2 * over]);
    return extent;
  }

  private drawClipped(sketch: Sketch, easel: Easel, alpha: number): void {
    const { element } = sketch;
    const { pen } = easel;
    const clipPath = element.attributes["clip-path"];
    const isViewport = element.name === "svg";
    if (!clipPath && !isViewport) return this.drawContent(sketch, easel, alpha);
    // A clip can only be narrowed, so restoring the pen is the way to be rid of it.
    pen.save();
    // The clip is fixed by the matrix that holds when it is set. The members may set their own
    // afterwards without moving it.
    place(easel, sketch.matrix);
    if (clipPath) pen.clip(this.outlineOf(this.named(clipPath), IDENTITY, new Path2D()));
    if (isViewport) pen.clip(this.pathOf(element));
    this.drawContent(sketch, easel, alpha);
    pen.restore();
  }

  private drawContent(sketch: Sketch, easel: Easel, alpha: number): void {
    if (isGroup(sketch.element)) {
      // The group's alpha is not passed on: the members have it in their own, or the layer applies
      // it.
      for (const member of sketch.members) this.draw(member, easel);
      return;
    }
    const isStrokeBelow = sketch.style["paint-order"].startsWith("stroke");
    this.ink(sketch, isStrokeBelow ? "stroke" : "fill", easel, alpha);
    this.ink(sketch, isStrokeBelow ? "fill" : "stroke", easel, alpha);
  }

  private ink(sketch: Sketch, pass: Pass, easel: Easel, alpha: number): void {
    const { element: shape, style } = sketch;
    const { pen } = easel;
    const paint = style[pass] === "currentColor" ? style.color : style[pass];
    // A canvas ignores a line width of 0 and would stroke with the one before.
    if (paint === "none" || (pass === "stroke" && !(Number(style["stroke-width"]) > 0))) return;
    let { matrix } = sketch;
    let path = shape.name === "text" ? undefined : this.pathOf(shape);
    let ink: string | CanvasGradient = paint;
    if (paint.startsWith("url(")) {
      const gradient = this.named(paint);
      let box = this.boxOf(shape, style, pen);
      const [x, y, width, height] = box;
      // Without an area there is nothing to lay a gradient over, and its reckoning would divide by
      // 0.
      if (!(width > 0 && height > 0)) return;
      if (gradient.name === "radialGradient" && width !== height && path && pass === "fill") {
        // A canvas has round gradients only: the shape is made square, and the pen stretches both.
        const squared = new Path2D();
        // A box of 40 by 20 at y = 10 becomes 40 by 40 at y = 20, and the matrix halves the
        // heights again. The cached path stays as it is. Strokes are left out, since their width
        // would be stretched too.
        squared.addPath(path, { d: width / height });
        path = squared;
        matrix = multiply(matrix, [1, 0, 0, height / width, 0, 0]);
        box = [x, (y * width) / height, width, width];
      }
      ink = gradientOver(pen, gradient, box);
    }
    place(easel, matrix);
    pen.globalAlpha = alpha * Number(style[`${pass}-opacity`]);
    pen[`${pass}Style`] = ink;
    if (pass === "stroke") setLine(pen, style);
    if (!path) {
      setFont(pen, style);
      pen[`${pass}Text`](shape.words, lengthOf(shape, "x"), lengthOf(shape, "y"));
    } else if (pass === "stroke") pen.stroke(path);
    else pen.fill(path, style["fill-rule"] as CanvasFillRule);
  }

  private named(reference: string): SvgElement {
    // Takes both spellings: "url(#sky)" and "#sky" lead to "sky".
    const element = this.byId.get(reference.replace(/^(url\()?#|\)$/g, ""));
    if (!element) throw new Error(`SVG: nothing stands behind ${reference}`);
    return element;
  }

  private membersOf(group: SvgElement): SvgElement[] {
    return group.name === "use" ? [this.named(group.attributes.href ?? "")] : group.children;
  }

  /** All shapes of a clip as one path. */
  private outlineOf(element: SvgElement, outer: Matrix, into: Path2D): Path2D {
    const matrix = transformed(outer, element.attributes.transform);
    const [a, b, c, d, e, f] = matrix;
    if (element.name === "clipPath" || isGroup(element)) {
      for (const member of this.membersOf(element)) this.outlineOf(member, matrix, into);
    } else into.addPath(this.pathOf(element), { a, b, c, d, e, f });
    return into;
  }

  private pathOf(shape: SvgElement): Path2D {
    let path = this.paths.get(shape);
    if (!path) this.paths.set(shape, (path = makePath(shape)));
    return path;
  }

  private boxOf(shape: SvgElement, style: Style, pen: Pen): Box {
    // Not cached, since the same text may be used under other inherited fonts.
    if (shape.name === "text") return textBox(shape, style, pen);
    let box = this.boxes.get(shape);
    if (!box) this.boxes.set(shape, (box = shapeBox(shape)));
    return box;
  }
}

const isGroup = ({ name }: SvgElement): boolean => name === "g" || name === "use" || name === "svg";

const isStyle = (key: string): key is keyof Style => key in DEFAULT_STYLE;

function within(element: SvgElement, outer: Setting): Setting {
  const { attributes } = element;
  let { style } = outer;
  // Copied at the first change, so the outer style stays as it was for the siblings.
  for (const key in attributes) if (isStyle(key)) style = { ...style, [key]: attributes[key] };
  return {
    matrix: transformed(outer.matrix, attributes.transform),
    style,
    alpha: outer.alpha * Math.min(1, lengthOf(element, "opacity", 1)),
  };
}

/** From the `viewBox` of a picture to the rectangle in which it lies. */
function viewOf(svg: SvgElement): Matrix {
  const [left, top, width, height] = shapeBox(svg);
  const { viewBox, preserveAspectRatio: fit = "xMidYMid" } = svg.attributes;
  const [x, y, wide, high] = viewBox ? numbersIn(viewBox) : [0, 0, width, height];
  let [scaleX, scaleY] = [width / wide, height / high];
  if (fit !== "none") {
    if (!fit.startsWith("xMidYMid")) throw new Error(`SVG: the painter knows no fit "${fit}"`);
    // A viewBox of 10 by 10 in a rectangle of 20 by 40 could grow by 2 or 4. It takes 2 and is
    // centred 10 lower; with "slice" it takes 4 and begins 10 to the left.
    scaleX = scaleY = (fit.endsWith("slice") ? Math.max : Math.min)(scaleX, scaleY);
  }
  const shiftX = left + (width - wide * scaleX) / 2 - x * scaleX;
  const shiftY = top + (height - high * scaleY) / 2 - y * scaleY;
  return [scaleX, 0, 0, scaleY, shiftX, shiftY];
}

function shapeBox(shape: SvgElement): Box {
  const extent = new Extent();
  // The viewport of an svg is traced as a plain rectangle.
  traceShape(shape.name === "svg" ? { ...shape, name: "rect" } : shape, extent);
  return extent.box;
}

function textBox(text: SvgElement, style: Style, pen: Pen): Box {
  // Has to come before the measuring, and textAlign is read back from the pen below.
  setFont(pen, style);
  const size = Number(style["font-size"]);
  // Chromium tells no ascent before its version 87: Chinese fonts have about these.
  const {
    width,
    fontBoundingBoxAscent: ascent = size * 1.16,
    fontBoundingBoxDescent: descent = size * 0.29,
  } = pen.measureText(text.words);
  const before = pen.textAlign === "center" ? width / 2 : pen.textAlign === "right" ? width : 0;
  // The y of a text is its baseline, so the box begins an ascent above it. A centred text 30 wide
  // at x = 50 begins at 35.
  return [lengthOf(text, "x") - before, lengthOf(text, "y") - ascent, width, ascent + descent];
}

function makePath(shape: SvgElement): Path2D {
  if (shape.name === "path") return new Path2D(shape.attributes.d);
  const path = new Path2D();
  if (shape.name === "circle" || shape.name === "ellipse") {
    const r = lengthOf(shape, "r");
    // A circle has only r, which then stands for both radii.
    const [rx, ry] = [lengthOf(shape, "rx", r), lengthOf(shape, "ry", r)];
    if (rx <= 0 || ry <= 0) return path;
    path.ellipse(lengthOf(shape, "cx"), lengthOf(shape, "cy"), rx, ry, 0, 0, 2 * Math.PI);
    path.closePath();
    return path;
  }
  const [x, y] = [lengthOf(shape, "x"), lengthOf(shape, "y")];
  const [width, height] = [lengthOf(shape, "width"), lengthOf(shape, "height")];
  if (width <= 0 || height <= 0) return path;
  // Each radius stands in for the other if that is missing. Both are halted at half a side: rx =
  // 30 on 40 by 100 gives corners of 20 by 30.
  const radius = lengthOf(shape, "rx", lengthOf(shape, "ry"));
  const rx = Math.min(radius, width / 2);
  const ry = Math.min(lengthOf(shape, "ry", radius), height / 2);
  if (rx <= 0 || ry <= 0) {
    path.rect(x, y, width, height);
    return path;
  }
  // Not `roundRect`, which the web views that must paint on the page do not have.
  const quarter = Math.PI / 2;
  // Each arc is joined to the end of the one before by a straight line, which makes the sides.
  path.moveTo(x + rx, y);
  path.ellipse(x + width - rx, y + ry, rx, ry, 0, -quarter, 0);
  path.ellipse(x + width - rx, y + height - ry, rx, ry, 0, 0, quarter);
  path.ellipse(x + rx, y + height - ry, rx, ry, 0, quarter, 2 * quarter);
  path.ellipse(x + rx, y + ry, rx, ry, 0, 2 * quarter, 3 * quarter);
  path.closePath();
  return path;
}

function place({ pen, x, y }: Easel, [a, b, c, d, e, f]: Matrix): void {
  // Replaces the pen's matrix instead of adding to it, so the order of drawing does not matter.
  // The shift is in canvas pixels, after all scaling.
  pen.setTransform(a, b, c, d, e + x, f + y);
}

function setLine(pen: Pen, style: Style): void {
  pen.lineWidth = Number(style["stroke-width"]);
  pen.lineJoin = style["stroke-linejoin"] as CanvasLineJoin;
  pen.lineCap = style["stroke-linecap"] as CanvasLineCap;
  pen.miterLimit = MITER_LIMIT;
  // "none" holds no numbers, and an empty list makes the line solid again after a dashed one.
  pen.setLineDash(numbersIn(style["stroke-dasharray"]));
  pen.lineDashOffset = Number(style["stroke-dashoffset"]);
}

function setFont(pen: Pen, style: Style): void {
  pen.font = `${style["font-weight"]} ${style["font-size"]}px ${style["font-family"]}`;
  pen.textAlign = TEXT_ALIGN[style["text-anchor"]];
  pen.letterSpacing = `${style["letter-spacing"]}px`;
}
