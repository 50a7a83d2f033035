import { Base } from "../Base";
import type { Drop, ItemPair, Pair } from "../cells";

/** Goals of the mine carts. */
export class VQActivityMineCarStandard extends Base {
  id!: number;
  layer!: number;
  train!: number;
  reward!: ItemPair[];
}

/** Digging levels. */
export class VQActivitymine extends Base {
  id!: number;
  level!: number;
  gem_num!: Pair[];
  other_site!: Drop[];
  boom!: number;
}

/** Digging layer rewards. */
export class VQActivitymineShop extends Base {
  id!: number;
  type!: number;
  layer!: number;
  cost!: ItemPair[] | null;
  recharge_id!: number | null;
  reward!: ItemPair[];
  show!: number;
  name!: string;
}

/** Gem spots of the digging grid. */
export class VQActivitymineSpot extends Base {
  id!: number;
  gem_id!: number;
  spot_num_x!: number;
  spot_num_y!: number;
  quality!: number;
  probability!: number[] | null;
  reward!: ItemPair[] | null;
}

/** Layers of the mine-cart activity: the train, its five cars and the cost item. */
export class VQActivityminecar extends Base {
  id!: number;
  layer!: number;
  train!: number;
  car1!: Pair[] | null;
  car2!: Pair[] | null;
  car3!: Pair[] | null;
  car4!: Pair[] | null;
  car5!: Pair[] | null;
  costitem!: ItemPair[];
}

/** Event weight and event caps of each layer of the mine-cart activity. */
export class VQActivityminecarEvent extends Base {
  layer!: number;
  event_weight!: Pair[];
  layer_max_count!: number;
  singal_max_count!: number;
}

/** The mine-cart activity's shop. */
export class VQActivityminecarShop extends Base {
  id!: number;
  type!: number;
  layer!: number;
  cost!: ItemPair[] | null;
  recharge_id!: number | null;
  reward!: ItemPair[];
  show!: number;
  name!: string;
}

/** Items of a mine-cart spot: the initial item and three promotion items. */
export class VQActivityminecarSpot extends Base {
  id!: number;
  item_initial!: ItemPair[];
  item_promote1!: ItemPair[];
  item_promote2!: ItemPair[];
  item_promote3!: ItemPair[];
}

/** Boxes that a boom can yield: grade, play level, quality, item, rate and effect. */
export class VQBoomBox extends Base {
  id!: number;
  grade!: number;
  playlevel!: number;
  quality!: number;
  item_id!: number;
  rate!: number;
  effect!: string;
}

/** Daily boom rewards: boom count, reward, shown reward and unlock. */
export class VQBoomDaily extends Base {
  id!: number;
  boom_time!: number;
  reward!: ItemPair[];
  reward_show!: ItemPair[];
  reward_unlock!: number[];
}

/** Hint events of a boom. */
export class VQBoomHint extends Base {
  id!: number;
  grade!: number;
  playlevel!: number;
  type!: number;
  quality!: number;
  name!: string;
  desc!: string;
  monster_id!: number | null;
  mainlevel_id!: number | null;
  reward!: ItemPair[] | null;
  npc_pic!: string | null;
  npc_name!: string | null;
  goods!: ItemPair[] | null;
  cost!: ItemPair[] | null;
  discount!: number | null;
  rate!: number;
  last_time!: number;
  range!: number[];
  icon!: string;
}

/** Dungeon hints: level, room, main level, reward, text and pictures. */
export class VQBoomHintDungeon extends Base {
  id!: number;
  level!: number;
  roomId!: number;
  mainlevelId!: number;
  reward!: ItemPair[];
  des!: string;
  pic!: string;
  bg!: string;
}

/** Monster hints: grade, level, main level, reward, shown items, text, pictures and power. */
export class VQBoomHintMonster extends Base {
  id!: number;
  grade!: number;
  level!: number;
  mainlevelId!: number;
  reward!: ItemPair[];
  itemShow!: ItemPair[];
  des!: string;
  pic!: string;
  bg!: string;
  power!: number;
}

