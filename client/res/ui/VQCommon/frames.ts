import "./emptyPaper";
import "./groundBehind";
import "./moreSign";

import { measures, motions, veils } from "../../../../art/parts";
import {
  type Box,
  type BoxOptions,
  column,
  type Fields,
  group,
  type Members,
  row,
  shape,
  transition,
  type UI,
  type UIButton,
  type UIComponent,
  UIImage,
  UIShape,
} from "../../../../engine";
import { roundButton } from "./buttons";
import { closers } from "./closers";
import { ribbon } from "./labels";
import { part, traitsOf, type UIPart, widget } from "./parts";

export interface FrameOptions<C, T> extends Pick<
  BoxOptions,
  "width" | "height" | "minHeight" | "gap" | "align" | "padding" | "justify"
> {
  title: string;
  /** The key of the close button, "m_btn_close" unless told; `false` leaves it out. */
  close?: C | false;
  /** The key of the ribbon, "m_ribbon" unless told. */
  titleKey?: T;
}

type None = Record<never, never>;
type Ribbon = UI<ReturnType<typeof ribbon>>;
type Framed<D, E, C extends string, T extends string> = Box<
  Fields<D> &
    Fields<E> &
    Record<C, UIButton> &
    Record<T, Ribbon> & { m_mask: UIComponent; m_window: UIComponent }
>;

/** A window opens by growing or sliding with all that is in it: its dim layer reaches this far beyond the screen. */
const BEYOND = 4000;
/** A ribbon rises over its window, which hangs lower for it. */
const BELOW_MIDDLE = 30;

/** Darkens the screen behind a window and takes its taps. */
export const dim = (alpha: number = veils.dim.alpha) =>
  widget(
    "Dim",
    group(
      { inset: 0 },
      {
        veil: shape(veils.dim.colour, { inset: -BEYOND, alpha, opaque: true }),
        fadeIn: transition(
          [{ target: "veil", duration: motions.dimIn.milliseconds / 1000, from: { alpha: 0 } }],
          {
            autoPlay: true,
          },
        ),
      },
    ),
  );

/** The body of a view that covers the screen. Its backgrounds reach behind notch and home bar. */
export const screen = <D extends Members>(members: D) =>
  group(members).setup((view) => {
    for (const child of view.makeFullScreen().children) {
      const isGround = child instanceof UIImage || child instanceof UIShape;
      if (isGround && child.placement.inset === 0)
        child.set({ bleed: child.placement.bleed ?? true });
    }
  });

function framed<D extends Members, E extends Members, C extends string, T extends string>(
  paper: "window" | "dialog",
  { title, close, titleKey, ...box }: FrameOptions<C, T> & BoxOptions,
  members: D,
  around: E,
): Framed<D, E, C, T> {
  const closeKey = close ?? "m_btn_close";
  const closeButton = closeKey && { [closeKey]: roundButton("close", 100, { right: 4, top: -42 }) };
  return screen({
    m_mask: dim(),
    m_window: column(
      { centerX: 0, pivot: 0.5, padding: traitsOf(paper).padding, ...box },
      {
        frame: part(paper, { inset: 0 }),
        ...(paper === "dialog" && { heightLines: part("heightLines", { inset: 44 }) }),
        ...members,
        [titleKey ?? "m_ribbon"]: ribbon(title, {
          centerX: 0,
          top: -measures.ribbonRise,
          minWidth: paper === "window" ? 470 : 420,
        }),
        ...closeButton,
      },
    ),
    ...around,
  }).setup((_, { owner }) => {
    // A window without a close button is left by its own buttons only.
    if (closeKey)
      closers.set(owner, { mask: owner.getChild("m_mask"), button: owner.getChild(closeKey) });
  }) as unknown as Framed<D, E, C, T>;
}

/**
 * A whole view: dim layer, frame, ribbon and close button. `members` lie in a column 924 wide, in which
 * one should `grow`; `around` lies on the screen over it. Without a height it is as high as the screen allows,
 * and with a `minHeight` alone as high as its `countedRows` need: for few rows that are known as it opens.
 */
export function windowFrame<
  D extends Members,
  E extends Members = None,
  C extends string = "m_btn_close",
  T extends string = "m_ribbon",
>(options: FrameOptions<C, T>, members: D, around = {} as E) {
  const { y, width, height } = measures.window;
  const { height: screenHeight } = measures.screen;
  const whole = { top: y, bottom: screenHeight - y - height };
  // At its highest it begins where a whole one does, below the currencies.
  const middle = { centerY: BELOW_MIDDLE, maxHeight: 2 * (screenHeight / 2 + BELOW_MIDDLE - y) };
  const place = options.height || options.minHeight ? middle : whole;
  return framed("window", { width, gap: 16, ...place, ...options }, members, around);
}

/** The same for one question: in the middle, as high as its members, which have 820 of width. */
export function dialogFrame<
  D extends Members,
  E extends Members = None,
  C extends string = "m_btn_close",
  T extends string = "m_ribbon",
>(options: FrameOptions<C, T>, members: D, around = {} as E) {
  return framed(
    "dialog",
    { width: measures.dialogWidth, centerY: 0, gap: 32, ...options },
    members,
    around,
  );
}

/** For the list of a window with a `minHeight`: its rows add to the height. */
export const countedRows = {
  fillX: true,
  fillY: true,
  margin: -6,
  padding: 6,
  gap: 14,
} as const;

export interface TipOptions extends BoxOptions {
  /** A head high enough for an item's cell. */
  tall?: boolean;
}

/** A dark box for beside what is tapped: `head` in a row on the colour of `m_tipBg.quality`, `members` below. */
export const tipFrame = <H extends Members, D extends Members>(
  { tall = false, ...box }: TipOptions,
  head: H,
  members: D,
): Box<Fields<H> & Fields<D> & { m_tipBg: UIPart }> =>
  column(
    { width: tall ? 860 : 560, pivot: 0.5, align: "stretch", ...box },
    {
      m_tipBg: part(tall ? "itemTip" : "headedTip", { inset: 0 }),
      head: row({ height: tall ? 214 : 120, gap: 30, padding: [10, 40, 0, 40] }, head),
      lines: column({ gap: 8, padding: [32, 40], minHeight: 96 }, members),
    },
  ) as Box<Fields<H> & Fields<D> & { m_tipBg: UIPart }>;

/** The paper of a growth page, at the foot of the screen. */
export const pageSheet = <D extends Members>(options: BoxOptions, members: D) =>
  column(
    {
      left: 0,
      right: 0,
      bottom: 0,
      height: measures.screen.height - measures.pageSheet,
      gap: 24,
      padding: traitsOf("sheet").padding,
      ...options,
    },
    { sheet: part("sheet", { inset: 0, bleed: "bottom" }), ...members },
  );
