/*
 * Plays the collectibles feature through its real screens against a test server: pieces are
 * dragged, laid by one tap, identified, auctioned, locked and broken up, and talents and the atlas
 * are raised. A test usually starts a game with prepared player data, acts by touches or by
 * messages, lets the game play on until the answer has come and been drawn, and then compares
 * client state, screen and sometimes the server's player data. Small helpers share this work; they
 * read the one client state of the running game, so a game must have been started before they are
 * called. A few tests near the end need only the loaded tables.
 */
import { expect, test, vi } from "vitest";
import { findNodes, stage, tap, textsOnScreen, type UIObject } from "../../../../engine";
import { track } from "../../../../engine/res/pending";
import { grant } from "../../../../server/players";
import { identifyPiece, settleCollectibles } from "../../../../server/players/collectibles";
import { loadTables } from "../../../../tables";
import { play, until } from "../../../../testing/bench";
import { expectSameStock } from "../../../../testing/commands";
import { notices } from "../../../../testing/heard";
import { restartServer } from "../../../../testing/server";
import { startGame } from "../../../../testing/startGame";
import { opened, tapThrough } from "../../../../testing/walking";
import { toJson } from "../../../message/commands";
import { AuctionAction, AuctionKind, enumInvZ7Z8Str } from "../../../message/enums";
import {
  CollectionDeckData,
  CollectionItem,
  CollectionLibraryData,
  CollectionPosMsg,
  CollectionPresetMsg,
  CollectionTalent,
} from "../../../message/game/CollectionMsg";
import type { PageTab } from "../../../res/ui/VQCollection/growth";
import { DataCenter, DC } from "../../manager/DataCenter";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { VQCollectibleLibraryTbl, VQCollectibleTalentTreeTbl } from "../../tbl";
import { VQAutoExploreMgr } from "../VQAutoExplore/VQAutoExploreMgr";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { CollectionPiece } from "./CollectionPiece";
import { piecesToLay } from "./piecesToLay";
import { meetPieces, shapeOf, talentProps } from "./rules";
import type { VQCollectionBagView } from "./VQCollectionBagView";
import { VQCollectionDataMgr } from "./VQCollectionDataMgr";
import type { VQCollectionDecomposeView } from "./VQCollectionDecomposeView";
import { CollectionPage, VQCollectionMainCtrl } from "./VQCollectionMainCtrl";
import type { VQCollectionTalentView } from "./VQCollectionTalentView";
import { DeckSlotState, VQCollectionMgr } from "./VQCollectionMgr";

/** One cell wide, two high. The sample's cabinet has room for it at 5, 3. */
const LAMP = 606033;
/** Of use, too, and in the bag of the sample. */
const FISH = 608033;
const BOTTLE = 601051;
/**
 * Of one type with BOTTLE, so the two cannot lie in the cabinet together and laying one means
 * swapping the other out.
 */
const SPARE_BOTTLE = 601032;
/**
 * Tests that count red dots set its stock to 0, because having it is itself a reason for a dot.
 */
const HASTE_SAND = 112;
/** Under their dust in the bag of the sample. */
const COMB = 609043;
const ZITHER = 616053;
/** Rare, and large. */
const LION = 627071;

/**
 * Starts a game with a lamp added to the sample's bag, walks to the collection's main view and
 * hands back the running game together with the deck page.
 */
async function atCabinet(isExploring = false) {
  const running = await startGame({
    prepare: (player) => void grant(player, [[LAMP, 1]]),
  });
  // Pages then lie above what the exploration opens.
  vi.spyOn(VQAutoExploreMgr.ins, "isOpen", "get").mockReturnValue(isExploring);
  // The label is longer than this prefix, so its full text is looked up on the screen before it is
  // tapped.
  const power = textsOnScreen().find((text) => text.startsWith("战力"));
  await tapThrough(power ?? "战力", "藏品");
  await opened(UINameConst.VQCollectionMainView);
  const deck = await page<VQCollectionBagView>(CollectionPage.Deck);
  return { ...running, deck };
}

/**
 * Waits until the controller has built the view for this index, then plays on before handing it
 * over. The type is only cast, so the caller must name the view that belongs to the index.
 */
async function page<V>(index: CollectionPage): Promise<V> {
  const view = await until(() => VQCollectionMainCtrl.ins["_ctrlDic"].get(index)?.view);
  await play(600);
  return view as V;
}

