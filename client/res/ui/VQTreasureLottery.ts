/** Calling pets: the terrace, its page, and what has come. */
import {
  clip,
  column,
  component,
  controller,
  group,
  holder,
  list,
  loader,
  row,
  stack,
  transition,
  type UI,
} from "../../../engine";
import {
  banner,
  bodyOnDark,
  button,
  dim,
  entrance,
  heading,
  icon,
  itemCell,
  labelled,
  note,
  part,
  plaque,
  priceButton,
  progressBar,
  reddot,
  roundButton,
  screen,
  strip,
  tick,
  widget,
  windowFrame,
} from "./VQCommon";
import { claimRow } from "./VQCommon/rewardRows";
import { turning, unveiling } from "./VQCommon/showcase";
import { deck, deckTabs, goodsGrid, placeScreen, sheetOverDeck } from "./VQEquip/frames";
import { PRIZE, PrizeCard, SUMMONING_URL } from "./VQGacha";

const PACKAGE = "VQTreasureLottery";
/**
 * One entry for each paw print. The scene builds paw0 to paw5 from it and m_walk aims at the same
 * names, so both must go on reading this one list.
 */
const PAW_STEPS = [0, 1, 2, 3, 4, 5];

/**
 * m_loadPos is an empty layer that fills the screen; it comes after the gift sheet and before the
 * deck, so the tabs stay on top of what is put there. m_t0 moves the deck down by 220 and holds no
 * step that brings it back. m_btn_skip starts hidden.
 */
export const UI_VQTreasureLotteryMainView = component(
  PACKAGE,
  "VQTreasureLotteryMainView",
  placeScreen("招灵", SUMMONING_URL, {
    /** The gifts are read from paper; the other pages bring their own ground. */
    m_giftSheet: sheetOverDeck({ top: 340, height: undefined }, {}).shownOn("m_tab", 1),
    m_loadPos: group({ inset: 0 }, {}),
    m_deck: deck({
      tabs: deckTabs("m_tab", { m_tab0: "招灵", m_tab1: "礼包", m_tab2: "兑换" }),
    }),
    m_btn_skip: button("跳过", { kind: "blue", size: "row", right: 30, top: 190, visible: false }),
    /** Clears the stage for what comes. */
    m_t0: transition([{ target: "m_deck", duration: 0.3, to: { offsetY: 220 }, ease: "cubicOut" }]),
  }),
);
export type UI_VQTreasureLotteryMainView = UI<typeof UI_VQTreasureLotteryMainView>;

/**
 * The two controllers have the same pages but are set apart from each other, so turning one to
 * "free" leaves the other as it was. Without a kind the button is blue.
 */
const openButton = (title: string, kind: "blue" | "primary" = "blue") =>
  priceButton(
    title,
    { kind, width: 316, height: 150 },
    {
      m_red: reddot(),
      /** The price, or a free draw. */
      m_c1: controller("paid", "free"),
      m_c2: controller("paid", "free"),
    },
  );

/**
 * A function and not a constant, so that the calling page and the reward page each get buttons of
 * their own. The names are the same on both, and only the ten-fold call stands out as primary.
 */
const openButtons = () => ({
  m_btn_open0: openButton("招1次"),
  m_btn_open1: openButton("招5次"),
  m_btn_open2: openButton("招10次", "primary"),
});

/**
 * Built anew on each call, since m_tip0 and m_tip1 stand one above the other with different
 * counts. The quality is a picture of 60 after the words, which leaves 6 above and below it in the
 * row of 72.
 */
const guarantee = () =>
  widget(
    "Guarantee",
    row(
      { height: 72, padding: [0, 28], gap: 8, opaque: true },
      {
        m_bg: part("strip", { inset: 0 }),
        m_title: bodyOnDark("再招{count}次必得"),
        m_quality: loader("", { width: 60, height: 60 }),
      },
    ),
  );

/**
 * The parts fill the height of 214 from top to bottom: the cell ends at 140, the bar runs from 146
 * to 170, and the title from 172 to 214. A change to one height means moving the parts below it.
 * The cell is not touchable, so a tap on it counts for the whole button.
 */
