import { Base } from "../Base";
import type { AttrMap, Cell, ItemPair, Pair } from "../cells";

/** Daily rewards by number of ads watched and grade, with four rewards and four gift ids. */
export class AdDailyreward extends Base {
  id!: number;
  ad_val!: number;
  grade!: number[];
  reward1!: ItemPair[];
  reward2!: ItemPair[];
  reward3!: ItemPair[];
  reward4!: ItemPair[];
  gift_id1!: number | null;
  gift_id2!: number | null;
  gift_id3!: number | null;
  gift_id4!: number | null;
}

/** Ways to get stamina: kind, title, description, jump target, opening function and icon. */
export class PowerGet extends Base {
  id!: number;
  type!: number;
  title!: string;
  desc!: string;
  jump!: number;
  function_open!: number;
  icon!: string;
}

/** Pushed offers: priority, reward, title, background, open id, view, jump. */
export class VQActivitypush extends Base {
  id!: number;
  priority!: number;
  reward!: ItemPair[];
  title!: string;
  bg!: string;
  openId!: number;
  view!: string;
  jump!: number;
}

/** Goods of the auction house. */
export class VQAuctionCompany extends Base {
  id!: number;
  ac_type!: number;
  firstprice!: number;
  final_price!: number;
  recycle!: number;
  cLv!: number[] | null;
}

/** Filters of the auction house by auction kind and filter kind, with title-level range. */
export class VQAuctionCompanyFilter extends Base {
  id!: number;
  ac_type!: number;
  type!: number;
  para!: number[];
  cLv!: number[] | null;
}

/** Lots of the auction house's fortune draw: kind, name, text, reward, payment. */
export class VQAuctionCompanyFu extends Base {
  id!: number;
  type!: number;
  name!: string;
  desc!: string;
  reward!: ItemPair[];
  pay!: ItemPair[];
}

/** Handling fees of the auction house by price interval, with discounted fee. */
export class VQAuctionCompanyHandFee extends Base {
  id!: number;
  interval!: Pair;
  fee_price!: number;
  discount_price!: number;
}

/** Auction house settings. */
export class VQAuctionCompanySetting extends Base {
  id!: number;
  auction_currency!: string;
  harvest_currency!: string;
  all_launch!: number;
  first_launch!: number;
  second_launch!: number[];
  launch_time!: number;
  base_price!: number;
  reset_time!: number;
  bidding_surpass!: number;
  bidding_win!: number;
  heart_mail!: number;
  fail_mail!: number;
  success_mail!: number;
  first_open_day!: number;
  server!: number;
  GOLD_limit!: number;
  mail_delet!: number;
  recycle!: number;
  moon_launch!: number;
}

/** Cycles of the check-in. */
export class VQDailyCheckinSet extends Base {
  id!: number;
  cost!: ItemPair[];
}

/** Gift packs offered when their trigger fires. */
export class VQDynamicGift extends Base {
  id!: number;
  name!: string;
  type!: number;
  below!: number;
  template!: number;
  recharge!: number;
  day!: number | null;
  limit_type!: number;
  limitcount!: number;
  limittime!: number;
  rechargeID!: number;
  reward!: ItemPair[];
  title!: string;
  image!: string;
  times!: number;
  desc!: string;
  svrday!: number;
  jump!: number | null;
  desc1!: string;
  npc!: string;
  exiire!: Cell;
  repeat!: number;
  head!: string;
}

/** Endless gift packs: name, day, recharge id, reward, purchase times, image, level. */
export class VQEndlessgift extends Base {
  ID!: number;
  name!: string;
  day!: number;
  rechargeID!: number | null;
  reward!: ItemPair[];
  times!: number;
  img!: string;
  level!: number;
}

/** Goods traded in the exchange house. */
export class VQExchangeCompany extends Base {
  id!: number;
  ex_type!: number;
  first_number!: number;
  first_price!: number;
  limit_price!: number;
  max_price!: number;
  price_range!: number;
  cLv!: number[] | null;
}

/** Exchange-house settings. */
export class VQExchangeCompanySetting extends Base {
  id!: number;
  auction_currency!: string;
  harvest_currency!: string;
  all_launch!: number;
  first_launch!: number;
  second_launch!: number[];
  launch_time!: number;
  base_price!: number;
  purchase_number!: number;
  purchase_time!: number;
  buy_success!: number;
  sell_success!: number;
  sell_passtime!: number;
  purchase_success!: number;
  purchase_passtime!: number;
}

/** The first-recharge tiers and their sub-gifts. */
export class VQFirstRecharge extends Base {
  id!: number;
  type!: number;
  childId!: number;
  bonus!: ItemPair[];
  rechargeId!: number;
  lv!: number;
  zi!: string;
  fanli!: number;
  name!: string;
  quality!: number;
}

