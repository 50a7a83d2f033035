/** Finding, seeing and founding a guild. */
import {
  column,
  component,
  controller,
  list,
  row,
  stack,
  type UI,
  UIButton,
} from "../../../../engine";
import {
  body,
  button,
  buttonRow,
  dialogFrame,
  emptyList,
  heading,
  inputField,
  inset,
  lines,
  listRow,
  note,
  paragraph,
  part,
  priceButton,
  sectionTitle,
  stamp,
  valueLine,
  windowFrame,
} from "../VQCommon";
import { GuildLogo, LIST, logo, PACKAGE } from "./parts";

/**
 * The four things at the right end of a row share m_state, and each is shown on one page of it. A
 * guild that takes applications has 1, so only 申请 is seen; once applied for it has 2, and the
 * stamp 已申请 takes its place. On 4 none of the four is shown, so whoever has a guild can look at a
 * row but finds nothing to press in it. The row as a whole is a UIButton as well.
 */
const GuildRow = component(
  PACKAGE,
  "GuildRow",
  listRow(
    { height: 190, gap: 22 },
    {
      m_logo: logo(136),
      words: lines({
        m_name: heading("", { maxHeight: 52 }),
        m_info: note("{level}级  {count}/{most}人"),
        m_needs: note("", { maxHeight: 42 }),
      }),
      m_btn_join: button("加入", { size: "row" }).shownOn("m_state", 0),
      m_btn_apply: button("申请", { kind: "secondary", size: "row" }).shownOn("m_state", 1),
      m_applied: stamp("已申请").shownOn("m_state", 2),
      m_full: stamp("满员").shownOn("m_state", 3),
      /** Free to join, by application, applied, full; 4 for who has a guild. */
      m_state: controller(5),
    },
  ),
  UIButton,
);
/**
 * The type goes out under the same name as the constant, which stays in this file: page code can
 * name the parts of a row, while the rows themselves come from the m_list of the window below.
 */
export type GuildRow = UI<typeof GuildRow>;

/**
 * The search row and the foot keep their own height, and middle grows into what is left between
 * them. The list and the words for an empty result lie in one stack, on the same spot. No
 * controller here ties them together, so the code that fills m_list also has to show or hide
 * m_empty, after a search as well as after 全部.
 */
export const UI_VQGuildListView = component(
  PACKAGE,
  "VQGuildListView",
  windowFrame(
    { title: "探宝团" },
    {
      search: row(
        { fillX: true, gap: 16 },
        {
          m_input: inputField({ hint: "团名", maxLength: 12, grow: 1 }),
          m_btn_search: button("查找", { size: "row", kind: "blue", width: 200 }),
          m_btn_refresh: button("全部", { size: "row", kind: "plain", width: 200 }),
        },
      ),
      middle: stack(
        { fillX: true, grow: 1 },
        { m_list: list(GuildRow, LIST), m_empty: emptyList("没有找到这个团", "换个名字试试") },
      ),
      hint: note("一个人找东西，一群人把它送回去"),
      m_foot: buttonRow({
        m_btn_create: button("创建探宝团", { kind: "secondary", size: "pair" }),
        m_btn_quick: button("一键申请", { size: "pair" }),
      }),
    },
  ),
);
export type UI_VQGuildListView = UI<typeof UI_VQGuildListView>;

/**
 * The head row is counted out to stay narrower than the declaration under it: 230 for the flag, a
 * gap of 30 and 520 for the fields make 780, against 820. The hint to tap stands in the same
 * column as the flag, and the column has a name of its own, so both can be addressed as one. The
 * declaration wraps, the two names are single fields without wrap.
 */
export const UI_VQCreateGuildView = component(
  PACKAGE,
  "VQCreateGuildView",
  dialogFrame(
    { title: "创建探宝团" },
    {
      head: row(
        { fillX: true, gap: 30 },
        {
          m_flag: column(
            { gap: 6 },
            {
              m_logo: logo(230),
              hint: note("点一下换团旗"),
            },
          ),
          names: column(
            { grow: 1, gap: 14, align: "start" },
            {
              name: body("团名"),
              m_input_name: inputField({ hint: "最多六个字", width: 520 }),
              prefix: body("冠名（团员名字的开头，可不填）"),
              m_input_prefix: inputField({ hint: "最多三个字", width: 520 }),
            },
          ),
        },
      ),
      m_input_declaration: inputField({
        hint: "写句宣言，让路过的人停一停",
        wrap: true,
        width: 820,
        height: 220,
      }),
      m_btn_create: priceButton("创建", { size: "main" }),
    },
  ),
);
export type UI_VQCreateGuildView = UI<typeof UI_VQCreateGuildView>;

