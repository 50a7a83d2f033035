/*
 * Pins what concrete game messages put on the wire and how they clear, copy out and look up their
 * data. Records built by `recordWith` or `filledRecord` are written to hex, compared by field
 * order or cleared, and the helpers over received lists are called directly. Since nothing
 * separates the fields of a record, an expected string holds for one order, width and set of
 * defaults, and a change in any of these breaks the exchange with the other side. The tests build
 * their own records and do not depend on each other's order.
 */
import { expect, test } from "vitest";
import { filledRecord, hexOf, readHex, recordWith } from "../../../testing/records";
import type { MessageBase } from "../messageBase";
import { AddActivityGS2C, UserActivityData } from "./ActivityMsg";
import { ArenaUserData, GetArenaRankC2GS } from "./ArenaMsg";
import { BagDataGS2C } from "./BagMsg";
import { GetBPRewardMSG, OneBPBase } from "./BattlePassMsg";
import { CardsData, OneCardInfo } from "./CardMsg";
import { ChatGS2CArray } from "./ChatMsg";
import {
  CollectionDeckData,
  CollectionLockC2GS,
  CollectionPresetRenameC2GS,
} from "./CollectionMsg";
import { DiggingAllC2GS } from "./DiggingMsg";
import { FairyFetterEffect, UpgradeFetterC2GS } from "./FairyMsg";
import { FamilyBossLogData } from "./FamilyBossMsg";
import { FamilyLeagueTakenRedPackageC2GS } from "./FamilyLeagueMsg";
import { FamilyDataGS2C, FamilyInfoBase } from "./FamilyMsg";
import { FamilyMineData, FamilyMineDefencer, FamilyWarPoisonMoveGS2C } from "./FamilyWarMsg";
import { FashionWearC2GS } from "./FashionMsg";
import { CombatChgPreviewGS2C, CombatItem, UpdateCountTimeMSG } from "./GCommonMsg";
import { JJCFightEnd } from "./JJCMsg";
import { LingBaoPresetGroup } from "./LingBaoMsg";
import { OneMineBase, UserMineData } from "./MineMsg";
import {
  AddBuffGS2C,
  BossOwnerChangeGS2C,
  DelBuffGS2C,
  DeputyDieGS2C,
  ExitSceneGS2C,
  RebrithGS2C,
} from "./SceneMsg";

/**
 * `zeros(3)` gives "00 00 00". Zero numbers, empty texts and empty lists look alike in it, so a
 * row of zeros fixes the total width rather than the single types.
 */
const zeros = (count: number): string => Array(count).fill("00").join(" ");
const namesOf = (kind: typeof MessageBase): string => [...kind.DES].map(([name]) => name).join(" ");

// Numbers travel low byte first: 3600 is 0x0E10, hence "10 0E 00 00", and -5 as 32 bits is "FB FF
// FF FF". The doubles 1500 and 2 ** 53 end in "70 97 40" and "40 43". Rows made with `new` pin the
// defaults that are sent when nobody sets a field. In the `FamilyWarPoisonMoveGS2C` row both
// values are 1 and the bytes are still zero, so neither of them travels.
test.each<[MessageBase, string]>([
  [recordWith(UpdateCountTimeMSG, { type: 1, count: 3, time: 3600 }), "01 03 10 0E 00 00"],
  [
    recordWith(CombatChgPreviewGS2C, {
      combatChgType: 1,
      combatChg: 1500,
      propArr: [recordWith(CombatItem, { val: -5 })],
    }),
    `01 ${zeros(8)} 70 97 40 ${zeros(8)} 01 ${zeros(5)} FB FF FF FF`,
  ],
  [recordWith(GetArenaRankC2GS, { offset: 40, count: 20 }), "28 00 14 00 01 00"],
  [new OneBPBase(), zeros(8)],
  [new GetBPRewardMSG(), zeros(5)],
  [new CollectionLockC2GS(), "00 00 01"],
  [new CollectionPresetRenameC2GS(), zeros(3)],
  [new DiggingAllC2GS(), ""],
  [new FairyFetterEffect(), `${zeros(4)} 01 00`],
  [new UpgradeFetterC2GS(), zeros(5)],
  [recordWith(FamilyBossLogData, { bossHP: 2 ** 53 }), `${zeros(8)} 40 43 ${zeros(4)}`],
  [recordWith(FamilyWarPoisonMoveGS2C, { index: 1, state: 1 }), zeros(14)],
  [new FashionWearC2GS(), `${zeros(4)} FF`],
  [recordWith(JJCFightEnd, { rank: 2, best_rank: 3 }), `01 02 00 03 ${zeros(5)}`],
  [new LingBaoPresetGroup(), `00 09 00 E6 96 B9 E6 A1 88 E4 B8 80 ${zeros(4)}`],
])("bytes %#", (record, hex) => {
  // The title holds just the row's index, so the class name goes into the failure message.
  expect(hexOf(record), record.constructor.name).toBe(hex);
});

