/*
 * Lays out two screens for getting back what was missed: a dialog with one sum of experience and a
 * single button, and a window with a row for each resource plus one button for the lot. Only
 * structure, wording and display states are set here. The code that opens a view fills the m_
 * children and handles the buttons.
 */
import { column, component, controller, list, stack, type UI } from "../../../engine";
import {
  button,
  buttonRow,
  dialogFrame,
  emptyList,
  heading,
  inset,
  lines,
  listRow,
  note,
  onPaper,
  question,
  rewardList,
  separator,
  sign,
  windowFrame,
} from "./VQCommon";

const PACKAGE = "VQResourceRecovery";

export const UI_VQEXPRecoveryView = component(
  PACKAGE,
  "VQEXPRecoveryView",
  dialogFrame(
    { title: "阅历找回" },
    {
      words: question("你不在的日子，阅历替你攒着"),
      m_panel: inset(
        { layout: "row", gap: 32, justify: "center", height: 210 },
        {
          picture: sign("star", 128),
          numbers: column(
            { align: "start", gap: 8 },
            {
              m_exp: heading("阅历 +{exp}", { fontSize: 52, color: onPaper.gain }),
              m_lv: note("当前等级 {lv}"),
            },
          ),
        },
      ),
      m_btn_get: button("领取", { size: "pair" }),
    },
  ),
);
export type UI_VQEXPRecoveryView = UI<typeof UI_VQEXPRecoveryView>;

const VQPlayResRecoveryItem = component(
  PACKAGE,
  "VQPlayResRecoveryItem",
  listRow(
    { height: 230 },
    {
      words: lines(
        {
          m_name: heading(),
          m_list_reward: rewardList({ padding: 4 }),
        },
        { gap: 12 },
      ),
      m_btn_get: button("找回", { size: "row" }),
    },
  ),
);

/**
 * Page 1 of m_isEmpty does two things at once: it shows the empty notice over the list area and
 * greys m_btn_get. The layout does not derive that page from the rows, so whoever fills m_list has
 * to set m_isEmpty in the same step.
 */
export const UI_VQPlayResRecoveryView = component(
  PACKAGE,
  "VQPlayResRecoveryView",
  windowFrame(
    { title: "资源找回", close: "m_btn_back", height: 1560 },
    {
      middle: stack(
        { fillX: true, grow: 1 },
        {
          m_list: list(VQPlayResRecoveryItem, { inset: -6, padding: 6, gap: 14 }),
          m_empty: emptyList("没有要找回的", "这几天一样都没落下").shownOn("m_isEmpty", 1),
        },
      ),
      line: separator(),
      foot: buttonRow({
        m_btn_get: button("全部找回", { size: "pair" }).on("m_isEmpty", { 1: { grayed: true } }),
      }),
      m_isEmpty: controller(2),
    },
  ),
);
export type UI_VQPlayResRecoveryView = UI<typeof UI_VQPlayResRecoveryView>;
