/** The relic sites, the way through one, and the treasures that its pieces belong to. */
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
  UIButton,
} from "../../../engine";
import {
  button,
  buttonRow,
  caption,
  colours,
  cost,
  emptyList,
  ground,
  heading,
  icon,
  inset,
  labelled,
  lines,
  listRow,
  note,
  numberText,
  paragraph,
  part,
  progressBar,
  reddot,
  rewardList,
  roundButton,
  screen,
  sign,
  strip,
  tick,
  windowFrame,
} from "./VQCommon";

const PACKAGE = "VQRelicsExplore";
/**
 * What the site list keeps free at the bottom. The list adds 10, so it ends 180 above the lower
 * edge.
 */
const DECK_HEIGHT = 170;

/**
 * m_state decides the whole look. LevelLimit and Locked share the veil and the lock and differ in
 * the picture's tint, which is darker for Locked. CanExplore drops both, shades the lower part,
 * brings in cost and button, and lifts m_level from 26 to 42. The picture's inset of 8 leaves a
 * rim of the edge shape, and the veil's radius of 18 is the edge's 26 less those 8, so the curves
 * run parallel. The width of 1000 is the list's 1012 less its padding.
 */
const SiteItem = component(
  PACKAGE,
  "SiteItem",
  group(
    { width: 1000, height: 186, opaque: true },
    {
      edge: shape("#0C1A24", { inset: 0, radius: 26 }),
      m_bg: loader("", { left: 8, right: 8, top: 8, bottom: 8, fill: "cover" }).on("m_state", {
        LevelLimit: { color: "#B9C6CE" },
        Locked: { color: "#7E98A8" },
      }),
      shade: shape("#06111A", { left: 8, right: 8, bottom: 8, height: 118, alpha: 0.62 }).shownOn(
        "m_state",
        "CanExplore",
      ),
      veil: shape("#06111A", { inset: 8, radius: 18, alpha: 0.4 }).shownOn(
        "m_state",
        "Locked",
        "LevelLimit",
      ),
      m_title: labelled("plaque", "", {
        left: 24,
        top: 24,
        minWidth: 300,
        height: 80,
        fontSize: 38,
      }),
      m_level: caption("", { left: 36, bottom: 26 }).on("m_state", { CanExplore: { bottom: 42 } }),
      lock: sign("lock", 80, { right: 50, centerY: 0 }).shownOn("m_state", "Locked", "LevelLimit"),
      go: row(
        { right: 28, bottom: 18, gap: 20 },
        {
          m_cost: cost({ dark: true }),
          m_btn_explore: button("探索", { size: "row" }, { m_red: reddot() }),
        },
      ).shownOn("m_state", "CanExplore"),
      m_state: controller("LevelLimit", "Locked", "CanExplore"),
    },
  ),
);
export type SiteItem = UI<typeof SiteItem>;

/** A piece of a treasure and how many of them there are. */
const Badge = component(
  PACKAGE,
  "Badge",
  column(
    { width: 250, height: 150, gap: 6, opaque: true },
    {
      glow: part("light", { centerX: 0, top: -40, width: 250, height: 190 }).shownOn("m_glows", 1),
      m_icon: icon("", 92),
      m_bar: progressBar("gold", { width: 200, height: 36, titleType: "none" }),
      m_title: numberText("", { centerX: 0, bottom: 12 }),
      m_red: reddot().with({ right: 60, top: 2 }),
      m_glows: controller(2),
    },
  ),
  UIButton,
);
/**
 * Serves both places of the badge: beside the hint over the site list, and on the way through a
 * site, where it starts transparent. Page 1 of m_glows lights it.
 */
export type Badge = UI<typeof Badge>;

/** A page of the play screen, over its cave. */
export const UI_VQRelicsExploreView = component(
  PACKAGE,
  "VQRelicsExploreView",
  screen({
    head: row(
      { left: 40, right: 40, top: 176, height: 160, gap: 20 },
      {
        m_lab_hint: strip("带上残图，挑一处进去走走"),
        room: spacer(),
        m_badge: Badge,
      },
    ),
    m_list: list(SiteItem, {
      centerX: 0,
      width: 1012,
      top: 350,
      bottom: DECK_HEIGHT + 10,
      gap: 20,
      padding: 6,
      virtual: true,
    }),
  }),
);
export type UI_VQRelicsExploreView = UI<typeof UI_VQRelicsExploreView>;

