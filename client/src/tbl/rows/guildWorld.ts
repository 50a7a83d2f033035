import { Base } from "../Base";
import type { AttrMap, ItemPair, Pair } from "../cells";

/** Settings of the guild cave. */
export class VQCave extends Base {
  id!: number;
  level_limit!: number;
  reward!: ItemPair[];
  double_rate!: Pair[];
  item_max!: number;
  recovery_time!: number;
  save!: number;
  mail!: number;
  boom_rate!: number;
  sale!: Pair[];
}

/** Maps of the guild cave. */
export class VQCaveMap extends Base {
  id!: number;
  map_id!: number;
  size!: Pair;
  plan!: number;
  sum!: number;
  shape1!: number;
  shape1_size!: number;
  shape1_xy!: Pair[];
  shape2!: number;
  shape2_size!: number;
  shape2_xy!: Pair[];
  shape3!: number | null;
  shape3_size!: number | null;
  shape3_xy!: Pair[] | null;
  shape4!: number | null;
  shape4_size!: number | null;
  shape4_xy!: Pair[] | null;
  shape5!: number | null;
  shape5_size!: number | null;
  shape5_xy!: Pair[] | null;
}

/** Layers of the guild cave: map, guild reward and reward. */
export class VQCavePallet extends Base {
  leve!: number;
  map_id!: number;
  guild_reward!: ItemPair[];
  reward!: ItemPair[];
}

/** Resources of the guild cave: name, shape, shop and count. */
export class VQCaveRrs extends Base {
  id!: number;
  name!: string;
  shape!: Pair[];
  shop_id!: number;
  count!: number;
}

/** Goods of the guild cave. */
export class VQCaveShop extends Base {
  id!: number;
  itemid!: ItemPair[];
  price!: ItemPair[];
  cost!: ItemPair[];
  limit_type!: number;
  purchase_limit!: number;
  limit!: number;
}

/** Rally settings: size, times, speed, automatic rallies, bosses. */
export class VQGuildAssemble extends Base {
  id!: number;
  assemblenumber!: number;
  assembletime!: number[];
  assemblespeed!: number;
  autoopentime!: Pair[];
  autotime!: number;
  assemblecannumber!: number;
  assembletype!: number[];
  assemble_bosstime!: number;
  assembled_boss_number!: number;
}

/** Guild escort goods by title level and quality. */
export class VQGuildEscortgoods extends Base {
  id!: number;
  cLv!: number;
  quality!: number;
  name!: string;
  spine!: string;
  scale!: number;
  time!: number;
  reward!: ItemPair[];
  reward_weight!: number[];
  point!: number;
  steal_number!: number;
  steal_point!: number;
  adventure_number!: number[];
  adventure_number_weight!: number[];
  monster!: number;
  exp!: number;
}

/** Advertised escort goods by quality: texts, rewards, weight. */
export class VQGuildEscortgoodsAd extends Base {
  id!: number;
  quality!: number;
  name!: string;
  desc!: string;
  reward!: ItemPair[];
  reward_show!: ItemPair[];
  weight!: number;
}

/** Escort levels: experience and quality weights. */
export class VQGuildEscortgoodsLevel extends Base {
  id!: number;
  exp!: number;
  quality_weight!: Pair[];
  quality_weight1!: Pair[];
  quality_weight2!: Pair[];
  quality_weight3!: Pair[];
  quality_weight4!: Pair[];
  quality_weight5!: Pair[];
}

/** Escort ranking rewards by ranking kind and rank. */
export class VQGuildEscortgoodsRank extends Base {
  id!: number;
  type!: number;
  rank!: Pair;
  rank_reward2!: ItemPair[];
  rank_reward2_show!: ItemPair[];
}

/** Guild escort settings. */
export class VQGuildEscortgoodsSetting extends Base {
  id!: number;
  level_exp_limit!: number;
  refresh!: ItemPair[];
  max_steal!: number;
  point_item!: number;
  free_attack!: number;
  pay_attack!: number;
  pay_cost!: ItemPair[];
  personal_mail!: number;
  guild_mail!: number;
  server!: number[];
  daily_number!: number;
  find_car!: number;
  last_time!: number;
  item_id!: number;
  daily_start!: number[];
  daily_end!: number[];
  week_offset!: number;
  activity_cycle!: number;
  chat_lasttime!: number;
}

