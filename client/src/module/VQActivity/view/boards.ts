import type { boards } from "../../../../res/ui/VQActivity";
import { DateUtil } from "../../../utils/DateUitl";
import { SECONDS_PER_DAY } from "../../../utils/calendar";
import { ServerTime } from "../../../utils/ServerTime";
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
    const end = activities.getET(pos);
    cell.m_icon.url = `dynamic/activity/${activities.getNodeArrByPos(pos)[0]?.config.imagic ?? name}/bg.png`;
    cell.m_title.text = name;
    cell.m_time.text = end > 0 ? `还有${timeLeft(end - ServerTime.serverTime)}` : "";
    cell.m_red.visible = activities.getPosReddotCount(pos) > 0;
    cell.setClick(() => activities.openActivity(pos));
  });
}

const timeLeft = (seconds: number): string =>
  DateUtil.getDH_countdown(
    Math.max(0, seconds),
    seconds >= SECONDS_PER_DAY ? "d天h小时" : "h小时m分",
  );
