/*
 * Lays out the screen of the dragon vein and the celebration shown when a vein is complete. The
 * screen runs from a row of lands at the top, through the picture of the vein, to a sheet with
 * gains and price and a deck with the button. Both views have an `m_vein` and an `m_list` of
 * growth lines, filled from outside.
 */
import { component, list, loader, type UI } from "../../../engine";
import { IdolLand } from "./VQBigWorld/idols";
import {
  button,
  chip,
  cost,
  ground,
  growthLine,
  heading,
  headingOnDark,
  inset,
  note,
  noteOnDark,
  reddot,
} from "./VQCommon";
import { celebration } from "./VQCommon/showcase";
import { deck, placeScreen, sheetOverDeck } from "./VQEquip/frames";

/**
 * The upper parts are placed by hand and must not meet: the lands end at 184 + 210 = 394, the chip
 * begins at 430 and the picture at 560.
 */
export const UI_VQLoongMainView = component(
  "VQLoong",
  "VQLoongMainView",
  placeScreen("龙脉", "", {
    m_lands: list(IdolLand, {
      layout: "row",
      left: 30,
      right: 30,
      top: 184,
      height: 210,
      gap: 14,
      padding: [8, 6],
      virtual: true,
    }),
    m_vein: loader("", { centerX: 0, top: 560, width: 1000, height: 780 }),
    m_found: chip("", "jade", { centerX: 0, top: 430 }),
    sheet: sheetOverDeck(
      { height: 740, gap: 20 },
      {
        m_desc: heading("", { width: 924, wrap: true, align: "center" }),
        gains: inset(
          { padding: [20, 40] },
          { m_list: list(growthLine(), { fillX: true, height: 216, gap: 8, scroll: false }) },
        ),
        m_cost: cost(),
        m_note: note("", { width: 924, align: "center", wrap: true }),
      },
    ),
    deck: deck({
      hint: noteOnDark("灯亮着的大陆，底下都睡着一段龙", { grow: 1 }),
      m_btn_open: button("寻脉", { size: "middle" }, { m_red: reddot() }),
    }),
  }),
);
export type UI_VQLoongMainView = UI<typeof UI_VQLoongMainView>;

/**
 * The picture is smaller than on the main screen but keeps its shape, as 860 / 670 and 1000 / 780
 * are both about 1.28. The list has no fixed height here, so the box grows with its lines.
 */
export const UI_VQLoongLvUpView = component(
  "VQLoong",
  "VQLoongLvUpView",
  celebration(
    "龙脉贯通",
    { m_vein: loader("", { width: 860, height: 670 }) },
    {
      m_desc: headingOnDark("", { touchable: false }),
      gains: ground(
        "storyBox",
        { fillX: true, padding: [40, 60] },
        { m_list: list(growthLine(), { fillX: true, gap: 12, scroll: false }) },
      ),
    },
  ),
);
export type UI_VQLoongLvUpView = UI<typeof UI_VQLoongLvUpView>;
