import { type ChapterAction, ExploreType, type RewardResultKind } from "../enums";
import {
  ARRAY,
  BOOLEAN,
  CLASS,
  fields,
  MessageBase,
  OBJECT,
  type RecordIds,
  STRING,
  UINT16,
  UINT32,
  UINT8,
} from "../messageBase";

/** One drop. */
export class RewardResultMsg extends MessageBase {
  static override DES = fields(() => [
    ["type", UINT32],
    ["currencykey", STRING],
    ["id", UINT32],
    ["num", UINT32],
  ]);

  type: RewardResultKind | 0 = 0;
  currencykey = "";
  id = 0;
  num = 0;
}

/** The reward grade of one exploration event. */
export class VQ_ExploreRoomRewardData extends MessageBase {
  static override DES = fields(() => [
    ["eventId", UINT16],
    ["qualityType", UINT16],
  ]);

  eventId = 0;
  qualityType = 0;
}

/** Progress in one kind of exploration. Sent alone, it replaces the record of its kind. */
export class VQ_ExploreData extends MessageBase {
  static override DES = fields(() => [
    ["exploreType", UINT8],
    ["curExploreChapterId", UINT32],
    ["curExploreEventId", UINT32],
    ["maxExploreEventId", UINT32],
    ["battleTimes", UINT32],
  ]);

  exploreType = ExploreType.explore;
  curExploreChapterId = 0; // chapters below it are done, those above locked
  curExploreEventId = 0; // the point being played
  maxExploreEventId = 0; // the highest point cleared
  battleTimes = 0;
}

export class VQ_ExploreChapterData extends MessageBase {
  static override DES = fields(() => [
    ["exploreDic", OBJECT, { type: CLASS, des: VQ_ExploreData }],
    ["curExploreType", UINT8],
    ["maxBossId", UINT32],
    ["coArr", ARRAY, [UINT32]],
    ["battleTimes", UINT32],
    ["encounterTimes", UINT32],
    ["fuyuanId", UINT32],
    ["fuyuanCount", UINT16],
  ]);

  exploreDic: Record<string, VQ_ExploreData> = {}; // by `ExploreType`
  curExploreType = ExploreType.explore;
  maxBossId = 0; // the highest boss event reached
  coArr: number[] = []; // chapter objectives claimed
  battleTimes = 0;
  encounterTimes = 0; // treasure contests settled
  fuyuanId = 0; // the active fortune, 0 for none
  fuyuanCount = 0; // its uses left
}

export class VQ_OpenExploreChapterC2GS extends MessageBase {
  static override DES = fields(() => [["exploreChapterId", UINT32]]);

  exploreChapterId = 0;
}

/** Makes another kind of exploration the current one. */
export class VQ_ChangeExploreChapterC2GS extends MessageBase {
  static override DES = fields(() => [["exploreType", UINT8]]);

  exploreType = ExploreType.explore;
}

/** Reports one exploration point. It comes back once the point has been taken. */
export class VQ_Battle_Msg extends MessageBase {
  static override DES = fields(() => [
    ["battle", UINT32],
    ["isWin", BOOLEAN],
    ["param", STRING],
  ]);

  battle = 0; // the point's special event
  isWin = false;
  param = ""; // "gj": played in the background; "auto": by auto exploration
}

export class VQ_ChapterMsg extends MessageBase {
  static override DES = fields(() => [
    ["type", UINT8],
    ["val", UINT32],
  ]);

  type: ChapterAction | 0 = 0;
  val = 0; // the chapter objective
}

/** The exploration region that the player is in. */
export class VQ_AreaData extends MessageBase {
  static override DES = fields(() => [["areaId", UINT16]]);

  areaId = 0;
}

export const VQExploreChapterGS2C: RecordIds = {
  7501: RewardResultMsg,
  7502: VQ_ExploreRoomRewardData,
  7503: VQ_ExploreData,
  7504: VQ_ExploreChapterData,
  7505: VQ_OpenExploreChapterC2GS,
  7506: VQ_Battle_Msg,
  7507: VQ_ChapterMsg,
  7508: VQ_AreaData,
  7509: VQ_ChangeExploreChapterC2GS,
};