/** One of the flags or signs; gold behind the chosen one. */
const LogoPart = component(
  PACKAGE,
  "LogoPart",
  stack(
    { width: 112, height: 112, opaque: true },
    {
      chosen: part("row", { inset: 0, state: "selected" }).shownOn("m_chosen", 1),
      m_icon: GuildLogo.with({ width: 96, height: 96, touchable: false }),
      m_chosen: controller(2),
    },
  ),
  UIButton,
);
/**
 * The flag inside is a UIButton of its own, made untouchable here so that a tap reaches the whole
 * part. It is 96 wide in a box of 112, and the 16 left over let the gold of the chosen part show
 * around it.
 */
export type LogoPart = UI<typeof LogoPart>;

/**
 * A function and not a constant, so that flags and signs each get a list of their own. These lists
 * don't scroll, so every part has to fit into the row: with 112 for a part and 4 between them,
 * seven take 7 x 112 + 6 x 4 = 808.
 */
const choice = () => list(LogoPart, { layout: "row", fillX: true, gap: 4, scroll: false });

/**
 * The big flag on top is apart from the two lists, and nothing in the layout carries a choice over
 * to it. Each LogoPart has its own m_chosen, so the layout doesn't hold a list to one gold part
 * either: when a part is set to 1, the one before it must be set back to 0 by code.
 */
export const UI_VQGuildLogoView = component(
  PACKAGE,
  "VQGuildLogoView",
  dialogFrame(
    { title: "团旗" },
    {
      m_logo: logo(260),
      flags: sectionTitle("旗面"),
      m_list_flag: choice(),
      signs: sectionTitle("徽记"),
      m_list_sign: choice(),
      foot: buttonRow({
        m_btn_cancel: button("取消", { kind: "secondary", size: "pair" }),
        m_btn_ok: button("就它了", { size: "pair" }),
      }),
    },
  ),
);
export type UI_VQGuildLogoView = UI<typeof UI_VQGuildLogoView>;

/**
 * m_state counts as it does in GuildRow, so one value worked out for a guild serves both its row
 * and this dialog; a change to the numbers has to be made in both. On 4 the foot is left without a
 * button or stamp. The box of the declaration keeps a height of 170 for a short text or none, and
 * the text itself stops at 300.
 */
export const UI_VQGuildPreviewView = component(
  PACKAGE,
  "VQGuildPreviewView",
  dialogFrame(
    { title: "探宝团" },
    {
      head: row(
        { fillX: true, gap: 30 },
        {
          m_logo: logo(220),
          words: lines(
            {
              m_name: heading("", { fontSize: 52, maxHeight: 70 }),
              m_level: valueLine("等级", "", { fillX: true }),
              m_members: valueLine("成员", "", { fillX: true }),
              m_power: valueLine("总战力", "", { fillX: true }),
            },
            { gap: 8 },
          ),
        },
      ),
      leader: inset(
        { layout: "row", fillX: true, gap: 20, padding: [14, 24] },
        { title: body("团长"), m_leader: heading("", { maxHeight: 52 }) },
      ),
      declaration: inset(
        { fillX: true, padding: [22, 28], minHeight: 170 },
        { m_declaration: paragraph("{text}", { maxHeight: 300 }) },
      ),
      m_needs: note(""),
      foot: buttonRow({
        m_btn_join: button("加入", { size: "pair" }).shownOn("m_state", 0),
        m_btn_apply: button("申请加入", { size: "pair" }).shownOn("m_state", 1),
        m_applied: stamp("已申请").shownOn("m_state", 2),
        m_full: stamp("满员").shownOn("m_state", 3),
      }),
      /** As in a row. */
      m_state: controller(5),
    },
  ),
);
export type UI_VQGuildPreviewView = UI<typeof UI_VQGuildPreviewView>;
