/*
 * Lays out a screen with three small boxes on a shelf and two big ones below, each box carrying
 * its own opening animation. A small box is one large button, while a big box has a separate
 * button with a progress bar and a cost above it. The panel of possible contents starts hidden and
 * is shown by the owner. `UI_BoxGain` is not placed on the screen: it is exported on its own, and
 * the zero-sized `m_floatPos` marks where such gains start.
 */
import {
  component,
  group,
  holder,
  loader,
  row,
  stack,
  transition,
  type UI,
  UIButton,
} from "../../../engine";
import {
  button,
  caption,
  cost,
  ground,
  heading,
  icon,
  nameText,
  part,
  progressBar,
  reddot,
  rewardList,
  strip,
} from "./VQCommon";
import { deck, standScreen } from "./VQEquip/frames";

const PACKAGE = "VQOpenTreasureBox";

/**
 * `face` is not touchable, so a tap on it goes to the box, which is the `UIButton`. The icon tilts
 * to -9, swings to 9 by 0.2 s, swells to 1.2, and is back at rest by 0.6 s, ready to play again.
 */
const SmallBox = component(
  PACKAGE,
  "SmallBox",
  group(
    { width: 270, height: 430, opaque: true },
    {
      m_icon: loader("", { centerX: 0, top: 130, width: 210, height: 210, pivot: 0.5 }),
      m_count: strip("", { centerX: 0, top: 0, minWidth: 220 }),
      /** Below the shelf. */
      m_left: caption("", { centerX: 0, top: 492 }),
      // The whole box is the button.
      face: button("打开", { size: "row", centerX: 0, bottom: -10, touchable: false }),
      m_red: reddot().with({ right: 12, top: 337 }),
      m_t0: transition([
        { target: "m_icon", duration: 0.08, to: { rotation: -9 } },
        { target: "m_icon", at: 0.08, duration: 0.12, to: { rotation: 9 } },
        { target: "m_icon", at: 0.2, duration: 0.12, to: { scale: 1.2 }, ease: "backOut" },
        { target: "m_icon", at: 0.4, duration: 0.2, to: { rotation: 0, scale: 1 } },
      ]),
    },
  ),
  UIButton,
);

/**
 * The tracks have no `from`, so they rely on the resting state: glow at alpha 0, icon at scale 1.
 * Both are restored by the end, the icon at 0.7 s and the glow at 0.9 s, so a replay starts clean.
 * Centres at 255 either side of the middle leave 50 between two boxes 460 wide.
 */
const BigBox = component(
  PACKAGE,
  "BigBox",
  stack(
    { width: 460, height: 820 },
    {
      m_effect: part("light", { centerX: 0, top: 0, width: 620, height: 520, alpha: 0 }),
      m_icon: loader("", { centerX: 0, top: 80, width: 320, height: 320, pivot: 0.5 }),
      m_bar: progressBar("gold", { centerX: 0, top: 490, width: 380, height: 40 }),
      m_cost: cost({ dark: true }).with({ centerX: 0, top: 548 }),
      m_btn_open: button("打开", { size: "middle", centerX: 0, top: 632 }, { m_red: reddot() }),
      /** The lid flies up in a burst of light. */
      m_t0: transition([
        { target: "m_effect", duration: 0.2, to: { alpha: 1 } },
        { target: "m_icon", duration: 0.12, to: { scale: 0.9 } },
        { target: "m_icon", at: 0.12, duration: 0.25, to: { scale: 1.18 }, ease: "backOut" },
        { target: "m_icon", at: 0.5, duration: 0.2, to: { scale: 1 } },
        { target: "m_effect", at: 0.5, duration: 0.4, to: { alpha: 0 } },
      ]),
    },
  ),
);

/** One gain, which rises and goes. */
export const UI_BoxGain = component(
  PACKAGE,
  "BoxGain",
  row({ gap: 14, touchable: false }, { m_icon: icon("", 84), m_title: nameText("") }),
);

/** Small boxes on the shelf, large ones on their stands. */
export const UI_VQOpenTreasureBoxView = component(
  PACKAGE,
  "VQOpenTreasureBoxView",
  standScreen("团里的箱子", "dynamic/ui/uibg/box-vault.png", {
    m_box0: SmallBox.with({ centerX: -280, top: 256 }),
    m_box1: SmallBox.with({ centerX: 0, top: 256 }),
    m_box2: SmallBox.with({ centerX: 280, top: 256 }),
    m_box3: BigBox.with({ centerX: -255, top: 920 }),
    m_box4: BigBox.with({ centerX: 255, top: 920 }),
    m_tip: ground(
      "storyBox",
      { centerX: 0, top: 800, padding: [20, 40], gap: 10, visible: false, opaque: true },
      { title: heading("里头可能有"), m_list_tip: rewardList() },
    ),
    m_lab_hint: strip("小的认钥匙和残图，大的认贡献和讨伐币；点箱子看里头", {
      centerX: 0,
      bottom: 250,
    }),
    /** Where the gains float from: they stay below the words under the shelf. */
    m_floatPos: holder({ centerX: 0, top: 930, width: 0, height: 0 }),
    deck: deck({}),
  }),
);
export type UI_VQOpenTreasureBoxView = UI<typeof UI_VQOpenTreasureBoxView>;
