import type { DeputyGS2C } from "../../../message/game/DeputyGS2C";
import { FormationOne, SetFormationC2GS } from "../../../message/game/FormationMsg";
import { UserDeputyDataGS2C } from "../../../message/game/UserDeputyData";
import { FIGHT_POSITION_OF_SLOT, HERO_ID } from "../../../message/lineup";
import { askRecord } from "../../manager/ask";
import { DC } from "../../manager/DataCenter";
import { VQPetTbl } from "../../tbl";
import { VQFunctionOpenMgr } from "../VQFunctionOpen/VQFunctionOpenMgr";
import { PetCatalogue } from "./PetCatalogue";
import { breedOf, SLOT_OPEN_IDS, SLOTS_A_ROW, whyInTower } from "./rules/formation";

export interface FormationEntry {
  /** From 0. */
  idx: number;
  pet: DeputyGS2C | null;
}

type Entry = { id: number } | null | undefined;

const isOpen = (openId: number) => VQFunctionOpenMgr.ins.isOpen(openId);

/** The second subject of `PetMgr`: the lineup. It changes only when the server says so. */
export class PetFormation extends PetCatalogue {
  /** Slot of the formation, from 0, to the function that opens it. */
  static readonly FormationSlotOpenIdMap: ReadonlyMap<number, number> = new Map(
    SLOT_OPEN_IDS.entries(),
  );
  /** So many pets to the function that allows them. The first slot to open is the hero's. */
  static readonly FomationNumOpenIdMap: ReadonlyMap<number, number> = new Map(
    [...SLOT_OPEN_IDS.entries()].slice(1),
  );
  /** Slot of the formation screen to position in a fight, both from 1. */
  static readonly UI_PET_POSITION_MAP_FIGHT_POSITION = FIGHT_POSITION_OF_SLOT;

  /** Whether the entry of a lineup stands for the hero. */
  static petDataIsMe(entry: Entry): boolean {
    return entry?.id === HERO_ID;
  }

  /** The hero's slot counts as empty. */
  static getFormation(): FormationEntry[] {
    return DC.getDeputyLineUp().map((pet, idx) => ({ idx, pet: pet?.id === HERO_ID ? null : pet }));
  }

  static getLineupPets(): DeputyGS2C[] {
    return DC.getDeputyLineUp(true).filter(({ id }) => id !== HERO_ID);
  }

  /** Why a pet cannot be given away; empty when it can. */
  static getUseOf({ id }: Pick<DeputyGS2C, "id">): string {
    if (DC.isDeputyUsed(id)) return "上阵的灵兽不能作为材料";
    return whyInTower(DC.petTower?.pets.some((pet) => pet.id === id) ?? false);
  }

  static findFormationPetHaveSameBreed(cfgId: number): boolean {
    const breed = breedOf({ cfgId });
    return (
      breed !== undefined && PetFormation.getLineupPets().some((pet) => breedOf(pet) === breed)
    );
  }

  /** In place: the stronger first, then the older. */
  static sortPetsAsUsed(pets: DeputyGS2C[]): DeputyGS2C[] {
    const known = pets.filter(({ cfgId }) => VQPetTbl.getCfg(cfgId));
    const powers = new Map(known.map((pet) => [pet, DC.getDeputyPower(pet, false, true)]));
    return pets.sort((a, b) => {
      const [ofA, ofB] = [powers.get(a), powers.get(b)];
      return ofA === undefined || ofB === undefined ? 0 : ofB - ofA || a.id - b.id;
    });
  }

  /** The first of each breed. */
  static filterPets(pets: readonly DeputyGS2C[]): DeputyGS2C[] {
    const breeds = new Set<number | undefined>();
    return pets.filter((pet) => !breeds.has(breedOf(pet)) && breeds.add(breedOf(pet)));
  }

  static checkChange(a: readonly Entry[], b: readonly Entry[]): boolean {
    const [before, after] = [a, b].map((list) => JSON.stringify(list.map((one) => one?.id ?? 0)));
    console.log("formation", before, after);
    return before !== after;
  }

  static getPetCanPutCount(): number {
    return (
      [...PetFormation.FomationNumOpenIdMap].findLast(([, openId]) => isOpen(openId))?.[0] ?? 0
    );
  }

  static getFirstLockSlotIdx(): number {
    return (
      [...PetFormation.FormationSlotOpenIdMap].find(([, openId]) => !isOpen(openId))?.[0] ?? NaN
    );
  }

  /** How the slots are laid out: `view` 0 is the pet screen's order, any other a battle's. */
  static getPetGroupOffXYIdx(rowIndex: number, view: number): number {
    return (rowIndex === 0 ? 1 : 3) + (view === 0 ? 0 : 1);
  }

  static getMinLvInFormation(): number {
    return Math.min(Number.MAX_SAFE_INTEGER, ...PetFormation.getLineupPets().map(({ lv }) => lv));
  }

  static getSlotOpenRowCount(): number {
    return SLOT_OPEN_IDS.slice(SLOTS_A_ROW).some(isOpen) ? 2 : 1;
  }

  static isSlotCanPutOn(idx: number): boolean {
    const openId = PetFormation.FormationSlotOpenIdMap.get(idx);
    return openId !== undefined && isOpen(openId);
  }

  /** What was sent last, until its answer has come. */
  private sent: FormationOne | undefined = undefined;

  /** By slot from 1, as the player has arranged it: whatever he changes next builds on this. */
  getArranged(): Map<number, DeputyGS2C> {
    const held = DC.getLineUpDeputyMap();
    const { sent } = this;
    if (!sent) return held;
    const hero = [...held.values()].find(PetFormation.petDataIsMe);
    const entries = sent.deputyId.map((id, at) => [
      sent.idx[at],
      id === HERO_ID ? hero : DC.getDeputyById(id),
    ]);
    return new Map(entries.filter((entry): entry is [number, DeputyGS2C] => !!entry[1]));
  }

  /** Always the whole lineup, the hero too. `onFailed` runs when it stays as it was. */
  sendFormationMsg(idx: number[], deputyId: number[], onFailed?: () => void): void {
    const formation = (this.sent = FormationOne.with({ idx, deputyId }));
    const settle = () => {
      if (this.sent === formation) this.sent = undefined;
    };
    askRecord(
      this,
      SetFormationC2GS.with({ formation }),
      {
        answer: UserDeputyDataGS2C,
        parallel: true,
        onFailed: () => {
          settle();
          onFailed?.();
        },
      },
      settle,
    );
  }
}
