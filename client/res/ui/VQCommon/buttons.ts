import {
  measures,
  onPaper,
  type PartName,
  qualities,
  type State,
  type TextStyle,
  texts,
} from "../../../../art/parts";
import type { SignKey } from "../../../../art/things";
import {
  column,
  type Common,
  type Component,
  controller,
  type Fields,
  group,
  loader,
  type Members,
  row,
  stack,
  UIButton,
} from "../../../../engine";
import type { VQPriceButton } from "../../../src/module/kit/VQPriceButton";
import type { VQPurchaseButton } from "../../../src/module/kit/VQPurchaseButton";
import { labelled } from "./labels";
import { icon, part, type PartOptions, sign, signURL, traitsOf, widget } from "./parts";
import { reddot, rimReddot } from "./Reddot";
import { nameBelow } from "./SuitedText";
import { heading, styled } from "./texts";

export type ButtonKind = "primary" | "secondary" | "danger" | "plain" | "blue";
export type RoundKind = "close" | "back" | "next" | "info" | "add" | "more" | "less";

export interface ButtonOptions extends Common {
  kind?: ButtonKind;
  /** "main" 420 x 144, "pair" 380 x 136, "middle" 320 x 120, "row" 232 x 96. */
  size?: keyof typeof measures.buttons;
  /** In front of the title: a sign, or the address of any picture. */
  sign?: SignKey;
  icon?: string;
}

type None = Record<never, never>;

const pages = () => controller("up", "down", "selected", "disabled");

/** A part that follows the button which it belongs to. */
export const face = (
  name: PartName,
  options: PartOptions = { inset: 0 },
  selected: State = "selected",
) =>
  part(name, options).on("m_button", {
    down: { state: "pressed" },
    selected: { state: selected },
    disabled: { state: "disabled" },
  });

/** A part's `content` or `label` as a placement. */
export const within = ([x, y, width, height]: readonly number[]): Common => ({
  x,
  y,
  width,
  height,
});

/** A style's colours, for words that change them with a page. */
const inks = ({ fill, stroke }: Pick<TextStyle, "fill" | "stroke">) => ({
  fill,
  strokeColor: stroke?.colour,
  stroke: stroke?.width ?? 0,
});

/** The body that all buttons with a lip share, and what their words need to know of it. */
function lipped({
  kind = "primary",
  size = "middle",
  sign: key,
  icon: url,
  ...place
}: ButtonOptions) {
  const name = `${kind}Button` as const;
  const [wide, high] = measures.buttons[size];
  const { width = wide, height = high } = place;
  const { padding, style, content } = traitsOf(name, { width, height });
  const sunk = traitsOf(name, { width, height, state: "pressed" }).content[1] - content[1];
  const grey = traitsOf(name, { width, height, state: "disabled" }).style;
  return {
    box: { padding, ...place, width, height },
    name,
    style,
    room: content[2],
    picture: key ? signURL(key) : url,
    sinks: { down: { offsetY: sunk } },
    greys: { disabled: inks(grey) },
  };
}

/** `grayed` shows the grey face and still takes taps, so that the view can say why. */
export function button<D extends Members = None>(
  title: string,
  options: ButtonOptions = {},
  extra = {} as D,
) {
  const { box, name, style, room, picture, sinks, greys } = lipped(options);
  const side = Math.round(style.size * 1.25);
  const fitting = picture === undefined ? { grow: 1 } : { maxWidth: room - side - 8 };
  const color = options.sign && options.kind === "plain" ? onPaper.main : undefined;
  return widget(
    "Button",
    stack(box, {
      m_bg: face(name),
      words: row(
        { fillX: true, gap: 8, justify: "center" },
        {
          m_icon: icon(picture, side, { visible: picture !== undefined }).with({ color }),
          m_title: styled(style)(title, fitting).on("m_button", greys),
        },
      ).on("m_button", sinks),
      m_button: pages(),
      extra: group({ inset: 0 }, extra),
    }),
    UIButton,
  );
}

/** Lies over the plain button that has been chosen of several. */
export const chosen = (title: string, options: ButtonOptions = {}) =>
  button(title, { kind: "blue", size: "row", ...options }).with({ touchable: false });

