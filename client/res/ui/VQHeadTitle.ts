/*
 * Builds two versions of the title screen and a dialog for titles that run out. One function lays
 * out the common screen, with the figure under the worn title, the summed properties, and the
 * sheet with its list; each version passes in its own figure place, entrances and deck. A row of
 * that list takes its whole look from one named state, while its texts and bar are filled
 * separately. A type picks out the members that both versions have, so the same code can drive
 * either.
 */
import {
  column,
  component,
  controller,
  group,
  holder,
  list,
  loader,
  type Members,
  row,
  stack,
  type UI,
} from "../../../engine";
import {
  body,
  button,
  chip,
  countdown,
  dialogFrame,
  emptyList,
  entrance,
  heading,
  inset,
  lines,
  listRow,
  note,
  onPaper,
  pageTitle,
  part,
  progressBar,
  screen,
  sectionTitle,
  TabMiddle,
} from "./VQCommon";
import { deck, propList, sheetOverDeck } from "./VQEquip/frames";

const PACKAGE = "VQHeadTitle";
/**
 * The figure's stage and the property panel both stand at this height plus 50, which makes 1280
 * from the bottom, so a taller sheet lifts them along with it.
 */
const SHEET_HEIGHT = 1230;

/**
 * Starts without a picture; the address is set for each title. A function, because the list row
 * and the limited row each need a loader of their own.
 */
const titlePicture = () => loader("", { width: 270, height: 70 });

/**
 * The three states have names, and just one of 佩戴, 卸下 and 未获得 shows in each. An owned title that
 * isn't worn has no entry in follows and keeps the plain look; a locked one also has its picture
 * dimmed to 0.6. The countdown, the bar and the "new" chip are bound to no state, so they must be
 * shown or hidden for every title that is put into a row.
 */
const TitleItem = component(
  PACKAGE,
  "TitleItem",
  listRow(
    { follows: { m_state: { worn: "selected", locked: "done" } } },
    {
      badge: column(
        { width: 270, gap: 8 },
        {
          m_picture: titlePicture().on("m_state", { locked: { alpha: 0.6 } }),
          m_time: countdown("还剩 {time}", { fontSize: 30 }),
        },
      ),
      words: lines(
        {
          m_des: body("", { fontSize: 32 }),
          m_prop: note("", { color: onPaper.gain, fontSize: 30 }),
          m_bar: progressBar("jade", { width: 320, titleType: "valueAndMax" }),
        },
        { gap: 6 },
      ),
      m_btn_wear: button("佩戴", { size: "row", width: 190 }).shownOn("m_state", "owned"),
      m_btn_off: button("卸下", { size: "row", width: 190, kind: "secondary" }).shownOn(
        "m_state",
        "worn",
      ),
      lacking: note("未获得").shownOn("m_state", "locked"),
      m_new: chip("新", "red", { left: 8, top: 8 }),
      m_state: controller("locked", "owned", "worn"),
    },
  ),
);
export type TitleItem = UI<typeof TitleItem>;

/** `hero` stands under the worn title; `side` are further entrances, `foot` lies on the deck. */
const titleScreen = <H extends Members, S extends Members, F extends Members>(
  hero: H,
  side: S,
  foot: F,
) =>
  screen({
    bg: loader("dynamic/ui/uibg/guild-hall.jpg", { inset: 0, fill: "cover" }),
    stage: group(
      { left: 60, bottom: SHEET_HEIGHT + 50, width: 460, height: 640, touchable: false },
      {
        light: part("light", { x: -120, y: 20, width: 700, height: 700, color: "#FFB25A" }),
        shadow: part("light", { x: 90, y: 600, width: 280, height: 72, color: "#0C1A24" }),
        ...hero,
        m_img_headtitle: loader("", { centerX: 0, y: 10, width: 420, height: 104 }),
      },
    ),
    sum: inset(
      { right: 40, bottom: SHEET_HEIGHT + 50, width: 460, gap: 4, padding: [20, 32] },
      {
        title: heading("称号属性"),
        m_list_prop: propList(),
        m_noProp: body("还没有称号"),
        rule: note("拥有即生效，不必佩戴", { fontSize: 30 }),
      },
    ),
    doors: row(
      { right: 40, top: 170, gap: 48 },
      { ...side, m_btn_limitHead: entrance("限时称号", "hourglass") },
    ),
    page: pageTitle("称号", { left: 36, top: 78 }),
    sheet: sheetOverDeck(
      { height: SHEET_HEIGHT },
      {
        m_list_tab: list(TabMiddle, { layout: "row", gap: 8, selection: "single", scroll: false }),
        middle: stack(
          { width: 924, grow: 1 },
          {
            m_list_item: list(TitleItem, { inset: -6, padding: 6, gap: 14, virtual: true }),
            m_g_none: emptyList("这里还没有称号"),
          },
        ),
      },
    ),
    foot: deck(foot),
  });

