import { Base } from "../Base";
import type { AttrMap, Cell, ItemPair, Pair } from "../cells";

/** Rewarded-ad placements by ad key. */
export class Ad extends Base {
  id!: number;
  wx_ad_id!: string | null;
  dy_ad_id!: string | null;
  p800_qomu_apk_ad_id!: string | null;
  p800_apk_ad_id!: string | null;
  p800_movu_apk_ad_id!: string | null;
  ad_name!: string;
  limit_type!: number;
  limit!: number;
  reward_type!: number;
  gift_id!: number | null;
  cycleshop_id!: number | null;
}

/** Activities: name, opening type, client key, trigger, value, module, start day, daily reset. */
export class VQActivity1 extends Base {
  id!: number;
  name!: string;
  openType!: number;
  clientkey!: string;
  trigger!: string;
  value!: number | null;
  button!: Cell;
  module!: number;
  startday!: number;
  dailyreset!: number;
  duration!: number;
  limitday!: number;
  checkrank!: number;
  pos!: number;
  imagic!: string;
  priority!: number;
  maillid!: number;
  trailerMaillid!: number | null;
  Eff!: number;
  showicon!: number;
  notice!: number | null;
  isWorld!: number;
  hfCount!: number;
  timeStage!: number[] | null;
  desc!: string | null;
  parameterone!: number | null;
  group!: number | null;
  groups!: Cell;
  currencyBar!: number;
}

/** Entries of activities. */
export class VQActivity2 extends Base {
  id!: number;
  activityId!: number;
  childId!: number;
  value!: number | null;
  value2!: number | null;
  bonus!: ItemPair[] | null;
  title!: string;
  originalcost!: number | null;
  cost!: ItemPair[] | null;
  viplevel!: number | null;
  desc!: string | null;
  discost!: number | null;
  imagic!: string[][] | null;
  activityChildId!: number[] | null;
  moduleID!: number | null;
  score!: number | null;
  limit!: number | number[] | null;
}

/** Cards and buttons of an activity page. */
export class VQActivityPosExtension extends Base {
  pos!: number;
  name!: string;
  posArr!: number[];
  posArr2!: number[] | null;
}

/** Ranking rewards of activities: activity, rank, title, reward, limit, description. */
export class VQActivityRank extends Base {
  id!: number;
  activityId!: number;
  rank!: number[];
  title!: string;
  bonus!: ItemPair[];
  limit!: number;
  desc!: string | null;
}

/** Layered treasure-box draws: box, layer, reward, rate, minimum count, weight, next post. */
export class VQActivitybox extends Base {
  ID!: number;
  box_ID!: number;
  layer_ID!: number;
  reward!: ItemPair[];
  rate!: number[];
  min_count!: number[];
  weight!: number;
  next_post!: number;
}

/** Rewards for emptying a layer of the chest cellar. */
export class VQActivityboxLayer extends Base {
  ID!: number;
  layer!: number;
  reward!: ItemPair[];
}

/** One relic treasure-hunt board of three rings of rewards. */
export class VQActivityduobao extends Base {
  ID!: number;
  activityID!: number;
  cleitem!: ItemPair[];
  outercircleitem!: ItemPair[];
  outerspecial!: number;
  middlecircleitem!: ItemPair[];
  middleouterspecial!: number;
  innercircleitem!: ItemPair[];
  cost!: ItemPair[];
  CD!: number;
  exchange1!: [ItemPair, ItemPair, number];
  exchange2!: [ItemPair, ItemPair, number];
  show!: number;
  label!: string;
  showitem!: ItemPair[];
}

/** Shortcut and banner entries of activities. */
export class VQActivityfast extends Base {
  ID!: number;
  parenttype!: number;
  subtype!: number;
  function!: number;
  functionOpen!: number;
  imagic!: string;
  params!: number[] | null;
  reddotName!: string | null;
  desc!: string;
  namedesc!: string;
}

/** Prizes of a lottery layer: reward, rate and big-prize mark. */
export class VQActivitylotteryModule extends Base {
  ID!: number;
  lottery_ID!: number;
  round_ID!: number;
  layer_ID!: number;
  reward!: ItemPair[];
  rate!: number;
  bigPrize_sign!: number;
}

