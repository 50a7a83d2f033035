import { type cEmail, splitTradeText } from "../../../message/vq/auctionData";
import { VQMailTbl } from "../../tbl";

const UNCLAIMED = 1;

/** A reward lies in the record. */
export const isWaiting = ({ str, rewardStr }: cEmail): boolean =>
  splitTradeText(str).state === UNCLAIMED && rewardStr !== "";

/** The record's words: its template with the gaps filled. */
export function wordsOf({ modelId, modelStr }: cEmail): { title: string; text: string } {
  const row = VQMailTbl.getCfg(modelId);
  const [, ...values] = modelStr.split("|");
  const fill = (words = "") =>
    values.reduce((text, value, at) => text.replaceAll(`{${at}}`, () => value), words);
  return { title: fill(row?.title), text: fill(row?.text) };
}
