/** The wheels of the evening fair, and the roulettes of the lands. */
import {
  column,
  component,
  controller,
  group,
  loader,
  row,
  stack,
  transition,
  type UI,
  UIButton,
} from "../../../engine";
import {
  bodyOnDark,
  button,
  caption,
  dialogFrame,
  entrance,
  ground,
  heading,
  icon,
  itemCell,
  labelled,
  note,
  paragraph,
  part,
  progressBar,
  strip,
  tick,
  widget,
} from "./VQCommon";
import { deck, deckTabs, placeScreen } from "./VQEquip/frames";

const PACKAGE = "VQTurntable";
/**
 * The background of both full screens here, the lucky wheel and the fair with its two tabs.
 */
export const FAIR_URL = "dynamic/ui/VQTurntable/bg.png";
const ART = "dynamic/ui/VQTurntable";
/**
 * Width and height of a wheel. slotsAround takes half of it as the middle, so a group that holds
 * such slots must be this size too, or the circle will sit off centre.
 */
const WHEEL = 980;
/**
 * Side of a prize's square. Half of it is taken off each place on the circle, because x and y name
 * the upper left corner and not the middle.
 */
const SLOT = 148;

/** A prize on a wheel: lit as the light passes, ticked off once it is won. */
export const WheelSlot = component(
  PACKAGE,
  "WheelSlot",
  stack(
    { width: SLOT, height: SLOT, pivot: 0.5 },
    {
      m_lit: part("light", { inset: -56 }).shownOn("m_c1", "lit"),
      m_item: itemCell(128),
      ring: part("cellRing", { inset: 2 }).shownOn("m_c1", "lit"),
      m_c1: controller("plain", "lit"),
      m_t0: transition([{ duration: 0.3, from: { scale: 0.2, alpha: 0 }, ease: "backOut" }]),
    },
  ),
);
/**
 * The glow reaches 56 beyond the slot on each side, 260 across in all, and is declared before the
 * item so that it lies behind it; the ring comes after and lies in front. m_t0 names no target, so
 * it works on the slot itself, and the pivot makes the slot grow from its middle.
 */
export type WheelSlot = UI<typeof WheelSlot>;

/**
 * Counts from 0 and stops before count: range(3) gives 0, 1, 2, and range(0) gives an empty array.
 */
const range = (count: number) => Array.from({ length: count }, (_, at) => at);

/**
 * Spreads over a union: SlotKeys<0 | 1> is "m_slot0" | "m_slot1". Object.fromEntries knows no key
 * names, so the cast in slotsAround uses this to let a view's slots be reached by name.
 */
type SlotKeys<N extends number> = `m_slot${N}`;
type Twelve = 0 | 1 | 2 | 3 | 4 | 5 | 6 | 7 | 8 | 9 | 10 | 11;

/** Slots around the middle of a wheel, the first at the top. */
const slotsAround = (count: number, radius: number) =>
  Object.fromEntries(
    range(count).map((at) => {
      // The angle from the top, in radians. Of twelve slots, number 3 gets a quarter turn.
      const turn = (at * 2 * Math.PI) / count;
      // Sine for x and minus cosine for y put slot 0 at the top and run clockwise, as y grows
      // downward. With a radius of 342, slot 0 lands at 416, 74 and slot 3 at 758, 416.
      const x = WHEEL / 2 + Math.sin(turn) * radius - SLOT / 2;
      const y = WHEEL / 2 - Math.cos(turn) * radius - SLOT / 2;
      return [`m_slot${at}`, WheelSlot.with({ x, y })];
    }),
  ) as Record<SlotKeys<Twelve>, typeof WheelSlot>;

/** The button in the middle of a wheel, with what a turn costs. */
const drawButton = () =>
  widget(
    "WheelButton",
    stack(
      { width: 340, height: 340, centerX: 0, centerY: 0 },
      {
        m_bg: part("mainAction", { inset: 14 }),
        words: column(
          { gap: 2 },
          {
            m_title: caption("转一回", { fontSize: 52 }),
            price: row(
              { gap: 4 },
              {
                m_icon: icon("", 52),
                m_has: caption("", { fontSize: 40 }).on("m_state", { short: { color: "#FF9C88" } }),
                m_cost: caption("", { fontSize: 40 }),
              },
            ),
          },
        ),
        m_state: controller("enough", "short"),
      },
    ),
    UIButton,
  );

/**
 * Built on each call, for the two views that use it. The slots' middles lie 342 from the centre
 * and their near edges about 268 at the top and the sides, while the button reaches 170, so it
 * stays clear of them. The button is declared last and lies over the ring.
 */
const luckyWheel = () =>
  group(
    { centerX: 0, centerY: 90, width: WHEEL, height: WHEEL },
    {
      ring: loader(`${ART}/ring.png`, { inset: 0 }),
      ...slotsAround(12, 342),
      m_btn_reward: drawButton(),
    },
  );

