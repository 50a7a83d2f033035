/*
 * Builds one priced item as a cell, its icon above an owned count and a needed count, and offers a
 * horizontal, non-scrolling list of such cells that other pages embed as their price row.
 */
import { column, component, controller, list, row, type UI } from "../../../engine";
import { heading, itemCell, onPaper } from "./VQCommon";

/**
 * Off page 1 of m_c1 the owned count keeps the warning colour, so whoever fills a cell has to set
 * the page along with the numbers.
 */
const PetCostCell = component(
  "VQPetCost",
  "PetCostCell",
  column(
    { minWidth: 150, gap: 2 },
    {
      m_item: itemCell(128),
      counts: row({
        m_have: heading("", { fontSize: 32, color: onPaper.warning }).on("m_c1", {
          1: { color: onPaper.gain },
        }),
        m_need: heading("", { fontSize: 32 }),
      }),
      /** 1 when there is enough. */
      m_c1: controller(2),
    },
  ),
);
export type PetCostCell = UI<typeof PetCostCell>;

/** A price that may name pets. */
export const petCostList = () => list(PetCostCell, { layout: "row", gap: 24, scroll: false });
