/*
 * Brings the running game to chosen moments of the stone hall, one for each exported scene. inHall
 * starts the game, moves the server clock to a given second of the day, jumps to the hall and
 * hands the open view to the scene. Scenes then tap the real buttons and move the clock on until
 * gsData reports the stage they want. Several share snatch, which buys the stone first, so the
 * order of taps, clock steps and waits decides what is on show.
 */
import { tap, tapText } from "../../engine";
import { GambleStoneStage as Stage } from "../message/enums";
import { moveServerClock } from "../src/debug/serverClock";
import { FGUIManager, UINameConst } from "../src/manager/FGUI";
import { JumpView } from "../src/module/jump/JumpView";
import { VQGambleStoneData } from "../src/module/VQGambleStone/VQGambleStoneData";
import type { VQGambleStoneView as Hall } from "../src/module/VQGambleStone/VQGambleStoneView";
import { dayStart, timeOfDay } from "../src/utils/calendar";
import { ServerTime } from "../src/utils/ServerTime";
import { film, inGame, play, settle, stopAfter, until } from "./scene";

const HALL = 1237;
const DAY = 86_400;
const rich = {
  ...{ cLv: 13, shipGrade: 40, stock: { GOLD: 5000, MONEY: 90_000 } },
  /** The morning of the first day with live stones. */
  loginAt: (now: number) => dayStart(now) + 2 * DAY + timeOfDay(8),
};

const hall = VQGambleStoneData;
/**
 * Until gsData has come, the optional chain gives undefined, which equals no stage, so the wait
 * simply goes on.
 */
const stageIs = (stage: Stage) => until(() => hall.ins.gsData?.stage === stage);

/** So many seconds after that day's midnight. */
const inHall = (second: number, then: (view: Hall) => Promise<unknown>) =>
  inGame(async () => {
    const { serverTime: now } = ServerTime;
    // The clock moves by a difference, not to a time. From a login at 08:00:00, NOON + 8 gives a
    // step of 14,408 seconds, and 3 * DAY + NOON one of 273,600, which lands on noon three days
    // later.
    await moveServerClock(dayStart(now) + second - now);
    JumpView.jump(HALL);
    await until("看石头");
    FGUIManager.ins.closePanel(UINameConst.VQGamePlayTutorialView.uiName);
    const view = await until(() =>
      FGUIManager.ins.getActivePanel(UINameConst.VQGambleStoneView.uiName),
    );
    await settle();
    await then(view);
  }, rich);

const NOON = timeOfDay(12);

/** Snatched by the player, for whom the cut is quick. */
async function snatch(view: Hall): Promise<void> {
  await stageIs(Stage.Sale);
  tap(view.ui.m_btn_sale);
  await until("确定");
  tapText("确定");
  await until("会亏");
}

export const VQGambleStoneView = inHall(NOON + 8, async () => {
  await stageIs(Stage.Sale);
  await play(2600);
});

export const stoneHallWait = inHall(NOON + 8, async (view) => {
  await snatch(view);
  await play(3600);
});

export const stoneHallCut = inHall(NOON + 8, async (view) => {
  await snatch(view);
  tap(view.ui.m_btn_loss);
  await moveServerClock(20);
  await stageIs(Stage.Process);
  await moveServerClock(32);
  await play(2600);
});

export const stoneHallShow = inHall(NOON + 8, async (view) => {
  await snatch(view);
  await moveServerClock(20);
  await moveServerClock(80);
  await stageIs(Stage.Show);
  await play(3000);
});

export const stoneHallPavilion = inHall(timeOfDay(9), () => play(1500));
export const stoneHallClosed = inHall(3 * DAY + NOON, () => play(1500));

export const stoneHallCurtain = inHall(NOON + 8, async (view) => {
  // The taps of snatch are repeated here because snatch would also wait for 会亏, and the film has
  // to start right after the confirmation.
  await stageIs(Stage.Sale);
  tap(view.ui.m_btn_sale);
  await until("确定");
  tapText("确定");
  await film(12, 150);
});

export const VQGambleStoneTransitionView = inHall(timeOfDay(9), async () => {
  // The cast to never at the call switches off type checking for this object, so a change in the
  // stone's fields would not be reported here.
  const stone = { stoneId: "1-0-2", gsId: 2, gjId: 0, nickname: "", buyNum: 0 };
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGambleStoneTransitionView, {
    args: [Stage.Sale, stone as never],
    destroyOther: false,
  });
  await until(() => FGUIManager.ins.getActivePanel(UINameConst.VQGambleStoneTransitionView.uiName));
  await stopAfter(600);
});

export const VQGambleStoneOperateView2 = inHall(timeOfDay(9), async (view) => {
  tap(view.ui.m_btn_tao);
  await until("确定");
  tapText("确定");
  const { ui } = await until(() =>
    FGUIManager.ins.getActivePanel(UINameConst.VQGambleStoneOperateView2.uiName),
  );
  for (let knock = 0; knock < 4; knock++) {
    tap(ui.m_btn_knock);
    await play(1000);
  }
});

/** The stone is open, and the guess at it decided. */
export const VQGambleStoneGuessView = inHall(NOON + 8, async (view) => {
  await snatch(view);
  await play(2600);
  tap(view.ui.m_btn_gain);
  await play(300);
  await moveServerClock(20);
  await moveServerClock(80);
  await stageIs(Stage.Show);
  await play(2000);
  tapText("猜石");
  await play(900);
  tapText("以前的");
  await play(600);
});
