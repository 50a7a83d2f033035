/** The cross-server arena: the terrace with its five opponents, the log, the rewards, the settlement. */
import { terraceSteps } from "../../../art/scenes/places/cloudTerrace";
import {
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
  UIButton,
} from "../../../engine";
import {
  banner,
  bodyOnDark,
  button,
  caption,
  chip,
  chosenName,
  countedRows,
  dim,
  emptyList,
  entrance,
  fixedRow,
  heading,
  headingOnDark,
  itemCell,
  labelled,
  lines,
  listRow,
  nameText,
  note,
  onDark,
  part,
  playerHead,
  priceButton,
  rankList,
  reddot,
  roundButton,
  screen,
  sign,
  tabs,
  windowFrame,
} from "./VQCommon";
import { claimable, claimRow, placeRow } from "./VQCommon/rewardRows";
import { turning } from "./VQCommon/showcase";
import { steadyPicture } from "./VQCommon/steadyPicture";
import { arenaFrame } from "./VQEquip/frames";

/**
 * Differs from the package of the single-server arena, so component names need to be unique within
 * this one alone.
 */
const PACKAGE = "VQArenaCross";
/**
 * Shared by the challenge page and the frame around it, so both show the same terrace.
 */
const TERRACE = "dynamic/ui/uibg/cloud-terrace.jpg";
/**
 * Used by both lists of the reward window. The inset of -6 and the padding of 6 add up to 0, so
 * rows keep their full width and have 6 units of room around them.
 */
const rows = { inset: -6, padding: 6, gap: 14 } as const;

/** One of the five on his rock; his feet are at y 250. */
const Rival = component(
  PACKAGE,
  "Rival",
  group(
    { width: 330, height: 440, opaque: true },
    {
      body: group(
        { x: 0, y: 0, width: 330, height: 250, pivot: 0.5 },
        { m_pos: holder({ x: 165, y: 250 }) },
      ),
      m_place: chip("", "gold", { centerX: 0, y: 262, height: 50 }),
      words: column(
        { centerX: 0, y: 316 },
        {
          m_name: nameText("", { ...chosenName, maxWidth: 320, fontSize: 36 }),
          m_power: caption("", { fontSize: 30 }),
        },
      ),
      sword: stack(
        { x: 232, y: 144, width: 96, height: 96, touchable: false },
        { face: part("mainAction", { inset: 0 }), blades: sign("arena", 64) },
      ),
      m_t_come: transition([
        { target: "body", duration: 0.28, from: { offsetY: -60, alpha: 0 }, ease: "backOut" },
      ]),
    },
  ),
  UIButton,
);
/**
 * The holder stands at 165, 250, the middle of the lower edge of `body`, so a figure put into it
 * stands on the rock. The place, name and power follow below the feet. `m_t_come` moves `body`
 * alone: the figure drops in from 60 above within 0.28 seconds while the labels stay where they
 * are. It does not start by itself, so it has to be played when a new opponent arrives.
 */
export type Rival = UI<typeof Rival>;

/**
 * Turns a step of the terrace, which marks where the feet go, into the position of the rival's
 * upper left corner. The feet are at 165, 250 inside `Rival`, so those are taken off: a step at
 * 500, 700 would put the component at 335, 450. `step` must be an index that `terraceSteps` has.
 * If the feet move inside `Rival`, these two numbers must follow.
 */
const rivalAt = (step: number) => {
  const [x, y] = terraceSteps[step];
  return Rival.with({ x: x - 165, y: y - 250 });
};

/**
 * The number in `m_rival0` to `m_rival4` is also the index of the step, so opponent data put in
 * another order changes who stands on which rock. The picture and the `place` group both start at
 * the top edge, which keeps the rivals on their rocks whatever the screen's height. The three
 * action buttons take 3 × 290 + 2 × 24 = 918 of the 1080 units, so there is little room for wider
 * ones.
 */
