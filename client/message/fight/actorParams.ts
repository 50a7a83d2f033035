/** The description of one unit before a fight: the simulation makes a unit of it, the playback an actor. */
import type { ActorType, MonsterStatSource, PartnerMode, Positions } from "../enums";
import type { LingBaoBattleData } from "../game/LingBaoMsg";
import type { PropMap } from "../game/PropGS2C";
import type { PetTalenData } from "../game/userPetTalenMsg";
import type { Plain } from "../json";

type PropList = [name: string, value: number][];

export interface SkillEntry {
  id: number;
  lv: number;
  tags?: number[]; // beside those of its row
  // Of a lingbao's skill:
  signs?: number; // `SkillSigns`
  lv2?: number; // the lingbao's own level
  quality?: number;
  star?: number;
}

interface Placed {
  uid: number;
  pos: Positions;
  team?: number; // within the camp, 0 to 2; none is 0
  health?: number; // of one who comes wounded: the share of its HP that is left, in ten-thousandths
}

export interface HeroInitParams extends Placed {
  type: ActorType.Hero;
  skills: SkillEntry[];
  props: PropMap;
  level: number;
  moJinLv: number;
  name: string;
  username?: string;
  isLeader?: boolean; // of a team: the screen names its camp after him
  headIcon: number;
  lingbaobattleData?: Plain<LingBaoBattleData>;
  showPlayerArgs: {
    sex: number;
    skinCloth: number;
    skinWeapon: number;
    skinWing: number;
    skin2Weapon?: number;
  };
  blessing?: number; // the buff that fate grants him
  // Of the editors:
  devStatsMod?: PropList;
  devSkills?: number[];
}

export interface PetInitParams extends Placed {
  type: ActorType.Pet;
  cfgID: number;
  skills: SkillEntry[]; // beside those of its row and its talents
  props: PropMap | PropList;
  level: number;
  petTalentData?: Omit<Plain<PetTalenData>, "inv">;
}

export interface MonsterInitParams extends Placed {
  type: ActorType.Monster | ActorType.GuildBoss;
  cfgID: number;
  level: number;
  statSource: MonsterStatSource;
  props?: PropMap;
  extraAttID: number;
  uniqueAttID: number;
  attrAdj: number; // basis points
  monsterTitle: number;
}

export interface NPCInitParams extends Placed {
  type: ActorType.NPC;
  cfgID: number;
}

export interface GhostInitParams extends Placed {
  type: ActorType.Ghost;
  cfgID: number; // the soul lamp
  baseLevel: number; // of the plate under it
  skills: SkillEntry[];
}

/** The dog. */
export interface PartnerInitParams extends Placed {
  type: ActorType.Partner;
  cfgID: number;
  mode: PartnerMode;
  stage: number;
  apprID: number;
  idleAnim: string;
  skills: SkillEntry[];
  // In place of the hero's values:
  atk?: number;
  speed?: number;
  hp?: number;
}

export type ActorInitParams =
  | HeroInitParams
  | PetInitParams
  | MonsterInitParams
  | NPCInitParams
  | GhostInitParams
  | PartnerInitParams;
