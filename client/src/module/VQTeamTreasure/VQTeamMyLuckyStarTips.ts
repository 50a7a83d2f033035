/*
 * Tells the player that he is today's lucky one and names the dungeon from the table; without a
 * row the name is left empty, and `next` runs on closing.
 */
import { UI_VQTeamMyLuckyStarTips } from "../../../res/ui/VQTeamTreasure";
import { VQTeamTreasureTbl } from "../../tbl";
import { FirstTip, type NextStep } from "./FirstTip";

/** Today it is the player who brings the luck. */
export class VQTeamMyLuckyStarTips extends FirstTip<UI_VQTeamMyLuckyStarTips> {
  static override ui = UI_VQTeamMyLuckyStarTips;

  override onEnable([land, difficulty, next]: readonly [number, number, NextStep]): void {
    const { name = "" } = VQTeamTreasureTbl.getCfg(land, difficulty) ?? {};
    this.tell(`今天谁和你同走${name}，谁就更容易翻到稀罕的。去叫人吧。`, null, next);
  }
}
