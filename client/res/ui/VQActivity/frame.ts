/** What the pages of activities share: the head picture with its words, the paper, and their rows. */
import {
  component,
  controller,
  list,
  type ListOptions,
  loader,
  type Members,
  row,
  shape,
  spacer,
  type UI,
} from "../../../../engine";
import { colours } from "../../../../art/parts";
import {
  chip,
  cost,
  entrance,
  heading,
  icon,
  lines,
  listRow,
  note,
  pageSheet,
  pageTitle,
  part,
  progressBar,
  purchaseButton,
  rewardList,
  roundButton,
  screen,
} from "../VQCommon";

export const PACKAGE = "VQActivity";
/** The head picture's height, where the paper begins, and the strip at the foot for the hall's tabs. */
const HEAD = 820;
const PAPER = 690;
export const DECK = 176;

/** A page without paper: `members` stand on the activity's own picture, for draws and hubs. */
export const activityStage = <D extends Members>(members: D) =>
  screen({
    ground: shape(colours.night, { inset: 0 }),
    m_bg: loader("", { left: 0, right: 0, top: 0, height: HEAD, fill: "cover", bleed: "top" }),
    m_name: pageTitle("", { left: 36, top: 156 }),
    m_timeBar: chip("", "dark", { left: 36, top: 240, height: 52 }),
    m_btn_info: roundButton("info", 84, { right: 30, top: 156 }),
    m_btn_gift: entrance("见面礼", "giftPack", undefined, { right: 20, top: 270, visible: false }),
    ...members,
    m_deck: row(
      { left: 0, right: 0, bottom: 0, height: DECK, padding: [16, 30, 0, 30] },
      {
        deckGround: part("bottomBar", { inset: 0, bleed: "bottom" }),
        m_btn_back: roundButton("back"),
      },
    ),
  });

/** The usual page: `members` lie one below the other on paper, under the activity's picture. */
export const activityScreen = <D extends Members>(members: D) =>
  activityStage({
    paper: pageSheet(
      { top: PAPER, height: undefined as never, gap: 16 },
      {
        ...members,
        overDeck: spacer(DECK - 40),
      },
    ),
  });
export type ActivityStage = UI<typeof UI_ActivityStage>;
const UI_ActivityStage = component(PACKAGE, "ActivityStage", activityStage({}));

/** One entry: a task with its progress, or goods with their price. `m_state` is open, fresh or done. */
export const ActivityRow = component(
  PACKAGE,
  "ActivityRow",
  listRow(
    { gap: 18, follows: { m_state: { fresh: "new", done: "done" } } },
    {
      words: lines(
        {
          m_title: heading("", { maxHeight: 52 }),
          m_note: note(),
          progress: row(
            { gap: 6 },
            {
              m_bar: progressBar("gold", { width: 300, height: 36 }),
              /** What a task is worth to the track or the pass beside it. */
              m_scoreIcon: icon("", 44),
              m_score: note(),
            },
          ),
          m_cost: cost({ justify: "start" }),
        },
        { gap: 6 },
      ),
      m_rewards: rewardList({ side: 100, maxWidth: 342 }),
      m_btn: purchaseButton({ size: "row" }),
      m_state: controller("open", "fresh", "done"),
    },
  ),
);
export type ActivityRow = UI<typeof ActivityRow>;

/** The entries of an activity, which `ActivityPage.showEntries` fills. */
export const entryList = (options?: ListOptions) =>
  list(ActivityRow, { width: 936, grow: 1, padding: 6, gap: 14, virtual: true, ...options });
