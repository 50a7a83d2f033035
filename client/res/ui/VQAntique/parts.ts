/** What the screens of artifacts share. */
import {
  column,
  type Common,
  component,
  controller,
  group,
  list,
  loader,
  row,
  stack,
  transition,
  type UI,
  UIButton,
} from "../../../../engine";
import {
  caption,
  chip,
  heading,
  icon,
  itemCell,
  labelled,
  nameText,
  note,
  numberText,
  onPaper,
  part,
  reddot,
  sign,
  smallNote,
} from "../VQCommon";

/**
 * Shared with `screens.ts`, so that the cells here and the screens that use them are declared
 * under one package name.
 */
export const PACKAGE = "VQAntique";
/**
 * Backdrop of the collection, of the ordinary star-up screen and of the wall of skills; the screen
 * of top treasures brings its own picture.
 */
export const HALL_URL = "dynamic/ui/uibg/antique-hall.png";
/**
 * The star pictures are 58 × 56, so a cell keeps 6 of room across and 8 down. `starRow` sets a gap
 * of 0, which makes this the only space between stars: five of them take 5 × 64 = 320.
 */
export const STAR_SIDE = 64;

/** Pages of `m_tier` are the colours of the tiers: gold, red and all colours. */
export const StarCell = component(
  PACKAGE,
  "StarCell",
  stack(
    { width: STAR_SIDE, height: STAR_SIDE, touchable: false },
    {
      off: part("starsOnDark", { width: 58, height: 56, count: 1, value: 0 }),
      m_icon: part("star", { width: 58, height: 56, quality: 5, pivot: 0.5 })
        .on("m_tier", { 1: { quality: 6 }, 2: { quality: 7 } })
        .shownOn("m_lit", 1),
      m_tier: controller(3),
      m_lit: controller(2),
      m_t0: transition([
        { target: "m_icon", duration: 0.32, from: { scale: 2.4, alpha: 0 }, ease: "backOut" },
      ]),
    },
  ),
);

/** Filled by `showStarList`. */
export const starRow = (options?: Common) =>
  list(StarCell, { layout: "row", gap: 0, scroll: false, touchable: false, ...options });
/**
 * Taken from the return type, because `starRow` is a function that builds a list and not a
 * component.
 */
export type StarRow = UI<ReturnType<typeof starRow>>;

/** A tag on a string. Page n of `m_quality` is grade n + 1. */
export const SignTag = component(
  PACKAGE,
  "SignTag",
  stack(
    { height: 60, minWidth: 150, padding: [0, 26], pivot: 0.5, touchable: false },
    {
      m_bg: part("chip", { inset: 0, quality: 1 }).on(
        "m_quality",
        Object.fromEntries([1, 2, 3, 4, 5, 6, 7].map((grade) => [grade - 1, { quality: grade }])),
      ),
      words: row(
        { gap: 10 },
        { m_title: caption("", { fontSize: 34 }), m_mult: numberText("", { fontSize: 30 }) },
      ),
      m_quality: controller(7),
      m_t0: transition([
        {
          target: "words",
          duration: 0.3,
          from: { scale: 2, alpha: 0 },
          ease: "backOut",
        },
        { target: "m_bg", duration: 0.3, from: { alpha: 0 } },
      ]),
    },
  ),
);
export type SignTag = UI<typeof SignTag>;

/** Four long ones take a second line. */
export const signTags = (options?: Common) =>
  list(SignTag, {
    layout: "flow",
    gap: 14,
    justify: "center",
    maxWidth: 860,
    scroll: false,
    touchable: false,
    ...options,
  });

/** `m_arrow`: 0 none, 1 down, 2 up. */
export const PropRow = component(
  PACKAGE,
  "PropRow",
  row(
    { fillX: true, height: 60, gap: 16, touchable: false },
    {
      m_title: note("", { grow: 1, fontSize: 36 }),
      m_value: heading("", { color: onPaper.gain }),
      arrow: stack(
        { width: 44, height: 44 },
        {
          up: sign("up", 44, { color: onPaper.gain }).shownOn("m_arrow", 2),
          down: sign("down", 44, { color: onPaper.warning }).shownOn("m_arrow", 1),
        },
      ),
      m_flash: part("light", { inset: -20, alpha: 0 }),
      m_arrow: controller(3),
      m_rise: transition([
        { target: "m_flash", duration: 0.5, from: { alpha: 0.9 } },
        { target: "m_value", duration: 0.3, from: { scale: 1.5 }, ease: "backOut" },
      ]),
    },
  ),
);
/**
 * The arrow's box stays 44 wide on page 0 too, so values keep their column whether or not an arrow
 * shows. `m_rise` has no `autoPlay`, unlike `breathe` in `ArtifactBlock`: it is for whoever fills
 * the row to play it when a value has changed.
 */
export type PropRow = UI<typeof PropRow>;