/**
 * The first match in the client's bag, looked up afresh at each call. With two pieces of one cfgId
 * the later one is never returned, and with none the test fails here.
 */
const pieceOf = (cfgId: number) =>
  DC.selfVo.bagData.collectionArr.find((one) => one.cfgId === cfgId) ?? expect.fail(`no ${cfgId}`);
/**
 * Reads what the client holds about the deck, by cfgId and in the deck's own order, so comparisons
 * across a restart have to sort first.
 */
const laid = () =>
  DC.selfVo.collectionDeckData.collectionArr.map(({ collection }) => collection.cfgId);
/**
 * The cast hides that nothing may be found: the result is undefined while the piece isn't drawn.
 * Nodes can be replaced by a redraw, so it is better asked for again than kept.
 */
const figure = (cfgId: number) =>
  findNodes(
    (node) => node instanceof CollectionPiece && node.itemId === pieceOf(cfgId).id,
  )[0] as CollectionPiece;

/** Takes a piece where it is drawn and holds it so that its first cell lies over that of the deck. */
function lift(deck: VQCollectionBagView, cfgId: number, x: number, y: number) {
  const piece = figure(cfgId);
  const from = piece.localToGlobal(piece.width / 2, piece.height / 2);
  const [width, height] = shapeOf(cfgId);
  // Cells become board units by a factor of 116, and the pointer aims at the middle of the width
  // but two thirds down the height. A lamp of 1 by 2 for cell 5, 3 is held at 5.5 * 116 = 638
  // across and (3 + 4 / 3) * 116, about 503, down.
  const to = deck.ui.m_board.localToGlobal((x + width / 2) * 116, (y + (height * 2) / 3) * 116);
  stage.input.press(from.x, from.y);
  stage.input.move(from.x, from.y - 30);
  stage.input.move(to.x, to.y);
  // Letting go is left to the caller, so that a test can cut the line or look at the marks while
  // the piece is still held.
  return () => stage.input.release(to.x, to.y);
}

/** Whatever lies there. */
function touch(node: UIObject): void {
  // The node lends only its position. The press goes through the stage, so a popup drawn above the
  // node receives it, which some tests rely on.
  const { x, y, width, height } = node.localToGlobalRect();
  stage.input.press(x + width / 2, y + height / 2);
  stage.input.release(x + width / 2, y + height / 2);
}

/**
 * Lifts and lets go at once, then gives the server's answer and the redraw time to arrive.
 */
async function carry(deck: VQCollectionBagView, cfgId: number, x: number, y: number) {
  lift(deck, cfgId, x, y)();
  await play(500);
}

/**
 * A drag has fully ended only when no message is awaited, clicks are accepted again and the
 * picture that follows the pointer is hidden.
 */
const isFree = ({ ui, _msgLock, clickLock }: VQCollectionBagView) =>
  !_msgLock && !clickLock && !ui.m_follow.visible;

test("a piece is dragged into the cabinet, over another and back, and lies there after a restart", async () => {
  const running = await atCabinet();
  const { deck } = running;
  const power = DC.selfVo.combatPower;
  await carry(deck, LAMP, 5, 3);
  expect(laid()).toContain(LAMP);
  expect(DC.selfVo.combatPower).toBeGreaterThan(power);

  // Over a piece of its own type: that one makes room. Over a locked cell: it goes back.
  await carry(deck, SPARE_BOTTLE, 4, 0);
  expect([laid().includes(SPARE_BOTTLE), laid().includes(BOTTLE)]).toEqual([true, false]);
  // Taken after the swap, so it holds both the lamp and the spare bottle. The refused move must
  // leave it as it is, and the last check expects it without the lamp.
  const before = laid();
  await carry(deck, LAMP, 7, 0);
  expect([laid(), isFree(deck)]).toEqual([before, true]);

  await carry(deck, LAMP, 4, 12); // the bag
  expect(laid()).not.toContain(LAMP);
  expectSameStock(running.player);
  await restartServer(running);
  // Only membership counts after the restart, hence the sorting on both sides.
  expect(laid().toSorted()).toEqual(before.filter((id) => id !== LAMP).toSorted());
});

