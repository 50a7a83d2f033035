import { Base } from "../Base";
import type { Cell, ItemKey, ItemPair, Pair } from "../cells";

/** Pieces of the paper boats. */
export class ChibiActors extends Base {
  id!: number;
  value!: number;
  type!: number;
  size!: Pair;
  skeleton!: string;
  skeletonAnim!: string;
  skeletonAnimAttackFrameCount!: number;
}

/** Stages of the paper boats. */
export class ChibiStages extends Base {
  id!: number;
  group!: number;
  stage!: number;
  rewardNormal!: ItemPair[];
  rewardAdv!: ItemPair[];
  setboat!: number[][];
}

/** Mini-game stages of activities: group, game type, game id, reward, skip items, day, level. */
export class VQActivityMiniGame extends Base {
  id!: number;
  group!: number;
  gametype!: number;
  gameid!: number;
  reward!: ItemPair[];
  skipItem!: ItemPair[];
  day!: number;
  skipItem2!: ItemPair[];
  level!: number;
}

/** Box-pushing levels of an activity. */
export class VQActivityMiniGameTXZ extends Base {
  id!: number;
  level!: string;
}

/** Maps of the element-connect mini-game: note id, map, zoom, start. */
export class VQActivityMiniGameYuansu extends Base {
  id!: number;
  beizhuID!: number;
  map!: string;
  zoom!: number;
  begin!: Pair[];
}

/** Outcomes of the carnival wheel: per kind a count range, weight, gold amount and count. */
export class VQActivitycenterwheel2 extends Base {
  type!: number;
  min_count!: number;
  max_count!: number;
  weight!: number;
  gold_num!: number;
  count!: number;
}

/** Layers of the tower lottery. */
export class VQActivitylottery extends Base {
  ID!: number;
  lottery_ID!: number;
  round_ID!: number;
  layer_ID!: number;
  layer_rate!: number;
  unlock!: number;
  min_num!: number;
  max_num!: number;
}

/** Boards of the find-it activity: map size, module, story, cost, level rewards. */
export class VQActivitytreasure extends Base {
  id!: number;
  map_size!: Pair;
  module_id!: number;
  plot!: number;
  cost!: ItemPair[];
  levels_reward!: ItemPair[];
}

/** Layers of the find-it activity: layer reward, display, name. */
export class VQActivitytreasureLayer extends Base {
  id!: number;
  layer!: number;
  layer_reward!: ItemPair[];
  show!: number;
  name!: string;
}

/** Shop of the find-it activity: cost or recharge id, goods, purchase limits, discount. */
export class VQActivitytreasureShop extends Base {
  id!: number;
  type!: number;
  cost!: ItemPair[] | null;
  recharge_id!: number | null;
  reward!: ItemPair[];
  limit_type!: number;
  limit_count!: number;
  discount!: number;
}

/** Passes. */
export class VQBattlePass extends Base {
  id!: number;
  level!: number;
  exp!: number;
  rechargeid!: number;
  rewardNormal!: ItemPair[];
  rewardAdv!: ItemPair[];
}

/** Levels of the career battle pass. */
export class VQBattlePassCareer extends Base {
  id!: number;
  group!: number;
  level!: number;
  rewardNormal!: ItemPair[];
  rewardAdv!: ItemPair[];
  exp!: number;
  rechargeid!: number;
  days!: number;
  discount!: number;
}

/** Levels of the treasure-hunt battle pass. */
export class VQBattlePassGachaGeneral3 extends Base {
  id!: number;
  group!: number;
  level!: number;
  rewardNormal!: ItemPair[];
  rewardAdv!: ItemPair[];
  exp!: number;
  rechargeid!: number;
  days!: number;
  discount!: number;
}

/** Levels of the login-day battle pass. */
export class VQBattlePassLoginDay extends Base {
  id!: number;
  group!: number;
  level!: number;
  rewardNormal!: ItemPair[];
  rewardAdv!: ItemPair[];
  exp!: number;
  rechargeid!: number;
  days!: number;
  discount!: number;
}

