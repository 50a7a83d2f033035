import { Base } from "../Base";
import type { AttrPair, Cell, ItemPair, Pair } from "../cells";

/** Fashion suits: name, suit attributes, text, hero and weapon. */
export class VQDressFashionSuit extends Base {
  id!: number;
  name!: string;
  suit_prop!: AttrPair[];
  describe!: string;
  hero_id!: number;
  weapon_id!: number;
}

/** Affixes of equipment. */
export class VQEquipAffix extends Base {
  id!: number;
  group!: number;
  quality!: number;
  /** The grade in whose colour the tips of a piece that is not owned list it. */
  label!: number;
  privilege!: number | null;
  equipProp!: AttrPair[] | null;
  equipProp_1!: AttrPair[] | null;
  equipProp_2!: AttrPair[] | null;
  equipProp_3!: AttrPair[] | null;
  equipProp_4!: AttrPair[] | null;
  equipProp_5!: AttrPair[] | null;
  equipProp_6!: AttrPair[] | null;
  equipProp_7!: AttrPair[] | null;
  prop!: AttrPair[] | null;
  prop_1!: AttrPair[] | null;
  prop_2!: AttrPair[] | null;
  prop_3!: AttrPair[] | null;
  prop_4!: AttrPair[] | null;
  prop_5!: AttrPair[] | null;
  prop_6!: AttrPair[] | null;
  prop_7!: AttrPair[] | null;
}

/** Equipment by position and grade. */
export class VQEquipInfo extends Base {
  id!: number;
  pos!: number;
  grade!: number;
  name!: string;
  icon!: string;
  desc!: string;
}

/** One piece of equipment. */
export class VQEquipment extends Base {
  id!: number;
  name!: string;
  icon!: string;
  type!: number;
  grade!: number;
  quality!: number;
  tag!: number;
  title!: number;
  title_desc!: string;
  prop!: AttrPair[];
  max!: number;
  min!: number;
  affixgroup1!: number[] | null;
  affixgroup2!: number[] | null;
  affixgroup3!: number[] | null;
  affixgroup4!: number[] | null;
  affixgroup5!: number[] | null;
  affixgroupExtra!: number[] | null;
  skill_id!: number | null;
  score!: number;
  gradeDes!: string;
  decomposition!: ItemPair[];
  specialSign!: number | null;
}

/** General mark settings. */
export class VQEquipmentMarkGeneral extends Base {
  id!: number;
  tag!: string;
  mark1_type!: number[];
  mark2_type!: number[];
  mark3_type!: number[];
  mark4_type!: number[];
}

/** Levels of engraving. */
export class VQEquipmentMarkLevel extends Base {
  id!: number;
  mark_level!: number;
  role_level!: number;
  level_up!: number;
  quality_rate!: number[];
}

/** One refine step of an equipment slot. */
export class VQEquipmentRefine extends Base {
  id!: number;
  tag!: string;
  equiorder!: number;
  level!: number;
  cost!: ItemPair[];
  props!: AttrPair[];
  event!: Cell;
  des!: string;
}

/** Refine resonance steps. */
export class VQEquipmentRefineSuit extends Base {
  id!: number;
  equiplevel!: number;
  props!: AttrPair[];
  icon!: string;
  type!: number;
  event!: Cell;
  des!: string;
}

/** Equipment suits by quality and number of positions. */
export class VQEquipsuit extends Base {
  id!: number;
  type!: number;
  level!: number;
  level_name!: string;
  unlock_num!: number;
  unlock_condition!: number;
  privilege_id!: number;
  privilege_desc!: string;
}

/** One mark affix. */
export class VQEquitmentMarkAffix extends Base {
  id!: number;
  affix_type!: number;
  affix_pos!: number;
  affix_quality!: number;
  prop!: AttrPair[];
  float_rate!: number[];
  weight!: number;
}

/** Resonance steps of the marks. */
export class VQEquitmentMarkResonance extends Base {
  id!: number;
  type!: number;
  unlock_condition1!: Pair[];
  unlock_condition2!: Pair[] | null;
  prop!: AttrPair[];
  unlock_reward!: ItemPair[];
  desc!: string;
}

