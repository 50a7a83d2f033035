/*
 * Lists the play modes in which something was missed. The table gives their order and names, the
 * argument's rrDic their rewards, and with no match the window turns to its empty page.
 */
import { fromJson } from "../../../message/json";
import { ResourceRecoveryData } from "../../../message/vq/resourceRecovery";
import { UI_VQPlayResRecoveryView } from "../../../res/ui/VQResourceRecovery";
import { FUIBase } from "../../manager/FGUI";
import { VQResourceRecoveryTbl } from "../../tbl";
import { ItemMgr } from "../item/ItemMgr";

export class VQPlayResRecoveryView extends FUIBase<UI_VQPlayResRecoveryView> {
  static override ui = UI_VQPlayResRecoveryView;

  override onEnable({ rrDic } = new ResourceRecoveryData()): void {
    // Only types with an entry pass, so rrDic[typeId] below is there for each row.
    const missed = VQResourceRecoveryTbl.getAllCfg().filter(({ typeId }) => typeId in rrDic);
    this.ui.m_isEmpty.selectedIndex = missed.length > 0 ? 0 : 1;
    this.ui.m_list.setData(missed, ({ typeId, name }, row) => {
      const rewards = ItemMgr.getItemArr(fromJson(rrDic[typeId].invStr), true);
      row.m_name.text = name;
      row.m_list_reward.show(rewards);
    });
  }
}
