/*
 * Lays out the screens of a dice board game: the board with its shop, the dialog for buying dice,
 * the choice of a rival, the choice of a treasure and the list of treasures held. Only layout,
 * fixed words and animations are declared here; names, amounts and most pictures start empty and
 * are filled in by the code that opens a screen. That code reaches the parts by their `m_` names,
 * so renaming one breaks it. The small components stand above the views because these use them
 * while the module loads. In the main view the controller `m_c1` picks the page: 0 for the board,
 * 1 for the shop.
 */
import {
  column,
  component,
  group,
  holder,
  itemURL,
  list,
  loader,
  row,
  stack,
  transition,
  type UI,
  UIButton,
} from "../../../engine";
import {
  amountPicker,
  button,
  buttonRow,
  caption,
  chip,
  chosenName,
  cost,
  countdown,
  deckButton,
  dialogFrame,
  dim,
  banner,
  entrance,
  ground,
  heading,
  headingOnDark,
  icon,
  inset,
  itemCell,
  labelled,
  nameText,
  note,
  noteOnDark,
  pageTitle,
  paragraphOnDark,
  part,
  priceButton,
  progressBar,
  question,
  reddot,
  rewardList,
  roundButton,
  screen,
  smallNote,
  strip,
  windowFrame,
} from "./VQCommon";
import { deck, deckTabs, goodsGrid, sheetOverDeck } from "./VQEquip/frames";
import { currencyList } from "./VQMain/currency";

/**
 * It also goes into the address of the dice pictures, so the package must hold these as well as
 * the components.
 */
const PACKAGE = "Expedition";
/** Above the bar with the tabs. */
const FOOT_HEIGHT = 470;

/**
 * The number goes into the picture's name unchecked: 6 gives "dice6". Pass a whole number for
 * which the package has a picture.
 */
export const diceURL = (pips: number): string => itemURL(PACKAGE, `dice${pips}`);

/** What has been gained floats up as one of three: a plain gain, a great one, and one that counts several times. */
const GainTip = component(
  PACKAGE,
  "GainTip",
  stack(
    { centerX: 0, width: 620, height: 64, touchable: false },
    {
      ground: part("toast", { inset: 0 }),
      words: row(
        { gap: 12 },
        {
          m_icon: icon("", 52),
          m_normal: headingOnDark("", { fontSize: 36 }),
          m_big: nameText("", { fontSize: 42 }),
          m_times: chip("", "red", { height: 46 }),
        },
      ),
    },
  ),
);
/**
 * Outside, the component goes by this longer name, while its type keeps the short one.
 */
export const UI_ExpeditionGainTip = GainTip;
export type GainTip = UI<typeof GainTip>;

/**
 * On `m_t0` the die rises 60 while it makes a full turn, drops back by 0.75 s, and then has its
 * rotation set from 360 to 0. Both look the same, so nobody sees the step, but without it a second
 * play would start at 360 and the die would no longer turn.
 */
const RollButton = component(
  PACKAGE,
  "RollButton",
  group(
    { width: 300, height: 300 },
    {
      plate: part("mainAction", { inset: 0 }),
      m_dice: loader(diceURL(6), { centerX: 0, top: 34, width: 168, height: 168, pivot: 0.5 }),
      m_title: caption("掷骰子", { centerX: 0, bottom: 38, fontSize: 42 }),
      m_red: reddot("dot", 20),
      m_t0: transition([
        { target: "m_dice", duration: 0.5, to: { rotation: 360, offsetY: -60 }, ease: "cubicOut" },
        { target: "m_dice", at: 0.5, duration: 0.25, to: { rotation: 360, offsetY: 0 } },
        { target: "m_dice", at: 0.75, duration: 0.01, to: { rotation: 0, offsetY: 0 } },
      ]),
    },
  ),
  UIButton,
);

const HeldCell = component(
  PACKAGE,
  "HeldCell",
  stack({ width: 92, height: 92, opaque: true }, { m_item: itemCell(92) }),
);
/**
 * The component stays private to the module, yet code that fills `m_list_held` needs the type of
 * its cells.
 */
export type HeldCell = UI<typeof HeldCell>;

/**
 * The foot starts 160 above the lower edge and is 470 high, so it ends at 630; `m_desc` sits at
 * 470 + 190 = 660, which leaves 30 between them. Change FOOT_HEIGHT and both move together.
 * `m_desc` and the large die start hidden, and `m_t0` does not touch visibility, so the die must
 * be shown before a throw is played. The die falls for 0.6 s with one and a half turns, bounces up
 * by 70 and lies still at 0.93 s. `m_tips` is an empty layer that takes no touches, so what is put
 * there leaves the buttons beneath usable.
 */
