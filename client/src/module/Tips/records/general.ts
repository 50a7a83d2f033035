/*
 * Defines the records of the general windows, which differ mainly in their event and in what a
 * reset restores. Those with a fixed title get it back from `reset`, so another title has to be
 * set afterwards.
 */
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { TipsDataBase } from "../TipsDataBase";

export class TipsMaskData extends TipsDataBase {
  readonly eventName = EventName.TIPS_MASK_VIEW;

  override reset(): void {
    this.isClose = true;
  }

  /**
   * Sends the event bare, without the record as its payload, so a listener receives nothing to
   * read from.
   */
  override show(): void {
    E.ins.event(this.eventName);
  }
}

/** An activity's description, which is `data`. */
export class TipsNoticeData extends TipsDataBase {
  readonly eventName = EventName.TIPS_NOTICE_VIEW;
  /** Kept across resets. */
  contentHeight = 767;

  override reset(): void {
    this.title = "活动说明";
    this.data = "";
  }
}

export class TipsBuyPowerData extends TipsDataBase {
  readonly eventName = EventName.TIPS_BUY_POWER_VIEW;

  override reset(): void {
    this.title = "购买炮弹";
  }
}

export class TipsAutoExploreSetData extends TipsDataBase {
  readonly eventName = EventName.TIPS_AUTO_EXPLORE_SET_VIEW;
}

export class TipsKillVirusPlaneSkinChangeData extends TipsDataBase {
  readonly eventName = EventName.TIPS_KILL_VIRUS_PLANE_SKIN_CHANGE_VIEW;
}

export class TipsMainShipSkinChangeData extends TipsDataBase {
  readonly eventName = EventName.TIPS_MAIN_SHIP_SKIN_CHANGE_VIEW;
}