/** Fashion pieces by part. */
export class VQFashionClothes extends Base {
  id!: number;
  part_type!: number;
  fashion_type!: number;
  name!: string;
  icon!: string;
  skin!: number | string | null;
  gender!: number;
  skinScale!: number;
  quality!: number;
  sort!: number;
  is_mutex!: number;
  dialogPic!: string | null;
  offset!: Pair | null;
  campscale!: number | null;
}

/** Fashion gift packs: show background, effect and music, items and weapons for each sex, gift. */
export class VQFashionGiftpack extends Base {
  id!: number;
  name!: string;
  show_bj!: string;
  show_effect!: string;
  bgm!: number;
  item_man!: number;
  item_woman!: number;
  weapon_man!: number | null;
  weapon_woman!: number | null;
  gift!: number;
}

/** Fashion collection levels: pieces needed, attributes granted. */
export class VQFashionLevel extends Base {
  id!: number;
  need_together!: number;
  need_single_number!: number;
  prop!: AttrPair[];
}

/** Elegance points of a fashion piece by quality. */
export class VQFashionQuality extends Base {
  quality!: number;
  fashion!: number;
}

/** Settings of fashion. */
export class VQFashionSet extends Base {
  id!: number;
  slotsName!: string[];
}

/** Tent fashions. */
export class VQFashionTent extends Base {
  id!: number;
  fashion_type!: number;
  tent!: number;
  campscale!: number;
  des!: string;
  gender!: number;
  activate_cost!: ItemPair[] | null;
  quality!: number;
  show_bj!: string | null;
  show_effect!: string | null;
  name!: string;
  offset!: Pair;
}

/** Fashion look of a weapon by its icon. */
export class VQFashionWeaponChange extends Base {
  iconName!: string;
  weaponAppearanceID!: number;
}

/** Star attributes of fashion pieces. */
export class VQFashionprop extends Base {
  id!: number;
  fashion_type!: number;
  fashion_id!: number;
  star_prop!: AttrPair[];
  star_prop_describe!: string;
  star_prop2!: AttrPair[];
  star_prop_describe2!: string;
  star_prop3!: AttrPair[];
  star_prop_describe3!: string;
  star_prop4!: AttrPair[];
  star_prop_describe4!: string;
  star_prop5!: AttrPair[];
  star_prop_describe5!: string;
}

/** Gems: kind, level, attributes, exchange. */
export class VQGemstone extends Base {
  id!: number;
  name!: string;
  type!: number;
  level!: number;
  prop!: AttrPair[];
  exchange!: ItemPair[];
}

/** Gems: name, type, level, attributes, and the equipment class that a gem fits (`only_wear`). */
export class VQGemstone2 extends Base {
  id!: number;
  name!: string;
  type!: number;
  level!: number;
  prop!: AttrPair[];
  only_wear!: number;
}

/** Gem holes of each equipment part: hole number, grade that opens it, display flag. */
export class VQGemstone2Hole extends Base {
  id!: number;
  equippart!: number;
  hole!: number;
  grade!: number;
  show!: number;
}

/** Pet levels that show and open a gem hole. */
export class VQGemstone2HoleUnlock extends Base {
  id!: number;
  unlock_level!: number;
  show_level!: number;
}

/** Gem synthesis by gem level. */
export class VQGemstone2Upgrade extends Base {
  main_level!: number;
  deputy_level!: number;
  rate_1!: number;
  rate_2!: number;
  rate_3!: number;
  rate_4!: number;
  return!: ItemPair[];
  open_day!: number;
  break_down!: ItemPair[];
  deputy_num!: number;
  success_rate!: number;
}

/** Gem holes of each equipment part: opening grade, allowed gem kinds. */
export class VQGemstoneHole extends Base {
  id!: number;
  equippart!: number;
  grade!: number;
  typelimit!: number[];
}

/** Gem set bonuses by upgrade level. */
export class VQGemstoneSuit extends Base {
  id!: number;
  upgrade!: number;
  props!: AttrPair[];
  icon!: string;
}

