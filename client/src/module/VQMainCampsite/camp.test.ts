/*
 * Plays the camp through a started game with its server: taps on buildings, the guide for a new
 * one, the payouts, the crack, the dog and the timed boxes. Most tests enter by atCamp and reach a
 * building with visit; time passes by play and until, or by moveClock where hours and days matter.
 * The last tests check the placement geometry alone, without a game.
 */
import { expect, test, vi } from "vitest";
import {
  canTap,
  chance,
  findNodes,
  tap,
  tapText,
  textsOnScreen,
  type UIObject,
} from "../../../../engine";
import { play, until } from "../../../../testing/bench";
import { untilRest } from "../../../../testing/exploring";
import { cavesOf } from "../../../../server/features/sideModes/earthCracks";
import { grant } from "../../../../server/players";
import { expectSameStock } from "../../../../testing/commands";
import { loadTables } from "../../../../tables";
import { moveClock, restartServer } from "../../../../testing/server";
import { startGame, type StartOptions } from "../../../../testing/startGame";
import { opened, tapThrough } from "../../../../testing/walking";
import { eCmdType } from "../../../message/commands";
import {
  CustomIndexEm,
  CustomKey,
  enumInvZ7Z8Str,
  enumStatus,
  FunctionOpenType,
  MainBottomBtnEm,
} from "../../../message/enums";
import { ItemGS2C } from "../../../message/game/ItemGS2C";
import type { BuildingName } from "../../../res/ui/VQMainCampsite";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { type ItemPair, VQFunctionOpenTbl, VQGamePanelTbl } from "../../tbl";
import { SECONDS_PER_DAY } from "../../utils/calendar";
import { FakeWorldMgr } from "../fakeWorld/mgr/FakeWorldMgr";
import { reachedLands } from "../VQBigWorld/rules";
import { crackOf } from "../VQDifeng/rules";
import { VQDifengCtr } from "../VQDifeng/VQDifengCtr";
import { VQDogHouseCtrl } from "../VQDogHouse/VQDogHouseCtrl";
import { VQDogCondition } from "../VQDogHouse/VQDogTypes";
import { VQFunctionOpenMgr } from "../VQFunctionOpen/VQFunctionOpenMgr";
import { PartnerMgr } from "../VQPartner/PartnerMgr";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { campGates } from "./campGates";
import { generateRandomCoordinatesHelper, isLineIntersectingCircle, type Spot } from "./placement";
import type { VQMainCampsiteView } from "./VQMainCampsiteView";

/**
 * A player for whom the buildings in DOORS are open; tests add stock to it as they need.
 */
const GROWN = { cLv: 13, chapter: 22 };
/**
 * The two keys under which the client keeps the list of buildings already built.
 */
const BUILT = [CustomIndexEm.VQMainCampsiteGuild, CustomKey.VQMainCampsiteGuild] as const;

const topPage = () => FGUIManager.ins.topPageName;

/**
 * Needs the bottom bar on screen, since it goes in by tapping the camp's name there.
 */
async function enter(): Promise<VQMainCampsiteView> {
  tapText("营地");
  return opened(UINameConst.VQMainCampsiteView);
}

/**
 * Hands on all that startGame returns, so a test can also take the server, the player or the
 * network.
 */
async function atCamp(options: StartOptions = GROWN) {
  const game = await startGame(options);
  return { ...game, camp: await enter() };
}

/**
 * The building is scrolled into view first, as a tap needs it on screen. The 600 ms let the tap
 * take effect but do not promise that a screen has loaded; tests that need one wait for it.
 */
async function visit(camp: VQMainCampsiteView, name: BuildingName): Promise<void> {
  camp.ctr.moveBuild(camp.panel[name], false);
  tap(camp.panel[name]);
  await play(600);
}

/** The screens behind the buildings. */
const DOORS: [BuildingName, string][] = [
  ["m_comp_bag", "VQBagMainView"],
  ["m_comp_store", "VQMainCampsiteBagView"],
  ["m_gem", "VQGemstoneMainView"],
  ["m_btn_yaominglu", "VQYaoMingLuMainView"],
  ["m_comp_room", "VQYaoMingLuPlayMainView"],
  ["m_petTower", "VQPetTowerView"],
  ["m_animal", "VQMythicalAnimalsUnlock"],
  ["m_comp_email", "VQMailView"],
  ["m_petLottery", "VQTreasureLotteryMainView"],
  ["m_comp_dog", "VQDogHouseView"],
  ["m_comp_sjboss", "VQDailyWantedView"],
];