/** The cumulative first-recharge rewards. */
export class VQFirstRechargeSub extends Base {
  id!: number;
  reachargebonus!: number[];
  day!: number;
  bonus!: ItemPair[];
}

/** Growth-fund slots by fund type. */
export class VQFundGrowth extends Base {
  id!: number;
  type!: number;
  typevalue!: number;
  typevalue2!: number;
  rewardNormal!: ItemPair[];
  reward1!: ItemPair[];
  reward2!: ItemPair[] | null;
  rechargeid1!: number;
  rechargeid2!: number | null;
  rechargereward1!: ItemPair[];
  rechargereward2!: ItemPair[] | null;
  discount!: number;
  show_item!: ItemPair[];
}

/** Jades of the stone auction. */
export class VQGambleAuction extends Base {
  id!: number;
  type!: number;
  pic!: string;
  addandreduce!: number[];
  addsign!: Pair[];
  addsignweight!: number[];
  reducesign!: Pair[];
  reducesignweight!: number[];
  fundamentalvalue!: number;
  keepvalue!: number[];
}

/** Bidders who are not players. */
export class VQGambleAuctionFake extends Base {
  id!: number;
  name!: string;
  headIcon!: number;
  cLv!: number;
  bid_max!: number;
  bid_rate!: number;
  interval!: Pair;
}

/** The stone-auction settings. */
export class VQGambleAuctionSetting extends Base {
  id!: number;
  opentime!: Pair[];
  dailyadventure!: number;
  hitnumber!: number;
  stonetime!: number;
  base_price!: number;
  reset_time!: number;
  bidding_surpass!: number;
  bidding_win!: number;
  show_time!: number;
  playernumber!: number;
  heart_mail!: number;
  mail_delet!: number;
  max_auction_number!: number;
}

/** Talk at the stone auction. */
export class VQGambleAuctiondialog extends Base {
  id!: number;
  dialog!: string;
}

/** Prize bands shown for an auction jade. */
export class VQGambleAuctionrewardshow extends Base {
  id!: number;
  setid!: number;
  priceinterval!: Pair;
  name!: string;
  order!: number;
}

/** A jade that a stone can turn into. */
export class VQGambleJade extends Base {
  id!: number;
  type!: number;
  pic!: string;
  addandreduce!: number[];
  addsign!: Pair[];
  addsignweight!: number[];
  reducesign!: Pair[];
  reducesignweight!: number[];
  fundamentalvalue!: number;
  keepvalue!: number[];
}

/** The weekly plan of the stone-gambling events, one row. */
export class VQGambleSetting extends Base {
  id!: number;
  first_open_day!: number;
  gamble_first!: number[];
  gamble_first_setid!: number[];
  auction_first!: number[];
  auction_first_setid!: number[];
  gamble_server!: number[];
  gamble_server_setid!: number[];
  auction_server!: number[];
  auction_server_setid!: number[];
  server!: number;
  mail!: number;
}

/** Jades of the small stones. */
export class VQGambleSmallJade extends Base {
  id!: number;
  type!: number;
  pic!: string;
  addandreduce!: number[];
  addsign!: Pair[];
  addsignweight!: number[];
  reducesign!: Pair[];
  reducesignweight!: number[];
  fundamentalvalue!: number;
  keepvalue!: number[];
}

/** Small stones of the treasure pavilion. */
export class VQGambleSmallStone extends Base {
  id!: number;
  pic!: string;
  maybejade!: number[];
  jadeweight!: number[];
}

/** A stone offered in a stone sale. */
export class VQGambleStone extends Base {
  id!: number;
  setid!: number;
  pic!: string;
  action!: string;
  desc!: string;
  firstprice!: number;
  onceprice!: number;
  lowestprice!: number;
  maybejade!: number[];
  jadeweight!: number[];
  dialog!: string[];
  dialogtime!: number;
  tips_open!: string;
}

/** A stone put up for auction. */
export class VQGambleStoneAuction extends Base {
  id!: number;
  setid!: number;
  stone_name!: string;
  pic!: string;
  desc!: string;
  firstprice!: number;
  predict_value!: number[];
  max_price!: number;
  maybejade!: number[];
  jadeweight!: number[];
  dialog!: string[];
  dialogtime!: number;
  tips_open!: string;
}

/** The stone-gambling settings. */
export class VQGambleStoneSetting extends Base {
  id!: number;
  opentime!: [number, string][];
  dailyadventure!: number;
  hitnumber!: number;
  auctiontime!: number;
  reducetime!: number;
  pendstronetime!: number;
  stonetime!: number;
  pendstonemail!: number;
  guessclose!: number;
  guessreward!: ItemPair[];
  gamebleshowtime!: number;
  estimateprice!: number[];
  pendstronedialog!: string[];
  guessgold!: ItemPair[];
  playernumber!: number;
  participate!: number[];
  buy_smallstone!: ItemPair[];
  pendstonemail2!: number;
  panning_time!: number;
}

