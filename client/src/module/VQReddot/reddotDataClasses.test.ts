/*
 * Tests the red dots' counters against hand-made player data. Most tests fill the data, call
 * startWith to open functions and register the counters, and read the numbers by the dots' names;
 * several then change the data, send the event that tells of it and read again. The later tests of
 * activities and pets also call the counting rules directly, with small tables in place of the
 * real rows. Managers and player data are shared singletons, so each test begins with freshStart.
 */
import { beforeEach, expect, onTestFinished, test, vi } from "vitest";
import { clock } from "../../../../engine";
import { pretend } from "../../../../testing/pretend";
import { freshStart, play } from "../../../../testing/bench";
import { CustomIndexEm, CustomKey, FunctionOpenType, ServerCounter } from "../../../message/enums";
import { OneAchievement } from "../../../message/game/AchievementMsg";
import { Activity1Data } from "../../../message/game/ActivityMsg";
import { InventoryAddGS2C } from "../../../message/game/Inventory";
import { OneArtifactData } from "../../../message/game/OneArtifactData";
import { HERO_ID } from "../../../message/lineup";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { VQActivity2Tbl, VQActivityMiniGameTbl, VQPetTbl } from "../../tbl";
import { useRows } from "../../tbl/fixture";
import { VQActivityManager } from "../VQActivity/VQActivityManager";
import { VQFunctionOpenMgr } from "../VQFunctionOpen/VQFunctionOpenMgr";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import { PetMgr } from "../VQPet/PetMgr";
import { SEASON_FUNCTION } from "../VQSeason/rules";
import { SeasonState, VQSeasonHelper } from "../VQSeason/VQSeasonHelper";
import { VQTeamCtrl } from "../VQTeam/VQTeamCtrl";
import { VQReddotConst as names } from "./VQReddotConst";
import { VQReddotManager } from "./VQReddotManager";
import { reddotDataClasses } from "./reddotDataClasses";
import * as rules from "../VQActivity/calls";
import {
  getOneCanFormation,
  haveCanUp,
  haveCompose,
  isFormationFull,
} from "../VQPetBag/VQPetBagRedData";

const counts = (...nodes: string[]) =>
  nodes.map((name) => VQReddotManager.ins.getReddotCount(name));

/**
 * The open ids are written before the managers begin and the counters are added last. What a test
 * wants in the first count has to be in place before this call, and what it changes afterwards
 * needs an event.
 */
function startWith(...openIds: number[]): void {
  DC.setCustomData(CustomIndexEm.Tessel, CustomKey.openFunctionIdArr, [0, ...openIds]);
  VQFunctionOpenMgr.ins.init();
  VQReddotManager.ins.init();
  VQReddotManager.ins.addCounters(reddotDataClasses);
}

beforeEach(() => {
  freshStart();
  // Registered before the test body runs, so the spies are taken back even when an expectation
  // fails.
  onTestFinished(() => void vi.restoreAllMocks());
});

test("behind a closed gate nothing is counted; its opening counts at once", () => {
  // Without the window that shows an opening, it counts in the same call.
  pretend({ FGUITipsManager: undefined });
  startWith();
  DC.selfVo.vq_partner.diaryArr = [1, 2, 3];
  // Both events come while the gate is shut, with three diary entries waiting, and the dot must
  // still stay at 0.
  E.untyped.event(EventName.VQ_DOG_INTERACT_MSG);
  E.ins.event(EventName.ON_EVERY_DAY);
  expect(counts(names.dog)).toEqual([0]);

  VQFunctionOpenMgr.ins.openNow(FunctionOpenType.Dog);
  expect(counts(names.dogDiary, names.dogUnlock)).toEqual([3, 1]);
  DC.setCustomData(CustomIndexEm.VQDog, CustomKey.VQDogUnlock, 1);
  // Two of three entries remain, and the flag set above puts out the unlock dot, so one event
  // turns 3 and 1 into 2 and 0.
  DC.selfVo.vq_partner.diaryArr.pop();
  E.untyped.event(EventName.VQ_DOG_INTERACT_MSG);
  expect(counts(names.dogDiary, names.dogUnlock)).toEqual([2, 0]);
});

