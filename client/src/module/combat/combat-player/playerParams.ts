/** Init parameter records from a player's record: one's own, another's, or one on the server. */
import type {
  ActorInitParams,
  GhostInitParams,
  HeroInitParams,
  PartnerInitParams,
  PetInitParams,
} from "../../../../message/fight/actorParams";
import type { DeputyGS2C } from "../../../../message/game/DeputyGS2C";
import type { SharedUserData } from "../../../../message/game/OtherDataGS2C";
import type { UserDataGS2C } from "../../../../message/game/UserDataGS2C";
import type { UserPetTalenData } from "../../../../message/game/userPetTalenMsg";
import { FIGHT_POSITION_OF_SLOT, formationOf, HERO_ID } from "../../../../message/lineup";
import { deepClone } from "../../../../message/messageBase";
import type { HorcruxUserData } from "../../../../message/vq/VQHorcruxMsg";
import type { VQ_PartnerData } from "../../../../message/vq/VQPartnerMsg";
import {
  type AttrPair,
  VQFateTbl,
  VQHQ2Tbl,
  VQPartnerAppearanceTbl,
  VQPartnerInteractMoodTbl,
  VQPetTbl,
} from "../../../tbl";
import { raiseByLevel } from "../../VQGuildWonder/rules/petRaise";
import { getHQSkills } from "../../VQHQ/rules/lamps";
import { addedSkills } from "../../VQPet/rules/skills";
import { petTalentOf } from "../../VQProp/fightProps";
import { VQPropMgr } from "../../VQProp/VQPropMgr";
import { ActorType, getNoLevelSkills, type IDAllocator, PartnerMode, Positions } from "../logic";
import { getHeroSkills, MakeLocalHeroParamsFlags } from "./heroSkills";

/**
 * Shared by the records of all dogs; what tells their looks apart is `apprID`.
 */
const DOG_CFG_ID = 1;

/** Only a player's own record, and the server's, know his formation and his fate. */
export type FightingPlayer = SharedUserData &
  Partial<Pick<UserDataGS2C, "formationData" | "userFateData">>;

/** The whole camp: hero and pets by position, then the dog, then the ghost. */
export function makePlayerInitParams(
  ids: IDAllocator,
  player: FightingPlayer,
  team = 0,
): ActorInitParams[] {
  // Same order as in `makeLocalPlayerInitParams`, which takes the line-up from the data centre
  // instead of working it out from the player's slots. The calls share `ids`, so moving one
  // changes who gets which uid.
  const fighters = makeFightTeamInitParams(ids, player, team);
  const dog = makeRemoteHeroPartnerInitParams(ids, team, Positions.NormalPosPartner, player);
  const ghost = makeGhostInitParamsFromHorcruxData(ids, player.vq_horcruxData, team);
  return ghost ? [...fighters, dog, ghost] : [...fighters, dog];
}

export { makePlayerInitParams as makeRemotePlayerInitParams };

/**
 * Turns the slots of the line-up into fight positions. The table counts positions from 1 and the
 * records from 0, hence `position - 1`: a slot at position 3 gives `pos` 2.
 */
function makeFightTeamInitParams(
  ids: IDAllocator,
  player: FightingPlayer,
  team: number,
): (HeroInitParams | PetInitParams)[] {
  // Pets by slot. The hero is left out because his place is settled separately; if two entries
  // name one slot, the later one stays.
  const pets = new Map(
    player.deputyData.deputyPosArr
      .filter(({ deputy }) => deputy.id !== HERO_ID)
      .map(({ idx, deputy }) => [idx, deputy]),
  );
  // A copy, because `sort` works in place and the shared table must keep its order.
  const slots = [...FIGHT_POSITION_OF_SLOT];
  // When no slot is recorded for the hero he takes the first one without a pet, in the table's
  // order, as the sort comes later. If pets fill them all, he has no slot and the team goes
  // without him.
  const heroSlot = findHeroSlot(player) ?? slots.find(([slot]) => !pets.has(slot))?.[0];
  return slots
    .sort(([, a], [, b]) => a - b)
    .flatMap(([slot, position]): HeroInitParams | PetInitParams | [] => {
      // The hero is tested first, so a pet recorded for the same slot is left out and two fighters
      // cannot share a position.
      if (slot === heroSlot) return makeRemoteHeroInitParams(ids, team, position - 1, player);
      const pet = pets.get(slot);
      return pet ? makePetInitParams(ids, team, position - 1, pet, player) : [];
    });
}

/**
 * `flags` affects the skills alone; `lingbaobattleData` is copied whole either way. The deep clone
 * keeps later changes to the player's record out of this one.
 */
export function makeRemoteHeroInitParams(
  ids: IDAllocator,
  team: number,
  pos: Positions,
  player: FightingPlayer,
  flags = MakeLocalHeroParamsFlags.None,
): HeroInitParams {
  const { sex, skinCloth, skinWeapon, skin2Weapon, skinWing } = player;
  return {
    type: ActorType.Hero,
    uid: ids.alloc(),
    pos,
    team,
    skills: getHeroSkills(player, flags),
    props: VQPropMgr.getRemoteHeroFinalProp(player.propFight),
    level: player.shipGrade,
    moJinLv: player.cLv,
    name: player.nickname,
    username: player.username,
    headIcon: player.headIcon,
    lingbaobattleData: deepClone(player.lingbaobattleData),
    showPlayerArgs: { sex, skinCloth, skinWeapon, skin2Weapon, skinWing },
    blessing: getBlessing(player),
  };
}

/** With all that raises it in a fight only. */
export const petFightProps = (pet: DeputyGS2C, userData: SharedUserData): AttrPair[] =>
  raiseByLevel(VQPropMgr.getPetProp({ pet, userData }), pet.lv, userData.propFight1);

