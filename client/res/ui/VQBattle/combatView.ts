/*
 * Lays out the screen of a fight: a tapped background, a holder for the playback, and over both a
 * HUD with the sides and clock at the top and the skills and buttons at the foot. `battleScreen`
 * returns these as plain children, so the ordinary combat view and the team view build on the same
 * tree and keep the same names. Nothing here computes a fight: outside code fills the texts and
 * turns the pages of the four controllers, and the parts react through `shownOn` and `on`. The
 * panel of suit effects is a component of its own that stands on the deck's upper edge.
 */
import { colours } from "../../../../art/parts";
import {
  column,
  component,
  controller,
  group,
  holder,
  list,
  row,
  shape,
  stack,
  transition,
  type UI,
} from "../../../../engine";
import {
  bannerText,
  button,
  caption,
  chip,
  deckButton,
  headingOnDark,
  icon,
  labelled,
  onDark,
  paragraphOnDark,
  part,
  roundButton,
  screen,
  sign,
  styled,
  texts,
  tipFrame,
} from "../VQCommon";
import { AutoButton, SkillButtons, SpeedButton } from "./deck";
import {
  clockStrip,
  EnemySide,
  OwnSide,
  PACKAGE,
  RoundPlate,
  scoreChip,
  TeamBossBar,
  TeamLineHead,
} from "./header";

/**
 * Several places rest on this one number. The deck is 560 high and sits on the screen's lower
 * edge, so `m_enter`, which starts it 560 lower, begins with the deck just out of sight. The suit
 * panel and the team view's cards also measure their `bottom` from it, so a change moves them
 * along with the deck.
 */
export const DECK_HEIGHT = 560;
/**
 * Makes the damage figure only. The healing figure takes its own style in the tree, and the two
 * share a place because `m_totalVType` shows damage on page 0 and healing on page 1.
 */
const total = styled(texts.critical);