test("each building leads to its screen, the bar back to a running exploration, and again to this place of the camp", async () => {
  const { camp } = await atCamp();
  for (const [building, view] of DOORS) {
    await visit(camp, building);
    // Waiting for any other page, not for the expected one, lets a wrong screen fail with its name
    // in the next line.
    await until(() => topPage() !== "VQMainCampsiteView");
    expect(topPage()).toBe(view);
    // The camp must be on top again before the next building can be tapped.
    FGUIManager.ins.closePanel(view);
    await play(500);
  }

  const placeOf = ({ ui }: VQMainCampsiteView) => ui.m_panel.scrollPane.percX;
  // Taken after the visits, which have scrolled the camp away from its starting place.
  const place = placeOf(camp);
  tapText("探险");
  await play(500);
  // The camp view is destroyed here, so the place compared at the end cannot come from the old
  // view.
  expect([topPage(), camp.destroyed, FakeWorldMgr.ins.isPaused]).toEqual([
    "VQMainView",
    true,
    false,
  ]);
  await untilRest();
  const stamina = DC.getItemCostNum("POWER");
  tapText("探宝");
  await untilRest();
  // Spent stamina shows that the exploration really takes commands again.
  expect(DC.getItemCostNum("POWER")).toBeLessThan(stamina);
  // At the default of 0.5 the comparison below would pass even if nothing had been remembered.
  expect(place).not.toBeCloseTo(0.5);
  expect(placeOf(await enter())).toBeCloseTo(place);
});

// Compares the function that locks a building with the functions that lock the other ways to the
// same screen. A screen without any row in the panel table is passed over, and a gate without a
// type counts as None.
test("a building opens with the other ways to its screen", async () => {
  await loadTables();
  const doors = [
    ...DOORS,
    ["m_comp_rich", "ExpeditionMainView"],
    ["m_comp_sercet", "VQBossWantedView"],
  ];
  const others = doors.filter(([building, view]) => {
    const { type = FunctionOpenType.None } = campGates.find(({ name }) => name === building)!;
    const ways = VQGamePanelTbl.getAllCfg().filter(({ data }) => data[0] === view);
    return ways.length > 0 && !ways.some(({ funid }) => funid === type);
  });
  expect(others).toEqual([]);
});

test("what a building says covers no other's name", async () => {
  const { camp } = await atCamp();
  const { m_panel, m_comp_bubble } = camp.ui;
  const called = vi.spyOn(VQReddotManager.ins, "getReddotCount");
  for (const { name, red, hint = "" } of campGates.filter((gate) => gate.hint)) {
    // Only this gate's key reports a count, so its building is the one that speaks.
    called.mockImplementation((key) => Number(key === red));
    camp.ctr.moveBuild(camp.panel[name], false);
    // Closing and opening again makes the bubbles look at the faked counts.
    camp.onDisable();
    camp.onEnable();
    await play(400);
    const [bubble] = m_comp_bubble.children as UIObject[];
    const said = bubble.localToGlobalRect();
    const covered = findNodes(({ name: own }) => own === "plate", m_panel).filter((plate) => {
      const { x, y, right, bottom } = plate.localToGlobalRect();
      // Two rectangles overlap only if they do so on both axes. Touching edges do not count: a
      // plate that begins at 200 is clear of a bubble that ends at 200.
      return x < said.right && right > said.x && y < said.bottom && bottom > said.y;
    });
    // The hint is compared with itself only to name the building in a failure.
    expect([hint, bubble.visible, covered.length]).toEqual([hint, true, 0]);
  }
});

