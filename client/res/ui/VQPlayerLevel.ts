/*
 * Lays out the title page, where the player sees what the next title brings and the tasks for it,
 * and the reveal shown after a promotion. Both are put together from the same small cells for
 * privileges and functions, whose controllers hold the locked state and whose m_t0 plays the
 * unlocking. On the page a single controller, m_isMax, swaps the promotion parts for a closing
 * message. titleStage, HERO_SCALE and TitleTaskRow are exported because the star page and the
 * older level window build on them.
 */
import {
  column,
  component,
  controller,
  holder,
  list,
  loader,
  panel,
  row,
  stack,
  transition,
  type UI,
} from "../../../engine";
import {
  banner,
  bodyOnDark,
  button,
  caption,
  claimButton,
  countdown,
  dim,
  emptyList,
  entrance,
  ground,
  heading,
  icon,
  inset,
  itemCell,
  listRow,
  nameBelow,
  nameText,
  note,
  numberText,
  onDark,
  onPaper,
  pageSheet,
  pageTitle,
  paragraphOnDark,
  part,
  plaque,
  qualities,
  reddot,
  rewardList,
  roundButton,
  screen,
  sign,
  stars,
} from "./VQCommon";
import { celebrates, turning, unveiling } from "./VQCommon/showcase";
import { currencyList } from "./VQMain/currency";

const PACKAGE = "VQPlayerLevel";
/**
 * Also sets the bottom of the power strip, which floats 20 above the sheet at 1100. Change the
 * height here and the strip follows.
 */
const SHEET_HEIGHT = 1080;
/**
 * The star page passes this to titleStage as zoom, while the title page here keeps the default of
 * 1.
 */
export const HERO_SCALE = 1.5;

/**
 * Object.keys yields strings, hence the Number. Controller pages are numbered by these values, so
 * the keys of qualities have to run from 1 without gaps.
 */
const GRADES = Object.keys(qualities).map(Number);

/** The terrace of a title, and the place on its dais. */
export const titleStage = (zoom = 1) => ({
  m_bg: loader("", { inset: 0, fill: "cover" }),
  m_spine: holder({ centerX: 0, centerY: -170, width: 0, height: 0, zoom, touchable: false }),
  m_name: plaque("", { centerX: 0, top: 190 }),
});

/** `m_c1` is a `GoalState`. */
export const TitleTaskRow = component(
  PACKAGE,
  "TitleTaskRow",
  listRow(
    { height: 116, gap: 16, follows: { m_c1: { 1: "new", 2: "done" } } },
    {
      m_icon: icon("", 72),
      m_txt_desc: heading("", { grow: 1, fontSize: 36 }),
      m_count: note("", { color: onPaper.gain }).on("m_c1", { 0: { color: onPaper.warning } }),
      m_btn: claimButton().with({ zoom: 0.86 }),
      m_c1: controller(3),
    },
  ),
);
export type TitleTaskRow = UI<typeof TitleTaskRow>;

/**
 * Each quality is a page of m_qualityC that gives the frame the same quality. With five grades the
 * controller has six pages, 0 to 5, and page 0 leaves the frame as it was built. The extra page is
 * why the length is raised by one; without it the highest grade would have no page.
 */
const PrivilegeCell = component(
  PACKAGE,
  "PrivilegeCell",
  column(
    { width: 150, gap: 2 },
    {
      face: stack(
        { width: 112, height: 112 },
        {
          frame: part("cell", { inset: 0 }).on(
            "m_qualityC",
            Object.fromEntries(GRADES.map((quality) => [quality, { quality }])),
          ),
          sign: sign("vip", 84),
          m_lv: numberText("", { right: 4, bottom: 0 }),
        },
      ),
      m_name: nameBelow("", { maxWidth: 164 }),
      m_qualityC: controller(GRADES.length + 1),
    },
  ),
);
export type PrivilegeCell = UI<typeof PrivilegeCell>;

/**
 * Shrinks the target from 1.5 to its normal size. It moves only the scale, so the lock and the
 * gray look change when m_c1 is set, not by playing this; the go label at 0 marks the moment at
 * which code can switch the page. The target needs a centred pivot, as both faces have, or it
 * would shrink towards a corner.
 */
const unlocking = (target: string) =>
  transition([
    { at: 0, label: "go" },
    { target, duration: 0.25, from: { scale: 1.5 }, ease: "backOut" },
  ]);