/** One find on the track, as a medal. */
const EventSlot = component(
  PACKAGE,
  "EventSlot",
  stack(
    { width: 140, height: 140 },
    {
      light: part("light", { width: 190, height: 190 }).shownOn("m_state", "Current"),
      plate: part("medal", { width: 116, height: 116 }).on("m_state", {
        NotStart: { tint: colours.inTheDark },
      }),
      m_what: sign("question", 70, { alpha: 0.5 }).shownOn("m_state", "NotStart"),
      m_icon: icon("", 86).shownOn("m_state", "Current", "Completed"),
      m_kind: controller(5),
      tick: sign("tick", 46, { right: 2, bottom: 2 }).shownOn("m_state", "Completed"),
      m_state: controller("NotStart", "Current", "Completed"),
    },
  ),
);
/**
 * Setting m_state is enough to redraw a slot: NotStart shows a dark medal with a question mark,
 * Current the icon in a light, Completed the icon with a tick and no light.
 */
export type EventSlot = UI<typeof EventSlot>;

/**
 * The bar leads on to the next layer, so the last slot needs m_last at 1 to lose it. The star is
 * hidden until it is wanted: m_t0 touches its scale and alpha but not visible, so show it before
 * playing. It ends at alpha 0 and needs no hiding afterwards.
 */
const LayerSlot = component(
  PACKAGE,
  "LayerSlot",
  row(
    { height: 72, gap: 12 },
    {
      m_title: labelled("strip", "", { minWidth: 130 }),
      m_bar: progressBar("gold", { width: 130, height: 26 }).shownOn("m_last", 0),
      m_ani: sign("star", 50, { visible: false }),
      m_state: controller("NotStart", "Current", "Completed"),
      m_last: controller(2),
      m_t0: transition([
        { target: "m_ani", duration: 0.5, from: { scale: 0.3 }, to: { scale: 1.5, alpha: 0 } },
      ]),
    },
  ),
);
export type LayerSlot = UI<typeof LayerSlot>;

/**
 * The second background lies at y -2592, exactly one height above the first, so the pair can slide
 * down by up to 2592 before a gap opens at the top. A new height must be written there too.
 */
const PLACE = { width: 1296, height: 2592 }; // wider than the screen, which it drifts across

/**
 * Children lie in the order listed: backgrounds, shade, gate, hero, effects, then the track, the
 * card and the tip. Gate, card and tip start with visible false and the badge with alpha 0, so
 * they stay out of sight until the journey calls for them. In the foot, m_earn_empty and
 * m_earnings share one spot and no controller swaps them, so hide the words once something is
 * found. m_isAuto does swap its pair: page 0 shows the caption, page 1 the tick box.
 */
export const UI_VQRelicsAreaExploreView = component(
  PACKAGE,
  "VQRelicsAreaExploreView",
  screen({
    m_bgs: group(
      { inset: 0 },
      {
        m_bg0: loader("", { x: 0, y: 0, ...PLACE }),
        m_bg1: loader("", { x: 0, y: -2592, ...PLACE }),
      },
    ),
    shade: shape("#06111A", { inset: 0, alpha: 0.34 }),
    m_gate: group(
      { centerX: 0, centerY: -210, width: 460, height: 460, visible: false },
      {
        gateLight: part("light", { inset: -60, color: "#7CCBF6" }),
        gatePicture: icon("dynamic/prop/portal.png", 440),
      },
    ),
    m_hero: holder({ centerX: 0, centerY: 50, width: 300, height: 360 }),
    m_effects: holder({ centerX: 0, centerY: -60, width: 10, height: 10 }),
    head: column(
      { centerX: 0, top: 170, gap: 14 },
      {
        m_name: labelled("plaque", "", { minWidth: 480, height: 92, fontSize: 42 }),
        m_layers: list(LayerSlot, { layout: "row", gap: 10, scroll: false }),
        m_events: list(EventSlot, { layout: "row", gap: 14, scroll: false }),
      },
    ),
    m_badge: Badge.with({ right: 24, top: 640, alpha: 0 }),
    m_btn_treasure: button("拼宝藏", { kind: "blue", size: "row" }, { m_red: reddot() }).with({
      left: 24,
      top: 640,
    }),
    m_card: ground(
      "storyBox",
      { centerX: 0, centerY: 452, width: 900, gap: 10, visible: false },
      {
        cardHead: row({ gap: 20 }, { m_card_icon: icon("", 96), m_card_title: heading() }),
        m_card_text: paragraph("", { align: "center" }),
      },
    ),
    m_tip: group(
      { centerX: 0, centerY: -60, width: 1080, height: 260, visible: false, pivot: 0.5 },
      {
        band: shape("#06111A", { inset: 0, alpha: 0.72 }),
        m_tip_text: labelled("plaque", "", { centerX: 0, centerY: 0, minWidth: 640, height: 130 }),
      },
    ),
    foot: group(
      { left: 0, right: 0, bottom: 0, height: 470 },
      {
        foot_bg: part("deck", { inset: 0, bleed: "bottom" }),
        m_earn_empty: caption("捡到的都会排在这里", { centerX: 0, top: 68, alpha: 0.6 }),
        m_earnings: rewardList({ centerX: 0, top: 36, maxWidth: 1010 }),
        m_auto: tick("自动前进", { dark: true, centerX: 0, top: 180 }).shownOn("m_isAuto", 1),
        m_lab_auto: caption("", { centerX: 0, top: 192 }).shownOn("m_isAuto", 0),
        actions: buttonRow(
          { m_btn_back: roundButton("back"), m_btn_forward: button("前进", { size: "main" }) },
          { left: 30, right: 30, top: 276, justify: "between" },
        ),
      },
    ),
    m_c1: controller(6),
    m_isAuto: controller(2),
    m_t_badge: transition([
      {
        target: "m_badge",
        duration: 0.3,
        from: { alpha: 0, offsetX: 120 },
        to: { alpha: 1, offsetX: 0 },
        ease: "backOut",
      },
      { target: "m_badge", at: 1.5, duration: 0.3, to: { alpha: 0 } },
    ]),
    m_t_appear: transition([
      {
        target: "m_tip",
        duration: 0.3,
        from: { alpha: 0, scaleY: 0.2 },
        to: { alpha: 1, scaleY: 1 },
        ease: "backOut",
      },
    ]),
    m_t_fail: transition([
      {
        target: "m_tip",
        duration: 0.5,
        from: { alpha: 0, offsetY: -90 },
        to: { alpha: 1, offsetY: 0 },
        ease: "cubicOut",
      },
    ]),
    m_t_card: transition([
      {
        target: "m_card",
        duration: 0.25,
        from: { alpha: 0, offsetY: 60 },
        to: { alpha: 1, offsetY: 0 },
        ease: "backOut",
      },
    ]),
  }),
);
/**
 * To play its transitions, first make m_tip or m_card visible, since they move alpha and place but
 * not visible. m_t_badge needs no such step: the badge slides in by 0.3, rests until 1.5 and is
 * gone at 1.8, ready for the next piece. m_t_appear and m_t_fail drive the same tip, one by scaleY
 * and the other by offsetY, and neither resets the other's property, so let one finish before the
 * other starts.
 */
