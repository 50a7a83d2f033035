/** Rising in quality by composing and by rebirth, and the way back. */
import { PET_QUALITY_S } from "../../../../message/enums";
import type { DeputyGS2C } from "../../../../message/game/DeputyGS2C";
import { type ItemPair, VQPetRebirthTbl, VQPetTbl, VQQualityTbl } from "../../../tbl";
import { mergePairs } from "../../item/rules";
import { breedOf } from "./formation";
import { investedIn } from "./levels";

/** A lower material id is a quality code. */
const FIRST_PET_ID = 10_000;
/** The title from which pets can be reborn. */
export const REBIRTH_TITLE = 28;
/** What a pet that is let go leaves for each plain one that went into it: 灵契印. */
const FAREWELL: ItemPair = [235, 20];

type Pet = Pick<DeputyGS2C, "id" | "cfgId" | "lv">;

export interface Composition {
  mainId: number;
  newCfgId: number;
  materialIds: number[];
}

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

/**
 * What composing with one key does, step by step, below the quality S. It raises the lineup first,
 * and eats no pet that has been levelled, nor the best of a breed, nor what the lineup needs next.
 */
export function planQuickCompose(lineup: readonly Pet[], bag: readonly Pet[]): Composition[] {
  const copy = ({ id, cfgId, lv }: Pet): Pet => ({ id, cfgId, lv });
  const best = (a: Pet, b: Pet) => qualityOf(b) - qualityOf(a) || b.lv - a.lv;
  const ranked = [...lineup.map(copy), ...bag.map(copy).sort(best)];
  const breeds = new Set<number | undefined>();
  const kept: Pet[] = [];
  let spare: Pet[] = [];
  for (const pet of ranked) {
    const isFirst = !breeds.has(breedOf(pet)) && !VQPetTbl.getCfg(pet.cfgId)?.common;
    breeds.add(breedOf(pet));
    (isFirst || pet.lv > 1 ? kept : spare).push(pet);
  }

  // A lineup that has come so far rises by hand, with lower pets that must still be there.
  let wanted = lineup.every((pet) => qualityOf(pet) >= PET_QUALITY_S)
    ? lineup.flatMap((pet) => VQPetTbl.getDeputyCfg(pet.cfgId)?.getCompoundMaterialArr() ?? [])
    : [];
  const putAside = () => {
    wanted = wanted.filter(({ type, materialId }) => {
      const found = spare.find((pet) => fitsMaterial(pet, type, materialId));
      spare = spare.filter((pet) => pet !== found);
      return !found;
    });
  };

  const steps: Composition[] = [];
  const raise = (main: Pet): boolean => {
    const next = qualityOf(main) < PET_QUALITY_S && VQPetTbl.getDeputyCfg(main.cfgId);
    const materials = next && findMaterials(main, spare);
    if (!next || !materials) return false;
    spare = spare.filter((pet) => !materials.includes(pet));
    steps.push({ mainId: main.id, newCfgId: next.id, materialIds: materials.map(({ id }) => id) });
    main.cfgId = next.id;
    putAside();
    return true;
  };
  putAside();
  // The weakest of the spare ones rise first: they become the materials of the next round.
  while (kept.some(raise) || spare.toSorted((a, b) => best(b, a)).some(raise));
  return steps;
}

export const nothingToCompose = (): string => `${gradeName(PET_QUALITY_S)}品质以下没有可进化的灵兽`;

/**
 * A pet above the quality S falls apart into its form of that quality, and all that went into it.
 * Another one is let go, unless it is a starred one.
 */
export function breakUpReturns(pet: DeputyGS2C): ItemPair[] | undefined {
  let row = VQPetTbl.getCfg(pet.cfgId);
  if (!row) return undefined;
  if (row.quality <= PET_QUALITY_S) {
    const [seal, count] = FAREWELL;
    return row.if_special
      ? undefined
      : mergePairs([[seal, count * plainPetsIn(row)], ...investedIn(pet)]);
  }
  const returns: ItemPair[] = [];
  while (row.quality > PET_QUALITY_S) {
    const before = VQPetTbl.getCfg(row.compound_deputy ?? 0);
    if (!before) return undefined;
    for (const { materialId } of row.getCompoundMaterialArr())
      returns.push([petForMaterial(row, materialId), 1]);
    returns.push(...(VQPetRebirthTbl.getCfgPetId(before.id)?.cost ?? []));
    row = before;
  }
  return mergePairs([[row.id, 1], ...returns, ...investedIn(pet)]);
}

/** Mere materials are missed least, starred pets most. */
function worthOf({ cfgId, lv }: Pet): number {
  const row = VQPetTbl.getCfg(cfgId);
  if (row?.common) return 0;
  return row?.if_special ? 1000 + lv : lv;
}

function plainPetsIn(row: VQPetTbl): number {
  const before = VQPetTbl.getCfg(row.compound_deputy ?? 0);
  if (!before) return 1;
  const eaten = row
    .getCompoundMaterialArr()
    .flatMap(({ materialId }) => VQPetTbl.getCfg(petForMaterial(row, materialId)) ?? []);
  return [before, ...eaten].reduce((sum, one) => sum + plainPetsIn(one), 0);
}

/** Where any pet of a quality served, the plain one of the breed comes back. */
function petForMaterial({ breed }: VQPetTbl, materialId: number): number {
  const plain = VQPetTbl.ARRAY.find(
    (row) => row.breed === breed && row.quality === materialId && !row.if_special,
  );
  return plain?.id ?? materialId;
}
