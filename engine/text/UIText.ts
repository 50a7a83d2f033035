import { Rectangle } from "../core";
import type { DisplayNode } from "../display/DisplayNode";
import { NodeEvent } from "../display/NodeEvent";
import type { Pointer } from "../display/Pointer";
import { Clip } from "../res/Clip";
import { Picture } from "../res/Picture";
import type { Size } from "../ui/placement";
import { UIObject } from "../ui/UIObject";
import { fonts, measureIn } from "./fonts";
import { BASELINE, type Block, fit, layOut, type Overflow, type Setting } from "./layout";
import type { Word } from "./lettering";
import { LetteringSprite } from "./LetteringSprite";
import { type InlinePicture, parseMarkup, type Run, withinSize, wordsOf } from "./markup";
import { TextEvent } from "./TextEvent";
import { fillVariables, hasVariables, type TextValue } from "./variables";

export type TextAlign = "left" | "center" | "right";
export type VerticalAlign = "top" | "middle" | "bottom";

/** A whole look at once. */
export interface TextStyle {
  size: number;
  weight: 400 | 700;
  /** One colour, or several from top to bottom. */
  fill: string | readonly string[];
  /** Drawn under the fill: half of its width shows. */
  stroke?: { colour: string; width: number };
  align?: TextAlign;
  spacing?: number;
}

/** A link is hit this far beside its letters. */
const LINK_REACH = 28;

const SHARE = { left: 0, top: 0, center: 0.5, middle: 0.5, right: 1, bottom: 1 };

const defaults = {
  fill: "#000000" as TextStyle["fill"],
  strokeColor: "#000000",
  stroke: 0,
  font: "",
  fontSize: 32,
  minFontSize: 0,
  maxFontSize: Infinity,
  bold: false,
  align: "left" as TextAlign,
  valign: "middle" as VerticalAlign,
  leading: 0,
  letterSpacing: 0,
  wrap: false,
  overflow: "visible" as Overflow,
  markup: false,
  revealed: 1,
};

/** Plain or marked-up text. A side that is given no length follows the text. */
export class UIText extends UIObject {
  /** The colour to show for one that a tag names, in a text of that fill. The kit sets it. */
  static toneOf: ((colour: string, fill: TextStyle["fill"]) => string) | undefined;

  private readonly look = { ...defaults };
  private template = "";
  /** Until there are variables, braces are letters like any other. */
  private values: Map<string, TextValue> | undefined = undefined;
  private filled = "";
  private runs: Run[] | undefined = undefined;
  private laid: { wrapAt: number; block: Block } | undefined = undefined;
  private sprite: LetteringSprite | undefined = undefined;
  private pictures = new Map<InlinePicture, DisplayNode>();
  private links: { href: string; area: Rectangle }[] = [];

  /** As it was set: with its tags and its variables. */
  override get text(): string {
    return this.template;
  }
  override set text(value: string) {
    this.template = value;
    this.flushVars();
  }

  /** Sets the text as a declaration does: its variables show their defaults at once. */
  set pattern(value: string) {
    if (hasVariables(value)) this.values ??= new Map();
    this.text = value;
  }

  /** What the player reads: variables filled, tags gone. */
  get plainText(): string {
    return wordsOf(this.content());
  }

  /** What the text takes, whatever the size of its box. */
  get textWidth(): number {
    return Math.ceil(this.blockAt(this.width).width);
  }
  get textHeight(): number {
    return this.blockAt(this.width).height;
  }

  /** On: width and height follow the text. Off: they stay as they are now. */
  get autoSize(): boolean {
    return this.placement.width === undefined;
  }
  set autoSize(on: boolean) {
    if (on) this.set<UIText>({ width: undefined, height: undefined });
    else this.setSize(this.width, this.height);
  }

  get style(): TextStyle {
    const { fontSize, bold, fill, stroke, strokeColor, align, letterSpacing } = this.look;
    const outline = { colour: strokeColor, width: stroke };
    return {
      size: fontSize,
      weight: bold ? 700 : 400,
      fill,
      stroke: outline,
      align,
      spacing: letterSpacing,
    };
  }
  set style({ size, weight, fill, stroke, align, spacing = 0 }: TextStyle) {
    this.fontSize = size;
    this.bold = weight === 700;
    this.fill = fill;
    this.stroke = stroke?.width ?? 0;
    this.letterSpacing = spacing;
    if (stroke) this.strokeColor = stroke.colour;
    if (align) this.align = align;
  }

  get fill(): TextStyle["fill"] {
    return this.look.fill;
  }
  set fill(value: TextStyle["fill"]) {
    this.change("fill", value);
  }

  /** The fill as one colour. */
  get color(): string {
    return [this.look.fill].flat()[0];
  }
  set color(value: string) {
    this.fill = value;
  }

