/** The funds: the growth fund, the pet fund and its older forms. */
import {
  column,
  component,
  controller,
  group,
  list,
  loader,
  panel,
  row,
  shape,
  stack,
  type UI,
} from "../../../engine";
import {
  body,
  button,
  buttonRow,
  chip,
  colours,
  heading,
  inset,
  itemCell,
  note,
  part,
  purchaseButton,
  reddot,
  roundButton,
  windowFrame,
} from "./VQCommon";

const PACKAGE = "VQGeneralFund";
/**
 * Both the height of a row and the length of its stretch of the bar. The stretch begins at the
 * middle of its row, 83, and ends at 249, the middle of the next one, so the pieces join into one
 * bar only while the list has no gap between rows.
 */
const ROW = 166;
/**
 * The fill keeps 4 free on either side and is 14 wide. In a row the bar begins at 74, which puts
 * its middle at 85, the same as that of the threshold's chip (14 + 142 / 2).
 */
const BAR = 22;

/** A reward that glows while it can be taken. `m_state` is a `FundState`. */
export const FundCell = component(
  PACKAGE,
  "FundCell",
  stack(
    { width: 150, height: 150 },
    {
      glow: part("light", { width: 220, height: 220, touchable: false }).shownOn("m_state", 1),
      m_item: itemCell(124),
      m_red: reddot().with({ visible: false }),
      m_state: controller(3),
    },
  ),
);
/**
 * `m_state` runs from 0 to 2 and lights only the glow, on 1. The red dot starts hidden and is not
 * bound to it, so code has to switch the dot separately. The glow is 220 high, 54 more than a
 * `FundRow`, and when centred reaches 27 into the rows above and below.
 */
export type FundCell = UI<typeof FundCell>;

/** A threshold with its rewards, and the stretch of the bar from here to the next. `m_last` 1 ends it, `m_tracks` 1 has a third reward. */
export const FundRow = component(
  PACKAGE,
  "FundRow",
  group(
    { width: 912, height: ROW },
    {
      m_rowBg: part("row", { left: 170, right: 0, top: 6, bottom: 6 }),
      m_stretch: group(
        { x: 74, y: ROW / 2, width: BAR, height: ROW },
        {
          groove: shape(colours.night, { inset: 0 }),
          m_fill: shape(colours.goldLine, { left: 4, right: 4, top: 0, height: 0 }),
        },
      ).shownOn("m_last", 0),
      m_title: chip("", "gold", { x: 14, centerY: 0, width: 142, height: 66, fontSize: 34 }),
      m_free: FundCell.with({ x: 280, centerY: 0 }).on("m_tracks", { 1: { x: 219 } }),
      m_paid: FundCell.with({ x: 651, centerY: 0 }).on("m_tracks", { 1: { x: 466 } }),
      m_paid2: FundCell.with({ x: 713, centerY: 0 }).shownOn("m_tracks", 1),
      m_last: controller(2),
      m_tracks: controller(2),
    },
  ),
);
/**
 * `m_fill` hangs from the top of its stretch with height 0, so progress is set as a height from 0
 * to `ROW`: halfway to the next threshold is 83. `m_last` and `m_tracks` belong to the single row,
 * so each row needs both set when it is filled.
 */
export type FundRow = UI<typeof FundRow>;

/**
 * The width is the row's 912 plus the padding of 6 on both sides. The stack grows into what the
 * window has left over. Being a function, it gives each window a list of its own.
 */
const fundList = () =>
  stack(
    { fillX: true, grow: 1 },
    { m_list: list(FundRow, { width: 924, inset: 0, padding: [4, 6], virtual: true }) },
  );

/**
 * The headings above a `fundList`, as children `track0`, `track1` and so on. The first 170 are the
 * level column, where the ground of a `FundRow` begins too, and the titles share the other 742
 * evenly. Two titles get 371 each, so the first is centred at 355, as is the free cell (280 + 75).
 * Three get about 247 each, with centres near 294, 541 and 788, which the cells meet at 219, 466
 * and 713. Three titles therefore need rows with `m_tracks` 1. A change of the cells' x or of the
 * 170 has to be made on both sides.
 */
const tracks = (...titles: string[]) =>
  row(
    { width: 912, height: 52 },
    {
      at: note("等级", { width: 170, align: "center" }),
      ...Object.fromEntries(
        titles.map((title, i) => [`track${i}`, heading(title, { grow: 1, align: "center" })]),
      ),
    },
  );

