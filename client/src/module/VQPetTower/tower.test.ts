/*
 * Plays the tower from the player's side: buttons are tapped, the server's code answers, and the
 * checks compare the client's state, the server's own record and the words on screen. Most tests
 * enter through `inTower`, which hands on the running game along with the tower's window. Some
 * reach into the server directly, by `climbTo`, `clearStorey` or writes to `towerOf(player)`, to
 * get to a state that would take long to play. Days and weeks pass by moving the server's clock.
 * Item counts are compared as differences, so the starting stock does not matter.
 */
import { expect, onTestFinished, test, vi } from "vitest";
import { canTap, findNodes, sound, tap, tapText, textsOnScreen } from "../../../../engine";
import { deliverMails } from "../../../../server/features/mails";
import { clearStorey, climbTo, towerOf } from "../../../../server/features/petTower";
import { placeIn } from "../../../../server/features/rankings";
import { Refused } from "../../../../server/refuse";
import { resetTime } from "../../../../server/resetTime";
import { play, until } from "../../../../testing/bench";
import { ask, expectSameStock } from "../../../../testing/commands";
import {
  battleScreen,
  fightUntil,
  openBattleScreen,
  openSettlement,
  startFighter,
} from "../../../../testing/fights";
import { heard, notices } from "../../../../testing/heard";
import { moveClock, restartServer } from "../../../../testing/server";
import { startGame, type StartOptions } from "../../../../testing/startGame";
import { opened, tapThrough } from "../../../../testing/walking";
import { stockOf } from "../../../message/applyInventory";
import { eCmdType } from "../../../message/commands";
import {
  ActorType,
  eRankType,
  eTeamtype,
  FightEndCode,
  ServerCounter,
} from "../../../message/enums";
import { DeputyComposeC2GS, DeputyExchangeMSG } from "../../../message/game/UserDeputyData";
import { DC, GSMIns } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { PetTowerTbl, VQPetTbl } from "../../tbl";
import { dayStart, SECONDS_PER_DAY, weekStart } from "../../utils/calendar";
import { JumpView } from "../jump/JumpView";
import { PetMgr } from "../VQPet/PetMgr";
import { healthPercent } from "./towerCells";
import { VQPetTowerUtils } from "./VQPetTowerUtils";

/**
 * `TOWER` is a jump target, while `COIN` and `DEW` are items whose stock is counted.
 */
const [TOWER, COIN, DEW] = [1242, 239, 504];
const { VQPetTowerView, VQPetTowerDeploy, VQPetTowerFight, VQPetTowerTreasure } = UINameConst;

/**
 * The option `petTowerLayer` is the number of storeys already passed, so the one to fight next is
 * one higher: 2 leads to `layer` 3. `page` is the first of the view's pages, the storeys.
 */
async function inTower(options?: StartOptions) {
  const running = await startFighter(options);
  JumpView.jump(TOWER);
  const view = await opened(VQPetTowerView);
  return { ...running, view, page: view.pages[0] };
}

/** The cell of a way of the storey to fight next. */
function wayCell({ ui, showTblList }: Awaited<ReturnType<typeof inTower>>["page"], at: 0 | 1 | 2) {
  // The list runs from the top storey down and its last row stands for 0, so storey n lies n rows
  // above the end. With 61 rows and `layer` 2 that is row 61 - 1 - 2 = 58.
  return ui.m_list_layer.cellAt(showTblList.length - 1 - VQPetTowerUtils.tower.layer)![
    `m_box_cell${at}`
  ];
}

