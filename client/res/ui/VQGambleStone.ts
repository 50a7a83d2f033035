/** The hall of the live stones: its stage, the small pavilion, the guesses. */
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
} from "../../../engine";
import {
  banner,
  body,
  bodyOnDark,
  button,
  caption,
  chip,
  chosenName,
  claimButton,
  cost,
  countdown,
  emptyList,
  entrance,
  ground,
  heading,
  headingOnDark,
  icon,
  inset,
  labelled,
  lines,
  listRow,
  nameText,
  note,
  noteOnDark,
  onDark,
  part,
  plaque,
  playerHead,
  priceButton,
  rewardList,
  roundButton,
  screen,
  tabs,
  widget,
  windowFrame,
  countedRows,
} from "./VQCommon";
import { placeScreen } from "./VQEquip/frames";
import { cuttingStage, SignMark, STONE_FOOT } from "./VQGambleStoneAuction";
import { UI_ChatInputView } from "./VQChatInput";

/**
 * Passed to `component` for the views and the guess row. `Show` and `TaoBaoShow` are made by
 * `widget`, which is given no package.
 */
const PACKAGE = "VQGambleStone";
/**
 * The background that `placeScreen` gets for the hall; the stone, the price and the deck are laid
 * out over it.
 */
const HALL_URL = "dynamic/ui/uibg/stone-hall.png";
/**
 * One picture makes both halves: the right one is mirrored by `scaleX: -1` about its centre, so it
 * stays in place. Each is 600 wide and hangs 60 outside the 1080 group, so they meet in the
 * middle: -60 + 600 = 540 and 1080 + 60 - 600 = 540. A shift of 620 takes a half wholly out of the
 * group. The label `shut` comes at 0.6, a tenth of a second after the halves have met, and marks
 * when the stage behind can change unseen.
 */
const CURTAIN_URL = "dynamic/ui/gambleStone/curtain.png";
/**
 * The contents of all stages share one stack of this size, so the deck keeps its height whatever
 * `m_c1` shows. Whatever is put in must fit 270: the result's icon is 190 high, the speech bubble
 * 200. `Show` and `TaoBaoShow` fill it with `inset: 0`.
 */
const PANEL = { width: 1020, height: 270 };

/** What the stone was, and what became of its buyer's money. */
export const UI_Show = widget(
  "Show",
  row(
    { inset: 0, gap: 30, padding: [0, 36] },
    {
      m_icon: icon("", 190, { pivot: 0.5 }),
      words: column(
        { gap: 12, align: "start", grow: 1 },
        {
          m_jade: headingOnDark("", { fontSize: 46 }),
          m_price: noteOnDark("", { ...chosenName, fillX: true }),
          worth: row(
            { gap: 10 },
            { m_coin: icon("", 56), m_result: nameText("", { fontSize: 60 }) },
          ),
        },
      ),
      m_gain: plaque("赚了", { minWidth: 230 }).shownOn("m_c1", 1),
      m_loss: chip("亏了", "red", { width: 230, height: 104, fontSize: 52 }).shownOn("m_c1", 0),
      m_c1: controller(2),
      m_t0: transition([
        { target: "m_icon", duration: 0.5, from: { scale: 0.3 }, ease: "backOut" },
      ]),
    },
  ),
);
/**
 * `m_c1` here belongs to the widget and only tells gain (1) from loss (0); it is not the hall's
 * stage controller of the same name. `m_t0` isn't set to play by itself, so whoever fills the
 * result must also start it for the icon to pop.
 */
export type UI_Show = UI<typeof UI_Show>;

