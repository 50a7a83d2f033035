/*
 * Lays out the gathering of materials: a window that presents a place and its possible finds, a
 * list of piles, and the scene in which a pile is dug. The scene sets a strip of land behind fixed
 * figures. Its run slides the strip by two screens and then puts it back, so the same few pictures
 * serve for any number of piles. Strip and figures share one size and one pile position, which is
 * what lets a pile arriving with the land end exactly where the fixed one stands.
 */
import {
  column,
  component,
  group,
  holder,
  list,
  loader,
  shape,
  stack,
  transition,
  type UI,
} from "../../../engine";
import {
  button,
  buttonRow,
  caption,
  chip,
  cost,
  entrance,
  heading,
  inset,
  lines,
  listRow,
  mainAction,
  note,
  pageTitle,
  paragraph,
  part,
  plaque,
  progressBar,
  rewardList,
  screen,
  sectionTitle,
  sign,
  tabs,
  tick,
  valueLine,
  windowFrame,
} from "./VQCommon";
import { deck } from "./VQEquip/frames";
import { currencyList } from "./VQMain/currency";

const PACKAGE = "VQMaterial";
/**
 * Spread into the holders of figures and effects: with no size of its own, a holder's position is
 * the very point at which its content is put, and it takes no touch from what lies below.
 */
const POINT = { width: 0, height: 0, touchable: false };
/** The foot of the pile, on a screen of the design's size: between two steps of the land. */
const PILE = { x: 630, y: 1160 };
/** From one pile to the next. */
const WAY = 1080;
/**
 * The other times of the run hang on this one: "awake" is called at 1.4 - 0.3 = 1.1 seconds,
 * before the land stops, and the land jumps back at 1.55, after it has stopped. A value below 0.3
 * would put the label before the start.
 */
const RUN_SECONDS = 1.4;

/**
 * `view` takes the height that the other rows leave in the window, so a longer text in `m_present`
 * makes the picture smaller. `m_ore` stands 60 above the picture's lower edge and moves with it.
 */
export const UI_VQMaterialMainView = component(
  PACKAGE,
  "VQMaterialMainView",
  windowFrame(
    { title: "材料采集", height: 1640 },
    {
      tabs: tabs("m_c1", { m_tab0: "", m_tab1: "", m_tab2: "" }),
      view: stack(
        { fillX: true, grow: 1 },
        {
          m_picture: loader("", { inset: 0, fill: "cover" }),
          m_ore: holder({ ...POINT, centerX: 0, bottom: 60 }),
        },
      ),
      m_present: paragraph(),
      dug: inset({}, { m_dug: valueLine("已挖完", "") }),
      title: sectionTitle("可能挖到"),
      m_rewards: rewardList({ side: 144 }),
      foot: buttonRow({
        m_btn_list: button("料堆", { kind: "plain", size: "row" }),
        m_btn_rank: button("排行", { kind: "secondary", size: "row" }),
        m_btn_go: button("去采集"),
      }),
    },
    { m_top: currencyList() },
  ),
);
export type UI_VQMaterialMainView = UI<typeof UI_VQMaterialMainView>;

/**
 * `{volume}` and `{digs}` are the names under which the numbers must be supplied. `m_now` hangs on
 * no controller, so the code that fills a row decides whether the chip shows.
 */
const PileRow = component(
  PACKAGE,
  "PileRow",
  listRow(
    { height: 150 },
    {
      icon: sign("pickaxe", 96),
      words: lines({ m_title: heading(), m_size: note("储量 {volume}，{digs} 下挖完") }),
      m_now: chip("正在挖", "gold"),
      m_rewards: rewardList(),
    },
  ),
);

/**
 * The list grows into what the window leaves, which keeps the hint in view below it however many
 * piles there are. The hint tells the player a rule that the digging has to keep: after the last
 * pile it starts again from the first.
 */
export const UI_VQMaterialListView = component(
  PACKAGE,
  "VQMaterialListView",
  windowFrame(
    { title: "料堆", height: 1120 },
    {
      m_list: list(PileRow, { fillX: true, grow: 1, padding: 6, gap: 14 }),
      hint: note("每挖完一堆另得一份材料，挖到头再从第一堆挖起"),
    },
  ),
);
export type UI_VQMaterialListView = UI<typeof UI_VQMaterialListView>;

