/** Sitting still on the terrace: attack, defence and life, ten breaths to a stage. */
import {
  column,
  component,
  controller,
  group,
  holder,
  list,
  loader,
  row,
  stack,
  type UI,
} from "../../../engine";
import {
  button,
  chip,
  cost,
  dialogFrame,
  entrance,
  fixedRow,
  heading,
  icon,
  inset,
  lines,
  note,
  onPaper,
  part,
  reddot,
  sign,
  strip,
} from "./VQCommon";
import { deck, placeScreen, sheetOverDeck } from "./VQEquip/frames";

/**
 * Passed as the first argument to each component of this screen, whose second argument then has to
 * be unlike the others.
 */
const PACKAGE = "VQCultivation";

/** Page 0 is an empty breath; 1, 2 and 3 are those of attack, defence and life. */
const LevelDot = component(
  PACKAGE,
  "LevelDot",
  stack(
    { width: 44, height: 44 },
    {
      m_ani: holder({ x: 22, y: 22, width: 0, height: 0, touchable: false }),
      empty: sign("starEmpty", 40).shownOn("m_c1", 0),
      attack: sign("fire", 42).shownOn("m_c1", 1),
      defence: sign("defence", 42).shownOn("m_c1", 2),
      life: sign("life", 42).shownOn("m_c1", 3),
      m_c1: controller(4),
    },
  ),
);
/**
 * The component itself stays private to the module; only its type goes out, for code that handles
 * the dots of `m_list` and sets `m_c1` on each.
 */
export type LevelDot = UI<typeof LevelDot>;

/**
 * One training, laid out once and used for all three parts of the screen. Ten dots take 10 × 44 +
 * 9 × 4 = 476, which fits the 592 that a 940 row leaves for the words after the 92 icon, the 232
 * column and two gaps of 12. As `m_list` does not scroll, wider dots or more of them must still
 * fit there.
 */
const Cultivation = component(
  PACKAGE,
  "Cultivation",
  fixedRow(
    { height: 248, width: 940, gap: 12 },
    {
      m_icon: icon("", 92),
      words: lines(
        {
          head: row({ gap: 20 }, { m_title: heading("", { fontSize: 44 }), m_level: note("") }),
          m_list: list(LevelDot, { layout: "row", gap: 4, scroll: false }),
          // Beside the button a late player's sums are too long at full size.
          m_cost: cost().with({ zoom: 0.78 }),
        },
        { gap: 12 },
      ),
      act: column(
        { width: 232, gap: 18 },
        {
          gain: row(
            { gap: 10 },
            {
              m_value: heading("", { color: onPaper.second }),
              arrow: sign("right", 36, { color: onPaper.gain }),
              m_next: heading("", { color: onPaper.gain }),
            },
          ),
          m_btn_up: button("修炼", { size: "row" }, { m_red: reddot() }),
        },
      ),
    },
  ),
);
export type UI_Cultivation = UI<typeof Cultivation>;

/**
 * The stage has a fixed size and is centred, so its coordinates hold on any screen shape:
 * `m_container` at x 540 is the middle of 1080, and its y 1028 puts a figure's origin 14 above the
 * strip at 1042. The three parts are alike, so nothing in the layout ties a part to attack,
 * defence or life; that comes with the data. They need 3 × 248 + 2 × 8 = 760 of the sheet's 1030.
 */
export const UI_VQCultivationView = component(
  PACKAGE,
  "VQCultivationView",
  placeScreen("修炼", "dynamic/ui/uibg/still-terrace.jpg", {
    stage: group(
      { width: 1080, height: 2160, centerX: 0, centerY: 0 },
      {
        m_light: part("light", { centerX: 0, top: 420, width: 760, height: 760, alpha: 0.5 }),
        m_container: holder({ x: 540, y: 1028, width: 0, height: 0, touchable: false }),
        m_fight: strip("", { centerX: 0, top: 1042, minWidth: 380 }),
        m_btn_suit: entrance("共鸣", "blessing", undefined, { right: 26, top: 330 }),
        m_img_suit: loader("", { left: 40, top: 330, width: 120, height: 120 }),
        m_suit: chip("", "jade", { left: 30, top: 456 }),
      },
    ),
    sheet: sheetOverDeck(
      { height: 1030, gap: 8 },
      { m_part1: Cultivation, m_part2: Cultivation, m_part3: Cultivation },
    ),
    deck: deck({ m_hint: note("三样一起练，到了同一重就有共鸣", { color: "#CFE3E4" }) }),
  }),
);
export type UI_VQCultivationView = UI<typeof UI_VQCultivationView>;

/** `m_c1`: 1 for the stage in force. */
const SuitRow = component(
  PACKAGE,
  "SuitRow",
  row(
    { width: 772, minHeight: 88, gap: 16 },
    {
      m_icon: icon("", 72),
      m_title: heading("", { fontSize: 36, width: 84 }),
      m_prop: note("", { grow: 1, wrap: true }),
      now: chip("生效中", "jade").shownOn("m_c1", 1),
      m_c1: controller(2),
    },
  ),
);
/**
 * `m_prop` takes the width left by icon, title and chip, and wraps, so a long text makes a row
 * taller than 88.
 */
export type SuitRow = UI<typeof SuitRow>;

/**
 * Nine rows at their least height need 9 × 88 + 8 × 8 = 856 and fit the 930 of the list; a tenth
 * makes 952 and goes past it.
 */
export const UI_VQCultivationSuitView = component(
  PACKAGE,
  "VQCultivationSuitView",
  dialogFrame(
    { title: "修炼共鸣" },
    {
      hint: note("攻击、防御、生命都练到同一重，就互相听见了"),
      rows: inset({ padding: [16, 24] }, { m_list: list(SuitRow, { height: 930, gap: 8 }) }),
    },
  ),
);
export type UI_VQCultivationSuitView = UI<typeof UI_VQCultivationSuitView>;
