/*
 * Lays out the window of the title road with its three tabs, the pages for titles, tasks and
 * gifts, and a separate screen that offers a gift. The pages are components of their own, built
 * with tabPage, so the window itself holds only the tabs. On the gift page a strip of grades
 * selects what the middle shows. A grade cell keeps its purchase state in m_c1 and its selection
 * in m_select, so a locked or sold out grade can still be selected.
 */
import {
  column,
  component,
  controller,
  holder,
  list,
  row,
  stack,
  transition,
  type UI,
} from "../../../engine";
import {
  banner,
  button,
  card,
  chip,
  dim,
  emptyList,
  heading,
  inset,
  itemCell,
  lines,
  note,
  onPaper,
  part,
  plaque,
  priceButton,
  progressBar,
  reddot,
  roundButton,
  screen,
  sign,
  stamp,
  stars,
} from "./VQCommon";
import { claimRow } from "./VQCommon/rewardRows";
import { closingHint, turning } from "./VQCommon/showcase";
import { goalList, tabbedWindow, tabPage } from "./VQTask";

const PACKAGE = "VQPlayerLevelRoad";

/**
 * Holds no content itself. The captions match the list, task and gift views below, in that order.
 */
export const UI_VQPlayerLevelMainView = component(
  PACKAGE,
  "VQPlayerLevelMainView",
  tabbedWindow("头衔之路", { m_tab_titles: "一览", m_tab_tasks: "历练", m_tab_gifts: "礼包" }),
);
export type UI_VQPlayerLevelMainView = UI<typeof UI_VQPlayerLevelMainView>;

/**
 * claimRow supplies the frame of the row, and only the words are given here. The stars sit in a
 * row of their own, so code can address them through m_stars.
 */
const TitleRow = component(
  PACKAGE,
  "TitleRow",
  claimRow(
    { height: 206 },
    { m_title: heading(), lit: row({ m_stars: stars(3, { side: 40 }) }), m_desc: note() },
  ),
);
export type TitleRow = UI<typeof TitleRow>;

/**
 * Being virtual, the list reuses its rows, so each fill has to set title, stars and description
 * again. The button carries the same words as the title of the window in VQPlayerLevelOld.
 */
export const UI_VQPlayerLevelListView = component(
  PACKAGE,
  "VQPlayerLevelListView",
  tabPage({
    m_list_task: list(TitleRow, { width: 936, grow: 1, padding: 6, gap: 14, virtual: true }),
    m_btn_final: button("最终形象", { kind: "secondary" }),
  }),
);
export type UI_VQPlayerLevelListView = UI<typeof UI_VQPlayerLevelListView>;

/**
 * The closing note states a rule that players rely on: unfinished tasks do not block a promotion
 * and can still be done afterwards. {name} in the heading is a placeholder.
 */
export const UI_VQPlayerLevelTaskView = component(
  PACKAGE,
  "VQPlayerLevelTaskView",
  tabPage({
    head: inset(
      { layout: "row", padding: [24, 36], gap: 28 },
      {
        sign: sign("checklist", 132),
        words: lines(
          { m_name: heading("{name}的历练"), m_score: progressBar("jade", { width: 680 }) },
          { gap: 12 },
        ),
      },
    ),
    m_list_task: goalList(),
    hint: note("历练不挡晋升，没做完的晋升后还能接着做"),
  }),
);
export type UI_VQPlayerLevelTaskView = UI<typeof UI_VQPlayerLevelTaskView>;

/** `m_c1` is a `GiftBuyState`. */
const GradeCell = component(
  PACKAGE,
  "GradeCell",
  card(
    { width: 200, height: 210, gap: 0, padding: [16, 8], follows: { m_select: { 1: "selected" } } },
    {
      m_icon: sign("gift", 112).on("m_c1", { 0: { grayed: true }, 2: { alpha: 0.5 } }),
      m_name: heading("", { fontSize: 34 }),
      lock: sign("lock", 56, { right: 16, top: 80 }).shownOn("m_c1", 0),
      m_limit: sign("tick", 64, { right: 16, top: 72, color: onPaper.gain }).shownOn("m_c1", 2),
      m_red: reddot(),
      m_c1: controller(3),
      m_select: controller(2),
    },
  ),
);
export type GradeCell = UI<typeof GradeCell>;

/**
 * Builds a new list on each call, as the gift page and the offer each need their own. It does not
 * scroll, so a pack has to fit in one row.
 */
