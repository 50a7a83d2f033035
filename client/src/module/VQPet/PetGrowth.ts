import type { DeputyGS2C } from "../../../message/game/DeputyGS2C";
import { DeputyComposeC2GS, DeputyComposeGS2C } from "../../../message/game/UserDeputyData";
import { askRecord } from "../../manager/ask";
import { DC } from "../../manager/DataCenter";
import { type ItemKey, VQPetLvTbl, VQPetTbl } from "../../tbl";
import { VQPropMgr } from "../VQProp/VQPropMgr";
import { PetFormation } from "./PetFormation";
import { findMaterials, fitsMaterial, qualityOf } from "./rules/compose";
import { levelRefusal, maxLevelOf } from "./rules/levels";
import { nextTalent } from "./rules/talents";

type Verdict = [ok: boolean, message: string];

/** The third subject of `PetMgr`: whether a pet can rise, and what it takes. */
export class PetGrowth extends PetFormation {
  static getMaxLv(pet: DeputyGS2C): number {
    return maxLevelOf(pet);
  }

  /** A rank is reached at once, never in part. */
  static getRankUpProgress(_pet: DeputyGS2C): number {
    return 0;
  }

  /** Whether it can rise, and if not, why. Only the next level's cost counts, whatever the target. */
  static checkCanUp(pet: DeputyGS2C | null | undefined, targetLv = 0): Verdict {
    if (!pet) return [false, ""];
    const verdict = PetGrowth.checkLvUpCondition(pet, targetLv || pet.lv + 1);
    if (!verdict[0]) return verdict;
    const cost = VQPetLvTbl.getCfg(pet.cfgId, pet.lv + 1)?.getCost() ?? [];
    return DC.chkItemCostEnough(cost, false) ? verdict : [false, "消耗不足"];
  }

  static checkLvUpCondition(pet: DeputyGS2C, targetLv: number): Verdict {
    const refusal = levelRefusal(pet, targetLv, DC.getShipGrade());
    return [refusal === "", refusal];
  }

  /** In the slot of `formationPet`, whose level and equipment it would take over. */
  static getPetPowerWithLv(pet: DeputyGS2C, formationPet: DeputyGS2C): number {
    return VQPropMgr.getPetPower(pet, DC.selfVo, formationPet);
  }

  /** The oldest first. */
  static getPetByCfgId(
    cfgId: number,
    count: number,
    except: readonly DeputyGS2C[] = [],
  ): DeputyGS2C[] {
    return DC.getDeputyArrByCfgId(cfgId, false, true)
      .filter((pet) => !except.some(({ id }) => id === pet.id))
      .slice(0, count);
  }

  /** Whether it can be composed, and from which pets of the bag. */
  static checkCanCompose2(pet: DeputyGS2C): [ok: boolean, materials: DeputyGS2C[]] {
    const spare = DC.selfVo.bagData.deputyBagData.deputyArr.filter(
      (one) => !PetGrowth.getUseOf(one),
    );
    const materials = findMaterials(pet, spare);
    return [materials !== undefined, materials?.map((one) => one.copyOne()) ?? []];
  }

  /** `onAnswer` runs also for a player who has left the screen meanwhile. */
  static sendComposeMsg(
    newCfgId: number,
    depId: number,
    compoundDepId: number[],
    auto: number,
    onAnswer?: (answer: DeputyComposeGS2C) => void,
  ): void {
    const request = DeputyComposeC2GS.with({ newCfgId, depId, compoundDepId, auto });
    askRecord(PetGrowth, request, { answer: DeputyComposeGS2C }, onAnswer);
  }

  static readonly petComposeC2GS = PetGrowth.sendComposeMsg;

  checkCondition(pet: DeputyGS2C, type: number, materialId: number): boolean {
    return fitsMaterial(pet, type, materialId);
  }

  getPetsArrByQua(
    quality: number,
    withCommon = true,
    withLineup = false,
    special = 0,
  ): DeputyGS2C[] {
    return PetGrowth.getAllPets(withLineup, false, withCommon).filter(
      (pet) => qualityOf(pet) === quality && VQPetTbl.getCfg(pet.cfgId)?.if_special === special,
    );
  }

  /** The pets of its type, outside the lineup, whose kind or quality the cost names. */
  findEligiblePets(pet: DeputyGS2C, [key]: readonly [ItemKey, ...unknown[]]): DeputyGS2C[] {
    const type = VQPetTbl.getCfg(pet.cfgId)?.type;
    return PetGrowth.getAllPets(false, false, true).filter(
      (other) =>
        other.id !== pet.id &&
        !PetGrowth.getUseOf(other) &&
        VQPetTbl.getCfg(other.cfgId)?.type === type &&
        [other.cfgId, qualityOf(other)].includes(Number(key)),
    );
  }

  checkTalentCanUp(pet: DeputyGS2C): boolean {
    const row = VQPetTbl.getCfg(pet.cfgId);
    if (!row || row.quality < PetGrowth.PET_QUALITY_SSS) return false;
    const talent = PetGrowth.getPetTalentData(row.id);
    const node = nextTalent(row, talent);
    // At the fork a way waits to be chosen, which is free.
    if (!node) return talent?.selectTalent === 0;
    if (row.quality < node.limitQuality || DC.selfVo.cLv < node.limitTitle) return false;
    return node.cost.every((entry) => {
      const [key, need] = entry;
      const isPet = VQPetTbl.getCfg(Number(key)) !== undefined;
      return (isPet ? this.findEligiblePets(pet, entry).length : DC.getItemCostNum(key)) >= need;
    });
  }
}
