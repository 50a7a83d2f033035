import { Base } from "../Base";
import type { AttrPair, Cell, Drop, ItemKey, ItemPair, Pair } from "../cells";

/** Pieces of the pipe puzzle: name, text, kind, state, ports, colour and skin. */
export class DianluActors extends Base {
  id!: number;
  name!: string;
  desc!: string;
  type!: number;
  state!: number;
  yon!: string;
  color!: string | null;
  skin!: string | null;
}

/** Levels of the pipe puzzle. */
export class DianluLevel extends Base {
  id!: number;
  circuit!: string;
  setpieces!: Pair[];
  answer!: number[][];
  stepslimit!: number;
  task_id!: number;
  game_coin!: number;
  reward!: ItemPair[];
  picture!: string;
}

/** Monsters of turn-based battles: name, attributes, effect, ship type and hit effect. */
export class TrunBaseMonster extends Base {
  id!: number;
  name!: string;
  prop!: AttrPair[];
  eff_id!: number;
  shiptypeid!: number;
  hit_eff!: string;
}

/** Values of the player in turn-based fights. */
export class TrunBasePlayer extends Base {
  config_name!: string;
  value!: number | string;
  note!: string;
}

/** Tomb battles. */
export class VQAncientTombBattle extends Base {
  id!: number;
  monster_show!: number;
  monster_scale!: number;
  monster_level!: number;
  monster_group!: number;
  reward!: ItemPair[];
}

/** Weights of what the n-th opened cell of a tomb layer holds. */
export class VQAncientTombEvent extends Base {
  id!: number;
  group!: number;
  number!: number;
  type_weight!: Pair[];
}

/** One row per tomb layer. */
export class VQAncientTombExploration extends Base {
  id!: number;
  clv!: number;
  ticket!: ItemPair[];
  open_box!: number;
  map_lattice!: Pair;
  event_number!: number[];
  event_weight!: Pair[];
  smallbox_event_number!: number[];
  smallbox_event_weight!: Pair[];
  monster!: number[];
  treasure_reward!: number;
  first_quality!: number;
  pos!: Pair[];
  reward_show!: ItemPair[];
}

/** The tomb settings, one row, read through static properties of its. */
export class VQAncientTombSetting extends Base {
  id!: number;
  magnification!: number[];
  double_event!: number[];
  quality_event!: number[];
  node!: number[];
  hp_recover!: number;
  desc!: string;
  daily_give!: ItemPair[];
  daily_limit!: number;
  daily_buy!: ItemPair[];
  desc1!: string;
  empty_reward_weight!: number;
  empty_reward!: ItemPair[];
  show_clv!: number[];
}

/** Tomb skeleton animations. */
export class VQAncientTombSpine extends Base {
  id!: number;
  spine!: string;
  offset!: Pair;
  scale!: number;
}

/** Tomb treasures. */
export class VQAncientTombTreasure extends Base {
  id!: number;
  group!: number;
  treasure_type!: number;
  treasure_reward!: ItemPair[];
  treasure_rewardshow!: ItemPair[];
}

/** Floors of the boss tower. */
export class VQBossTower extends Base {
  id!: number;
  name!: string;
  bossType!: number;
  lock_img!: string;
  unlock_img!: string;
  level!: number;
  unlock!: number[];
  unlock_desc!: string;
  cost!: ItemPair[];
  quality!: number;
  type!: number;
  roomId!: number;
  mainLevelId!: number;
  boss_id!: number;
  model!: number;
  reward!: ItemPair[];
  reward1!: ItemPair[];
  need!: number;
  soundId!: number;
  skip!: number;
  power!: number;
  scale!: number;
  position!: Pair;
}

/** Price of each fight of a day in the boss tower. */
export class VQBossTowerChallenge extends Base {
  id!: number;
  cost!: ItemPair[];
}

/** Daily challenges. */
export class VQDailyChallenge extends Base {
  id!: number;
  cost!: ItemPair[];
}

/** Adventure events of a lap, with their weights. */
export class VQExpdAdventureEvent extends Base {
  id!: number;
  circle!: number;
  adventureid!: number;
  weight!: number;
}

