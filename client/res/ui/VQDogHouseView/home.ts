/*
 * Builds the two home screens, the own one and a visited one, and the small pieces that go with
 * them. Both screens spread `common()` first, so the house and its backdrop lie beneath the bars
 * and buttons that follow. Their `m_mode` controller takes controls away on page 1 to clear the
 * view of the house. `FloatNumber` and `ReviveView` are members of neither screen and have to be
 * made and added by their user.
 */
import {
  column,
  component,
  controller,
  group,
  holder,
  row,
  shape,
  stack,
  transition,
  type UI,
} from "../../../../engine";
import {
  button,
  caption,
  entrance,
  icon,
  mainAction,
  numberText,
  part,
  plaque,
  rimReddot,
  roundButton,
  screen,
} from "../VQCommon";
import { friendshipBar, needsBar } from "./bars";
import { HouseScene, PACKAGE } from "./house";

/**
 * The first member of `common()` has this colour and fills the screen, so it shows wherever the
 * house does not reach.
 */
const NIGHT = "#0F2E36";
/**
 * A bare anchor: it has no size and takes no touches, so it can lie over the house without
 * catching taps. What it holds is placed around it by negative offsets: the body of `FloatNumber`
 * is 180 by 60 at -90, -30, which puts its middle on the point.
 */
const POINT = { width: 0, height: 0, touchable: false };
/**
 * The margin of 26 on the right matches the one the bars keep on the left.
 */
const SIDE = { right: 26, gap: 64 };

/** Points the way to the dog while he is out of sight. */
const FarDog = component(
  PACKAGE,
  "FarDog",
  stack(
    { width: 132, height: 132, x: 0, y: 0, visible: false },
    {
      bg: part("medal", { inset: 0 }),
      m_img_icon: icon("", 104),
      m_arrow: icon("dynamic/sign/right.png", 44, { right: -34, centerY: 0 }),
    },
  ),
);

/** Rises from a bar and out at its end, for over it stands the next one. */
export const FloatNumber = component(
  PACKAGE,
  "FloatNumber",
  group(POINT, {
    body: row(
      { x: -90, y: -30, width: 180, height: 60, justify: "center", gap: 6 },
      { m_icon: icon("", 52), m_title: numberText("", { fontSize: 46 }) },
    ),
    m_t0: transition([
      { target: "body", duration: 0.16, from: { scale: 0.5 }, ease: "backOut" },
      {
        target: "body",
        at: 0.16,
        duration: 0.4,
        to: { offsetX: 240, offsetY: -20 },
        ease: "cubicOut",
      },
      { target: "body", at: 0.75, duration: 0.15, to: { alpha: 0 } },
    ]),
  }),
);

/** While he lies fainted: what wakes him. */
export const ReviveView = component(
  PACKAGE,
  "ReviveView",
  column(
    { centerX: 0, bottom: 330, width: 720, gap: 16, padding: [30, 40, 34, 40] },
    {
      bg: part("taskLine", { inset: 0 }),
      words: caption("小黄晕倒了。闻到肉香，他就会醒。", { fontSize: 36 }),
      m_btn_revive: button("叫醒他", { width: 420 }),
      price: row(
        { gap: 10 },
        { m_icon: icon("", 64), m_count: caption("", { fontSize: 36, markup: true }) },
      ),
    },
  ),
);
/**
 * Its bottom of 330 keeps it 20 clear of the foot, which is 310 high, when it is laid over one of
 * the home screens.
 */
export type ReviveView = UI<typeof ReviveView>;

/** What the own home and a visited one have in common. */
const common = () => ({
  night: shape(NIGHT, { inset: 0 }),
  m_deep: holder(POINT),
  m_house: HouseScene,
  /** Where the dog's bubble may begin: below the bars. */
  m_showPos: holder({ ...POINT, x: 26, y: 420 }),
  m_bubble: FarDog,
});

/** `m_mode`: 1 while furniture is chosen or the dog is fed: then only the house is seen. */
export const UI_VQDogHouseView = component(
  PACKAGE,
  "VQDogHouseView",
  screen({
    ...common(),
    needs: column(
      { left: 26, top: 76, gap: 12, align: "start" },
      { m_satiety: needsBar(), m_mood: needsBar(), m_friendship: friendshipBar() },
    ).shownOn("m_mode", 0),
    side: column(
      { ...SIDE, top: 96 },
      {
        m_btn_visit: entrance("串门", "house"),
        m_btn_like: entrance("获赞", "like"),
        m_btn_share: entrance("分享", "share"),
      },
    ).shownOn("m_mode", 0),
    foot: group(
      { left: 0, right: 0, bottom: 0, height: 310 },
      {
        edge: shape("#F0BC4E", { left: 0, right: 0, bottom: 186, height: 5 }),
        deck: shape("#143C52", { left: 0, right: 0, bottom: 0, height: 186, bleed: "bottom" }),
        m_btn_back: roundButton("back", 112, { left: 36, bottom: 56 }),
        m_ornamentBtn: entrance("饰品", "hat", 128, { centerX: -262, bottom: 76 }),
        m_btn_feed: mainAction(
          "喂食",
          "feed",
          { centerX: 0, bottom: 20 },
          { m_red: rimReddot(316) },
        ),
        m_furnitureBtn: entrance("家具", "furniture", 128, { centerX: 280, bottom: 76 }),
        m_btn_shop: entrance("铺子", "stall", 128, { centerX: 440, bottom: 76 }),
      },
    ).shownOn("m_mode", 0),
    m_mode: controller(2),
  }),
);
/**
 * The members of `common()` are part of this type too. `m_house` comes out as the `VQDogHouse`
 * class, because `HouseScene` is cast to it, so its methods can be called without another cast.
 */
export type UI_VQDogHouseView = UI<typeof UI_VQDogHouseView>;

/**
 * Here the bars start at 206 instead of 76, to leave room for the name plate at 84. The foot is
 * not tied to `m_mode`: on page 1 the name and the bars go, while the buttons stay. `m_btn_like`
 * gives a like here, whereas in the own home the button of that name stands among the side
 * entrances.
 */
export const UI_VQDogHouseVisitView = component(
  PACKAGE,
  "VQDogHouseVisitView",
  screen({
    ...common(),
    m_name: plaque("", { centerX: 0, top: 84, maxWidth: 640 }).shownOn("m_mode", 0),
    needs: column(
      { left: 26, top: 206, gap: 12, align: "start" },
      { m_satiety: needsBar(), m_mood: needsBar() },
    ).shownOn("m_mode", 0),
    foot: group(
      { left: 0, right: 0, bottom: 0, height: 310 },
      {
        edge: shape("#F0BC4E", { left: 0, right: 0, bottom: 186, height: 5 }),
        deck: shape("#143C52", { left: 0, right: 0, bottom: 0, height: 186, bleed: "bottom" }),
        m_btn_back: roundButton("back", 112, { left: 36, bottom: 56 }),
        m_btn_pet: entrance("摸摸", "pets", 128, { centerX: -262, bottom: 76 }),
        m_btn_feed: mainAction("喂食", "feed", { centerX: 0, bottom: 20 }),
        m_btn_like: entrance("点赞", "like", 128, { centerX: 290, bottom: 76 }),
      },
    ),
    m_mode: controller(2),
  }),
);
export type UI_VQDogHouseVisitView = UI<typeof UI_VQDogHouseVisitView>;
