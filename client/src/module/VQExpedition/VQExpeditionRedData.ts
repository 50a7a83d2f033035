/*
 * Decides whether the expedition's red mark is lit. It looks again at the dice and the points
 * after changes of the data and at the hourly signal, since dice also grow with time alone.
 */
import { FunctionOpenType } from "../../../message/enums";
import { DataCenter } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";
import { VQExpeditionMgr } from "./VQExpeditionMgr";

/** The points reach for a reward, or no further die grows. */
export class VQExpeditionRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.Expedition;
  protected override readonly triggers = [
    EventName.VQ_EXPEDITION_DATA_CHANGED,
    EventName.HOURLY_TIME_SIGNAL,
  ];

  override realRefresh(): void {
    // Either reason is enough: full dice call even when no reward is due, and the other way round.
    const calls = DataCenter.isExpeditionDiceFull || VQExpeditionMgr.ins.isPointRewardDue;
    this.setCount(VQReddotConst.playExpeditionDice, calls);
  }
}
