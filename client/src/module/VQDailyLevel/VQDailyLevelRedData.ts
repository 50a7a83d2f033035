/*
 * Works out the red dots on the three tabs of the daily levels. At each refresh every settings row
 * is judged by `isEntryDue` from the player's record, level and combat power, and the answer goes
 * to the dot with the same index.
 */
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { VQDailyLevelSettingTbl } from "../../tbl";
import { VQFunctionOpenMgr } from "../VQFunctionOpen/VQFunctionOpenMgr";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";
import { ladderOf, stateOfLevel, DailyLevelState } from "./rules";
import { VQDailyLevelMgr } from "./VQDailyLevelMgr";

/** In the order of the window's tabs. */
export const dailyLevelDots = [
  VQReddotConst.playDailyLevelTab0,
  VQReddotConst.playDailyLevelTab1,
  VQReddotConst.playDailyLevelTab2,
];

/** One of the day's entries is left for a level to sweep, or for a first one that he can win. */
export class VQDailyLevelRedData extends VQReddotData {
  protected override readonly triggers = [
    EventName.VQ_DAILY_LEVEL_DATA_CHANGED,
    EventName.VQ_COMBAT_POWER_CHANGED,
    EventName.FUNCTION_OPEN,
  ];
  protected override readonly countsLater = true;

  override realRefresh(): void {
    for (const [at, setting] of VQDailyLevelSettingTbl.getAllCfg().entries())
      this.setCount(dailyLevelDots[at], isEntryDue(setting));
  }
}

/**
 * Checks the cheap refusals first: function closed, or no entries left. After that the first level
 * is enough to judge by: once it is beaten there is something to sweep, and until then it must be
 * open and within the player's power. The kind needs at least one level row.
 */
function isEntryDue(setting: VQDailyLevelSettingTbl): boolean {
  const record = VQDailyLevelMgr.ins.records[setting.id];
  if (!VQFunctionOpenMgr.ins.isOpen(setting.funid)) return false;
  if ((record?.dayCount ?? 0) >= VQDailyLevelSettingTbl.getMaxCount(setting)) return false;
  const [first] = ladderOf(setting.id);
  const { cLv, combatPower } = DC.selfVo;
  const state = stateOfLevel(first, record, cLv);
  return state === DailyLevelState.Challenge
    ? combatPower >= first.power
    : state === DailyLevelState.Sweep;
}
