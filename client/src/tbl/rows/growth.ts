import { Base } from "../Base";
import type { AttrPair, ItemPair, Pair } from "../cells";

/** Fairy badges: quality, icon, monster shown, shop and selling prices. */
export class VQFairyBadge extends Base {
  id!: number;
  name!: string;
  qality!: number;
  badgeIcon!: string;
  monsterID!: number;
  monsterScale!: number;
  storeSell!: number;
  storePrice!: ItemPair[];
  sellPrice!: ItemPair[];
  outputid!: number;
}

/** Star levels of a bond: badges needed, attribute effects, spirit value granted. */
export class VQFairyFettetesEffect extends Base {
  id!: number;
  fetterId!: number;
  starLevel!: number;
  needBadge!: Pair[];
  fetterEffecer!: AttrPair[];
  getSoul!: number;
  des!: string;
}

/** Bonds of each name-book type. */
export class VQFairyFettets extends Base {
  id!: number;
  fettersName!: string;
  qality!: number;
  fairyNamebook_ID!: number;
  type!: number;
}

/** Spirit grades of each name-book type, with skill unlocks. */
export class VQFairyLevel extends Base {
  id!: number;
  fairyNamebook_ID!: number;
  fairyName!: string;
  onlockSkill!: Pair[];
  grade!: number[];
}

/** Skill levels of the name book: spirit value and items needed, attributes granted. */
export class VQFairySkill extends Base {
  id!: number;
  fairyNamebook_ID!: number;
  skillLevel!: number;
  upneedExp!: number;
  skillId!: number;
  upItme!: ItemPair[];
  fairySkillprop!: AttrPair[];
}

/** Badge shop goods by name-book type, with purchase limits. */
export class VQFairybadgeShop extends Base {
  id!: number;
  itemid!: number;
  cost!: ItemPair[];
  fairyType!: number;
  limit_type!: number;
  purchase_limit!: number;
}

/** Fates (luck blessings). */
export class VQFate extends Base {
  id!: number;
  item!: number;
  name!: string;
  attribute!: AttrPair[];
  buff1!: number;
  buff1Des!: string;
  buff1Time!: number;
  buff2!: number;
  buff2Des!: string;
  buff2Time!: number;
  buff3!: number;
  buff3Des!: string;
  buff3Time!: number;
  buff4!: number;
  buff4Des!: string;
  buff4Time!: number;
  huoqu!: string;
}

/** Fate draw odds: number, probability, time, cost and three further probabilities. */
export class VQFateProbability extends Base {
  id!: number;
  num!: number;
  probability!: number;
  time!: number;
  consume!: ItemPair[];
  probability1!: number;
  probability2!: number;
  probability3!: number;
}

/** Fate settings (one row). */
export class VQFateSetting extends Base {
  id!: number;
  point!: number;
  buff4Point!: number;
  time!: number;
  consume!: ItemPair[];
  skills1!: number[];
  skills2!: number[];
  skills3!: number[];
  skills4!: number[];
  skills5!: number[];
  skillPos1!: number;
  skillPos2!: number;
  skillPos3!: number;
  skillPos4!: number;
  skillPos5!: number;
}

/** Dragon-vein entries. */
export class VQLoong extends Base {
  id!: number;
  page!: number;
  order!: number;
  cost!: ItemPair[];
  prop!: AttrPair[];
  desc!: string;
}

/** Stages of the mythical beast. */
export class VQMythicalAnimals extends Base {
  id!: number;
  name!: string;
  stage!: number;
  sub_stage!: number;
  level_number!: ItemPair[];
  unlock_attribute!: AttrPair[];
  unlock_attribute1!: AttrPair[];
  unlock_attribute2!: AttrPair[];
  evolve_number!: ItemPair[] | null;
  evolve_attribute!: AttrPair[] | null;
  unlock_skill1!: number[];
  unlock_skill2!: number[] | null;
  skin!: number;
  battle_skin!: number;
}

/** Awakening of the beast. */
export class VQMythicalAnimalsAwake extends Base {
  id!: number;
  skillid!: number;
  type!: number;
  name!: string;
  desc!: string;
  icon!: string;
  level!: number;
  attribute!: AttrPair[];
  skillid2!: number | null;
  exp!: number;
}

