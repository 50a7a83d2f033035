/** What a draw costs. */
import type { VipData } from "../../../../message/game/RechargeMsg";
import { type ItemPair, VQGachaGeneralTbl } from "../../../tbl";

/** What whoever has a month card pays in a pool with `is_sale`, in per cent. */
const CARD_PERCENT = 80;

export const FULL_PERCENT = 100;

export const percentOf = (
  { is_sale }: Pick<VQGachaGeneralTbl, "is_sale">,
  { mcET }: Pick<VipData, "mcET">,
  now: number,
): number => (is_sale && mcET > now ? CARD_PERCENT : FULL_PERCENT);

/** No purse holds a part of a ticket. */
export const costAt = ([key, amount]: ItemPair, percent: number): ItemPair => [
  key,
  Math.ceil((amount * percent) / FULL_PERCENT),
];

/** The place of a number of draws among the options of a pool. */
export const optionOf = ({ count }: VQGachaGeneralTbl, draws: number): number =>
  count.indexOf(draws);
