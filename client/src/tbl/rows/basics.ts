import { Base } from "../Base";
import type { AttrPair, Cell, ItemPair, Pair } from "../cells";

/** One unlock or upgrade condition. */
export class Upgradecondition extends Base {
  id!: number;
  type!: number;
  param1!: number;
  param2!: number;
  des!: string;
  jumpId!: number;
}

/** Achievements: kind, chain, counting mode and parameters, texts, reward, icon, jump module. */
export class VQAchievement extends Base {
  id!: number;
  type!: number;
  next!: number;
  achieve_type!: number;
  sub_type!: number;
  param1!: number;
  param2!: number;
  title!: string;
  desc!: string;
  reward!: ItemPair[];
  icon!: string;
  moduleID!: number;
  group!: number;
  openID!: number | null;
}

/** Become-stronger advice entries. */
export class VQBeStrong extends Base {
  id!: number;
  type!: number;
  system!: number;
  show_currency!: ItemPair[] | null;
  show_item!: ItemPair[] | null;
  show_time!: number;
  sub_type!: number;
  gamePanel!: number;
  note!: string;
  is_remonmen!: number;
  sort!: number;
  show_item2!: ItemPair[] | null;
  sor2t!: number;
}

/** One currency. */
export class VQCurrency extends Base {
  id!: number;
  name!: string;
  define!: string;
  icon!: string;
  dropIcon!: string | null;
  quality!: number;
  desc!: string;
  desc2!: string;
  link!: number[] | null;
  streamer!: number;
  outputid!: number;
}

/** Every function that opens by conditions. */
export class VQFunctionOpen extends Base {
  id!: number;
  desc!: string;
  require!: Pair[];
  add_param!: Cell;
  sort!: number;
  error!: string | null;
  switch!: number;
  img!: string;
  title!: string | null;
  descr!: string | null;
  preview!: number;
  previewSort!: number | null;
  reward!: ItemPair[] | null;
  icon!: string;
  panel!: number | null;
  dialog!: number | null;
}

/** Entries of the play-mode menu. */
export class VQGamePlay extends Base {
  id!: number;
  name!: string;
  combatType!: number;
  desc!: string;
  type!: number;
  bg!: string;
  cost!: ItemPair[] | null;
  order!: number;
  funcOpenId!: number;
  roundLimit!: number;
  winRules!: string;
  red!: string | null;
  isPVP!: number;
}

/** One item. */
export class VQItem extends Base {
  id!: number;
  id_past!: number | null;
  name!: string;
  icon!: string;
  dropIcon!: string | null;
  /** Its form goes by `type`; see tables/common/README.md. */
  effect!: (number | string)[][] | null;
  type!: number;
  args!: number[] | null;
  quality!: number;
  /** The title from which it is of use, where it comes earlier. */
  uselimit!: number | null;
  desc!: string;
  desc2!: string | null;
  usecount!: number | null;
  link!: number[] | null;
  red!: number | null;
  slot_rate!: Cell;
  outputid!: number;
  sort!: number;
  itemeffect!: Cell;
  spdropshow!: number | null;
  gold_buy!: ItemPair[] | null;
  daily_buy_limit!: number | null;
  boxItemShow!: ItemPair[] | null;
  remark!: string | null;
}

/** Hints shown while loading and beside items. */
export class VQItemHint extends Base {
  id!: number;
  type!: number;
  desc!: string;
}

/** Purchases of the material dungeon's items by type: reward, cost, daily limit. */
export class VQItemPurchase extends Base {
  type!: number;
  reward!: ItemPair[];
  cost!: ItemPair[];
  daily_limit!: number;
}

/** How an item is presented when shown alone. */
export class VQItemShow extends Base {
  id!: number;
  name!: string;
  showType!: number;
  itemId!: number;
  itemShowPic!: string;
  itemShowScale!: number;
  itemShowPic2!: string | null;
  itemShowScale2!: number | null;
  itemShowSpine!: string | null;
  itemSpineScale!: number | null;
  itemSpineActionOrder!: Cell;
  timeOverClose!: number;
  itemShowName!: string;
  itemShowDes!: string;
}

/** Kinds of items. */
export class VQItemType extends Base {
  type!: number;
  name!: string;
  tab!: number;
  sort!: number;
}

/** Deposits of each material type. */
export class VQMaterial extends Base {
  id!: number;
  type!: number;
  order_id!: number;
  total_vol!: number;
  fight_num!: number;
  lastfight_vol!: number;
  float_rate!: number;
}

/** Settings of each material type. */
export class VQMaterialSet extends Base {
  type!: number;
  cost_item!: ItemPair[];
  get_item!: ItemPair[];
  name!: string;
  map!: string;
  rank!: number;
  k_spine!: string;
  idle_res!: string;
  hit_res!: string;
  bg!: string;
  present!: string;
  dogsk!: string;
  name2!: string;
  pos!: number;
  module!: number;
  drop_config!: number[];
  sound!: number;
}

/** Currencies that the currency bar shows for each module: name, currency list, show flag. */
export class VQModule extends Base {
  id!: number;
  name!: string;
  resource_bar!: ItemPair[] | null;
  if_show!: number;
}

/** Ancient scrolls: background image, collection pieces, name and volume number. */
export class VQOldbook extends Base {
  id!: number;
  bg!: string;
  cangpin!: number[];
  name!: string;
  bookNum!: number;
}

