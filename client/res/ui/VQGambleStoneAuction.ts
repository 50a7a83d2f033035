/** The stone auction: its yard, the bidding, the cutting of what was bought, and the records. */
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
  buttonRow,
  caption,
  chip,
  countdown,
  dialogFrame,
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
  numberText,
  paragraph,
  part,
  playerHead,
  reddot,
  rewardList,
  roundButton,
  screen,
  separator,
  sign,
  strip,
  tabs,
  titleText,
  widget,
  windowFrame,
} from "./VQCommon";
import { priceStepper } from "./VQAuctionCompany/frame";
import { placeScreen } from "./VQEquip/frames";
import { UI_ChatInputView } from "./VQChatInput";

/**
 * `SignMark` is registered under this package too, though the hall's page also builds a list from
 * it.
 */
const PACKAGE = "VQGambleStoneAuction";
const YARD_URL = "dynamic/ui/uibg/stone-auction.png";
/**
 * Drawn with `cover`, so a picture of other proportions than the stage's 924 by 820 loses its
 * edges instead of being squeezed.
 */
const BENCH_URL = "dynamic/ui/gambleStone/bench.png";
/** Of a screen 2160 high: the stone stands here, in the middle of its table. */
export const STONE_FOOT = -120;

/** One of the stones, small, in the row below the benches. */
export const AuctionItem = component(
  PACKAGE,
  "AuctionItem",
  stack(
    { width: 162, height: 216, opaque: true },
    {
      m_bg: part("deck", { inset: 0 }).shownOn("m_shown", 0),
      m_chosen: part("row", { inset: 0, state: "selected" }).shownOn("m_shown", 1),
      m_icon: icon("", 132, { centerX: 0, top: 12 }),
      m_no: labelled("levelTag", "", { left: 6, top: 6 }),
      price: row(
        { centerX: 0, bottom: 12, gap: 4 },
        { m_coin: icon("", 34), m_price: numberText("", { fontSize: 32 }) },
      ),
      leads: chip("领先", "jade", { centerX: 0, bottom: 56, height: 46 }).shownOn(
        "m_state",
        "leads",
      ),
      passed: chip("被超了", "red", { centerX: 0, bottom: 56, height: 46 }).shownOn(
        "m_state",
        "passed",
      ),
      sold: chip("落槌", "dark", { centerX: 0, bottom: 56, height: 46 }).shownOn("m_state", "sold"),
      unsold: chip("流拍", "dark", { centerX: 0, bottom: 56, height: 46 }).shownOn(
        "m_state",
        "unsold",
      ),
      mine: chip("我的", "gold", { centerX: 0, bottom: 56, height: 46 }).shownOn("m_state", "mine"),
      open: chip("看解石", "azure", { centerX: 0, bottom: 56, height: 46 }).shownOn(
        "m_state",
        "open",
      ),
      m_heart: sign("like", 44, { right: 4, top: 4 }).shownOn("m_wants", 1),
      m_state: controller("free", "leads", "passed", "sold", "unsold", "mine", "open"),
      m_shown: controller(2),
      m_wants: controller(2),
    },
  ),
  UIButton,
);
/**
 * `m_state` shows at most one chip, and "free" shows none; all the chips lie in the same place, 56
 * above the bottom, over the price. The caller therefore decides which state wins when several are
 * true, as for a stone that is sold and also the player's own. `m_shown` swaps the plain
 * background for the selected one and `m_wants` adds the heart; both work apart from the state, so
 * a passed stone can be selected and wanted too.
 */
export type AuctionItem = UI<typeof AuctionItem>;

/** A sign that a knock has brought: the worth went up, or down. */
export const SignMark = component(
  PACKAGE,
  "SignMark",
  stack(
    { width: 80, height: 80, pivot: 0.5 },
    {
      empty: part("emptyCellOnDark", { inset: 0 }).shownOn("m_kind", "none"),
      good: part("cell", { inset: 0, quality: 2 }).shownOn("m_kind", "good"),
      bad: part("cell", { inset: 0, quality: 6 }).shownOn("m_kind", "bad"),
      up: sign("arrowUp", 50).shownOn("m_kind", "good"),
      down: sign("arrowDown", 50).shownOn("m_kind", "bad"),
      m_kind: controller("none", "good", "bad"),
      m_t0: transition([{ duration: 0.34, from: { scale: 2, alpha: 0 }, ease: "backOut" }]),
    },
  ),
);
/**
 * `m_t0` names no target, so it moves the mark as a whole, from double size and transparent to its
 * normal look, about its centre. Set `m_kind` before playing it, or the empty cell is what pops
 * in.
 */