export const UI_VQArenaCrossChallengeView = component(
  PACKAGE,
  "VQArenaCrossChallengeView",
  screen({
    m_bg: steadyPicture(TERRACE, { fromTop: true }),
    place: group(
      { centerX: 0, top: 0, width: 1080, height: 2160 },
      {
        m_rival0: rivalAt(0),
        m_rival1: rivalAt(1),
        m_rival2: rivalAt(2),
        m_rival3: rivalAt(3),
        m_rival4: rivalAt(4),
        m_btn_log: entrance("战报", "replay", 112, { x: 34, y: 250 }),
        m_btn_reward: entrance("奖励", "gift", 112, { x: 934, y: 250 }),
        own: row(
          { centerX: 0, y: 1500, gap: 18 },
          {
            m_rank: labelled("plaque", "", { minWidth: 420, height: 82, fontSize: 40 }),
            m_best: chip("", "dark"),
          },
        ),
        tickets: row(
          { centerX: 0, y: 1606, gap: 16 },
          {
            m_ticket: headingOnDark("", { color: onDark.value }),
            m_recover: bodyOnDark(""),
            m_btn_buy: roundButton("add", 84),
          },
        ),
        actions: row(
          { centerX: 0, y: 1724, gap: 24 },
          {
            m_btn_refresh: priceButton("换一批", { kind: "blue", size: "middle", width: 290 }),
            m_btn_quick: button("扫荡一次", { size: "middle", width: 290 }, { m_red: reddot() }),
            m_btn_quick5: button("扫荡五次", { kind: "blue", size: "middle", width: 290 }),
          },
        ),
        m_hint: caption("点一点台上的人，赢了就换座", { centerX: 0, y: 1866 }),
      },
    ),
  }),
);
export type UI_VQArenaCrossChallengeView = UI<typeof UI_VQArenaCrossChallengeView>;

/**
 * `ground` is stretched over the whole sheet and declared before the ranks, so it lies behind
 * them. On a screen 1080 wide the sheet measures 1080 - 44 = 1036, and the side padding of 56
 * leaves 924 for the ranks.
 */
export const UI_VQArenaCrossRankView = component(
  PACKAGE,
  "VQArenaCrossRankView",
  screen({
    m_bg: loader("dynamic/ui/uibg/ranking-hall.jpg", { inset: 0, fill: "cover" }),
    sheet: column(
      { left: 22, right: 22, top: 260, bottom: 200, padding: [50, 56, 60, 56] },
      {
        ground: part("window", { inset: 0 }),
        m_ranks: rankList({ scoreTitle: "战力", empty: ["云上没人", "椅子都空着"] }),
      },
    ),
  }),
);
export type UI_VQArenaCrossRankView = UI<typeof UI_VQArenaCrossRankView>;

/**
 * Built by the same frame helper as the single-server arena, with its own title, picture and page
 * labels: the terrace first, the ranking second.
 */
export const UI_VQArenaCrossMainView = component(
  PACKAGE,
  "VQArenaCrossMainView",
  arenaFrame("跨服竞技场", TERRACE, "云台", "座次"),
);
export type UI_VQArenaCrossMainView = UI<typeof UI_VQArenaCrossMainView>;

/**
 * The state numbers are this row's own and do not match those of `LogRow` in the other arena: the
 * return fight is page 1 here and page 3 there. On page 0 the whole action slot is hidden; 1 shows
 * the button, 2 and 3 a chip with the outcome of the return fight. `m_result` is 0 for a win and 1
 * for a loss.
 */
const CrossLogRow = component(
  PACKAGE,
  "CrossLogRow",
  listRow(
    { gap: 16 },
    {
      mark: stack(
        { width: 76, height: 84 },
        {
          won: chip("胜", "jade", { height: 60, fontSize: 38 }).shownOn("m_result", 0),
          lost: chip("负", "red", { height: 60, fontSize: 38 }).shownOn("m_result", 1),
        },
      ),
      m_head: playerHead(112).with({ margin: [0, 10, 0, 0] }),
      words: lines({ m_name: heading("", chosenName), m_what: note(), m_when: note() }),
      action: stack(
        { width: 200, height: 120 },
        {
          m_btn_fight: button("回敬", { size: "row", width: 196 }).shownOn("m_state", 1),
          back: chip("已回敬", "jade").shownOn("m_state", 2),
          failed: chip("没打过", "dark").shownOn("m_state", 3),
        },
      ).shownOn("m_state", 1, 2, 3),
      m_result: controller(2),
      /** Nothing to return, to be returned, returned, tried in vain. */
      m_state: controller(4),
    },
  ),
);
export type CrossLogRow = UI<typeof CrossLogRow>;

/**
 * The notice starts hidden in the same stack as the list, so whoever fills the list must show
 * `m_empty` when there are no entries and hide it again otherwise.
 */
export const UI_VQArenaCrossLogView = component(
  PACKAGE,
  "VQArenaCrossLogView",
  windowFrame(
    { title: "云台战报", minHeight: 900 },
    {
      middle: stack(
        { fillX: true, grow: 1 },
        {
          m_list: list(CrossLogRow, { ...countedRows, virtual: true }),
          m_empty: emptyList("云上静悄悄", "先上台打一场").with({ visible: false }),
        },
      ),
    },
  ),
);
export type UI_VQArenaCrossLogView = UI<typeof UI_VQArenaCrossLogView>;

