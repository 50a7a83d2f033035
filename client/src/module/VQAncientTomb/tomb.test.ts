/*
 * Tests the tomb at two levels. The first ones call the server's functions for laying and opening
 * cells directly, with seeded chance and no player. The others start a game, change the server's
 * player data where a case needs it, and drive commands or screens, then compare both sides. After
 * the server's data is changed by hand, the client learns of it only through a reply such as that
 * to getTombData, and some tests rely on its not knowing yet.
 */
import { expect, test } from "vitest";
import { stage, tap } from "../../../../engine";
import { Chance } from "../../../../engine/core";
import { tombOf } from "../../../../server/features/ancientTomb";
import { refreshPets } from "../../../../server/features/pets/herd";
import { newEquip } from "../../../../server/players";
import { layEvents, openCell, redrawIfDue } from "../../../../server/features/ancientTomb/layers";
import { loadTables } from "../../../../tables";
import { play, until } from "../../../../testing/bench";
import { ask, expectSameStock, skip } from "../../../../testing/commands";
import { battleScreen, fightUntil, openSettlement, startFighter } from "../../../../testing/fights";
import { notices } from "../../../../testing/heard";
import { moveClock, restartServer } from "../../../../testing/server";
import { startGame } from "../../../../testing/startGame";
import { opened, tapThrough } from "../../../../testing/walking";
import { Refused } from "../../../../server/refuse";
import { eCmdType } from "../../../message/commands";
import { FunctionOpenType, ServerCounter, TombCell } from "../../../message/enums";
import { DeputyEquipPos } from "../../../message/game/DeputyGS2C";
import { cTomb } from "../../../message/vq/playModeData";
import { DC } from "../../manager/DataCenter";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { VQAncientTombExplorationTbl as Layers } from "../../tbl";
import { SECONDS_PER_DAY } from "../../utils/calendar";
import { LocalUtil } from "../../utils/LocalUtil";
import { JumpView } from "../jump/JumpView";
import { PetMgr } from "../VQPet/PetMgr";
import { lineupPets } from "../VQProp/power";
import { ATUtils } from "./ATUtils";
import { DONE, isReachable, unopenedCells } from "./rules";

const TORCH = 210;
const COLLAR = 503330;
const EXPLORING = 1211;

// Walks each layer with 25 seeds, opening whatever can be reached except the great chest. Cells
// are opened without fights, so only the layout and the keys are tested.
test("every layer that is laid can be walked to its great chest, with keys enough and none in vain", () => {
  loadTables();
  for (const layer of Layers.getAllCfg())
    for (let seed = 1; seed <= 25; seed++) {
      const chance = new Chance().seed(seed);
      const event = layEvents(chance, layer);
      const run = Object.assign(new cTomb(), { curLayer: layer.id, rate: 1, event });
      const cells = Array.from(
        { length: layer.map_lattice[0] * layer.map_lattice[1] },
        (_, at) => at + 1,
      );
      // Takes the lowest cell that can be reached. Cells count from 1, so the loop below ends just
      // when nothing is found.
      const next = () =>
        cells.find(
          (cell) => isReachable(layer, run, cell) && run.event[cell]?.type !== TombCell.GreatChest,
        );
      for (let cell = next(); cell; cell = next()) {
        // Read before the cell is redrawn and opened, since both may change it. Once the player
        // holds as many keys as the chest wants, a cell without a temp may not bring another one.
        const isFound = run.event[cell]?.temp || run.keyEventCount < layer.open_box;
        const keys = run.keyEventCount;
        redrawIfDue(chance, run, cell);
        openCell(chance, run, cell);
        if (!isFound) expect(run.keyEventCount).toBe(keys);
      }
      // Exactly one cell is left, the great chest, so no cell was cut off from the way.
      expect([unopenedCells(layer, run), run.keyEventCount >= layer.open_box]).toEqual([1, true]);
    }
});