export type SignMark = UI<typeof SignMark>;

/**
 * The caller's options are spread last and so win over the defaults. The width of 890 that callers
 * give holds ten marks exactly: 10 * 80 + 9 * 10 = 890. The row doesn't scroll, so an eleventh
 * mark needs a smaller gap or a wider list.
 */
const signList = (options = {}) =>
  list(SignMark, { layout: "row", gap: 10, scroll: false, ...options });

/**
 * A bare frame with nothing to see of its own: `m_loadPos` is an empty group of full size for code
 * to put a page in, and `m_tab` has a single page on which no child here depends.
 */
export const UI_VQGambleStoneAuctionMainView = component(
  PACKAGE,
  "VQGambleStoneAuctionMainView",
  screen({ m_loadPos: group({ inset: 0 }, {}), m_tab: controller(1) }),
);
export type UI_VQGambleStoneAuctionMainView = UI<typeof UI_VQGambleStoneAuctionMainView>;

/** `m_c1` is the stage: nothing on sale, the auction, a cut that is watched. `m_c2`: of all towns. */
export const UI_VQGambleStoneAuctionView = component(
  PACKAGE,
  "VQGambleStoneAuctionView",
  placeScreen("原石拍卖", YARD_URL, {
    m_stone: group(
      { centerX: 0, centerY: STONE_FOOT - 160, width: 440, height: 350, pivot: 0.5 },
      { m_icon: loader("", { inset: 0, fill: "inside" }) },
    ).shownOn("m_c1", "auction"),
    m_sk: holder({ centerX: 0, centerY: STONE_FOOT, width: 2, height: 2 }),
    // Below it the crowd's lines fly past.
    board: column(
      { centerX: 0, centerY: -674, gap: 4 },
      {
        m_name: nameText(""),
        // For the title over his head.
        titleRoom: group({ width: 2, height: 40 }, {}).shownOn("m_c1", "watch"),
        bid: row(
          { gap: 32 },
          {
            m_worth: row(
              { gap: 10 },
              { m_coin: icon("", 64), m_price: titleText("", { pivot: 0.5 }) },
            ),
            m_leader: row(
              { gap: 20 },
              { m_head: playerHead(76), m_nickname: headingOnDark("", { maxWidth: 480 }) },
            ),
          },
        ),
        m_time: countdown("{time}后落槌", { on: "scene" }).shownOn("m_c1", "auction"),
      },
    ).shownOn("m_c1", "auction", "watch"),
    m_closed: column(
      { centerX: 0, centerY: -480, gap: 16 },
      {
        title: nameText("台上空着"),
        m_next: countdown("下一场 {time}后开拍", { on: "scene" }),
      },
    ).shownOn("m_c1", "closed"),
    m_dialog: ground(
      "speechBubble",
      // It grows from its point.
      {
        ...{ left: 210, right: 60, top: 196, padding: [20, 34, 40, 34], touchable: false },
        ...{ pivotX: 0.07, pivotY: 1 },
      },
      { m_words: body("", { wrap: true, maxWidth: 740 }) },
    ).shownOn("m_ctr_dialog", "speaks"),
    m_afterEnd: strip("", { centerX: 0, top: 210 }).shownOn("m_ctr_dialog", "ended"),
    m_towns: chip("各城同拍", "azure", { left: 40, top: 160 }).shownOn("m_c2", 1),
    m_signs: signList({ centerX: 0, centerY: 0, width: 890, height: 80 }).shownOn("m_c1", "watch"),
    m_knockTime: caption("", { centerX: 0, centerY: -70 }).shownOn("m_c1", "watch"),
    deck: column(
      { left: 0, right: 0, bottom: 126, gap: 22 },
      {
        m_list: list(AuctionItem, { layout: "row", gap: 10, width: 1040, height: 216 }),
        buttons: row(
          { gap: 22 },
          {
            m_btn_back: roundButton("back"),
            m_btn_record: entrance("记录", "book", 104).with({ margin: [0, 0, 40, 0] }),
            m_btn_bid: button("出价", { size: "middle", width: 360, sign: "auction" }).shownOn(
              "m_c1",
              "auction",
            ),
            m_btn_leave: button("回到拍台", { kind: "blue", size: "middle", width: 360 }).shownOn(
              "m_c1",
              "watch",
            ),
            m_btn_rules: roundButton("info"),
          },
        ),
      },
    ),
    m_chat: UI_ChatInputView.with({ left: 0, right: 0, bottom: 0 }),
    m_c1: controller("closed", "auction", "watch"),
    m_c2: controller(2),
    m_ctr_dialog: controller("silent", "speaks", "ended"),
    /** The next stone comes on. */
    m_t0: transition([
      { target: "m_stone", duration: 0.36, from: { offsetY: -70, alpha: 0 }, ease: "backOut" },
      { target: "m_name", duration: 0.24, from: { alpha: 0 } },
    ]),
    /** A higher bid. */
    m_t1: transition([
      { target: "m_price", duration: 0.36, from: { scale: 1.7 }, ease: "backOut" },
    ]),
    m_t2: transition([
      { target: "m_dialog", duration: 0.26, from: { scale: 0.7, alpha: 0 }, ease: "backOut" },
    ]),
  }),
);
/**
 * "auction" shows the stone, the countdown and the bid button; "watch" swaps them for the signs,
 * the knock time and the way back, and opens 40 of extra room under the name. The board with worth
 * and leader stays through both and goes when "closed". `m_sk` follows no page, so whatever is put
 * there must be cleared by code. `m_ctr_dialog` is independent of the stage and keeps the speech
 * bubble and the closing strip from showing together. None of the three transitions plays by
 * itself: `m_t0` goes with a new stone, `m_t1` with a new price, `m_t2` with the bubble.
 */
