import { type BoxOptions, list, type Make, row, type UI } from "../../../../engine";
import type { VQItem } from "../../../src/module/item/VQItem";
import type { VQCost } from "../../../src/module/kit/VQCost";
import { placeWithin } from "./countdown";
import { widget } from "./parts";
import { costLine } from "./values";
import { itemCell } from "./VQItem";

export interface CostOptions extends BoxOptions {
  dark?: boolean;
  /** Item cells of this side, in place of icons with numbers beside them. */
  cells?: number;
}

export type CostLine = UI<ReturnType<typeof costLine>>;

function declareCost({ dark, cells, ...box }: CostOptions = {}) {
  const entry: Make<VQItem> | Make<CostLine> = cells ? itemCell(cells) : costLine("", { dark });
  return widget(
    "Cost",
    row(
      { justify: placeWithin(box), ...box },
      { m_list: list(entry, { layout: "row", gap: cells ? 24 : 40, scroll: false }) },
    ),
  );
}

export const UI_Cost = declareCost();

/** What something costs, beside what the player has of it. */
export const cost = (options?: CostOptions) => declareCost(options).as<VQCost>();