// The reader assigns by position, so an appended list that moved ahead of a class's own fields
// would put values into the wrong ones. Comparing the joined names also catches a missing or an
// additional field.
test.each([
  {
    kind: FamilyDataGS2C,
    order: `userArr uScience notice allGHGX all130 ${namesOf(FamilyInfoBase)}`,
  },
  { kind: DelBuffGS2C, order: "username deputyId buffId uuid" },
  { kind: AddBuffGS2C, order: "fireTime buffTotal username deputyId buffId uuid" },
  { kind: ExitSceneGS2C, order: "username useGold curPt portId kf_username" },
  {
    kind: ArenaUserData,
    order:
      "robot_id arenaScore arenaRank protectTime fId fName fFlagStr shipGrade combatPower username nickname headIcon headUrl curTitle sex cLv",
  },
])("$kind.name sends its own fields, then the list that it appends", ({ kind, order }) => {
  expect(namesOf(kind)).toBe(order);
});

// Both texts are read into the same field in wire order: "01 00 61" sets "a", then "01 00 62"
// overwrites it with "b".
test("of the two relay names of a deputy's death the second stays", () => {
  const death = new DeputyDieGS2C();
  expect(readHex(death, `${zeros(6)} 01 00 61 ${zeros(6)} 01 00 62`)).toBe(true);
  expect(death.kf_username).toBe("b");
});

// `toMatchObject` looks at the listed keys alone. An expected `undefined` means that the field is
// dropped, not emptied, and "宝2" is a text that outlives the clear. The two `{}` demand that
// `timeBoxArr` keeps two entries, whatever is in them.
test.each([
  { kind: FamilyLeagueTakenRedPackageC2GS, after: { redType: 0 } },
  { kind: ChatGS2CArray, after: { chatArr: undefined } },
  { kind: RebrithGS2C, after: { otherData: undefined, inSceneData: undefined } },
  { kind: BossOwnerChangeGS2C, after: { newowner: "", kf_username: "宝2" } },
  { kind: FamilyDataGS2C, after: { userArr: undefined, uScience: { fScienceId: 0 } } },
  {
    kind: BagDataGS2C,
    after: {
      itemArr: [],
      adventureUse: [],
      deputyBagData: { deputyArr: [] },
      boxData: { timeBoxArr: [{}, {}] },
    },
  },
])("a cleared $kind.name", ({ kind, after }) => {
  const record = filledRecord<MessageBase>(kind);
  record.clear();
  expect(record).toMatchObject(after);
});

// `kept` holds the old arrays themselves. Renewing leaves such an array untouched, while voiding
// fills its places with null, so its length of two remains.
test("a list handed out before a clear stays whole where it is renewed, and not where it is voided", () => {
  const all = filledRecord(UserActivityData);
  const added = filledRecord(AddActivityGS2C);
  const kept = [all.listArr, added.ad1Arr];
  all.clear();
  added.clear();
  expect([all.listArr, added.ad1Arr]).toEqual([[], []]);
  expect(kept).toEqual([filledRecord(UserActivityData).listArr, [null, null]]);
});

// The number compared is the index of the hit: ids 1, 1, 2 give index 1 for id 1. A miss differs
// between the two classes, null for mines and `[null, -1]` for cards.
test("of two entries with one id a lookup gives the later", () => {
  const mines = recordWith(UserMineData, {
    mineArrTemp: [1, 1, 2].map((mineId) => recordWith(OneMineBase, { mineId })),
  });
  expect([mines.getTempOne(1)?.[1], mines.getTempOne(3)]).toEqual([1, null]);
  const crew = recordWith(CardsData, { cardsArr: [new OneCardInfo(), new OneCardInfo()] });
  expect([crew.getOne(0)[1], crew.getOne(3)]).toEqual([1, [null, -1]]);
});

// Row 0 is 0b100, so column 2 is open; row 1 is 0b1, so column 0 is open. The pairs `[2, 0]` and
// `[0, 2]` would change places if x and y were swapped, and rows 2 and 8 lie beyond the array,
// which counts as closed.
test("a deck's cell is a column's bit in a row's number", () => {
  const cells = [
    [2, 0],
    [0, 2],
    [0, 1],
    [0, 8],
  ];
  expect(cells.map(([x, y]) => CollectionDeckData.isOpen([0b100, 0b1], x, y))).toEqual([
    true,
    false,
    true,
    false,
  ]);
});

// Null entries are passed over. After `resetHP` the deputies become `[4, 0]`, because the second
// has no maximum to return to.
test("a defender stands while he or a deputy has hit points", () => {
  const fallen = recordWith(FamilyMineDefencer, {
    MaxHPC: 9,
    be_attcked: 1,
    deputyHPC: [0, 0],
    deputyMaxHPC: [4],
  });
  const guarded = recordWith(FamilyMineDefencer, { deputyHPC: [0, 1] });
  expect(FamilyMineData.getFirstDefencer([fallen])).toEqual([null, false]);
  expect(FamilyMineData.getFirstDefencer([null, fallen, guarded])).toEqual([guarded, true]);
  FamilyMineData.resetHP([fallen]);
  expect(fallen).toMatchObject({ HPC: 9, be_attcked: 0, deputyHPC: [4, 0] });
  expect(FamilyMineData.getFirstDefencer([fallen, null])).toEqual([fallen, false]);
});
