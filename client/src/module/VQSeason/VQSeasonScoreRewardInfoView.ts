import type { UI } from "../../../../engine";
import { UI_VQSeasonScoreRewardInfoView } from "../../../res/ui/VQSeason";
import { enumWindowAniType, FUIBase } from "../../manager/FGUI";

/** What the score is good for. It has nothing to tap, so a tap on the paper closes it too. */
export class VQSeasonScoreRewardInfoView extends FUIBase<
  UI<typeof UI_VQSeasonScoreRewardInfoView>
> {
  static override ui = UI_VQSeasonScoreRewardInfoView;
  override closesOnMask = true;

  override onAwake(): void {
    this.ui.m_window.onClick(this, this.onClosePanel);
  }

  override onClosePanel(): void {
    this.close(true, enumWindowAniType.Scale);
  }
}
