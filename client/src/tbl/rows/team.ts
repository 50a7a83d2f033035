import { Base } from "../Base";
import type { AttrPair, ItemPair, Pair } from "../cells";

/** Arena settings per season. */
export class VQArena extends Base {
  id!: number;
  name!: string;
  play_cost!: ItemPair[];
  play_reward!: ItemPair[];
  win_show!: ItemPair[];
  win_reward!: number;
  port!: number | null;
  type!: number;
  need!: number;
  refresh_cost!: ItemPair[] | null;
  init_score!: number;
  robot!: Pair;
  buy_cost!: ItemPair[];
  skip!: number;
  reset_time!: number;
  buytime_cost!: ItemPair[];
  refresh_time!: number;
  showitem!: number[];
  competition_season!: number;
}

/** The cross-server arena settings; the views read the row with id 1. */
export class VQArenaCross extends Base {
  id!: number;
  name!: string;
  play_cost!: ItemPair[];
  reward!: ItemPair[];
  port!: number | null;
  type!: number;
  need!: number;
  refresh_cost!: ItemPair[];
  init_rank!: number;
  robot!: Pair;
  ticket_max!: number;
  ticket_max2!: number;
  ticket_time!: number;
  buy_cost!: ItemPair[];
  ticket_buytime!: number;
}

/** Rewards for the best place in the cross-server arena. */
export class VQArenaCrossAchieveReward extends Base {
  id!: number;
  name!: string;
  rank!: number;
  reward!: ItemPair[];
  achievement!: number;
}

/** Cross arena ranking rewards. */
export class VQArenaCrossRank extends Base {
  id!: number;
  rank_type!: number;
  rank!: Pair;
  reward!: ItemPair[];
}

/** Cross arena shop goods. */
export class VQArenaCrossShop extends Base {
  id!: number;
  itemid!: ItemPair[];
  price!: ItemPair[];
  cost!: ItemPair[];
  limit_type!: number;
  purchase_limit!: number;
  group_limit!: number | null;
}

/** The arena's targets of a day. */
export class VQArenaDailyreward extends Base {
  id!: number;
  fight_val!: number;
  reward!: ItemPair[];
}

/** Arena divisions: name, group, division experience, maximum, reward, first-reach reward. */
export class VQArenaGroup extends Base {
  id!: number;
  name!: string;
  group!: number;
  duan_exp!: number;
  max!: number;
  reward!: ItemPair[];
  frist_reward!: ItemPair[];
}

/** Arena matching bands: score difference, range, minimum score. */
export class VQArenaRange extends Base {
  id!: number;
  differ_score!: Pair;
  differ_range!: Pair;
  min_score!: number;
}

/** Arena ranking rewards: rank kind, group, rank, reward. */
export class VQArenaRank extends Base {
  id!: number;
  rank_type!: number;
  group!: number;
  rank!: Pair;
  reward!: ItemPair[];
}

/** Arena score change by score difference: band, points for a win and for a loss. */
export class VQArenaScore extends Base {
  id!: number;
  differ_score!: Pair;
  victory_score!: number;
  defeat_score!: number;
}

/** Arena shop: item, price, cost, limit kind, purchase and group limits, open and close day. */
export class VQArenaShop extends Base {
  id!: number;
  itemid!: ItemPair[];
  price!: ItemPair[];
  cost!: ItemPair[];
  limit_type!: number;
  purchase_limit!: number;
  group_limit!: number | null;
  open_day!: number | null;
  close_day!: number | null;
  need_cost!: ItemPair[] | null;
  discount!: number | null;
}

/** Arena weekly rewards by fight target, per season. */
export class VQArenaWeekreward extends Base {
  id!: number;
  fight_val!: number;
  reward!: ItemPair[];
  competition_season!: number;
}

/** Settings of the tournament. */
export class VQKungfu extends Base {
  id!: number;
  name!: string;
  play_condition!: Pair[];
  defeat_reward!: ItemPair[];
  win_reward!: ItemPair[];
  port!: number | null;
  type!: number;
  need!: number;
  competition_season!: number;
  open_time!: number[];
  lock_time!: number[];
  fight_time!: number[];
  result_time!: number[];
  worship_reward!: ItemPair[];
  fight_max!: number;
  fight_interval!: number;
  rank_interval!: number;
  guess_round!: number;
  qu!: number[];
  player_describe!: string;
  mail!: number[];
  debuff!: AttrPair[];
}

