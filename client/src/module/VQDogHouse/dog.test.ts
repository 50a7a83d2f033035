/*
 * Plays the dog's home from both ends: client windows are tapped while a game server runs beside
 * them, and the tests compare the screen, the client's record and the server's record. Most tests
 * begin with atHome, which starts a game, jumps to the home and returns both sides. Then they act
 * by taps, by VQDogNet or directly on the server, wait with until or opened, and compare. Two
 * clocks matter: play lets the game run on, while moveClock moves the server's time by seconds. A
 * few tests need no window and ask the rules or the map directly.
 */
import { expect, test, vi } from "vitest";
import {
  canTap,
  drag,
  stage,
  tap,
  tapText,
  textsOnScreen,
  type UIObject,
} from "../../../../engine";
import { Chance } from "../../../../engine/core";
import { linesIn } from "../../../../server/features/chat/lines";
import { dogOf } from "../../../../server/features/dog";
import { raiseIntimacy } from "../../../../server/features/dog/needs";
import { befriend } from "../../../../server/features/friends/ties";
import { foundGuild, joinGuild } from "../../../../server/guilds";
import { giveMainTask, grant, openEarnedFunctions, standAt } from "../../../../server/players";
import { loadTables } from "../../../../tables";
import { play, until } from "../../../../testing/bench";
import { ask, connectRival } from "../../../../testing/commands";
import { heard, notices } from "../../../../testing/heard";
import { moveClock, restartServer } from "../../../../testing/server";
import { startGame, type StartOptions } from "../../../../testing/startGame";
import { opened } from "../../../../testing/walking";
import { stockOf } from "../../../message/applyInventory";
import { eCmdType, toJson } from "../../../message/commands";
import {
  DogDiaryAction,
  DogFoodAction,
  DogHomeAction,
  DogTalkEm,
  enumChatType,
  enumInvZ7Z8Str,
  FunctionOpenType,
  PartnerDataSource,
  PopupType,
  ServerCounter,
  VQFurnitureType,
} from "../../../message/enums";
import { ItemGS2C } from "../../../message/game/ItemGS2C";
import { VQ_PartnerData } from "../../../message/vq/VQPartnerMsg";
import { FURNITURE_PAPER } from "../../../res/ui/VQDogHouseView";
import { DC, GSMIns } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { SoundUtils } from "../../manager/SoundUtils";
import {
  type ItemPair,
  VQAdventureTbl,
  VQPartnerInteractDiaryTbl,
  VQPartnerInteractIntimacyTbl,
} from "../../tbl";
import { ItemMgr } from "../item/ItemMgr";
import { JumpView } from "../jump/JumpView";
import { contentOf } from "../VQAdventure/rules";
import { FriendMgr } from "../VQFriend/FriendMgr";
import { feedingCalls, furnitureFlags, homeCalls } from "./calls";
import { HouseMap } from "./HouseMap";
import { dogSettings, MOST_MOOD } from "./rules";
import { VQDogHouseCtrl } from "./VQDogHouseCtrl";
import { VQDogMoveProxy } from "./VQDogMoveProxy";
import { VQDogNet } from "./VQDogNet";
import { VQDogBubble, VQDogCondition, VQDogEvent, VQDogState } from "./VQDogTypes";
import { WheelState } from "./VQDogTurntableView";

/**
 * The stock from which the expected numbers below are reckoned: one meal of 701 leaves 8, waking
 * him with 3 of 702 after a gift of 4 leaves 10, ten turns leave 2 of 130. Whoever changes an
 * amount here has to change those as well.
 */
const GROWN: StartOptions = {
  cLv: 13,
  chapter: 22,
  stock: { 701: 9, 702: 9, 705: 1, 713: 1, 130: 12 },
};
const HOUR = 3600;
const LAST_FOOD = 706;

/**
 * A function and not a constant: the record is looked up at each use, so a test that restarts the
 * server or loses the line does not go on reading an object from before.
 */
const dog = () => DC.selfVo.vq_partner;
/**
 * Closes whatever lies on top, so two calls in a row take off two windows, the upper one first.
 */
const closeWindow = async () => {
  FGUIManager.ins.closePanel(FGUIManager.ins.topPageName);
  await play(500);
};

/**
 * Options replace GROWN as a whole and are not merged with it; a test that wants to add to it has
 * to spread it. `house` is the inner part of the window, with the figure, the furniture and the
 * state machine.
 */
async function atHome(options = GROWN) {
  const game = await startGame(options);
  JumpView.jump(1217);
  const home = await opened(UINameConst.VQDogHouseView);
  await play(300);
  return { ...game, home, house: home.ui.m_house };
}

// The final wait is the assertion. It can come true only if the opening is made good once the line
// is back, without any further step by the player.
test("he moves in although the line was lost just as his home opened", async () => {
  const { player, network } = await startGame(GROWN);
  // Server and client each have a record of the dog. Both are closed first, because a home that is
  // open on either side would not show that the opening was sent and answered.
  for (const record of [player.data.vq_partner, dog()]) record.isOpenInteract = false;
  VQDogHouseCtrl.ins.setOpenState(FunctionOpenType.Dog, true);
  // No await stands between the opening and the cut, so the test leaves the client no time to
  // finish before the line is gone.
  network.cut();
  await until(() => dog().isOpenInteract);
});

// This player does not start from GROWN and is given no stock, so the food for the meal has to
// come out of the parcel. Each wait guards the next tap: a window still on its way could not take
// it. The last wait, for the button that hands out the reward, is the assertion.
test("the task line's first meal: from the task by taps, with the food of the first parcel, to its reward", async () => {
  await startGame({
    player: "created",
    chapter: 4,
    prepare(player) {
      standAt(player, 4, 6);
      openEarnedFunctions(player, player.server.now);
      giveMainTask(player, 1015);
    },
  });
  await until("前往");
  tapText("前往");
  const home = await opened(UINameConst.VQDogHouseView);
  await play(800);
  const { m_box_reward: box } = home.ui.m_house;
  tap(box.m_body);
  await until("跳过");
  tapText("跳过");
  // Either food will do, so the test does not depend on which of them the parcel holds.
  await until(() => DC.getItemCostNum(701) > 0 || DC.getItemCostNum(702) > 0);
  const gift = await opened(UINameConst.VQGetRewardView);
  await play(1500);
  tap(gift.ui.m_mask);
  await play(800);
  tap(home.ui.m_btn_feed);
  const feeding = await opened(UINameConst.VQDogFeedView);
  await play(500);
  tap(feeding.ui.m_btn_feed);
  await until(() => dog().fNum === 1);
  tap(feeding.ui.m_btn_back);
  await play(500);
  tap(home.ui.m_btn_back);
  await play(800);
  await until("领取");
});

