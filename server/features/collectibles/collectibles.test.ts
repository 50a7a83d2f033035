/*
 * Drives the collectibles requests through a freshly started server and checks both the answers
 * and the data they leave behind. Each test takes its own player from one shared helper, so
 * nothing carries over between tests. A request that is accepted answers undefined, a refused one
 * answers its reason as text. Expected layouts are judged with the client's own rules for shapes,
 * boards and worth, the same module the server's deck handlers use.
 */
import { expect, test } from "vitest";
import { stockOf } from "../../../client/message/applyInventory";
import {
  CollectionDecomposeC2GS,
  CollectionDeckDataC2GS,
  CollectionIdentifyC2GS,
  CollectionItem,
  CollectionLibraryUpC2GS,
  CollectionLockC2GS,
  CollectionOneKeyDeckC2GS,
  CollectionOpenGridC2GS,
  CollectionPresetMsg,
  CollectionSlotUseItemC2GS,
  CollectionStageChangeC2GS,
  CollectionTalentUpC2GS,
} from "../../../client/message/game/CollectionMsg";
import { ServerCounter } from "../../../client/message/enums";
import type { OneMailData } from "../../../client/message/game/MailMsg";
import type { MessageBase } from "../../../client/message/messageBase";
import {
  BagGridState,
  bestPlaces,
  boardItem,
  boardOf,
  isSameType,
  pieceProps,
  shapeOf,
} from "../../../client/src/module/VQCollection/rules";
import { powerGainBy } from "../../../client/src/module/VQProp/power";
import { VQCollectibleInfoTbl } from "../../../client/src/tbl";
import { freshStart } from "../../../testing/bench";
import type { Player } from "../../Player";
import { grant } from "../../players";
import { Refused } from "../../refuse";
import { setUpPlayer } from "../development";
import { collectibleFinds, findLevel } from "./finds";

/**
 * The given setup is spread last, so a test can override the sample or the stock. What `ask`
 * returns is the server's verdict on the record, and the change itself is read from the player's
 * data.
 */
function sample(setup = {}) {
  const { server } = freshStart();
  const player = setUpPlayer(server, { account: "阿满", sample: "seasoned", ...setup });
  return { server, player, ask: (record: MessageBase) => server.act(player, record) };
}

/**
 * Takes the first piece of that kind in bag order. A missing one fails the test at once, so
 * callers need no check for undefined.
 */
const pieceOf = ({ data }: Player, cfgId: number) =>
  data.bagData.collectionArr.find((one) => one.cfgId === cfgId) ?? expect.fail(`no ${cfgId}`);

test("the server judges every place, price and time", () => {
  // With a single 112 in stock, the later request to use 9 has to fail for want of items.
  const { player, ask } = sample({ stock: { 651: 0, 112: 1 } });
  grant(player, [[606033, 1]]);
  const id = (cfgId: number) => pieceOf(player, cfgId).id;
  const place = (cfgId: number, pos_x: number, pos_y: number) =>
    CollectionDeckDataC2GS.with({ id: id(cfgId), pos_x, pos_y, presetId: 1 });
  // Locked before the table is asked, so that the request to break up 608033 meets a lock.
  ask(CollectionLockC2GS.with({ id: id(608033), isLock: true }));
  // The pairs share one player and run in order. This works because a refusal is expected to
  // change nothing that a later row depends on.
  const requests: [MessageBase, Refused | string][] = [
    [place(606033, 7, 0), Refused.NoSpace], // locked
    [place(606033, 5, 4), Refused.NoSpace], // over the edge of what is open
    [place(606033, 1, 0), Refused.NoSpace], // over another shape
    [place(601032, 5, 3), "已经存在同类型藏品~"],
    [place(609043, 5, 0), "先把它看清楚，再摆上去"],
    [CollectionDeckDataC2GS.with({ id: "somebody's", presetId: 1 }), Refused.Outdated],
    [CollectionOpenGridC2GS.with({ slotCfgId: 35 }), Refused.TooEarly],
    [CollectionOpenGridC2GS.with({ slotCfgId: 64 }), Refused.Outdated],
    [CollectionSlotUseItemC2GS.with({ useNum: 9 }), Refused.TooFewItems],
    [CollectionStageChangeC2GS.with({ stage: 5 }), Refused.NotOpen],
    [CollectionIdentifyC2GS.with({ id: id(601051) }), Refused.AlreadyClaimed],
    [CollectionDecomposeC2GS.with({ idArr: [id(608033)] }), "藏品已锁定或正在陈列"],
    [CollectionDecomposeC2GS.with({ idArr: [id(601051)] }), "藏品已锁定或正在陈列"],
    [CollectionTalentUpC2GS.with({ talentId: 131 }), "先把前面的点满"],
    [CollectionTalentUpC2GS.with({ talentId: 111 }), "已经点满了"],
    [CollectionLibraryUpC2GS.with({ volume: 9 }), Refused.BadRequest],
  ];
  // Reasons are turned into text because the answer comes back as text, whether the table names a
  // Refused member or a sentence.
  expect(requests.map(([record]) => ask(record))).toEqual(
    requests.map(([, reason]) => String(reason)),
  );
  // The piece refused three times above is accepted on a free place, so those refusals were about
  // the place and not the piece.
  expect(ask(place(606033, 5, 3))).toBeUndefined();
});

