/** The player's own slots, by their numbers from 1. */
import type { EquipGS2C } from "../../../message/game/EquipGS2C";
import { type EquipPos, EquipPutonC2GS, EquipPutonGS2C } from "../../../message/game/UserEquipMsg";
import { askRecord } from "../../manager/ask";
import { DC } from "../../manager/DataCenter";
import { VQEquipRefineTbl } from "../../tbl";
import { refineRowId } from "./rules/refine";

export const ownSlots = (): EquipPos[] => DC.getUserEquipData().equipPosArr;

export const slotAt = (idx: number): EquipPos | undefined =>
  ownSlots().find((slot) => slot.idx === idx);

export const wornAt = (idx: number): EquipGS2C | undefined => slotAt(idx)?.equArr.at(0);

export const slotName = (idx: number): string =>
  VQEquipRefineTbl.getCfg(refineRowId(idx, 1))?.tag ?? "";

/** An offer then shows the next piece, which no double tap is to put on unseen. */
export function askToPutOn(owner: object, { pos, id }: EquipGS2C): void {
  askRecord(owner, EquipPutonC2GS.with({ idx: pos, equipId: id }), {
    answer: EquipPutonGS2C,
    rests: true,
  });
}
