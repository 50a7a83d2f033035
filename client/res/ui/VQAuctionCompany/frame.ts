/** What the two houses share: the hall, search, price steps. */
import { component, group, list, type Make, row, spacer, stack } from "../../../../engine";
import {
  button,
  countdown,
  emptyList,
  ground,
  heading,
  icon,
  inputField,
  inset,
  itemCell,
  lines,
  note,
  part,
  roundButton,
  sectionTitle,
  widget,
} from "../VQCommon";
import { sheetOverDeck } from "../VQEquip/frames";

export const PACKAGE = "VQAuctionCompany";
export const HALL_URL = "dynamic/ui/VQAuction/hall.jpg";

const Suggestion = component(
  PACKAGE,
  "Suggestion",
  row(
    { width: 520, height: 96, padding: [0, 30], opaque: true },
    { m_title: heading("", { grow: 1 }) },
  ),
);

/** A field, its button, and the names that fit what is typed. */
export const searchRow = () => ({
  m_field: inputField({ hint: "找什么？", maxLength: 12, width: 520 }),
  m_btn_search: button("搜索", { kind: "blue", size: "row", width: 180 }),
});

/** Lies over the list while the player types. */
export const suggestions = (place: { left: number; top: number }) =>
  stack(
    { ...place, width: 560, opaque: true },
    {
      m_dropBg: part("dropList", { inset: 0 }),
      m_list_name: list(Suggestion, { width: 540, maxHeight: 480, padding: 10 }),
    },
  );

/** One button less, the price with its coin, one more. */
export const priceStepper = () =>
  widget(
    "PriceStepper",
    row(
      { gap: 22 },
      {
        m_btn_sub: roundButton("less", 100),
        price: ground(
          "inset",
          { layout: "row", width: 330, height: 104, padding: [0, 24], justify: "center", gap: 10 },
          {
            m_icon: icon("", 60),
            m_input: inputField({ width: 200, keyboard: "numeric", maxLength: 7 }),
          },
        ),
        m_btn_add: roundButton("more", 100),
      },
    ),
  );

/** The goods that a dialog is about. */
export const goodsBox = () =>
  inset(
    { layout: "row", gap: 32, padding: [28, 40] },
    {
      m_item: itemCell(172),
      words: lines({
        m_name: heading("", { fontSize: 44 }),
        m_info: note(""),
        m_time: countdown("还有 {time}", { justify: "start" }),
      }),
    },
  );

interface StallWords {
  title: string;
  count: string;
  noSale: [title: string, hint: string];
  bag: string;
  noBag: [title: string, hint: string];
}

/** The page of the player's own goods: those on offer, and below them what he can add from his bag. */
export const stallOverBag = <M extends Make>(
  goods: M,
  { title, count, noSale, bag, noBag }: StallWords,
) =>
  group(
    { inset: 0 },
    {
      sheet: sheetOverDeck(
        { top: 200, height: undefined },
        {
          head: row({ width: 924 }, { title: heading(title), gap: spacer(), m_count: note(count) }),
          sale: stack(
            { fillX: true, height: 620 },
            {
              m_list_sale: list(goods, { width: 936, height: 620, gap: 14, padding: [12, 6] }),
              m_noSale: emptyList(...noSale),
            },
          ),
          line: sectionTitle(bag),
          bag: stack(
            { fillX: true, grow: 1 },
            {
              m_list_bag: list(itemCell(160), {
                layout: "flow",
                columns: 5,
                gap: 22,
                lineGap: 22,
                width: 920,
                fillY: true,
                padding: 10,
                virtual: true,
              }),
              m_noBag: emptyList(...noBag),
            },
          ),
        },
      ),
    },
  );