export const UI_VQExpeditionContent1 = component(
  PACKAGE,
  "VQExpeditionContent1",
  group(
    { inset: 0 },
    {
      m_lap: labelled("plaque", "", {
        centerX: 0,
        top: 176,
        minWidth: 300,
        height: 76,
        fontSize: 36,
      }),
      points: row(
        { left: 40, right: 40, top: 276, gap: 20 },
        {
          m_points: progressBar("gold", { grow: 1, height: 40 }),
          m_rewards: rewardList({ side: 96 }),
          m_btn_gift: button("领取", { size: "row" }, { m_red: reddot() }),
        },
      ),
      waiting: column(
        { left: 16, top: 420, gap: 70 },
        {
          m_btn_battle: entrance("对手", "attack"),
          m_btn_adventure: entrance("奇遇", "question"),
        },
      ),
      m_desc: ground(
        "strip",
        {
          centerX: 0,
          bottom: FOOT_HEIGHT + 190,
          width: 760,
          padding: [20, 40],
          visible: false,
          opaque: true,
        },
        { m_lab_desc: paragraphOnDark("", { align: "center" }) },
      ),
      m_dice: loader("", {
        centerX: 0,
        centerY: -60,
        width: 300,
        height: 300,
        pivot: 0.5,
        visible: false,
        touchable: false,
      }),
      m_tips: group({ inset: 0, touchable: false }, {}),
      foot: group(
        { left: 0, right: 0, bottom: 160, height: FOOT_HEIGHT },
        {
          held: row(
            { left: 30, right: 30, top: 0, height: 96, gap: 16 },
            {
              m_lab_held: noteOnDark("还没带上宝贝"),
              m_list_held: list(HeldCell, { layout: "row", gap: 10, grow: 1, height: 96 }),
            },
          ),
          m_btn_roll: RollButton.with({ centerX: 0, bottom: 10 }),
          m_btn_auto: deckButton("自动", "auto", { left: 56, bottom: 96 }),
          count: column(
            { right: 30, bottom: 60, width: 300, gap: 10 },
            {
              stock: row(
                { gap: 14 },
                { m_count: strip("", { minWidth: 180 }), m_btn_buy: roundButton("add", 84) },
              ),
              m_time: countdown("{time}后多一颗", { on: "scene", fontSize: 30 }),
            },
          ),
        },
      ),
      /** A throw: the large die falls, turns and comes to rest. */
      m_t0: transition([
        {
          target: "m_dice",
          duration: 0.6,
          from: { offsetY: -520, rotation: -540, scale: 0.5 },
          to: { offsetY: 0, rotation: 0, scale: 1 },
          ease: "cubicIn",
        },
        { target: "m_dice", at: 0.61, duration: 0.16, to: { offsetY: -70 }, ease: "cubicOut" },
        { target: "m_dice", at: 0.77, duration: 0.16, to: { offsetY: 0 }, ease: "cubicIn" },
      ]),
    },
  ),
);
export type UI_VQExpeditionContent1 = UI<typeof UI_VQExpeditionContent1>;

/**
 * The background is a picture loaded by its path, not an item of the package, and covers the whole
 * page. The goods list starts empty.
 */
export const UI_VQExpeditionContent2 = component(
  PACKAGE,
  "VQExpeditionContent2",
  group(
    { inset: 0 },
    {
      m_bg: loader("dynamic/ui/uibg/shop-night.png", { inset: 0, fill: "cover", bleed: true }),
      sheet: sheetOverDeck({ top: 250, height: undefined }, { m_list: goodsGrid() }),
    },
  ),
);
export type UI_VQExpeditionContent2 = UI<typeof UI_VQExpeditionContent2>;

/** The board itself is the exploration's scene, behind the controls. */
export const UI_ExpeditionMainView = component(
  PACKAGE,
  "ExpeditionMainView",
  screen({
    m_content1: UI_VQExpeditionContent1.shownOn("m_c1", 0),
    m_content2: UI_VQExpeditionContent2.shownOn("m_c1", 1),
    m_btn_help: roundButton("info", 84, { right: 30, top: 400 }).shownOn("m_c1", 0),
    deck: deck({
      tabs: deckTabs("m_c1", { m_tab0: "棋盘", m_tab1: "商店" }),
    }),
    m_pageTitle: pageTitle("骰子远征", { left: 36, top: 78 }),
    m_top: currencyList(),
  }),
);
export type UI_ExpeditionMainView = UI<typeof UI_ExpeditionMainView>;

/**
 * The five on the die is only a picture and does not follow the chosen amount. No limit, remaining
 * number or price is given here, so `m_amount`, `m_left` and `m_cost` need their values whenever
 * the dialog opens.
 */
export const UI_ExpeditionBuyView = component(
  PACKAGE,
  "ExpeditionBuyView",
  dialogFrame(
    { title: "买骰子" },
    {
      words: question("骰子自己会长，就是慢。要不要先买几颗？", { align: "center" }),
      m_dice: loader(diceURL(5), { width: 200, height: 200 }),
      m_amount: amountPicker(),
      m_left: note(""),
      m_cost: cost(),
      foot: buttonRow({
        m_btn_cancel: button("先不买", { kind: "secondary", size: "pair" }),
        m_btn_buy: button("购买", { size: "pair" }),
      }),
    },
  ),
);
export type UI_ExpeditionBuyView = UI<typeof UI_ExpeditionBuyView>;

