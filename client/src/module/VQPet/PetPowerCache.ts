/*
 * Remembers computed pet powers under a key made from the values they depend on. `getPower` looks
 * the key up and, on a miss, computes the power and stores it through `setCache`, which first
 * makes room if the map is full. A changed pet or owner yields another key, so nothing is
 * invalidated by hand; old entries stay until they are pushed out.
 */
import { clock } from "../../../../engine";
import type { DeputyGS2C } from "../../../message/game/DeputyGS2C";
import type { SharedUserData } from "../../../message/game/OtherDataGS2C";
import type { AttrMap } from "../../tbl";
import { wornByPet } from "../VQProp/fightProps";
import { petPower } from "../VQProp/power";
import { PetGrowth } from "./PetGrowth";

const sum = (numbers: readonly number[]) => numbers.reduce((total, one) => total + one, 0);

/** The fourth subject of `PetMgr`: powers that have been worked out. A stale one is never found again. */
export class PetPowerCache extends PetGrowth {
  /** Room for a bag in which no two pets are alike. */
  readonly MAX_CACHE_SIZE = 600;
  readonly _petPowerCache = new Map<string, { time: number; power: number }>();

  getPower(pet: DeputyGS2C, owner: SharedUserData): number {
    const known = this._petPowerCache.get(this.getCacheKey(pet, owner));
    // Tests the entry and not the number, so a power of 0 counts as known too.
    if (known) return known.power;
    const power = petPower(pet, owner);
    this.setCache(pet, owner, power);
    return power;
  }

  setCache(pet: DeputyGS2C, owner: SharedUserData, power: number): void {
    // Room is made before the insertion, so the size never passes the limit.
    if (this._petPowerCache.size >= this.MAX_CACHE_SIZE) this.clearOldestCache();
    this._petPowerCache.set(this.getCacheKey(pet, owner), { time: clock.now, power });
  }

  clearOldestCache(): void {
    let oldest = { key: "", time: Infinity };
    // Maps run in insertion order and the comparison is strict, so among equal times the first
    // entry goes.
    for (const [key, { time }] of this._petPowerCache)
      if (time < oldest.time) oldest = { key, time };
    this._petPowerCache.delete(oldest.key);
  }

  /** By all that the power rests on, so that pets which are alike share one entry. */
  getCacheKey(pet: DeputyGS2C, owner: SharedUserData): string {
    const { ATK, DEF, HP } = owner.propFight1;
    const worn = wornByPet(pet.equipArr.at(0)).map(({ id }) => id);
    const talent = PetPowerCache.getPetTalentData(pet.cfgId, owner.userPetTaletData);
    // Inner lists are joined by commas and groups by spaces. A pet of kind 10101 at level 1, with
    // `swLv` 0 and no talent, starts with "10101,1,0,,".
    return [
      [pet.cfgId, pet.lv, pet.swLv, talent?.selectTalent, talent?.talentStage],
      pet.gemIdArr,
      worn,
      [owner.username, owner.shipGrade, owner.combatPower, ATK, DEF, HP],
      this.getRoleTalentNum(owner),
      this.getPetTalentNum(owner, pet),
      this.getPropFightNum(owner.propFight1),
    ].join(" ");
  }

  getRoleTalentNum({ userRoleTalentData: talents }: SharedUserData): number {
    // Role type 1, main lines [2, 3] and [4] and sub talents [5] give 1 + 9 + 5 = 15.
    const main = talents.mainTalentArr.map((line) => sum(line.IdArr));
    return talents.roleType + sum(main) + sum(talents.subTalentArr);
  }

  getPetTalentNum(owner: SharedUserData, pet: DeputyGS2C): number {
    const talent = PetPowerCache.getPetTalentData(pet.cfgId, owner.userPetTaletData);
    return talent ? talent.frontTalentLv + talent.talentStage + talent.talentLv : 0;
  }

  getPropFightNum(props: Readonly<Partial<AttrMap>> | null | undefined): number {
    let total = 0;
    // Looping over null or undefined runs no round, so missing props give 0. `ATK_TEAM` counts
    // here, while plain `HP` stands in the key itself.
    for (const key in props) if (key.includes("TEAM")) total += props[key] ?? 0;
    return total;
  }
}
