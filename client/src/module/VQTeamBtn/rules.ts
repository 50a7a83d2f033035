/** How often a team may be cried out in the chat. Times are the server's seconds. */
export const recruitWait = (recruitedAt: number, cooldown: number, now: number): number =>
  Math.max(0, recruitedAt + cooldown - now);

export const whyNoRecruit = (...times: Parameters<typeof recruitWait>): string | undefined =>
  recruitWait(...times) > 0 ? "招募太频繁，等会再来吧" : undefined;