/**
 * `userData` must be the record of the pet's owner: skills, props and talents are all worked out
 * from the two together.
 */
export function makePetInitParams(
  ids: IDAllocator,
  team: number,
  pos: Positions,
  pet: DeputyGS2C,
  userData: SharedUserData,
): PetInitParams {
  return {
    type: ActorType.Pet,
    uid: ids.alloc(),
    pos,
    team,
    cfgID: pet.cfgId,
    level: pet.lv,
    skills: addedSkills(pet, userData),
    props: petFightProps(pet, userData),
    petTalentData: getPetTalentData(pet.cfgId, userData.userPetTaletData),
  };
}

/** The dog: the two moves of his look, the gift of his mood once he has a home, and his beast's skills. */
export function makeRemoteHeroPartnerInitParams(
  ids: IDAllocator,
  team: number,
  pos: Positions,
  {
    vq_partner: home,
    dogzMsg,
  }: Pick<SharedUserData, "vq_partner"> & Partial<Pick<SharedUserData, "dogzMsg">>,
): PartnerInitParams {
  // An unknown look falls back to the table's first row, so the dog still has his moves.
  const look = VQPartnerAppearanceTbl.getCfg(home.id) ?? VQPartnerAppearanceTbl.getAllCfg().at(0);
  const mood = home.isOpenInteract
    ? VQPartnerInteractMoodTbl.getCfgByMood(home.moodNum)
    : undefined;
  // The order is kept: attack, special move, mood, then the beast's skills. What is missing counts
  // as 0 and is filtered out below, so [11, 0, 0, 25] becomes [11, 25].
  const skills = [
    look?.atkSkill ?? 0,
    look?.specialSkill ?? 0,
    mood?.skill_id ?? 0,
    ...(dogzMsg?.skill ?? []),
  ];
  // `apprID` names the row that was really used, so look and moves match after a fallback. Without
  // `dogzMsg` the stage is 0.
  return {
    type: ActorType.Partner,
    uid: ids.alloc(),
    pos,
    team,
    cfgID: DOG_CFG_ID,
    mode: PartnerMode.Assist,
    stage: dogzMsg?.stage ?? 0,
    apprID: look?.id ?? home.id,
    idleAnim: getDogIdleActionByDogHomeData(home),
    skills: getNoLevelSkills(skills.filter((id) => id > 0)),
  };
}

/** A dog with an empty belly sits down. */
export function getDogIdleActionByDogHomeData({ isOpenInteract, sNum }: VQ_PartnerData): string {
  // `sNum` matters only once `isOpenInteract` is set; before that a 0 still gives "idle".
  return isOpenInteract && sNum <= 0 ? "idle4" : "idle";
}

/** None when no soul lamp is in use. */
export function makeGhostInitParamsFromHorcruxData(
  ids: IDAllocator,
  { horcruxDic, curId, hsfDic }: HorcruxUserData,
  team = 0,
): GhostInitParams | undefined {
  // `curId` is a key of `horcruxDic`; without an entry there is no record, and callers must leave
  // the ghost out of the camp.
  const lamp = horcruxDic[curId];
  if (!lamp) return undefined;
  // The level belongs to the lamp's type, not to the lamp: lamp id to row, row to type, type to
  // the entry in `hsfDic`. A gap at any step ends in level 0.
  const baseLevel = hsfDic[VQHQ2Tbl.getCfg(lamp.id)?.type ?? 0]?.lv ?? 0;
  return {
    type: ActorType.Ghost,
    uid: ids.alloc(),
    pos: Positions.NormalPosGhost,
    team,
    cfgID: lamp.id,
    baseLevel,
    skills: getHQSkills([], lamp),
  };
}

/** A copy, without what a reset would give back. */
export function getPetTalentData(
  cfgID: number,
  userPetTaletData: UserPetTalenData,
): PetInitParams["petTalentData"] {
  // Undefined both for a pet without a row and for one without a talent.
  const row = VQPetTbl.getCfg(cfgID);
  const talent =
    row &&
    petTalentOf({ userPetTaletData }, row.frontTalentgroup, row.talentGroupA, row.talentGroupB);
  if (!talent) return undefined;
  const { frontTalentGroup, talentGroupA, talentGroupB, selectTalent } = talent;
  const { frontTalentLv, talentStage, talentLv } = talent;
  // Fields are picked by name, so a further talent field reaches the fight only if it is added
  // here and below.
  const groups = { frontTalentGroup, talentGroupA, talentGroupB, selectTalent };
  return { ...groups, frontTalentLv, talentStage, talentLv };
}

/** Another player's record has no formation: there the server may put his hero among the pets. */
function findHeroSlot({ formationData, deputyData }: FightingPlayer): number | undefined {
  // `idx` and `deputyId` run in parallel: with the hero second in `deputyId` and `idx` [3, 5], his
  // slot is 5. If he is not in the list, the index -1 yields undefined and the caller looks for a
  // free slot; `deputyPosArr` is not asked then.
  const formation = formationData && formationOf(formationData);
  return formation
    ? formation.idx[formation.deputyId.indexOf(HERO_ID)]
    : deputyData.deputyPosArr.find(({ deputy }) => deputy.id === HERO_ID)?.idx;
}

/**
 * Undefined unless the fate is applied, has `buffTime` left and has a row.
 */
function getBlessing({ userFateData: fate }: FightingPlayer): number | undefined {
  const row = fate?.isApply && fate.buffTime > 0 ? VQFateTbl.getCfg(fate.fateId) : undefined;
  // Level 1 picks `buff1` and level 4 `buff4`; a level outside 1 to 4 misses the array and gives
  // undefined.
  return fate && row && [row.buff1, row.buff2, row.buff3, row.buff4][fate.level - 1];
}
