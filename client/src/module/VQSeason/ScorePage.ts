/*
 * Draws one kind of season score and claims the rewards of its levels. A subclass supplies the
 * kind, which picks both the level rows and the points that are measured against them. Each
 * refresh compares the level reached with the level last claimed, and from that decides which
 * rewards to list and how the button stands. A tap works the level out again, takes the message
 * lock and sends the claim.
 */
import type { UIComponent } from "../../../../engine";
import type { UI_VQSeasonCollectionScoreView } from "../../../res/ui/VQSeason";
import { eCmdType } from "../../../message/commands";
import { SeasonAction } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { VQPropTbl } from "../../tbl";
import { mergePairs } from "../item/rules";
import { pointsOfKind, ScoreKind, scoreLevel, scoreLevelsOf } from "./rules";
import { SeasonView } from "./SeasonView";
import { VQSeasonNet } from "./VQSeasonNet";
import { showWay } from "../kit/showWay";

type Foot = Pick<
  UI_VQSeasonCollectionScoreView,
  "m_level" | "m_bar" | "m_effect" | "m_list" | "m_btn_get"
>;

/** One kind of score: the level that it has reached, what that adds, and its rewards. */
export abstract class ScorePage<UI extends UIComponent & Foot> extends SeasonView<UI> {
  protected abstract readonly kind: ScoreKind;

  protected get score() {
    return DC.selfVo.seasonData.scoreDic[this.seasonId];
  }

  _refresh(): void {
    const { m_level, m_bar, m_effect, m_list, m_btn_get } = this.ui as Foot;
    const rows = scoreLevelsOf(this.seasonId, this.kind);
    const points = pointsOfKind(this.score, this.kind);
    const now = scoreLevel(rows, points);
    // The first row above the points is the next level only if the rows rise by lowerlimit. At the
    // top it is undefined.
    const next = rows.find(({ lowerlimit }) => lowerlimit > points);
    const claimed = this.score?.levelDic[this.kind] ?? 0;
    // The rewards of all reached levels together, else those of the next.
    const due = rows.filter(({ level }) => level > claimed && level <= (now?.level ?? 0));
    // Claimed up to 2 and reached 4, the list merges the rewards of 3 and 4. With nothing due it
    // shows level 5, and at the top the last row stays, marked as claimed.
    const shown = due.length > 0 ? due : next ? [next] : rows.slice(-1);
    const props = Object.entries(now?.prop ?? {});
    m_level.text = `${now?.level ?? 0}级 · ${points}分`;
    showWay(m_bar, points, next?.lowerlimit);
    m_effect.text =
      props.length > 0 ? `这一季 ${VQPropTbl.getDesc(props)}` : "升一级，这一季加属性";
    m_list.show(mergePairs(shown.flatMap(({ reward }) => reward ?? [])), {
      claimed: due.length === 0 && !next,
    });
    // Between levels both flags are false, and the button explains itself with the points that the
    // next level asks for.
    const state = { reached: due.length > 0, claimed: due.length === 0 && !next };
    m_btn_get.show(state, () => this._onClickReceive(), {
      why: next ? `满${next.lowerlimit}分再来` : "",
    });
  }

  _onClickReceive(): void {
    const now = scoreLevel(
      scoreLevelsOf(this.seasonId, this.kind),
      pointsOfKind(this.score, this.kind),
    );
    // Below the first level there is no row whose ID could be sent.
    if (!now || this._msgLock.isLock) return;
    this._msgLock.addLock();
    const claimed = this.score?.levelDic[this.kind] ?? 0;
    VQSeasonNet.sendMsg(eCmdType.season_score, [SeasonAction.ClaimScore, now.ID, claimed]);
  }
}
