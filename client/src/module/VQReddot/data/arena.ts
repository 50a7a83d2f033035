/** The arenas light no dots: these only hold their gates and triggers. */
import { FunctionOpenType } from "../../../../message/enums";
import { EventName } from "../../../manager/EventName";
import { VQReddotData } from "../VQReddotData";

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
 * Takes over the gate and both triggers of the day class unchanged, so an edit there changes this
 * class too. The list in index.ts still names the two separately, which gives two handlers.
 */
export class VQArenaCommonWeekRewardRedData extends VQArenaCommonDayRewardRedData {}