/** Groups of the tournament: name, group, players, reward, first reward, score and life score. */
export class VQKungfuGroup extends Base {
  id!: number;
  name!: string;
  group!: number;
  player!: number;
  reward!: ItemPair[];
  frist_reward!: ItemPair[];
  score!: number;
  life_score!: number;
}

/** Betting of the tournament. */
export class VQKungfuGuess extends Base {
  id!: number;
  free_reward!: ItemPair[];
  wrong_reward!: ItemPair[];
  guess_max!: number;
  max_return!: number;
  init_guess!: number;
  open_time!: number[];
  close_time!: number[];
  type!: number;
  qu!: number;
  wrong_return!: number;
}

/** Kinds of guesses in the tournament. */
export class VQKungfuGuesstype extends Base {
  id!: number;
  type!: number;
  name!: string;
  range!: Pair | null;
}

/** Match scoring of the tournament: win, defeat and daily score, and their decay. */
export class VQKungfuMatch extends Base {
  id!: number;
  win_score!: number;
  defeat_score!: number;
  day_score!: number;
  attenuation!: number;
}

/** The tournament shop. */
export class VQKungfuShop extends Base {
  id!: number;
  itemid!: ItemPair[];
  price!: ItemPair[];
  cost!: ItemPair[];
  limit_type!: number;
  purchase_limit!: number;
  group_limit!: number | null;
  open_day!: number | null;
  close_day!: number | null;
  need_cost!: ItemPair[] | null;
  discount!: number | null;
}

/** Ladder tiers: name, tier group and tier, match range, tier experience. */
export class VQLadderBattle extends Base {
  id!: number;
  name!: string;
  group!: number;
  dan!: number;
  differ_range!: Pair;
  duan_exp!: number;
  drop!: ItemPair[];
  win_exp!: number;
  faildrop!: ItemPair[];
  lose_exp!: number;
  port!: number | null;
  type!: number;
  need!: number;
  first_reward!: ItemPair[] | null;
}

/** Ladder matching bands: score difference, range, minimum score. */
export class VQLadderBattleMatch extends Base {
  id!: number;
  differ_score!: Pair;
  differ_range!: Pair;
  min_score!: number;
}

/** Ladder rewards: reward kind (tier or rank), tier group, reward, rank band, rank text. */
export class VQLadderBattleRankreward extends Base {
  id!: number;
  reward_type!: number;
  group!: number | null;
  reward!: ItemPair[];
  paiming!: number[] | null;
  rank_des!: string;
}

/** Ladder shop: item, price, cost, limit kind, purchase and group limits. */
export class VQLadderBattleShop extends Base {
  id!: number;
  itemid!: ItemPair[];
  price!: ItemPair[];
  cost!: ItemPair[];
  limit_type!: number;
  purchase_limit!: number;
  group_limit!: number | null;
}

/** Weekly rewards of the ladder. */
export class VQLadderBattleWeekly extends Base {
  id!: number;
  fight_val!: number;
  reward!: ItemPair[];
}

/** Mail templates. */
export class VQMail extends Base {
  id!: number;
  day!: number | null;
  level!: number | null;
  bonus!: ItemPair[] | null;
  title!: string;
  text!: string;
}

/** Bosses of the map-boss trial for teams. */
export class VQMapboss extends Base {
  id!: number;
  unlock_day!: number;
  name!: string;
  reward!: ItemPair[];
  reward_rate!: number[];
  monster_group!: number[];
  monster_show!: number;
  monster_size!: number;
  roomPool!: number[];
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
  main_sign!: string;
  monster_room_id!: number;
}

/** Recruiting lines for the element lord. */
export class VQMapbossChat extends Base {
  id!: number;
  recruitment!: string;
}

/** Settings of the map-boss trial. */
export class VQMapbossSet extends Base {
  id!: number;
  game_describe!: string;
  friendGold_person!: number;
  friendGold_family!: number;
  friendGold_leader!: number;
  limit_fighttime!: number;
}

/** Dynamic drop rules: common flag, trigger, range and reward. */
export class VQRangereward extends Base {
  id!: number;
  common!: number;
  trigger!: number;
  range!: Pair;
  reward!: ItemPair[];
}

/** Ranking boards by ranking type. */
export class VQRankConfig extends Base {
  id!: number;
  name!: string;
  functionOpenId!: number;
  count!: number;
  limit!: number;
  show!: number;
  showTabIcon!: string;
  bg!: string;
  valDesc!: string;
  order!: number;
  if_cross!: number;
}

/** Rewards of the ranking hall by ranking type and condition. */
export class VQRankReward extends Base {
  id!: number;
  type!: number;
  condition!: number;
  reward!: ItemPair[];
}

