/** The shops that take a feature's own points, and the dialogs that ask how many. */
import { component, row, type UI } from "../../../engine";
import {
  amountPicker,
  button,
  buttonRow,
  cost,
  costLine,
  dialogFrame,
  heading,
  inset,
  itemCell,
  lines,
  note,
  onPaper,
  question,
  sign,
  tabs,
} from "./VQCommon";
import { deck, sheetOverDeck, standScreen } from "./VQEquip/frames";
import { goodsList, shopURL } from "./VQShop";

const PACKAGE = "VQRedeemShop";

/**
 * All seven tabs share the one m_list, and nothing else here hangs on m_c1, so its goods have to
 * be replaced at each change of tab. The digit in a tab's name is its place in the row; keep the
 * two in step. In an object spread a key set to undefined still replaces a default, so dropping
 * height: undefined may not be the same as leaving it.
 */
export const UI_VQRedeemShopView = component(
  PACKAGE,
  "VQRedeemShopView",
  standScreen("兑换", shopURL("counter"), {
    sheet: sheetOverDeck(
      { top: 520, height: undefined },
      {
        tabs: tabs("m_c1", {
          m_tab0: "探宝团",
          m_tab1: "竞技场",
          m_tab2: "周赛",
          m_tab3: "魂灯",
          m_tab4: "天梯",
          m_tab5: "云台",
          m_tab6: "迷阵",
        }),
        m_list: goodsList(),
      },
    ),
    m_bottom: deck({}),
  }),
);
export type UI_VQRedeemShopView = UI<typeof UI_VQRedeemShopView>;

/**
 * Both m_cost and m_costs are laid out and no controller chooses between them: the code that opens
 * the dialog must hide one, according to whether the goods cost one thing or several.
 */
export const UI_VQRedeemShopBuyView = component(
  PACKAGE,
  "VQRedeemShopBuyView",
  dialogFrame(
    { title: "买几份", gap: 26 },
    {
      goods: inset(
        { layout: "row", gap: 32, padding: [30, 40] },
        {
          m_item: itemCell(168),
          words: lines({
            m_name: heading("", { fontSize: 44 }),
            m_stock: note(""),
            m_limit: note(""),
          }),
        },
      ),
      amount: row(
        { gap: 24 },
        {
          m_btn_min: button("最小", { kind: "plain", size: "row", width: 170 }),
          m_amount: amountPicker(),
        },
      ),
      m_cost: costLine(),
      /** In its place where one costs several things. */
      m_costs: cost(),
      foot: buttonRow({
        m_btn_cancel: button("取消", { kind: "secondary", size: "pair" }),
        m_btn_ok: button("购买", { size: "pair" }),
      }),
    },
  ),
);
export type UI_VQRedeemShopBuyView = UI<typeof UI_VQRedeemShopBuyView>;

/**
 * The question is a template: with num at 3 it reads 兑换3次. It has to be filled again whenever
 * m_amount changes, as the picker and the words aren't bound to each other here.
 */
export const UI_VQGoldExchangeView = component(
  PACKAGE,
  "VQGoldExchangeView",
  dialogFrame(
    { title: "兑换", gap: 26 },
    {
      m_count: question("兑换{num}次"),
      pair: inset(
        { layout: "row", gap: 50, padding: [34, 60], justify: "center" },
        {
          m_from: itemCell(168),
          arrow: sign("right", 84, { color: onPaper.gain }),
          m_to: itemCell(168),
        },
      ),
      m_amount: amountPicker(),
      m_left: note(""),
      foot: buttonRow({
        m_btn_cancel: button("取消", { kind: "secondary", size: "pair" }),
        m_btn_ok: button("兑换", { size: "pair" }),
      }),
    },
  ),
);
export type UI_VQGoldExchangeView = UI<typeof UI_VQGoldExchangeView>;
