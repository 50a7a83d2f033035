import { ActiveClaimKind, enumStatus, ServerCounter } from "../../client/message/enums";
import { ActiveMsg } from "../../client/message/game/DailyTaskMsg";
import { GetNewTaskC2GS } from "../../client/message/game/PlayerLevelMsg";
import { VQActivetaskTbl, VQTaskTbl, VQWeekTaskTbl } from "../../client/src/tbl";
import type { GameServer } from "../GameServer";
import { count, giveMainTask, grant, refreshTasks, sync } from "../player";
import { Refused, refuse } from "../refuse";

/** The main line, and the daily and weekly tasks with their boxes. */
export function tasks(server: GameServer): void {
  server.onAnswered(refreshTasks);

  server.onNewDay((player, isNewWeek) => {
    const { activeData, currency } = player.data;
    Object.assign(
      activeData,
      { idArr: [], numArr: [] },
      isNewWeek && { weekIdArr: [], weekNumArr: [] },
    );
    Object.assign(currency, { STORYEXP: 0 }, isNewWeek && { WEEKEXP: 0 });
    player.data.crossDayResetCount = {};
    sync(player, "activeData", "currency", "crossDayResetCount");
    count(player, ServerCounter.LoginDays);
  });

  server.onRecord(GetNewTaskC2GS, (player, { cfgId }) => {
    const { newTask } = player.data;
    const row = (cfgId === newTask.curId && VQTaskTbl.getCfg(cfgId)) || refuse(Refused.Outdated);
    if (newTask.status === enumStatus.yilingqu) refuse(Refused.AlreadyClaimed);
    if (newTask.status !== enumStatus.kelingqu) refuse(Refused.ConditionUnmet);
    newTask.status = enumStatus.yilingqu;
    player.send(grant(player, row.reward));
    if (row.next && VQTaskTbl.getCfg(row.next)) giveMainTask(player, row.next);
    else sync(player, "newTask");
  });

  server.onRecord(ActiveMsg, (player, request) => {
    const { activeData, currency } = player.data;
    const isDaily = request.type === ActiveClaimKind.Daily;
    if (!isDaily && request.type !== ActiveClaimKind.Weekly) refuse(Refused.BadRequest);
    const [table, claimed, progress, points] = isDaily
      ? [VQActivetaskTbl, activeData.idArr, activeData.numArr, currency.STORYEXP]
      : [VQWeekTaskTbl, activeData.weekIdArr, activeData.weekNumArr, currency.WEEKEXP];
    const row = table.getCfg(request.cfgId) ?? refuse(Refused.BadRequest);
    const isBox = row.type === ServerCounter.WeeklyBox;
    if (claimed.includes(row.id)) refuse(Refused.AlreadyClaimed);
    if ((isBox ? points : (progress[row.type] ?? 0)) < row.max) refuse(Refused.ConditionUnmet);

    claimed.push(row.id);
    player.send(grant(player, row.reward));
    player.send(request);
    if (!isDaily || isBox) return;
    count(player, ServerCounter.DailyTasksDone);
    count(player, ServerCounter.ActivityPoints, currency.STORYEXP - points);
  });
}
