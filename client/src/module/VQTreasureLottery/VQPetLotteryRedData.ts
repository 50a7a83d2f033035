/*
 * Sets the number on the red dot of the pet lottery from the free calls left and the reward for
 * many draws. It is worked out again when the treasure data change.
 */
import { FunctionOpenType } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { VQGachaGeneralTbl } from "../../tbl";
import { GachaMgr } from "../VQGacha/GachaMgr";
import { DrawPool } from "../VQGacha/rules";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";

/** A free call, and a reward for many. */
export class VQPetLotteryRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.FindPet;
  protected override readonly triggers = [EventName.DISCOVER_TREASURE_DATA_CHANGE];

  override realRefresh(): void {
    const type = VQGachaGeneralTbl.getCfg(DrawPool.Pet)?.type ?? 0;
    const free = DC.selfVo.lotteryData.getOne(type)?.[0].freeCount ?? 0;
    const due = GachaMgr.getOneCanGet(DrawPool.Pet) > 0;
    // A due reward adds 1, however many can be claimed: 2 free calls and a due reward give 3.
    this.setCount(VQReddotConst.petLottery, free + Number(due));
  }
}
