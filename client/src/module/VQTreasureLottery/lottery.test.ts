/*
 * Plays the pet lottery through its screens, mostly by tapping the texts a player would read, and
 * checks what the client then holds in `DC` and which panels are open. Tests that begin on the
 * lottery page go through `onTerrace`, which grants the stock, jumps there and waits until the
 * button for ten calls can be read. Some also act on `server` directly, or hold the network back,
 * to reach moments that taps alone would hardly hit.
 */
import { expect, test } from "vitest";
import { ParticleTrail, tap, tapText, textsOnScreen } from "../../../../engine";
import { play, until } from "../../../../testing/bench";
import { followGuide } from "../../../../testing/guided";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { moveClock, restartServer } from "../../../../testing/server";
import { startGame } from "../../../../testing/startGame";
import { opened, tapThrough } from "../../../../testing/walking";
import { heard, notices } from "../../../../testing/heard";
import { ServerCounter } from "../../../message/enums";
import { ShopOneInfo } from "../../../message/game/ShopMsg";
import { LotteryMsg } from "../../../message/game/TreasureHuntMsg";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { VQGachaSpecialTbl, VQPetTbl } from "../../tbl";
import { SECONDS_PER_DAY } from "../../utils/calendar";
import { FloatEffect } from "../floatText/FloatEffect";
import { ItemMgr } from "../item/ItemMgr";
import { JumpView } from "../jump/JumpView";
import { GachaMgr } from "../VQGacha/GachaMgr";
import { DrawKind, DrawPool } from "../VQGacha/rules";
import { setDrawsTowards } from "../VQGacha/rules/chances";
import { GachaPage } from "../VQGacha/VQGachaCtrl";
import { PartnerPage } from "../VQPartner/PartnerMainCtrl";

const [CALLING, TICKET, MARKS, PET_HEAD] = [1251, 201, 235, 7614];
const PET_TYPE = 1;
/** Longer than any way in which a result comes, and all its cards. */
const WHOLE_CALL_MS = 14_000;
const { VQTreasureLotteryMainView, VQPetLotteryRewardView, VQGachaRewardView } = UINameConst;

const lottery = () => DC.selfVo.lotteryData.getOne(PET_TYPE)![0];
const pets = () => DC.getBagData().deputyBagData.deputyArr;
/**
 * No counter exists before the first call, hence the fallback to 0.
 */
const calls = () => DC.selfVo.achieveData.getType1One(ServerCounter.PetDraws, 0)?.[0].val ?? 0;
const rewardView = () => FGUIManager.ins.getActivePanel(VQPetLotteryRewardView.uiName);

async function onTerrace(stock: Record<string, number>) {
  const running = await startOnMainScreen({ stock });
  JumpView.jump(CALLING);
  const view = await opened(VQTreasureLotteryMainView);
  await until("招10次");
  return { ...running, view };
}

test("from the camp: a free call, ten at once with a fine one among them, and all is there after a restart", async () => {
  const running = await startOnMainScreen({ stock: { [TICKET]: 10, [MARKS]: 0 } });
  // Both are taken as a baseline, because the account may own pets already; later checks compare
  // differences.
  const [held, before] = [pets().length, calls()];
  tapText("营地");
  const camp = await opened(UINameConst.VQMainCampsiteView);
  camp.ctr.moveBuild(camp.panel.m_petLottery, false);
  tap(camp.panel.m_petLottery);
  await tapThrough("免费开启");
  const view = await until(rewardView);
  await play(WHOLE_CALL_MS);
  // The free call brings one pet, uses up the free count and leaves all ten tickets alone.
  expect([pets().length - held, lottery().freeCount, DC.getItemCostNum(TICKET)]).toEqual([
    1, 0, 10,
  ]);

  await tapThrough("招10次");
  // The ten calls replace the old result, so waiting for its end keeps the later
  // `until(rewardView)` from finding the previous window.
  await until(() => view.destroyed);
  // The head that comes with a new pet does not tell its name ahead of it.
  FloatEffect.upItems2(PET_HEAD, 1);
  await play(300);
  expect(textsOnScreen()).not.toContain(`${ItemMgr.getItemName(PET_HEAD)}  +1`);
  await until(rewardView);
  await play(WHOLE_CALL_MS);
  const ten = rewardView()!.rewardDataArr.map(([id]) => VQPetTbl.getCfg(Number(id))!.quality);
  // At least one of the ten must have a quality of 400 or more.
  expect([ten.length, Math.max(...ten) >= 400]).toEqual([10, true]);
  // One free call and ten paid ones make 11 on the counter; 110 marks for them comes to ten a
  // call, and all tickets are gone.
  expect([DC.getItemCostNum(TICKET), DC.getItemCostNum(MARKS), calls() - before]).toEqual([
    0, 110, 11,
  ]);

  // A copy, so that later changes to the live object cannot alter what the restarted server is
  // compared with.
  const kept = { ...lottery() };
  const { server } = await restartServer(running);
  expect([lottery(), pets().length - held]).toEqual([expect.objectContaining(kept), 11]);
  await moveClock(server, SECONDS_PER_DAY);
  expect(lottery().freeCount).toBe(1);
});