const ScoreButton = widget(
  "ScoreButton",
  stack(
    { width: 150, height: 214, opaque: true },
    {
      m_item: itemCell(140).with({ centerX: 0, top: 0, touchable: false }),
      m_bar: progressBar("gold", { width: 150, height: 24, centerX: 0, top: 146 }),
      m_title: labelled("darkChip", "{count}/{total}", { centerX: 0, top: 172, height: 42 }),
      m_red: reddot().with({ right: -4, top: -8 }),
      m_full: controller(2),
    },
  ),
);

/**
 * The scene has a fixed size of 1080 by 2160 around the middle, so its coordinates hold on screens
 * of other shapes, while the furniture clings to the screen's edges. The prints climb from 860,
 * 1640 for paw0 to 580, 1320 for paw5, close to m_pos at 540, 1290; odd steps are shifted by a
 * further 20 and 30, like left and right feet. m_walk starts a print every 0.16 seconds and ends
 * at 0.92. m_paws is hidden at first and must be shown for the walk to be seen.
 */
export const UI_VQPetLotteryView = component(
  PACKAGE,
  "VQPetLotteryView",
  group(
    { inset: 0 },
    {
      scene: group(
        { centerX: 0, centerY: 0, width: 1080, height: 2160 },
        {
          m_paws: group(
            { inset: 0, visible: false },
            Object.fromEntries(
              PAW_STEPS.map((step) => [
                `paw${step}`,
                icon("dynamic/sign/pets.png", 76, {
                  x: 860 - step * 52 - (step % 2) * 20,
                  y: 1640 - step * 58 - (step % 2) * 30,
                  rotation: -40,
                  alpha: 0,
                }),
              ]),
            ),
          ),
          m_pos: holder({ x: 540, y: 1290 }),
          m_light: clip("ui://VQEffectGacha/Effect", {
            x: -60,
            y: 420,
            width: 1200,
            height: 1200,
          }).with({
            visible: false,
            touchable: false,
          }),
        },
      ),
      furniture: group(
        { inset: 0 },
        {
          m_btn_rate: entrance("概率", "question", undefined, { right: 26, top: 210 }),
          m_btn_treasure: entrance("寻宝", "compass", undefined, { left: 26, top: 210 }),
          m_score: ScoreButton.with({ left: 26, top: 410 }),
          foot: column(
            { left: 0, right: 0, bottom: 206, gap: 20 },
            {
              guarantees: column({ gap: 10 }, { m_tip0: guarantee(), m_tip1: guarantee() }),
              m_btn_skip: tick("跳过动画", { dark: true }),
              buttons: row({ gap: 18 }, openButtons()),
            },
          ),
        },
      ).shownOn("m_c1", 0),
      /** At rest, and while something is being called. */
      m_c1: controller(2),
      m_c3: controller(2),
      m_t0: transition([
        { target: "furniture", duration: 0.3, to: { alpha: 0, offsetY: 60 }, ease: "cubicOut" },
      ]),
      m_walk: transition(
        PAW_STEPS.map((step) => ({
          target: `paw${step}`,
          at: step * 0.16,
          duration: 0.12,
          to: { alpha: 0.9 },
        })),
      ),
    },
  ),
);
export type UI_VQPetLotteryView = UI<typeof UI_VQPetLotteryView>;

/**
 * Shared by the grid and the list, so that cards lie alike in both. With x at 40 and a width of
 * 1000 the block is centred in 1080, and ten cards make two lines of five. The const assertion
 * keeps "flow" and "center" as literals; as plain strings they would not fit options that take
 * only certain words.
 */
const spread = {
  layout: "flow",
  columns: 5,
  justify: "center",
  x: 40,
  y: 560,
  width: 1000,
  lineGap: 44,
  padding: [30, 0],
} as const;

/**
 * m_layout shows one of three: a single prize with its figure and name, a grid that does not
 * scroll, or a virtual list of fixed height for more cards than the grid can hold. The list's
 * height counts four cards, and the line gaps and padding come out of that. m_single is hidden
 * even on its own page until it is switched on. The strings given to turning and unveiling are
 * names of parts here, so renaming rays, band or m_light means changing them too.
 */
