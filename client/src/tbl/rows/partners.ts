import { Base } from "../Base";
import type { AttrPair, ItemKey, ItemPair, Pair } from "../cells";

/** Idle places of the dog, one per chapter and area. */
export class VQDogPlace extends Base {
  id!: number;
  area_id!: number;
  chapterid!: number;
  chaptername!: string;
  pic!: string;
  power!: ItemPair[];
  box!: number;
  boxitem!: ItemKey[];
  boxitemweight!: number[];
  monsterid!: number[];
}

/** Random events of the dog on the partner idle page. */
export class VQDogPlaceEvent extends Base {
  id!: number;
  type!: number;
  typeweight!: number;
  para1!: number;
  para2!: number;
  eventweight!: number;
  eventdialog!: string | null;
}

/** Settings of idle placement. */
export class VQDogPlaceSetting extends Base {
  id!: number;
  afktime!: number;
  afkmaxtime!: number;
  fastafktime!: number;
  placepopup!: number;
  fastafknum!: number;
}

/** Prices of refreshing the errands. */
export class VQEtaskfresh extends Base {
  id!: number;
  cost!: number;
}

/** Special dispatch rewards by player level and task type, with rates. */
export class VQEtaskspreward extends Base {
  id!: number;
  playerlv!: number;
  type!: number;
  reward!: ItemPair[];
  rate!: number;
}

/** Gift items for partners: gift kind, experience, affinity experience, partner. */
export class VQFriendshipItem extends Base {
  item_id!: number;
  gift_type!: number;
  item_exp!: number;
  item_exp_love!: number;
  npc_id!: number | null;
}

/** Partners of the ledger. */
export class VQFriendshipLedger extends Base {
  id!: number;
  item!: ItemPair[];
  type!: number;
  npc_id!: number;
  name!: string;
  skin_id!: number;
  gift_type!: number;
  first_gift_dialog!: number;
  gift_dialog!: number;
  gift_reward!: ItemPair[];
  gift_spine!: string;
  sign!: number[];
  head!: string;
  element_tips!: string;
  star_attribute!: string[];
}

/** Affinity levels of each partner: experience, attributes, privilege, title, dispatch bonuses. */
export class VQFriendshipLevel extends Base {
  id!: number;
  npc_id!: number;
  level!: number;
  exp!: number;
  attribute!: AttrPair[];
  attribute_special!: AttrPair[] | null;
  privilegeId!: number[] | null;
  title_name!: string;
  title_quality!: number;
  etask!: number;
  exsuccess!: number;
}

/** Signs of partners. */
export class VQFriendshipSign extends Base {
  id!: number;
  name!: string;
}

/** Star levels of each partner. */
export class VQFriendshipStar extends Base {
  id!: number;
  npc_id!: number;
  star_level!: number;
  up_item!: ItemPair[] | null;
  attribute!: AttrPair[] | null;
  skill!: number | null;
  skill_lv!: number | null;
  skill_desc!: string;
  skill_simple_desc!: string;
  beizhu!: string;
}

/** Stories of each partner, unlocked by affinity level, with reward. */
export class VQFriendshipStory extends Base {
  id!: number;
  npc_id!: number;
  level!: number;
  story!: string;
  reward!: ItemPair[];
}

/** Dog looks: name, text, skin, travel skin, dialog picture, picture, view skin. */
export class VQPartnerAppearance extends Base {
  id!: number;
  name!: string;
  desc!: string;
  skin!: number;
  traveskin!: number;
  dialogPic!: string;
  pic!: string;
  uiSkin!: number;
  atkSkill!: number;
  specialSkill!: number;
}

/** Dog interactions: kind, parameter, dialog and time. */
export class VQPartnerInteract extends Base {
  id!: number;
  type!: number;
  para1!: number;
  dialog!: string;
  time!: number;
}

/** Spontaneous dog actions. */
export class VQPartnerInteractActive extends Base {
  id!: number;
  type!: number;
  para1!: number;
  active_spine!: string[];
  active_spine2!: string[];
  appear_weight!: number;
  appear_number!: number;
  reward!: ItemPair[];
  add_mood!: number;
  add_intimacy!: number;
}

/** Dog diary entries. */
export class VQPartnerInteractDiary extends Base {
  id!: number;
  type!: number;
  quality!: number;
  name!: string;
  desc!: string;
  diary_picture!: string;
  game!: Pair[];
  reward!: ItemPair[];
  start_reward!: ItemPair[];
}

/** Dog foods by item: satiety gained and its cap, text, mood and intimacy gained, reward, rate. */
export class VQPartnerInteractFood extends Base {
  item_id!: number;
  add_satiety!: number;
  satiety_max!: number;
  desc!: string;
  feed_mood!: number;
  feed_intimacy!: number;
  reward!: ItemPair[];
  rate!: number;
}

/** Dog-house furniture by slot. */
export class VQPartnerInteractFurniture extends Base {
  id!: number;
  type!: number;
  quality!: number;
  name!: string;
  desc!: string;
  picture!: string | null;
  furniture_attribute!: AttrPair[] | null;
  furniture_value!: number;
  item_id!: number | null;
  condition!: number | null;
  furniture_weight!: number | null;
  furniture_spine!: string[] | null;
  sick_spine!: string[] | null;
  die_spine!: string[] | null;
  furniture_time!: number | null;
  furniture_mood!: number | null;
  playSpine!: string | null;
}

