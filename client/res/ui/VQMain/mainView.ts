/*
 * Puts the main screen together from its groups: functions, currencies and progress at the top,
 * entrances at both sides, the explore controls below and the menu. The controller `m_c1` decides
 * which groups are there. At page 1 they are still shown but take no taps, which suits the slide
 * of `m_t1`; page 2 keeps the top group, though without its two progress bars, since these name
 * only pages 0 and 1. `m_c5` must also be at 0 for the progress bars and the minimap's entrance,
 * and `m_c8` at 1 opens the menu.
 */
import {
  column,
  component,
  controller,
  group,
  image,
  stack,
  transition,
  type UI,
  UIButton,
} from "../../../../engine";
import type { VQExploreProgress } from "../../../src/module/VQMain/view/VQExploreProgress";
import { entranceBox, screen } from "../VQCommon";
import {
  besideColumn,
  cornerColumn,
  EDGE,
  gatedEntrance,
  sideColumn,
  UI_VQMainFunction,
} from "../VQMainFunction";
import { currencyList } from "./currency";
import { PACKAGE, vignette } from "./drawings";
import { UI_MidBtns } from "./exploreGroup";
import { UI_MainFastCostView } from "./idleButtons";
import type { MainFastCostView } from "../../../src/module/VQMain/boom/MainFastCostView";
import { menu } from "./menu";
import { UI_ExploreBar, UI_ExploreProgressBar } from "./progress";

/**
 * Spread into each step of `m_t1`, so that the five parts leave together and at one pace. `as
 * const` keeps the ease a literal instead of a plain string.
 */
const SLIDE = { duration: 0.26, ease: "quadIn" } as const;

/** `m_squareMode`: 0 outside a square, 1 its map is hidden, 2 shown. */
const SquareModeButton = component(
  PACKAGE,
  "SquareModeButton",
  entranceBox("小地图", "radar", 96, undefined, { m_squareMode: controller(3) }),
  UIButton,
).setup((button) => {
  // Page 0 hides the button, pages 1 and 2 show it; the assignment sets `visible` directly.
  const show = () => (button.visible = button.m_squareMode.selectedIndex > 0);
  button.m_squareMode.addLook(show);
  // Without this first call the button would wait for a page change before hiding at page 0.
  show();
});

/** Slid away they take no taps; the guild's world has controls of its own. */
const away = { 1: { touchable: false } };

/**
 * `m_t1` only leads out: `right`, for one, ends 160 further right with alpha 0. No step here leads
 * back, so the code that plays it has to restore offsets and alpha as well as the page of `m_c1`.
 * The steps name their targets by member key, so renaming a group means renaming it there too.
 */
export const UI_VQMainView = component(
  PACKAGE,
  "VQMainView",
  screen({
    m_aperture: image(vignette, { inset: -60, pivot: 0.5, touchable: false }),
    // Six stand there, and up to three below them in the corner.
    m_function: UI_VQMainFunction.setup((area) => {
      // Found by name: if `side` were renamed in `UI_VQMainFunction`, the `?.` would skip the
      // shift without an error and the column would stay at its default place.
      area.getChild("side")?.set({ centerY: -374 });
    })
      .shownOn("m_c1", 0, 1)
      .on("m_c1", away),
    top: group(
      { inset: 0 },
      {
        m_top: currencyList(),
        m_exploreProgressBar: UI_ExploreProgressBar.with({ centerX: 0, top: 240 })
          .shownOn("m_c1", 0, 1)
          .shownOn("m_c5", 0),
        m_exploreBar: UI_ExploreBar.as<VQExploreProgress>()
          .with({ centerX: 0, top: 376, visible: false })
          .shownOn("m_c1", 0, 1)
          .shownOn("m_c5", 0),
      },
    )
      .shownOn("m_c1", 0, 1, 2)
      .on("m_c1", away),
    right: group(
      { inset: 0 },
      {
        m_btn_menu: gatedEntrance("菜单", "grid", 96).with({ right: EDGE + 8, top: 196 }),
        m_btn_squareMode: SquareModeButton.with({ right: EDGE + 132, top: 196 }),
        side: column(
          { right: EDGE, ...sideColumn },
          {
            m_btn_mail: gatedEntrance("邮件", "mail"),
            m_btn_checkIn: gatedEntrance("签到", "signIn"),
            m_btn_shop: gatedEntrance("商店", "shop"),
            m_btn_friend: gatedEntrance("好友", "friends"),
            m_btn_map: gatedEntrance("地图", "map"),
          },
        ),
        m_fastCost: UI_MainFastCostView.as<MainFastCostView>().with({
          right: EDGE,
          bottom: cornerColumn.bottom + 176,
        }),
      },
    )
      .shownOn("m_c1", 0, 1)
      .on("m_c1", away),
    left: group(
      { inset: 0 },
      {
        /** What waits in the big world. */
        m_miniMap: stack(besideColumn(0), {
          m_btn_evts: gatedEntrance("见闻", "position"),
        }).shownOn("m_c5", 0),
      },
    )
      .shownOn("m_c1", 0, 1)
      .on("m_c1", away),
    m_midBtns: UI_MidBtns.with({ left: 0, right: 0, bottom: 324 })
      .shownOn("m_c1", 0, 1)
      .on("m_c1", away),
    m_menuComp: menu.shownOn("m_c8", 1),
    m_c1: controller(4),
    m_c5: controller(2),
    m_c6: controller(2),
    m_c8: controller(2),
    m_t1: transition([
      { target: "top", ...SLIDE, to: { offsetY: -200, alpha: 0 } },
      { target: "m_function", ...SLIDE, to: { offsetX: -160, alpha: 0 } },
      { target: "left", ...SLIDE, to: { offsetX: -160, alpha: 0 } },
      { target: "right", ...SLIDE, to: { offsetX: 160, alpha: 0 } },
      { target: "m_midBtns", ...SLIDE, to: { offsetY: 300, alpha: 0 } },
    ]),
    /** The return from the big world's map. */
    m_ru: transition([
      { target: "m_aperture", duration: 0.4, from: { scale: 1.8 }, ease: "cubicOut" },
      { duration: 0.3, from: { alpha: 0 } },
    ]),
  }),
);
export type UI_VQMainView = UI<typeof UI_VQMainView>;
