/*
 * Plays the guild mine through with a client and a server in one process, and checks a few of its
 * rules alone. The longer tests start a game of their own, act by taps or commands, move the
 * server's clock and compare what DC or the screen then shows. Since replies arrive later, they
 * wait with until or play before they look. Rivals and residents stand in for the other members.
 * The rules for rewards, states, teams and places are called directly, with small inputs.
 */
import { expect, test } from "vitest";
import { chance } from "../../../../engine/core";
import { tap, tapText, textsOnScreen } from "../../../../engine";
import { teamOf } from "../../../../server/features/guildMine";
import { noteNewName } from "../../../../server/features/guild/sameName";
import { learnerOf } from "../../../../server/features/guildScience/learning";
import { deliverMails } from "../../../../server/features/mails";
import {
  foundGuild,
  guildOf,
  joinGuild,
  leaveGuild,
  LEFT_MAIL,
  mute,
} from "../../../../server/guilds";
import { play, until } from "../../../../testing/bench";
import { ask, connectRival, expectSameStock } from "../../../../testing/commands";
import { notices } from "../../../../testing/heard";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { startGame } from "../../../../testing/startGame";
import { moveClock, restartServer } from "../../../../testing/server";
import { opened } from "../../../../testing/walking";
import { stockOf } from "../../../message/applyInventory";
import { eCmdType as Cmd, fromJson, toJson } from "../../../message/commands";
import { MARKER, type UI_VQGuildMineDispatchView1 } from "../../../res/ui/VQGuildMine";
import { unionMine } from "../../../message/vq/unionWorks";
import { DC } from "../../manager/DataCenter";
import { JOINT_SITE } from "../../manager/DataCenter/rules/guildMine";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { VQGuildMineTbl, VQGuildMineteamlvTbl } from "../../tbl";
import { DateUtil } from "../../utils/DateUitl";
import { VQGuildHelpMgr } from "../VQGuildHelp/VQGuildHelpMgr";
import { VQMailMgr } from "../VQMail/VQMailMgr";
import { callToJointSite } from "./callToJointSite";
import { jointReward, SiteOwner, SiteState, siteState } from "./rules";
import { smallestTeam } from "./rules/team";
import { type Point, randomPos } from "./spots";

const GUILD_COIN = 232;
/** The science that shortens the digging. */
const QUICK_HOE = "10031";
/**
 * A function rather than a value, so that each call sees the latest reply. The joint site is among
 * them.
 */
const sites = () => Object.values(DC.unionMineDataIns.unionMineList);

/** Sends the pets that are chosen for him, or by `choose`. */
async function dispatch(
  view: "VQGuildMineDispatchView1" | "VQGuildMineDispatchView3",
  choose: (ui: UI_VQGuildMineDispatchView1) => unknown = () => {},
) {
  const { ui } = await until(() => FGUIManager.ins.getActivePanel(UINameConst[view].uiName));
  await play(500);
  choose(ui);
  // Both choices of pets lead to the same status panel once the pets are sent, so the wait below
  // serves either view.
  tap(ui.m_btn_sure);
  const status = await until(() =>
    FGUIManager.ins.getActivePanel(UINameConst.VQGuildMineDispatchView2.uiName),
  );
  await play(500);
  return status.ui;
}

