/*
 * Lays out the main screen with its five tabs and the soul fire page, where ten lights burn in an
 * open ring. The main screen is a shell: it owns the deck with the tabs and two empty holders into
 * which pages are put. The ring is computed once, when the module loads: lightAt turns an index
 * into a point, lights puts a Light on each point, links lays a Line between neighbours, and Star
 * joins both into one component. The soul fire view then adds the lamp, the lamp list, the
 * attributes and the buttons around it.
 */
import {
  column,
  component,
  controller,
  group,
  holder,
  list,
  loader,
  row,
  shape,
  spacer,
  stack,
  transition,
  type UI,
} from "../../../../engine";
import {
  button,
  entrance,
  heading,
  nameText,
  note,
  onPaper,
  pageSheet,
  part,
  plaque,
  reddot,
  valueLine,
} from "../VQCommon";
import { deck, deckTabs, giftPaper, placeScreen } from "../VQEquip/frames";
import { CostItem, DECK, LampCell, PACKAGE, placeOf, soulURL, stand } from "./parts";

/**
 * The tabs are numbered from 0, so page 4 of m_tab is the fifth one, the gifts, and brings up the
 * paper behind them. Putting a tab in front of it means moving that 4 too. m_loadPos covers the
 * whole screen, while m_giftPos stops DECK - 40 = 130 above the bottom.
 */
export const UI_VQHQMainView = component(
  PACKAGE,
  "VQHQMainView",
  placeScreen("魂灯", "dynamic/ui/uibg/soul-blue.jpg", {
    paper: giftPaper().shownOn("m_tab", 4),
    m_loadPos: holder({ inset: 0 }),
    /** The gifts end above the deck. */
    m_giftPos: holder({ left: 0, right: 0, top: 0, bottom: DECK - 40 }),
    m_deck: deck({
      tabs: deckTabs("m_tab", {
        m_tab0: "魂灯",
        m_tab1: "魂盘",
        m_tab2: "招魂",
        m_tab3: "商店",
        m_tab4: "礼包",
      }),
    }),
  }),
);
export type UI_VQHQMainView = UI<typeof UI_VQHQMainView>;

/**
 * Both the spacing and the member names follow from this count. It must be at least 2, because the
 * arc is divided by LIGHTS - 1.
 */
const LIGHTS = 10;
/**
 * Here width and height are the radii of an ellipse about x and y, not its full size: the ring can
 * reach from 130 to 950 across. Angles are in degrees and y grows downwards, so 128 lies at the
 * lower left. The span of 284 ends at 412, which is 52, and leaves 76 degrees open at the bottom.
 */
const RING = { x: 540, y: 700, width: 410, height: 392, from: 128, span: 284 };

/** From the lower left round to the lower right. */
const lightAt = (at: number): [x: number, y: number] => {
  // Dividing by LIGHTS - 1 puts the last light exactly at the end of the arc. Index 0 gives 128
  // degrees and about (288, 1009); index 9 gives 412 degrees and about (792, 1009), its mirror
  // image.
  const turn = ((RING.from + (at * RING.span) / (LIGHTS - 1)) * Math.PI) / 180;
  return [RING.x + RING.width * Math.cos(turn), RING.y + RING.height * Math.sin(turn)];
};