/**
 * Adds a controller `m_style` with pages 0 to 3 to the row that `placeRow` builds; the page has to
 * be set whenever the list reuses or refills a row.
 */
const BandItem = component(PACKAGE, "BandItem", placeRow({ m_style: controller(4) }));
export type BandItem = UI<typeof BandItem>;

/**
 * Page 1 of `m_state` is passed on as "new" and page 2 as "done"; page 0 stays plain. The
 * description may wrap, so rows can differ in height.
 */
const AchieveRow = component(
  PACKAGE,
  "AchieveRow",
  claimRow(
    { follows: { m_state: { 1: "new", 2: "done" } } },
    { m_title: heading(), m_desc: note("", { wrap: true }) },
    { m_state: controller(3) },
  ),
);
export type AchieveRow = UI<typeof AchieveRow>;

/**
 * Three tabs share two lists. Pages 0 and 1 both show `m_bands`, so going from the weekly to the
 * daily places changes no list by itself: the rows must be refilled, and so must `m_own`. Page 2
 * swaps in the achievements and hides the viewer's own row, which has no meaning there. A further
 * tab would need its index added to the matching `shownOn` calls, or its page would stay blank.
 */
export const UI_VQArenaCrossRewardView = component(
  PACKAGE,
  "VQArenaCrossRewardView",
  windowFrame(
    { title: "云台奖励" },
    {
      tabs: tabs("m_c1", { m_tab0: "每周座次", m_tab1: "每日座次", m_tab2: "成就" }),
      middle: stack(
        { fillX: true, grow: 1 },
        {
          m_bands: list(BandItem, rows).shownOn("m_c1", 0, 1),
          m_achievements: list(AchieveRow, rows).shownOn("m_c1", 2),
        },
      ),
      m_own: fixedRow(
        { height: 164, state: "selected" },
        {
          ...claimable({ m_place: heading(""), m_when: note("") }),
        },
      ).shownOn("m_c1", 0, 1),
    },
  ),
);
export type UI_VQArenaCrossRewardView = UI<typeof UI_VQArenaCrossRewardView>;

/**
 * The cell's height settles how much the settlement shows: with gaps of 20, five cells take 5 ×
 * 160 + 4 × 20 = 880 across, and two rows take 2 × 200 + 20 = 420, exactly the list's height.
 */
const GainCell = component(
  PACKAGE,
  "GainCell",
  stack({ width: 160, height: 200 }, { m_item: itemCell(160) }),
);
export type GainCell = UI<typeof GainCell>;

/**
 * Set `m_result` to 0 for a win, which shows the rays, the victory banner and the medal, or to 1
 * for a loss. `m_mask` starts hidden; made visible, its opaque group catches touches meant for the
 * list, so it must be hidden again once the items are dealt. It is declared before the close
 * button and so does not cover it. `m_t0` plays by itself and brings in the band and the places,
 * not the list, which has to be dealt out by code.
 */
export const UI_VQArenaCrossFightSettlementView = component(
  PACKAGE,
  "VQArenaCrossFightSettlementView",
  screen({
    shade: dim(0.92),
    rays: part("rays", { centerX: 0, centerY: -330, pivot: 0.5, touchable: false }).shownOn(
      "m_result",
      0,
    ),
    band: stack(
      { left: 0, right: 0, height: 160, pivot: 0.5, touchable: false, centerY: -560 },
      {
        won: banner("胜利", "win").shownOn("m_result", 0),
        lost: banner("惜败", "lose").shownOn("m_result", 1),
      },
    ),
    places: column(
      { centerX: 0, centerY: -250, gap: 20 },
      {
        chair: sign("medal", 150).shownOn("m_result", 0),
        m_ranks: headingOnDark("", { fontSize: 60, color: onDark.value }),
        m_words: bodyOnDark(""),
      },
    ),
    m_list: list(GainCell, {
      columns: 5,
      justify: "center",
      gap: 20,
      centerX: 0,
      centerY: 130,
      height: 420,
    }),
    /** Lies over the list while it is dealt out. */
    m_mask: group({ inset: 0, opaque: true, visible: false }, {}),
    m_btn_close: button("回云台", { size: "main", centerX: 0, centerY: 560 }),
    m_result: controller(2),
    turn: turning("rays"),
    m_t0: transition(
      [
        { target: "band", duration: 0.22, from: { scaleY: 0, alpha: 0 }, ease: "backOut" },
        { target: "places", duration: 0.3, from: { scale: 0.6, alpha: 0 }, ease: "backOut" },
      ],
      { autoPlay: true },
    ),
  }),
);
export type UI_VQArenaCrossFightSettlementView = UI<typeof UI_VQArenaCrossFightSettlementView>;
