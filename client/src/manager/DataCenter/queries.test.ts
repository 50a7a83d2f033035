/*
 * Feeds records to the data center and checks what it then answers and which events it raises.
 * Records come in by assignment to the stores behind DC.selfVo, by firing a message's KEY on
 * GSMIns, or by a direct call of a DC method, and the tests then compare ids, flags or events.
 * Arrays from heard and notices fill while a test runs, so each is taken before the calls it
 * watches. Many expectations depend on the calls before them in the same test, so their order
 * cannot be changed freely.
 */
import { beforeEach, expect, onTestFinished, test } from "vitest";
import { clock, page } from "../../../../engine";
import { freshStart } from "../../../../testing/bench";
import { heard, notices } from "../../../../testing/heard";
import { recordWith } from "../../../../testing/records";
import { installChannel } from "../../../channels/channel";
import { gameSdk } from "../../../channels/gameSdk";
import { GameSocketManager } from "../../../loginmodule/manager/GameSocketManager";
import { CustomIndexEm, CustomKey, enumStatus } from "../../../message/enums";
import { OneGiftData } from "../../../message/game/BagMsg";
import { DeputyGS2C } from "../../../message/game/DeputyGS2C";
import { FormationOne } from "../../../message/game/FormationMsg";
import { OneTaskInfo } from "../../../message/game/TaskMsg";
import { DeputyDelMSG, DeputyPos, UserDeputyDataGS2C } from "../../../message/game/UserDeputyData";
import { EquipGS2C } from "../../../message/game/EquipGS2C";
import { EquipPos, UserEquipData } from "../../../message/game/UserEquipMsg";
import { HERO_ID } from "../../../message/lineup";
import "../../module/floatText/FloatEffect";
import "../../module/VQPet/PetMgr";
import { forgetSingletons } from "../../single";
import { isNeedShowRZQiPao, recordShowRZQiPao, RZQiPaoKey, RZQiPaoTypeEm } from "../../VQDefines";
import { LocalUtil } from "../../utils/LocalUtil";
import { E } from "../E";
import { EventName } from "../EventName";
import { DataCenter, DC, enumBlackboard, GSMIns, SideBarState } from ".";
import { SIDE_BAR_HOST } from "./Platform";

// init comes second so that it works on the state that the fresh start leaves behind.
beforeEach(() => {
  freshStart();
  DC.init();
});

/**
 * Null entries stay null, so that the empty places of a lineup remain visible in a comparison.
 */
const ids = (pets: ({ id: number } | null)[]) => pets.map((pet) => pet && pet.id);
const pet = (id: number, cfgId: number) => recordWith(DeputyGS2C, { id, cfgId });
const task = (values: Partial<OneTaskInfo>) => recordWith(OneTaskInfo, values);

test("the short names follow a fresh start", () => {
  // The 3 goes to the instance of that moment. Once the singletons are forgotten, the same
  // imported name reads 0, so DC must not be tied to the old instance.
  DC.radarCount = 3;
  forgetSingletons();
  expect(DC.radarCount).toBe(0);
  expect(DC).toBe(DataCenter.ins);
  expect(DataCenter.userData).toBe(DC.selfVo);
  expect(GSMIns.ip).toBe("");
  expect(GSMIns).toBe(GameSocketManager.ins);
});

test("errors are told by code or as sent; only a record's refusal tells of the top level", () => {
  const told = notices();
  // Eight values give only three notices. 3028 stays silent here both as a number and as a string,
  // as do the unknown 99,999 and the missing values, while a text that is no code is told
  // unchanged. The fourth notice comes from onErrorCode, where "3028" does have a text.
  for (const code of [3027, "3029", 3028, "3028", 99_999, "", undefined, "灯灭了"])
    DC.showErr(code);
  DC.onErrorCode({ value1: ["3028"] });
  expect(told).toEqual(["道具数量不足", "货币数量不足", "灯灭了", "当前已满级"]);
});

test("a common state is announced when its first owner comes and its last one goes", () => {
  const { ON_BLACKBOARD_VALUE_CHANGED: ANY } = EventName;
  const { GuideState } = enumBlackboard;
  const events = heard(`${ANY}_${GuideState}`, ANY);
  // Each round makes three calls but yields one announcement, as the repeated flag adds none. The
  // general event is raised before the one for the single state, and it alone has to name the
  // state.
  for (const isTrue of [true, false]) {
    for (const flag of ["NoviceGuide", "VqMouldGuildMgr", "NoviceGuide"])
      DC.setCommonState(GuideState, isTrue, flag);
  }
  expect(events).toEqual([
    [ANY, GuideState, true],
    [`${ANY}_${GuideState}`, true],
    [ANY, GuideState, false],
    [`${ANY}_${GuideState}`, false],
  ]);
});