test("from the main screen: deploy, fight, climb, claim, and all is there after a restart", async () => {
  const running = await startFighter();
  // Taken before anything is fought, so the sum checked after the claim also holds whatever was
  // paid on the way to it.
  const coins = DC.getItemCostNum(COIN);
  await tapThrough("灵兽", "灵兽塔", "布阵", "一键上阵", "出战");
  const fight = await opened(VQPetTowerFight);
  // One step to the right goes from the first way to the second, which is why the group fought
  // last has to be `monstergroup2` below.
  tap(fight.ui.m_btn_right);
  await tapThrough("开战");
  await fightUntil(openSettlement);
  const settlement = await until(openSettlement);
  await play(600);
  settlement.onClosePanel();
  const [page] = (await opened(VQPetTowerView)).pages;
  await play(1000);

  const cleared = { start: true, layer: 2, oldGuankaID: PetTowerTbl.getCfg(1)?.monstergroup2 };
  expect(DC.petTower).toMatchObject(cleared);
  expect([fight.destroyed, page.ui.m_box_setting.visible]).toEqual([true, false]);
  expect(sound.music).toBe("dynamic/sound/music/battle.mp3"); // the tower's, not the chapter's
  // Storey 2 is ahead and its cells may show monsters too, so the figures are counted: a redraw
  // that adds the hero without removing what stood there would give two.
  const figures = () => page.getLastTargetCell(2)?.m_pos.children.map(({ name }) => name);
  expect(figures()).toHaveLength(1);
  // The change of clothes must replace the hero's figure on the next refresh, not add another or
  // keep the old one.
  DC.selfVo.skinCloth = 7003;
  page.refresh();
  await play(300);
  expect(figures()).toEqual([expect.stringMatching(/^7003_/)]);
  expect(DC.selfVo.achieveData.getType1One(ServerCounter.PetTower, 0)?.[0].val).toBe(1);
  expect(page.ui.m_btn_reward.m_red.visible).toBe(true);
  await tapThrough("首通", "一键领取");
  expect([DC.getItemCostNum(COIN) - coins, page.ui.m_btn_reward.m_red.visible]).toEqual([
    2 + 16,
    false,
  ]);

  // Kept from before the restart, to be compared with what the restarted server reports.
  // `rewardLayer` 1 shows that the claim has outlasted it as well.
  const wounds = DC.petTower?.petProp;
  const { player } = await restartServer(running);
  expect(DC.petTower).toMatchObject({ ...cleared, rewardLayer: 1, petProp: wounds });
  expectSameStock(player);
});

test("a way that is tapped before the server has the lineup opens once it has", async () => {
  const { network, page } = await inTower();
  await tapThrough("布阵", "一键上阵");
  // From here on the lineup is confirmed on the client but has not reached the server, so the tap
  // on the way below has to wait for the answer.
  network.isHeld = true;
  await tapThrough("出战");
  await play(500);
  tap(wayCell(page, 1));
  await play(1500);
  // The waiting tap must not send the player back to choosing pets, as it would if the lineup
  // counted as missing.
  expect(FGUIManager.ins.getActivePanel(VQPetTowerDeploy.uiName)).toBeUndefined();
  network.isHeld = false;
  // `currIndex` counts from 1 and the cells from 0: the tapped cell 1 is way 2, so the tap was
  // remembered with its way.
  expect((await opened(VQPetTowerFight)).currIndex).toBe(2);
});

test("whoever goes on from a tip over the result finds the next storey, and can fight there", async () => {
  const { page } = await inTower();
  await tapThrough("布阵", "一键上阵", "出战", "开战");
  await fightUntil(openSettlement);
  const { ui } = await opened(UINameConst.VQFightSettlementView);
  tap(ui.m_list_reward.cells[0].m_item);
  await opened(UINameConst.VQTipsNormalView);
  // The tip's button is looked up by its node name, and the first match is taken.
  const [toTower] = findNodes(({ name }) => name === "btn_operate");
  tap(toTower);
  await play(1000);
  // The jump out of the tip has to close the result that lay beneath it, or the next taps would
  // not reach the storey.
  expect([openSettlement(), page.ui.m_box_setting.visible]).toEqual([undefined, false]);
  await tapThrough("挑战", "开战");
  await battleScreen();
});