/** `m_style` 0 once the fund is bought: the purchase panel is gone then, and the list has its room. */
export const UI_VQGeneralFundView = component(
  PACKAGE,
  "VQGeneralFundView",
  windowFrame(
    { title: "基金" },
    {
      head: group(
        { width: 924, height: 440 },
        {
          m_topBg: loader("", { inset: 0 }),
          m_title: loader("", { centerX: 0, top: 22, width: 420, height: 100 }),
          m_zi: loader("", { centerX: 0, top: 128, width: 460, height: 78 }),
          m_btn_info: roundButton("info", 84, { right: 24, top: 24 }),
          /** Takes all that waits in the rows. */
          m_btn_all: button(
            "一键领取",
            { size: "row", centerX: 0, bottom: 18 },
            { m_red: reddot() },
          ),
          m_btn_next: button(
            "下卷",
            { kind: "blue", size: "row", left: 24, top: 24, visible: false },
            { m_red: reddot().with({ visible: false }) },
          ),
        },
      ),
      tracks: tracks("免费", "基金"),
      rows: fundList(),
      m_panel: inset(
        { layout: "row", height: 213, gap: 20, padding: [16, 30], justify: "between" },
        {
          words: column(
            { align: "start", gap: 6 },
            {
              m_desc: heading("一路领满共有"),
              gains: row(
                { gap: 12 },
                { m_item: itemCell(96), m_val: heading("0", { fontSize: 52 }) },
              ),
            },
          ),
          buttons: column(
            { gap: 8 },
            { m_btn_buy: purchaseButton({ size: "middle" }), m_price: note("") },
          ),
        },
      ).shownOn("m_style", 1),
      m_style: controller(2),
    },
  ),
);
/**
 * `m_style` does not follow the purchase by itself: code sets 1 to offer the fund and 0 once it is
 * bought. `m_btn_next` and its red dot both start hidden and have to be shown one by one.
 */
export type UI_VQGeneralFundView = UI<typeof UI_VQGeneralFundView>;

/**
 * The width is what `OldRoad` leaves beside the bar: 912 - 2 * 40 of padding - 22 of bar - 24 of
 * gap = 786. The bar there is a single piece and not cut into rows, so its fill has to be reckoned
 * over the heights of all rows, 182 each.
 */
const OldRow = component(
  PACKAGE,
  "OldRow",
  row(
    { width: 786, height: 182, gap: 40, padding: [0, 40] },
    {
      bg: part("row", { inset: 6 }),
      m_title: heading("", { grow: 1 }),
      m_free: FundCell,
      m_paid: FundCell,
    },
  ),
);
export type OldRow = UI<typeof OldRow>;

/** `m_pro` is as long as the rows beside it. */
const OldRoad = component(
  PACKAGE,
  "OldRoad",
  row(
    { width: 912, gap: 24, align: "start", padding: [10, 40] },
    {
      m_pro: group(
        { width: BAR },
        {
          groove: shape(colours.night, { inset: 0 }),
          m_bar: shape(colours.goldLine, { left: 4, right: 4, top: 0, height: 0 }),
        },
      ),
      m_list: list(OldRow, { scroll: false }),
    },
  ),
);

/** The older pet fund: a bar beside the list, and the rewards that the purchase brings on top. */
export const UI_VQPetFundViewOld = component(
  PACKAGE,
  "VQPetFundViewOld",
  windowFrame(
    { title: "灵兽基金" },
    {
      head: inset(
        { layout: "row", height: 230, gap: 28, padding: [20, 34], justify: "between" },
        {
          m_item: itemCell(160),
          m_list_gain: list(itemCell(112), {
            layout: "row",
            gap: 12,
            virtual: true,
            width: 260,
            height: 124,
            padding: 6,
          }),
          buy: column(
            { gap: 6 },
            {
              m_btn_buy: button("-", { size: "middle" }),
              m_amount: note("计入充值 {amount}"),
            },
          ),
        },
      ),
      m_panel: panel(OldRoad, { fillX: true, grow: 1 }),
    },
  ),
);
/**
 * The list in `m_panel` does not scroll on its own, since the bar beside it has to move along with
 * the rows.
 */
export type UI_VQPetFundViewOld = UI<typeof UI_VQPetFundViewOld>;

/** Three tracks, of which two are bought. */
export const UI_VQGrowthFund = component(
  PACKAGE,
  "VQGrowthFund",
  windowFrame(
    { title: "灵兽基金·上下卷" },
    {
      head: group(
        { width: 924, height: 440 },
        {
          m_bg: loader("", { inset: 0 }),
          m_discount: loader("", { centerX: 0, top: 30, width: 460, height: 110 }),
        },
      ),
      tracks: tracks("免费", "上卷", "下卷"),
      rows: fundList(),
      foot: buttonRow({
        m_btn_buy1: purchaseButton({ size: "pair" }),
        m_btn_buy2: purchaseButton({ size: "pair" }),
      }),
      m_note: body(""),
    },
  ),
);
/**
 * The two buy buttons stand for the two bought tracks, in the order of the headings. Nothing here
 * hides a button after its purchase; that is left to code.
 */
export type UI_VQGrowthFund = UI<typeof UI_VQGrowthFund>;
