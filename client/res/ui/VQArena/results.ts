/** What follows a fight or a replay. */
import {
  column,
  component,
  controller,
  group,
  holder,
  list,
  row,
  stack,
  transition,
  type UI,
  UIButton,
} from "../../../../engine";
import {
  banner,
  bannerText,
  bodyOnDark,
  button,
  buttonRow,
  chip,
  colours,
  dim,
  heading,
  headingOnDark,
  icon,
  itemCell,
  nameText,
  onDark,
  part,
  rewardList,
  screen,
  sign,
} from "../VQCommon";
import { celebration, turning } from "../VQCommon/showcase";
import { PACKAGE } from "./names";

/**
 * Both banners lie in the same band, and `m_result` picks one. They are bound by page name, so a
 * screen that uses this object must declare a controller `m_result` with pages called "won" and
 * "lost", as the settlement and the replay screen do.
 */
const outcome = {
  won: banner("胜利", "win").shownOn("m_result", "won"),
  lost: banner("惜败", "lose").shownOn("m_result", "lost"),
};
/**
 * Leaves out `centerY` on purpose of placement: a screen adds its own, -620 for the settlement and
 * the cards, -260 for the replay. The centred pivot lets the band unfold from its middle line when
 * `scaleY` grows from 0.
 */
const BAND = { left: 0, right: 0, height: 160, pivot: 0.5, touchable: false } as const;
const rays = () =>
  part("rays", { centerX: 0, centerY: -420, pivot: 0.5, touchable: false }).shownOn(
    "m_result",
    "won",
  );

/** One of the two, with what the fight has made of his points. */
const Fighter = component(
  PACKAGE,
  "Fighter",
  column(
    { width: 400, gap: 12 },
    {
      m_pos: holder({ width: 300, height: 330 }),
      m_name: nameText("", { maxWidth: 390, maxHeight: 64, fontSize: 44 }),
      points: row({ gap: 16 }, { m_score: headingOnDark(), m_change: headingOnDark() }),
    },
  ),
);

/**
 * The cell is 8 wider than its item. Five prizes in the settlement's row would take 5 × 168 + 4 ×
 * 20 = 920 units; that list does not scroll, so the number of prizes is bounded by the screen's
 * width.
 */
const PrizeCell = component(PACKAGE, "PrizeCell", stack({ width: 168 }, { m_item: itemCell(160) }));
export type PrizeCell = UI<typeof PrizeCell>;

/**
 * Blocks are placed by their distance from the screen's middle, from the band at -620 down to the
 * exit button at 640. The opening animation starts by itself: the band and the fighters come
 * first, and the prizes start at 0.2 and are in place at 0.45 seconds. Transitions find their
 * targets by member name, so renaming `band`, `fighters`, `prize` or `rays` means changing those
 * strings too. `m_result` must be set to match the fight, as it picks the banner and hides the
 * rays after a loss.
 */
export const UI_VQArenaSettlementView = component(
  PACKAGE,
  "VQArenaSettlementView",
  screen({
    m_mask: dim(0.92),
    rays: rays(),
    band: stack({ ...BAND, centerY: -620 }, outcome),
    fighters: row(
      { centerX: 0, centerY: -270, gap: 20 },
      { m_own: Fighter, against: sign("arena", 130), m_rival: Fighter },
    ),
    place: column(
      { centerX: 0, centerY: 70, gap: 16 },
      { m_rank: headingOnDark("", { color: onDark.value }), m_tier: chip("", "gold") },
    ),
    prize: column(
      { centerX: 0, centerY: 320, gap: 20 },
      {
        m_hand: holder({ width: 200, height: 130 }),
        m_list_reward: list(PrizeCell, {
          layout: "row",
          gap: 20,
          justify: "center",
          scroll: false,
        }),
      },
    ),
    m_btn_exit: button("回擂台", { size: "main", centerX: 0, centerY: 640 }),
    m_result: controller("won", "lost"),
    turn: turning("rays"),
    m_t0: transition(
      [
        { target: "band", duration: 0.22, from: { scaleY: 0, alpha: 0 }, ease: "backOut" },
        { target: "fighters", duration: 0.28, from: { scale: 0.6, alpha: 0 }, ease: "backOut" },
        { target: "prize", at: 0.2, duration: 0.25, from: { alpha: 0, offsetY: 40 } },
      ],
      { autoPlay: true },
    ),
  }),
);
export type UI_VQArenaSettlementView = UI<typeof UI_VQArenaSettlementView>;

/**
 * Three cards with gaps of 30 need 3 × 290 + 2 × 30 = 930 units in the row of the card screen, so
 * a wider card soon reaches the edges.
 */
const CARD = { width: 290, height: 400 };