/** A light of the soul fire: `m_c1` off, lit; `m_full` while the whole layer burns. */
export const Light = component(
  PACKAGE,
  "Light",
  group(
    { width: 112, height: 136, pivot: 0.5, touchable: false },
    {
      halo: part("light", { inset: -46, quality: 5, alpha: 0.8 }).shownOn("m_full", 1),
      flash: part("light", { inset: -90, quality: 5, alpha: 0 }),
      m_off: loader(soulURL("fire_0"), { inset: 0 }).shownOn("m_c1", 0),
      m_lit: loader(soulURL("fire_1"), { inset: 0, pivot: 0.5 }).shownOn("m_c1", 1),
      m_c1: controller(2),
      m_full: controller(2),
      m_glow: transition(
        [
          { target: "m_lit", duration: 0.8, to: { scale: 1.05 }, ease: "quadInOut" },
          { target: "m_lit", at: 0.8, duration: 0.8, to: { scale: 1 }, ease: "quadInOut" },
        ],
        { repeat: -1 },
      ),
      m_t0: transition([
        { target: "m_lit", duration: 0.4, from: { scale: 0.2, alpha: 0 }, ease: "backOut" },
        { target: "flash", duration: 0.6, from: { alpha: 1 } },
      ]),
      m_fullAni: transition(
        [
          { target: "halo", duration: 0.9, from: { alpha: 0.5 }, to: { alpha: 1 } },
          { target: "halo", at: 0.9, duration: 0.9, to: { alpha: 0.5 } },
        ],
        { repeat: -1 },
      ),
    },
  ),
);
/**
 * The flash rests at alpha 0 and is seen just while m_t0 plays. m_glow and m_t0 both drive the
 * scale of m_lit, so playing them at the same time makes them compete for it. m_fullAni moves the
 * halo, which is visible only with m_full at 1.
 */
export type Light = UI<typeof Light>;

/** Joins two lights. */
export const Line = component(
  PACKAGE,
  "Line",
  group(
    { width: 100, height: 12, pivot: 0.5, touchable: false },
    {
      dark: shape("#0C1A24", { inset: 0, radius: 6, alpha: 0.55 }),
      lit: shape("#FFE08A", { inset: 2, radius: 4 }).shownOn("m_c1", 1),
      m_c1: controller(2),
      m_ani: transition(
        [
          { target: "lit", duration: 0.8, from: { alpha: 0.55 }, to: { alpha: 1 } },
          { target: "lit", at: 0.8, duration: 0.8, to: { alpha: 0.55 } },
        ],
        { repeat: -1 },
      ),
    },
  ),
);
/**
 * The dark strip stays under the lit one, so an unlit link is still visible. m_ani takes 1.6
 * seconds a round, the same as m_glow on a light, so the two pulse in step if started together.
 */
export type Line = UI<typeof Line>;

/**
 * These are the indices 0 to 9, from which the member names are built.
 */
const lightNames = Array.from({ length: LIGHTS }, (_, at) => at);

const lights = Object.fromEntries(
  lightNames.map((at) => {
    // lightAt gives the centre of a light, but x and y place its corner, so half of its 112 by 136
    // is taken off. A change to the size of Light needs the same change here.
    const [x, y] = lightAt(at);
    return [`m_light${at}`, Light.with({ x: x - 56, y: y - 68 })];
  }),
);

/**
 * Starting at index 1 gives every link a light before it: ten lights make nine links, and m_line0
 * joins m_light0 and m_light1.
 */
const links = Object.fromEntries(
  lightNames.slice(1).map((at) => {
    // A link is 84 shorter than the distance between two centres, which leaves 42 free at either
    // end for the flames. It is placed unrotated about the midpoint and then turned around its own
    // middle, which relies on the pivot of 0.5 in Line. Between lights 0 and 1 the distance is
    // about 217, so the link is about 133 long; the 6 is half its height of 12.
    const [[x1, y1], [x2, y2]] = [lightAt(at - 1), lightAt(at)];
    const width = Math.hypot(x2 - x1, y2 - y1) - 84;
    const rotation = (Math.atan2(y2 - y1, x2 - x1) * 180) / Math.PI;
    const place = { x: (x1 + x2 - width) / 2, y: (y1 + y2) / 2 - 6, width, rotation };
    return [`m_line${at - 1}`, Line.with(place)];
  }),
);

/** The ring: `m_light0` to `m_light9`, and `m_line0` to `m_line8` between them. */
const Star = component(
  PACKAGE,
  "Star",
  group({ x: 0, y: 0, width: 1080, height: 1200, touchable: false }, { ...links, ...lights }),
);

