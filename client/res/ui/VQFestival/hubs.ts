/** The grounds of the large festivals: what there is to do stands on them, each thing with its own place. */
import { festivalGrounds, type GroundName } from "../../../../art/scenes/places/festivalGrounds";
import {
  component,
  group,
  holder,
  list,
  loader,
  type Members,
  row,
  shape,
  transition,
  type UI,
  UIButton,
} from "../../../../engine";
import { DECK } from "../VQActivity";
import {
  chip,
  colours,
  entrance,
  labelled,
  nameText,
  noteOnDark,
  pageTitle,
  part,
  reddot,
  roundButton,
  screen,
} from "../VQCommon";
import { steadyPicture } from "../VQCommon/steadyPicture";
import { PACKAGE } from "./dayTasks";

/**
 * Both the button's own size and the sums in hub() use these, so that a button of another size
 * still stands on its spot.
 */
const [WIDTH, HEIGHT] = [330, 330];

/** A thing to do. It stirs a little, one after another. */
const HubButton = component(
  PACKAGE,
  "HubButton",
  group(
    { width: WIDTH, height: HEIGHT, opaque: true },
    {
      m_thing: loader("", { centerX: 0, bottom: 70, width: 250, height: 250 }),
      m_title: labelled("plaque", "", { centerX: 0, bottom: 0, minWidth: 230, height: 76 }),
      m_red: reddot().with({ right: 34, top: 238 }),
      m_t0: transition([
        {
          target: "m_thing",
          duration: 0.9,
          from: { offsetY: 0 },
          to: { offsetY: -14 },
          ease: "sineInOut",
        },
        { target: "m_thing", at: 0.9, duration: 0.9, to: { offsetY: 0 }, ease: "sineInOut" },
      ]),
    },
  ),
  UIButton,
);
/**
 * The stir takes 0.9 seconds up by 14 and 0.9 back, and ends at the offset where it began, so it
 * can be repeated without a jump. The title starts empty; hub() sets the picture of m_thing and
 * nothing else.
 */
export type HubButton = UI<typeof HubButton>;

/** A light in the sky that flares up now and then. */
const Flare = component(
  PACKAGE,
  "Flare",
  group(
    { width: 300, height: 300, touchable: false },
    {
      m_effect: loader("", { inset: 0, alpha: 0 }),
      m_t0: transition([
        {
          target: "m_effect",
          duration: 0.12,
          from: { alpha: 0, scale: 0.4 },
          to: { alpha: 1, scale: 1 },
        },
        { target: "m_effect", at: 0.4, duration: 0.35, to: { alpha: 0 } },
      ]),
    },
  ),
);
/**
 * m_effect has no picture at first and rests at alpha 0, so even a visible flare shows nothing
 * until it has a url and m_t0 runs. The light is up after 0.12 seconds, starts to fade at 0.4 and
 * is gone at 0.75.
 */
export type Flare = UI<typeof Flare>;

/**
 * Takes the middle of the light, not its corner: 150 is half of the 300 that a Flare measures. So
 * flare(210, 470) has its corner at 60, 320. Without the third argument it starts hidden.
 */
const flare = (x: number, y: number, visible = false) =>
  Flare.with({ x: x - 150, y: y - 150, visible });

/**
 * What every ground has around its own members. The order counts: the picture lies below the
 * members, while name, time and deck come after them and stay on top. A member must not be called
 * m_name, m_timeBar, m_btn_info or m_deck, since the later entry of the same name would replace
 * it. The type parameter keeps the names of the members known to callers.
 */
const frame = <D extends Members>(picture: string, members: D) =>
  screen({
    ground: shape(colours.night, { inset: 0 }),
    m_mask: steadyPicture(picture, { fromTop: true }),
    ...members,
    m_name: pageTitle("", { left: 36, top: 156 }),
    m_timeBar: chip("", "dark", { left: 36, top: 240, height: 52 }),
    m_btn_info: roundButton("info", 84, { right: 30, top: 156 }),
    m_deck: row(
      { left: 0, right: 0, bottom: 0, height: DECK, padding: [16, 30, 0, 30] },
      {
        deckGround: part("bottomBar", { inset: 0, bleed: "bottom" }),
        m_btn_back: roundButton("back"),
      },
    ),
  });