test("a piece takes another's place though the answer to the first of its two steps is lost", async () => {
  const { deck, network } = await atCabinet();
  await carry(deck, LAMP, 5, 3);
  let isLost = false;
  // True for the first answer only: the assignment yields true once, and from then on `!isLost` is
  // false, so later answers get through.
  network.losesAnswer = () => !isLost && (isLost = true);
  await carry(deck, SPARE_BOTTLE, 4, 0);
  // The swap has to finish by itself here, as no further touch is made after the answer was lost.
  await until(() => laid().includes(SPARE_BOTTLE));
  await play(500);
  expect([isLost, laid().includes(BOTTLE), isFree(deck)]).toEqual([true, false, true]);
});

test("who leaves before he has seen his pieces is told of their suits the next time", async () => {
  await startGame();
  const open = async () => {
    FGUIManager.ins.createOrOpenPanel(UINameConst.VQCollectionMainView);
    await opened(UINameConst.VQCollectionMainView);
    await page(CollectionPage.Deck);
  };
  const isTold = () => textsOnScreen().some((text) => text.endsWith("凑到一起了"));
  let arrive = () => {};
  // The promise's executor runs at once, so `arrive` is already the real resolver when the view
  // opens. Until it is called, the engine counts something as still loading.
  void track(new Promise<void>((resolve) => (arrive = resolve)));
  await open();
  FGUIManager.ins.closePanel(UINameConst.VQCollectionMainView.uiName);
  arrive();
  await play(600);
  // The view was closed before the loading ended, so nothing may be told now, nor may the news be
  // used up: the second opening still has to bring it.
  expect(isTold()).toBe(false);
  await open();
  await until(isTold);
});

test("a piece on a shelf that is not in use says where it lies, as it is neither sold nor broken up", async () => {
  await atCabinet();
  // Once shelf two is in use, the pieces on shelf one are no longer in the cabinet in view, yet
  // the label of their shelf must be on the screen.
  VQCollectionDataMgr.sendChangePreset(2);
  await until("展架二");
  expect(textsOnScreen()).toContain("展架一");
});

test("a find that has room in the cabinet calls from the login on, until it is put up for auction", async () => {
  await startGame({
    cLv: 12,
    stock: { [HASTE_SAND]: 0 }, // it would call for the next cell
    prepare: (player) => void grant(player, [[LAMP, 1]]),
  });
  const calls = () => VQReddotManager.ins.getReddotCount(VQReddotConst.collectionBag);
  // Only the lamp was added to the sample, and the sand is gone, so this one call is there right
  // after the login without any page being opened.
  expect(calls()).toBe(1);
  for (const cfgId of [LAMP, FISH]) {
    const goods = toJson({ id: pieceOf(cfgId).id, cfgId });
    DataCenter.reqACItems(AuctionAction.PutUp, goods, AuctionKind.Collectible, 50);
  }
  // Both offers have to be listed before the dot is read again, or the lamp would still be the
  // reason for it.
  await until(() => DataCenter.acMyShowACArr.length === 2);
  await play();
  // What lies under its dust may be better yet.
  const dusty = DC.selfVo.bagData.collectionArr.filter(({ isIdentify }) => !isIdentify);
  // The count is still 1 with two dusty pieces left in the bag. It falls to 0 only when these are
  // broken up as well.
  expect([dusty.length, calls()]).toEqual([2, 1]);
  const ids = dusty.map(({ id }) => id);
  VQCollectionDataMgr.sendDecomposeCollection(ids, []);
  await until(() => calls() === 0);
});

