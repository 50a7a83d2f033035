import { at, type Box, path, svg } from "../../../../art/svg";
import {
  component,
  controller,
  type Drawing,
  group,
  holder,
  image,
  loader,
  row,
  stack,
  transition,
  type UI,
} from "../../../../engine";
import { caption, labelled, onDark, part, playerHead, progressBar, sign } from "../VQCommon";

const PACKAGE = "VQGuildWorld";

const ARROW: Box = [0, 0, 60, 44];
/** Between two arrows of a march's line. */
export const ARROW_STEP = 84;

/** One below the other. White, to be tinted; they point up. */
export function marchArrows(count: number): Drawing {
  const box: Box = [0, 0, ARROW[2], count * ARROW_STEP];
  const arrow = path("M30 3L57 30L47 41L30 25L13 41L3 30Z", "#FFFFFF", {
    stroke: "#0C1A24",
    "stroke-width": 5,
    "stroke-linejoin": "round",
  });
  const draw = () =>
    svg(Array.from({ length: count }, (_, i) => at(0, i * ARROW_STEP, arrow)).join(""), box);
  return { key: `march arrows ${count}`, box, svg: draw };
}

/** A march from its lower end up. `m_c1`: 1 for the player's own. */
export const VQGuildWorldLine = component(
  PACKAGE,
  "VQGuildWorldLine",
  group(
    { width: ARROW[2], height: 0, touchable: false },
    {
      m_arrows: holder({ x: 0, y: 0 }),
      m_c1: controller(2),
      m_t0: transition([
        { target: "m_arrows", duration: 1.1, from: { offsetY: 0 }, to: { offsetY: -ARROW_STEP } },
      ]),
    },
  ),
);
export type VQGuildWorldLine = UI<typeof VQGuildWorldLine>;

/** Over a tent. `m_c1`: 1 while its owner gathers a rally, 2 over the player's own. */
export const VQGuildCampName = component(
  PACKAGE,
  "VQGuildCampName",
  stack(
    { height: 66, minWidth: 140, padding: [0, 22] },
    {
      ground: part("nameStrip", { inset: 0 }),
      // The whole map is drawn smaller, its names too.
      m_campName: caption("", { fontSize: 42, maxWidth: 420, maxHeight: 60 }).on("m_c1", {
        2: { color: onDark.gain },
      }),
      rally: group(
        { centerX: 0, top: -78, width: 76, height: 76 },
        { medal: part("medal", { inset: 0 }), sign: sign("rally", 56, { centerX: 0, centerY: 0 }) },
      ).shownOn("m_c1", 1),
      m_c1: controller(3),
    },
  ),
);
export type VQGuildCampName = UI<typeof VQGuildCampName>;

/** Over an event: how strong it is, and an arrow that leads the eye to it. `m_isShared`: 1 with a horn. */
export const VQGuildWorldEvtPoint = component(
  PACKAGE,
  "VQGuildWorldEvtPoint",
  stack(
    { height: 66, minWidth: 60 },
    {
      // The map is drawn smaller.
      m_level: labelled("levelTag", "", { height: 66, fontSize: 50 }),
      horn: sign("notice", 56, { left: -54, centerY: 0 }).shownOn("m_isShared", 1),
      m_isShared: controller(2),
      m_img_arrow: image(marchArrows(1), {
        width: 60,
        height: 84,
        centerX: 0,
        top: -150,
        rotation: 180,
        pivot: 0.5,
        color: "#FFC53D",
        visible: false,
      }),
      m_t1: transition([
        { target: "m_img_arrow", duration: 0.35, to: { offsetY: 22 }, ease: "quadOut" },
        { target: "m_img_arrow", at: 0.35, duration: 0.35, to: { offsetY: 0 }, ease: "quadIn" },
      ]),
      m_t2: transition([
        { target: "m_level", duration: 0.24, from: { scale: 0.4, alpha: 0 }, ease: "backOut" },
      ]),
    },
  ),
);
export type VQGuildWorldEvtPoint = UI<typeof VQGuildWorldEvtPoint>;

/** Over a ruin. */
export const VQGuildRuinPoint = component(
  PACKAGE,
  "VQGuildRuinPoint",
  stack(
    { width: 220, height: 30 },
    {
      m_ruinProgress: progressBar("gold", { width: 220, height: 30 }).shownOn(
        "m_ruinProgressVis",
        1,
      ),
      m_ruinProgressVis: controller(2),
    },
  ),
);
export type VQGuildRuinPoint = UI<typeof VQGuildRuinPoint>;

/** At the edge of the screen: something lies that way. `m_c1`: 0 a monster that was shared, 1 a reward. */
export const VQGuildShareNotice = component(
  PACKAGE,
  "VQGuildShareNotice",
  stack(
    { width: 112, height: 112 },
    {
      m_turn: group(
        { inset: 0, pivot: 0.5 },
        {
          arrow: image(marchArrows(1), {
            width: 54,
            height: 76,
            centerX: 0,
            top: -62,
            color: "#FFC53D",
          }),
        },
      ),
      ground: part("medal", { inset: 0 }),
      monster: sign("monster", 78, { centerX: 0, centerY: 0 }).shownOn("m_c1", 0),
      reward: sign("openChest", 78, { centerX: 0, centerY: 0 }).shownOn("m_c1", 1),
      m_c1: controller(2),
    },
  ),
);
export type VQGuildShareNotice = UI<typeof VQGuildShareNotice>;

/** What lies ready on the map for the player. */
export const VQGuildMapReward = component(
  PACKAGE,
  "VQGuildMapReward",
  stack(
    { width: 100, height: 100 },
    {
      bubble: part("markBubble", { inset: 0 }),
      box: sign("openChest", 70, { centerX: 0, top: 6 }),
    },
  ),
);

/** Over those who march: who they are, and the title that they carry. */
export const VQGuildArmyName = component(
  PACKAGE,
  "VQGuildArmyName",
  group(
    { width: 330, height: 56 },
    {
      m_title: loader("", { centerX: 0, y: -56, width: 170, height: 56 }),
      m_name: caption("", { centerX: 0, fontSize: 40, maxWidth: 420, maxHeight: 56 }),
    },
  ),
);
export type VQGuildArmyName = UI<typeof VQGuildArmyName>;

/** What somebody says on the map. */
export const VQGuildWorldPop = component(
  PACKAGE,
  "VQGuildWorldPop",
  row(
    { padding: [20, 34, 40, 24], gap: 16 },
    {
      bubble: part("speechBubble", { inset: 0 }),
      m_head: playerHead(96),
      m_lab_bibi: caption("", { maxWidth: 420, wrap: true }),
    },
  ),
);
export type VQGuildWorldPop = UI<typeof VQGuildWorldPop>;