/** Lap bonuses: added value, reward and shown reward. */
export class VQExpdCircle extends Base {
  id!: number;
  circleadd!: number;
  circlereward!: ItemPair[];
  circlerewardshow!: ItemPair[];
}

/** Course steps of the expedition: kind, group, step, name, picture and description. */
export class VQExpdCourse extends Base {
  id!: number;
  type!: number;
  group!: number;
  step!: number;
  name!: string;
  picname!: string;
  desc!: string;
}

/** Fights of a lap. */
export class VQExpdFight extends Base {
  id!: number;
  circle!: number;
  title!: string;
  battleorder!: number;
  rankfix1!: Pair;
  rankfix2!: Pair;
  rankfix3!: Pair;
  attribute1!: number;
  attribute2!: number;
  attribute3!: number;
  reward1!: ItemPair[];
  reward2!: ItemPair[];
  reward3!: ItemPair[];
  rewardshow1!: ItemPair[];
  rewardshow2!: ItemPair[];
  rewardshow3!: ItemPair[];
  buff!: AttrPair[];
}

/** Board maps: map cells, battle cells, event probability and room. */
export class VQExpdMap extends Base {
  id!: number;
  maplattice!: number[];
  battlelattice!: number[];
  eventprobability!: Pair[];
  roomid!: number;
}

/** Reward events of a lap, with their weights. */
export class VQExpdRewardEvent extends Base {
  id!: number;
  circle!: number;
  reward!: number;
  weight!: number;
}

/** Reward items of the board: reward, display and icon. */
export class VQExpdRewardItem extends Base {
  id!: number;
  reward!: ItemPair[];
  show!: ItemPair[];
  icon!: string;
}

/** Score rewards of the expedition: thresholds, rewards and shown rewards. */
export class VQExpdRewardPoint extends Base {
  id!: number;
  point!: number[];
  reward!: ItemPair[][];
  reward_show!: ItemPair[];
}

/** Expedition settings. */
export class VQExpdSetting extends Base {
  id!: number;
  dice!: number;
  dicetime!: number;
  dicenumbertime!: number;
  dicefirstnumber!: number;
  dicetimerecover!: number;
  battlefresh!: number;
  battlefresh1!: ItemPair[];
  tyoename!: string[];
  skip!: number;
  bgm!: number;
  dice_itemid!: number;
  dice_limitbuy!: number;
  dice_price!: ItemPair[];
  point!: Pair[];
  extra_crit!: number;
  extra_weight!: Pair[];
}

/** The expedition shop: item, cost and purchase limits. */
export class VQExpdShop extends Base {
  id!: number;
  itemid!: ItemPair[];
  cost!: ItemPair[];
  limit_type!: number;
  purchase_limit!: number;
}

/** Treasures of the expedition. */
export class VQExpdTreasure extends Base {
  id!: number;
  circle!: number;
  type!: number;
  subtype1!: string;
  subtype2!: number;
  name!: string;
  desc!: string;
  skillid!: number | null;
  rarity!: number;
  weight!: number;
  skillicon!: string;
  skillnumber!: number[];
  group!: number;
}

/** Board events: event, name, description and shown reward. */
export class VQExpdeventdesc extends Base {
  id!: number;
  event!: number;
  eventname!: string;
  eventdesc!: string;
  eventrewardshow!: ItemPair[] | null;
}

/** Layers of a land's tower. */
export class VQMainTower extends Base {
  id!: number;
  name!: string;
  landtype!: number;
  landlayer!: number;
  unlockid!: number;
  next_id!: number;
  need_grade!: number;
  needFight!: number;
  powerSupOn!: number;
  monsterGroup!: number;
  battleBg!: string;
  skip!: number;
  reward!: ItemPair[];
  mainLevelType!: number;
}

/** Extra rewards of main-line tower floors, in the. */
export class VQMainTowerExtrareward extends Base {
  task_id!: number;
  landtype!: number;
  landlayer!: number;
  extra_reward!: ItemPair[];
  extra_reward2!: ItemPair[];
}

/** Fairy abyss: free and paid refreshes and entries with their prices, rewards. */
export class VQMuteAbyss extends Base {
  ID!: number;
  freeRefrsh!: number;
  Refresh!: number;
  refreshGold!: number[];
  fteeAccess!: number;
  refreshAccess!: number;
  accessGold!: number[];
  free_reward!: ItemPair[];
  reward!: ItemPair[];
}