  get strokeColor(): string {
    return this.look.strokeColor;
  }
  set strokeColor(value: string) {
    this.change("strokeColor", value);
  }

  /** The width of the outline. */
  get stroke(): number {
    return this.look.stroke;
  }
  set stroke(value: number) {
    this.change("stroke", value);
  }

  get font(): string {
    return this.look.font;
  }
  set font(value: string) {
    this.change("font", value);
  }

  get fontSize(): number {
    return this.look.fontSize;
  }
  set fontSize(value: number) {
    this.change("fontSize", value);
  }

  /** Shrinking ends here; what still does not fit is cut off with an ellipsis. */
  get minFontSize(): number {
    return this.look.minFontSize;
  }
  set minFontSize(value: number) {
    this.change("minFontSize", value);
  }

  /** No tag makes a letter or a picture larger than this. */
  get maxFontSize(): number {
    return this.look.maxFontSize;
  }
  set maxFontSize(value: number) {
    this.change("maxFontSize", value);
    this.rewrite();
  }

  get bold(): boolean {
    return this.look.bold;
  }
  set bold(value: boolean) {
    this.change("bold", value);
  }

  get align(): TextAlign {
    return this.look.align;
  }
  set align(value: TextAlign) {
    this.change("align", value);
  }

  get valign(): VerticalAlign {
    return this.look.valign;
  }
  set valign(value: VerticalAlign) {
    this.change("valign", value);
  }

  /** Extra room between lines. */
  get leading(): number {
    return this.look.leading;
  }
  set leading(value: number) {
    this.change("leading", value);
  }

  get letterSpacing(): number {
    return this.look.letterSpacing;
  }
  set letterSpacing(value: number) {
    this.change("letterSpacing", value);
  }

  /** Breaks lines at the width that it is given, or at its `maxWidth`. */
  get wrap(): boolean {
    return this.look.wrap;
  }
  set wrap(value: boolean) {
    this.change("wrap", value);
  }

  get overflow(): Overflow {
    return this.look.overflow;
  }
  set overflow(value: Overflow) {
    this.change("overflow", value);
  }

  /** Off: brackets show as they are. */
  get markup(): boolean {
    return this.look.markup;
  }
  set markup(value: boolean) {
    if (value !== this.look.markup) this.runs = undefined;
    this.change("markup", value);
    this.flushVars();
  }

  /** The share of its letters that is drawn, 0 to 1. They stand where they do in the whole text. */
  get revealed(): number {
    return this.look.revealed;
  }
  set revealed(value: number) {
    this.change("revealed", value);
  }

  /** Shows with the next `flushVars`, letter for letter: only the tags of a `raw` value count. */
  setVar(name: string, value: TextValue): this {
    (this.values ??= new Map()).set(name, value);
    return this;
  }

  /** Sets several variables and shows them. */
  setVars(values: Readonly<Record<string, TextValue>>): this {
    for (const name in values) this.setVar(name, values[name]);
    return this.flushVars();
  }

  flushVars(): this {
    const { template, values } = this;
    const filled = values ? fillVariables(template, values, this.look.markup) : template;
    if (filled !== this.filled) {
      this.filled = filled;
      this.rewrite();
    }
    return this;
  }

  /** The listener gets the `href` of the tapped link. */
  onLink(caller: object | null, listener: (href: string) => unknown): this {
    return this.on(TextEvent.LINK, caller, listener);
  }

  override hitTest(x: number, y: number, missed?: DisplayNode[]): DisplayNode | null {
    const isLink = this.container.visible && this.touchable && this.linkAt(x, y) !== undefined;
    return isLink ? this : super.hitTest(x, y, missed);
  }

  /** What is shown for a text whose variables are filled. */
  protected runsOf(filled: string): Run[] {
    const { markup, maxFontSize } = this.look;
    if (!markup) return [{ content: filled, marks: {} }];
    return parseMarkup(filled).map((run) => withinSize(run, maxFontSize));
  }

  /** Tells that `runsOf` has another answer now. */
  protected rewrite(): void {
    this.runs = this.laid = undefined;
    this.invalidate();
  }

  protected override measure(width: number | undefined): Size {
    const block = this.blockAt(width ?? Infinity);
    return { width: width ?? Math.ceil(block.width), height: block.height };
  }

