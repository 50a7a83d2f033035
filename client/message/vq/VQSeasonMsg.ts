import {
  ARRAY,
  BOOLEAN,
  CLASS,
  fields,
  FLOAT64,
  MessageBase,
  OBJECT,
  type RecordIds,
  UINT16,
  UINT32,
  UINT8,
} from "../messageBase";

export class UserSeasonGiftData extends MessageBase {
  static override DES = fields(() => [
    ["seasonId", UINT32],
    ["isBuy", BOOLEAN],
    ["arr", ARRAY, [UINT32]],
    ["buyTime", UINT32],
  ]);

  seasonId = 0;
  isBuy = false;
  arr: number[] = []; // the `collect` values of the packs taken
  buyTime = 0; // the packs are opened one a day from here on
}

export class UserSeasonBPTask extends MessageBase {
  static override DES = fields(() => [
    ["exp", UINT32],
    ["s", UINT8],
  ]);

  exp = 0;
  s = 0; // 1 once collected
}

export class SeasonPassData extends MessageBase {
  static override DES = fields(() => [
    ["lv", UINT16],
    ["exp", UINT32],
    ["pay", UINT8],
    ["rnLv", UINT16],
    ["raLv", UINT16],
    ["tDic", OBJECT, { type: OBJECT, des: { type: CLASS, des: UserSeasonBPTask } }],
  ]);

  lv = 0;
  exp = 0;
  pay = 0; // 1 once the advanced track is bought
  rnLv = 0; // the normal track is claimed up to here
  raLv = 0; // the advanced one
  tDic: Record<string, Record<string, UserSeasonBPTask>> = {}; // by task type, then mission
}

export class SeasonFundData extends MessageBase {
  static override DES = fields(() => [
    ["isBuy", BOOLEAN],
    ["arr", ARRAY, [UINT32]],
    ["paidArr", ARRAY, [UINT32]],
  ]);

  isBuy = false;
  arr: number[] = []; // rows whose free reward is claimed
  paidArr: number[] = []; // rows whose paid reward is claimed
}

/** The season's trial tasks. */
export class USTrialTaskData extends MessageBase {
  static override DES = fields(() => [
    ["mDic", OBJECT, { type: FLOAT64 }],
    ["getDic", OBJECT, { type: UINT32 }],
    ["score", UINT32],
    ["rewardId", UINT32],
  ]);

  mDic: Record<string, number> = {}; // the best value, by mission
  getDic: Record<string, number> = {}; // the highest row collected, by mission
  score = 0;
  rewardId = 0; // the highest score reward collected
}

/** The medals of one season. */
export class OneMedalData extends MessageBase {
  static override DES = fields(() => [
    ["seasonId", UINT32],
    ["overArr", ARRAY, [UINT32]],
    ["getArr", ARRAY, [UINT32]],
  ]);

  seasonId = 0;
  overArr: number[] = []; // medal types reached
  getArr: number[] = []; // medal types collected
}

export class SeasonMedalData extends MessageBase {
  static override DES = fields(() => [
    ["typeDic", OBJECT, { type: FLOAT64 }],
    ["dataDic", OBJECT, { type: CLASS, des: OneMedalData }],
  ]);

  /** Progress by medal type, and under 200 the time of the last login counted. */
  typeDic: Record<string, number> = {};
  /** By season: one that the player skipped has no entry. */
  dataDic: Record<string, OneMedalData> = {};
}

export class SeasonScoreData extends MessageBase {
  static override DES = fields(() => [
    ["branchDic", OBJECT, { type: UINT32 }],
    ["rewardId", UINT32],
    ["levelDic", OBJECT, { type: UINT32 }],
  ]);

  branchDic: Record<string, number> = {}; // points by (`maintype` - 1) × 100 + `branchtype`
  rewardId = 0; // the highest reward claimed
  levelDic: Record<string, number> = {}; // the highest level claimed, by `maintype`
}

export class SeasonUserData extends MessageBase {
  static override DES = fields(() => [
    ["vqjLv", UINT16],
    ["vqjExp", UINT32],
    ["bp", CLASS, SeasonPassData],
    ["fund", CLASS, SeasonFundData],
    ["logindayArr", ARRAY, [UINT32]],
    ["medal", CLASS, SeasonMedalData],
    ["trial", CLASS, USTrialTaskData],
    ["scoreDic", OBJECT, { type: CLASS, des: SeasonScoreData }],
    ["giftDic", OBJECT, { type: CLASS, des: UserSeasonGiftData }],
  ]);

  vqjLv = 0; // level of the season's skill book
  vqjExp = 0;
  bp = new SeasonPassData();
  fund = new SeasonFundData();
  logindayArr: number[] = [];
  medal = new SeasonMedalData();
  trial = new USTrialTaskData();
  scoreDic: Record<string, SeasonScoreData> = {}; // by season
  giftDic: Record<string, UserSeasonGiftData> = {}; // by season
}

export const VQSeasonMsg: RecordIds = {
  8201: UserSeasonGiftData,
  8202: UserSeasonBPTask,
  8203: SeasonPassData,
  8204: SeasonFundData,
  8205: USTrialTaskData,
  8206: OneMedalData,
  8207: SeasonMedalData,
  8208: SeasonScoreData,
  8209: SeasonUserData,
};
