/*
 * Sends the treasure pot's requests and writes the server's answers into the player's shared pot
 * data; all but the answer to tips then raise VQ_TREASUREPOT_CHANGED. While the pot has an end
 * time, a timer compares it with the server's clock each second and asks for the upgrade to be
 * ended once it is reached. An ended upgrade that raises curId starts a popup unless the pot's
 * window is already open. The same object runs that popup, and ends it when the window is
 * destroyed, fails to open or has no new level to present.
 */
import { timer } from "../../../../engine";
import type { Granted } from "../../../loginmodule/manager/GameSocketManager";
import { eCmdType } from "../../../message/commands";
import { PopupType } from "../../../message/enums";
import { InventoryAddGS2C } from "../../../message/game/Inventory";
import { fromJson } from "../../../message/json";
import type { TreasurePotData } from "../../../message/vq/VQExploreProgressMsg";
import { ask, isAsking } from "../../manager/ask";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, UINameConst } from "../../manager/FGUI";
import { single } from "../../single";
import { VQItemTbl } from "../../tbl";
import { ServerTime } from "../../utils/ServerTime";
import { FloatEffect } from "../floatText/FloatEffect";
import { PopupExecutor } from "../popup/PopupExecutor";
import { QualityKind, SPEED_ITEM_TYPE, SPEED_PROTECT_TIME, speedStep, UpEnd } from "./rules";

/**
 * Sent along with VQ_TREASUREPOT_CHANGED; an ended upgrade and a helper's cut in time both count
 * as Advanced.
 */
export enum PotChange {
  Started = 1,
  Advanced = 2,
  BigReward = 3,
  QualityGift = 7,
}

/** The treasure pot: its upgrades, their rewards, and the popup of a new level. */
export class VQSlotExploreMgr extends PopupExecutor<unknown> {
  static get ins(): VQSlotExploreMgr {
    return single(VQSlotExploreMgr);
  }

  override uiName = UINameConst.VQSlotExploreView.uiName;
  readonly speedProtectTime = SPEED_PROTECT_TIME;
  /**
   * True from show until endPopup, so that a window opened by other means never finishes a popup.
   */
  private isPoppedUp = false;

  constructor() {
    super(PopupType.VQSlotExploreView);
    GSMIns.onGranted(eCmdType.treasurepot_1, this, this.onRequestUp)
      .onGranted(eCmdType.treasurepot_2, this, this.onRequestUpEnd)
      .onGranted(eCmdType.treasurepot_3, this, this.onHelp)
      .onGranted(eCmdType.treasurepot_4, this, this.onGetBigReward)
      .onGranted(eCmdType.treasurepot_5, this, this.ongetReward)
      .onGranted(eCmdType.treasurepot_6, this, ({ value2: [, , sE] }) => (this.pot.sE = sE));
    // A burst is shown in the moment of its loot, so its screens are there before it.
    E.ins.once(EventName.VQ_EXPLORE_REPORT_END, this, () =>
      FGUIManager.ins.preload(UINameConst.VQSlotExploreAwardShowView, UINameConst.VQBigBangView),
    );
    E.ins.on(EventName.INIT_SELFSETOVER, this, this.watchUpgrade);
    E.ins.on(EventName.UI_DESTROYED, this, (uiName) => {
      if (uiName === UINameConst.VQSlotExploreView.uiName) this.endPopup();
    });
  }

  /**
   * The live object, not a copy: the answers below change it in place, and whoever reads DC.selfVo
   * sees the change.
   */
  get pot(): TreasurePotData {
    return DC.selfVo.vq_treasurepot;
  }

  /** The largest of his speed-ups that is no longer than what is left, else his smallest. */
  get speedId(): number {
    const ids = (VQItemTbl.getCfgArr(SPEED_ITEM_TYPE) ?? [])
      .map(({ id }) => id)
      .sort((a, b) => speedStep(b) - speedStep(a));
    const held = ids.filter((id) => DC.getItemCostNum(id) > 0);
    // With 900 left and steps of 3600, 600 and 60 in hand, 600 is chosen. With 30 left none fits,
    // so the 60 is. If he holds none, the shortest in the table is named, or 0 if the table has
    // none.
    const fits = (id: number) => speedStep(id) <= this.pot.eT - ServerTime.serverTime;
    return held.find(fits) ?? held.at(-1) ?? ids.at(-1) ?? 0;
  }

  requestUp(): void {
    // The upgrade that has just ended is still being written up.
    if (isAsking(this, eCmdType.treasurepot_2)) return;
    ask(this, eCmdType.treasurepot_1, { value: [this.pot.curId] });
  }

  requestUpEnd(type: UpEnd, ...used: [useItem?: number, useNum?: number]): void {
    const { curId, eT } = this.pot;
    ask(this, eCmdType.treasurepot_2, {
      value: [type, curId, eT, ...used],
      // Puts the end time back after refreshUp has zeroed it, but only if it is still 0, so a
      // newer one is kept.
      onFailed: () => (this.pot.eT ||= eT),
    });
  }

  getHelp(): void {
    ask(this, eCmdType.treasurepot_3, { value: [this.pot.curId] });
  }

