/** What a collectible is, and how a new one is presented. */
import {
  column,
  component,
  controller,
  group,
  list,
  loader,
  row,
  shape,
  stack,
  transition,
  type UI,
} from "../../../../engine";
import {
  banner,
  button,
  chip,
  dim,
  headingOnDark,
  nameText,
  noteOnDark,
  onDark,
  paragraphOnDark,
  part,
  plaque,
  screen,
  tipLine,
  toggle,
} from "../VQCommon";
import { celebrates } from "../VQCommon/showcase";
import { PACKAGE, piece } from "./parts";

/**
 * The entry of every list of attributes here, in the boxes of a comparison as well as under a new
 * collectible, so a change to it shows in both.
 */
const TipLine = component(
  PACKAGE,
  "TipLine",
  row({ fillX: true }, { m_line: tipLine("", "", { fillX: true }) }),
);
export type TipLine = UI<typeof TipLine>;

/**
 * The side of the square for the piece, whatever its cells; a larger one must be scaled down to
 * it. The words beside it get what is left of the box: 520 - 54 of padding - 170 - 20 of gap = 276
 * units, which is why the name wraps.
 */
const SIDE = 170;

/** One of the two boxes of a comparison. */
const TipBox = component(
  PACKAGE,
  "TipBox",
  column(
    { width: 520, align: "stretch", opaque: true },
    {
      m_tipBg: part("itemTip", { inset: 0 }),
      head: row(
        { height: 214, gap: 20, padding: [10, 24, 0, 30] },
        {
          place: stack({ width: SIDE, height: SIDE }, { m_piece: piece }),
          words: column(
            { grow: 1, align: "start", gap: 8 },
            {
              m_name: headingOnDark("", { fillX: true, wrap: true }),
              chips: row({ gap: 8 }, { m_grade: chip(""), m_size: chip("", "dark") }),
              m_worth: noteOnDark("", { color: onDark.value }),
            },
          ),
        },
      ),
      lines: column(
        { gap: 6, padding: [22, 26, 30, 26], align: "stretch" },
        {
          m_laid: noteOnDark("正在陈列", { color: onDark.gain }),
          m_props: list(TipLine, { fillX: true, gap: 4, scroll: false }),
          m_traits: list(TipLine, { fillX: true, gap: 4, scroll: false }),
          m_suit: noteOnDark("", { fillX: true, wrap: true }),
          m_suitProps: list(TipLine, { fillX: true, gap: 4, scroll: false }),
          m_desc: paragraphOnDark("", { fillX: true }),
          m_origin: noteOnDark("", { fillX: true, wrap: true }),
          m_lockRow: row(
            { fillX: true, height: 96, justify: "between" },
            { words: noteOnDark("锁上，就不会被分解"), m_lock: toggle() },
          ),
          m_buttons: row(
            { fillX: true, gap: 14, justify: "center" },
            {
              m_btn_share: button("分享", { kind: "blue", size: "row" }),
              m_btn_use: button("换上", { size: "row" }),
            },
          ),
        },
      ),
    },
  ),
);
/**
 * The box has no fixed height and grows with its lines. None of them hangs on a controller, so
 * `m_laid`, `m_suit`, `m_lockRow` and `m_buttons` are shown until code hides those that do not
 * apply to the piece.
 */
export type TipBox = UI<typeof TipBox>;

/**
 * Two boxes and the gap take 2 * 520 + 16 = 1056 units, which leaves 24 on a screen 1080 wide, so
 * a box can hardly grow wider. Aligned at the start, they keep their heads level however much
 * their lines differ in length.
 */
export const UI_VQCollectionTipsView = component(
  PACKAGE,
  "VQCollectionTipsView",
  screen({
    m_mask: dim(0.5),
    boxes: row(
      { centerX: 0, centerY: 0, gap: 16, align: "start" },
      {
        /** The one that lies on the deck, to compare with. */
        m_other: TipBox,
        m_own: TipBox,
      },
    ),
  }),
);
export type UI_VQCollectionTipsView = UI<typeof UI_VQCollectionTipsView>;

/**
 * An empty place for an effect, with the centre and size of `m_light`. The three lie over one
 * another and over the piece, and let touches through to what is beneath.
 */