/** Forbidden-land bosses of the guild. */
export class VQGuildForbiddenLandBoss extends Base {
  id!: number;
  monster_group!: number;
  name!: string;
  monster_group_id!: number;
  monster_show!: number;
  monster_size!: number;
  room_size!: number;
  blood_count!: number;
  main_bg!: string;
  fight_bg!: string;
  readyroom_bg!: string;
  agree_bg!: string;
  monster_sign!: [string, number][];
  soundId!: number;
  fight_bgm!: number;
  main_bgm!: number;
  TeamRecruitBg!: string;
  monster_room_id!: number;
  boss_reward!: ItemPair[];
  boss_reward_show!: ItemPair[];
  power!: number;
  show_skill!: number[];
}

/** Recruiting lines for the forbidden land. */
export class VQGuildForbiddenLandBossChat extends Base {
  id!: number;
  recruitment!: string;
}

/** Forbidden-land boss ranking rewards by ranking kind and rank. */
export class VQGuildForbiddenLandBossRank extends Base {
  id!: number;
  type!: number;
  rank!: Pair;
  rank_reward2!: ItemPair[];
  rank_reward2_show!: ItemPair[];
}

/** Forbidden-land boss rewards by monster group, with rates. */
export class VQGuildForbiddenLandBossReward extends Base {
  id!: number;
  monster_group!: number;
  reward!: ItemPair[];
  reward_rate!: number[];
}

/** Forbidden-land boss settings: text, fight time limits, mails, rest time. */
export class VQGuildForbiddenLandBossSet extends Base {
  id!: number;
  game_describe!: string;
  limit_fighttime!: number;
  attack_time!: number;
  person_mail!: number;
  guild_mail!: number;
  rest_time!: Pair[];
  kill_reward_mail!: number;
}

/** Unlock days of the forbidden-land boss monster groups. */
export class VQGuildForbiddenLandBossUnlock extends Base {
  id!: number;
  monster_group!: number;
  unlock_day!: number;
}

/** Settings of the guild contest. */
export class VQGuildGVG extends Base {
  id!: number;
  on_off!: number;
  week_offset!: number;
  restBegin_week!: number;
  groupEnd_week!: number;
  groupEnd_time!: number[];
  staminaMax!: number;
  matchTime!: number[];
  need!: number;
  mail!: number[];
}

/** Divisions of the guild league. */
export class VQGuildGVGRank extends Base {
  rankId!: number;
  matchingRange!: Pair;
  identity1Num!: number;
  identity2Num!: number;
  identity3Num!: number;
  advanceRank!: number;
  demoteRank!: number;
  reward!: ItemPair[];
  winReward!: ItemPair[];
  beizhu!: string;
}

/** Guild radar targets by level, quality and kind. */
export class VQGuildRadar extends Base {
  id!: number;
  level!: number;
  quality!: number;
  type!: number;
  name!: string;
  des!: string;
  resmonster!: number;
  showmonster!: number;
  scale!: number;
  offset!: Pair;
  icon!: string;
  res!: string;
  life!: number;
  time!: number;
  reward!: ItemPair[];
  slg_reward!: ItemPair[];
  showreward!: ItemPair[];
  monsterGroup!: number;
  power!: number;
}

/** Guild radar levels: refresh counts, experience, quality rates, rewards, refresh time. */
export class VQGuildRadar1 extends Base {
  level!: number;
  rate!: number;
  norrefresh!: number;
  aidrefresh!: number;
  uprefresh!: number;
  exp!: number;
  need!: number;
  qualityrate!: Pair[];
  reward!: ItemPair[];
  reward_show!: ItemPair[];
  refres_time!: number;
}

/** Ruin refresh by title level: star, refresh kind, weights by event kind, number refreshed. */
export class VQGuildRuinHunt extends Base {
  id!: number;
  title_level!: number;
  star!: number;
  fresh_type!: number[];
  type_weight!: number[];
  fresh_number!: number;
}

