/*
 * Offers the pets that a choice item holds and spends one such item to claim the picked one,
 * announcing the change once the answer arrives. The item's id comes in as a string and is turned
 * into a number at each use.
 */
import { ItemDecomposeMSG } from "../../../message/game/BagMsg";
import { ItemGS2C } from "../../../message/game/ItemGS2C";
import { askRecord } from "../../manager/ask";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { single } from "../../single";
import { fixedGains, VQItemTbl, VQPetTbl } from "../../tbl";

/** A choice of pets as a reward. Its source key is the id of the item that holds the choice. */
export class VQPetSelectCtr {
  static get ins(): VQPetSelectCtr {
    return single(VQPetSelectCtr);
  }

  getCandidates(z7z8str: string): VQPetTbl[] {
    return optionsOf(z7z8str).flatMap((id) => VQPetTbl.getCfg(id) ?? []);
  }

  isTaken(z7z8str: string): boolean {
    return DC.getItemCostNum(Number(z7z8str)) === 0;
  }

  /**
   * The request carries the position in the full option list, not the pet's id: with options 301
   * and 305, picking 305 sends 1. getCandidates drops ids without a row, so positions in its
   * result can differ.
   */
  getPet(cfgId: number, z7z8str: string): void {
    const request = ItemDecomposeMSG.with({
      itemArr: [ItemGS2C.of(Number(z7z8str), 1)],
      valArr: [optionsOf(z7z8str).indexOf(cfgId)],
    });
    askRecord(this, request, { answer: ItemDecomposeMSG, alone: true }, () =>
      E.ins.event(EventName.PET_SELECT_DATA_CHANGE),
    );
  }
}

function optionsOf(z7z8str: string): number[] {
  const item = VQItemTbl.getCfg(Number(z7z8str));
  return item ? fixedGains(item).map(([key]) => Number(key)) : [];
}