test("a second copy of an antique calls, also when nothing else comes with it", async () => {
  DC.selfVo.vq_artifact.artifactArr[4011] = OneArtifactData.with({ id: 4011 });
  startWith();
  await play();
  expect(counts(names.antiqueWait)).toEqual([0]);
  // The same id as the antique already owned, and the message holds nothing else, so the dot has
  // to answer to the antiques alone.
  const copy = OneArtifactData.with({ id: 4011, num: 1 });
  DC.onInventoryData(InventoryAddGS2C.with({ artifactArr: [copy] }));
  await play();
  expect(counts(names.antiqueWait)).toEqual([1]);
});

test("friendship coins light the chat until they are collected", () => {
  // The length alone makes two entries without content, which is enough because the dot shows how
  // many there are.
  VQTeamCtrl.data.friendshipCoinList.length = 2;
  startWith();
  expect(counts(names.chatFriendTab)).toEqual([2]);
  VQTeamCtrl.data.friendshipCoinList.length = 0;
  E.ins.event(EventName.VQ_TEAM_FIRENDSHIP_COIN_LIST_UPDATED);
  expect(counts(names.chatFriendTab)).toEqual([0]);
});

test.each([
  { what: "gift", gate: FunctionOpenType.FindPet, deed: ServerCounter.PetDraws, val: 10 },
  {
    what: "pass",
    gate: FunctionOpenType.FirstRecharge,
    deed: ServerCounter.Explorations,
    val: 1000,
  },
] as const)(
  "a $what for deeds calls as soon as they are done",
  async ({ what, gate, deed, val }) => {
    startWith(gate);
    // The deed is added after the counters have started, so the dot depends on the event sent
    // below. The key joins the kind of deed with 0, and the value is the full amount, 10 draws or
    // 1000 explorations.
    const done = { st_param1: OneAchievement.keyOf(deed, 0), val };
    DC.selfVo.achieveData.type1Arr.push(OneAchievement.with(done));
    E.ins.event(EventName.REFRESH_ACHIEVE_TASK);
    await play();
    expect(counts(what === "gift" ? names.petLotteryGift : names.welfarePass)).toEqual([1]);
  },
);

test("the pot calls while the reward of its level is not taken", () => {
  // With curId 4 and bigId 3 a reward is waiting and the award dot shows 1. Once bigId has caught
  // up at 4 it shows 0.
  Object.assign(DC.selfVo.vq_treasurepot, { curId: 4, bigId: 3 });
  startWith(FunctionOpenType.euqipRate);
  expect(counts(names.slotExploreAward, names.slotExploreQuality)).toEqual([1, 3]);
  DC.selfVo.vq_treasurepot.bigId = 4;
  E.untyped.event(EventName.VQ_TREASUREPOT_CHANGED, 3);
  expect(counts(names.slotExploreAward)).toEqual([0]);
});

test.each([
  { inGuild: true, shipGrade: 12, level: 4, lit: 1 },
  { inGuild: false, shipGrade: 12, level: 4, lit: 0 },
  { inGuild: true, shipGrade: 11, level: 0, lit: 0 },
  { inGuild: true, shipGrade: 18, level: 5, lit: 0 }, // the second skill costs more
])("guild mastery: %o", ({ inGuild, shipGrade, level, lit }) => {
  VQGuildMgr.ins.inGuild = inGuild;
  // The purse is the same in all four rows, five of item 232 and 300 MONEY, so the guild, the
  // ship's grade and the level reached decide the result.
  DC.selfVo.copydata({
    shipGrade,
    userGuildMasterData: { guildMasterLevelList: [{ guildMasterId: 1, level }] },
    bagData: { itemArr: [{ id: 232, num: 5 }] },
    currency: { MONEY: 300 },
  });
  startWith(FunctionOpenType.Guild);
  expect(counts(names.guildMasterType1)).toEqual([lit]);
});

