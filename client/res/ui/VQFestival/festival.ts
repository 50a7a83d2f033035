/** The festivals' small tasks, and the cards of the days on which one comes. */
import {
  component,
  controller,
  grid,
  group,
  spacer,
  stack,
  transition,
  type UI,
  UIButton,
} from "../../../../engine";
import { activityStage, activityScreen, DECK, entryList } from "../VQActivity";
import {
  chip,
  heading,
  note,
  pageSheet,
  part,
  reddot,
  rewardList,
  sectionTitle,
  stamp,
  tabs,
} from "../VQCommon";
import { currencyList } from "../VQMain/currency";
import { PACKAGE } from "./dayTasks";

/**
 * The frame of the activity comes from activityScreen. This view adds one member to it, the list
 * of entries, which is reached under the name m_list.
 */
export const UI_VQActivityXinChunTaskView = component(
  PACKAGE,
  "VQActivityXinChunTaskView",
  activityScreen({ m_list: entryList() }),
);
export type UI_VQActivityXinChunTaskView = UI<typeof UI_VQActivityXinChunTaskView>;

/** The card of a day. */
const dayCard = (name: string, width: number, height: number, side: number) =>
  component(
    PACKAGE,
    name,
    group(
      { width, height, pivot: 0.5, opaque: true },
      {
        m_bg: part("row", { inset: 0 }).on("m_state", {
          fresh: { state: "selected" },
          done: { state: "done" },
        }),
        m_day: chip("", "azure", { left: 16, top: 16, height: 46 }),
        m_title: heading("", { centerX: 0, top: 74, maxWidth: width - 40, fontSize: 38 }),
        m_list: rewardList({ side, centerX: 0, top: 128 }),
        m_stamp: stamp("已领取", { centerX: 0, bottom: 40, touchable: false }).shownOn(
          "m_state",
          "done",
        ),
        m_hint: note("点一下就领", { centerX: 0, bottom: 18, fontSize: 30 }).shownOn(
          "m_state",
          "fresh",
        ),
        m_red: reddot(),
        m_state: controller("open", "fresh", "done"),
        /** The seventh is larger. */
        m_shape: controller(2),
        m_t0: transition([
          {
            duration: 0.24,
            from: { scale: 0.6, alpha: 0 },
            to: { scale: 1, alpha: 1 },
            ease: "backOut",
          },
        ]),
      },
    ),
    UIButton,
  );
/**
 * Six of these fill a grid of three columns. The width is tied to that grid: 3 * 298 + 2 * 15 =
 * 924, so a wider card or gap needs a wider grid as well.
 */
const DayCard = dayCard("DayCard", 298, 320, 120);
/**
 * As wide as a full line of the grid, 924, so that its edges meet those of the cards above it.
 */
const LastDayCard = dayCard("LastDayCard", 924, 320, 128);
/**
 * LastDayCard is built by the same function and has the same members, so this one type does for
 * both sizes. While m_state is "open" neither the stamp nor the hint shows, and the ground keeps
 * its plain look.
 */
export type DayCard = UI<typeof DayCard>;

/**
 * The tabs and what they show are joined by the name m_c1: 0 shows the cards, 1 the sum. The
 * seventh card is too wide for a column and stands outside the grid, so it needs a shownOn of its
 * own, or it would stay over the sum. Its top follows from the two lines above it: 320 + 15 + 320
 * + 15 = 670. The spacer at the end keeps the growing middle clear of the deck.
 */
export const UI_VQActivityXinChun2026LoginView = component(
  PACKAGE,
  "VQActivityXinChun2026LoginView",
  activityStage({
    m_top: currencyList(),
    paper: pageSheet(
      { top: 690, height: undefined as never, gap: 12 },
      {
        m_tabList: tabs("m_c1", { m_tab0: "七天的礼", m_tab1: "合起来有" }),
        middle: stack(
          { fillX: true, grow: 1 },
          {
            cards: grid(
              { centerX: 0, top: 0, width: 924, columns: 3, gap: 15, lineGap: 15 },
              {
                m_item0: DayCard,
                m_item1: DayCard,
                m_item2: DayCard,
                m_item3: DayCard,
                m_item4: DayCard,
                m_item5: DayCard,
              },
            ).shownOn("m_c1", 0),
            m_item6: LastDayCard.with({ centerX: 0, top: 670 }).shownOn("m_c1", 0),
            sum: stack(
              { inset: 0 },
              {
                title: sectionTitle("来满七天", { centerX: 0, top: 20 }),
                m_all: rewardList({ side: 160, columns: 4, centerX: 0, top: 110 }),
              },
            ).shownOn("m_c1", 1),
          },
        ),
        overDeck: spacer(DECK - 40),
      },
    ),
  }),
);
export type UI_VQActivityXinChun2026LoginView = UI<typeof UI_VQActivityXinChun2026LoginView>;
