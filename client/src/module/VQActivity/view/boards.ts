/*
 * Fills a list with one cell for each given position, reading picture, time and dot from the
 * activity manager at the moment of the call. Nothing here listens for changes, so the caller has
 * to call it again when the activities change.
 */
import type { boards } from "../../../../res/ui/VQActivity";
import { timeLeft } from "../timeLeft";
import { VQActivityManager } from "../VQActivityManager";
import { VQActivityPosExtension } from "../VQActivityPosExtension";

/** Entrance positions with their picture, their time and their dot; a tap opens one. */
export function showBoards(
  list: ReturnType<ReturnType<typeof boards>["create"]>,
  places: readonly number[],
): void {
  const activities = VQActivityManager.ins;
  list.setData(places, (pos, cell) => {
    const name = VQActivityPosExtension.getName(pos) ?? "";
    // The first activity at the position names the picture; with no activity there, or none set,
    // the position's own name is used.
    cell.m_icon.url = `dynamic/activity/${activities.getNodeArrByPos(pos)[0]?.config.imagic ?? name}/bg.png`;
    cell.m_title.text = name;
    cell.m_time.text = timeLeft(activities.getCountEnd(pos));
    cell.m_red.visible = activities.getPosReddotCount(pos) > 0;
    cell.setClick(() => activities.openActivity(pos));
  });
}
