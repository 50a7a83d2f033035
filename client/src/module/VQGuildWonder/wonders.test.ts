/*
 * Checks the wonders from the bare rules up to the screens, with client and server running
 * together. The first two tables call the rules directly; the later tests start a game, set the
 * guild's state on the server where playing up to it would take too long, and then act by taps or
 * by commands. Time passes through `moveClock`, and `until` waits for what the client shows or
 * holds after an answer. Within a test the steps build on each other, so their order and the sums
 * left over from earlier steps matter.
 */
import { expect, test, vi } from "vitest";
import { tap, tapText, textsOnScreen } from "../../../../engine";
import { builderOf, wondersOf } from "../../../../server/features/guildWonders/state";
import { foundGuild, guildOf, joinGuild } from "../../../../server/guilds";
import { grant } from "../../../../server/players";
import { Refused } from "../../../../server/refuse";
import { resetTime } from "../../../../server/resetTime";
import { play, until } from "../../../../testing/bench";
import { ask, connectRival } from "../../../../testing/commands";
import { heard, notices } from "../../../../testing/heard";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { moveClock, restartServer } from "../../../../testing/server";
import { startGame } from "../../../../testing/startGame";
import { enterGuildMap, opened } from "../../../../testing/walking";
import { loadTables } from "../../../../tables";
import { eCmdType as Cmd } from "../../../message/commands";
import {
  CustomIndexEm,
  CustomKey,
  eUnionWonderType,
  GuildDonateType,
} from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { VQAutoExploreMgr } from "../VQAutoExplore/VQAutoExploreMgr";
import { VQGuildSLGDataMgr } from "../VQGuildWorld/mgr/VQGuildSLGDataMgr";
import { makePetInitParams } from "../combat/combat-player/playerParams";
import { IDAllocator } from "../combat/logic";
import { arr2Prop } from "../VQProp/attributes";
import { lineupPets } from "../VQProp/power";
import type { AttrPair } from "../../tbl";
import { dayStart } from "../../utils/calendar";
import { StringUtils } from "../../utils/StringUtils";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { hourlyAt } from "./look";
import { wonderProps } from "./rules/memberProps";
import { hungUp, timesDue } from "./rules/carts";
import { getScore, levelAt, scoreFor } from "./rules/wonders";
import { VQGuildWonderMgr } from "./VQGuildWonderMgr";

// Runs as the file loads, because the two tables of rules below start no game and still read the
// configuration.
loadTables();

const { jiaoban, shakemoney, zhangcai, other } = eUnionWonderType;
const HOUR = 3600;
const idle = { idleResidents: true };
const open = { cLv: 14, shipGrade: 45 }; // at the limit of his title

// With 700 points at level 2 it shows 20, so the first two levels take 680 together: 170 and 510.
// Level 30 is the top, where no next row exists, and the whole score stands beside that level's
// own need.
test.each([
  { wonder: undefined, score: 0, need: 170 },
  { wonder: { level: 0, score: 60 }, score: 60, need: 170 },
  { wonder: { level: 2, score: 700 }, score: 20, need: 850 },
  { wonder: { level: 30, score: 160_000 }, score: 160_000, need: 10_030 },
])("$wonder shows $score/$need", ({ wonder, score, need }) => {
  expect(getScore(jiaoban, wonder)).toEqual([score, need]);
});

// A trip to this wonder takes 4 hours and at most 8 count. So 30 hours are cut to 8 and owe 2
// rewards, while one second less than 4 hours owes none.
test.each([
  { since: -60, counts: 0, due: 0 }, // still on its way
  { since: 4 * HOUR - 1, counts: 4 * HOUR - 1, due: 0 },
  { since: 4 * HOUR, counts: 4 * HOUR, due: 1 },
  { since: 30 * HOUR, counts: 8 * HOUR, due: 2 },
])("a cart of $since s has worked for $counts and owes $due rewards", ({ since, counts, due }) => {
  // A negative `since` puts the start after the present; `hungUp` raises the difference to 0.
  const cart = { type: jiaoban, curCar: 0, startTime: 100_000 - since };
  expect([hungUp(cart, 100_000), timesDue(cart, 100_000)]).toEqual([counts, due]);
});

