/*
 * Lays out the screen on which a dog is fed: the dog with its bars above, and below a sheet with
 * the foods, the details of one food, and the amount to give. The code that drives it fills the
 * lists and texts and sets `m_player`, which at 1 takes away the friendship bar and the gift
 * entrance. What a feeding has changed floats up in a panel of its own, moved by `m_t0`. The dog's
 * holder has no size and sits at 1152, about the middle of the shadow, which spans 1096 to 1206.
 */
import {
  column,
  component,
  controller,
  group,
  holder,
  list,
  loader,
  row,
  transition,
  type UI,
} from "../../../../engine";
import {
  amountPicker,
  body,
  button,
  dim,
  entrance,
  heading,
  icon,
  inset,
  itemCell,
  nameText,
  note,
  pageSheet,
  paragraph,
  part,
  roundButton,
  screen,
} from "../VQCommon";
import { friendshipBar, needsBar } from "./bars";
import { PACKAGE } from "./house";

/**
 * The list that holds these is 236 high. Padding, item and gap take 10 + 148 + 6 + 4 = 168, so 68
 * is left for the note before the column outgrows the list.
 */
const FoodItem = component(
  PACKAGE,
  "FoodItem",
  column(
    { width: 172, gap: 6, padding: [10, 0, 4, 0] },
    {
      m_item: itemCell(148),
      m_gain: note("", { maxWidth: 172, align: "center", fontSize: 30 }),
    },
  ),
);
export type FoodItem = UI<typeof FoodItem>;

/** `m_look`: what has changed, 0 for an item too. */
const FloatItem = component(
  PACKAGE,
  "FloatItem",
  row(
    { height: 84, gap: 12, justify: "center", width: 420 },
    {
      m_icon: icon("", 76),
      m_title: nameText("", { fontSize: 46, align: "left" }),
      m_look: controller(3),
    },
  ),
);

/**
 * Holds the sign alone, so `feed` gives `dynamic/sign/feed.png`. The amount is the next child in
 * the `gains` row, and the order there is what pairs a sign with its number.
 */
const gain = (sign: string) => row({ gap: 4 }, { sign: icon(`dynamic/sign/${sign}.png`, 44) });

/** `m_player`: 0 the own dog, 1 a friend's. `m_c1`: 1 while there is nothing to feed. */
export const UI_VQDogFeedView = component(
  PACKAGE,
  "VQDogFeedView",
  screen({
    m_dim: dim(0.78),
    light: part("light", { centerX: 0, top: 520, width: 1000, height: 900 }),
    shadow: loader("dynamic/figure/shadow.png", {
      centerX: 0,
      top: 1096,
      width: 400,
      height: 110,
    }),
    m_spine: holder({ centerX: 0, top: 1152, width: 0, height: 0, touchable: false }),
    needs: column(
      { left: 26, top: 76, gap: 12, align: "start" },
      {
        m_satiety: needsBar(),
        m_mood: needsBar(),
        m_friendship: friendshipBar().shownOn("m_player", 0),
      },
    ),
    m_btn_gift: entrance("喂养礼", "gift", undefined, { right: 36, top: 110 }).shownOn(
      "m_player",
      0,
    ),
    sheet: pageSheet(
      { height: 846, gap: 16 },
      {
        m_desc: paragraph("", { align: "center", fontSize: 34 }),
        m_list: list(FoodItem, { fillX: true, height: 236, layout: "row", gap: 6 }),
        details: inset(
          { fillX: true, minHeight: 196, gap: 8, align: "start", padding: [18, 28] },
          {
            head: row(
              { fillX: true, gap: 20, justify: "between" },
              {
                m_name: heading("", { grow: 1 }),
                gains: row(
                  { gap: 10 },
                  {
                    s: gain("feed"),
                    m_addSatiety: body(),
                    m: gain("smile"),
                    m_addMood: body(),
                    i: gain("affinity"),
                    m_addIntimacy: body(),
                  },
                ),
              },
            ),
            m_text: paragraph(""),
            m_expected: note(),
          },
        ),
        foot: row(
          { fillX: true, gap: 20, justify: "between" },
          {
            m_btn_back: roundButton("back", 108),
            m_amount: amountPicker().with({ zoom: 0.86 }),
            m_btn_feed: button("喂食", { width: 300, height: 136 }),
          },
        ),
      },
    ),
    m_floatPanel: group(
      { centerX: 0, top: 620, width: 420, height: 0, visible: false, touchable: false },
      { m_floatList: list(FloatItem, { width: 420, scroll: false, gap: 4 }) },
    ),
    m_player: controller(2),
    m_c1: controller(2),
    m_t0: transition([
      { target: "m_floatPanel", duration: 0.2, from: { alpha: 0, offsetY: 60 }, ease: "cubicOut" },
      { target: "m_floatPanel", at: 0.2, duration: 1, to: { offsetY: -90 } },
      { target: "m_floatPanel", at: 1, duration: 0.3, to: { alpha: 0 } },
    ]),
  }),
);
/**
 * `m_floatPanel` starts invisible and `m_t0` changes only its alpha and offset, so the panel has
 * to be made visible before the transition plays. It comes in from 60 below within 0.2 seconds,
 * drifts to 90 above until 1.2, and fades from 1 to 1.3, so the drift is still going when the fade
 * begins. The panel has no height and its list doesn't scroll, so more lines simply reach further
 * down.
 */
export type UI_VQDogFeedView = UI<typeof UI_VQDogFeedView>;
