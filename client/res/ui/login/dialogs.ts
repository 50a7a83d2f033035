/*
 * Lays out the small windows around logging in: errors, the account name, consent, the play-time
 * notice, a long text to read and the sign for a lost connection. Most are dialogs without a close
 * button, so the player leaves them through the buttons at the foot. The texts written here are
 * fixed; the empty ones are set by view code, which finds them by their txt_ and btn_ names. The
 * reconnecting screen alone has no button and stays until code takes it away.
 */
import { onDark, onPaper, qualities } from "../../../../art/parts";
import { column, component, list, panel, transition, type UI } from "../../../../engine";
import type { ScrollText } from "../../../loginmodule/login/view/ScrollText";
import { button } from "../VQCommon/buttons";
import { inputField } from "../VQCommon/fields";
import { dialogFrame, dim, screen, windowFrame } from "../VQCommon/frames";
import { toast } from "../VQCommon/labels";
import { buttonRow } from "../VQCommon/panels";
import { sign } from "../VQCommon/parts";
import { note, paragraph, question } from "../VQCommon/texts";
import { PACKAGE } from "./drawings";
import { agreementLinks } from "./title";

/**
 * The keys are the same whatever the words are, so each dialog that uses it answers through
 * foot.btn_cancel and foot.btn_confirm. The first word goes to the secondary button.
 */
const pair = (no: string, yes: string) =>
  buttonRow({
    btn_cancel: button(no, { kind: "secondary", size: "pair" }),
    btn_confirm: button(yes, { size: "pair" }),
  });

/**
 * Markup is off because the message comes from outside this layout: brackets in it are shown as
 * they are and not read as tags.
 */
export const UI_LoginErrView = component(
  PACKAGE,
  "LoginErrView",
  dialogFrame(
    { title: "提示", close: false },
    { txt_title: question("", { markup: false, minHeight: 220 }), foot: pair("取消", "确定") },
  ),
);
export type UI_LoginErrView = UI<typeof UI_LoginErrView>;

/**
 * The field stops at 16 characters, the upper bound named in txt_rule; the lower bound of 2 and
 * the permitted characters are for the code behind the button to check. box_known is hidden at
 * first and is meant for a phone with earlier accounts. Its list uses a plain button as the cell,
 * with the name as its title.
 */
export const UI_Register = component(
  PACKAGE,
  "Register",
  dialogFrame(
    { title: "账号", close: false },
    {
      txt_ask: question("起一个账号名，下次还用它进来", { margin: [16, 0, 0, 0] }),
      entry: column(
        { gap: 16 },
        {
          txt_user: inputField({ width: 720, hint: "请输入账号名", maxLength: 16 }),
          txt_rule: note("2到16个汉字、字母、数字或下划线"),
        },
      ),
      btn_confirm: button("登录", { size: "pair" }),
      box_known: column(
        { gap: 16, visible: false },
        {
          words: note("在这台手机上用过的账号"),
          list_known: list(button("", { kind: "plain", size: "row", width: 720 }), { gap: 12 }),
        },
      ),
    },
  ),
);
export type UI_Register = UI<typeof UI_Register>;

/**
 * The links are built into the text once, when the module loads, with the colour for paper and the
 * word that joins them.
 */
export const UI_UserReadTip = component(
  PACKAGE,
  "UserReadTip",
  dialogFrame(
    { title: "温馨提示", close: false },
    {
      txt_content: paragraph(
        `进门之前，请先读一读${agreementLinks(qualities[5].onPaper, "和")}，` +
          "里面写着我们收集哪些信息、怎样使用它们。\n点“同意”即表示你已阅读并接受。",
        { fontSize: 38, leading: 18, margin: [24, 16] },
      ),
      foot: pair("不同意", "同意"),
    },
  ),
);
export type UI_UserReadTip = UI<typeof UI_UserReadTip>;

export const UI_AgeLimitView = component(
  PACKAGE,
  "AgeLimitView",
  dialogFrame(
    { title: "防沉迷提示", close: false },
    {
      clock: sign("clock", 150, { margin: [16, 0, 0, 0] }),
      txt_content: question("", { leading: 16, margin: [0, 0, 16, 0] }),
      btn_confirm: button("知道了", { size: "pair" }),
    },
  ),
);
export type UI_AgeLimitView = UI<typeof UI_AgeLimitView>;

/**
 * The text sits in a panel that grows with its parent, so a long one does not stretch the window.
 */
export const UI_ScrollText = component(
  PACKAGE,
  "ScrollText",
  column({
    panel_text: panel(paragraph("", { color: onPaper.main, leading: 16 }), {
      fillX: true,
      grow: 1,
      padding: 16,
    }),
  }),
);

/**
 * The title is empty because the same window serves different texts. The typed ScrollText takes
 * the height left above the button.
 */
export const UI_ReadingView = component(
  PACKAGE,
  "ReadingView",
  windowFrame(
    { title: "", height: 1280, gap: 24 },
    {
      txt_content: UI_ScrollText.as<ScrollText>().with({ fillX: true, grow: 1 }),
      btn_confirm: button("知道了", { size: "pair" }),
    },
  ),
);
export type UI_ReadingView = UI<typeof UI_ReadingView>;

/**
 * The arrows turn about their middle, one round in 1.8 seconds, without end. A round stops at 360,
 * which looks the same as 0, so the repeat shows no jump; the easing slows it at each end.
 */
export const UI_Reconnecting = component(
  PACKAGE,
  "Reconnecting",
  screen({
    mask: dim(),
    words: column(
      { centerX: 0, centerY: 0, gap: 32 },
      {
        img_arrows: sign("refresh", 132, { pivot: 0.5, color: onDark.value }),
        line: toast("网络断开了，正在重新连接……", { minWidth: 860, height: 88 }),
      },
    ),
    turning: transition(
      [{ target: "img_arrows", duration: 1.8, to: { rotation: 360 }, ease: "sineInOut" }],
      {
        autoPlay: true,
        repeat: -1,
      },
    ),
  }),
);
export type UI_Reconnecting = UI<typeof UI_Reconnecting>;
