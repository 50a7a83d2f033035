/*
 * Subclasses get their places from the node's `rankArr`, and a request for fresh ones goes out
 * from `inquire` and whenever `refresh` brings another node. `show` meanwhile draws the rows
 * already held, and ACTIVITY_RANK_CHANGE draws again once it names the same activity. An override
 * of `rankNode` turns request, event filter and rows together, while the end time stays that of
 * `_node`.
 */
import type { UIComponent } from "../../../../../engine";
import { ActivityDataKind } from "../../../../message/enums";
import type { OneRankInfo } from "../../../../message/game/OneRankInfo";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { countsTo } from "../rules";
import { VQActivityNet } from "../VQActivityNet";
import type { VQActivityNode } from "../VQActivityNode";
import { ActivityPage, openInstruction } from "./ActivityPage";

/** A page that shows a ranking: it is asked for at each opening, and drawn when it comes. */
export abstract class RankPage<UI extends UIComponent = UIComponent> extends ActivityPage<UI> {
  /** Also runs when there is none yet. */
  protected abstract showRanking(rows: readonly OneRankInfo[]): void;

  /** The activity whose ranking is shown. */
  protected get rankNode(): VQActivityNode {
    return this._node;
  }

  protected override get endTime(): number {
    // With `limitday` 1 and `checkrank` set, counting ends 86400 + 300 = 86700 seconds before
    // `rT`.
    return countsTo(this._node.config, this._activityData);
  }

  protected override _refreshRemainTime(): void {
    super._refreshRemainTime();
    const bar = this.frame.m_timeBar;
    // Written after the base call, so that this title is the one that stays.
    if (bar && this.secondsLeft === 0) bar.title = "已收榜";
  }

  override onEnable(): void {
    E.ins.on(EventName.ACTIVITY_RANK_CHANGE, this, (id) => {
      if (this._node && id === this.rankNode.id)
        this.showRanking(this.rankNode.activityData.rankArr);
    });
    super.onEnable();
    this.inquire();
  }

  protected override inquire(): void {
    if (this._node) this.askRanking();
  }

  override refresh(node = this._node): void {
    // Compared before the base call, which may replace `_node`; afterwards a change could no
    // longer be seen.
    const isNew = node !== this._node;
    super.refresh(node);
    if (isNew) this.askRanking();
  }

  protected show(): void {
    this.showRanking(this.rankNode.activityData.rankArr);
  }

  protected askRanking(): void {
    VQActivityNet.ins.GetActivityDataC2GS(ActivityDataKind.Ranking, this.rankNode.id);
  }

  /** Which servers share the ranking. */
  protected openGroups(): void {
    const { groups } = this._activityData;
    openInstruction(groupsText(groups), "说明");
  }
}

/** `groups` is sorted in place. */
export function groupsText(groups: number[]): string {
  // Only the lowest and highest number are named, so gaps do not show: [7, 3, 5] gives 3-7, and
  // [3] just 3.
  const first = groups.sort((a, b) => a - b).at(0);
  if (first === undefined) return "";
  return `参与排行区服：${first}${groups.length > 1 ? `-${groups.at(-1)}` : ""}服`;
}