test("the slot animation plays once a day, a hint bubble once a device", () => {
  // The game's clock counts milliseconds and the stored time seconds, hence the division.
  const playedAgo = (seconds: number) => {
    DC.setCustomData(
      CustomIndexEm.Tessel,
      CustomKey.lastSlotAniPlayTime,
      clock.now / 1000 - seconds,
    );
    return DataCenter.isFirstIntoSlot;
  };
  // The elements run from left to right, and the order matters: 86,400 seconds give true before
  // the 60-second reading and false after it, so the answer does not rest on the stored time
  // alone.
  expect([DataCenter.isFirstIntoSlot, playedAgo(86_400), playedAgo(60), playedAgo(86_400)]).toEqual(
    [true, true, false, false],
  );

  // Recording the same type twice must leave a single entry in the local store.
  recordShowRZQiPao(RZQiPaoTypeEm.Equip);
  recordShowRZQiPao(RZQiPaoTypeEm.Equip);
  expect(LocalUtil.getAnyLocal(RZQiPaoKey)).toEqual([RZQiPaoTypeEm.Equip]);
  expect([isNeedShowRZQiPao(RZQiPaoTypeEm.Equip), isNeedShowRZQiPao(RZQiPaoTypeEm.Pet)]).toEqual([
    false,
    true,
  ]);
});

test("pets move from the bag into the lineup, are filtered in the order of their ids, and go", () => {
  const { bagData, formationData } = DC.selfVo;
  // The ids are deliberately unsorted, and pets 30 and 5 share a cfgId, so that the lookups below
  // can tell the bag from the lineup.
  bagData.deputyBagData.deputyArr = [
    pet(30, 10307),
    pet(5, 10307),
    pet(12, 20104),
    pet(7, 19901),
    pet(8, 404),
  ];
  // The two lists run in parallel: pet 30 stands at place 4 and the hero at place 1.
  formationData.formationArr = [recordWith(FormationOne, { idx: [4, 1], deputyId: [30, HERO_ID] })];
  const lineup = recordWith(UserDeputyDataGS2C, {
    deputyPosArr: [recordWith(DeputyPos, { idx: 4, deputy: pet(30, 10307) })],
  });
  GSMIns.event(UserDeputyDataGS2C.KEY, lineup);
  // Clearing the sent record afterwards must not take pet 30 out of the lineup, where the next
  // checks still find it.
  lineup.deputyPosArr[0].clear();

  // The bag keeps its own order and has lost only 30. getAllDeputy joins bag and lineup and sorts
  // by id. Pet 7 appears only with the second argument true, a third argument of 1 drops pet 12,
  // and pet 8 is in neither result. An empty first list filters nothing, while [1] matches none of
  // these pets.
  expect(ids(bagData.deputyBagData.deputyArr)).toEqual([5, 12, 7, 8]);
  expect(ids(DC.getAllDeputy())).toEqual([5, 12, 30]);
  expect(ids(DC.getAllDeputy([], true, 1))).toEqual([5, 7, 30]);
  expect(DC.getAllDeputy([1])).toEqual([]);
  expect([DC.getDeputySmelting(), DC.getDeputySmelting(false, true)].map(ids)).toEqual([
    [5],
    [5, 30],
  ]);
  // Pet 30 has this cfgId too, but it stands in the lineup and is not found here.
  expect([DC.getDeputyArrByCfgId(10307), DC.getDeputyArrByType2Qua(1, 300)].map(ids)).toEqual([
    [5],
    [7],
  ]);
  expect([0, 1, 2].map((type) => DC.isDeputyUsed(30, type))).toEqual([false, true, false]);
  // Places count from 1, so place 4 is the fourth of six entries. With true the empty places are
  // dropped.
  expect(ids(DC.getDeputyLineUp())).toEqual([HERO_ID, null, null, 30, null, null]);
  expect(ids(DC.getDeputyLineUp(true))).toEqual([HERO_ID, 30]);

  // The record handed out is separate from the stored one: raising its level makes the two differ,
  // which a shared object could not show.
  const [copy] = DC.getAllDeputy();
  expect(DC.checkDeputyChange(copy)).toBe(false);
  copy.lv++;
  expect(DC.checkDeputyChange(copy)).toBe(true);

  // One message removes a pet from the lineup and one from the bag; the hero keeps its place.
  GSMIns.event(DeputyDelMSG.KEY, recordWith(DeputyDelMSG, { depIdArr: [30, 12] }));
  expect([DC.getAllDeputy(), DC.getDeputyLineUp(true)].map(ids)).toEqual([[5], [HERO_ID]]);
});