// Follows one meal through all the places that book it, then uses up a food, then restarts. Two
// meals of 10 points each are given, so the belly has to stand 20 above its start at the end, and
// the count of meals at 2.
test("he is fed at home: his belly, the stock, the tasks and a restart all know of it", async () => {
  const game = await atHome();
  const { home, player } = game;
  // Before the first meal the counter may have no entry yet; that counts as 0, so that the
  // difference can still be taken.
  const fed = () => player.data.achieveData.getType1One(ServerCounter.DogFed, 0)?.[0]?.val ?? 0;
  const [satiety, before] = [dog().sNum, fed()];
  tap(home.ui.m_btn_feed);
  const feeding = await opened(UINameConst.VQDogFeedView);
  await play(400);
  expect(home.ui.m_house.m_dog.visible).toBe(false); // he is in the feeding window
  // What he finds meanwhile leaves the amount that is set.
  const { m_amount } = feeding.ui;
  m_amount.value = 3;
  player.send(grant(player, [[713, 1]], enumInvZ7Z8Str.floatingText));
  await play(200);
  expect(m_amount.value).toBe(3);
  // Back to a single portion, on which the expected 8 left of 9 and the 10 points of satiety rest.
  m_amount.value = 1;
  tap(feeding.ui.m_btn_feed);
  await until(() => dog().sNum > satiety);
  expect([dog().sNum - satiety, DC.getItemCostNum(701), fed() - before]).toEqual([10, 8, 1]);
  await until("32/100");
  // The last of a food makes room for the next one.
  player.send(grant(player, [[LAST_FOOD, 1]], enumInvZ7Z8Str.floatingText));
  await play(1200);
  FGUIManager.ins.closePanel(UINameConst.VQGetRewardView.uiName);
  await play(600);
  const { m_list, m_name } = feeding.ui;
  const name = ItemMgr.getItemName(LAST_FOOD);
  tap(m_list.cells.find(({ m_item }) => m_item.cfgId === LAST_FOOD)!);
  tap(feeding.ui.m_btn_feed);
  await until(() => DC.getItemCostNum(LAST_FOOD) === 0);
  // With its only piece eaten, the chosen food must give way to another; the changed name shows
  // that the choice has moved on.
  await until(() => m_name.text !== name);
  // Tapped once more, a chosen food that has run out tells where it is had.
  await play(400);
  const [lacking] = m_list.cells.filter((cell) => cell.m_item.grayed);
  // The first tap chooses the food that has run out, the second one asks for more of it. Only the
  // second may open the ways to get it.
  tap(lacking.m_item);
  await play(400);
  tap(lacking.m_item);
  await until("获取途径");
  await restartServer(game);
  await until(() => dog().fNum === 2);
  expect(dog().sNum).toBe(satiety + 20);
});

// No game is started, so the tables have to be loaded by hand. A precision of one digit allows a
// deviation below 0.05: the 1000 strokes of 1 point must bring between 1200 and 1300 in all. The
// seed makes the chance the same in each run.
test("in the best of moods even strokes bring him closer by a quarter more", () => {
  loadTables();
  const stroked = Object.assign(new VQ_PartnerData(), { moodNum: 90 });
  const chance = new Chance().seed(1);
  for (let stroke = 0; stroke < 1000; stroke++) raiseIntimacy(stroked, 1, chance);
  expect(stroked.iNum / 1000).toBeCloseTo(1.25, 1);
});

// Hunger, illness and fainting are reached by the server's clock alone. Both the condition that is
// reckoned and the state in which the figure is shown are compared, since one could change without
// the other.
test("left alone he starves, falls ill, faints, and is woken for his price", async () => {
  const { server, player, home, house } = await atHome();
  const { dataMgr } = VQDogHouseCtrl.ins;
  // The hours add up over the calls: 6, then 54, then 222 since the start. The pause afterwards
  // gives the client time to hear of it and the figure time to change its state.
  const stateAfter = async (hours: number) => {
    await moveClock(server, hours * HOUR);
    await play(2500);
    return [dog().sNum, dataMgr.getDogState(), house.fsm.getCurrentState()];
  };
  // What he does while he is merely hungry is left open; illness and fainting each have a state
  // that must be reached.
  expect(await stateAfter(6)).toEqual([0, VQDogCondition.Hungry, expect.anything()]);
  expect(await stateAfter(48)).toEqual([0, VQDogCondition.Ill, VQDogState.Ill]);
  expect(await stateAfter(7 * 24)).toEqual([0, VQDogCondition.Die, VQDogState.Die]);
  // Whoever comes back after days finds him in his bed too.
  const { x, y } = house.m_dog;
  home.onClosePanel();
  await play(600);
  JumpView.jump(1217);
  // A new window has been opened, so from here on `ui` has to be used; `home` and `house` belong
  // to the one that was closed.
  const { ui } = await opened(UINameConst.VQDogHouseView);
  await play(600);
  expect([ui.m_house.m_dog.x, ui.m_house.m_dog.y]).toEqual([x, y]);
  // The 9 in stock become 13, and the price is 3: hence "13/3" on the screen, and 10 left once he
  // is awake.
  player.send(grant(player, [[702, 4]]));
  await until("13/3");
  FGUIManager.ins.closePanel(UINameConst.VQGetRewardView.uiName);
  await play(500);
  tapText("叫醒他");
  await until("是否消耗肉骨头x3复活狗子？");
  await play(500);
  tapText("确定");
  // Waits for both sides, the condition and the figure, because the figure may follow the record a
  // little later.
  await until(() => !dataMgr.isDie && ui.m_house.fsm.getCurrentState() === VQDogState.Idle);
  expect([dog().sNum, DC.getItemCostNum(702)]).toEqual([50, 10]);
  expect(textsOnScreen()).not.toContain("叫醒他");
});

// Record and stock are set on the client only, and the two questions are asked at once, so no
// answer of the server comes between.
test("the dog calls for what his master can do for him, and plays only with something in his belly", async () => {
  await startGame(GROWN);
  // Each call replaces the whole stock and sets the listed fields again, so one case leaves
  // nothing of these behind for the next. `state` is assigned last and wins over the defaults.
  // With five events in haArr, only his health and the food decide whether the home calls.
  const callsWith = (state: Partial<VQ_PartnerData>, ...stock: [number, number][]) => {
    DC.selfVo.bagData.itemArr = stock.map(([id, count]) => ItemGS2C.of(id, count));
    Object.assign(dog(), { haArr: [1, 1, 2, 6, 7], dieTime: 0, giTime: 0, fnArr: [1, 10] }, state);
    return [feedingCalls(), homeCalls()];
  };
  // In order: a full dog plays and needs nothing; a hungry one without food does neither; with
  // food both call. Fainted, he is helped neither by food 701 nor by medicine 705, but by 3 of
  // 702, his price. Even then the home does not call, as homeCalls ends early for a fainted dog.
  expect([
    callsWith({ sNum: 80 }),
    callsWith({ sNum: 0 }),
    callsWith({ sNum: 0 }, [701, 1]),
    callsWith({ sNum: 0, dieTime: 1 }, [701, 1], [705, 1]),
    callsWith({ sNum: 0, dieTime: 1 }, [702, 3]),
  ]).toEqual([
    [false, true],
    [false, false],
    [true, true],
    [false, false],
    [true, false],
  ]);
});