/** A privilege of a top treasure with the stars at which it wakes. */
export const StarEffect = component(
  PACKAGE,
  "StarEffect",
  row(
    { fillX: true, minHeight: 72, gap: 18, touchable: false },
    {
      place: group(
        { width: 200, height: 38 },
        { m_stars: part("stars", { width: 200, height: 38, count: 5, value: 0 }) },
      ),
      m_title: smallNote("", { grow: 1, wrap: true }).on("m_lit", { 1: { color: onPaper.gain } }),
      m_flash: part("light", { inset: -30, alpha: 0 }),
      m_lit: controller(2),
      m_rise: transition([{ target: "m_flash", duration: 0.7, from: { alpha: 0.9 } }]),
    },
  ),
);
/**
 * `m_stars` here is a single picture with a count and a value, not the list of `StarCell` that
 * bears the same name in `ArtifactBlock`; the two are filled in different ways.
 */
export type StarEffect = UI<typeof StarEffect>;

/**
 * Built on `UIButton`, so a member takes taps. That is why `memberRow` leaves out the `touchable:
 * false` which `starRow` and `signTags` set.
 */
const Member = component(
  PACKAGE,
  "Member",
  column(
    { width: 190, gap: 4 },
    {
      m_item: itemCell(132),
      m_title: caption("", { fontSize: 30, maxWidth: 188 }),
      /** 0 not owned, 1 owned, 2 shown at the moment. */
      m_style: controller(3),
    },
  ),
  UIButton,
);
export type Member = UI<typeof Member>;

/**
 * The options come last and win over the defaults. Nothing scrolls, so the place must hold all
 * members: three need 3 × 190 + 2 × 10 = 590, five need 990.
 */
export const memberRow = (options?: Common) =>
  list(Member, { layout: "row", gap: 10, scroll: false, ...options });

/** The suit of a piece, filled by `showSuit`. `m_has` is 1 when there is one. */
export const SuitBlock = component(
  PACKAGE,
  "SuitBlock",
  column(
    { fillX: true, gap: 10 },
    {
      m_lab_name: heading("", { fontSize: 36 }).shownOn("m_has", 1),
      m_list: memberRow().shownOn("m_has", 1),
      m_lab_effDesc: note("", { wrap: true, fillX: true, markup: true }).shownOn("m_has", 1),
      none: note("它不爱结伴，自己待着。").shownOn("m_has", 0),
      m_has: controller(2),
    },
  ),
);
/**
 * Three children hang on page 1 of `m_has` and the line for loners on page 0, so setting that one
 * controller is enough to swap them.
 */
export type SuitBlock = UI<typeof SuitBlock>;

/** The piece on its table, as large as it is shown anywhere. 720 × 720; its foot is at 565, on the cloth. */
export const ArtifactBlock = component(
  PACKAGE,
  "ArtifactBlock",
  group(
    { width: 720, height: 720 },
    {
      m_light: loader("", { centerX: 0, top: 54, width: 720, height: 640 }),
      m_table: loader("", { centerX: 0, top: 500, width: 560, height: 200 }),
      piece: stack(
        { centerX: 0, top: 164, width: 440, height: 440, pivot: 0.5 },
        { m_icon: icon("", 420) },
      ),
      m_flash: part("light", { inset: -60, alpha: 0 }),
      m_stars: starRow({ centerX: 0, top: 30 }),
      m_awake: labelled("goldChip", "已开光", { centerX: 0, top: 34, height: 56, visible: false }),
      m_starUp: transition([
        { target: "m_flash", duration: 0.8, from: { alpha: 1 } },
        { target: "piece", duration: 0.5, from: { scale: 1.25 }, ease: "backOut" },
        { at: 0.3, label: "nextAni" },
      ]),
      /** A breath, so that it is not a picture on a wall. The foot stays on the cloth. */
      breathe: transition(
        [
          { target: "m_icon", duration: 1.6, to: { scale: 1.025 }, ease: "sineInOut" },
          { target: "m_icon", at: 1.6, duration: 1.6, to: { scale: 1 }, ease: "sineInOut" },
        ],
        { autoPlay: true, repeat: -1 },
      ),
      /** The kind − 1. */
      m_kind: controller(3),
    },
  ),
);
/**
 * `breathe` scales `m_icon` while `m_starUp` scales `piece` around it. Keep the targets apart: the
 * breath repeats without end, and on a shared target both would write the same scale. `nextAni`
 * comes at 0.3, before the piece settles at 0.5 and the light fades at 0.8, so what waits for it
 * overlaps with both. `m_awake` and `m_stars` lie on the same spot at the top, so show one of them
 * at a time.
 */
export type ArtifactBlock = UI<typeof ArtifactBlock>;

/**
 * A plain function and not a component: each call builds its own column, and the options can
 * override the gap and the touch setting.
 */
export const nameLine = (options?: Common) =>
  column(
    { gap: 8, touchable: false, ...options },
    { m_name: nameText("", { fontSize: 56 }), m_origin: caption("") },
  );

/**
 * Passed on from `VQCommon`; through the `export *` of the index they can be had from this folder
 * as well.
 */
export { chip, reddot };