test("a piece that only another order of all makes room for can be laid by one tap, too", async () => {
  const SMALL = 625064;
  // Each row is a cfgId with the column and line of its upper left cell. These seven are laid in
  // advance, and SMALL alone stays in the bag.
  const places = [
    [612056, 3, 0],
    [617053, 1, 2],
    [603061, 5, 0],
    [620067, 0, 3],
    [610074, 4, 2],
    [605042, 3, 3],
    [622049, 0, 0],
  ];
  await startGame({
    // The order matters: the pieces must be granted before the preset can name their ids, and
    // identified because dusty ones are not considered for laying. Settling comes last, when bag
    // and preset are both complete.
    prepare(player) {
      const { bagData, collectionUserData } = player.data;
      bagData.collectionArr = [];
      for (const cfgId of [SMALL, ...places.map(([id]) => id)]) grant(player, [[cfgId, 1]]);
      for (const piece of bagData.collectionArr) identifyPiece(player, piece);
      collectionUserData.presetArr[0].presetArr = places.map(([cfgId, pos_x, pos_y]) =>
        CollectionPresetMsg.with({
          id: bagData.collectionArr.find((one) => one.cfgId === cfgId)!.id,
          pos_x,
          pos_y,
        }),
      );
      settleCollectibles(player);
    },
  });
  const power = textsOnScreen().find((text) => text.startsWith("战力"));
  await tapThrough(power ?? "战力", "藏品");
  const { ui } = await page<VQCollectionBagView>(CollectionPage.Deck);
  // The judgement made often names no piece for this arrangement, yet the button comes alive and
  // its tap lays SMALL. The two need not agree, and the button may take a while, so it is waited
  // for.
  expect(piecesToLay()).toEqual(new Set());
  await until(() => !ui.m_btn_fill.grayed);
  tap(ui.m_btn_fill);
  await until(() => laid().includes(SMALL));
});

test("a find for which weaker ones have to make way calls, until one tap has laid it", async () => {
  await startGame({ cLv: 12, stock: { [HASTE_SAND]: 0 } });
  const calls = () => VQReddotManager.ins.getReddotCount(VQReddotConst.collectionBag);
  // Works by messages instead of touches, so the dot is tested without the page being open.
  const look = async (cfgId: number) => {
    VQCollectionDataMgr.sendIdentify(pieceOf(cfgId).id);
    await play(500);
  };
  const layAll = async () => {
    VQCollectionDataMgr.sendAllDeck(true);
    await play(500);
  };
  await look(COMB);
  await layAll();
  await look(ZITHER);
  // Compared by itself the zither is not better than the deck, but the dot calls all the same: a
  // whole new arrangement with it is worth more. A dot that trusted the single comparison would
  // miss this.
  expect([VQCollectionMgr.ins.isBetterThanDeck(pieceOf(ZITHER)), calls()]).toEqual([false, 1]);
  await layAll();
  expect([laid().includes(ZITHER), calls()]).toEqual([true, 0]);
  const power = textsOnScreen().find((text) => text.startsWith("战力"));
  await tapThrough(power ?? "战力", "藏品", "一键摆放");
  // After the best arrangement has been laid, the same action from the screen finds nothing to
  // change and says so.
  expect(textsOnScreen()).toContain("没有更好的摆法了");
});

test("a refusal and a cut line lose no piece and leave the screen free", async () => {
  const running = await atCabinet();
  const { deck, player, network } = running;
  const told = notices();
  const before = laid();
  // Only the server's copy is lowered. The client still believes the function is open and sends
  // the move, so the refusal really comes from the server.
  player.data.cLv = 1; // the server finds the function closed
  await carry(deck, LAMP, 5, 3);
  expect([laid(), isFree(deck), told.length]).toEqual([before, true, 1]);
  player.data.cLv = 10;

  // The piece is lifted while the line stands and let go after it is cut, so the move falls into
  // the gap. After the reconnection nothing may have changed and no lock may remain.
  const letGo = lift(deck, LAMP, 5, 3);
  network.cut();
  letGo();
  await until(() => player.connection);
  await play(500);
  expect([laid(), isFree(deck)]).toEqual([before, true]);
  await carry(deck, LAMP, 5, 3);
  expect(laid()).toContain(LAMP);

  // Held over the cut, it still shows what would make room for it.
  const marks = () => [figure(BOTTLE).m_swap.visible, deck.ui.m_board.m_lines.visible];
  lift(deck, SPARE_BOTTLE, 5, 3);
  expect(marks()).toEqual([true, false]);
  const shown = figure(BOTTLE);
  network.cut();
  // A different node for the bottle shows that the page was drawn anew after the reconnection.
  // Without this condition the marks could be read from the old drawing.
  await until(() => player.connection && figure(BOTTLE) !== shown);
  expect(marks()).toEqual([true, false]);
  stage.input.release(0, 0);
  await play(500);
  expect([marks(), isFree(deck)]).toEqual([[false, true], true]);
});

