import { measures, onDark, onPaper, type PartName, type State } from "../../../../art/parts";
import {
  type BoxOptions,
  column,
  type Common,
  loader,
  type Make,
  type Members,
  row,
} from "../../../../engine";
import { part, sign, traitsOf, type UIPart, widget } from "./parts";
import { bodyOnDark, heading, headingOnDark, note, body } from "./texts";

export interface GroundOptions extends BoxOptions {
  /** "column" unless told. */
  layout?: "row" | "column" | "stack" | "free" | "grid";
}

export interface RowOptions extends GroundOptions {
  state?: State;
  /** The look for pages of the cell's controller: `{ m_state: { 0: "new", 2: "done" } }`. */
  follows?: Record<string, Record<string | number, State>>;
}

/** One that closes the screen off below goes on behind the home bar. */
const isFoot = ({ left, right, bottom }: BoxOptions) => left === 0 && right === 0 && bottom === 0;

/** Members on any part, inside the room that the part leaves for them. */
export const ground = <D extends Members>(name: PartName, options: GroundOptions, members: D) =>
  column(
    { padding: traitsOf(name).padding, gap: 16, ...options },
    {
      ground: part(name, { inset: 0, bleed: isFoot(options) ? "bottom" : undefined }),
      ...members,
    },
  );

/** Sunk into paper, as wide as its box: rewards, numbers. */
export const inset = <D extends Members>(options: GroundOptions, members: D) =>
  ground("inset", { fillX: options.width === undefined, ...options }, members);

const ROW: BoxOptions = {
  width: 924,
  height: measures.rows.tall,
  gap: 20,
  padding: [0, 22, 0, 38],
};

function rowPaper(state: State | undefined, follows: RowOptions["follows"] = {}): Make<UIPart> {
  let paper = part("row", { inset: 0, state });
  for (const [key, states] of Object.entries(follows)) {
    const looks = Object.entries(states).map(([page, look]) => [page, { state: look }]);
    paper = paper.on(key, Object.fromEntries(looks));
  }
  return paper;
}

/** A row that is no cell of a list. It names no field, so a view may have several. */
export const fixedRow = <D extends Members>(
  { state, follows, ...options }: RowOptions,
  members: D,
) => row({ ...ROW, ...options }, { paper: rowPaper(state, follows), ...members });

/** The body of a list's cell, 924 x 190 unless told. Its look is `m_rowBg.state`, or `follows` a controller. */
export const listRow = <D extends Members>(
  { state, follows, ...options }: RowOptions,
  members: D,
) => row({ ...ROW, ...options }, { m_rowBg: rowPaper(state, follows), ...members });

/** The same upright: goods in a grid of three. */
export const card = <D extends Members>(options: RowOptions, members: D) =>
  listRow(
    {
      layout: "column",
      width: 300,
      height: 440,
      gap: 12,
      padding: [20, 16, 28, 16],
      justify: "between",
      ...options,
    },
    members,
  );

/** Lines of text that take the rest of a row. */
export const lines = <D extends Members>(members: D, options?: BoxOptions) =>
  column({ grow: 1, align: "stretch", ...options }, members);

/** The buttons at the foot of a window, the primary one last. */
export const buttonRow = <D extends Members>(members: D, options?: BoxOptions) =>
  row({ fillX: true, gap: 60, justify: "center", ...options }, members);

export const separator = (options?: Common) => part("separator", { fillX: true, ...options });

/** A heading between two lines that run out. */
export const sectionTitle = (title: string, options?: Common) =>
  widget(
    "SectionTitle",
    row(
      { fillX: true, gap: 18, ...options },
      {
        left: part("headingTail", { grow: 1, height: 24 }),
        m_title: heading(title, { maxWidth: 560 }),
        right: part("headingTail", { grow: 1, height: 24, state: "selected" }),
      },
    ),
  );

/** A name at the left and `m_value` at the right, on paper. */
export const valueLine = (title = "", value = "", options?: Common) =>
  widget(
    "ValueLine",
    row(
      { fillX: true, height: 64, gap: 16, ...options },
      {
        m_title: body(title, { grow: 1, color: onPaper.second }),
        m_value: heading(value, { markup: true }),
      },
    ),
  );

/** A value that is about to change: `m_value` > `m_next`. */
export const growthLine = (title = "", options?: Common) =>
  widget(
    "GrowthLine",
    row(
      { fillX: true, height: 64, gap: 16, ...options },
      {
        m_title: body(title, { grow: 1, color: onPaper.second }),
        m_value: heading("", { grow: 1, align: "right", minFontSize: 0 }),
        m_arrow: sign("right", 40, { color: onPaper.gain, margin: [0, 0, 0, 48] }),
        m_next: heading("", { grow: 1, align: "right", minFontSize: 0, color: onPaper.gain }),
      },
    ),
  );

/** A name and its value in a tip. Every other line is `dark`; in a list, by `m_bg.state = "selected"`. */
export const tipLine = (
  title = "",
  value = "",
  { dark = false, ...options }: Common & { dark?: boolean } = {},
) =>
  widget(
    "TipLine",
    row(
      { fillX: true, height: 58, gap: 16, padding: [0, 24], ...options },
      {
        m_bg: part("tipLine", { inset: 0, state: dark ? "selected" : "normal" }),
        m_title: bodyOnDark(title, { grow: 1 }),
        m_value: headingOnDark(value, { fontSize: 38, color: onDark.main, markup: true }),
      },
    ),
  );

/**
 * In place of a list that has nothing: the dog, and what to do about it. In the game it is seen once the
 * server owes no answer.
 */
export const emptyList = (title: string, hint = "", options?: Common) =>
  widget(
    "EmptyList",
    inset(
      { layout: "row", width: 740, gap: 24, justify: "center", touchable: false, ...options },
      {
        m_icon: loader("dynamic/figure/dog.png", { width: 198, height: 180 }),
        words: column(
          { align: "start", gap: 8 },
          {
            m_title: heading(title, { maxWidth: 470 }),
            m_hint: note(hint, { maxWidth: 470, wrap: true, visible: hint !== "" }),
          },
        ),
      },
    ),
  );

export const UI_EmptyList = emptyList("");