test("the lineup goes out only when its pets have changed, and an empty one is not confirmed", async () => {
  await inTower();
  // Both lists go on filling while the test runs, so `sets.length` is the number of lineups set so
  // far.
  const [said, sets] = [notices(), heard(EventName.VQ_PET_TOWER_SET)];
  // A tap on a bag cell toggles its pet: a chosen one is taken out, another is put in.
  const edit = async (...bagCells: number[]) => {
    await tapThrough("布阵");
    const { ui } = await opened(VQPetTowerDeploy);
    for (const at of bagCells) tap(ui.m_listBag.cellAt(at)!);
    return ui;
  };
  const leave = async (...bagCells: number[]) => {
    tap((await edit(...bagCells)).m_btn_back);
    await play(400);
    return [sets.length, DC.petTower?.pets.length];
  };
  // Five pets fit. The sixth tap brings the notice and changes nothing, and going back sends the
  // lineup once.
  expect([await leave(0, 1, 2, 3, 4, 5), said]).toEqual([[1, 5], ["已经选够了"]]);
  // Pet 0 goes out and comes back in, so the same five remain and the count stays at 1.
  expect(await leave(0, 0)).toEqual([1, 5]);
  // Pet 0 makes room for pet 5. There are still five, but not the same ones, so a second lineup
  // goes out.
  expect(await leave(0, 5)).toEqual([2, 5]);
  expect(FGUIManager.ins.getActivePanel(VQPetTowerFight.uiName)).toBeFalsy();

  // These are the five now chosen, so tapping them all empties the lineup.
  const ui = await edit(1, 2, 3, 4, 5);
  tapText("出战");
  expect(said.at(-1)).toBe("需上阵灵兽");
  tap(ui.m_listBag.cellAt(0)!);
  await tapThrough("出战");
  expect(textsOnScreen()).toContain("灵兽上阵未满，是否出战");
  await tapThrough("确定");
  await opened(VQPetTowerFight);
  // A single pet was put in. Slot 1 has no greatest HP, and `healthPercent` gives 0 for it instead
  // of dividing by zero.
  expect([healthPercent(0), healthPercent(1)]).toEqual([100, 0]);
});

test("the wounded fight on as they are behind the chosen leader, the fallen stay out, and leaving leads back to the storey", async () => {
  const { player, page } = await inTower({ petTowerLayer: 1 });
  // What each slot has left, in ten-thousandths: slot 1 keeps half, slot 2 everything, and slots
  // 0, 3 and 4 have fallen. Clearing storey 2 this way moves the run on to storey 3.
  player.send(clearStorey(player, [0, 5000, 10_000, 0, 0]));
  await play(600);
  FGUIManager.ins.closePanel(UINameConst.VQGetRewardView.uiName);
  await play(600);
  const said = notices();
  tap(wayCell(page, 0).m_btn_fight);
  const fight = await opened(VQPetTowerFight);
  // The fight opens at way 1, and a step to the left from there wraps round to way 3.
  tap(fight.ui.m_btn_left);
  expect(fight.currIndex).toBe(3);
  // Slot 2 is tapped first and becomes the leader. The tap on the fallen slot 0 brings a notice
  // and leaves that choice alone.
  for (const slot of [2, 0]) tap(fight.ui.m_list_pet.cellAt(slot)!);
  expect(said.at(-1)).toBe("该灵兽已阵亡");

  tapText("开战");
  const { _world: world } = await battleScreen(0);
  // Slot 0 is skipped because its pet has fallen. The lineup keeps its order on the client: the
  // leader comes first in the battle alone.
  const [, wounded, leader] = VQPetTowerUtils.tower.pets;
  // The pets may enter the world after the battle screen is there. An empty list counts as false,
  // so `until` goes on waiting.
  const pets = await until(() => {
    const actors = world.player.actors.filter(
      ({ initParams }) => initParams.type === ActorType.Pet,
    );
    return actors.length > 0 && actors;
  });
  expect(pets.map(({ initParams }) => initParams)).toMatchObject([
    { cfgID: leader.cfgId, pos: 0 },
    { cfgID: wounded.cfgId, pos: 1 },
  ]);
  expect(pets[1].hp / pets[1].hpMax).toBeCloseTo(0.5);

  const { ui } = await battleScreen();
  tap(ui.m_skillButtons.m_skill0);
  // The hero himself is not in this fight, so the tap on his skill button can bring nothing but
  // the notice.
  expect([textsOnScreen().includes("主角没上场"), said.at(-1)]).toEqual([
    true,
    "主角没上场，灵宝用不了",
  ]);
  tapText("退出");
  await play(600);
  // The question may or may not come up at this point, and both are accepted.
  if (textsOnScreen().includes("确定")) await tapThrough("确定");
  await until(() => !openBattleScreen());
  await play(600);
  // Leaving neither passes the storey nor strands the player: he is still on 3, with its fight
  // button within reach.
  expect([DC.petTower?.layer, canTap(wayCell(page, 0).m_btn_fight)]).toEqual([3, true]);
});