// One long walk through the feature, in which each part needs what the one before has left: the
// level from the donation, the parked cart, then the restarted server.
test("from the main screen a member gives, parks his cart, brings its goods home, and all are stronger", async () => {
  const game = await startOnMainScreen({
    settings: idle,
    ...open,
    stock: { MONEY: 90_000, GOLD: 500 },
    prepare: (leader) => {
      const guild = foundGuild(leader, "点灯人");
      // By the needs in the first table level 3 takes 170 + 510 + 850 = 1530 points. The guild
      // starts with 1510, which is level 2, and a donation that counts twice closes the gap of 20.
      const next = scoreFor(jiaoban, 3) - 20;
      wondersOf(guild)[jiaoban] = { level: levelAt(jiaoban, next), score: next };
    },
  });
  const { ins } = VQGuildWonderMgr;
  const attack = DC.selfVo.propFight.ATK;

  tap((await enterGuildMap()).ui.m_logo);
  await until("奇观");
  await play(500);
  // Auto explore runs while the page opens, and the book must still come out on top.
  VQAutoExploreMgr.ins.switchButton(true);
  tapText("奇观");
  const { ui } = await until(() =>
    FGUIManager.ins.getActivePanel(UINameConst.VQGuildWonderView.uiName),
  );
  expect(ui.m_bg.numChildren, "clouds that drift over the square").toBe(1);
  await until("旧书翻开了"); // at the first visit
  expect(FGUIManager.ins.topPageName).toBe(UINameConst.VQOldBookView.uiName);
  VQAutoExploreMgr.ins.switchButton(false);
  await play(500);
  tapText("知道了");
  await until("奇观升级");
  // This window tells of the level that the guild began with. It has to go, so that the next one
  // can only come from the donation.
  FGUIManager.ins.closePanel(UINameConst.WonderLvUpView.uiName);
  await play(500);
  // Listening starts before the tap, or the prompt of the donation could be missed.
  const gains = heard(EventName.SHOW_FLOAT_PROMPT2);
  // Fixes the server's draw for this one donation, so that it is surely a lucky one; chance is
  // given back as soon as the luck has shown.
  const luck = vi.spyOn(game.player.chance, "random").mockReturnValue(0.9);
  tap(ui.m_btn_normal);
  await until("鸿运当头"); // it counts twice
  luck.mockRestore();
  await until(() => VQGuildSLGDataMgr.ins.wonderData[jiaoban]?.level === 3);
  await until("捞一把"); // the level has brought a skill
  FGUIManager.ins.closePanel(UINameConst.WonderLvUpView.uiName);
  await play(500);
  // One normal donation, and none of the other kind.
  expect(ins.donateCountArr).toEqual([1, 0]);
  expect(gains.map(([, key, count]) => [key, count])).toEqual([[232, 10]]);

  tap(ui.m_btn_build);
  await until("停在这里");
  await play(500);
  tapText("停在这里");
  await until(() => ins.ownEntry?.type === jiaoban);
  expect(textsOnScreen()).toContain("建设值  20/小时");

  // One trip of 4 hours and a minute to spare, in case the cart's time starts a little after the
  // command. It is still far from a second reward.
  await moveClock(game.server, 4 * HOUR + 60);
  const calls = () => VQReddotManager.ins.getReddotCount(VQReddotConst.guildWonderCart);
  await until(calls);
  const money = DC.getItemCostNum("MONEY");
  // Read before the goods are collected, to show below that collecting takes nothing from the
  // wonder's score.
  const { score } = wondersOf(guildOf(game.player)!)[jiaoban];
  expect(ui.m_btn_build.m_red.visible).toBe(true);
  tapText("收货"); // the cart stays, and goes on
  await until(() => DC.getItemCostNum("MONEY") === money + 500);
  await until("推回家");
  expect(VQGuildSLGDataMgr.ins.wonderData[jiaoban].score).toBeGreaterThanOrEqual(score);
  // Four hours at 20 an hour make 80, credited to the member; with the reward taken, the cart no
  // longer calls for him.
  expect([builderOf(game.player).built, calls()]).toEqual([80, 0]);

  // From here on the server's side is reached through the player that the restart returns, no
  // longer through `game.player`.
  const { player } = await restartServer(game);
  await until(() => ins.ownEntry?.type === jiaoban);
  // The book is opened once in a player's life.
  FGUIManager.ins.closePanel(UINameConst.VQGuildWonderView.uiName);
  await play(500);
  FGUIManager.ins.createOrOpenPanel(UINameConst.VQGuildWonderView);
  await until("功劳榜");
  await play(1000);
  expect(textsOnScreen()).not.toContain("旧书翻开了");
  expect(VQGuildSLGDataMgr.ins.wonderData[jiaoban].level).toBe(3);
  // At level 10 the cat raises pets by their levels, in fights.
  const petAttack = () => {
    // Built anew from the record at each call, so that a level gained in between shows in the
    // result.
    const [pet] = lineupPets(player.data);
    const { props } = makePetInitParams(new IDAllocator(), 0, 0, pet, player.data);
    return arr2Prop(props as AttrPair[]).ATK;
  };
  const before = petAttack();
  // One point short of level 10, where the skill for pets opens; any donation is enough to cross
  // it.
  wondersOf(guildOf(player)!)[zhangcai] = { level: 9, score: scoreFor(zhangcai, 10) - 1 };
  await ask(Cmd.unionWonderDonate, [zhangcai, GuildDonateType.Normal]);
  expect(petAttack()).toBeGreaterThan(before);
  // At level 20 the money tree raises collectibles by one per cent, also those of a small cabinet.
  expect(arr2Prop(wonderProps({ [shakemoney]: { level: 20 } }, player.data)).ATK).toBe(1);
  // At level 20 equipment counts for one per cent more.
  const worn = DC.selfVo.propFight.ATK;
  // Taken before level 20 is reached, as the measure for both the rise after the donation and the
  // fall after leaving the guild.
  expect(worn).toBeGreaterThanOrEqual(attack);
  wondersOf(guildOf(player)!)[jiaoban] = { level: 19, score: scoreFor(jiaoban, 20) - 1 };
  await ask(Cmd.unionWonderDonate, [jiaoban, GuildDonateType.Normal]);
  expect(DC.selfVo.propFight.ATK).toBeGreaterThan(worn);
  await ask(Cmd.unionQuit, [1]);
  // Leaving takes away the attributes that the wonders gave, and the list of carts with them.
  expect([DC.selfVo.propFight.ATK < worn, ins.wonderHangupData]).toEqual([true, []]);
});

