import { Base } from "../Base";
import type { AttrMap, AttrPair, Cell, ItemPair, Pair } from "../cells";

/** Guild activity rewards by kind and score reached. */
export class VQGuildActiveReward extends Base {
  id!: number;
  type!: number;
  acitvescore!: number;
  reward!: ItemPair[];
}

/** Guild boss per guild level: pools, attributes, kill and hit stages with rewards, weak state. */
export class VQGuildBoss extends Base {
  guildlevel!: number;
  cost!: ItemPair[];
  name!: string;
  showmonster!: number;
  damageshow!: ItemPair[];
  helpdamageshow!: ItemPair[];
  roomPool!: number[];
  monsterPool!: number[];
  attribute!: AttrMap;
  randomattribute!: AttrPair[];
  bossdamage!: number[];
  bossdamageloot!: ItemPair[][];
  bosskilltime!: number[];
  bosskillreward!: ItemPair[][];
  bosskillshowitem!: number[];
  bosskillshow!: number[];
  weaktime!: number;
  rewardtime!: number[];
  reward!: ItemPair[];
  atkreward!: ItemPair[];
  weakatk!: number;
  soundId!: number;
  bossbattleground!: string;
  skip!: number;
}

/** Guild boss assist progress and loot. */
export class VQGuildBossHelp extends Base {
  id!: number;
  helptime!: number;
  helploot!: ItemPair[];
  helpshow!: ItemPair[];
}

/** Guild boss settings: team, rounds, tickets, invitations, mails, times, scales. */
export class VQGuildBossSetting extends Base {
  id!: number;
  guildbossteam!: number;
  guildbossround!: number;
  ticketceiling!: number;
  ticketrecovery!: number;
  invited!: number;
  imagetime!: number;
  invitesend!: number;
  assistantrewardup!: number;
  imagereward!: ItemPair[];
  mailid!: number;
  opentime!: [number, string][];
  endtime!: [number, string][];
  bossscale!: number;
  playerscale!: number;
  bosskillmail!: number;
  Onlineassistance!: ItemPair[];
  OnlineassistanceMail!: number;
  OnlineassistanceTime!: number;
}

/** Stage tasks of the guild boss by damage. */
export class VQGuildBosstask extends Base {
  id!: number;
  task!: string;
  damage!: number;
  reward!: ItemPair[];
}

/** Guild chests: cost, rewards, daily limit. */
export class VQGuildBox extends Base {
  id!: number;
  type!: number;
  icon!: string;
  cost!: ItemPair[];
  reward_id!: number;
  reward_show!: ItemPair[];
  day_limit!: number;
}

/** Guild dungeon chapters: room and monster pools, loot. */
export class VQGuildChapter extends Base {
  id!: number;
  name!: string;
  roomPool!: number[];
  showmonster!: number;
  monsterPool!: number[];
  loot!: ItemPair[];
  soundId!: number;
}

/** Rewards of the guild's check-in. */
export class VQGuildChekin extends Base {
  id!: number;
  name!: string;
  cost!: ItemPair[] | null;
  reward!: ItemPair[];
  exp!: number;
}

/** Guild gifts of each gift level, with drops and weighted rewards shown. */
export class VQGuildGift extends Base {
  id!: number;
  gift_level!: number;
  gift_type!: number;
  item!: number;
  drop!: number;
  showreward!: ItemPair[];
  showrewardweight!: number[];
}

/** Steps of the guild module guides, with dialogs and pointer. */
export class VQGuildGuide extends Base {
  id!: number;
  stepid!: number;
  recordStep!: number;
  guidance_type!: number;
  next_guidance_type!: number;
  event!: string | null;
  add_dialog_id!: number[];
  pointer_angle!: number;
  switch!: number;
  sceneName!: string;
  reserveSceneName!: string[] | null;
  desc!: string;
}

/** Guild gift levels: chips needed, level-up reward. */
export class VQGuildGuildgift extends Base {
  id!: number;
  gift_level!: number;
  level_up!: number;
  up_reward!: ItemPair[] | null;
}

