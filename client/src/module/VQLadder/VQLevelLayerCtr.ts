/*
 * Keeps the player's progress in the tower of each land and tells which may be entered. The
 * server's first answer creates the records; until then updates wait in `early` and are merged
 * into it afterwards. Claimed rewards and newly unlocked lands pass through `upDataInfo`, which
 * announces a change by `VQ_LEVEL_LAYER_DATA_CHANGE`. `openView` uses that same event to wait for
 * the answer when it has nothing to show.
 */
import type { Reply } from "../../../loginmodule/manager/GameSocketManager";
import { eCmdType, type MainTowerInfo } from "../../../message/commands";
import { fromJson } from "../../../message/json";
import { game } from "../../game";
import { ask } from "../../manager/ask";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { single } from "../../single";
import { VQMainTowerTbl } from "../../tbl";
import { MsgLock } from "../../tools/MsgLock";
import { FloatEffect } from "../floatText/FloatEffect";
import { LevelMgr } from "../VQLevel/LevelMgr";
import { TowerState, towerStateOf, whyWaiting, WINS_A_DAY } from "./rules";

/** The main tower of each land. */
export class VQLevelLayerCtr {
  static get ins(): VQLevelLayerCtr {
    return single(VQLevelLayerCtr);
  }

  /** The layer after the last one won; 0 when that was the top of its land. */
  cfgId = 0;
  /** Today's, in the towers and the main levels together. */
  winsLeft = WINS_A_DAY;

  /** By land. There from the server's first answer. */
  private _info: Map<number, MainTowerInfo> | undefined = undefined;
  /** What was to be merged before that answer. */
  private readonly early: MainTowerInfo[] = [];
  private readonly _msg = new MsgLock();

  constructor() {
    GSMIns.onReply(eCmdType.mainTowerInfo, this, this.onMainTowerInfo);
    GSMIns.onReply(eCmdType.mainTowerExtraReward, this, this.onExtraReward);
    E.ins
      .on(EventName.VQ_LEVEL_LAYER_VIEW, this, this.openView)
      .on(EventName.VQ_EXPLORE_DATA_CHANGE, this, this.refreshInfoByChapter);
  }

  getInfoByLand(landId: number): MainTowerInfo | undefined {
    return this._info?.get(landId);
  }

  getState(landId: number): TowerState {
    return towerStateOf(this._info, landId);
  }

  /** Of the land that is being climbed. */
  getCurInfo(): MainTowerInfo | null {
    // Takes the first land in table order whose state isn't past `Climbing`, which leans on the
    // numeric order of `TowerState`. The result is null when that land has no record yet.
    const lands = [...VQMainTowerTbl.getCfgMap().keys()];
    const land = lands.find((id) => this.getState(id) <= TowerState.Climbing);
    return this.getInfoByLand(land ?? 0) ?? null;
  }

  /**
   * The default array is made anew on each call, which matters because `upDataInfo` may keep the
   * record and later push claims into it.
   */
  creatInfo(layer: number, landId: number, extrareward: number[] = []): MainTowerInfo {
    return { layer, mapid: landId, extrareward };
  }

  /** A layer of 0 or less leaves the stored one; extra rewards only accumulate. */
  upDataInfo(record: MainTowerInfo): void {
    if (!this._info) return void this.early.push(record);
    const held = this._info.get(record.mapid);
    if (!held) this._info.set(record.mapid, record);
    else {
      if (record.layer > 0) held.layer = record.layer;
      // Appended without a look for duplicates, so the caller must leave out claims already held.
      held.extrareward.push(...record.extrareward);
    }
    E.ins.event(EventName.VQ_LEVEL_LAYER_DATA_CHANGE);
  }

  /**
   * A land without a record gets one at layer 0 once its first row's `unlockid` is reached. Before
   * the server's answer nothing is added, as a missing land may merely be unknown.
   */
  refreshInfoByChapter(): void {
    const progress = LevelMgr.getExploresMaxExploreEventId();
    if (!this._info) return;
    for (const [land, [{ unlockid }]] of VQMainTowerTbl.getCfgMap())
      if (!this._info.has(land) && unlockid <= progress) this.upDataInfo(this.creatInfo(0, land));
  }

  /**
   * With no records it asks the server and lets the change event open the window; `showLands`
   * takes the listener off again so that later changes don't reopen it.
   */
  openView(): void {
    if (!this._info?.size) {
      E.ins.on(EventName.VQ_LEVEL_LAYER_DATA_CHANGE, this, this.showLands);
      return this.getMainTowerInfo();
    }
    if (this._msg.isLock) return;
    this._msg.addLock();
    this.showLands();
  }

  openLevel(landId: number): void {
    if (this.mayEnter(landId)) E.ins.event(EventName.OPEN_OR_CLOSE_LEVEL_VIEW, [true, 0, landId]);
  }

  /** Says why not, if so. */
  mayEnter(landId: number): boolean {
    const state = this.getState(landId);
    if (state === TowerState.Locked) FloatEffect.upItems("未解锁");
    else if (state === TowerState.Waiting) FloatEffect.upItems(whyWaiting(landId));
    else return true;
    return false;
  }

  /**
   * A failed request also ends the wait, or a later change could open the window unasked.
   */
  getMainTowerInfo(): void {
    ask(this, eCmdType.mainTowerInfo, { onFailed: () => this.stopWaiting() });
  }

  getMainTowerExtraReward(landId: number, layer: number): void {
    ask(this, eCmdType.mainTowerExtraReward, { value: [landId, layer] });
  }

  private showLands(): void {
    this.stopWaiting();
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQLevelLayerView);
  }

  private stopWaiting(): void {
    E.ins.off(EventName.VQ_LEVEL_LAYER_DATA_CHANGE, this, this.showLands);
  }

  private onMainTowerInfo({ value1: [, text], value2 }: Reply<eCmdType.mainTowerInfo>): void {
    this.winsLeft = value2[1] ?? this.winsLeft;
    if (!text) return;
    try {
      const towers = Object.entries(fromJson(text));
      this._info = new Map(towers.map(([land, record]) => [Number(land), record]));
    } catch (error) {
      return console.error("the towers cannot be read", error);
    }
    // The answer may know more than an early record, and of its claims already.
    for (const { layer, mapid, extrareward } of this.early.splice(0)) {
      // An early record of layer 10 with claims 5 and 10, against a held layer 12 with claim 5,
      // keeps 12 and adds only claim 10. An early layer of -1 becomes 0 if the land isn't held.
      const held = this.getInfoByLand(mapid);
      const claims = extrareward.filter((one) => !held?.extrareward.includes(one));
      this.upDataInfo(this.creatInfo(Math.max(layer, held?.layer ?? 0), mapid, claims));
    }
    this.refreshInfoByChapter();
    E.ins.event(EventName.VQ_LEVEL_LAYER_DATA_CHANGE);
  }

  /**
   * The claim is recorded only after the reward went to the inventory; -1 leaves the layer alone,
   * and an unreadable answer records nothing.
   */
  private onExtraReward({ value1: [, text], value2 }: Reply<eCmdType.mainTowerExtraReward>): void {
    const [, land = 0, layer = 0] = value2;
    if (!text) return;
    try {
      DC.onInventoryData(fromJson(text));
    } catch (error) {
      return console.error("a tower's reward cannot be read", error);
    }
    this.upDataInfo(this.creatInfo(-1, land, [layer]));
  }
}

declare module "../../game" {
  interface Game {
    VQLevelLayerCtr: typeof VQLevelLayerCtr;
  }
}
game.VQLevelLayerCtr = VQLevelLayerCtr;