// Four portions at once must stop at 50, while a healthy dog holds 100. The one piece of medicine
// in GROWN is then used up, so the window has to find food to propose by itself.
test("an ill dog eats little until he has had his medicine", async () => {
  const { server, home } = await atHome();
  await moveClock(server, 55 * HOUR);
  await play(1500);
  expect(VQDogHouseCtrl.ins.dataMgr.isIll).toBe(true);
  VQDogNet.satietyFood(DogFoodAction.Feed, "[[702,4]]");
  await until(() => dog().sNum === 50);
  // It is what the feeding screen proposes, and afterwards food again.
  tap(home.ui.m_btn_feed);
  const { ui } = await opened(UINameConst.VQDogFeedView);
  await play(400);
  // Nothing is chosen before this tap. That giTime falls to 0 shows that the medicine was what the
  // window had proposed.
  tap(ui.m_btn_feed);
  await until(() => dog().giTime === 0);
  await play(1200);
  expect([VQDogHouseCtrl.ins.dataMgr.isIll, ui.m_name.text]).toEqual([false, "狗粮"]);
});

// Two gestures that begin alike are told apart. Resting for a while and drifting by 40 still
// counts as a tap, which shows his buttons and leaves him idle; being carried to the bed hides
// them and starts his rest.
test("a thumb that rests on him and drifts has tapped him; one that leaves him carries him to his bed, and he gets up by himself", async () => {
  const { house } = await atHome();
  const { m_dog: figure } = house;
  const body = figure.m_body.localToGlobalRect();
  const [thumbX, thumbY] = [body.x + body.width / 2, body.y + body.height / 2];
  stage.input.press(thumbX, thumbY);
  await play(500);
  stage.input.move(thumbX + 40, thumbY);
  stage.input.release(thumbX + 40, thumbY);
  expect([figure.m_c1.selectedIndex, house.fsm.getCurrentState()]).toEqual([1, VQDogState.Idle]);
  const { x, y } = house.furnitureArr[0];
  // drag takes a distance and not a target, so his own position is subtracted from that of the
  // bed; 40 less in height aims a little above the bed's point.
  drag(figure.m_body, x - figure.x, y - figure.y - 40);
  // His buttons stay behind.
  expect([figure.m_c1.selectedIndex, house.fsm.getCurrentState()]).toEqual([
    0,
    VQDogState.Interact,
  ]);
  // Neither a late event of the dragging nor his bubble may pull him out of bed; the state has to
  // be the same after both.
  house.fsm.triggerEvent(VQDogEvent.DRAGGING_DOG);
  house._onBubble();
  await play(100);
  expect(house.fsm.getCurrentState()).toBe(VQDogState.Interact);
  // Long enough for the rest to end. No event is sent here, so he must leave the state on his own.
  await play(30_000);
  expect(house.fsm.getCurrentState()).not.toBe(VQDogState.Interact);
});

// After five hours his heart is on offer. He is then sent to bed by an event instead of a drag,
// and the bubble must still be there, still take a tap, and be gone afterwards without waking him.
test("on his bed he still hands over his heart, and asks for nothing else", async () => {
  const { house, server } = await atHome();
  const { m_dog: figure, fsm } = house;
  await moveClock(server, 5 * HOUR);
  await until(() => figure.bubbleType === VQDogBubble.Friendship);
  fsm.triggerEvent(VQDogEvent.TO_MOVE, { furniture: VQFurnitureType.Bed });
  await until(() => fsm.getCurrentState() === VQDogState.Interact);
  expect(figure.m_c3.selectedIndex).toBe(1);
  tap(figure.m_bubble);
  // t_iNum is the closeness that waits to be collected; at 0 the heart has been handed over and
  // booked.
  await until(() => dog().t_iNum === 0);
  expect([fsm.getCurrentState(), figure.m_c3.selectedIndex]).toEqual([VQDogState.Interact, 0]);
});

test("tapped on his way, he stops and falls silent, with his buttons in reach", async () => {
  const { home, house } = await atHome();
  const { m_dog: figure, fsm } = house;
  const { x, y, width, height } = figure.m_body.localToGlobalRect();
  // Moves the whole home so that his body comes to about 40 from the left edge, where buttons
  // beside him could fall off the screen.
  drag(home.ui.m_house, 40 - x, 300 - y);
  await play(300);
  fsm.triggerEvent(VQDogEvent.TO_MOVE, { furniture: VQFurnitureType.Bed });
  house.say(DogTalkEm.Bored);
  await play(20);
  // Measured again, because the home has been moved and he has set out since; the place from
  // before would miss him. His size can be used again.
  const body = figure.m_body.localToGlobalRect();
  stage.input.press(body.x + width / 2, body.y + height / 2);
  stage.input.release(body.x + width / 2, body.y + height / 2);
  // Said once more after the tap: he has to stay silent even when new words come while his buttons
  // are open. Stroking him ends the silence.
  house.say(DogTalkEm.Bored);
  await play(800);
  expect([fsm.getCurrentState(), figure.m_talk.visible]).toEqual([VQDogState.Idle, false]);
  expect(figure.m_interactComp.localToGlobalRect().x).toBeGreaterThan(0);
  tap(figure.m_pet);
  await until(() => figure.m_talk.visible);

  // Beyond the edge behind the wheel: the sign that leads to him leaves it free.
  const { m_turntable: wheel } = house;
  // Places the home so that the wheel's origin lies at 120 across and 1300 down. At a scale of 1,
  // a figure 400 to the left of the wheel then stands at -280, outside the screen, and the sign
  // that leads to him has to appear.
  house.setXY(120 - wheel.x * house.scaleX, 1300 - wheel.y * house.scaleY);
  figure.setXY(wheel.x - 400, wheel.y + 60);
  await play(20);
  // Compared in screen coordinates, because the sign belongs to the window and the wheel to the
  // scaled home inside it.
  const isOver = (thing: UIObject) =>
    home.ui.m_bubble.localToGlobalRect().intersects(thing.localToGlobalRect());
  expect([home.ui.m_bubble.visible, isOver(wheel)]).toEqual([true, false]);
  // Beyond the upper corner: the buttons there do not hide it.
  figure.setXY(house.width, 0);
  await play(20);
  expect([home.ui.m_bubble.visible, isOver(home.ui.m_btn_share)]).toEqual([true, false]);
});