/** Merchant hints: quality, geology, goods, cost and discount. */
export class VQBoomHintShop extends Base {
  id!: number;
  quality!: number;
  geologyId!: number;
  goods!: ItemPair[];
  cost!: ItemPair[];
  discount!: number;
}

/** Boom draw rates: grade, kind, quality, icon, reward, rate and switch. */
export class VQBoomRate extends Base {
  id!: number;
  grade!: number;
  type!: number;
  quality!: number;
  icon!: string;
  reward!: ItemPair[] | null;
  rate!: number;
  if_open!: number;
}

/** Event kinds of the boom: view, collection and its group, and resource. */
export class VQBoomRateSetting extends Base {
  id!: number;
  type!: number;
  package!: string;
  collect!: number;
  collectsort!: number;
  res!: string;
}

/** Rates shown to the player for a boom grade. */
export class VQBoomRateshow extends Base {
  id!: number;
  boom_grade!: number;
  desc!: string;
  rate_show!: string;
  qua!: number;
  playlevel_range!: Pair;
}

/** Roulette rewards per grade and player level, with their rates. */
export class VQBoomRoulette extends Base {
  id!: number;
  grade!: number;
  player_lv!: number;
  reward!: ItemPair[];
  rate!: number;
}

/** Boom settings. */
export class VQBoomSetting extends Base {
  id!: number;
  cost!: ItemPair[];
  daily_limit!: number;
  crit_increase!: number;
  reset_num!: number;
  reset_reward!: ItemPair[];
  bg_pic!: string;
}

/** Special boom events: grade, boom count, kind, reward, item, hint, quality and reset. */
export class VQBoomSpecial extends Base {
  id!: number;
  grade!: number;
  boom_time!: number;
  type!: number;
  reward!: ItemPair[] | null;
  item_id!: number | null;
  hint_id!: number | null;
  quality!: number;
  if_reset!: number;
}

/** Extra rewards by steps explored. */
export class VQExploreEventExtra extends Base {
  id!: number;
  explore_val!: number;
  reward!: ItemPair[];
}

/** Treasure-digging maps. */
export class VQExploreEventWabao extends Base {
  id!: number;
  Dungeon!: string;
  chapteBg!: string;
  bg!: string;
  areaId!: number;
  turnBg!: string;
  turnName!: string;
  turnShow!: ItemPair[];
  name!: string;
  mapH!: number;
  mapW!: number;
  maxCount!: number[];
  oneCount!: number;
  item1!: number;
  reward1!: number;
  reward2!: number;
  times!: number[];
  reward3!: ItemPair[];
  special1Point!: number[];
  special1Item!: number;
  reward4!: number;
  special2Point!: number[];
  reward5!: number;
  reward6!: ItemPair[];
}

/** Quick claims of the idle cave. */
export class VQFastIdle extends Base {
  id!: number;
  cost!: ItemPair[] | null;
  monthCard!: number;
  time!: number;
}

/** God-idol progress rewards per big-world map: reward gears and up to fourteen rewards. */
export class VQGodidleReward extends Base {
  id!: number;
  mapId!: number;
  rewardGear!: number[];
  reward1!: ItemPair[];
  reward2!: ItemPair[];
  reward3!: ItemPair[] | null;
  reward4!: ItemPair[] | null;
  reward5!: ItemPair[] | null;
  reward6!: ItemPair[] | null;
  reward7!: ItemPair[] | null;
  reward8!: ItemPair[] | null;
  reward9!: ItemPair[] | null;
  reward10!: ItemPair[] | null;
  reward11!: ItemPair[] | null;
  reward12!: ItemPair[] | null;
  reward13!: ItemPair[] | null;
  reward14!: ItemPair[] | null;
}