/** What the sum of the beast's awakenings gives. */
export class VQMythicalAnimalsAwakeAdvenced extends Base {
  id!: number;
  level!: number;
  name!: string;
  desc!: string;
  icon!: string;
  attribute!: AttrPair[];
}

/** Bloodline entries: major line, branch and its name, group, node, attribute. */
export class VQMythicalAnimalsBlood extends Base {
  id!: number;
  type!: number;
  subtype!: number;
  subtype_name!: string;
  group!: number;
  node!: number;
  attribute!: AttrPair[];
}

/** Bloodline nodes: name, level cap, experience per level, talent points. */
export class VQMythicalAnimalsBloodNode extends Base {
  id!: number;
  name!: string;
  level_max!: number;
  exp!: number;
  talent_point!: number;
}

/** Mythical beast settings (one row). */
export class VQMythicalAnimalsSetting extends Base {
  id!: number;
  blood_level!: ItemPair[];
  blood_weight!: number[];
  blood_exp!: number[];
  awake_item!: ItemPair[];
  awake_exp!: number[];
  awake_weight!: number[];
  talent_point!: number;
  blood_mythical!: number[];
  blood_unlock!: Pair[];
  unlock_attribute!: AttrPair[];
  unlock_skill!: number[];
  unlock_skin!: number[];
  talent_unlock!: number[];
  reset!: ItemPair[];
}

/** Looks of the beast: name, star, skin, battle skin, unlock and two skills. */
export class VQMythicalAnimalsSkin extends Base {
  id!: number;
  name!: string;
  star!: number[];
  skin!: string;
  battle_skin!: string;
  unlock!: ItemPair[];
  unlock_skill1!: number[];
  unlock_skill2!: number[] | null;
}

/** Talents of the beast. */
export class VQMythicalAnimalsTalent extends Base {
  id!: number;
  type!: number;
  group!: number;
  former!: number[];
  subtype!: number;
  name!: string;
  desc!: string;
  icon!: string;
  unlock!: ItemPair[];
  level!: number;
  level_consume!: ItemPair[];
  attribute!: AttrPair[];
  break_attribute_level!: AttrPair[] | null;
  skill!: number | null;
}

/** Layout of the beast's talent trees: stage tab, row and layout. */
export class VQMythicalAnimalsTalentLayout extends Base {
  id!: number;
  type!: number;
  row!: number;
  layout!: number[];
}

/** Tasks that awaken the beast: kind, text, two parameters, reward and a second text. */
export class VQMythicalAnimalsUnlock extends Base {
  id!: number;
  type!: number;
  desc!: string;
  para1!: number;
  para2!: number; // the panel where it is done
  reward!: ItemPair[];
  desc2!: string;
}

/** A node of the hero's talent tree. */
export class VQRoleTalent extends Base {
  id!: number;
  nodeId!: number;
  nodeType!: number;
  elementType!: number;
  master_node!: number;
  numLimit!: number;
  nodeLimit!: number;
  playerLevel_limit!: number;
  consume!: ItemPair[];
  icon!: string;
  strengthenType!: number;
  Attribute1!: AttrPair;
  Attribute2!: AttrPair | null;
  Attribute3!: AttrPair | null;
  skill1!: number[] | null;
  skill1Pos!: number | null;
  reSkill!: number[] | null;
  describ!: string;
}

/** A talent skill that the hero activates. */
export class VQRoleTalentActivation extends Base {
  id!: number;
  item!: ItemPair[];
  skill!: number[];
  reSkill!: number[];
  skillPos!: number;
  access!: string;
  beizhu!: string;
}

/** A job of the hero's job transfer. */
export class VQRoleTransfer extends Base {
  id!: number;
  job!: number;
  des!: string;
  skillId!: number;
  skillPos!: number;
  skillId2!: number;
  skillPos2!: number;
  maleAvatar!: number;
  femaleAvatar!: number;
  item!: ItemPair[];
  tags!: string[];
}