// The finger stays down while he falls ill. Moving and releasing it afterwards must have no
// effect: he ends exactly at the bed's place, not where the finger let go.
test("whoever falls ill in the hand lies in his bed", async () => {
  const { house } = await atHome();
  const { x, y, width, height } = house.m_dog.m_body.localToGlobalRect();
  const [thumbX, thumbY] = [x + width / 2, y + height / 2];
  stage.input.press(thumbX, thumbY);
  stage.input.move(thumbX + width, thumbY);
  expect(house.fsm.getCurrentState()).toBe(VQDogState.DraggingIn);
  // Only the client's record is set, which is enough to make the figure change in the middle of
  // the drag.
  dog().giTime = 1;
  await until(() => house.fsm.getCurrentState() === VQDogState.Ill);
  stage.input.move(thumbX, thumbY + height);
  await play(100);
  stage.input.release(thumbX, thumbY + height);
  const [bed] = house.furnitureArr;
  expect([house.m_dog.x, house.m_dog.y]).toEqual([bed.x, bed.y]);
});

// One path through the furniture window: the empty place is refused, a piece is unlocked with its
// item, placed, and a better one is merely looked at. The stock holds the item for both pieces, so
// that it is his closeness and not a missing item that bars the better one.
test("furniture is unlocked with its item, placed, and seen in the home after a restart", async () => {
  const game = await atHome({
    ...GROWN,
    stock: { ...GROWN.stock, 714: 1 },
    // Set before the client reads it. `void` drops the value of the assignment, since prepare
    // returns nothing.
    prepare: ({ data }) => void (data.vq_partner.iLv = 3),
  });
  const { home, house } = game;
  // He stands beside it, and its name is still its own.
  const { x, y, width, height } = house.m_compendiumBtn.m_title.localToGlobalRect();
  expect(stage.tappedAt(x + width / 2, y + height / 2)).not.toBe(house.m_dog.m_body);
  const { m_dog } = house;
  m_dog.say(DogTalkEm.Hungry);
  expect(m_dog.m_talk.visible).toBe(true);
  tap(home.ui.m_furnitureBtn);
  const shop = await opened(UINameConst.VQDogFurnitureView);
  await play(500);
  m_dog.say(DogTalkEm.Hungry); // his words would lie over the piece
  expect([canTap(m_dog.m_body), m_dog.m_talk.visible]).toEqual([false, false]);
  // The titles of the pieces with a red dot, that is, those that could be unlocked right now.
  // Names instead of a count show in a failure which piece called wrongly.
  const calling = () =>
    shop.ui.m_list.cells.filter(({ m_red }) => m_red.visible).map(({ m_title }) => m_title.text);
  tapText("桌子");
  await play(400);
  expect(calling()).toEqual(["小茶几"]);
  tapText("摆上"); // the place is still empty
  await until("挑一件家具来摆");
  // The first tap chooses the piece, the second one unlocks it. This uses up the only 713, after
  // which no piece may call any more.
  for (const text of ["小茶几", "解锁"]) {
    tapText(text);
    await play(400);
  }
  await until("摆上");
  expect(calling()).toEqual([]);
  tapText("摆上");
  await until(() => dog().hfArr[VQFurnitureType.Table] === 21);
  expect([DC.getItemCostNum(713), shop.ui.m_btn_ok.grayed]).toEqual([0, true]);
  // The wood for the better one is there too, but he would not have it yet.
  tapText("八仙桌");
  // Choosing a piece shows it in the home before it is owned. The record is then fetched anew, and
  // this answer must not put the placed table back while the player is still looking.
  const shown = () => house.furnitureArr[1].m_icon.icon;
  const looked = shown();
  VQDogNet.partnerInteractRecord();
  await play(400);
  expect([looked, shown()]).toEqual([expect.stringContaining("八仙桌"), looked]);
  expect([DC.getItemCostNum(714), shop.ui.m_btn_ok.grayed, furnitureFlags()[1]]).toEqual([
    1,
    true,
    0,
  ]);
  await closeWindow();
  await restartServer(game);
  expect(VQDogHouseCtrl.ins.dataMgr.checkFurnitureCanUse(VQFurnitureType.Table)).toBe(true);
  // The preview ended with the window; what is seen after the restart comes from the placed piece.
  expect(house.furnitureArr[1].m_icon.visible).toBe(true);
});

// Steps through the places with the button to the right. The numbers of the failing ones are
// collected instead of stopping at the first, so one run names them all.
test("every place of his furniture is seen above the paper, and none is hidden by another", async () => {
  const { home, house } = await atHome(GROWN);
  tap(home.ui.m_furnitureBtn);
  const { ui } = await opened(UINameConst.VQDogFurnitureView);
  const paper = ui.height - FURNITURE_PAPER;
  const hidden: number[] = [];
  for (const [no, place] of house.furnitureArr.entries()) {
    if (no > 0) tap(ui.m_btn_right);
    await play(500);
    if (place.localToGlobal(0, 0).y > paper) hidden.push(no);
    // A place lower on the screen hides one behind it if it is less than 140 below and less than
    // 100 to the side. For a place at (500, 600), one at (560, 700) hides it, one at (560, 750)
    // does not. Demanding a greater y also keeps a place from hiding itself.
    const hides = (other: typeof place) =>
      other.y > place.y && other.y - place.y < 140 && Math.abs(other.x - place.x) < 100;
    if (house.furnitureArr.some(hides)) hidden.push(no);
  }
  expect(hidden).toEqual([]);
});

// The figure is put on each resting place in turn and measured without a wait between, so he
// cannot walk off. Covering an edge is allowed; only the middle, where a finger aims, has to be
// free of his body and his bubble.
test("where he rests, neither he nor what he asks for covers the middle of what is tapped", async () => {
  const { house } = await atHome();
  const { m_dog: hound, m_turntable, m_compendiumBtn, m_furniture1, m_box_reward } = house;
  const things = [m_turntable, m_compendiumBtn, m_furniture1.m_diaryBtn, m_box_reward.m_body];
  const covered = house.moves._idlePosArr.filter(({ x, y }) => {
    hound.setXY(x, y);
    return [hound.m_body, hound.m_bubble].some((part) => {
      // All bounds are taken within the house, so that the two rectangles can be compared whatever
      // the home's scale and position.
      const rect = part.boundsIn(house);
      return things.some((thing) => {
        const { x: left, y: top, width, height } = thing.boundsIn(house);
        return rect.contains(left + width / 2, top + height / 2);
      });
    });
  });
  expect(covered).toEqual([]);
});

// The window is closed before it has opened. The home has then already changed its mode for it and
// must find its own way back; that it follows a drag by the full 60 shows that it is in use again.
test("furniture whose screen does not come leaves the home as it was", async () => {
  const { home } = await atHome();
  tap(home.ui.m_furnitureBtn);
  FGUIManager.ins.closePanel(UINameConst.VQDogFurnitureView.uiName);
  await until(() => home.ui.m_mode.selectedIndex === 0);
  const { x } = home.ui.m_house;
  drag(home.ui.m_house, -60, 0);
  expect(home.ui.m_house.x).toBe(x - 60);
});