test("sand that is no longer needed when the request comes is kept", () => {
  const { player, ask } = sample({ stock: { 112: 3 } });
  const board = player.data.collectionDeckData;
  // With 599 left the rules ask for fewer than the three that the player offers.
  board.openTime = player.server.now + 599; // a moment ago it took three
  expect(ask(CollectionSlotUseItemC2GS.with({ useNum: 3 }))).toBeUndefined();
  // Two are used, so 3 - 2 = 1 stays in stock. The opening time stops at the present moment
  // instead of falling behind it.
  expect([stockOf(player.data, 112), board.openTime]).toEqual([1, player.server.now]);
});

test("filling the cabinet at one tap never weakens it, and no piece lies on another", () => {
  const { player, ask } = sample();
  // A rough worth of the laid pieces, one HP counting 8 and one point of another property 40. It
  // is a function because the deck is measured both before and after the tap.
  const worth = () =>
    player.data.collectionDeckData.collectionArr
      .flatMap(({ collection }) => pieceProps(collection))
      .reduce((sum, [key, value]) => sum + (key === "HP" ? 8 : 40) * value, 0);
  const before = worth();
  // Unidentified pieces are identified first, so that the tap has the whole bag to choose from.
  // The loop runs over a copy, so a request may change the bag meanwhile.
  for (const piece of [...player.data.bagData.collectionArr])
    if (!piece.isIdentify) ask(CollectionIdentifyC2GS.with({ id: piece.id }));
  ask(CollectionOneKeyDeckC2GS.with({ isDeck: true, presetId: 1 }));
  // Equal is allowed, since the sample's layout may already be the best one.
  expect(worth()).toBeGreaterThanOrEqual(before);
  const { collectionArr } = player.data.collectionDeckData;
  // Lists the cells under each piece row by row. A piece two cells wide at 3,1 gives "3,1", "4,1",
  // then "3,2" and so on.
  const cells = collectionArr.flatMap(({ pos_x, pos_y, collection: { cfgId } }) => {
    const [width, height] = shapeOf(cfgId);
    return Array.from(
      { length: width * height },
      (_, at) => `${pos_x + (at % width)},${pos_y + Math.floor(at / width)}`,
    );
  });
  // A set drops repeated cells, so the sizes agree only if no cell is covered twice.
  expect(new Set(cells).size).toBe(cells.length);
});

