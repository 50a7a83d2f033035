/*
 * Works out which wanted bosses the player may watch and whether today's reward is still to be
 * taken. The places are created once and then overwritten in place, so whoever holds one sees its
 * fields change. isReward refreshes a place before it answers; getDataByType does not, and returns
 * whatever the last refresh left.
 */
import { EnumVQHangUpSecretPlace, FunctionOpenType } from "../../../message/enums";
import { MsgTool } from "../../../message/messageBase/MsgTool";
import { DC } from "../../manager/DataCenter";
import { type ItemPair, VQBossWantedTbl } from "../../tbl";
import { ServerTime } from "../../utils/ServerTime";
import { VQFunctionOpenMgr } from "../VQFunctionOpen/VQFunctionOpenMgr";
import { watchedBosses } from "./rules";

export class SecretPlace {
  award: readonly ItemPair[] = [];
  /** At 0 there is no daily reward. */
  curLv = 0;
  serverLv = 0;
  maxLv = 0;
  desc = "";
  tipsDesc = "";
  showDesc = false;
  /** When the daily reward was last taken. */
  rewardTime = 0;
  refreshTime = 0;
  name = "";
  nameIcon = "";
  bgIcon = "";
  awardNameIcon = "";
  /** The title that he has, and the one that the next level needs. */
  cur = 0;
  max = 0;
  tipsHouse = 0;
  monosters: number[] = [];
  /** 0 closed, 1 open. */
  c1State = 0;

  constructor(readonly type: EnumVQHangUpSecretPlace) {}
}

/** Places at which the companions keep watch for a daily reward. */
export class VQHangUpSecretPlaceData {
  readonly places = this._initData();

  _initData(): SecretPlace[] {
    // The values of a numeric enum also include its names, so only the numbers are kept. Sorting
    // them fixes the order of the places.
    return Object.values(EnumVQHangUpSecretPlace)
      .filter((type) => typeof type === "number")
      .toSorted((a, b) => a - b)
      .map((type) => new SecretPlace(type));
  }

  getDataByType(type: EnumVQHangUpSecretPlace): SecretPlace | undefined {
    return this.places.find((place) => place.type === type);
  }

  refreshDataByType(place: SecretPlace): void {
    const ud = DC.selfVo;
    const isOpen = VQFunctionOpenMgr.ins.isOpen(FunctionOpenType.hangUpBossWanted);
    const watched = watchedBosses(ud);
    // There is no boss while the function is closed, nor when his title reaches none. Every field
    // taken from the boss then falls back to an empty value, and curLv to 0, though serverLv still
    // counts the watched rows.
    const boss = isOpen ? watched.at(-1) : undefined;
    const next = VQBossWantedTbl.rows.find((row) => !watched.includes(row));
    place.serverLv = watched.length;
    place.curLv = boss ? watched.length : 0;
    place.maxLv = VQBossWantedTbl.rows.length;
    place.c1State = Number(boss !== undefined);
    place.name = boss?.name ?? "";
    place.desc = boss?.des ?? "";
    place.award = boss?.daily_reward ?? [];
    place.monosters = boss ? [boss.boss_id] : [];
    place.bgIcon = "dynamic/ui/idle/watch.png";
    place.showDesc = next !== undefined;
    place.tipsDesc = next?.unlock_desc ?? "";
    place.cur = ud.cLv;
    // Once no boss is left to unlock, the goal equals his own title.
    place.max = next?.player_level ?? ud.cLv;
    place.rewardTime = ud.opData.secretTime;
  }

  isReward(type: EnumVQHangUpSecretPlace): boolean {
    const place = this.getDataByType(type);
    if (!place) return false;
    this.refreshDataByType(place);
    // With three bosses watched, a reward taken yesterday gives true and one taken earlier today
    // gives false. With none watched it is false whatever the time.
    return place.curLv > 0 && !MsgTool.inSameDay(place.rewardTime, ServerTime.serverTime);
  }
}
