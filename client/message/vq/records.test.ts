/*
 * Checks the message records and their helpers where a slip would go unnoticed: byte layout,
 * clearing, copying, and the small calculations on teams, purchases, tournaments and the dice
 * board. Records come from `recordWith`, which sets the named fields, or `filledRecord`; each test
 * then makes a call or two and compares the whole outcome or the fields at stake. No state is
 * shared between tests, so their order is free.
 */
import { describe, expect, test } from "vitest";
import { filledRecord, hexOf, recordWith } from "../../../testing/records";
import { eAnabasis, GambleStoneStage } from "../enums";
import type { MessageBase } from "../messageBase";
import { splitTradeText } from "./auctionData";
import { ExchangeOneSellBuyData, planPurchase } from "./exchangeData";
import { GambleStoneGuessData } from "./gambleStone";
import { Anabasis } from "./playModeData";
import { cTeamInfo, cTeamUser, seatsOf } from "./teamData";
import { TournamentUserData } from "./tournamentData";
import { VQ_AntiqueLevelup_Arr_Msg, VQ_AntiqueLevelup_Msg, VQ_AntiquesMSG } from "./VQAntiqueMsg";
import { ExploreChapterBox } from "./VQExploreProgressMsg";
import { VQ_oneHSDataArr } from "./VQHorcruxMsg";
import { dogzMsg } from "./VQLooksMsg";
import { VQ_PartnerData } from "./VQPartnerMsg";
import { VQ_privilegeData } from "./VQPrivilegeMsg";
import { VQ_UserNTData } from "./VQRareTreasureMsg";

// Numbers go low byte first: id 12 is 0C 00. The key of `privilegeIds` travels as text, 35 being
// the character "5". The wire order is the record's own: `skinLv` 2 precedes `skin` 3, whatever
// the literal's order.
test.each<[MessageBase, string]>([
  [recordWith(VQ_AntiquesMSG, { type: 3, id: 12, val: 2 }), "03 0C 00 02 00"],
  [recordWith(VQ_privilegeData, { privilegeIds: { 5: 7 } }), "01 00 00 00 01 00 35 07 00"],
  [recordWith(dogzMsg, { stage: 1, skin: 3, skinLv: 2 }), "01 00 02 00 03 00 00 00 00 00"],
])("%o travels as %s", (msg, hex) => {
  expect(hexOf(msg)).toBe(hex);
});

test("clearing empties a sender's level-ups, and spares the stones that a listener holds", () => {
  const arr = [new VQ_AntiqueLevelup_Msg()];
  // The array itself must be emptied, since the sender still holds `arr`.
  recordWith(VQ_AntiqueLevelup_Arr_Msg, { arr }).clear();
  expect(arr).toEqual([]);

  // Here `clear` has to put a new array in place, or the listener's `held` would lose its stones
  // too. A second filled record supplies the expected content.
  const stones = filledRecord(VQ_oneHSDataArr);
  const held = stones.arr;
  stones.clear();
  expect([held, stones.arr]).toEqual([filledRecord(VQ_oneHSDataArr).arr, []]);
});

describe("copying", () => {
  test("treasures and privileges keeps those that the source does not name", () => {
    const treasures = new VQ_UserNTData().copydata({ ntDic: { 2: { score: 5 } } });
    treasures.copydata({ ntDic: { 3: { signs: [8] } } });
    expect(treasures.ntDic).toMatchObject({ 2: { score: 5 }, 3: { signs: [8] } });
    const privileges = recordWith(VQ_privilegeData, { privilegeIds: { 2: 1 } });
    expect(privileges.copydata({ privilegeIds: { 5: 7 } }).privilegeIds).toEqual({ 2: 1, 5: 7 });
  });

  test("the dog takes the lists that travel as JSON only, without sharing them", () => {
    const source = {
      sNum: 4,
      hfArr: [0, 11],
      dcArr: ["a"],
      fCfgIdDic: { 1: 2 },
      hoDic: { 1: [3] },
    };
    // The old key 9 must vanish: unlike the treasures above, this dictionary is replaced, not
    // merged.
    const dog = recordWith(VQ_PartnerData, { fCfgIdDic: { 9: 9 } }).copydata(source);
    expect(dog).toEqual(recordWith(VQ_PartnerData, source));
    expect(dog.hoDic[1]).not.toBe(source.hoDic[1]);
  });

  test("a chapter box from a bare number changes nothing", () => {
    expect(recordWith(ExploreChapterBox, { status: 1 }).copydata(5).status).toBe(1);
  });

  test("fresh stone data over a guess keeps the guess", () => {
    const guess = recordWith(GambleStoneGuessData, { val: 2, status: 1 });
    // Built as a guess, the stone carries `val` and `status` of its own, which must not reach the
    // player's guess.
    const stone = recordWith(GambleStoneGuessData, { stage: GambleStoneStage.Show, signs: [3] });
    GambleStoneGuessData.refresh(guess, stone);
    expect(guess).toMatchObject({ val: 2, status: 1, stage: GambleStoneStage.Show, signs: [3] });
  });
});