  getBigReward(): void {
    ask(this, eCmdType.treasurepot_4, { value: [this.pot.curId, this.pot.bigId] });
  }

  getReward(quality: number, kind: QualityKind): void {
    ask(this, eCmdType.treasurepot_5, { value: [quality, kind] });
  }

  /** Tells the server that the new level has been shown. */
  tips(): void {
    ask(this, eCmdType.treasurepot_6, { value: [this.pot.curId, this.pot.sE], quiet: true });
  }

  /**
   * An end time of 0 means that no upgrade runs. The request goes out first because it carries eT;
   * zeroing it afterwards keeps the next tick from asking again.
   */
  refreshUp(): void {
    if (this.pot.eT === 0 || this.pot.eT > ServerTime.serverTime) return;
    this.requestUpEnd(UpEnd.TimeIsOver);
    this.pot.eT = 0;
  }

  onOpenTreasure(callback?: () => void): void {
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQSlotExploreView, {
      showAni: enumWindowAniType.Scale,
      isAwaited: !this.isPoppedUp,
      completeCallback: callback,
      openErrorBack: () => this.endPopup(),
    });
  }

  /** The screen presents a level that the player has not seen by itself. */
  onOpenTreasureFinish(): void {
    if (this.pot.sE < this.pot.curId) this.onOpenTreasure();
    else this.endPopup();
  }

  /**
   * The flag is set first, since onOpenTreasure reads it for isAwaited and endPopup does nothing
   * without it. A running upgrade opens the window even if its level has been seen.
   */
  protected show(): void {
    this.isPoppedUp = true;
    if (this.pot.eT === 0) this.onOpenTreasureFinish();
    else this.onOpenTreasure();
  }

  /**
   * Can be reached both by a failed opening and by the window's destruction; the flag lets finish
   * run once per popup.
   */
  private endPopup(): void {
    if (!this.isPoppedUp) return;
    this.isPoppedUp = false;
    this.finish();
  }

  private watchUpgrade(): void {
    if (this.pot.eT === 0) return timer.clear(this, this.refreshUp);
    timer.loop(1000, this, this.refreshUp);
  }

  /**
   * Call it after the pot has been written: listeners read the new values, and the timer starts or
   * stops by the new eT.
   */
  private changed(change: PotChange): void {
    E.ins.event(EventName.VQ_TREASUREPOT_CHANGED, [change]);
    this.watchUpgrade();
  }

  private onRequestUp({
    value1: [, uHid, inv],
    value2: [, eT],
  }: Granted<eCmdType.treasurepot_1>): void {
    Object.assign(this.pot, { eT, uHid });
    DC.addInventoryToC(fromJson(inv));
    this.changed(PotChange.Started);
    // An end time that has already passed is dealt with at once, not a tick later.
    this.refreshUp();
  }

  private onRequestUpEnd({
    value1: [, uHid, inv],
    value2: [, curId, eT],
  }: Granted<eCmdType.treasurepot_2>): void {
    // Must be compared before the next line overwrites the old curId.
    const hasRisen = curId > this.pot.curId;
    Object.assign(this.pot, { curId, eT, uHid });
    DC.addInventoryToC(fromJson(inv));
    this.changed(PotChange.Advanced);
    if (hasRisen && !FGUIManager.ins.getActivePanel(UINameConst.VQSlotExploreView.uiName))
      E.ins.event(EventName.START_POPUP, [PopupType.VQSlotExploreView, undefined]);
  }

  private onHelp({ value1: [, uHid], value2: [, eT] }: Granted<eCmdType.treasurepot_3>): void {
    // Taken before eT is replaced. A cut of 150 seconds is told as 3 minutes, as parts of a minute
    // round up; no cut, no message.
    const saved = this.pot.eT - eT;
    if (saved > 0) FloatEffect.upItems(`团友搭了把手，快了${Math.ceil(saved / 60)}分钟`);
    Object.assign(this.pot, { eT, uHid });
    this.changed(PotChange.Advanced);
  }

  private onGetBigReward({
    value1: [, text],
    value2: [, bigId],
  }: Granted<eCmdType.treasurepot_4>): void {
    // An unreadable or missing loot still becomes an empty object, because the view takes a call
    // without one for a burst.
    const inv = new InventoryAddGS2C().copydata(fromJson(text) ?? {});
    this.pot.bigId = bigId;
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQSlotExploreAwardShowView, {
      completeCallback: (view) => view.refresh(inv),
      // The view's refresh books the loot, so it is booked here only if the view can't open.
      openErrorBack: () => DC.addInventoryToC(inv),
    });
    this.changed(PotChange.BigReward);
  }

  private ongetReward({
    value1: [, inv],
    value2: [, id, kind],
  }: Granted<eCmdType.treasurepot_5>): void {
    // Recorded before the change is announced, so that a redraw already finds this quality
    // claimed.
    (kind === QualityKind.Pet ? this.pot.pqurArr : this.pot.qurArr).push(id);
    DC.onInventoryData(fromJson(inv));
    this.changed(PotChange.QualityGift);
  }
}

declare module "../../manager/E" {
  interface Payloads {
    [EventName.VQ_TREASUREPOT_CHANGED]: [change: PotChange];
  }
}
