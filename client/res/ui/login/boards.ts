/*
 * Lays out the notice board and the choice of a server, two windows of the same height built on
 * the same pattern: a row of tabs, a line under it, and the chosen tab's content below. The cells
 * are components of their own, and the lists make copies of them. Names such as txt_name and
 * list_one are what view code reaches for, and it also sets the texts, marks and selections.
 */
import { colours } from "../../../../art/parts";
import {
  column,
  component,
  list,
  panel,
  row,
  shape,
  stack,
  type UI,
  UIButton,
} from "../../../../engine";
import type { NoticeItem } from "../../../loginmodule/login/view/NoticeItem";
import { windowFrame } from "../VQCommon/frames";
import { chip } from "../VQCommon/labels";
import { inset, lines, listRow, separator } from "../VQCommon/panels";
import { part, traitsOf } from "../VQCommon/parts";
import { reddot } from "../VQCommon/Reddot";
import { tabLine, TabMiddle } from "../VQCommon/tabs";
import { heading, note, paragraph } from "../VQCommon/texts";
import { PACKAGE } from "./drawings";

/**
 * Shared by both windows, so that they stay equally tall.
 */
const BOARD_HEIGHT = 1280;

/**
 * Two tabs lie on top of each other: the plain one stays, and img_bg covers it with the selected
 * look when view code shows it. The padding is taken from the art's own traits, so the name
 * follows the drawing if that changes.
 */
export const UI_NoticeTitle = component(
  PACKAGE,
  "NoticeTitle",
  stack(
    { width: 300, height: 96, padding: traitsOf("tab").padding },
    {
      ground: part("tab", { inset: 0 }),
      img_bg: part("tab", { inset: 0, state: "selected" }),
      txt_name: heading(),
      img_red: reddot().with({ top: 2 }),
    },
  ),
  UIButton,
);
export type UI_NoticeTitle = UI<typeof UI_NoticeTitle>;

/**
 * img_select comes before the name so that the blue lies under the words. The name wraps within
 * 104 of the 124, which leaves 10 above and below.
 */
export const UI_NoticeItem = component(
  PACKAGE,
  "NoticeItem",
  listRow(
    { width: 252, height: 124, padding: [0, 10] },
    {
      img_select: shape(colours.azure, {
        inset: 0,
        radius: 26,
        lineColor: colours.goldLine,
        lineWidth: 6,
      }),
      txt_name: heading("", { fontSize: 32, grow: 1, height: 104, wrap: true, align: "center" }),
      img_red: reddot(),
    },
  ),
  UIButton,
);

/**
 * The window's gap is 0 because the tabs have to touch their line; the board brings its own
 * margins instead. The notices' column of 272 loses 12 and 6 to padding, which leaves 254 for
 * items of 252. The list is typed with the view's NoticeItem class, so its items offer that
 * class's members. The text's panel takes the height left under title, time and rule.
 */
export const UI_NoticeView = component(
  PACKAGE,
  "NoticeView",
  windowFrame(
    { title: "公告", height: BOARD_HEIGHT, titleKey: "btn_check", gap: 0 },
    {
      list_title: list(UI_NoticeTitle, {
        layout: "row",
        fillX: true,
        height: 96,
        gap: 8,
        padding: [0, 6],
      }),
      line: tabLine(),
      board: row(
        { fillX: true, grow: 1, gap: 8, margin: [16, 0, 28, 0] },
        {
          list_notice: list(UI_NoticeItem.as<NoticeItem>(), {
            width: 272,
            fillY: true,
            gap: 14,
            padding: [10, 12, 10, 6],
          }),
          page: inset(
            { fillY: true, padding: [28, 32] },
            {
              txt_title: heading("", { fontSize: 44, fillX: true, align: "center" }),
              txt_time: note(),
              rule: separator(),
              panel_context: panel(column({ txt_content: paragraph() }), { fillX: true, grow: 1 }),
            },
          ),
        },
      ),
    },
  ),
);
export type UI_NoticeView = UI<typeof UI_NoticeView>;

/**
 * A click does not change the tab's state by itself; view code selects it, so that the mark
 * follows the group really on show.
 */
export const UI_PrecinctGroup = component(PACKAGE, "PrecinctGroup", {
  btn_groupSelect: TabMiddle.with({ width: 288, changeStateOnClick: false }),
});
export type UI_PrecinctGroup = UI<typeof UI_PrecinctGroup>;

/**
 * The dot is green until view code sets another state, and the tag has no words of its own.
 */
export const UI_PrecinctItem = component(
  PACKAGE,
  "PrecinctItem",
  listRow(
    { width: 908, height: 150, gap: 28, padding: [0, 40] },
    {
      img_state: part("greenDot"),
      words: lines({ txt_name: heading("", { fontSize: 44 }), txt_role: note() }),
      box_tag: chip("", "red"),
    },
  ),
  UIButton,
);
export type UI_PrecinctItem = UI<typeof UI_PrecinctItem>;

/**
 * The window below has a member of the same name; an object's key does not hide this function.
 */
const legend = (dot: "greenDot" | "redDot", word: string) =>
  row({ gap: 12 }, { dot: part(dot), word: note(word) });

/**
 * The list of servers is virtual, as it can be long.
 */
export const UI_PrecinctView = component(
  PACKAGE,
  "PrecinctView",
  windowFrame(
    { title: "选择服务器", height: BOARD_HEIGHT, gap: 0 },
    {
      list_group: list(UI_PrecinctGroup, {
        layout: "row",
        fillX: true,
        height: 96,
        gap: 8,
        padding: [0, 6],
      }),
      line: tabLine(),
      list_one: list(UI_PrecinctItem, {
        fillX: true,
        grow: 1,
        gap: 14,
        padding: 8,
        margin: [16, 0],
        virtual: true,
      }),
      rule: separator(),
      legend: row(
        { gap: 60, height: 80 },
        { open: legend("greenDot", "畅通"), shut: legend("redDot", "维护中或已满") },
      ),
    },
  ),
);
export type UI_PrecinctView = UI<typeof UI_PrecinctView>;