/**
 * m_c2 decides the foot: the two lighting buttons, the button to rise a layer, or the closing
 * line. They share one stack of fixed height, so the sheet does not shift when the state changes.
 * The lamp list does not scroll and is sized for six cells: 6 * 152 + 5 * 12 + 2 * 10 = 992 of its
 * 1000. m_num rests at alpha 0, and m_giveAni shows it for 0.6 seconds in all.
 */
export const UI_VQHQHunLingView = component(
  PACKAGE,
  "VQHQHunLingView",
  group(
    { inset: 0 },
    {
      m_bg: placeOf("soul-blue"),
      scene: group(
        { width: 1080, height: 2160, centerX: 0, centerY: 0 },
        {
          m_star: Star,
          ...stand(540, 1080, 2),
          /** How many burn, as they catch fire together. */
          give: group(
            { x: 340, y: 520, width: 400, height: 130, touchable: false },
            {
              m_num: nameText("", { centerX: 0, y: 20, fontSize: 88, alpha: 0, pivot: 0.5 }),
              m_giveAni: transition([
                {
                  target: "m_num",
                  duration: 0.25,
                  from: { scale: 0.5, alpha: 1 },
                  to: { scale: 1, alpha: 1 },
                  ease: "backOut",
                },
                { target: "m_num", at: 0.25, duration: 0.35, from: { alpha: 1 }, to: { alpha: 0 } },
              ]),
            },
          ),
          name: column({ centerX: 0, y: 1058, touchable: false }, { m_name: plaque("") }),
          m_list_lamp: list(LampCell, {
            layout: "row",
            centerX: 0,
            y: 1176,
            width: 1000,
            height: 190,
            padding: 10,
            gap: 12,
            scroll: false,
          }),
        },
      ),
      left: column(
        { left: 26, top: 200, gap: 64 },
        {
          m_btn_form: entrance("养灯", "soulLamp", 104),
          m_btn_zhu: entrance("本事", "book", 104),
        },
      ),
      right: column(
        { right: 26, top: 200, gap: 64 },
        { m_btn_attr: entrance("属性", "info", 104) },
      ),
      sheet: pageSheet(
        { height: 790, gap: 16 },
        {
          head: row(
            { fillX: true, justify: "between", height: 60 },
            { m_txt_level: heading(""), m_txt_layer: note("", { fontSize: 36 }) },
          ),
          m_list_prop: list(
            component(PACKAGE, "FireProp", row({ width: 436 }, { m_line: valueLine() })),
            // The first light brings its first line, and no button moves below the thumb.
            { columns: 2, gap: 52, lineGap: 2, fillX: true, grow: 1, scroll: false },
          ),
          costs: row(
            { fillX: true, height: 150, gap: 20, justify: "between" },
            {
              m_list_cost: list(CostItem, { layout: "row", gap: 6, scroll: false }),
              m_none: note("点一盏，全队都暖和一点", { grow: 1, wrap: true, align: "right" }),
            },
          ),
          foot: stack(
            { fillX: true, height: 140 },
            {
              lighting: row(
                { gap: 40 },
                {
                  m_btn_one: button("点一盏", { kind: "blue", size: "pair" }),
                  m_btn_ten: button("点满一圈", { size: "pair" }),
                },
              ).shownOn("m_c2", 0),
              m_btn_up: button("升一层", { size: "main" }, { m_red: reddot() }).shownOn("m_c2", 1),
              top: heading("魂火已经烧到最旺", { color: onPaper.gain }).shownOn("m_c2", 2),
            },
          ),
          overDeck: spacer(DECK - 40),
        },
      ),
      /** 1 once the fire is high enough to fill a layer at one stroke. */
      m_c1: controller(2),
      /** 0 lights are missing, 1 the layer can rise, 2 the top. */
      m_c2: controller(3),
    },
  ),
);
export type UI_VQHQHunLingView = UI<typeof UI_VQHQHunLingView>;
