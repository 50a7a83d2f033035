import { UI_VQSeasonScoreRewardInfoView } from "../../../res/ui/VQSeason";
import { enumWindowAniType, FUIBase } from "../../manager/FGUI";

/** What the score is good for. */
export class VQSeasonScoreRewardInfoView extends FUIBase {
  static override ui = UI_VQSeasonScoreRewardInfoView;
  override closesOnMask = true;

  override onClosePanel(): void {
    this.close(true, enumWindowAniType.Scale);
  }
}