export type UI_VQGambleStoneAuctionView = UI<typeof UI_VQGambleStoneAuctionView>;

/**
 * The window has no controller, so everything that changes with the bidding, such as the price
 * now, the leader and the hint, must be written into the texts each time. `{low}` and `{high}` in
 * the estimate are places for numbers and have to stay if the words change. The bid itself is
 * chosen with `m_stepper`, apart from the price shown above it.
 */
export const UI_VQGambleStoneAuctionBidView = component(
  PACKAGE,
  "VQGambleStoneAuctionBidView",
  dialogFrame(
    { title: "举牌", gap: 22 },
    {
      goods: inset(
        { layout: "row", gap: 26, padding: [20, 30] },
        {
          m_icon: icon("", 200),
          words: lines({
            m_name: heading(""),
            m_desc: note("", { wrap: true, maxWidth: 500 }),
            m_guess: note("行家估价 {low}~{high}"),
            m_tips: note("", { wrap: true, maxWidth: 500 }),
          }),
        },
      ),
      now: row(
        { gap: 12 },
        { m_nowWord: note("现价"), m_coin: icon("", 48), m_now: heading(""), m_leader: note("") },
      ),
      m_stepper: priceStepper(),
      m_hint: note(""),
      foot: buttonRow(
        {
          m_btn_heart: button("记心理价", { kind: "secondary", size: "pair" }),
          m_btn_bid: button("出价", { size: "pair", sign: "auction" }),
        },
        { gap: 30 },
      ),
    },
  ),
);
export type UI_VQGambleStoneAuctionBidView = UI<typeof UI_VQGambleStoneAuctionBidView>;

/** The bench with the stone on it, what it is worth by now, and the signs. */
export const CuttingStage = widget(
  "CuttingStage",
  stack(
    { width: 924, height: 820 },
    {
      m_bench: loader(BENCH_URL, { inset: 0, fill: "cover" }),
      m_sk: holder({ x: 461, y: 652, width: 2, height: 2 }),
      worth: column(
        { centerX: 0, top: 130, gap: 0 },
        {
          m_worthWord: caption("当前价值"),
          m_value: row(
            { gap: 10, pivot: 0.5 },
            { m_coin: icon("", 66), m_worth: titleText("", { fontSize: 76 }) },
          ),
        },
      ),
      m_change: titleText("", { centerX: 250, top: 300, alpha: 0 }),
      m_signs: signList({ centerX: 0, bottom: 22, width: 890, height: 80 }),
      /** The worth has changed. */
      m_t0: transition([
        { target: "m_value", duration: 0.4, from: { scale: 1.5 }, ease: "backOut" },
        { target: "m_change", duration: 0.16, from: { scale: 0.6, alpha: 0 }, to: { alpha: 1 } },
        { target: "m_change", at: 0.16, duration: 0.7, to: { offsetY: -120 }, ease: "cubicOut" },
        { target: "m_change", at: 0.66, duration: 0.2, to: { alpha: 0 } },
      ]),
    },
  ),
);
/**
 * `m_change` rests at alpha 0 and is seen only while `m_t0` runs: it appears by 0.16, rises 120
 * until 0.86 and fades from 0.66 to 0.86, so it vanishes while still moving. The worth pops at the
 * same time and settles at 0.4. Write both texts before playing the transition, as it only moves
 * what is there. `m_sk` stands at x 461, the middle of the 924 wide stage.
 */
