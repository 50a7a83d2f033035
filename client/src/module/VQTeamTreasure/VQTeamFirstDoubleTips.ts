/*
 * Announces the day's compass and lists the `show_double` goods of the given land and depth; where
 * the table has none the reward row stays hidden, and `next` runs on closing.
 */
import { UI_VQTeamFirstDoubleTips } from "../../../res/ui/VQTeamTreasure";
import { VQTeamTreasureTbl } from "../../tbl";
import { FirstTip, type NextStep } from "./FirstTip";

/** What the day's compass is good for. */
export class VQTeamFirstDoubleTips extends FirstTip<UI_VQTeamFirstDoubleTips> {
  static override ui = UI_VQTeamFirstDoubleTips;

  override onEnable([land, difficulty, next]: readonly [number, number, NextStep]): void {
    this.tell(
      "这里每天送一个罗盘。出发前用掉它，全队每人多得一份：",
      VQTeamTreasureTbl.getCfg(land, difficulty)?.show_double ?? null,
      next,
    );
  }
}
