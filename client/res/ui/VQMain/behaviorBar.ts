import { column, component } from "../../../../engine";
import { caption, progressBar } from "../VQCommon";
import { PACKAGE } from "./drawings";

/** Stands over the hero while he is busy, in place of his name: higher up, the page's head would cover it. */
export const UI_BehaviorBar = component(
  PACKAGE,
  "BehaviorBar",
  column(
    { width: 220, height: 90, gap: 4, touchable: false },
    { m_state: caption(""), m_bar: progressBar("gold", { width: 220, height: 24 }) },
  ),
);
