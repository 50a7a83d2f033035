import { FunctionOpenType } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { VQExploreEventWaBaoTbl, VQWaBaoXuYuanRewardTbl } from "../../tbl";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";
import { isDugOut, isMapOpen } from "./rules";
import { VQWaBaoHelp } from "./VQWaBaoHelp";

/** There is a shovel and somewhere to dig, or the keys for a wish. */
export class VQWaBaoRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.WaBao;
  protected override readonly triggers = [
    EventName.VQ_WA_BAO_STATE_CHANGED,
    EventName.UPDATE_BAG,
    EventName.ExporeChapterDataMsg,
  ];

  override realRefresh(): void {
    const isDue = VQExploreEventWaBaoTbl.getAllCfg().some((row) => {
      if (!isMapOpen(DC.selfVo, row)) return false;
      const { id, item1, oneCount } = row;
      const canDig = !isDugOut(row, VQWaBaoHelp.countsOf(id));
      const wish = VQWaBaoXuYuanRewardTbl.getCost(id, VQWaBaoHelp.getXuyuanCount(id) + 1);
      return (
        (canDig && DC.getItemCostNum(item1) >= oneCount) ||
        (wish.length > 0 && DC.chkItemCostEnough(wish, false))
      );
    });
    this.setCount(VQReddotConst.playWaBao, isDue);
  }
}
