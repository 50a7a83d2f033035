/** The board of errands, and one errand with those who are sent. */
import {
  column,
  component,
  controller,
  group,
  list,
  loader,
  row,
  stack,
  transition,
  type UI,
} from "../../../engine";
import {
  bodyOnDark,
  button,
  buttonRow,
  caption,
  card,
  chip,
  countdown,
  doneMark,
  emptyList,
  heading,
  icon,
  inset,
  note,
  part,
  progressBar,
  reddot,
  rewardList,
  sign,
  stamp,
  windowFrame,
  onPaper,
} from "./VQCommon";
import { stage } from "./VQMain/idleWindows";
import { deck, placeScreen } from "./VQEquip/frames";

const PACKAGE = "VQPartnerDispatch";
/**
 * The size of one note, which bounds how close the places may be. The first two have middles 352
 * apart, leaving 34 between notes 318 wide.
 */
const CARD = { width: 318, height: 400 };

/** The nine places of the map, by the middles of their notes. */
const PLACES: [x: number, y: number][] = [
  [188, 540],
  [540, 492],
  [892, 540],
  [330, 1020],
  [744, 1070],
  [540, 1510],
  [184, 1490],
  [896, 1530],
  [540, 1810],
];

/** A note pinned to the map. `m_state` is the errand's. */
const ErrandItem = component(
  PACKAGE,
  "ErrandItem",
  card(
    { ...CARD, gap: 8, padding: [30, 16, 20, 16], opaque: true, pivot: 0.5 },
    {
      picture: stack(
        { width: 158, height: 158 },
        {
          m_frame: loader("", { inset: 0 }),
          m_icon: icon("", 128),
          done: doneMark(76, { right: -16, bottom: -12 }).shownOn("m_state", 3),
        },
      ),
      m_title: heading("", { maxWidth: 280, fontSize: 36 }),
      m_rate: note("", { maxWidth: 280 }).shownOn("m_state", 0),
      m_time: note("", { maxWidth: 280 }).shownOn("m_state", 1),
      m_bar: progressBar("jade", { width: 250, height: 26, titleType: "none" }).shownOn(
        "m_state",
        1,
      ),
      back: chip("回来了", "gold", { height: 56 }).shownOn("m_state", 2),
      claimed: note("歇着呢").shownOn("m_state", 3),
      m_heads: list(icon("", 72), { layout: "row", scroll: false, gap: -8 }).with({
        top: 18,
        right: 12,
      }),
      pin: sign("position", 64, { centerX: 0, top: -30 }),
      m_red: reddot(),
      m_state: controller(4),
      m_t0: transition([
        { target: "picture", duration: 0.3, from: { scale: 0.4, alpha: 0 }, ease: "backOut" },
      ]),
    },
  ),
);
/**
 * `m_state` decides which line stands under the title: 0 the rate, 1 the time with its bar, 2 that
 * they are back, 3 that the reward was taken, with a tick on the picture. The errand's own window
 * uses the same four numbers, so the two must be changed together.
 */
export type ErrandItem = UI<typeof ErrandItem>;

/**
 * Builds the note for one index of `PLACES`, hidden until the owner has an errand for it.
 */
const place = (at: number) => {
  // The assertion holds for 0 to 8, the indices used below. A tenth note needs a tenth place
  // first.
  const [x, y] = PLACES[at]!;
  // `PLACES` counts from the upper left corner of a 1080 by 2160 layout, while these offsets count
  // from its middle: place 0 at (188, 540) becomes (-352, -540). The tilt is worked out from the
  // index, so a place keeps it each time: 0 gives -2, 1 gives 0, 2 gives 2, and it stays within
  // two either way.
  return ErrandItem.with({
    centerX: x - 540,
    centerY: y - 1080,
    rotation: ((at * 37) % 5) - 2,
    visible: false,
  });
};

/**
 * The height follows from the width, so a cloud of 1300 is 468 high. It takes no touches, so notes
 * beneath it can still be tapped.
 */
const cloud = (x: number, y: number, width: number) =>
  loader("dynamic/prop/mist.png", { x, y, width, height: width * 0.36, touchable: false });

/**
 * Out and back, each leg lasting `seconds`, so 9 makes a round of 18. It ends at offset 0, where
 * it began, and can be repeated without a jump. The result is an array, to be spread into a
 * transition with others.
 */
const drift = (target: string, reach: number, seconds: number) => [
  { target, duration: seconds, to: { offsetX: reach }, ease: "quadInOut" as const },
  { target, at: seconds, duration: seconds, to: { offsetX: 0 }, ease: "quadInOut" as const },
];

