/** What the screens of magic weapons share. */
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
import type { VQMagicSuitInfoList } from "../../../src/module/VQMagicWeapon/VQMagicSuitInfoList";
import type { VQMagicWeaponSlot } from "../../../src/module/VQMagicWeapon/VQMagicWeaponSlot";
import { starRow } from "../VQAntique/parts";
import {
  body,
  caption,
  chip,
  heading,
  icon,
  labelled,
  note,
  onPaper,
  paragraph,
  part,
  plaque,
  reddot,
  sign,
  TabButton,
} from "../VQCommon";

/**
 * Package of nearly all components below; the rows of suit effects use `COMMON` instead.
 */
export const PACKAGE = "VQMagicWeapon";
/**
 * A component is registered by package and name together, so moving one between these two packages
 * changes how it is found.
 */
const COMMON = "VQMagicWeaponCommon";
/** Page 0 of a quality controller is this grade. */
const FIRST_GRADE = 3;
/**
 * The grades with a look of their own. The length gives the quality controllers their five pages,
 * so a new grade at the end brings its page along. The first entry must equal `FIRST_GRADE`, or
 * the pages no longer start at 0.
 */
const GRADES = [3, 4, 5, 6, 7];

/**
 * Builds the looks of a quality controller, keyed by page. Grade 3 lands on page 0 and grade 7 on
 * page 4, so code that sets such a controller must take 3 from the grade first.
 */
const byGrade = <T>(look: (grade: number) => T): Record<number, T> =>
  Object.fromEntries(GRADES.map((grade) => [grade - FIRST_GRADE, look(grade)]));

/**
 * Three signs in one place, of which `m_element` shows one at most. `first` is the page of fire;
 * ice and wind follow. With 0 the pages 0 to 2 are all taken, as in the filter; with 1 page 0
 * shows none, as in the big icon, whose controller therefore has four pages. The component around
 * it must declare `m_element`.
 */
const elementSign = (side: number, first: number, options?: Common) =>
  stack(
    { width: side, height: side, touchable: false, ...options },
    {
      fire: sign("fire", side).shownOn("m_element", first),
      ice: sign("ice", side).shownOn("m_element", first + 1),
      wind: sign("wind", side).shownOn("m_element", first + 2),
    },
  );

/** A weapon on its stand, or the stand alone. In the small size it lies in a cabinet. */
export const UI_MagicWeaponSlot = component(
  PACKAGE,
  "MagicWeaponSlot",
  group(
    { width: 300, height: 320, opaque: true, pivot: 0.5 },
    {
      m_slot: group(
        { inset: 0, pivot: 0.5, touchable: false },
        {
          m_light: part("light", { inset: -24, alpha: 0.8 }),
          m_icon: loader("", { inset: 40 }).on("m_size", { 1: { inset: 12 } }),
        },
      ).shownOn("m_state", "worn"),
      flash: part("light", { inset: -50, alpha: 0, touchable: false }),
      m_title: caption("", { centerX: 0, bottom: 30, maxWidth: 300, touchable: false }).shownOn(
        "m_size",
        0,
      ),
      m_lv: labelled("nameStrip", "", { centerX: 0, bottom: -20, height: 44, visible: false }).on(
        "m_size",
        { 1: { bottom: -4 } },
      ),
      plus: part("addButton", { centerX: 0, centerY: 0, width: 84, height: 84 }).shownOn(
        "m_state",
        "empty",
      ),
      lock: sign("lock", 72, { centerX: 0, centerY: -14 }).shownOn("m_state", "locked"),
      m_need: caption("", { centerX: 0, centerY: 44 }).shownOn("m_state", "locked"),
      m_red: reddot(),
      m_state: controller("worn", "empty", "locked"),
      m_size: controller("big", "small"),
      m_t0: transition([
        { target: "m_slot", duration: 0.3, from: { scale: 0.6, alpha: 0 }, ease: "backOut" },
      ]),
      /** It comes into the slot. */
      m_t1: transition([
        { target: "m_slot", duration: 0.4, from: { scale: 2, alpha: 0 }, ease: "backOut" },
        { target: "flash", at: 0.3, duration: 0.6, from: { alpha: 1 } },
      ]),
      /** The slot has gained a level. */
      m_t3: transition([
        { target: "flash", duration: 0.7, from: { alpha: 1 } },
        { target: "m_lv", duration: 0.35, from: { scale: 1.9 }, ease: "backOut" },
        { target: "m_slot", duration: 0.35, from: { offsetY: -34 }, ease: "backOut" },
      ]),
    },
  ),
);

/**
 * Only the type changes here: the slot class is a type import, so the layout does not load the
 * game module.
 */
const weaponSlot = (options: Common) => UI_MagicWeaponSlot.as<VQMagicWeaponSlot>().with(options);

