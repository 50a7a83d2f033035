import { component, column, controller, loader, shape, type UI } from "../../../engine";
import { noteOnDark, screen } from "./VQCommon";

/** Covers the exploration world while it is built. After a while with a line to read. */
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
        m_title: noteOnDark("", { width: 860, wrap: true, align: "center" }).shownOn(
          "m_style",
          "hint",
        ),
      },
    ),
    m_style: controller("bare", "hint"),
  }),
);
export type UI_VQExploreLoadingView = UI<typeof UI_VQExploreLoadingView>;