test.each([
  { state: SeasonState.None, rewardId: 0, lit: [1, 0, 1, 0] },
  { state: SeasonState.Ended, rewardId: 1, lit: [0, 0, 1, 1] },
])("a season with 50 points of play and 150 of growth: %o", ({ state, rewardId, lit }) => {
  // The season's state is fixed here, so the result doesn't hang on the date.
  vi.spyOn(VQSeasonHelper, "getSeasonStatus").mockReturnValue({ id: 1, state });
  // Branch 1 holds the 50 points of play and branch 101 the 150 of growth. In both rows 50 is too
  // little to call and 150 is enough. The overview calls with rewardId 0 and is silent with 1, and
  // the history calls once the season has ended.
  DC.selfVo.seasonData.copydata({ scoreDic: { 1: { branchDic: { 1: 50, 101: 150 }, rewardId } } });
  startWith(SEASON_FUNCTION);
  const { seasonScoreOverview, seasonScoreGamePlay, seasonScoreProgression, historySeason } = names;
  expect(
    counts(seasonScoreOverview, seasonScoreGamePlay, seasonScoreProgression, historySeason),
  ).toEqual(lit);
});

test("the daily deal calls until its free gift is taken", () => {
  // The list is filled and announced before the counters start, so the first count already finds
  // the deal.
  VQActivityManager.ins.userActivityData.copydata({ listArr: [{ cfgId: 3601 }] });
  E.ins.event(EventName.ACTIVITY_DATA_CHANGE, [0]);
  startWith(FunctionOpenType.Activity);
  expect(counts(names.dailyOptimization, names.rareTreasure)).toEqual([1, 0]);
  DC.selfVo.giftData.copydata({ arr: [{ cfgId: 3601, count: 1 }] });
  E.ins.event(EventName.REFRESH_GIFT_DATA);
  expect(counts(names.dailyOptimization)).toEqual([0]);
});

test("a sale calls until its free pack is taken, and its free goods", () => {
  const { ins } = VQActivityManager;
  const carnival = { id: 2, cfgId: 3602, children: [{ cfgId: 3602101, count: 0 }] };
  ins.userActivityData.copydata({ listArr: [{ id: 1, cfgId: 120 }, carnival] });
  E.ins.event(EventName.ACTIVITY_DATA_CHANGE, [0]);
  // Asks the manager for the count itself instead of reading a dot, so the changes below need no
  // event before the second look.
  const dots = () => [120, 3602].map((row) => ins.getActivityReddotCount(ins.getNodeByCfgId(row)!));
  expect(dots()).toEqual([1, 1]);
  DC.selfVo.giftData.copydata({ arr: [{ cfgId: 3600, count: 1 }] });
  ins.getNodeByCfgId(3602)!.activityData.children[0].count = 1;
  expect(dots()).toEqual([0, 0]);
});

/**
 * The parts of an activity that the rules are given here. The value "7" is the group of the
 * mini-game rows further down.
 */
const activity = (data: object) => ({
  activityData: new Activity1Data().copydata(data),
  config: { value: "7" },
});
const { VQCanReceiveReddotData, VQCompeteGiftReddotData, VQQiZhenPreheatingReddotData } = rules;

test.each([
  [VQCanReceiveReddotData, { cfgId: 1, status: 2 }, 0, 1],
  [VQCanReceiveReddotData, { cfgId: 1, status: 2 }, 1, 0],
  [VQCanReceiveReddotData, { cfgId: 9, status: 2 }, 0, 0],
  [VQCompeteGiftReddotData, { cfgId: 1, count: 1 }, 0, 1],
  [VQCompeteGiftReddotData, { cfgId: 1, count: 2 }, 0, 0],
  [VQCompeteGiftReddotData, { cfgId: 2, count: 0 }, 0, 0],
  [VQCompeteGiftReddotData, { cfgId: 3, count: 0 }, 0, 0],
  [VQQiZhenPreheatingReddotData, { cfgId: 1, count: 0 }, 0, 1],
  [VQQiZhenPreheatingReddotData, { cfgId: 1, count: 1 }, 0, 0],
])("%o with the entry %o, from index %i: %i", (rule, entry, from, count) => {
  // Row 1 costs nothing and may be taken twice, so a count of 1 still calls and 2 doesn't. Row 2
  // costs 5 GOLD and row 3 names no cost, and neither calls in the gift rule. An entry with cfgId
  // 9 has no row and counts as 0, as does an entry that stands before the starting index.
  useRows(VQActivity2Tbl, [
    { id: 1, value2: 2, cost: [["GOLD", 0]] },
    { id: 2, value2: 2, cost: [["GOLD", 5]] },
    { id: 3, value2: 2 },
  ]);
  expect(rule.getReddotCount(activity({ children: [entry] }), from)).toBe(count);
});