/**
 * `m_t0` pushes the two wide clouds off either side: the left one spans -420 to 880 and ends at
 * -1520 to -220, the right one ends with its edge at 1460. Its tracks have no `from`, so they
 * start from wherever the clouds stand. `m_t1` moves only the three small clouds. Neither plays by
 * itself here. `m_empty` and the notes start hidden, and no controller links them, so the owner
 * keeps them in step.
 */
export const UI_VQPartnerDispatchView = component(
  PACKAGE,
  "VQPartnerDispatchView",
  placeScreen("派遣", "dynamic/ui/uibg/strategy.jpg", {
    shade: part("light", {
      centerX: 0,
      centerY: -60,
      width: 1500,
      height: 2300,
      color: "#0C1A24",
      alpha: 0.4,
    }),
    drift0: cloud(-150, 760, 420),
    drift1: cloud(820, 1260, 460),
    drift2: cloud(-60, 1620, 520),
    m_item0: place(0),
    m_item1: place(1),
    m_item2: place(2),
    m_item3: place(3),
    m_item4: place(4),
    m_item5: place(5),
    m_item6: place(6),
    m_item7: place(7),
    m_item8: place(8),
    left: cloud(-420, 500, 1300),
    right: cloud(360, 900, 1300),
    m_empty: emptyList("眼下没有差事", "头衔再高些，就有人来求助").with({
      centerX: 0,
      centerY: -60,
      visible: false,
    }),
    m_deck: deck({
      /** `m_hintMode`: 0 once every place is open. */
      words: column(
        { grow: 1, align: "start" },
        {
          m_hint: bodyOnDark("{name}可接{count}件差事", { maxWidth: 560 }).shownOn("m_hintMode", 1),
        },
      ),
      m_btn_refresh: button(
        "换一批",
        { kind: "blue", width: 330, height: 116 },
        {
          /** 0 free, 1 paid. */
          m_c1: controller(2),
          m_coin: icon("", 52, { left: 34, centerY: -6 }).shownOn("m_c1", 1),
          m_red: reddot(),
        },
      ),
    }),
    m_hintMode: controller(2),
    /** The clouds part; then some drift on. */
    m_t0: transition([
      { target: "left", duration: 1.1, to: { offsetX: -1100, alpha: 0 }, ease: "cubicIn" },
      { target: "right", duration: 1.1, to: { offsetX: 1100, alpha: 0 }, ease: "cubicIn" },
    ]),
    m_t1: transition([
      ...drift("drift0", 160, 9),
      ...drift("drift1", -190, 9),
      ...drift("drift2", 130, 9),
    ]),
  }),
);
export type UI_VQPartnerDispatchView = UI<typeof UI_VQPartnerDispatchView>;

/** `m_isMet`: 1 while somebody who is sent has it. */
const TagItem = component(
  PACKAGE,
  "TagItem",
  stack(
    { opaque: true },
    {
      m_open: chip("", "dark", { height: 60, fontSize: 34 }).shownOn("m_isMet", 0),
      m_met: chip("", "jade", { height: 60, fontSize: 34 }).shownOn("m_isMet", 1),
      m_isMet: controller(2),
    },
  ),
);
/**
 * The two chips take each other's place as `m_isMet` changes, so both need the tag's text, or it
 * would be lost on the switch.
 */
export type TagItem = UI<typeof TagItem>;

/**
 * Each call declares a new list, so partner cards and slots do not share one. It does not scroll:
 * n tags take 50 * n - 4, so three come to 146 and just fit in the 150 left under a partner's
 * name.
 */
const tags = () =>
  list(chip("", "azure", { height: 46, fontSize: 30 }), {
    layout: "column",
    gap: 4,
    scroll: false,
  });

/** `m_look`: 0 free, 1 chosen, 2 away. */
const PartnerItem = component(
  PACKAGE,
  "PartnerItem",
  group(
    { width: 172, height: 362, opaque: true },
    {
      m_bg: loader("", { centerX: 0, top: 6, width: 152, height: 152 }),
      m_icon: icon("", 136, { centerX: 0, top: 14 }),
      m_title: heading("", { centerX: 0, top: 164, fontSize: 34 }),
      m_list_tag: tags().with({ centerX: 0, top: 212 }),
      chosen: doneMark(60, { right: 4, top: 102 }).shownOn("m_look", 1),
      away: chip("有差事", "dark", { centerX: 0, top: 92, height: 52 }).shownOn("m_look", 2),
      m_look: controller(3),
    },
  ),
);
/**
 * Page 0 of `m_look` shows neither tick nor chip. These cells sit in a virtual list and are
 * reused, so the page must be set each time one is filled, or a tick would pass to another
 * partner.
 */
