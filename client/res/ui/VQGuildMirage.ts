/** The mirage: its cloud road, the queues for the cars, and the hall of the boxes. */
import {
  column,
  component,
  controller,
  group,
  holder,
  list,
  loader,
  row,
  stack,
  transition,
  type UI,
  UIButton,
} from "../../../engine";
import {
  body,
  button,
  caption,
  chip,
  chosenName,
  cost,
  countdown,
  dialogFrame,
  entrance,
  headingOnDark,
  heading,
  inset,
  itemCell,
  medal,
  note,
  noteOnDark,
  onPaper,
  paragraph,
  part,
  playerHead,
  reddot,
  rewardList,
  screen,
  inputField,
  sectionTitle,
  sign,
  strip,
  windowFrame,
} from "./VQCommon";
import { claimable, claimRow } from "./VQCommon/rewardRows";
import { deck, placeScreen, sheetOverDeck } from "./VQEquip/frames";
import { petIcon } from "./VQPet";
import { spoils } from "./VQGuildWorld/spoils";

/**
 * Lays out the mirage from the road where its cars pass, through the queue in which a pet takes a
 * seat, to the hall where boxes are opened on a ring of slots. Two road screens are built from one
 * board and differ in their picture, so the same code can fill either. Smaller components serve as
 * rows and seats in the lists, or are set on holders by code. The dialogs gather several uses in
 * one window and pick among them with a controller. Texts in braces, prices and counts come from
 * outside.
 */
const PACKAGE = "VQGuildMirage";
/**
 * Takes the bare name and adds the folder and .jpg itself: "bg_mirage2" becomes
 * dynamic/ui/uibg/bg_mirage2.jpg. A name that already has its ending would get a second one.
 */
const place = (name: string): string => `dynamic/ui/uibg/${name}.jpg`;
/** So far up the road moves above the paper. */
export const LIFTED = 90;
/** At which a price of two goods is no wider than its button. */
const TWO_COSTS = 0.74;

/** The queue for the cars of one kind. `m_c1`: 1 with the player's pet in it. */
export const MirageQueueCard = component(
  PACKAGE,
  "MirageQueueCard",
  group(
    { width: 308, height: 176, opaque: true },
    {
      ground: part("row", { inset: 0 }).on("m_c1", { 1: { state: "selected" } }),
      m_medal: medal("pets", 96).with({ left: 20, top: 40 }),
      m_name: heading("", { left: 130, top: 34 }),
      m_count: body("", { left: 130, top: 92 }),
      own: chip("有你", "jade", { right: 10, top: -12, height: 44 }).shownOn("m_c1", 1),
      m_c1: controller(2),
    },
  ),
  UIButton,
);
/**
 * The chip that marks the player's queue stands 12 above the card's upper edge, so whatever holds
 * the card must not cut it off there. Chip and selected ground hang on the same controller and
 * cannot disagree.
 */
export type MirageQueueCard = UI<typeof MirageQueueCard>;

/** What the cars' power is worth in a week. */
const ElementGiftRow = component(
  PACKAGE,
  "ElementGiftRow",
  claimRow({ width: 960, shown: 2 }, { m_own: heading(""), m_joint: note("") }),
);
/**
 * The row is 960 wide, and the board's list is drawn out by 6 on each side and padded by the same
 * 6. The rows thus keep their place, while the list's own edge lies a little outside them.
 */
export type ElementGiftRow = UI<typeof ElementGiftRow>;

/**
 * A function and not a constant, so that both screens get members of their own instead of sharing
 * one set. m_cars is moved up by LIFTED to stay in line with the lifted road: its 1200 run from
 * -90 to 1110. It takes no touches, so passing cars do not block what lies under them. Three queue
 * cards fill the row: 3 × 308 + 2 × 18 = 960. A fourth kind would need narrower cards or
 * scrolling, which is turned off.
 */