test("a locked building only tells why; the big world's map takes the bar to the exploration", async () => {
  const { camp } = await atCamp({ player: "created", chapter: 4 });
  await visit(camp, "m_gem");
  expect(textsOnScreen()).toContain(VQFunctionOpenTbl.getCfg(FunctionOpenType.Gem)?.error);
  expect(topPage()).toBe("VQMainCampsiteView");
  // His needs begin when he moves into his kennel.
  expect(camp.dog?._state).toBe(VQDogCondition.Healthy);

  // The array holds the listener's arguments, so onOpenClosePanel gets `true` and the view's name
  // without that view being opened.
  E.ins.event(EventName.OPEN_CLOSE_PANEL, [true, "VQBigWorldMapMainView"]);
  await play(300);
  const bar = FGUIManager.ins.getPanel(UINameConst.VQMainBottomView.uiName);
  expect(bar?.getSelectIdx()).toBe(MainBottomBtnEm.TanBao);
});

test("a building that has opened since the last visit is built once: story, masked scroll, open", async () => {
  await atCamp();
  await tapThrough("探险");
  const built = DC.getCustomData<number[]>(...BUILT) ?? [];
  // With the gems taken off the list, the next visit treats their building as newly opened. This
  // is done outside the camp, as the list has to be changed before the camp opens.
  DC.setCustomData(
    ...BUILT,
    built.filter((type) => type !== FunctionOpenType.Gem),
  );
  let ends = 0;
  E.ins.on(EventName.VQ_CAMP_SITE_GUIDE_COMPLETE, null, () => ends++);

  // A window that is asked for with the camp may load for long.
  const { VQMailView: window } = UINameConst;
  // A promise that never settles keeps the window loading for as long as the test wants.
  vi.spyOn(window, "view").mockReturnValue(new Promise(() => {}));
  FGUIManager.ins.createOrOpenPanel2(window);
  const camp = await enter();
  const gems = camp.panel.m_gem;
  await play(900);
  // The guide must hold back while that window is pending, and begins once it is closed.
  expect(camp.ctr.curGuide).toBeUndefined();
  FGUIManager.ins.closePanel(window.uiName);
  await opened(UINameConst.VQDialogView);
  expect(gems.m_ctr_lock.selectedIndex).toBe(0);
  // A window and the notice of another function are both asked for during the story. After the
  // skip the camp is still on top, its bag cannot be tapped and the guide has not ended.
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQMainCampsiteBagView);
  VQFunctionOpenMgr.ins.showOpening(FunctionOpenType.Mail);
  await tapThrough("跳过");
  expect([topPage(), canTap(camp.panel.m_comp_bag), ends]).toEqual([
    "VQMainCampsiteView",
    false,
    0,
  ]);
  await until(() => ends === 1);
  await until("新功能开启");
  await play(800);
  await tapThrough("知道了");
  await until(() => canTap(gems)); // the new function's icon has landed
  expect(gems.m_ctr_lock.selectedIndex).toBe(1);
  // The middle of the building has to lie within 26 units of 540, counted from the left edge of
  // the scrolled view.
  expect(Math.abs(gems.x + gems.width / 2 - camp.ui.m_panel.scrollPane.posX - 540)).toBeLessThan(
    26,
  );

  // A name that matches no building must not leave the guide hanging; after going out and in again
  // the count stands at two and the camp is on top.
  camp.ctr.playBuild("m_nowhere");
  await tapThrough("探险", "营地");
  await play(1000);
  expect([ends, topPage()]).toEqual([2, "VQMainCampsiteView"]);
});

test("cave and experience camp pay on the spot what has grown, once", async () => {
  const { camp, network, server } = await atCamp();
  // Seven hours let both the cave and the experience camp gather something to pay.
  await moveClock(server, 7 * 3600);
  await until(() => camp.panel.m_comp_cave.m_comp_qipao.m_bubble.visible);
  expect(camp.spine_cave?.currentAnimation).toBe("idle3_a");
  const money = DC.getItemCostNum("MONEY");
  camp.ctr.moveBuild(camp.panel.m_comp_cave, false);
  tap(camp.panel.m_comp_cave);
  await until(() => DC.getItemCostNum("MONEY") > money);
  // Of a double tap, if the rewards still load.
  if (canTap(camp.panel.m_comp_cave)) tap(camp.panel.m_comp_cave);
  await play(1500);
  expect(topPage()).toBe("VQGetRewardView");
  // The cave's animation has gone back from idle3_a, which it played while full.
  expect(camp.spine_cave?.currentAnimation).toBe("idle1_a");
  FGUIManager.ins.closeAllPanel(["VQMainView", "VQMainBottomView"]);
  await play(500);

  const { m_pile, m_img_icon0 } = camp.panel.m_comp_exp;
  expect([m_pile.visible, m_img_icon0.alpha]).toEqual([true, 1]);
  // Holding the network keeps the reply back, so the next check sees the client between the tap
  // and the payment.
  network.isHeld = true;
  await visit(camp, "m_comp_exp");
  await play(2000);
  // On a slow line what has been taken does not lie there again.
  expect(m_img_icon0.alpha).toBe(0);
  network.isHeld = false;
  await until(() => !m_pile.visible);
  // Once the pile is hidden its icon is reset to full alpha and no offset, ready for the next one.
  expect([m_img_icon0.alpha, m_img_icon0.offsetX]).toEqual([1, 0]);
});

