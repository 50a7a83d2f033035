/*
 * Decides whether cultivation shows its dot. It is on as soon as one of the parts has a next level
 * whose cost passes the stock check; levels and stock are read anew at each run.
 */
import { FunctionOpenType } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";
import { levelRow, PARTS } from "./rules";

export class VQCultivationRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.Cultivation;
  protected override readonly countsLater = true;
  protected override readonly triggers = [
    EventName.VQ_CULTIVATION_REFRESH,
    EventName.CHANGEITEM_COUNT,
    EventName.CURRENCY_NUM_CHANGED,
  ];

  override realRefresh(): void {
    // A part without an entry is judged by level 1, and one without a next row counts as no.
    const canRise = PARTS.some((part) => {
      const next = levelRow(part, (DC.selfVo.shipLvArr[part - 1] ?? 0) + 1);
      return next !== undefined && DC.chkItemCostEnough(next.cost, false);
    });
    this.setCount(VQReddotConst.cultivation, canRise);
  }
}