/** A tray of small stones, one of which may be bought each day. */
export const UI_TaoBaoShow = widget(
  "TaoBaoShow",
  row(
    { inset: 0, gap: 24, padding: [0, 36] },
    {
      stones: row(
        { gap: 0 },
        {
          m_stone0: icon("", 122, { pivotX: 0.5, pivotY: 1 }),
          m_stone1: icon("", 150, { pivotX: 0.5, pivotY: 1 }),
          m_stone2: icon("", 122, { pivotX: 0.5, pivotY: 1 }),
        },
      ),
      words: column(
        { gap: 8, align: "start", grow: 1 },
        {
          m_title: headingOnDark("淘宝阁", { fontSize: 46 }),
          m_desc: noteOnDark("一天一块小石头，自己切，切出什么都是你的。", {
            wrap: true,
            maxWidth: 520,
          }),
        },
      ),
      m_t0: transition([
        { target: "m_stone0", duration: 0.3, from: { offsetY: 90, alpha: 0 }, ease: "backOut" },
        {
          target: "m_stone1",
          at: 0.08,
          duration: 0.3,
          from: { offsetY: 90, alpha: 0 },
          ease: "backOut",
        },
        {
          target: "m_stone2",
          at: 0.16,
          duration: 0.3,
          from: { offsetY: 90, alpha: 0 },
          ease: "backOut",
        },
      ]),
    },
  ),
);
/**
 * The three stones rise one after another: they start at 0, 0.08 and 0.16 and take 0.3 each, so
 * the last one rests at 0.46. Their pivot is at the foot, which keeps stones of 122 and 150
 * standing on their lower edge if they are scaled.
 */
export type UI_TaoBaoShow = UI<typeof UI_TaoBaoShow>;