export type PartnerItem = UI<typeof PartnerItem>;

/** `m_look`: 0 empty. */
const SlotItem = component(
  PACKAGE,
  "SlotItem",
  group(
    { width: 196, height: 300, opaque: true },
    {
      shadow: loader("dynamic/figure/shadow.png", { centerX: 0, top: 172, width: 170, height: 46 }),
      m_bg: loader("", { centerX: 0, top: 22, width: 160, height: 160 }).shownOn("m_look", 1),
      m_icon: icon("", 146, { centerX: 0, top: 28 }).shownOn("m_look", 1),
      seat: part("cell", { centerX: 0, top: 22, width: 160, height: 160 }).shownOn("m_look", 0),
      plus: sign("plus", 80, { centerX: 0, top: 62 }).shownOn("m_look", 0),
      m_title: caption("", { centerX: 0, top: 190, fontSize: 34 }),
      m_list_tag: tags().with({ centerX: 0, top: 232, visible: false }),
      m_look: controller(2),
    },
  ),
);
/**
 * The empty seat and the partner's background share one position and size, so filling a slot
 * shifts nothing. The name and the tag list are not bound to `m_look`: the owner clears the one
 * and shows or hides the other.
 */
export type SlotItem = UI<typeof SlotItem>;

/** `m_state` is the errand's. */
export const UI_VQPartnerDispatchTipView = component(
  PACKAGE,
  "VQPartnerDispatchTipView",
  windowFrame(
    { title: "差事", height: 1640, justify: "between" },
    {
      scene: stage("market", {
        shade: part("strip", { left: 10, right: 10, bottom: 10, height: 84, alpha: 0.9 }),
        m_desc: bodyOnDark("", { left: 40, right: 40, bottom: 28, align: "center", fontSize: 34 }),
        m_list_slot: list(SlotItem, {
          layout: "row",
          centerX: 0,
          top: 26,
          gap: 8,
          scroll: false,
        }),
      }),
      wanted: row(
        { fillX: true, height: 66, gap: 16 },
        {
          words: heading("最好有人"),
          m_list_tag: list(TagItem, { layout: "row", gap: 12, grow: 1, height: 62, virtual: true }),
        },
      ),
      gains: inset(
        { layout: "row", height: 168, gap: 20, padding: [12, 28] },
        {
          m_list_reward: rewardList({ side: 128, maxWidth: 460 }),
          chances: column(
            { grow: 1, gap: 8, align: "end" },
            {
              m_rate: heading(""),
              m_bonus: note("", { fillX: true, align: "right", color: onPaper.gain }),
            },
          ),
        },
      ),
      people: stack(
        { fillX: true, height: 372 },
        {
          m_list_partner: list(PartnerItem, {
            layout: "row",
            inset: 0,
            gap: 10,
            virtual: true,
          }),
          m_noPartner: emptyList("还没有伙伴").with({ visible: false }),
        },
      ).shownOn("m_state", 0),
      waiting: column(
        { fillX: true, height: 372, justify: "center", gap: 24 },
        {
          m_time: countdown("还有 {time} 回来"),
          m_bar: progressBar("jade", { width: 760, titleType: "none" }),
        },
      ).shownOn("m_state", 1),
      home: column(
        { fillX: true, height: 372, justify: "center", gap: 24 },
        { m_news: heading("他们回来了，身上还带着露水") },
      ).shownOn("m_state", 2),
      resting: column(
        { fillX: true, height: 372, justify: "center" },
        { m_stamp: stamp("已领取") },
      ).shownOn("m_state", 3),
      foot: buttonRow({
        m_btn_auto: button("挑合适的", { kind: "secondary", size: "pair" }).shownOn("m_state", 0),
        m_btn_start: button("出发", { size: "pair" }).shownOn("m_state", 0),
        m_btn_get: button("领取", { size: "pair" }, { m_red: reddot() }).shownOn("m_state", 2),
        m_btn_ok: button("知道了", { kind: "secondary", size: "pair" }).shownOn("m_state", 1, 3),
      }),
      m_state: controller(4),
    },
  ),
);
/**
 * `m_state` swaps four blocks in the same spot: choosing partners, waiting, back home, already
 * claimed. Each is 372 high, so the buttons below do not jump between states. Every state keeps at
 * least one button: pick and start on 0, claim on 2, and the plain acknowledgement on 1 and 3.
 * `m_noPartner` is outside this scheme and is switched by the owner.
 */
export type UI_VQPartnerDispatchTipView = UI<typeof UI_VQPartnerDispatchTipView>;
