/*
 * Builds the controls at the lower middle of the main screen: the large explore button with its
 * stamina count, the smaller buttons around it and the glow behind it. The page of the button's
 * `m_c1` decides what the large button says. The setup at the end turns that page into title,
 * sign, tint and glow through the `looks` table, and runs again through `addLook`. It sits on the
 * parent, `UI_MidBtns`, because the glow is a sibling of the button and not part of it.
 */
import { loops } from "../../../../art/parts";
import type { SignKey } from "../../../../art/things";
import {
  component,
  controller,
  group,
  image,
  loader,
  row,
  stack,
  transition,
  type UI,
  UIButton,
} from "../../../../engine";
import {
  caption,
  chip,
  colours,
  entrance,
  entranceBox,
  headingOnDark,
  mainAction,
  measures,
  onDark,
  part,
  sign,
  signURL,
} from "../VQCommon";
import { gatedEntrance, lock } from "../VQMainFunction";
import { halo, PACKAGE } from "./drawings";
import { UI_HangUpBtn } from "./idleButtons";
import type { VQHangUpBtn } from "../../../src/module/VQMain/view/VQHangUpBtn";
import { UI_VQSquarePrivView } from "./squarePrivilege";

/**
 * One row of the `looks` table. Both colours are optional, and leaving one out has a meaning of
 * its own, so the setup tests for them instead of expecting them.
 */
interface ButtonLook {
  title: string;
  sign: SignKey;
  /** Without a glow the button is grey. */
  glow?: string;
  /**
   * Laid on the button's `m_bg`; without it the background gets plain white.
   */
  tint?: string;
}

/**
 * Also the glow's colour on pages without one, where the glow is hidden anyway.
 */
const LAMP = "#FFB25A";
const DANGER = "#FF5A3C";
/**
 * One half of the glow's loop: a `loops.glow` of 3000 would give 1.5 here, and the two halves of
 * `m_t0` together 3.
 */
const HALF_GLOW = loops.glow / 2000;
/**
 * The idle button takes the same measure, so the two stay equal in size at the left and right of
 * the large button, at -284 and 284.
 */
const { beside: BESIDE } = measures.medals;

/** By the page of the button's `m_c1`; any other page looks like the first. */
const looks: Record<number, ButtonLook> = {
  0: { title: "探宝", sign: "pickaxe", glow: LAMP },
  1: { title: "没体力", sign: "stamina" },
  2: { title: "背包满", sign: "bag" },
  3: { title: "断线了", sign: "pickaxe" },
  6: { title: "挑战", sign: "boss", glow: DANGER, tint: "#FFA48C" },
  7: { title: "福缘", sign: "luck", glow: "#FFE27A" },
  13: { title: "首领", sign: "boss", glow: DANGER, tint: "#FF8C80" },
  16: { title: "停下", sign: "dog", glow: onDark.gain, tint: "#8CF5E0" },
};

/**
 * Rise and fall share one spot in `changes`, and `m_c2` picks which of them shows. One transition
 * therefore serves both; at page 0 it would move an empty stack.
 */
const change = (color: string) => caption("", { centerX: 0, centerY: 0, fontSize: 52, color });

/** The stamina, and behind it what a step takes. `m_c2`: 1 shows a rise, 2 a fall. */
const StaminaLabel = component(
  PACKAGE,
  "StaminaLabel",
  row(
    { height: 60, minWidth: 176, padding: [0, 26, 0, 16], justify: "center", touchable: false },
    {
      bg: part("levelTag", { inset: 0 }),
      bolt: sign("stamina", 42),
      m_cost: headingOnDark("", { fontSize: 38 }),
      m_need: headingOnDark("/{need}", { fontSize: 32, color: onDark.note }),
      changes: stack(
        { right: -90, top: -20, width: 120, height: 60, alpha: 0 },
        {
          m_up: change(onDark.gain).shownOn("m_c2", 1),
          m_down: change(onDark.lacking).shownOn("m_c2", 2),
        },
      ),
      m_c2: controller(3),
      m_t0: transition([
        { target: "changes", duration: 0.1, to: { alpha: 1 } },
        { target: "changes", duration: 0.86, to: { offsetY: -90 }, ease: "cubicOut" },
        { target: "changes", at: 0.66, duration: 0.2, to: { alpha: 0 } },
      ]),
    },
  ),
);

/**
 * The boxes overlap: the centres lie 52 apart, at -26 and 26, while each box is 90 wide. Both
 * start without a picture.
 */
const eye = (centerX: number) => loader("", { centerX, top: 72, width: 90, height: 90 });

