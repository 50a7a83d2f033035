import { component, column, controller, loader, shape, stack, type UI } from "../../../engine";
import { noteOnDark, part, screen } from "./VQCommon";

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
        lit: stack(
          { width: 400, height: 350 },
          {
            light: part("light", { inset: -190, alpha: 0.5 }),
            shadow: loader("dynamic/figure/shadow.png", {
              centerX: 0,
              bottom: -14,
              width: 300,
              height: 70,
            }),
            m_dog: loader("dynamic/figure/dog.png", { width: 374, height: 340 }),
          },
        ),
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
