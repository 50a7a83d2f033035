/*
 * Lays out three screens: the settings dialog, the rename dialog and the window for picking heads,
 * head frames and chat frames. Nothing here reads or stores player data; the layouts declare named
 * members to be filled and controllers whose current page decides what shows. The picking window
 * is built from the smaller components above it, with the head page and two frame lists stacked in
 * the same space and one controller choosing between them. List cells carry controllers of their
 * own, so each cell shows its locked or used look independently of the window.
 */
import {
  column,
  component,
  controller,
  holder,
  list,
  loader,
  row,
  stack,
  type UI,
} from "../../../engine";
import {
  body,
  button,
  buttonRow,
  chip,
  countdown,
  dialogFrame,
  heading,
  inputField,
  inset,
  lines,
  linkButton,
  listRow,
  medal,
  note,
  onPaper,
  part,
  playerHead,
  reddot,
  sectionTitle,
  separator,
  sign,
  TabLeft,
  tabLine,
  TabMiddle,
  TabRight,
  toggle,
  windowFrame,
} from "./VQCommon";

const PACKAGE = "VQSettings";

/**
 * The m_account controller splits the foot of the dialog into two exclusive states. On "kept" only
 * the link that starts deletion shows; on "leaving" it gives way to the countdown and the button
 * that takes the deletion back. A new account state needs its own page in the controller, and each
 * shownOn must name it or that part stays hidden there. The rename and looks buttons share the
 * width 170 so that they line up in their column.
 */
export const UI_VQSettingMainView = component(
  PACKAGE,
  "VQSettingMainView",
  dialogFrame(
    { title: "设置" },
    {
      player: inset(
        { layout: "row", gap: 40, padding: [32, 32, 32, 44] },
        {
          face: stack({ m_head: playerHead(168), m_headRed: reddot() }),
          words: lines({ m_name: heading(), m_id: note(), m_server: note(), m_ip: note() }),
          changes: column(
            { gap: 16 },
            {
              m_btn_rename: button("改名", { kind: "plain", size: "row", width: 170 }),
              m_btn_looks: button(
                "形象",
                { kind: "plain", size: "row", width: 170 },
                { m_red: reddot() },
              ),
            },
          ),
        },
      ),
      audio: sectionTitle("声音"),
      switches: row(
        { fillX: true, justify: "around" },
        {
          effects: row(
            { gap: 20 },
            { horn: medal("soundOn", 88), effect: body("音效"), m_sound: toggle() },
          ),
          tunes: row(
            { gap: 20 },
            { lute: medal("musicOn", 88), tune: body("音乐"), m_music: toggle() },
          ),
        },
      ),
      codes: sectionTitle("兑换码"),
      code: row(
        { fillX: true, gap: 20 },
        {
          m_input_exchange: inputField({ hint: "输入字母或数字", maxLength: 32, grow: 1 }),
          m_btn_exchange: button("兑换", { size: "row" }),
        },
      ),
      line: separator(),
      m_btn_delete: linkButton("注销账户").shownOn("m_account", "kept"),
      leaving: row(
        { fillX: true, justify: "between" },
        {
          m_deletion: countdown("账户将在 {time} 后注销"),
          m_btn_keep: button("撤销注销", { kind: "secondary", size: "row" }),
        },
      ).shownOn("m_account", "leaving"),
      m_account: controller("kept", "leaving"),
    },
  ),
);
export type UI_VQSettingMainView = UI<typeof UI_VQSettingMainView>;

/**
 * maxLength holds the upper end of the name's length at 12, while the lower end of 2 exists only
 * as words in the hint. The same 12 is written in both places, so change them together. The rule
 * about the free first change is fixed text too, whereas {count} in m_cards is a slot for the
 * number of cards held.
 */
export const UI_VQChangeNameView = component(
  PACKAGE,
  "VQChangeNameView",
  dialogFrame(
    { title: "改名" },
    {
      m_input_name: inputField({ hint: "新的名字，2到12个字", maxLength: 12, fillX: true }),
      rule: body("第一次免费，以后每次用掉一张改名帖"),
      m_cards: note("现有改名帖 {count} 张"),
      foot: buttonRow({
        m_btn_cancel: button("取消", { kind: "secondary", size: "pair" }),
        m_btn_ok: button("确定", { size: "pair" }),
      }),
    },
  ),
);
export type UI_VQChangeNameView = UI<typeof UI_VQChangeNameView>;

/**
 * Not touchable, so the badge does not take the touch meant for the cell it overlaps. It is a
 * function because three layouts each place a badge in their top left corner.
 */
const newMark = () => chip("新", "red", { left: 0, top: 0, touchable: false });

