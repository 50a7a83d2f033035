/*
 * Plays one evening at the pavilion from the main screen, moving the server's clock instead of
 * waiting. The steps build on each other: the piece is handed in during the first round, the
 * server restarts before the verdict, and the clock then runs on to closing time.
 */
import { expect, test } from "vitest";
import { tap } from "../../../../engine";
import { until } from "../../../../testing/bench";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { moveClock, restartServer } from "../../../../testing/server";
import { opened, tapThrough } from "../../../../testing/walking";
import { DC } from "../../manager/DataCenter";
import { UINameConst } from "../../manager/FGUI";
import { dayStart, SECONDS_PER_DAY, timeOfDay, weekday } from "../../utils/calendar";
import { JumpView } from "../jump/JumpView";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { VQAppraisalMgr } from "./VQAppraisalMgr";

const [HALL, WEDNESDAY] = [1237, 3];

test("a thing handed in is judged across a restart, and its prize comes by mail once", async () => {
  const game = await startOnMainScreen({ cLv: 13, shipGrade: 40 });
  const { now } = game.server;
  // Gives 1 to 7 days, never 0, so the evening always lies ahead: on a Tuesday (1 + 6) % 7 + 1 =
  // 1, on a Wednesday (0 + 6) % 7 + 1 = 7.
  const days = ((WEDNESDAY - weekday(now) + 6) % 7) + 1;
  const evening = dayStart(now) + days * SECONDS_PER_DAY + timeOfDay(20);
  JumpView.jump(HALL);
  await tapThrough("下一页", "下一页", "知道了", "鉴宝阁");
  const { ui } = await opened(UINameConst.VQAppraisalView);
  await moveClock(game.server, evening - 60 - now);
  await until("就要开始了");
  // From 60 seconds before the evening to 30 seconds after it, inside the first round.
  await moveClock(game.server, 90);
  await until("云娘掌眼中");
  const calls = () => VQReddotManager.ins.getReddotCount(VQReddotConst.gambleStoneAppraisal);
  await until(calls);
  tap(ui.m_stage3.m_btn_2);
  await until("云娘收下了，正凑近看");
  await until(() => !calls());

  const { server } = await restartServer(game);
  await moveClock(server, 180);
  await until("等下一轮");
  await until(() => VQAppraisalMgr.ins.ownVerdict);
  // Runs well past the verdict, so a prize mailed twice would show up in the count.
  await moveClock(server, 300);
  const { mailArr } = DC.selfVo.mailData;
  expect(mailArr.filter(({ mailCfgId }) => mailCfgId === 3706)).toHaveLength(1);
  // After the last round there is no next one to wait for.
  await moveClock(server, evening + 1700 - server.now);
  await until("今晚看完了");
  expect(ui.m_present.visible).toBe(true);
  await moveClock(server, 100);
  await until("鉴宝阁打烊");
  expect(ui.m_present.visible).toBe(false); // nobody stands before a closed door
});
