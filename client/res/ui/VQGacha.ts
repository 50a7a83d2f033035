/** What every draw shares, and the page of the pools. */
import {
  column,
  component,
  group,
  holder,
  loader,
  row,
  stack,
  transition,
  type UI,
} from "../../../engine";
import { caption, dim, itemCell, labelled, part, priceButton, tick } from "./VQCommon";
import { deck, deckTabs, placeScreen } from "./VQEquip/frames";

const PACKAGE = "VQGacha";
export const SUMMONING_URL = "dynamic/ui/VQgacha/bg_lingshouchangjing.png";
export const PRIZE = { width: 196, height: 236 };
/** The draws lie above the deck, where a thumb reaches them. */
export const DRAW_ROW_BOTTOM = 206;

/** One thing that a draw has brought. It is hidden until it is revealed. */
export const PrizeCard = component(
  PACKAGE,
  "PrizeCard",
  stack(
    { ...PRIZE, pivot: 0.5 },
    {
      m_light: part("light", { centerX: 0, centerY: -20, width: 300, height: 300 }),
      body: column(
        // Level with the others, whose names have one line.
        { centerX: 0, top: 12, gap: 10, pivot: 0.5 },
        {
          m_item: itemCell(156),
          m_name: caption("", {
            maxWidth: PRIZE.width - 6,
            maxHeight: 84,
            fontSize: 32,
            wrap: true,
          }),
        },
      ),
      m_t0: transition([
        { target: "body", duration: 0.28, from: { scale: 0.3, alpha: 0 }, ease: "backOut" },
        { target: "m_light", duration: 0.5, from: { scale: 1.6 }, ease: "cubicOut" },
      ]),
    },
  ),
);
export type PrizeCard = UI<typeof PrizeCard>;

/** A pillar in which a prize comes down. */
export const LightPillar = component(
  PACKAGE,
  "LightPillar",
  group(
    { width: 180, height: 940, touchable: false },
    {
      m_pillar: loader("", { inset: 0, fill: "stretch", pivotX: 0.5, pivotY: 0.96 }),
      m_t0: transition([
        {
          target: "m_pillar",
          duration: 0.22,
          from: { scaleX: 0.1, scaleY: 0.5, alpha: 0 },
          ease: "cubicOut",
        },
        { target: "m_pillar", at: 0.22, duration: 0.5, to: { scaleX: 0.8 } },
      ]),
    },
  ),
);

const SLOTS = [
  [540, 1240],
  [330, 1300],
  [750, 1300],
  [170, 1240],
  [910, 1240],
  [430, 1190],
  [650, 1190],
  [260, 1180],
  [820, 1180],
  [540, 1340],
] as const;

const slot = (at: number) => holder({ x: SLOTS[at][0], y: SLOTS[at][1], width: 1, height: 1 });

/** Ten places for pillars of light, over a scene that darkens. */
export const GachaEffect = component(
  PACKAGE,
  "GachaEffect",
  group(
    { inset: 0 },
    {
      veil: dim(0.5),
      slots: group(
        { centerX: 0, centerY: 0, width: 1080, height: 2160 },
        {
          m_light7: slot(7),
          m_light8: slot(8),
          m_light5: slot(5),
          m_light6: slot(6),
          m_light3: slot(3),
          m_light4: slot(4),
          m_light0: slot(0),
          m_light1: slot(1),
          m_light2: slot(2),
          m_light9: slot(9),
        },
      ),
      m_open: transition([{ target: "veil", duration: 0.5, from: { alpha: 0 } }]),
    },
  ),
);
export type GachaEffect = UI<typeof GachaEffect>;

/** One draw and many, with the box that skips the light. */
export const drawButtons = () =>
  column(
    { left: 0, right: 0, bottom: DRAW_ROW_BOTTOM, gap: 18 },
    {
      m_btn_skip: tick("跳过动画", { dark: true }),
      buttons: row(
        { gap: 40 },
        {
          m_btn_one: priceButton("抽1次", { kind: "blue", width: 400, height: 144 }),
          m_btn_many: priceButton("抽10次", { width: 400, height: 144 }),
        },
      ),
    },
  );

export const guaranteeLabel = () =>
  labelled("strip", "", { height: 64, markup: true, visible: false });

export const UI_VQGachaView = component(
  PACKAGE,
  "VQGachaView",
  placeScreen("抽取", "", {
    m_loadPos: group({ inset: 0 }, {}),
    m_deck: deck({
      tabs: deckTabs("m_tab", { m_tab0: "弹弓寻宝", m_tab1: "招灵" }),
    }),
    m_show: transition(
      [{ target: "m_deck", duration: 0.26, from: { offsetY: 80, alpha: 0 }, ease: "cubicOut" }],
      {
        autoPlay: true,
      },
    ),
  }),
);
export type UI_VQGachaView = UI<typeof UI_VQGachaView>;