/** `btn` + index stands where the ground has the place of that index; one without a place is not there. */
function hub(view: string, name: GroundName, picture = `dynamic/ui/uibg/festival-${name}.jpg`) {
  // The art of the ground gives the coordinates, so picture and buttons are laid out from one
  // source. Unless a picture is passed, its path is made from the same name: "wuyi" gives
  // dynamic/ui/uibg/festival-wuyi.jpg.
  const { stands, host } = festivalGrounds[name];
  // The index is that of the full array, taken before the empty places drop out. With a second
  // place empty, the buttons are btn0 and btn2, never renumbered, so a caller has to expect gaps.
  // A stand at 540, 1000 puts the button at 375, 790: centred across, with its lower edge 120
  // below the stand, which leaves room for the title under the thing.
  const buttons = stands.flatMap((stand, index) =>
    stand
      ? [
          [
            `btn${index}`,
            HubButton.with({ x: stand.x - WIDTH / 2, y: stand.y - HEIGHT + 120 }).setup(
              (button) => void (button.m_thing.url = `dynamic/prop/${stand.thing}.png`),
            ),
          ],
        ]
      : [],
  );
  // The scene keeps its 1080 by 2160 on any screen, as all the coordinates are meant for that
  // measure. The host's point is the lower middle of the holder, and the pivot sits there too, so
  // the scale of 1.35 makes the figure grow upwards and its feet stay put. Object.fromEntries
  // knows no single names, and the cast to object leaves the buttons out of the view's type: they
  // have to be looked up by name.
  return component(
    PACKAGE,
    view,
    frame(picture, {
      scene: group(
        { centerX: 0, top: 0, width: 1080, height: 2160 },
        {
          effect_lihua0: flare(210, 470),
          effect_lihua1: flare(850, 430),
          effect_lihua2: flare(540, 380),
          effect_star0: flare(360, 560, true),
          effect_star1: flare(720, 590, true),
          m_spine: holder({
            x: host[0] - 150,
            y: host[1] - 360,
            width: 300,
            height: 360,
            pivotX: 0.5,
            pivotY: 1,
            scale: 1.35,
            touchable: false,
          }),
          ...(Object.fromEntries(buttons) as object),
        },
      ),
    }),
  );
}

export const UI_VQActivityKaiFuQingDian2026View = hub(
  "VQActivityKaiFuQingDian2026View",
  "kaifuqingdian",
);
export const UI_VQActivityDaMoFengQiView = hub("VQActivityDaMoFengQiView", "damofengqi");
/**
 * The one hub here with a picture of its own. The default path would have been
 * festival-nanlingxuying.jpg.
 */
export const UI_VQActivityNanLingXuYingView = hub(
  "VQActivityNanLingXuYingView",
  "nanlingxuying",
  "dynamic/ui/uibg/nanlingxuyingb.png",
);
export const UI_VQActivityZhenHunShiLianView = hub(
  "VQActivityZhenHunShiLianView",
  "zhenhunshilian",
);
export const UI_VQActivityWuYi2026View = hub("VQActivityWuYi2026View", "wuyi");
/**
 * The name of the view and the key of the ground are separate arguments; neither is made from the
 * other, and each has to match its own side exactly.
 */
export const UI_VQActivityLinShouShiLianView = hub(
  "VQActivityLinShouShiLianView",
  "lingshoushilian",
);
export const UI_VQActivityXinChun2025View = hub("VQActivityXinChun2025View", "xinchun");
/**
 * Each hub comes from the same function, whose result type doesn't depend on the arguments, so the
 * type of one serves for them all.
 */
export type HubUI = UI<typeof UI_VQActivityDaMoFengQiView>;

/** A place of the celebration. The one in the middle is the largest. */
const PlaceCard = component(
  PACKAGE,
  "PlaceCard",
  group(
    { width: 500, height: 760, opaque: true },
    {
      shade: shape("#06111A80", { left: -6, right: -6, top: 10, bottom: -16, radius: 36 }),
      frame: shape(colours.goldLine, { inset: 0, radius: 34 }),
      m_icon: loader("", { left: 12, right: 12, top: 12, bottom: 12, fill: "cover" }),
      veil: shape("#06111AC0", { left: 12, right: 12, bottom: 12, height: 170 }),
      m_title: nameText("", { centerX: 0, bottom: 92, maxWidth: 450 }),
      m_time: noteOnDark("", { centerX: 0, bottom: 38 }),
      m_red: reddot().with({ right: 10, top: 10 }),
    },
  ),
  UIButton,
);
/**
 * The card has no controller and no transition. Picture, title and time start empty and are to be
 * set for each place.
 */
export type PlaceCard = UI<typeof PlaceCard>;
/**
 * Exported because the step from one card to the next is made of the card's width and this gap:
 * 500 + 20 = 520. Code that reckons with the scroll position needs the same number as the list.
 */
export const CARD_GAP = 20;

/**
 * It borrows the frame of the hubs, so title, time and deck sit where they do there, but a looping
 * row of cards takes the place of the scene. The height of the list is the card's 760 with 20 of
 * padding above and below. The list ends at 640 + 800 = 1440, and the dots follow 30 under it; a
 * taller card moves all three numbers.
 */
export const UI_VQActivityKaiFuQingDian2026View2 = component(
  PACKAGE,
  "VQActivityKaiFuQingDian2026View2",
  frame("dynamic/ui/uibg/festival-carousel.jpg", {
    m_list: list(PlaceCard, {
      layout: "row",
      left: 0,
      right: 0,
      top: 640,
      height: 800,
      gap: CARD_GAP,
      padding: [20, 0],
      loop: true,
    }),
    m_dots: part("pageDots", { centerX: 0, top: 1470, width: 320, height: 24 }),
    foot: row(
      { centerX: 0, top: 1600, width: 900, justify: "between" },
      {
        m_btn0: entrance("签到", "signIn", 132),
        m_btn1: entrance("首充", "firstRecharge", 132),
        m_btn2: entrance("商店", "shop", 132),
        m_btn3: entrance("全部活动", "fireworks", 132),
      },
    ),
  }),
);
export type UI_VQActivityKaiFuQingDian2026View2 = UI<typeof UI_VQActivityKaiFuQingDian2026View2>;
