/** Seven days of tasks with a track of points. */
import {
  column,
  component,
  controller,
  group,
  list,
  shape,
  spacer,
  stack,
  type UI,
  UIButton,
} from "../../../../engine";
import { activityScreen, activityStage, DECK, entryList } from "../VQActivity";
import {
  body,
  button,
  chip,
  colours,
  dialogFrame,
  entrance,
  goalKnot,
  ground,
  heading,
  icon,
  note,
  pageSheet,
  paragraph,
  part,
  progressBar,
  rewardList,
  sectionTitle,
  sign,
  tabBox,
  tabReddot,
  tabs,
  tabTitle,
} from "../VQCommon";
import { OfferCard } from "../VQOffers";

/**
 * Exported for use beyond these screens. The day tabs, the score track and the list of entries are
 * built by small functions, so that each screen gets its own copies under the same member names
 * and can be filled by the same code.
 */
export const PACKAGE = "VQFestival";

/**
 * Two controllers work side by side: `m_lock` tells how far the day is, `m_button` whether the tab
 * is chosen. On page 0 of `m_lock` the padlock shows, on 2 the tick, on 1 neither. Radio mode
 * keeps a second press from switching the chosen tab off, and a `pressScale` of 1 stops it from
 * shrinking under the finger. `void` drops the value that `Object.assign` returns.
 */
const DayTab = component(
  PACKAGE,
  "DayTab",
  stack(tabBox(124), {
    m_bg: part("tab", { inset: 0 })
      .on("m_lock", { 0: { state: "disabled" } })
      .on("m_button", { selected: { state: "selected" } }),
    m_title: tabTitle(
      "",
      { fontSize: 34 },
      { m_lock: { 0: "disabled" }, m_button: { selected: "selected" } },
    ),
    lock: part("padlock", { right: 2, top: 2, zoom: 0.7 }).shownOn("m_lock", 0),
    done: sign("tick", 34, { right: 8, top: 8 }).shownOn("m_lock", 2),
    m_red: tabReddot(),
    /** Locked, open, finished. */
    m_lock: controller(3),
    m_style: controller(1),
    m_button: controller("up", "selected"),
  }).setup((tab) => void Object.assign(tab, { mode: "radio", pressScale: 1 })),
  UIButton,
);
export type DayTab = UI<typeof DayTab>;

/**
 * Seven tabs of 124 with six gaps of 8 make 916, and the side padding of 10 each brings that to
 * the full 936. An eighth day would not fit without scrolling.
 */
const dayList = () =>
  list(DayTab, { layout: "row", width: 936, height: 124, gap: 8, padding: [12, 10, 4, 10] });

/** The width of the track, which its rewards share. */
export const TRACK = 770;
/**
 * Shared by the track and its cells, so that the knots stay on the bar. The groove runs from 116
 * to 134; the filled bar, 3 lower and 12 high, has the same middle, 125.
 */
const BAR_TOP = 116;

/**
 * Seven cells of 110 without gaps fill `TRACK` exactly. Each knot is centred in its cell, so they
 * stand at 55, 165, 275 and so on up to 715; a bar that should end at the third knot needs a width
 * of 275, not three sevenths of the track. `m_reached` and `m_light` are separate because a
 * reached reward need not be claimable any more.
 */
const ScoreCell = component(
  PACKAGE,
  "ScoreCell",
  group(
    { width: 110, height: 178 },
    {
      light: part("light", { centerX: 0, top: -14, width: 150, height: 150 }).shownOn("m_light", 1),
      m_reward: rewardList({ side: 88, gap: 0, centerX: 0, top: 0 }),
      knot: goalKnot("m_reached", { centerX: 0, top: BAR_TOP - 13 }),
      m_value: note("", { centerX: 0, top: BAR_TOP + 28 }),
      /** Not yet, reached. */
      m_reached: controller(2),
      /** It can be claimed. */
      m_light: controller(2),
    },
  ),
);
export type ScoreCell = UI<typeof ScoreCell>;

