/*
 * Takes the server's answers about levels, writes them into the player's data and tells the views
 * by event. Storing comes before firing, so a listener that redraws at once reads the new state.
 * The requests for claims and records are sent by `VQPlayerLevelCtrl`. The class also runs a
 * window of two tabs, which others open, close and switch by event.
 */
import type { Granted } from "../../../loginmodule/manager/GameSocketManager";
import { eCmdType, fromJson } from "../../../message/commands";
import { PresentEm } from "../../../message/enums";
import { VQ_OnePLData } from "../../../message/game/PlayerLevelMsg";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { PageMainCtrl, UINameConst } from "../../manager/FGUI";
import { type LevelClaim, levelRecord } from "./rules";

/** The payload of `VQ_AREA_DATA_CHANGE`. */
export enum LevelChange {
  TaskProgress = 1,
  Claimed = 2,
  Record = 3,
}

/** The window of the star page, and the keeper of the levels' records. */
export class VQPlayerLevel3MainCtrl extends PageMainCtrl {
  override uiInfo = UINameConst.VQPlayerLevel3MainView;
  /** What was last taken of each level in this run. */
  readonly otherInfo = new Map<number, { type: LevelClaim; otherId: number }>();

  constructor() {
    super();
    // `initMsg` clears `otherInfo`, a field that exists only once `super()` has returned, so these
    // calls cannot move into the base constructor.
    this.init();
    this.initMsg();
  }

  init(): void {
    E.ins.on(EventName.VQ_PLAYER_LV_MAIN_OPEN_CLOSE, this, this.openOrCloseMainView);
    E.ins.on(EventName.VQ_PLAYER_LV_MAIN_TAB_CHANGE, this, this.refresh);
    this.registerCtrl(0, UINameConst.VQPlayerLevel3View);
    this.registerCtrl(1, UINameConst.VQPresentTabView, [PresentEm.PlayerLevel]);
  }

  initMsg(): void {
    this.otherInfo.clear();
    GSMIns.onGranted(eCmdType.playerlevel_1, this, this.onArea1Data)
      .onGranted(eCmdType.playerlevel_2, this, this.onArea2Data)
      .onGranted(eCmdType.playerlevel_3, this, this.onArea3Data)
      .onRecord(VQ_OnePLData, this, this.onOnePLData);
  }

  onArea1Data({ value2: [, level, task, progress] }: Granted<eCmdType.playerlevel_1>): void {
    // Progress is kept as text: 3 is stored as "3", so a reader has to convert it before counting.
    levelRecord(DC.selfVo.playerData, level).taskDic[task] = String(progress);
    E.ins.event(EventName.VQ_AREA_DATA_CHANGE, LevelChange.TaskProgress);
  }

  onArea2Data({ value1, value2: [, type, level, otherId] }: Granted<eCmdType.playerlevel_2>): void {
    // A later claim on the same level replaces the earlier entry. The answer repeats type, level
    // and id in the order in which `getArea2` sent them.
    this.otherInfo.set(level, { type, otherId });
    // The goods are booked before the event fires, so views that redraw on it already see the new
    // stock.
    DC.onInventoryData(fromJson(value1[1]));
    E.ins.event(EventName.VQ_AREA_DATA_CHANGE, LevelChange.Claimed);
  }

  /** The record that was asked for comes by itself. */
  onArea3Data(): void {}

  onOnePLData(record: VQ_OnePLData): void {
    // The incoming record is copied into the one found under its level, and the two events go out
    // after that.
    levelRecord(DC.selfVo.playerData, record.cLv).copydata(record);
    E.ins.event(EventName.VQ_PLAYER_LV_DATA_CHANGE);
    E.ins.event(EventName.VQ_AREA_DATA_CHANGE, LevelChange.Record);
  }
}

declare module "../../manager/E" {
  interface Payloads {
    /**
     * Typed after the method that receives it, so a change to that method's parameters also
     * changes what senders of the event must pass.
     */
    [EventName.VQ_PLAYER_LV_MAIN_OPEN_CLOSE]: Parameters<PageMainCtrl["openOrCloseMainView"]>;
    [EventName.VQ_PLAYER_LV_MAIN_TAB_CHANGE]: [index: number];
    [EventName.VQ_AREA_DATA_CHANGE]: [change: number];
  }
}