// The stock holds coins and nothing else. The thing in cell 7 is refused at level 1 although there
// are coins; the one in cell 4 costs 40, so 90 become 50, both in the stock and in the purse on
// the screen.
test("his shop sells for his coins, and the better things only to a close friend", async () => {
  const { home } = await atHome({
    ...GROWN,
    stock: { WBB: 90 },
    prepare: ({ data }) => void (data.vq_partner.iLv = 1),
  });
  tap(home.ui.m_btn_shop);
  const { ui } = await opened(UINameConst.VQDogShopView);
  await play(500);
  tap(ui.m_list.cellAt(7)!.m_btn_buy); // the little table
  await until("亲密2级");
  tap(ui.m_list.cellAt(4)!.m_btn_buy);
  await until(() => DC.getItemCostNum(711) === 1);
  expect([DC.getItemCostNum("WBB"), ui.m_purse.text]).toEqual([50, "50"]);
  await until("已售完");
});

// A piece counts as present in two ways: as an item in the stock, or as furniture already
// unlocked. Both have to stop a second one, and the test goes through one after the other.
test("of each piece of his home one is enough: his shop sells no second, and takes what comes again", async () => {
  const { home, player } = await atHome({ ...GROWN, stock: { 711: 1, 733: 1, WBB: 500 } });
  const held = () => [711, 733, "WBB"].map((key) => DC.getItemCostNum(key));
  // Set on both sides, so that client and server agree on the level and only the piece already
  // owned can refuse the purchase.
  player.data.vq_partner.iLv = dog().iLv = 1;
  tap(home.ui.m_btn_shop);
  const { ui } = await opened(UINameConst.VQDogShopView);
  await play(500);
  tap(ui.m_list.cellAt(4)!.m_btn_buy); // the mat
  await until("家里有了");
  expect(held()).toEqual([1, 1, 500]);

  // Gives one more of each piece and returns what is held afterwards. Both are already there, so
  // they turn into coins: 500 become 580, 40 on average for each.
  const won = async () => {
    player.send(
      grant(
        player,
        [711, 733].map((item): ItemPair => [item, 1]),
      ),
    );
    VQDogNet.homeInteract(DogHomeAction.Events);
    await play(500);
    return held();
  };
  expect(await won()).toEqual([1, 1, 580]);
  // Unlocking uses up the mat. Its stock is then 0, yet the next one still turns into coins, as
  // 580 becoming 660 shows.
  VQDogNet.homeInteract(DogHomeAction.UnlockFurniture, 12);
  await until(() => dog().fIdArr.includes(12));
  expect(await won()).toEqual([0, 1, 660]);
});

// The 12 tickets become 2, and the 10 turns are credited towards the gift. The gift takes 3 of
// them, so 7 remain for the next one instead of being lost.
test("ten turns of the wheel cost ten tickets, count towards the gift, and are booked once", async () => {
  const { house, player } = await atHome();
  house.m_turntable.fireClick();
  const wheel = await opened(UINameConst.VQDogTurntableView);
  await play(400);
  // Whoever runs out of tickets buys them here.
  expect(wheel.ui.m_top.cells[0].m_add.visible).toBe(true);
  const said = notices();
  tap(wheel.ui.m_box);
  expect([wheel.ui.m_box.grayed, said]).toEqual([
    true,
    [expect.stringMatching(/再转3次有礼：.+x/)],
  ]);
  // Read from the screen and not from the record: the display must hold back the winnings until
  // the result is shown, or it would give them away during the turn.
  const purse = () => wheel.ui.m_top.cells[1].m_count.text;
  const before = purse();
  tap(wheel.ui.m_btn_ten);
  await until(() => wheel.state === WheelState.Turning);
  expect(wheel.ui.m_btn_ten.grayed).toBe(true);
  await play(600);
  expect(purse()).toBe(before); // the jade that has been drawn comes with the result
  const { ui } = await opened(UINameConst.VQDogTurntableLotteryView);
  expect(purse()).not.toBe(before);
  expect([DC.getItemCostNum(130), dog().ptAddNum]).toEqual([2, 10]);
  // Client and server have to agree; a prize added both with the result and with the stock would
  // show as a difference here.
  expect(DC.getItemCostNum("WBB")).toBe(player.data.currency.WBB);
  expect(ui.m_btn_ten.grayed).toBe(true);
  await play(1500);
  expect([ui, wheel.ui].map(({ m_btn_ten }) => m_btn_ten.grayed)).toEqual([false, false]);
  // As many to its left as to its right.
  const shown = ui.m_slot3.parent!.children.filter(
    (one) => one.name?.startsWith("slot") && one.visible,
  );
  // Distances to the middle slot cancel out if the slots lie evenly around it: -100, 0 and 100
  // give 0, while 0 and 100 would give 100.
  expect(shown.reduce((sum, { x }) => sum + x - ui.m_slot3.x, 0)).toBe(0);
  tapText("收好");
  await play(500);
  tap(wheel.ui.m_box);
  await until(() => dog().ptAddId === 1);
  expect(dog().ptAddNum).toBe(7);
});

// The listener is set before the window closes, so that a popup started by the closing itself is
// caught. Exactly one may come: none would lose the prize from sight, two would show it twice.
test("who leaves the wheel in mid-turn is shown the prize all the same", async () => {
  const { house } = await atHome();
  house.m_turntable.fireClick();
  const wheel = await opened(UINameConst.VQDogTurntableView);
  await play(400);
  tap(wheel.ui.m_btn_one);
  await until(() => wheel.state === WheelState.Turning);
  const popups = heard(EventName.START_POPUP);
  tap(wheel.ui.m_btn_close);
  await opened(UINameConst.VQGetRewardView);
  expect(popups.map(([, type]) => type)).toEqual([PopupType.Settlement]);
});

test("the wheel remembers that its turning is skipped", async () => {
  const { house } = await atHome();
  // The first round finds the box empty and ticks it, the second one finds it ticked in a window
  // opened anew.
  for (const isKept of [false, true]) {
    house.m_turntable.fireClick();
    const wheel = await opened(UINameConst.VQDogTurntableView);
    await play(400);
    expect(wheel.ui.m_skip.selected).toBe(isKept);
    if (!isKept) tap(wheel.ui.m_skip);
    wheel.close();
    await play(400);
  }
});