test("from the main screen sites are searched, dug with helpers, paid after a restart, and then searched again", async () => {
  // With no guild coins at the start, any coin later on must come from the site.
  const game = await startOnMainScreen({
    ...{ inGuild: true, stock: { [GUILD_COIN]: 0 } },
    prepare: (player) => learnerOf(player).learned.push(QUICK_HOE),
  });
  const said = notices();
  tapText("菜单");
  await until("团矿");
  await play(500);
  tapText("团矿");
  await until("寻宝");
  await play(600);
  tapText("寻宝");
  await play(1500);
  // The sites just found are still there, so the second search is refused with a notice.
  tapText("寻宝");
  expect(said.at(-1)).toBe("请领取所有矿山奖励后再寻宝");
  tapText("派灵兽");
  // The time promised before the pets go is kept, to be compared with what the server then sets.
  const promised = await until(() => textsOnScreen().find((text) => text.startsWith("要挖")));
  const status = await dispatch("VQGuildMineDispatchView1", (ui) => {
    // Tapping the first seat takes its pet out and the next moves up, until the button is grayed
    // and the team is empty.
    while (!ui.m_btn_sure.grayed) tap(ui.m_list_slot.cells[0]);
    tap(ui.m_btn_sure);
    // Five pets are more than the site takes, which brings the second notice.
    for (const cell of ui.m_list_bag.cells.slice(0, 5)) tap(cell);
  });
  // Repeated notices are folded by the Set, so several taps too many count as one.
  expect([...new Set(said)].slice(-3)).toEqual(["需上阵灵兽", "已经选够了", "派遣成功"]);
  const dug = () => sites().find(({ type, petList }) => type !== JOINT_SITE && petList.length > 0);
  const { time, ctime, id, guid } = dug()!;
  expect(promised).toBe(`要挖 ${DateUtil.getHMS_countdown(time - ctime)}`);
  // The science learned at the start has to make the digging shorter than the table says.
  expect(time - ctime).toBeLessThan(VQGuildMineTbl.getCfg(id)!.time);
  // The seats are set by hand, so that one without a pet can be looked at.
  status.m_list_slot.numItems = 2; // as a larger site has them
  const [, seat] = status.m_list_slot.cells;
  expect(seat.m_pet.m_cell.m_state.selectedPage).toBe("empty"); // a plus would ask for one more
  tap(status.m_btn_sure);
  await until(() => dug()?.isHelp);
  await moveClock(game.server, 100);
  // Help moves the end forward: within 100 seconds the time is 1200 lower than before the request.
  expect(dug()).toMatchObject({ isHelp: true, time: time - 1200 });
  tap(status.m_btn_close);

  const { server } = await restartServer(game);
  // The same guid after the restart shows that the server has kept the site and its pets.
  expect(dug()?.guid).toBe(guid);
  // Five hours are enough to bring the digging to its end.
  await moveClock(server, 5 * 3600);
  await play(500);
  tapText("可领取");
  await until("领取");
  await play(500);
  tapText("领取");
  await until(() => DC.getItemCostNum(GUILD_COIN) > 0);
  expect([dug(), DC.unionMineSelfExp > 0]).toEqual([undefined, true]);

  // The next levels bring nothing: those that do are named.
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGuildMineTips1);
  await until("5级起");
  expect(textsOnScreen()).toContain("4级起");
});

test("a member helps a resident's site by a tap, and digs at the gate with a second player", async () => {
  const game = await startOnMainScreen({ inGuild: true, settings: { idleResidents: true } });
  const rival = connectRival(game.server, { account: "对手", inGuild: true });
  // The rival's first two pets go to the gate; the others are kept for a site of his own further
  // down.
  const pets = rival.player.data.deputyData.deputyPosArr.slice(0, 2);
  await moveClock(game.server, 600);
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGuildMineView);
  await until("求助");
  const owner = game.server.findPlayer(DC.otherUnionMineList[0].username)!;
  const before = owner.data.nickname;
  // The name is changed on the server alone, so it can reach the screen only by way of the guild's
  // news.
  owner.data.nickname = "改了名的";
  noteNewName(owner, before);
  await until("改了名的");
  await play(800);
  const wanted = VQGuildHelpMgr.ins.getHelpCount();
  tapText("求助");
  // The tap on the site counts as help, and one request fewer is left open to the player.
  await until(() => VQGuildHelpMgr.ins.getHelpCount() === wanted - 1);
  await play(2500);
  // The reward window may or may not have come up, so it is closed only if it is there.
  const closeReward = FGUIManager.ins.getActivePanel("VQGetRewardView");
  closeReward?.close();
  await play(500);
  tapText("合挖");
  await until(() => textsOnScreen().some((text) => text.startsWith("要挖 07:49")));
  const { m_btn_sure: call, m_list_reward: shares } = await dispatch("VQGuildMineDispatchView3");
  const said = notices();
  // Muted for one second: the first call fails with a single notice. The pause between calls
  // begins only with a call that went out, so the second tap succeeds right after.
  mute(game.player, game.server.now + 1);
  tap(call);
  await play(2000);
  expect(said).toHaveLength(1); // why not
  tap(call);
  await play(300);
  expect(said.at(-1)).toBe("喊出去了，整个团都听见了");
  rival.ask(
    Cmd.unionMineSet,
    [],
    [sites().find(({ type }) => type === JOINT_SITE)!.guid, toJson(pets.map((at) => at.deputy.id))],
  );
  await play(300);
  // The count and the list of faces come by different commands and have to agree again after the
  // rival has joined.
  expect([DC.unionMineTeamNum, DC.unionMineTeamUserList.length]).toEqual([4, 4]);
  const share = () => textsOnScreen(shares)[0];
  const promised = Number(share());
  const { time, ctime } = sites().find(({ type }) => type === JOINT_SITE)!;
  FGUIManager.ins.show(UINameConst.VQGuildMineTips2);
  const tiers = (await opened(UINameConst.VQGuildMineTips2)).ui.m_list;
  // Pushed straight from the server, this raises the count without anybody digging. The share in
  // the open panel must grow past the one promised, and the list of tiers must mark its last row.
  game.player.push(Cmd.unionMineInform, { numbers: [40, time, 1, 0, ctime] });
  await until(() => Number(share()) > promised);
  expect(tiers.cells.at(-1)?.m_rowBg.state).toBe("selected");

  // He digs on his own too, and asks for help: his site comes to the open mountain.
  rival.ask(Cmd.unionMineOpen);
  const [, , found] = rival.ask(Cmd.unionMineInfo).value1;
  const others = rival.player.data.deputyData.deputyPosArr.slice(2).map((at) => at.deputy.id);
  // Each site is tried with one pet, then two, and so on, until the server takes the team. some
  // stops at the first success, and find then returns that site.
  const dug = Object.values(fromJson(found).unionMineList).find(({ guid }) =>
    others.some((_, at) => {
      const team = toJson(others.slice(0, at + 1));
      return rival.ask(Cmd.unionMineSet, [], [guid, team]).refusal === 0;
    }),
  )!;
  rival.ask(Cmd.unionMineHelp, [], [dug.guid]);
  // No reply to the player carries this site: it has to appear because the rival's request for
  // help makes the mountain ask again.
  await until(() => DC.otherUnionMineList.some(({ guid }) => guid === dug.guid));
  expectSameStock(game.player);
});