/** Red that is read on every face. */
const LACKING = { fill: onPaper.warning, strokeColor: "#FFFFFF" };

function declarePriceButton<D extends Members>(title: string, options: ButtonOptions, extra: D) {
  const { box, name, style, room, picture, sinks, greys } = lipped(options);
  const size = Math.max(32, style.size - 8);
  return widget(
    "PriceButton",
    stack(box, {
      m_bg: face(name),
      words: column({
        m_title: styled(style)(title, { fontSize: size, height: size + 8, maxWidth: room }).on(
          "m_button",
          greys,
        ),
        m_bill: row(
          { gap: 6, height: size + 6 },
          {
            m_icon: icon(picture, size + 8),
            m_price: styled(style)("", {
              fontSize: size,
              maxWidth: room - size - 14,
              minFontSize: 0,
              markup: true,
            })
              .on("m_button", greys)
              .on("m_stock", { lacking: LACKING }),
          },
        ),
      }).on("m_button", sinks),
      m_button: pages(),
      m_stock: controller("enough", "lacking"),
      extra: group({ inset: 0 }, extra),
    }),
    UIButton,
  );
}

export const UI_PriceButton = declarePriceButton<None>("", {}, {});

/** The title above a price: `m_icon` is the currency, `m_price` the number. */
export const priceButton = <D extends Members = None>(
  title: string,
  options: ButtonOptions = {},
  extra = {} as D,
) => declarePriceButton(title, options, extra) as unknown as Component<VQPriceButton & Fields<D>>;

function declarePurchaseButton(options: ButtonOptions) {
  const { box, name, style, room, picture, sinks, greys } = lipped(options);
  const go = inks(lipped({ ...options, kind: "secondary" }).style);
  return widget(
    "PurchaseButton",
    stack(box, {
      m_bg: face(name).shownOn("m_form", "open"),
      m_goBg: face("secondaryButton").shownOn("m_form", "go"),
      words: column({
        m_title2: styled(style)("", { fontSize: 30, maxWidth: room, visible: false }).on("m_form", {
          go,
        }),
        line: row(
          { gap: 6 },
          {
            m_icon: icon(picture, style.size + 8, { visible: false }),
            m_title: styled(style)("", { maxWidth: room })
              .on("m_form", { go })
              .on("m_button", greys)
              .on("m_stock", { lacking: LACKING }),
          },
        ),
      })
        .on("m_button", sinks)
        .shownOn("m_form", "open", "go"),
      m_stamp: labelled("stamp", "已购买", { pivot: 0.5, rotation: -8 }).shownOn("m_form", "done"),
      m_button: pages(),
      m_form: controller("open", "go", "done"),
      m_stock: controller("enough", "lacking"),
      m_red: reddot().with({ visible: false }),
    }),
    UIButton,
  );
}

export const UI_PurchaseButton = declarePurchaseButton({});

/** The button of whatever may be free, for money, or for goods: `setType(form, value)` says which. */
export const purchaseButton = (options: ButtonOptions = {}) =>
  declarePurchaseButton(options) as unknown as Component<VQPurchaseButton>;

/** A small round button: one of those with a sign of their own, or `{ sign }` for any other. */
export function roundButton(kind: RoundKind | { sign: SignKey }, side = 100, options?: Common) {
  const isOwn = typeof kind === "string";
  const { content } = traitsOf("roundButton", { width: side, height: side });
  return widget(
    "RoundButton",
    group(
      { width: side, height: side, ...options },
      {
        m_bg: face(isOwn ? `${kind}Button` : "roundButton"),
        m_icon: loader(isOwn ? "" : signURL(kind.sign), within(content)).on("m_button", {
          down: { offsetY: 4 },
        }),
        m_button: pages(),
      },
    ),
    UIButton,
  );
}

/** Words to tap, with an arrow behind them. */
export const linkButton = (
  title: string,
  { color = qualities[5].onPaper, ...place }: Common & { color?: string } = {},
) =>
  widget(
    "LinkButton",
    row(place, {
      m_title: heading(title, { fontSize: 38, color }),
      m_icon: sign("right", 40, { color }),
    }),
    UIButton,
  );

