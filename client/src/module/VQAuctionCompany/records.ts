import { type cEmail, splitTradeText, UNCLAIMED } from "../../../message/vq/auctionData";
import { VQMailTbl } from "../../tbl";
import { FloatEffect } from "../floatText/FloatEffect";

/** A reward lies in the record. */
export const isWaiting = ({ str, rewardStr }: cEmail): boolean =>
  splitTradeText(str).state === UNCLAIMED && rewardStr !== "";

/** The player has something to take, or has not seen it yet. */
export const isNews = (record: cEmail): boolean => isWaiting(record) || !record.isRead;

/** The record's words: its template with the gaps filled. */
export function wordsOf({ modelId, modelStr }: cEmail): { title: string; text: string } {
  const row = VQMailTbl.getCfg(modelId);
  const [, ...values] = modelStr.split("|");
  const fill = (words = "") =>
    values.reduce((text, value, at) => text.replaceAll(`{${at}}`, () => value), words);
  return { title: fill(row?.title), text: fill(row?.text) };
}

/** What has come, and the goods that it is about, in one line. */
export function announceRecord(record: cEmail): void {
  const [, goods] = record.modelStr.split("|");
  FloatEffect.upItems(`${wordsOf(record).title}：${goods}`);
}
