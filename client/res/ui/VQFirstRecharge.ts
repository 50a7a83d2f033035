/*
 * Builds the window of the first recharge: tabs above, a stage with the prize, the list of gifts,
 * and a foot with a button or a sentence. Two controllers divide it. m_page shows the prize for a
 * tier and leaves the bare stage for the welfare page, while m_foot chooses what stands at the
 * bottom. Neither moves the other, so a change of tab has to set both.
 */
import {
  column,
  component,
  controller,
  group,
  list,
  loader,
  stack,
  type UI,
} from "../../../engine";
import {
  button,
  chip,
  countedRows,
  heading,
  icon,
  labelled,
  note,
  part,
  roundButton,
  tabLine,
  TabMiddle,
  windowFrame,
} from "./VQCommon";
import { claimRow } from "./VQCommon/rewardRows";
import { turning } from "./VQCommon/showcase";
import { purchaseURL } from "./VQRecharge";

const PACKAGE = "VQFirstRecharge";

/** One of a tier's gifts, or of the cumulative ones. */
export const GiftRow = component(
  PACKAGE,
  "GiftRow",
  claimRow(
    { follows: { m_state: { due: "new", claimed: "done" } } },
    { m_title: heading(), m_note: note() },
    { m_state: controller("waiting", "due", "claimed") },
  ),
);
/**
 * The state of the row gives it its look: "due" becomes "new" and "claimed" becomes "done", while
 * "waiting" has no entry and stays plain.
 */
export type GiftRow = UI<typeof GiftRow>;

/**
 * The name plate is a neighbour of the prize and not a part of it, so it stays when m_page hides
 * the prize. Button and hint share one stack of fixed height, so the gifts above don't jump when
 * m_foot changes. The list is virtual and uses its rows again for other gifts: whoever fills a row
 * must set title, note and m_state each time, or it keeps those of the gift before.
 */
export const UI_VQFirstRechargeView = component(
  PACKAGE,
  "VQFirstRechargeView",
  windowFrame(
    { title: "首充", minHeight: 900 },
    {
      m_btn_rules: roundButton("info", 88, { left: 10, top: -36 }),
      tabs: column(
        { fillX: true },
        {
          m_list_tab: list(TabMiddle, {
            layout: "row",
            width: 924,
            height: 108,
            gap: 8,
            padding: [0, 6],
            scroll: false,
          }),
          line: tabLine(),
        },
      ),
      stage: group(
        { width: 924, height: 440 },
        {
          ground: loader(purchaseURL("counter"), { inset: 0 }),
          prize: group(
            { inset: 0 },
            {
              shade: part("light", { centerX: 0, centerY: -20, width: 620, height: 460 }),
              rays: part("rays", {
                centerX: 0,
                centerY: -20,
                width: 420,
                height: 420,
                pivot: 0.5,
              }),
              m_prize: icon("", 250, { centerX: 0, centerY: -40 }),
              m_discount: chip("", "red", { right: 30, top: 30, height: 72, fontSize: 44 }),
              m_amount: chip("", "dark", { left: 30, top: 30 }),
            },
          ).shownOn("m_page", "tier"),
          m_name: labelled("namePlate", "", { centerX: 0, bottom: 20, minWidth: 380 }),
        },
      ),
      gifts: stack(
        { fillX: true, grow: 1 },
        { m_list: list(GiftRow, { ...countedRows, virtual: true }) },
      ),
      foot: stack(
        { height: 176 },
        {
          m_btn_buy: button("", { size: "main" }).shownOn("m_foot", "buy"),
          m_hint: note("").shownOn("m_foot", "hint"),
        },
      ),
      m_page: controller("tier", "welfare"),
      m_foot: controller("buy", "hint"),
      turn: turning("rays"),
    },
  ),
);
export type UI_VQFirstRechargeView = UI<typeof UI_VQFirstRechargeView>;
