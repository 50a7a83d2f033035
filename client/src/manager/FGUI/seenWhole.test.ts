/*
 * Plays time on the main screen, in part with the network held back, and checks when a window and
 * the purse that goes with it come into sight. The windows are preloaded, so that what delays them
 * is the held network and not their code. The stage has an empty object for its canvas while a
 * test lasts, and loses it at the end.
 */
import { expect, onTestFinished, test } from "vitest";
import { clock, stage, UIObject } from "../../../../engine";
import { play } from "../../../../testing/bench";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { FGUIManager, UINameConst } from ".";

test("a window is seen with what it has asked for, unless that is late, and the purse below it stays till then", async () => {
  const { main, network } = await startOnMainScreen();
  const { VQArenaView } = UINameConst;
  await FGUIManager.ins.preload(VQArenaView);
  stage.canvas = {} as HTMLCanvasElement;
  onTestFinished(() => void (stage.canvas = undefined));
  const purse = () => main.currencyBar.currencyList.join();
  const before = purse();
  const looks: boolean[][] = [];
  const look = async (ms: number) => {
    await play(ms);
    const { winShell } = FGUIManager.ins.getActivePanel(VQArenaView.uiName) ?? {};
    looks.push([winShell?.isSeen ?? false, purse() !== before]);
  };
  // In the first round the answers are let go after 120 ms and the window is seen by 240; in the
  // second they are still held at 240, and it is seen without them.
  for (const isLate of [false, true]) {
    network.isHeld = true;
    FGUIManager.ins.createOrOpenPanel2(VQArenaView);
    await look(120);
    network.isHeld = isLate;
    await look(120);
    network.isHeld = false;
    FGUIManager.ins.closePanel(VQArenaView.uiName);
    await play(600);
  }
  const [waits, seen] = [
    [false, false],
    [true, true],
  ];
  expect(looks).toEqual([waits, seen, waits, seen]);
});

test("the purse is laid out anew in the very frame that first shows another window's", async () => {
  const { main } = await startOnMainScreen();
  const { VQDailyCheckinNewView: checkin } = UINameConst;
  await FGUIManager.ins.preload(checkin);
  stage.canvas = {} as HTMLCanvasElement;
  onTestFinished(() => void (stage.canvas = undefined));
  const { container } = main.currencyBar.ui;
  const drawn = new Set([container.x]);
  const late: number[] = [];
  clock.on("draw", drawn, () => {
    const { x } = container;
    drawn.add(x);
    // Settles whatever layout is still open after the frame's place was read: if that moves the
    // container, the frame was drawn with an old place.
    UIObject.settleAll();
    if (container.x !== x) late.push(x);
  });
  FGUIManager.ins.createOrOpenPanel2(checkin);
  await play(500);
  clock.offAllCaller(drawn);
  expect([drawn.size, late]).toEqual([2, []]);
});

test("what a view opens as it begins is not seen ahead of it", async () => {
  const { network } = await startOnMainScreen({ cLv: 12, shipGrade: 30 });
  const { VQGambleStoneView: room, VQGambleStoneBarrageView: crowd } = UINameConst;
  await FGUIManager.ins.preload(room, crowd);
  stage.canvas = {} as HTMLCanvasElement;
  onTestFinished(() => void (stage.canvas = undefined));
  network.isHeld = true;
  FGUIManager.ins.createOrOpenPanel2(room);
  const seen = async () => {
    await play(100);
    const views = [FGUIManager.ins.getPanel(room.uiName), FGUIManager.ins.getPanel(crowd.uiName)];
    // A view that did not exist would give undefined, so false tells that both are there and still
    // hidden.
    return views.map((view) => view?.winShell?.isSeen);
  };
  expect(await seen()).toEqual([false, false]);
  network.isHeld = false;
  expect(await seen()).toEqual([true, true]);
});
