/*
 * Shows how the points of one kind of score are earned, one card per branch, each with the next
 * rule that is still to be reached. A refresh groups the season's rules by branch, hides the cards
 * of branches without rules and fills the rest from the points in the score record. The growth
 * screen inherits all of this and swaps the layout, the kind and the rule page, so a change to the
 * card logic touches both screens.
 */
import {
  type BranchCard,
  UI_VQSeasonGamePlayScoreView,
  UI_VQSeasonGrowthScoreView,
} from "../../../res/ui/VQSeason";
import { signURL } from "../../../res/ui/VQCommon";
import { DC } from "../../manager/DataCenter";
import type { VQSeasonScoreRuleTbl } from "../../tbl";
import { StringUtils } from "../../utils/StringUtils";
import { branchKey, ScoreKind, scoreRulesOf } from "./rules";
import { ScorePage } from "./ScorePage";
import { VQSeasonHelper } from "./VQSeasonHelper";
import { RulePage } from "./VQSeasonRuleAllData";

/** Names of the branches, which the sheets only describe. */
const BRANCHES: Partial<Record<ScoreKind, readonly string[]>> = {
  [ScoreKind.Gameplay]: ["探宝", "切磋", "悬赏", "每日关卡", "组队秘境", "世界首领"],
  [ScoreKind.Progression]: ["头衔", "灵兽", "精炼", "战力"],
};

/** The score of what is played, a branch a card. */
export class VQSeasonGamePlayScoreView extends ScorePage<UI_VQSeasonGamePlayScoreView> {
  static override ui = UI_VQSeasonGamePlayScoreView;
  /**
   * The wide type is needed: without it the field would have the type of this one value, and the
   * growth screen could not override it with another kind.
   */
  protected readonly kind: ScoreKind = ScoreKind.Gameplay;
  protected override readonly rulePage: RulePage = RulePage.Gameplay;

  override _refresh(): void {
    super._refresh();
    this._refreshItems();
  }

  _refreshItems(): void {
    const { ui } = this;
    const { season } = VQSeasonHelper;
    if (!season) return;
    const branches = scoreRulesOf(season, this.kind, DC.selfVo);
    for (const item of [1, 2, 3, 4, 5, 6]) {
      // The cards are found by name, and a layout may have fewer than six, so a missing child is
      // skipped.
      const cell = ui.getChild(`m_item${item}`) as BranchCard | undefined;
      if (cell) cell.visible = branches.has(item);
    }
    for (const [branch, rows] of branches) {
      const item = ui.getChild(`m_item${branch}`) as BranchCard | undefined;
      const points = this.score?.branchDic[branchKey(this.kind, branch)];
      if (item) this._setItem(item, branch, rows, points);
    }
  }

  /** `points` is undefined while the branch has none. */
  _setItem(
    item: BranchCard,
    branch: number,
    rows: readonly VQSeasonScoreRuleTbl[],
    points = 0,
  ): void {
    // Branches count from 1, the names from 0. A branch without a name here gets an empty text.
    const name = BRANCHES[this.kind]?.[branch - 1] ?? "";
    let sum = 0;
    // Adds up the scores until the sum passes the points; that row is the next goal. With scores
    // 10, 20, 30 and 10 points the sums are 10 and 30, so the second row is next and the card
    // offers 20 more. At 60 points no sum is greater and everything counts as done. The rows must
    // come in the order in which they are earned.
    const next = rows.find(({ score }) => (sum += score) > points);
    item.m_icon.url = signURL(name);
    item.m_art.text = name;
    item.m_title.text = next
      ? next.desc.replace("{0}", StringUtils.convertNum(next.condition2))
      : "都做到了";
    item.m_value.text = next ? `${points}分，再+${next.score}` : `${points}分`;
  }
}

/** The same for what has grown. */
export class VQSeasonGrowthScoreView extends VQSeasonGamePlayScoreView {
  static override ui = UI_VQSeasonGrowthScoreView;
  protected override readonly kind = ScoreKind.Progression;
  protected override readonly rulePage = RulePage.Growth;
}
