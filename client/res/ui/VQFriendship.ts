/** The partners round their fire, and each one's own screen. */
import {
  column,
  component,
  controller,
  group,
  holder,
  list,
  loader,
  row,
  spacer,
  stack,
  transition,
  type UI,
} from "../../../engine";
import type { UpgradeComp } from "../../src/module/VQFriendship/UpgradeComp";
import type { VQFriendshipInfoContainer } from "../../src/module/VQFriendship/VQFriendshipInfoContainer";
import {
  body,
  bodyOnDark,
  button,
  caption,
  chip,
  claimButton,
  cost,
  emptyList,
  heading,
  icon,
  inset,
  itemCell,
  labelled,
  listRow,
  medal,
  nameText,
  note,
  numberText,
  onDark,
  pageSheet,
  paragraph,
  paragraphOnDark,
  part,
  plaque,
  progressBar,
  reddot,
  rewardList,
  roundButton,
  sign,
  tabs,
  windowFrame,
  onPaper,
} from "./VQCommon";
import { celebration } from "./VQCommon/showcase";
import { deck, placeScreen, standScreen } from "./VQEquip/frames";
import { goalList } from "./VQTask";

const PACKAGE = "VQFriendship";

/** The sheet is so high, of which its tabs take the first part. */
const SHEET = 1000;
/**
 * Worked through: the sheet's pages start after a spacer of 108 - 24 = 84 and a gap of 16. The
 * story and present pages have a fixed height of 1000 - 108 - 90 = 802, which gives their lists a
 * bounded area to scroll in. In the outer view the tabs sit at a bottom of 1000 - 108 - 28 = 864,
 * so they overlap the top of the sheet. They belong to another component than the spacer that
 * keeps their place free, and these constants are what holds the two in line.
 */
const TABS = 108;
/** Where the partner's feet are, above the sheet. */
const FEET = SHEET + 66;

/** `m_state`: 1 while he has not joined. */
const FriendItem = component(
  PACKAGE,
  "FriendItem",
  group(
    { width: 340, height: 362, opaque: true },
    {
      shadow: loader("dynamic/figure/shadow.png", {
        centerX: 0,
        top: 212,
        width: 190,
        height: 54,
      }),
      m_icon: icon("", 236, { centerX: 0, top: 4 }),
      m_out: chip("出门了", "azure", { centerX: 0, top: 196, height: 44, visible: false }),
      plate: stack(
        { centerX: 0, top: 246, height: 58 },
        {
          m_name: labelled("nameStrip", "", { height: 58 }),
          m_red: reddot().with({ right: -18, top: -18 }),
        },
      ),
      joined: row(
        { centerX: 0, top: 306, height: 50, gap: 6 },
        {
          heart: sign("affinity", 42),
          m_level: caption(""),
          m_stars: caption("", { color: onDark.value }),
        },
      ).shownOn("m_state", 0),
      away: row(
        { centerX: 0, top: 306, height: 50, gap: 6 },
        { m_coin: icon("", 46), m_price: caption("") },
      ).shownOn("m_state", 1),
      m_state: controller(2),
    },
  ),
);
/**
 * `joined` and `away` occupy the same strip, top 306 and height 50, and `m_state` picks one:
 * heart, level and stars at 0, or coin and price at 1. `m_out` has no controller. It starts hidden
 * and code sets its visibility directly, which must be done both ways because the list reuses its
 * items.
 */
export type FriendItem = UI<typeof FriendItem>;

/**
 * Three items of 340 fill the width of 1020 exactly, so a wider `FriendItem` would no longer fit
 * three to a line. The bottom of 168 keeps the list clear of the deck, whose two buttons have
 * fixed widths while the count grows into what is left.
 */
export const UI_VQFriendshipView = component(
  PACKAGE,
  "VQFriendshipView",
  standScreen("伙伴", "dynamic/ui/uibg/partner-fire.jpg", {
    m_list: list(FriendItem, {
      layout: "flow",
      columns: 3,
      justify: "center",
      lineGap: 0,
      centerX: 0,
      width: 1020,
      top: 530,
      bottom: 168,
      virtual: true,
    }),
    m_deck: deck({
      m_count: bodyOnDark("来了{count}位伙伴", { grow: 1 }),
      m_btn_hook: button(
        "小黄的路",
        { kind: "blue", width: 270, height: 110 },
        { m_red: reddot() },
      ),
      m_btn_dispatch: button("派遣", { width: 270, height: 110 }, { m_red: reddot() }),
    }),
  }),
);
export type UI_VQFriendshipView = UI<typeof UI_VQFriendshipView>;