/** What every screen of a fight has. `above` is the height of what stands on the deck, and the hint over it. */
export const battleScreen = (above = 0) =>
  ({
    /** Takes the taps on the field. */
    m_bg: shape(colours.ink, { inset: 0 }),
    /** The playback's layers lie in it. */
    m_field: holder({ x: 0, y: 0, touchable: false }),
    m_hud: group(
      { inset: 0 },
      {
        m_header: group(
          { left: 0, right: 0, top: 0, height: 330 },
          {
            shade: part("light", { left: -900, right: -900, top: -420, height: 900 }).with({
              color: colours.ink,
              touchable: false,
            }),
            m_blue: OwnSide.with({ left: 28, top: 80 }),
            m_red: EnemySide.with({ right: 28, top: 80 }).shownOn("m_isTeamBoss", 0),
            m_round: RoundPlate.with({ centerX: 0, top: 92 }),
            m_time: clockStrip().with({ centerX: 0, top: 218 }),
            m_blueScore: scoreChip().with({ left: 176, top: 204, visible: false }),
            m_redScore: scoreChip().with({ right: 176, top: 204, visible: false }),
            boss: column(
              { centerX: 0, top: 276, gap: 12 },
              {
                m_team_boss_hp: TeamBossBar,
                scores: row(
                  { gap: 16 },
                  {
                    m_dealt: caption("本场伤害", { fontSize: 30 }),
                    m_lab_totalDamage: scoreChip().with({ text: "0" }),
                    m_team_best: caption("最高", { fontSize: 30 }),
                    m_team_damage_max: scoreChip().with({ text: "0" }),
                  },
                ),
              },
            ).shownOn("m_isTeamBoss", 1),
          },
        ),
        cast: stack(
          { right: 44, top: 350, touchable: false },
          {
            m_totals: column(
              { align: "end", pivotX: 1, pivotY: 0.5 },
              {
                damageWord: caption("总伤害", { fontSize: 40, color: onDark.value }).shownOn(
                  "m_totalVType",
                  0,
                ),
                m_damageValue: total("0", { fontSize: 92 }).shownOn("m_totalVType", 0),
                healWord: caption("总治疗", { fontSize: 40, color: onDark.gain }).shownOn(
                  "m_totalVType",
                  1,
                ),
                m_healValue: styled(texts.healing)("0", { fontSize: 92 }).shownOn(
                  "m_totalVType",
                  1,
                ),
              },
            ).shownOn("m_damageVis", 1),
          },
        )
          .shownOn("m_maskState", 1)
          // Clear of the boss's bar, and of what he has lost in all.
          .on("m_isTeamBoss", { 1: { top: 456 } }),
        m_next: column(
          { centerX: 0, centerY: -120, visible: false, touchable: false, pivot: 0.5 },
          { word: caption("下一队即将上场", { fontSize: 44 }), m_counter: bannerText("") },
        ),
        // At the foot of the field dogs and lamps watch.
        m_teamHeads: row(
          { left: 16, top: 254, visible: false },
          { m_line0: TeamLineHead, m_line1: TeamLineHead, m_line2: TeamLineHead },
        ).on("m_isTeamBoss", { 1: { left: 616, top: 84 } }),
        m_deck: group(
          { left: 0, right: 0, bottom: 0, height: DECK_HEIGHT },
          {
            ground: part("deck", { inset: 0, bleed: "bottom" }),
            m_skillButtons: SkillButtons.with({ centerX: 0, top: 46 }),
            helpers: row(
              { right: 40, top: 44, gap: 20 },
              {
                m_btn_suit: roundButton({ sign: "magicWeapon" }, 76, { visible: false }),
                m_btn_back: button("后台", { kind: "blue", size: "row", width: 168, height: 76 }),
                m_btn_info: roundButton("info", 76),
              },
            ),
            buttons: row(
              { centerX: 0, bottom: 44, gap: 16 },
              {
                m_btn_bigSkillAuto: AutoButton,
                m_btn_speedup: SpeedButton,
                m_btn_skip: deckButton("跳过", "skip"),
                m_btn_exit: deckButton("退出", "left"),
              },
            ),
            m_hint: labelled("toast", "", { centerX: 0, top: -90 - above, minWidth: 760 }).with({
              visible: false,
              touchable: false,
            }),
          },
        ),
      },
    ),
    m_isTeamBoss: controller(2),
    m_maskState: controller(2),
    m_damageVis: controller(2),
    m_totalVType: controller(2),
    m_enter: transition([
      { target: "m_header", duration: 0.3, from: { offsetY: -260 }, ease: "cubicOut" },
      { target: "m_deck", duration: 0.3, from: { offsetY: DECK_HEIGHT }, ease: "cubicOut" },
    ]),
    m_counted: transition([
      { target: "m_totals", duration: 0.18, from: { scale: 1.3 }, ease: "backOut" },
    ]),
    m_newRound: transition([
      { target: "m_round", duration: 0.3, from: { scale: 1.25 }, ease: "backOut" },
    ]),
  }) as const;

/**
 * Without an argument the hint starts 90 above the deck; the team view passes 180, which lifts it
 * to 270. The running total needs two pages at once: `m_maskState` on 1 shows `cast`, and
 * `m_damageVis` on 1 shows `m_totals` within it. `m_isTeamBoss` on 1 swaps the enemy's side for
 * the boss's bar and moves the total from 350 down to 456. It does not reveal `m_teamHeads`, the
 * two score chips or `m_next`: these begin with `visible: false` and have to be switched on one by
 * one.
 */
export const UI_CombatView = component(PACKAGE, "CombatView", screen(battleScreen()));
export type UI_CombatView = UI<typeof UI_CombatView>;

/**
 * One suit in the list of the panel below. The words take the width that the icon of 104 and the
 * gap of 22 leave, and `align: "start"` keeps the icon level with the title when the description
 * runs over several lines.
 */
const SuitLine = component(
  PACKAGE,
  "SuitLine",
  row(
    { fillX: true, gap: 22, align: "start" },
    {
      m_icon: icon("", 104),
      words: column(
        { grow: 1, align: "start", gap: 4 },
        {
          top: row({ gap: 16 }, { m_title: headingOnDark(""), m_count: chip("", "jade") }),
          m_desc: paragraphOnDark(""),
        },
      ),
    },
  ),
);

/** Just over the button that opens it. */
export const SuitEffectsTip = component(
  PACKAGE,
  "SuitEffectsTip",
  tipFrame(
    { width: 700, right: 30, bottom: DECK_HEIGHT },
    { sign: sign("magicWeapon", 76), title: headingOnDark("法宝套装") },
    { m_suits: list(SuitLine, { fillX: true, gap: 24 }) },
  ).with({ opaque: true }),
);
export type SuitEffectsTip = UI<typeof SuitEffectsTip>;
