/** What the screens of lingbao share. */
import {
  column,
  type Common,
  component,
  controller,
  group,
  list,
  loader,
  type Members,
  row,
  stack,
  transition,
  type UI,
  UIButton,
} from "../../../../engine";
import type { LingBaoBagItem } from "../../../src/module/VQLingBao/LingBaoBagItem";
import type { LingBaoSlot } from "../../../src/module/VQLingBao/LingBaoSlot";
import {
  caption,
  chip,
  entrance,
  heading,
  icon,
  itemCell,
  labelled,
  note,
  onPaper,
  part,
  plaque,
  reddot,
  rimReddot,
  sign,
} from "../VQCommon";

/**
 * The package under which the components of this folder are registered; the main screen and the
 * tips import it from here.
 */
export const PACKAGE = "VQLingBao";
/**
 * The qualities that have a look of their own. Its length also sets the number of pages of the
 * quality controllers, so looks and pages stay in step. `byQuality` numbers pages by position:
 * quality 2 is page 0 and quality 7 is page 5. Keep the numbers without gaps, or a page is no
 * longer the quality less 2.
 */
const GRADES = [2, 3, 4, 5, 6, 7];

/** Page n is the quality n + 2. */
const byQuality = <T>(look: (quality: number) => T): Record<number, T> =>
  Object.fromEntries(GRADES.map((quality, at) => [at, look(quality)]));

/** A perch of the tree, or in the small size a board of its ladders. */
export const UI_LingBaoSlot = component(
  PACKAGE,
  "LingBaoSlot",
  group(
    { width: 200, height: 200, opaque: true, pivot: 0.5 },
    {
      m_target: part("cellRing", { inset: -4, visible: false }),
      m_body: group(
        { inset: 0, pivot: 0.5, touchable: false },
        {
          m_light: part("light", { inset: -20, alpha: 0.85 }).on(
            "m_quality",
            byQuality((quality) => ({ quality })),
          ),
          m_icon: loader("", { inset: 22 }).on("m_size", { 1: { inset: 14 } }),
        },
      ).shownOn("m_state", "filled"),
      flash: part("light", { inset: -60, quality: 5, alpha: 0, touchable: false }),
      plus: stack(
        { centerX: 0, centerY: 0, width: 72, height: 72 },
        { face: part("addButton", { inset: 0 }), m_call: rimReddot(72) },
      ).shownOn("m_state", "empty"),
      lock: sign("lock", 62, { centerX: 0, centerY: -16 }).shownOn("m_state", "locked"),
      m_need: caption("", { centerX: 0, centerY: 36, fontSize: 30 }).shownOn("m_state", "locked"),
      m_lv: labelled("nameStrip", "", {
        centerX: 0,
        bottom: -22,
        height: 42,
        visible: false,
        touchable: false,
      }),
      m_red: rimReddot(200),
      m_state: controller("filled", "empty", "locked"),
      m_size: controller("big", "small"),
      m_quality: controller(GRADES.length),
      /** It has been put there. */
      m_t1: transition([
        { target: "m_body", duration: 0.4, from: { scale: 2, alpha: 0 }, ease: "backOut" },
        { target: "flash", at: 0.25, duration: 0.6, from: { alpha: 1 } },
      ]),
      /** The slot has risen. */
      m_t2: transition([
        { target: "flash", duration: 0.7, from: { alpha: 1 } },
        { target: "m_lv", duration: 0.35, from: { scale: 1.8 }, ease: "backOut" },
        { target: "m_body", duration: 0.35, from: { offsetY: -28 }, ease: "backOut" },
      ]),
    },
  ),
);

/**
 * Takes the centre of the slot and turns it into the top left corner: side 200 at [290, 400] gives
 * x 190, y 300, and side 140 at [112, 650] gives x 42, y 580. A side below 180 sets `m_size` to
 * page 1, the small look, in which the icon has a narrower margin; 180 itself is still big. `as`
 * receives nothing but a type, and `LingBaoSlot` is a type import, so no class reaches the running
 * code from this line.
 */
export const lingbaoSlot = (side: number, [x, y]: readonly [number, number]) =>
  UI_LingBaoSlot.as<LingBaoSlot>()
    .with({ x: x - side / 2, y: y - side / 2, width: side, height: side })
    .setup((slot) => (slot.m_size.selectedIndex = Number(side < 180)));

