/** The guild's mountain, and the windows of its sites. */
import { mineGate } from "../../../art/scenes/places/mineLedges";
import {
  column,
  component,
  controller,
  group,
  holder,
  list,
  loader,
  type Members,
  row,
  shape,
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
  countdown,
  dialogFrame,
  entrance,
  heading,
  icon,
  lines,
  listRow,
  nameText,
  medal,
  note,
  onPaper,
  pageTitle,
  part,
  playerHead,
  QualitySign,
  progressBar,
  reddot,
  rewardList,
  roundButton,
  screen,
  sectionTitle,
  sign,
  stamp,
  windowFrame,
} from "./VQCommon";
import { currencyList } from "./VQMain/currency";
import { petIcon } from "./VQPet";

/**
 * Lays out the guild's mountain with its sites and shared gate, the windows in which pets are sent
 * to a site, and two dialogs that explain levels and rewards. The mountain is a component apart
 * from the outer screen, which keeps only the night, the title, the currencies and an empty
 * holder. Sites are components of their own, to be made as needed and put on the mountain's two
 * holders. The windows share one stage for the site's picture, time and rewards, so a change there
 * reaches them together. What a part shows is mostly chosen by a controller number set from
 * outside.
 */
const PACKAGE = "VQGuildMine";
/**
 * Builds the path under the mine's own folder and adds no ending. So "map.jpg" gives
 * dynamic/guildMine/map.jpg, while a bare number 3 gives dynamic/guildMine/3.
 */
export const mineArt = (name: string | number): string => `dynamic/guildMine/${name}`;

/** The size of a site on the mountain. */
export const MARKER = { width: 230, height: 240 } as const;
/** Of the mountain's picture, whose 0, 0 lies so far below its upper edge. */
export const MOUNTAIN = { width: 1080, height: 2400, above: 120 } as const;
/**
 * Exported because the deck covers this much of the lower edge of the mountain's screen, and code
 * that places or moves the map has to reckon with it.
 */
export const DECK_HEIGHT = 330;

/**
 * Lifts the chip by 14 in 0.35 seconds and lets it down in another 0.35, so one round takes 0.7
 * and ends where it began, which keeps the endless repeat from jumping. The target is found by
 * name: only a component with a member m_done can use it.
 */
const bounce = () =>
  transition(
    [
      { target: "m_done", duration: 0.35, to: { offsetY: -14 }, ease: "quadOut" },
      { target: "m_done", at: 0.35, duration: 0.35, to: { offsetY: 0 }, ease: "quadIn" },
    ],
    { autoPlay: true, repeat: -1 },
  );

/**
 * One of three signs sits on a site at a time: the call for pets at 0, the countdown at 1, the red
 * chip at 2. The bounce plays by itself from the start and needs no call, as its chip is hidden in
 * the other states. m_pos takes no touches, so a pet standing there does not keep a tap from the
 * button.
 */
export const OwnSite = component(
  PACKAGE,
  "OwnSite",
  group(
    { ...MARKER, opaque: true },
    {
      m_img: loader("", { centerX: 0, bottom: 34, width: 230, height: 203 }),
      /** The first of the pets that dig here. */
      m_pos: holder({ x: 128, y: 74, width: 110, height: 130, touchable: false }),
      m_done: chip("可领取", "red", { centerX: 0, top: -16, height: 50 }).shownOn("m_c1", 2),
      m_lab_des: chip("派灵兽", "gold", { centerX: 0, bottom: 0, height: 46 }).shownOn("m_c1", 0),
      time: stack(
        { centerX: 0, bottom: 0 },
        { m_lab_time: countdown("{time}", { on: "scene" }) },
      ).shownOn("m_c1", 1),
      /** Found, being dug, done. */
      m_c1: controller(3),
      m_t0: bounce(),
    },
  ),
  UIButton,
);
export type OwnSite = UI<typeof OwnSite>;

/**
 * The two chips share one spot, which works because states 1 and 2 are never on together; at 0
 * neither shows. In m_lab_name the spread chosenName comes after the place and width, so a key it
 * shares with them would win, while touchable stands after it and stays false.
 */