/** Floors of the silent tower by difficulty: power needed, monster group, rewards. */
export class VQMuteTower extends Base {
  id!: number;
  tower_id!: number;
  story!: number;
  storyLevel!: number;
  storyDifficulty!: number;
  storyBattlebg!: string;
  needPower!: number;
  monsterGroup!: number;
  showMonster!: number;
  monsterScale!: number;
  reward!: ItemPair[];
  fitstReward!: ItemPair[] | null;
  BattleRound!: number;
  skip!: number;
}

/** Opening days and times of the silent tower, with rewards. */
export class VQMutetowerTime extends Base {
  ID!: number;
  tower_Id!: number;
  open_day!: number[];
  on_time!: number[];
  des!: string;
  reward!: ItemPair[];
}

/** Storeys of the pet tower. */
export class VQPetTower extends Base {
  id!: number;
  storey!: number;
  storeyname!: string;
  storeybattleBg!: string;
  storeyneedpower!: number;
  showmonster1!: number;
  showmonster2!: number;
  showmonster3!: number;
  monsterscale1!: number;
  monsterscale2!: number;
  monsterscale3!: number;
  monstergroup1!: number;
  monstergroup2!: number;
  monstergroup3!: number;
  monstertype1!: number;
  monstertype2!: number;
  monstertype3!: number;
  reward!: ItemPair[];
  showreward!: ItemPair[];
  battleround!: number;
  buff!: number;
  skip!: number;
}

/** First-time rewards of the pet tower. */
export class VQPetTowerReward extends Base {
  id!: number;
  storey!: number;
  reward!: ItemPair[];
}

/** Pet tower settings (one row). */
export class VQPetTowerSetting extends Base {
  id!: number;
  pettype!: number[];
  pettypedesc!: string[];
  onbattle!: number;
  bufflimit!: number;
  storeyset!: number[];
  bgm!: number;
}

/** Pet tower shop goods: item, cost, limit kind and purchase limit. */
export class VQPetTowerShop extends Base {
  id!: number;
  itemid!: ItemPair[];
  cost!: ItemPair[];
  limit_type!: number;
  purchase_limit!: number;
}

/** Treasures (buff cards) offered between storeys. */
export class VQPetTowerTreasure extends Base {
  id!: number;
  type!: number;
  titlename!: string;
  titlepic!: string;
  name!: string;
  desc!: string;
  rarity!: number;
  para1!: string | null;
  para2!: number;
  add!: number | null;
  weight!: number;
}

/** Travel ports: title, type, port, need, map size, travel time. */
export class VQPortTravel extends Base {
  id!: number;
  task_title!: string;
  type!: number;
  port!: number;
  need!: ItemPair[];
  map_size!: Pair;
  travel_time!: number;
  init_del!: number;
  buy_act!: ItemPair[];
  buy_hp!: ItemPair[];
  open_leve!: number;
  prop_reduce!: number;
}

/** Examiners of the guild trial. */
export class VQQinLing extends Base {
  id!: number;
  name!: string;
  desc!: string;
  boss_id!: number;
  monsterGroup!: number;
  rewardStage!: number[];
  reward!: ItemPair[][];
  rankId!: number;
}

/** Fights of the guild trial's vault. */
export class VQQinLingFight extends Base {
  id!: number;
  name!: string;
  level!: number[];
}

/** Vault rewards: reward items and weights, eight reward intervals with their weights. */
export class VQQinlingBaoku extends Base {
  id!: number;
  baoku_reward_item!: ItemKey[];
  baoku_reward_weight!: number[];
  reward_imterval_1!: number[];
  reward_weight_1!: number[];
  reward_imterval_2!: number[];
  reward_weight_2!: number[];
  reward_imterval_3!: number[];
  reward_weight_3!: number[];
  reward_imterval_4!: number[];
  reward_weight_4!: number[];
  reward_imterval_5!: number[];
  reward_weight_5!: number[];
  reward_imterval_6!: number[];
  reward_weight_6!: number[];
  reward_imterval_7!: number[];
  reward_weight_7!: number[];
  reward_imterval_8!: number[];
  reward_weight_8!: number[];
}

