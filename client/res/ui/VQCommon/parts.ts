import {
  natureOf,
  type Part,
  part as design,
  type PartName,
  type Quality,
  sizeOf,
  type State,
  texture,
  type Wish,
} from "../../../../art/parts";
import { svg } from "../../../../art/svg";
import type { SignKey } from "../../../../art/things";
import {
  type Box,
  type Common,
  Component,
  type Drawing,
  loader,
  type Make,
  maker,
  type Size,
  type Spacing,
  type TextStyle,
  UIComponent,
  UIImage,
  type UILoader,
} from "../../../../engine";

export const PACKAGE = "VQCommon";

/** A bar that fills asks for hundreds of widths; the table starts anew at this many drawings. */
const MOST_DRAWINGS = 400;

/** What windows are made of: a tap on it is none on what lies behind, such as a mask that closes them. */
const PAPERS: ReadonlySet<PartName> = new Set([
  "window",
  "dialog",
  "sheet",
  "ribbon",
  "tip",
  "headedTip",
  "itemTip",
  "deck",
  "bottomBar",
  "pagesBar",
  "dropList",
] as const);

const drawings = new Map<string, Drawing>();

/** More than most windows show. */
const MOST_TEXTS = 40;

/** What is still to be painted, by key: some kilobytes each, and mostly wanted once. */
const texts = new Map<string, string>();

export type PartOptions = Common &
  Partial<Pick<UIPart, "state" | "quality" | "count" | "value" | "color">>;

/** A part of `art/parts`, drawn for the size that it is laid out at. */
export class UIPart extends UIImage {
  private wish: Pick<Partial<Wish>, "state" | "quality" | "count" | "value"> = {};

  constructor(private design: PartName) {
    super();
    if (PAPERS.has(design)) this.opaque = true;
    this.redraw({});
  }

  get part(): PartName {
    return this.design;
  }
  set part(name: PartName) {
    if (name === this.design) return;
    this.design = name;
    this.redraw({});
  }

  get state(): State {
    return this.wish.state ?? "normal";
  }
  set state(state: State) {
    if (state !== this.state) this.redraw({ state });
  }

  /** A grade from 1 to 7, a higher one looks like 7; 0 is none. */
  get quality(): number {
    return this.wish.quality ?? 0;
  }
  set quality(grade: number) {
    const quality = grade >= 1 ? (Math.min(grade, 7) as Quality) : undefined;
    if (quality !== this.wish.quality) this.redraw({ quality });
  }

  /** How many stars, beads, dots or steps there are. */
  get count(): number {
    return this.wish.count ?? 5;
  }
  set count(count: number) {
    if (count !== this.wish.count) this.redraw({ count });
  }

  /** How many of them are lit. */
  get value(): number {
    return this.wish.value ?? 3;
  }
  set value(value: number) {
    if (value !== this.wish.value) this.redraw({ value });
  }

  protected override measure(): Size {
    const [width, height] = sizeOf(this.design);
    return { width, height };
  }

  private redraw(change: UIPart["wish"]): void {
    const wish = (this.wish = { ...this.wish, ...change });
    const name = this.design;
    this.source = (width, height) => drawingOf(name, { ...wish, width, height });
  }
}

/** Any part by its name. As a ground: `part("inset", { inset: 0 })`. */
export const part = (name: PartName, options?: PartOptions): Make<UIPart> =>
  maker(() => new UIPart(name), options);

/** Under the feet of a figure that stands on drawn ground; goes before its holder, whose `x` and `y` it takes. */
export const footShadow = (x: number, y: number, width: number): Make<UILoader> =>
  loader("dynamic/figure/shadow.png", {
    x: x - width / 2,
    y: y - width * 0.16,
    width,
    height: width * 0.28,
    touchable: false,
  });

/** By its key, or by the Chinese name of a function. */
export const signURL = (name: SignKey | (string & {})): string => `dynamic/sign/${name}.png`;

/** A picture of so many units square: an item, a face, or whatever the code puts in. */
export const icon = (url = "", side = 96, options?: Common): Make<UILoader> =>
  loader(url, { width: side, height: side, ...options });

/** A sign of the game. Those of one colour, such as arrows, take `color`: without it they are lost on paper. */
export const sign = (
  name: SignKey,
  side = 64,
  options?: Common & { color?: string },
): Make<UILoader> => icon(signURL(name), side, options);

/** A component with members of its own that is no item of a package. */
export const widget = <F, C extends UIComponent = UIComponent>(
  name: string,
  body: Box<F>,
  base?: new () => C,
): Component<C & F> => new Component(PACKAGE, name, body, base ?? UIComponent);

type Traits = Pick<Part, "box" | "content" | "label"> & { padding: Spacing; style: TextStyle };

const traits = new Map<string, Traits>();

/**
 * What a part says of the things on it: the room around its content, and the style of its text. To
 * tell that it has to be drawn, and a package asks for the same few parts again and again.
 */
export function traitsOf(name: PartName, wish: Partial<Wish> = {}): Traits {
  const key = `${name} ${JSON.stringify(wish)}`;
  let known = traits.get(key);
  if (!known) traits.set(key, (known = readTraits(name, wish)));
  return known;
}

function readTraits(name: PartName, wish: Partial<Wish>): Traits {
  const [wide, high] = sizeOf(name);
  const { box, content, label, text } = design(name, wish);
  const [x, y, width, height] = content;
  const padding = [
    y,
    (wish.width ?? wide) - x - width,
    (wish.height ?? high) - y - height,
    x,
  ] as const;
  return {
    box,
    content,
    label,
    padding,
    style: { align: "center", size: 36, weight: 400, fill: "#FFFFFF", ...text },
  };
}

function drawingOf(name: PartName, asked: Partial<Wish> & Size): Drawing {
  const [wide, high] = sizeOf(name);
  const wish = {
    ...asked,
    width: Math.round(asked.width) || wide,
    height: Math.round(asked.height) || high,
  };
  const look = [name, wish.state ?? "normal", wish.quality, wish.count, wish.value].join();
  const id = `${look} ${wish.width} ${wish.height}`;
  let drawing = drawings.get(id);
  if (!drawing) {
    const whole = design(name, wish);
    const { box, slices, drawing: body } = texture(name, wish);
    const key = `${look} ${box.join()}`;
    texts.set(key, body);
    const [oldest] = texts.keys();
    if (texts.size > MOST_TEXTS) texts.delete(oldest);
    drawing = {
      key,
      box,
      size: [wish.width + box[2] - whole.box[2], wish.height + box[3] - whole.box[3]],
      slices,
      ...natureOf(name),
      svg() {
        const text = texts.get(key) ?? texture(name, wish).drawing;
        texts.delete(key);
        return svg(text, box);
      },
    };
    if (drawings.size >= MOST_DRAWINGS) drawings.clear();
    drawings.set(id, drawing);
  }
  return drawing;
}
