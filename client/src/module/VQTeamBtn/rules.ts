/** What every kind of team is judged by. */

/** Nobody is in two teams of a kind. */
export const whyNotFree = (isInTeam: boolean): string | undefined =>
  isInTeam ? "退出当前队伍后，方可加入新的队伍" : undefined;

/** Told to whoever would come into a team, or waits to be let in. */
export const GONE = "这支队伍已经散了";
export const FULL = "队伍已满，不能加入";

export const whyNoSeat = (isFull: boolean): string | undefined => (isFull ? FULL : undefined);

export const whyNotLeader = (isLeader: boolean): string | undefined =>
  isLeader ? undefined : "只有队长可操作";

/** For whoever asks others along, one by one or in the chat. */
export const whyNoGuest = (mayAsk: boolean, isFull: boolean): string | undefined =>
  whyNotLeader(mayAsk) ?? (isFull ? "人齐了，不用再叫" : undefined);

/** How often a team may be cried out in the chat. Times are the server's seconds. */
export const recruitWait = (recruitedAt: number, cooldown: number, now: number): number =>
  Math.max(0, recruitedAt + cooldown - now);

export const whyNoRecruit = (...times: Parameters<typeof recruitWait>): string | undefined =>
  recruitWait(...times) > 0 ? "招募太频繁，等会再来吧" : undefined;

/** Whoever is asked along while he is away finds himself among others unawares. */
export const whyNotPresent = (isOnline: boolean): string | undefined =>
  isOnline ? undefined : "他不在线，等他回来再请";

/** For whoever would have somebody in his team. */
export const whyTaken = (isInTeam: boolean): string | undefined =>
  isInTeam ? "他已经有队伍了" : undefined;

/** `isMatch`: he can go where the team goes. */
export function whyNoInvitation(
  isInTeam: boolean,
  isMatch: boolean,
  isOnline: boolean,
): string | undefined {
  const reason = whyTaken(isInTeam);
  return reason ?? (isMatch ? whyNotPresent(isOnline) : "他还去不了那里");
}

/** Nobody is asked twice within the cooldown. */
export const whyAskedAlready = (isCoolingDown: boolean): string | undefined =>
  isCoolingDown ? "已经发送过邀请，请等待对方回复" : undefined;
