/** What a site of the guild mine asks of the pets that dig it. */
import { GuildMineNeed } from "../../../message/enums";
import type { DeputyGS2C } from "../../../message/game/DeputyGS2C";
import type { unionMine } from "../../../message/vq/unionWorks";
import { JOINT_SITE, jointTier } from "../../manager/DataCenter/rules/guildMine";
import { type ItemPair, VQGuildMineTbl, VQPetTbl, z7z8Tbl } from "../../tbl";
import { WHOLE } from "../VQProp/attributes";

/** So many of the chosen pets must have at least this quality or level, or be of this type. */
export type MineRequirement = [kind: GuildMineNeed, value: number, count: number];

type Pet = Pick<DeputyGS2C, "cfgId" | "lv">;

export function requirementsOf(site: unionMine): MineRequirement[] {
  const quality = VQGuildMineTbl.getCfg(site.id)?.petquality ?? 0;
  const { PetQuality, PetType, PetLevel } = GuildMineNeed;
  const all: MineRequirement[] = [
    [PetQuality, quality, site.petqualitynum],
    [PetType, site.pettype, site.pettypenum],
    [PetLevel, site.petlv, site.petlvnum],
  ];
  return all.filter(([, value, count]) => value > 0 && count > 0);
}

export function countMeeting([kind, value]: MineRequirement, pets: readonly Pet[]): number {
  return pets.filter(({ cfgId, lv }) => {
    if (kind === GuildMineNeed.PetLevel) return lv >= value;
    const row = VQPetTbl.getCfg(cfgId);
    if (!row) return false;
    return kind === GuildMineNeed.PetType ? row.type === value : row.quality >= value;
  }).length;
}

export const suffice = (pets: readonly Pet[], site: unionMine): boolean =>
  requirementsOf(site).every((need) => countMeeting(need, pets) >= need[2]);

/** How long a site is dug. `saved` is what the digger's science takes off, in ten-thousandths. */
export const digSeconds = (mineId: number, saved = 0): number =>
  Math.round((VQGuildMineTbl.getCfg(mineId)?.time ?? 0) * (1 - saved / WHOLE));

/** Of the list "minehelptime": what one member's help takes off a site's time. */
const HELP_SECONDS_AT = 2;
export const mineHelpSeconds = (): number =>
  z7z8Tbl.getValueToArrNumber("minehelptime")?.[HELP_SECONDS_AT] ?? 0;

/** The goods of the joint site grow by this share with each tier. */
const TIER_BONUS = 0.1;

export const jointReward = (mineId: number, tier: number): ItemPair[] =>
  (VQGuildMineTbl.getCfg(mineId)?.reward ?? []).map(([key, amount]) => [
    key,
    Math.round(amount * (1 + TIER_BONUS * (tier - 1))),
  ]);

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
