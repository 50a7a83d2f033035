/** The yard in which found treasures are judged. */
import {
  column,
  component,
  controller,
  group,
  row,
  stack,
  transition,
  type UI,
  UIButton,
} from "../../../engine";
import {
  caption,
  colours,
  countdown,
  entrance,
  icon,
  labelled,
  part,
  plaque,
  priceButton,
  progressBar,
  reddot,
  roundButton,
  strip,
  widget,
} from "./VQCommon";
import { placeScreen } from "./VQEquip/frames";

const PACKAGE = "VQNTreasure";
/**
 * Exported, while `PACKAGE` stays private to the module.
 */
export const YARD_URL = "dynamic/ui/uibg/appraisal-yard.png";

/** A treasure on its stand; under its cloth until the player has found one. */
export const ArtifactItem = widget(
  "ArtifactItem",
  stack(
    { width: 340, height: 430, opaque: true },
    {
      m_light: part("light", { centerX: 0, top: 0, width: 420, height: 420 }).shownOn("m_c1", 1),
      m_icon: icon("", 230, { centerX: 0, top: 90, pivot: 0.5 }).on("m_c1", {
        0: { tint: colours.inTheDark },
      }),
      m_name: labelled("namePlate", "", { centerX: 0, top: 316, height: 56, fontSize: 34 }),
      m_bar: progressBar("jade", { centerX: 0, top: 380, width: 260, height: 40 }),
      /** Not found yet, or active. */
      m_c1: controller(2),
      m_t0: transition([
        { target: "m_icon", duration: 0.34, from: { scale: 0.4 }, ease: "backOut" },
        { target: "m_light", duration: 0.6, from: { scale: 0.2 }, ease: "cubicOut" },
      ]),
    },
  ),
  UIButton,
);
/**
 * Page 1 of `m_c1` shows the light and leaves the icon without its dark tint; `m_t0` only lets
 * both grow and switches no page. Set the page to 1 before playing it, or the light grows unseen.
 */
export type ArtifactItem = UI<typeof ArtifactItem>;

/**
 * The stands form a triangle in a fixed field of 1080. The upper one is centred, (1080 - 340) / 2
 * = 370, and the lower two keep 60 from either side, since 680 + 340 = 1020. Their boxes overlap
 * the upper one by 30 across and 170 down, so a wider or taller `ArtifactItem` covers more of its
 * neighbours. Everything else hangs on the edges of the screen: stage and time above, talk and
 * buttons in a column that is held 60 over the bottom.
 */
export const UI_VQNTreasureDiscoveredView = component(
  PACKAGE,
  "VQNTreasureDiscoveredView",
  placeScreen("国宝", YARD_URL, {
    stands: group(
      { centerX: 0, centerY: 0, width: 1080, height: 2160 },
      {
        m_item0: ArtifactItem.with({ x: 370, y: 860 }),
        m_item1: ArtifactItem.with({ x: 60, y: 1120 }),
        m_item2: ArtifactItem.with({ x: 680, y: 1120 }),
      },
    ),
    m_stage: plaque("", { centerX: 0, top: 190 }),
    m_time: countdown("", { on: "scene", centerX: 0, top: 306 }),
    m_btn_rules: entrance("规则", "question", 104, { right: 30, top: 200 }),
    m_btn_list: entrance("我猜的", "diary", 104, { left: 30, top: 200 }),
    foot: column(
      { left: 0, right: 0, bottom: 60, gap: 20 },
      {
        m_say: strip("", { maxWidth: 980 }),
        m_left: caption("", { fontSize: 34 }),
        buttons: row(
          { gap: 28 },
          {
            m_btn_back: roundButton("back"),
            m_btn_find: priceButton("找一件", { width: 380, height: 150 }, { m_red: reddot() }),
            m_btn_bet: priceButton("去猜一猜", { kind: "blue", width: 380, height: 150 }),
          },
        ),
      },
    ),
  }),
);
export type UI_VQNTreasureDiscoveredView = UI<typeof UI_VQNTreasureDiscoveredView>;
