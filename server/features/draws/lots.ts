/** How a prize is drawn: by the table's chances, and never later than a guarantee says. */
import type { OneLottery } from "../../../client/message/game/TreasureHuntMsg";
import {
  drawsTowards,
  dropRowOf,
  prizeQuality,
  setDrawsTowards,
} from "../../../client/src/module/VQGacha/rules/chances";
import {
  type ItemPair,
  type VQGachaGeneralTbl,
  VQGachaSpecialTbl,
  VQRaterewardRandomTbl,
} from "../../../client/src/tbl";
import type { Chance } from "../../../engine/core";
import { drawByWeights } from "../../players";

export interface Lot {
  prize: ItemPair;
  /** A guarantee was due, so luck alone does not tell of this draw. */
  isGuaranteed: boolean;
}

/** One draw. Luck that is as good as the guarantee keeps its prize, and begins the count anew. */
export function drawLot(
  chance: Chance,
  pool: VQGachaGeneralTbl,
  land: number,
  lottery: OneLottery,
): Lot {
  const guarantees = VQGachaSpecialTbl.getArrByType(pool.type);
  const drops = dropRowOf(pool, land);
  let prize = drawByWeights(chance, drops?.reward, drops?.rate);
  const due = guarantees
    .filter((row) => drawsTowards(lottery, row) + 1 >= row.xb_num)
    .toSorted((a, b) => b.petQuality - a.petQuality);
  if (due.length > 0 && prizeQuality(prize[0]) < due[0].petQuality) {
    const certain = VQRaterewardRandomTbl.getCfg(due[0].pool2);
    prize = drawByWeights(chance, certain?.reward, certain?.rate);
  }
  const quality = prizeQuality(prize[0]);
  for (const row of guarantees) {
    const isMet = quality >= row.petQuality;
    setDrawsTowards(lottery, row, isMet ? 0 : drawsTowards(lottery, row) + 1);
  }
  return { prize, isGuaranteed: due.length > 0 };
}
