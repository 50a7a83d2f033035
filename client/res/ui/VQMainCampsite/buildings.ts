/*
 * Builds the table of the camp's buildings, which the camp's content spreads into its own members.
 * Each entry goes through `building`, which stands a picture on its plot, adds name plate, lock
 * look and the two animations, and sets the drawing order. Most entries need nothing more; the
 * cave, the crack and the drill bring members of their own, which show only once the building is
 * open.
 */
import { type CampPlot, campPlots } from "../../../../art/scenes/places/campPlots";
import {
  component,
  controller,
  group,
  holder,
  loader,
  type Members,
  row,
  stack,
  transition,
  type UI,
  UIButton,
} from "../../../../engine";
import { caption, part, reddot, sign } from "../VQCommon";

export const PACKAGE = "VQMainCampsite";
/** The camp reaches this far above and below the design's screen, for longer phones. */
export const MARGIN = 240;

/**
 * The plot's key doubles as the picture's name: `campURL("fire")` gives `dynamic/camp/fire.png`. A
 * new plot therefore needs a picture called after its key.
 */
export const campURL = (name: string): string => `dynamic/camp/${name}.png`;

/** What takes a building's taps, and the middle of its foot in that. */
const SIZE = { width: 270, height: 310 };
/**
 * Half of the 270 width, and 74 above the lower edge, which leaves room for the plate of 54
 * beneath the foot.
 */
const FOOT = { x: 135, y: 236 };
/** The unlit look of what is not built yet. */
const UNLIT = "#52707F";

/** A place for a skeleton, whose origin is the building's foot. */
const atFoot = () => holder({ ...FOOT, width: 0, height: 0, touchable: false });

/** `m_ctr_lock`: 0 locked, 1 open. `m_open` plays when it is built, `m_press` at a tap. */
const building = <D extends Members>(plot: CampPlot, name: string, extra: D) => {
  // The plot gives the foot in the design's screen, without `MARGIN`. A plot at (1000, 900) puts
  // the box at x 1000 − 135 = 865 and y 240 + 900 − 236 = 904, so the foot comes to 1140 in the
  // taller camp.
  const [x, y] = campPlots[plot];
  // The picture's pivot, 0.85 of 410, lies about at the foot, so `m_press` and `m_open` squash it
  // against the ground. The sorting order is the plain plot y: a building lower on the screen
  // covers those behind it. An empty name hides the plate, and the red dot inside goes with it.
  return component(
    PACKAGE,
    `Building_${plot}`,
    group(
      { ...SIZE, x: x - FOOT.x, y: MARGIN + y - FOOT.y, opaque: true },
      {
        m_btn: loader(campURL(plot), {
          x: FOOT.x - 190,
          y: FOOT.y - 350,
          width: 380,
          height: 410,
          pivotX: 0.5,
          pivotY: 0.85,
          touchable: false,
        }).on("m_ctr_lock", { 0: { color: UNLIT } }),
        built: group({ inset: 0, touchable: false }, extra).shownOn("m_ctr_lock", 1),
        plate: row(
          { centerX: 0, bottom: 0, height: 54, gap: 6, padding: [0, 26], visible: name !== "" },
          {
            bg: part("strip", { inset: 0 }),
            lock: part("padlock").shownOn("m_ctr_lock", 0),
            m_txt_name: caption(name).on("m_ctr_lock", { 0: { color: "#A9C4C9" } }),
            dot: group({ inset: 0 }, { m_comp_red: reddot("dot", 6) }).shownOn("m_ctr_lock", 1),
          },
        ),
        m_ctr_lock: controller(2),
        m_press: transition([
          {
            target: "m_btn",
            duration: 0.24,
            from: { scaleX: 1.06, scaleY: 0.92 },
            ease: "backOut",
          },
        ]),
        m_open: transition([
          { target: "m_btn", duration: 0.6, from: { scaleX: 0.7, scaleY: 0.3 }, ease: "backOut" },
          { target: "plate", at: 0.3, duration: 0.4, from: { offsetY: 30, alpha: 0 } },
        ]),
      },
    ),
    UIButton,
  ).setup((made) => (made.sortingOrder = y));
};

