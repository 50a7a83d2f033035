import { Base } from "../Base";
import type { AttrPair, Cell, ItemPair, Pair } from "../cells";

/** Magic weapons. */
export class VQAntique extends Base {
  id!: number;
  name!: string;
  pic!: string;
  quality!: number;
  type!: number;
  breed!: number | null;
  elementalType!: number;
  desc!: string;
  trueSkill!: number;
  sign!: number[];
  exSkillUnlk!: number;
  skillValueStar!: number[];
  skillValue!: number[];
  element!: number;
  suit!: number;
  max_star!: number;
  limit_star!: number;
  fragNum!: number;
  fragId!: number;
  synthesizeNum!: number;
  prop!: string[];
  propNew!: Cell;
  specialProp!: string[];
  skill1!: number;
  skill2!: number | null;
  skill3!: number | null;
  canAwakening!: number;
  jiesuoNum!: number;
}

/** An aura of the magic weapons: its condition and effects. */
export class VQAntiqueAura extends Base {
  id!: number;
  name!: string;
  desc!: string;
  descProgress!: string;
  icon!: string;
  condition!: number;
  conditionParam!: string;
  effect1!: number;
  effect1Param!: string;
  effect2!: number | null;
  effect2Param!: string | null;
  effect3!: number | null;
  effect3Param!: string | null;
  effect4!: number | null;
  effect4Param!: string | null;
  taskId!: number[] | null;
}

/** Magic weapon awakening by quality and level: normal and special costs. */
export class VQAntiqueAwakening extends Base {
  id!: number;
  quality!: number;
  lv!: number;
  awakening_cost!: ItemPair[];
  sp_awakening_cost!: ItemPair[];
}

/** Levels of the magic weapons' atlas. */
export class VQAntiqueLibrary extends Base {
  libraryLv!: number;
  cost!: ItemPair[];
  if_special!: number;
  libraryProp!: AttrPair[];
}

/** Magic weapon slot level steps. */
export class VQAntiqueLv extends Base {
  id!: number;
  level!: number;
  sub_level!: number;
  grade_limit!: number;
  btnType!: number;
  cost!: ItemPair[] | null;
  trueSkill_lv!: number;
  levelPower4!: number;
  levelPower5!: number;
  levelPower6!: number;
  levelPower7!: number;
  levelProp4!: AttrPair[];
  levelProp5!: AttrPair[];
  levelProp6!: AttrPair[];
  levelProp7!: AttrPair[];
  levelSpecialProp4!: AttrPair[] | null;
  levelSpecialProp5!: AttrPair[] | null;
  levelSpecialProp6!: AttrPair[] | null;
  levelSpecialProp7!: AttrPair[] | null;
}

/** Lingbao sacrifice draws by kind. */
export class VQAntiqueSacrifice extends Base {
  id!: number;
  type!: number;
  cost!: ItemPair[];
  drop!: number[];
  rate_show!: number;
  exp!: number;
  count!: number[];
  special_quality!: number[];
  price!: ItemPair[];
  open_level!: number;
  desc!: string;
}

/** Sacrifice exchange shop. */
export class VQAntiqueSacrificeExchange extends Base {
  id!: number;
  itemid!: ItemPair[];
  cost!: ItemPair[];
  limit_type!: number;
  purchase_limit!: number;
  sort!: number;
  unlock_lv!: number;
}

/** Sacrifice experience: kind, experience and reward. */
export class VQAntiqueSacrificeExp extends Base {
  id!: number;
  type!: number;
  exp!: number;
  reward!: ItemPair[];
}

/** Odds shown for each sacrifice kind: text, rate and quality. */
export class VQAntiqueSacrificeRateshow extends Base {
  id!: number;
  sacrifice_id!: number;
  desc!: string;
  rate_show!: number;
  qua!: number;
}

/** Sacrifice rewards by kind and level: number of sacrifices and reward. */
export class VQAntiqueSacrificeReward extends Base {
  id!: number;
  type!: number;
  lv!: number;
  sacrificeNum!: number;
  reward!: ItemPair[];
}

/** Special sacrifice rewards: sacrifice kind, number of sacrifices, reward and reset. */
export class VQAntiqueSacrificeSpecial extends Base {
  id!: number;
  sacrifice_id!: number;
  sacrifice_num!: number;
  reward!: ItemPair[];
  reset!: number;
}

/** Sacrifice levels. */
export class VQAntiqueSacrificeUpgrade extends Base {
  id!: number;
  sacrifice_id!: number;
  level!: number;
  library_lv!: number;
  role_grade!: number;
  sever_day!: number;
  lingbao_s!: ItemPair[];
  lingbao_a!: ItemPair[];
  lingbao_b!: ItemPair[];
  lingbao_chips!: ItemPair[];
}