export type UI_VQRelicsAreaExploreView = UI<typeof UI_VQRelicsAreaExploreView>;

/**
 * The rewards and the words for an empty trip stand in the same box without a controller, so the
 * code that fills it has to hide one of them.
 */
export const UI_VQRelicsAreaExploreRewardView = component(
  PACKAGE,
  "VQRelicsAreaExploreRewardView",
  windowFrame(
    { title: "带回来的", height: 1260 },
    {
      m_place: loader("", { width: 924, height: 292, fill: "cover" }),
      m_lab: note(""),
      box: inset(
        { grow: 1 },
        {
          m_rewards: rewardList({ side: 144, columns: 5, fillX: true, grow: 1 }),
          m_empty: emptyList("这趟两手空空", "空气倒是很新鲜"),
        },
      ),
      foot: buttonRow({
        m_btn_treasure: button("拼宝藏", { kind: "secondary", size: "pair" }),
        m_btn_ok: button("收好了", { size: "pair" }),
      }),
    },
  ),
);
export type UI_VQRelicsAreaExploreRewardView = UI<typeof UI_VQRelicsAreaExploreRewardView>;

/**
 * Only due has a look of its own in follows. Cost and button aren't bound to m_state, so what they
 * show while waiting must be set apart from it. The five rewards take 5 × 74 = 370, within the 400
 * at which the description wraps.
 */
const TreasureItem = component(
  PACKAGE,
  "TreasureItem",
  listRow(
    { height: 300, follows: { m_state: { due: "new" } } },
    {
      m_chest: icon("", 150),
      words: lines({
        m_title: heading(),
        m_desc: note("", { wrap: true, maxWidth: 400 }),
        m_rewards: rewardList({ side: 74 }), // room for five
      }),
      act: column(
        { gap: 14 },
        { m_cost: cost({}), m_btn: button("拼上", { size: "row" }, { m_red: reddot() }) },
      ),
      m_state: controller("waiting", "due"),
    },
  ),
);

/**
 * The list grows into what the window's 1600 leave over, which keeps the hint at the bottom
 * however few treasures there are.
 */
export const UI_VQRelicsTreasureView = component(
  PACKAGE,
  "VQRelicsTreasureView",
  windowFrame(
    { title: "遗迹宝藏", height: 1600 },
    {
      m_list: list(TreasureItem, { width: 936, grow: 1, gap: 14, padding: 6 }),
      hint: note("捡到的残件，拼回原处，自有回礼"),
    },
  ),
);
export type UI_VQRelicsTreasureView = UI<typeof UI_VQRelicsTreasureView>;
