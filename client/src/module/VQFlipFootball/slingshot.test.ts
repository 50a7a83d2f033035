import { expect, test } from "vitest";
import { drag, stage, tap, tapText } from "../../../../engine";
import { play, until } from "../../../../testing/bench";
import { notices } from "../../../../testing/heard";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { restartServer } from "../../../../testing/server";
import { opened, tapThrough } from "../../../../testing/walking";
import { enumInvZ7Z8Str, ServerCounter } from "../../../message/enums";
import { InventoryAddGS2C } from "../../../message/game/Inventory";
import { LotteryMsg } from "../../../message/game/TreasureHuntMsg";
import { DC } from "../../manager/DataCenter";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { JumpView } from "../jump/JumpView";
import type { VQFlipFootballView } from "./VQFlipFootballView";

const [TREASURES, LOT, PET_TICKET] = [1331, 202, 201];
const { VQGachaRewardView, VQGachaView } = UINameConst;

const results = () => FGUIManager.ins.getActivePanel(VQGachaRewardView.uiName);
const drawn = () => DC.selfVo.achieveData.getType1One(ServerCounter.TreasureDraws, 0)?.[0].val ?? 0;

async function inYard(stock: Record<string, number>, way: () => Promise<unknown>) {
  const running = await startOnMainScreen({ stock });
  await way();
  const window = await opened(VQGachaView);
  await until("抽10次");
  const pages = window.mainCtrl as unknown as {
    _ctrlDic: Map<number, { view: VQFlipFootballView }>;
  };
  const { view } = pages._ctrlDic.get(0)!;
  await until(() => view.filpDog.isInit);
  return { ...running, window, view };
}

test("drawn by hand he flies, digs, and his find is shown; it is there after a restart", async () => {
  const running = await inYard({ [LOT]: 12, [PET_TICKET]: 1, GOLD: 0 }, () =>
    tapThrough("玩法", "闲趣", "弹弓寻宝"),
  );
  const { view, server, player } = running;
  const before = drawn();
  const [bone] = view.hog.entitySet.get("bone")!;
  const from = view.ui.m_scene.localToGlobal(bone.localx, bone.localy);
  stage.input.press(from.x, from.y);
  await play(50);
  stage.input.move(from.x + 40, from.y + 30);
  await play(600);
  stage.input.release(from.x + 40, from.y + 30);
  const laid = view.ui.m_scene.globalToLocal(from.x + 40, from.y + 30);
  expect([bone.localx, bone.localy, bone.isrun]).toEqual([laid.x, laid.y, false]);

  drag(view.ui.m_bungee.m_dog, 10, 20); // too little for a shot
  await play(600);
  const dog = view.ui.m_bungee.m_dog.localToGlobal(20, 20);
  stage.input.press(dog.x, dog.y);
  stage.input.move(dog.x + 60, dog.y + 200);
  stage.input.cancel(); // somebody rings him up
  await play(600);
  expect([DC.getItemCostNum(LOT), view._canClick]).toEqual([12, true]);

  drag(view.ui.m_bungee.m_dog, 60, 200);
  await until(() => view.filpDog.collision.isrun);
  expect(view._canClick).toBe(false);
  await until(() => view.filpDog.isEnd);
  const shown = await until(results);
  expect([DC.getItemCostNum(LOT), drawn() - before, view._canClick]).toEqual([11, 1, true]);
  // The yard stays dark until the result covers it.
  expect(view.ui.m_effect2.visible).toBe(true);
  await until(() => !view.ui.m_effect2.visible);
  expect([view.hog.entitySet.get("bone")!.length > 0, view.wallPos[3]]).toEqual([
    true,
    view.wallPos[4],
  ]);

  // From the result he flies again, and who leaves meanwhile sees the prizes at once.
  tapText("再抽10次");
  await until(() => shown.destroyed && view.filpDog.collision.isrun);
  running.window.onClosePanel();
  await until(results);
  expect([DC.getItemCostNum(LOT), drawn() - before]).toEqual([1, 11]);
  // There too he can go on from the prizes.
  tapText("再抽1次");
  await until(() => drawn() - before === 12 && results());
  for (const [cfgId, count] of [
    [5, 10], // more than he has lots for
    [1, 1], // nobody shoots for pets
  ])
    expect(server.act(player, LotteryMsg.with({ type: 5, cfgId, val1: 2, count }))).toBeTruthy();
  const held = { ...DC.selfVo.lotteryData.getOne(3)![0] };
  await restartServer(running);
  expect(DC.selfVo.lotteryData.getOne(3)![0]).toMatchObject(held);
});

test("without flight the result comes at once; a refusal or an empty purse leaves the yard ready", async () => {
  const { view, player } = await inYard({ [LOT]: 2, GOLD: 100 }, () => {
    JumpView.jump(TREASURES);
    return tapThrough("弹弓");
  });
  const heardNotices = notices();
  tapText("跳过动画");
  tapText("抽1次");
  const shown = await until(results);
  tap(shown.ui.m_mask);
  await until(() => shown.destroyed);
  await play(400); // no second tap of a double one draws again

  // The switch is turned off before the answer is there: he flies for it, also out of a hand that holds him.
  const { x, y } = view.ui.m_bungee.m_dog.localToGlobal(20, 20);
  stage.input.press(x, y, 1);
  stage.input.move(x, y + 200, 1);
  tapText("抽1次");
  tapText("跳过动画");
  const { collision } = view.filpDog;
  await until(() => collision.isrun);
  await play(200);
  const height = collision.localy;
  stage.input.move(x, y + 190, 1);
  expect([collision.localy, view.ui.m_aim.visible]).toEqual([height, false]);
  const next = await until(results);
  tap(next.ui.m_btn_skip);
  await until(() => view.ui.m_btn_skip.selected);
  tap(next.ui.m_btn_skip);
  tap(next.ui.m_mask);
  await until(() => next.destroyed && view._canClick);

  // Gold is asked about; the pull that the player made is shot after his answer.
  drag(view.ui.m_bungee.m_dog, -60, 200);
  await until("是否使用玉币抽奖?");
  expect(view.filpDog.collision.isrun).toBe(false);
  player.data.currency.GOLD = 0; // the server will refuse
  await tapThrough("确定");
  expect(view.ui.m_news.title).toBe("嗖——");
  // He sits on his pad again before he has flown.
  await play(700);
  expect([view._canClick, view.filpDog.collision.isrun, results()]).toEqual([
    true,
    false,
    undefined,
  ]);

  DC.selfVo.currency.GOLD = 0;
  drag(view.ui.m_bungee.m_dog, 0, 200);
  await play(700);
  expect([view._canClick, view.filpDog.collision.isrun, heardNotices.length > 0]).toEqual([
    true,
    false,
    true,
  ]);
  view.filpDog.isInit = false;
  expect(view.onGetBone(1)).toBe(false);
  expect(heardNotices.at(-1)).toBe("场景初始化中");

  // Of what he has caught only the first goes to the end.
  const { other } = enumInvZ7Z8Str;
  const finds = [other, "", other, ""].map((z7z8Str) => InventoryAddGS2C.with({ z7z8Str }));
  const result = LotteryMsg.with({ cfgId: 5, invArr: [...finds] });
  view.effect2.onAniEnd(result);
  expect(result.invArr.map((find) => finds.indexOf(find))).toEqual([1, 2, 3, 0]);
});
