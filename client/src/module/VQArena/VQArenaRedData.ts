/*
 * Counts what waits for the player in the arena and sets it on the red dots. `triggers` names the
 * events that concern the counts and `gate` the function they belong to, both for the base class.
 * The goals come from `claims`, where `isDue` decides which of them count.
 */
import { FunctionOpenType } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";
import { dayGoals, isDue, seasonGoals, tierGoals } from "./claims";

/** News in the log, and what can be claimed. */
export class VQArenaRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.Arena;
  protected override readonly triggers = [
    EventName.VQ_ARENA_UPDATE,
    EventName.ARENA_DATA_CHANGED,
    EventName.ARENA_REWARD_STATE_CHANGED,
  ];

  /**
   * Each count is taken afresh from the current data, so a dot goes back to 0 once nothing is due.
   * The log passes its flag instead of a number.
   */
  override realRefresh(): void {
    this.setCount(VQReddotConst.playArenaCommonLog, DC.selfVo.arenaData.hasNewLog);
    this.setCount(VQReddotConst.playArenaCommonFirst, tierGoals().filter(isDue).length);
    this.setCount(VQReddotConst.playArenaCommonSeason, seasonGoals().filter(isDue).length);
    this.setCount(VQReddotConst.playArenaCommonDay, dayGoals().filter(isDue).length);
  }
}

// These light no dot of their own: they only hold their gates and triggers.

export class VQPlayArenaRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.EliteArena;
  protected override readonly triggers = [EventName.ARENA_DATA_CHANGED];
}

export class VQArenaCommonDayRewardRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.Arena;
  protected override readonly triggers = [
    EventName.ARENA_DATA_CHANGED,
    EventName.ARENA_REWARD_STATE_CHANGED,
  ];
}

/**
 * Takes over gate and triggers unchanged from the class for the day.
 */
export class VQArenaCommonWeekRewardRedData extends VQArenaCommonDayRewardRedData {}