/**
 * The middle of the shadow on the stage: 90 + 280 / 2 = 230 and 600 + 72 / 2 = 636. A figure that
 * is anchored at its feet therefore stands on it.
 */
const heroPlace = () => holder({ x: 230, y: 636 });

/**
 * The categories open from an entrance at the side, so nothing is laid on the deck. The figure's
 * place is called m_comp_role here and m_container in the other version.
 */
export const UI_VQHeadTitleNewView = component(
  PACKAGE,
  "VQHeadTitleNewView",
  titleScreen({ m_comp_role: heroPlace() }, { m_btn_groups: entrance("分类", "atlas") }, {}),
);
export type UI_VQHeadTitleNewView = UI<typeof UI_VQHeadTitleNewView>;

/**
 * Choosing the tab sets m_c1 to its page, so the page has to lie within the controller's four, 0
 * to 3. With grow 1 the tabs share the deck evenly.
 */
const tab = (title: string, page: number) =>
  TabMiddle.with({ title, grow: 1 }).selects("m_c1", page);

/**
 * The controller is handed over with the tabs because only this version has them. These four
 * choose the kind of title on the deck; m_list_tab in the sheet is a separate row of tabs.
 */
export const UI_VQHeadTitleView = component(
  PACKAGE,
  "VQHeadTitleView",
  titleScreen(
    { m_container: heroPlace() },
    {},
    {
      tabs: row(
        { grow: 1, gap: 8 },
        {
          activity: tab("活动", 0),
          rank: tab("排行", 1),
          deeds: tab("成就", 2),
          all: tab("所有", 3),
        },
      ),
      m_c1: controller(4),
    },
  ),
);
export type UI_VQHeadTitleView = UI<typeof UI_VQHeadTitleView>;

/**
 * Picked from one view, but the other has these members too, as both come from titleScreen. What
 * differs, such as the figure's place, m_btn_groups and m_c1, is left out on purpose of the type:
 * code written against it can't depend on one version. Members that lie deep in the layout are
 * named here directly, without the rows and sheets around them.
 */
export type TitleScreenParts = Pick<
  UI_VQHeadTitleView,
  | "m_btn_back"
  | "m_btn_limitHead"
  | "m_g_none"
  | "m_img_headtitle"
  | "m_list_item"
  | "m_list_prop"
  | "m_list_tab"
  | "m_noProp"
>;

const LimitItem = component(
  PACKAGE,
  "LimitItem",
  listRow(
    { height: 150, width: 808 },
    {
      m_picture: titlePicture(),
      words: lines({ m_time: countdown("还剩 {time}"), m_prop: note("", { color: onPaper.gain }) }),
    },
  ),
);
export type LimitItem = UI<typeof LimitItem>;

/**
 * Up to three rows show without scrolling: 3 × 150 for the rows, 2 × 14 for the gaps and 12 of
 * padding make 490, under the limit of 500. A fourth would need 654.
 */
const limitList = () => list(LimitItem, { gap: 14, padding: 6, maxHeight: 500 });

/**
 * Each heading is in one column with its list, so hiding m_g_lost or m_g_running when it has no
 * titles takes the heading away as well.
 */
export const UI_VQHeadTitleLimitView = component(
  PACKAGE,
  "VQHeadTitleLimitView",
  dialogFrame(
    { title: "限时称号" },
    {
      m_g_lost: column(
        { fillX: true, gap: 16 },
        { lost: sectionTitle("到期收回"), m_list_lost: limitList() },
      ),
      m_g_running: column(
        { fillX: true, gap: 16 },
        { running: sectionTitle("仍在生效"), m_list_running: limitList() },
      ),
      m_btn_ok: button("知道了", { size: "pair" }),
    },
  ),
);
export type UI_VQHeadTitleLimitView = UI<typeof UI_VQHeadTitleLimitView>;