test("a find under its dust keeps its name, picked up or won", async () => {
  const { player } = await startGame();
  const isTold = () => textsOnScreen().some((text) => text.includes("待鉴定藏品"));
  // The find is announced in both ways of receiving it. The long wait at the end of a round keeps
  // the first notice from satisfying the check of the second.
  for (const tag of [enumInvZ7Z8Str.drop, ""]) {
    player.send(grant(player, [[COMB, 1]], tag));
    await until(isTold);
    expect(textsOnScreen().join()).not.toContain("金梳");
    await play(4000); // the notice fades
  }
});

test("dust is blown off a find, sand opens a cell, and what is spare falls to gold dust", async () => {
  const { deck, player, network } = await atCabinet(true);
  const popup = () => FGUIManager.ins.getActivePanel(UINameConst.VQCollectionGetNewView.uiName);
  const find = pieceOf(609043);
  const told = notices();
  player.send(grant(player, [[LION, 1]], enumInvZ7Z8Str.noPopSettlement));
  await play();
  // Each is looked at, though the answer to the first is still to come.
  network.isHeld = true;
  for (const cfgId of [609043, LION]) {
    touch(figure(cfgId));
    await play(400);
  }
  network.isHeld = false;
  await until("点击空白处收好");
  expect([find.isIdentify, find.affixArr.length]).toEqual([true, 1]);
  await until(() => pieceOf(LION).isIdentify);
  await play();
  expect(told.filter((line) => line.startsWith("另得"))).toHaveLength(2); // each kind is new
  // The popups come one after the other: each has to be closed before the next is awaited.
  for (let seen = 0; seen < 2; seen++) {
    await until(popup);
    await play(1500);
    stage.input.tap(20, 20); // beside its words
    await until(() => !popup());
  }
  await play(600);

  // A find that has come meanwhile is looked at in its popup, once. Its answer is lost with the line.
  player.send(grant(player, [[609043, 1]], enumInvZ7Z8Str.noPopSettlement));
  await play();
  // Takes the first piece still under dust, whichever it is.
  const { id } = DC.selfVo.bagData.collectionArr.find((one) => !one.isIdentify)!;
  VQCollectionMgr.showGetNewTips(id);
  const { ui: found } = await opened(UINameConst.VQCollectionGetNewView);
  await play(1500);
  touch(deck.ui.m_sheet);
  // The server has already identified the piece when the line is cut, so only the answer is
  // missing. The popup has to learn of it through the reconnection.
  await until(() => player.data.bagData.getCollection(id)?.isIdentify);
  network.cut();
  await until(() => found.m_style.selectedIndex === 1);
  // At most four taps, so a popup that kept coming back would fail the check below instead of
  // looping for ever.
  for (let taps = 0; popup() && taps < 4; taps++) {
    touch(deck.ui.m_sheet);
    await play(1500);
  }
  expect(popup()).toBeUndefined();

  const cell = () => deck.ui.m_board.m_cells.cellAt(5 * 8 + 4)!;
  expect(VQCollectionMgr.getSlotState(4, 5)).toBe(DeckSlotState.Waiting);
  expect(cell().m_red.visible).toBe(true); // the sand that he has is enough
  tap(cell());
  await tapThrough("使用");
  await until(() => VQCollectionMgr.getSlotState(4, 5) === DeckSlotState.CanOpen);
  await play(1100);
  tap(cell());
  await play(300);
  expect(VQCollectionMgr.getSlotState(4, 5)).toBe(DeckSlotState.Open);

  await tapThrough("分解", "精品");
  const { ui } = await page<VQCollectionDecomposeView>(CollectionPage.Decompose);
  tap(ui.m_highPower);
  // Over a cut line the choice holds, and each piece of it can still be left out.
  const chosen = () => Number(ui.m_count.text.match(/\d+/)?.[0]);
  const all = chosen();
  network.cut();
  // The loss has to be seen first. Waiting only for a connection could succeed at once with the
  // old one.
  await until(() => !player.connection);
  await until(() => player.connection);
  await play(500);
  tap(ui.m_list.cellAt(0)!.m_tick);
  expect([all > 1, chosen()]).toEqual([true, all - 1]);
  const { length } = DC.selfVo.bagData.collectionArr;
  const dust = DC.getItemCostNum(652);
  tap(ui.m_btn_decompose);
  await tapThrough("确定");
  await play(600);
  expect(DC.selfVo.bagData.collectionArr.length).toBeLessThan(length);
  expect(DC.getItemCostNum(652)).toBeGreaterThan(dust);
  expectSameStock(player);
});