/**
 * The wheel as a screen of its own, with title, background and a deck that carries only a hint.
 * UI_VQTurntable3View shows the same wheel without these.
 */
export const UI_VQTurntableView = component(
  PACKAGE,
  "VQTurntableView",
  placeScreen("幸运转盘", FAIR_URL, {
    wheel: luckyWheel(),
    m_btn_desc: entrance("说明", "question", undefined, { right: 26, top: 210 }),
    m_btn_bag: entrance("背包", "bag", undefined, { left: 26, top: 210 }),
    m_btn_jump: tick("跳过动画", { dark: true, centerX: 0, bottom: 260 }),
    deck: deck({ hint: caption("停在哪儿，看它心情", { grow: 1, fontSize: 34 }) }),
  }),
);
export type UI_VQTurntableView = UI<typeof UI_VQTurntableView>;

/**
 * A bare layer with no background, title or deck, so it needs a screen behind it. The wheel has
 * the same names as in UI_VQTurntableView, m_slot0 to m_slot11 and m_btn_reward, and adds a bar
 * for progress, shown as value and maximum.
 */
export const UI_VQTurntable3View = component(
  PACKAGE,
  "VQTurntable3View",
  group(
    { inset: 0 },
    {
      wheel: luckyWheel(),
      m_btn_desc: entrance("说明", "question", undefined, { right: 26, top: 210 }),
      m_hint: strip("今天转盘送过你签了", { centerX: 0, top: 236 }),
      foot: column(
        { left: 0, right: 0, bottom: 220, gap: 16 },
        {
          m_tip: bodyOnDark("", { markup: true }),
          m_bar: progressBar("gold", { width: 620, height: 40, titleType: "valueAndMax" }),
          m_btn_jump: tick("跳过动画", { dark: true }),
        },
      ),
    },
  ),
);
export type UI_VQTurntable3View = UI<typeof UI_VQTurntable3View>;

/**
 * m_pointer is a box of 2 by 2 on the wheel's middle, and turning it swings the hand around that
 * point. The hand runs from -109 to 111 across and from -329 to 111 down, so its hub is on the
 * box's middle with 330 above it and 110 below. The ten slots lie at 334 and are declared later,
 * which puts the tip under a prize. m_btn_opera is an empty square of 200 that takes the taps over
 * the hub. m_run and m_idle change only scale, so they leave the pointer's angle alone.
 */
export const UI_VQBonusVoucherTurntableView = component(
  PACKAGE,
  "VQBonusVoucherTurntableView",
  group(
    { inset: 0 },
    {
      wheel: group(
        { centerX: 0, centerY: 90, width: WHEEL, height: WHEEL },
        {
          disc: loader(`${ART}/disc.png`, { inset: 0 }),
          // Its tip ends behind the prize, whose number stays readable.
          m_pointer: stack(
            { centerX: 0, centerY: 0, width: 2, height: 2, pivot: 0.5, touchable: false },
            { hand: loader(`${ART}/hand.png`, { x: -109, y: -329, width: 220, height: 440 }) },
          ),
          ...slotsAround(10, 334),
          m_btn_opera: widget(
            "PointerButton",
            stack({ width: 200, height: 200, centerX: 0, centerY: 0 }, {}),
            UIButton,
          ),
        },
      ),
      m_btn_desc: entrance("说明", "question", undefined, { right: 26, top: 210 }),
      m_btn_month: entrance("月卡", "monthlyCard", undefined, { left: 26, top: 210 }),
      foot: column(
        { left: 0, right: 0, bottom: 220, gap: 14 },
        {
          m_count: strip("{count}"),
          progress: row(
            { gap: 16 },
            {
              m_bar: progressBar("gold", { width: 560, height: 40 }),
              m_amount: bodyOnDark("{need}"),
              m_bonus: labelled("goldChip", "", { height: 50 }),
            },
          ),
          m_btn_jump: tick("跳过动画", { dark: true }),
        },
      ),
      m_full: controller("normal", "full"),
      m_run: transition([
        { target: "disc", duration: 0.3, to: { scale: 1.015 }, ease: "cubicOut" },
      ]),
      m_idle: transition([
        { target: "m_pointer", duration: 0.9, to: { scale: 1.04 } },
        { target: "m_pointer", at: 0.9, duration: 0.9, to: { scale: 1 } },
      ]),
    },
  ),
);
export type UI_VQBonusVoucherTurntableView = UI<typeof UI_VQBonusVoucherTurntableView>;

/**
 * The frame around the two wheels: m_loadPos is an empty layer for the page of the chosen tab, and
 * it comes before the deck so that the tabs stay on top.
 */