test("whoever goes on to the next site ahead of the answer finds no pet there that he has just sent away", async () => {
  const { network } = await startGame({ inGuild: true, settings: { idleResidents: true } });
  await ask(Cmd.unionMineOpen);
  // Two sites of his own are needed, one to send pets to and one to go on to.
  const [first, second] = sites().filter(({ type }) => type !== JOINT_SITE);
  const said = notices();
  const choose = async (site: unionMine) => {
    FGUIManager.ins.show(UINameConst.VQGuildMineDispatchView1, site);
    const view = await opened(UINameConst.VQGuildMineDispatchView1);
    await play(400);
    return view;
  };
  // Held back from here on, so the second view opens while the first command is still without an
  // answer.
  network.isHeld = true;
  const here = await choose(first);
  // The pets chosen by the view itself are noted before the tap sends them.
  const sent = here.selectPetList.map(({ id }) => id);
  tap(here.ui.m_btn_sure);
  here.close();
  const next = await choose(second);
  // The next view must already list them as taken; the check on the length keeps two empty lists
  // from passing.
  expect([sent.length > 0, next.invaildPetIdList]).toEqual([true, sent]);
  network.isHeld = false;
  await until(() => said.length > 0);
  await play();
  // One notice and a view still open: the late answer belongs to the first view and must not close
  // the second.
  expect([said, next.destroyed]).toEqual([["派遣成功"], false]);
});

test("with each tier the joint site pays every digger more", () => {
  for (const { id, help } of VQGuildMineTbl.getAllCfg().filter(({ type }) => type === JOINT_SITE)) {
    const coins = help!.map((_, at) => jointReward(id, at + 1)[0][1]);
    // Equal only if the amounts rise strictly. For 5, 5, 8 the Set drops a 5, and for 8, 5 the
    // sorted list differs.
    expect(coins.toSorted((a, b) => a - b)).toEqual([...new Set(coins)]);
  }
});

