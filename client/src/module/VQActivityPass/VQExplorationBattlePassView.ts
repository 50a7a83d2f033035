/*
 * Shows the levels of the exploration's pass and opens the windows that sell its paid track and
 * its levels. Each show rebuilds `rows` and gives PassTrack entries in the same order, because a
 * claim comes back as an index into `rows`.
 */
import { UI_VQExplorationBattlePassView } from "../../../res/ui/VQActivityPass";
import { enumWindowAniType, UINameConst } from "../../manager/FGUI";
import { ActivityPage, artOf } from "../VQActivity/page/ActivityPage";
import { PassTrack } from "../VQBattlePass/track/PassTrack";
import { claimLevels, type PassRow, passRowsOf, trackEntriesOf } from "./passRows";
import { openPassPurchase } from "./openPassPurchase";

/**
 * Marks the rows at index 4, 9, 14 and so on as big, since the count starts at 1.
 */
const BIG_REWARD_STEP = 5;

/** The levels of the exploration's pass, as a page of its hall. */
export class VQExplorationBattlePassView extends ActivityPage<UI_VQExplorationBattlePassView> {
  static override ui = UI_VQExplorationBattlePassView;

  private rows: PassRow[] = [];
  private track!: PassTrack;

  override onAwake(): void {
    super.onAwake();
    this.track = new PassTrack(this.ui, this, {
      claim: (index, isPaid) => {
        const { free, paid } = this.rows[index];
        const entry = isPaid ? paid : free;
        // A level may have an entry on one track only; a tap on the empty side sends nothing.
        if (entry) claimLevels(this, entry);
      },
      buy: () => this._openPurcaseView(),
    });
    this.ui.m_btn_level.onClick(this, this.openLevels);
  }

  protected show(): void {
    const { ui, _node: node } = this;
    const { allCount, numArr } = this._activityData;
    if (node.config.imagic) {
      ui.m_title.url = artOf(node, "zi1");
      ui.m_btn_advanced.m_icon.url = artOf(node, "zi2");
    }
    this.rows = passRowsOf(this.entriesOf());
    const words = { bigStep: BIG_REWARD_STEP, unit: "分" };
    const entries = trackEntriesOf(this.rows, allCount, words);
    // A threshold equal to the points is reached. With thresholds of 100, 200 and 300 and 250
    // points, the title reads "2级 250分".
    const level = this.rows.filter(({ value }) => value <= allCount).length;
    ui.m_level.title = `${level}级 ${allCount}分`;
    // Once the last level is reached there is none left to sell. An empty pass hides the button
    // too, as 0 is not less than 0.
    ui.m_btn_level.visible = level < this.rows.length;
    this.track.show(entries, numArr.length > 0, Number(node.config.value));
  }

  _openPurcaseView(): void {
    if (this._activityData.numArr.length === 0) openPassPurchase(this._node);
  }

  private openLevels(): void {
    this.openWindow(UINameConst.VQExplorationBattlePassLevelPurchaseView, {
      args: this._node,
      showAni: enumWindowAniType.Scale,
    });
  }
}