/** `m_c1`: 0 lit, 1 unlit, 2 lit with the number of all. */
export const StarCell = component(
  PACKAGE,
  "StarCell",
  stack(
    { width: 56, height: 56 },
    {
      m_icon: part("star", { width: 54, height: 54, quality: 5 }).on("m_c1", {
        1: { quality: 1, alpha: 0.45 },
      }),
      m_title: numberText("").shownOn("m_c1", 2),
      m_c1: controller(3),
    },
  ),
);
/**
 * Only value 1 changes the star itself, to quality 1 at 0.45 alpha. Value 2 has no entry there, so
 * the star keeps its lit look of quality 5 and gains the number. One cell at 2 can so stand for a
 * whole row: a single star with "7" on it in place of seven cells.
 */
export type StarCell = UI<typeof StarCell>;

/**
 * A function, so that each screen that shows stars gets a list of its own. It does not scroll, so
 * the row is as long as its stars: five take 5 × 56 + 4 × 2 = 288. The place it is put in must
 * have room for the largest number, or use the numbered star instead.
 */
export const starRow = () => list(StarCell, { layout: "row", scroll: false, gap: 2 });
/**
 * `starRow` is a function and not a component, so the type has to be taken from what it returns.
 */
export type StarRow = UI<ReturnType<typeof starRow>>;

/** `m_isSelected`, `m_isLove`: 1 while it is. */
const GiftItem = component(
  PACKAGE,
  "GiftItem",
  group(
    { width: 206, height: 212, opaque: true },
    {
      m_item: itemCell(146).with({ centerX: 0, top: 10, touchable: false }),
      m_num: heading("", { centerX: 0, top: 160, fontSize: 34 }),
      love: sign("affinity", 56, { left: 12, top: 0 }).shownOn("m_isLove", 1),
      m_btn_cancel: roundButton("less", 64, { right: 6, top: 98 }).shownOn("m_isSelected", 1),
      m_red: reddot().with({ right: 24, top: 2 }),
      m_isSelected: controller(2),
      m_isLove: controller(2),
    },
  ),
);
/**
 * The item cell does not take touches, which leaves a tap on the picture to the opaque group
 * around it; `m_btn_cancel` keeps its own. Selection and liking are separate controllers because a
 * gift can be both, either or neither. Four items to a line with gaps of 46 need 4 × 206 + 3 × 46
 * = 962.
 */
export type GiftItem = UI<typeof GiftItem>;

/**
 * `m_state` at 1 gives the row its "new" look and at 2 its "done" look; 0 is not in the map, so
 * the row keeps its ordinary one. The level tag is placed by `left` and `top`, outside the flow of
 * the row, and the story's top margin of 34 keeps the text from running under it. `m_claim` is not
 * bound to `m_state` here, so setting the state alone should not be relied on to change the
 * button.
 */
const StoryItem = component(
  PACKAGE,
  "StoryItem",
  listRow(
    { height: 268, gap: 18, follows: { m_state: { 1: "new", 2: "done" } } },
    {
      m_level: labelled("levelTag", "", { left: 18, top: 14 }),
      m_story: paragraph("", { width: 540, margin: [34, 0, 0, 0] }),
      gains: column(
        { gap: 14, grow: 1 },
        { m_rewards: rewardList({ side: 112 }), m_claim: claimButton() },
      ),
      m_state: controller(3),
    },
  ),
);
export type StoryItem = UI<typeof StoryItem>;

/** His stars: what the next one brings, and costs. `m_isMax`: 1 at the last. */
export const UI_UpgradeComp = component(
  PACKAGE,
  "UpgradeComp",
  column(
    { fillX: true, gap: 16 },
    {
      m_stars: starRow(),
      skill: inset(
        { fillX: true, gap: 8, padding: [18, 28], align: "start" },
        { m_skill: heading(""), m_skillDesc: paragraph("", { fontSize: 34 }) },
      ),
      m_attr: paragraph("", { align: "center", fontSize: 34 }),
      m_nextAttr: paragraph("", { align: "center", fontSize: 34, color: onPaper.gain }),
      pay: row(
        { gap: 40, height: 170 },
        {
          m_cost: cost({ cells: 144 }),
          m_btn_up: button("升星", { size: "middle" }, { m_red: reddot() }),
        },
      ).shownOn("m_isMax", 0),
      m_tips: note("", { maxWidth: 880 }),
      m_isMax: controller(2),
    },
  ),
);

