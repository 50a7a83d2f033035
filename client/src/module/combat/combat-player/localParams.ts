/** Init parameter records of the local player, from the data centre. */
import type {
  ActorInitParams,
  HeroInitParams,
  PartnerInitParams,
  PetInitParams,
} from "../../../../message/fight/actorParams";
import { DC } from "../../../manager/DataCenter";
import { PetMgr } from "../../VQPet/PetMgr";
import { type IDAllocator, PartnerMode, Positions } from "../logic";
import { MakeLocalHeroParamsFlags } from "./heroSkills";
import {
  makeGhostInitParamsFromHorcruxData,
  makePetInitParams,
  makeRemoteHeroInitParams,
  makeRemoteHeroPartnerInitParams,
} from "./playerParams";

const TEAM = 0; // the local player's, also in fights of several teams

/**
 * Takes the player's data as `DC.selfVo` holds it at the call. `flags` can leave out his antique
 * or talent skills and touches nothing else.
 */
export function makeLocalHeroInitParams(
  ids: IDAllocator,
  team: number,
  pos: Positions,
  flags = MakeLocalHeroParamsFlags.None,
): HeroInitParams {
  return makeRemoteHeroInitParams(ids, team, pos, DC.selfVo, flags);
}

export function makeLocalPartnerInitParams(
  ids: IDAllocator,
  team: number,
  pos: Positions,
  mode: PartnerMode,
  stage: number,
  hp?: number,
  atk?: number,
  speed?: number,
): PartnerInitParams {
  // The spread has to come first: it brings a mode and the stage of the player's own record, which
  // the arguments then replace. An omitted `hp`, `atk` or `speed` is written as undefined.
  return {
    ...makeRemoteHeroPartnerInitParams(ids, team, pos, DC.selfVo),
    mode,
    stage,
    hp,
    atk,
    speed,
  };
}

export function makeLocalFightTeamInitParams(ids: IDAllocator): (HeroInitParams | PetInitParams)[] {
  // The index in the formation is already the fight position, so it goes on unchanged. An empty
  // entry becomes [], which `flatMap` drops, and takes no uid.
  return DC.getFormationForFight().flatMap((entry, pos): HeroInitParams | PetInitParams | [] => {
    if (!entry) return [];
    return PetMgr.petDataIsMe(entry)
      ? makeLocalHeroInitParams(ids, TEAM, pos)
      : makePetInitParams(ids, TEAM, pos, entry, DC.selfVo);
  });
}

/** The whole camp: hero and pets by position, then the dog, then the ghost. */
export function makeLocalPlayerInitParams(ids: IDAllocator): ActorInitParams[] {
  // The three makers draw on the same `ids`, so the order of these calls is also the order in
  // which uids are given out.
  const fighters = makeLocalFightTeamInitParams(ids);
  const dog = makeLocalPartnerInitParams(
    ids,
    TEAM,
    Positions.NormalPosPartner,
    PartnerMode.Assist,
    DC.dogzData.stagelevel,
  );
  const ghost = makeGhostInitParamsFromHorcruxData(ids, DC.selfVo.vq_horcruxData, TEAM);
  return ghost ? [...fighters, dog, ghost] : [...fighters, dog];
}
