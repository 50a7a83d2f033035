/*
 * Lists the events of the big world in a window: a picture at the head, and below it a scrolling
 * list of rows that shares its place with a note for the empty case.
 */
import { component, controller, list, loader, stack, type UI, UIButton } from "../../../../engine";
import {
  emptyList,
  heading,
  lines,
  listRow,
  note,
  onPaper,
  reddot,
  sign,
  windowFrame,
} from "../VQCommon";

/**
 * The fixed height of 150 and the list's gap of 14 put the rows 164 apart, so the eleventh starts
 * 1640 below the first.
 */
export const VQBigWorldMiniMapEvtItem = component(
  "VQMain",
  "VQBigWorldMiniMapEvtItem",
  listRow(
    { height: 150 },
    {
      m_icon: loader("", { width: 112, height: 112 }),
      words: lines({ m_lab_name: heading(), m_lab_state: note() }),
      arrow: sign("right", 48, { color: onPaper.second }),
      m_red: reddot(),
      m_isShowRed: controller(2),
    },
  ),
  UIButton,
);
export type VQBigWorldMiniMapEvtItem = UI<typeof VQBigWorldMiniMapEvtItem>;

/**
 * A virtual list reuses its rows as it scrolls, so filling a row must set every field, or it keeps
 * what the previous event left. The inset of -6 and the padding of 6 cancel out: rows keep the
 * full width, with 6 to spare around them.
 */
export const UI_VQBigWorldMiniMapEvtListView = component(
  "VQMain",
  "VQBigWorldMiniMapEvtListView",
  windowFrame(
    { title: "见闻", height: 1500 },
    {
      m_img_listBg: loader("", { fillX: true, height: 222 }),
      middle: stack(
        { fillX: true, grow: 1 },
        {
          m_list_evts: list(VQBigWorldMiniMapEvtItem, {
            inset: -6,
            padding: 6,
            gap: 14,
            virtual: true,
          }),
          m_empty: emptyList("路上很清静", "往前多走几步看看"),
        },
      ),
    },
  ),
);
export type UI_VQBigWorldMiniMapEvtListView = UI<typeof UI_VQBigWorldMiniMapEvtListView>;