/** Signs of a stone. */
export class VQGambleStonedialog extends Base {
  id!: number;
  dialog!: string;
}

/** The reward preview of a stone-gambling set. */
export class VQGambleStonerewardshow extends Base {
  id!: number;
  setid!: number;
  priceinterval!: Pair;
  name!: string;
  order!: number;
}

/** Family shop goods. */
export class VQHuoshop extends Base {
  id!: number;
  condition!: number;
  geologyId!: number;
  tab_name!: string;
  which_floor!: number;
  shop_layer!: number;
  shop_item1!: ItemPair[];
  shop_item2!: ItemPair[];
  shop_item3!: ItemPair[];
  cost_number!: number[];
  moduleId!: number;
}

/** Gifts of the dragon-coin shop. */
export class VQHuoshopGift extends Base {
  id!: number;
  name!: string;
  geologyId!: number;
  limitcount!: number;
  rechargeID!: number;
  reward!: ItemPair[];
  times!: number;
  box!: string;
}

/** Family shop tasks; the task view lists their rows. */
export class VQHuoshopTask extends Base {
  id!: number;
  name!: string;
  geologyId!: number;
  type!: number;
  tipsType!: number;
  reward!: ItemPair[];
  achieve_type!: number;
  sub_type!: number;
  param1!: number;
  param2!: number;
}

/** Month cards: recharge id, bonuses, days, mails, privilege, item, first-recharge id. */
export class VQMonthCardR extends Base {
  id!: number;
  rechargeid!: number;
  bonus1!: ItemPair[];
  bonus2!: ItemPair[];
  days!: number;
  mailid!: number;
  mailid1!: number;
  privilegeid!: number;
  offinfo!: string;
  itemId!: number;
  first_rechargeid!: number | null;
  discout!: number;
  describe!: string[];
  c1!: number;
  c2!: number;
}

/** Settings of the national treasures. */
export class VQNTSetting extends Base {
  id!: number;
  open_day!: number[];
  open_time!: number;
  warmup_time!: number;
  find_count!: number;
  find_cost!: ItemPair[];
  queue!: number;
  screen_time!: number;
  contest_time!: number;
  auction_time!: number;
  over_time!: number;
  robot!: Pair;
  integrity!: number[];
  mail_find!: number;
  mail_bet!: number;
  mail_auction!: number;
}

/** Warm-up stage of the event: description, reward and pop-up reward. */
export class VQNTWarmUp extends Base {
  id!: number;
  dec!: string;
  reward!: ItemPair[];
  popreward!: ItemPair[];
}

/** The playing house event. */
export class VQPlayinghouse extends Base {
  id!: number;
  name!: string;
  week_open!: number[];
  open_time!: number;
  over_time!: number;
  interval_time!: number;
  mail!: number;
  preview!: number;
  active_time!: number;
  npc_head!: string;
  big_limit!: number;
}

/** Rewards of the chat quiz and the appraisal pavilion. */
export class VQPlayinghouseReward extends Base {
  id!: number;
  type!: number;
  rewardtype!: number;
  describe!: string;
  reward_big!: ItemPair[];
  reward_big_rate!: number;
  reward_small!: ItemPair[];
  reward_small_rate!: number;
  reward!: ItemPair[];
  reward_rate!: number;
  notice!: number | null;
}

/** Recharge products: kind, name, image, price, duration and what a purchase grants. */
export class VQRecharge extends Base {
  id!: number;
  type!: number;
  name!: string;
  image!: string;
  price!: number;
  day!: number | null;
  DRAGON!: number | null;
  doublegold!: number[] | null;
  mail_id!: number;
  notice!: number | null;
  Productid!: string;
  redenvelope!: number | null;
  quan!: number | null;
  longbi!: number | null;
}

/** Red envelopes: kind, subtype, condition, reward, time and whether collection is recorded. */
export class VQRedEnvelope extends Base {
  id!: number;
  type!: number;
  subtype!: number;
  condition!: number;
  reward!: ItemPair[] | null;
  time!: number;
  collect_record!: number;
}

/** One season. */
export class VQSeason extends Base {
  id!: number;
  name!: string;
  star_time!: number;
  end_time!: number;
  teaser_time!: number;
  fund_mail_id!: number;
  expcost!: ItemPair[];
  rechargeid!: number;
  battlepass_mail_id!: number;
  lanxu_parameters!: number[];
  VQ_season_scorelv_desc!: number[];
  addExp!: number;
  trialTask_mail_id!: number;
}