/** Vault gift packs: reward, charge id, open, purchase limit, close. */
export class VQQinlingGift extends Base {
  id!: number;
  reward!: ItemPair[];
  chargeId!: number;
  open!: number;
  limitcount!: number;
  close!: number;
}

/** Vault ranking rewards: personal tiers with six rewards, guild tiers with four rewards. */
export class VQQinlingRank extends Base {
  id!: number;
  personal_ranking_tier!: Pair;
  personal_ranking_reward1!: ItemPair[];
  personal_ranking_reward2!: ItemPair[];
  personal_ranking_reward3!: ItemPair[];
  personal_ranking_reward4!: ItemPair[];
  personal_ranking_reward5!: ItemPair[] | null;
  personal_ranking_reward6!: ItemPair[] | null;
  guild_ranking_tier!: Pair;
  guild_ranking_reward1!: ItemPair[];
  guild_ranking_reward2!: ItemPair[];
  guild_ranking_reward3!: ItemPair[];
  guild_ranking_reward4!: ItemPair[] | null;
}

/** Trial settings in one row. */
export class VQQinlingSetting extends Base {
  id!: number;
  daily_start!: number;
  switch_time!: number;
  daily_end!: number;
  week_offset!: number;
  activity_cycle!: number;
  baoku_start!: number[];
  helpTime_number!: number;
  fight_max!: number;
  free_lowProps!: number;
  lowProps_damage!: number;
  highProps_damage!: number;
  baoku_hp!: number[];
  type2RewardGroup_num!: number;
  type2RewardGroup_get!: number;
  baoku_strycture!: number[];
  team_members!: number;
  battleRound!: number;
  mailId1!: number;
  mailId2!: number;
  pervate_invation_cd!: number;
  recruitment!: string;
  chat_lasttime!: number;
  charge_price!: ItemPair[];
}

/** Achievements of the restricted-area maze, with reward and action points. */
export class VQRestrictAchieve extends Base {
  id!: number;
  achieve!: number;
  reward!: ItemPair[];
  active!: number;
}

/** Levels of the restricted-area maze. */
export class VQRestrictArea extends Base {
  id!: number;
  level!: number;
  name!: string;
  map_number!: number;
  treasure!: number;
  active!: number;
  active_max!: number;
  active_recover!: number;
  map!: Pair[];
  reward_1!: Drop[];
  reward_2!: ItemPair[];
  reward_3!: Drop[];
  event_rate!: Pair[];
  victory_rate!: number;
}

/** Labyrinth blessings. */
export class VQRogueBoon extends Base {
  id!: number;
  name!: string;
  details!: string;
  quality!: number;
  type!: number;
  valueType!: number;
  att!: string;
  value!: number;
}

/** Pools of the labyrinth's blessings. */
export class VQRogueBoonPool extends Base {
  id!: number;
  name!: string;
  boon!: Pair[];
}

/** One labyrinth chapter. */
export class VQRogueChapter extends Base {
  id!: number;
  rougeChapter!: number;
  rougeLevel!: number;
  name!: string;
  roomPool!: number;
  monsterPool!: number;
  loot!: Drop[];
  bossPoint!: number;
  bossLoot!: ItemPair[];
  altarPoint!: number;
  altarLoot!: Drop[];
  rewardPool!: Pair[];
  boonPool!: number;
  rougeRecover!: number[];
  rougeNewBoon!: number[];
  initAttribute!: AttrPair[];
  soundId!: number;
}

/** Labyrinth doors. */
export class VQRogueDoor extends Base {
  id!: number;
  name!: string;
  type!: number;
  monsterId!: number;
  openItemId!: number;
}

/** Pools of the labyrinth's monsters. */
export class VQRogueMonsterPool extends Base {
  id!: number;
  name!: string;
  monsterGroup!: number[];
  weight!: number[];
  bossGroup!: number;
}

/** Labyrinth boon points. */
export class VQRogueNewBoon extends Base {
  id!: number;
  groupId!: number;
  name!: string;
  monsterId!: number;
  boonId!: number | null;
  type!: number;
  skinPartId!: number;
  interVFX!: string;
}

