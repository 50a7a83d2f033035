/*
 * Sets the red dot of each listed feature to the number of its gifts that can be claimed. The
 * count comes from VQPresentMgr, and the triggers cover what can change it: a claim, a function
 * that opens, or progress towards a goal.
 */
import { PresentEm } from "../../../message/enums";
import { EventName } from "../../manager/EventName";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";
import { CONDITION_EVENTS } from "../VQTask/goals";
import { VQPresentMgr } from "./VQPresentMgr";

/** The partners count their own. */
const LEAVES = [
  [PresentEm.Role, VQReddotConst.roleGift],
  [PresentEm.PlayerLevel, VQReddotConst.playerLvStars],
  [PresentEm.LingBao, VQReddotConst.lingbaoGift],
  [PresentEm.Horcrux, VQReddotConst.horcruxGift],
  [PresentEm.TeamPlay, VQReddotConst.playTeamGift],
  [PresentEm.FindPet, VQReddotConst.petLotteryGift],
] as const;

/** The gifts for a feature's goals that can be claimed. */
export class VQPresentRedData extends VQReddotData {
  protected override readonly triggers = [
    EventName.VQ_PRESENT_DATA_CHANGE,
    EventName.FUNCTION_OPEN,
    ...CONDITION_EVENTS,
  ];
  protected override readonly countsLater = true;

  override realRefresh(): void {
    // A count of 0 is set as well, which is what puts a dot out.
    for (const [system, leaf] of LEAVES) this.setCount(leaf, VQPresentMgr.ins.countDue(system));
  }
}
