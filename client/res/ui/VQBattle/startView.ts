/*
 * Plays the opening of a fight: two bands with portrait and name rush in from opposite sides, the
 * word slams down between them, and all of it clears away. Two transitions start by themselves and
 * run side by side, one moving the pieces and one thinning the dark veil. They are tied only by
 * their times, and both end at 1.55 s, so a new time in one calls for a look at the other.
 */
import { colours } from "../../../../art/parts";
import { column, component, group, shape, transition, type UI } from "../../../../engine";
import { bannerText, nameText, part, playerHead, screen, sign } from "../VQCommon";
import { PACKAGE } from "./header";

/**
 * The bands are meant to hang over the clash's width of 1080: the left one at -90 ends at 810, the
 * right one runs from 270 to 1170, so each loses 90 on its outer side.
 */
const BAND = { width: 900, height: 230 };

/**
 * One layout for both sides, mirrored by choosing the key "left" or "right". The portrait takes
 * 130 to 390 from the outer edge and the name starts at 420, which leaves 30 between them.
 */
const challenger = (isEnemy: boolean) =>
  component(
    PACKAGE,
    isEnemy ? "StartEnemy" : "StartOwn",
    group(BAND, {
      plate: part(isEnemy ? "enemyPlate" : "ownPlate", { inset: 0 }),
      fret: part("goldFret", { left: 60, right: 60, bottom: 18, height: 20, alpha: 0.35 }),
      m_head: playerHead(260).with({ [isEnemy ? "right" : "left"]: 130, centerY: -20 }),
      m_name: nameText("", {
        [isEnemy ? "right" : "left"]: 420,
        centerY: -8,
        width: 420,
        fontSize: 64,
        align: isEnemy ? "right" : "left",
      }),
    }),
  );

/** Both sides rush in, meet, and make way for the field. */
const StartClash = component(
  PACKAGE,
  "StartClash",
  group(
    { width: 1080, height: 1000 },
    {
      m_blue: challenger(false).with({ x: -90, y: 60 }),
      m_red: challenger(true).with({ x: 270, y: 710 }),
      rays: part("rays", { centerX: 0, centerY: 0, width: 1100, height: 1100, pivot: 0.5 }),
      light: part("light", { centerX: 0, centerY: 0, width: 760, height: 760, color: "#FFB25A" }),
      word: column(
        { centerX: 0, centerY: 0, pivot: 0.5 },
        {
          swords: sign("matchUp", 190, { margin: [0, 0, -24, 0] }),
          title: bannerText("开战", { fontSize: 150 }),
        },
      ),
      m_t0: transition(
        [
          { target: "m_blue", duration: 0.28, from: { offsetX: -1100 }, ease: "cubicOut" },
          { target: "m_red", duration: 0.28, from: { offsetX: 1100 }, ease: "cubicOut" },
          { target: "word", at: 0.2, duration: 0.22, from: { scale: 3, alpha: 0 }, ease: "quadIn" },
          { at: 0.42, label: "go" },
          { target: "light", at: 0.42, duration: 0.2, from: { alpha: 0 } },
          { target: "rays", at: 0.42, duration: 0.3, from: { scale: 0.2, alpha: 0 } },
          { target: "rays", at: 0.72, duration: 0.8, to: { rotation: 14, alpha: 0 } },
          { target: "m_blue", at: 1.2, duration: 0.25, to: { offsetX: -1300 }, ease: "quadIn" },
          { target: "m_red", at: 1.2, duration: 0.25, to: { offsetX: 1300 }, ease: "quadIn" },
          { target: "light", at: 1.3, duration: 0.25, to: { alpha: 0 } },
          { target: "word", at: 1.3, duration: 0.25, to: { scale: 1.5, alpha: 0 } },
        ],
        { autoPlay: true },
      ),
    },
  ),
);

/**
 * The veil is full until 0.6 s, after the word has landed at 0.42, then thins to 0.55 and is gone
 * by 1.55, as the bands leave from 1.2. Neither transition removes the view, so it stays,
 * invisible, until it is closed from outside.
 */
export const UI_VQBattleStartView = component(
  PACKAGE,
  "VQBattleStartView",
  screen({
    veil: shape(colours.ink, { inset: 0 }),
    m_start: StartClash.with({ centerX: 0, centerY: -80 }),
    lift: transition(
      [
        { target: "veil", at: 0.6, duration: 0.3, to: { alpha: 0.55 } },
        { target: "veil", at: 1.2, duration: 0.35, to: { alpha: 0 } },
      ],
      { autoPlay: true },
    ),
  }),
);
export type UI_VQBattleStartView = UI<typeof UI_VQBattleStartView>;