test.each([
  { what: "lost", endCode: FightEndCode.Normal },
  { what: "left", endCode: FightEndCode.Cancel },
])(
  "a fight that is $what leaves the pets fallen and the monsters wounded, until the next day",
  async ({ endCode }) => {
    const { server, player } = await startGame({ petTowerLayer: 59 });
    // Takes away the offers of the 59 storeys passed, as those have to be picked before the next
    // fight.
    towerOf(player).selCards = {};
    const open = (storey: number, way: number) =>
      ask(eCmdType.teamFight, [eTeamtype.petTower, storey, way, 0, 0], ["[]"]);
    // Storey 59 is already behind the player and storey 60 has no second way for him. Both are
    // refused before the fight that counts is opened.
    expect([(await open(59, 1)).refusal, (await open(60, 2)).refusal]).toEqual([
      Refused.Outdated,
      Refused.BadRequest,
    ]);
    await open(60, 1);
    // Ends the fight by message alone, with no battle played on screen, so the wounds checked
    // below are those the server makes of it.
    GSMIns.send(eCmdType.teamFightEnd, [eTeamtype.petTower, 60, endCode]);
    await play();
    const { layer, guankaID, MonHp } = VQPetTowerUtils.tower;
    // The storey is not passed. `guankaID` names the group that was fought, and `MonHp` belongs to
    // that group, as `foesOf` relies on.
    expect([layer, guankaID, healthPercent(0)]).toEqual([60, 42601, 0]);
    expect(MonHp.slice(0, 3).some((left) => left < 10_000)).toBe(true);
    expect((await open(60, 1)).refusal).toBeTruthy();
    await moveClock(server, SECONDS_PER_DAY);
    // The run starts over and the wounded group is forgotten, while `layerMax` keeps the best
    // storey.
    expect(DC.petTower).toMatchObject({ start: false, layer: 1, guankaID: 0, layerMax: 59 });
  },
);

test("a run ends at midnight, as the page tells on a phone anywhere, and not again when the world's day turns", async () => {
  // Puts the device in another time zone than the game's, so a countdown reckoned in local time
  // would miss the expected minute.
  vi.stubEnv("TZ", "America/Los_Angeles");
  onTestFinished(() => void vi.unstubAllEnvs());
  const { server, player, page } = await inTower({ petTowerLayer: 2 });
  // Moves to 60 seconds before midnight. At 10:00, for example, that is 24 h - 10 h - 60 s ahead.
  // The page must then count down from just under a minute.
  await moveClock(server, dayStart(server.now) + SECONDS_PER_DAY - server.now - 60);
  expect(DC.petTower?.layer).toBe(3);
  await play(1000);
  expect(textsOnScreen(page.ui.m_lab_desc1).join()).toMatch(/^00:00:[45]\d后活动刷新/);
  // Crosses midnight by 60 seconds, which ends the run.
  await moveClock(server, 120);
  expect(DC.petTower?.layer).toBe(1);
  // A new run is begun just after midnight, and half a day later it must still stand on storey 2.
  climbTo(player, 1);
  await moveClock(server, SECONDS_PER_DAY / 2);
  expect(DC.petTower?.layer).toBe(2);
});

