/** Two whole camps of level 60 with the game's own pets, lingbao and lamps, and standard attributes. */
import type { ActorInitParams } from "../../../../message/fight/actorParams";
import { HorcruxUserData, VQ_oneHorcruxData } from "../../../../message/vq/VQHorcruxMsg";
import { VQ_PartnerData } from "../../../../message/vq/VQPartnerMsg";
import { ActorType, type IDAllocator, Positions } from "../logic";
import {
  getAntiqueUnlockSkill,
  makeGhostInitParamsFromHorcruxData,
  makeRemoteHeroPartnerInitParams,
} from "../world";
import { atLevel, type Role, standardProps } from "./fighters";

const LEVEL = 60;
const HERO_SKILL_LEVEL = 3;
/**
 * Spread next to each `antiqueID` of a team, so all its lingbao have the same quality, star and
 * level.
 */
const LINGBAO = { antiqueQuality: 5, antiqueStar: 1, antiqueLV: 30 };
const LAMP_LEVEL = 6;

export interface SampleTeam {
  name: string;
  skills: number[];
  lingbao: number[];
  /**
   * Used both as the current lamp and as the key of its entry, which must agree.
   */
  lamp: number;
  /** By position: a role, and the pet that has it. */
  lineUp: [role: Role, petID?: number][];
}

/**
 * The entry without a pet id is the hero. He stands at position 1 here and at position 2 in the
 * red team.
 */
export const BLUE_TEAM: SampleTeam = {
  name: "灯下客",
  skills: [1101, 1102, 1002, 1003],
  lingbao: [5001, 5002, 5004],
  lamp: 5201,
  lineUp: [
    ["guard", 10106],
    ["hero"],
    ["striker", 10406],
    ["healer", 10306],
    ["controller", 30206],
    ["poisoner", 20206],
  ],
};

export const RED_TEAM: SampleTeam = {
  name: "夜行人",
  skills: [1121, 1122, 1003, 1004],
  lingbao: [5002, 5003, 5005],
  lamp: 5204,
  lineUp: [
    ["guard", 20106],
    ["striker", 20306],
    ["hero"],
    ["summoner", 30106],
    ["healer", 30306],
    ["controller", 10206],
  ],
};

/**
 * Takes ids in the order of the line-up, then for the partner, then for the ghost. Both camps of a
 * fight must be made with the same allocator, and in the same order if the fight is to be repeated
 * exactly.
 */
export function makeSampleTeam(ids: IDAllocator, team: SampleTeam): ActorInitParams[] {
  const fighters = team.lineUp.map(([role, cfgID], pos): ActorInitParams => {
    // The index in the line-up serves as the position. At level 60 a striker gets an attack of
    // 3520 × 115 / 100 = 4048.
    const common = { uid: ids.alloc(), pos, level: LEVEL, props: standardProps(role, LEVEL) };
    if (cfgID) return { ...common, type: ActorType.Pet, cfgID, skills: [] };
    // A fresh list for each call, because `getAntiqueUnlockSkill` is handed it to add the skills
    // of the lingbao. The team's own `skills` are only ids and stay untouched.
    const skills = atLevel(HERO_SKILL_LEVEL, ...team.skills);
    for (const antiqueID of team.lingbao) getAntiqueUnlockSkill(skills, { antiqueID, ...LINGBAO });
    const showPlayerArgs = { sex: 1, skinCloth: 0, skinWeapon: 0, skinWing: 0 };
    return {
      ...common,
      type: ActorType.Hero,
      name: team.name,
      skills,
      moJinLv: 20,
      headIcon: 1,
      showPlayerArgs,
    };
  });
  // Default partner data will do here, as the partner only has to be present.
  const dog = makeRemoteHeroPartnerInitParams(ids, 0, Positions.NormalPosPartner, {
    vq_partner: new VQ_PartnerData(),
  });
  const lamps = HorcruxUserData.with({ curId: team.lamp });
  // `curId` merely names the lamp. Its level comes from this entry, which has to be there before
  // the ghost is made.
  lamps.horcruxDic[team.lamp] = VQ_oneHorcruxData.with({
    id: team.lamp,
    lv: LAMP_LEVEL,
  });
  const ghost = makeGhostInitParamsFromHorcruxData(ids, lamps);
  // The ghost can be missing, and then the list ends with the partner instead of holding an empty
  // entry.
  return ghost ? [...fighters, dog, ghost] : [...fighters, dog];
}
