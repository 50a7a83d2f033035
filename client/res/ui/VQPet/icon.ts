/*
 * Draws one pet as an item cell with overlaid marks and a red dot, and hands out sized copies of
 * it. The marks lie in one group, so setting `m_empty` to 1 hides them together, whatever their
 * own visibility.
 */
import { component, controller, group, stack } from "../../../../engine";
import type { VQPetIcon } from "../../../src/module/VQPet/VQPetIcon";
import { chip, itemCell, reddot, sign } from "../VQCommon";

/**
 * Cell and marks take no touches, so a press falls to the opaque root.
 */
export const UI_VQPetIcon = component(
  "VQPet",
  "VQPetIcon",
  stack(
    { opaque: true },
    {
      m_cell: itemCell().with({ touchable: false }),
      marks: group(
        { inset: 0, touchable: false },
        {
          m_used: chip("阵", "jade", { left: -6, bottom: -4, height: 42, visible: false }),
          m_revert: chip("需还原", "red", { centerX: 0, centerY: 0, height: 42, visible: false }),
          m_tick: sign("tick", 72, { centerX: 0, centerY: 0, color: "#9BF0B4", visible: false }),
        },
      ).shownOn("m_empty", 0),
      m_red: reddot(),
      m_empty: controller(2),
    },
  ),
);

/** The cell of a pet. */
export const petIcon = (side = 160) =>
  UI_VQPetIcon.as<VQPetIcon>().setup((cell) => (cell.m_cell.side = side));