/** Locked on page 0 of `m_c1`. */
const FunctionCell = component(
  PACKAGE,
  "FunctionCell",
  column(
    { width: 176, gap: 2 },
    {
      face: stack(
        { width: 112, height: 112, pivot: 0.5 },
        {
          ring: part("medal", { inset: 0 }),
          m_icon_fun: icon("", 84).on("m_c1", { 0: { grayed: true } }),
          lock: sign("lock", 52, { right: -8, bottom: -4 }).shownOn("m_c1", 0),
        },
      ),
      m_txt_name: nameBelow("", { maxWidth: 184 }),
      m_c1: controller(2),
      m_t0: unlocking("face"),
    },
  ),
);
export type FunctionCell = UI<typeof FunctionCell>;

/**
 * The lock lies beside m_item in the face, not inside PrivilegeCell, because the cell is also used
 * on the title page, where it has no locked state. Playing m_t0 scales cell and lock together.
 * After the 150 of the cell and the gap of 28, the words get 622 of the 800.
 */
const PrivilegeRow = component(
  PACKAGE,
  "PrivilegeRow",
  row(
    { width: 800, gap: 28 },
    {
      face: stack(
        { pivot: 0.5 },
        {
          m_item: PrivilegeCell,
          lock: sign("lock", 52, { right: 8, top: -8 }).shownOn("m_c1", 0),
        },
      ),
      words: column({ grow: 1 }, { m_txt_desc: paragraphOnDark() }).on("m_c1", {
        0: { alpha: 0.6 },
      }),
      m_c1: controller(2),
      m_t0: unlocking("face"),
    },
  ),
);
export type PrivilegeRow = UI<typeof PrivilegeRow>;

/**
 * Page 0 of m_isMax shows the next title, what it brings, the tasks and the promotion button; page
 * 1 shows only the message in their place. The message and the task list both grow, so either one
 * fills the free height and the foot stays at the bottom. The three lists in the strip do not
 * scroll themselves, since the surrounding panel scrolls them sideways as one. m_gain starts
 * hidden and has to be made visible when there is a gain to show. Texts in braces, such as {name},
 * are placeholders to be filled.
 */
export const UI_VQPlayerLevelViewNew = component(
  PACKAGE,
  "VQPlayerLevelViewNew",
  screen({
    ...titleStage(),
    page: pageTitle("头衔", { left: 40, top: 76 }),
    m_top: currencyList(),
    m_stars: stars(3, { dark: true, side: 64, centerX: 0, top: 304 }),
    left: column(
      { left: 26, top: 230, gap: 64 },
      { m_btn_titles: entrance("一览", "title"), m_btn_stars: entrance("星级", "starUp") },
    ),
    right: column(
      { right: 26, top: 230, gap: 64 },
      { m_btn_tasks: entrance("历练", "boots"), m_btn_gift: entrance("礼包", "gift") },
    ),
    power: ground(
      "strip",
      { layout: "row", centerX: 0, bottom: SHEET_HEIGHT + 20, height: 68, padding: [0, 36] },
      {
        sign: sign("power", 52),
        m_power: caption("", { fontSize: 38, color: onDark.value }),
        m_gain: caption("", { fontSize: 36, color: onDark.gain, visible: false }),
      },
    ),
    sheet: pageSheet(
      { height: SHEET_HEIGHT, gap: 12 },
      {
        next: row(
          { fillX: true, justify: "between", padding: [0, 8] },
          {
            m_next: heading("晋升为 {name}"),
            m_limit: note("等级上限 {now} › {then}", { color: onPaper.gain }),
          },
        ).shownOn("m_isMax", 0),
        brings: inset(
          { padding: [12, 20] },
          {
            strip: panel(
              row(
                { align: "start", gap: 4 },
                {
                  m_list_privilege: list(PrivilegeCell, {
                    layout: "row",
                    scroll: false,
                    padding: [8, 0],
                  }),
                  m_list_fun: list(FunctionCell, { layout: "row", scroll: false, padding: [8, 0] }),
                  m_rewards: rewardList({ gap: 32, padding: [8, 20] }),
                },
              ),
              { direction: "horizontal", fillX: true, height: 172 },
            ),
          },
        ).shownOn("m_isMax", 0),
        top: stack(
          { grow: 1 },
          { words: emptyList("已是最高头衔", "十三盏灯，都认得你了") },
        ).shownOn("m_isMax", 1),
        m_list_task: list(TitleTaskRow, { width: 936, grow: 1, padding: 6, gap: 8 }).shownOn(
          "m_isMax",
          0,
        ),
        foot: stack(
          { fillX: true, height: 136 },
          {
            m_btn_close: roundButton("back", 100, { left: 0, centerY: 0 }),
            m_btn_up: button("晋升", { size: "pair" }, { m_red: reddot() }).shownOn("m_isMax", 0),
            m_time: countdown("{time}", { fontSize: 32 }).with({ right: 0, centerY: 0 }),
          },
        ),
      },
    ),
    m_isMax: controller(2),
  }),
);
export type UI_VQPlayerLevelViewNew = UI<typeof UI_VQPlayerLevelViewNew>;