/** Portals of the labyrinth. */
export class VQRoguePortal extends Base {
  id!: number;
  name!: string;
  type!: number;
  monsterId!: number;
  interVFX!: string;
}

/** Rewards of the labyrinth by place. */
export class VQRogueRankingReward extends Base {
  id!: number;
  rank!: Pair;
  reward!: ItemPair[];
}

/** Labyrinth recovery points. */
export class VQRogueRecover extends Base {
  id!: number;
  name!: string;
  monsterId!: number;
  boonId!: number;
  interVFX!: string;
}

/** Labyrinth chests. */
export class VQRogueReward extends Base {
  id!: number;
  name!: string;
  quality!: number;
  monsterId!: number;
  loot!: Drop[];
}

/** Pools of the labyrinth's rooms. */
export class VQRogueRoomPool extends Base {
  id!: number;
  name!: string;
  room!: Pair[];
  number!: number[];
  bossRoom!: number;
}

/** What a labyrinth room holds. */
export class VQRogueRoomRecord extends Base {
  roomId!: number;
  monsterPoint!: number;
  altarPoint!: number;
  boonPoint!: number;
  rougeDoor!: number[];
  rougeRecover!: number[];
  rougeNewboon!: number[];
  rogueTrap!: number[];
}

/** Rewards of the labyrinth by score. */
export class VQRogueScoreReward extends Base {
  id!: number;
  score!: number;
  reward!: ItemPair[];
}

/** Labyrinth skill tree. */
export class VQRogueSkillTree extends Base {
  id!: number;
  icon!: string;
  name!: string;
  desc!: string;
  type!: number;
  effect!: [string, number][];
  cost!: ItemPair[];
}

/** Layout of the labyrinth's skill tree. */
export class VQRogueSkillTreeLayout extends Base {
  id!: number;
  branch!: string;
  column!: number;
  row!: number;
  need!: number[];
}

/** Labyrinth shop goods. */
export class VQRogueStore extends Base {
  id!: number;
  itemid!: ItemPair[];
  cost!: ItemPair[];
  limit_type!: number;
  purchase_limit!: number;
}

/** Labyrinth settings; the views read the row with id 1. */
export class VQRogueSystemSetting extends Base {
  id!: number;
  dailyCount!: number;
  startLevel!: number;
  rewardPreview!: ItemPair[];
  storeRefreshTime!: number[];
  storeRefreshCD!: number;
  rankingRefreshTime!: Pair;
  rankingRefreshCD!: number;
  playerListCount!: number;
  scoreRefreshTime!: number[];
  scoreRefreshCD!: number;
  cost!: ItemPair[];
}

/** Labyrinth traps. */
export class VQRogueTrap extends Base {
  id!: number;
  name!: string;
  type!: number;
  monsterId!: number;
  triggerCD!: number;
  dmgCD!: number;
  fixedDmg!: number;
}

/** Monster waves of play scenes, with positions and rewards. */
export class VQSubport extends Base {
  id!: number;
  portid!: number;
  wave!: number;
  group!: number;
  formation!: number;
  monsterXYArr!: Pair[];
  monster!: number[];
  monsterLevel!: number;
  reward!: ItemPair[];
}

/** Relic sites: name, unlock cost, player level range, areas, area order and resources. */
export class VQTomb extends Base {
  id!: number;
  name!: string;
  costitem!: ItemPair[];
  playerlevel!: number[];
  area!: number[];
  arearank!: number[];
  res!: string;
}

/** Events in relic areas: site, area, name, kind, quality, icon, rate, reward and narrative. */
export class VQTombEvent extends Base {
  id!: number;
  tombid!: number;
  areaid!: number;
  name!: string;
  type!: number;
  quality!: number;
  icon!: string;
  rate!: number;
  reward!: ItemPair[] | null;
  narrative!: string;
}

/** Relic treasures. */
export class VQTombTreasure extends Base {
  id!: number;
  baozangid!: number;
  playerlevel!: number[];
  name!: string;
  costitem!: ItemPair[];
  reward1!: ItemPair[];
  reward2!: ItemPair[];
  showreward!: ItemPair[];
  mainLevelid!: number;
  rate!: number;
  reward3!: ItemPair[];
  res!: string;
  desc!: string;
  dialogGroup!: number;
}

