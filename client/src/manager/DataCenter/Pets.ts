import { DeputyGS2C } from "../../../message/game/DeputyGS2C";
import type { EquipGS2C } from "../../../message/game/EquipGS2C";
import type { FormationData } from "../../../message/game/FormationMsg";
import { DeputyDelMSG, UserDeputyDataGS2C } from "../../../message/game/UserDeputyData";
import { DEFAULT_FORMATION, formationOf, HERO_ID, LINEUP_SLOTS } from "../../../message/lineup";
import { game } from "../../game";
import { VQPetEquipmentTbl, VQPetRebirthTbl, VQPetTbl } from "../../tbl";
import { E } from "../E";
import { EventName } from "../EventName";
import { GSMIns } from "./DC";
import { Platform } from "./Platform";

/** Grade 6 with its plus levels. */
const SMELTED_QUALITY = { from: 600, below: 700 };

/** The pets of the lineup and of the bag. In a lineup, the record with `HERO_ID` is the hero. */
export abstract class Pets extends Platform {
  /** Every pet by unique id, in rising order. The records are those of the bag and the lineup. */
  deputyDic: Record<number, DeputyGS2C> = {};

  override init(): void {
    super.init();
    GSMIns.onRecord(UserDeputyDataGS2C, this, this.onUserDeputyData);
    GSMIns.onRecord(DeputyDelMSG, this, this.onDeputyDel);
  }

  /** Whoever adds, removes or replaces a pet's record calls this. */
  initDeputyDic(): void {
    const { deputyData, bagData } = this.selfVo;
    const pets = [
      ...deputyData.deputyPosArr.map((pos) => pos.deputy),
      ...bagData.deputyBagData.deputyArr,
    ];
    this.deputyDic = Object.fromEntries(pets.map((pet) => [pet.id, pet]));
  }

  takeFromBag(ids: readonly number[]): void {
    removeWhere(this.selfVo.bagData.deputyBagData.deputyArr, (pet) => ids.includes(pet.id));
  }

  takeFromLineup(ids: readonly number[]): void {
    removeWhere(this.selfVo.deputyData.deputyPosArr, (pos) => ids.includes(pos.deputy.id));
  }

  getDeputyById(id: number): DeputyGS2C | undefined {
    return this.deputyDic[id];
  }

  /** Copies, which the caller owns. No pet has a status: only the empty list selects any. */
  getAllDeputy(status: readonly number[] = [], hasCommon = false, deputyType = 0): DeputyGS2C[] {
    if (status.length > 0) return [];
    return this.selectPets(hasCommon, true, (row) => deputyType === 0 || row.type === deputyType);
  }

  /** With `isuser`, here and below, the pets of the lineup are among them. */
  getDeputySmelting(hasCommon = false, isuser = false): DeputyGS2C[] {
    const { from, below } = SMELTED_QUALITY;
    return this.selectPets(hasCommon, isuser, ({ quality }) => quality >= from && quality < below);
  }

  getDeputyRebirth(): DeputyGS2C[] {
    return this.selectPets(false, true, ({ id }) => VQPetRebirthTbl.getCfgPetId(id) !== undefined);
  }

  getDeputyArrByType2Qua(
    type: number,
    qua: number,
    hasCommon = true,
    isuser = false,
  ): DeputyGS2C[] {
    return this.selectPets(hasCommon, isuser, (row) => row.type === type && row.quality === qua);
  }

  getDeputyArrByCfgId(cfgId: number, hasCommon = true, isuser = false): DeputyGS2C[] {
    return this.selectPets(hasCommon, isuser, ({ id }) => id === cfgId);
  }

  isDeputyUsed(
    petId: number,
    type = DEFAULT_FORMATION,
    formationData?: FormationData | null,
  ): boolean {
    const formation = formationOf(formationData ?? this.selfVo.formationData, type);
    return formation?.deputyId.includes(petId) ?? false;
  }