test("whoever dug the joint site is called to his reward when it ends", async () => {
  const { server, player } = await startGame({ inGuild: true, settings: { idleResidents: true } });
  const joint = sites().find(({ type }) => type === JOINT_SITE)!;
  const pets = player.data.deputyData.deputyPosArr.slice(0, 2).map((at) => at.deputy.id);
  await ask(Cmd.unionMineSet, [], [joint.guid, toJson(pets)]);
  // What the site brings lifts the mountain to the point.
  const { exp } = VQGuildMineteamlvTbl.getCfg(1)!;
  const { teamexp } = VQGuildMineTbl.getCfg(joint.id)!;
  // Client and server both start short by exactly what the site brings, so its end lifts the
  // mountain to level 2 with 0 left over.
  DC.unionMineTeamExp = teamOf(guildOf(player)!).exp = exp - teamexp;
  await moveClock(server, joint.time - server.now);
  expect(DC.unionMineDataIns.reward[0]).not.toBe("");
  expect([DC.unionMineTeamLv, DC.unionMineTeamExp]).toEqual([2, 0]);

  // Whoever chooses his pets while a joint site ends sends them to the next one.
  FGUIManager.ins.show(UINameConst.VQGuildMineDispatchView3, DC.jointSite()!);
  const view = await opened(UINameConst.VQGuildMineDispatchView3);
  // The view still holds the former site when that one ends; the tap must then reach the one that
  // has followed.
  await moveClock(server, view.data.time - server.now);
  await ask(Cmd.unionMineInfo); // as the mountain does when the time is up
  await play(400);
  tap(view.ui.m_btn_sure);
  await until(() => DC.jointSite()!.petList.length > 0);
});

test("a mate's site lies on the others' mountains from his first blow until he claims it", async () => {
  const { server, player } = await startGame({ inGuild: true, settings: { idleResidents: true } });
  const mate = connectRival(server, { account: "柳青", cLv: 20 });
  joinGuild(mate.player, guildOf(player)!);
  mate.ask(Cmd.unionMineOpen);
  // The third value of the reply is the mate's own mine as JSON, asked for anew at each call.
  const own = () => Object.values(fromJson(mate.ask(Cmd.unionMineInfo).value1[2]).unionMineList);
  const pets = mate.player.data.deputyData.deputyPosArr.map((at) => at.deputy.id);
  const dug = () => own().find(({ type, petList }) => type !== JOINT_SITE && petList.length > 0);
  // Teams of one pet, two pets and so on are tried at each site until one is accepted; from then
  // on dug stops further commands.
  for (const { guid, type } of own())
    for (const at of pets.keys())
      if (type !== JOINT_SITE && !dug())
        mate.ask(Cmd.unionMineSet, [], [guid, toJson(pets.slice(0, at + 1))]);
  const { guid, time } = dug()!;
  const isSeen = () => DC.otherUnionMineList.some((site) => site.guid === guid);
  await play();
  expect(isSeen()).toBe(true);
  // Exactly to the end and no further, since a site can be claimed from that second on.
  await moveClock(server, time - server.now);
  mate.ask(Cmd.unionMineReward, [], [guid]);
  await play();
  expect(isSeen()).toBe(false);
});

test("whoever is helped to the end of his digging wants no more help", async () => {
  const { server, player } = await startGame({ inGuild: true, settings: { idleResidents: true } });
  await ask(Cmd.unionMineOpen);
  const pets = player.data.deputyData.deputyPosArr.map((at) => at.deputy.id);
  const dug = () => sites().find(({ type, petList }) => type !== JOINT_SITE && petList.length > 0);
  for (const { guid, type } of sites())
    for (const at of pets.keys())
      if (type !== JOINT_SITE && !dug())
        await ask(Cmd.unionMineSet, [], [guid, toJson(pets.slice(0, at + 1))]);
  const { guid } = dug()!;
  await ask(Cmd.unionMineHelp, [], [guid]);
  const request = () => VQGuildHelpMgr.ins.getOneByStr(guid);
  // Any member but the player will do.
  const [mate] = guildOf(player)!.members.filter((one) => one !== player);
  // The setting is off for this one command alone, and the list of helpers then has to hold just
  // the chosen mate.
  server.settings.idleResidents = false;
  server.act(mate, Cmd.unionHelp, [], [toJson([request()!.guid])]);
  server.settings.idleResidents = true;
  await play();
  expect(request()?.useList).toEqual([mate.username]);
  // The time is read again here, because the help has brought the end nearer.
  await moveClock(server, dug()!.time - server.now);
  expect(request()).toBeUndefined();
});

/** The weakest first: of three kinds, and only the last two as fine as the site wants them. */
const PETS = [
  { cfgId: 10101, lv: 19 },
  { cfgId: 30101, lv: 5 },
  { cfgId: 10102, lv: 30 },
  { cfgId: 20104, lv: 30 },
];