/** Ruin events by star level. */
export class VQGuildRuinHuntEvent extends Base {
  id!: number;
  star_level!: number;
  type!: number;
  name!: string;
  desc!: string;
  res!: string;
  scale!: number;
  offset!: Pair;
  gather_time!: number;
  march_time!: number;
  back_time!: number;
  reward!: ItemPair[];
  help_reward!: ItemPair[];
  loot_reward!: ItemPair[];
}

/** Ruin hunt settings. */
export class VQGuildRuinSetting extends Base {
  id!: number;
  help_number!: number;
  loot_number!: number;
  ruins_loot!: number;
  fresh_item!: ItemPair[];
  fresh_gold!: ItemPair[];
  fresh_guildtime!: number;
  trap_key!: number;
  trap_number!: number;
  maill_id!: number;
  queue_max!: number;
  max_show!: number;
  fresh_time!: number[];
  share_time!: number;
}

/** Rewards of the ruin traps by trap kind. */
export class VQGuildTrapReward extends Base {
  trap_type!: number;
  trap_desc!: string;
  trap_reward!: ItemPair[];
  trap_rewardshow!: ItemPair[];
}

/** Guild war report entries. */
export class VQGuildWarReport extends Base {
  id!: number;
  type!: number;
  subtype!: number;
  para1!: number;
  para2!: number;
  para3!: number;
  name!: string;
  desc!: string;
  pic!: string;
  rewarddesc!: string;
}

/** Weakening tower of the spirit crusade: levels and suppression effect. */
export class VQGuildWeakenTower extends Base {
  id!: number;
  towerLevel!: number;
  Upneedexp!: number;
  suppressionEffect!: number;
}

/** Places of the guild-world map. */
export class VQGuildWorld extends Base {
  id!: number;
  name!: string;
  res!: string;
  range!: number;
  position!: number[];
}

/** Guild-world activities: opening rule, times, rewards, daily attacks, preview. */
export class VQGuildWorldActivity extends Base {
  id!: number;
  name!: string;
  buttonname!: string;
  type!: number;
  typepara!: number;
  opentime!: string[];
  closetime!: string[];
  openweek!: number[];
  rest!: number;
  activityreward!: ItemPair[];
  showactivityreward!: ItemPair[];
  dailyattacktime!: number;
  eachrefreshrangemonsternumber!: number;
  uiName!: string;
  previewtime!: number;
  previewpic!: string;
  previewname!: string;
  order!: number;
  show!: number;
}

/** Timing of the sandworm boss. */
export class VQGuildWorldActivitySetting extends Base {
  id!: number;
  boss_set_time!: number[];
  boss_duration_time!: number;
}

/** War drums of the sandworm boss: rarity, attribute, weight, effect. */
export class VQGuildWorldBossDrum extends Base {
  id!: number;
  type!: number;
  rarity!: number;
  attribute_id!: string;
  weight!: number;
  effect!: number;
  name!: string;
  desc!: string;
}

/** Ranking rewards of the sandworm boss. */
export class VQGuildWorldBossRank extends Base {
  id!: number;
  rank!: Pair;
  rank_reward!: ItemPair[];
  rank_reward_show!: ItemPair[];
}

/** Damage stage rewards of the sandworm boss. */
export class VQGuildWorldBossReward extends Base {
  id!: number;
  monster_id!: number;
  type!: number;
  rewardStage!: number;
  pointInterval!: number;
  reward!: ItemPair[];
  showReward!: ItemPair[];
}

/** Sandworm boss settings: banner, mails, participations, power, drums. */
export class VQGuildWorldBossSetting extends Base {
  id!: number;
  bannerPreview!: string[];
  bannerIntervalTime!: number;
  bannerDes!: string[];
  picture!: string[];
  pictureDes!: string[];
  emailID!: number;
  participationFrequency!: number;
  person_mail!: number;
  level_power!: Pair[];
  prop_up!: Pair[];
  power!: number;
  rank_mail!: number;
  choose_cd!: number;
  point!: number[];
  drum_number!: number[];
  activity_time_begin!: Pair[];
}