/** Help-shop (bargain) goods and their six bargain ranges. */
export class VQGuildHelpshop extends Base {
  id!: number;
  itemid!: ItemPair[];
  cost!: ItemPair[];
  bargain_range_10!: Pair;
  bargain_range_20!: Pair;
  bargain_range_30!: Pair;
  bargain_range_40!: Pair;
  bargain_range_50!: Pair;
  bargain_range_60!: Pair;
}

/** Guild levels: member cap, donations, bargain help, idle carts. */
export class VQGuildLevel extends Base {
  id!: number;
  upgrade!: number;
  membercount!: number;
  donateCountMax!: number;
  helpshop!: number;
  rete!: number;
  bargain_num!: number;
  reward!: ItemPair[] | null;
  maxExp!: number;
  car!: number;
  Lucy!: number;
}

/** Guild mastery skills by track and step. */
export class VQGuildMaster extends Base {
  id!: number;
  type!: number;
  step!: number;
  firstlevel!: number;
  maxlevel!: number;
  step_name!: string;
  step_desc!: string;
  props_desc1!: string;
  props!: AttrMap;
  cost!: ItemPair[];
  effect_icon!: string;
}

/** Guild mine sites: duration, help, pet requirements, experience, rewards. */
export class VQGuildMine extends Base {
  id!: number;
  type!: number;
  time!: number;
  helpmax!: number;
  reward!: ItemPair[];
  help!: number[] | null;
  petnum!: number;
  petquality!: number;
  petqualitynum!: number;
  pettype!: number;
  pettypenum!: number;
  petlv!: number;
  petlvmun!: number;
  soloexp!: number;
  teamexp!: number;
  rewardshow!: ItemPair[];
  weight!: number;
}

/** Personal mine levels: mine cap and cap of stored searches. */
export class VQGuildMinelv extends Base {
  lv!: number;
  exp!: number;
  minemax!: number;
  radarmax!: number;
}

/** Team mine levels: solo and team mine sites. */
export class VQGuildMineteamlv extends Base {
  lv!: number;
  exp!: number;
  solomineweight!: number[];
  solomineid!: number[];
  teammineid!: number;
}

/** Same-name rewards by the number of members who carry the guild's name prefix. */
export class VQGuildName extends Base {
  id!: number;
  reward!: ItemPair[];
  buff!: AttrPair[];
  need!: number;
}

/** Guild orders: name, priority, count. */
export class VQGuildOrder extends Base {
  id!: number;
  name!: string;
  priority!: number;
  count!: number;
  order!: number;
}

/** Rewards of members by their place. */
export class VQGuildPersonalRankingReward extends Base {
  id!: number;
  rank!: Pair;
  reward!: ItemPair[];
}

/** Rewards of guilds by their place. */
export class VQGuildRankingReward extends Base {
  id!: number;
  rank!: Pair;
  reward!: ItemPair[];
}

/** Guild science levels: requirements, effect, unlock, learning and help costs and times. */
export class VQGuildScience extends Base {
  id!: number;
  type!: number;
  guild_level!: number;
  former!: number[];
  icon!: string;
  name!: string;
  des!: string;
  effect!: [number | string, number][];
  unlock_exp!: number;
  unlock_cost!: ItemPair[];
  learn_cost!: ItemPair[];
  learn_time!: number;
  help_count!: number;
  help_time!: number;
}

/** Layout of the science tree, growth or battle. */
export class VQGuildScienceLayout extends Base {
  id!: number;
  type!: number;
  row!: number;
  layout!: number[][];
}

/** Settings of guilds and their science. */
export class VQGuildSetting extends Base {
  id!: number;
  createcost!: ItemPair[];
  deputyleadergap!: number;
  help_time!: number;
  help_reward!: ItemPair[];
  daily_gift_max!: number;
  donateReward!: ItemPair[];
  TechExpIcon!: string;
  donateTechExp!: number;
  normalDonateCount!: number;
  normalDonateCost!: ItemPair[];
  advanceDonateCost!: ItemPair[];
  advanceDonateReward!: ItemPair[];
  advanceDonateTechExp!: number;
  donateExp!: number;
  donateFund!: number;
}