const effect = () =>
  loader("", { centerX: 0, centerY: -260, width: 900, height: 900, touchable: false });

/**
 * `m_style` splits the screen in two: 0 has the dust and the call to blow it off, 1 the worth, the
 * attributes and the hint to close. The dust, 720 wide, covers the place of 560 and comes in with
 * the same delay, offset, scale and ease, so the two move as one. Its alpha has a step of its own:
 * full after 0.08 seconds, while the piece takes 0.5 to fade in. With equal times the piece would
 * show through.
 */
export const UI_VQCollectionGetNewView = component(
  PACKAGE,
  "VQCollectionGetNewView",
  screen({
    m_mask: dim(0.94),
    rays: part("rays", { centerX: 0, centerY: -260, width: 1500, height: 1500, alpha: 0.6 }),
    m_light: part("light", { centerX: 0, centerY: -260, width: 900, height: 900, quality: 5 }),
    m_banner: banner("新藏品", "reward", { centerY: -760 }),
    m_place: stack(
      { centerX: 0, centerY: -260, width: 560, height: 560, touchable: false },
      { m_piece: piece },
    ),
    /** Under its dust, until somebody has looked at it closely. */
    dust: group(
      { centerX: 0, centerY: -270, width: 720, height: 720, touchable: false },
      { cloud: loader("dynamic/ui/collection/dust.png", { inset: 0 }) },
    ).shownOn("m_style", 0),
    m_fx0: effect(),
    m_fx1: effect(),
    m_fx2: effect(),
    m_name: plaque("", { centerX: 0, centerY: 100 }),
    unknown: column(
      { centerX: 0, centerY: 290, gap: 18 },
      {
        words: nameText("盖着一层土，看不真切"),
        hint: headingOnDark("点一下，吹开看看"),
      },
    ).shownOn("m_style", 0),
    known: column(
      { centerX: 0, centerY: 450, width: 800, gap: 10, padding: [26, 30] },
      {
        ground: shape("#08151EE0", { inset: 0, radius: 30 }),
        m_worth: headingOnDark("", { color: onDark.value }),
        m_props: list(TipLine, { fillX: true, gap: 6, scroll: false }),
        m_desc: paragraphOnDark("", { fillX: true, align: "center" }),
      },
    ).shownOn("m_style", 1),
    m_hint: noteOnDark("点击空白处收好", { centerX: 0, bottom: 190 })
      .setup(celebrates)
      .shownOn("m_style", 1),
    m_style: controller(2),
    m_t0: transition([
      { target: "m_banner", duration: 0.3, from: { scale: 1.6, alpha: 0 }, ease: "backOut" },
      {
        target: "m_place",
        at: 0.1,
        duration: 0.5,
        from: { offsetY: 160, scale: 0.3, alpha: 0 },
        ease: "backOut",
      },
      // It comes under its dust: nobody sees what it is before.
      {
        target: "dust",
        at: 0.1,
        duration: 0.5,
        from: { offsetY: 160, scale: 0.3 },
        ease: "backOut",
      },
      { target: "dust", at: 0.1, duration: 0.08, from: { alpha: 0 } },
      {
        target: "m_name",
        at: 0.5,
        duration: 0.25,
        from: { scale: 0.4, alpha: 0 },
        ease: "backOut",
      },
    ]),
    m_t1: transition([
      { target: "m_light", duration: 0.5, from: { scale: 0.3, alpha: 0 }, ease: "cubicOut" },
      { target: "m_place", duration: 0.4, from: { scale: 1.5 }, ease: "backOut" },
      { at: 0.2, label: "effect" },
      {
        target: "known",
        at: 0.3,
        duration: 0.3,
        from: { offsetY: 60, alpha: 0 },
        ease: "cubicOut",
      },
    ]),
  }),
);
/**
 * `m_t0` is the arrival and lasts 0.75 seconds, until the name is there. `m_t1` is the reveal, and
 * needs `m_style` at 1 beforehand, since `known`, which it fades in from 0.3 to 0.6, is hidden
 * otherwise. Its label "effect" at 0.2 moves nothing: it marks the moment for whoever plays the
 * transition.
 */
export type UI_VQCollectionGetNewView = UI<typeof UI_VQCollectionGetNewView>;