/** Guild radar events: look, durations, rewards, monster group, power. */
export class VQGuildWorldExplore extends Base {
  id!: number;
  level!: number;
  quality!: number;
  type!: number;
  name!: string;
  des!: string;
  showmonster!: number;
  scale!: number;
  offset!: Pair;
  ui_r_scale!: number;
  ui_r_offset!: Pair;
  icon!: string;
  res!: string;
  resspine!: string;
  time!: number;
  marchingtime!: number;
  backtime!: number;
  reward!: ItemPair[];
  showreward!: ItemPair[];
  monsterGroup!: number;
  power!: number;
  para!: number;
  marchingtype!: number;
}

/** Radar levels: quality rates, rewards, stamina. */
export class VQGuildWorldExplore1 extends Base {
  level!: number;
  rate!: number;
  uprefresh!: number;
  exp!: number;
  need!: number;
  qualityrate!: Pair[];
  extra_qualityrate!: Pair[];
  extra_eventweight!: Pair[];
  reward!: ItemPair[];
  reward_show!: ItemPair[];
  strength!: number;
  strengthtime!: number;
  unionexp!: number;
}

/** Fixed radar events of fog areas. */
export class VQGuildWorldExploreFixed extends Base {
  id!: number;
  Explore_id!: number;
  fog_id!: number;
  monster!: number;
}

/** Radar settings: event caps, stamina, help and battle events, travel times. */
export class VQGuildWorldExploreSetting extends Base {
  id!: number;
  maxeventnumber!: number;
  needstrength!: number;
  helpevent!: number;
  battleevent!: number;
  battleeventnumber!: number;
  helpeventtime!: number;
  slow_type!: number[];
  quick_type!: number[];
  slow_travel_time!: number;
  none_fog!: number;
  task_function!: number;
  task_dialog!: number;
  strength_daily_time!: number[];
  chat_lasttime!: number;
}

/** Golden-pig reward stages by point interval. */
export class VQGuildWorldGoldenPig extends Base {
  id!: number;
  type!: number;
  stage!: number;
  pointinterval!: Pair;
  reward!: ItemPair[];
  showreward!: ItemPair[];
}

/** Maps of the guild world. */
export class VQGuildWorldMap extends Base {
  id!: number;
  name!: string;
  file!: string;
  bg!: string;
}

/** Guild-world monsters: kinds, look, level, monster group, rewards. */
export class VQGuildWorldMonster extends Base {
  id!: number;
  name!: string;
  type!: number;
  subtype1!: number;
  subtype!: number;
  group!: number;
  res!: string;
  showmonster!: number;
  scale!: number;
  scale1!: number;
  range!: number;
  level!: number;
  monstergroup!: number;
  firstreward!: ItemPair[] | null;
  reward!: ItemPair[] | null;
  monstertime!: number;
  showreward!: ItemPair[];
  desc!: string;
  descpic!: string;
  power!: number;
  attackcount!: number;
  specialmonsterattribute!: AttrMap | null;
  lead_reward!: ItemPair[] | null;
  join_reward!: ItemPair[] | null;
  offset!: Pair;
  redenvelope!: number | null;
  help_reward!: ItemPair[] | null;
}

/** Monster-invasion tasks. */
export class VQGuildWorldMonsterInvade extends Base {
  id!: number;
  type!: number;
  condition!: number;
  taskdesc!: string;
  reward!: ItemPair[];
  order!: number;
}

/** Guild reward multiplier of the sandworm boss by damage. */
export class VQGuildWorldMvpReward extends Base {
  id!: number;
  pointInterval!: Pair;
  multiplying_power!: number;
}

/** Guild-world resource points: look, collection count, rewards. */
export class VQGuildWorldResource extends Base {
  id!: number;
  name!: string;
  type!: number;
  res_spine!: string;
  scale!: number;
  scale1!: number;
  offset!: Pair;
  range!: number;
  level!: number;
  collect_count!: number;
  reward!: ItemPair[];
  monstertime!: number;
  showreward!: ItemPair[];
}

