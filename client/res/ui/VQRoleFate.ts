/** The hall of fates: five tokens around the compass, the day's blessing, and the skills of the suit. */
import {
  column,
  type Common,
  component,
  controller,
  group,
  holder,
  list,
  loader,
  row,
  stack,
  transition,
  type UI,
  UIButton,
} from "../../../engine";
import {
  body,
  bodyOnDark,
  button,
  buttonRow,
  caption,
  chip,
  cost,
  dialogFrame,
  entrance,
  ground,
  heading,
  icon,
  inset,
  itemCell,
  lines,
  note,
  noteOnDark,
  onPaper,
  paragraph,
  part,
  plaque,
  question,
  reddot,
  sectionTitle,
  strip,
} from "./VQCommon";
import { deck, placeScreen, sheetOverDeck } from "./VQEquip/frames";

const PACKAGE = "VQRoleFate";
const HALL_URL = "dynamic/ui/uibg/fate-hall.jpg";

/** `m_pos`: 0 the token is missing, 1 it is active, 2 it is just being activated. */
const FateItem = component(
  PACKAGE,
  "FateItem",
  stack(
    { width: 168, height: 168 },
    {
      m_spine: holder({ x: 84, y: 84, width: 0, height: 0, touchable: false }),
      light: part("light", { inset: -60 }).on("m_pos", { 0: { alpha: 0 } }),
      ground: part("medal", { inset: 0, pivot: 0.5 }).on("m_pos", { 0: { state: "disabled" } }),
      m_icon: icon("", 116, { pivot: 0.5 }).on("m_pos", { 0: { alpha: 0.4 } }),
      m_title: caption("", { centerX: 0, top: 166 }),
      m_ready: chip("可激活", "gold", { centerX: 0, bottom: 6 }),
      m_red: reddot("dot", 18),
      m_pos: controller(3),
      m_scale: transition([
        { target: "ground", duration: 0.4, from: { scale: 1.5 }, ease: "backOut" },
        { target: "m_icon", duration: 0.4, from: { scale: 1.6 }, ease: "backOut" },
      ]),
    },
  ),
  UIButton,
);
/**
 * Page 0 of m_pos has all the overrides: no light, a disabled medal and a faint icon. Pages 1 and
 * 2 therefore look alike, and what marks a fresh activation is m_scale, which code has to play.
 * m_ready and m_red follow no controller and must be switched separately, or a token could be
 * active and still be labelled as ready.
 */
export type FateItem = UI<typeof FateItem>;

/** `m_c1`: 0 active, 1 can be activated, 2 locked. */
const SuitSkill = component(
  PACKAGE,
  "SuitSkill",
  column(
    { width: 168, gap: 4 },
    {
      face: stack(
        { width: 124, height: 124 },
        {
          light: part("light", { inset: -36 }).shownOn("m_c1", 0),
          ground: part("medal", { inset: 0 }),
          m_icon: icon("", 88).on("m_c1", { 2: { alpha: 0.35 } }),
          m_red: reddot("dot", 8),
        },
      ),
      m_title: body("", { fontSize: 32, maxWidth: 168 }),
      m_state: note("", { fontSize: 30 }),
      m_c1: controller(3),
    },
  ),
  UIButton,
);
/**
 * Shared by the hall and the screen for choosing an element. m_c1 handles only the light, on page
 * 0, and the faint icon, on page 2. The wording in m_state is plain text, so it has to be set
 * together with the page.
 */
export type SuitSkill = UI<typeof SuitSkill>;

/**
 * Places one token by its top left corner in the stage of 1080 by 2160. A token is 168 wide, so x
 * 456 puts its centre at 456 + 84 = 540, the middle. The others are mirrored in pairs: centres 158
 * and 922 are both 382 away from it, and 272 and 808 both 268. Moving one of a pair means moving
 * the other the opposite way.
 */
const seat = (place: Common) => FateItem.with(place);

/**
 * The stage has a fixed size and is centred, so that the seats keep their places relative to one
 * another whatever the size of the screen. m_sk and m_skgm share one point and one scale, so what
 * is loaded into them lines up. m_buff and m_noBuff have no controller between them; code shows
 * one and hides the other. m_draw moves nothing in this layout either: it only holds the state,
 * and the button, cost and texts must be set to match.
 */
export const UI_VQRoleFateView = component(
  PACKAGE,
  "VQRoleFateView",
  placeScreen("命格", HALL_URL, {
    stage: group(
      { width: 1080, height: 2160, centerX: 0, centerY: 0 },
      {
        m_sk: holder({ x: 540, y: 1050, width: 0, height: 0, scale: 0.82, touchable: false }),
        m_skgm: holder({ x: 540, y: 1050, width: 0, height: 0, scale: 0.82, touchable: false }),
        m_comp_item0: seat({ x: 456, y: 236 }),
        m_comp_item1: seat({ x: 838, y: 470 }),
        m_comp_item2: seat({ x: 724, y: 930 }),
        m_comp_item3: seat({ x: 188, y: 930 }),
        m_comp_item4: seat({ x: 74, y: 470 }),
        // It covers the needle of the compass.
        m_btn_transfer: entrance("选元素", "evolve", 190, { centerX: 0, top: 670 }).shownOn(
          "m_page",
          1,
        ),
      },
    ),
    sheet: sheetOverDeck(
      { height: 900, gap: 14 },
      {
        m_buff: ground(
          "deck",
          { fillX: true, padding: [14, 28], layout: "row", gap: 24 },
          {
            face: stack(
              { width: 118, height: 118 },
              { m_ring: loader("", { inset: 0 }), m_buffIcon: icon("", 84) },
            ),
            words: lines({
              m_buffDes: bodyOnDark("", { wrap: true, maxHeight: 90 }),
              m_buffTime: noteOnDark("", { markup: true }),
            }),
          },
        ),
        m_noBuff: note(""),
        skills: sectionTitle("信物技能"),
        m_list_skill: list(SuitSkill, { layout: "row", gap: 14, align: "start", scroll: false }),
        foot: row(
          { grow: 1, fillX: true, justify: "center", gap: 40 },
          {
            m_cost: cost(),
            m_btn_fate: button("求一签", { size: "main" }, { m_red: reddot() }),
          },
        ),
      },
    ),
    deck: deck({}),
    /** 1 while an element can be chosen. */
    m_page: controller(2),
    /** As `FateState`. */
    m_draw: controller(4),
  }),
);
export type UI_VQRoleFateView = UI<typeof UI_VQRoleFateView>;

