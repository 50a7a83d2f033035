import { VQRankListView } from "../VQRanking/view/VQRankListView";
import { VQMaterialCtr } from "./VQMaterialCtr";

/** Who has dug out the most piles of the kind on screen. */
export class VQMaterialRankList extends VQRankListView {
  override onEnable(): void {
    super.onEnable(VQMaterialCtr.ins.curTbl.setting.rank);
  }
}
