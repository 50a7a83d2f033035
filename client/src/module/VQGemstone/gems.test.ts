/*
 * Plays the gem features against a test server, mostly by tapping through the screens, and checks
 * bag counts, holes, power and notices. The tests start their own game with a chosen stock, so the
 * expected counts follow from the numbers given there. Taps, requests and time run asynchronously,
 * so until waits for a result and play lets time pass before the next step.
 */
import { expect, test, vi } from "vitest";
import { tap, tapText } from "../../../../engine";
import { grant } from "../../../../server/players";
import { play, until } from "../../../../testing/bench";
import { ask } from "../../../../testing/commands";
import { notices } from "../../../../testing/heard";
import { restartServer } from "../../../../testing/server";
import { startGame } from "../../../../testing/startGame";
import { opened, tapThrough } from "../../../../testing/walking";
import { eCmdType } from "../../../message/commands";
import { enumInvZ7Z8Str, GemOpType } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { VQDailyLevelTbl } from "../../tbl";
import { ItemMgr } from "../item/ItemMgr";
import { lineupPets } from "../VQProp/power";
import { ItemUseMgr } from "../VQTips/ItemUseMgr";
import { isSynthesisOpen } from "./rules";
import { VQGemstoneCtrl } from "./VQGemstoneCtrl";

/**
 * The grades of a kind have consecutive ids: RUBY + 1 is the second grade, RUBY + 4 the fifth.
 */
const [RUBY, EMERALD] = [6101, 6201];
const [POWDER, OIL] = [431, 432];
/** The first level of the river bank. */
const RIVER_BANK = 52;
const firstPet = () => lineupPets(DC.selfVo)[0];

test("three days of the river bank pay for a first gem and the next grade", async () => {
  // Starts from zero, so that the counts below come from the rewards alone.
  const none = { [POWDER]: 0, [OIL]: 0, [RUBY]: 0, [RUBY + 1]: 0, 6201: 0, 6301: 0 };
  const { player } = await startGame({ stock: none });
  const pay = VQDailyLevelTbl.getCfg(RIVER_BANK)?.reward ?? [];
  player.send(grant(player, [...pay, ...pay, ...pay]));
  await until(() => DC.getItemCostNum(OIL) === 3);
  expect(VQGemstoneCtrl.getBagGemsByType()).toEqual([]);

  ItemUseMgr.ins.choose(OIL, [3]);
  await until(() => DC.getItemCostNum(RUBY) === 6);
  const { id } = firstPet();
  // The same three texts that rGemPut sends: the holes, the gems and the pet.
  await ask(eCmdType.gem_put, [GemOpType.PutOn], ["[0]", `[${RUBY}]`, String(id)]);
  await ask(eCmdType.gem_upgrade, [RUBY, 4, id, 0]);
  // Of six rubies one was set and four were used as stones, which leaves one.
  expect([firstPet().gemIdArr[0], DC.getItemCostNum(RUBY)]).toEqual([RUBY + 1, 1]);

  ItemUseMgr.ins.use(POWDER, 15);
  await until(() => DC.getItemCostNum(POWDER) === 0);
  expect(VQGemstoneCtrl.getBagGemsByType().length).toBeGreaterThan(1);
});

test("a gem is set, raised where it sits, and taken off", async () => {
  // Just enough for one to set and four to add, so none is left at the end.
  const game = await startGame({ stock: { [RUBY]: 5, [RUBY + 1]: 0 } });
  const power = DC.getHeroPower();
  await tapThrough(
    "装备",
    "宝石",
    `${ItemMgr.getItemName(firstPet().cfgId)}  ${firstPet().lv}级`,
    "一级红宝石",
  );
  tap((await opened(UINameConst.VQGemstoneTip)).ui.m_btn_put);
  await until(() => firstPet().gemIdArr[0] === RUBY);
  expect(DC.getHeroPower()).toBeGreaterThan(power);

  await tapThrough("1级", "合成", "一键添满");
  const { ui } = await opened(UINameConst.VQGemstoneSyntView);
  tap(ui.m_btn_synt);
  // The second tap meets the unanswered request and is turned down by mayChoose.
  tap(ui.m_btn_synt);
  await until("合成成功");
  // The raised gem has to be there after a restart of the server too.
  await restartServer(game);
  expect([firstPet().gemIdArr[0], DC.getItemCostNum(RUBY)]).toEqual([RUBY + 1, 0]);

  tap(ui.m_btn_back);
  await tapThrough("全部卸下");
  // The gem is back in the bag in its higher grade, and the power is exactly what it was at the
  // start.
  expect([firstPet().gemIdArr[0], DC.getItemCostNum(RUBY + 1), DC.getHeroPower()]).toEqual([
    0,
    1,
    power,
  ]);
});

test("whoever leaves before he has seen the outcome is told of it in passing, also if he is back by then", async () => {
  // Each of the three rounds uses five rubies, one main gem and four stones.
  const { network } = await startGame({ stock: { [RUBY]: 15, [RUBY + 1]: 0 } });
  const told = notices();
  const open = () =>
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGemstoneSyntView, {
      args: { gemId: RUBY, uuid: "" },
    });
  for (const { waitsForAnswer = false, comesBack = false } of [
    {},
    { waitsForAnswer: true },
    { comesBack: true },
  ]) {
    open();
    await tapThrough("一键添满");
    // In the first and third round the answer is held back until the screen has been left; in the
    // second it arrives before that.
    network.isHeld = !waitsForAnswer;
    const { ui } = await opened(UINameConst.VQGemstoneSyntView);
    tap(ui.m_btn_synt);
    await play();
    tap(ui.m_btn_back);
    // The screen opened here has not asked, so it must not take the outcome for its own.
    if (comesBack) open();
    await play(500);
    network.isHeld = false;
    await play(500);
  }
  // One notice for each round: none may be lost, and none told twice.
  const once = expect.stringMatching(/^合成成功，得到.*二级红宝石/);
  expect(told).toEqual([once, once, once]);
});