test("exploring finds collectibles of its chapter's level, and a full bag has them by one mail", () => {
  // Chapter 14 is the seventh of the line: 7 / 3 rounds up to 3, less one is level 2. Chapter 2
  // would come to 0 and is raised to 1.
  expect([2, 10, 12, 14, 20, 21, 58].map(findLevel)).toEqual([1, 1, 1, 2, 3, 3, 9]);
  const { player } = sample();
  const finds = collectibleFinds(player, 20, 2000);
  // At a chance of 0.03, 2000 explorations bring about 60 finds. The bounds leave 25 on either
  // side for luck.
  expect(finds.length).toBeGreaterThan(35);
  expect(finds.length).toBeLessThan(85);
  expect(new Set(finds.map(([id]) => VQCollectibleInfoTbl.getCfg(Number(id))?.lv))).toEqual(
    new Set([3]),
  );
  // A capacity of 0 leaves no room, even though the sample's bag may hold pieces, so all finds
  // must go by mail.
  player.data.bagData.collectionCount = 0;
  expect(collectibleFinds(player, 20, 2000)).toEqual([]);
  const { mails } = player.states.get("mails", () => ({ mails: [] as OneMailData[] }), player);
  // Comparing with a list of one also proves that the overflow came as a single mail and not one
  // for each find.
  expect(mails.map(({ bonus }) => bonus.collectionArr.length > 35)).toEqual([true]);
  // The capacity is raised again while the title drops, so the empty result is meant to come from
  // the closed feature and not from a full bag.
  player.data.cLv = 4;
  player.data.bagData.collectionCount = 100;
  expect(collectibleFinds(player, 20, 2000)).toEqual([]);
});

test("a board takes a piece only where all of its cells are free", () => {
  // Works on a copy, so the stage and bitmap set here don't touch the player's own deck.
  const deck = sample().player.data.collectionDeckData.copyOne();
  // Each number is a row and each bit a cell, the lowest bit at x = 0. 31 opens all five cells, 15
  // leaves the one at x = 4 locked.
  Object.assign(deck, { stage: 1, gridBitmap: [31, 31, 31, 31, 15] });
  const bell = CollectionItem.with({ id: "bell", cfgId: 621031, isIdentify: true }); // 2 x 3
  const fish = CollectionItem.with({ id: "fish", cfgId: 608031, isIdentify: true }); // 2 x 1
  // The preset names a piece that the lookup doesn't find. The board must leave it out rather than
  // fail.
  const board = boardOf(deck, [CollectionPresetMsg.with({ id: "gone" })], () => undefined);
  expect([board.column, board.items]).toEqual([5, []]);
  const spots = [
    [4, 3],
    [3, 2], // the last cell is locked
    [0, 0],
  ];
  expect(spots.map(([x, y]) => board.canPlaceItem(boardItem(bell), x, y))).toEqual([
    false,
    false,
    true,
  ]);
  board.placeItem(boardItem(bell), 0, 0);
  board.placeItem(boardItem(fish), 2, 1);
  expect(board.getItemsInRect(0, 0, 5, 5).map(({ instanceId }) => instanceId)).toEqual([
    "bell",
    "fish",
  ]);
  // Moving down one row overlaps only the bell's own old cells, which don't count. At 1,1 it would
  // cover 2,1, where the fish lies.
  expect([board.moveItem("bell", 0, 1), board.moveItem("bell", 1, 1)]).toEqual([true, false]);
  expect([board.removeItem("bell"), board.removeItem("bell")]).toEqual([true, false]);
  expect(board.getGrid(0, 1)).toEqual({ state: BagGridState.UNLOCKED });
  // Both bells are worth the same, but only one piece of a type may lie, so three candidates give
  // two places.
  const twins = [bell, CollectionItem.with({ ...bell, id: "twin" }), fish];
  expect(bestPlaces(deck, twins, () => 1)).toHaveLength(2);
});