const board = () => ({
  /** The cars that are under way. */
  m_cars: holder({ x: 0, y: -LIFTED, width: 1080, height: 1200, touchable: false }),
  head: column(
    { left: 40, top: 226, gap: 10, align: "start" },
    {
      m_time: countdown("下一班 {time}后开", { on: "scene", fontSize: 46 }),
      m_lab_state: strip(""),
    },
  ),
  m_btn_bless: entrance("祈福", "lantern", 112, { right: 34, top: 330 }),
  m_btn_lamp: entrance("添灯油", "brazier", 112, { right: 34, top: 510 }),
  sheet: sheetOverDeck(
    { height: 1130 },
    {
      m_list_queue: list(MirageQueueCard, { layout: "row", gap: 18, fillX: true, scroll: false }),
      waiting: inset(
        { layout: "row", gap: 20, height: 150, padding: [10, 24] },
        {
          ...claimable({ title: heading("车上捎回来的"), m_lab_cars: note("") }, 2),
        },
      ),
      power: sectionTitle("灵气谢礼"),
      gifts: stack(
        { fillX: true, grow: 1 },
        { m_list_gift: list(ElementGiftRow, { inset: -6, padding: 6, gap: 12 }) },
      ),
    },
  ),
  deck: deck({
    m_btn_box: button("去开蜃匣", { size: "pair", grow: 1 }, { m_red: reddot() }),
  }),
});

export const UI_VQGuildMirageView = component(
  PACKAGE,
  "VQGuildMirageView",
  placeScreen("蜃楼", place("bg_mirage1"), board()),
);
export type UI_VQGuildMirageView = UI<typeof UI_VQGuildMirageView>;

/**
 * Has the same members as VQGuildMirageView, since both call board. A member added there turns up
 * in both, and code for the one works on the other.
 */
export const UI_VQGuildMirageView2Content1 = component(
  PACKAGE,
  "VQGuildMirageView2Content1",
  placeScreen("蜃楼", place("bg_mirage4"), board()),
);
export type UI_VQGuildMirageView2Content1 = UI<typeof UI_VQGuildMirageView2Content1>;

/**
 * Only a frame: one holder over the whole screen, into which the content is put. It has no title
 * or way back of its own, so these must come with the content.
 */
export const UI_VQGuildMirageView2 = component(
  PACKAGE,
  "VQGuildMirageView2",
  screen({ m_loadPos: holder({ inset: 0 }) }),
);
export type UI_VQGuildMirageView2 = UI<typeof UI_VQGuildMirageView2>;

/** `m_c1`: 0 free, 1 somebody's pet, 2 not there yet. */
export const MirageSeat = component(
  PACKAGE,
  "MirageSeat",
  group(
    { width: 206, height: 218, opaque: true },
    {
      m_head: playerHead(140).with({ centerX: 0, top: 14, touchable: false }).shownOn("m_c1", 1),
      free: part("medal", { centerX: 0, top: 14, width: 140, height: 140 }).shownOn("m_c1", 0),
      plus: sign("plus", 64, { centerX: 0, top: 52 }).shownOn("m_c1", 0),
      shut: part("medal", {
        ...{ centerX: 0, top: 14, width: 140, height: 140 },
        state: "disabled",
      }).shownOn("m_c1", 2),
      lock: sign("lock", 60, { centerX: 0, top: 54 }).shownOn("m_c1", 2),
      m_lab_name: note("", {
        ...chosenName,
        centerX: 0,
        top: 174,
        maxWidth: 200,
        align: "center",
      }),
      m_own: chip("我", "gold", { right: 18, top: 0, height: 44, visible: false }),
      m_c1: controller(3),
    },
  ),
  UIButton,
);
/**
 * The head belongs to state 1, the empty medal with the plus to 0, the greyed medal with the lock
 * to 2. m_own is apart from these and starts hidden, so on a seat used again for somebody else it
 * must be set anew, as must the name, which shows in all three states.
 */
export type MirageSeat = UI<typeof MirageSeat>;

/**
 * The last set of members lies over the window. In state 1 the opaque holder covers the whole
 * window and m_info stands above it, so a touch beside the tip meets the holder and not a seat.
 * The tip starts at 0, 0 and is to be moved to its seat by code. Its row leaves 440 - 48 - 120 -
 * 20 = 252 for words, hence the name's limit of 240. Four seats to a line take 4 × 206 + 3 × 24 =
 * 896.
 */
