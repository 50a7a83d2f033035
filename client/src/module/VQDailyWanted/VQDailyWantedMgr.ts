import type { UserMonsterRewardData } from "../../../message/game/MonsterRewardMsg";
import type { Plain } from "../../../message/json";
import { single } from "../../single";

/** The daily wanted. It keeps no maps. @standIn */
export class VQDailyWantedMgr {
  static get ins(): VQDailyWantedMgr {
    return single(VQDailyWantedMgr);
  }

  /** Replaces the map of the same `geoId`, or adds it. */
  refeshCurOneDaliyData(_map: Plain<UserMonsterRewardData>["mapInfos"][number]): void {}
}