/** Events on the travel board. */
export class VQTravelEvent extends Base {
  id!: number;
  travel_id!: number;
  task_title!: string;
  type!: number;
  onlyOnce!: number;
  condition_event!: number;
  event_score!: number;
  power_cost!: number;
  proportion!: number;
  min_score!: number;
  max_score!: number;
  monster!: number | null;
  monsterMumberical_range!: Pair | null;
  /** The key "del" gives cancel points. */
  reward!: (number | string)[][] | null;
  mark_id!: number | null;
  next_event!: number;
  icon!: string;
  special_resources!: Cell;
  quality!: number;
  icon_rate!: number;
  must_do!: number;
}

/** Choice events by mark. */
export class VQTravelEventList extends Base {
  id!: number;
  mark_id!: number;
  task_title!: string;
  proportion!: number;
  event_describe!: string;
  is_select!: number;
  is_show!: number;
  selectA!: string;
  selectA_Condition!: Cell;
  selectB!: string;
  selectB_Condition!: Cell;
  selectC!: string;
  selectC_Condition!: Cell;
  result_a!: number;
  result_b!: number;
  result_c!: number;
}

/** Outcomes of travel events. */
export class VQTravelEventResult extends Base {
  id!: number;
  reward!: ItemPair[] | null;
  hp_change!: number;
  speed_change!: number;
  hpc_change!: number;
  att_change!: number;
  power_cost!: number;
  del_change!: number;
  result_describe!: string;
}

/** Travel ranking rewards by rank kind and rank. */
export class VQTravelRank extends Base {
  id!: number;
  rank_type!: number;
  rank!: Pair;
  reward!: ItemPair[];
}

/** Travel shop: item, cost, limit kind, purchase limit. */
export class VQTravelShop extends Base {
  id!: number;
  itemid!: ItemPair[];
  cost!: ItemPair[];
  limit_type!: number;
  purchase_limit!: number;
}

/** Weekly score rewards of each travel. */
export class VQTravelWeekreward extends Base {
  id!: number;
  travel_socre!: number;
  reward!: ItemPair[];
  travel_id!: number;
}

/** Level trial seasons. */
export class VQTrial extends Base {
  id!: number;
  name!: string;
  star_time!: number;
  end_time!: number;
  desc!: string;
  mail_id!: number;
  end_mail_id!: number;
  levelshow!: string[];
  imagic!: string;
  season_ed_imagic!: string;
}

/** Gift pack of a trial whose rewards are claimed day by day. */
export class VQTrialGift1 extends Base {
  ID!: number;
  trial_id!: number;
  recharge_id!: number;
  reward1!: ItemPair[];
  reward2!: ItemPair[];
  reward3!: ItemPair[];
  reward4!: ItemPair[];
  collect!: number[];
  mail_id!: number;
  discost!: number;
  gift!: number;
}

/** Further gift packs of a trial. */
export class VQTrialGift2 extends Base {
  ID!: number;
  trial_id!: number;
  recharge_id!: number;
  reward1!: ItemPair[];
  discost!: number;
  limit_type!: number;
  limit_count!: number;
  name!: string;
  imagic!: string;
}

/** Score bands of a trial: level, score range and two rewards. */
export class VQTrialLevel extends Base {
  ID!: number;
  trial_id!: number;
  level!: number;
  lowerlimit!: number;
  uplimit!: number;
  reward1!: ItemPair[];
  reward2!: ItemPair[];
}

/** Rank rewards of a trial: rank, limit, bonus and mail. */
export class VQTrialRank extends Base {
  id!: number;
  trial_id!: number;
  rank!: number[];
  limit!: number;
  bonus!: ItemPair[];
  mail_id!: number;
}

/** Trial tasks: tab, mission, three values, title, experience, jump and reward. */
export class VQTrialTask extends Base {
  ID!: number;
  trial_id!: number;
  tab!: number;
  mission!: number;
  value1!: number;
  value2!: number;
  value3!: number;
  title!: string;
  exp!: number;
  jump!: number;
  reward!: ItemPair[];
}

/** Monsters of the travel board fights: name, attributes, monster. */
export class VQTurnBaseMonster extends Base {
  id!: number;
  name!: string;
  prop!: AttrPair[];
  monster!: number;
}
