/** What a site of the guild mine asks of the pets that dig it. */
import { GuildMineNeed } from "../../../../message/enums";
import type { DeputyGS2C } from "../../../../message/game/DeputyGS2C";
import type { unionMine } from "../../../../message/vq/unionWorks";
import { VQGuildMineTbl, VQPetTbl } from "../../../tbl";

/** So many of the chosen pets must have at least this quality or level, or be of this type. */
export type MineRequirement = [kind: GuildMineNeed, value: number, count: number];

export type Pet = Pick<DeputyGS2C, "cfgId" | "lv">;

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

export function whyNotSend(pets: readonly Pet[], site: unionMine): string | undefined {
  if (pets.length === 0) return "需上阵灵兽";
  return suffice(pets, site) ? undefined : "条件不足";
}

/** Whether a team for this site can be chosen among them. */
export function canDig(pets: readonly Pet[], site: unionMine): boolean {
  const mostPets = VQGuildMineTbl.getCfg(site.id)?.petnum ?? 0;
  const grown = site.petlvnum < mostPets ? pets : pets.filter(({ lv }) => lv >= site.petlv);
  return grown.length > 0 && suffice(grown, site);
}
