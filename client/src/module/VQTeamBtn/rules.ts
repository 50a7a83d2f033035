/** How often a team may be cried out in the chat. Times are the server's seconds. */
export const recruitWait = (recruitedAt: number, cooldown: number, now: number): number =>
  Math.max(0, recruitedAt + cooldown - now);

export const whyNoRecruit = (...times: Parameters<typeof recruitWait>): string | undefined =>
  recruitWait(...times) > 0 ? "招募太频繁，等会再来吧" : undefined;

/** Whoever is asked along while he is away finds himself among others unawares. */
export const whyNotPresent = (isOnline: boolean): string | undefined =>
  isOnline ? undefined : "他不在线，等他回来再请";

/** `isMatch`: he can go where the team goes. */
export function whyNoInvitation(
  isInTeam: boolean,
  isMatch: boolean,
  isOnline: boolean,
): string | undefined {
  if (isInTeam) return "他已经有队伍了";
  return isMatch ? whyNotPresent(isOnline) : "他还去不了那里";
}

/** Nobody is asked twice within the cooldown. */
export const whyAskedAlready = (isCoolingDown: boolean): string | undefined =>
  isCoolingDown ? "已经发送过邀请，请等待对方回复" : undefined;