/**
 * Fades a part in over 0.24 seconds while it moves from an offset of 60 to its place. The target
 * is given by name, as a plain string, so renaming `page0`, `page1` or `m_upgrade` below means
 * changing the string as well. The numbers in `m_t0`, `m_t1` and `m_t3` match the values of
 * `m_page`; pages 2 and 4 have no transition, so code that plays one by page number must allow for
 * its absence.
 */
const appearing = (target: string) =>
  transition([{ target, duration: 0.24, from: { alpha: 0, offsetY: 60 }, ease: "cubicOut" }]);

/** One partner: who he is above, and the page that `m_page` shows below. */
export const UI_VQFriendshipInfoContainer = component(
  PACKAGE,
  "VQFriendshipInfoContainer",
  group(
    { inset: 0 },
    {
      halo: part("light", { centerX: 0, bottom: FEET - 120, width: 900, height: 760, alpha: 0.55 }),
      shadow: loader("dynamic/figure/shadow.png", {
        centerX: 0,
        bottom: FEET - 46,
        width: 420,
        height: 108,
      }),
      m_spine: holder({ centerX: 0, bottom: FEET, width: 0, height: 0, touchable: false }),
      head: column(
        { centerX: 0, top: 176, gap: 10 },
        { m_name: plaque("", { minWidth: 380 }), m_stars: starRow() },
      ),
      m_list_tag: list(chip("", "jade", { height: 62, fontSize: 34 }), {
        left: 40,
        top: 340,
        layout: "column",
        gap: 18,
        scroll: false,
      }),
      sheet: pageSheet(
        { height: SHEET, gap: 16 },
        {
          forTabs: spacer(TABS - 24),
          pages: stack(
            { fillX: true, grow: 1, align: "start" },
            {
              page0: column(
                { fillX: true, gap: 26 },
                {
                  m_title: chip("", undefined, { height: 62, fontSize: 36 }),
                  bond: row(
                    { fillX: true, gap: 20 },
                    {
                      m_medal: medal("affinity", 104),
                      words: column(
                        { grow: 1, gap: 8, align: "start" },
                        {
                          m_level: heading(""),
                          m_exp: progressBar("gold", { fillX: true }),
                          m_need: note(""),
                        },
                      ),
                      m_btn_desc: roundButton("info", 96),
                    },
                  ),
                  gains: inset(
                    { fillX: true, gap: 18, padding: [28, 32], align: "start" },
                    {
                      m_now: paragraph("", { fontSize: 38 }),
                      m_next: paragraph("", { fontSize: 38, color: onPaper.gain }),
                      m_skill: paragraph("", { fontSize: 38 }),
                      m_errand: note(""),
                    },
                  ),
                  m_btn_gift: button("送点什么", { size: "main" }, { m_red: reddot() }),
                },
              ).shownOn("m_page", 0),
              page1: column(
                { fillX: true, gap: 14 },
                {
                  bond: row(
                    { fillX: true, gap: 20 },
                    {
                      m_giftLevel: heading("", { width: 170 }),
                      m_giftExp: progressBar("gold", { grow: 1 }),
                      m_preview: heading("", { width: 200, align: "right", color: onPaper.gain }),
                    },
                  ),
                  m_list_cost: list(GiftItem, {
                    layout: "flow",
                    columns: 4,
                    gap: 46,
                    lineGap: 8,
                    fillX: true,
                    scroll: false,
                  }),
                  m_noGift: note("商店、差事和他们的故事里都有礼物").shownOn("m_isEmpty", 1),
                  m_btn_present: button("送出去", { size: "main" }, { m_red: reddot() }),
                  m_isEmpty: controller(2),
                },
              ).shownOn("m_page", 1),
              page2: column(
                { fillX: true, height: SHEET - TABS - 90 },
                {
                  m_list_story: list(StoryItem, {
                    inset: -6,
                    padding: 6,
                    gap: 14,
                    virtual: true,
                  }),
                },
              ).shownOn("m_page", 2),
              m_upgrade: UI_UpgradeComp.as<UpgradeComp>()
                .with({ fillX: true })
                .shownOn("m_page", 3),
              page4: stack(
                { fillX: true, height: SHEET - TABS - 90 },
                {
                  m_list_present: goalList().with({ inset: -6 }),
                  m_noPresent: emptyList("礼物都拆完了", "多来坐坐").with({ visible: false }),
                },
              ).shownOn("m_page", 4),
            },
          ),
        },
      ),
      m_page: controller(5),
      m_t0: appearing("page0"),
      m_t1: appearing("page1"),
      m_t3: appearing("m_upgrade"),
    },
  ),
);