export const UI_VQGuildMirageApplyView = component(
  PACKAGE,
  "VQGuildMirageApplyView",
  windowFrame(
    { title: "排队上车", titleKey: "m_title", height: 1400 },
    {
      chosen: inset(
        { layout: "row", gap: 26, height: 210, padding: [16, 28] },
        {
          m_pet: petIcon(150),
          words: column(
            { grow: 1, align: "start", gap: 6 },
            { m_lab_pet: heading(""), m_lab_value: note("灵气 {value}，每趟多攒 {points} 点") },
          ),
          m_btn_change: button("换一只", { kind: "secondary", size: "row" }),
        },
      ),
      m_lab_rule: note("同去的越多，捎回来的匣子越好。"),
      m_list: list(MirageSeat, {
        ...{ layout: "flow", columns: 4, gap: 24, lineGap: 24 },
        ...{ grow: 1, fillX: true, justify: "center" },
      }),
      m_btn_sure: button("上车", { size: "main" }),
    },
    {
      away: holder({ inset: 0, opaque: true }).shownOn("m_c1", 1),
      m_info: stack(
        { x: 0, y: 0, width: 440, height: 176 },
        {
          ground: part("tip", { inset: 0 }),
          content: row(
            { inset: 0, gap: 20, padding: [16, 24] },
            {
              m_infoPet: petIcon(120),
              words: column(
                { grow: 1, align: "start" },
                {
                  m_infoName: headingOnDark("", { maxWidth: 240 }),
                  m_infoValue: noteOnDark("灵气 {value}\n每趟多攒 {points} 点"),
                },
              ),
            },
          ),
        },
      ).shownOn("m_c1", 1),
      m_c1: controller(2),
    },
  ),
);
export type UI_VQGuildMirageApplyView = UI<typeof UI_VQGuildMirageApplyView>;

/** A place on the ring. `m_t0` springs up, `m_flash` lights it once. */
export const MirageBoxSlot = component(
  PACKAGE,
  "MirageBoxSlot",
  group(
    { width: 150, height: 150, pivot: 0.5 },
    {
      foot: part("light", { inset: -50, alpha: 0.3, touchable: false }),
      m_item: itemCell(136).with({ centerX: 0, centerY: 0 }),
      m_eff: part("light", { inset: -60, pivot: 0.5, alpha: 0, touchable: false }),
      m_flash: transition([
        { target: "m_eff", duration: 0.08, from: { alpha: 0 }, to: { alpha: 1 } },
        { target: "m_eff", at: 0.08, duration: 0.22, to: { alpha: 0 } },
      ]),
      m_t0: transition([
        { target: "m_item", duration: 0.4, from: { scale: 1.5 }, ease: "backOut" },
      ]),
    },
  ),
);
/**
 * m_flash raises the light within 0.08 seconds and lets it fade over the next 0.22, so it is over
 * after 0.3 and back at alpha 0, ready to be played again. m_t0 gives only a starting scale of 1.5
 * and settles on the item's own. The two move different members and may run together.
 */
export type MirageBoxSlot = UI<typeof MirageBoxSlot>;

/**
 * Its height of 56 is the log's 64 less an inset of 4 above and below, so just one line is in
 * sight at a time. Change these together. The text is read as markup, which lets parts of a line
 * have their own colour.
 */
export const MirageLogLine = component(
  PACKAGE,
  "MirageLogLine",
  row(
    { width: 920, height: 56, justify: "center" },
    { m_title: noteOnDark("", { markup: true, maxWidth: 900 }) },
  ),
);
export type MirageLogLine = UI<typeof MirageLogLine>;

/**
 * The hall has a fixed size and is centred, so its points keep their distance from the middle of
 * the screen whatever the screen's height. m_slots has no size and marks the centre of the ring:
 * 540 is half of 1080, and slots are placed by their distance from it, to the left and above with
 * negative numbers. The log starts hidden and does not scroll by hand, so code has to show it and
 * move its lines.
 */
export const UI_VQGuildMirageBoxRewardView = component(
  PACKAGE,
  "VQGuildMirageBoxRewardView",
  placeScreen("蜃匣", place("bg_mirage2"), {
    /** There while it has something to tell. */
    m_log: group(
      { centerX: 0, top: 222, width: 960, height: 64, visible: false },
      {
        ground: part("strip", { inset: 0 }),
        m_list_log: list(MirageLogLine, {
          ...{ inset: 4, virtual: true, scroll: false },
        }),
      },
    ),
    /** Around the middle of the floor. */
    hall: group(
      { width: 1080, height: 2160, centerX: 0, centerY: 0 },
      {
        m_slots: holder({ x: 540, y: 1262, width: 0, height: 0 }),
        middle: column(
          { centerX: 0, top: 1168, gap: 8, touchable: false },
          { chest: sign("chest", 130), m_lab_left: caption("还有 {count} 只") },
        ),
      },
    ),
    deck: deck({
      m_btn_random: button("开一只", { size: "pair", grow: 1 }, { m_red: reddot() }),
    }),
  }),
);
export type UI_VQGuildMirageBoxRewardView = UI<typeof UI_VQGuildMirageBoxRewardView>;

