/*
 * Describes two layouts: a till dialog with goods, a price and its answers, and an advertisement
 * that fills the screen. Both are plain descriptions with no handler attached, so whoever opens
 * one fills in its texts and listens to its buttons. The till starts with an empty name, order and
 * price, while the advertisement brings its picture, name and words with it.
 */
import { onPaper } from "../../../art/parts";
import { column, component, group, loader, stack, type UI } from "../../../engine";
import { button } from "./VQCommon/buttons";
import { dialogFrame, dim, screen } from "./VQCommon/frames";
import { chip } from "./VQCommon/labels";
import { buttonRow, inset } from "./VQCommon/panels";
import { part, sign } from "./VQCommon/parts";
import { bannerText, bodyOnDark, heading, note } from "./VQCommon/texts";

const PACKAGE = "LocalPlatform";

/** What the local channel shows in place of a platform's till. */
export const UI_TillSheet = component(
  PACKAGE,
  "TillSheet",
  dialogFrame(
    { title: "收银台", close: false, gap: 24 },
    {
      goods: inset(
        { layout: "row", height: 200, gap: 28, padding: [20, 36], justify: "start" },
        {
          sign: sign("gift", 120),
          words: column(
            { grow: 1, align: "start", gap: 10 },
            { m_name: heading("", { fontSize: 44, maxWidth: 540 }), m_order: note("") },
          ),
        },
      ),
      m_price: bannerText("", { fontSize: 96, margin: [8, 0] }),
      promise: note("这是本地收银台，只走流程，不会扣钱", { color: onPaper.gain }),
      foot: buttonRow({
        m_btn_cancel: button("不买了", { kind: "secondary", size: "pair" }),
        m_btn_pay: button("付款", { size: "pair" }),
      }),
      m_btn_fail: button("试试付款失败", { kind: "plain", width: 380, height: 96, size: "row" }),
    },
  ),
);
/**
 * Value and type share one name: the value builds the sheet, and the type is derived from it, so
 * renaming a member in the tree changes the type as well. The till passes `close: false` and
 * offers three answers of its own; `m_btn_fail` stands apart from the pair in the foot because it
 * rehearses a failed payment.
 */
export type UI_TillSheet = UI<typeof UI_TillSheet>;

/** What the local channel shows in place of an advertisement. */
export const UI_AdvertSheet = component(
  PACKAGE,
  "AdvertSheet",
  screen({
    m_mask: dim(1),
    m_window: group(
      { inset: 0, pivot: 0.5 },
      {
        ground: loader("dynamic/ui/uibg/market.jpg", { inset: 0, bleed: true, opaque: true }),
        light: part("rays", { centerX: 0, centerY: -120, width: 1080, height: 1080 }),
        cook: loader("dynamic/card/老秦", { centerX: 0, centerY: -60, width: 760, height: 900 }),
        top: chip("广告", "dark").with({ left: 36, top: 90 }),
        m_name: bannerText("老秦汤铺", { centerX: 0, top: 300 }),
        words: stack(
          { centerX: 0, bottom: 420, width: 900, height: 170 },
          {
            bg: part("plaque", { inset: 0 }),
            line: bodyOnDark("汤两文，勺子另算。\n今天的勺子，买一送零。", {
              wrap: true,
              width: 820,
              align: "center",
            }),
          },
        ),
        foot: column(
          { centerX: 0, bottom: 150, gap: 20 },
          { m_btn_close: button("关掉广告", { kind: "blue", size: "main" }) },
        ),
      },
    ),
  }),
);
export type UI_AdvertSheet = UI<typeof UI_AdvertSheet>;