export const OtherSite = component(
  PACKAGE,
  "OtherSite",
  group(
    { ...MARKER, opaque: true },
    {
      m_img: loader("", { centerX: 0, bottom: 40, width: 190, height: 168 }),
      m_head: playerHead(84).with({ left: 2, bottom: 66 }),
      m_lab_name: caption("", {
        centerX: 0,
        bottom: 0,
        maxWidth: 220,
        ...chosenName,
        touchable: false,
      }),
      m_lab_help: chip("求助", "red", { centerX: 20, top: 6, height: 46 }).shownOn("m_c1", 1),
      m_helped: chip("帮过了", "jade", { centerX: 20, top: 6, height: 46 }).shownOn("m_c1", 2),
      /** Nothing asked, help wanted, helped by the player. */
      m_c1: controller(3),
    },
  ),
  UIButton,
);
export type OtherSite = UI<typeof OtherSite>;

/**
 * Sized by the head alone, as the stack is given no measures.
 */
const Digger = component(PACKAGE, "Digger", stack({}, { m_head: playerHead(66) }));
export type Digger = UI<typeof Digger>;

/**
 * The gate's point counts from the picture's 0, 0, so MOUNTAIN.above has to be added for a top
 * inside m_map. Were gateY 1000, the gate's group would start at 1000 + 120 - 390 = 730 and end at
 * 1130, with the point 10 above its lower edge and in its middle from left to right. The diggers
 * would follow at 1000 + 120 + 44 = 1164, clear of the gate by 34.
 */
const [gateX, gateY] = mineGate;

/**
 * Used twice in the deck, for the player and for the team. Two of them with the gap take 500 + 24
 * + 500 = 1024 of a width of 1080. Within one, the paddings, gaps, bar and button use 340, which
 * leaves 160 for the title.
 */
const Level = component(
  PACKAGE,
  "Level",
  stack(
    { width: 500, height: 96 },
    {
      ground: part("plaque", { inset: 0 }),
      content: row(
        { gap: 14, padding: [0, 20, 0, 28] },
        {
          m_title: caption("", { fontSize: 34 }),
          m_bar: progressBar("gold", { width: 200, height: 34 }),
          m_btn_info: roundButton("info", 64),
        },
      ),
    },
  ),
);

/**
 * The order of the members is the order of the layers. What is put in m_loadPos covers the night
 * but stays beneath the title and the currencies, and the title lets touches through to it.
 */
export const UI_VQGuildMineView = component(
  PACKAGE,
  "VQGuildMineView",
  screen({
    night: shape("#0B1D2A", { inset: 0, bleed: true }),
    m_loadPos: holder({ inset: 0 }),
    m_pageTitle: pageTitle("团矿", { left: 36, top: 78, touchable: false }),
    m_top: currencyList(),
  }),
);
export type UI_VQGuildMineView = UI<typeof UI_VQGuildMineView>;

/**
 * The deck stands beside m_map and not in it, so it stays put when the mountain is moved or scaled
 * about its middle. Things fixed to the picture belong inside m_map. m_others comes before
 * m_sites, so the player's own sites lie on top where they overlap. Both holders span the whole
 * picture and are not opaque, otherwise the upper one would take the touches meant for what lies
 * below. m_lamp starts hidden and has no controller, so the code that runs the search must show it
 * and hide it again.
 */
