/** What the beast's screens share. */
import {
  column,
  type Common,
  component,
  controller,
  group,
  holder,
  list,
  type Members,
  row,
  stack,
  transition,
  type UI,
  UIButton,
} from "../../../../engine";
import { caption, heading, icon, lines, note, part, plaque, strip } from "../VQCommon";
import { steadyPicture } from "../VQCommon/steadyPicture";

export const PACKAGE = "VQMythicalAnimals";
export const SHRINE_URL = "dynamic/ui/uibg/img_mythicalAnimalsUpgradeBg.jpg";
export const SKY_URL = "dynamic/ui/uibg/img_mythicalAnimalsBTBg2.jpg";

/**
 * Each picture made here gets the same `bleed`; a caller chooses the url and nothing else.
 */
export const background = (url: string) => steadyPicture(url, { bleed: true });

/** Lies over a background, in the middle of the screen. */
export const onPicture = <D extends Members>(members: D) =>
  group({ width: 1080, height: 2160, centerX: 0, centerY: 0 }, members);

/** The room of a figure at scale 1. */
export const FIGURE_SIDE = 220;

/** For a figure `zoom` times as large, which stands on its lower edge. */
export const figureHolder = (zoom: number, options?: Common) =>
  holder({ width: FIGURE_SIDE * zoom, height: FIGURE_SIDE * zoom, ...options });

/** The beast on the pedestal of the shrine. */
export const pedestal = () => ({
  m_flash: part("light", {
    centerX: 0,
    top: 340,
    width: 900,
    height: 900,
    alpha: 0,
    touchable: false,
  }),
  m_spine: figureHolder(2.4, { centerX: 0, top: 482 }),
  m_name: plaque("", { centerX: 0, top: 196, minWidth: 520 }),
  m_power: strip("", { centerX: 0, top: 1030, minWidth: 330 }),
  m_t0: transition([{ target: "m_flash", duration: 0.6, from: { alpha: 1 } }]),
});

/**
 * The icon's side is 0.72 of the medal's, so the two keep their proportion at any size: a side of
 * 108 gives an icon of 77.76, which is not rounded.
 */
export const skillFace = (side: number) =>
  stack({ ground: part("medal", { width: side, height: side }), m_icon: icon("", side * 0.72) });

/**
 * The caption is held to the column's own 170, so a long name cannot make the cell wider than its
 * neighbours expect.
 */
export const SkillIcon = component(
  PACKAGE,
  "SkillIcon",
  column(
    { width: 170, gap: 4 },
    { face: skillFace(108), m_title: caption("", { fontSize: 30, maxWidth: 170 }) },
  ),
  UIButton,
);
/**
 * Derived from the tree above, so a member renamed there changes this type with it.
 */
export type SkillIcon = UI<typeof SkillIcon>;

/**
 * Only a least height is set, because `m_desc` wraps: the face of 108 fits into 124, and a long
 * description may make the row taller.
 */
export const SkillRow = component(
  PACKAGE,
  "SkillRow",
  row(
    { fillX: true, minHeight: 124, gap: 24 },
    {
      face: skillFace(108),
      words: lines({
        m_title: heading("", { fontSize: 36 }),
        m_desc: note("", { wrap: true, markup: true }),
      }),
    },
  ),
  UIButton,
);
export type SkillRow = UI<typeof SkillRow>;

/**
 * `options` are spread last, so a caller's value wins over the width and gap given here. The
 * celebration in shrine.ts turns `scroll` off this way.
 */
export const skillRows = (options?: Common & { scroll?: boolean }) =>
  list(SkillRow, { fillX: true, gap: 8, ...options });

/**
 * Two independent switches: page 1 of `m_c1` brings the chip and its words, page 1 of `m_c2` the
 * ring. A head can be in use, selected, both or neither, and nothing here clears the ring of the
 * head selected before.
 */
export const SkinHead = component(
  PACKAGE,
  "SkinHead",
  stack(
    { width: 150, height: 150 },
    {
      ground: part("medal", { inset: 0 }),
      chosen: part("medalRing", { inset: 0 }).shownOn("m_c2", 1),
      m_icon: icon("", 112),
      used: part("jadeChip", { centerX: 0, bottom: -14, width: 120, height: 42 }).shownOn(
        "m_c1",
        1,
      ),
      usedTitle: caption("使用中", { centerX: 0, bottom: -12, fontSize: 30 }).shownOn("m_c1", 1),
      /** In use; selected. */
      m_c1: controller(2),
      m_c2: controller(2),
    },
  ),
  UIButton,
);
export type SkinHead = UI<typeof SkinHead>;

/**
 * The chip of a head in use hangs 14 below its square; the lower padding of 20 leaves room for it.
 */
export const skinHeads = (options?: Common) =>
  list(SkinHead, { layout: "row", gap: 40, padding: [10, 0, 20, 0], scroll: false, ...options });
