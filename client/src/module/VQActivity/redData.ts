import { FunctionOpenType } from "../../../message/enums";
import { EventName } from "../../manager/EventName";
import { VQActivity1Tbl } from "../../tbl";
import { VQActivityManager } from "./VQActivityManager";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";

/** Many activities call for whoever holds what they take, and that is found anywhere. */
export const ACTIVITY_CHANGES = [
  EventName.ACTIVITY_DATA_CHANGE,
  EventName.ON_ACTIVITYMSG,
  EventName.STOCK_CHANGED,
];

/** The dot of the activity that a page shows. It is dark while that activity does not run. */
export abstract class VQActivityReddotData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.Activity;
  protected override readonly triggers = ACTIVITY_CHANGES;
  protected abstract readonly leaf: string;
  /** The page, as the activity's row names it. */
  protected abstract readonly clientkey: string;

  override realRefresh(): void {
    const activities = VQActivityManager.ins;
    const node = VQActivity1Tbl.getAllCfg()
      .filter((row) => row.clientkey === this.clientkey)
      .flatMap((row) => activities.getNodeByCfgId(row.id) ?? [])
      .at(0);
    this.setCount(this.leaf, node ? activities.getActivityReddotCount(node) : 0);
  }
}

export class VQDailyOptimizationReddotData extends VQActivityReddotData {
  protected override readonly triggers = [...ACTIVITY_CHANGES, EventName.REFRESH_GIFT_DATA];
  protected readonly leaf = VQReddotConst.dailyOptimization;
  protected readonly clientkey = "VQActivityDailyOptimizationView2";
}

export class VQRareTreasureReddotData extends VQActivityReddotData {
  protected override readonly triggers = [
    ...ACTIVITY_CHANGES,
    EventName.REFRESH_GIFT_DATA,
    EventName.VQ_RARE_TREASURE_LEVEL_CHANGED,
  ];
  protected readonly leaf = VQReddotConst.rareTreasure;
  protected readonly clientkey = "VQRareTreasureLevelView";
}

/** All that goes on, for the entrance of the activities' street. */
export class VQActivityHallReddotData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.Activity;
  protected override readonly triggers = [
    ...ACTIVITY_CHANGES,
    EventName.REFRESH_GIFT_DATA,
    EventName.ON_ACTiVITY_RERREFRESH,
  ];
  protected override readonly countsLater = true;

  override realRefresh(): void {
    const { ins } = VQActivityManager;
    const places = new Set(VQActivity1Tbl.getAllCfg().map(({ pos }) => pos));
    const waits = [...places].some((pos) =>
      ins.getNodeArrByPos(pos).some((node) => ins.getActivityReddotCount(node) > 0),
    );
    this.setCount(VQReddotConst.activityHall, waits);
  }
}