const land = (x: number) => loader("", { x, y: 0, width: WAY, height: 2160 });
/**
 * The flip goes about the middle, so the picture stays between `x` and `x + WAY`; about its left
 * edge it would fall onto the screen before. In `Background` the screens from -1080 to 3240
 * alternate between mirrored and plain. After the run of 2160, `m_bg2` stands where `m_bg0` stood,
 * with mirrored neighbours again, so the jump back goes unseen as long as both hold the same
 * picture.
 */
const mirrored = (x: number) => land(x).with({ pivot: 0.5, scaleX: -1 });

/**
 * Screens of land, every other one mirrored so that they join. `m_t0` runs two screens on; a broad
 * screen also sees the edge of the one before and the one behind.
 */
const Background = component(
  PACKAGE,
  "Background",
  group(
    { centerX: 0, centerY: 0, width: WAY, height: 2160, touchable: false },
    {
      road: group(
        { x: 0, y: 0 },
        {
          m_before: mirrored(-WAY),
          m_bg0: land(0),
          m_bg1: mirrored(WAY),
          m_bg2: land(2 * WAY),
          m_behind: mirrored(3 * WAY),
          m_spine_k: holder({ ...POINT, x: PILE.x + 2 * WAY, y: PILE.y, visible: false }),
        },
      ),
      m_t0: transition([
        { target: "road", duration: RUN_SECONDS, to: { offsetX: -2 * WAY }, ease: "quadInOut" },
        { at: RUN_SECONDS - 0.3, label: "awake" },
        { target: "road", at: RUN_SECONDS + 0.15, to: { offsetX: 0 } },
      ]),
    },
  ),
);

/**
 * `Background` and `scene` are centred alike and equally large, so their coordinates agree. The
 * pile in `Background` waits at 630 + 2160 = 2790 and comes to 630 with the run, just where the
 * scene's own `m_spine_k` stands; one can then take over from the other without a jump. Shadow and
 * progress bar start 190 left of the pile and are 380 wide, which centres them on it.
 */
export const UI_VQMaterialCollectView = component(
  PACKAGE,
  "VQMaterialCollectView",
  screen({
    night: shape("#081826", { inset: 0 }),
    m_comp_bg_effect: Background,
    scene: group(
      { centerX: 0, centerY: 0, width: WAY, height: 2160, touchable: false },
      {
        m_img_shadow: loader("dynamic/figure/shadow.png", {
          x: PILE.x - 190,
          y: PILE.y - 44,
          width: 380,
          height: 100,
        }),
        m_spine_k: holder({ ...POINT, ...PILE }),
        m_spine: holder({ ...POINT, y: PILE.y + 30, x: 0 }),
        m_pro_k: progressBar("gold", {
          titleType: "percent",
          x: PILE.x - 190,
          y: PILE.y + 70,
          width: 380,
          height: 40,
        }),
        m_floatEff_reward: holder({ ...POINT, x: PILE.x - 60, y: PILE.y - 380 }),
      },
    ),
    m_pageTitle: pageTitle("采集", { left: 36, top: 78 }),
    m_top: currencyList(),
    m_name: plaque("", { centerX: 0, top: 240 }),
    m_btn_rank: entrance("排行", "ranking", undefined, { right: 26, top: 390 }),
    action: column(
      { centerX: 0, bottom: 200, gap: 20 },
      {
        m_btn_opera: mainAction("开挖", "pickaxe", { keepRoom: true }),
        m_g_cost: stack(
          { padding: [4, 28], keepRoom: true },
          { bg: part("strip", { inset: 0 }), m_cost: cost({ dark: true }) },
        ),
      },
    ),
    deck: deck({
      m_dug: caption("已挖完 {count} 堆", { grow: 1 }),
      m_quick: tick("一口气挖完", { dark: true }),
    }),
  }),
);
export type UI_VQMaterialCollectView = UI<typeof UI_VQMaterialCollectView>;
