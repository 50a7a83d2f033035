/*
 * Lays out the sheet on which furniture for the dog's home is chosen. The strip of tabs picks a
 * kind, the list below it offers pieces as cards, and the words and foot tell about the chosen
 * one. Nothing is filled in here: the owner of the view sets lists and texts and turns the
 * controllers, two of which show or hide parts.
 */
import { component, controller, list, row, stack, type UI } from "../../../../engine";
import {
  body,
  button,
  card,
  heading,
  icon,
  inset,
  note,
  pageSheet,
  reddot,
  roundButton,
  screen,
  TabMiddle,
  onPaper,
} from "../VQCommon";
import { PACKAGE } from "./house";

/**
 * The order counts: index 1 is the table, as `m_furniture1` is the table's place in the house.
 * `m_tab` takes its number of pages from this length, but the nine places of the house are written
 * out by name and would not follow a tenth entry.
 */
export const FURNITURE_TABS = [
  "狗窝",
  "桌子",
  "椅子",
  "灶台",
  "澡盆",
  "钟",
  "鱼缸",
  "书架",
  "秋千",
];

/**
 * At 330 high, the card fits the list's 350 less 6 of padding above and below, which leaves 338. A
 * taller card needs a taller list.
 */
const FurnitureItem = component(
  PACKAGE,
  "FurnitureItem",
  card(
    { width: 290, height: 330, gap: 6, padding: [18, 14, 24, 14] },
    {
      m_icon: icon("", 180),
      m_title: heading("", { maxWidth: 250, fontSize: 36 }),
      m_state: note("", { maxWidth: 250 }),
      m_red: reddot(),
    },
  ),
);
export type FurnitureItem = UI<typeof FurnitureItem>;

/** `m_attr`: 0 no line, 1 of a locked piece, 2 of an own one. `m_cost`: 1 while it is to be unlocked. */
/** So much of the home lies under its paper. */
export const FURNITURE_PAPER = 956;

/**
 * On page 1 of `m_attr` the line keeps the note's own colour, and page 2 changes it to the gain
 * colour.
 */
export const UI_VQDogFurnitureView = component(
  PACKAGE,
  "VQDogFurnitureView",
  screen({
    sheet: pageSheet(
      { height: FURNITURE_PAPER, gap: 14 },
      {
        strip: row(
          { fillX: true, gap: 10 },
          {
            left: stack({ width: 96, height: 96 }, { m_btn_left: roundButton("back", 88) }),
            m_list_tab: list(TabMiddle, {
              layout: "row",
              grow: 1,
              height: 112,
              gap: 8,
              padding: [8, 0, 8, 0],
            }),
            right: stack({ width: 96, height: 96 }, { m_btn_right: roundButton("next", 88) }),
          },
        ),
        m_list: list(FurnitureItem, {
          layout: "row",
          fillX: true,
          height: 350,
          gap: 14,
          padding: 6,
        }),
        words: inset(
          { fillX: true, height: 150, gap: 6, padding: [14, 28] },
          {
            m_desc: body("", { fillX: true, wrap: true, align: "center" }),
            m_attrText: note("", { maxWidth: 840 })
              .shownOn("m_attr", 1, 2)
              .on("m_attr", { 2: { color: onPaper.gain } }),
          },
        ),
        foot: row(
          { fillX: true, justify: "between", gap: 20 },
          {
            m_btn_back: roundButton("back", 108),
            m_costBox: row(
              { gap: 10, opaque: true },
              { m_costIcon: icon("", 92), m_costNum: heading("", { markup: true }) },
            ).shownOn("m_cost", 1),
            m_btn_ok: button("摆上", { width: 360, height: 136 }, { m_red: reddot() }),
          },
        ),
      },
    ),
    m_tab: controller(FURNITURE_TABS.length),
    m_attr: controller(3),
    m_cost: controller(2),
  }),
);
export type UI_VQDogFurnitureView = UI<typeof UI_VQDogFurnitureView>;
