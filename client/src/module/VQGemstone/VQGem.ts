/** The player's gems as the screens list them, and what among them calls for a dot. */
import { enumItemType } from "../../../message/enums";
import type { DeputyGS2C } from "../../../message/game/DeputyGS2C";
import { DC } from "../../manager/DataCenter";
import { VQItemTbl } from "../../tbl";
import { LocalUtil } from "../../utils/LocalUtil";
import { lineupPets } from "../VQProp/power";
import { materialOf, SMELT_STONES, synthesisOf } from "./rules";
import { VQGemstoneCtrl } from "./VQGemstoneCtrl";

const SIMPLE_DOTS = "VQGem_syntRedSimple";

export interface GemEntry {
  gemId: number;
  /** That of a bag gem holds only until the entries are collected again. */
  uuid: string;
  /** Where it is set, if it is. */
  petId?: number;
  gemPos?: number;
  gemNum?: number;
}

export const setGemEntry = (petId: number, gemPos: number, gemId: number): GemEntry => ({
  gemId,
  uuid: `pet ${petId} ${gemPos}`,
  petId,
  gemPos,
});

export function collectGems(round: number, fromBag: boolean, fromPets: boolean): GemEntry[] {
  const stacks = fromBag
    ? DC.getBagData().itemArr.filter(({ id }) => VQItemTbl.getCfg(id)?.type === enumItemType.tp_5)
    : [];
  const pets = fromPets ? lineupPets(DC.selfVo) : [];
  return [
    ...stacks.map(({ id, num }) => ({ gemId: id, uuid: `bag ${round} ${id}`, gemNum: num })),
    ...pets.flatMap(({ id, gemIdArr }) =>
      gemIdArr.flatMap((gemId, hole) => (gemId ? setGemEntry(id, hole, gemId) : [])),
    ),
  ];
}

/** One of its holes is empty, and a gem lies in the bag. */
export const canInlay = (pet: DeputyGS2C): boolean =>
  VQGemstoneCtrl.getPetEmptyHoleIdx(pet) >= 0 && collectGems(0, true, false).length > 0;

/** Only a synthesis that cannot fail gets a dot. */
export const getSyntRedSimple = (): boolean =>
  LocalUtil.getAnyLocal<boolean>(SIMPLE_DOTS, DC.selfVo.username) ?? true;

export function setSyntRedSimple(on: boolean): void {
  LocalUtil.setAnyLocal(SIMPLE_DOTS, on, DC.selfVo.username);
}

/** The stones of the bag that could be added to this gem. */
export function spareStones({ gemId, petId }: GemEntry): number {
  const material = materialOf(gemId);
  return DC.getItemCostNum(material) - Number(material === gemId && petId === undefined);
}

export function callsForSynthesis(entry: GemEntry): boolean {
  const row = synthesisOf(entry.gemId);
  return (
    row !== undefined &&
    VQGemstoneCtrl.isOpenSynt(entry.gemId) &&
    spareStones(entry) >= (getSyntRedSimple() ? row.deputy_num : 1)
  );
}

/** The kind that is nearest to its smelting reward. */
export function fullestSmelt(): { gemId: number; stones: number; isFull: boolean } {
  const [gemId, stones] = Object.entries(DC.selfVo.vq_gemData.returnDic)
    .sort(([, a], [, b]) => b - a)
    .at(0) ?? [0, 0];
  return { gemId: Number(gemId), stones, isFull: stones >= SMELT_STONES };
}