/** The points so far, and what they bring. `m_scoreBar` is filled up to them. */
const scoreTrack = () =>
  ground(
    "inset",
    { layout: "row", width: 924, height: 206, gap: 4, padding: [14, 14, 10, 14] },
    {
      points: column(
        { width: 120, gap: 2 },
        { m_scoreIcon: icon("", 64), m_score: heading("0", { maxWidth: 116 }) },
      ),
      track: group(
        { width: TRACK, height: 180 },
        {
          groove: shape(colours.night, {
            left: 0,
            top: BAR_TOP,
            width: TRACK,
            height: 18,
            radius: 9,
          }),
          m_scoreBar: shape(colours.goldLine, {
            left: 0,
            top: BAR_TOP + 3,
            width: 0,
            height: 12,
            radius: 6,
          }),
          m_scoreList: list(ScoreCell, { layout: "row", inset: 0, gap: 0 }),
        },
      ),
    },
  );

/**
 * Spread into two of the screens. The third with tabs calls `dayList` and `scoreTrack` itself, as
 * it needs them grouped under `m_scoreGroup`.
 */
const programme = () => ({ m_dayList: dayList(), score: scoreTrack(), m_list: entryList() });

export const UI_VQQingDianTaskView = component(
  PACKAGE,
  "VQQingDianTaskView",
  activityScreen(programme()),
);
export type UI_VQQingDianTaskView = UI<typeof UI_VQQingDianTaskView>;

/**
 * `height` is passed as undefined so that the sheet gets no fixed number there; the cast is only
 * for the type checker. The spacer at the end keeps the list clear of the deck, less 40.
 * `m_plusTime` ends at 432, 8 above the button, and stays hidden until code shows it.
 */
export const UI_VQActivityTrialTaskView = component(
  PACKAGE,
  "VQActivityTrialTaskView",
  activityStage({
    m_btn_plus: entrance("进阶试炼", "trial", undefined, { right: 24, top: 440 }),
    m_plusTime: chip("", "dark", { right: 24, top: 384, height: 48, visible: false }),
    paper: pageSheet(
      { top: 690, height: undefined as never, gap: 16 },
      { ...programme(), overDeck: spacer(DECK - 40) },
    ),
  }),
);
export type UI_VQActivityTrialTaskView = UI<typeof UI_VQActivityTrialTaskView>;

/**
 * The text, the bar and the rewards start without content of their own, so code has to fill them
 * before the dialog is of use.
 */
export const UI_VQActivityTrialTaskTipsView = component(
  PACKAGE,
  "VQActivityTrialTaskTipsView",
  dialogFrame(
    { title: "进阶试炼" },
    {
      m_text: paragraph("", { fillX: true }),
      m_bar: progressBar("gold", { width: 760, height: 44 }),
      title: sectionTitle("过了门能拿到"),
      m_rewards: rewardList({ side: 128, columns: 5 }),
      m_btn_ok: button("这就去练", { size: "middle" }),
    },
  ),
);
export type UI_VQActivityTrialTaskTipsView = UI<typeof UI_VQActivityTrialTaskTipsView>;

/** The lamps that are left: tasks, exchange and packs. */
export const UI_VQActivityKaiFuQingDianViewOld = component(
  PACKAGE,
  "VQActivityKaiFuQingDianViewOld",
  activityScreen({
    tabs: tabs("m_c1", { m_tab_task: "小事", m_tab_exchange: "兑换", m_tab_gift: "礼包" }),
    middle: stack(
      { fillX: true, grow: 1 },
      {
        tasks: column(
          { inset: 0, gap: 14 },
          {
            m_scoreGroup: column({ gap: 14 }, { m_dayList: dayList(), score: scoreTrack() }),
            m_list: entryList(),
          },
        ).shownOn("m_c1", 0),
        m_exchangeList: entryList({ inset: -6, width: undefined }).shownOn("m_c1", 1),
        gifts: column(
          { inset: 0, gap: 14 },
          {
            words: body("灯快收了，价也跟着收"),
            m_giftList: list(OfferCard, {
              width: 940,
              grow: 1,
              columns: 3,
              gap: 12,
              lineGap: 24,
              padding: [18, 8, 20, 8],
            }),
          },
        ).shownOn("m_c1", 2),
      },
    ),
  }),
);
/**
 * `m_c1` picks one of three pages that share the same space: 0 tasks, 1 exchange, 2 packs. These
 * numbers follow the order of the tabs, so reordering the tabs means renumbering each `shownOn`.
 */
export type UI_VQActivityKaiFuQingDianViewOld = UI<typeof UI_VQActivityKaiFuQingDianViewOld>;