/** `m_c1` is 1 while it is locked. */
const HeadItem = component(
  PACKAGE,
  "HeadItem",
  stack(
    { width: 176, height: 176, opaque: true },
    {
      m_select: part("row", { inset: 0, state: "selected" }),
      m_player: playerHead(148).on("m_c1", { 1: { alpha: 0.6 } }),
      lock: sign("lock", 52, { right: 8, bottom: 8 }).shownOn("m_c1", 1),
      m_used: chip("使用中", "jade", { centerX: 0, bottom: 0 }),
      m_newIcon: newMark(),
      m_c1: controller(2),
    },
  ),
);
export type HeadItem = UI<typeof HeadItem>;

/**
 * Five cells of 176 take 880 of the row, and justify "between" spreads what remains as the gaps,
 * so only lineGap is given. The preview, its words and the single use button stand outside the
 * list and describe one chosen head, which has to be written to them whenever the choice changes.
 */
const HeadView = component(
  PACKAGE,
  "HeadView",
  column(
    { gap: 18 },
    {
      chosen: inset(
        { layout: "row", gap: 48, padding: [44, 32, 44, 52] },
        {
          m_preview: playerHead(176),
          words: lines({ m_desc: heading(), m_getWay: note() }),
        },
      ),
      m_list_head: list(HeadItem, {
        fillX: true,
        grow: 1,
        padding: 6,
        columns: 5,
        justify: "between",
        lineGap: 12,
        virtual: true,
      }),
      m_btn_use: button("使用", { size: "pair" }),
    },
  ),
);

/**
 * The effect holder fills the whole 190 by 170 box while the head is only 120, which leaves room
 * for a frame to reach past the head. Touch is off, so a press here is left to the row.
 */
const FramedHead = component(
  PACKAGE,
  "FramedHead",
  stack(
    { width: 190, height: 170, touchable: false },
    { m_player: playerHead(120), m_effect: holder({ inset: 0 }), m_newIcon: newMark() },
  ),
);

/** `m_c2`: 0 a head frame, 1 a chat frame. */
const HeadFrameItem = component(
  PACKAGE,
  "HeadFrameItem",
  listRow(
    { follows: { m_c1: { used: "selected", locked: "done" } } },
    {
      m_headIcon: FramedHead.shownOn("m_c2", 0),
      bubble: stack(
        { width: 220, height: 150 },
        {
          m_chatFrame: loader("", { width: 220, height: 110, fill: "stretch" }),
          m_sample: body("你好呀", { fontSize: 32 }),
          m_newIcon: newMark(),
        },
      ).shownOn("m_c2", 1),
      words: lines({
        name: row(
          { gap: 16 },
          { m_name: heading(), m_time: countdown("{time}", { fontSize: 30 }) },
        ),
        m_getDesc: note(),
        m_prop: note("", { color: onPaper.gain }),
      }),
      m_btn_get: button("使用", { size: "row", width: 200 }).on("m_c1", {
        locked: { title: "未获得", grayed: true },
        used: { title: "使用中", grayed: true },
      }),
      m_c1: controller("locked", "owned", "used"),
      m_c2: controller(2),
    },
  ),
);
/**
 * A row has two independent controllers: m_c1 for ownership and m_c2 for the kind of frame. The
 * button's own title serves "owned"; "locked" and "used" each replace it and gray the button. Both
 * the framed head and the chat bubble have an m_newIcon, and only the one on the current m_c2 page
 * can be seen.
 */
export type HeadFrameItem = UI<typeof HeadFrameItem>;

/**
 * The inset of -6 and the padding of 6 cancel out: rows still start at the page's edge (-6 + 6 =
 * 0), but the list's own bounds reach 6 further on each side.
 */
const frameList = () => list(HeadFrameItem, { inset: -6, padding: 6, gap: 14, virtual: true });

/**
 * Pages are matched by number, not by name: 0 is the heads, 1 the head frames, 2 the chat frames.
 * Reordering the names in m_c1 without the shownOn numbers would show the wrong page. Both frame
 * lists use the same row, so rows of m_list1 need m_c2 at 0 and rows of m_list2 need it at 1. The
 * tab list has no binding to m_c1 in this layout, so the selected tab and the page must be moved
 * together.
 */
export const UI_VQInterfaceMainView = component(
  PACKAGE,
  "VQInterfaceMainView",
  windowFrame(
    { title: "形象" },
    {
      tabs: column(
        { fillX: true },
        {
          m_tabList: list([TabLeft, TabMiddle, TabRight], {
            layout: "row",
            gap: 8,
            selection: "single",
            scroll: false,
          }),
          line: tabLine(),
        },
      ),
      pages: stack(
        { fillX: true, grow: 1 },
        {
          m_headView: HeadView.with({ inset: 0 }).shownOn("m_c1", 0),
          m_list1: frameList().shownOn("m_c1", 1),
          m_list2: frameList().shownOn("m_c1", 2),
        },
      ),
      m_c1: controller("头像", "头像框", "聊天框"),
    },
  ),
);
export type UI_VQInterfaceMainView = UI<typeof UI_VQInterfaceMainView>;
