/** The bar at the foot of the chat, and the picker of what is shared. */
import {
  column,
  component,
  controller,
  group,
  list,
  row,
  stack,
  text,
  type UI,
  UIButton,
} from "../../../engine";
import {
  body,
  bodyOnDark,
  button,
  emptyList,
  face,
  heading,
  icon,
  inputField,
  itemCell,
  lines,
  listRow,
  note,
  part,
  roundButton,
  tabs,
  twoLines,
  widget,
  windowFrame,
} from "./VQCommon";

const PACKAGE = "VQChatInput";
/** What of the bar is always seen: the screen is lifted by the rest. */
export const CHAT_BAR = 120;
/** One line of what it holds up: lists leave so much free at their end. */
export const HELD_LINE = 84;
/**
 * Height of the panel under the bar. `m_g_drop` is 120 + 560 = 680 high and starts at the top of a
 * bar of 120, so the panel lies below the bar's own box until the view is moved up by DROP.
 */
const DROP = 560;

/** What the next line calls or quotes, with the cross that takes it away. */
const attached = (name: string) =>
  widget(
    name,
    row(
      { height: 76, gap: 12, padding: [0, 10, 0, 24] },
      {
        bg: part("chatNotice", { inset: 0 }),
        m_title: note("", { markup: true, maxWidth: 700, maxFontSize: 60, maxHeight: 72 }),
        m_btn_close: roundButton("close", 60),
      },
    ),
  ).with({ visible: false });

/**
 * `face` stands in the same group as an `m_button` controller with these four pages, here and in
 * ShareButton. Keep the two together when moving either.
 */
const OperaButton = component(
  PACKAGE,
  "OperaButton",
  row(
    { height: 84, gap: 10, padding: [0, 26, 0, 16] },
    {
      bg: face("azureChip"),
      m_icon: icon("", 52),
      m_title: bodyOnDark(),
      m_button: controller("up", "down", "selected", "disabled"),
    },
  ),
  UIButton,
);

/**
 * Used by both input bars. Five columns of 200 take 1000 of the 1020 that their lists have, so the
 * cell cannot grow by more than 4.
 */
const ExpressionCell = component(
  PACKAGE,
  "ExpressionCell",
  stack(
    { width: 200, height: 196 },
    { m_title: text("", { markup: true, align: "center", width: 200, height: 190 }) },
  ),
  UIButton,
);
/**
 * Six of these with gaps of 24 take 6 × 136 + 5 × 24 = 936 of 1020. `zoom` enlarges the small
 * faces, which come as markup text, to fill the cell.
 */
const SmallExpressionCell = component(
  PACKAGE,
  "SmallExpressionCell",
  stack(
    { width: 136, height: 124 },
    { m_title: text("", { markup: true, align: "center", width: 136, height: 124, zoom: 1.7 }) },
  ),
  UIButton,
);

/**
 * Four in a row take 960 of the list's 1000. Two rows need 200 + 24 + 200 = 424 of the 500 that
 * the panel offers; a third would not fit. The controller sits inside `medal`, beside the face,
 * and not at the root as in OperaButton.
 */
const ShareButton = component(
  PACKAGE,
  "ShareButton",
  column(
    { width: 240, height: 200, gap: 12 },
    {
      medal: stack(
        { width: 120, height: 120 },
        {
          bg: face("medal"),
          m_icon: icon("", 84),
          m_button: controller("up", "down", "selected", "disabled"),
        },
      ),
      m_title: bodyOnDark("", { maxWidth: 230 }),
    },
  ),
  UIButton,
);
export type ShareButton = UI<typeof ShareButton>;

/**
 * What is seen below the bar depends on three controllers in turn: `m_c1` opens the panel, `m_c2`
 * picks faces or shares, and within the faces `m_c4`, named in the call of `tabs`, picks still or
 * moving. The moving pictures thus need 1, 0 and 1. `m_mode` is independent of them: "read" swaps
 * the field and its buttons for a hint and keeps the back button, but does not close an open
 * panel. The faces end at 128 + 544 = 672 and the shares at 160 + 500 = 660, both within the 680
 * of `m_g_drop`. `m_above` lies outside the bar's box, 218 above its foot.
 */