// Of the fine pets at 2 and 3 the first case takes one, as it meets the level too. In the second
// case the levels 19, 30 and 30 qualify, and the weaker two go. In the third, the pet at 1 brings
// the kind and the one at 2 the quality. Three fine pets do not exist, so the last team is empty.
test.each([
  {
    what: "one who meets all needs goes alone",
    needs: { petqualitynum: 1, petlvnum: 1 },
    team: [2],
  },
  { what: "the weakest go", needs: { petlvnum: 2 }, team: [0, 2] },
  {
    what: "two share what nobody has alone",
    needs: { petqualitynum: 1, pettypenum: 1 },
    team: [1, 2],
  },
  { what: "nobody is chosen in vain", needs: { petqualitynum: 3 }, team: [] },
])("of the free pets, $what", ({ needs, team }) => {
  const site = { ...new unionMine(), id: 33, pettype: 3, petlv: 19, ...needs };
  // indexOf compares by identity, so smallestTeam has to return the very objects it was given, the
  // weakest first.
  expect(smallestTeam(PETS, site).map((pet) => PETS.indexOf(pet))).toEqual(team);
});

test("with each joint site others of the guild's residents dig", async () => {
  const { server } = await startGame({ inGuild: true, settings: { idleResidents: true } });
  // A Set counts a resident who digs at several sites once.
  const seen = new Set<string>();
  for (let site = 0; site < 4; site++) {
    const { value1 } = await ask(Cmd.unionMineInfo);
    for (const { username } of fromJson(value1[1])) seen.add(username);
    // One second past the end, so that the next reply belongs to the following joint site.
    await moveClock(server, sites().find(({ type }) => type === JOINT_SITE)!.time - server.now + 1);
  }
  expect(seen.size).toBeGreaterThan(6);
});

test("mates ask for help as each joint site begins, though nobody has dug the one before", async () => {
  const { server } = await startGame({ inGuild: true, settings: { idleResidents: true } });
  const { ins } = VQGuildHelpMgr;
  for (let site = 0; site < 2; site++) {
    // Noted before the clock moves. Comparing guids finds new requests even if the list keeps its
    // length because old ones have gone.
    const asked = ins.guildHelpList.map(({ guid }) => guid);
    await moveClock(server, DC.jointSite()!.time - server.now);
    expect(ins.guildHelpList.some(({ guid }) => !asked.includes(guid))).toBe(true);
  }
});

test("residents who are about follow a call to the joint site, until the next one", async () => {
  const { server } = await startGame({ inGuild: true });
  // The number without a call, to which the gate must return once the next joint site begins.
  const before = DC.unionMineTeamNum;
  callToJointSite();
  await moveClock(server, 60);
  await until(() => DC.unionMineTeamNum > before);
  await moveClock(server, DC.jointSite()!.time - server.now);
  await until(() => DC.unionMineTeamNum === before);
});

test("who leaves the guild no longer counts at its gate", async () => {
  const { server } = await startGame({ inGuild: true, settings: { idleResidents: true } });
  const { player, ask } = connectRival(server, { account: "对手", inGuild: true });
  const joint = sites().find(({ type }) => type === JOINT_SITE)!;
  const pets = player.data.deputyData.deputyPosArr.slice(0, 2).map((at) => at.deputy.id);
  const before = DC.unionMineTeamNum;
  // A refused team would leave the count unchanged, so its acceptance is checked first.
  expect(ask(Cmd.unionMineSet, [], [joint.guid, toJson(pets)]).refusal).toBe(0);
  await until(() => DC.unionMineTeamNum === before + 1);
  leaveGuild(player);
  await until(() => DC.unionMineTeamNum === before);
});

test.each([
  { part: 1, tier: 2, when: "once the joint site is dug out has his reward" },
  { part: 0.5, tier: 1, when: "in the middle of the joint site has half of it" },
])("who leaves his guild $when by mail", async ({ part, tier }) => {
  const { server, player } = await startGame({ inGuild: true, settings: { idleResidents: true } });
  const joint = sites().find(({ type }) => type === JOINT_SITE)!;
  const pets = player.data.deputyData.deputyPosArr.slice(0, 2).map((at) => at.deputy.id);
  await ask(Cmd.unionMineSet, [], [joint.guid, toJson(pets)]);
  // Part 1 goes to the very end of the site, part 0.5 to the middle.
  await moveClock(server, (joint.time - server.now) * part);
  leaveGuild(player);
  await until(() => VQMailMgr.getMailDataById(LEFT_MAIL).length > 0);
  const [[coins, count]] = jointReward(joint.id, tier);
  // Read just before the mail is delivered, so that the difference is the mail's content alone.
  const before = stockOf(player.data, coins);
  deliverMails(player, LEFT_MAIL);
  // Rounded down: 25 coins at a half give 12.
  expect(stockOf(player.data, coins) - before).toBe(Math.floor(Number(count) * part));
  foundGuild(player, "另起炉灶");
  await until(() => DC.unionMineDataIns.reward[0] === "");
});