// The coins must arrive before the talk is skipped, so leaving in the middle of it costs nothing.
// A second tap during the talk must not be answered with a refusal, as the list of notices shows
// by staying empty.
test("the delivery box is booked as it is opened, and comes again after its time", async () => {
  const { house, server } = await atHome();
  const coins = DC.getItemCostNum("WBB");
  expect(house.m_c3.selectedIndex).toBe(1);
  const said = notices();
  tap(house.m_box_reward.m_body);
  await until(() => DC.getItemCostNum("WBB") === coins + 10);
  house.m_box_reward.m_body.fireClick(); // it stands there until its sender has spoken
  await until("跳过");
  expect(said).toEqual([]);
  tapText("跳过");
  await until(() => house.m_c3.selectedIndex === 0);
  // The box takes eight hours; the five seconds more keep the check off the exact boundary.
  await moveClock(server, 8 * HOUR + 5);
  await play(1500);
  expect(house.m_c3.selectedIndex).toBe(1);
});

// Both offers are taken on the server behind the client's back, so the open home goes on showing
// them. The restart makes the client connect again, and the fresh record has to clear both without
// the window being opened anew.
test("what was taken without an answer is no longer offered in the open home", async () => {
  const game = await atHome();
  const { server, player, house } = game;
  await moveClock(server, 5 * HOUR);
  const offers = () => [house.m_c3.selectedIndex, house.m_dog.bubbleType];
  // Joined to text because two arrays are never equal by ===, even with the same contents.
  await until(() => offers().join() === [1, VQDogBubble.Friendship].join());
  server.act(player, eCmdType.piBox, []);
  server.act(player, eCmdType.piSatietyFood, [4]);
  await restartServer(game);
  await until(() => house.m_c3.selectedIndex === 0);
  expect(house.m_dog.bubbleType).not.toBe(VQDogBubble.Friendship);
});

// Looks at each drawing since the cut and not just at the last one: a short jump to another level
// or an empty belly would add a second value to the set. A set without values would fail as well,
// so the bars must have been drawn at least once.
test("a line that was cut leaves his heart and his belly as they stand", async () => {
  const { home, network, player } = await atHome({
    ...GROWN,
    prepare: ({ data }) => void (data.vq_partner.iLv = 3),
  });
  const shown = vi.spyOn(home.ui.m_friendship, "show");
  const fed = vi.spyOn(home.ui.m_satiety, "setData");
  network.cut();
  await play();
  await until(() => player.connection && !GSMIns.isReconnecting);
  await play(500);
  expect(new Set(shown.mock.calls.map(([level]) => level))).toEqual(new Set([3]));
  expect(new Set(fed.mock.calls.map(([, satiety]) => satiety))).toEqual(new Set([dog().sNum]));
});

// The same window is led through health, illness and fainting while it stays open. In health an
// hour passes and the text has to follow the falling belly; in illness the limit shrinks; after
// fainting the window closes by itself.
test("the feeding window follows his belly and his health: ill he holds less, and fainted he eats nothing", async () => {
  const { home, server } = await atHome();
  tap(home.ui.m_btn_feed);
  const feeding = await opened(UINameConst.VQDogFeedView);
  const { satiety_max, satiety_sick } = dogSettings();
  const holds = (most: number) => feeding.ui.m_expected.text.endsWith(`/${most}`);
  await until(() => holds(satiety_max));
  const before = dog().sNum;
  await moveClock(server, HOUR);
  await until(() => dog().sNum < before);
  await play();
  expect(feeding.ui.m_expected.text).toContain(`饱食 ${dog().sNum} >`);
  expect(feeding.ui.m_btn_feed.grayed).toBe(false);
  // His belly is set to exactly what an ill dog can hold, so he is full and the button has to be
  // gray, although the same amount would leave room in a healthy one.
  Object.assign(dog(), { giTime: 1, sNum: satiety_sick });
  await until(() => holds(satiety_sick));
  expect(feeding.ui.m_btn_feed.grayed).toBe(true);
  dog().dieTime = 1;
  await until(() => feeding.destroyed);
});

// The jump leads to where the player already is, so the home is not built anew. It still has to
// undo what the meal had changed: the hidden figure and the window's mode.
test("whoever is led home past an open meal finds him there, and his buttons", async () => {
  const { home, house } = await atHome();
  tap(home.ui.m_btn_feed);
  await until(() => !house.m_dog.visible);
  JumpView.jump(1217);
  await play(400);
  expect([house.m_dog.visible, home.ui.m_mode.selectedIndex]).toEqual([true, 0]);
});

// The best mood is set on both sides, because the client foretells the gain and the server books
// it. One portion promises 2.5, so four have to bring 10, a whole number in which no rounding can
// hide.
test("a meal brings him as close as is told, and leaves his diary on the table", async () => {
  const { home, house, player } = await atHome();
  for (const record of [player.data.vq_partner, dog()]) record.moodNum = MOST_MOOD;
  const before = dog().iNum;
  tap(home.ui.m_btn_feed);
  const { ui } = await opened(UINameConst.VQDogFeedView);
  await play(400);
  expect(ui.m_addIntimacy.text).toBe("+2.5");
  ui.m_amount.value = 4;
  tap(ui.m_btn_feed);
  await until(() => dog().iNum > before);
  expect(dog().iNum - before).toBe(10);
  // No wait follows: the diary has to be there as soon as the window is left.
  tap(ui.m_btn_back);
  expect(house.m_furniture1.m_diaryBtn.visible).toBe(true);
});

// Takes one page through its whole life: seen on the table, played, paid, kept. The first drag
// checks that the diary button keeps the gesture to itself and does not move the home beneath it.
test("a page of the diary sends one out, pays, and can then be kept", async () => {
  const { home, house, server } = await atHome();
  const [page] = dog().diaryArr;
  const { x, y } = house;
  drag(house.m_furniture1.m_diaryBtn, 60, 60);
  expect([house.x, house.y]).toEqual([x, y]);
  tap(house.m_furniture1.m_diaryBtn);
  await until("陪他去看看");
  await play(400);
  tapText("陪他去看看");
  await until("打开");
  await play(400);
  // The adventure and its contents are looked up from the tables for whichever page he has today,
  // so the test does not depend on which one it is.
  const [[adventure]] = VQPartnerInteractDiaryTbl.getCfg(page)!.game!;
  const [[content]] = contentOf(VQAdventureTbl.getCfg(Number(adventure))!);
  const held = DC.getItemCostNum(content);
  tapText("打开");
  await until(() => dog().dEndArr.includes(page));
  expect(DC.getItemCostNum(content), "what the chest has shown").toBe(held + 1);
  // He has played it once more before its pay came.
  const said = notices();
  // Puts the client back to where it still waits for this page, then plays the adventure again.
  // The page is already paid, and that must pass without a notice.
  VQDogHouseCtrl.ins.dataMgr.diaryRecord = [page, 0];
  await ask(eCmdType.adventureOpera, [Number(adventure), 1]);
  await play();
  expect(said).toEqual([]);
  VQDogNet.diaryRequest(DogDiaryAction.Keep, page);
  await until(() => dog().dcArr.includes(`${page}`));
  expect(textsOnScreen()).not.toContain("陪他去看看");

  // The next ones are told to whoever has left.
  home.close();
  // Nine days pass with the home closed; new pages have to reach the client all the same.
  await moveClock(server, 9 * 24 * HOUR);
  await until(() => dog().diaryArr.length > 0);
});