test.each([
  { best: 9, least: 9, most: 9 },
  { best: 60, least: 10, most: 30 },
])(
  "whoever has been on storey $best begins the next day on one from $least to $most, paid once for the way",
  async ({ best, least, most }) => {
    const { server, player, page } = await inTower({ petTowerLayer: best });
    await moveClock(server, SECONDS_PER_DAY);
    const coins = DC.getItemCostNum(COIN);
    const climbed = () => DC.selfVo.achieveData.getType1One(ServerCounter.PetTower, 0)?.[0].val;
    const before = climbed() ?? 0;
    const said = notices();
    await tapThrough("布阵", "一键上阵", "出战");
    const pick = await opened(VQPetTowerTreasure);
    const { start, layer: begins } = VQPetTowerUtils.tower;
    // The lineup alone has lifted him to the storey. `start` stays false until the first fight,
    // which is what keeps the lineup open to change below.
    expect([start, begins >= least, begins <= most]).toEqual([false, true, true]);
    expect(said).toContain(`下面的路都熟了，直接上到第${begins}层`);
    // The storeys below the one he begins on: beginning on 9 gives `slice(0, 8)`, the storeys 1 to
    // 8. Each pays the count in its first reward and adds one to the counter of storeys climbed.
    const passed = PetTowerTbl.getAllCfg().slice(0, begins - 1);
    const paid = passed.reduce((sum, { reward: [[, count]] }) => sum + count, 0);
    expect([DC.getItemCostNum(COIN) - coins, (climbed() ?? 0) - before]).toEqual([
      paid,
      passed.length,
    ]);
    // Each skipped storey with a treasure leaves an offer, and the same window goes on from the
    // lowest to the next.
    for (const { storey } of passed.filter(({ buff }) => buff === 1)) {
      expect(pick.layer).toBe(storey);
      tap(pick.ui.m_box_buff0.m_btn_sure);
      await play(800);
    }
    // Another lineup is free until the first fight, and is paid nothing more.
    await tapThrough("布阵");
    tap((await opened(VQPetTowerDeploy)).ui.m_listBag.cellAt(0)!);
    // The first bag cell's pet was taken out, so the lineup is no longer full and the question
    // about that needs its own confirmation.
    await tapThrough("出战", "确定", "开战");
    await fightUntil(openSettlement);
    expect(DC.petTower).toMatchObject({ start: true, layer: begins + 1 });
    expectSameStock(player);
    expect(page.destroyed).toBe(false);
  },
);

test("the next day's lineup begins with the last one, an heir in his place, and nobody who is gone", async () => {
  const NEWCOMER = 30404;
  const { server } = await inTower({ pets: [NEWCOMER] });
  const edit = async () => {
    await tapThrough("布阵");
    return opened(VQPetTowerDeploy);
  };
  const { ui, allPetList } = await edit();
  const [strongest, leaver, other] = [0, 2, 4].map((at) => allPetList[at]);
  // The order of the taps is the order of the lineup: other, leaver, strongest.
  for (const at of [4, 2, 0]) tap(ui.m_listBag.cellAt(at)!);
  tap(ui.m_btn_back);
  for (const seconds of [60, SECONDS_PER_DAY]) await moveClock(server, seconds);
  // The new day has emptied the lineup on the server's side, so what the window offers next has to
  // come from the last one.
  expect(DC.petTower?.pets).toEqual([]);
  const [heir] = DC.getDeputyArrByCfgId(NEWCOMER);
  // The newcomer takes the leaver's place in the main formation, and `until` waits for that to be
  // known before the window opens again.
  PetMgr.putOn(PetMgr.getPetFormationIdx(leaver), heir);
  await until(() => DC.isDeputyUsed(heir.id));
  const lineup = (await edit()).selectPetList.map(({ id }) => id);
  // The heir stands where the leaver stood, in the middle, and the others keep their places.
  expect(lineup).toEqual([other, heir, strongest].map(({ id }) => id));
});

test("a cut line ends the fight without wounds, and it can be fought again", async () => {
  const { network, page } = await inTower({ petTowerLayer: 1 });
  tap(wayCell(page, 0).m_btn_fight);
  await tapThrough("开战");
  await battleScreen(3);
  network.cut();
  await until(() => !openBattleScreen());
  await play(5000);
  // The storey has not moved from 2 and all five slots are at full health, so the broken fight has
  // cost nothing.
  expect([DC.petTower?.layer, ...[0, 1, 2, 3, 4].map(healthPercent)]).toEqual([
    2, 100, 100, 100, 100, 100,
  ]);
  await tapThrough("开战");
  await fightUntil(openSettlement);
  expect(DC.petTower?.layer).toBe(3);
});

