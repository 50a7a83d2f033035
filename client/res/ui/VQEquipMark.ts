/*
 * Lays out the windows for marking equipment: the main one, the choice of an element, the
 * resonance and the mark level. Nothing is reckoned here; other code fills the `m_` members and
 * turns the controllers, and looks follow from the pages. Small cells are built first and set into
 * lists, since a component must exist before another embeds it. In the main window, two equal
 * panels put the current mark beside the new one, and a controller with the pages "choosing" and
 * "deciding" sets what the foot offers.
 */
import { column, component, controller, list, row, spacer, stack, type UI } from "../../../engine";
import {
  button,
  buttonRow,
  dialogFrame,
  growthLine,
  heading,
  icon,
  inset,
  lines,
  linkButton,
  listRow,
  medal,
  note,
  onPaper,
  progressBar,
  reddot,
  sign,
  signURL,
  windowFrame,
} from "./VQCommon";
import { claimRow } from "./VQCommon/rewardRows";
import { EquipSlot } from "./VQEquip/equipment";
import { currencyList } from "./VQMain/currency";

/**
 * This package is separate from `VQEquip`. `EquipSlot`, used in the main window, stays registered
 * under that other package, which the import of equipment.ts takes care of.
 */
const PACKAGE = "VQEquipMark";

/** An affix. */
const VQEquipMarkItem1 = component(
  PACKAGE,
  "VQEquipMarkItem1",
  listRow(
    {
      width: 420,
      height: 116,
      gap: 12,
      padding: [0, 16],
      pivot: 0.5,
      follows: { m_state: { blank: "done", locked: "selected" } },
    },
    {
      blank: note("未刻印", { grow: 1, align: "center" }).shownOn("m_state", "blank"),
      m_medal: medal("mark", 80).shownOn("m_state", "open", "locked"),
      words: lines({
        m_title: heading("", { fontSize: 34 }),
        m_value: note("", { color: onPaper.main }),
      }).shownOn("m_state", "open", "locked"),
      m_lock: icon(signURL("unlock"), 64).on("m_state", {
        locked: { icon: signURL("lock") },
        open: { alpha: 0.6 },
      }),
      m_state: controller("blank", "open", "locked"),
    },
  ),
);
/**
 * On "blank" the note stands in for medal and words; "open" and "locked" show those instead.
 * `m_lock` is bound to no page and so stays throughout: it carries the unlock sign, faded to 0.6
 * on "open", and changes to the lock sign on "locked". The ground follows the same controller, so
 * setting `m_state` is enough for the whole look.
 */
export type MarkAffixCell = UI<typeof VQEquipMarkItem1>;

/** A cost; page 1 lacks. */
const VQEquipMarkItem2 = component(
  PACKAGE,
  "VQEquipMarkItem2",
  row({
    m_img: icon("", 60),
    m_have: heading("", { fontSize: 34, color: onPaper.gain }).on("m_c1", {
      1: { color: onPaper.warning },
    }),
    m_cost: heading("", { fontSize: 34 }),
    m_c1: controller(2),
  }),
);
/**
 * The page is not worked out here. Code that fills the cell must compare the amounts: with 3 owned
 * and 5 asked it sets page 1, which turns `m_have` to the warning colour, and with enough it must
 * set page 0 again. `m_cost` keeps its colour on both.
 */
export type MarkCostCell = UI<typeof VQEquipMarkItem2>;

/** An element to choose. */
const VQEquipMarkItem3 = component(
  PACKAGE,
  "VQEquipMarkItem3",
  listRow(
    {},
    {
      m_medal: medal("mark"),
      words: lines({ m_title: heading(), m_prop: note(), m_unlock: note() }),
      m_btn_select: button("选择", { size: "row" }),
    },
  ),
);