/** Rewards for passing rounds of the lottery tower. */
export class VQActivitylotteryReward extends Base {
  ID!: number;
  lottery_ID!: number;
  criteria_round!: number;
  reward!: ItemPair[];
}

/** Gifts of the publisher channel: name, reward, mail. */
export class VQChannelgiftUlo extends Base {
  ID!: number;
  name!: string;
  reward!: ItemPair[];
  mailid!: number;
}

/** Links of the publisher channel: name, link, start and end time. */
export class VQChannellinkUlo extends Base {
  ID!: number;
  name!: string;
  link!: string;
  timestart!: number;
  timeend!: number;
}

/** Daily check-in: day, reward and group. */
export class VQDailyCheckin extends Base {
  id!: number;
  day!: number;
  bonus!: ItemPair[];
  group!: number;
}

/** Daily dungeon levels. */
export class VQDailyLevel extends Base {
  id!: number;
  next_id!: number;
  type!: number;
  level!: number;
  unlock!: number[];
  unlock_desc!: string;
  title!: string;
  reward!: ItemPair[];
  monsterGroup!: number;
  battlebg!: string;
  beStrong!: number;
  skip!: number;
  exit!: number;
  back!: number;
  power!: number;
  show_monster!: number[];
  sweep_reward!: ItemPair[];
}

/** Daily dungeon kinds: name, daily count, function-open id, background. */
export class VQDailyLevelSetting extends Base {
  id!: number;
  name!: string;
  count!: number;
  funid!: number;
  bg!: string;
}

/** Gift packs: name, kind, count, reward and mail. */
export class VQGift extends Base {
  ID!: number;
  name!: string;
  type!: number;
  count!: number;
  reward!: ItemPair[];
  mailid!: number | null;
}

/** The season skill book. */
export class VQLanxujue extends Base {
  id!: number;
  cost!: ItemPair[];
  privilege_id!: number | null;
  prop!: AttrMap;
  backPic!: string;
}

/** The treasures of the event. */
export class VQNT extends Base {
  id!: number;
  group!: number;
  name!: string;
  pic!: string;
  pic2!: string;
  desc!: string;
  props!: AttrMap;
  Integrity!: number[];
  sign!: number[];
}

/** Auction prices per group: starting price and mark-up. */
export class VQNTAuction extends Base {
  id!: number;
  group!: number;
  startingprice!: number;
  markup!: number;
}

/** Betting of the event: stake, maximum stake, four ranking rewards and betting time. */
export class VQNTBetting extends Base {
  id!: number;
  bettinggold!: number;
  bettingmaxgold!: number;
  rankreward1!: number;
  rankreward2!: number;
  rankreward3!: number;
  rankreward4!: number;
  bettingtime!: number;
}

/** Defects of treasures. */
export class VQNTDefecft extends Base {
  id!: number;
  name!: string;
  desc!: string;
  pic!: string;
  type!: number;
  group!: number;
  Integrity!: number[];
  signgroup!: number[];
  signweight!: number[];
  signnumber2!: Pair[];
  defeatsigngroup!: number[];
  vssignnumber!: number;
  vsIntegrityadd!: number;
}

/** The artifacts of the event's first, second and third activity. */
export class VQNTLaunch extends Base {
  id!: number;
  firstactivityartifact!: number[];
  secondactivityartifact!: number[];
  thirdactivityartifact!: number[];
}

/** Rewards of the event: name, text, reward and shown reward. */
export class VQNTReward extends Base {
  id!: number;
  name!: string;
  string!: string;
  reward!: ItemPair[];
  rewardshow!: ItemPair[];
}

/** Show steps of the event: kind, picture, action, dialog and dialog time. */
export class VQNTShow extends Base {
  id!: number;
  type!: number;
  pic!: string;
  showaction!: string;
  dialog!: string;
  dialogtime!: number;
}

/** A gift that a goal unlocks. */
export class VQPresent extends Base {
  id!: number;
  group!: number;
  achieve_type!: number;
  sub_type!: number;
  param1!: number;
  param2!: number;
  title!: string;
  reward!: ItemPair[];
}

/** Present groups. */
export class VQPresentGroup extends Base {
  group!: number;
  system!: number;
  page!: number;
  pageName!: string;
  openID!: number;
}

/** Rankings of lands and stars. */
export class VQStarRank extends Base {
  id!: number;
  type!: number;
  value!: number;
  desc!: string;
  desc2!: string;
}
