/** The times and goods of the guild mine, and what a site is to whom. */
import type { unionMine } from "../../../../message/vq/unionWorks";
import { JOINT_SITE, jointTier } from "../../../manager/DataCenter/rules/guildMine";
import { type ItemPair, VQGuildMineTbl, z7z8Tbl } from "../../../tbl";
import { WHOLE } from "../../VQProp/attributes";

/** What the call to the joint site says in the guild's chat. */
export const JOINT_CALL = "大家快来参与探宝团寻宝，人数越多，奖励越多";

/** How long a site is dug. `saved` is what the digger's science takes off, in ten-thousandths. */
export const digSeconds = (mineId: number, saved = 0): number =>
  Math.round((VQGuildMineTbl.getCfg(mineId)?.time ?? 0) * (1 - saved / WHOLE));

/** Of the list "minehelptime": what one member's help takes off a site's time. */
const HELP_SECONDS_AT = 2;
export const mineHelpSeconds = (): number =>
  z7z8Tbl.getValueToArrNumber("minehelptime")?.[HELP_SECONDS_AT] ?? 0;

/** The goods of the joint site grow by this share with each tier, and the first of them by one at least. */
const TIER_BONUS = 0.1;

export const jointReward = (mineId: number, tier: number): ItemPair[] =>
  (VQGuildMineTbl.getCfg(mineId)?.reward ?? []).map(([key, amount], at) => {
    const tiers = tier - 1;
    return [key, amount + Math.max(Math.round(amount * TIER_BONUS * tiers), at === 0 ? tiers : 0)];
  });

/** What a site promises. At the joint one it grows with the members that dig there. */
export const shownReward = (
  { id, type }: Pick<unionMine, "id" | "type">,
  diggers: number,
): ItemPair[] | undefined =>
  type === JOINT_SITE
    ? jointReward(id, jointTier(id, diggers))
    : VQGuildMineTbl.getCfg(id)?.rewardshow;

/** Whose site the status view shows. */
export enum SiteOwner {
  Self = 1,
  Other = 2,
}

/** The pages of the status view. */
export enum SiteState {
  CanAsk = 0,
  Asked = 1,
  CanHelp = 2,
  Helped = 3,
  Done = 4,
  Over = 5,
  Joint = 6,
}

type ShownSite = Pick<unionMine, "type" | "time"> & { isHelp?: boolean };

export function siteState(
  site: ShownSite,
  owner: SiteOwner,
  hasHelped: boolean,
  now: number,
): SiteState {
  const isJoint = site.type === JOINT_SITE;
  if (site.time <= now)
    return owner === SiteOwner.Self && !isJoint ? SiteState.Done : SiteState.Over;
  if (owner === SiteOwner.Other) return hasHelped ? SiteState.Helped : SiteState.CanHelp;
  if (isJoint) return SiteState.Joint;
  return site.isHelp ? SiteState.Asked : SiteState.CanAsk;
}