/** A card face down. `m_t_open` turns it over. */
const LotCard = component(
  PACKAGE,
  "LotCard",
  group(
    { ...CARD, opaque: true, pivot: 0.5 },
    {
      front: group(
        { inset: 0, pivot: 0.5, alpha: 0 },
        {
          paper: part("row", { inset: 0 }),
          content: column(
            { inset: 0, justify: "center", gap: 20 },
            { m_item: itemCell(170), m_name: heading("", { maxWidth: 260, fontSize: 34 }) },
          ),
        },
      ),
      back: group(
        { inset: 0, pivot: 0.5 },
        {
          face: part("plaque", { inset: 0 }),
          sign: icon("dynamic/prop/lantern.png", 190, { centerX: 0, centerY: -10 }),
        },
      ),
      m_t_open: transition([
        { target: "back", duration: 0.16, to: { scaleX: 0 }, ease: "cubicIn" },
        { target: "front", at: 0.16, to: { alpha: 1 } },
        { target: "front", at: 0.16, duration: 0.26, from: { scaleX: 0 }, ease: "backOut" },
        // What it holds is shown nowhere else: time to read it.
        { at: 1.5, label: "done" },
      ]),
    },
  ),
  UIButton,
);
/**
 * Playing `m_t_open` narrows the back to nothing by 0.16 seconds; at that moment the front turns
 * opaque and widens until 0.42. The front starts with alpha 0, so it cannot be seen before the
 * back is gone. The label "done" comes at 1.5, which leaves about a second to read the item; code
 * that closes the screen should wait for it.
 */
export type LotCard = UI<typeof LotCard>;

/**
 * `m_c1` carries the order of play. On page 0 the cards are tinted dark and the open button is
 * shown; on page 1 the tint and the button go, and a card may be chosen. The banner is fixed to
 * the victory one and the rays have no condition, so this screen has no `m_result` and suits a won
 * fight alone. Turning a card is not part of `m_c1`: the chosen card's own `m_t_open` has to be
 * played.
 */
export const UI_VQArenaSettlementCardView = component(
  PACKAGE,
  "VQArenaSettlementCardView",
  screen({
    m_mask: dim(0.94),
    rays: part("rays", { centerX: 0, centerY: -420, pivot: 0.5, touchable: false }),
    band: banner("胜利", "win", { ...BAND, centerY: -620 }),
    m_hint: headingOnDark("", { centerX: 0, centerY: -440 }),
    cards: row(
      { centerX: 0, centerY: -60, gap: 30 },
      { m_card0: LotCard, m_card1: LotCard, m_card2: LotCard },
    ).on("m_c1", { 0: { tint: colours.inTheDark } }),
    m_txt_time: bodyOnDark("", { centerX: 0, centerY: 260 }),
    m_btn_open: button("夺宝", { size: "main", centerX: 0, centerY: 440 }).shownOn("m_c1", 0),
    /** 0 before the cards are offered, 1 while one may be picked. */
    m_c1: controller(2),
    turn: turning("rays"),
    unveil: transition(
      [{ target: "band", duration: 0.22, from: { scaleY: 0, alpha: 0 }, ease: "backOut" }],
      { autoPlay: true },
    ),
  }),
);
export type UI_VQArenaSettlementCardView = UI<typeof UI_VQArenaSettlementCardView>;

/**
 * Shares the banners and rays with the settlement but shows no prizes or points, and its band
 * stands still instead of unfolding. `m_result` needs setting here as well.
 */
export const UI_VQArenaSettlementReplayView = component(
  PACKAGE,
  "VQArenaSettlementReplayView",
  screen({
    m_mask: dim(0.8),
    rays: rays(),
    band: stack({ ...BAND, centerY: -260 }, outcome),
    m_words: bodyOnDark("", { centerX: 0, centerY: -90 }),
    foot: buttonRow(
      {
        m_btn_exit: button("离开", { kind: "blue", size: "pair" }),
        m_btn_again: button("再看一遍", { size: "pair" }),
      },
      { centerX: 0, centerY: 100, fillX: false },
    ),
    m_result: controller("won", "lost"),
    turn: turning("rays"),
  }),
);
export type UI_VQArenaSettlementReplayView = UI<typeof UI_VQArenaSettlementReplayView>;

/**
 * The change reads from left to right: the old tier in size 46, an arrow, then the new tier in
 * size 72 so that it stands out. The big picture goes to `celebration` apart from the content
 * below it.
 */
export const UI_VQArenaLevelUpShowView = component(
  PACKAGE,
  "VQArenaLevelUpShowView",
  celebration(
    "换灯了",
    { m_icon: icon("", 340) },
    {
      tiers: row(
        { gap: 26 },
        {
          m_before: headingOnDark("", { fontSize: 46 }),
          arrow: sign("right", 56, { color: onDark.value }),
          m_after: bannerText("", { fontSize: 72 }),
        },
      ),
      m_words: bodyOnDark(""),
      m_rewards: rewardList({ side: 144 }),
    },
  ),
);
export type UI_VQArenaLevelUpShowView = UI<typeof UI_VQArenaLevelUpShowView>;