/** As the picture of the hall has its niches and shelves. */
const BIG = [
  [296, 416],
  [784, 416],
  [296, 790],
  [784, 790],
] as const;
/**
 * Centres of the six small slots: 135, 297, 459, 621, 783 and 945. The first and the last are
 * equally far from the edges of the 1080, and with a side of 140 a gap of 22 is left between
 * neighbours.
 */
const SMALL = [0, 1, 2, 3, 4, 5].map((n) => 135 + n * 162);
/**
 * The big one is just a width, since big slots are 340 high; the small one serves for both
 * directions.
 */
const [BIG_SIDE, SMALL_SIDE] = [300, 140];

/**
 * From the centre to the corner: [296, 416] becomes x 146, y 246. The 170 is half of the height
 * 340, so those two numbers must change together.
 */
const bigSlot = ([x, y]: (typeof BIG)[number]) =>
  weaponSlot({ x: x - BIG_SIDE / 2, y: y - 170, width: BIG_SIDE, height: 340 });
/**
 * All small slots share the centre line at 1090, so their top is 1020; the first begins at x 65.
 * The size alone does not bring the small look. Page 1 of `m_size` does that: it hides the title,
 * lets the icon fill more of the slot and lifts the level strip.
 */
const smallSlot = (x: number) =>
  weaponSlot({
    x: x - SMALL_SIDE / 2,
    y: 1090 - SMALL_SIDE / 2,
    width: SMALL_SIDE,
    height: SMALL_SIDE,
  }).setup((slot) => (slot.m_size.selectedIndex = 1));

/** The slots, over the middle of the picture of the hall. */
export const hall = () =>
  group(
    { width: 1080, height: 2160, centerX: 0, top: 0 },
    {
      m_lbBig0: bigSlot(BIG[0]),
      m_lbBig1: bigSlot(BIG[1]),
      m_lbBig2: bigSlot(BIG[2]),
      m_lbBig3: bigSlot(BIG[3]),
      m_lb0: smallSlot(SMALL[0]),
      m_lb1: smallSlot(SMALL[1]),
      m_lb2: smallSlot(SMALL[2]),
      m_lb3: smallSlot(SMALL[3]),
      m_lb4: smallSlot(SMALL[4]),
      m_lb5: smallSlot(SMALL[5]),
    },
  );

/**
 * The icon hangs from the top and the count from the bottom, 6 below the edge, so the number
 * overlaps the lower part of the icon.
 */
const VQMagicSuitCountItem = component(
  PACKAGE,
  "VQMagicSuitCountItem",
  stack(
    { width: 88, height: 96, opaque: true },
    {
      m_img_icon: icon("", 84, { top: 0 }),
      m_lab_prog: caption("", { centerX: 0, bottom: -6, fontSize: 34 }).on(
        "m_quality",
        byGrade(() => ({})),
      ),
      m_quality: controller(GRADES.length),
    },
  ),
  UIButton,
);
export type VQMagicSuitCountItem = UI<typeof VQMagicSuitCountItem>;

/** The worn suits, with how much of each is worn. */
export const UI_VQMagicSuitCountList = component(
  PACKAGE,
  "VQMagicSuitCountList",
  stack(
    { height: 96 },
    { m_list: list(VQMagicSuitCountItem, { layout: "row", gap: 6, scroll: false }) },
  ),
);

/**
 * The list of worn suits, typed as the class that fills it. As with the slots, the type leaves no
 * trace at run time.
 */
export const suitCounts = () => UI_VQMagicSuitCountList.as<VQMagicSuitInfoList>();

/**
 * `m_has` works on both children in opposite ways: page 0 fades the dot to 0.35, page 1 gives the
 * name the main colour. The colour of the dot comes from `m_quality` and is independent of that.
 * Two columns of 400 with the gap of 20 between them need 820.
 */
export const VQMagicSuitNameItem = component(
  PACKAGE,
  "VQMagicSuitNameItem",
  row(
    { width: 400, height: 54, gap: 8 },
    {
      dot: part("chip", { width: 20, height: 20 })
        .on(
          "m_quality",
          byGrade((quality) => ({ quality })),
        )
        .on("m_has", { 0: { alpha: 0.35 } }),
      m_lab_name: body("", { fontSize: 34 }).on("m_has", { 1: { color: onPaper.main } }),
      m_has: controller(2),
      m_quality: controller(GRADES.length),
    },
  ),
);
export type VQMagicSuitNameItem = UI<typeof VQMagicSuitNameItem>;

/** The members of a suit, as wide as the row that holds them. */
export const VQMagicSuitNameList = component(
  PACKAGE,
  "VQMagicSuitNameList",
  stack(
    { fillX: true },
    {
      m_list: list(VQMagicSuitNameItem, {
        layout: "flow",
        columns: 2,
        fillX: true,
        gap: 20,
        lineGap: 0,
        scroll: false,
      }),
    },
  ),
);