test("the guide of the first evening leads to ten calls at once", async () => {
  const { player } = await startGame({
    player: "created",
    guided: true,
    chapter: 4,
    pointsCleared: 16,
    stock: { [TICKET]: 10 },
  });
  await followGuide(() => player.data.lotteryData.getOne(PET_TYPE)?.[0].allCount === 10);
  expect(lottery().allCount1).toBeLessThan(10);
});

test("gold is asked about once; a way out in mid-call still shows what has come, and leaves no lock", async () => {
  const { view, player } = await onTerrace({ GOLD: 5000, [TICKET]: 0 });
  tapText("招5次");
  await until("是否花费300玉币进行抽奖?");
  await tapThrough("今日不再提示", "确定");
  await until("跳过");
  // Five calls without a ticket cost 300, thus 60 each: 5000 - 300 = 4700.
  expect(DC.getItemCostNum("GOLD")).toBe(4700);
  // Closed while the call is still playing: the pets then have to appear in the general reward
  // window and not in the lottery's own.
  view.onClosePanel();
  await until(() => FGUIManager.ins.getActivePanel(VQGachaRewardView.uiName));
  expect(rewardView()).toBeUndefined();
  FGUIManager.ins.closePanel(VQGachaRewardView.uiName);

  const [, finest] = VQGachaSpecialTbl.getArrByType(PET_TYPE);
  // Leaves the count one short of the finest row's `xb_num`, so the next five calls pass that
  // mark.
  setDrawsTowards(player.data.lotteryData.getOne(PET_TYPE)![0], finest, finest.xb_num - 1);
  JumpView.jump(CALLING);
  // No confirmation is tapped here, since the box for today was ticked above; the gold still goes
  // down by another 300.
  await tapThrough("招5次", "跳过");
  const result = await until(rewardView);
  expect(result.rewardDataArr).toHaveLength(5);
  expect(DC.getItemCostNum("GOLD")).toBe(4400);
  // The first tap hurries the cards, the second leads back to a page that takes taps: no pet, however
  // fine, is presented once more.
  tap(result.ui.m_btn_back);
  await play(700);
  tap(result.ui.m_btn_back);
  await until(() => result.destroyed);
  await play(700);
  // The paid calls have left the free one unused, and a tap that gets through shows that the page
  // is no longer locked.
  tapText("免费开启");
  await until("跳过");
});

test("who ticks 跳过 under a result waits for no further call", async () => {
  await onTerrace({ [TICKET]: 5 });
  await tapThrough("招5次", "跳过");
  const result = await until(rewardView);
  await play(400); // some are still on their way
  tap(result.ui.m_btn_skip);
  tap(result.ui.m_btn_open0);
  // One second is far less than `WHOLE_CALL_MS`, so a result within it shows that the call was not
  // waited for. The same window stays open and now holds the one pet of the single call.
  await play(1000);
  expect([result.destroyed, result.rewardDataArr.length]).toEqual([false, 1]);
  await until(() => !result.ui.children.some((child) => child instanceof ParticleTrail));
});

test("who lacks some of the tickets buys only those", async () => {
  const { network } = await onTerrace({ GOLD: 400, [TICKET]: 7 });
  await until("招10次");
  network.isHeld = true;
  await tapThrough("招10次", "确定", "招10次"); // he is asked again, and they come while he reads
  network.isHeld = false;
  (await opened(UINameConst.VQGetRewardView)).close();
  await tapThrough("确定");
  // Three tickets were missing at 60 each: 7 + 3 = 10 and 400 - 180 = 220. Buying again on the
  // second confirmation would have left 13 tickets and 40 gold.
  expect([DC.getItemCostNum(TICKET), DC.getItemCostNum("GOLD")]).toEqual([10, 220]);
  await play(600);
  tapText("招10次");
  await until("跳过");
});

test("who has bought the day's tickets is offered no more of them", async () => {
  await onTerrace({ GOLD: 5000, [TICKET]: 7 });
  // Three tickets are missing again, but with 98 already counted as bought the question names gold
  // for the whole call instead.
  DC.selfVo.shopData.petArr.push(ShopOneInfo.with({ cfgId: 1000, count: 98 }));
  tapText("招10次");
  await until("是否花费560玉币进行抽奖?");
});

test("who has no room for the pets is told so before he pays", async () => {
  await onTerrace({ GOLD: 5000, [TICKET]: 7 });
  const { bagData } = DC.selfVo;
  // Leaves room for exactly one more pet.
  bagData.deputyBagCount = bagData.deputyBagData.deputyArr.length + 1;
  tapText("招10次");
  await until("灵兽窝还住得下 1 只，先合成或放归几只");
  // Neither the offer to fill up the tickets nor the question about gold may be on screen.
  expect(textsOnScreen().join()).not.toMatch(/补齐|是否花费/);
  // A single call still fits into the one free place.
  tapText("免费开启");
  await until("跳过");
});

