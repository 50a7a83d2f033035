/*
 * Counts what the sacrifice's red dots announce: kinds with enough in stock for a big batch of
 * draws, and rewards waiting to be claimed. It is worked out anew when item counts change or the
 * sacrifice reports a refresh.
 */
import { FunctionOpenType } from "../../../message/enums";
import { EventName } from "../../manager/EventName";
import { VQFunctionOpenMgr } from "../VQFunctionOpen/VQFunctionOpenMgr";
import { VQReddotConst as names } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";
import { isLevelRewardDue, isScoreDue, levelRewards, SacrificeKind, scoreTrackOf } from "./rules";
import { VQSacrificeHelper } from "./VQSacrificeHelper";

/** Enough for many draws at once, and rewards to claim. */
export class VQSacrificeRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.LingBao;
  protected override readonly triggers = [
    EventName.CHANGEITEM_COUNT,
    EventName.VQ_SACRIFICE_REFRESH_LV,
  ];
  protected override readonly countsLater = true;

  override realRefresh(): void {
    const { data, PURCHASE_LIMIT_1: many } = VQSacrificeHelper;
    // A kind without a cost counts as 0 possible draws and so stays unmarked.
    const canDraw = (type: number) => (VQSacrificeHelper.getCost(type)?.times ?? 0) >= many;
    const hasMiracle = VQFunctionOpenMgr.ins.isOpen(FunctionOpenType.MiracleSacrifice);
    this.setCount(names.chaosSacrifice1, canDraw(SacrificeKind.Active));
    this.setCount(names.chaosSacrifice2, hasMiracle && canDraw(SacrificeKind.Passive));
    const due = levelRewards().filter((row) => isLevelRewardDue(data, row)).length;
    // Each due level reward counts, but points add at most 1, since they are claimed one at a
    // time: two due levels and a due points reward make 3.
    this.setCount(names.sacrificeReward, due + Number(isScoreDue(scoreTrackOf(data))));
  }
}