test("mini-games call while one is open and not done", () => {
  useRows(VQActivityMiniGameTbl, [
    { id: 1, group: 7, day: 1, level: 1 },
    { id: 2, group: 7, day: 2, level: 2 },
  ]);
  // The start is given in seconds while the clock runs in milliseconds. An activity that starts
  // now is in its first day, so the game of day 2 is still shut, and with game 1 done nothing is
  // left to call.
  const sT = Math.floor(clock.now / 1000);
  const countWith = (numArr: number[]) =>
    rules.VQMiniGameReddotData.getReddotCount(activity({ sT, numArr }));
  expect([countWith([]), countWith([1])]).toEqual([1, 0]);
});

test.each([
  { slot: 2, cfgId: 1, canUp: true, composes: true },
  { slot: 2, cfgId: 2, canUp: true, composes: false },
  { slot: 7, cfgId: 1, canUp: false, composes: false },
])("pets of the six slots are asked, never the hero: %o", ({ slot, cfgId, canUp, composes }) => {
  // Both checks say yes to every pet, so a false below comes from the slot or from the pet's own
  // row. Slot 7 lies beyond the six and is not asked at all.
  vi.spyOn(PetMgr, "checkCanUp").mockReturnValue([true, ""]);
  vi.spyOn(PetMgr, "checkCanCompose2").mockReturnValue([true, []]);
  ownPets([cfgId], [slot]);
  expect([haveCanUp(), haveCompose()]).toEqual([canUp, composes]);
});

test.each([
  { openIds: [1150, 1151], spare: 3, full: true, lit: false },
  { openIds: [1150, 1151, 1152], spare: 3, full: false, lit: true },
  { openIds: [1150, 1151, 1152], spare: 2, full: false, lit: false },
])(
  "a spare pet calls for an open slot, if its breed is new: %o",
  ({ openIds, spare, full, lit }) => {
    // Pet 10 stands in slot 2 and pet 11 is the spare. With 1150 and 1151 open the hero and pet 10
    // fill the team, and 1152 opens one more place. A spare of kind 3 brings a new breed and
    // calls, while kind 2 shares breed 1 with pet 10 and doesn't.
    ownPets([1, spare], [2]);
    startWith(FunctionOpenType.Pet, ...openIds);
    // The rules are asked directly below, but the dot is read only after this tick has let its
    // counting run.
    clock.tick();
    expect([isFormationFull(), getOneCanFormation()]).toEqual([full, lit]);
    expect(counts(names.pet)).toEqual([Number(lit)]);
  },
);

/** The hero stands in slot 1, and the first pets in `slots`. Kinds 1 and 2 are of one breed. */
function ownPets(cfgIds: number[], slots: number[]): void {
  useRows(VQPetTbl, [
    { id: 1, breed: 1, quality: 500 },
    { id: 2, breed: 1, quality: 402 },
    { id: 3, breed: 2, quality: 300 },
  ]);
  // Ids begin at 10 in the order of the kinds, so the kinds 1 and 3 become pets 10 and 11.
  const deputyArr = cfgIds.map((cfgId, at) => ({ id: 10 + at, cfgId }));
  // This list and idx run in parallel: with one slot, 2, they are the hero and 10 beside 1 and 2.
  // Pets beyond the number of slots stay in the bag as spares.
  const deputyId = [HERO_ID, ...slots.map((_, at) => 10 + at)];
  DC.selfVo.copydata({
    bagData: { deputyBagData: { deputyArr } },
    formationData: { formationArr: [{ formation_type: 1, deputyId, idx: [1, ...slots] }] },
  });
  // Has to follow the filling of the bag, so that the lookup by id knows the new pets.
  DC.initDeputyDic();
}
