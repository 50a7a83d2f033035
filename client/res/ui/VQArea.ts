/*
 * Lays out a frame with four tabs and four pages for an area: its boss and finds, its tasks, its
 * gifts and its ranking. The frame has the name, the deck and an empty holder as large as the
 * screen, while the pages bring no deck of their own and keep their sheets above one. Nothing here
 * puts a page into the holder: `m_c1` only marks the tab, and the code that handles the tap has to
 * load the page as well. Pictures, texts and lists start empty and are filled from outside.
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
import { mapPicture } from "./VQBigWorld/marks";
import {
  button,
  buttonRow,
  caption,
  entrance,
  footShadow,
  heading,
  lines,
  listRow,
  note,
  part,
  plaque,
  priceButton,
  progressBar,
  rankList,
  rewardList,
  roundButton,
  screen,
  sectionTitle,
  stamp,
  TabMiddle,
  paragraph,
} from "./VQCommon";
import { TaskItem } from "./VQDigTomb";
import { deck, placeScreen, sheetOverDeck } from "./VQEquip/frames";

const PACKAGE = "VQArea";

/**
 * With `grow: 1` on each, the four tabs share the width of the deck evenly. The page that marks a
 * tab is added by `selects` where it is placed.
 */
const tab = (title: string) => TabMiddle.with({ title, grow: 1 });

/**
 * `m_loadPos` comes before `foot`, so whatever is loaded into it lies beneath the deck and cannot
 * cover the tabs.
 */
export const UI_VQAreaMainTabView = component(
  PACKAGE,
  "VQAreaMainTabView",
  placeScreen("地域", "", {
    m_name: plaque("", { centerX: 0, top: 190 }),
    m_loadPos: holder({ inset: 0 }),
    foot: deck({
      tabs: row(
        { grow: 1, gap: 8 },
        {
          m_btn_area: tab("地域").selects("m_c1", 0),
          m_btn_trial: tab("试炼").selects("m_c1", 1),
          m_btn_gift: tab("礼包").selects("m_c1", 2),
          m_btn_peak: tab("巅峰").selects("m_c1", 3),
        },
      ),
    }),
    m_c1: controller(4),
  }),
);
export type UI_VQAreaMainTabView = UI<typeof UI_VQAreaMainTabView>;

/**
 * Two of them stand side by side in `UI_VQAreaMainView` and take 2 × 450 + 20 = 920. The icon is
 * 92 in a medal of 124, which leaves a rim of 16 all round.
 */
const Treasure = component(
  PACKAGE,
  "Treasure",
  row(
    { width: 450, gap: 16 },
    {
      face: stack(
        { width: 124, height: 124 },
        { ring: part("medal", { inset: 0 }), m_icon: loader("", { width: 92, height: 92 }) },
      ),
      words: lines({ m_title: heading(), m_source: note() }),
    },
  ),
);

/** `m_ctr_state`: 0 the area lies ahead, 1 its boss waits, 2 he is beaten. */
const fightButton = button("前往探宝", { size: "pair" }, { m_ctr_state: controller(3) });

/**
 * The figure ends at 900 from the bottom, 20 above the sheet of 880, and the arrows are higher
 * still; a taller sheet needs all of them moved. `m_ctr_state` belongs to `m_btn_fight` and not to
 * the screen, so it is set on the button.
 */
export const UI_VQAreaMainView = component(
  PACKAGE,
  "VQAreaMainView",
  screen({
    stage: column(
      { centerX: 0, bottom: 900, gap: 0 },
      {
        figure: stack(
          { width: 640, height: 640 },
          {
            light: loader(mapPicture("light"), { inset: -120 }),
            shadow: footShadow(320, 610, 520),
            m_boss: loader("", { inset: 0, stands: true }),
          },
        ),
        m_bossName: caption("", { fontSize: 48 }),
      },
    ),
    m_btn_left: roundButton("back", undefined, { left: 40, bottom: 1000 }),
    m_btn_right: roundButton("next", undefined, { right: 40, bottom: 1000 }),
    side: column(
      { right: 26, top: 340, gap: 64 },
      {
        m_btn_gameplay: entrance("新玩法", "unlock"),
        m_btn_dogplace: entrance("挂机产出", "kennel"),
      },
    ),
    sheet: sheetOverDeck(
      { height: 880 },
      {
        m_desc: paragraph(),
        m_bar: progressBar("gold", { width: 900, height: 40, titleType: "percent" }),
        finds: sectionTitle("此地宝物"),
        treasures: row({ gap: 20 }, { m_antique: Treasure, m_artifact: Treasure }),
        m_rewards: rewardList(),
        actions: buttonRow({
          m_btn_next: button("下个地域", { kind: "secondary", size: "pair" }),
          m_btn_fight: fightButton,
        }),
      },
    ),
  }),
);
export type UI_VQAreaMainView = UI<typeof UI_VQAreaMainView>;

/**
 * `bottom` is measured from the foot of the screen: 940 puts the figure 60 above a sheet of 880.
 * The gift page uses the same loader for its stall and only replaces the picture.
 */
const bossOver = (bottom: number) =>
  loader("", { centerX: 0, bottom, width: 600, height: 600, stands: true });

export const UI_VQAreaTrialView = component(
  PACKAGE,
  "VQAreaTrialView",
  screen({
    m_boss: bossOver(940),
    sheet: sheetOverDeck(
      { height: 880 },
      {
        m_score: heading("试炼积分 {score}/{total}", { keepRoom: true }),
        m_list: list(TaskItem, { fillX: true, grow: 1, gap: 14, align: "center" }),
      },
    ),
  }),
);
export type UI_VQAreaTrialView = UI<typeof UI_VQAreaTrialView>;

/**
 * No controller links `m_btn_buy` and `m_soldOut`, so what fills a row has to show one and hide
 * the other each time.
 */
const GiftRow = component(
  PACKAGE,
  "GiftRow",
  listRow(
    { height: 240 },
    {
      words: column(
        { grow: 1, align: "start", gap: 4 },
        { m_title: heading(), m_rewards: rewardList({ side: 100 }), m_limit: note() },
      ),
      m_btn_buy: priceButton("购买", { size: "middle" }),
      m_soldOut: stamp("已售完"),
    },
  ),
);

export const UI_VQAreaGiftView = component(
  PACKAGE,
  "VQAreaGiftView",
  screen({
    stall: bossOver(940).with({ url: "dynamic/prop/stall.png" }),
    sheet: sheetOverDeck(
      { height: 880 },
      { m_list: list(GiftRow, { fillX: true, grow: 1, gap: 14, align: "center" }) },
    ),
  }),
);
export type UI_VQAreaGiftView = UI<typeof UI_VQAreaGiftView>;

/**
 * No figure stands on this page, so its sheet can be 1700 high where the others have 880.
 */
export const UI_VQAreaPeakView = component(
  PACKAGE,
  "VQAreaPeakView",
  screen({ sheet: sheetOverDeck({ height: 1700 }, { m_ranks: rankList({ scoreTitle: "走到" }) }) }),
);
export type UI_VQAreaPeakView = UI<typeof UI_VQAreaPeakView>;