export type CuttingStage = UI<typeof CuttingStage>;
/**
 * Used by both cutting windows. The empty overrides leave the stage at its own size, so the two
 * look the same.
 */
export const cuttingStage = () => CuttingStage.with({});

/**
 * `m_t0` moves nothing: it plays by itself and only reaches the label `go` 0.2 seconds later,
 * which gives code a moment to hook on to after the window appears. Renaming the label or dropping
 * `autoPlay` would leave such code waiting. `m_time` is a plain note here, so its text has to be
 * written by code.
 */
export const UI_VQGambleStoneAuctionOperateView = component(
  PACKAGE,
  "VQGambleStoneAuctionOperateView",
  windowFrame(
    { title: "解石", height: 1440, gap: 20 },
    {
      m_stage: cuttingStage(),
      m_says: ground(
        "hintBox",
        { fillX: true, height: 130, padding: [16, 30], justify: "center" },
        { m_words: body("先敲三下，不为别的，图个响。", { wrap: true, maxWidth: 840 }) },
      ),
      m_time: note(""),
      m_hint: note("不动手也行，它会自己开"),
      m_btn_knock: button("敲一下", { size: "main", sign: "refine" }),
      m_t0: transition([{ at: 0.2, label: "go" }], { autoPlay: true }),
    },
  ),
);
export type UI_VQGambleStoneAuctionOperateView = UI<typeof UI_VQGambleStoneAuctionOperateView>;

/**
 * The icon waits 0.2 seconds, then pops in over 0.5, and is at rest at 0.7. The transition plays
 * by itself, so the icon should be set as the window opens, or an empty picture is what grows.
 * Nothing here switches between gain and loss; `m_price` and `m_words` must carry that.
 */
export const UI_VQGambleStoneJieGuoConfirmView = component(
  PACKAGE,
  "VQGambleStoneJieGuoConfirmView",
  dialogFrame(
    { title: "切好了", gap: 22 },
    {
      light: stack(
        { fillX: true, height: 360 },
        {
          night: part("deck", { inset: 0 }),
          rays: part("rays", { width: 700, height: 350 }),
          m_icon: icon("", 270, { pivot: 0.5 }),
        },
      ),
      m_name: heading("", { fontSize: 48 }),
      worth: inset(
        { layout: "row", gap: 14, padding: [22, 40], justify: "center" },
        {
          word: note("值"),
          m_coin: icon("", 64),
          m_worth: heading("", { fontSize: 52 }),
          m_price: note(""),
        },
      ),
      m_words: paragraph("", { align: "center" }),
      foot: buttonRow({ m_btn_ok: button("收好", { size: "pair" }) }),
      m_t0: transition(
        [
          {
            target: "m_icon",
            at: 0.2,
            duration: 0.5,
            from: { scale: 0.2, alpha: 0 },
            ease: "backOut",
          },
        ],
        { autoPlay: true },
      ),
    },
  ),
);
export type UI_VQGambleStoneJieGuoConfirmView = UI<typeof UI_VQGambleStoneJieGuoConfirmView>;

/**
 * The width is tied to the record window's three columns: 3 * 292 + 2 * 18 = 912. Change it
 * together with the column count or the gap there.
 */
export const RewardShowItem = component(
  PACKAGE,
  "RewardShowItem",
  stack(
    { width: 292, height: 330 },
    {
      bg: part("row", { inset: 0 }),
      words: column(
        { gap: 8 },
        {
          m_icon: icon("", 170),
          m_name: heading(""),
          price: row({ gap: 6 }, { m_coin: icon("", 40), m_price: body("") }),
        },
      ),
    },
  ),
);

/**
 * `m_c1` belongs to the row, 0 for a loss and 1 for a gain, and has nothing to do with the tab
 * controller of the same name in the window. The list of these rows is virtual, so a row is used
 * again for other records: set every text, the icon and `m_c1` on each fill, or old values stay.
 */
export const GambleRecordItem = component(
  PACKAGE,
  "GambleRecordItem",
  listRow(
    { height: 214, gap: 18 },
    {
      // The plate of his title is wider than the head, and stands over it.
      m_head: playerHead(104).with({ margin: [46, 64, 0, 44] }),
      words: lines({
        m_nickname: heading("", { maxWidth: 300 }),
        m_stone: note(""),
        m_date: note(""),
      }),
      prices: column(
        { align: "end", gap: 4 },
        { m_bought: note("买价 {n}"), m_value: heading(""), m_time: note("") },
      ),
      result: stack(
        { width: 128, height: 128 },
        {
          m_icon: icon("", 120),
          loss: chip("亏", "red", { right: 0, bottom: 0 }).shownOn("m_c1", 0),
          gain: chip("赚", "jade", { right: 0, bottom: 0 }).shownOn("m_c1", 1),
        },
      ),
      m_c1: controller(2),
    },
  ),
);

