/** Learning talents, and what a reset gives back. */
import { PetTalenData } from "../../../message/game/userPetTalenMsg";
import { type ItemPair, type VQPetTalentTbl, type VQPetTbl, VQPlayerLevelTbl } from "../../tbl";
import { mergePairs } from "../item/rules";
import { gradeName } from "../VQPet/rules/compose";

/** At this level of the front talent one of the two ways is chosen. */
export const TRANSFER_LEVEL = 11;

export function freshTalent(row: VQPetTbl): PetTalenData {
  return PetTalenData.with({
    frontTalentGroup: row.frontTalentgroup ?? 0,
    talentGroupA: row.talentGroupA ?? 0,
    talentGroupB: row.talentGroupB ?? 0,
  });
}

type Node = Pick<VQPetTalentTbl, "talentGroup" | "talentStage" | "talentLv">;

/** A copy that has learned `node`. */
export function withNode(talent: PetTalenData, node: Node): PetTalenData {
  const { talentStage, talentLv } = node;
  const isFront = node.talentGroup === talent.frontTalentGroup;
  return Object.assign(
    talent.copyOne(),
    isFront ? { frontTalentLv: talentLv } : { talentStage, talentLv },
  );
}

/** The talent without the node, and with it as the last that is learned. */
export const aroundNode = (
  talent: PetTalenData,
  node: Node,
): [before: PetTalenData, after: PetTalenData] => [
  withNode(talent, { ...node, talentLv: node.talentLv - 1 }),
  withNode(talent, node),
];

export const riseFirst = (quality: number): string => `进化至${gradeName(quality)}品开启圣兽天赋`;

/** Why the node cannot be learned, whatever the stock; empty when it can. */
export function talentRefusal(node: VQPetTalentTbl, row: VQPetTbl, title: number): string {
  if (row.quality < node.limitQuality) return riseFirst(node.limitQuality);
  const needed = VQPlayerLevelTbl.getCfg(node.limitTitle)?.lv_name ?? "";
  return title < node.limitTitle ? `头衔达到${needed}后可继续领悟` : "";
}

export function talentRefund({ inv }: PetTalenData): ItemPair[] {
  return mergePairs(
    inv.flatMap(({ currencyArr, itemArr, deputyArr }): ItemPair[] => [
      ...currencyArr.map(({ key, val }): ItemPair => [key, val]),
      ...itemArr.map(({ id, num }): ItemPair => [id, num]),
      ...deputyArr.map(({ cfgId }): ItemPair => [cfgId, 1]),
    ]),
  );
}