export const UI_VQChatInputView = component(
  PACKAGE,
  "VQChatInputView",
  group(
    { left: 0, right: 0, bottom: 0, height: CHAT_BAR },
    {
      m_g_drop: group(
        { left: 0, right: 0, top: 0, height: CHAT_BAR + DROP },
        {
          deck: part("deck", { left: -8, right: -8, top: 0, bottom: -200 }),
          panels: group(
            { inset: 0 },
            {
              faces: column(
                { left: 0, right: 0, top: CHAT_BAR + 8, height: DROP - 16, gap: 12 },
                {
                  pages: tabs(
                    "m_c4",
                    { m_tab_still: "小脸", m_tab_moving: "动图" },
                    {
                      width: 640,
                      fillX: false,
                    },
                  ),
                  m_list_still: list(SmallExpressionCell, {
                    columns: 6,
                    width: 1020,
                    grow: 1,
                    gap: 24,
                    lineGap: 30,
                    padding: [30, 0],
                    justify: "center",
                  }).shownOn("m_c4", 0),
                  m_list_emoji: list(ExpressionCell, {
                    columns: 5,
                    width: 1020,
                    grow: 1,
                    virtual: true,
                  }).shownOn("m_c4", 1),
                },
              ).shownOn("m_c2", 0),
              shares: column(
                { left: 0, right: 0, top: CHAT_BAR + 40, height: DROP - 60 },
                {
                  m_list_share: list(ShareButton, {
                    columns: 4,
                    width: 1000,
                    lineGap: 24,
                    justify: "center",
                  }),
                },
              ).shownOn("m_c2", 1),
            },
          ).shownOn("m_c1", 1),
        },
      ),
      bar: row(
        { left: 0, right: 0, top: 0, height: CHAT_BAR, gap: 14, padding: [0, 24] },
        {
          m_btn_close: roundButton("back", 92),
          m_input: inputField({ hint: "说点什么", grow: 1 }).shownOn("m_mode", "talk"),
          m_hint: bodyOnDark("这里只用看，不用说", { grow: 1 }).shownOn("m_mode", "read"),
          m_btn_emoji: roundButton({ sign: "smile" }, 92).shownOn("m_mode", "talk"),
          m_btn_share: roundButton({ sign: "plus" }, 92).shownOn("m_mode", "talk"),
          m_btn_send: button("发送", { size: "row", width: 180 }).shownOn("m_mode", "talk"),
        },
      ),
      m_above: column(
        // On the paper of the window, where its lists end.
        { centerX: 0, width: 924, bottom: CHAT_BAR + 98, gap: 10, align: "start" },
        {
          m_list_opera: list(OperaButton, { layout: "row", gap: 14, scroll: false }),
          m_txt_input: attached("CallLabel"),
          m_txt_dialog: attached("QuoteLabel"),
        },
      ),
      /** Whether the panel below the bar is open, and which. */
      m_c1: controller(2),
      m_c2: controller(2),
      m_mode: controller("talk", "read"),
    },
  ),
);
export type UI_VQChatInputView = UI<typeof UI_VQChatInputView>;

/** The bar of screens that have a chat of their own: a call, a quote and the moving pictures. */
export const UI_ChatInputView = component(
  PACKAGE,
  "ChatInputView",
  group(
    { left: 0, right: 0, height: CHAT_BAR },
    {
      bar: row(
        { left: 0, right: 0, top: 0, height: CHAT_BAR, gap: 14, padding: [0, 24] },
        {
          m_input: inputField({ hint: "说点什么", grow: 1 }),
          m_btn_emoji: roundButton({ sign: "smile" }, 92),
          m_btn_send: button("发送", { size: "row", width: 180 }),
        },
      ),
      faces: stack(
        { left: 0, right: 0, bottom: CHAT_BAR, height: 420 },
        {
          deck: part("deck", { inset: 0 }),
          m_list_emoji: list(ExpressionCell, {
            columns: 5,
            width: 1020,
            height: 400,
            virtual: true,
          }),
        },
      ).shownOn("m_ctr_emoij", 1),
      above: column(
        { left: 24, bottom: CHAT_BAR, gap: 10, align: "start" },
        {
          m_list_opera: list(OperaButton, { layout: "row", gap: 14, scroll: false }),
          m_txt_input: attached("CallLabel"),
          m_txt_dialog: attached("QuoteLabel"),
        },
      ),
      m_ctr_emoij: controller(2),
    },
  ),
);
/**
 * Has the field, call, quote and picture list under the same names as UI_VQChatInputView, but no
 * share button, no still faces and no `m_mode`. Its pictures open above the bar, not below, so the
 * screen need not be lifted. They follow `m_ctr_emoij`; that spelling is the key, and `shownOn`
 * and the controller must keep it alike.
 */
export type UI_ChatInputView = UI<typeof UI_ChatInputView>;

/**
 * `m_c1` at 1 marks a row as chosen in two ways at once, the row's "selected" look through
 * `follows` and the tick. Set the controller and leave both of them alone.
 */
const ShareRow = component(
  PACKAGE,
  "ShareRow",
  listRow(
    { height: 150, follows: { m_c1: { 1: "selected" } } },
    {
      m_item: itemCell(112),
      words: lines({ m_name: heading(), m_note: note("", twoLines) }),
      tick: part("tick", { state: "selected" }).shownOn("m_c1", 1),
      m_c1: controller(2),
    },
  ),
);
export type ShareRow = UI<typeof ShareRow>;

/**
 * The 3 is part of the text of `m_count`; nothing here holds the player to it, so code that limits
 * the choice must use the same number. The list reaches 6 beyond its parent and pads by 6, so rows
 * keep the parent's edges and their frames have room. `m_empty` has no controller and must be
 * shown or hidden by code.
 */
export const UI_VQChatShareView = component(
  PACKAGE,
  "VQChatShareView",
  windowFrame(
    { title: "分享", height: 1500 },
    {
      m_count: body("选好了 {count}/3"),
      middle: stack(
        { fillX: true, grow: 1 },
        {
          m_list: list(ShareRow, { inset: -6, padding: 6, gap: 14, virtual: true }),
          m_empty: emptyList("这一类还空着", "去墓里找找看"),
        },
      ),
      m_btn_share: button("放进聊天"),
    },
  ),
);
export type UI_VQChatShareView = UI<typeof UI_VQChatShareView>;