/**
 * `follows` turns "due" into the look "new" and "done" into "done". `m_kind` is a separate choice,
 * and its page 1 adds the chip that sends the player to cut. `m_red` is tied to neither, so code
 * must switch it itself. The reward list is 120 wide with cells of 104, which leaves room for one.
 */
export const TradeRecordItem = component(
  PACKAGE,
  "TradeRecordItem",
  listRow(
    { height: 176, gap: 18, follows: { m_state: { due: "new", done: "done" } } },
    {
      m_icon: icon("", 112),
      words: lines({ m_title: heading(""), m_text: note("", { maxWidth: 480 }), m_time: note("") }),
      m_rewards: rewardList({ side: 104, maxWidth: 120 }),
      m_cut: chip("去切", "gold").shownOn("m_kind", 1),
      m_red: reddot(),
      m_state: controller("due", "done"),
      m_kind: controller(2),
    },
  ),
);

/** `m_c2`: 0 for the live stones, 1 for the auction. */
export const UI_VQGambleStoneRecordView = component(
  PACKAGE,
  "VQGambleStoneRecordView",
  windowFrame(
    { title: "赌石记录" },
    {
      tabs: tabs("m_c1", { m_tab_show: "里头有啥", m_tab_gamble: "谁赚谁亏", m_tab_trade: "我的" }),
      middle: stack(
        { fillX: true, grow: 1 },
        {
          m_list_reward: list(RewardShowItem, {
            inset: 0,
            columns: 3,
            gap: 18,
            lineGap: 18,
          }).shownOn("m_c1", 0),
          m_list_gamble: list(GambleRecordItem, {
            inset: -6,
            padding: 6,
            gap: 14,
            virtual: true,
          }).shownOn("m_c1", 1),
          m_list_trade: list(TradeRecordItem, {
            inset: -6,
            padding: 6,
            gap: 14,
            virtual: true,
          }).shownOn("m_c1", 2),
          m_empty: emptyList("还没有记录").shownOn("m_isEmpty", 1),
        },
      ),
      live: column(
        {},
        { small: note("淘宝阁的小石头小一圈，价钱也小一圈。").shownOn("m_c1", 0) },
      ).shownOn("m_c2", 0),
      line: separator(),
      foot: buttonRow({
        m_btn_delete: button("删掉旧的", { kind: "secondary", size: "pair" }),
        m_btn_receive: button("一键领取", { size: "pair" }, { m_red: reddot() }),
      }).shownOn("m_c1", 2),
      m_c2: controller(2),
      m_isEmpty: controller(2),
    },
  ),
);
/**
 * `m_c1` picks one of three lists that share a place, and the foot with its buttons shows on tab 2
 * only. The note on small stones needs both `m_c2` at 0 and the first tab, since its column and
 * the note each have their own condition. One `m_isEmpty` serves all three lists, so work it out
 * again at each change of tab. The inset of -6 and the padding of 6 cancel out: the rows keep
 * their place while the list's edge lies 6 further out.
 */
export type UI_VQGambleStoneRecordView = UI<typeof UI_VQGambleStoneRecordView>;

/**
 * `m_kind` decides which of the two buttons the letter offers: "money" to claim, "stone" to go and
 * cut. The rest is the same for both, so code must also clear or fill `m_rewards` to suit the
 * kind.
 */
export const UI_VQGambleStoneMailView = component(
  PACKAGE,
  "VQGambleStoneMailView",
  dialogFrame(
    { title: "来信", gap: 24 },
    {
      m_icon: icon("", 220),
      m_title: heading(""),
      m_text: paragraph(""),
      m_rewards: rewardList({ side: 144 }),
      m_time: note(""),
      foot: buttonRow({
        m_btn_get: button("领取", { size: "pair" }).shownOn("m_kind", "money"),
        m_btn_cut: button("去切石", { size: "pair", sign: "refine" }).shownOn("m_kind", "stone"),
      }),
      m_kind: controller("money", "stone"),
    },
  ),
);
export type UI_VQGambleStoneMailView = UI<typeof UI_VQGambleStoneMailView>;