/** A lingbao of the bag, or one that can be made of its fragments. */
export const UI_LingBaoBagItem = component(
  PACKAGE,
  "LingBaoBagItem",
  column(
    { width: 168, height: 206, gap: 6, opaque: true },
    {
      m_slot: itemCell(152).with({ touchable: false }),
      m_title: heading("", { fontSize: 32, maxWidth: 168 }),
      m_make: chip("合成", "jade", { x: 0, y: 100, height: 46 }).shownOn("m_state", "fragments"),
      m_red: reddot(),
      m_state: controller("owned", "fragments"),
    },
  ),
  UIButton,
);
/**
 * The same component, typed as the class that drives it, for use as the cell of a list. The type
 * import keeps this description from loading the game module at run time.
 */
export const bagItem = UI_LingBaoBagItem.as<LingBaoBagItem>();

/** An attribute, and what it becomes. */
export const PropLine = component(
  PACKAGE,
  "PropLine",
  row(
    { fillX: true, height: 68, gap: 14, padding: [0, 26] },
    {
      bg: part("inset", { inset: 0 }).shownOn("m_isShowBg", 1),
      flash: part("light", { inset: -16, quality: 5, alpha: 0, touchable: false }),
      m_name: note("", { grow: 1, fontSize: 36 }),
      m_value: heading("", { width: 170, align: "right" }),
      arrow: sign("right", 38, { color: onPaper.gain }).shownOn("m_isMax", 0),
      m_next: heading("", { width: 170, align: "right", color: onPaper.gain }).shownOn(
        "m_isMax",
        0,
      ),
      /** 1 where the next value is no other, or there is none. */
      m_isMax: controller(2),
      m_isShowBg: controller(2),
      m_t0: transition([
        { target: "flash", duration: 0.6, from: { alpha: 1 } },
        { target: "m_next", duration: 0.3, from: { scale: 1.6 }, ease: "backOut" },
        { target: "m_value", duration: 0.3, from: { scale: 1.3 }, ease: "backOut" },
      ]),
    },
  ),
);
/**
 * Code that fills a line has to turn `m_isMax` as well as write the texts: on page 1 both the
 * arrow and `m_next` disappear, while `m_value` stays. `m_t0` then plays with its middle step on a
 * hidden text.
 */
export type PropLine = UI<typeof PropLine>;
/**
 * Makes a new list description on each call. The caller's options are spread last, so they win
 * over these defaults, and leaving them out is fine, since spreading undefined adds nothing.
 */
export const propLines = (options?: Common) =>
  list(PropLine, { fillX: true, gap: 4, scroll: false, ...options });

/** A price: its icon, under it the stock and what is asked. `m_c1` is 1 while it lacks. */
export const CostLine = component(
  PACKAGE,
  "CostLine",
  column(
    { minWidth: 164, gap: 2 },
    {
      m_item: itemCell(88),
      words: row(
        { height: 42 },
        {
          m_have: heading("", { fontSize: 32, color: onPaper.gain }).on("m_c1", {
            1: { color: onPaper.warning },
          }),
          m_need: heading("", { fontSize: 32 }),
        },
      ),
      m_c1: controller(2),
    },
  ),
);
/**
 * `m_have` is in the colour of gain until `m_c1` is 1, then in that of warning. The comparison is
 * not made here: whoever writes the two numbers must also set the controller, in both directions.
 */
export type CostLine = UI<typeof CostLine>;
/**
 * Prices stand side by side, unlike the attribute lines above, and the list does not scroll, so
 * its place must be wide enough for all of them.
 */
export const costLines = (options?: Common) =>
  list(CostLine, { layout: "row", gap: 10, scroll: false, ...options });

/**
 * Side of a star. Cell and icon share it, so the icon fills the cell exactly, while the glow
 * reaches 30 beyond on every side: 66 + 60 = 126.
 */
const STAR = 66;

/** `m_state`: 0 reached, 1 to come. `m_style` is the colour of the quality. */
export const StarCell = component(
  PACKAGE,
  "StarCell",
  stack(
    { width: STAR, height: STAR, touchable: false },
    {
      glow: part("light", { inset: -30, quality: 5, alpha: 0 }),
      m_icon: part("star", { width: STAR, height: STAR, pivot: 0.5 })
        .on(
          "m_style",
          byQuality((quality) => ({ quality })),
        )
        .on("m_state", { 1: { alpha: 0.28 } }),
      m_state: controller(2),
      m_style: controller(GRADES.length),
      m_gain: transition([
        { at: 0.1, label: "go" },
        { target: "m_icon", duration: 0.42, from: { scale: 3, alpha: 0 }, ease: "backOut" },
      ]),
      m_glow: transition([
        { target: "glow", duration: 0.8, from: { alpha: 0 }, to: { alpha: 0.9 } },
        { target: "glow", at: 0.8, duration: 0.8, to: { alpha: 0 } },
      ]),
    },
  ),
);
/**
 * `m_gain` drops the star in from three times its size. `m_glow` raises the glow to 0.9 and brings
 * it back to 0 by 1.6, which is also its resting value, so nothing stays lit afterwards. The two
 * touch different children and can overlap.
 */
