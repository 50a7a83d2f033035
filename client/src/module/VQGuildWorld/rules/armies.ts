/** What stands in the way of an army that is sent out or called back. */
import { unionSLGState } from "../../../../message/enums";
import type { unionSLGUser } from "../../../../message/vq/unionWorld";

const { fighting, gathering, gohome, goMass } = unionSLGState;

type Army = Readonly<Pick<unionSLGUser, "state" | "massGuid">>;

/** Once it has begun what it was sent for, an army comes back by itself; in a rally, once that has set off. */
export const canRecall = ({ state, massGuid }: Army): boolean =>
  massGuid ? state === goMass : ![gohome, fighting, gathering].includes(state);

export function whyNoRecall(army: Army | undefined | null): string | undefined {
  if (!army) return "无派遣可撤回";
  return canRecall(army) ? undefined : "当前状态不能撤回";
}

/** One army is enough for a target. */
export const whyNoMore = (isOnItsWay: boolean): string | undefined =>
  isOnItsWay ? "队伍已经在路上了" : undefined;

/** A tent stays where its armies will look for it. */
export const whyTentStays = (hasArmies: boolean): string | undefined =>
  hasArmies ? "有派遣在进行中" : undefined;
