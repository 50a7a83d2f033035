/*
 * Keeps the client's copy of the crack records, one for each land, and turns server replies into
 * events for the views. The full set replaces `waDatas`, a dig or event reply replaces one land's
 * record, and a reward only marks its chest as sent; after each, VQ_DIFENG_DATA_CHANGE tells what
 * kind of change it was. An event found by digging is held back in `found` until the animation is
 * over. The outcome of a fight is held back until fresh records have been asked for. As a popup
 * executor it also shows a dialog and reports its end.
 */
import type { Granted } from "../../../loginmodule/manager/GameSocketManager";
import { eCmdType } from "../../../message/commands";
import {
  DifengEventType,
  enumInvZ7Z8Str,
  eTeamtype,
  FightEndCode,
  PopupType,
} from "../../../message/enums";
import { InventoryAddGS2C } from "../../../message/game/Inventory";
import { fromJson } from "../../../message/json";
import type { waData } from "../../../message/vq/playModeData";
import { game } from "../../game";
import { ask } from "../../manager/ask";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, UINameConst } from "../../manager/FGUI";
import { single } from "../../single";
import { type ItemPair, VQDifengEventTbl } from "../../tbl";
import { MsgLock } from "../../tools/MsgLock";
import { ServerTime } from "../../utils/ServerTime";
import { FGFightWa } from "../combat/manager/FGFightWa";
import { VQServerCombatMgr2 } from "../combat/manager/server-combat-2";
import { FloatEffect } from "../floatText/FloatEffect";
import { ItemMgr } from "../item/ItemMgr";
import { PopupExecutor } from "../popup/PopupExecutor";
import { VQAutoExploreMgr } from "../VQAutoExplore/VQAutoExploreMgr";
import { VQBigWorldMapMgr } from "../VQBigWorld/VQBigWorldMapMgr";
import { FromEm } from "../VQFight/FightEnum";
import { VQFightMgr } from "../VQFight/VQFightMgr";
import {
  canBeDug,
  COMPLETED,
  crackOf,
  fightIdOf,
  isChestEarned,
  isFight,
  restsUntil,
} from "./rules";
import { CaveTab, VQBigWorldCaveMainCtrl } from "./VQBigWorldCaveMainCtrl";

const DIG_GAP_MS = 150;
const PAUSE_FLAG = "DifengView";

/**
 * The first value of VQ_DIFENG_DATA_CHANGE. Only `Event` brings the reply and its items along; for
 * the others listeners read `waDatas`.
 */
export enum DifengChange {
  All = 1,
  Dig,
  Reward,
  Event,
}

/**
 * The first value here and in `TypeFilter` must stay 0, because `getByFilterType` takes a falsy
 * value to mean no filter.
 */
export enum TaskFilter {
  AllTask,
  Open,
  Completed,
}

export enum TypeFilter {
  AllType,
  Fights,
  Finds,
}

export type WaEventReply = Granted<eCmdType.waEvent>;

/**
 * `callback` runs when the dialog is over, and also when its view could not be opened.
 */
interface Dialog2 {
  groupId: number;
  callback?: () => void;
}

/** The earth cracks of all lands: digging, what is found there, and the talk after its fights. */
export class VQDifengCtr extends PopupExecutor<Dialog2> {
  static get ins(): VQDifengCtr {
    return single(VQDifengCtr);
  }

  /** By land; unset until the server has told them. */
  waDatas: Record<string, waData> | undefined = undefined;

  /**
   * No reply handler releases this lock, so the pace of digging rests on the lock's own delay and
   * not on the server's answer.
   */
  private readonly digLock = Object.assign(new MsgLock(), { delay: DIG_GAP_MS });
  /**
   * 0 while no fight of this class is awaited; set once a fight has really begun.
   */
  private foughtEventId = 0;
  /** An event has been found there that the player has not been shown. */
  private found: { land: number; layer: number } | undefined = undefined;
  private afterDialog: Dialog2["callback"];

  constructor() {
    super(PopupType.Dialog2);
    GSMIns.onGranted(eCmdType.getWaNew, this, this.onGetWaNew)
      .onGranted(eCmdType.waNew, this, this.onWaNew)
      .onGranted(eCmdType.waEvent, this, this.onWaEvent)
      .onGranted(eCmdType.waReward, this, this.onWaReward);
    E.ins
      .on(EventName.INIT_SELFSETOVER, this, this.askAll)
      .on(EventName.VQ_DIFENG_EVENT_ANI_FINISH, this, this.presentFind)
      .on(EventName.VQ_FIGHT_OVER, this, this.onFightOver)
      .on(EventName.VQ_OPEN_DI_FENG_VIEW, this, this.openEventList);
  }