export type StarCell = UI<typeof StarCell>;
/**
 * Neither the row nor its cells take touches, unless the options say otherwise for the row.
 */
export const starCells = (options?: Common) =>
  list(StarCell, { layout: "row", gap: 6, scroll: false, touchable: false, ...options });

/** One of the placed lingbao, or of the bag, to choose among. */
export const ChoiceCell = component(
  PACKAGE,
  "ChoiceCell",
  column(
    { width: 140, height: 176, gap: 4, opaque: true },
    {
      m_slot: itemCell(128).with({ touchable: false }),
      m_title: caption("", { fontSize: 30 }),
      m_red: reddot(),
    },
  ),
  UIButton,
);
/**
 * The item cell inside is not touchable, so that a press goes to the whole choice. Its height of
 * 176 and the padding of 10 above and below make the 196 of the list in `growthStage`.
 */
export type ChoiceCell = UI<typeof ChoiceCell>;

/** A lingbao in its light, over its name. */
export const BigLingBao = component(
  PACKAGE,
  "BigLingBao",
  group(
    { width: 700, height: 560, touchable: false },
    {
      m_light: part("light", { centerX: 0, top: -80, width: 640, height: 640 }).on(
        "m_quality",
        byQuality((quality) => ({ quality })),
      ),
      m_icon: icon("", 330, { centerX: 0, top: 70, pivot: 0.5 }),
      name: column({ centerX: 0, bottom: 0, gap: 8 }, { m_name: plaque(""), m_lv: caption("") }),
      m_quality: controller(GRADES.length),
      idle: transition(
        [
          { target: "m_icon", duration: 1.1, to: { offsetY: -16 }, ease: "quadInOut" },
          { target: "m_icon", at: 1.1, duration: 1.1, to: { offsetY: 0 }, ease: "quadInOut" },
        ],
        { autoPlay: true, repeat: -1 },
      ),
    },
  ),
);
/**
 * `idle` starts by itself and repeats without end: up by 16 until 1.1, back to 0 by 2.2, so the
 * loop closes without a jump. It moves `m_icon` alone, which leaves the component as a whole free
 * for the rolls of the growth page.
 */
export type BigLingBao = UI<typeof BigLingBao>;

/**
 * How far aside a lingbao starts when the page turns. It is more than the 700 of `BigLingBao`, so
 * the newcomer begins wholly beside its resting place.
 */
const ROLL = 760;
/**
 * Gives only the start, so the movement ends where `m_big` is laid out, at full strength. A
 * negative distance brings it in from the left: `glide(-ROLL)` starts at -760. The target is found
 * by name, so the transition must be declared beside a child called `m_big`, as in `GrowthPanel`.
 */
const glide = (from: number) =>
  transition([
    { target: "m_big", duration: 0.3, from: { offsetX: from, alpha: 0 }, ease: "cubicOut" },
  ]);

/** The upper half of a growth page: the lingbao, its neighbours below, the two types at its sides. */
export const growthStage = <D extends Members>(more: D) => ({
  stage: group(
    { width: 1080, height: 930, centerX: 0, top: 170 },
    {
      m_panel: component(
        PACKAGE,
        "GrowthPanel",
        group(
          { x: 190, y: 30, width: 700, height: 560, touchable: false },
          { m_big: BigLingBao, m_leftRoll: glide(-ROLL), m_rightRoll: glide(ROLL) },
        ),
      ),
      ringActive: part("medalRing", { left: 26, top: 180, width: 112, height: 112 }).shownOn(
        "m_type",
        0,
      ),
      ringPassive: part("medalRing", { right: 26, top: 180, width: 112, height: 112 }).shownOn(
        "m_type",
        1,
      ),
      m_btn_active: entrance("主动", "attack", 112, { left: 26, top: 180 }),
      m_btn_passive: entrance("被动", "shield", 112, { right: 26, top: 180 }),
      m_list: list(ChoiceCell, {
        layout: "row",
        gap: 14,
        centerX: 0,
        bottom: 0,
        height: 196,
        padding: 10,
        maxWidth: 1000,
      }),
      /** The type that is shown: 0 active, 1 passive. */
      m_type: controller(2),
      ...more,
    },
  ),
});