test("worn equipment is listed by kind and found by id", () => {
  const sword = recordWith(EquipGS2C, { id: 9 });
  const equipPosArr = [
    recordWith(EquipPos, { idx: 2, equArr: [sword] }),
    recordWith(EquipPos, { idx: 6 }),
  ];
  DC.onEquipData(recordWith(UserEquipData, { equipPosArr }));
  // listIndex is one less than idx, so places 2 and 6 are listed as 1 and 5. Place 6 is listed
  // although nothing is worn there.
  const places = (type: 0 | 1 | 2) => DC.getEquipPosArr(type).map((slot) => slot.listIndex);
  expect([places(1), places(2), places(0)]).toEqual([[1], [5], [1, 5]]);
  // The lookup by id answers with idx itself, here 2, and with -1 for an id that is not worn.
  expect([DC.getEquipById(9)?.id, DC.getEquipPosIdxById(9), DC.getEquipPosIdxById(10)]).toEqual([
    9, 2, -1,
  ]);
});

test("a task is new once, a main task never, and a map is finished with its main task", () => {
  const main = { id: 1001, uuid: 5_000_000, task_map_id: 3 };
  const side = { id: 20_101, uuid: 1200, task_map_id: 4 };
  const given = { ...side, uuid: 2_000_000 };
  // The calls run in order on one store. The side task with uuid 1200 is told as new both times,
  // the one with uuid 2,000,000 only the first time.
  expect([main, main, side, side, given, given].map((one) => DC.copyTaskData(task(one)))).toEqual([
    false,
    false,
    true,
    true,
    true,
    false,
  ]);
  // Removal goes by uuid, so the other task with id 20101 stays. In the filters below, a map of 0
  // stands for every map.
  DC.removeTaskData(1200);
  expect([DC.getTaskArray(), DC.getTaskArray(3), DC.getTaskArray(0, 2)].map(ids)).toEqual([
    [1001, 20_101],
    [1001],
    [20_101],
  ]);
  // While the main task is on map 3, map 2 counts as finished and maps 3 and 4 do not.
  expect([2, 3, 4].map((map) => DC.checkMapIsFinish(map))).toEqual([true, false, false]);
  DC.copyTaskData(task({ ...main, status: enumStatus.yilingqu }));
  expect(DC.checkMapIsFinish(3)).toBe(true);
});

test("the title caps the grade", () => {
  const isCapped = (cLv: number, shipGrade: number) => (
    Object.assign(DC.selfVo, { cLv, shipGrade }),
    DC.isLvLimit()
  );
  // A grade equal to the limit already counts as capped: 30 is, 29 is not. With title 0 even grade
  // 99 is not.
  expect([isCapped(9, 29), isCapped(9, 30), isCapped(0, 99)]).toEqual([false, true, false]);
});

test("the platform's name goes with its head image, and its gift is offered until it is taken", () => {
  Object.assign(DC.selfVo, { nickname: "阿满", headUrl: "https://example.test/head.png" });
  expect([DC.getNickname(), DC.dySliderStatu()]).toEqual(["阿满", SideBarState.Hidden]);

  installChannel();
  gameSdk.Ins.init();
  Object.assign(gameSdk.Ins.sdk ?? {}, { userNickName: "平台名", isJoinFormSideBar: true });
  page.setGlobal(SIDE_BAR_HOST, {});
  // The global is set on the page itself, so it is taken away again to keep it from later tests.
  onTestFinished(() => page.setGlobal(SIDE_BAR_HOST, undefined));
  const gift = recordWith(OneGiftData, { cfgId: 10254 });
  DC.selfVo.giftData.arr.push(gift);
  expect([DC.getNickname(), DC.dySliderStatu()]).toEqual(["平台名", SideBarState.Claimable]);
  // The gift in the store is this same object, so its new count turns Claimable into Taken without
  // another message.
  gift.count = 1;
  DC.selfVo.headUrl = "";
  expect([DC.getNickname(), DC.dySliderStatu()]).toEqual(["阿满", SideBarState.Taken]);
});

test("two closings within 100 ms tell the top view once; an opening calls that off", () => {
  const tops = heard(EventName.UI_TOP_PAGE_CHANGED);
  const panel = (isOpen: boolean, name: string, thenMs: number) => {
    E.ins.event(EventName.OPEN_CLOSE_PANEL, [isOpen, name]);
    clock.tick(thenMs);
    return tops.length;
  };
  // B closes at 60 ms and restarts the wait, so the notice is due at 160 and not at 100. Nothing
  // has come at 150, and one notice has at 170.
  expect([panel(false, "A", 60), panel(false, "B", 90)]).toEqual([0, 0]);
  clock.tick(20);
  // A closes at 170, which would give a notice at 270, but the opening at 220 cancels it and the
  // count is still 1 at 420.
  expect([tops.length, panel(false, "A", 50), panel(true, "B", 200)]).toEqual([1, 1, 1]);
});
