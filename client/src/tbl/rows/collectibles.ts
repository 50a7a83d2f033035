import { Base } from "../Base";
import type { AttrPair, ItemPair, Pair } from "../cells";

/** Collectibles: name, icon, placement on the deck (rotation, scale, offset, shape), element. */
export class VQCollectible extends Base {
  id!: number;
  name!: string;
  icon!: string;
  rotation!: number;
  scale!: number;
  deviation!: Pair;
  shape!: number[];
  elementalType!: number;
  volume!: number;
  desc!: string;
  period!: string;
  meterial!: string;
  condition!: string;
  elementaProp!: string[];
  prop!: string[];
  getReward!: ItemPair[];
  value!: number;
}

/** Affixes of collectibles. */
export class VQCollectibleAffix extends Base {
  id!: number;
  name!: string;
  quality!: number;
  prop_1!: AttrPair[];
  prop_2!: AttrPair[];
  prop_3!: AttrPair[];
  prop_4!: AttrPair[];
  prop_5!: AttrPair[];
  prop_6!: AttrPair[];
  prop_7!: AttrPair[];
}

/** What a collectible falls into. */
export class VQCollectibleDecomposition extends Base {
  id!: number;
  decomposition!: ItemPair[];
}

/** Variants of a collectible by quality and level. */
export class VQCollectibleInfo extends Base {
  id!: number;
  collectibleId!: number;
  quality!: number;
  lv!: number;
  affix!: [number, number[]] | null;
  decomposition!: ItemPair[];
  suit!: number;
  Library!: number;
  needEvaluate!: number;
  if_special!: number;
  specialRate!: number;
  specialAffix!: number[] | null;
}

/** Atlas levels of each volume: level, special flag, cost, attributes. */
export class VQCollectibleLibrary extends Base {
  id!: number;
  volume!: number;
  libraryLv!: number;
  if_special!: number;
  cost!: ItemPair[] | null;
  libraryProp!: AttrPair[] | null;
}

/** Attributes of collectibles by quality and level. */
export class VQCollectibleProp extends Base {
  id!: number;
  quality!: number;
  lv!: number;
  elementaPropS!: AttrPair[];
  props!: AttrPair[];
  max!: number;
  min!: number;
  value!: number;
  specialelEmentaPropS!: AttrPair[] | null;
  specialProps!: AttrPair[] | null;
}

/** Rarity scores by level. */
export class VQCollectibleRarity extends Base {
  lv!: number;
  point1!: number;
  point2!: number;
  point3!: number;
  point4!: number;
  point5!: number;
  point6!: number;
  point7!: number;
  skillPoint1!: number;
  skillPoint2!: number;
  skillPoint3!: number;
  skillPoint4!: number;
  skillPoint5!: number;
  skillPoint6!: number;
  skillPoint7!: number;
  rarePoint!: number;
  excellentPoint!: number;
}

/** Collectible settings in one row. */
export class VQCollectibleSetting extends Base {
  id!: number;
  slot1!: number;
  slot2!: number;
  slot2function!: number;
  slot3!: number;
  slot3function!: number;
  slot4!: number;
  slot4function!: number;
  slot5!: number;
  slot5function!: number;
  shapeMulti!: Pair[];
  Fasttime!: Pair[];
}

/** Deck slots: slot number, opening cost and time, grid position, stage. */
export class VQCollectibleSlot extends Base {
  slotNum!: number;
  cost!: ItemPair[] | null;
  time!: number;
  pos!: Pair;
  stage!: number;
}

/** Collectible suits: name, member collectibles, suit effect. */
export class VQCollectibleSuit extends Base {
  id!: number;
  name!: string;
  collectibleId!: number[];
  suitEffect!: Pair[];
}

/** Effects of collectible suits. */
export class VQCollectibleSuitEffect extends Base {
  id!: number;
  suitId!: number;
  num!: number;
  props!: AttrPair[];
}

/** Collectible talent levels: talent group, level, attribute ratio, cost, power. */
export class VQCollectibleTalent extends Base {
  id!: number;
  talentGroup!: number;
  talentLv!: number;
  propRatio!: AttrPair[];
  cost!: ItemPair[];
  power!: number;
}

