import { UI_VQMaterialListView } from "../../../res/ui/VQMaterial";
import { FUIBase } from "../../manager/FGUI";
import { pilesOf } from "./rules";
import { VQMaterialCtr } from "./VQMaterialCtr";

/** The piles of the kind on screen, and what each gives when it is dug out. */
export class VQMaterialListView extends FUIBase<UI_VQMaterialListView> {
  static override ui = UI_VQMaterialListView;

  override onEnable(): void {
    const { id, type, setting } = VQMaterialCtr.ins.curTbl;
    this.ui.m_list.setData(pilesOf(type), (pile, cell) => {
      cell.m_title.text = `第${pile.order_id}堆${setting.name2}`;
      cell.m_size.setVars({ volume: pile.total_vol, digs: pile.fight_num });
      cell.m_now.visible = pile.id === id;
      cell.m_rowBg.state = pile.id === id ? "selected" : "normal";
      cell.m_rewards.show(setting.get_item);
    });
  }
}
