/** Init parameter records of the local player, from the data centre. */
import type {
  ActorInitParams,
  HeroInitParams,
  PartnerInitParams,
  PetInitParams,
} from "../../../../message/fight/actorParams";
import { DC } from "../../../manager/DataCenter";
import { type IDAllocator, PartnerMode, Positions } from "../logic";
import { MakeLocalHeroParamsFlags } from "./heroSkills";
import {
  makeFightTeamInitParams,
  makePlayerInitParams,
  makeRemoteHeroInitParams,
  makeRemoteHeroPartnerInitParams,
} from "./playerParams";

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
  return makeFightTeamInitParams(ids, DC.selfVo);
}

export function makeLocalPlayerInitParams(ids: IDAllocator): ActorInitParams[] {
  return makePlayerInitParams(ids, DC.selfVo);
}