/** `m_c1`: 0 drawn and open, 1 taken. */
export const UI_VQRoleFateTipView = component(
  PACKAGE,
  "VQRoleFateTipView",
  dialogFrame(
    { title: "今日命格" },
    {
      face: stack(
        { width: 230, height: 230 },
        {
          m_light: part("light", { inset: -90 }),
          m_ring: loader("", { inset: 0 }),
          m_icon: icon("", 150, { pivot: 0.5 }),
        },
      ),
      m_grade: plaque("", { minWidth: 300 }),
      m_name: heading("", { fontSize: 48 }),
      m_des: question(""),
      m_time: note(""),
      foot: buttonRow(
        {
          change: column(
            { gap: 8 },
            { m_cost: cost(), m_btn_change: button("换一签", { kind: "secondary", size: "pair" }) },
          ),
          m_btn_apply: button("就它了", { size: "pair" }),
        },
        { align: "end" },
      ).shownOn("m_c1", 0),
      m_c1: controller(2),
      m_t0: transition([
        { target: "m_icon", duration: 0.4, from: { scale: 0.3 }, ease: "backOut" },
        { target: "m_light", duration: 0.6, from: { alpha: 0 } },
      ]),
    },
  ),
);
/**
 * Page 1 of m_c1 hides the whole foot, so the price and both buttons go together once the fate is
 * taken. The foot is aligned at its end because the left column has the price above its button;
 * that puts the two buttons on one level. When m_t0 is played, the icon grows about its middle for
 * 0.4 while the light goes on brightening until 0.6.
 */
export type UI_VQRoleFateTipView = UI<typeof UI_VQRoleFateTipView>;

/**
 * There is no controller here, so the same layout serves a token in any state. Code has to adapt
 * m_from and m_btn_active itself when a token is already active or cannot be activated yet.
 */
export const UI_VQRoleFateActiveView = component(
  PACKAGE,
  "VQRoleFateActiveView",
  dialogFrame(
    { title: "信物" },
    {
      head: row(
        { fillX: true, gap: 28 },
        {
          m_item: itemCell(160),
          words: lines({ m_name: heading(), m_des: note("", { wrap: true }) }),
        },
      ),
      values: inset(
        { padding: [16, 32], gap: 8 },
        {
          m_prop: body("", { color: onPaper.gain }),
          m_luck: paragraph(""),
        },
      ),
      m_from: note("", { maxWidth: 800 }),
      m_btn_active: button("激活", { size: "main" }),
    },
  ),
);
export type UI_VQRoleFateActiveView = UI<typeof UI_VQRoleFateActiveView>;

/**
 * The pages of m_button have names, and "selected" switches the background. m_pos is a holder
 * here, not a controller as in FateItem: a point without size at half the width, 150 of 300, where
 * a figure can be put. The texts are pushed to the lower end with 20 left free, so they stay below
 * it.
 */
const Job = component(
  PACKAGE,
  "Job",
  column(
    { width: 300, height: 520, gap: 10, justify: "end", padding: [0, 0, 20, 0] },
    {
      bg: part("row", { inset: 0 }).on("m_button", { selected: { state: "selected" } }),
      m_pos: holder({ x: 150, y: 330, width: 0, height: 0, touchable: false }),
      m_title: heading(""),
      m_des: note("", { maxWidth: 270, wrap: true, maxHeight: 120 }),
      m_button: controller("up", "selected"),
    },
  ),
  UIButton,
);
export type Job = UI<typeof Job>;

/**
 * Three cards come to 3 * 300 + 2 * 24 = 948, which fits a width of 1080; the list does not
 * scroll, so there is no room for a fourth. It allows a single selection, and the sheet below
 * describes one card at a time: on each change of selection the name, text, skills and cost have
 * to be filled again, otherwise m_btn_sure would stand under the details of another card.
 */
export const UI_VQRoleTransferView = component(
  PACKAGE,
  "VQRoleTransferView",
  placeScreen("选元素", "dynamic/ui/uibg/roleTalentBg0.jpg", {
    words: strip("五件信物到齐，三盏灯只点一盏", { centerX: 0, top: 220 }),
    m_list: list(Job, {
      layout: "row",
      centerX: 0,
      top: 380,
      gap: 24,
      scroll: false,
      selection: "single",
    }),
    sheet: sheetOverDeck(
      { height: 780 },
      {
        m_name: heading(""),
        m_des: paragraph(""),
        m_list_skill: list(SuitSkill, { layout: "row", gap: 60, scroll: false }),
        m_cost: cost(),
        m_btn_sure: button("点这一盏", { size: "main" }),
      },
    ),
    deck: deck({}),
  }),
);
export type UI_VQRoleTransferView = UI<typeof UI_VQRoleTransferView>;