test("a mirror's half as much more also counts for the single pieces of the great chest", () => {
  loadTables();
  const chance = new Chance().seed(1);
  const [layer] = Layers.getAllCfg();
  const pieces = Array.from({ length: 40 }, () => {
    const event = layEvents(chance, layer);
    const run = Object.assign(new cTomb(), { curLayer: layer.id, rate: 1, event });
    // Gives the run the keys that the chest wants and a single mirror, without walking for them.
    Object.assign(run, { keyEventCount: layer.open_box, doubleEventCount: 1 });
    const chest = Object.keys(event).find((cell) => event[cell].type === TombCell.GreatChest);
    return openCell(chance, run, Number(chest))[0][1];
  });
  // One piece and a half can't be handed out, so a draw must give 1 or 2. Forty draws have to show
  // both and nothing else; the fixed seed keeps the outcome the same each time.
  expect(new Set(pieces)).toEqual(new Set([1, 2]));
});

test("an opened small box shows the key, mirror or cloth that it held, or pays", () => {
  loadTables();
  const chance = new Chance().seed(1);
  const [layer] = Layers.getAllCfg();
  const finds = Array.from({ length: 60 }, () => {
    const run = Object.assign(new cTomb(), { curLayer: layer.id, rate: 1 });
    // A new run with one closed box each time, so the counters show what this box alone has
    // brought.
    run.event[2] = { type: TombCell.SmallBox, x: 2, y: 1, status: 0, temp: 0 };
    const gains = openCell(chance, run, 2);
    const { keyEventCount, doubleEventCount, upgradeEventCount } = run;
    return [
      run.event[2].type,
      keyEventCount,
      doubleEventCount,
      upgradeEventCount,
      gains.length > 0,
    ];
  });
  // The rows are turned into strings because a Set compares arrays by identity. All four outcomes
  // must turn up in the 60 draws, and the type of the cell changes to what was found.
  expect(new Set(finds.map(String))).toEqual(
    new Set([
      `${TombCell.Key},1,0,0,false`,
      `${TombCell.Mirror},0,1,0,false`,
      `${TombCell.Cloth},0,0,1,false`,
      `${TombCell.SmallBox},0,0,0,true`,
    ]),
  );
});

test("from the play hub to the great chest, across a restart", async () => {
  const running = await startFighter({ stock: { [TORCH]: 5 } });
  const { VQGamePlayTutorialView, VQAncientTombSceneView } = UINameConst;
  // What another player of this phone has been shown, he has not.
  LocalUtil.setAnyLocal(VQAncientTombSceneView.uiName, 1);
  await tapThrough("玩法", "冒险", "古墓");
  (await opened(UINameConst.VQRoyalCemeteryView)).onClosePanel();
  await tapThrough("进墓");
  (await opened(VQGamePlayTutorialView)).close();
  // This is the server's own copy; what is changed here reaches the client with getTombData below.
  const { tombData } = tombOf(running.player);
  // One inhabitant is enough to watch.
  for (const one of Object.values(tombData.event))
    if (one.type === TombCell.Inhabitant) one.type = TombCell.Nothing;
  // The first monster of layer 1 is put on cell 2, next to the start, so that the fight comes at a
  // known place.
  const [meek] = Layers.getCfg(1)!.monster;
  tombData.event[2] = { type: TombCell.Inhabitant, x: 2, y: 1, status: 0, temp: meek };

  const scene = async () => (await opened(VQAncientTombSceneView)).board!;
  let board = await scene();
  // Reads board at the time of the tap, so after the restart it is enough to assign the new one.
  const tapCell = async (cell: number) => {
    tap(board.blocks.get(cell)!);
    await play(400);
  };
  // With this the client knows who lives on cell 2, so one tap leads to the fight. On a slab it
  // doesn't know, the first tap only uncovers the inhabitant.
  await ask(eCmdType.getTombData);
  await tapCell(2);
  await fightUntil(openSettlement);
  await play(600);
  openSettlement()?.onClosePanel();
  await play(800);
  expect(DC.tombData?.event[2].status).toBe(DONE);
  await tapCell(6);

  // The restart returns a new player object, and the scene has to be fetched again as well. The
  // finished cell 6 shows that the run was kept.
  const { player } = await restartServer(running);
  expect(DC.tombData?.event[6].status).toBe(DONE);
  board = await scene();
  const said = notices();
  // Asks anew each time, as a reply may replace the run's data.
  const run = () => DC.tombData!;
  const next = (): number | undefined =>
    [...board.blocks.keys()].find(
      (cell) =>
        isReachable(board.layer, run(), cell) && run().event[cell]?.type !== TombCell.GreatChest,
    );
  for (let cell = next(); cell; cell = next()) {
    // Whoever moves in by the draw of the first cells is no part of this walk.
    await tapCell(cell);
    const event = tombOf(player).tombData.event[cell];
    if (event.type === TombCell.Inhabitant) {
      // Counts the inhabitant as beaten on the server and tells the client, so the walk goes on
      // without a fight.
      event.status = DONE;
      await ask(eCmdType.getTombData);
    }
  }
  // The loop has left the great chest for last; on this board of five columns it lies in the last
  // corner, at cell 25.
  await tapCell(25);
  await until(() => DC.tombMaxLayer === 1);
  await play(600);
  // The open chest is seen before its content.
  expect(FGUIManager.ins.topPageName).toBe(VQAncientTombSceneView.uiName);
  await until("恭喜获得");
  FGUIManager.ins.closePanel(UINameConst.VQGetRewardView.uiName);
  const layers = await opened(UINameConst.VQAncientTombView);
  // With layer 1 cleared, layer 2 is open and picked, which is index 1. A notice about the keys
  // must also have been seen on the way.
  expect([layers._layerIndex, said.some((words) => words.includes("钥匙"))]).toEqual([1, true]);
  expectSameStock(player);

  await skip(SECONDS_PER_DAY);
  expect(tombOf(player).buyTimes).toBe(0);
});