/** Engraving kinds. */
export class VQEquipmentMarkGacha extends Base {
  id!: number;
  name!: string;
  cost!: ItemPair[];
  mark_type!: number;
  unlock_level!: number;
  mark_point!: number;
}

/** Extra treasure-hunt rewards by draw kind and count reached. */
export class VQExtrareward extends Base {
  id!: number;
  type!: number;
  val!: number;
  reward!: ItemPair[];
}

/** Bonus events of the slingshot draw, with pictures, points and weights. */
export class VQGachaAdd extends Base {
  id!: number;
  type!: number;
  para1!: number | string;
  para2!: number | null;
  para3!: ItemKey | null;
  showpic!: string;
  showpiceffect!: string;
  showpicdesc!: string;
  point!: number;
  weight!: number;
}

/** Weighted lines of the dog in the slingshot draw. */
export class VQGachaAddDialog extends Base {
  id!: number;
  dogangle!: number[];
  dogdialog!: string;
  dogdialogweight!: number;
}

/** Physics and display settings of the slingshot draw. */
export class VQGachaAddSetting extends Base {
  id!: number;
  pixel!: number[];
  pixelnumber!: number[];
  addnumber!: number[];
  addnumberweight!: number[];
  Noticeid!: number;
  Noticeantique!: Cell;
  frictionalcoefficient!: number;
  ballpower!: number;
  collisionrecoverycoefficient!: number;
  dragmin!: number;
  dragmax!: number;
  bottomheight!: number;
  dogangle1!: number[];
  dogdialog1!: string[];
  dogdialog1weight!: number[];
}

/** Treasure-hunt draws: opening window, costs, prize pool, draw points, free draws. */
export class VQGachaGeneral extends Base {
  id!: number;
  type!: number;
  name!: string;
  bg_pic!: string;
  start_type!: number;
  start_time!: Cell;
  end_time!: number | null;
  count!: number[];
  cost1!: ItemPair[];
  cost2!: ItemPair[] | null;
  is_sale!: number;
  pool1!: number[];
  resetNum!: Cell;
  deputy!: Cell;
  activity!: Cell;
  drawpoint!: number[] | null;
  drawlimit!: number;
  freeTime!: number;
  freeCount!: number;
  describeID!: number;
  checkBag!: number;
}

/** Weighted display kinds of the pet draw. */
export class VQGachaGeneralPetShow extends Base {
  id!: number;
  exp!: number;
  type!: number;
  typedesc!: string;
  typeweight!: number;
}

/** Weighted display kinds of the draw. */
export class VQGachaGeneralShow extends Base {
  id!: number;
  exp!: number;
  type!: number;
  typedesc!: string;
  typeweight!: number;
}

/** Probability details of the draw of each land. */
export class VQGachaInfo extends Base {
  id!: number;
  mainLandId!: number;
  item700!: number[] | null;
  item600!: number[];
  item500!: number[];
  item400!: number[];
  fragId!: number[];
  itemOther!: ItemPair[];
  describeID!: number;
}

/** Guaranteed prizes of a draw, with the pet and its quality. */
export class VQGachaSpecial extends Base {
  id!: number;
  xb_id!: number;
  xb_num!: number;
  pool2!: number;
  reset!: number;
  petId!: number | null;
  petQuality!: number;
}

/** One door-opening (mosaic) puzzle. */
export class VQMiniGameMosaic extends Base {
  id!: number;
  name!: string;
  organ!: string;
  organSet!: Pair[];
  bg!: string;
  bgSet!: number[];
  mosaicType!: number;
  xiangqianBg!: string;
  mosaicItem!: string[];
  mosaicOrder!: number[][];
  mosaicScale!: number;
  colorSet!: string[];
}

/** Box-pushing levels. */
export class VQMiniGameTXZ extends Base {
  id!: number;
  level!: string;
}

/** Levels of the element mini-game: map, zoom, start and reward. */
export class VQMiniGameYuansu extends Base {
  id!: number;
  map!: string;
  zoom!: number;
  begin!: Pair[];
  reward!: ItemPair[];
}