// The leader sits last here although the lookup lists him first; the empty name leaves its seat
// undefined.
test("a team is seated by `pos`", () => {
  const [leader, member] = ["leader", "A"].map((username) => recordWith(cTeamUser, { username }));
  const team = recordWith(cTeamInfo, {
    teamLeader: leader,
    teamMembers: [member],
    pos: ["A", "", "leader"],
  });
  expect(seatsOf(team)).toEqual([member, undefined, leader]);
  expect(seatsOf(new cTeamInfo())).toEqual([undefined, undefined, undefined]);
});

// Averages round up: 5 groups cost 3 × 10 + 2 × 12 = 54, and 10.8 becomes 11. Asking for 99 buys
// just the 12 on offer. With nothing bought, the market average 7 is returned.
test.each([
  { groups: 5, countsByPrice: { 10: 3, 12: 2 }, total: 54, average: 11 },
  { groups: 9, countsByPrice: { 10: 3, 12: 6 }, total: 102, average: 12 }, // two offers at one price
  { groups: 99, countsByPrice: { 10: 3, 12: 9 }, total: 138, average: 12 },
  { groups: 0, countsByPrice: {}, total: 0, average: 7 },
])("$groups groups from the exchange cost $total", ({ groups, ...purchase }) => {
  const offers = [
    [3, 10],
    [4, 12],
    [5, 12],
  ].map(([num, price]) => recordWith(ExchangeOneSellBuyData, { num, price }));
  expect(planPurchase(offers, groups, 7)).toEqual(purchase);
});

test("a trade record's text parts at its first bar only", () => {
  expect(splitTradeText('1|{"nickname":"a|b"}')).toEqual({
    state: 1,
    payload: '{"nickname":"a|b"}',
  });
});

// `fightStatus` 1 outweighs both protection and a won side. At `fightStatus` 2 the limit lies
// between 4 and 5 fights.
test.each([
  { user: { fightStatus: 1, protect: true }, hasSideWon: true, isStanding: false },
  { user: { protect: true }, hasSideWon: false, isStanding: true },
  { user: { fightStatus: 2, fightNum: 5 }, hasSideWon: false, isStanding: true },
  { user: { fightStatus: 2, fightNum: 4 }, hasSideWon: false, isStanding: false },
  { user: {}, hasSideWon: true, isStanding: true },
])(
  "entrant $user, side won $hasSideWon: standing $isStanding",
  ({ user, hasSideWon, isStanding }) => {
    expect(TournamentUserData.isStanding(recordWith(TournamentUserData, user), hasSideWon)).toBe(
      isStanding,
    );
  },
);

// From 8 to 2 wraps: (2 - 8 + 10) % 10 = 4. Step 25 is first cut to 9, and 9 - 3 = 6.
test.each([
  { from: 8, step: 2, moves: 4 },
  { from: 3, step: 25, moves: 6 }, // a step beyond the board ends on its last cell
])("on a ring of ten cells, from $from to $step is $moves moves", ({ from, step, moves }) => {
  const lattice = Array<eAnabasis>(10).fill(eAnabasis.empty);
  expect(Anabasis.movesFrom(from, recordWith(Anabasis, { step, lattice }))).toBe(moves);
});
