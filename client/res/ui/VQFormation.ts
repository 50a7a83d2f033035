/*
 * Lays out the screen of the line-up: the figures on their places above, and a sheet below with
 * level, attributes and the ways to grow stronger. The places are bare holders, and the two lists
 * start empty, so figures, values and jump buttons are put in from outside. What is still shut is
 * told by controllers on the single buttons, where 0 means grey. The sheet comes last in the
 * screen and lies over any part of the figures that reaches down to it.
 */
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
  UIButton,
} from "../../../engine";
import {
  button,
  caption,
  chosenName,
  entrance,
  heading,
  icon,
  inset,
  medal,
  note,
  numberText,
  pageSheet,
  pageTitle,
  part,
  plaque,
  progressBar,
  reddot,
  roundButton,
  screen,
  sectionTitle,
  sign,
  strip,
} from "./VQCommon";
import { currencyList } from "./VQMain/currency";

const PACKAGE = "VQFormation";
/**
 * The strip with the power hangs on it too: it sits 28 above the sheet, at 828 from the bottom,
 * and moves along when the sheet changes.
 */
const SHEET_HEIGHT = 800;

/** Its origin is where the figure stands. */
const Place = component(
  PACKAGE,
  "Place",
  group(
    { width: 0, height: 0, touchable: false },
    {
      shadow: part("light", { x: -120, y: -36, width: 240, height: 72, color: "#0C1A24" }),
      m_pos: holder({ x: 0, y: 0 }),
      m_title: caption("", { ...chosenName, centerX: 0, y: 8, maxWidth: 240 }),
    },
  ),
);
/**
 * With a width of 0, centerX 0 puts the name right under the origin, and the shadow is spread
 * evenly about it, 120 to each side. So the x and y given to a Place are those of the feet.
 */
export type FormationPlace = UI<typeof Place>;

/**
 * Places are mirrored about x 540: 290 and 790, 140 and 940. Those in front, at 740 and 840, lie
 * below the group's own height of 700; that height is just the measure by which the view centres
 * it, so changing it shifts all the figures. The number in a name is the key of the place and not
 * its depth.
 */
const FormationPos = component(
  PACKAGE,
  "FormationPos",
  group(
    { width: 1080, height: 700 },
    {
      m_hp: holder({ x: 540, y: 100, visible: false }),
      m_hl: holder({ x: 540, y: 134, visible: false }),
      m_pos2: Place.with({ x: 290, y: 740 }),
      m_pos3: Place.with({ x: 790, y: 740 }),
      m_pos6: Place.with({ x: 540, y: 840 }),
      // Last the row behind: those before it must not hide its names.
      m_pos4: Place.with({ x: 140, y: 585 }),
      m_pos5: Place.with({ x: 940, y: 585 }),
      m_pos1: Place.with({ x: 540, y: 575 }),
    },
  ),
);

/**
 * The value grows and is set to the right, so the numbers of a column end in one line. Two columns
 * with their gap take 410 + 60 + 410 = 880.
 */
const Attribute = component(
  PACKAGE,
  "Attribute",
  row(
    { width: 410, height: 68, gap: 16 },
    {
      m_icon: icon("", 56),
      m_title: note("", { fontSize: 36 }),
      m_value: heading("", { grow: 1, align: "right" }),
    },
  ),
);
export type FormationAttribute = UI<typeof Attribute>;

/**
 * At m_openState 0 the icon is grey and wears a lock; at 1 both are gone. The red dot doesn't hang
 * on this state, so the caller has to keep it off a locked button.
 */
const JumpButton = component(
  PACKAGE,
  "JumpButton",
  column(
    { width: 124, gap: 8 },
    {
      face: stack({
        m_icon: medal("equipment", 108).on("m_openState", { 0: { grayed: true } }),
        lock: sign("lock", 52, { right: -4, bottom: -4 }).shownOn("m_openState", 0),
        m_red: reddot(),
      }),
      m_title: heading("", { fontSize: 32 }),
      m_openState: controller(2),
    },
  ),
  UIButton,
);
export type FormationJumpButton = UI<typeof JumpButton>;

/**
 * The entrance is wrapped in a stack so that a controller can stand beside it: at 0 the face turns
 * grey, at 1 it has its colours. Nothing here blocks a touch while it is grey.
 */
const FashionButton = component(
  PACKAGE,
  "FashionButton",
  stack({
    m_face: entrance("时装", "fashion").on("m_c1", { 0: { grayed: true } }),
    m_c1: controller(2),
  }),
);

/**
 * The number lies over the bar in one stack, and the bar's own title is turned off so that there
 * are not two. Its width is set to undefined so that the inset alone decides how wide it is.
 * Neither list scrolls, so what is put into them has to fit the sheet. The foot takes the height
 * that is left and aligns to its end, which keeps the button at the bottom.
 */
export const UI_VQFormationView = component(
  PACKAGE,
  "VQFormationView",
  screen({
    scene: loader("dynamic/ui/uibg/growth.jpg", { inset: 0, fill: "cover" }),
    page: pageTitle("阵容", { left: 40, top: 76 }),
    m_top: currencyList(),
    m_formationPos: FormationPos.with({ centerX: 0, centerY: -280 }),
    m_cLv: plaque("", { centerX: 0, top: 210 }),
    side: column(
      { right: 26, top: 230, gap: 64 },
      { m_btn_sz: FashionButton, m_btn_ch: entrance("称号", "title") },
    ),
    m_power: strip("", { left: 36, bottom: SHEET_HEIGHT + 28, minWidth: 300 }),
    sheet: pageSheet(
      { height: SHEET_HEIGHT, gap: 20 },
      {
        level: row(
          { fillX: true, gap: 20 },
          {
            words: row(
              { align: "end" },
              { word: note("等级 "), m_lv: heading("", { fontSize: 52 }), m_lvMax: note() },
            ),
            experience: stack(
              { grow: 1, height: 44 },
              {
                m_bar: progressBar("violet", { inset: 0, width: undefined, titleType: "none" }),
                m_proVal: numberText("", { inset: 0 }),
              },
            ),
            m_btn_playerLv: button("头衔", { size: "row" }, { m_red: reddot() }),
          },
        ),
        values: inset(
          { padding: [20, 40] },
          { m_list_prop: list(Attribute, { columns: 2, gap: 60, lineGap: 4, scroll: false }) },
        ),
        title: sectionTitle("变得更强"),
        m_jumpBtns: list(JumpButton, { layout: "row", gap: 2, padding: 8, scroll: false }),
        foot: row({ fillX: true, grow: 1, align: "end" }, { m_btn_close: roundButton("back") }),
      },
    ),
  }),
);
export type UI_VQFormationView = UI<typeof UI_VQFormationView>;