/** Places where items can be obtained, listed in item tips. */
export class VQOutput extends Base {
  id!: number;
  icon!: string;
  desc!: string[];
  link!: number[];
  name!: string;
  open!: number[];
  beStrong!: number | null;
}

/** The player's titles. */
export class VQPlayerLevel extends Base {
  player_lv!: number;
  lv_name!: string;
  star_lv!: number;
  quality!: number;
  back_pic!: number;
  unlock_time!: number;
  rolelv_limit!: number;
  lingbaolv_limit!: number;
  etask_num!: number;
  privilegeId!: number[] | null;
  functionOpnId!: number[] | null;
  taskId!: number[] | null;
  prop!: AttrPair[] | null;
  reward!: ItemPair[] | null;
  maleAvatar!: number;
  femaleAvatar!: number;
}

/** Gift packs of the player levels. */
export class VQPlayerlevelGift extends Base {
  id!: number;
  unlock_level!: number;
  name!: string;
  cost!: ItemPair[] | null;
  recharge_id!: number | null;
  reward!: ItemPair[];
  discost!: number;
  limit_type!: number;
  limitcount!: number;
  zi!: string;
  res!: string;
  limit!: number;
}

/** What a new player starts with. */
export class VQPlayersetting extends Base {
  id!: number;
  name!: string;
  job!: number;
  skin!: number;
  skinScale!: number;
  initRoleProp!: AttrPair[];
  initChapter!: number;
  initLevel!: number;
  initPower!: number;
  initDeputy!: Cell;
  initBoxCount!: number;
  initEquipCount!: number;
  initDptCount!: number;
  initDeviceCount!: number;
  initDevice2Count!: number;
  initHuobi!: ItemPair[];
  initMainlevel!: number;
  initCollectionCount!: number;
  initItem!: ItemPair[];
}

/** Combat-power weights by attribute: rate, ignored amount, text, role level, level rates. */
export class VQPower extends Base {
  id!: number;
  type!: number;
  name!: string;
  attribute!: string;
  power_rate!: number;
  ign_number!: number;
  dec!: string;
  roleLevel!: number[] | null;
  level_rate!: number[];
}

/** Privileges granted by levels, artifacts and equipment. */
export class VQPrivilege extends Base {
  id!: number;
  privilegeName!: string;
  privilegeType!: number;
  sumType!: number;
  param1!: number;
  param2!: number;
  desc!: string;
  privilegeLv!: string | null;
  privilegeQuality!: number;
  if_refresh!: number;
}

/** Attribute definitions: key, unit, display, default value. */
export class VQProp extends Base {
  id!: string;
  name!: string;
  desc!: string;
  type!: number;
  unit!: string | null;
  colour!: string;
  desc2!: string;
  icon!: string;
  show!: number;
  show_order!: number;
  if_vs!: number;
  def_num!: number;
  reduceProportion!: Cell;
  messageshow!: number;
}

/** Quality grades: text colour, stroke colours, picture, effect and reward look. */
export class VQQuality extends Base {
  ID!: number;
  quality!: string;
  color!: string;
  stroke!: string;
  stroke2!: string;
  pic!: string;
  effect!: string | null;
  reward_interface!: number;
}

/** Resources that come back with time. */
export class VQResourceRecovery extends Base {
  typeId!: number;
  name!: string;
  funid!: number;
  reward!: ItemPair[];
  cost!: ItemPair[];
  day!: number;
}

/** Control of reward output per reward type. */
export class VQRewardMgr extends Base {
  id!: number;
  reward_type!: number;
  dec!: string;
  online_regular_rate!: number;
  online_limited_time!: number[] | null;
  online_limited_time2!: number[] | null;
  online_mod_rate!: number;
  offline_regular_rate!: number;
  offline_limited_time!: number[] | null;
  offline_limited_time2!: number[] | null;
}

/** Kinds of play that yield output: description, reward type, define key and five parameters. */
export class VQRewardType extends Base {
  id!: number;
  desc!: string;
  rewardType!: number;
  define!: string;
  param1!: number;
  param2!: number | null;
  param3!: number | null;
  param4!: number | null;
  param5!: number | null;
}

/** Cultivation levels of the role's parts. */
export class VQRoleCultivationLevel extends Base {
  id!: number;
  part_type!: number;
  grade!: number;
  level!: number;
  prop!: AttrPair[];
  cost!: ItemPair[] | null;
  event!: Cell;
}

/** What all three parts in one stage of cultivation give. */
export class VQRoleCultivationSuit extends Base {
  id!: number;
  grade!: number;
  props!: AttrPair[];
  icon!: string;
  type!: number;
}

/** The hero's attributes by level. */
export class VQRoleGrade extends Base {
  id!: number;
  materials!: ItemPair[] | null;
  prop!: AttrPair[];
}

/** Standard power, attack, defence and hit points per level. */
export class VQStdProp extends Base {
  lv!: number;
  power!: number;
  ATK!: number;
  DEF!: number;
  HP!: number;
}

/** The dog's values on a trip, by title. */
export class VQTravelProp extends Base {
  grade!: number;
  HPC!: number;
  ATT!: number;
  HPD!: number;
  point!: number;
  add!: AttrPair[];
}

/** Settings of the whole game: a text key and its value. */
export class z7z8 extends Base {
  id!: string;
  value!: number | Record<string, string> | number[];
}