  canDig(land: number): boolean {
    return canBeDug(DC.selfVo, land, this.waDatas?.[land]);
  }

  /** The land's chest has been earned, and waits. */
  owesChest(land: number): boolean {
    // Until the server's records are here no chest is owed. `sendFinish` becomes true with the
    // reward reply, which ends the claim.
    const { waDatas: caves } = this;
    const row = crackOf(DC.selfVo, land);
    return !!row && !!caves && !caves[land].sendFinish && isChestEarned(caves, row);
  }

  /** The land's chest waits, or a spring that has filled up. */
  calls(land: number): boolean {
    // Without a crack for this player on that land there are no events to look through, and the
    // answer rests on the chest alone.
    const events = crackOf(DC.selfVo, land) && VQDifengEventTbl.layerMap[land];
    const isFull = (event?: VQDifengEventTbl) =>
      event?.type === DifengEventType.CDEvent && this.isWaiting(event);
    return this.owesChest(land) || Object.values(events ?? {}).some(isFull);
  }

  /** One dig on the selected land. The caller tests the cost. */
  waNew(): void {
    // A dig asked for while the lock holds is dropped, not queued.
    if (this.digLock.isLock) return;
    this.digLock.addLock();
    // The reply names its own land, so the player may select another one in the meantime.
    ask(this, eCmdType.waNew, { value: [VQBigWorldMapMgr.ins.curSelectMapId], parallel: true });
  }

  startFight(cfgId: number): void {
    const cfg = VQDifengEventTbl.getCfg(cfgId);
    if (!cfg) return;
    // The bound itself is free: an event that rests until 1000 is refused at 999 and can be fought
    // at 1000. `isWaiting` draws the line at the same point.
    if (ServerTime.serverTime < restsUntil(this.getWaDataByEvtId(cfgId), cfg))
      return FloatEffect.upItems("战斗冷却中");
    VQFightMgr.ins.from = FromEm.WaFight;
    // Exploring is paused before the fight is begun. If `begin` refuses, no fight follows, and the
    // pause is lifted below under the same flag.
    VQAutoExploreMgr.ins.setPause(true, PAUSE_FLAG);
    if (VQServerCombatMgr2.ins.begin(new FGFightWa(cfgId, this.getFightId(cfg)))) {
      this.foughtEventId = cfgId;
      return;
    }
    VQAutoExploreMgr.ins.setPause(false, PAUSE_FLAG);
  }

  getFightId(cfg: VQDifengEventTbl): number {
    return fightIdOf(this.getWaDataByEvtId(cfg.id), cfg);
  }

  getWaDataByEvtId(cfgId: number): waData | null {
    // An id does not tell its land, so all lands are searched. `event` is keyed by event id and
    // holds what has been found; null therefore means not found, or no records yet.
    return Object.values(this.waDatas ?? {}).find((cave) => cfgId in cave.event) ?? null;
  }

  getCurSelectWaData(): waData | undefined {
    return this.waDatas?.[VQBigWorldMapMgr.ins.curSelectMapId];
  }

  getDifengEvtProgressByMapId(mapId: number): [completed: number, all: number] | null {
    const cave = this.waDatas?.[mapId];
    if (!cave) return null;
    const completed = Object.values(cave.event).filter(([state]) => state === COMPLETED);
    // The total comes from the table, not from what has been found: with five events in the table,
    // three found and two of them completed, the result is [2, 5].
    return [completed.length, VQDifengEventTbl.layerArr[mapId]?.length ?? 0];
  }

  /** Of the selected land, from the top down; those not yet found count as open. */
  getByFilterType(type0: TaskFilter, type1: TypeFilter): VQDifengEventTbl[] {
    // Ids without a row are dropped. Each filter then compares two booleans: for `Open` the right
    // side is false, so an event stays if it is not completed; for `Completed` it is true, so only
    // completed ones stay.
    return (VQDifengEventTbl.layerArr[VQBigWorldMapMgr.ins.curSelectMapId] ?? [])
      .flatMap((id) => VQDifengEventTbl.getCfg(id) ?? [])
      .filter(({ id }) => !type0 || this.isCompleted(id) === (type0 === TaskFilter.Completed))
      .filter((event) => !type1 || isFight(event) === (type1 === TypeFilter.Fights));
  }

