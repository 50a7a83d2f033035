/** The operators' pages. */
import { component, type UI } from "../../../engine";
import { button, buttonRow, heading, inputField, note, onPaper, windowFrame } from "./VQCommon";

const PACKAGE = "VQGM";

/**
 * The inputs yield text, so code has to turn the number and amount into figures and deal with
 * blanks. Eight characters cap the amount at 99999999. `m_error` starts blank and is the place to
 * report a refused entry.
 */
export const UI_VQGMPage = component(
  PACKAGE,
  "VQGMPage",
  windowFrame(
    { title: "运营" },
    {
      m_svrTime: heading("", { fontSize: 36 }),
      m_localTime: note(),
      m_openDay: note(),
      m_currency: inputField({ hint: "货币，如 GOLD", maxLength: 20 }),
      m_id: inputField({ hint: "道具编号", maxLength: 10, keyboard: "numeric" }),
      m_num: inputField({ hint: "数量", maxLength: 8, keyboard: "numeric" }),
      m_error: note("", { color: onPaper.warning }),
      first: buttonRow({
        m_btn_mail: button("写邮件", { kind: "secondary", size: "pair" }),
        m_btn_send: button("发放", { size: "pair" }),
      }),
      second: buttonRow({
        m_btn_notice: button("公告测试", { kind: "plain", size: "pair" }),
        m_btn_gmg: button("自动游玩", { kind: "plain", size: "pair" }),
      }),
    },
  ),
);
export type UI_VQGMPage = UI<typeof UI_VQGMPage>;

/**
 * The hint promises that a blank `m_to` sends the mail to oneself, so code reading it must treat
 * blank as a valid choice and not as a mistake. `m_num` is the only amount field, and the
 * equipment hint speaks of a single piece.
 */
export const UI_VQGMMailPage = component(
  PACKAGE,
  "VQGMMailPage",
  windowFrame(
    { title: "写邮件" },
    {
      m_to: inputField({ hint: "收件人，空着就寄给自己", maxLength: 20 }),
      m_mailTitle: inputField({ hint: "标题", maxLength: 30 }),
      m_text: inputField({ hint: "正文", maxLength: 500 }),
      m_equip: inputField({ hint: "装备编号，寄一件", maxLength: 10, keyboard: "numeric" }),
      m_item: inputField({ hint: "道具编号", maxLength: 10, keyboard: "numeric" }),
      m_currency: inputField({ hint: "货币，如 GOLD", maxLength: 20 }),
      m_num: inputField({ hint: "数量", maxLength: 8, keyboard: "numeric" }),
      foot: buttonRow({ m_btn_send: button("寄出", { size: "pair" }) }),
    },
  ),
);
export type UI_VQGMMailPage = UI<typeof UI_VQGMMailPage>;

/**
 * Holds one line of up to 100 characters and a button to play it; checking for blank text is left
 * to the code behind the button.
 */
export const UI_VQGMNoticePage = component(
  PACKAGE,
  "VQGMNoticePage",
  windowFrame(
    { title: "公告测试" },
    {
      m_text: inputField({ hint: "公告内容", maxLength: 100 }),
      foot: buttonRow({ m_btn_show: button("播放", { size: "pair" }) }),
    },
  ),
);
export type UI_VQGMNoticePage = UI<typeof UI_VQGMNoticePage>;