/**
 * Builds a row with the same members for each name and size. The name has a fixed width of 110, so
 * that the descriptions of several rows begin on one line, and the description takes the rest.
 * `align: "start"` keeps the name at the first line when the text wraps. On page 1 of `m_has` both
 * texts leave the second colour, the name for that of gain and the description for the main one.
 */
const effectRow = (name: string, fontSize: number) =>
  component(
    COMMON,
    name,
    row(
      { fillX: true, gap: 12, align: "start" },
      {
        m_lab_name: body("", { width: 110, fontSize, color: onPaper.second }).on("m_has", {
          1: { color: onPaper.gain },
        }),
        m_lab_effDesc: paragraph("", { fillX: false, grow: 1, fontSize, color: onPaper.second }).on(
          "m_has",
          { 1: { color: onPaper.main } },
        ),
        m_has: controller(2),
      },
    ),
  );

/** One effect of a suit. */
export const VQMagicSuitAttrDescItem = effectRow("VQMagicSuitAttrDescItem", 34);
/**
 * The same row in a smaller type, for places with less room; it differs only in its registered
 * name and font size.
 */
export const VQMagicSuitAttrDescSmallItem = effectRow("VQMagicSuitAttrDescSmallItem", 32);
/**
 * Taken from the larger row, but it fits the small one as well, since both come from `effectRow`
 * and have the same members.
 */
export type SuitEffectRow = UI<typeof VQMagicSuitAttrDescItem>;

/**
 * Uses the larger row. The options can change the list but not its cell, so a list of small rows
 * has to be built separately.
 */
export const suitEffects = (options?: Common) =>
  list(VQMagicSuitAttrDescItem, { fillX: true, gap: 6, scroll: false, ...options });

/** An attribute; with `m_lab_next`, also what it becomes. */
export const VQMagicWeaponBaseAttrItem = component(
  PACKAGE,
  "VQMagicWeaponBaseAttrItem",
  row(
    { width: 378, height: 56, gap: 8 },
    {
      glow: part("light", { inset: -16, quality: 5, alpha: 0, touchable: false }),
      m_lab_attrN: note("", { fontSize: 32 }),
      m_lab_attrV: heading("", { fontSize: 32 }),
      m_lab_next: heading("", { fontSize: 32, color: onPaper.gain }),
      m_t0: transition([
        { target: "glow", duration: 0.6, from: { alpha: 1 } },
        { target: "m_lab_attrV", duration: 0.3, from: { scale: 1.4 }, ease: "backOut" },
      ]),
    },
  ),
);
/**
 * `m_t0` flashes the ground and swells the value; `m_lab_next` is not part of it. That text is
 * empty at first and has no controller, so writing it or clearing it is all that decides whether a
 * next value is seen.
 */
export type AttrRow = UI<typeof VQMagicWeaponBaseAttrItem>;

/**
 * Two columns of 378 and the gap of 24 make 780, the least width the list needs to keep two in a
 * line.
 */
export const attrList = (options?: Common) =>
  list(VQMagicWeaponBaseAttrItem, {
    layout: "flow",
    columns: 2,
    gap: 24,
    lineGap: 0,
    scroll: false,
    ...options,
  });

/** One filter of the weapons: all, an element, or a suit. */
export const VQMagicChooseMainTypeItem = component(
  PACKAGE,
  "VQMagicChooseMainTypeItem",
  stack(
    { width: 112, height: 104, opaque: true },
    {
      m_bg: part("cellRing", { width: 92, height: 92 }).shownOn("m_button", "selected"),
      all: heading("全部", { fontSize: 36 }).shownOn("m_isFirst", 1),
      others: stack(
        { width: 84, height: 84 },
        {
          m_icon: icon("", 84).shownOn("m_isElement", 0),
          element: elementSign(76, 0).shownOn("m_isElement", 1),
        },
      ).shownOn("m_isFirst", 0),
      m_element: controller(3),
      /** At the left end of the row, within it, or at its right end. */
      m_pos: controller(3),
      m_isFirst: controller(2),
      m_isElement: controller(2),
      m_button: controller("up", "selected"),
    },
  ),
  TabButton,
);
/**
 * The controllers are read in turn. `m_isFirst` 1 shows the word for all and hides the rest,
 * whatever the others say. Otherwise `m_isElement` chooses between the suit's icon and the element
 * sign, and only in the latter case does `m_element` matter. For ice that is `m_isFirst` 0,
 * `m_isElement` 1, `m_element` 1.
 */
export type FilterCell = UI<typeof VQMagicChooseMainTypeItem>;

/**
 * The height follows from the cell: 104 and the padding of 6 above and below make 116.
 */