/** Experience source of the idle rewards. */
export class VQIdleExp extends Base {
  id!: number;
  basicReward!: ItemPair[];
  rewardLimit!: number;
  bg!: string;
  fast!: number;
  fastTime!: number;
  fastCost!: ItemPair[];
  openId!: number;
}

/** Levels of the idle cave. */
export class VQIdleMainLv extends Base {
  mainLv!: number;
  eventId!: number;
  rate!: number;
  name!: string;
}

/** Sources of the idle rewards: reward, name, opening, display, order, background. */
export class VQIdleReward extends Base {
  id!: number;
  reward!: ItemPair[];
  name!: string;
  openId!: number;
  showId!: number;
  order!: number;
  bg!: string;
}

/** Levels of an idle reward source: required main level, upgrade cost, basic reward, cap. */
export class VQIdleRewardLv extends Base {
  id!: number;
  type!: number;
  lv!: number;
  mainLv!: number;
  cost!: ItemPair[];
  basicReward!: ItemPair[];
  rewardLimit!: number;
}

/** God idols of the big world by land: idle-reward increases, texts, look, god name, reward. */
export class VQIdleSideLv extends Base {
  id!: number;
  rewardUp!: ItemPair[];
  text!: string;
  pic!: string;
  spine!: string;
  scale!: number;
  reverse!: number;
  rewardUp2!: ItemPair[];
  text2!: string;
  godname!: string;
  geologyId!: number;
  reward!: ItemPair[];
  itemshow!: ItemPair[];
}

/** Rewards of the secret treasure room by area: reward id, cost and reward. */
export class VQMibaoshi extends Base {
  id!: number;
  areId!: number;
  rewardId!: number;
  consume!: ItemPair[] | null;
  reward!: ItemPair[];
}

/** Tomb notes: name, lands, lingbao step, collection stage. */
export class VQMojinNote extends Base {
  id!: number;
  name!: string;
  geologyId!: number[];
  lingbaoStep!: number;
  collectionStage!: number;
}

/** Areas of a tomb note. */
export class VQMojinNoteArea extends Base {
  id!: number;
  areaName!: string;
  areaNext!: number;
  geologyId!: number;
  pic!: string;
  function!: number[] | null;
  specialId!: number;
  task!: number[];
  reward!: ItemPair[];
}

/** Functions listed by the tomb notes: name, picture, kind, text. */
export class VQMojinNoteFunction extends Base {
  id!: number;
  name!: string;
  pic!: string;
  type!: number;
  desc!: string;
}

/** Lands of the tomb notes: name, picture, kind. */
export class VQMojinNoteGeology extends Base {
  id!: number;
  geologyName!: string;
  pic!: string;
  type!: number;
}

/** Timed boxes: name, opening time, help count and help time. */
export class VQTimeBox extends Base {
  id!: number;
  name!: string;
  opentime!: number;
  helpcount!: number;
  helptime!: number;
}

/** Treasure pot levels. */
export class VQTreasurepot extends Base {
  pot_lv!: number;
  need!: ItemPair[];
  up_time!: number;
  quality_rate!: number[];
  quality_rate2!: number[];
  quality_elite_rate!: number[];
  quality_elite_rate2!: number[];
  pet_quality_rate!: number[];
  extra_reward1!: ItemPair[];
  extra_reward2!: ItemPair[] | null;
  extra_reward3!: ItemPair[] | null;
  extra_reward_val!: number[];
  extra_reward_show!: ItemPair[];
  extra_reward_unlock!: number[];
  super_reward!: ItemPair[] | null;
  auto!: number;
}

/** Special finds of treasure digging: name, picture, texts. */
export class VQWabaoSpecial extends Base {
  id!: number;
  name!: string;
  picture!: string;
  word!: string;
  buttonWord!: string;
}

/** Wishes of treasure digging per map and wish number: reward and cost. */
export class VQWabaoXuyuanReward extends Base {
  id!: number;
  wabao_id!: number;
  times!: number;
  xuyuanReward!: ItemPair[];
  shopConsume!: ItemPair[];
}
