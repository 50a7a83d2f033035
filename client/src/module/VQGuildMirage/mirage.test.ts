/*
 * Plays the mirage from both ends: a client on its main screen and the server behind it, whose
 * clock the tests move by hand. They act by tapping, by calling the managers or by sending
 * commands, then compare the client's DC and the text on screen with what the server holds in
 * Caravan and in the player's data. `play` and `until` give the client time to catch up after an
 * action, so an assertion placed before them would see the old state.
 */
import { expect, test, vi } from "vitest";
import { tap, tapText, textsOnScreen } from "../../../../engine";
import { deliverMails } from "../../../../server/features/mails";
import { Caravan, riderThisWeek } from "../../../../server/features/mirage/Caravan";
import { foundGuild, guildOf, joinGuild, leaveGuild } from "../../../../server/guilds";
import { grant } from "../../../../server/players";
import { play, until } from "../../../../testing/bench";
import { dismissPopups } from "../../../../testing/exploring";
import { ask, connectRival, expectSameStock } from "../../../../testing/commands";
import { heard, notices } from "../../../../testing/heard";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { moveClock, restartServer } from "../../../../testing/server";
import { opened } from "../../../../testing/walking";
import { stockOf } from "../../../message/applyInventory";
import { eCmdType as Cmd, toJson } from "../../../message/commands";
import type { DeputyGS2C } from "../../../message/game/DeputyGS2C";
import { InventoryAddGS2C } from "../../../message/game/Inventory";
import type { MirageBoxSlot } from "../../../res/ui/VQGuildMirage";
import { DataCenter, DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { VQGuildLevelTbl, VQMirageCarTbl, VQMirageTbl, VQPetTbl } from "../../tbl";
import { dayStart, SECONDS_PER_DAY, SECONDS_PER_HOUR } from "../../utils/calendar";
import { FakePlaySLGMgr } from "../fakeWorld/mgr/tricks/FakePlaySLGMgr";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import { PetMgr } from "../VQPet/PetMgr";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { VQGuildMirageMgr } from "./VQGuildMirageMgr";

/**
 * Starts as the leader of a new guild of level 5, `days` after the bench's usual time. The number
 * chooses the scene: at 3 the cars are leaving, at 2.5 their day is half a day off, and at 0 there
 * is no mirage. The clock moves before the guild is founded, so the guild does not age by those
 * days.
 */
const start = (days: number) =>
  startOnMainScreen({
    settings: { idleResidents: true },
    ...{ cLv: 4, shipGrade: 30, stock: { GOLD: 500 } },
    prepare: (leader, server) => {
      server.moveClock(days * SECONDS_PER_DAY);
      foundGuild(leader, "点灯人", { level: 5 });
    },
  });

/** On the road and in the hall of boxes. */
const calls = () => {
  // A missing node gives undefined, not 0, so an expected 0 also proves that the dot exists.
  const counted = (dot: string) => VQReddotManager.ins.findNode(dot)?.count;
  const { guildMirageReward1Road: road, guildMirageReward1Box: box } = VQReddotConst;
  return { road: counted(road), box: counted(box) };
};

test("whoever comes in while the cars are leaving is told, signs up, and has his reward and a box after a restart", async () => {
  let game = await start(3);
  const { ins } = VQGuildMirageMgr;
  await until("去排队");
  // The noon car has just left.
  expect(textsOnScreen()).toContain("7 趟都跟上，有");
  await play(500);
  tapText("去排队");
  await until("百兽系");
  await play(600);
  tapText("百兽系");
  await until("上车");
  await play(600);
  tapText("上车");
  await until(() => ins.mirageSign);

  // Eleven hours take in the seven departures that were left, which is why seven rewards wait
  // below.
  await moveClock(game.server, 11 * SECONDS_PER_HOUR);
  expect(DC.mirageElementValArr[0]).toBeGreaterThan(0);
  // The restart hands back new parts of the game. They are spread over the old ones, so that
  // `game.player` and `game.server` further down are those of the running server.
  game = { ...game, ...(await restartServer(game)) };
  FGUIManager.ins.closePanel(UINameConst.VQGuildMirageApplyView.uiName);
  expect([DC.mirageRewardList.length, calls()]).toEqual([7, { road: 1, box: 1 }]);
  await play(600);
  tapText("领取");
  await until(() => DC.mirageRewardList.length === 0);
  // The road's dot counts unclaimed rides and weekly gifts alike. Its fall to 0 therefore shows
  // that the list is empty and also that no gift is due; the box keeps its own dot.
  expect(calls()).toEqual({ road: 0, box: 1 });
  (await opened(UINameConst.VQGetRewardView)).close();
  await play(600);
  tapText("去开蜃匣");
  const { ui } = await until(() =>
    FGUIManager.ins.getActivePanel(UINameConst.VQGuildMirageBoxRewardView.uiName),
  );
  await play(600);
  expect(ui.m_btn_random.m_red.visible).toBe(true);
  tap(ui.m_btn_random);
  await until("就它了");
  await play(600);
  // The last box of the third row, and in it the handful of jade, not the heap.
  vi.spyOn(game.player.chance, "pick").mockReturnValueOnce(["GOLD", 8]);
  tapText("就它了");
  const slots = ui.m_slots.children as MirageBoxSlot[];
  const isLit = () => slots.some(({ m_flash }) => m_flash.playing);
  await until(isLit);
  let hasGoneOut = false;
  // `until` asks again and again, and `hasGoneOut` stays true once a single look finds no slot
  // flashing. The false below thus means that the light was seen burning at each look until the
  // prize's own animation `m_t0` began, with no dark gap between the run and the prize.
  const lit = await until(() => {
    hasGoneOut ||= !isLit();
    return slots.find(({ m_t0 }) => m_t0.playing);
  });
  expect([hasGoneOut, ...textsOnScreen(lit)]).toEqual([false, "8"]);
  // The log must not give the prize away: it is still empty while the slot plays, and has its one
  // line once the reward window is up.
  expect(textsOnScreen(ui.m_list_log)).toEqual([]);
  await until("蜃楼的谢礼");
  expect(textsOnScreen(ui.m_list_log)).toHaveLength(1);
  expect(calls()).toEqual({ road: 0, box: 0 });
  expectSameStock(game.player);
  // The next day's box, in the same window: the last prize flashes no longer.
  expect(lit.m_flash.playing).toBe(true);
  const gold = Object.assign(new InventoryAddGS2C(), { currencyArr: [{ key: "GOLD", val: 8 }] });
  // The server pushes a second result without a tap, as the day's draw is already spent. The old
  // slot going dark is the sign that the new run has begun, so the guild is left in the middle of
  // it.
  game.player.push(Cmd.unionMirageBox, { texts: [toJson(gold)] });
  await until(() => !lit.m_flash.playing);
  // Sent away while the light runs, he is told all the same.
  leaveGuild(game.player);
  const told = await opened(UINameConst.VQGetRewardView);
  await until(() => textsOnScreen(told.ui).includes("8"));
});

// Half a day after 2.5 the third day has come, and the cut makes the client connect anew while the
// arena is open. The popup has to wait for the arena to close, and only then is it settled whether
// he is still invited. Both rows share the path up to that point and differ in `leaves` alone.
test.each([false, true])(
  "whoever is in a mode as his map comes anew hears of the cars on the main screen, unless he has left his guild: %s",
  async (leaves) => {
    const { network, player, server } = await start(2.5);
    const { VQArenaMainView, VQGuildMiragePreView } = UINameConst;
    const isTold = () => !!FGUIManager.ins.getActivePanel(VQGuildMiragePreView.uiName);
    FGUIManager.ins.createOrOpenPanel2(VQArenaMainView);
    const arena = await opened(VQArenaMainView);
    await moveClock(server, SECONDS_PER_DAY / 2);
    network.cut();
    await play(5000);
    expect(isTold()).toBe(false);
    if (leaves) leaveGuild(player);
    // Waits for the client to know its guild: true when he stays, false when he leaves. Closing
    // the arena earlier could let the popup decide on stale data.
    await until(() => VQGuildMgr.ins.inGuild !== leaves);
    arena.close();
    await play(1500);
    expect(isTold()).toBe(!leaves);
  },
);

test("the player's own car stands among his teams on the guild's map until it is home", async () => {
  const { player, server } = await start(3);
  dismissPopups();
  await play(500);
  tapText("探宝团");
  await until(() => FakePlaySLGMgr.ins.running);
  const { deputy } = player.data.deputyData.deputyPosArr[0];
  VQGuildMirageMgr.ins.signUp(VQPetTbl.getCfg(deputy.cfgId)!.type, deputy.id);
  await play();
  const { interval_time = 0, go_time = 0, come_time = 0 } = VQMirageTbl;
  // Departures lie `interval_time` apart, so a step of that length passes the next one wherever
  // the clock stands between two. A further `go_time + come_time` sees that car home, and the
  // label has to go with it.
  await moveClock(server, interval_time);
  await until("蜃楼的车");
  await moveClock(server, go_time + come_time);
  expect(textsOnScreen()).not.toContain("蜃楼的车");
});

test("after midnight no car leaves any more until the day has turned", async () => {
  const { server } = await start(3);
  const midnight = dayStart(server.now) + SECONDS_PER_DAY;
  // Hours count from one fixed midnight and the clock moves by the difference, so the calls need
  // rising hours. The second one moves it by 4.6 hours, not 5.1.
  const nextAt = async (hour: number) => {
    await moveClock(server, midnight + hour * SECONDS_PER_HOUR - server.now);
    return VQGuildMirageMgr.ins.nextDeparture;
  };
  // Half past midnight still belongs to the mirage's old day, whose cars are gone. At 5.1 the day
  // has turned, and the next car is the one at noon.
  expect([await nextAt(0.5), await nextAt(5.1)]).toEqual([
    undefined,
    midnight + 12 * SECONDS_PER_HOUR,
  ]);
});

test("the finest car asks for no more pets than a queue of the highest guild has", () => {
  const queue = Math.max(...VQGuildLevelTbl.getAllCfg().map(({ car }) => car));
  expect(VQMirageCarTbl.getAllCfg().at(-1)?.pet).toBeLessThanOrEqual(queue);
});

test("a mate's pet is asked for anew once he has signed up with another one", async () => {
  const { player, server } = await start(3);
  const mate = connectRival(server, { account: "石敢", cLv: 12 });
  joinGuild(mate.player, guildOf(player)!);
  // Collects what each event carried; the pet is its third value. An answer kept from the first
  // request would show the first id twice, and the comparison of ids in order would fail.
  const shown = heard(EventName.UNION_MIRAGE_PET_DATA);
  const pets = mate.player.data.deputyData.deputyPosArr.slice(0, 2).map(({ deputy }) => deputy);
  for (const { id, cfgId } of pets) {
    expect(mate.ask(Cmd.unionMirageApply, [VQPetTbl.getCfg(cfgId)!.type, id]).refusal).toBe(0);
    await play();
    VQGuildMirageMgr.ins.sendMiragePetData(mate.player.username);
    await play();
  }
  expect(shown.map(([, , pet]) => (pet as DeputyGS2C).id)).toEqual(pets.map(({ id }) => id));

  // Of two that he taps in a row he looks at the last one's.
  const other = connectRival(server, { account: "柳青", cLv: 12 });
  joinGuild(other.player, guildOf(player)!);
  const [{ deputy }] = other.player.data.deputyData.deputyPosArr;
  other.ask(Cmd.unionMirageApply, [VQPetTbl.getCfg(deputy.cfgId)!.type, deputy.id]);
  // The stored pets are emptied so that the mate's has to be fetched again too. Both requests go
  // out before any `play`, so both answers are still to come, and the one for the last tap alone
  // may open a pet.
  VQGuildMirageMgr.ins.miragePetData = {};
  const looked = vi.spyOn(PetMgr, "openOthersPet").mockReturnValue();
  for (const { username } of [mate.player, other.player]) {
    VQGuildMirageMgr.ins.isOpenPet = true;
    VQGuildMirageMgr.ins.sendMiragePetData(username);
  }
  await play();
  expect(looked.mock.calls.map(([pet]) => pet.id)).toEqual([deputy.id]);
});

test("on a day without it nobody is told, signs up or is sent along", async () => {
  const { player } = await start(0);
  const said = notices();
  const { ins } = VQGuildMirageMgr;
  const pet = player.data.deputyData.deputyPosArr[0].deputy;
  expect((await ask(Cmd.unionMirageApply, [1, pet.id])).refusal).not.toBe(0);
  expect([ins.miragePreviewOpen, DC.mirageData.carData]).toEqual([false, {}]);
  ins.sendBlessingGift("");
  // Sets the day's count by hand, so that the limit is met without a blessing being sent. The text
  // is no longer empty now, which leaves the count as the reason.
  DC._mirageBlessingGiftCount = 2;
  ins.sendBlessingGift("平安");
  expect(said).toEqual(["祝福语不能为空", "今日祈福次数已用完"]);
});

test("whoever blesses the mirage at an hour at which it does not hear is told when it does", async () => {
  const { server } = await start(0);
  const tomorrow = dayStart(server.now) + SECONDS_PER_DAY;
  const blessAt = async (hour: number) => {
    await moveClock(server, tomorrow + hour * SECONDS_PER_HOUR - server.now);
    return (await ask(Cmd.unionGetBlessingGift, [], ["平安"])).refusal;
  };
  // The closing hour itself is shut out, since whyNoBlessing refuses from `hour >= to`: with 12
  // and 23, 13 is heard and 23.5 is not.
  expect([await blessAt(13), await blessAt(23.5)]).toEqual([0, "蜃楼12点到23点才听得见"]);
});

test("a pet that has signed up and is no more gives way to one that he has, and a seat to one in another queue", async () => {
  const { player } = await start(3);
  const { deputy } = player.data.deputyData.deputyPosArr[0];
  const kind = VQPetTbl.getCfg(deputy.cfgId)!.type;
  const [gone] = grant(player, [[deputy.cfgId, 1]]).deputyArr;
  await ask(Cmd.unionMirageApply, [kind, gone.id]);
  const { deputyBagData } = player.data.bagData;
  // Takes the pet out of the bag behind the queue's back, so the seat now names an id that he no
  // longer owns. The view has to offer one that he has instead of treating the seat as settled.
  deputyBagData.deputyArr = deputyBagData.deputyArr.filter(({ id }) => id !== gone.id);
  FGUIManager.ins.show(UINameConst.VQGuildMirageApplyView, kind);
  const { ui } = await opened(UINameConst.VQGuildMirageApplyView);
  const said = notices();
  tap(ui.m_btn_sure);
  await until(() => said.includes("排上了，每一班都跟着"));
  expect([ui.m_btn_sure.title, ui.m_btn_sure.grayed]).toEqual(["已上车", true]);

  // He chooses another one, and looks at his own seat again before he sends it.
  const queued = () => DC.mirageData.signUser[kind]?.[player.username]?.id;
  const delta = grant(player, [[deputy.cfgId, 1]]);
  player.send(delta);
  FGUIManager.ins.show(UINameConst.VQGuildMirageApplyView, kind);
  await play(600);
  E.ins.event(EventName.PET_SELECT_MSG, [delta.deputyArr[0]]);
  expect([ui.m_btn_sure.title, ui.m_btn_sure.grayed]).toEqual(["换它去", false]);
  // Looks at his own seat and at a pet's preview between choosing and sending. Neither may put the
  // old pet back in place of the chosen one, which the id in the queue proves.
  tap(ui.m_list.cells.find(({ m_own }) => m_own.visible)!);
  tap(ui.m_info);
  (await opened(UINameConst.VQTipsPetPreviewView)).close();
  tap(ui.m_btn_sure);
  await until(() => queued() === delta.deputyArr[0].id);

  const other = VQPetTbl.getCfg(player.data.deputyData.deputyPosArr[1].deputy.cfgId)!.type;
  FGUIManager.ins.show(UINameConst.VQGuildMirageApplyView, other);
  await play(600);
  const seatedIn = () => DataCenter.getMirageSignType(player.username);
  tap(ui.m_btn_sure);
  await until("确定");
  await play(600);
  // Tapping alone moves nothing: he keeps the old seat until he confirms. The second value guards
  // the setup, as with two pets of one kind there would be no other queue to change to.
  expect([seatedIn(), other === kind]).toEqual([kind, false]);
  tapText("确定");
  await until(() => seatedIn() === other);
});

test("the pet that adds most to a ride is offered first, whatever its strength", async () => {
  const { player } = await start(3);
  const GREAT_DOG = 10107;
  player.send(grant(player, [[GREAT_DOG, 1]]));
  await play();
  const kind = VQPetTbl.getCfg(GREAT_DOG)!.type;
  FGUIManager.ins.show(UINameConst.VQGuildMirageApplyView, kind);
  const view = await opened(UINameConst.VQGuildMirageApplyView);
  expect(view.targetPetData?.cfgId).toBe(GREAT_DOG);
  // Picks a levelled pet of the same kind, so that the list opens with another choice than the
  // dog. forCar sorts by points and lets strength decide between equals. Points round up, so a
  // score of 25 gives 1 and 26 gives 2.
  const stronger = DC.getAllDeputy([], false, kind).find(({ lv }) => lv > 1)!;
  E.ins.event(EventName.PET_SELECT_MSG, [stronger]);
  tap(view.ui.m_btn_change);
  const { ui } = await opened(UINameConst.VQTipsPetSelectView);
  expect(ui.m_list.cells[0].m_pet.pet?.cfgId).toBe(GREAT_DOG);
});

test("residents make room in a queue of the mirage for a player", async () => {
  const { player, server } = await start(3);
  const { deputy } = player.data.deputyData.deputyPosArr[0];
  const kind = VQPetTbl.getCfg(deputy.cfgId)!.type;
  const caravan = new Caravan(guildOf(player)!);
  // Fills the queue to its last seat with copies of the player's own pet, so that it is full for
  // the kind he asks for. Afterwards the number of seats taken is the same and he is among them,
  // so a resident has gone.
  for (const { data } of server.residents.slice(0, caravan.seats))
    caravan.signUp(data, deputy.copyOne(), server.now);
  expect((await ask(Cmd.unionMirageApply, [kind, deputy.id])).refusal).toBe(0);
  const seated = Object.keys(caravan.data.signUser[kind]);
  expect([seated.length, seated.includes(player.username)]).toEqual([caravan.seats, true]);
});

test("whoever leaves the guild gives up his seat; what his car brings, and what the week has earned and nobody fetched, comes by mail", async () => {
  const { player, server } = await start(3);
  const guild = guildOf(player)!;
  const mate = connectRival(server, { account: "石敢", cLv: 12 });
  joinGuild(mate.player, guild);
  const [{ deputy }] = mate.player.data.deputyData.deputyPosArr;
  const kind = VQPetTbl.getCfg(deputy.cfgId)!.type;
  const seated = () => Object.keys(new Caravan(guild).data.signUser[kind] ?? {});
  expect(mate.ask(Cmd.unionMirageApply, [kind, deputy.id]).refusal).toBe(0);
  expect(seated()).toContain(mate.player.username);
  const isOnTheWay = () => Object.keys(new Caravan(guild).data.carData).length > 0;
  // Goes forward a minute at a time, at most 100 times, and stops as soon as a car is out. The
  // mate has to leave during the ride, for it is that car's load, 4 of item 232, that the mail
  // must bring.
  for (let wait = 0; wait < 100 && !isOnTheWay(); wait++) server.moveClock(60);
  const before = stockOf(mate.player.data, 232);
  leaveGuild(mate.player);
  expect(seated()).not.toContain(mate.player.username);
  deliverMails(mate.player, 5900);
  expect(stockOf(mate.player.data, 232) - before).toBe(4);

  // A week's power far above what is needed makes gifts due that he never claims. Seven days later
  // they must have come by mail; other mails may lie beside the two.
  riderThisWeek(player, server.now).power = 100_000;
  await moveClock(server, 7 * SECONDS_PER_DAY);
  const [gifts, cave] = [5900, 6300];
  expect(DC.selfVo.mailData.mailArr.map(({ mailCfgId }) => mailCfgId)).toEqual(
    expect.arrayContaining([gifts, cave]),
  );

  leaveGuild(player);
  await until(() => !VQGuildMgr.ins.inGuild);
  const told = notices();
  FGUIManager.ins.show(UINameConst.VQGuildMirageView2);
  await play(1000);
  expect(told).toEqual(["请先加入探宝团"]);
});

test("oil for the lamps is given three times a day, and adds to his power and the guild's, whose gifts call", async () => {
  const { player, server } = await start(3);
  const outcomes = [];
  for (const kind of [1, 2, 2, 2])
    outcomes.push((await ask(Cmd.unionMirageDonate, [kind])).refusal);
  // Four tries are made and three accepted, so the last is turned away by the daily limit. His own
  // power and the guild's are equal as nobody else has given yet.
  expect([outcomes.filter((one) => one === 0).length, DC.mirageElementValArr]).toEqual([
    3,
    [11, 11],
  ]);
  const mate = connectRival(server, { account: "石敢", cLv: 12, stock: { MONEY: 90_000 } });
  joinGuild(mate.player, guildOf(player)!);
  riderThisWeek(mate.player, server.now).power = 18;
  expect(calls().road).toBe(0);
  mate.ask(Cmd.unionMirageDonate, [1]);
  await play();
  // The guild's 30 is his 11, the 18 set for the mate and 1 for the mate's oil of kind 1. His own
  // part stays at 11, so it is the joint sum that makes the gift due and lights the road's dot,
  // which the claim puts out again.
  expect([DC.mirageElementValArr, calls().road]).toEqual([[11, 30], 1]);
  VQGuildMirageMgr.ins.claimElementGift(1);
  await play();
  expect(calls().road).toBe(0);
  expectSameStock(player);
});
