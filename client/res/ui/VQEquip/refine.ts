/** The refine page and the resonance of all slots. */
import {
  column,
  component,
  controller,
  list,
  loader,
  row,
  stack,
  transition,
  type UI,
} from "../../../../engine";
import {
  body,
  button,
  entrance,
  heading,
  inset,
  itemCell,
  note,
  onPaper,
  part,
  plaque,
  reddot,
  roundButton,
  screen,
  sign,
  strip,
  windowFrame,
} from "../VQCommon";
import { slotList, StageRow } from "./equipment";
import { sheetOverDeck } from "./frames";

/**
 * `StageRow` and `slotList` are used while this module loads, so equipment.ts must have run first.
 * It must therefore not import from here: the cycle could leave either module reading a constant
 * that is not yet set.
 */
const PACKAGE = "VQEquip";

/**
 * Page 0 shows the value now, the arrow and the next value; page 1 keeps only the first, for when
 * there is no next one to show. Both values grow alike, so the columns line up from row to row.
 */
const RefineProp = component(
  PACKAGE,
  "RefineProp",
  row(
    { fillX: true, height: 60, gap: 16 },
    {
      m_title: body("", { width: 240, color: onPaper.second }),
      m_nowV: heading("", { grow: 1, align: "right" }),
      arrow: sign("right", 40, { color: onPaper.gain, margin: [0, 0, 0, 48] }).shownOn(
        "m_state",
        0,
      ),
      m_nextV: heading("", { grow: 1, align: "right", color: onPaper.gain }).shownOn("m_state", 0),
      m_state: controller(2),
    },
  ),
);
export type RefineProp = UI<typeof RefineProp>;

/**
 * What is owned and what is asked are two texts, so the colour of `m_have` can change while
 * `m_cost` keeps its own.
 */
const RefineCost = component(
  PACKAGE,
  "RefineCost",
  column(
    { gap: 4 },
    {
      m_icon: itemCell(112),
      amounts: row(
        { padding: [0, 16] },
        {
          ground: part("strip", { inset: 0 }),
          m_have: heading("", { fontSize: 32 }),
          m_cost: heading("", { fontSize: 32, color: "#FFF8E6" }),
        },
      ),
    },
  ),
);
export type RefineCost = UI<typeof RefineCost>;

/**
 * Gives only a `from`, so the target ends at its own place and full opacity. A negative `offsetX`
 * lets it enter from the left, a positive one from the right. The target is a plain string: rename
 * the member and it must be changed here too.
 */
const slideIn = (target: string, offsetX: number) =>
  transition([{ target, duration: 0.2, from: { offsetX, alpha: 0 }, ease: "cubicOut" }]);

/** Page 0 of `m_type` shows the attack slots, page 1 those of defence. */
const RefineSlots = component(
  PACKAGE,
  "RefineSlots",
  row(
    { grow: 1 },
    {
      m_equips1: slotList().with({ gap: 0 }).shownOn("m_type", 0),
      m_equips2: slotList().with({ gap: 0 }).shownOn("m_type", 1),
      m_type: controller(2),
      m_t0: slideIn("m_equips1", -60),
      m_t1: slideIn("m_equips2", 60),
    },
  ),
);

/**
 * Called once per side. The face is part of the component's name, so the two arrows do not
 * register under the same one. The dot needs both controllers on page 1: something to do in that
 * kind, and an arrow that really leads there.
 */
const kindArrow = (face: "back" | "next") =>
  component(
    PACKAGE,
    `KindArrow_${face}`,
    stack({
      m_button: roundButton(face, 96),
      dot: reddot("arrow").with({ visible: true }).shownOn("m_hasRed", 1).shownOn("m_leads", 1),
      m_hasRed: controller(2),
      /** On page 0 that kind is open already, or nothing of it is worn. */
      m_leads: controller(2),
    }),
  );

/**
 * Page 0 of `m_canRefine` means that refining is possible and shows the costs; page 1 shows the
 * line about the level limit. The two share a stack of fixed height 164, so the rows around them
 * do not jump at the switch. `m_t0` brings a piece in, from small and clear, while `m_t1` only
 * lets it shrink back from 1.25. Both drive the scale of `m_piece`, so they should not run at
 * once.
 */
export const UI_VQEquipRefineView = component(
  PACKAGE,
  "VQEquipRefineView",
  screen({
    m_name: plaque("", { centerX: 0, top: 230 }),
    m_btn_resonace: entrance("共鸣", "refine", undefined, { right: 26, top: 250 }),
    anvil: stack(
      { centerX: 0, centerY: -400, touchable: false },
      {
        light: part("light", { width: 620, height: 620, color: "#FFB25A" }),
        m_piece: itemCell(280),
        m_effect: loader("", { width: 620, height: 620 }),
      },
    ),
    m_level: strip("", { centerX: 0, centerY: -170, minWidth: 420 }),
    sheet: sheetOverDeck(
      { height: 1080, justify: "between" },
      {
        slots: row(
          { fillX: true },
          { m_left: kindArrow("back"), m_equips: RefineSlots, m_right: kindArrow("next") },
        ),
        values: inset(
          { padding: [16, 48], height: 216, justify: "center" },
          { m_prop: list(RefineProp, { fillX: true }) },
        ),
        bill: stack(
          { height: 164 },
          {
            m_cost: list(RefineCost, { layout: "row", gap: 48, scroll: false }).shownOn(
              "m_canRefine",
              0,
            ),
            limit: heading("精炼等级已达角色等级，升级后再来", { color: onPaper.warning }).shownOn(
              "m_canRefine",
              1,
            ),
          },
        ),
        m_refine: button("精炼", { size: "pair" }),
      },
    ),
    m_canRefine: controller(2),
    m_t0: transition([
      { target: "m_piece", duration: 0.2, from: { scale: 0.7, alpha: 0 }, ease: "backOut" },
    ]),
    m_t1: transition([
      { target: "m_piece", duration: 0.3, from: { scale: 1.25 }, ease: "backOut" },
    ]),
  }),
);
export type UI_VQEquipRefineView = UI<typeof UI_VQEquipRefineView>;

/**
 * Reuses the suit's `StageRow`, so a step not yet reached shows its bar and a reached one the
 * chip. The rows are virtual: `m_state` must be set at every filling.
 */
export const UI_VQEquipResonanceView = component(
  PACKAGE,
  "VQEquipResonanceView",
  windowFrame(
    { title: "精炼共鸣", height: 1560 },
    {
      m_total: heading("", { maxWidth: 900 }),
      m_list: list(StageRow, { width: 936, grow: 1, gap: 14, padding: 6, virtual: true }),
      rule: note("八个部位都精炼到同一等级，共鸣逐级叠加"),
    },
  ),
);
export type UI_VQEquipResonanceView = UI<typeof UI_VQEquipResonanceView>;