test("no pet of the tower's lineup is eaten, by choice or by the one key", async () => {
  const { server, player } = await startGame({ pets: [10104, 20304] });
  // Every copy of the three kinds is taken, and all of them go into the tower's lineup.
  const ids = [10104, 20304, 10101].flatMap((cfgId) =>
    DC.getDeputyArrByCfgId(cfgId).map(({ id }) => id),
  );
  await ask(eCmdType.petTowerSet, [], [JSON.stringify(ids)]);
  // A truthy answer is a refusal: pets of the lineup cannot be named as food. The next call has
  // the server choose by itself, and must pass them over too.
  expect(server.act(player, DeputyExchangeMSG.with({ depIdArr: ids.slice(0, 2) }))).toBeTruthy();
  server.act(player, DeputyComposeC2GS.with({ auto: 1 }));
  await play();
  expect(ids.filter((id) => !DC.getDeputyById(id))).toEqual([]);
  // No list offers them either.
  expect(ids.filter((id) => !PetMgr.getUseOf({ id }))).toEqual([]);
});

test("offers are picked before the next fight, the lowest storey first", async () => {
  const { player, view, page, network } = await inTower({ petTowerLayer: 6 });
  const WORDY = 10;
  // Written straight into the server's record, so that two offers wait while storey 7 is the next
  // to fight. The tap on its fight button then opens the lower offer first.
  Object.assign(towerOf(player).selCards, { 3: [WORDY, 4, 7], 6: [WORDY, 4, 7] });
  tap(wayCell(page, 1).m_btn_fight);
  const pick = await opened(VQPetTowerTreasure);
  // There is a place for each treasure of a whole climb.
  const offers = PetTowerTbl.getAllCfg().filter(({ buff }) => buff === 1);
  expect(pick.ui.m_list_buff.numItems).toBeGreaterThanOrEqual(offers.length);
  const shown = () => [pick.layer, pick.ui.m_lab_count.text];
  expect(shown()).toEqual([3, "剩余选取次数：2/2"]);
  // Whoever taps a card itself stays: what lies behind it closes the offer.
  tap(pick.ui.m_box_buff0.m_icon);
  await play(400);
  expect(pick.destroyed).toBe(false);
  // The second tap of a double one picks nothing of the next offer unread, nor does he decline that.
  network.isHeld = true;
  for (const pause of [150, 800]) {
    tap(pick.ui.m_box_buff0.m_btn_sure);
    await play(pause);
  }
  tap(pick.ui.m_btn_cancel);
  await until("放弃这一层的宝物吗？");
  network.isHeld = false;
  await play(800);
  // The question was asked about storey 3. Left open, its confirmation would give up storey 6
  // instead.
  expect(textsOnScreen()).not.toContain("放弃这一层的宝物吗？");
  // Storey 6 is still to be picked, so the two taps have counted as one pick.
  expect(shown()).toEqual([6, "剩余选取次数：1/1"]);
  tap(pick.ui.m_box_buff0.m_btn_sure);
  await play(800);

  // Both picks took the first card, the same treasure, so it fills one slot with a count of 2 and
  // the second slot stays empty.
  const [held, empty] = page.ui.m_list_buff.cells;
  expect([pick.destroyed, held.m_lab_count.text, empty.m_c1.selectedIndex]).toEqual([true, "2", 0]);
  tap(held);
  const { m_box_treasureDesc: desc } = page.ui;
  expect(desc.visible).toBe(true);
  // The tabs would cover its words.
  expect(desc.localToGlobal(0, desc.height).y).toBeLessThan(view.ui.m_tab0.localToGlobal().y);
  tap(page.ui.m_list_pet.cells[0]);
  expect(desc.visible).toBe(false);
  const said = notices();
  tap(page.ui.m_btn_treasure);
  expect(said).toEqual(["现在没有待选的宝物"]);
});

