/** Picking a pet as a reward or for a place, and a partner for a pet. */
import {
  column,
  component,
  controller,
  group,
  list,
  loader,
  row,
  stack,
  type UI,
} from "../../../engine";
import {
  button,
  buttonRow,
  chip,
  emptyList,
  heading,
  inset,
  lines,
  listRow,
  note,
  onPaper,
  pageSheet,
  pageTitle,
  paragraph,
  part,
  roundButton,
  screen,
  separator,
  strip,
  tabs,
  windowFrame,
} from "./VQCommon";
import { FriendCell, namePlaque, petIcon, petStand, skillList, tagList } from "./VQPet";
import { STAGE_URL } from "./VQPetDesc";

const PACKAGE = "VQPetSelect";
/** No reward offers more. */
const MOST_CANDIDATES = 40;
/**
 * Shared by the pet rows and the partner rows. The inset of -6 and the padding of 6 cancel out, so
 * rows keep the width of the parent while the list has 6 units around them for anything that
 * overhangs a row.
 */
const ROWS = { inset: -6, padding: 6, gap: 14, virtual: true };

/**
 * m_c1 has a page per candidate, up to 40, so the index of the chosen icon can serve directly as
 * the page; a longer offer would need a larger limit. Six icons of 140, five gaps of 18 and the
 * padding take 840 + 90 + 20 = 950 of the list's 968. The light and the name column repeat the
 * positions of petStage, so the pet appears in the same setting as on its own page. This list
 * isn't virtual, unlike those further down.
 */
export const UI_VQPetSelectView = component(
  PACKAGE,
  "VQPetSelectView",
  screen({
    scene: loader(STAGE_URL, { inset: 0, fill: "cover" }),
    stage: group(
      { width: 1080, height: 2160, centerX: 0, centerY: 0 },
      {
        m_light: part("light", {
          centerX: 0,
          top: 380,
          width: 800,
          height: 800,
          alpha: 0.45,
          touchable: false,
        }),
        m_pos: petStand({ centerX: 0, top: 480, zoom: 2.1 }),
        name: column(
          { centerX: 0, top: 196, gap: 14 },
          { m_name: namePlaque(), m_list_tag: tagList() },
        ),
        m_list_skill: skillList("column", { right: 30, top: 248 }),
        m_owned: strip("", { centerX: 0, top: 1130 }),
      },
    ),
    page: pageTitle("选择灵兽", { left: 30, top: 76 }),
    sheet: pageSheet(
      {},
      {
        m_list: list(petIcon(140), {
          width: 968,
          grow: 1,
          columns: 6,
          gap: 18,
          lineGap: 24,
          padding: 10,
        }),
        story: inset(
          { minHeight: 200, justify: "center", gap: 4 },
          {
            m_kind: heading("", { color: onPaper.gain }),
            m_story: paragraph("", { align: "center" }),
          },
        ),
        foot: buttonRow(
          { m_back: roundButton("back"), m_btn_operate: button("就选它", { size: "pair" }) },
          { justify: "between", gap: 0 },
        ),
      },
    ),
    /** The candidate. */
    m_c1: controller(MOST_CANDIDATES),
  }),
);
export type UI_VQPetSelectView = UI<typeof UI_VQPetSelectView>;

/**
 * The button has a fixed width, so the text column between icon and button is equally wide in each
 * row and the buttons line up. m_power accepts markup, so text put into it is parsed and not shown
 * literally.
 */
const PetRow = component(
  PACKAGE,
  "PetRow",
  listRow(
    {},
    {
      m_pet: petIcon(140),
      words: lines(
        {
          m_title: heading(),
          m_power: note("", { markup: true }),
          m_list_tag: tagList({ zoom: 0.9 }),
        },
        { gap: 4 },
      ),
      m_btn_use: button("选择", { size: "row", width: 190 }),
    },
  ),
);
export type PetRow = UI<typeof PetRow>;

/**
 * The list and the empty notice share the growing stack, so the hint below the separator stays at
 * the bottom in both cases. No controller links the two, so the code that fills the list has to
 * settle which one is seen.
 */
export const UI_VQTipsPetSelectView = component(
  PACKAGE,
  "VQTipsPetSelectView",
  windowFrame(
    { title: "选择灵兽", height: 1560 },
    {
      middle: stack(
        { fillX: true, grow: 1 },
        {
          m_list: list(PetRow, ROWS),
          m_empty: emptyList("没有可选的灵兽", "去招灵，或会会通缉首领"),
        },
      ),
      line: separator(),
      m_hint: note(),
    },
  ),
);
export type UI_VQTipsPetSelectView = UI<typeof UI_VQTipsPetSelectView>;

/**
 * m_style decides the row's action: "bind" shows the button as declared, "change" renames it,
 * "locked" grays it, and "own" swaps it for the release button of the same 180 width, so the row
 * doesn't shift. Through follows, "own" also gives the row its selected look. m_used is
 * independent of this and shows the pet that holds the partner now, so a row can be on "change" or
 * "locked" with or without it. The partner cell isn't touchable, which keeps taps on it from being
 * taken there.
 */
const FriendRow = component(
  PACKAGE,
  "FriendRow",
  listRow(
    { height: 200, follows: { m_style: { own: "selected" } } },
    {
      m_friend: FriendCell.with({ margin: [0, 8, 44, 8], touchable: false }),
      m_desc: paragraph("", { fillX: false, grow: 1, fontSize: 32 }),
      user: stack({
        m_user: petIcon(104),
        mark: chip("结伴中", "azure", { centerX: 0, bottom: -26, height: 40 }),
      }).shownOn("m_used", 1),
      m_btn: button("结伴", { size: "row", width: 180 })
        .on("m_style", { change: { title: "更换" }, locked: { grayed: true } })
        .shownOn("m_style", "bind", "change", "locked"),
      m_btn_free: button("解除", { kind: "secondary", size: "row", width: 180 }).shownOn(
        "m_style",
        "own",
      ),
      m_style: controller("bind", "change", "locked", "own"),
      /** 1 while another pet has this partner. */
      m_used: controller(2),
    },
  ),
);
export type FriendRow = UI<typeof FriendRow>;

/**
 * m_haveUsed hides the partner's cell when the pet has none, but m_desc and m_list_skill aren't
 * bound to it. Refresh them as well when a partner is released, or they would still describe the
 * old one.
 */
export const UI_VQPetSelectFriendView = component(
  PACKAGE,
  "VQPetSelectFriendView",
  windowFrame(
    { title: "灵兽结伴" },
    {
      pair: inset(
        { layout: "row", gap: 28, height: 210 },
        {
          m_pet: petIcon(140),
          m_friend: FriendCell.with({ margin: [0, 0, 36, 0], touchable: false }).shownOn(
            "m_haveUsed",
            1,
          ),
          words: row(
            { grow: 1, gap: 20 },
            {
              m_desc: paragraph("", { fillX: false, grow: 1, fontSize: 32 }),
              m_list_skill: skillList("row", { margin: [0, 0, 28, 0] }),
            },
          ),
        },
      ),
      tabs: tabs("m_c1", { m_tab_all: "全部", m_tab_free: "空闲" }),
      middle: stack(
        { fillX: true, grow: 1 },
        {
          m_list: list(FriendRow, ROWS),
          m_empty: emptyList("还没有能结伴的伙伴", "去营地多认识几位吧"),
        },
      ),
      /** 1 while the pet has a partner. */
      m_haveUsed: controller(2),
    },
  ),
);
export type UI_VQPetSelectFriendView = UI<typeof UI_VQPetSelectFriendView>;
