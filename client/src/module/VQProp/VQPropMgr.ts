/*
 * Answers questions about attributes and power for callers that hold a pet or a player record, and
 * passes the arithmetic on to the rule modules. It keeps no state: where a method has a default
 * owner, it looks up the local record at each call. The re-exports let callers reach the list
 * arithmetic from here too.
 */
import { type FuncModuleEnum, MODULE_GROWTH_LINES } from "../../../message/enums";
import type { DeputyGS2C } from "../../../message/game/DeputyGS2C";
import type { SharedUserData } from "../../../message/game/OtherDataGS2C";
import { deepClone } from "../../../message/messageBase";
import type { AttrMap, AttrPair } from "../../tbl";
import { ownRecord } from "../../tbl/neighbours";
import { PET_WONDER, petRaise } from "../VQGuildWonder/rules/petRaise";
import { veinProps } from "../VQLoong/rules";
import { bequestOf } from "../VQPet/rules/inheritance";
import { heroProps, petProps } from "./fightProps";
import { linesPower } from "./growthLines";
import { petPower } from "./power";
import { unlockedSkill } from "./wonders";

export { FuncModuleEnum } from "../../../message/enums";
export * from "./attributes";
export { beforeProp } from "./fightProps";
export { getEnumPropType, getLineProps } from "./growthLines";

export interface PetPropQuery {
  pet: DeputyGS2C;
  /** So many levels higher. */
  mod?: number;
  /** The local player unless told. */
  userData?: SharedUserData;
}

/** The attributes of the hero and the pets, for screens and fights. It needs no page. */
export class VQPropMgr {
  static getPetProp({ pet, mod = 0, userData = ownRecord() }: PetPropQuery): AttrPair[] {
    // The level is raised on a deep copy, since the pet belongs to a player's record. Without
    // `mod` no copy is needed.
    const raised = mod === 0 ? pet : Object.assign(deepClone(pet), { lv: pet.lv + mod });
    return petProps(raised, userData?.propFight1 ?? {}, userData);
  }

  /** With `lineupPet`, as strong as it would be in that one's place. */
  static getPetPower(
    pet: DeputyGS2C,
    userData: SharedUserData,
    lineupPet?: DeputyGS2C | null,
  ): number {
    if (!lineupPet) return petPower(pet, userData);
    // What the pet would take over from the other is laid on a copy, so asking changes neither
    // record.
    return petPower(Object.assign(deepClone(pet), bequestOf(lineupPet, pet)), userData);
  }

  /** In per cent. */
  static getPetWonderSkillAddValue(lv: number): number {
    // The raise comes in hundredths of a per cent: 150 becomes 1.5.
    return petRaise(unlockedSkill(PET_WONDER.type, PET_WONDER.lv), lv) / 100;
  }

  static getHeroFinalPorpByPropFight(propFight: object): AttrMap {
    return heroProps(propFight);
  }

  static getLocalHeroFinalProp(): AttrMap {
    // Before there is a local record, the result holds just the defaults.
    return heroProps(ownRecord()?.propFight ?? {});
  }

  static getRemoteHeroFinalProp(propFight: object): AttrMap {
    return heroProps(propFight);
  }

  static getAllLoongProp(id = ownRecord()?.vq_antiqueData.loong ?? 0): AttrPair[] {
    return veinProps(id);
  }

  static getModPower(module: FuncModuleEnum, userData: SharedUserData): number {
    // Depends on `propFight1` being up to date, so call `recalculate` after changing the record.
    return linesPower(MODULE_GROWTH_LINES[module], userData);
  }
}
