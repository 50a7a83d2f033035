import { CustomIndexEm, CustomKey } from "../../../message/enums";
import { DateUtil } from "../../utils/DateUitl";
import { E } from "../E";
import { EventName } from "../EventName";
import { CustomData } from "./CustomData";
import { DC } from "./DC";
import type { enumBlackboard } from "./enumBlackboard";

/** Values of this run that anybody may publish and anybody may watch. */
export abstract class Blackboard extends CustomData {
  /** Whether the entry animation of the slot exploration is still to play today. */
  static get isFirstIntoSlot(): boolean {
    const playedAt = DC.getCustomData<number>(CustomIndexEm.Tessel, CustomKey.lastSlotAniPlayTime);
    if (playedAt && DateUtil.getTodayZeroSec(playedAt) === DateUtil.getTodayZeroSec()) {
      DC._isFirstIntoSlot = false;
    }
    return DC._isFirstIntoSlot;
  }

  _isFirstIntoSlot = true;
  private readonly _blackboard = new Map<enumBlackboard, unknown>();
  private readonly _stateVal = new Map<enumBlackboard, Set<string>>();

  getBoardVal(key: enumBlackboard): unknown {
    return this._blackboard.get(key);
  }

  setBoardVal(key: enumBlackboard, value: unknown): void {
    if (this._blackboard.get(key) === value) return;
    this._blackboard.set(key, value);
    console.debug("setBoardVal", key, value);
    E.ins.event(EventName.ON_BLACKBOARD_VALUE_CHANGED, [key, value]);
    E.ins.event(`${EventName.ON_BLACKBOARD_VALUE_CHANGED}_${key}`, [value]);
  }

  /** Claims or releases the key for the owner `flag`. It reads true while anybody claims it. */
  setCommonState(key: enumBlackboard, isTrue: boolean, flag: string): void {
    console.debug("setCommonState", flag, isTrue);
    const owners = this._stateVal.get(key) ?? new Set<string>();
    this._stateVal.set(key, owners);
    if (isTrue) owners.add(flag);
    else owners.delete(flag);
    this.setBoardVal(key, owners.size > 0);
  }
}

declare module "../E" {
  interface Payloads {
    [EventName.ON_BLACKBOARD_VALUE_CHANGED]: [key: enumBlackboard, value: unknown];
    [ofOneKey: `${EventName.ON_BLACKBOARD_VALUE_CHANGED}_${string}`]: [value: unknown];
  }
}
