/*
 * Lays out the mail list and the window for a single letter. Code elsewhere fills the rows and
 * texts, sets the controllers and answers the buttons.
 */
import { column, component, controller, list, panel, stack, type UI } from "../../../engine";
import {
  button,
  buttonRow,
  dialogFrame,
  emptyList,
  heading,
  inset,
  lines,
  listRow,
  medal,
  note,
  paragraph,
  reddot,
  rewardList,
  sectionTitle,
  separator,
  stamp,
  tabs,
  windowFrame,
} from "./VQCommon";

const PACKAGE = "VQMail";

/**
 * `m_state` has named pages: "fresh" gives the row the "new" look and "read" the "done" look. The
 * height limit of 42 keeps a long letter from stretching its row.
 */
const MailRow = component(
  PACKAGE,
  "VQMailItem",
  listRow(
    { follows: { m_state: { fresh: "new", read: "done" } } },
    {
      m_medal: medal("mail"),
      words: lines({
        m_title: heading(),
        m_text: note("", { maxHeight: 42 }),
        m_time: note(),
      }),
      m_rewards: rewardList({ maxWidth: 360 }),
      m_state: controller("fresh", "read"),
    },
  ),
);
export type MailRow = UI<typeof MailRow>;

/**
 * The list and the empty notice share one stack. `m_isEmpty` at 1 shows the notice but does not
 * hide the list.
 */
export const UI_VQMailView = component(
  PACKAGE,
  "VQMailView",
  windowFrame(
    { title: "邮件" },
    {
      tabs: tabs("m_c1", { m_tab_all: "全部", m_tab_gifts: "奖励", m_tab_words: "来信" }),
      middle: stack(
        { fillX: true, grow: 1 },
        {
          m_list: list(MailRow, { inset: -6, padding: 6, gap: 14, virtual: true }),
          m_empty: emptyList("还没有邮件", "有信来，小黄会叫").shownOn("m_isEmpty", 1),
        },
      ),
      line: separator(),
      m_stored: note("已存 {count}/{most} 封，过期的会自己走"),
      foot: buttonRow({
        m_btn_del: button("删除已读", { kind: "secondary", size: "pair" }),
        m_btn_get: button("一键领取", { size: "pair" }, { m_red: reddot() }),
      }),
      m_isEmpty: controller(2),
    },
  ),
);
export type UI_VQMailView = UI<typeof UI_VQMailView>;

/**
 * Markup is off, so tags in a letter appear as plain characters. The width of 740 matches the
 * panel below, so long letters overflow only downwards.
 */
const Words = component(
  PACKAGE,
  "Words",
  column({ width: 740 }, { m_words: paragraph("", { markup: false }) }),
);

/**
 * `m_btn_get` and `m_taken` stand in the same foot without a controller, so code must show the one
 * that fits, and hide `m_gifts` for a letter without rewards.
 */
export const UI_VQMailContentView = component(
  PACKAGE,
  "VQMailContentView",
  dialogFrame(
    { title: "来信" },
    {
      m_title: heading("", { maxWidth: 800, fontSize: 44 }),
      m_time: note(),
      letter: inset({ padding: [28, 40] }, { m_text: panel(Words, { width: 740, height: 420 }) }),
      m_gifts: column(
        { fillX: true, gap: 16 },
        { title: sectionTitle("附件"), m_rewards: rewardList({ side: 144, maxWidth: 800 }) },
      ),
      foot: buttonRow({
        m_btn_back: button("返回", { kind: "secondary", size: "pair" }),
        m_btn_get: button("领取", { size: "pair" }),
        m_taken: stamp("已领取"),
      }),
    },
  ),
);
export type UI_VQMailContentView = UI<typeof UI_VQMailContentView>;
