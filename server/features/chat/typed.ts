/** What players may type: how long a line is, and what it may not hold. */
import { whyNoLine, whyNoShares, whyTooLong } from "../../../client/src/module/VQChatInput/rules";
import { refuseIf } from "../../refuse";

const SHARE = /\?\/\/xyz\/\d{1,2}_\w{1,24}\/\/\?/g;
/** Letters that turn the line round, or hide in it. */
const UNSEEN = /[\u200b\u200e\u200f\u202a-\u202e\u2060-\u2069\ufeff]/g;
/** Marks heaped on one letter grow over the lines above. */
const HEAPED_MARKS = /(\p{M}{2})\p{M}+/gu;

export const countShares = (text: string): number => text.match(SHARE)?.length ?? 0;

/** One line, with every letter in its place. */
export const tidied = (typed: string): string =>
  typed
    .replace(/[\p{Cc}\u2028\u2029]+/gu, " ")
    .replace(UNSEEN, "")
    .replace(HEAPED_MARKS, "$1");

/** The line as others get it. */
export function checkTyped(typed: string): string {
  const text = tidied(typed).trim();
  refuseIf(whyNoLine(text));
  refuseIf(whyNoShares(countShares(text)));
  // A share counts nothing.
  refuseIf(whyTooLong(text.replace(SHARE, "").length));
  return text;
}