test("breaking up spares what a full cabinet has no room for, and asks before it goes", async () => {
  // One piece of each of eighteen types, 601031, 602031 and so on up to 618031, so that none
  // excludes another by its type.
  const small = Array.from({ length: 18 }, (_, at): [number, number] => [601031 + at * 1000, 1]);
  await startGame({ prepare: (player) => void grant(player, [...small, [LION, 1]]) });
  const lion = pieceOf(LION);
  // Laid while the lion is still under its dust and so cannot be chosen. Identified afterwards, it
  // stays outside a cabinet that is already filled.
  VQCollectionDataMgr.sendAllDeck(true);
  await play(500);
  VQCollectionDataMgr.sendIdentify(lion.id);
  const power = textsOnScreen().find((text) => text.startsWith("战力"));
  await tapThrough(power ?? "战力", "藏品", "分解");
  const view = await page<VQCollectionDecomposeView>(CollectionPage.Decompose);
  const isChosen = () => view.selectData.some(({ cfgId }) => cfgId === LION);
  const [level] = view.ui.m_level.cells;
  tap(level);
  const all = view.selectData;
  expect([all.length > 0, isChosen()]).toEqual([true, false]);
  // What he takes out by hand stays out as the better ones come in.
  tap(view.ui.m_list.cells.find(({ selected }) => selected)!.m_tick);
  tap(view.ui.m_highPower);
  // `all` must still be the earlier choice for this to work: what is in it but no longer chosen is
  // exactly the one piece taken out by hand.
  const left = all.filter(({ id }) => !view.selectData.some((item) => item.id === id));
  expect([left.length, isChosen()]).toEqual([1, true]);
  // What a lit filter has chosen is still chosen when he comes back from another tab.
  await tapThrough("展架", "分解");
  expect(isChosen()).toBe(true);
  tap(view.ui.m_btn_decompose);
  await tapThrough("取消");
  expect(pieceOf(LION)).toBeDefined();
});

test("a piece to break up is looked at by a tap; once locked it stays, until it is unlocked there", async () => {
  await atCabinet();
  await tapThrough("分解", "精品");
  const view = await page<VQCollectionDecomposeView>(CollectionPage.Decompose);
  tap(view.ui.m_highPower);
  const [{ id, cfgId }] = view.selectData;
  const isChosen = () => view.selectData.some((one) => one.id === id);
  // Locking takes the piece out of the choice, and unlocking does not put it back. Only the tick
  // at the end does, which also shows that it can be chosen again.
  for (const locks of [true, false]) {
    touch(figure(cfgId));
    const tips = await opened(UINameConst.VQCollectionTipsView);
    tap(tips.ui.m_own.m_lock);
    await until(() => pieceOf(cfgId).isLock === locks);
    tips.close();
    await play(600);
    expect(isChosen()).toBe(false);
  }
  const cell = view.ui.m_list.cells.find(({ m_piece }) => m_piece === figure(cfgId));
  tap(cell!.m_tick);
  expect(isChosen()).toBe(true);
});

test("a talent's first level already raises the defence of a small cabinet", () => {
  // No game runs in this test, so the tables that the rules read are loaded by hand.
  loadTables();
  const collection = CollectionItem.with({ cfgId: LAMP, rate: 10_000 });
  const deck = CollectionDeckData.with({ collectionArr: [CollectionPosMsg.with({ collection })] });
  expect(talentProps(deck, [{ talentId: 111, level: 1 }])).toContainEqual(["DEF", 1]);
});

test("a finer find takes nothing from the atlas that a well-raised piece counts for", async () => {
  await loadTables();
  const atlas = new CollectionLibraryData();
  // All four are of one type and are met by the same atlas, so the order counts. The best score
  // stays at 20 while the piece shown moves on to each new one.
  const shown = [601039, 601041, 601071, 601075].map((cfgId) => {
    meetPieces(atlas, [CollectionItem.with({ cfgId, isIdentify: true })]);
    return [Math.max(...atlas.libraryScore), atlas.haveQualityScoreArr[0]];
  });
  // The finest is what it shows.
  expect(shown).toEqual([
    [20, 601039],
    [20, 601041],
    [20, 601071],
    [20, 601075],
  ]);
});

