/** A team's fight against its boss: the members go in one after another. */
import {
  column,
  component,
  controller,
  group,
  holder,
  row,
  transition,
  type UI,
} from "../../../../engine";
import {
  banner,
  bannerText,
  bodyOnDark,
  button,
  caption,
  chip,
  colours,
  dim,
  headingOnDark,
  labelled,
  onDark,
  part,
  playerHead,
  progressBar,
  rewardList,
  screen,
} from "../VQCommon";
import { battleScreen, DECK_HEIGHT } from "./combatView";
import { PACKAGE } from "./header";

/** The cards stand on the deck's edge, beside dog and lamp, who watch from the left half of the rim. */
const CARD = { width: 214, height: 184 };
/**
 * How far the cards reach below the deck's upper edge. Their lower edge is at 560 - 34 = 526 from
 * the bottom, so 150 of their 184 stand above the deck. The view adds 30 to that and lifts the
 * hint by 180, clear of the cards.
 */
const CARDS_SINK = 34;

/**
 * Page 1 lights the glow behind the member who fights; page 2 darkens the card and lays the chip
 * across it. `m_shout` is independent of the page: `m_t0` only scales it from 0.3 to 1, so it must
 * be made visible before the transition is played. The level is a template whose `value` is filled
 * in from outside.
 */
export const TeamateCard = component(
  PACKAGE,
  "TeamateCard",
  group(
    { ...CARD, touchable: false, pivot: 0.5 },
    {
      glow: part("light", { inset: -50, color: "#FFB25A", alpha: 0.7 }).shownOn("m_state", 1),
      ground: part("plaque", { inset: 0 }),
      m_pos: holder({ x: 156, y: 110 }),
      m_head: playerHead(84).with({ left: 14, top: 10 }),
      m_level: caption("{value}级", {
        ...{ left: 6, top: 70, width: 100, align: "center" },
        ...{ fontSize: 30, color: onDark.value },
      }),
      m_name: caption("", { left: 10, right: 10, top: 103, align: "center", fontSize: 30 }),
      m_hp: progressBar("jade", { left: 20, right: 20, bottom: 20, height: 20 }).with({
        titleType: "none",
      }),
      m_shout: chip("看我的！", "gold", { right: 6, top: -34, height: 50, visible: false }),
      away: chip("下场", "dark", { centerX: 0, centerY: 0, height: 54 }).shownOn("m_state", 2),
      /** Waiting, fighting, out. */
      m_state: controller(3),
      m_t0: transition([
        {
          target: "m_shout",
          duration: 0.22,
          from: { scale: 0.3 },
          to: { scale: 1 },
          ease: "backOut",
        },
      ]),
    },
  ).on("m_state", { 2: { tint: colours.inTheDark } }),
);
export type TeamateCard = UI<typeof TeamateCard>;

/**
 * The shared battle screen comes first, then the cards, then the settlement, which covers both.
 * `m_team` fills the screen and is not opaque, so that the deck's buttons below can still be
 * tapped. `m_isTeamBoss` comes with the shared part and is not set here; the boss's bar needs it
 * on 1. The settlement starts hidden and `m_settled` only fades it in, so set `m_isWin`, make it
 * visible, then play. Page 1 gives the rays and the winner's banner, page 0 the other banner.
 */
export const UI_VQBattleTeamView = component(
  PACKAGE,
  "VQBattleTeamView",
  screen({
    ...battleScreen(CARD.height - CARDS_SINK + 30),
    m_team: group(
      { inset: 0, opaque: false },
      {
        rounds: column(
          { right: 36, top: 84, gap: 2 },
          {
            words: caption("他还剩", { fontSize: 30 }),
            m_roundLeft: labelled("plaque", "", { minWidth: 180, height: 72 }),
          },
        ),
        cards: row(
          { centerX: 194, bottom: DECK_HEIGHT - CARDS_SINK, gap: 8 },
          { m_player0: TeamateCard, m_player1: TeamateCard, m_player2: TeamateCard },
        ),
      },
    ),
    m_settlement: group(
      { inset: 0, visible: false, opaque: true },
      {
        shade: dim(0.86),
        rays: part("rays", { centerX: 0, centerY: -420, pivot: 0.5, touchable: false }).shownOn(
          "m_isWin",
          1,
        ),
        win: banner("它想通了", "win", { left: 0, right: 0, centerY: -560, height: 160 }).shownOn(
          "m_isWin",
          1,
        ),
        lose: banner("打得好", "reward", { left: 0, right: 0, centerY: -560, height: 160 }).shownOn(
          "m_isWin",
          0,
        ),
        boss: column(
          { centerX: 0, centerY: -290, gap: 18 },
          {
            m_bossName: headingOnDark("", { fontSize: 48 }),
            m_bossHP: progressBar("cinnabar", { width: 720, height: 44 }),
          },
        ),
        harm: column(
          { centerX: 0, centerY: -70, gap: 8 },
          { words: bodyOnDark("这一趟的伤害"), m_harm: bannerText("", { fontSize: 110 }) },
        ),
        m_rewards: rewardList({ side: 144, gap: 16, maxWidth: 940 }).with({
          centerX: 0,
          centerY: 170,
        }),
        m_btn_leave: button("回去歇歇", { size: "main", centerX: 0, centerY: 460 }),
      },
    ),
    m_isWin: controller(2),
    m_settled: transition([
      { target: "m_settlement", duration: 0.25, from: { alpha: 0 }, ease: "cubicOut" },
    ]),
  }),
);
export type UI_VQBattleTeamView = UI<typeof UI_VQBattleTeamView>;