test("whoever leaves the joint site and comes back to it has only the rest at its end", async () => {
  const { server, player } = await startGame({ inGuild: true, settings: { idleResidents: true } });
  const guild = guildOf(player)!;
  const joint = sites().find(({ type }) => type === JOINT_SITE)!;
  const half = (joint.time - server.now) / 2;
  const pets = player.data.deputyData.deputyPosArr.slice(0, 2).map((at) => at.deputy.id);
  // Tier 1 is what he would have at the first half, tier 2 at the end; of each the amount of the
  // first reward is taken.
  const [[coins, alone], [, together]] = [1, 2].map((tier) => jointReward(joint.id, tier)[0]);
  const before = stockOf(player.data, coins);
  await ask(Cmd.unionMineSet, [], [joint.guid, toJson(pets)]);
  await moveClock(server, half);
  // Leaving at half time pays the first half by mail; the same pets then go back to the same site
  // for the other half.
  leaveGuild(player);
  joinGuild(player, guild);
  await ask(Cmd.unionMineSet, [], [joint.guid, toJson(pets)]);
  await moveClock(server, half);
  deliverMails(player, LEFT_MAIL);
  await ask(Cmd.unionMineReward, [], [joint.guid]);
  // One half is rounded down and the other up: 21 alone and 31 together come to 10 + 16 = 26.
  const [first, rest] = [Math.floor(alone / 2), Math.ceil(together / 2)];
  expect(stockOf(player.data, coins) - before).toBe(first + rest);
});

// With nothing left an ordinary site of his own is Done and can be claimed, while a joint one is
// Over. A mate's site is Over even for someone who has helped there.
test.each([
  { owner: SiteOwner.Self, type: 1, left: 9, state: SiteState.CanAsk },
  { owner: SiteOwner.Self, type: 1, left: 9, isHelp: true, state: SiteState.Asked },
  { owner: SiteOwner.Self, type: JOINT_SITE, left: 9, state: SiteState.Joint },
  { owner: SiteOwner.Self, type: 1, left: 0, state: SiteState.Done },
  { owner: SiteOwner.Self, type: JOINT_SITE, left: 0, state: SiteState.Over },
  { owner: SiteOwner.Other, type: 1, left: 9, state: SiteState.CanHelp },
  { owner: SiteOwner.Other, type: 1, left: 9, hasHelped: true, state: SiteState.Helped },
  { owner: SiteOwner.Other, type: 1, left: 0, hasHelped: true, state: SiteState.Over },
])("a site $owner of type $type, $left s before its end, shows $state", (site) => {
  // The clock stands at 100, so left 9 means an end at 109, and left 0 an end at this very second,
  // which already counts as finished.
  const { owner, type, left, isHelp, hasHelped = false, state } = site;
  expect(siteState({ type, time: 100 + left, isHelp }, owner, hasHelped, 100)).toBe(state);
});

test("a place is drawn anew while it overlaps, and the eleventh is taken as it is", () => {
  const draws = (bounds: number, taken: Point[]) => {
    let count = 0;
    // Each draw gives 0, so the place tried is the origin every time, and the draws are counted on
    // the way.
    chance.source = () => (count++, 0);
    const area = { x: 0, y: 0, width: bounds, height: bounds };
    // Two draws make one place, hence the half. The elements are evaluated from left to right, so
    // the count and the length are read after randomPos has run and added its place to taken.
    return [randomPos(area, taken), count / 2, taken.length];
  };
  const origin = { x: 0, y: 0 };
  // A marker exactly one width away only touches the origin, and the first try holds.
  expect(draws(900, [{ x: MARKER.width, y: 0 }])).toEqual([origin, 1, 2]);
  // One unit nearer and they overlap at each try. After ten new draws the eleventh place is kept
  // although it overlaps.
  expect(draws(900, [{ x: MARKER.width - 1, y: 0 }])).toEqual([origin, 11, 2]);
});