test("a fine gem is raised with stones of the level below", async () => {
  const [main, stone] = [RUBY + 4, RUBY + 3];
  // Two main gems, so that one is still listed after the first is chosen. Tapping it brings the
  // notice about the right stones.
  await startGame({ serverDay: 8, stock: { [main]: 2, [stone]: 4, [main + 1]: 0 } });
  await tapThrough("装备", "宝石", "合成宝石", "五级红宝石", "五级红宝石");
  await until("添的是四级红宝石");
  await tapThrough("一键添满");
  tap((await opened(UINameConst.VQGemstoneSyntView)).ui.m_btn_synt);
  await until("合成成功");
  // The four stones are gone, one of the two main gems is left, and one of the next grade has
  // come.
  expect([stone, main, main + 1].map((id) => DC.getItemCostNum(id))).toEqual([0, 1, 1]);
});

test("no tap waits for a stone that flies, or for an outcome that stands there", async () => {
  await startGame({ stock: { [RUBY]: 12, [RUBY + 1]: 0 } });
  await tapThrough("装备", "宝石", "合成宝石", "一级红宝石");
  // Longer than the 300 ms of the flight, as the main gem's flight is not cut short by a tap.
  await play(400);
  const { ui } = await opened(UINameConst.VQGemstoneSyntView);
  // No pause between the taps: each one first lands the stone before it.
  for (let stone = 1; stone <= 4; stone++) tapText("一级红宝石");
  tap(ui.m_btn_synt);
  await until("合成成功");
  // Twelve less the main gem and four stones.
  expect(DC.getItemCostNum(RUBY)).toBe(7);
  tapText("一级红宝石");
  await play(400);
  // The rate names the next grade only when a main gem lies in the slot, so the tap during the
  // outcome has counted.
  expect(ui.m_rate.text).toMatch(/^二级红宝石/);
});

test("a second gem that is set before the first is answered takes a hole of its own", async () => {
  await startGame({ stock: { [RUBY]: 1, [EMERALD]: 1 } });
  for (const gemId of [RUBY, EMERALD]) {
    const { id: petId } = firstPet();
    // In the second round hole 0 is still awaited, so the answer is hole 1 although the pet's list
    // does not show the first gem yet.
    const gemPos = VQGemstoneCtrl.getPetEmptyHoleIdx(firstPet());
    const changeGemArr = [{ gemId, petId, gemPos }];
    VQGemstoneCtrl.rGemPut({ opType: GemOpType.PutOn, petId, changeGemArr });
  }
  await until(() => firstPet().gemIdArr.length > 1);
  expect(firstPet().gemIdArr).toEqual([RUBY, EMERALD]);

  // One that is on its way out does not keep the others in.
  const { id: petId, gemIdArr } = firstPet();
  const all = gemIdArr.map((gemId, gemPos) => ({ gemId, petId, gemPos }));
  // The first request takes hole 0; the second names both holes, drops the busy one and still
  // takes off the gem in hole 1.
  for (const changeGemArr of [all.slice(0, 1), all])
    VQGemstoneCtrl.rGemPut({ opType: GemOpType.PutOff, petId, changeGemArr });
  await until(() => !firstPet().gemIdArr.some(Boolean));
});

test("a failure keeps the main gem, and the lost stones smelt into a new one", async () => {
  const { player } = await startGame({
    stock: { [RUBY]: 2, 431: 0 },
    // One short of the four that fill a smelt, so a single lost stone completes it.
    prepare: ({ data }) => (data.vq_gemData.returnDic[RUBY] = 3),
  });
  // A roll this high makes the synthesis with one stone fail.
  vi.spyOn(player.chance, "random").mockReturnValue(0.99);
  await tapThrough("装备", "宝石", "合成宝石", "一级红宝石", "一级红宝石");
  // What comes in leaves the slots as they are.
  player.send(grant(player, [[RUBY, 1]], enumInvZ7Z8Str.noPopSettlement));
  await play();
  const { ui } = await opened(UINameConst.VQGemstoneSyntView);
  tap(ui.m_btn_synt);
  await until("差了一点");
  // Two rubies and the one granted, less the lost stone, make two. The failure has also brought
  // one piece of 431.
  expect([DC.getItemCostNum(RUBY), DC.getItemCostNum(431)]).toEqual([2, 1]);
  tap(ui.m_smelt); // while the outcome is still on show
  await until("恭喜获得");
  // The smelt adds one ruby and takes the four stones off the counter.
  expect([DC.getItemCostNum(RUBY), DC.selfVo.vq_gemData.returnDic[RUBY]]).toEqual([3, 0]);
  await play(2000);
  expect([ui.m_smelt.m_time.text, ui.m_smelt.m_red.visible]).toEqual(["0/4", false]);
  // The synthesis of 6109 opens on day 90 exactly, and 6110 has none even on day 999.
  expect([
    isSynthesisOpen(6109, 89),
    isSynthesisOpen(6109, 90),
    isSynthesisOpen(6110, 999),
  ]).toEqual([false, true, false]);
});