const awards = () => list(itemCell(160), { layout: "row", gap: 24, padding: 8, scroll: false });

/** `m_c1` is a `GiftBuyState`. */
export const UI_VQPlayerLevelNewGiftView = component(
  PACKAGE,
  "VQPlayerLevelNewGiftView",
  tabPage({
    m_list_grade: list(GradeCell, { layout: "row", width: 936, gap: 14, padding: [14, 6] }),
    middle: stack(
      { fillX: true, grow: 1 },
      {
        m_pack: column(
          { inset: 0, justify: "around" },
          {
            m_name: plaque(),
            show: stack(
              { width: 560, height: 480 },
              {
                light: part("light", { inset: -120 }),
                pack: sign("gift", 440),
                m_zi: chip("", "red", { right: 0, top: 30, height: 72, fontSize: 44 }),
              },
            ),
            goods: inset({ padding: 28 }, { m_list_award: awards() }),
            m_limit: note("{title}专属，还可{way} {left}/{most} 次"),
            foot: stack(
              { height: 144 },
              {
                m_lock: heading("晋升为{title}后开启", { color: onPaper.warning }).shownOn(
                  "m_c1",
                  0,
                ),
                m_btn_buy: priceButton("购买", { size: "main" }).shownOn("m_c1", 1),
                m_btn_pay: button("", { size: "main" }).shownOn("m_c1", 1),
                m_stamp: stamp("已售完").shownOn("m_c1", 2),
              },
            ),
          },
        ),
        m_empty: emptyList("这个头衔没有礼包", "头衔进阶后开启"),
        m_btn_left: roundButton("back", 100, { left: 0, top: 360 }),
        m_btn_right: roundButton("next", 100, { right: 0, top: 360 }),
      },
    ),
    m_c1: controller(3),
  }),
);
/**
 * Page 1 of m_c1 shows both m_btn_buy and m_btn_pay, which share one place in the foot, so code
 * has to choose between them itself. The same goes for m_pack and m_empty, which no controller
 * switches. The foot is 144 high in each state, so changing grade does not shift the goods above
 * it.
 */
export type UI_VQPlayerLevelNewGiftView = UI<typeof UI_VQPlayerLevelNewGiftView>;

/**
 * The gift swings in from 0.7 of its size and a tilt of -12, so the press area is a separate
 * holder that stays still. It spans 420 to 860 across and 80 to 520 down, nearly the resting place
 * of the icon, which hangs 20 lower. m_img_role is a point at 540, also 20 below the stack's edge.
 * With autoPlay the entrance runs without a call from code, so nothing has to start m_t0.
 */
const Offer = component(
  PACKAGE,
  "Offer",
  column(
    { width: 1080, gap: 48 },
    {
      show: stack(
        { width: 900, height: 520 },
        {
          rays: part("rays", { centerX: 0, centerY: 0, pivot: 0.5, touchable: false }),
          light: part("light", { inset: -160, alpha: 0.7, touchable: false }),
          m_img_role: holder({ x: 220, y: 540, width: 0, height: 0, zoom: 1.4 }),
          m_img_icon: sign("gift", 440, { right: 40, bottom: -20, pivot: 0.5 }),
          m_img_touch: holder({ right: 40, bottom: 0, width: 440, height: 440 }),
          m_img_zi: chip("", "red", { right: 10, top: 70, height: 72, fontSize: 44 }),
        },
      ),
      m_img_headt: banner(""),
      m_list_award: awards(),
      m_btn_buy: button("去看看", { size: "main" }),
      turn: turning("rays"),
      m_t0: transition(
        [
          {
            target: "m_img_icon",
            duration: 0.4,
            from: { scale: 0.7, rotation: -12 },
            ease: "backOut",
          },
        ],
        { autoPlay: true },
      ),
    },
  ),
);

/**
 * m_blankBtn comes first and covers the screen behind the offer, so a press beside the content
 * lands on it. The offer is placed here and not in its own definition, 80 above the centre, which
 * leaves room for the hint below.
 */
export const UI_VQPlayerLevelGiftPushView = component(
  PACKAGE,
  "VQPlayerLevelGiftPushView",
  screen({
    m_blankBtn: dim(0.94),
    m_content: Offer.with({ centerX: 0, centerY: -80 }),
    hint: closingHint(),
  }),
);
export type UI_VQPlayerLevelGiftPushView = UI<typeof UI_VQPlayerLevelGiftPushView>;
