/*
 * Works out what the red dots of the pet screen show. `realRefresh` sets one count after another
 * from the checks below, which read the lineup, the bag and the open slots afresh and keep nothing
 * between calls. The formation editor uses one of them as well, to mark its empty stands.
 */
import { FunctionOpenType } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { VQPetTbl } from "../../tbl";
import { VQFunctionOpenMgr } from "../VQFunctionOpen/VQFunctionOpenMgr";
import { petEggs } from "../VQPet/petEggs";
import { PetMgr } from "../VQPet/PetMgr";
import { canRise } from "../VQPetDesc/canRise";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";

export class VQPetBagRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.Pet;
  protected override readonly triggers = [
    EventName.DEPUTY_POS_DATA_CHANGED,
    EventName.DEPUTY_SHIP_DATA_CHANGE,
    EventName.VQ_PET_TALENT_DATA_REFRESH,
    EventName.PET_BOND_CHANGE,
    EventName.PET_FRIEND_CHANGE,
    EventName.PET_SUPER_WEAPON_LV_UP,
    EventName.CHANGEITEM_COUNT,
    EventName.CURRENCY_NUM_CHANGED,
    EventName.VQ_ROLE_GRADE_CHANGED,
    EventName.FUNCTION_OPEN,
  ];
  protected override readonly countsLater = true;

  override realRefresh(): void {
    // Yes-or-no answers and lengths both serve as counts.
    this.setCount(VQReddotConst.petLvUp, haveCanUp());
    this.setCount(VQReddotConst.petTalent, haveTalentUp());
    this.setCount(VQReddotConst.petRise, PetMgr.getLineupPets().some(canRise));
    this.setCount(VQReddotConst.petFormation, getOneCanFormation());
    this.setCount(VQReddotConst.petCompose, haveCompose());
    this.setCount(VQReddotConst.petBagClip, petEggs().length);
    this.setCount(VQReddotConst.petBond, PetMgr.inst.getNewBonds().length);
  }
}

export function haveCanUp(): boolean {
  // The check returns a list whose first element is the answer. One pet that can rise is enough.
  return PetMgr.getLineupPets().some((pet) => PetMgr.checkCanUp(pet)[0]);
}

export function haveTalentUp(): boolean {
  return PetMgr.getLineupPets().some((pet) => PetMgr.inst.checkTalentCanUp(pet));
}

/** A slot is free, and a pet of a breed that the lineup lacks could take it. */
export function getOneCanFormation(): boolean {
  // With no slot free the bag need not be searched.
  if (isFormationFull()) return false;
  return DC.getAllDeputy().some(
    ({ id, cfgId }) => !DC.isDeputyUsed(id) && !PetMgr.findFormationPetHaveSameBreed(cfgId),
  );
}

/**
 * Looks only at quality S and above, since quick composing handles what lies below. A pet without
 * a row counts as quality 0.
 */
export function haveCompose(): boolean {
  return PetMgr.getLineupPets().some(
    (pet) =>
      (VQPetTbl.getCfg(pet.cfgId)?.quality ?? 0) >= PetMgr.PET_QUALITY_S &&
      PetMgr.checkCanCompose2(pet)[0],
  );
}

/** Every open slot is taken, by a pet or by the hero. */
export function isFormationFull(): boolean {
  const lineup = DC.getLineUpDeputyMap();
  // Slots count from 0 in this map and from 1 in the lineup, hence the 1 added. A locked slot
  // passes as taken: with four open and those four filled, the formation is full.
  return [...PetMgr.FormationSlotOpenIdMap].every(
    ([index, openId]) => lineup.has(index + 1) || !VQFunctionOpenMgr.ins.isOpen(openId),
  );
}