test("a dig at the crack costs its tool; without one the player is told", async () => {
  // One tool is enough for the first dig, so the second visit finds none.
  const { camp } = await atCamp({ ...GROWN, stock: { 214: 1 } });
  await visit(camp, "m_comp_difeng");
  await until(() => DC.getItemCostNum(214) === 0);
  await visit(camp, "m_comp_difeng");
  expect(textsOnScreen().join()).toContain("不足，无法挖掘！");
});

test("a find of the crack that meets another window is told over that", async () => {
  const { camp } = await atCamp({ ...GROWN, stock: { 214: 1 } });
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQMailView);
  await opened(UINameConst.VQMailView);
  const floating = vi.spyOn(DC, "floatInv2");
  // Called directly, because the mail window covers the camp and a tap would not reach the
  // building.
  camp.onClickDifeng();
  await until(() => floating.mock.calls.length > 0);
});

test("with one land's crack dug out, the camp digs on at the next", async () => {
  const { camp, player } = await atCamp({ ...GROWN, stock: { 214: 2 } });
  // Takes the first two lands that can still be dug, in the order of reachedLands.
  const [first, second] = reachedLands(DC.selfVo).filter((land) => VQDifengCtr.ins.canDig(land));
  const { layers } = crackOf(DC.selfVo, first)!;
  // The first crack is finished on the server by hand; the client learns of it only from the
  // request that follows.
  Object.assign(cavesOf(player)[first], { layer: layers, doorAttackCount: 99 });
  GSMIns.send(eCmdType.getWaNew);
  await until(() => !VQDifengCtr.ins.canDig(first));
  await visit(camp, "m_comp_difeng");
  // One of two tools is left and the second land has counted the dig, so the tool was spent there
  // and not on the finished crack.
  expect([DC.getItemCostNum(214), cavesOf(player)[second].digs]).toEqual([1, 1]);
});

test("digs at the crack lead down to a find, which is shown and paid", async () => {
  const { camp } = await atCamp({ ...GROWN, stock: { 214: 200 } });
  const finds = UINameConst.VQDiFengDiscoveryEventsView;
  // The mask appears with a find and ends the loop. The limit of 200 equals the stock of tools, so
  // the digs cannot run out of them first.
  for (let digs = 0; digs < 200 && !camp.ui.m_effect_mask.visible; digs++)
    await visit(camp, "m_comp_difeng");
  await opened(finds);
  await tapThrough("去看看", "谁的铲子", "收下");
  const search = await opened(UINameConst.VQDiFengDiscoverGouTouJinView);
  await play(2000);
  tap(search.ui.m_pos);
  await play(1500);
  const found = Object.keys(VQDifengCtr.ins.getCurSelectWaData()?.event ?? {});
  // If there were no data the list would be empty and differ from `[true]`, so a missing find
  // fails here too.
  expect(found.map((id) => VQDifengCtr.ins.isCompleted(Number(id)))).toEqual([true]);
});

test("the dog rests, runs on, and stays where he has died", async () => {
  const { camp } = await atCamp();
  const dog = camp.panel.m_dog;
  const start = dog.x;
  // One second lies well within his rest of three.
  await play(1000);
  expect(dog.x).toBe(start);
  await until(() => dog.x !== start);
  // Replacing the method is enough, because the dog asks for his condition on every frame.
  VQDogHouseCtrl.ins.dataMgr.getDogState = () => VQDogCondition.Die;
  await play(100);
  const end = dog.x;
  // Six seconds are longer than a rest, so a dog who was merely resting would have run on by then.
  await play(6000);
  expect(dog.x).toBe(end);
});