/** A sign on its medal, only to look at: the head of a row. */
export const medal = (
  name: SignKey | "" = "",
  side: number = measures.medals.row,
  options?: Common,
) =>
  widget(
    "Medal",
    stack(
      { width: side, height: side, ...options },
      {
        m_bg: part("medal", { inset: 0 }),
        m_icon: icon(name && signURL(name), side * 0.75),
        m_red: rimReddot(side),
      },
    ),
  );

/** The body of an `entrance`, for one with further members. */
export const entranceBox = <D extends Members = None>(
  title: string,
  name: SignKey | "" = "",
  side: number = measures.medals.entrance,
  options?: Common,
  extra = {} as D,
) =>
  stack(
    { width: side, height: side, ...options },
    {
      m_bg: face("medal"),
      m_icon: icon(name && signURL(name), side * 0.75).on("m_button", {
        disabled: { alpha: 0.55 },
      }),
      m_title: nameBelow(title, {
        centerX: 0,
        // From the medal's edge on: between the two no finger falls through.
        top: side,
        height: 44,
        maxWidth: Math.max(164, side),
      }),
      extra: group({ inset: 0 }, extra),
      m_time: labelled("timeTag", "", { centerX: 0, bottom: -4, visible: false }),
      m_red: rimReddot(side),
      m_button: pages(),
    },
  );

/** The way into a function: a medal, its caption below, and `m_time` over its foot once that is shown. */
export const entrance = (title: string, name?: SignKey | "", side?: number, options?: Common) =>
  widget("Entrance", entranceBox(title, name, side, options), UIButton);

/** The one great thing to do on a scene. */
export function mainAction<D extends Members = None>(
  title: string,
  name: SignKey,
  options?: Common,
  extra = {} as D,
) {
  const { content, label = content, style } = traitsOf("mainAction");
  const grey = traitsOf("mainAction", { state: "disabled" }).style;
  return widget(
    "MainAction",
    group(
      { width: 316, height: 316, ...options },
      {
        m_bg: face("mainAction"),
        words: group({
          m_icon: loader(signURL(name), within(content)),
          m_title: styled(style)(title, within(label)).on("m_button", {
            disabled: { style: grey },
          }),
        }).on("m_button", { down: { offsetY: 7 } }),
        m_button: pages(),
        extra: group({ inset: 0 }, extra),
      },
    ),
    UIButton,
  );
}

/** On the lower deck of a battle; gold while it is `selected`. */
export function deckButton(title: string, name: SignKey, options?: Common) {
  const { style } = traitsOf("deckButton");
  const lit = String(traitsOf("deckButton", { state: "selected" }).style.fill);
  return widget(
    "DeckButton",
    stack(
      { width: 236, height: 106, ...options },
      {
        m_bg: face("deckButton"),
        words: row(
          { gap: 12 },
          {
            m_icon: sign(name).on("m_button", { selected: { color: lit } }),
            m_title: styled(style)(title, { maxWidth: 130 }).on("m_button", {
              selected: { fill: lit },
            }),
          },
        ).on("m_button", { down: { offsetY: 4 } }),
        m_button: pages(),
      },
    ),
    UIButton,
  );
}

/** One of the five pages on the bottom bar. */
export function bottomPage<D extends Members = None>(
  title: string,
  name: SignKey,
  extra = {} as D,
) {
  const [off, on] = [traitsOf("bottomPage"), traitsOf("bottomPage", { state: "selected" })];
  return widget(
    "BottomPage",
    group(
      { width: 216, height: 216 },
      {
        m_bg: part("bottomPage", { inset: 0, bleed: "bottom", state: "selected" }).shownOn(
          "m_button",
          "selected",
        ),
        m_icon: loader(signURL(name), within(off.content)).on("m_button", {
          selected: within(on.content),
          disabled: { alpha: 0.5 },
        }),
        m_title: styled(off.style)(title, within(off.label!)).on("m_button", {
          selected: { style: on.style, ...within(on.label!) },
          disabled: { fill: texts.least.fill },
        }),
        m_red: reddot()
          .with({ right: 41, top: 23 })
          .on("m_button", { selected: { alpha: 0 } }),
        m_button: pages(),
        extra: group({ inset: 0 }, extra),
      },
    ),
    UIButton,
  );
}