// The own cart brings 500 a trip and cart 2 brings 900, so the same goods fill a smaller part of
// the better cart. The checks follow that share through a change up and a change down.
test("a change of carts under way keeps what is gathered, and adds nothing to it", async () => {
  const { server } = await startGame({
    settings: idle,
    ...open,
    stock: { GOLD: 500 },
    prepare: (leader) => void foundGuild(leader, "点灯人"),
  });
  // A refused claim leaves the money as it was, so it counts as 0 here.
  const claimed = async () => {
    const before = DC.getItemCostNum("MONEY");
    await ask(Cmd.unionGetHangupReward);
    return DC.getItemCostNum("MONEY") - before;
  };
  const said = notices();
  await ask(Cmd.unionBuyHangupCar, [2]);
  // Renting alone does not put the cart to use; that takes the separate choice below.
  expect(said).toEqual(["租好了，点“换这辆”才上路"]);
  await ask(Cmd.unionWonderBuild, [jiaoban]);
  // Twenty seconds before the own cart is full, so the change meets a load of nearly 500 with no
  // reward due yet.
  await moveClock(server, 4 * HOUR - 20);
  VQGuildWonderMgr.ins.unionSelectHangupCar(2);
  await until(() => said.includes("新车更能装，要多走一会儿才满"));
  // Its rent runs in the list as it does above.
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQWonderCarView);
  const { ui } = await opened(UINameConst.VQWonderCarView);
  // Carts count from 0 here as in `curCar`, so this is the cell of the one just rented.
  const rentInList = () => ui.m_list.cells[2].m_time.text;
  const atFirst = rentInList();
  await until(() => rentInList() !== atFirst);
  // The view opens with the cart in use chosen, so the label beside the hero shows the same rent
  // as the list.
  expect(ui.m_lab_time.title).toBe(`租期 ${rentInList()}`);
  tap(ui.m_btn_change);
  // The view itself answers this, because the chosen cart is already the one in use.
  expect(said.at(-1)).toBe("正推着这辆");
  const rentLeft = () => VQGuildWonderMgr.ins.myCarData[2];
  const before = rentLeft();
  await moveClock(server, 60);
  // The clock jumps by a minute at once. The view must take off the time that has really passed,
  // not one second for each tick.
  await until(() => rentLeft() <= before - 60); // as after a sleep
  expect(await claimed()).toBe(0);
  // A load of 500 fills 5/9 of a cart for 900. The other 4/9 of 4 hours are about 1.78 hours, so
  // the minute above was too short and 1.8 hours are enough.
  await moveClock(server, 1.8 * HOUR); // 4 of 9 parts of the way were missing
  expect(await claimed()).toBe(900);
  // After 3.9 of 4 hours cart 2 holds about 877, more than a full trip of the own cart. Changing
  // down therefore leaves one reward of 500 to claim at once.
  await moveClock(server, 3.9 * HOUR);
  await ask(Cmd.unionSelectHangupCar, [0]);
  expect(await claimed()).toBe(500);
  const hourly = () => hourlyAt(jiaoban, VQGuildWonderMgr.ins.buildersAt(jiaoban));
  expect(hourly()).toBe(20);
  // Eight hours are the most that count, so the cart is full and drops out of the hourly sum.
  await moveClock(server, 8 * HOUR);
  expect(hourly()).toBe(0);
});

