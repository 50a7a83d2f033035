/** Rising in quality by composing and by rebirth. */
import type { DeputyGS2C } from "../../../../message/game/DeputyGS2C";
import { VQPetTbl, VQQualityTbl } from "../../../tbl";

/** A lower material id is a quality code. */
const FIRST_PET_ID = 10_000;
/** The title from which pets can be reborn. */
export const REBIRTH_TITLE = 28;

export type Pet = Pick<DeputyGS2C, "id" | "cfgId" | "lv">;

export const qualityOf = ({ cfgId }: Pick<Pet, "cfgId">): number =>
  VQPetTbl.getCfg(cfgId)?.quality ?? 0;

/** As the badges of all screens have it. */
export const gradeName = (quality: number): string => VQQualityTbl.getCfg(quality)?.quality ?? "";

export function fitsMaterial(pet: Pick<Pet, "cfgId">, type: number, materialId: number): boolean {
  const row = VQPetTbl.getCfg(pet.cfgId);
  if (row?.type !== type) return false;
  return materialId === (materialId < FIRST_PET_ID ? row.quality : row.id);
}

/** A full set for the next rank of `main`, of the pets that are missed least; none when one lacks. */
export function findMaterials<P extends Pet>(main: Pet, spare: readonly P[]): P[] | undefined {
  // A slot that names one pet chooses before those that take any of a quality.
  const slots = VQPetTbl.getDeputyCfg(main.cfgId)?.getCompoundMaterialArr() ?? [];
  const taken: P[] = [];
  for (const { type, materialId } of slots.sort((a, b) => b.materialId - a.materialId)) {
    const [material] = spare
      .filter((pet) => pet.id !== main.id && fitsMaterial(pet, type, materialId))
      .filter((pet) => !taken.includes(pet))
      .sort((a, b) => worthOf(a) - worthOf(b));
    if (!material) return undefined;
    taken.push(material);
  }
  return taken.length > 0 ? taken : undefined;
}

export const NOTHING_TO_COMPOSE = "珍品质以下没有可进化的灵兽";

/** Mere materials are missed least, starred pets most. */
function worthOf({ cfgId, lv }: Pet): number {
  const row = VQPetTbl.getCfg(cfgId);
  if (row?.common) return 0;
  return row?.if_special ? 1000 + lv : lv;
}