/** `m_c1` is the stage; 0 while the hall is closed, 5 for the pavilion. `m_c2`: of all towns. */
export const UI_VQGambleStoneView = component(
  PACKAGE,
  "VQGambleStoneView",
  placeScreen("赌石", HALL_URL, {
    m_stone: group(
      { centerX: 0, centerY: STONE_FOOT - 160, width: 440, height: 350, pivotX: 0.5, pivotY: 1 },
      { m_icon: loader("", { inset: 0, fill: "inside" }) },
    ),
    m_sk: holder({ centerX: 0, centerY: STONE_FOOT, width: 2, height: 2 }),
    m_bout: plaque("", { centerX: 0, top: 176 }),
    m_btn_appraise: entrance("鉴宝阁", "eye", 104, { right: 26, top: 190 }),
    m_towns: chip("各城同场", "azure", { left: 40, top: 160 }).shownOn("m_c2", 1),
    m_price: column(
      { centerX: 0, centerY: -690, gap: 2 },
      {
        m_word: caption("当前价格"),
        m_worth: row(
          { gap: 10, pivot: 0.5 },
          { m_coin: icon("", 66), m_value: nameText("", { fontSize: 68 }) },
        ),
        m_time: countdown("", { on: "scene" }),
        m_pricePop: transition([
          { target: "m_worth", duration: 0.36, from: { scale: 1.6 }, ease: "backOut" },
        ]),
      },
    ).shownOn("m_c1", 1, 2, 3, 4),
    m_buyer: column(
      { left: 30, centerY: -690, width: 210, gap: 16 },
      {
        m_head: playerHead(132),
        m_nickname: nameText("", { ...chosenName, fontSize: 34, maxWidth: 210 }),
        word: chip("买主", "gold"),
      },
    ).shownOn("m_c1", 2, 3, 4),
    m_closed: column(
      { centerX: 0, centerY: -650, gap: 16 },
      {
        m_closedWords: nameText("台上空着", { fontSize: 44 }),
        m_next: countdown("{time}后开场", { on: "scene" }),
      },
    ).shownOn("m_c1", 0, 5),
    m_list_sign: list(SignMark, {
      layout: "row",
      gap: 10,
      scroll: false,
      centerX: 0,
      centerY: -18,
      width: 890,
      height: 80,
    }).shownOn("m_c1", 3, 4),
    deck: column(
      { left: 0, right: 0, bottom: 126, gap: 22 },
      {
        panel: stack(PANEL, {
          bg: part("deck", { inset: 0 }),
          m_sale: column(
            { inset: 0, gap: 12, justify: "center", align: "center" },
            {
              m_name: headingOnDark("", { fontSize: 46 }),
              m_desc: noteOnDark("", { maxWidth: 940 }),
              guess: row(
                { gap: 12 },
                { word: bodyOnDark("行家估价"), m_estimate: nameText("", { color: onDark.value }) },
              ),
            },
          ).shownOn("m_c1", 1),
          m_talk: row(
            { inset: 0, gap: 24, padding: [0, 30] },
            {
              said: ground(
                "speechBubble",
                { grow: 1, height: 200, padding: [14, 30, 40, 30], justify: "center" },
                { m_words: body("", { wrap: true, fillX: true }) },
              ),
              m_guess: column(
                { gap: 14, width: 400 },
                {
                  m_guessWords: bodyOnDark("买主会赚还是亏？"),
                  buttons: row(
                    { gap: 16 },
                    {
                      m_btn_gain: button("会赚", { size: "row", width: 190 }),
                      m_btn_loss: button("会亏", { size: "row", width: 190, kind: "danger" }),
                    },
                  ).shownOn("m_ctr_guess", 0),
                  m_guessed: chip("", "jade").shownOn("m_ctr_guess", 1),
                  m_guessCost: cost({ dark: true }).shownOn("m_ctr_guess", 0),
                },
              ),
            },
          ).shownOn("m_c1", 2, 3),
          m_show: UI_Show.with({ inset: 0 }).shownOn("m_c1", 4),
          m_taoBao: UI_TaoBaoShow.with({ inset: 0 }).shownOn("m_c1", 5),
          m_shut: column(
            { inset: 0, justify: "center", align: "center", gap: 10 },
            { m_shutWords: headingOnDark("石头们今天休息") },
          ).shownOn("m_c1", 0),
        }),
        buttons: row(
          { gap: 26, height: 150 },
          {
            m_btn_back: roundButton("back"),
            m_btn_record: entrance("记录", "book", 104).with({ margin: [0, 0, 40, 0] }),
            main: stack(
              { width: 400, height: 144 },
              {
                m_btn_sale: priceButton("抢下它", { width: 400, height: 144 }).shownOn("m_c1", 1),
                m_btn_start: button("敲一下", { size: "main", width: 400, sign: "refine" }).with({
                  visible: false,
                }),
                m_btn_auction: button("去看拍卖", { size: "main", width: 400 }).with({
                  visible: false,
                }),
                m_btn_tao: priceButton("淘一块", { width: 400, height: 144 }).shownOn("m_c1", 5),
              },
            ),
            m_btn_guess: entrance("猜石", "question", 104).with({ margin: [0, 0, 40, 0] }),
            m_btn_rules: roundButton("info"),
          },
        ),
      },
    ),
    m_chat: UI_ChatInputView.with({ left: 0, right: 0, bottom: 0 }),
    /** The curtain falls before the stage, and opens on its next part. */
    m_transition: group(
      { centerX: 0, centerY: -676, width: 1080, height: 1400, visible: false, touchable: false },
      {
        m_left: loader(CURTAIN_URL, { left: -60, top: 0, width: 600, height: 1400 }),
        m_right: loader(CURTAIN_URL, {
          right: -60,
          top: 0,
          width: 600,
          height: 1400,
          pivot: 0.5,
          scaleX: -1,
        }),
        m_curtainIn: transition([
          { target: "m_left", duration: 0.5, from: { offsetX: -620 }, ease: "cubicOut" },
          { target: "m_right", duration: 0.5, from: { offsetX: 620 }, ease: "cubicOut" },
          { at: 0.6, label: "shut" },
        ]),
        m_curtainOut: transition([
          { target: "m_left", duration: 0.4, to: { offsetX: -620 }, ease: "cubicIn" },
          { target: "m_right", duration: 0.4, to: { offsetX: 620 }, ease: "cubicIn" },
        ]),
      },
    ),
    m_c1: controller(6),
    m_c2: controller(2),
    m_ctr_guess: controller(2),
  }),
);
/**
 * Pages of `m_c1`: 0 closed, 1 on sale, 2 the buyer talks, 3 the same with the signs, 4 the
 * result, 5 the pavilion. A new stage needs a look at every `shownOn`, since price, buyer, signs,
 * panel and main button each list their own pages. `m_btn_start` and `m_btn_auction` follow no
 * page: code must show and hide them, and they share one place with the sale and pavilion buttons.
 * `m_ctr_guess` is separate: 0 offers the two guesses with their cost, 1 shows the guess that was
 * made.
 */
export type UI_VQGambleStoneView = UI<typeof UI_VQGambleStoneView>;

