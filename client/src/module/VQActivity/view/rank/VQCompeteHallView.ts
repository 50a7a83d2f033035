import "./VQActivityRankList";
import { topStrip } from "../../../../../res/ui/VQActivityRank";
import { E } from "../../../../manager/E";
import { EventName } from "../../../../manager/EventName";
import { UINameConst } from "../../../../manager/FGUI";
import { VQActivityHallView } from "../VQActivityHallView";
import { isOfGuilds } from "../../rules";

/** The hall of the competitions. The first places of the shown ranking stand before its picture. */
export class VQCompeteHallView extends VQActivityHallView {
  private readonly strip = topStrip().with({ centerX: 0, top: 446 }).create();

  override onAwake(): void {
    super.onAwake();
    this.ui.addChild(this.strip);
  }

  override onEnable(): void {
    super.onEnable();
    E.ins.on(EventName.ACTIVITY_RANK_CHANGE, this, this._onRankChanged);
  }

  override refreshTabs(): void {
    super.refreshTabs();
    this.showStrip();
  }

  private _onRankChanged(aId: number): void {
    if (this.getTabArr().some(({ activityNode }) => activityNode?.id === aId)) this.showStrip();
  }

  /** The tasks have no ranking, and the page of the guilds has a podium of its own. */
  private showStrip(): void {
    const tab = this.getTabArr().at(this.ctrl.selectIndex);
    const { VQCompeteTaskView, VQActivityCompeteRankView } = UINameConst;
    const isPlain = [VQCompeteTaskView, VQActivityCompeteRankView].some(
      ({ uiName }) => uiName === tab?.uiInfo.uiName,
    );
    const node = tab?.activityNode;
    this.strip.visible = !isPlain && !!node && node.activityData.rankArr.length > 0;
    if (this.strip.visible && node)
      this.strip.setData(
        node,
        false,
        isOfGuilds(node.config),
        node.config.trigger.includes("ReLi"),
      );
  }
}
