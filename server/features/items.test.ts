/*
 * Tests using, composing, breaking up, wearing and refining items by sending requests as the
 * client does. Each test starts a game, usually with a chosen stock, sends its requests and
 * compares the refusal code. It then looks at the player's data on the server, at the client's own
 * data, or at whether the two hold the same stock.
 */
import { expect, test } from "vitest";
import { eCmdType } from "../../client/message/commands";
import { EquipOwner, ServerCounter } from "../../client/message/enums";
import { ItemComposeC2GS, ItemDecomposeMSG } from "../../client/message/game/BagMsg";
import { ItemGS2C } from "../../client/message/game/ItemGS2C";
import { EquipDisassembleMSG, EquipPutonC2GS } from "../../client/message/game/UserEquipMsg";
import { stockOf } from "../../client/message/applyInventory";
import { recordToText } from "../../client/message/envelope";
import type { MessageBase } from "../../client/message/messageBase";
import { DC, GSMIns } from "../../client/src/manager/DataCenter";
import { recipeOf, VQItemTbl } from "../../client/src/tbl";
import { play } from "../../testing/bench";
import { ask, expectSameStock } from "../../testing/commands";
import { recordWith } from "../../testing/records";
import { startGame } from "../../testing/startGame";
import { grant } from "../players";
import type { Player } from "../Player";
import { Refused } from "../refuse";

const [WINE, BOX, CHOICE_BOX, LUCKY_BAG, VOUCHER, GEM_OIL] = [104, 301, 321, 331, 2621, 432];
const [BLADE_FRAGMENT, LAMP, LAMP_FRAGMENT] = [421, 5203, 5703];
/**
 * The amounts make each case below fail for its own reason. 200 of WINE cover 99 + 1, so that case
 * can fail only on the limit; 3 of BOX make 4 too many; 3 of CHOICE_BOX cover one stack of 2 but
 * not both.
 */
const STOCK = {
  [WINE]: 200,
  [BOX]: 3,
  [CHOICE_BOX]: 3,
  [LUCKY_BAG]: 1,
  [VOUCHER]: 1,
  [GEM_OIL]: 2,
  [BLADE_FRAGMENT]: 1e6,
  [LAMP]: 1,
};
const { BadRequest, TooFewItems, NoGuild, BagFull, NoSuchEquip, Outdated, NotOpen } = Refused;

const use = (stacks: [id: number, num: number][], valArr: number[] = []) =>
  recordWith(ItemDecomposeMSG, { itemArr: stacks.map((stack) => ItemGS2C.of(...stack)), valArr });
/**
 * The choice travels as text, which lets a case send an empty string or a word such as "length" in
 * place of an index.
 */
const compose = (cfgId: number, num: number, z7z8Str = "0") =>
  recordWith(ItemComposeC2GS, { cfgId, num, z7z8Str });
const breakUp = (equipIdArr: number[], type = EquipOwner.Role) =>
  recordWith(EquipDisassembleMSG, { equipIdArr, type });

/** Gives the code of the refusal, or 0. */
async function send(record: MessageBase): Promise<number> {
  const codes: number[] = [];
  // The codes array is also the key of the listener, so offAllCaller can remove it by the same
  // reference.
  GSMIns.onReply(eCmdType.errCode, codes, ({ value1 }) => codes.push(Number(value1[0])));
  GSMIns.send(eCmdType.oldMsg, [record.msgId], [recordToText(record)]);
  // The refusal has to arrive during this wait, as the listener is removed right after; a later
  // one would be read as 0.
  await play(50);
  GSMIns.offAllCaller(codes);
  return codes.at(0) ?? 0;
}

/**
 * A string is compared instead of the objects, since those change in place and would always equal
 * themselves.
 */
const belongings = ({ data }: Player) =>
  JSON.stringify([data.bagData, data.currency, data.equipData]);