/** Robot opponents. */
export class VQRobot extends Base {
  id!: number;
  name!: string;
  heroID!: number;
  lv!: number;
  grade!: number;
  magicWeapon!: ItemPair[];
  equipment!: number[];
  combat_power!: number;
  prop!: AttrPair[];
  pet!: ItemPair[];
  artifact!: number[];
}

/** Settings of the challenge between towns. */
export class VQTeamChallengSetting extends Base {
  id!: number;
  challenge_participate!: number;
  guess_currency!: number;
  free_coin!: number;
  guess_max!: number;
  exchange!: ItemPair[];
  team_number!: number;
  robot!: Pair;
  need!: number;
}

/** Schedule of the challenge between towns. */
export class VQTeamChallenge extends Base {
  id!: number;
  weak!: number;
  weak_sign!: Pair[];
  first_round_challenge!: number;
  team_count!: number;
  stage_time!: number[];
}

/** Recruiting lines for the challenge between towns. */
export class VQTeamChallengeChat extends Base {
  id!: number;
  recruitment!: string;
}

/** Payout of a guess by its share. */
export class VQTeamChallengeMa extends Base {
  id!: number;
  proportion!: Pair;
  magnification!: number;
}

/** Rank bands of the cross-server team challenge: rank range, band name and reward. */
export class VQTeamChallengeRank extends Base {
  id!: number;
  rank!: Pair;
  rank_name!: string;
  rank_reward1!: ItemPair[];
}

/** Team chapters. */
export class VQTeamChapter extends Base {
  id!: number;
  opencondition!: number;
  conditiondesc!: string;
  smallmonsterpic!: string;
  bigmonsterpic!: string;
  cost!: ItemPair[] | null;
  name!: string;
  showmonster!: number[];
  roomPool!: number[];
  monsterPool!: number[];
  reward!: ItemPair[];
  firstpassreward!: ItemPair[];
  rewardshow!: ItemPair[];
  power!: number;
  bosstalk!: string;
  bossshowpic!: string;
  soundId!: number;
  battlebg!: string;
  skip!: number;
}

/** Team chapter settings (one row). */
export class VQTeamChapterPara extends Base {
  id!: number;
  teamprogress!: number;
  teamnumber!: number;
  teamrecommendr!: number;
  invitesend!: number;
  functionontime!: number;
  Onlineassistance!: ItemPair[];
  OnlineassistanceTime!: number;
  OnlineassistanceMail!: number;
  OnlineassistanceShow!: ItemPair[];
  costnumber!: number;
}

/** Team chapter shop: position, item, price, cost, limit kind and purchase limit, condition. */
export class VQTeamChapterShop extends Base {
  id!: number;
  pos!: number;
  itemid!: ItemPair[];
  price!: ItemPair[];
  cost!: ItemPair[];
  limit_type!: number;
  purchase_limit!: number;
  condition!: number | null;
}

/** Rewards for accumulated team-chapter clears: task, number of clears and reward. */
export class VQTeamChapterTask extends Base {
  id!: number;
  task!: string;
  times!: number;
  reward!: ItemPair[];
}

/** Team bonds: level, pet kind needed, buff. */
export class VQTeamFettersutes extends Base {
  id!: number;
  fetterType!: number;
  fetterLevel!: number;
  fetterIcon!: string;
  fettersName!: string;
  teamFetterdes!: string;
  needPettype!: number[];
  fetterBuff1!: number;
}

/** Team-fight settings. */
export class VQTeamFightSetting extends Base {
  id!: number;
  invitation_cd!: number;
  invitation_num!: number;
  cross_cd!: number;
  mirror_cd!: number;
  chat_time!: number;
  mirror_rank!: Pair;
  pervate_invation_cd!: number;
  close_match_cd!: number;
  auto_time!: number;
  max_player!: number;
  max_box_time!: number;
  horcrux_scale!: number;
  math_maxtime!: number;
  auto_start!: number;
  friendGold_person!: number;
  choose_time!: number;
  room_over_time!: number;
  accept_time!: number;
  robot_time!: number;
  coerce_time!: number;
  ready_time!: number;
  cancel_time!: number;
  punish_time!: number;
  auto_time_skill!: number;
}