// Goes through the refusals one after another with a purse that is just large enough for the first
// rent. Later steps rely on what the earlier ones left: 10 of the gold, a rented cart, and a
// wonder with all its places taken.
test("who may not is refused, and nothing is taken or given twice", async () => {
  const { server, player } = await startGame({
    settings: idle,
    ...open,
    stock: { MONEY: 90_000, GOLD: 30, 411: 4 },
    prepare: (leader) => void foundGuild(leader, "点灯人"),
  });
  const guild = guildOf(player)!;
  const rivals = ["对手甲", "对手乙", "对手丙"].map((account) =>
    connectRival(server, { account, ...open }),
  );
  // The rivals are put at the wonder directly in the server's state. Three of them fill the places
  // that it has before its first level.
  for (const { player: rival } of rivals) {
    joinGuild(rival, guild);
    builderOf(rival).type = jiaoban;
  }
  // A command that succeeds gives 0; otherwise this is a reason from `Refused` or the words shown
  // to the player.
  const refusalOf = async (...request: Parameters<typeof ask>) => (await ask(...request)).refusal;
  expect(await refusalOf(Cmd.unionWonderBuild, [jiaoban])).toContain("停满");
  // His cart is called to another wonder than the first, and the page opens there.
  await ask(Cmd.unionGetHangupInfo);
  FGUIManager.ins.createOrOpenPanel(UINameConst.VQGuildWonderView);
  const { ui } = await opened(UINameConst.VQGuildWonderView);
  await until("添砖的车 0/3");
  FGUIManager.ins.closePanel(UINameConst.VQOldBookView.uiName); // the first visit's
  await play(500);
  const said = notices();
  tap(ui.m_btn_normal);
  // Four of item 411 do not cover the five that the button asks for.
  expect([...textsOnScreen(ui.m_btn_normal), ...said]).toEqual(["捐5铁砂", "500", "铁砂不足"]);
  const held = ["GOLD", "MONEY"].map((key) => StringUtils.convertNum(DC.getItemCostNum(key)));
  expect(textsOnScreen(ui.m_top)).toEqual(held); // what the donations cost
  // Enough for the donations at the end, so that those are refused for their number and not for
  // their cost.
  player.send(grant(player, [[411, 100]]));
  // No wonder was named on opening, and the first one is full. The page chose the next, where a
  // place is free for the cart that stands at home.
  expect([ui.m_lab_name.text, ui.m_btn_build.m_red.visible]).toEqual(["摇钱树", true]);
  expect(await refusalOf(Cmd.unionGetHangupReward)).toBe("车上还空着，再推一会儿");
  expect(await refusalOf(Cmd.unionSelectHangupCar, [1])).toContain("没租");
  expect(await refusalOf(Cmd.unionWonderSkill, [1])).toBe(Refused.ConditionUnmet);
  // Cart 0 is the player's own and has no rent, so the request itself is wrong, whatever he can
  // pay.
  expect(await refusalOf(Cmd.unionBuyHangupCar, [0])).toBe(Refused.BadRequest);

  expect(await refusalOf(Cmd.unionBuyHangupCar, [1])).toBe(0);
  expect(await refusalOf(Cmd.unionBuyHangupCar, [1])).toBe(Refused.TooLittleCurrency);
  // The first rent took 20 of the 30, and the refused second one took nothing.
  expect(DC.getItemCostNum("GOLD")).toBe(10);
  expect(await refusalOf(Cmd.unionWonderBuild, [shakemoney])).toBe(0);
  expect(await refusalOf(Cmd.unionSelectHangupCar, [1])).toBe(0);
  // The next three days cost more than he has left, and he is told so before he is asked.
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQWonderCarView);
  const rental = await opened(UINameConst.VQWonderCarView);
  const told = notices();
  tap(rental.ui.m_btn_buy);
  expect(told).toEqual(["玉币不足"]);
  // He looks at another one already when the answer comes.
  const { cells } = rental.ui.m_list;
  // Chooses the own cart, asks for the change, and moves on to the third cell before the answer
  // arrives. The redraw that follows may mark the cart in use anew but must leave this last choice
  // alone.
  tap(cells[0]);
  tap(rental.ui.m_btn_change);
  tap(cells[2]);
  await until(() => VQGuildWonderMgr.ins.ownEntry?.curCar === 0);
  await play();
  expect(cells.map((cell) => cell.m_c3.selectedIndex)).toEqual([0, 0, 1]);
  // Back to the rented cart, since the part about the end of its rent needs it at the wonder.
  await ask(Cmd.unionSelectHangupCar, [1]);
  rental.close();
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGuildWonderBuildView, { args: jiaoban });
  const full = await opened(UINameConst.VQGuildWonderBuildView);
  tap(full.ui.m_btn_build);
  await until(() => told.includes("这里的位置都停满了"));
  full.close();
  // The rent ends while the cart stands there: it delivers, and he goes on with his own.
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQWonderHangupTipsView, { args: shakemoney });
  const trip = await opened(UINameConst.VQWonderHangupTipsView);
  const goods = () => textsOnScreen(trip.ui.m_rewards);
  // Kept as a list of texts before the rent ends, to compare with what his own cart brings
  // afterwards.
  const rented = goods();
  // The rent lasts three days; the 700 seconds on top make sure that it is over.
  await moveClock(server, 3 * 24 * HOUR + 700);
  expect(await refusalOf(Cmd.unionGetHangupReward)).toBe(0);
  // The claim succeeds even though the rent has run out, and the cart stays at its wonder as his
  // own.
  expect(VQGuildWonderMgr.ins.ownEntry).toMatchObject({ type: shakemoney, curCar: 0 });
  await until(() => goods()[0] < rented[0]);

  wondersOf(guild)[jiaoban] = { level: 3, score: scoreFor(jiaoban, 3) };
  const money = DC.getItemCostNum("MONEY");
  expect(await refusalOf(Cmd.unionWonderSkill, [1])).toBe(0);
  // The second use on the same day is refused, and the money checked below shows that it paid out
  // once.
  expect(await refusalOf(Cmd.unionWonderSkill, [1])).toBe(Refused.TooEarly);
  // The wait ends with the server's day and not 24 hours after the use, so a skill used late is
  // ready again sooner.
  const tomorrow = dayStart(server.now, resetTime()) + 24 * HOUR;
  expect(VQGuildWonderMgr.ins.wonderSkillCD[1]).toBe(tomorrow);
  expect(DC.getItemCostNum("MONEY")).toBe(money + 5000);
  wondersOf(guild)[other] = { level: 3, score: scoreFor(other, 3) };
  const heard = notices();
  expect(await refusalOf(Cmd.unionWonderSkill, [13])).toBe(0);
  expect(heard).toEqual([expect.stringMatching(/^金猪掷出了[1-6]、[1-6]、[1-6]$/)]);
  // Five normal donations a day go through and the sixth is refused. The attempt with too little
  // in hand, further up, has not used up one of them.
  for (let given = 0; given < 5; given++)
    expect(await refusalOf(Cmd.unionWonderDonate, [jiaoban, GuildDonateType.Normal])).toBe(0);
  expect(await refusalOf(Cmd.unionWonderDonate, [jiaoban, GuildDonateType.Normal])).toBe(
    Refused.NoTimesLeft,
  );
});

