import { component, column, controller, loader, shape, type UI } from "../../../engine";
import { noteOnDark, screen } from "./VQCommon";

/** Covers the exploration world while it is built. `m_style`: 0 bare, 1 with a line, 2 the line of the first entry. */
export const UI_VQExploreLoadingView = component(
  "VQExploreLoading",
  "VQExploreLoadingView",
  screen({
    night: shape("#06111A", { inset: -120 }),
    middle: column(
      { centerX: 0, centerY: 0, gap: 24 },
      {
        // Shown from the start, so that the rehearsal behind the login paints him.
        m_dog: loader("dynamic/figure/dog.png", { width: 220, height: 200 }),
        m_title: noteOnDark("正在探路…")
          .shownOn("m_style", 1, 2)
          .on("m_style", { 2: { text: "小黄正在点灯…" } }),
      },
    ),
    m_style: controller(3),
  }),
);
export type UI_VQExploreLoadingView = UI<typeof UI_VQExploreLoadingView>;