/**
 * `m_tab` here and `m_page` in the container are two controllers on two components, and no binding
 * joins them: code has to pass each tab change on. Their orders agree, `m_tab0` to `m_tab4`
 * against pages 0 to 4, so the index can be passed as it is; a tab added or moved needs the same
 * change in the container. The container comes first so that the tabs and arrows lie above it.
 * `as<…>()` gives the member its class as a type, and the class is brought in with `import type`,
 * which is erased and so loads nothing at run time.
 */
export const UI_VQFriendshipInfoView = component(
  PACKAGE,
  "VQFriendshipInfoView",
  placeScreen("", "dynamic/ui/uibg/partner-meadow.jpg", {
    m_container: UI_VQFriendshipInfoContainer.as<VQFriendshipInfoContainer>().with({ inset: 0 }),
    tabs: tabs(
      "m_tab",
      { m_tab0: "交情", m_tab1: "送礼", m_tab2: "故事", m_tab3: "升星", m_tab4: "心意" },
      { left: 50, right: 50, fillX: false, bottom: SHEET - TABS - 28 },
    ),
    m_btn_back: roundButton("back", 108, { left: 36, top: 176 }),
    m_btn_prev: roundButton("back", 96, { left: 40, bottom: FEET + 40 }),
    m_btn_next: roundButton("next", 96, { right: 40, bottom: FEET + 40 }),
  }),
);
export type UI_VQFriendshipInfoView = UI<typeof UI_VQFriendshipInfoView>;

/** A tag's name beside it. */
export const UI_FriendshipTagPop = component(
  PACKAGE,
  "FriendshipTagPop",
  stack({ padding: [20, 34] }, { bg: part("tip", { inset: 0 }), m_title: bodyOnDark("") }),
);

/** A new partner, a closer one, or a new star. */
export const UI_VQFriendshipUpView = component(
  PACKAGE,
  "VQFriendshipUpView",
  celebration(
    "更亲近了",
    { m_figure: icon("", 480) },
    {
      m_title: nameText("", { fontSize: 56 }),
      m_stars: starRow(),
      m_attr: paragraphOnDark("", { align: "center" }),
      m_desc: paragraphOnDark("", { align: "center" }),
    },
  ),
);
/**
 * One view serves three occasions, so apart from the heading passed to `celebration` its texts and
 * figure start blank. Fill or clear every one of them on each showing, so that a star's lines do
 * not linger under a new partner.
 */
export type UI_VQFriendshipUpView = UI<typeof UI_VQFriendshipUpView>;

/** `m_state`: 0 reached, 1 the present one, 2 still to come. */
const LevelItem = component(
  PACKAGE,
  "LevelItem",
  listRow(
    { height: 190, gap: 20, follows: { m_state: { 0: "done", 1: "selected" } } },
    {
      m_level: heading("", { width: 110 }),
      words: column(
        { grow: 1, gap: 8, align: "start" },
        {
          m_title: chip("", undefined, { height: 54 }),
          m_attr: body("", { fontSize: 34, maxWidth: 700 }),
          m_more: note("", { maxWidth: 740 }),
        },
      ),
      m_state: controller(3),
    },
  ),
);
/**
 * Value 2 has no entry in `follows`, so levels still to come keep the ordinary row look. Just one
 * row should be at 1: when the level rises, the old row goes to 0 and the next from 2 to 1.
 */
export type LevelItem = UI<typeof LevelItem>;

/**
 * The introduction is fixed text and keeps its natural height; the stack below it grows into the
 * rest of the window, and that bounded space is what the virtual list scrolls in.
 */
export const UI_VQFriendshipDescView = component(
  PACKAGE,
  "VQFriendshipDescView",
  windowFrame(
    { title: "交情" },
    {
      m_desc: paragraph("送对了喜好，人家记得更久。交情到了，会讲以前的事，也肯跑更远的差事。"),
      middle: stack(
        { fillX: true, grow: 1 },
        { m_list: list(LevelItem, { inset: -6, padding: 6, gap: 14, virtual: true }) },
      ),
    },
  ),
);
export type UI_VQFriendshipDescView = UI<typeof UI_VQFriendshipDescView>;