  /** A new map of the occupied slots, from 1. */
  getLineUpDeputyMap(type = DEFAULT_FORMATION): Map<number, DeputyGS2C> {
    const lineup = new Map<number, DeputyGS2C>();
    const formation = formationOf(this.selfVo.formationData, type);
    formation?.deputyId.forEach((id, at) => {
      const pet = id === HERO_ID ? this.heroAsPet() : this.getDeputyById(id);
      if (pet && formation.idx[at] > 0) lineup.set(formation.idx[at], pet);
    });
    return lineup;
  }

  getLineUpDeputyArr(type = DEFAULT_FORMATION): (DeputyGS2C | null)[] {
    const lineup = this.getLineUpDeputyMap(type);
    return Array.from({ length: LINEUP_SLOTS }, (_, at) => lineup.get(at + 1) ?? null);
  }

  getDeputyLineUp(notAddEmpty: true): DeputyGS2C[];
  getDeputyLineUp(notAddEmpty?: boolean): (DeputyGS2C | null)[];
  getDeputyLineUp(notAddEmpty = false): (DeputyGS2C | null)[] {
    return this.getLineUpDeputyArr().filter((pet) => pet || !notAddEmpty);
  }

  /** The lineup by fight position, from 0. */
  getFormationForFight(): (DeputyGS2C | null)[] {
    const positions = game.PetMgr?.UI_PET_POSITION_MAP_FIGHT_POSITION;
    const fighters: (DeputyGS2C | null)[] = [];
    this.getLineUpDeputyArr().forEach((pet, at) => {
      fighters[(positions?.get(at + 1) ?? at + 1) - 1] = pet;
    });
    return fighters;
  }

  /** Always as the pet would fight, with what it takes from the hero. */
  getDeputyPower(pet: DeputyGS2C, _inTower = false, _asFighting = true): number {
    return game.PetMgr?.inst.getPower(pet, this.selfVo) ?? pet.combatPower;
  }

  checkDeputyChange(pet: DeputyGS2C): boolean {
    const held = this.getDeputyById(pet.id);
    return !held || held.lv !== pet.lv || held.swLv !== pet.swLv;
  }

  /** The bag's pet equipment that suits pets of one of these types. */
  getPetEquipArr(_kind: 1, petTypes: readonly number[]): EquipGS2C[] {
    return this.selfVo.bagData.depEquArr.filter(({ cfgId }) => {
      const row = VQPetEquipmentTbl.getCfg(cfgId);
      return row && (row.element === 0 || petTypes.includes(row.element));
    });
  }

  private selectPets(
    hasCommon: boolean,
    isuser: boolean,
    test: (row: VQPetTbl) => boolean,
  ): DeputyGS2C[] {
    return Object.values(this.deputyDic)
      .filter(({ id, cfgId }) => {
        const row = VQPetTbl.getCfg(cfgId);
        if (!row || !test(row)) return false;
        return (
          (hasCommon || !game.PetMgr?.petIsCommon(cfgId)) && (isuser || !this.isDeputyUsed(id))
        );
      })
      .map((pet) => pet.copyOne());
  }

  private heroAsPet(): DeputyGS2C {
    return DeputyGS2C.with({ id: HERO_ID, lv: this.selfVo.shipGrade });
  }

  private onUserDeputyData(msg: UserDeputyDataGS2C): void {
    this.takeFromBag(msg.deputyPosArr.map((pos) => pos.deputy.id));
    this.selfVo.deputyData = msg.copyOne();
    this.initDeputyDic();
    E.ins.event(EventName.DEPUTY_POS_DATA_CHANGED);
  }

  private onDeputyDel({ depIdArr }: DeputyDelMSG): void {
    this.takeFromLineup(depIdArr);
    this.takeFromBag(depIdArr);
    this.initDeputyDic();
    E.ins.event(EventName.DEPUTY_SHIP_DATA_CHANGE);
  }
}

/** In place: a view may hold the list. */
function removeWhere<T>(list: T[], test: (entry: T) => boolean): void {
  list.splice(0, list.length, ...list.filter((entry) => !test(entry)));
}