test("whoever follows the advice after the last defeat finds the layers behind it", async () => {
  const { player } = await startFighter({ stock: { [TORCH]: 1 } });
  const { propFight, deputyData } = player.data;
  // So weak that the fight is surely lost; emptying the lineup below leaves nobody to help him.
  Object.assign(propFight, { ATK: 1, HP: 1, DEF: 0 });
  deputyData.deputyPosArr.length = 0;
  await tapThrough("玩法", "冒险", "古墓");
  (await opened(UINameConst.VQRoyalCemeteryView)).onClosePanel();
  await tapThrough("进墓");
  (await opened(UINameConst.VQGamePlayTutorialView)).close();
  const temp = Layers.getCfg(1)!.monster[0];
  tombOf(player).tombData.event[2] = { type: TombCell.Inhabitant, x: 2, y: 1, status: 0, temp };
  await ask(eCmdType.getTombData);
  const { VQAncientTombSceneView, VQAncientTombView, VQEquipMainView } = UINameConst;
  const { board } = await opened(VQAncientTombSceneView);
  tap(board!.blocks.get(2)!);
  await fightUntil(openSettlement);
  const advice = await opened(UINameConst.VQFightSettlementFailView);
  // The tree mixes different kinds of cells, and only some have this button, so the first that has
  // one is taken.
  tap(advice.ui.m_tree.cells.find((cell) => "m_btn_go" in cell)!.m_btn_go);
  const target = await opened(VQEquipMainView);
  // The layers are already open, but beneath the equipment. Closing that has to bring them to the
  // top.
  await opened(VQAncientTombView);
  expect(FGUIManager.ins.topPageName).toBe(VQEquipMainView.uiName);
  target.close();
  await play(600);
  expect(FGUIManager.ins.topPageName).toBe(VQAncientTombView.uiName);
});

test("whoever leaves the fight that fells him has ended his run, one that breaks off costs nothing", async () => {
  const { player } = await startFighter({ stock: { [TORCH]: 1 } });
  Object.assign(player.data.propFight, { ATK: 1, HP: 1, DEF: 0 });
  player.data.deputyData.deputyPosArr.length = 0;
  // The two arguments are the layer and the rate.
  await ask(eCmdType.enterTomb, [1, 1]);
  const temp = Layers.getCfg(1)!.monster[0];
  tombOf(player).tombData.event[2] = { type: TombCell.Inhabitant, x: 2, y: 1, status: 0, temp };
  await ask(eCmdType.getTombData);
  const { VQAncientTombSceneView, VQAncientTombView, VQGamePlayTutorialView } = UINameConst;
  FGUIManager.ins.createOrOpenPanel2(VQAncientTombSceneView);
  const { board } = await opened(VQAncientTombSceneView);
  (await opened(VQGamePlayTutorialView)).close();
  tap(board!.blocks.get(2)!);
  // Closing the screen itself breaks the fight off. The run must go on, and the same cell can be
  // tapped again.
  (await battleScreen()).close();
  await play(600);
  expect(DC.tombData?.isOver).toBe(false);
  tap(board!.blocks.get(2)!);
  await battleScreen();
  // Leaving by the button and its question counts as the defeat, unlike the bare close above: the
  // run is over and the layers return.
  await tapThrough("退出", "确定");
  await opened(VQAncientTombView);
  expect(DC.tombData?.isOver).toBe(true);
});

