/*
 * Compares the points in the controller's data with the achievement table and hands setCount a yes
 * or no for the maze's red dot.
 */
import { FunctionOpenType } from "../../../message/enums";
import { EventName } from "../../manager/EventName";
import { RestrictAchieveTbl } from "../../tbl";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";
import { VQRestrictAreaCtrl } from "./VQRestrictAreaCtrl";

/** The guild's finds have reached a reward. */
export class VQRestrictAreaRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.RestrictArea;
  protected override readonly triggers = [EventName.ON_RESTRICT_AREA_USER_DATA_UPDATED];

  override realRefresh(): void {
    const { restricPoint: points, takenRewardIdx: taken } = VQRestrictAreaCtrl.ins.data;
    // One due row is enough. A row counts from the moment points equal its achieve, and stops
    // counting once its id is among the taken ones.
    const isDue = RestrictAchieveTbl.rows.some(
      ({ id, achieve }) => achieve <= points && !taken.includes(id),
    );
    this.setCount(VQReddotConst.playRestrictArea, isDue);
  }
}
