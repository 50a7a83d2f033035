/*
 * Finds the table rows that share an offer's type and below, and tells whether a row has reached
 * its purchase limit.
 */
import type { PushOffer } from "../../../message/commands";
import { VQDynamicGiftTbl } from "../../tbl";

type Goods = Pick<VQDynamicGiftTbl, "id" | "limitcount">;

/** The goods of an offer. */
export const offerRows = ({ type, below }: Pick<PushOffer, "type" | "below">): VQDynamicGiftTbl[] =>
  VQDynamicGiftTbl.getAllCfg().filter((row) => row.type === type && row.below === below);

/**
 * An id missing from buyDic counts as 0 bought; with limitcount 2, the second purchase makes this
 * true.
 */
export const isBoughtOut = ({ buyDic }: Pick<PushOffer, "buyDic">, row: Goods): boolean =>
  (buyDic[row.id] ?? 0) >= row.limitcount;
