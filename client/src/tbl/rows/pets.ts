import { Base } from "../Base";
import type { AttrPair, Cell, ItemPair, Pair } from "../cells";

/** A pet at one step of its growth. */
export class VQPet extends Base {
  id!: number;
  name!: string | null;
  type!: number;
  breed!: number;
  quality!: number;
  if_special!: number;
  common!: number | null;
  skinID!: number;
  tags!: number[] | null;
  tag_names!: string[] | null;
  max_level!: number;
  fusion_addlevel!: number[] | null;
  compound_deputy!: number | null;
  compound!: Pair[] | null;
  compound_desc!: string | null;
  attack_id!: number;
  active_id!: number | null;
  star_id!: number | null;
  passive_ids!: number[] | null;
  prop_ids!: number[] | null;
  superWeapon!: number | null;
  frontTalentgroup!: number | null;
  talentGroupA!: number | null;
  talentGroupB!: number | null;
  element_score!: number;
  desc!: string;
}

/** Pet bonds: bond kind, the condition that activates the bond, its attributes. */
export class VQPetBond extends Base {
  id!: number;
  type!: number;
  condition!: Pair[];
  prop!: AttrPair[];
  prop2!: AttrPair[];
  prop2Des!: string;
}

/** Pet equipment. */
export class VQPetEquipment extends Base {
  id!: number;
  name!: string;
  icon!: string;
  type!: number;
  grade!: number;
  quality!: number;
  tag!: number;
  title!: number;
  title_desc!: string;
  element!: number;
  prop!: AttrPair[];
  max!: number;
  min!: number;
  affixgroup1!: number[] | null;
  affixgroup2!: number[] | null;
  score!: number;
  gradeDes!: string;
  decomposition!: ItemPair[];
}

/** Levels of pets; the id is pet × 1000 + level. */
export class VQPetLv extends Base {
  id!: number;
  cost!: ItemPair[] | null;
  prop!: AttrPair[];
}

/** Pet previews by kind: scale and offset of the pet's skin in views. */
export class VQPetPreview extends Base {
  ID!: number;
  type!: number;
  skinUIscale!: number[];
  skinDeviation!: Pair;
}

/** Pet rebirth: the pet that can be reborn, the cost, and the pet it becomes. */
export class VQPetRebirth extends Base {
  id!: number;
  pet_id!: number;
  cost!: ItemPair[];
  rebirth_id!: number;
}

/** Skill levels by pet level. */
export class VQPetSkillLv extends Base {
  pet_lv!: number;
  skill01_lv!: number;
  skill02_lv!: number;
  pSkill01_lv!: number;
  pSkill02_lv!: number;
  pSkill03_lv!: number;
  pSkill04_lv!: number;
  pSkill05_lv!: number;
}

/** Looks of pet talent groups. */
export class VQPetSkin extends Base {
  talentGroup!: number;
  GroupIcon!: string;
  skinID!: number;
  skinUIscale!: number[];
  color!: string;
  vocationPicture!: string;
  vocationName!: string;
  pethead!: string;
  desc!: string;
}

/** Nodes of the pet talent trees. */
export class VQPetTalent extends Base {
  id!: number;
  talentGroup!: number;
  talentBG!: string;
  talentStage!: number;
  talentLv!: number;
  talentName!: string;
  talentDesc!: string;
  talentIcon!: string;
  talentType!: number;
  talentTag!: number[];
  Awakening!: number;
  limitTitle!: number;
  unlockNext!: number[] | null;
  skill_passive_id!: number[] | null;
  propRatio!: AttrPair[];
  combatPet!: Cell;
  replaceType!: Cell;
  talentReplace!: Cell;
  cost!: ItemPair[];
  cost_desc!: string;
  btn!: string;
  limitQuality!: number;
  memo!: string | null;
  des!: string | null;
}

/** Exchange shop of the treasure hunt. */
export class VQPetshop extends Base {
  id!: number;
  itemid!: ItemPair[];
  cost!: ItemPair[];
  limit_type!: number;
  purchase_limit!: number;
  sort!: number;
  show!: number;
}

/** Attribute passives of pets by skill and level. */
export class VQPropPassive extends Base {
  id!: number;
  SkillID!: number;
  passiveLevel!: number;
  quality!: number;
  icon!: string;
  propRatio!: AttrPair[] | null;
  propDesc1!: string | null;
  propDesc2!: string | null;
}

/** Pet super weapons: name, icon and two extra skills. */
export class VQSuperWeapon extends Base {
  id!: number;
  name!: string;
  icon!: string;
  exSkill1!: number;
  exSkill2!: number;
}

/** Super weapon levels: level, button, costs and the attributes of the level. */
export class VQSuperWeaponLv extends Base {
  id!: number;
  level!: number;
  btn!: string;
  cost!: ItemPair[];
  sp_cost!: ItemPair[] | null;
  props!: AttrPair[];
}