test("whoever may not take part in the wonders yet is told so at each of their doors", async () => {
  await startOnMainScreen({ settings: idle, inGuild: true, cLv: 7 });
  const said = notices();
  await enterGuildMap();
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGuildWonderView2, {
    ...{ args: jiaoban, isCloseOther: false },
  });
  const { ui } = await opened(UINameConst.VQGuildWonderView2);
  // Both buttons lead to windows that he may not enter yet. With the skill button further down
  // that makes three tries, hence three equal notices.
  for (const button of [ui.m_btn_build, ui.m_btn_add]) {
    tap(button);
    await play(600);
  }
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGuildWorldModuleView);
  tap((await opened(UINameConst.VQGuildWorldModuleView)).ui.m_btn_skill);
  await play(600);
  expect(said).toEqual(Array(3).fill("二星掌灯人才进得去，快了。"));
  // The notice alone would not prove it: neither window may have been opened behind it.
  for (const view of ["VQGuildWonderView", "VQGuildWonderBuildView"])
    expect(FGUIManager.ins.getPanel(view)).toBeUndefined();
});

// Two wonders have news at once. The page opens at the first and is turned before its window
// appears, so the window has to go by the wonder in view and not by the one that the page began
// with.
test("whoever walks on before a wonder has told how it has grown hears of the one that he sees", async () => {
  const { player } = await startGame({ inGuild: true, ...open });
  for (const kind of [shakemoney, zhangcai])
    wondersOf(guildOf(player)!)[kind] = { level: 1, score: scoreFor(kind, 1) };
  DC.setCustomData(CustomIndexEm.Tessel, CustomKey.guildWonderSeen, 1);
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGuildWonderView, { args: shakemoney });
  const { ui } = await opened(UINameConst.VQGuildWonderView);
  // Tapped right after opening, with no wait in between, to get ahead of the window.
  tap(ui.m_btn_right);
  const told = await until(() => FGUIManager.ins.getActivePanel(UINameConst.WonderLvUpView.uiName));
  expect(told.ui.m_lab_name.text).toBe(VQGuildWonderMgr.ins.getName(zhangcai));
});

// A redraw after the line returns must reset neither the chosen page of the ranking nor the
// position in its list.
test("whoever reads down the week's builders keeps his place while the line blinks", async () => {
  const { network, player, server } = await startGame({ inGuild: true, ...open });
  await moveClock(server, 6 * HOUR);
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGuildWonderRankView);
  const { ui } = await opened(UINameConst.VQGuildWonderRankView);
  ui.m_c1.selectedIndex = 1;
  const { m_list: list } = ui.m_list_rank;
  // The list must be longer than the entry scrolled to, or there would be no place to lose.
  await until(() => list.numItems > 20);
  list.scrollToView(15, false, true);
  // Scrolling without animation makes the position final at once, so it can be read here.
  const place = list.scrollPane.posY;
  network.cut();
  // Waits until the server has a connection for the player; the time played after it lets late
  // redraws happen before the check.
  await until(() => player.connection);
  await play(1500);
  expect([ui.m_c1.selectedIndex, list.scrollPane.posY]).toEqual([1, place]);
});