test("a timed box calls in its last hour, and opens by itself if nobody shelves it", async () => {
  const [BAMBOO, COPPER, SILVER] = [311, 312, 313];
  const game = await atCamp({
    ...GROWN,
    stock: { [BAMBOO]: 1 },
    // From a time when boxes had no end.
    prepare: ({ data }) => void data.bagData.itemArr.push(ItemGS2C.of(SILVER, 1)),
  });
  const { server, player, camp } = game;
  // Makes the first bamboo box two minutes older than the boxes granted next.
  await moveClock(server, 120);
  const more = [BAMBOO, COPPER].map((id): ItemPair => [id, 1]);
  player.send(grant(player, more, enumInvZ7Z8Str.floatingText));
  // Of three days this leaves the later boxes 61 minutes and the first bamboo 59, so that one
  // alone is in its last hour.
  await moveClock(server, 3 * SECONDS_PER_DAY - 61 * 60);
  await visit(camp, "m_comp_store");
  const { ui } = await opened(UINameConst.VQMainCampsiteBagView);
  const dots = () => ui.m_list.cells.map((cell) => [cell.cfgId, cell.m_red.visible]);
  const calls = () => VQReddotManager.ins.getReddotCount(VQReddotConst.campsiteBagDiscount);
  expect(calls()).toBe(1);
  await tapThrough("限时");
  const others = [SILVER, COPPER, BAMBOO].map((id) => [id, false]);
  // The two bamboo boxes tie in their order and go by their end, the older one first.
  expect(dots()).toEqual([...others.slice(0, 2), [BAMBOO, true], [BAMBOO, false]]);

  // The older box leaves the bag for the shelf, and its call goes with it.
  PartnerMgr.ins.placeBox(0, BAMBOO);
  await play(100);
  expect([dots(), calls()]).toEqual([others, 0]);
  expectSameStock(player);
  await moveClock(server, 120);
  // Two minutes more bring the remaining copper and bamboo from 61 to 59 minutes. Silver has no
  // end and stays quiet.
  expect(calls()).toBe(2);
  expect(dots()).toEqual([SILVER, COPPER, BAMBOO].map((id) => [id, id !== SILVER]));

  const after = await restartServer(game);
  // The hour runs out after a restart, so the ends of the boxes must have been stored.
  await moveClock(after.server, 3600);
  expect([dots(), calls()]).toEqual([[[SILVER, false]], 0]);
  expectSameStock(after.player);
  const finds = DC.selfVo.mailData.mailArr.filter(({ mailCfgId }) => mailCfgId === 1804);
  // One mail is expected for the two boxes together, with its bonus not yet taken.
  expect(finds.map(({ isGetBonus }) => isGetBonus)).toEqual([enumStatus.kelingqu]);
});

// What counts is crossing the line of the circle, not lying within it: from (1, 0) to (0, 2) both
// ends are inside and the answer is false. A segment without length gives false even on the circle
// itself.
test.each<[from: Spot, to: Spot, meets: boolean]>([
  [[0, 0], [9, 0], true],
  [[-9, 5], [9, 5], true],
  [[1, 0], [0, 2], false],
  [[5, 0], [5, 0], false],
  [[6, 0], [9, 0], false],
])("the segment %j to %j meets the circle of radius 5: %s", (from, to, meets) => {
  expect(isLineIntersectingCircle(from, to, [0, 0], 5)).toBe(meets);
});

test("a ring's point draws its angle before its ratio", () => {
  const { source } = chance;
  // A quarter turn at half of the way from 10 to 30 gives (0, 20). Drawn in the other order, the
  // same lots would give half a turn at 15, which is (-15, 0).
  const lots = [0.25, 0.5];
  chance.source = () => lots.shift() ?? 0;
  const point = generateRandomCoordinatesHelper(10, 30);
  // Put back before the check, so that a failure does not leave the emptied lots to later tests.
  chance.source = source;
  expect(point.map(Math.round)).toEqual([0, 20]);
});
