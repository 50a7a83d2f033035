import type { Granted } from "../../../loginmodule/manager/GameSocketManager";
import { eCmdType, fromJson } from "../../../message/commands";
import { Anabasis } from "../../../message/vq/playModeData";
import { ExpdSettingTbl } from "../../tbl";
import { daysBetween } from "../../utils/calendar";
import { ServerTime } from "../../utils/ServerTime";
import { DC, GSMIns } from "./DC";
import { ExchangeHouse } from "./ExchangeHouse";
import { freeDice } from "./rules/charges";

/** The dice expedition. */
export abstract class Expedition extends ExchangeHouse {
  /** The rolls at hand: the dice that have grown, and the tokens in the bag. */
  static get expeditionDiceCount(): number {
    const [grown] = freeDice(DC.expeditionData, ServerTime.serverTime);
    return grown + DC.getItemCostNum(ExpdSettingTbl.dice_itemid ?? 0);
  }

  /** No further die grows. What he has bought lies in the bag, and keeps none from growing. */
  static get isExpeditionDiceFull(): boolean {
    const [grown] = freeDice(DC.expeditionData, ServerTime.serverTime);
    return grown >= (ExpdSettingTbl.dice ?? Infinity);
  }

  /** The dice bought today. This day ends at midnight, not at the reset hour. */
  static get expeditionBuyDiceCount(): number {
    const data = DC.expeditionData;
    if (data.diceTime > 0 && daysBetween(data.diceTime, ServerTime.serverTime) > 0)
      data.diceCount = 0;
    return data.diceCount;
  }

  expeditionData = new Anabasis();

  override init(): void {
    super.init();
    GSMIns.onGranted(eCmdType.expeditionData, this, this.onExpeditionData).onGranted(
      eCmdType.expeditionDice,
      this,
      this.onExpeditionDiceData,
    );
  }

  onExpeditionData({ value1: [, data] }: Granted<eCmdType.expeditionData>): void {
    if (data) this.expeditionData = fromJson(data);
  }

  /** The board shows the rewards as the hero comes to them. */
  onExpeditionDiceData({ value1: [, data, rewards] }: Granted<eCmdType.expeditionDice>): void {
    this.expeditionData = fromJson(data);
    for (const { reward } of fromJson(rewards)) this.addInventoryToC(fromJson(reward));
  }
}
