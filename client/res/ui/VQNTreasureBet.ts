/** Betting on the treasures: the windows of the running contest. */
import { component, controller, list, stack, type UI } from "../../../engine";
import {
  amountPicker,
  button,
  buttonRow,
  chip,
  chosenName,
  countdown,
  dialogFrame,
  emptyList,
  heading,
  inset,
  itemCell,
  lines,
  listRow,
  medal,
  note,
  progressBar,
  tabs,
  windowFrame,
} from "./VQCommon";

const PACKAGE = "VQNTreasureBet";

/**
 * Page 1 of `m_c1` does two things at once: it gives the row its "new" look and shows the chip.
 * The button is not bound to it and stays in place after a bet. The item takes no touches, so a
 * tap on the picture is not caught by the cell.
 */
const BetEntry = component(
  PACKAGE,
  "BetEntry",
  listRow(
    { height: 190, follows: { m_c1: { 1: "new" } } },
    {
      m_item: itemCell(128).with({ touchable: false }),
      words: lines(
        {
          m_name: heading("", chosenName),
          m_bar: progressBar("jade", { width: 300, height: 36 }),
          m_num: note(""),
        },
        { gap: 4 },
      ),
      /** A bet is on it. */
      m_bet: chip("", "jade").shownOn("m_c1", 1),
      m_btn_bet: button("猜它", { size: "row" }),
      m_c1: controller(2),
    },
  ),
);

/**
 * The list's inset of -6 and its padding of 6 cancel out: rows keep the full width while their
 * edges get 6 of room inside the list. `m_empty` shares the stack with the list and starts hidden;
 * whoever fills the list must show it when there are no entries and hide it again later. This
 * window's `m_c1` belongs to the tabs and has nothing to do with the `m_c1` of a row.
 */
export const UI_VQNTreasureBetMainView = component(
  PACKAGE,
  "VQNTreasureBetMainView",
  windowFrame(
    { title: "国宝竞猜" },
    {
      tabs: tabs("m_c1", { m_tab0: "一", m_tab1: "二", m_tab2: "三" }),
      head: inset(
        { layout: "row", fillX: true, padding: [18, 26], gap: 18 },
        {
          words: lines({ m_name: heading(""), m_times: countdown("", { on: "paper" }) }),
          m_btn_detail: button("规则", { kind: "plain", size: "row", width: 150 }),
          m_btn_reward: button("倍数", { kind: "secondary", size: "row", width: 170 }),
        },
      ),
      middle: stack(
        { fillX: true, grow: 1 },
        {
          m_list: list(BetEntry, { inset: -6, padding: 6, gap: 14, virtual: true }),
          m_empty: emptyList("还没有东西可猜", "初审过了，老师傅才摆上桌").with({ visible: false }),
        },
      ),
      m_count: note(""),
    },
  ),
);
export type UI_VQNTreasureBetMainView = UI<typeof UI_VQNTreasureBetMainView>;

/**
 * Nothing binds `m_total` to `m_amount`, so the total has to be written anew whenever the picked
 * amount changes.
 */
export const UI_VQNTreasureBetView = component(
  PACKAGE,
  "VQNTreasureBetView",
  dialogFrame(
    { title: "就猜它" },
    {
      m_name: heading(""),
      m_item: itemCell(160),
      m_terms: note("", { maxWidth: 780 }),
      m_amount: amountPicker(),
      m_total: heading(""),
      foot: buttonRow({
        m_btn_cancel: button("再想想", { kind: "secondary", size: "pair" }),
        m_btn_ok: button("就它了", { size: "pair" }),
      }),
    },
  ),
);
export type UI_VQNTreasureBetView = UI<typeof UI_VQNTreasureBetView>;

/**
 * The name takes the spare width and so pushes the factor to the right end, where the factors of
 * all rows line up.
 */
const PlaceRow = component(
  PACKAGE,
  "PlaceRow",
  listRow(
    { height: 110 },
    { m_medal: medal("podium", 80), m_name: heading("", { grow: 1 }), m_factor: heading("") },
  ),
);

/**
 * Four places need 4 * 110 + 3 * 14 + 2 * 6 = 494 of height in the list; the list takes what the
 * window has left over.
 */
export const UI_VQNTreasureBetRewardView = component(
  PACKAGE,
  "VQNTreasureBetRewardView",
  windowFrame(
    { title: "猜中的倍数", minHeight: 600 },
    {
      m_list: list(PlaceRow, { fillX: true, grow: 1, gap: 14, padding: 6 }),
      hint: note("名次按完整度排，四名以后的糕渣归小黄"),
    },
  ),
);
export type UI_VQNTreasureBetRewardView = UI<typeof UI_VQNTreasureBetRewardView>;
