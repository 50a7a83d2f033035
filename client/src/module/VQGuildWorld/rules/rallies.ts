/** What a member gets for the rallies of a day, whether he has led or joined them. */
import { type ItemPair, VQGuildAssembleTbl, VQGuildWorldActivityTbl } from "../../../tbl";
import { Refused } from "../../../../message/enums";
import type { Reason } from "../../../../message/reason";
import type { slgMassInfo } from "../../../../message/vq/unionWorld";
import { GuildActivity } from "./activities";

/** The last one, once all others are reached. */
export const FINAL_RALLY_REWARD = 99999;

/** How many it takes, its captain among them. */
export const mostInRally = (): number => VQGuildAssembleTbl.getCfg(1)?.assemblenumber ?? 1;

/** The card of a rally outlives it in the chat. */
export const NO_RALLY = "集结队伍不存在";

type Gathering = Pick<slgMassInfo, "joinUsernames" | "inviteList" | "applyList" | "noApplyJoin">;

export const hasRoom = ({ joinUsernames }: Pick<Gathering, "joinUsernames">): boolean =>
  joinUsernames.length + 1 < mostInRally();

export const whyNoRoom = (rally: Pick<Gathering, "joinUsernames">): string | undefined =>
  hasRoom(rally) ? undefined : "队伍满了，下一趟吧";

export const whyNoRally = (isInAny: boolean): string | undefined =>
  isInAny ? "当前处于队伍中,无法集结" : undefined;

/** Where he need not ask: all may come, or he has been called. */
export const isFreeFor = ({ noApplyJoin, inviteList }: Gathering, username: string): boolean =>
  noApplyJoin || inviteList.includes(username);

/** Nobody is in two at a time. */
export const whyNoSecond = (isInAny: boolean): string | undefined =>
  isInAny ? "当前处于队伍中,无法加入" : undefined;

/** Nobody joins or leaves any more. */
export const whyTooLate = (hasSetOff: boolean): string | undefined =>
  hasSetOff ? "队伍正在行动中." : undefined;

export function whyNotJoin(rally: Gathering, username: string, isInAny: boolean): Reason {
  if (isInAny) return whyNoSecond(isInAny);
  if (!isFreeFor(rally, username) && rally.applyList.includes(username))
    return Refused.AlreadyApplied;
  return whyNoRoom(rally);
}

export function whyNotInvite(rally: Gathering, isInIt: boolean, isInAny: boolean): Reason {
  return whyNoSecond(isInIt) ?? whyElsewhere(isInAny) ?? whyNoRoom(rally);
}

const whyElsewhere = (isInAny: boolean): string | undefined =>
  isInAny ? "他已经在别的队伍里了" : undefined;

/** Who has applied may have gone elsewhere since. */
export const whyNotAdmit = (
  rally: Gathering,
  isOnHisWay: boolean,
  isInAny: boolean,
): string | undefined =>
  (isOnHisWay ? "他的队伍还在路上" : whyElsewhere(isInAny)) ?? whyNoRoom(rally);

export interface RallyReward {
  /** The number of rallies that it takes, or `FINAL_RALLY_REWARD`. */
  id: number;
  /** So many rallies. */
  needed: number;
  isReached: boolean;
  isClaimed: boolean;
  reward: readonly ItemPair[];
}

export function rallyRewards(count: number, claimed: readonly number[]): RallyReward[] {
  const most = VQGuildAssembleTbl.getCfg(1)?.assemblecannumber ?? 0;
  const reward = VQGuildWorldActivityTbl.getCfg(GuildActivity.Rallies)?.activityreward ?? [];
  const steps = Array.from({ length: most }, (_, at) => at + 1);
  return [...steps, FINAL_RALLY_REWARD].map((id) => {
    const needed = Math.min(id, most);
    const isReached = count >= needed;
    return { id, needed, isReached, isClaimed: claimed.includes(id), reward };
  });
}
