/*
 * Builds the two windows in which fragments are composed into things. Both come from `composing`,
 * which puts the fragment and its stock on top, the confirm button at the bottom and the window's
 * own members between. If the result is fixed, the first window shows it and asks for the amount.
 * If there is a choice, it only lists what is possible, and the amount is asked for in the second
 * window.
 */
import { column, component, controller, list, type Members, type UI } from "../../../../engine";
import { body, button, dialogFrame, heading, inset, itemCell, lines, note } from "../VQCommon";
import { amountSlider } from "./AmountSlider";
import { PACKAGE } from "./box";

/**
 * One possible result: its cell, name and a note below, for a choice-free composition.
 */
export const ResultItem = component(
  PACKAGE,
  "ResultItem",
  column(
    { width: 300, gap: 8 },
    { m_item: itemCell(160), m_name: body("", { maxWidth: 300 }), m_title: note() },
  ),
);

/**
 * Narrower than `ResultItem`, so that four fit in a line: 4 × 196 + 3 × 8 = 808.
 */
export const EquipItem = component(
  PACKAGE,
  "EquipItem",
  column(
    { width: 196, gap: 8, padding: [8, 0, 0, 0] },
    {
      m_item: itemCell(144),
      m_name: note("", { maxWidth: 196, fontSize: 30 }),
    },
  ),
);
export type EquipItem = UI<typeof EquipItem>;

/**
 * A function, so that each window gets a list of its own. Beyond a height of 560 the list no
 * longer grows.
 */
const equipList = () =>
  list(EquipItem, {
    columns: 4,
    gap: 8,
    lineGap: 16,
    justify: "center",
    fillX: true,
    maxHeight: 560,
  });

/** A dialog that starts with the fragment, its stock and what one composition takes. */
const composing = <D extends Members>(title: string, members: D) =>
  dialogFrame(
    { title, gap: 24 },
    {
      fragment: inset(
        { layout: "row", gap: 32, padding: [28, 36], margin: [12, 0, 0, 0] },
        {
          m_fragment: itemCell(144),
          words: lines(
            { m_name: heading("", { fontSize: 44 }), m_stock: note("", { markup: true }) },
            { gap: 6 },
          ),
        },
      ),
      ...members,
      m_btn_confirm: button("合成", { size: "pair" }),
    },
  );

/** Page 1 of `m_choice`: the player picks what he gets, in the next window. */
export const UI_VQTipsFragmentComposeView = component(
  PACKAGE,
  "VQTipsFragmentComposeView",
  composing("碎片合成", {
    gives: heading("合成可得", { fontSize: 36 }).on("m_choice", { 1: { text: "可任选一件" } }),
    m_resultList: list(ResultItem, {
      layout: "row",
      justify: "center",
      fillX: true,
      padding: 6,
    }).shownOn("m_choice", 0),
    m_equipList: equipList().shownOn("m_choice", 1),
    m_amount: amountSlider().shownOn("m_choice", 0),
    m_choice: controller(2),
  }),
);
export type UI_VQTipsFragmentComposeView = UI<typeof UI_VQTipsFragmentComposeView>;

/**
 * Unlike the first window it has no `m_choice`: the list and the amount are seen together.
 * `m_chosen` starts empty and names the pick.
 */
export const UI_VQTipsFragmentComposeSelectView = component(
  PACKAGE,
  "VQTipsFragmentComposeSelectView",
  composing("选择装备", {
    m_chosen: heading("", { fontSize: 36 }),
    m_equipList: equipList(),
    m_amount: amountSlider(),
  }),
);
export type UI_VQTipsFragmentComposeSelectView = UI<typeof UI_VQTipsFragmentComposeSelectView>;
