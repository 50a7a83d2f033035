/** What stands in the way of an army that is sent out or called back. */
import { slgMonsterType, unionSLGState, unionSLGType } from "../../../../message/enums";
import type { unionSLGEvent, unionSLGUser } from "../../../../message/vq/unionWorld";
import { VQGuildWorldActivityTbl, VQGuildWorldMonsterTbl } from "../../../tbl";
import { GuildActivity } from "./activities";

const { fighting, gathering, gohome, goMass } = unionSLGState;

type Army = Readonly<Pick<unionSLGUser, "state" | "massGuid">>;
type Sent = Readonly<Pick<unionSLGUser, "type" | "cfgID" | "state">>;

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

/** What he has done there himself waits for another's hand. */
export const whyNoHand = (
  { type, xiezhuName }: Readonly<Pick<unionSLGEvent, "type" | "xiezhuName">>,
  username: string,
): string | undefined =>
  type === unionSLGType.xiezhu && xiezhuName === username
    ? "自己使过劲了，等团友来搭把手"
    : undefined;

const isClerk = (type: number, row: number): boolean =>
  type === unionSLGType.monster &&
  VQGuildWorldMonsterTbl.getCfg(row)?.type === slgMonsterType.clerk;

/** New clerks come for the whole hour, but for each member only so many a day. */
export function whyNoClerk(
  { type, cfgid }: Readonly<Pick<unionSLGEvent, "type" | "cfgid">>,
  beaten: number,
  armies: readonly Sent[],
): string | undefined {
  if (!isClerk(type, cfgid)) return undefined;
  const most = VQGuildWorldActivityTbl.getCfg(GuildActivity.Clerks)?.dailyattacktime ?? 0;
  const out = armies.filter((army) => isClerk(army.type, army.cfgID) && army.state !== gohome);
  return beaten + out.length < most ? undefined : "伙计兜里都空了，今天先歇着";
}

/** A tent stays where its armies will look for it. */
export const whyTentStays = (hasArmies: boolean): string | undefined =>
  hasArmies ? "有派遣在进行中" : undefined;