// First both taps must only uncover the inhabitant; then, with the network held, a tap elsewhere
// must not slip in before the fight.
test("the second of two quick taps on a dark slab fights nobody: who lives there is seen first", async () => {
  const { network, player } = await startFighter({ stock: { [TORCH]: 1 } });
  await ask(eCmdType.enterTomb, [1, 1]);
  const { event } = tombOf(player).tombData;
  // The first slabs are drawn anew, but for those that a signpost has shown; the client has not heard.
  event[2] = Object.assign({ ...event[1] }, { type: TombCell.Inhabitant, x: 2, status: 0 });
  // No getTombData follows here on purpose of the test: for the client the slab is still dark.
  event[2].temp = Layers.getCfg(1)!.monster[0];
  const { VQAncientTombSceneView, VQGamePlayTutorialView } = UINameConst;
  FGUIManager.ins.createOrOpenPanel2(VQAncientTombSceneView);
  const { board } = await opened(VQAncientTombSceneView);
  (await opened(VQGamePlayTutorialView)).close();
  await play(400);
  for (let taps = 0; taps < 2; taps++) {
    tap(board!.blocks.get(2)!);
    await play(150);
  }
  await play(600);
  // The client now sees the inhabitant, but he is not beaten, and the scene is still on top.
  expect(DC.tombData?.event[2]).toMatchObject({ type: TombCell.Inhabitant, status: 0 });
  expect(FGUIManager.ins.topPageName).toBe(VQAncientTombSceneView.uiName);
  // Once he has called for the fight, no other slab is trodden before it comes.
  network.isHeld = true;
  tap(board!.blocks.get(2)!);
  await play(400);
  tap(board!.blocks.get(6)!);
  network.isHeld = false;
  await battleScreen();
  // A cell that was trodden would have an entry on the server.
  expect(event[6]).toBeUndefined();
});

// The first day gives a starting count, then three days pass at once. Each adds a torch up to
// five: from 1 to 4, but from 3 only to 5.
test("each day has its torch, also those on which nobody came", async () => {
  const { server } = await startFighter({ cLv: 15 });
  await moveClock(server, SECONDS_PER_DAY);
  const held = DC.getItemCostNum(TORCH);
  await moveClock(server, 3 * SECONDS_PER_DAY);
  expect(DC.getItemCostNum(TORCH)).toBe(Math.min(held + 3, 5));
});

test("the opening brings the first day's torch", async () => {
  const { player } = await startFighter({ cLv: 7 });
  // Takes back the mark that the opening reward was claimed, so that it can be asked for again.
  delete player.data.openReward[FunctionOpenType.AncientTomb];
  await ask(eCmdType.openReward, [FunctionOpenType.AncientTomb]);
  // A refusal of 0 means the command was accepted, which takes a torch.
  expect((await ask(eCmdType.enterTomb, [1, 1])).refusal).toBe(0);
});

test("a list dragged to its end chooses no layer that is locked", async () => {
  const { player } = await startFighter({ cLv: 30 });
  tombOf(player).maxLayer = 20;
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQAncientTombView);
  const view = await opened(UINameConst.VQAncientTombView);
  view.ui.m_list.scrollPane.scrollBottom(true);
  await play(800);
  // After 20 cleared layers the farthest open one has index 20. The first value proves that the
  // list did reach its end, the second that the locked last layer was not picked.
  expect([view.ui.m_list.scrollPane.isBottomMost, view._layerIndex]).toEqual([true, 20]);
});