/** Magic weapon star steps: type, quality, star, costs, attributes, atlas experience. */
export class VQAntiqueStarLv extends Base {
  id!: number;
  type!: number;
  quality!: number;
  star!: number;
  cost!: ItemPair[] | null;
  sp_cost!: ItemPair[] | null;
  starProp!: AttrPair[];
  starSpecialProp!: AttrPair[] | null;
  libraryExp!: number;
}

/** Magic weapon suits: name, icon, type, weapon type, suit effects numbered 4 to 8, target. */
export class VQAntiqueSuit extends Base {
  id!: number;
  name!: string;
  icon!: string;
  type!: number;
  antiqueTyep!: number;
  suitEffect4!: number[][];
  suitEffect5!: number[][];
  suitEffect6!: number[][];
  suitEffect7!: number[][];
  suitEffect8!: number[][];
  target!: string;
}

/** Stars at which a suit's skill rises. */
export class VQAntiqueSuitSkill extends Base {
  skillId!: number;
  suitId!: number;
  num!: number;
  star!: number[];
}

/** Magic weapon system settings in one row. */
export class VQAntiqueSysSetting extends Base {
  id!: number;
  initEnergy!: number;
  initMaxEnergy!: number;
  energyPerTurn!: number;
  box1Lv!: number[];
  box2Lv!: number[];
  generalFrag!: Pair[];
  appearEffect4!: string;
  appearEffectScale4!: number;
  appearEffect5!: string;
  appearEffectScale5!: number;
  appearEffect6!: string;
  appearEffectScale6!: number;
  appearEffect7!: string;
  appearEffectScale7!: number;
}

/** One artifact. */
export class VQArtifact extends Base {
  id!: number;
  name!: string;
  pic!: string;
  spine!: string | null;
  quality!: number;
  type!: number;
  region!: number;
  chapter!: number;
  desc!: string;
  max_star!: number;
  limit_star!: number;
  prop!: string[];
  skill!: number[] | null;
  fragNum!: number;
  fragId!: number;
  synthesizeNum!: number;
  getReward!: ItemPair[];
  firstIntegrity!: Pair | null;
  firstSign!: number[] | null;
  sign!: number[] | null;
  generalSign!: number | null;
  value!: number;
  star_skill!: number[] | null;
}

/** Awakening by quality. */
export class VQArtifactAwakening extends Base {
  id!: number;
  quality!: number;
  star!: number;
  awakening_cost!: ItemPair[];
  sp_awakening_cost!: ItemPair[];
  awakening_props!: AttrPair[];
  valueAddRate!: number;
}

/** Range of an artifact's integrity, by quality and the finds so far. */
export class VQArtifactIntegrity extends Base {
  id!: number;
  quality!: number;
  qualitySign!: number[];
  getSign!: number;
  lvSign!: number;
  count!: number;
  maxIntegrity!: number;
  minIntegrity!: number;
  sign!: number;
  minSign!: number;
}

/** Levels of artifacts by quality. */
export class VQArtifactLv extends Base {
  id!: number;
  quality!: number;
  lv!: number;
  lvLimit!: number;
  btnType!: number;
  cost!: ItemPair[] | null;
  props!: AttrPair[];
  valueUp!: number;
}

/** The artifact settings, one row with id 1. */
export class VQArtifactSetting extends Base {
  id!: number;
  generalFrag!: Pair[];
  typeSign!: string[];
  regionName!: string[];
  integrity!: number[];
  integritySign!: number[];
  quality!: number[];
  qualityDesc!: string[];
}

/** A sign tag shown on an artifact. */
export class VQArtifactSign extends Base {
  id!: number;
  type!: number;
  quality!: number;
  desc!: string;
  mult!: number;
}

/** An artifact skill (suit skills and the skill panel). */
export class VQArtifactSkill extends Base {
  skillID!: number;
  blockID!: number;
  quality!: number;
  group!: number;
  gamePlayID!: number;
  desc!: string;
}

/** Worth at which each level of an artifact skill opens. */
export class VQArtifactSkillLv extends Base {
  id!: number;
  skillID!: number;
  unlockLv!: number;
  unlockValue!: number[];
}

/** The star levels of artifacts. */
export class VQArtifactStarLv extends Base {
  id!: number;
  quality!: number;
  star!: number;
  type3_star!: number;
  cost!: ItemPair[] | null;
  sp_cost!: ItemPair[] | null;
  btn!: number;
  props!: AttrPair[];
  propsUp!: number;
  valueAddRate!: number;
  artifactPoint!: number;
  antiquePoint!: number;
}

