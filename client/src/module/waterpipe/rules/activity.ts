/** The circuit activity, as client and server both judge it. */
import { fromJson, type Json } from "../../../../message/json";
import { DianluData } from "../../../../message/vq/DianluData";
import type { ItemPair } from "../../../tbl";

/** `ActivityMSG.type` */
export enum CircuitAction {
  /** A reward of one of the tracks. */
  Claim = 1,
  /** A level: how it was passed, its number, and the solved board, with ";" between them. */
  Level = 2,
}

/** The same note that skips the other riddles of the teahouse, or its price. */
export const CIRCUIT_SKIP: { skipItem: ItemPair[]; skipItem2: ItemPair[] } = {
  skipItem: [[2705, 1]],
  skipItem2: [["GOLD", 5]],
};

/** The progress in this run; that of another run counts for nothing. */
export function dianluOf({ sT, strArr }: { sT: number; strArr: readonly string[] }): DianluData {
  const stored = fromJson(strArr.at(0) as Json<DianluData> | undefined);
  return stored?.startTime === sT ? stored : new DianluData();
}