test("an invitation to see him stands in the chat, and pays once a day", async () => {
  const { home, player } = await atHome();
  const coins = DC.getItemCostNum("WBB");
  // Two rounds on the same day. The reward is open in the first and claimed in the second, yet
  // both invitations go out: two lines in the chat, but only 5 coins in all.
  for (const state of ["normal", "claimed"]) {
    tap(home.ui.m_btn_share);
    const { m_reward } = (await opened(UINameConst.VQDogShareView)).ui;
    await play(500);
    expect(m_reward.cellAt(0)!.m_state.selectedPage).toBe(state);
    tapText("发到世界");
    // The window closes by itself after sending; the second round can only open it anew once it is
    // gone.
    await until(() => !FGUIManager.ins.getActivePanel(UINameConst.VQDogShareView.uiName));
    await play(1500);
    FGUIManager.ins.closePanel(UINameConst.VQGetRewardView.uiName);
    await play(500);
  }
  const invitations = linesIn(player, enumChatType.world).filter(({ msg }) =>
    msg.endsWith(`|${player.username}`),
  );
  expect(invitations).toHaveLength(2);
  expect(DC.getItemCostNum("WBB") - coins).toBe(5);
});

// One long visit, in the order praise, stroke, meal. Each step is checked on the visitor's screen
// and in the counters or on the host's record, and at the end three days pass to see the daily
// counters start over.
test("another's dog is praised, stroked and fed once a day, and his master's home knows of it", async () => {
  const { server, player, home } = await atHome({ ...GROWN, friends: 1 });
  const [{ username }] = FriendMgr.ins.friendList;
  const total = server.findPlayer(username)!.data.vq_partner.nuveNum;
  const played = () => player.data.activeData.numArr[ServerCounter.DogPlayed] ?? 0;
  const before = played();
  tap(home.ui.m_btn_visit);
  await until("去串门");
  await play(500);
  const list = await opened(UINameConst.VQDogVisitListView);
  tap(list.ui.m_list.cellAt(0)!.m_btn_visit);
  const { ui } = await opened(UINameConst.VQDogHouseVisitView);
  await play(600);
  // Listens to both kinds of floating message, so that one of the wrong kind would be found in the
  // list as well.
  const gains = heard(EventName.SHOW_FLOAT_PROMPT2, EventName.SHOW_FLOAT_PROMPT3);
  tap(ui.m_btn_like);
  await until(`点赞${total + 1}`);
  await until(() => ui.m_btn_like.grayed);
  const [, counters] = (await ask(eCmdType.partnerLikeNumGet)).value1;
  expect(counters).toContain(`"praised":["${username}"]`);
  tap(ui.m_btn_pet);
  await until(() => VQDogNet.interactNum === 1);
  // At his feet: the others would lie over his words.
  const { SHOW_FLOAT_PROMPT3: small } = EventName;
  expect(gains.map(([name]) => name)).toEqual([small, small]);
  // Praise and stroke together move this counter by 1, not by 2.
  expect(played()).toBe(before + 1);
  const { moodNum: cheered } = server.findPlayer(username)!.data.vq_partner;
  expect(ui.m_mood.m_progress.value).toBe(cheered);
  const { m_dog: figure } = ui.m_house;
  await until(() => figure.m_talk.visible);
  // At the screen's edge his words stand on his other side, also when he comes there while he talks.
  figure.showLine({ dialog: "（汪。意思是：坐，我坐你脚上。）", time: 3 });
  figure.x = ui.m_house.globalToLocal(stage.width - 60, 0).x;
  await play(300);
  const words = figure.m_talk.localToGlobalRect();
  expect(words.x + words.width).toBeLessThan(stage.width);
  // Below the bars, which would cover them, they stand at his feet.
  const { x, y, height } = ui.m_mood.localToGlobalRect();
  // Reckoned on the screen, 300 below the mood bar, and turned back into the home's coordinates,
  // in which the figure is placed.
  const beneath = ui.m_house.globalToLocal(x + 60, y + height + 300);
  figure.setXY(beneath.x, beneath.y);
  await play(50);
  expect(figure.m_talk.localToGlobalRect().y).toBeGreaterThan(figure.localToGlobal().y);
  tap(ui.m_btn_feed);
  const feeding = await opened(UINameConst.VQDogFeedView);
  await play(500);
  tap(feeding.ui.m_satiety);
  const tip = await opened(UINameConst.VQDogFeedTipView);
  expect(tip.ui.m_title.text).toBe(`饱食 ${feeding.ui.m_satiety.m_progress.value}`);
  tip.onClosePanel();
  await play(400);
  // Kept before the meal: the floating number must be the difference between the host's belly
  // afterwards and this value.
  const { value: belly } = feeding.ui.m_satiety.m_progress;
  tap(feeding.ui.m_btn_feed);
  await until(() => VQDogNet.feedNum === 1);
  expect([DC.getItemCostNum(701), VQDogNet.likeNum]).toEqual([8, 1]);
  // What he has eaten goes up over his bar.
  const { sNum } = server.findPlayer(username)!.data.vq_partner;
  await until(`+${sNum - belly}`);
  await play(1500);
  expect(feeding.ui.m_satiety.m_progress.value).toBe(sNum);
  await until("可帮助好友喂养将获得汪汪币奖励(1/5)");
  await play(400);
  const said = notices();
  tap(feeding.ui.m_btn_feed);
  expect([feeding.ui.m_btn_feed.grayed, said]).toEqual([true, ["今天已经喂过他了"]]);
  // Two windows lie above the own home, the meal and the visit, and both have to go.
  await closeWindow();
  await closeWindow();
  // The own home lies under the visit, with the same music.
  expect(SoundUtils.ins.curBgSoundId).toBe(206);
  await moveClock(server, 72 * HOUR);
  expect([VQDogNet.feedNum, VQDogNet.likeNum]).toEqual([0, 0]);
  // A resident's dog is well without him.
  const { sNum: fullness, moodNum } = dogOf(server.findPlayer(username)!);
  // After the same neglect the player's own dog would long have an empty belly; this one must
  // still have at least 30 of both satiety and mood.
  expect(Math.min(fullness, moodNum)).toBeGreaterThanOrEqual(30);
});

// The player is in a guild but is given no friends. The list is opened directly, and a first row
// has to appear without a tab being chosen.
test("whoever has no friends yet finds the doors of his guild", async () => {
  await startGame({ ...GROWN, inGuild: true });
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQDogVisitListView);
  const { ui } = await opened(UINameConst.VQDogVisitListView);
  await until(() => ui.m_list.cellAt(0) !== undefined);
});