test("a request that the rules forbid is refused whole", async () => {
  const { player } = await startGame({ stock: STOCK });
  const { bagData, equipData } = player.data;
  // The two lists of the bag: a spare piece for the role, and one that belongs to a pet.
  const [spare, ofPet] = [bagData.equipArr[0], bagData.depEquArr[0]];
  const [worn] = equipData.equipPosArr[0].equArr;
  const putOn = (equipId: number, idx: number) => recordWith(EquipPutonC2GS, { equipId, idx });
  // oxfmt-ignore
  const cases: [string, MessageBase, Refused][] = [
    ["nothing", use([]), BadRequest],
    ["a negative count that offsets another", use([[WINE, 5], [WINE, -5]]), BadRequest],
    ["a huge count", use([[WINE, 2 ** 31 - 1]]), BadRequest],
    ["more than is owned", use([[BOX, 4]]), TooFewItems],
    ["the same stock twice", use([[CHOICE_BOX, 2], [CHOICE_BOX, 2]], [0, 1]), TooFewItems],
    ["more than its limit, in two stacks", use([[WINE, 99], [WINE, 1]]), BadRequest],
    ["a choice without an option", use([[CHOICE_BOX, 1]]), BadRequest],
    ["an option before the first", use([[CHOICE_BOX, 1]], [-1]), BadRequest],
    ["an option after the last", use([[CHOICE_BOX, 1]], [4]), BadRequest],
    ["a lucky bag without a guild", use([[WINE, 1], [LUCKY_BAG, 1]]), NoGuild],
    ["an item that gives no goods", use([[VOUCHER, 1]]), BadRequest],
    ["no fragments", compose(BLADE_FRAGMENT, 0), BadRequest],
    ["a part of a composition", compose(BLADE_FRAGMENT, 30), BadRequest],
    ["more pieces than the bag holds", compose(BLADE_FRAGMENT, 18 * 500), BagFull],
    ["a huge composition", compose(BLADE_FRAGMENT, 4e9), BadRequest],
    ["a composition without its choice", compose(BLADE_FRAGMENT, 18, ""), BadRequest],
    ["a choice that is no index", compose(BLADE_FRAGMENT, 18, "length"), BadRequest],
    ["what is no fragment", compose(WINE, 1), BadRequest],
    ["what is whole already", compose(LAMP, 1), BadRequest],
    ["a second lamp of a kind", compose(LAMP_FRAGMENT, 60), Outdated],
    ["a piece twice", breakUp([spare.id, spare.id]), BadRequest],
    ["a worn piece beside a spare one", breakUp([spare.id, worn.id]), NoSuchEquip],
    ["a pet's piece as the role's", breakUp([ofPet.id]), NoSuchEquip],
    ["a piece of nobody's", breakUp([spare.id], 7 as EquipOwner), BadRequest],
    ["a worn piece put on again", putOn(worn.id, worn.pos), NoSuchEquip],
    ["a piece in the wrong slot", putOn(spare.id, (spare.pos % 8) + 1), BadRequest],
  ];
  // One snapshot serves all cases, since none may change anything. Several cases put a valid part
  // beside a forbidden one, such as 1 WINE with a LUCKY_BAG; an equal snapshot shows that the
  // valid part was not carried out either.
  const before = belongings(player);
  for (const [name, request, refusal] of cases) {
    // The name is part of the compared value, so a failure tells which case it was.
    expect([name, await send(request), belongings(player) === before]).toEqual([
      name,
      refusal,
      true,
    ]);
  }
  const refusals = [];
  // The first four are bad requests, the last two of them for a second number of -1 or 1.5. With a
  // second number of 1, it is the third, 28.5 or 89, that makes the request Outdated.
  for (const value of [[2], [3], [3, -1, 28], [3, 1.5, 28], [3, 1, 28.5], [3, 1, 89]])
    refusals.push((await ask(eCmdType.EquipRefine, value)).refusal);
  expect(refusals).toEqual([BadRequest, BadRequest, BadRequest, BadRequest, Outdated, Outdated]);
  expect(belongings(player)).toBe(before);
});

test("a beginner cannot refine yet", async () => {
  await startGame({ player: "created" });
  expect((await ask(eCmdType.EquipRefine, [1])).refusal).toBe(NotOpen);
});

test("no item of the tables breaks the server when it is used or composed", async () => {
  const { player } = await startGame();
  // Ids are collected rather than checked one by one, so a failure lists all the broken items at
  // once.
  const broken: number[] = [];
  for (const row of VQItemTbl.getAllCfg().filter(({ effect }) => effect)) {
    // Only an item with a recipe has a needNum. It gets exactly the fragments for one composition;
    // any other item gets a single piece, which is then used.
    const needNum = recipeOf(row)?.needNum;
    player.send(grant(player, [[row.id, needNum ?? 1]]));
    const code = await send(needNum ? compose(row.id, needNum) : use([[row.id, 1]], [0]));
    // An ordinary refusal is fine here, as many items cannot be used by this player; only a fault
    // of the server counts.
    if (code === Refused.ServerFault) broken.push(row.id);
  }
  expect(broken).toEqual([]);
  expectSameStock(player);
});

test("the experience of a book raises the level at once", async () => {
  const [BOOK, EXPERIENCE] = [103, 101];
  const { player } = await startGame({ stock: { [BOOK]: 10 } });
  // The level is set on the server's data directly, and the same value is kept for the comparison.
  const before = (player.data.shipGrade = 20);
  expect(await send(use([[BOOK, 10]]))).toBe(0);
  expect(player.data.shipGrade).toBeGreaterThan(before);
  // The experience must have gone into levels and not just piled up in the stock, so only a
  // remainder may be left.
  expect(stockOf(player.data, EXPERIENCE)).toBeLessThan(10_000);
  expectSameStock(player);
});

test("the smith makes of fragments what is worn under the title", async () => {
  const { player } = await startGame({ stock: STOCK });
  const made = [];
  for (const title of [1, 13, 30]) {
    // The fragments and the choice stay the same in each round, so the title alone accounts for
    // the three different pieces.
    player.data.cLv = title;
    // One piece takes 18 fragments, which is why 30 are refused in the first test as a part of a
    // composition.
    expect(await send(compose(BLADE_FRAGMENT, 18, "1"))).toBe(0);
    // A new piece is added at the end of the bag, so the last one is the piece just made.
    made.push(player.data.bagData.equipArr.at(-1)?.cfgId);
  }
  expect(made).toEqual([401260, 405260, 410260]);
});

test("a chest out of the bag earns its points and moves the track, as on the page of the chests; one to choose from is a chest too, a bottle of oil is none", async () => {
  const [POINTS, TRACK] = [233, 9];
  const { player } = await startGame({ stock: STOCK });
  expect(await send(use([[BOX, 3]]))).toBe(0);
  // The points are read from the server's data, the track and the counter below from the client's,
  // so the messages that carry them are tested too.
  expect(stockOf(player.data, POINTS)).toBe(3);
  expect(DC.selfVo.lotteryData.getOne(TRACK)?.[0]).toMatchObject({ erCount: 3, allCount: 3 });
  expect(await send(use([[CHOICE_BOX, 2]], [0]))).toBe(0);
  // The oil is sent with an option as the chest was, so the form of the request cannot be what
  // tells them apart.
  expect(await send(use([[GEM_OIL, 2]], [0]))).toBe(0);
  // 3 of BOX and 2 of CHOICE_BOX make 5; if the 2 bottles of oil counted as well, it would be 7.
  expect(DC.selfVo.activeData.numArr[ServerCounter.BoxesOpened]).toBe(5);
  expectSameStock(player);
});
