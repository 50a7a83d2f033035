import { expect, onTestFinished, test } from "vitest";
import { stage } from "../../../../engine";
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
    return views.map((view) => view?.winShell?.isSeen);
  };
  expect(await seen()).toEqual([false, false]);
  network.isHeld = false;
  expect(await seen()).toEqual([true, true]);
});