/** Further furniture entries: animation, value, attribute and reward. */
export class VQPartnerInteractFurnitureL extends Base {
  id!: number;
  spine!: string | null;
  value!: number;
  attribute!: AttrPair[];
  reward!: ItemPair[];
}

/** Intimacy levels with the dog. */
export class VQPartnerInteractIntimacy extends Base {
  id!: number;
  level_exp!: number | null;
  level_attribute!: AttrPair[] | null;
  diary_quality!: number[];
  diary_quality_rate!: number[];
  reward!: ItemPair[] | null;
}

/** Mood bands of the dog: interval, intimacy degree, skill, name, text and colour. */
export class VQPartnerInteractMood extends Base {
  id!: number;
  mood_interval!: Pair;
  degree_of_intimacy!: number;
  skill_id!: number;
  mood_name!: string;
  mood_desc!: string;
  mood_color!: string;
}

/** Satiety bands of the dog: interval, mood gain, name, text, colour and mood cap. */
export class VQPartnerInteractSatiety extends Base {
  id!: number;
  satiety_interval!: Pair;
  up_mood!: number;
  satiety_name!: string;
  satiety_desc!: string;
  satiety_color!: string;
  mood_max!: number;
}

/** Settings of the dog's care. */
export class VQPartnerInteractSetting extends Base {
  id!: number;
  sick_time!: number;
  home_number!: number;
  home_time!: number;
  pet_mood_time!: number;
  dead_gold!: ItemPair[];
  satiety_time!: number[];
  feed_number!: number;
  satiety_max!: number;
  satiety_sick!: number;
  die_time!: number;
  cure!: number[];
  pet_number!: number;
  pet_mood!: number;
  pet_reward!: ItemPair[];
  feed_reward!: ItemPair[];
  like_number!: number;
  like_reward!: ItemPair[];
  interact_number!: number;
  interact_reward!: ItemPair[];
  share_reward!: ItemPair[];
  first_furniture!: number[];
  feed_gifts!: [feedings: number, item: ItemKey, count: number][];
}

/** Dog shop goods: intimacy level needed, item, cost, limit kind and purchase limit. */
export class VQPartnerInteractShop extends Base {
  id!: number;
  intimacy_level!: number;
  itemid!: ItemPair[];
  cost!: ItemPair[];
  limit_type!: number;
  purchase_limit!: number;
}

/** Dog ornaments. */
export class VQPartnerOrnament extends Base {
  id!: number;
  ornament_type!: number;
  ornament_type_number!: number;
  ornament_quality!: number;
  name!: string;
  desc!: string;
  ornament_picture!: string;
  ornament_attribute!: AttrPair[];
  item_id!: number;
}

/** Dog settings (one row): name, looks, starting level, experience and attributes. */
export class VQPartnerSetting extends Base {
  id!: number;
  name!: string;
  appearance!: number[];
  initLevel!: number;
  initExp!: number;
  initProp!: AttrPair[];
}

/** Slots of the dog wheel: kind, cost, shown item, reward and weight. */
export class VQPartnerTurntable extends Base {
  id!: number;
  type!: number;
  cost!: ItemPair[];
  show_item!: ItemPair[];
  reward!: ItemPair[];
  weight!: number;
}

/** Rewards for turns of the dog's wheel. */
export class VQPartnerTurntableAdd extends Base {
  id!: number;
  count!: number;
  reward!: ItemPair[];
}

/** Extra weights of the dog wheel by kind: kind name, item and weight. */
export class VQPartnerTurntableAddWeight extends Base {
  id!: number;
  type!: number;
  type_name!: string;
  item!: ItemKey[];
  type_weight!: number;
}

/** Special outcomes of the dog wheel: draw number, kind, forced entry, reward and reset flag. */
export class VQPartnerTurntableSpecial extends Base {
  id!: number;
  number!: number;
  type!: number;
  must_id!: number;
  reward!: ItemPair[];
  if_reset!: number;
}

/** Social limits (one row). */
export class VQRelationshipFriend extends Base {
  id!: number;
  friend_max!: number;
  apply_max!: number;
  recommend_max!: number;
  search_max!: number;
  daily_friendly!: number;
  daily_feed_friendly!: number;
  stranger_chat!: number;
  feed_max!: number;
  giveup_feed!: number;
  feed_need!: number;
  world_level!: number;
  private_level!: number;
  friend_level!: number;
  kuafu_open!: number;
  server_group!: number[];
  rank_server_group!: Pair;
  kuafu_open_level!: number;
  kua_open_time!: number;
  kua_recommend!: number;
}

/** Friendship levels with a friend's dog: level, requirement, friendliness, feeding and reward. */
export class VQRelationshipFriendDog extends Base {
  id!: number;
  level!: number;
  need!: number;
  friendly!: number;
  feed!: number;
  reward!: ItemPair[] | null;
}

/** Gifts to friends: item, friendliness gained, daily maximum and mail. */
export class VQRelationshipGift extends Base {
  id!: number;
  item!: number;
  friendly!: number;
  daily_max!: number;
  mail!: number;
}