/** The head of a type's resonance. */
export const VQEquipMarkItem4 = component(
  PACKAGE,
  "VQEquipMarkItem4",
  listRow(
    { height: 130, follows: { m_state: { unfolded: "new" } } },
    {
      m_medal: medal("mark", 96),
      m_title: heading("", { grow: 1 }),
      m_count: heading(),
      folded: sign("down", 44, { color: onPaper.second }).shownOn("m_state", "folded"),
      unfolded: sign("up", 44, { color: onPaper.second }).shownOn("m_state", "unfolded"),
      m_state: controller("folded", "unfolded"),
    },
  ),
);
/**
 * The arrow shows what a press would do: down while folded, up while unfolded. The controller
 * changes only this head; the stage rows below it appear or go when the list's data is rebuilt.
 */
export type MarkTypeCell = UI<typeof VQEquipMarkItem4>;

/** A stage of it. */
export const VQEquipMarkItem5 = component(
  PACKAGE,
  "VQEquipMarkItem5",
  claimRow(
    { height: 212 },
    {
      m_title: heading("", { fontSize: 36 }),
      m_prop: note("", { color: onPaper.gain }),
      m_active: note(),
    },
  ),
);
/**
 * Stands in the same list as `MarkTypeCell`, so code must know which kind a row is before it uses
 * the members: both have `m_title`, but only this one has `m_prop` and `m_active`.
 */
export type MarkStageCell = UI<typeof VQEquipMarkItem5>;

/** The chance of a quality. */
const VQEquipMarkItem6 = component(
  PACKAGE,
  "VQEquipMarkItem6",
  row({ fillX: true }, { m_line: growthLine() }),
);

/** A whole mark with its power. */
const VQEquipMarkItem7 = component(
  PACKAGE,
  "VQEquipMarkItem7",
  inset(
    { width: 452, padding: 16, gap: 10 },
    {
      m_title: heading(),
      m_list: list(VQEquipMarkItem1, { gap: 12, scroll: false }),
      power: row(
        { gap: 8 },
        {
          m_power: heading("战力 {power}", { fontSize: 36 }).on("m_trend", {
            up: { color: onPaper.gain },
            down: { color: onPaper.warning },
          }),
          up: sign("arrowUp", 40, { color: onPaper.gain }).shownOn("m_trend", "up"),
          down: sign("arrowDown", 40, { color: onPaper.warning }).shownOn("m_trend", "down"),
        },
      ),
      m_trend: controller("same", "up", "down"),
    },
  ),
);
/**
 * On "same" neither arrow shows and the power keeps its base colour. If power goes from 1200 to
 * 1350, the new panel belongs on "up": green arrow and number. The width leaves exactly an affix
 * cell inside the padding: 452 - 2 * 16 = 420.
 */
export type MarkPanel = UI<typeof VQEquipMarkItem7>;

/**
 * Called twice, as each button needs its own list. `keepRoom` holds the 64 in height when
 * "deciding" hides the costs; without it the buttons below would shift under the player's finger.
 * The `m_c1` named here is the window's. Each cost cell has an `m_c1` of its own that tells
 * whether the amount suffices, and the two must not be mixed up.
 */
const costs = () =>
  list(VQEquipMarkItem2, { layout: "row", gap: 12, height: 64, scroll: false })
    .with({ keepRoom: true })
    .shownOn("m_c1", "choosing");

/**
 * The window alternates between two pages of `m_c1`. "choosing" shows the costs and the link to
 * another element; "deciding" hides them. Both foot buttons stay on either page and start without
 * a title, so code must set their words and meaning at each switch. The hint row has a fixed
 * height and does not collapse when the link goes. Four slots to a line take 4 * 176 + 3 * 40 =
 * 824, and the two panels 2 * 452 + 20 = 924.
 */
