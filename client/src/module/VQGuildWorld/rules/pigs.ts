import { VQGuildWorldGoldenPigTbl, VQGuildWorldSettingTbl } from "../../../tbl";

export function pigPoints(damage: number): number {
  const [unit = 1, points = 1] = VQGuildWorldSettingTbl.getCfg(1)?.conversion ?? [];
  return Math.floor((damage / unit) * points);
}

/** What a golden pig gives for so much damage: the highest stage that its points reach, at least the first. */
export function findGoldPigTbl(
  subType: number,
  damage: number,
): VQGuildWorldGoldenPigTbl | undefined {
  const reached = pigPoints(damage);
  const stages = VQGuildWorldGoldenPigTbl.getArrByType(subType);
  return stages.findLast(({ pointinterval: [from] }) => from <= reached) ?? stages[0];
}