  protected override arranged(): void {
    const { look, _width: width, _height: height } = this;
    const box = {
      width,
      height,
      overflow: look.overflow,
      leastZoom: look.minFontSize / look.fontSize,
    };
    const { block, zoom } = fit(this.content(), this.blockAt(width), box, this.setting(width));
    const top = (height / zoom - block.height) * SHARE[look.valign];
    const words: Word[] = [];
    const pictures = new Map<InlinePicture, DisplayNode>();
    this.links = [];
    let lettersLeft = look.revealed < 1 ? Math.floor(lettersIn(block) * look.revealed) : Infinity;

    for (const line of block.lines) {
      const left = (width / zoom - line.width) * SHARE[look.align];
      const largest = Math.max(...line.pieces.map(({ size }) => size));
      const baseline = top + line.y + line.height / 2 + largest * BASELINE;
      for (const piece of line.pieces) {
        if (lettersLeft <= 0) break;
        const { content, marks, size, bold } = piece;
        const x = left + piece.x;
        const y = top + line.y + (line.height - piece.height) / 2;
        if (marks.href !== undefined) {
          const area = new Rectangle(x * zoom, y * zoom, piece.width * zoom, piece.height * zoom);
          this.links.push({ href: marks.href, area });
        }
        if (typeof content === "string") {
          const { color, underline = false } = marks;
          const fill = color ? (UIText.toneOf?.(color, look.fill) ?? color) : look.fill;
          words.push({
            text: content.slice(0, lettersLeft),
            x,
            y: baseline,
            width: piece.width,
            size,
            bold,
            underline,
            fill,
          });
        } else {
          const picture = this.pictures.get(content) ?? this.addChild(pictureOf(content));
          picture.setSize((content.width ?? size) * zoom, (content.height ?? size) * zoom);
          pictures.set(
            content,
            picture.setXY((x + content.offsets[3]) * zoom, (y + content.offsets[0]) * zoom),
          );
        }
        lettersLeft -= lengthOf(content);
      }
    }

    for (const [content, picture] of this.pictures) if (!pictures.has(content)) picture.dispose();
    this.pictures = pictures;
    if (this.links.length > 0) this.on(NodeEvent.CLICK, this, this.followLink);
    else this.off(NodeEvent.CLICK, this, this.followLink);
    if (words.length > 0)
      this.sprite ??= this.addDrawing(new LetteringSprite(() => this.isShowing));
    const { letterSpacing: spacing, strokeColor, stroke: strokeWidth } = look;
    const font = look.font || fonts.defaultFont;
    this.sprite?.show({ words, font, spacing, strokeColor, strokeWidth }, zoom, this.lastingZoom());
  }

  private change<K extends keyof typeof defaults>(key: K, value: (typeof defaults)[K]): void {
    if (this.look[key] === value) return;
    this.look[key] = value;
    this.laid = undefined;
    this.invalidate();
  }

  private content(): Run[] {
    return (this.runs ??= this.runsOf(this.filled));
  }

  private setting(width: number): Setting {
    const { fontSize: size, bold, letterSpacing: spacing, leading, wrap, font } = this.look;
    return {
      size,
      bold,
      spacing,
      leading,
      wrapAt: wrap ? width : Infinity,
      measure: measureIn(font),
    };
  }

  private blockAt(width: number): Block {
    const wrapAt = this.look.wrap ? width : Infinity;
    if (this.laid?.wrapAt !== wrapAt)
      this.laid = { wrapAt, block: layOut(this.content(), this.setting(width)) };
    return this.laid.block;
  }

  /** A text in a cell that is shown smaller is painted smaller, and so stays sharp. */
  private lastingZoom(): number {
    let zoom = this.placement.zoom ?? 1;
    for (let at = this.parent; at instanceof UIObject; at = at.parent)
      zoom *= at.placement.zoom ?? 1;
    return zoom;
  }

  /** The nearest link within reach of a point. */
  private linkAt(x: number, y: number): string | undefined {
    let reach = LINK_REACH;
    let nearest: string | undefined;
    for (const { href, area } of this.links) {
      const distance = Math.max(area.x - x, x - area.right, area.y - y, y - area.bottom);
      if (distance < reach) [reach, nearest] = [distance, href];
    }
    return nearest;
  }

  /** A tap on a link is none on what the text stands on. */
  private followLink(pointer: Pointer): void {
    const { x, y } = this.globalToLocal(pointer.stageX, pointer.stageY);
    const href = this.linkAt(x, y);
    if (href !== undefined && this.event(TextEvent.LINK, href)) pointer.stopPropagation();
  }
}

function pictureOf({ src, isAnimated }: InlinePicture): DisplayNode {
  const picture = isAnimated ? new Clip(src) : new Picture(src);
  picture.mouseEnabled = false;
  return picture;
}

/** A picture counts as one letter. */
function lengthOf(content: Run["content"]): number {
  return typeof content === "string" ? content.length : 1;
}

function lettersIn({ lines }: Block): number {
  return lines
    .flatMap(({ pieces }) => pieces)
    .reduce((sum, { content }) => sum + lengthOf(content), 0);
}
