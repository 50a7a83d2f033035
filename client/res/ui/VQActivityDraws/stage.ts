/** What the places of the activities' draws share. */
import {
  column,
  component,
  controller,
  type Members,
  row,
  stack,
  transition,
  type UI,
} from "../../../../engine";
import { DECK } from "../VQActivity";
import {
  button,
  chip,
  colours,
  cost,
  entrance,
  itemCell,
  pageTitle,
  part,
  reddot,
  roundButton,
  screen,
  tick,
} from "../VQCommon";
import { steadyPicture } from "../VQCommon/steadyPicture";

export const PACKAGE = "VQActivityDraws";
export const ART = "dynamic/activityDraw";

/** A whole screen of its own picture. `members` stand in it; the hall lays its purse and tabs over it. */
export const drawStage = <D extends Members>(members: D) =>
  screen({
    m_place: steadyPicture(),
    ...members,
    m_name: pageTitle("", { left: 36, top: 156 }),
    m_timeBar: chip("", "dark", { left: 36, top: 240, height: 52 }),
    m_btn_info: roundButton("info", 84, { right: 30, top: 156 }),
    m_btn_gift: entrance("见面礼", "giftPack", undefined, { right: 20, top: 270, visible: false }),
    m_deck: row(
      { left: 0, right: 0, bottom: 0, height: DECK, padding: [16, 30, 0, 30] },
      {
        deckGround: part("bottomBar", { inset: 0, bleed: "bottom" }),
        m_btn_back: roundButton("back"),
      },
    ),
  });
export type DrawStage = UI<typeof DrawStage>;
const DrawStage = component(PACKAGE, "DrawStage", drawStage({}));

/** A draw, and below it what the player has of the price. */
const drawButton = (name: string, kind: "primary" | "blue") =>
  component(
    PACKAGE,
    name,
    column(
      { gap: 8, width: 380 },
      {
        m_btn: button("", { kind, size: "pair" }, { m_red: reddot() }),
        m_cost: cost({ dark: true, keepRoom: true }),
      },
    ),
  );
/** On the left of `DrawMany`, as on every screen. */
export const DrawOnce = drawButton("DrawOnce", "blue");
export const DrawMany = drawButton("DrawMany", "primary");
/** Where there is no other. */
export const DrawAlone = drawButton("DrawAlone", "primary");
export type DrawButton = UI<typeof DrawOnce>;

/** The buttons over the hall's tabs. */
export const drawFoot = <D extends Members>(members: D) =>
  row({ centerX: 0, bottom: DECK + 14, gap: 56, align: "end" }, { ...members });

export const skipTick = (options = {}) => tick("跳过动画", { dark: true, ...options });

/** A prize on the way of a light. `m_c2`: dark, passed, stopped at. */
export const LightCell = component(
  PACKAGE,
  "LightCell",
  stack(
    { width: 136, height: 136, pivot: 0.5 },
    {
      m_light: part("light", { inset: -70 }).shownOn("m_c2", 1, 2),
      m_item: itemCell(122),
      m_ring: part("cellRing", { inset: 4 }).shownOn("m_c2", 1, 2),
      m_mark: chip("大奖", "gold", { centerX: 0, top: -22, height: 42 }).shownOn("m_c1", 1),
      m_c1: controller(2),
      m_c2: controller(3),
      /** The light comes by. */
      m_t0: transition([{ duration: 0.3, from: { scale: 1.14 }, ease: "cubicOut" }]),
      /** It stays. */
      m_t1: transition([
        { duration: 0.18, to: { scale: 1.3 }, ease: "cubicOut" },
        { at: 0.18, duration: 0.4, from: { scale: 1.3 }, ease: "backOut" },
      ]),
      /** It stays on a great prize. */
      m_t2: transition([
        { duration: 0.22, to: { scale: 1.6, rotation: -8 }, ease: "cubicOut" },
        { at: 0.22, duration: 0.2, to: { scale: 1.6, rotation: 8 } },
        { at: 0.42, duration: 0.5, from: { scale: 1.6, rotation: 8 }, ease: "backOut" },
      ]),
    },
  ),
);
export type LightCell = UI<typeof LightCell>;

/** A reward on the way: for a round, a layer. `m_c1`: to come, within reach, claimed. */
export const MilestoneCell = component(
  PACKAGE,
  "MilestoneCell",
  column(
    { width: 150, gap: 2 },
    {
      m_item: itemCell(112).on("m_c1", { 0: { tint: colours.inTheDark } }),
      m_title: chip("", "dark", { height: 44 }),
      /** Of two things the second. */
      m_second: itemCell(70)
        .with({ left: 0, top: 50 })
        .on("m_c1", { 0: { tint: colours.inTheDark } }),
      m_red: reddot().with({ right: 8, top: 0 }),
      m_c1: controller(3),
    },
  ),
);
export type MilestoneCell = UI<typeof MilestoneCell>;