const plain = (plot: CampPlot, name: string) => building(plot, name, {});
/**
 * Holds just what every building has. Members passed as `extra`, such as `m_spine`, are missing
 * from this type and must be reached through the entry's own.
 */
export type CampBuilding = UI<ReturnType<typeof plain>>;

/**
 * Hangs above the cave: from −110 with a height of 108 it ends 2 above the building's box.
 */
const CaveBubble = component(
  PACKAGE,
  "CaveBubble",
  stack(
    { centerX: 0, top: -110, width: 120, height: 108 },
    {
      m_bubble: stack(
        { inset: 0 },
        { bg: part("markBubble", { inset: 0 }), coin: sign("coin", 72) },
      ),
      m_ctr_qipao: controller(2),
    },
  ),
);

/** Where the ten books of the experience camp lie. */
const book = (index: number) =>
  sign("book", 52, { x: 10 + (index % 5) * 30 + (index > 4 ? 15 : 0), y: index > 4 ? 196 : 172 });

/**
 * Keys are the members the game code uses and may differ from the plot's key, as `m_comp_rich` on
 * "ferry". The books lie in two rows of five, the second 15 further right and 24 lower: `book(7)`
 * is at x 10 + 60 + 15 = 85, y 196. In `m_t1` a book swells to 2.4, rises by 90 while fading, and
 * at 0.6 is put back unseen, ready for the next play.
 */
export const buildings = {
  m_comp_cave: building("cave", "挂机洞", {
    m_spine: atFoot(),
    m_effect: loader("", { x: FOOT.x - 110, y: -170, width: 220, height: 220 }),
    m_comp_qipao: CaveBubble,
    m_img_jt: sign("levelUp", 64, { right: -10, bottom: 40 }),
    m_ctr_red_state: controller(2),
  }),
  m_comp_sercet: plain("secret", "通缉首领"),
  m_btn_yaominglu: plain("library", "仙名录"),
  m_comp_sjboss: plain("bounties", "每日悬赏"),
  m_comp_email: plain("mail", "信箱"),
  m_btn_auctionCompany: plain("auction", "拍卖行"),
  m_petTower: plain("pagoda", "灵兽塔"),
  m_comp_rich: plain("ferry", "骰子远征"),
  m_comp_difeng: building("crack", "地裂", { m_spine: atFoot() }),
  m_gem: plain("gems", "宝石屋"),
  m_comp_exp: building("drill", "历练营", {
    m_pile: group(
      { inset: 0 },
      {
        m_img_icon0: book(0),
        m_img_icon1: book(1),
        m_img_icon2: book(2),
        m_img_icon3: book(3),
        m_img_icon4: book(4),
        m_img_icon5: book(5),
        m_img_icon6: book(6),
        m_img_icon7: book(7),
        m_img_icon8: book(8),
        m_img_icon9: book(9),
      },
    ),
    m_img_pos: sign("book", 52, { x: FOOT.x - 26, y: -20, pivot: 0.5, alpha: 0 }),
    m_t1: transition([
      { target: "m_img_pos", duration: 0.2, from: { alpha: 1 }, to: { scale: 2.4, alpha: 1 } },
      { target: "m_img_pos", at: 0.2, duration: 0.4, to: { offsetY: -90, alpha: 0 } },
      { target: "m_img_pos", at: 0.6, to: { offsetY: 0, scale: 1 } },
    ]),
  }),
  m_comp_bag: plain("bag", "背包"),
  m_comp_fire: plain("fire", "伙伴"),
  m_comp_dog: plain("kennel", "小黄的窝"),
  m_petLottery: plain("altar", "招灵"),
  m_horcrux: plain("lamps", "魂灯"),
  m_comp_room: plain("silentTower", "静塔"),
  m_btn_shop: plain("market", "黑市"),
  m_comp_daily: plain("kitchen", ""),
  m_comp_store: plain("chests", "储物箱"),
  m_animal: plain("beast", "神兽"),
};
export type BuildingName = keyof typeof buildings;