export const UI_VQBonusVoucherMainView = component(
  PACKAGE,
  "VQBonusVoucherMainView",
  placeScreen("灯市转盘", FAIR_URL, {
    m_loadPos: group({ inset: 0 }, {}),
    deck: deck({
      tabs: deckTabs("m_tab", { m_tab0: "幸运转盘", m_tab1: "福利转盘" }),
    }),
  }),
);
export type UI_VQBonusVoucherMainView = UI<typeof UI_VQBonusVoucherMainView>;

/**
 * Measures of the ring in cells and units. The ring is 6 * 128 + 5 * 8 = 808 wide and 7 * 128 + 6
 * * 8 = 944 high, and the board in UI_VQTurntable2View has these sizes written out. A change here
 * must be carried over there.
 */
const RING = { columns: 6, rows: 7, side: 128, gap: 8 };

/** The places of a ring of 22, clockwise from the upper left. */
export const ringPlaces = (): [x: number, y: number][] => {
  const { columns, rows, side, gap } = RING;
  const [right, bottom] = [columns - 1, rows - 1];
  // Four runs, one for each side. The top and bottom rows own the corners, and the sides take only
  // rows - 2 cells, so no corner comes twice: 6 + 5 + 6 + 5 = 22. The bottom counts x down and the
  // left side counts y down, which keeps the order clockwise; a light that moves by index would
  // jump otherwise.
  const cells: [number, number][] = [
    ...range(columns).map((x): [number, number] => [x, 0]),
    ...range(rows - 2).map((y): [number, number] => [right, y + 1]),
    ...range(columns).map((x): [number, number] => [right - x, bottom]),
    ...range(rows - 2).map((y): [number, number] => [0, bottom - 1 - y]),
  ];
  // From cells to units, 136 apart. Place 6 is cell 5, 1 and lies at 680, 136; place 11 is the
  // lower right corner at 680, 816; place 21 is back under the first at 0, 136.
  return cells.map(([x, y]) => [x * (side + gap), y * (side + gap)]);
};

/**
 * Takes its side from RING, so it fits the places that ringPlaces gives. Glow and ring answer to
 * "lit" as on a WheelSlot, but the glow reaches only 40 outward.
 */
export const RouletteSlot = component(
  PACKAGE,
  "RouletteSlot",
  stack(
    { width: RING.side, height: RING.side, pivot: 0.5 },
    {
      m_lit: part("light", { inset: -40 }).shownOn("m_c1", "lit"),
      m_item: itemCell(116),
      ring: part("cellRing", { inset: 0 }).shownOn("m_c1", "lit"),
      m_c1: controller("plain", "lit"),
      m_t0: transition([{ duration: 0.26, from: { scale: 0.2, alpha: 0 }, ease: "backOut" }]),
    },
  ),
);

/**
 * m_ring starts empty and has the measure of the ring. The plaque lies inside it from 148 to 660
 * across and from 148 to 796 down, which leaves 20 to the slots on each side. m_state decides how
 * it ends: "open" shows the draw button and the foot, "done" hides both and shows the closing
 * words instead.
 */
export const UI_VQTurntable2View = component(
  PACKAGE,
  "VQTurntable2View",
  dialogFrame(
    { title: "", titleKey: "m_title", gap: 20 },
    {
      m_desc: paragraph(""),
      board: group(
        { width: 808, height: 944 },
        {
          m_ring: group({ inset: 0 }, {}),
          middle: ground(
            "plaque",
            { x: 148, y: 148, width: 512, height: 648, justify: "center", gap: 26 },
            {
              m_pic: icon("", 240),
              // It keeps its place, so that the button stays under the finger.
              news: group(
                { width: 300, height: 44 },
                {
                  m_spinning: group(
                    { inset: 0, visible: false },
                    { words: caption("转着呢……", { centerX: 0, fontSize: 36 }) },
                  ),
                },
              ),
              held: row(
                { gap: 8 },
                { m_hasIcon: icon("", 52), m_has: caption("{has}", { fontSize: 36 }) },
              ),
              m_btn_reward: button("{count}", { width: 340, height: 130, icon: "" }).shownOn(
                "m_state",
                "open",
              ),
              done: heading("每一格都转到了", { color: "#FFE08A" }).shownOn("m_state", "done"),
            },
          ),
        },
      ),
      foot: row(
        { fillX: true, justify: "between" },
        {
          m_btn_jump: tick("跳过动画"),
          m_btn_desc: button("说明", { kind: "plain", size: "row" }),
        },
      ).shownOn("m_state", "open"),
      hint: note("每格只中一次，转满就没有了"),
      m_state: controller("open", "done"),
    },
  ),
);
export type UI_VQTurntable2View = UI<typeof UI_VQTurntable2View>;