/** What begins now, for a moment, over the hall. */
export const UI_VQGambleStoneTransitionView = component(
  PACKAGE,
  "VQGambleStoneTransitionView",
  screen({
    m_card: column(
      { centerX: 0, centerY: -380, gap: 10, pivot: 0.5 },
      {
        m_light: stack(
          { width: 520, height: 240 },
          { rays: part("light", { inset: -40 }), m_icon: icon("", 230) },
        ),
        m_title: banner("", "reward"),
        m_words: labelled("namePlate", "", { minWidth: 460, maxWidth: 980, height: 76 }),
      },
    ),
    m_t0: transition([
      { target: "m_card", duration: 0.3, from: { scale: 0.3, alpha: 0 }, ease: "backOut" },
      { target: "m_card", at: 1.5, duration: 0.2, to: { alpha: 0 } },
    ]),
  }),
);
/**
 * The card pops in within 0.3 seconds, stands until 1.5 and has faded by 1.7, which leaves 1.2
 * seconds to read it. `m_t0` isn't set to play by itself and only fades the card, so the code that
 * opens this view has to start it and close the view afterwards. Longer words need a later second
 * step.
 */
export type UI_VQGambleStoneTransitionView = UI<typeof UI_VQGambleStoneTransitionView>;

/**
 * The stage comes from the auction's `cuttingStage`, so a change of its size or children reaches
 * this window as well as the auction's own. This one has a running countdown where the other has a
 * plain note, and no starting transition. The `{time}` in the text is the place for the remaining
 * time, so keep it when the words change.
 */
export const UI_VQGambleStoneOperateView2 = component(
  PACKAGE,
  "VQGambleStoneOperateView2",
  windowFrame(
    { title: "切小石头", height: 1370, gap: 20 },
    {
      m_stage: cuttingStage(),
      m_says: ground(
        "hintBox",
        { fillX: true, height: 130, padding: [16, 30], justify: "center" },
        { m_words: body("先敲三下，不为别的，图个响。", { wrap: true, maxWidth: 840 }) },
      ),
      m_time: countdown("{time}后替你切完，钱寄到信里", { on: "paper" }),
      m_btn_knock: button("敲一下", { size: "main", sign: "refine" }),
    },
  ),
);
export type UI_VQGambleStoneOperateView2 = UI<typeof UI_VQGambleStoneOperateView2>;

/**
 * `follows` ties the look of the row to `m_state`: 1 gives "new", 2 gives "done". Page 0 isn't in
 * the map, so an open guess and a lost one look alike, and only the texts and the chip can tell
 * them apart.
 */
const GuessItem = component(
  PACKAGE,
  "GuessItem",
  listRow(
    { height: 190, gap: 18, follows: { m_state: { 1: "new", 2: "done" } } },
    {
      m_icon: icon("", 128),
      words: lines({ m_title: heading(""), m_price: note("", chosenName), m_worth: note("") }),
      m_guess: chip("", "azure"),
      m_btn_get: claimButton(),
      /** Open or lost, won, claimed. */
      m_state: controller(3),
    },
  ),
);

/**
 * No child is shown by tab, so both tabs share `m_list`, and code must fill it again when the tab
 * changes. `m_isEmpty` doesn't follow the list by itself: set it after each fill, to 1 when there
 * are no rows, or the empty message will lie in the same place as the rows. The terms stay in view
 * on both tabs.
 */
export const UI_VQGambleStoneGuessView = component(
  PACKAGE,
  "VQGambleStoneGuessView",
  windowFrame(
    { title: "猜石", minHeight: 900 },
    {
      tabs: tabs("m_c1", { m_tab0: "这一场", m_tab1: "以前的" }),
      terms: inset(
        { layout: "row", fillX: true, gap: 20, padding: [16, 28] },
        {
          words: lines({
            m_terms: heading("猜对了有彩头"),
            m_cost: cost(),
          }),
          m_rewards: rewardList(),
        },
      ),
      middle: stack(
        { fillX: true, grow: 1 },
        {
          m_list: list(GuessItem, { ...countedRows, virtual: true }),
          m_empty: emptyList("还没猜过", "石头卖出去以后，就可以猜了").shownOn("m_isEmpty", 1),
        },
      ),
      hint: note("没来得及领的，零点会寄到信里"),
      m_isEmpty: controller(2),
    },
  ),
);
export type UI_VQGambleStoneGuessView = UI<typeof UI_VQGambleStoneGuessView>;
