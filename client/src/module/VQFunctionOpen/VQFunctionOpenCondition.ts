/*
 * Decides when closed functions are tested again. The manager makes one object of each class
 * listed at the end, gives it the closed rows that name its type, and then calls init, which
 * subscribes to the triggers. A trigger runs checkOpen, which hands the remaining rows back to the
 * manager. The manager in turn asks isMeetCondition about the pairs of a row, so a row opens only
 * when the conditions of its other types hold too.
 */
import { FunctionConditionType } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { meetsFunctionCondition, type VQFunctionOpenTbl } from "../../tbl";
import { DateUtil } from "../../utils/DateUitl";
import type { VQFunctionOpenMgr } from "./VQFunctionOpenMgr";

/**
 * One type of condition: it tests a pair of a row's `require`, and watches the events that can make
 * its rows open. The rules themselves are the server's too, and stand with the tables.
 */
export abstract class VQFunctionOpenCondition {
  abstract readonly type: FunctionConditionType;
  /**
   * Grows with each added row and is not lowered when rows open. The manager calls init just for
   * conditions where it is above 0.
   */
  configCount = 0;

  /**
   * Empty unless a subclass names events. Without any, a row waits for a trigger of its other
   * conditions or for the manager's own checks.
   */
  protected readonly triggers: readonly EventName[] = [];
  private rows: VQFunctionOpenTbl[] = [];

  constructor(private readonly manager: VQFunctionOpenMgr) {}

  addConfig(row: VQFunctionOpenTbl): void {
    this.rows.push(row);
    this.configCount++;
  }

  init(): void {
    this.addEvent();
  }

  checkOpen(): void {
    // Rows that are open by now, by whatever way, drop out first. One that opens in the loop below
    // stays listed until the next trigger, so listening ends one event after the last row has
    // opened here.
    this.rows = this.rows.filter((row) => !this.manager.isOpen(row.id));
    for (const row of this.rows) this.manager.checkOpen(row);
    if (this.rows.length === 0) this.removeEvent();
  }

  isMeetCondition(param: number, _openId?: number): boolean {
    return meetsFunctionCondition(this.type, Number(param), {
      record: DC.selfVo,
      serverDay: DateUtil.getKFDay(),
      roleDay: DateUtil.getCreatePlayerDay(),
      radarCount: DC.radarCount,
    });
  }

  addEvent(): void {
    for (const event of this.triggers) E.ins.on(event, this, this.checkOpen);
  }

  removeEvent(): void {
    E.ins.offAllCaller(this);
  }
}

class VQConditionDefault extends VQFunctionOpenCondition {
  readonly type = FunctionConditionType.Default;
}

class VQConditionNeverOpen extends VQFunctionOpenCondition {
  readonly type = FunctionConditionType.NeverOpen;
}

/**
 * No trigger: when a step of the guide is completed, the manager tests the row with this pair
 * taken as met.
 */
class VQConditionNoviceGuide extends VQFunctionOpenCondition {
  readonly type = FunctionConditionType.NoviceGuide;
}

class VQConditionMainLevel extends VQFunctionOpenCondition {
  readonly type = FunctionConditionType.MainLevel;
  protected override readonly triggers = [EventName.VQ_MAIN_LEVEL_UPDATE];
}

class VQConditionPlayerLevel extends VQFunctionOpenCondition {
  readonly type = FunctionConditionType.PlayerLevel;
  protected override readonly triggers = [
    EventName.PLAY_MSG_DATA,
    EventName.VQ_PLAYER_LV_DATA_CHANGE,
  ];
}

class VQConditionOpenDay extends VQFunctionOpenCondition {
  readonly type = FunctionConditionType.OpenDay;
  protected override readonly triggers = [EventName.ON_EVERY_DAY];
}

class VQConditionCreatePlayerDay extends VQFunctionOpenCondition {
  readonly type = FunctionConditionType.CreatePlayerDay;
  protected override readonly triggers = [EventName.ON_EVERY_DAY];
}

class VQConditionFinishAdventure extends VQFunctionOpenCondition {
  readonly type = FunctionConditionType.FinishAdventure;
  protected override readonly triggers = [EventName.UPDATE_BAG];
}

class VQConditionFinishEventId extends VQFunctionOpenCondition {
  readonly type = FunctionConditionType.FinishEventId;
  protected override readonly triggers = [EventName.VQ_EXPLORE_DATA_CHANGE];
}

class VQConditionTanBaoCount extends VQFunctionOpenCondition {
  readonly type = FunctionConditionType.TanBaoCount;
  protected override readonly triggers = [EventName.VQ_EXPLORE_DATA_CHANGE];
}

class VQConditionArtifactSuit extends VQFunctionOpenCondition {
  readonly type = FunctionConditionType.ArtifactSuit;
  protected override readonly triggers = [EventName.VQ_NEW_ANTIQUE];
}

class VQConditionRadarCount extends VQFunctionOpenCondition {
  readonly type = FunctionConditionType.RadarCount;
  protected override readonly triggers = [EventName.VQ_SLG_COUNT_REFRESH];
}

class VQConditionSubLine extends VQFunctionOpenCondition {
  readonly type = FunctionConditionType.SubLine;
  protected override readonly triggers = [EventName.VQ_BIG_WORLD_MAP_MSG_CHANGE];
}

/**
 * The manager keys these by type. A type without a class here brings a warning and counts as met,
 * so its rows would open on their other conditions alone.
 */
export const conditionClasses = [
  VQConditionDefault,
  VQConditionNeverOpen,
  VQConditionNoviceGuide,
  VQConditionMainLevel,
  VQConditionPlayerLevel,
  VQConditionOpenDay,
  VQConditionCreatePlayerDay,
  VQConditionFinishAdventure,
  VQConditionFinishEventId,
  VQConditionTanBaoCount,
  VQConditionArtifactSuit,
  VQConditionRadarCount,
  VQConditionSubLine,
];
