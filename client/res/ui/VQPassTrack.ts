/** The parts of every pass: its rows, the next great reward at their foot, and what is bought on top. */
import {
  column,
  type Common,
  component,
  controller,
  group,
  list,
  loader,
  row,
  shape,
  stack,
  type UI,
  UIButton,
} from "../../../engine";
import {
  body,
  chip,
  colours,
  dialogFrame,
  heading,
  labelled,
  note,
  part,
  purchaseButton,
  rewardList,
  roundButton,
  sectionTitle,
  slider,
} from "./VQCommon";

const PACKAGE = "VQPassTrack";
/** With its gap a row takes 190. */
const ROW = 182;
export const ROW_GAP = 8;
const BAR = 22;
const LEVEL = 170;
const FREE = 290;
/** The pinned row's room, and that of the purchase button below it. */
export const PINNED_HEIGHT = 217;
export const BUY_HEIGHT = 202;

/** A level with its rewards, and the stretch of the bar from here to the next. `m_last` 1 ends it. */
export const TrackRow = component(
  PACKAGE,
  "TrackRow",
  group(
    { width: 936, height: ROW },
    {
      paper: part("row", { left: LEVEL, right: 0, top: 4, bottom: 4 }).on("m_due", {
        1: { state: "selected" },
      }),
      paidGround: shape("#FFE3A0", {
        left: LEVEL + FREE,
        right: 14,
        top: 18,
        bottom: 18,
        radius: 20,
        alpha: 0.75,
      }),
      m_stretch: group(
        { x: 74, y: ROW / 2, width: BAR, height: ROW + ROW_GAP },
        {
          groove: shape(colours.night, { inset: 0 }),
          m_fill: shape(colours.goldLine, { left: 4, right: 4, top: 0, height: 0 }),
        },
      ).shownOn("m_last", 0),
      level: column(
        { x: 12, width: 146, height: ROW, justify: "center" },
        {
          m_level: chip("", "gold", { width: 146, height: 66, fontSize: 34 }),
          /** What it takes, where its name doesn't say so. */
          m_need: chip("", "dark", { width: 146, height: 46 }).with({ visible: false }),
        },
      ),
      free: stack(
        { x: LEVEL, width: FREE, height: ROW },
        { m_free: rewardList({ side: 112, maxWidth: FREE - 10, gap: 10 }) },
      ),
      paid: stack(
        { left: LEVEL + FREE, right: 14, top: 0, height: ROW },
        { m_paid: rewardList({ side: 112, maxWidth: 440, gap: 10 }) },
      ),
      /** Something can be taken here. */
      m_due: controller(2),
      m_last: controller(2),
    },
  ),
);
export type TrackRow = UI<typeof TrackRow>;

/** The head of the paid track. `m_c1` is 1 once it is bought. */
const AdvancedButton = component(
  PACKAGE,
  "AdvancedButton",
  stack(
    { width: 440, height: 96 },
    {
      plate: labelled("plaque", "", { inset: 0 }),
      m_icon: loader("", { width: 300, height: 72, margin: [0, 72, 0, 0] }),
      m_title: heading("", { color: "#FFE08A", margin: [0, 40, 0, 0] }),
      lock: part("padlock", { right: 22, centerY: 0 }).shownOn("m_c1", 0),
      open: chip("已开", "jade", { right: 18, centerY: 0, height: 44 }).shownOn("m_c1", 1),
      m_c1: controller(2),
    },
  ),
  UIButton,
);

/** The rows under the heads of their tracks, with the next great reward and the purchase below. */
export const passTrack = (place: Common) =>
  group(
    { left: 0, right: 0, ...place },
    {
      heads: row(
        { centerX: 0, top: 0, width: 936, height: 96 },
        {
          m_at: note("等级", { width: LEVEL, align: "center" }),
          free: heading("免费", { width: FREE, align: "center" }),
          m_btn_advanced: AdvancedButton.with({ margin: [0, 0, 0, 10] }),
        },
      ),
      m_list: list(TrackRow, {
        centerX: 0,
        width: 948,
        top: 108,
        bottom: BUY_HEIGHT,
        gap: ROW_GAP,
        // At the lower end the last row must count as seen.
        padding: [0, 6, 20, 6],
        virtual: true,
      }),
      m_bottom: group(
        { left: 0, right: 0, bottom: 0, height: PINNED_HEIGHT + BUY_HEIGHT },
        {
          pin: group(
            { centerX: 0, top: 0, width: 936, height: PINNED_HEIGHT },
            {
              m_pinned: TrackRow.with({ x: 0, y: 30 }),
              /** On the row's upper edge. */
              tag: chip("前面的大奖", "red", {
                left: LEVEL + 14,
                top: 8,
                height: 44,
                fontSize: 30,
              }),
            },
          ).shownOn("m_c2", 0),
          m_btn_buy: purchaseButton({ size: "main", centerX: 0, bottom: 30 }),
        },
      ),
      /** 1 while nothing is pinned. */
      m_c2: controller(2),
    },
  );

/** What the purchase adds: the free and the paid rewards, and the price. */
export const trackPurchase = (title: string) =>
  dialogFrame(
    { title },
    {
      m_note: body("", { fillX: true, wrap: true, align: "center" }),
      freeTitle: sectionTitle("免费就有"),
      m_list_normal: rewardList({ side: 100, columns: 7, maxHeight: 270, width: 820 }),
      paidTitle: sectionTitle("买了再加"),
      m_list_advanced: rewardList({ side: 128, columns: 5, maxHeight: 460, width: 820 }),
      m_btn_buy: purchaseButton({ size: "main" }),
    },
  );

/** So many levels for their price. What they bring lies below the buttons that choose, and grows downwards. */
export const levelPurchase = () =>
  dialogFrame(
    { title: "买等级" },
    {
      m_level: heading("现在{now}级，买到{next}级"),
      amount: row(
        { gap: 20 },
        {
          m_btn_less: roundButton("less"),
          m_slider: slider({ width: 520 }),
          m_btn_more: roundButton("more"),
        },
      ),
      m_count: body("{count}级"),
      m_list: rewardList({ side: 128, columns: 5, maxHeight: 460, width: 820 }),
      m_btn_buy: purchaseButton({ size: "main" }),
    },
  );
