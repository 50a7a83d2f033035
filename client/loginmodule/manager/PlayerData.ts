// The login script's own plain player records. They never cross the socket, and they are not the
// game's records of the same names, which have other fields and live in client/message.
import { enumSkillDamageType } from "../../message/enums";

/** One civilisation crystal. */
export class CivilizeItemGS2C {
  cfgId = 0;
  lv = 0;
  /** True until it is activated. */
  is_new = true;
}

/** Affixes, each with its strength as a percentage in the list beside it. */
export class EquipAffix {
  affixArr: number[] = [];
  affixMutilArr: number[] = [];
  affixArr2: number[] = [];
  affixMutilArr2: number[] = [];
}

export class EquipGS2C extends EquipAffix {
  id = 0;
  cfgId = 0;
  /** The strength of its attributes as a percentage. */
  pv = 100;
  pos = 0;
}

/** One affix of a super weapon; the `t_` fields are the offer of a refinement. */
export class OneSWAffix {
  count = 0;
  refId = 0;
  affId = 0;
  affMutil = 0;
  t_Id = 0;
  t_Mutil = 0;
}

export class DeputyChipData extends EquipAffix {
  static baseLv = 1;

  id = 0;
  cfgId = 0;
  lv = DeputyChipData.baseLv;
}

export class BaseUserData1 {
  username = "";
  nickname = "";
  headIcon = 0;
  headUrl = "";
  curTitle = 0;
  sex = 0;
  cLv = 0;
}

export class FormationOne {
  formation_type = 1;
  idx: number[] = [];
  deputyId: number[] = [];
  /** The formation's shield type. */
  damageTypHpD = enumSkillDamageType.common;
  allPower = 0;
}

export class WingItemGS2C {
  pos = 0;
  uuid = 0;
  cfgid = 0;
  lv = 1;
  exp = 0;
}

export class WingDataGS2C {
  wing = new WingItemGS2C();
  unlock = false;
  /** Today's claims by box, the first at index 0. */
  dayCreateCount: number[] = [];
  fullBoxExp = 0;
}

/** What others see of a player. */
export class playerBase {
  ID = 0;
  headIcon = 0;
  headUrl = "";
  curTitle = 0;
  sex = 0;
  shipGrade = 1;
  cLv = 1;
  job = 0;
  channelID = 0;
}

/** One fight of the arena's log. */
export class JJCLogUserData {
  logId = 0;
  tar_username = "";
  tar_nickname = "";
  attack = true;
  win = false;
  /** The revenge: 0 none, 1 won, 2 lost. */
  state = 0;
  createTime = 0;
  headIcon = 0;
  headUrl = "";
  curTitle = 0;
  combatPower = 0;
}

export class BaseUserData_Family extends BaseUserData1 {
  fId = "";
  fName = "";
  fFlagStr = "";
}

export class BaseUserData extends BaseUserData_Family {
  shipGrade = 0;
  combatPower = 0;
}

export class DiggingUserData {
  key_count = 0;
  dig_count = 0;
  level = 1;
  /** 7 by 7 cells: ten times what lies in the cell, plus 1 once it is dug. */
  grid_arr: number[] = [];
}

/** The chips worn on one deputy slot. */
export class DeputyChipPos {
  idx = 0;
  pos1: DeputyChipData[] = [];
  pos2: DeputyChipData[] = [];
}

export class UserDeputyDataGS2C {
  deputyPosArr: (DeputyGS2C | null)[] = [];
  deputyChipArr: DeputyChipPos[] = [];
  deputyDelQArr: number[] = [];
}

export class SkillMSG {
  id = 0;
  lv = 1;
  /** 0 to 9 the normal attack, to 99 equipment, to 199 the ultimate, to 299 passives, 300 the wing. */
  equidx = 0;
}

export class EquipPos {
  idx = 0;
  equArr: EquipGS2C[] = [];
  gemArr: number[] = [];
}

/** The player's base. */
export class BaseData {
  upId = 0;
  lv = 0;
  /** The seconds left of the running upgrade. */
  upET = 0;
}

