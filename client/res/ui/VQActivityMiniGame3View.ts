/*
 * Lays an element board and a skip button into the page frame taken from the shared mini game
 * module, and registers the element grid as a component of its own.
 */
import { component, type UI } from "../../../engine";
import { SkipButton, miniGamePage } from "./VQMiniGame";
import { ElementBoard, elementGrid } from "./VQMiniGame3";

const PACKAGE = "VQActivityMiniGame3View";

export const VQActivityMiniGame3Grid = component(PACKAGE, "VQActivityMiniGame3Grid", elementGrid());

export const UI_VQActivityMiniGame3View = component(
  PACKAGE,
  "VQActivityMiniGame3View",
  miniGamePage({
    m_board: ElementBoard.with({ centerX: 0, centerY: 110 }),
    m_skip: SkipButton.with({ right: 40, bottom: 210 }),
  }),
);
export type UI_VQActivityMiniGame3View = UI<typeof UI_VQActivityMiniGame3View>;