test("no treasure is offered or spent that would do the lineup no good", async () => {
  const { player } = await startFighter();
  const beast = PetMgr.getAllPets().find(({ cfgId }) => VQPetTbl.getCfg(cfgId)?.type === 1)!;
  // The server's own object, not a copy: writes to it set up offers, and later reads show what the
  // server has made of them.
  const { selCards } = towerOf(player);
  const [FOR_BEASTS, FOR_MACHINES, HEALS, WAKES] = [22, 25, 31, 34];
  // It waited when the lineup was still another one.
  selCards[3] = [1, FOR_MACHINES, 4];
  await ask(eCmdType.petTowerSet, [], [JSON.stringify([beast.id])]);
  // The new lineup holds a single beast, so the card for machines gives way to the one for beasts
  // in the same place, and the other two stay.
  expect(DC.petTower?.selCards[3]).toEqual([1, FOR_BEASTS, 4]);
  climbTo(player, 60);
  expect(selCards[60]).toBeUndefined(); // there is no fight after it
  const offered = Object.values(selCards).flat();
  // Makes sure that the check after it looks at a good number of cards and does not pass on an
  // empty list.
  expect(offered.length).toBeGreaterThan(30);
  expect(offered.filter((id) => id >= FOR_MACHINES)).toEqual([]);
  selCards[3] = [FOR_MACHINES, HEALS, WAKES, FOR_BEASTS];
  // `choice` counts from 1, so `pick(1)` is the card for machines and `pick(4)` the one for
  // beasts.
  const pick = async (choice: number) =>
    (await ask(eCmdType.petTowerTreasure, [3, choice])).refusal;
  expect([await pick(1), await pick(2), await pick(3)]).toEqual([
    "队里没有这一系的灵兽",
    "没有谁受伤",
    "没有谁倒下",
  ]);
  // A refused pick uses nothing up, and the offer stays whole for the valid one.
  expect(selCards[3]).toHaveLength(4);
  expect(await pick(4)).toBe(0);
});

test("Monday pays the storeys of the week, and nobody for those of an older one", async () => {
  const { server, player } = await inTower({ petTowerLayer: 60 });
  const place = () => placeIn(player, eRankType.petTower);
  // Delivers what is due and tells how much `DEW` it brought, so a second call counts new mails
  // alone.
  const mailed = () => {
    const before = stockOf(player.data, DEW);
    deliverMails(player, 4200);
    return stockOf(player.data, DEW) - before;
  };
  // The start of the current week plus seven days, the moment at which the ranking is settled. The
  // clock stops 60 seconds before it and then goes 60 seconds past it.
  const monday = weekStart(server.now, resetTime()) + 7 * SECONDS_PER_DAY;
  await moveClock(server, monday - 60 - server.now);
  expect([place() > 0, mailed()]).toEqual([true, 0]);
  await moveClock(server, 120);
  // Place 0 means unranked: the new week begins without him, though the old one has been paid.
  expect([place(), mailed() > 0]).toEqual([0, true]);
  // A whole week without a climb brings neither a place nor a mail, although his best storey is
  // still 60.
  await moveClock(server, 7 * SECONDS_PER_DAY);
  expect([place(), mailed()]).toEqual([0, 0]);
  climbTo(player, 3);
  expect(place(), "before the others have come").toBeLessThan(5);
  await moveClock(server, 6 * SECONDS_PER_DAY);
  // Three storeys put him near the top early in the week. Six days later the others have climbed
  // past him.
  expect(place()).toBeGreaterThan(50);
  expect(towerOf(player).layerMax).toBe(60);
});

test("the ranking lists the player among the residents; the shop's limits end with their period", async () => {
  const { server, player, view } = await inTower({ petTowerLayer: 60, stock: { [COIN]: 500 } });
  await tapThrough("排行");
  expect(view.ui.m_content2.m_third.visible).toBe(true);
  // The last match is taken because the name may stand elsewhere on the page too. The row reads
  // place, one more text, name and storey, hence the slice from two before to one after.
  const ownRow = textsOnScreen().lastIndexOf(DC.selfVo.nickname);
  expect(textsOnScreen().slice(ownRow - 2, ownRow + 2)).toEqual([
    String(placeIn(player, eRankType.petTower)),
    expect.anything(),
    DC.selfVo.nickname,
    "60层",
  ]);

  const [daily, monthly] = [6, 10];
  const refusals = [];
  // The second purchase of the daily item meets its limit, and the monthly one is counted apart
  // from it.
  for (const id of [daily, daily, monthly])
    refusals.push((await ask(eCmdType.petTowerShop, [id])).refusal);
  expect(refusals).toEqual([0, Refused.PurchaseLimit, 0]);
  await moveClock(server, SECONDS_PER_DAY);
  // The new day drops the daily entry altogether, while the monthly one goes on counting.
  expect(VQPetTowerUtils.ins.bought).toEqual({ [monthly]: 1 });
  expectSameStock(player);
});