/**
 * `m_c1` needs 17 pages because the highest key in `looks` is 16. The stamina label keeps its own
 * list of pages, so a new page in `looks` that costs stamina has to be added there too.
 */
const ExploreButton = mainAction("探宝", "pickaxe", undefined, {
  m_eyel: eye(-26),
  m_eyer: eye(26),
  m_cost: StaminaLabel.with({ centerX: 0, bottom: -22 }).shownOn("m_c1", 0, 1, 2, 3, 7, 16),
  m_c1: controller(17),
  lure: chip("宝物就在前面", "gold", { centerX: 0, top: -34 }).shownOn("m_findBig", 1),
  /** 1 while the stamina has run out shortly before a find. */
  m_findBig: controller(2),
});

/** `selected` while it is switched on, whether the exploration runs or rests. */
const AutoButton = component(
  PACKAGE,
  "AutoButton",
  entranceBox("自动", "auto", BESIDE, undefined, {
    gate: group({ inset: 0 }, lock({ right: 2, bottom: 2 })),
    m_spin: transition([{ target: "m_icon", duration: 1.6, to: { rotation: 360 } }]),
  }),
  UIButton,
).setup((button) => {
  // Takes the place of the usual title while the button is selected.
  button.selectedTitle = "自动中";
  // `m_spin` turns the icon by 360 degrees; with the pivot in the middle it spins on the spot
  // instead of swinging round a corner.
  button.m_icon.set({ pivot: 0.5, color: colours.gold[0] });
});

/**
 * It is larger than the explore button's surroundings need for taps, so it takes none. It starts
 * hidden and empty: whoever plays the effect must both load it and show it.
 */
const BossMark = component(
  PACKAGE,
  "BossAppear",
  stack(
    { width: 420, height: 420, touchable: false, visible: false },
    { m_effect: loader("", { inset: 0 }) },
  ),
);

export const UI_MidBtns = component(
  PACKAGE,
  "MidBtns",
  group(
    { height: 400 },
    {
      m_glow: image(halo, {
        centerX: 0,
        centerY: 0,
        width: 660,
        height: 660,
        pivot: 0.5,
        touchable: false,
      }),
      m_bossAppear: BossMark.with({ centerX: 0, centerY: 0 }),
      m_tanbao: ExploreButton.with({ centerX: 0, centerY: 0 }),
      /** While the button takes steps although a boss stands there. */
      m_btn_boss: entrance("首领", "boss", measures.medals.row, {
        centerX: -184,
        centerY: -146,
        visible: false,
      }),
      m_btn_auto: AutoButton.with({ centerX: -284, centerY: 26 }),
      m_btn_speed: gatedEntrance("多倍", "fast").with({ left: 26, bottom: 48, visible: false }),
      m_btn_hangUp: UI_HangUpBtn.as<VQHangUpBtn>().with({ centerX: 284, centerY: 26 }),
      m_btn_equip_detail: gatedEntrance("装备", "equipment").with({ right: 26, bottom: 48 }),
      m_view_squarePriv: UI_VQSquarePrivView.with({ centerX: 0, top: -200 }),
      m_t0: transition(
        [
          {
            target: "m_glow",
            duration: HALF_GLOW,
            from: { alpha: 0.62, scale: 0.94 },
            ease: "quadInOut",
          },
          {
            target: "m_glow",
            at: HALF_GLOW,
            duration: HALF_GLOW,
            to: { alpha: 0.62, scale: 0.94 },
            ease: "quadInOut",
          },
        ],
        { autoPlay: true, repeat: -1 },
      ),
    },
  ),
).setup(({ m_tanbao: button, m_glow: glow }) => {
  // Page 1 has no glow, so the button turns grey, its icon drops to 0.55 and the halo disappears.
  // Page 6 has glow and tint: full icon, reddish background, red halo. Page 4 has no entry and
  // falls back to the first look.
  const show = () => {
    const look = looks[button.m_c1.selectedIndex] ?? looks[0];
    button.set({ title: look.title, icon: signURL(look.sign), grayed: !look.glow });
    // White is set explicitly, or the tint of the page before would stay.
    button.m_bg.color = look.tint ?? "#FFFFFF";
    button.m_icon.alpha = look.glow ? 1 : 0.55;
    glow.set({ visible: !!look.glow, color: look.glow ?? LAMP });
  };
  button.m_c1.addLook(show);
  // Called once by hand so that the first page has its look before any page change.
  show();
});
export type UI_MidBtns = UI<typeof UI_MidBtns>;
