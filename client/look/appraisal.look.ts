/*
 * Shows the appraisal in its first round on a Wednesday, and on request its result. Login and
 * clock belong together: the player enters at 19:00, and the clock is moved into the round before
 * the panel opens.
 */
import { tap, tapText } from "../../engine";
import { moveServerClock } from "../src/debug/serverClock";
import { FGUIManager, UINameConst } from "../src/manager/FGUI";
import { dayStart, SECONDS_PER_DAY, timeOfDay, weekday } from "../src/utils/calendar";
import { ServerTime } from "../src/utils/ServerTime";
import { inGame, play, settle, until } from "./scene";

const WEDNESDAY = 3;

/** A gambler, an hour before the next Wednesday's first round. */
const rich = {
  ...{ cLv: 13, shipGrade: 40 },
  loginAt(now: number) {
    // Gives 1 to 7 and never 0: Tuesday (2) gives 7 % 7 + 1 = 1, Wednesday itself 6 + 1 = 7, a
    // week ahead.
    const days = ((WEDNESDAY - weekday(now) + 6) % 7) + 1;
    return dayStart(now) + days * SECONDS_PER_DAY + timeOfDay(19);
  },
};

/** The next Wednesday's first round. The thing is handed in, and looked at. */
const inPavilion = (isJudged: boolean) =>
  inGame(async () => {
    const { serverTime: now } = ServerTime;
    // The clock moves by a difference: from 19:00:00 to 20:00:20 it is 3620 seconds.
    await moveServerClock(dayStart(now) + timeOfDay(20) + 20 - now);
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQAppraisalView);
    const { ui } = await until(() =>
      FGUIManager.ins.getActivePanel(UINameConst.VQAppraisalView.uiName),
    );
    await until("云娘掌眼中");
    await settle();
    if (!isJudged) return play(400);
    tap(ui.m_stage3.m_btn_3);
    await until("云娘收下了，正凑近看");
    // Three minutes on, this round is over and its result can be opened.
    await moveServerClock(180);
    await until("等下一轮");
    tapText("掌眼结果");
    await play(1200);
  }, rich);

export const VQAppraisalView = inPavilion(false);
export const VQAppraisalResultView = inPavilion(true);