// The host is both friend and guild mate, so he stands under both tabs. A change that arrives
// while one tab is open must be found under the other as well, or the player would see two
// different states of one home.
test("a home that is opened meanwhile can be visited from the open lists", async () => {
  const { server, player } = await startGame(GROWN);
  const host = connectRival(server, { ...GROWN, account: "石敢" });
  befriend(player, host.player);
  joinGuild(host.player, foundGuild(player, "点灯人"));
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQDogVisitListView);
  const { ui } = await opened(UINameConst.VQDogVisitListView);
  const isClosed = () => ui.m_list.cellAt(0)?.m_state.selectedIndex;
  ui.m_tab.selectedIndex = 1;
  await until(() => isClosed() === 1);
  // The host opens his home from his own connection; the visitor's list has to learn of it without
  // asking.
  host.ask(eCmdType.piInit, [1]);
  await until(() => isClosed() === 0);
  ui.m_tab.selectedIndex = 0;
  await play();
  expect(isClosed()).toBe(0);

  VQDogNet.praise(host.player.username);
  await until(() => VQDogNet.likeNum === 1);
  ui.m_tab.selectedIndex = 1;
  await play();
  expect(ui.m_list.cellAt(0)?.m_likes.plainText).toContain("1");

  // Somebody else's praise, under either tab.
  connectRival(server, { ...GROWN, account: "柳青" }).ask(
    eCmdType.partnerLike,
    [],
    [host.player.username],
  );
  const praise = () => ui.m_list.cellAt(0)?.m_likes.plainText;
  await until(() => praise()?.includes("2"));
  ui.m_tab.selectedIndex = 0;
  await play();
  expect(praise()).toContain("2");
});

// The host is no friend, so nothing about him can come from the friend list. Of the two visits
// asked for one after the other, the later one has to be shown, which the ill dog proves.
test("a visitor sees another's ill dog get well by the medicine that he has brought", async () => {
  const { server } = await atHome({ ...GROWN, friends: 1 });
  const { player: host } = connectRival(server, { account: "石敢", cLv: 13 });
  Object.assign(host.data.vq_partner, { isOpenInteract: true, sNum: 40, giTime: 1 });
  // He taps one row, and then the one that he means.
  for (const { username } of [FriendMgr.ins.friendList[0], host])
    FriendMgr.ins.sendFriendPartnerData(username, PartnerDataSource.Home);
  await play(300);
  const { ui } = await opened(UINameConst.VQDogHouseVisitView);
  expect(ui.m_house.fsm.getCurrentState()).toBe(VQDogState.Ill);
  // The only medicine in GROWN is spent here. It also counts as the day's meal, so the button is
  // gray on the next visit.
  FriendMgr.ins.sendFeedPartner(host.username, [[705, 1]], PartnerDataSource.Home);
  await until(() => ui.m_house.fsm.getCurrentState() === VQDogState.Idle);
  // Also of one who is no friend it is known on the next visit.
  FriendMgr.ins.sendFriendPartnerData(host.username, PartnerDataSource.Home);
  await play(600);
  tap((await opened(UINameConst.VQDogHouseVisitView)).ui.m_btn_feed);
  expect((await opened(UINameConst.VQDogFeedView)).ui.m_btn_feed.grayed).toBe(true);
});

// The owner does nothing and must still see his bar rise. The second half turns to the server: his
// own meal has to be cut down to what fits by then.
test("a visitor's meal is seen on the owner's bars", async () => {
  const { server, player } = await atHome();
  const guest = connectRival(server, { account: "石敢", cLv: 13, stock: { 701: 1 } });
  const before = dog().sNum;
  guest.ask(eCmdType.feedPartner, [2], [player.username, "[[701,1]]"]);
  await play();
  expect(dog().sNum).toBeGreaterThan(before);
  await until(`${dog().sNum}/100`);
  // What the owner had meant to give is more than he can hold now.
  player.data.vq_partner.sNum = 90;
  // Eight portions are asked for at 90 of 100. One portion brings 10, so a single one is eaten and
  // 8 of the 9 remain.
  server.act(player, eCmdType.piSatietyFood, [1], [toJson([[701, 8]])]);
  expect([player.data.vq_partner.sNum, stockOf(player.data, 701)]).toEqual([100, 8]);
});

// Both meals are booked before the client gets to draw either. Bars that started each time from
// what they showed, or that took only the last gain, would end beside the server's values.
test("the feeding window's bars add up what two meals bring at once", async () => {
  const { home, server, player } = await atHome();
  tap(home.ui.m_btn_feed);
  const { ui } = await opened(UINameConst.VQDogFeedView);
  await play(400);
  for (const food of [701, 702])
    server.act(player, eCmdType.piSatietyFood, [DogFoodAction.Feed], [toJson([[food, 1]])]);
  await play(2000);
  expect([ui.m_satiety, ui.m_mood].map((bar) => bar.m_progress.value)).toEqual([
    player.data.vq_partner.sNum,
    player.data.vq_partner.moodNum,
  ]);
});

// One point is missing to the next level and the guest feeds one portion, so the level has to rise
// through another player's deed, and the owner has to be told at once.
test("a visitor's meal that fills the measure of closeness brings its level at once", async () => {
  const { server, player } = await atHome();
  const guest = connectRival(server, { account: "石敢", cLv: 13, stock: { 701: 1 } });
  const level = dog().iLv;
  player.data.vq_partner.iNum = VQPartnerInteractIntimacyTbl.getNeedExpByLevel(level) - 1;
  guest.ask(eCmdType.feedPartner, [2], [player.username, "[[701,1]]"]);
  await until(`和小黄的亲密升到${level + 1}级`);
});

// A refused meal has to leave both sides untouched: the host's dog keeps its time of fainting, and
// the guest keeps his food.
test("a visitor's meal does not wake a dog that has starved", async () => {
  const { server, player } = await atHome();
  const guest = connectRival(server, { account: "石敢", cLv: 13, stock: { 701: 1 } });
  Object.assign(player.data.vq_partner, { sNum: 0, giTime: 1, dieTime: 2 });
  const { refusal } = guest.ask(eCmdType.feedPartner, [2], [player.username, "[[701,1]]"]);
  expect([refusal, player.data.vq_partner.dieTime, stockOf(guest.player.data, 701)]).toEqual([
    "他晕倒了，喊他的主人来吧",
    2,
    1,
  ]);
});

// Works on the loaded map alone, without a game. An empty path means that a point cannot be
// reached. The first marker is left out of the walking check but not of the floor check, and both
// lists hold the failing points themselves, so a failure names them.
test("every point of the house can be walked to, over floor", async () => {
  await HouseMap.load();
  const { markers } = HouseMap.ins;
  const moves = new VQDogMoveProxy({ x: 0, y: 0 }, markers);
  expect(markers.slice(1).filter((pos) => moves.getMovePath(pos).length === 0)).toEqual([]);
  expect(markers.filter(({ x, y }) => !HouseMap.ins.isFloor(x, y))).toEqual([]);
});