/** One connect puzzle. */
export class VQMiniGameconnect extends Base {
  id!: number;
  uiName!: string;
  name!: string;
  organ!: string;
  bg!: string;
  picGroup!: string;
  item!: number;
  connectEffect!: string;
  floorNum!: number;
  beizhu1!: string;
}

/** Boxes to open. */
export class VQOpenBox extends Base {
  id!: number;
  itemdesc!: string;
  openall!: Pair[];
}

/** Settings of opening boxes. */
export class VQOpenBoxSetting extends Base {
  id!: number;
  desc!: string;
}

/** Random drop lists: kind, possible rewards, rate, bonus count. */
export class VQRaterewardRandom extends Base {
  id!: number;
  type!: number;
  reward!: ItemPair[];
  rate!: number[];
  bonuscount!: number;
}

/** Rate display of each draw. */
export class VQRateshow extends Base {
  id!: number;
  xb_id!: number;
  icon!: string;
  desc!: string;
  rate_show!: string;
  qua!: number;
  type!: number;
  magicweapon!: number | null;
  rateshow2!: string;
}

/** Treasure battles: victory and defeat rewards, opponent range and odds, dialogs. */
export class VQTreasureCompetition extends Base {
  id!: number;
  rewardShow!: ItemPair[];
  victoryReward!: ItemPair[];
  failureReward!: ItemPair[];
  opponentMax!: number;
  opponentMin!: number;
  smallOpponentPro!: number;
  bigOpponentPro!: number;
  dialogID!: number;
  dialogGroupID!: number;
}

/** Hidden pieces of a find-it board: kind, icon, grid position, reward. */
export class VQTreasureModule extends Base {
  id!: number;
  treasure_id!: number;
  module_type!: number;
  icon_id!: string;
  spot_num_x!: number;
  spot_num_y!: number;
  reward!: ItemPair[];
}

/** Story spots of a find-it board: story, kind, parameter, icon, grid position. */
export class VQTreasurePlot extends Base {
  id!: number;
  plot_id!: number;
  plot_type!: number;
  param!: string;
  icon_id!: string;
  spot_num_x!: number;
  spot_num_y!: number;
}

/** Slots of the lucky wheel by wheel set: prize, rate, limit. */
export class VQTurntable extends Base {
  ID!: number;
  sequence!: number;
  site_id!: number;
  item!: ItemPair[];
  rate!: number;
  limit!: number;
}

/** Jackpot of the lucky wheel: draws needed, second pool, prize. */
export class VQTurntableJackpot extends Base {
  id!: number;
  xb_num!: number;
  pool2!: number;
  item!: ItemPair[];
}

/** Special prizes of the lucky wheel: requirement, prize, rate. */
export class VQTurntableSpecial extends Base {
  id!: number;
  need!: number;
  item!: ItemPair[];
  rate!: number;
}

/** More turns of the wheel after so many draws. */
export class VQTurntableTime extends Base {
  id!: number;
  need!: number;
  time!: number;
}

/** Extra treasure-hunt rewards (short form). */
export class XbExtrareward extends Base {
  id!: number;
  type!: number;
  val!: number;
  reward!: ItemPair[];
}

/** Treasure-hunt draws (short form). */
export class XbGeneral extends Base {
  id!: number;
  type!: number;
  name!: string;
  bg_pic!: string;
  start_type!: number;
  start_time!: Cell;
  end_time!: number | null;
  cost1!: ItemPair[];
  cost2!: ItemPair[];
  is_sale!: number;
  pool1!: number[];
  resetNum!: Cell;
  deputy!: Cell;
  activity!: Cell;
}

/** Rate display of each draw (short form). */
export class XbRateshow extends Base {
  id!: number;
  xb_id!: number;
  icon!: string;
  desc!: string;
  rate_show!: string;
  qua!: number;
}

/** Guaranteed prizes of a draw (short form). */
export class XbSpecial extends Base {
  id!: number;
  xb_id!: number;
  xb_num!: number;
  pool2!: number;
  reset!: number;
}
