/** From the settings to the two camps. */
import type { ActorInitParams } from "../../message/fight/actorParams";
import { DeputyGS2C } from "../../message/game/DeputyGS2C";
import { ActorType, PartnerMode } from "../../message/enums";
import { DC } from "../../src/manager/DataCenter";
import {
  makeLocalHeroInitParams,
  makeLocalPartnerInitParams,
} from "../../src/module/combat/combat-player/localParams";
import { makeMonstersInitParams } from "../../src/module/combat/combat-player/monsterParams";
import {
  makeGhostInitParamsFromHorcruxData,
  makePetInitParams,
} from "../../src/module/combat/combat-player/playerParams";
import { debugLog } from "../../src/module/combat/core/utils";
import {
  Camps,
  type Combat,
  createCombat,
  IDAllocator,
  Positions,
} from "../../src/module/combat/logic";
import { cDebugSeed, createCombatConfigSource, createUnits } from "../../src/module/combat/world";
import { PetMgr } from "../../src/module/VQPet/PetMgr";
import { VQMainLevelTbl, VQMonsterGroupTbl, VQMonsterTbl, VQPetTbl } from "../../src/tbl";
import { findOwnPet, HERO_UNIT } from "../kit/units";
import type { Settings } from "./state";

const TEAM = 0;
const RED_LEVEL = 1;
const UNCHANGED = 10_000;
/** Nobody has any, so that the monsters are those of their sheet. */
const redFakeExtraAttrs = Array<number>(Positions.Num).fill(0);

/**
 * One fight before its first turn, along with the parameters it was made from. The allocator is
 * the one that gave out the ids of both camps.
 */
export interface ReplayCamps {
  idAllocator: IDAllocator;
  combat: Combat;
  redParams: ActorInitParams[];
  blueParams: ActorInitParams[];
}

/** Always the same fight for the same settings. */
export function createCamps(settings: Settings): ReplayCamps {
  const { blueUnits, onlyPets, truePets } = settings;
  // An unknown id becomes 0 rather than being dropped, so the monsters behind it keep their
  // positions.
  const redUnits = settings.redUnits.map((id) => (VQMonsterTbl.getCfg(id) ? id : 0));
  // One allocator serves red, then blue, then the combat. Another order of these calls would give
  // the actors other ids.
  const ids = new IDAllocator();
  const redParams = makeMonstersInitParams(ids, redUnits, redFakeExtraAttrs, RED_LEVEL, UNCHANGED);
  const blueParams = createBlueInitParams(ids, blueUnits, onlyPets, truePets);
  // The fixed seed is part of what makes the fight repeatable.
  const combat = createCombat(ids, cDebugSeed, createCombatConfigSource(), undefined, debugLog);
  createUnits(combat, Camps.Red, redParams);
  createUnits(combat, Camps.Blue, blueParams);
  return { idAllocator: ids, combat, redParams, blueParams };
}

/** Whether somebody stands on either side. */
export function hasBothCamps({ redUnits, blueUnits, onlyPets }: Settings): boolean {
  // The hero counts unless only pets may fight; any other unit needs a row in the pet table. This
  // matches what `createBlueInitParams` lets through, so keep the two in step.
  const stands = ({ id }: { id: number }) => (id === HERO_UNIT ? !onlyPets : !!VQPetTbl.getCfg(id));
  return (
    redUnits.some((id) => VQMonsterTbl.getCfg(id)) &&
    blueUnits.some((unit) => stands(parseBlueUnit(unit)))
  );
}

/**
 * Reads "id:level": "103:5" gives id 103 at level 5, and "0" gives id 0 at level 1. A part that is
 * missing or not a number falls back to 0 for the id and 1 for the level.
 */
export function parseBlueUnit(text: string): { id: number; lv: number } {
  const [id, lv] = text.split(":").map(Number);
  return { id: id || 0, lv: lv || 1 };
}

export function createBlueInitParams(
  ids: IDAllocator,
  blueUnits: readonly string[],
  onlyPets: boolean,
  truePets: boolean,
): ActorInitParams[] {
  // `pos` is the index in the settings, not among those who stand: an unknown unit at index 1
  // leaves that position free, and the next one still gets 2.
  const fighters = blueUnits
    .slice(0, Positions.NormalFightPosNum)
    .flatMap((text, pos): ActorInitParams | [] => {
      const { id, lv } = parseBlueUnit(text);
      if (id === HERO_UNIT) return onlyPets ? [] : makeLocalHeroInitParams(ids, TEAM, pos);
      if (!VQPetTbl.getCfg(id)) return [];
      // The player's own pet is used when asked for and found; otherwise one is made up from the
      // id and the level in the text.
      const pet = (truePets && findOwnPet(id)) || DeputyGS2C.with({ cfgId: id, lv });
      return makePetInitParams(ids, TEAM, pos, pet, DC.selfVo);
    });
  // The partner and the ghost come only along with the hero, so a team of pets ends here.
  if (!fighters.some(({ type }) => type === ActorType.Hero)) return fighters;
  const { stagelevel } = DC.dogzData;
  const place = Positions.NormalPosPartner;
  const dog = makeLocalPartnerInitParams(ids, TEAM, place, PartnerMode.Assist, stagelevel);
  const lamp = makeGhostInitParamsFromHorcruxData(ids, DC.selfVo.vq_horcruxData, TEAM);
  return lamp ? [...fighters, dog, lamp] : [...fighters, dog];
}

/**
 * Overwrites the blue units in place, in the text form that `parseBlueUnit` reads. An empty entry
 * becomes "0", which stands for nobody; the player's own entry becomes the hero's number without a
 * level.
 */
export function loadOwnFormation({ blueUnits }: Settings): void {
  DC.getFormationForFight().forEach((entry, pos) => {
    if (!entry) blueUnits[pos] = "0";
    else blueUnits[pos] = PetMgr.petDataIsMe(entry) ? `${HERO_UNIT}` : `${entry.cfgId}:${entry.lv}`;
  });
}

/** Nothing changes without that level. */
export function loadLevelMonsters({ levelID, redUnits }: Settings): void {
  const level = VQMainLevelTbl.getCfg(levelID);
  const group = level && VQMonsterGroupTbl.getCfg(level.monsterGroup);
  // Each existing slot is overwritten: with two monsters in the group, the slots from index 2 on
  // become 0. Monsters beyond the last slot are left out.
  if (group) redUnits.forEach((_, pos) => (redUnits[pos] = group.monster[pos] ?? 0));
}