export const UI_VQPetLotteryRewardView = component(
  PACKAGE,
  "VQPetLotteryRewardView",
  screen({
    m_mask: dim(0.92),
    middle: group(
      { width: 1080, height: 2160, centerX: 0, centerY: 0 },
      {
        rays: part("rays", { centerX: 0, centerY: -200, width: 1500, height: 1500, pivot: 0.5 }),
        m_light: part("light", { x: 390, y: 330, width: 300, height: 300, pivot: 0.5 }),
        single: group(
          { inset: 0 },
          {
            m_glow: part("light", { centerX: 0, centerY: -120, width: 1000, height: 1000 }),
            m_single: PrizeCard.with({ centerX: 0, y: 1300, visible: false }),
            m_figure: holder({ x: 300, y: 640, width: 480, height: 520, pivot: 0.5 }),
            m_name: plaque("", { centerX: 0, y: 1190 }),
          },
        ).shownOn("m_layout", "single"),
        m_grid: list(PrizeCard, { ...spread, scroll: false }).shownOn("m_layout", "grid"),
        m_list: list(PrizeCard, { ...spread, height: 4 * PRIZE.height, virtual: true }).shownOn(
          "m_layout",
          "list",
        ),
        m_layout: controller("single", "grid", "list"),
      },
    ),
    band: banner("有客到", "reward", { left: 0, right: 0, centerY: -640 }).with({
      pivot: 0.5,
      touchable: false,
    }),
    foot: column(
      { left: 0, right: 0, bottom: 70, gap: 24 },
      {
        m_points: strip("", { markup: true }),
        m_btn_skip: tick("跳过动画", { dark: true }),
        buttons: row({ gap: 18 }, openButtons()),
        m_btn_back: roundButton("back"),
      },
    ),
    turn: turning("rays"),
    m_unveil: unveiling("band", "m_light"),
  }),
);
export type UI_VQPetLotteryRewardView = UI<typeof UI_VQPetLotteryRewardView>;

/**
 * Has neither a title nor a deck of its own, only a sheet that starts at 340 like the gift sheet
 * of the main view. The purse holds two separate amounts: m_icon goes with m_count, m_pointsIcon
 * with m_points.
 */
export const UI_VQPetLotteryExchangeView = component(
  PACKAGE,
  "VQPetLotteryExchangeView",
  group(
    { inset: 0 },
    {
      sheet: sheetOverDeck(
        { top: 340, height: undefined },
        {
          purse: row(
            { gap: 50 },
            {
              marks: row({ gap: 10 }, { m_icon: icon("", 60), m_count: heading("") }),
              points: row({ gap: 10 }, { m_pointsIcon: icon("", 60), m_points: heading("") }),
            },
          ),
          m_list: goodsGrid(),
        },
      ),
    },
  ),
);
export type UI_VQPetLotteryExchangeView = UI<typeof UI_VQPetLotteryExchangeView>;

/**
 * The row's look follows m_state: "next" makes it "new" and "claimed" makes it "done". "later" is
 * the first page and has no entry, so it asks for no special look. The keys under follows must
 * match the pages of the controller, word for word.
 */
const ScoreRow = component(
  PACKAGE,
  "ScoreRow",
  claimRow(
    { follows: { m_state: { next: "new", claimed: "done" } } },
    {
      m_title: heading(""),
      m_bar: progressBar("gold", { width: 340, height: 40, margin: [8, 0, 0, 0] }),
    },
    { m_state: controller("later", "next", "claimed") },
  ),
);

/**
 * The list grows to take what the count and the hint leave of the window, which is at least 900
 * high. The hint promises one mark for each call and a fresh start after the last gift, so a
 * change to that rule must be made in this text as well.
 */
export const UI_VQPetLotteryScoreView = component(
  PACKAGE,
  "VQPetLotteryScoreView",
  windowFrame(
    { title: "招灵积分", minHeight: 900, gap: 20 },
    {
      m_count: heading(""),
      m_list: list(ScoreRow, { width: 936, padding: 6, gap: 14, grow: 1 }),
      hint: note("每招一次记一分，领完最后一份从头再来"),
    },
  ),
);
export type UI_VQPetLotteryScoreView = UI<typeof UI_VQPetLotteryScoreView>;