/** Settings of the guild world. */
export class VQGuildWorldSetting extends Base {
  id!: number;
  areastartpoint!: [number, number];
  mapgrid!: [number, number];
  conversion!: number[];
  attackcountlimit!: number;
  attackcountrecover!: number;
  callcount!: number;
  callcost!: ItemPair[];
  extra_collect_cd!: number;
  star_interval!: Pair;
  giftchip_331!: number;
  giftchip_2605!: number;
  giftchip_2606!: number;
  giftchip_2607!: number;
  giftchip_2608!: number;
  giftchip_2609!: number;
}

/** Guild-world unlock prompts: dialog and function opened. */
export class VQGuildWorldUnlock extends Base {
  id!: number;
  desc!: string;
  dialog!: number;
  unlock_function!: number;
}

/** Fog areas of the guild world. */
export class VQGuildWorldUnlockFog extends Base {
  id!: number;
  unlock_typer!: number;
  fog_size!: Pair;
  fog_corrinate!: number[];
  unlock_system!: number;
  dialog!: number[];
  fog_front!: number;
  task_id!: number;
  level!: number;
  reward!: ItemPair[] | null;
  function_on!: number;
  fog_architecture!: number;
  scale!: number;
  offset!: Pair;
  center_point!: number;
  near_video!: number;
  go_time!: number;
  back_time!: number;
  interval_time!: number;
  go_npc!: number[] | null;
  go_dialog!: string | null;
  back_npc!: number[] | null;
  back_dialog!: string | null;
  activity_id!: number;
}

/** Laying spirits to rest on the guild map. */
export class VQGuildWorldchaodu extends Base {
  aid!: number;
  des!: string;
}

/** Guild-world mines: look, speed, rewards. */
export class VQGuildWorldmine extends Base {
  id!: number;
  name!: string;
  type!: number;
  level!: number;
  des!: string;
  res!: string;
  range!: number;
  speed!: number;
  reward!: ItemPair[];
  restime!: number;
  showreward!: ItemPair[];
  descpic!: string;
}

/** Guild-world map objects: look and placement. */
export class VQGuildWorldres extends Base {
  id!: number;
  name!: string;
  type!: number;
  range!: number;
  position!: number[];
  spine_res!: string | null;
  icon_res!: string;
  offset!: Pair | null;
  scale!: number | null;
}

/** Mirage caravan settings in one row. */
export class VQMirage extends Base {
  id!: number;
  sign_time!: number[];
  open_time!: number;
  over_time!: number;
  car_time!: number;
  interval_time!: number;
  go_time!: number;
  come_time!: number;
  car_reward!: ItemPair[];
  email!: number;
  level_limit!: number;
  guild_time!: number;
  self_car!: number;
  guild_car!: number;
  box_number!: number;
  gift!: ItemPair[];
  giftneeds!: ItemPair[];
  extra_reward!: ItemPair[];
  extraReward_rate!: number[];
  extraReward_max!: number;
  extraReward_open!: number;
  extraReward_close!: number;
}

/** Mirage box limits: boxes, per quality, per type. */
export class VQMirageBox extends Base {
  id!: number;
  box_max!: number;
  quality_max!: number;
  type_max!: number;
}

/** Mirage box rewards. */
export class VQMirageBoxrard extends Base {
  id!: number;
  super_reward!: ItemPair[];
  GOLD_reward!: ItemPair[];
  silver_reward!: ItemPair[];
  copper_reward!: ItemPair[];
  type_limt!: number[];
  number_limt!: number[];
  rate!: number[];
  up_rate!: number[];
  gift!: ItemPair[];
}

/** Mirage cart grades by pet count: boxes, element. */
export class VQMirageCar extends Base {
  id!: number;
  pet!: number;
  box_number!: number;
  element!: number;
}

/** Mirage blessing gift steps: combined and own need, reward, display. */
export class VQMirageCarGift extends Base {
  id!: number;
  together_need!: number;
  need!: number;
  reward!: ItemPair[];
  show!: ItemPair[];
}

/** Check-in rewards of the mirage. */
export class VQMirageChekin extends Base {
  id!: number;
  redpacket!: string;
}

/** Gathering places of the mirage. */
export class VQMirageGather extends Base {
  id!: number;
  gather!: number;
}
