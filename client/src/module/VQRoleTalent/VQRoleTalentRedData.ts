/*
 * Works out whether the talent tree calls for attention with a red dot: an awakening can be paid
 * for, the first element can be chosen, or a node of the current element can be activated. The
 * answers come from VQRoleTalentMgr, so the dot follows the same rules as the manager's other
 * callers.
 */
import { FunctionOpenType } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { VQRoleTalentTbl } from "../../tbl";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";
import { activeNodes } from "./rules";
import { VQRoleTalentMgr } from "./VQRoleTalentMgr";

export class VQRoleTalentRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.RoleTalent;
  protected override readonly countsLater = true;
  /**
   * The fates belong here because canChoose also looks at fateIdArr; items and currencies do
   * because prices are checked.
   */
  protected override readonly triggers = [
    EventName.VQ_ROLE_TALENT_DATA_UPDATE,
    EventName.VQ_ROLEFATE_DATA_CHANGED,
    EventName.CHANGEITEM_COUNT,
    EventName.CURRENCY_NUM_CHANGED,
  ];

  override realRefresh(): void {
    const { userRoleTalentData: talents } = DC.selfVo;
    const active = activeNodes(talents);
    // The element and the active nodes are tested first, which spares the other rows the costlier
    // checks of predecessors, extra needs and price.
    const canGrow = VQRoleTalentTbl.getAllCfg().some(
      (row) =>
        row.elementType === talents.roleType &&
        !active.includes(row.nodeId) &&
        VQRoleTalentMgr.ins.canActiveNode(row),
    );
    const { canAwaken, canChoose } = VQRoleTalentMgr.ins;
    this.setCount(VQReddotConst.roleTalent, canAwaken || canChoose || canGrow);
  }
}