test("the talents open at the page where one can be raised", async () => {
  await atCabinet();
  // Every talent of page 1 is at its highest level and no other is learnt, so the first page has
  // nothing to raise. With the cost check always passing, money cannot be the reason either. All
  // this must be set before the page opens, as it picks its tab then.
  DC.selfVo.collectionUserData.talentArr = VQCollectibleTalentTreeTbl.getAllCfg()
    .filter(({ page }) => page === 1)
    .map(({ id, maxLv }) => CollectionTalent.with({ talentId: id, level: maxLv }));
  DC.selfVo.cLv = 8;
  vi.spyOn(DC, "chkItemCostEnough").mockReturnValue(true);
  await tapThrough("天赋");
  const { ui } = await page<VQCollectionTalentView>(CollectionPage.Talent);
  const tabs = ui.m_pages.cells as PageTab[];
  expect(tabs.map((tab) => [tab.selected, tab.m_red.visible])).toEqual([
    [false, false],
    [true, true],
    [false, false],
  ]);
});

test.each([
  ["before the first", "m_btn_right", 1],
  ["at the last", "m_btn_left", -1],
] as const)(
  "%s of the atlas's levels a tap on the arrow leads a step on",
  async (_, arrow, step) => {
    // Levels count from 0, so the last is one less than the number of rows for volume 1.
    const last =
      VQCollectibleLibraryTbl.getAllCfg().filter(({ volume }) => volume === 1).length - 1;
    const level = step > 0 ? 0 : last;
    await startGame({
      prepare: ({ data }) => void (data.collectionUserData.libraryData.libraryLv[0] = level),
    });
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQCollectionAtlasLvView, { args: 1 });
    const { ui } = await opened(UINameConst.VQCollectionAtlasLvView);
    await play(500);
    expect([ui.m_btn_left.enabled, ui.m_btn_right.enabled]).toEqual([step < 0, step > 0]);
    // An arrow towards a next value makes sense only where there is a next level, so the last
    // level shows none.
    for (const { m_line } of ui.m_props.cells) expect(m_line.m_arrow.visible).toBe(step > 0);
    const { firstItemInView } = ui.m_levels;
    tap(ui[arrow]);
    await play(800);
    expect(ui.m_levels.firstItemInView).toBe(firstItemInView + step);
    expect([ui.m_btn_left.enabled, ui.m_btn_right.enabled]).toEqual([true, true]);
  },
);

test("a talent and the atlas rise, and both raise the hero", async () => {
  const { player } = await atCabinet();
  const power = DC.selfVo.combatPower;
  await tapThrough("天赋");
  FGUIManager.ins.show(UINameConst.VQCollectionTalentUpView, 121);
  const talent = await opened(UINameConst.VQCollectionTalentUpView);
  // Each pair is the level looked at and the level reached. Looking at 5 still leads only to 3,
  // because levels are lit one at a time, and the second tap shortly after the first must not
  // light another.
  for (const [shown, reached] of [
    [5, 3],
    [4, 4],
  ]) {
    talent.selectTalentLv(shown);
    tap(talent.ui.m_btn_up);
    await play(150);
    tap(talent.ui.m_btn_up); // a double tap lights one level
    await play(300);
    expect(VQCollectionDataMgr.ins.getTalentData(121)?.level).toBe(reached);
  }
  talent.selectTalentLv(4); // nothing asks to pay for it once more
  expect([talent.ui.m_lit.visible, talent.ui.m_cost.visible]).toEqual([true, false]);
  FGUIManager.ins.show(UINameConst.VQCollectionTalentUpView, 131); // three attributes
  await play(300);
  const { m_btn_up, m_deck, m_props } = talent.ui;
  expect(m_props.numItems).toBe(3);
  // With three attributes the view grows, and the button must still end above the deck part.
  expect(m_btn_up.localToGlobalRect().bottom).toBeLessThan(m_deck.localToGlobalRect().y);
  talent.close();
  await play(300);
  await tapThrough("图鉴", "图鉴等级", "升级");
  // Client and server must agree. The client asks for volume 1, which is entry 0 of the server's
  // array.
  expect([
    VQCollectionDataMgr.ins.getAtlasLv(1),
    player.data.collectionUserData.libraryData.libraryLv[0],
  ]).toEqual([1, 1]);
  expect(DC.selfVo.combatPower).toBeGreaterThan(power);
});
