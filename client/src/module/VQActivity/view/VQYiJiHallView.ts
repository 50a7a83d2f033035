/*
 * Keeps the tab whose client key names the relics' ranking view out of the hall; a tab without an
 * activity node passes the filter and stays.
 */
import { UINameConst } from "../../../manager/FGUI";
import type { HallTabData } from "../VQActivityHallCtrl";
import { VQActivityHallView } from "./VQActivityHallView";

/** The relics' hall. Its ranking opens from the board. */
export class VQYiJiHallView extends VQActivityHallView {
  protected override excludeTabArr(tabArr: HallTabData[]): HallTabData[] {
    const { uiName } = UINameConst.VQYiJiRankView;
    return tabArr.filter(({ activityNode }) => activityNode?.config.clientkey !== uiName);
  }
}
