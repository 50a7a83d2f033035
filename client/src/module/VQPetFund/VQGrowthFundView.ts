/*
 * Sets the shared fund view up with start type 101.
 */
import { VQPetFundBase } from "./VQPetFundBase";

export class VQGrowthFundView extends VQPetFundBase {
  protected readonly _config = {
    startType: 101,
    title: "title_growth",
    zi: "zi1",
    topBg: "top_growth",
    style: 1,
  };
}