export const filterList = (options?: Common) =>
  list(VQMagicChooseMainTypeItem, {
    layout: "row",
    gap: 14,
    padding: 6,
    fillX: true,
    height: 116,
    ...options,
  });

/**
 * One label in the column under the kind of the weapon; its text is set from outside.
 */
const SignItem = chip("", "azure", { height: 50 });

/** A weapon in its light, with all that its name is about. It lies on a dark ground. */
export const VQMagicWeaponBigIcon = component(
  PACKAGE,
  "VQMagicWeaponBigIcon",
  group(
    { width: 1000, height: 640, touchable: false },
    {
      m_qBg: part("light", { centerX: 0, top: -70, width: 640, height: 640 }).on(
        "m_c1",
        byGrade((quality) => ({ quality })),
      ),
      m_icon: icon("", 360, { centerX: 0, top: 50, pivot: 0.5 }),
      kind: stack(
        { left: 90, top: 60 },
        {
          main: chip("主法宝", "red", { height: 56 }).shownOn("m_type", 0),
          deputy: chip("副法宝", "jade", { height: 56 }).shownOn("m_type", 1),
        },
      ),
      m_list_sign: list(SignItem, { left: 90, top: 134, gap: 12, scroll: false }),
      element: elementSign(96, 1, { right: 100, top: 60 }),
      m_img_suitIcon: icon("", 110, { right: 94, top: 180 }),
      name: column(
        { centerX: 0, bottom: 0, gap: 10 },
        { m_name: plaque(""), m_star: starRow({ height: 64 }) },
      ),
      m_c1: controller(GRADES.length),
      m_element: controller(4),
      m_type: controller(2),
    },
  ),
);
/**
 * Note the different starts of the controllers. `m_c1` is the grade less 3, so grade 5 is page 2.
 * `m_element` has 0 for none, then 1 fire, 2 ice, 3 wind, one more than in the filter cell.
 * `m_type` is 0 for a main weapon and 1 for a deputy.
 */
export type BigIcon = UI<typeof VQMagicWeaponBigIcon>;

/** Reaching a star: `m_starState` 0 is done, 1 is where the weapon stands, 2 is to come. */
export const VQMagicSkillStarLvItem = component(
  PACKAGE,
  "VQMagicSkillStarLvItem",
  stack(
    { width: 96, height: 126, opaque: true },
    {
      line: part("separator", { left: 78, width: 28, centerY: -14 }).shownOn("m_isLast", 0),
      ring: part("cellRing", { x: 14, y: 12, width: 68, height: 68 }).shownOn("m_isSelect", 1),
      m_img_icon: icon("", 62, { centerX: 0, top: 16, pivot: 0.5 }).on("m_starState", {
        2: { alpha: 0.3 },
      }),
      m_lab_index: heading("", { centerX: 0, bottom: 0, fontSize: 30 }),
      m_isLast: controller(2),
      m_starState: controller(3),
      m_isSelect: controller(2),
      m_t0: transition([
        { target: "m_img_icon", duration: 0.5, from: { scale: 3, alpha: 0 }, ease: "backOut" },
      ]),
    },
  ),
  UIButton,
);
/**
 * The ring follows `m_isSelect`, not `m_starState`, so a star other than the weapon's own can be
 * chosen and read. The line runs from 78 to 106, past the cell's 96 and across the gap of 6 into
 * the next cell; `m_isLast` must be 1 on the final star, or its line points at nothing.
 */
export type StarStep = UI<typeof VQMagicSkillStarLvItem>;

/** The stars that a weapon can reach, and what the chosen one brings. */
export const VQMagicSkillStarLvList = component(
  PACKAGE,
  "VQMagicSkillStarLvList",
  column(
    { fillX: true, gap: 6 },
    {
      m_list: list(VQMagicSkillStarLvItem, {
        layout: "row",
        gap: 6,
        fillX: true,
        height: 138,
        padding: 6,
      }),
      m_skillDesc: paragraph("", { fontSize: 34 }),
    },
  ),
);

/**
 * A function, so that the same heading can stand inside another component as well as be one
 * itself. Placed directly, its `m_icon` and `m_title` become names within the row where it is put.
 */
export const suitHeading = () =>
  row(
    { fillX: true, height: 76, gap: 14 },
    {
      m_icon: icon("", 72),
      m_title: heading("", { grow: 1 }),
    },
  );

/** The name of a suit with its emblem and its count. */
export const VQMagicSuitHeading = component(PACKAGE, "VQMagicSuitIconNameCount", suitHeading());
/**
 * The registered name, `VQMagicSuitIconNameCount`, is not that of the constant; a lookup by string
 * needs the registered one. There is no separate member for the count, so name and count share
 * `m_title`.
 */
export type SuitHeading = UI<typeof VQMagicSuitHeading>;