test("rewards for many draws are claimed in their order, and none before its time", async () => {
  const { network, server, player } = await onTerrace({ [TICKET]: 60 });
  // Goes to the server past the buttons, which would not offer a claim out of turn. A truthy
  // answer means that it was refused.
  const claim = (val1: number) =>
    server.act(player, LotteryMsg.with({ type: DrawKind.ExtraReward, cfgId: DrawPool.Pet, val1 }));
  const draw = () =>
    server.act(
      player,
      LotteryMsg.with({ type: DrawKind.Pool, cfgId: DrawPool.Pet, val1: 2, count: 10 }),
    );
  draw();
  await play(100);
  // After 10 draws the first reward, due at 20, is still out of reach.
  expect([GachaMgr.getOneCanGet(DrawPool.Pet), Boolean(claim(1))]).toEqual([0, true]);
  // Four more rounds make 50 draws, which reaches both marks, 20 and 50.
  for (let times = 0; times < 4; times++) draw();
  await play(100);
  FGUIManager.ins.show(UINameConst.VQPetLotteryScoreView, PET_TYPE);
  const { ui } = await opened(UINameConst.VQPetLotteryScoreView);
  // Two are earned; the later one waits its turn, and does not read "未达成".
  expect(textsOnScreen().filter((text) => text === "领取")).toHaveLength(2);
  // Although both are earned, the second is refused as long as the first has not been claimed.
  expect([GachaMgr.getOneCanGet(DrawPool.Pet), Boolean(claim(2))]).toEqual([1, true]);
  const tickets = DC.getItemCostNum(TICKET);
  await play(100);
  // Starts listening before the taps, so that a refusal shown for the early second tap would be
  // caught.
  const told = notices();
  network.isHeld = true;
  tap(ui.m_list.cells[0].m_claim);
  await play(400);
  tap(ui.m_list.cells[1].m_claim); // its turn comes with the answer
  network.isHeld = false;
  // Reaching 2 proves that both claims were granted, the second one after the first.
  await until(() => lottery().erLun === 2);
  expect(told).toEqual([]);
  // 20 and 50 draws: the second pays two tickets.
  expect(DC.getItemCostNum(TICKET) - tickets).toBe(2);
  expect([GachaMgr.getOneCanGet(DrawPool.Pet), lottery().erLun]).toEqual([0, 2]);
});

test("a pet that is drawn in the window above the terrace is shown there alone", async () => {
  await onTerrace({ [TICKET]: 5 });
  JumpView.openNamed("VQGachaAntiqueView");
  await tapThrough("招灵");
  await opened(UINameConst.VQGachaView);
  await tapThrough("抽1次");
  await until(() => FGUIManager.ins.getActivePanel(VQGachaRewardView.uiName));
  await play(WHOLE_CALL_MS);
  expect(rewardView()).toBeUndefined();
});

test("what is drawn above an open page of boxes, or above the slingshot, is shown once", async () => {
  await startOnMainScreen({ stock: { [TICKET]: 5, 202: 1 } });
  // Collects each sending of the event from here on; its length grows over the whole test from 0
  // to 1 to 2.
  const shown = heard(EventName.OPEN_DISCOVER_TREASURE_REWARD_VIEW);
  E.ins.event(EventName.PARTNER_MAIN_OPEN_CLOSE, [true, PartnerPage.OpenBox]);
  await until("打开1个宝箱");
  JumpView.jump(CALLING);
  await tapThrough("招5次", "跳过");
  await until(rewardView);
  // The pets had their own window, so the box page behind it must not have announced them as well.
  expect(shown).toHaveLength(0);

  E.ins.event(EventName.OPEN_OR_CLOSE_GACHA_VIEW, [true, GachaPage.Slingshot]);
  await opened(UINameConst.VQGachaView);
  await play(1000);
  JumpView.openNamed("VQGachaAntiqueView");
  await opened(UINameConst.VQGachaAntiqueView);
  await tapThrough("抽1次");
  await play(WHOLE_CALL_MS);
  // One draw above the slingshot, one announcement, though two views could have answered it.
  expect(shown).toHaveLength(1);

  FGUIManager.ins.closePanel(UINameConst.VQGachaRewardView.uiName);
  E.ins.event(EventName.PARTNER_MAIN_OPEN_CLOSE, [false]);
  E.ins.event(EventName.PARTNER_MAIN_OPEN_CLOSE, [true, PartnerPage.OpenBox]);
  await tapThrough("打开1个宝箱");
  await play(WHOLE_CALL_MS);
  // The reopened box page still announces its own prize, and does so once.
  expect(shown).toHaveLength(2);
});