/** Hole upgrades: quality, success probability, effect, cost. */
export class VQGemstoneUpgrade extends Base {
  id!: number;
  hole!: number;
  group!: number;
  holeLv!: number;
  quality!: number;
  name!: string;
  probability!: number;
  effect!: number;
  cost!: ItemPair[];
}

/** Upgrade blessings: quality, icon, effect. */
export class VQGemstoneUpgradewish extends Base {
  id!: number;
  name!: string;
  quality!: number;
  icon!: string;
  effect!: number;
}

/** The hero's looks. */
export class VQHero extends Base {
  id!: number;
  name!: string;
  gender!: number;
  fashion_type!: number;
  skin!: number[];
  activate_cost!: number | null;
  start_cost!: number | null;
  rechange!: ItemPair[] | null;
  quality!: number;
  show_bj!: string | null;
  show_effect!: string | null;
  des!: string | null;
  get_des!: string | null;
  skill1!: number | null;
  skill2!: number | null;
  skill3!: number | null;
  skill4!: number | null;
  skill5!: number | null;
}

/** Affixes of pet equipment. */
export class VQPetEquimentAffix extends Base {
  id!: number;
  group!: number;
  quality!: number;
  prop!: AttrPair[];
  prop_1!: AttrPair[];
  prop_2!: AttrPair[];
  prop_3!: AttrPair[];
  prop_4!: AttrPair[];
  prop_5!: AttrPair[];
  prop_6!: AttrPair[];
  prop_7!: AttrPair[];
  equipProp!: AttrPair[] | null;
  equipProp_1!: AttrPair[] | null;
  equipProp_2!: AttrPair[] | null;
  equipProp_3!: AttrPair[] | null;
  equipProp_4!: AttrPair[] | null;
  equipProp_5!: AttrPair[] | null;
  equipProp_6!: AttrPair[] | null;
  equipProp_7!: AttrPair[] | null;
}

/** Skins of animated actors (heroes, pets, the dog, monsters, guild buildings). */
export class VQSkin extends Base {
  id!: number;
  name!: string;
  res!: string;
  icon!: string | null;
  uiPic!: string | null;
  uiCardPic!: string | null;
  scale!: number;
  uiscale!: number;
  uiDeviation!: Pair | null;
  quality!: number;
  race!: number | null;
  index!: number | null;
}

/** Replaceable skin parts: name, resource path, slot resources and slot names. */
export class VQSkinPart extends Base {
  id!: number;
  name!: string;
  url!: string;
  slotRes!: string[];
  slotsName!: string[];
}

/** Special equipment: name, icon, text, fashion. */
export class VQSpecialEquipInfo extends Base {
  id!: number;
  name!: string;
  icon!: string;
  desc!: string;
  fashion!: number | null;
}

/** Camp tents: kind (free or paid), tent, camp scale, text, gender, activation and star costs. */
export class VQTent extends Base {
  id!: number;
  fashion_type!: number;
  tent!: number;
  campscale!: number;
  des!: string;
  gender!: number;
  activate_cost!: number | null;
  start_cost!: number | null;
  rechange!: ItemPair[] | null;
  quality!: number;
  show_bj!: string | null;
  show_effect!: string | null;
  name!: string;
  get_des!: string;
  offset!: Pair;
}

/** Weapon appearances. */
export class VQWeaponAppearance extends Base {
  id!: number;
  name!: string;
  fashion_type!: number;
  gender!: number;
  icon!: string;
  slotRes!: string[];
  slotsName!: string[];
  attribute!: AttrPair[] | null;
  unlockType!: number;
  skill1!: number | null;
  skill2!: number | null;
  skill3!: number | null;
  skill4!: number | null;
  skill5!: number | null;
  quality!: number;
  skill_icon!: string | null;
  activate_cost!: number | null;
  start_cost!: number | null;
  rechange!: ItemPair[] | null;
  get_des!: string;
}

/** Look of a weapon by its icon. */
export class VQWeaponChange extends Base {
  iconName!: string;
  weaponAppearanceID!: number;
}

/** Wing motion for each motion of the hero. */
export class VQWingActSet extends Base {
  id!: number;
  charaAction!: string;
  wingAction!: string;
}