/** The captain's data. */
export class PlayerData {
  cLvET = 0;
  cLvHET = 0;
  cTitle = 0;
  skinId = 0;
  rrIdArr: number[] = [];
  taskArr: number[] = [];
  mainLevelOverId = 0;
  mainLevelId = 0;
  mainLevelExtrareward: number[] = [];
}

export class DeputyGS2C {
  static baseLv = 1;

  id = 0;
  cfgId = 0;
  lv = DeputyGS2C.baseLv;
  combatPower = 0;
  cardId = 0;
  /** The smelting; all zero while its conditions are not met. */
  fusion: number[] = [];
}

export class ItemBase {
  id = 0;
}

export class ItemGS2C extends ItemBase {
  num = 0;
  isFirst = false;

  setItem(_item: ItemGS2C, _powerExp: number): void {
    throw new Error("Method not implemented.");
  }
}

export class ShadowEquipGS2C {
  id = 0;
  cfgId = 0;
  lv = 1;
  inherit = 0;
  element = 0;
}

/** One device of the second kind. */
export class Device2GS2C {
  idx = 0;
  cfgId = 0;
  lv = 0;
}

/** One mail. */
export class cEmail {
  emailGuid = "";
  modelId = 0;
  modelStr = "";
  rewardStr = "";
  timestamp = 0;
  isRead = false;
  guid = "";
}

export class cIntegralRank {
  username = "";
  nickname = "";
  score = "";
  scoreArr: number[] = [];
  headUrl = "";
  headIcon = 0;
  rank = 0;
  index = 0;
  faction = "";
  ID = 0;
}

/** One fight of a points ranking; the `att` fields are the attacker's. */
export class cHistoryRecord {
  pID = 0;
  nickname = "";
  icon = 0;
  frame = 0;
  pattID = 0;
  attNickname = "";
  attIcon = 0;
  attFrame = 0;
  win = false;
  timestamp = 0;
  beforeTotal = 0;
  afterTotal = 0;
  bybeforeTotal = 0;
  byafterTotal = 0;
  fightRecordID = "";
}

/** An entry of a points ranking as it is stored. */
export class cIntegralRankDB {
  username = "";
  score = 0;
  index = 0;
  other = 0;
  tempID = "";
  time = 0;
  power = "";
  /** The rank setting whose threshold is reached. */
  dabiao = 0;
}

/** Three numbers a unit: damage dealt, healing done, damage taken. */
export class BattleStatData {
  selfData: number[] = [];
  dstData: number[] = [];
}

export class CurrencyGS2C {
  key = "";
  val = 0;
}

export class InventoryAddGS2C {
  currencyArr: CurrencyGS2C[] = [];
  itemArr: ItemGS2C[] = [];
  equipArr: EquipGS2C[] = [];
}

/** What the production lines have yielded while the player was away. */
export class GetOffLineRewardGS2C {
  time = 0;
  invOutPutArr: InventoryAddGS2C[] = [];
  ecCu = new CurrencyGS2C();
  invResStar = new InventoryAddGS2C();
  powerCu = new CurrencyGS2C();
}

export class VQ_ExporeRoomData {
  roomId = 0;
}

export class VQ_ExporeData {
  battleTimes = 0;
  maxExporeEventId = 0;
  curExporeChapterId = 0;
  isEnd = false;
  randRoomIndex = 0;
  exporeRoom = new VQ_ExporeRoomData();
  exporeRoomPervious = new VQ_ExporeRoomData();
  exporeRoomNext = new VQ_ExporeRoomData();
  curExporeEventId = 0;
}

/** The bonuses of the antiques' aura; `_multi` ones are in basis points. */
export class VQ_AntiqueAuraEffectData {
  hero_prop: Record<string, number> = {};
  hero_prop_multi: Record<string, number> = {};
  pet_prop: Record<string, number> = {};
  pet_prop_multi: Record<string, number> = {};
  explore_speed_multi = 0;
  explore_reward_multi: Record<string, number> = {};
}