export const UI_VQEquipMarkView = component(
  PACKAGE,
  "VQEquipMarkView",
  windowFrame(
    { title: "刻印", justify: "between" },
    {
      head: row(
        { fillX: true, gap: 16 },
        {
          m_level: heading(),
          m_exp: progressBar("violet", { width: 244, titleType: "valueAndMax" }),
          m_btn_level: linkButton("概率"),
          gap: spacer(),
          m_btn_resonance: button(
            "共鸣",
            { kind: "plain", size: "row", width: 200 },
            { m_red: reddot() },
          ),
        },
      ),
      m_list_equip: list(EquipSlot, { columns: 4, gap: 40, lineGap: 8, scroll: false }),
      marks: row(
        { gap: 20 },
        {
          m_comp_power_cur: VQEquipMarkItem7.with({ title: "当前刻印" }),
          m_comp_power_new: VQEquipMarkItem7.with({ title: "新刻印" }),
        },
      ),
      hints: row(
        { fillX: true, height: 64, justify: "between" },
        {
          m_hint: note(),
          m_btn_select: linkButton("换元素").shownOn("m_c1", "choosing"),
        },
      ),
      foot: buttonRow({
        first: column(
          { gap: 8 },
          { m_list_cost_1: costs(), m_btn_opera1: button("", { kind: "secondary", size: "pair" }) },
        ),
        second: column(
          { gap: 8 },
          { m_list_cost_2: costs(), m_btn_opera2: button("", { size: "pair" }) },
        ),
      }),
      m_c1: controller("choosing", "deciding"),
    },
    { m_top: currencyList() },
  ),
);
export type UI_VQEquipMarkView = UI<typeof UI_VQEquipMarkView>;

/**
 * The list is not virtual, so every element gets a row of its own at once, which suits a short
 * list. Each row has its own select button, and the handler has to know which element the row
 * stands for.
 */
export const UI_VQEquipMarkSelectView = component(
  PACKAGE,
  "VQEquipMarkSelectView",
  windowFrame(
    { title: "元素刻印", height: 1420 },
    { m_list_item: list(VQEquipMarkItem3, { width: 936, grow: 1, gap: 14, padding: 6 }) },
  ),
);
export type UI_VQEquipMarkSelectView = UI<typeof UI_VQEquipMarkSelectView>;

/**
 * One flat list mixes two kinds of row, so the filling code must name the component for each
 * index. A type is a head followed, when unfolded, by its stages: with three stages it takes one
 * row folded and four unfolded, or 130 + 3 * 212 + 3 * 14 = 808 in height. Being virtual, the list
 * reuses rows, so the fold state has to be set each time.
 */
export const UI_VQEquipMarkResonanceView = component(
  PACKAGE,
  "VQEquipMarkResonanceView",
  windowFrame(
    { title: "刻印共鸣" },
    {
      m_list_item: list([VQEquipMarkItem4, VQEquipMarkItem5], {
        width: 936,
        grow: 1,
        gap: 14,
        padding: 6,
        virtual: true,
      }),
      rule: note("全身同类刻印够数，属性即生效；奖励只领一次"),
    },
  ),
);
export type UI_VQEquipMarkResonanceView = UI<typeof UI_VQEquipMarkResonanceView>;

/**
 * Shows the present level beside the next, with the chances by quality below. The bar and
 * `m_txt_limit` tell how far the next level is. Despite its name, `m_btn_upgrade` is titled as the
 * way to go marking, not as an upgrade to be bought here.
 */
export const UI_VQEquipMarkLevelView = component(
  PACKAGE,
  "VQEquipMarkLevelView",
  dialogFrame(
    { title: "刻印等级", gap: 20 },
    {
      levels: row(
        { gap: 32 },
        {
          m_txt_curlv: heading("", { fontSize: 52 }),
          arrow: sign("right", 48, { color: onPaper.gain }),
          m_txt_nextlv: heading("", { fontSize: 52, color: onPaper.gain }),
        },
      ),
      chances: inset(
        { padding: [16, 48] },
        { m_list_item: list(VQEquipMarkItem6, { fillX: true }) },
      ),
      bar: stack({ m_pro_limit: progressBar("violet", { width: 700, titleType: "valueAndMax" }) }),
      m_txt_limit: note(),
      m_btn_upgrade: button("去刻印", { size: "pair" }),
    },
  ),
);
export type UI_VQEquipMarkLevelView = UI<typeof UI_VQEquipMarkLevelView>;
