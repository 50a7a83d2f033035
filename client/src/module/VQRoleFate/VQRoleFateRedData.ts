/*
 * Works out whether the fates call for attention with a red dot. Each refresh reads the fate
 * record, the stock and the controller's derived states afresh and joins four reasons, of which
 * one is enough.
 */
import { FunctionOpenType } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { VQFateTbl } from "../../tbl";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";
import { SUIT_TIERS } from "./rules";
import { FateState, FateType, VQRoleFateCtr } from "./VQRoleFateCtr";

export class VQRoleFateRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.RoleFate;
  protected override readonly countsLater = true;
  protected override readonly triggers = [
    EventName.VQ_ROLEFATE_DATA_CHANGED,
    EventName.CHANGEITEM_COUNT,
  ];

  override realRefresh(): void {
    const { ins } = VQRoleFateCtr;
    const { fateIdArr } = DC.selfVo.userFateData;
    const type = ins.getFateType();
    // getFateState does not look at tokens, so a free draw has to be ruled out here while the role
    // has none.
    const isFree = type !== FateType.NoToken && ins.getFateState() === FateState.Free;
    // A token counts while it is in stock and not yet activated; a spare copy of an active one
    // does not.
    const hasToken = VQFateTbl.getAllCfg().some(
      ({ id, item }) => !fateIdArr.includes(id) && DC.getItemCostNum(item) > 0,
    );
    // He has closed the window of a blessing that he has drawn, and neither taken nor changed it.
    const isWaiting = type === FateType.Drawn;
    // State 1 means enough tokens for the tier and its skill not yet taken.
    const hasSkill = SUIT_TIERS.some((tier) => ins.getFateSkill(tier) === 1);
    this.setCount(VQReddotConst.roleFate, isWaiting || isFree || hasToken || hasSkill);
  }
}
