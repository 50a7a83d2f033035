/** The tabs of an entrance with several activities. */
import { signURL } from "../../../res/ui/VQCommon";
import { ServerTime } from "../../utils/ServerTime";
import { type HallTabData } from "./VQActivityHallCtrl";
import { pageOf, VQActivityManager } from "./VQActivityManager";

/** The activities that share its tab. */
export const sharing = (node: NonNullable<HallTabData["activityNode"]>) =>
  VQActivityManager.ins
    .getNodeArrByPos(node.pos)
    .filter((one) => one === node || (node.config.group && one.config.group === node.config.group));

export function tabsOf(pos: number): HallTabData[] {
  const nodes = VQActivityManager.ins
    .getNodeArrByPos(pos, true)
    .filter((node) => node.isOpenAt(ServerTime.serverTime));
  // The sign speaks of what tells the tabs apart.
  const starts = new Set(nodes.map(({ config }) => config.name.slice(0, 2)));
  const end = starts.size < nodes.length ? -2 : 0;
  return nodes.map((node) => ({
    name: node.config.name,
    icon: signURL(end ? node.config.name.slice(end) : node.config.name.slice(0, 2)),
    uiInfo: pageOf(node),
    activityNode: node,
  }));
}