/**
 * `m_pos` is an empty place for the rival's figure, 240 by 260. In the name, `chosenName` is
 * spread first, so that the width, size and alignment after it win over its own. "{power}" is a
 * placeholder that must be given a number.
 */
const Rival = component(
  PACKAGE,
  "Rival",
  column(
    { width: 296, gap: 14 },
    {
      stage: stack(
        { width: 296, height: 400 },
        {
          ground: part("row", { inset: 0 }),
          m_pos: holder({ centerX: 0, bottom: 60, width: 240, height: 260 }),
          m_kind: chip("", "gold", { centerX: 0, top: 14 }),
        },
      ),
      m_name: heading("", { ...chosenName, maxWidth: 280, fontSize: 36, align: "center" }),
      m_power: note("战力 {power}"),
      m_rewards: rewardList({ side: 96 }),
      m_btn_fight: button("比一比", { size: "row" }),
    },
  ),
);

/**
 * Three rivals of 296 with two gaps of 18 need 924 in width, which a wider card or a fourth rival
 * would exceed. They are numbered from 0, so a loop can reach them by name. The title is empty and
 * has to be set on opening. The words tell the player that the next throw scatters these rivals.
 */
export const UI_ExpeditionFightView = component(
  PACKAGE,
  "ExpeditionFightView",
  windowFrame(
    { title: "", height: 1240, gap: 24 },
    {
      m_desc: note("三位里挑一位。掷下一把，他们就散了"),
      rivals: row({ gap: 18, grow: 1 }, { m_rival0: Rival, m_rival1: Rival, m_rival2: Rival }),
      foot: buttonRow({
        m_btn_leave: button("借过", { kind: "secondary", size: "pair" }),
        m_btn_change: priceButton("换一批", { size: "pair", kind: "plain" }),
      }),
    },
  ),
);
export type UI_ExpeditionFightView = UI<typeof UI_ExpeditionFightView>;

/**
 * The description has a fixed height of 220, so the three buttons stay level however long each
 * text is.
 */
const Offer = component(
  PACKAGE,
  "Offer",
  column(
    { width: 320, gap: 20 },
    {
      m_item: itemCell(220),
      m_name: nameText("", { maxWidth: 310 }),
      m_desc: paragraphOnDark("", { height: 220, fontSize: 34, align: "center" }),
      m_btn_take: button("带上它", { size: "row" }),
    },
  ),
);

/**
 * The offers take 3 x 320 + 2 x 20 = 1000 in width, and the light behind them reaches 150 further
 * on each side. There is no button to close or decline: the only buttons are the three that take
 * an offer. Banner, offers and hint are placed from the centre, so they keep their distances on
 * screens of any height.
 */
export const UI_ExpeditionTreasureView = component(
  PACKAGE,
  "ExpeditionTreasureView",
  screen({
    m_mask: dim(0.94),
    light: part("light", {
      centerX: 0,
      centerY: -160,
      width: 1300,
      height: 1000,
      alpha: 0.4,
      touchable: false,
    }),
    banner: banner("三样里挑一样", "reward", {
      left: 0,
      right: 0,
      centerY: -620,
      touchable: false,
    }),
    offers: row(
      { centerX: 0, centerY: -40, gap: 20, opaque: true },
      { m_offer0: Offer, m_offer1: Offer, m_offer2: Offer },
    ),
    m_lab_hint: headingOnDark("带着走，管到周一早上", { centerX: 0, centerY: 520 }),
  }),
);
export type UI_ExpeditionTreasureView = UI<typeof UI_ExpeditionTreasureView>;

/**
 * Its width equals that of the list in the view below; change both together. Of the 780, padding
 * takes 40, the gap 24 and the item 112, which leaves 604 for the words, just enough for a
 * description of 600. Longer ones wrap. Seven rows with their gaps make 7 x 130 + 6 x 10 = 970 and
 * fit the list's limit of 1000; an eighth does not.
 */
const HeldRow = component(
  PACKAGE,
  "HeldRow",
  row(
    { width: 780, height: 130, gap: 24, padding: [0, 20] },
    {
      m_item: itemCell(112),
      words: column(
        { grow: 1, align: "start", gap: 6 },
        { m_name: heading(), m_desc: smallNote("", { maxWidth: 600, wrap: true }) },
      ),
    },
  ),
);

/** All that is taken along. */
export const UI_ExpeditionHeldView = component(
  PACKAGE,
  "ExpeditionHeldView",
  dialogFrame(
    { title: "带着的宝贝" },
    {
      box: inset(
        { padding: 20 },
        { m_list: list(HeldRow, { width: 780, gap: 10, maxHeight: 1000 }) },
      ),
      hint: note("周一早上放回原处"),
    },
  ),
);
export type UI_ExpeditionHeldView = UI<typeof UI_ExpeditionHeldView>;