/** Collectible talent tree nodes. */
export class VQCollectibleTalentTree extends Base {
  id!: number;
  talentIcon!: string;
  color!: number;
  style!: number;
  maxLv!: number;
  former!: number[];
  unlockNext!: number[] | null;
  page!: number;
  floor!: number;
  playerLv!: number;
}

/** Collectible volumes (chapters): volume, name, name picture, background, open flag. */
export class VQCollectibleVolume extends Base {
  id!: number;
  volume!: number;
  name!: string;
  namePic!: string;
  bg!: string;
  open!: Pair[];
}

/** Levels of the collection. */
export class VQCollectionLv extends Base {
  lv!: number;
  cost!: ItemPair[] | null;
  count!: number;
}

/** One soul lamp. */
export class VQHorcrux2 extends Base {
  id!: number;
  name!: string;
  pic!: string;
  icon!: number;
  quality!: number;
  quality_des!: string;
  type!: number;
  skin!: number;
  skin2!: number;
  stage_name!: string[];
  sort!: number;
  VFXID!: number;
}

/** Choices of soul stones. */
export class VQHorcrux2Chose extends Base {
  id!: number;
  horcrux_id!: number;
  desc!: string;
}

/** Fire lighting levels. */
export class VQHorcrux2Fire extends Base {
  level!: number;
  sum!: number;
  number!: number;
  prop!: AttrPair[];
  random_number!: number[];
  cost!: ItemPair[];
  stage_prop!: AttrPair[];
}

/** Soul lamp levels. */
export class VQHorcrux2Level extends Base {
  id!: number;
  horcrux_id!: number;
  level!: number;
  square!: number;
  stage!: number;
  up_prop!: AttrPair[];
  up_need!: ItemPair[];
  skill!: number[];
  skill1!: number[];
  skill_lv!: number[];
  uiskill_lv!: number[];
  next_skill1_des!: string;
  next_skill2_des!: string;
  reward!: ItemPair[] | null;
  top10_reward!: ItemPair[] | null;
  array_raward!: ItemPair[] | null;
}

/** The soul summon (a lottery). */
export class VQHorcrux2Prayer extends Base {
  id!: number;
  appear!: number;
  cost!: ItemPair[];
  clear_rate_60!: number;
  reward_big!: ItemPair[];
  reward_big_rate!: number[];
  reward_small!: ItemPair[];
  reward_small_rate!: number[];
  reward!: ItemPair[];
  reward_rate!: number[];
  reward_pool_rate!: number[];
  reward_max!: number[];
  extra!: ItemPair[];
}

/** The soul settings; the views read the row with ID 1. */
export class VQHorcrux2Set extends Base {
  ID!: number;
  stone_max!: number;
  clear_rate_color!: number[];
  maxCountAndTime!: number[];
  free_reward!: number[];
  fire_need!: number;
}

/** Soul shop goods. */
export class VQHorcrux2Shop extends Base {
  id!: number;
  itemid!: ItemPair[];
  price!: number;
  cost!: ItemPair[];
  limit_type!: number | null;
  purchase_limit!: number | null;
  limit!: number | null;
  discount!: number;
  show!: number;
}

/** Soul stone kinds. */
export class VQHorcrux2Stone extends Base {
  square!: number;
  number!: number;
  link_mode!: Pair[];
  appear_rate!: number[];
  quality!: number;
}

/** Soul plate levels. */
export class VQHorcrux2Stonelevel extends Base {
  level!: number;
  square!: number;
  map_id!: number;
  stage!: number;
}

/** Plate maps. */
export class VQHorcrux2Stonesmap extends Base {
  id!: number;
  x_y!: Pair[];
  sizexy!: Pair;
  number!: number;
}

/** Plate squares. */
export class VQHorcrux2Stonesquare extends Base {
  square!: number;
  prop_blue!: AttrPair[];
  skin1!: number;
  prop_red!: AttrPair[];
  skin2!: number;
  prop_green!: AttrPair[];
  skin3!: number;
  up_blue_prop!: AttrPair[];
  up_red_prop!: AttrPair[];
  up_green_prop!: AttrPair[];
  name!: string;
  panId!: number;
}

/** Soul effects. */
export class VQHorcruxVFX extends Base {
  id!: number;
  type!: number;
  vfx1!: string | null;
  vfx2!: string | null;
  offset_vfx1!: Pair | null;
  offset_vfx2!: Pair | null;
}