/**
 * The button starts hidden, as it leads on to the sharing of gifts and is of use only when there
 * are some; the code that opens the view shows it.
 */
export const UI_VQGuildMirageGetRewardView = component(
  PACKAGE,
  "VQGuildMirageGetRewardView",
  spoils("蜃楼的谢礼", {
    m_btn_get: button("去战利品分福袋", { size: "pair", visible: false }),
  }),
);
export type UI_VQGuildMirageGetRewardView = UI<typeof UI_VQGuildMirageGetRewardView>;

/** `m_c1`: 0 a blessing, 1 the day's box, 2 oil for the lamps. */
export const UI_VQGuildMirageMsgView = component(
  PACKAGE,
  "VQGuildMirageMsgView",
  dialogFrame(
    { title: "对着蜃楼说", titleKey: "m_title" },
    {
      blessing: column(
        { fillX: true, gap: 22 },
        {
          words: paragraph("说句好话，风捎到了，它回你其中一样。", { align: "center" }),
          m_input: inputField({ hint: "愿……", maxLength: 50, fillX: true }),
          m_rewards: rewardList({ side: 112 }),
          m_lab_count: note("{open}点到{close}点，今天还能说 {count} 次"),
          foot: row(
            { fillX: true, gap: 24 },
            {
              m_btn_other: button("换一句", { kind: "secondary", size: "pair", grow: 1 }),
              m_btn_send: button("说出去", { size: "pair", grow: 1 }),
            },
          ),
        },
      ).shownOn("m_c1", 0),
      box: column(
        { fillX: true, gap: 26 },
        {
          chest: sign("chest", 200),
          m_lab_box: paragraph("一天只开一只。凑近听，它在笑。", {
            align: "center",
            color: onPaper.main,
          }),
          m_btn_open: button("就它了", { size: "main" }),
        },
      ).shownOn("m_c1", 1),
      lamp: column(
        { fillX: true, gap: 24 },
        {
          words: paragraph("给路上的灯添点油。\n灯亮，车就认得路，你的灵气也长一点。", {
            align: "center",
          }),
          m_lab_lamp: note("今天还能添 {count} 次"),
          foot: row(
            { fillX: true, gap: 24, align: "end" },
            {
              little: column(
                { grow: 1, gap: 14 },
                {
                  m_cost_little: cost().with({ zoom: TWO_COSTS }),
                  m_btn_little: button("添一勺 +1", { kind: "secondary", size: "pair" }),
                },
              ),
              much: column(
                { grow: 1, gap: 14 },
                {
                  m_cost_much: cost().with({ zoom: TWO_COSTS }),
                  m_btn_much: button("添一壶 +5", { size: "pair" }),
                },
              ),
            },
          ),
        },
      ).shownOn("m_c1", 2),
      m_c1: controller(3),
    },
  ),
);
/**
 * Just one of the three columns is seen, so m_c1 and the title should be set together when the
 * dialog opens. The +1 and +5 on the lamp's buttons are fixed words and must be changed by hand if
 * the amounts do. Both costs are drawn at 0.74 of their size to fit over their buttons, and the
 * row is aligned to its end, so the buttons stay level even if one cost is taller. The blessing
 * takes at most 50 characters.
 */
export type UI_VQGuildMirageMsgView = UI<typeof UI_VQGuildMirageMsgView>;

/**
 * The words of m_lab_trips break off on purpose: the sentence is ended by the rewards that stand
 * next to it in the row. The time lies on the picture, so it must come after it to be seen.
 */
export const UI_VQGuildMiragePreView = component(
  PACKAGE,
  "VQGuildMiragePreView",
  dialogFrame(
    { title: "蜃楼靠岸" },
    {
      sight: group(
        { width: 820, height: 620, opaque: true },
        {
          picture: loader("dynamic/ui/uibg/mirage-sight.jpg", { inset: 0, fill: "cover" }),
          m_lab_time: strip("", { centerX: 0, bottom: 20 }),
        },
      ),
      m_lab_desc: paragraph(
        "云里有座楼，每天来一阵子。派只灵兽跟车去看看，回来多半不空手。同去的越多，匣子越好。",
      ),
      gains: row(
        { gap: 20 },
        { m_lab_trips: note("{count} 趟都跟上，有"), m_rewards: rewardList({ side: 112 }) },
      ),
      m_btn_sign: button("去排队", { size: "main" }),
    },
  ),
);
export type UI_VQGuildMiragePreView = UI<typeof UI_VQGuildMiragePreView>;
