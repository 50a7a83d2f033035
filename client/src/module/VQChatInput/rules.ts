/** What a line in the chat may hold, for its input and the server. */
const MOST_SHARES = 3;
const VISIBLE = /[^\p{C}\p{Z}\p{Default_Ignorable_Code_Point}\u2800]/u;

export const whyNoLine = (text: string): string | undefined =>
  VISIBLE.test(text) ? undefined : "还没写字呢";

export const whyNoShares = (count: number): string | undefined =>
  count > MOST_SHARES ? `一次最多分享${MOST_SHARES}样` : undefined;