test("the largest layer lies on the screen as a whole", async () => {
  const { player } = await startFighter({ cLv: 30, stock: { [TORCH]: 1 } });
  const { length: last } = Layers.getAllCfg();
  // The layer before the last counts as cleared, so the last may be entered. Its id equals the
  // number of layers.
  tombOf(player).maxLayer = last - 1;
  await ask(eCmdType.enterTomb, [last, 1]);
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQAncientTombSceneView);
  const { ui } = await opened(UINameConst.VQAncientTombSceneView);
  expect(ui.m_board.scrollPane.overflows).toBe(false);
});

test("a jump to the exploration leads out of the tomb, and the way home is open while a step is on its way", async () => {
  const { network } = await startFighter({ stock: { [TORCH]: 1 } });
  await ask(eCmdType.enterTomb, [1, 1]);
  const { VQAncientTombSceneView, VQGamePlayTutorialView } = UINameConst;
  FGUIManager.ins.createOrOpenPanel2(VQAncientTombSceneView);
  const tutorial = await opened(VQGamePlayTutorialView);
  await play(300); // he has a look at it
  tutorial.close();
  JumpView.jump(EXPLORING);
  await until(() => FGUIManager.ins.topPageName === UINameConst.VQMainView.uiName);
  // Jumping away leaves the run as it was.
  expect(DC.tombData?.curLayer).toBe(1);

  // Changed on the client alone. Cell 7 is column 2, row 2 on five columns, six steps from the
  // chest at 25, while cell 1 is eight away; the reopened scene must therefore put the hero on 7.
  DC.tombData!.event[7] = { type: TombCell.Nothing, x: 2, y: 2, status: DONE, temp: 0 };
  FGUIManager.ins.createOrOpenPanel2(VQAncientTombSceneView);
  const { board, ui } = await opened(VQAncientTombSceneView);
  await play(400);
  const { x, y } = board!.blocks.get(7)!;
  expect([ui.m_hero.x, ui.m_hero.y]).toEqual([x, y]);
  // Keeps the step to cell 2 without an answer while the player leaves, so a pending step must not
  // block the way home.
  network.isHeld = true;
  tap(board!.blocks.get(2)!);
  tap(ui.m_btn_leave);
  await tapThrough("确定");
  network.isHeld = false;
  await until(() => DC.tombData?.isOver);
});

test("wounds stay, home is always open, and nothing is taken from afar", async () => {
  const { player } = await startFighter({ stock: { [TORCH]: 1 } });
  const step = async (cell: number) => (await ask(eCmdType.tombEvent, [cell])).refusal;
  expect(await step(1)).toBe(Refused.Outdated);
  const enter = async () => (await ask(eCmdType.enterTomb, [1, 1])).refusal;
  await enter();
  const run = () => tombOf(player).tombData;
  // Cell 13 is on the board but not next to a finished one; 99 lies outside it. The two get
  // different refusals.
  expect([await step(13), await step(99)]).toEqual([Refused.ConditionUnmet, Refused.BadRequest]);
  // The first fighter falls and the rest are wounded. A 0 among them stays 0, because hp && 5000
  // keeps it.
  Object.assign(run(), { hps: run().hps.map((hp, at) => (at === 0 ? 0 : hp && 5000)) });
  run().event[2] = Object.assign(
    { ...run().event[1] },
    { type: TombCell.Spring, status: 0, temp: 1 },
  );
  await step(2);
  // The spring raises 5000 to 8000 but doesn't wake the fallen one.
  expect(run().hps.slice(0, 2)).toEqual([0, 8000]);
  await step(0);
  // Step 0 went home. After that the run takes no more steps, and the layer doesn't count as
  // cleared.
  expect([await step(6), run().isOver, DC.tombMaxLayer]).toEqual([Refused.Outdated, true, 0]);
  // The one torch was spent on the first run.
  expect(await enter()).toBe(Refused.TooFewItems);
});

