import { ExploreType, FunctionConditionType } from "../../message/enums";
import type { UserDataGS2C } from "../../message/game/UserDataGS2C";
import type { Seen } from "../../message/seen";
import { VQArtifactSuitTbl } from "./artifacts";
import { furthestExploreEvent } from "./conditionCatalogue";

/** What the conditions of a function look at. Days count from 1. */
export interface FunctionFacts {
  record: Seen<UserDataGS2C>;
  serverDay: number;
  /** 0 while the role has not been created. */
  roleDay: number;
  radarCount: number;
}

/** One pair of a function's `require`, for client and server alike. */
export function meetsFunctionCondition(
  type: FunctionConditionType,
  param: number,
  { record, serverDay, roleDay, radarCount }: FunctionFacts,
): boolean {
  switch (type) {
    case FunctionConditionType.Default:
      return true;
    case FunctionConditionType.NeverOpen:
    case FunctionConditionType.NoviceGuide:
      return false;
    case FunctionConditionType.MainLevel:
      // The record names the level that is still to be won.
      return record.playerData.mainLevelId > param;
    case FunctionConditionType.PlayerLevel:
      return record.cLv >= param;
    case FunctionConditionType.OpenDay:
      return serverDay >= param;
    case FunctionConditionType.CreatePlayerDay:
      return roleDay >= param;
    case FunctionConditionType.FinishAdventure:
      return record.bagData.adventureUse.includes(param);
    case FunctionConditionType.FinishEventId:
      return furthestExploreEvent(record) >= param;
    case FunctionConditionType.TanBaoCount:
      return (
        (record.vq_exploreChapterData.exploreDic[ExploreType.explore]?.battleTimes ?? 0) >= param
      );
    case FunctionConditionType.ArtifactSuit: {
      const pieces = VQArtifactSuitTbl.getCfg(param)?.artifact;
      return pieces?.every((id) => id in record.vq_artifact.artifactArr) ?? false;
    }
    case FunctionConditionType.RadarCount:
      return radarCount >= param;
    case FunctionConditionType.SubLine:
      return record.exploreMapUserData.exploreMapList.some((map) =>
        map.subLineFinishArr.includes(param),
      );
  }
}