export const UI_VQGuildMineContent1 = component(
  PACKAGE,
  "VQGuildMineContent1",
  screen({
    m_map: group(
      {
        centerX: 0,
        centerY: 0,
        width: MOUNTAIN.width,
        height: MOUNTAIN.height,
        pivot: 0.5,
      },
      {
        m_bg: loader(mineArt("map.jpg"), { inset: 0 }),
        /** The lamp that goes over the mountain while it is searched. */
        m_lamp: part("light", {
          centerX: 0,
          top: 700,
          width: 900,
          height: 700,
          visible: false,
          touchable: false,
        }),
        m_others: holder({ inset: 0, opaque: false }),
        m_sites: holder({ inset: 0, opaque: false }),
        m_joint: group(
          { x: gateX - 250, y: gateY + MOUNTAIN.above - 390, width: 500, height: 400 },
          {
            m_btn_joint: component(
              PACKAGE,
              "Gate",
              group(
                { width: 500, height: 400, opaque: true },
                {
                  m_title: nameText("", { centerX: 0, top: 68, fontSize: 40, maxWidth: 190 }),
                  m_check: sign("tick", 70, { right: 116, top: 8, color: "#9BF0B4" }),
                  m_pos: holder({ x: 60, y: 190, width: 150, height: 170, touchable: false }),
                  m_red: reddot().with({ right: 126, top: 26 }),
                },
              ),
              UIButton,
            ),
            m_btn_share: entrance("喊人", "chat", 92, { right: -112, top: 96 }),
          },
        ),
        m_diggers: column(
          { centerX: 0, top: gateY + MOUNTAIN.above + 44, gap: 8 },
          {
            m_list_head: list(Digger, { layout: "row", gap: 10, scroll: false }),
            m_lab_num: chip("", "azure", { height: 46 }),
            m_joint_time: countdown("还有 {time}", { on: "scene" }),
          },
        ),
      },
    ),
    deck: group(
      { left: 0, right: 0, bottom: 0, height: DECK_HEIGHT },
      {
        ground: part("deck", { inset: 0, bleed: "bottom" }),
        levels: row({ centerX: 0, top: 26, gap: 24 }, { m_self: Level, m_team: Level }),
        m_btn_back: roundButton("back", 100, { left: 36, bottom: 50 }),
        m_btn_search: button(
          "寻宝",
          { size: "main", centerX: 0, bottom: 30, sign: "pickaxe" },
          { m_red: reddot() },
        ),
        counts: column(
          { right: 30, bottom: 44, width: 290, gap: 6, touchable: false },
          { m_lab_count: caption("", { fontSize: 36 }), m_lab_time: caption("", { fillX: true }) },
        ),
      },
    ),
  }),
);
export type UI_VQGuildMineContent1 = UI<typeof UI_VQGuildMineContent1>;

/** What a site asks of the pets that dig it. */
const Requirement = component(
  PACKAGE,
  "Requirement",
  row(
    { gap: 12, height: 64 },
    {
      m_quality: QualitySign,
      m_icon: icon("", 54),
      m_title: body(""),
      m_lab_num: heading("", { fontSize: 36 }).on("m_c1", { 1: { color: onPaper.gain } }),
      met: sign("tick", 44, { color: onPaper.gain }).shownOn("m_c1", 1),
      /** 1 while it is met. */
      m_c1: controller(2),
    },
  ),
);
export type Requirement = UI<typeof Requirement>;

/**
 * The opaque stack and UIButton make the whole slot one button, also while its m_pet is empty.
 */
const Slot = component(PACKAGE, "Slot", stack({ opaque: true }, { m_pet: petIcon(150) }), UIButton);

/** The site at the head of its windows. */
const stageOf = <D extends Members>(width: number, extra: D) =>
  stack(
    { width, height: 300 },
    {
      ground: part("inset", { inset: 0 }),
      content: row(
        { width: width - 44, gap: 26 },
        {
          m_img: loader("", { width: 270, height: 239 }),
          words: lines(
            {
              m_title: heading("", { fontSize: 44 }),
              m_lab_time: body(""),
              m_list_reward: rewardList({ maxWidth: width - 400 }),
            },
            { gap: 12 },
          ),
        },
      ),
      ...extra,
    },
  );

/**
 * Shared by the two windows for choosing pets; extra goes into the stage, above its ground and
 * content. At 924 the stage gives 924 - 44 = 880 to its row, of which the picture and gap take
 * 296, leaving 584 for words and 524 for the rewards. The bag's five columns have 924 - 28 - 88 =
 * 808 between them. Only the bag is virtual, as it alone grows with what the player owns.
 */
const dispatchWindow = <D extends Members>(extra: D) =>
  windowFrame(
    { title: "派遣灵兽" },
    {
      stage: stageOf(924, extra),
      m_list_require: list(Requirement, { layout: "row", gap: 40, scroll: false, height: 64 }),
      m_list_slot: list(Slot, { layout: "row", gap: 30, scroll: false, height: 160 }),
      line: sectionTitle("我的灵兽"),
      m_list_bag: list(petIcon(), {
        width: 924,
        grow: 1,
        columns: 5,
        gap: 22,
        padding: 14,
        virtual: true,
      }),
      m_btn_sure: button("派遣", { size: "main" }),
    },
  );