test("one tap keeps a suit that is worth more than the larger piece, and finds it again", () => {
  const { player, ask } = sample();
  const { data } = player;
  data.bagData.collectionArr = [];
  // 7 opens three cells in a row, so the deck is three wide and two high. That is too tight for
  // everything granted below.
  Object.assign(data.collectionDeckData, { stage: 1, gridBitmap: [7, 7, 0, 0, 0] });
  const suit = [601031, 602031, 607031];
  grant(
    player,
    [...suit, 611033, 605033].map((cfgId) => [cfgId, 1]),
  );
  for (const piece of data.bagData.collectionArr) piece.isIdentify = true;
  const fill = (isDeck: boolean) => ask(CollectionOneKeyDeckC2GS.with({ isDeck, presetId: 1 }));
  // Clears the preset, which may still name pieces of the bag that was just emptied.
  fill(false);
  const spots = [
    [0, 1],
    [1, 1],
    [0, 0],
  ];
  // Lays the suit by hand through ordinary requests, the n-th piece at the n-th spot.
  for (const [at, [pos_x, pos_y]] of spots.entries()) {
    const { id } = pieceOf(player, suit[at]);
    expect(ask(CollectionDeckDataC2GS.with({ id, pos_x, pos_y, presetId: 1 }))).toBeUndefined();
  }
  const power = data.combatPower;
  // This tap starts from the laid suit. The one after clearing starts from an empty preset and
  // must reach at least the same power by itself.
  fill(true);
  expect(data.combatPower).toBeGreaterThanOrEqual(power);
  fill(false);
  fill(true);
  expect(data.combatPower).toBeGreaterThanOrEqual(power);
});

test("one tap leaves no better piece of a kind lying, and none for which there is room", () => {
  const { player, ask } = sample({ stock: {} });
  const { data, chance } = player;
  const rows = VQCollectibleInfoTbl.getAllCfg();
  grant(
    player,
    Array.from({ length: 60 }, () => [chance.pick(rows).id, 1]),
  );
  for (const piece of data.bagData.collectionArr) piece.isIdentify = true;
  const [preset] = data.collectionUserData.presetArr;
  const before = preset.presetArr.map(({ id }) => id);
  // Reads the counter of laid collectibles, taking 0 when it has no entry yet.
  const counted = () => data.achieveData.getType1One(ServerCounter.Collectibles, 0)?.[0].val ?? 0;
  const countedBefore = counted();
  ask(CollectionOneKeyDeckC2GS.with({ isDeck: true, presetId: 1 }));
  const { presetArr } = preset;
  // Also what has taken another's place is newly laid.
  const added = presetArr.filter(({ id }) => !before.includes(id)).length;
  expect(counted() - countedBefore).toBe(added);
  const gainOf = powerGainBy(data);
  const laid = presetArr.map(({ id }) => data.bagData.getCollection(id)!);
  // Looks for pieces in the bag that beat the laid one of their type. A lead of up to 1 is
  // tolerated.
  const better = data.bagData.collectionArr.filter((piece) =>
    laid.some(
      (one) =>
        isSameType(one.cfgId, piece.cfgId) &&
        gainOf(pieceProps(piece)) > gainOf(pieceProps(one)) + 1,
    ),
  );
  const board = boardOf(data.collectionDeckData, presetArr, (id) => data.bagData.getCollection(id));
  // Looks for types not yet laid for which the finished board still has a free place.
  const fitting = data.bagData.collectionArr.filter(
    ({ cfgId }) =>
      !laid.some((one) => isSameType(one.cfgId, cfgId)) && board.findPlace(...shapeOf(cfgId)),
  );
  expect([better, fitting]).toEqual([[], []]);
});

test("what one tap has laid, the next leaves as it is", () => {
  const { player, ask } = sample({ stock: {} });
  const { data, chance } = player;
  const rows = VQCollectibleInfoTbl.getAllCfg();
  const [preset] = data.collectionUserData.presetArr;
  // Sorted, so two taps are compared by which pieces they lay and not by their order.
  const laidByTap = () => {
    ask(CollectionOneKeyDeckC2GS.with({ isDeck: true, presetId: 1 }));
    return preset.presetArr.map(({ id }) => id).sort();
  };
  for (let bag = 0; bag < 12; bag++) {
    // The preset still names pieces of the last round here, so each new round also checks that the
    // tap copes with ids that are gone.
    data.bagData.collectionArr = [];
    grant(
      player,
      Array.from({ length: 60 }, () => [chance.pick(rows).id, 1]),
    );
    for (const piece of data.bagData.collectionArr) piece.isIdentify = true;
    const laid = laidByTap();
    // The first deeds of the kind raise the hero, and with him what a piece is worth.
    if (bag > 0) expect(laidByTap()).toEqual(laid);
  }
});