  isCompleted(id: number): boolean {
    // The first element of an event's entry is its state. An event not yet found has no entry, and
    // undefined does not equal COMPLETED.
    return this.getWaDataByEvtId(id)?.event[id][0] === COMPLETED;
  }

  /** It is found, not over, and does not rest. */
  isWaiting(event: VQDifengEventTbl): boolean {
    const cave = this.getWaDataByEvtId(event.id);
    return (
      !!cave && !this.isCompleted(event.id) && restsUntil(cave, event) <= ServerTime.serverTime
    );
  }

  onEventFinish(layer: number): void {
    // Comes before the early return, so that the mask is lifted even if the layer has no event.
    FGUIManager.ins.setClickMask(false);
    const event = VQDifengEventTbl.layerMap[VQBigWorldMapMgr.ins.curSelectMapId]?.[layer];
    if (!event) return;
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQDiFengDiscoveryEventsView, {
      args: event,
      destroyOther: false,
      showAni: enumWindowAniType.Scale,
    });
  }

  protected show({ groupId, callback }: Dialog2): void {
    this.afterDialog = callback;
    // Listening starts before the view opens, so its end cannot be missed. A view that fails to
    // open sends no such event from its closing, hence `openErrorBack` leads to the same
    // `endDialog`; otherwise the executor would wait on.
    E.ins.on(EventName.UI_DESTROYED, this, this.onUIDestroyed);
    this.openView(UINameConst.VQDialog2View, {
      args: groupId,
      openErrorBack: () => this.endDialog(),
    });
  }

  private onUIDestroyed(uiName: string): void {
    // The event tells of other views too, and those must not end the dialog.
    if (uiName === UINameConst.VQDialog2View.uiName) this.endDialog();
  }

  private endDialog(): void {
    // The listener goes first, so that nothing the callback closes can lead back in here. `finish`
    // comes last: the callback has run before the popup counts as over.
    E.ins.off(EventName.UI_DESTROYED, this, this.onUIDestroyed);
    this.afterDialog?.();
    this.finish();
  }

  /**
   * Once, after the door's break or the camp's animation, whichever ends first; or when the player is back at
   * that land's door, where he has not waited for it.
   */
  presentFind(): void {
    const { found } = this;
    // With nothing found the left side is undefined and matches no land. A find on another land is
    // kept for the player's return.
    if (found?.land !== VQBigWorldMapMgr.ins.curSelectMapId) return;
    // Cleared before it is shown, so the second of the two signals finds nothing left to present.
    this.found = undefined;
    this.onEventFinish(found.layer);
  }

  private askAll(): void {
    GSMIns.send(eCmdType.getWaNew);
  }

  private openEventList(cfgId?: number): void {
    const args = cfgId === undefined ? undefined : [false, cfgId];
    VQBigWorldCaveMainCtrl.ins.openOrCloseMainView(true, CaveTab.Events, null, args);
  }

  /**
   * The outcome is told once the record that it has changed is here. That also tells a fight that the
   * player has left, which is lost, from one that broke off.
   */
  private onFightOver(type: eTeamtype, endCode: FightEndCode | 0, isWin: boolean): void {
    const event = VQDifengEventTbl.getCfg(this.foughtEventId);
    // Fights of another type, and those not begun by `startFight`, are left alone.
    if (type !== eTeamtype.wa || !event) return;
    // Reset before the request, so that another end signal during the wait is not told as a second
    // outcome; `event` keeps the row for the callback.
    this.foughtEventId = 0;
    ask(this, eCmdType.getWaNew, {}, () => {
      // Any end but a cancel counts at once. A cancelled fight counts only if the event is no
      // longer waiting in the fresh records, because it is completed or now rests.
      const hasEnded = endCode !== FightEndCode.Cancel || !this.isWaiting(event);
      if (hasEnded) E.ins.event(EventName.VQ_DIFENG_FIGHT_END, [event.id, isWin]);
    });
  }

  private onGetWaNew({ value1: [, caves] }: Granted<eCmdType.getWaNew>): void {
    // Replaces the whole set, so a land that the reply leaves out is gone from the copy.
    this.waDatas = fromJson(caves);
    E.ins.event(EventName.VQ_DIFENG_DATA_CHANGE, [DifengChange.All]);
  }

  private onWaNew({
    value1: [, text, loot],
    value2: [, land, broken, critical],
  }: Granted<eCmdType.waNew>): void {
    const cave = fromJson(text);
    // No loot, or an empty object as text, gives undefined, and then `items` below is undefined
    // too.
    const inv = loot && loot !== "{}" ? new InventoryAddGS2C().copydata(fromJson(loot)) : undefined;
    DC.addInventoryToC(inv);
    // The crack and the camp show what was dug up; whoever has left them hears of it in passing.
    const { VQBigWorldCaveMainView, VQMainCampsiteView } = UINameConst;
    const isHere = land === VQBigWorldMapMgr.ins.curSelectMapId;
    const isSeen =
      FGUIManager.ins.getActivePanel(VQBigWorldCaveMainView.uiName) !== undefined ||
      FGUIManager.ins.topPageName === VQMainCampsiteView.uiName;
    if (!isHere || !isSeen) DC.floatInv2(inv);
    // Stored before the event goes out, so that listeners already read the new record. The set is
    // created here if a dig is answered before the full records are there.
    (this.waDatas ??= {})[land] = cave;
    E.ins.event(EventName.VQ_DIFENG_DATA_CHANGE, [DifengChange.Dig]);
    // On a slow line he may be at another land's door by now.
    if (!isHere) return;
    // A broken door is not enough: the layer in the new record must also have an event in the
    // table. Without one the break is still told, but with no follow-up.
    const hasFound = broken !== 0 && VQDifengEventTbl.layerMap[land]?.[cave.layer];
    if (hasFound) this.found = { land, layer: cave.layer };
    // Goes through `presentFind` instead of opening the view itself, so the selected land is
    // tested again when the animation ends.
    const followUp = hasFound ? () => this.presentFind() : undefined;
    const items = inv && ItemMgr.getItemArr(inv, true);
    E.ins.event(EventName.VQ_DIG_DOOR_ONCE_DATA_CHANGE, [
      broken !== 0,
      critical !== 0,
      items,
      followUp,
    ]);
  }

  private onWaEvent(msg: WaEventReply): void {
    // A reply without items still yields an inventory, an empty one, so listeners of `Event` can
    // count on having it.
    const inv = new InventoryAddGS2C().copydata(fromJson(msg.value1[1]) ?? {});
    const cave = fromJson(msg.value1[2]);
    DC.addInventoryToC(inv);
    // The crack shows what it was; whoever has left hears of it in passing.
    if (!FGUIManager.ins.getActivePanel(UINameConst.VQBigWorldCaveMainView.uiName))
      DC.floatInv2(inv);
    // The record carries its own land id, so it lands in the right place whatever is selected by
    // now.
    (this.waDatas ??= {})[cave.mapid] = cave;
    E.ins.event(EventName.VQ_DIFENG_DATA_CHANGE, [DifengChange.Event, msg, inv]);
  }

  private onWaReward({ value1: [, text], value2: [, land] }: Granted<eCmdType.waReward>): void {
    const inv = fromJson(text);
    if (inv) DC.onInventoryData({ ...inv, z7z8Str: enumInvZ7Z8Str.floatingText });
    const cave = this.waDatas?.[land];
    // Marks the chest in the kept record, so `owesChest` turns false without asking for the
    // records again.
    if (cave) cave.sendFinish = true;
    E.ins.event(EventName.VQ_DIFENG_DATA_CHANGE, [DifengChange.Reward]);
  }
}

declare module "../../game" {
  interface Game {
    VQDifengCtr: typeof VQDifengCtr;
  }
}
// Assigned when the module loads; the merged declaration above gives the property its type.
game.VQDifengCtr = VQDifengCtr;

declare module "../../manager/E" {
  interface Payloads {
    [EventName.VQ_DIFENG_DATA_CHANGE]: [
      type: DifengChange,
      msg?: WaEventReply,
      inv?: InventoryAddGS2C,
    ];
    [EventName.VQ_DIFENG_FIGHT_END]: [cfgId: number, isWin: boolean];
    /**
     * `items` is undefined if the dig gave no loot, `followUp` if it found no event. Whoever plays
     * the door's break calls `followUp` at its end.
     */
    [EventName.VQ_DIG_DOOR_ONCE_DATA_CHANGE]: [
      isBroken: boolean,
      isCritical: boolean,
      items: ItemPair[] | undefined,
      followUp: (() => void) | undefined,
    ];
    [EventName.VQ_OPEN_DI_FENG_VIEW]: [cfgId?: number];
  }
}