test("who has gone down grows with the player, makes room for an heir, and keeps his gear when taken off", async () => {
  const NEWCOMER = 30404;
  const { player } = await startFighter({ stock: { [TORCH]: 1 }, pets: [NEWCOMER] });
  await ask(eCmdType.enterTomb, [1, 1]);
  const [pet] = lineupPets(player.data);
  const [heir] = DC.getDeputyArrByCfgId(NEWCOMER);
  const slot = PetMgr.getPetFormationIdx(pet);
  const party = () => Object.values(DC.tombData!.petData);
  const inTomb = (id: number) => party().find((one) => one.id === id);

  const worn = [DeputyEquipPos.with({ pos1: [newEquip(player, COLLAR)] })];
  // Changes the pet in the lineup after the run has begun; refreshPets has to carry it over to the
  // copy in the tomb.
  Object.assign(pet, { lv: 55, equipArr: worn });
  refreshPets(player);
  await play();
  expect(inTomb(pet.id)?.lv).toBe(55);
  PetMgr.putOn(slot, heir);
  await until(() => inTomb(heir.id));
  // The heir takes the place in the tomb and in the fight list, and the pet before him is gone
  // from the party.
  expect([inTomb(pet.id), DC.tombData?.fightList.includes(heir.id)]).toEqual([undefined, true]);
  PetMgr.putOff(slot);
  await until(() => !DC.isDeputyUsed(heir.id));
  await play();
  // Even out of the lineup, the heir stays in the tomb with the level and the collar of the one he
  // followed.
  expect(inTomb(heir.id)).toMatchObject({ lv: 55, equipArr: [{ pos1: [{ cfgId: COLLAR }] }] });
});

test("a run for twice the loot burns two torches, and counts as two", async () => {
  const { player } = await startGame({ cLv: 9, stock: { [TORCH]: 9 } });
  const { numArr } = player.data.activeData;
  const torches = () => DC.getItemCostNum(TORCH);
  const before = torches();
  expect((await ask(eCmdType.enterTomb, [1, 2])).refusal).toBe(0);
  // Both the torches and the day's counter move by the rate, not by the number of runs.
  expect([before - torches(), numArr[ServerCounter.Tomb]]).toEqual([2, 2]);
});

test("a rate waits for its title, and the last one chosen stays", async () => {
  await startFighter({ cLv: 9, stock: { [TORCH]: 9 } });
  await tapThrough("玩法", "冒险", "古墓");
  (await opened(UINameConst.VQRoyalCemeteryView)).onClosePanel();
  const view = await opened(UINameConst.VQAncientTombView);
  const said = notices();
  // Set directly, the index is only held to the range: 9 becomes 3, the last of four rates.
  view.showMulIndex = 9;
  expect(view.showMulIndex).toBe(3);
  view.showMulIndex = -1;
  // From 0 the first tap reaches index 1. The second would reach index 2, which wants title 12
  // while the player has 9, so it gives the notice and the index stays.
  tap(view.ui.m_btn_add);
  tap(view.ui.m_btn_add);
  expect(said).toEqual(["头衔达到12阶开启3倍掉落"]);
  await play();
  expect([view.showMulIndex, view.ui.m_btn_add.enabled, view.ui.m_btn_add.grayed]).toEqual([
    1,
    true,
    true,
  ]);
  view.close();
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQAncientTombView);
  expect((await opened(UINameConst.VQAncientTombView)).showMulIndex).toBe(1);
});

// The rows fit 3 * (quality - 1) + state + 1, with a missing state counted as 0: quality 3 in
// state 1 gives 6 + 1 + 1, so idle08_a.
test.each([
  [1, 0, "idle01_a"],
  [2, undefined, "idle04_a"],
  [3, 1, "idle08_a"],
  [6, 2, "idle18_a"],
])("a chest of quality %i in state %s plays %s", (quality, state, name) =>
  expect(ATUtils.getNameByQual(quality, state)).toBe(name),
);

test("on the way down each cloud clears once, also on a tall phone, and the last floor keeps its own", async () => {
  await startFighter();
  // On a tall stage the list can scroll less far, which makes it harder for the last layer to
  // reach the watched height.
  stage.setSize(1080, 2520);
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQRoyalCemeteryView, { args: 0 });
  const view = await opened(UINameConst.VQRoyalCemeteryView);
  await until(() => !view._down);
  // Six layers at indices 2 to 7 have lost their clouds by the time the list turns back; index 8
  // below is 更深处 and keeps its own.
  expect([...view._recordPlayIndex].sort()).toEqual([2, 3, 4, 5, 6, 7]);
  expect(view.ui.m_list.cellAt(8)?.m_cloudLook.selectedPage).toBe("clouded");
  // Nobody taps anything: the view has to close by itself after the return.
  await until(() => view.destroyed);
});