/** A suit of artifacts. */
export class VQArtifactSuit extends Base {
  id!: number;
  name!: string;
  artifact!: number[];
  type!: number;
  suitEffect0!: number;
  suitProps!: AttrPair[];
  bg!: string;
  controller!: number;
  reward!: ItemPair[];
  quality!: number;
  arrange!: number;
  suitEffect0Reward!: ItemPair[];
  suitEffect1!: [number, AttrPair[]];
  suitEffect2!: [number, AttrPair[]];
  suitEffect3!: [number, AttrPair[]];
  suitEffect99!: AttrPair[];
  suitEffect99Reward!: ItemPair[];
  starEffect!: [number, AttrPair[]][];
  starEffectReward!: [number, ItemPair[]][];
}

/** Artifact talents. */
export class VQArtifactTalent extends Base {
  id!: number;
  type!: number;
  grade!: number;
  allStar!: number;
  former!: number[];
  floor!: number;
  icon!: string;
  name!: string;
  des!: string;
  effect!: AttrPair[];
  aura!: number | null;
  learn_cost!: ItemPair[];
}

/** Lingbao (spirit treasures). */
export class VQLingbao extends Base {
  id!: number;
  name!: string;
  pic!: string;
  step!: number;
  type!: number;
  elementalType!: number;
  starLv!: number;
  trueSkill!: number[];
  trueSkill2!: number[] | null;
  sign!: number[];
  fragNum!: number;
  fragId!: number;
  synthesizeNum!: number;
  effectArea!: string;
  effectName!: string;
  effectName2!: string | null;
  desc!: string;
}

/** Levels of the lingbao atlas: cost, special flag and attributes. */
export class VQLingbaoLibrary extends Base {
  libraryLv!: number;
  cost!: ItemPair[];
  if_special!: number;
  libraryProp!: AttrPair[];
}

/** Lingbao slot levels: level, grade limit, cost, attributes and atlas experience. */
export class VQLingbaoLv extends Base {
  id!: number;
  level!: number;
  grade_limit!: number;
  cost!: ItemPair[] | null;
  Prop!: AttrPair[];
  libraryExp!: number;
}

/** Lingbao slots: slot kind, the player grade that unlocks the slot, attributes. */
export class VQLingbaoPos extends Base {
  id!: number;
  type!: number;
  unlockLv!: number;
  prop!: AttrPair[];
}

/** Lingbao settings (one row). */
export class VQLingbaoSetting extends Base {
  id!: number;
  initEnergy!: number;
  initMaxEnergy!: number;
  energyPerTurn!: number;
  prop1!: string[];
  prop2!: string[];
  stepOpen!: number[];
  box1Lv!: number[];
  box2Lv!: number[];
  generalFrag!: Pair[];
  appearEffect4!: string;
  appearEffectScale4!: number;
  appearEffect5!: string;
  appearEffectScale5!: number;
  appearEffect6!: string;
  appearEffectScale6!: number;
  appearEffect7!: string;
  appearEffectScale7!: number;
  appearEffect8!: string;
  appearEffectScale8!: number;
}

/** Lingbao star levels: step, quality, star, costs, attributes and atlas experience. */
export class VQLingbaoStarLv extends Base {
  id!: number;
  step!: number;
  quality!: number;
  star!: number;
  cost!: ItemPair[] | null;
  sp_cost!: ItemPair[] | null;
  starProp!: AttrPair[];
  libraryExp!: number;
}

/** Recommended lingbao sets per step: name, text, active and passive lingbao, core. */
export class VQLingbaoSuggest extends Base {
  id!: number;
  name!: string;
  step!: number;
  desc!: string;
  lingbao1!: number[];
  lingbao2!: number[];
  core!: number;
}

/** Magic weapon list: name, unlock, icon, skill. */
export class VQMagicweapon extends Base {
  id!: number;
  name!: string;
  unlock!: number;
  icon!: string;
  skill_id!: number;
}

/** Magic weapon levels: level, grade, attributes, cost, quality. */
export class VQMagicweaponLevel extends Base {
  id!: number;
  level!: number;
  grade!: number;
  prop!: AttrPair[];
  cost!: ItemPair[];
  quality!: number;
}

/** Artifact shop goods. */
export class VQShopArtifact extends Base {
  id!: number;
  itemid!: ItemPair[];
  cost!: ItemPair[];
  limit_type!: number;
  purchase_limit!: number;
  sort!: number;
}

/** Black-market goods. */
export class VQShopheishi extends Base {
  id!: number;
  playerlevel!: number[];
  itemid!: ItemPair[];
  cost!: ItemPair[];
  discost!: ItemPair[] | null;
  limit_type!: number;
  purchase_limit!: number;
}