/** Team dungeons by land and depth. */
export class VQTeamTreasure extends Base {
  id!: number;
  mainland!: number;
  fightType!: number;
  name!: string;
  type!: number;
  unlock_condition!: number;
  unlock_day!: number;
  show_day!: number;
  unlock_level!: number;
  unlock_power!: number;
  cost!: ItemPair[];
  double_cost!: ItemPair[] | null;
  gift!: ItemPair[];
  reward_rate!: string[];
  preview_1!: ItemPair[];
  preview_1_rate!: number[];
  preview_2!: ItemPair[] | null;
  preview_2_rate!: number[] | null;
  preview_3!: ItemPair[] | null;
  preview_3_rate!: number[] | null;
  preview_4!: ItemPair[] | null;
  preview_4_rate!: number[] | null;
  first_reward!: ItemPair[][] | null;
  finish_num!: number[];
  finish_reward!: ItemPair[][] | null;
  show_double!: ItemPair[] | null;
  lucy_rate!: number;
  show_group_member!: ItemPair[] | null;
  menu_icon!: string;
  monster_room_id!: number;
  monster_group!: number[];
  monster_sign!: [string, number][];
  roomPool!: number[];
  fight_bg!: string;
  fight_bgm!: number;
}

/** Waves and roads of a team dungeon. */
export class VQTeamTreasureMon extends Base {
  id!: number;
  name!: string;
  route_number!: number;
  minScore!: number[];
  route_map!: [number, string, string][];
  route_event!: [number, number, string][] | null;
  monster_group!: number[];
  monster_group2!: number[] | null;
}

/** Reward boxes of team dungeons. */
export class VQTreasureBox extends Base {
  id!: number;
  box_type!: number;
  name!: string;
  mainland!: number;
  difficulty!: number;
  need!: number;
  whole_collective!: number;
  reward_big!: ItemPair[];
  reward_big_rate!: number[];
  reward_small!: ItemPair[];
  reward_small_rate!: number[];
  reward!: ItemPair[];
  reward_rate!: number[];
  notice!: number;
  Sreward_pool_rate!: number;
  Areward_pool_rate!: number;
  Breward_pool_rate!: number;
  Creward_pool_rate!: number;
}

/** Recruiting lines for team dungeons. */
export class VQTreasureChat extends Base {
  id!: number;
  recruitment!: string;
}

/** Main-line team battles. */
export class VQTreasureMain extends Base {
  id!: number;
  name!: string;
  name2!: string;
  npc_id!: number;
  monster_group!: number[];
  monster_sign!: [string, number][];
  roomPool!: number[];
  main_bgm!: number;
  soundId!: number;
  fight_bgm!: number;
  fight_bg!: string;
  readyroom_bg!: string;
  main_bg!: string;
  agree_bg!: string;
  reward1!: ItemPair[];
  reward2!: ItemPair[];
  show!: ItemPair[];
  reward_rate!: number[];
  monster_room_id!: number;
}

/** Monster reward pools of team dungeons by group and rarity: reward, shown rewards and weight. */
export class VQTreasureMonsterReward extends Base {
  id!: number;
  group!: number;
  rarity!: number;
  reward!: ItemPair[];
  reward_show_ui!: number;
  reward_show!: ItemPair[];
  weight!: number;
}

/** Monster skills of team dungeons by group and rarity: skill, weight, effect, name and text. */
export class VQTreasureMonsterSkill extends Base {
  id!: number;
  group!: number;
  rarity!: number;
  skillid!: number;
  weight!: number;
  effect!: number;
  name!: string;
  desc!: string;
}

/** Occasional team encounters: kind, name, monster group, join time and two rewards. */
export class VQTreasureOccasional extends Base {
  id!: number;
  type!: number;
  name!: string;
  monster_group!: number;
  join_time!: number;
  reward1!: ItemPair[];
  reward2!: ItemPair[];
}

/** Settings of team play. */
export class VQTreasureSet extends Base {
  id!: number;
  joinCount_max!: number;
  buy_ticket!: ItemPair[];
  double_max!: number;
  cross_cd!: number;
  mirror_cd!: number;
  coerce_time!: number;
  choose_time!: number;
  pervate_invation_cd!: number;
}

/** The world boss. */
export class VQWorldBoss extends Base {
  id!: number;
  name!: string;
  fightId!: number;
  skillIcon!: number[];
  chapterId!: number;
  battleRound!: number;
  /** ["REWARD", id] names a drop row. */
  reward!: [number | string, number][];
  rewardStage!: number[];
  freeTime!: number;
  payTime!: number;
  payCount!: ItemPair[];
}

/** The world boss's rewards of a day, by place. */
export class VQWorldBossRewardDaily extends Base {
  id!: number;
  rank!: Pair;
  reward!: ItemPair[];
}

/** The world boss's rewards of a week, by place. */
export class VQWorldBossRewardWeek extends Base {
  id!: number;
  rank!: Pair;
  reward!: ItemPair[];
}
