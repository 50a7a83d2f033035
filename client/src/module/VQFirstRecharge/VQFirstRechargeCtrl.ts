import type { Granted } from "../../../loginmodule/manager/GameSocketManager";
import { eCmdType } from "../../../message/commands";
import { FunctionOpenType, PopupType } from "../../../message/enums";
import { OneFirstRecharge } from "../../../message/game/RechargeMsg";
import { fromJson } from "../../../message/json";
import { ask } from "../../manager/ask";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, UINameConst } from "../../manager/FGUI";
import { single } from "../../single";
import { VQFirstRechargeSubTbl, VQFirstRechargeTbl } from "../../tbl";
import { DateUtil } from "../../utils/DateUitl";
import { toldKeys } from "../popup/ledger";
import { PopupCtrl } from "../popup/PopupCtrl";
import { PopupExecutor } from "../popup/PopupExecutor";
import { VQFunctionOpenMgr } from "../VQFunctionOpen/VQFunctionOpenMgr";
import { VQNoviceGuideCtrl } from "../VQNoviceGuide/ctrl/VQNoviceGuideCtrl";
import { FirstRechargeReply, isCumulativeDue } from "./rules";

/** The first recharges: tiers bought once, and what they pay by and by. */
export class VQFirstRechargeCtrl extends PopupExecutor<undefined> {
  static get ins(): VQFirstRechargeCtrl {
    return single(VQFirstRechargeCtrl);
  }

  /** The entrance has yet to show its bubble, and clears this when it does. */
  static playBubble = false;

  private isPoppedUp = false;

  constructor() {
    super(PopupType.VQFirstRecharge);
    VQFirstRechargeCtrl.playBubble = false;
    GSMIns.onGranted(eCmdType.newFirstRecharge, this, this.onReply);
    E.ins
      .on(EventName.VQ_OPEN_FIRST_RECHARGE_VIEW, this, () => this.open())
      .on(EventName.UI_TOP_PAGE_CHANGED, this, this.onTopPage)
      .on(EventName.FUNCTION_OPEN, this, this.onFunctionOpen)
      .on(EventName.UI_DESTROYED, this, (uiName) => {
        if (uiName === UINameConst.VQFirstRechargeView.uiName) this.endPopup();
      });
  }

  /** Asks for a tier's reward by its row, or for a cumulative reward. */
  static receiveFirstRecharge(type: FirstRechargeReply, id: number): void {
    ask(VQFirstRechargeCtrl.ins, eCmdType.newFirstRecharge, {
      value: [type, id],
    });
  }

  /** Every tier is bought; with `checkReceive`, all that it pays is claimed too. */
  static allFirstRechargePurchased(checkReceive = false): boolean {
    const { frDic } = DC.selfVo.vq_sGift;
    return [...VQFirstRechargeTbl.map].every(([type, rows]) => {
      const tier = frDic[type];
      return tier && (!checkReceive || rows.every(({ childId }) => tier.arr.includes(childId)));
    });
  }

  /** Nothing is left to buy or to claim. */
  static allPurchased(): boolean {
    const { frsDic } = DC.selfVo.vq_sGift;
    return (
      VQFirstRechargeCtrl.allFirstRechargePurchased(true) &&
      VQFirstRechargeSubTbl.getAllCfg().every(({ id }) => frsDic[id] === 1)
    );
  }

  /** The last tier that can be seen: each purchase unlocks the next. */
  static getMaxUnlockIndex(): number {
    const highest = Math.max(0, ...Object.keys(DC.selfVo.vq_sGift.frDic).map(Number));
    return highest === 0 ? 0 : Math.min(highest + 1, VQFirstRechargeTbl.map.size) - 1;
  }

  static checkLeiChongReceive(): boolean {
    const day = DateUtil.getKFDay();
    return VQFirstRechargeSubTbl.getAllCfg().some((row) =>
      isCumulativeDue(DC.selfVo.vq_sGift, row, day),
    );
  }

  /** Each visit to the camp site asks for it, until it has been seen. */
  isRepeated(type: PopupType): boolean {
    return PopupCtrl.ins.isToCome(type);
  }

  owes(): [number] {
    return [1];
  }

  isPointless(): boolean {
    return VQFirstRechargeCtrl.allFirstRechargePurchased();
  }

  protected show(): void {
    this.isPoppedUp = true;
    this.openView(UINameConst.VQFirstRechargeView, {
      showAni: enumWindowAniType.Scale,
      openErrorBack: () => this.endPopup(),
    });
  }

  private open(): void {
    const showAni = enumWindowAniType.Scale;
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQFirstRechargeView, { showAni });
  }

  private endPopup(): void {
    if (!this.isPoppedUp) return;
    this.isPoppedUp = false;
    this.finish();
  }

  private onTopPage(uiName: string): void {
    if (uiName === UINameConst.VQMainCampsiteView.uiName) this._checkPop();
  }

  /** The offer comes by itself once in a player's life, and never into a lesson of the guide. */
  private _checkPop(): void {
    if (!VQFunctionOpenMgr.ins.isOpen(FunctionOpenType.FirstRecharge)) return;
    if (VQNoviceGuideCtrl.ins.teachesOn(UINameConst.VQMainCampsiteView.uiName)) return;
    const isTold = toldKeys(PopupType.VQFirstRecharge).length > 0;
    if (isTold || VQFirstRechargeCtrl.allFirstRechargePurchased()) return;
    E.ins.event(EventName.START_POPUP, [PopupType.VQFirstRecharge, undefined]);
  }

  private onFunctionOpen(id?: number): void {
    if (id !== FunctionOpenType.FirstRecharge) return;
    VQFirstRechargeCtrl.playBubble = true;
    E.ins.event(EventName.VQ_SHOW_FIRST_RECHRAGE_BUBBLE);
  }

  private onReply({
    value2: [, type, id],
    value1: [, tier, inv],
  }: Granted<eCmdType.newFirstRecharge>): void {
    const { frDic, frsDic } = DC.selfVo.vq_sGift;
    if (type === FirstRechargeReply.Cumulative) frsDic[id] = 1;
    else if (tier) {
      const record = new OneFirstRecharge().copydata(fromJson(tier));
      frDic[record.type] = record;
    }
    if (inv) DC.onInventoryData(fromJson(inv));
    E.ins.event(EventName.VQ_RECEIVE_FIRST_RECHARGE, [type]);
  }
}

declare module "../../manager/E" {
  interface Payloads {
    [EventName.VQ_RECEIVE_FIRST_RECHARGE]: [type: number];
  }
}
