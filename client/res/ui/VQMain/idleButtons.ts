/** The ways into idling and quick exploration. */
import { component, controller, group, holder, row, UIButton } from "../../../../engine";
import { caption, chip, entranceBox, icon, measures, progressBar } from "../VQCommon";
import { lock } from "../VQMainFunction";
import { PACKAGE } from "./drawings";

/**
 * Shared with the button for automatic exploration, its counterpart on the other side of the large
 * button.
 */
const { beside: BESIDE } = measures.medals;

/** `m_state`: 1 while the store is full. `m_ctr_pos`: 1 while `m_qipao` stands over the dog. */
export const UI_HangUpBtn = component(
  PACKAGE,
  "HangUpBtn",
  entranceBox("挂机", "chest", BESIDE, undefined, {
    m_sp: holder({ centerX: -4, bottom: 34, width: 100, height: 100, touchable: false }),
    m_pro: progressBar("gold", { centerX: 0, bottom: -6, width: 132, height: 24, visible: false }),
    find: row(
      { centerX: 0, top: -54, height: 52, gap: 2, touchable: false },
      { m_item: icon("", 52), m_speed: caption("", { fontSize: 30 }) },
    ).shownOn("m_ctr_pos", 0),
    m_qipao: chip("装满啦", "gold", { centerX: 0, top: -50, touchable: false }).shownOn(
      "m_ctr_pos",
      1,
    ),
    gate: group({ inset: 0 }, lock({ right: -6, bottom: -2 })),
    m_state: controller(2),
    m_ctr_pos: controller(2),
  }),
  UIButton,
);

/**
 * It is registered under `VQMainFunction`, not under this folder's `PACKAGE`, so anything that
 * finds it by package and name must use that one. The two `undefined` arguments leave those
 * choices to `entranceBox`, while the chest button above passes `BESIDE` for its size. The main
 * view places it at the right edge, 176 above the bottom of the corner column.
 */
export const UI_MainFastCostView = component(
  "VQMainFunction",
  "MainFastCostView",
  entranceBox("快速", "boots", undefined, undefined, {
    gate: group({ inset: 0 }, lock({ right: -6, bottom: -2 })),
  }),
  UIButton,
);
