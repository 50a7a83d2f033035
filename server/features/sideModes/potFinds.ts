/** The treasure pot's level decides how good equipment and pets are. */
import { FunctionOpenType } from "../../../client/message/enums";
import { PET_QUALITIES } from "../../../client/src/module/VQSlotExplore/rules";
import {
  type ItemPair,
  VQEquipmentTbl,
  VQPetTbl,
  VQQualityTbl,
  VQTreasurepotTbl,
} from "../../../client/src/tbl";
import type { Player } from "../../Player";
import { drawByWeights, hasEarnedFunction } from "../../players";

/** The rates of a point, of a square's monster, of a chapter's last point, and of a burst. */
export type PotRates =
  | "quality_rate"
  | "quality_rate2"
  | "quality_elite_rate"
  | "quality_elite_rate2";

/** None before the pot is the player's. */
export function potRowOf(player: Player): VQTreasurepotTbl | undefined {
  if (!hasEarnedFunction(player, FunctionOpenType.TreasurePot, player.server.now)) return undefined;
  return VQTreasurepotTbl.getCfg(player.data.vq_treasurepot.curId);
}

/** The pot draws a quality for each piece too. The better one holds, so no find gets worse. */
export function betteredByPot(player: Player, drawn: ItemPair[], rates: PotRates): ItemPair[] {
  const row = potRowOf(player);
  if (!row) return drawn;
  return drawn.map((pair): ItemPair => {
    const piece = VQEquipmentTbl.getCfg(Number(pair[0]));
    if (!piece) return pair;
    const grade = drawGrade(player, row[rates]);
    if (grade <= VQQualityTbl.getRealQuality(piece.quality)) return pair;
    const better = ofGrade(grade).find(
      (one) => one.type === piece.type && one.title === piece.title,
    );
    return [better?.id ?? piece.id, pair[1]];
  });
}

/** A piece of the highest level that the player can wear. */
export function burstPiece(player: Player, row: VQTreasurepotTbl): ItemPair[] {
  const grade = drawGrade(player, row.quality_elite_rate2);
  const wearable = ofGrade(grade).filter(({ title }) => title <= player.data.shipGrade);
  const level = Math.max(...wearable.map(({ title }) => title));
  const best = wearable.filter(({ title }) => title === level);
  return best.length > 0 ? [[player.chance.pick(best).id, 1]] : [];
}

export function burstPet(player: Player, row: VQTreasurepotTbl): ItemPair[] {
  const wanted = drawByWeights(player.chance, PET_QUALITIES, row.pet_quality_rate);
  const pets = VQPetTbl.rows.filter(({ quality, if_special }) => quality === wanted && !if_special);
  return [[player.chance.pick(pets).id, 1]];
}

const drawGrade = ({ chance }: Player, rates: readonly number[]): number =>
  drawByWeights(
    chance,
    rates.map((_, at) => at + 1),
    rates,
  );

const ofGrade = (grade: number): VQEquipmentTbl[] =>
  VQEquipmentTbl.rows.filter(({ quality }) => VQQualityTbl.getRealQuality(quality) === grade);