/**
 * Untouchable as a whole, so a press on it reaches what lies behind, in keeping with the hint to
 * press a blank place.
 */
const NextLevel = component(
  PACKAGE,
  "NextLevel",
  row(
    { gap: 20, touchable: false },
    {
      badge: stack(
        { width: 96, height: 96 },
        { ring: part("medal", { inset: 0 }), m_txt_lv: nameText("", { color: onDark.value }) },
      ),
      m_txt_lvname: nameText("", { fontSize: 68, stroke: 14 }),
    },
  ),
);

/**
 * Total and gain are separate texts so that each keeps its own colour.
 */
const PowerGain = component(
  PACKAGE,
  "PowerGain",
  row(
    { gap: 16, touchable: false },
    {
      word: caption("战力", { fontSize: 40 }),
      m_txt_power: nameText("", { color: onDark.value }),
      m_txt_power_add: nameText("", { color: onDark.gain }),
    },
  ),
);

/**
 * Everything is placed from the screen's centre. The upper stack runs from -920 to -320, and
 * m_nextIcon is a point without size at 570 in it, so the figure stands at -350, just above the
 * band at -250. The middle stack has no height, which pins the top of the column at -140 and lets
 * it grow downwards with the rewards. Five function cells fit on a line, 5 × 176 + 4 × 16 = 944 of
 * 960. m_hint starts hidden. unveiling and turning take child names, so band, shown and rays must
 * keep theirs.
 */
export const UI_VQPlayerLevelLvUpViewNew = component(
  PACKAGE,
  "VQPlayerLevelLvUpViewNew",
  screen({
    m_mask: dim(1),
    above: stack(
      { width: 1080, height: 600, centerX: 0, centerY: -620, touchable: false },
      {
        rays: part("rays", { centerX: 0, centerY: 0, pivot: 0.5 }),
        light: part("light", { centerX: 0, centerY: 0, width: 900, height: 900, alpha: 0.7 }),
        shown: stack(
          { inset: 0, pivot: 0.5 },
          { m_nextIcon: holder({ x: 540, y: 570, width: 0, height: 0, scale: 1.2 }) },
        ),
      },
    ),
    band: banner("头衔晋升", "reward", { left: 0, right: 0, centerY: -250 }).with({
      pivot: 0.5,
      touchable: false,
    }),
    middle: stack(
      { width: 1080, height: 0, centerX: 0, centerY: -140 },
      {
        below: column(
          { centerX: 0, top: 0, gap: 20 },
          {
            m_nextLv: NextLevel,
            m_power: PowerGain,
            m_list_reward: list(itemCell(132), { layout: "row", gap: 20, scroll: false }),
            m_list_privilege: list(PrivilegeRow, { gap: 8, scroll: false, opaque: false }),
            m_list_fun: list(FunctionCell, {
              layout: "flow",
              width: 960,
              gap: 16,
              lineGap: 12,
              justify: "center",
              scroll: false,
              touchable: false,
            }),
          },
        ),
      },
    ),
    m_hint: bodyOnDark("点击空白处继续", {
      centerX: 0,
      bottom: 104,
      touchable: false,
      visible: false,
    }).setup(celebrates),
    turn: turning("rays"),
    m_t0: unveiling("band", "shown"),
  }),
);
export type UI_VQPlayerLevelLvUpViewNew = UI<typeof UI_VQPlayerLevelLvUpViewNew>;