/** Season pass levels. */
export class VQSeasonBattlepassLevel extends Base {
  id!: number;
  season!: number;
  level!: number;
  exp!: number;
  rewardNormal!: ItemPair[];
  rewardAdv!: ItemPair[];
}

/** Season pass tasks. */
export class VQSeasonBattlepassMission extends Base {
  id!: number;
  season!: number;
  type!: number;
  mission!: number;
  trigger!: number;
  value!: number;
  title!: string;
  exp!: number;
  jump!: number;
}

/** Steps of the season's fund. */
export class VQSeasonFund extends Base {
  id!: number;
  season_id!: number;
  type!: number;
  typevalue!: number;
  typevalue2!: number;
  rewardNormal!: ItemPair[];
  reward!: ItemPair[];
  rechargeid1!: number;
  discount!: number;
  show_item!: ItemPair[];
}

/** Rewards for days come in a season. */
export class VQSeasonLoginday extends Base {
  ID!: number;
  season_id!: number;
  day!: number;
  reward!: ItemPair[];
}

/** Season medals. */
export class VQSeasonMedal extends Base {
  id!: number;
  season_id!: number;
  type!: number;
  desc!: string;
  condition!: number;
  reward!: ItemPair[];
  icon!: string;
  jump!: number;
}

/** Season ranking rewards. */
export class VQSeasonRank extends Base {
  id!: number;
  season_id!: number;
  rank!: number[];
  limit!: number;
  bonus!: ItemPair[];
  mail_id!: number;
}

/** Season score rules. */
export class VQSeasonScoreRule extends Base {
  ID!: number;
  season!: number;
  maintype!: number;
  branchtype!: number;
  condition1!: number;
  condition2!: number;
  score!: number;
  desc!: string;
}

/** Score goals of a season. */
export class VQSeasonScoreStandard extends Base {
  ID!: number;
  season_id!: number;
  score!: number;
  reward!: ItemPair[];
}

/** Season score levels. */
export class VQSeasonScorelv extends Base {
  ID!: number;
  season!: number;
  maintype!: number;
  level!: number;
  lowerlimit!: number;
  uplimit!: number;
  reward!: ItemPair[] | null;
  prop!: AttrMap | null;
}

/** The season gift pack. */
export class VQSeasonTeaserGift extends Base {
  ID!: number;
  season_id!: number;
  start_day!: number;
  limit_day!: number;
  recharge_id!: number;
  reward1!: ItemPair[];
  reward2!: ItemPair[];
  reward3!: ItemPair[];
  reward4!: ItemPair[];
  reward5!: ItemPair[];
  reward6!: ItemPair[];
  reward7!: ItemPair[];
  reward8!: ItemPair[];
  collect!: number[];
  mail_id!: number;
  discost!: number;
  gift!: number;
}

/** Season trial tasks. */
export class VQSeasonTrialTask extends Base {
  id!: number;
  season!: number;
  tab!: number;
  mission!: number;
  trigger!: number;
  value!: number;
  title!: string;
  exp!: number;
  jump!: number;
  reward!: ItemPair[];
}

/** Trial score rewards. */
export class VQSeasonTrialTaskReward extends Base {
  ID!: number;
  season!: number;
  score!: number;
  reward!: ItemPair[];
  special!: number;
}

/** Gift packs sold by period. */
export class VQShopCycle extends Base {
  id!: number;
  bonus!: ItemPair[];
  rechargeid!: number | null;
  limit_type!: number;
  limit_num!: number;
  mailid!: number;
  discost!: number | null;
  box!: string;
  sort!: number;
  name!: string;
  svrday!: number;
}

/** Goods of the daily shop: position, goods, cost, discounted cost, weight, player level. */
export class VQShopDaily extends Base {
  id!: number;
  pos!: number;
  bonus!: ItemPair[];
  cost!: ItemPair[];
  discost!: ItemPair[] | null;
  weight!: number;
  playerLevel!: number[] | null;
}

/** Prices of refreshing the daily shop. */
export class VQShopDailyRefresh extends Base {
  ID!: number;
  cost!: ItemPair[];
}

/** Treasury shop goods by day, with discounted price and purchase limits. */
export class VQShopbaoku extends Base {
  id!: number;
  day!: number;
  itemid!: ItemPair[];
  cost!: ItemPair[];
  discost!: ItemPair[];
  limit_type!: number;
  purchase_limit!: number;
}

/** Treasure-dig shop goods. */
export class VQShopwabao extends Base {
  id!: number;
  pos!: number;
  itemid!: ItemPair[];
  cost!: ItemPair[];
  discost!: ItemPair[] | null;
  weight!: number;
  limit_type!: number;
  purchase_limit!: number;
  sort!: number;
}