export const UI_VQGuildMineDispatchView1 = component(
  PACKAGE,
  "VQGuildMineDispatchView1",
  dispatchWindow({}),
);
export type UI_VQGuildMineDispatchView1 = UI<typeof UI_VQGuildMineDispatchView1>;

/**
 * Has the members of VQGuildMineDispatchView1 and the info button besides, so code written for the
 * first fits this one too.
 */
export const UI_VQGuildMineDispatchView3 = component(
  PACKAGE,
  "VQGuildMineDispatchView3",
  dispatchWindow({ m_btn_tip: roundButton("info", 76, { right: 20, top: 20 }) }),
);
export type UI_VQGuildMineDispatchView3 = UI<typeof UI_VQGuildMineDispatchView3>;

/**
 * In each of the seven states exactly one thing fills the action's place: the button at 0, 2, 4
 * and 6, a stamp at 1, 3 and 5. The button's label is empty, so it must be set along with the
 * state. The numbers have to keep step with siteState; a new state there needs a larger controller
 * and an entry here, or the place stays bare. The fixed height of 144 keeps the dialog from
 * changing size between a button and a stamp.
 */
export const UI_VQGuildMineDispatchView2 = component(
  PACKAGE,
  "VQGuildMineDispatchView2",
  dialogFrame(
    { title: "矿上" },
    {
      stage: stageOf(820, { m_btn_tip: roundButton("info", 76, { right: 20, top: 20 }) }),
      m_list_slot: list(Slot, { layout: "row", gap: 30, scroll: false, height: 160 }),
      m_note: note(""),
      action: stack(
        { height: 144 },
        {
          m_btn_sure: button("", { size: "main" }).shownOn("m_c1", 0, 2, 4, 6),
          asked: stamp("已求助").shownOn("m_c1", 1),
          helped: stamp("已帮忙").shownOn("m_c1", 3),
          over: stamp("挖完了").shownOn("m_c1", 5),
        },
      ),
      /** The switch of `siteState`. */
      m_c1: controller(7),
    },
  ),
);
export type UI_VQGuildMineDispatchView2 = UI<typeof UI_VQGuildMineDispatchView2>;

/**
 * Sets the present value beside the next one, with m_max as a remark. No controller picks between
 * them, so the code that fills the line decides which of m_arrow, m_next and m_max are seen.
 */
const LevelLine = component(
  PACKAGE,
  "LevelLine",
  listRow(
    { width: 820, height: 150, gap: 20 },
    {
      m_title: heading("", { grow: 1 }),
      m_cur: heading(""),
      m_arrow: sign("arrowRight", 40, { color: onPaper.second }),
      m_next: heading("", { color: onPaper.gain }),
      m_max: note(""),
    },
  ),
);

/**
 * The placeholders {now} and {most} get their values when the dialog is filled, so the highest
 * level is not fixed in this text.
 */
export const UI_VQGuildMineTips1 = component(
  PACKAGE,
  "VQGuildMineTips1",
  dialogFrame(
    { title: "矿工等级" },
    {
      m_lab_level: heading("{now}级", { fontSize: 52 }),
      m_bar: progressBar("gold", { width: 640 }),
      m_list: list(LevelLine, { gap: 14, scroll: false }),
      m_note: note("挖完一处矿，长一截经验；最高 {most}级"),
    },
  ),
);
export type UI_VQGuildMineTips1 = UI<typeof UI_VQGuildMineTips1>;

const TierRow = component(
  PACKAGE,
  "TierRow",
  listRow(
    { width: 820, height: 160, gap: 20 },
    {
      m_medal: medal("mine", 96),
      words: lines({ m_title: heading(""), m_note: note("") }),
      m_rewards: rewardList({ side: 104 }),
    },
  ),
);

/**
 * The list does not scroll, so the dialog has to be tall enough for all its tiers. Each is 160
 * high with gaps of 14: three would take 3 × 160 + 2 × 14 = 508.
 */
export const UI_VQGuildMineTips2 = component(
  PACKAGE,
  "VQGuildMineTips2",
  dialogFrame(
    { title: "合挖奖励" },
    {
      m_note: note("来合挖的人越多，每个人分到的越多"),
      m_list: list(TierRow, { gap: 14, scroll: false }),
    },
  ),
);
export type UI_VQGuildMineTips2 = UI<typeof UI_VQGuildMineTips2>;