/** Guild shop goods with limits and discount. */
export class VQGuildShop extends Base {
  id!: number;
  itemid!: ItemPair[];
  price!: ItemPair[];
  cost!: ItemPair[];
  limit_type!: number;
  purchase_limit!: number;
  limit!: number;
  discount!: number | null;
}

/** Weekly tasks of the guild. */
export class VQGuildWeektask extends Base {
  id!: number;
  name!: string;
  dec!: string;
  type!: number;
  max!: number;
  score!: number;
  reward!: ItemPair[];
  moduleID!: number | null;
}

/** Guild wonders by kind and level: look, skill, score per level, attributes. */
export class VQGuildWonder extends Base {
  id!: number;
  type!: number;
  wonder_level!: number;
  zeroRes!: string;
  res!: string;
  skill_act!: number | null;
  effect_icon!: string | null;
  effect_icon2!: string | null;
  effect_name!: string | null;
  effect_desc!: string | null;
  effect_desc2!: string | null;
  effect_id!: number[];
  level_exp!: number;
  attribute!: AttrPair[];
  position!: number;
}

/** Idle carts of the wonders. */
export class VQGuildWonderCar extends Base {
  id!: number;
  car_name!: string;
  car_desc!: string;
  car_spine!: string;
  car_build!: number;
  car_item!: number;
}

/** Wonder descriptions by kind. */
export class VQGuildWonderDesc extends Base {
  id!: number;
  type!: number;
  name!: string;
  desc!: string;
}

/** Wonder dice rewards by number rolled. */
export class VQGuildWonderDiceReward extends Base {
  id!: number;
  type!: number;
  number!: number;
  reward!: ItemPair[];
  reward_show!: ItemPair[];
}

/** Wonder ranking rewards. */
export class VQGuildWonderRank extends Base {
  id!: number;
  rank!: Pair;
  rank_reward1!: ItemPair[];
  rank_reward2!: ItemPair[];
  rank_reward1_show!: ItemPair[];
  rank_reward2_show!: ItemPair[];
}

/** Wonder settings: donations, points, mails, idle time, carts, dice, luck. */
export class VQGuildWonderSetting extends Base {
  id!: number;
  donate_max!: number[];
  guild_exp!: number;
  donate_crit!: number[];
  donate_weight!: number[];
  donate_extraexp!: number[];
  daily_point!: number;
  week_point!: number;
  daily_mail!: number;
  week_mail!: number;
  exp_icon!: string;
  recommend_reward!: ItemPair[];
  recommend_time!: number;
  hang_time!: number;
  high_car_spine!: string;
  high_car_cost!: ItemPair[];
  high_car_time!: number;
  car_desc!: string;
  out_mail!: number;
  pray_for_luck!: ItemPair[];
  transfer!: number;
  dice_number!: number;
  luck_face!: number;
  show_red!: number;
}

/** Wonder skills: effect and its parameters, cost, cooldown. */
export class VQGuildWonderSkill extends Base {
  id!: number;
  type!: number;
  group!: number;
  skill_effect!: number;
  effect_para!: number[];
  effect_para2!: number[];
  effect_para3!: number[] | null;
  effect_reward!: ItemPair[] | null;
  prop!: AttrPair[] | null;
  use_item!: Cell;
  cd!: number;
}

/** Wonder buildings in three stages with rewards. */
export class VQGuildWonderbuild extends Base {
  id!: number;
  type!: number;
  time!: number;
  build!: number;
  reward!: ItemPair[];
  reward_show!: ItemPair[];
  build2!: number;
  reward2!: ItemPair[];
  reward_show2!: ItemPair[];
  build3!: number;
  reward3!: ItemPair[];
  reward_show3!: ItemPair[];
}
