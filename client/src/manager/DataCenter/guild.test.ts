/*
 * Plays the guild's shared features, the mine and the mirage, through client and test server
 * together. A test sends commands with `ask`, lets a second member act through `connectRival`, and
 * moves time on with `skip`. It then reads what has reached `DC`. Some tests write straight into
 * the server's records, to reach a state that would take long to play, or push made-up messages to
 * see how the client reads them. Where something was paid, `expectSameStock` closes the test by
 * comparing both sides.
 */
import { describe, expect, test } from "vitest";
import { textsOnScreen, UILoader, uiRoot } from "../../../../engine";
import { setUpPlayer } from "../../../../server/features/development";
import { teamOf } from "../../../../server/features/guildMine";
import { riderOf } from "../../../../server/features/mirage/Caravan";
import { guildOf } from "../../../../server/guilds";
import { giveMainTask, grant, newPet, petsToSend } from "../../../../server/players";
import { Refused } from "../../../../server/refuse";
import { play, until } from "../../../../testing/bench";
import { ask, connectRival, expectSameStock, skip } from "../../../../testing/commands";
import { heard, notices } from "../../../../testing/heard";
import { startGame } from "../../../../testing/startGame";
import { eCmdType as Cmd, fromJson, toJson } from "../../../message/commands";
import { unionMineData } from "../../../message/vq/unionWorks";
import { VQGuildHelpMgr } from "../../module/VQGuildHelp/VQGuildHelpMgr";
import { VQGuildMgr } from "../../module/VQGuild/VQGuildMgr";
import { VQGuildMineTbl, VQPetTbl } from "../../tbl";
import {
  SECONDS_PER_DAY,
  SECONDS_PER_HOUR,
  SECONDS_PER_WEEK,
  weekStart,
} from "../../utils/calendar";
import { ServerTime } from "../../utils/ServerTime";
import { EventName } from "../EventName";
import { FGUIManager, UINameConst } from "../FGUI";
import { DataCenter, DC } from ".";
import { JOINT_SITE } from "./rules/guildMine";

const GUILD_COIN = 232;
/**
 * Reads the list anew at every call, because an answer from the server may replace it.
 */
const sites = () => Object.values(DC.unionMineDataIns.unionMineList);

// The text is there for the commands that expect a site. The refusal has to be the missing guild,
// whichever command is sent.
test.each([
  Cmd.unionMineInfo,
  Cmd.unionMineOpen,
  Cmd.unionMineReward,
  Cmd.unionMirageBox,
  Cmd.unionGetBlessingGift,
] as const)("command %i needs a guild", async (command) => {
  await startGame();
  expect((await ask(command, [], ["joint_1"])).refusal).toBe(Refused.NoGuild);
});

test("a task that asks for a guild is met by joining", async () => {
  // `prepare` gives the task on the server before the client starts, so progress 0 is what the
  // client begins with.
  const { player, server } = await startGame({ prepare: (one) => giveMainTask(one, 20902) });
  const progress = () => DC.selfVo.newTask.val;
  expect(progress()).toBe(0);
  // Joining happens on the server alone. The client learns of the progress through the messages
  // that `play` lets in.
  setUpPlayer(server, { account: player.account, inGuild: true });
  await play();
  expect(progress()).toBe(1);
});

describe("the guild mine", () => {
  // In 7300 s two searches are added: 1 + 2 = 3, while 3 + 2 = 5 is cut to 4. A time that still
  // lies ahead adds nothing and takes nothing away.
  test.each([
    { ago: 7300, setNum: 1, searches: 3 },
    { ago: 7300, setNum: 3, searches: 4 }, // the cap of level 1
    { ago: -7300, setNum: 1, searches: 1 },
  ])("$setNum searches $ago s ago are $searches now", async ({ ago, setNum, searches }) => {
    await startGame();
    Object.assign(DC.unionMineDataIns, { setNum, setNumTime: ServerTime.serverTime - ago });
    expect(DataCenter.mineNum).toBe(searches);
  });

  test("news keeps what it leaves at 0, and the members make the joint site's tier", async () => {
    const { player } = await startGame({ inGuild: true });
    const tiers = [];
    // The first number is the count of members. 0 and 2 give tier 1, 3 gives tier 2, 10 gives tier
    // 4, and 99 ends at tier 5.
    for (const members of [0, 2, 3, 10, 99]) {
      player.push(Cmd.unionMineInform, { numbers: [members, 20, 7, 70, 10] });
      await play();
      tiers.push(DataCenter.getMineTeamLv());
    }
    expect([tiers, sites()]).toMatchObject([[1, 1, 2, 4, 5], [{ ctime: 10, time: 20 }]]);
    // The zeros here must not wipe the level 7 and experience 70 that the news brought before. The
    // player's own level does change, to 2, and the empty mine record clears the sites.
    player.push(Cmd.unionMineInfo, {
      numbers: [0, 2, 0, 5],
      texts: ["" as never, toJson(new unionMineData())],
    });
    // Help for a site that the client does not know must pass without harm, and so must a member
    // list whose text reads as null.
    player.push(Cmd.unionMineHelp, { numbers: [5], texts: ["gone"] });
    player.push(Cmd.unionMineUserList, { texts: ["null" as never] });
    await play();
    expect(DataCenter.getOtherMineDataByGUID("any")).toBeNull();
    expect(DC).toMatchObject({
      unionMineTeamLv: 7,
      unionMineTeamExp: 70,
      unionMineSelfLv: 2,
      unionMineTeamNum: 0,
    });
    // With nobody counted the tier falls back to 1, its lowest value.
    expect([sites(), DC.unionMineTeamUserList, DataCenter.getMineTeamLv()]).toEqual([[], [], 1]);
  });

  test("a member who comes back sees the level that others have just raised the mine to", async () => {
    const { player } = await startGame({ inGuild: true });
    const team = teamOf(guildOf(player)!);
    // 595 is held by the client first. The level then rises and the experience starts again at 0,
    // and here the 0 has to be taken over instead of leaving 595 in place.
    Object.assign(team, { level: 1, exp: 595 });
    await ask(Cmd.unionMineInfo);
    Object.assign(team, { level: 2, exp: 0 });
    await ask(Cmd.unionMineInfo);
    expect([DC.unionMineTeamLv, DC.unionMineTeamExp]).toEqual([2, 0]);
  });

  test("a site is found, dug by free pets that fit, helped once, and pays once when it is done", async () => {
    const { player, server } = await startGame({ inGuild: true, stock: { [GUILD_COIN]: 0 } });
    const rival = connectRival(server, { account: "对手", inGuild: true });
    const weak = newPet(player, 10101);
    // Put straight into the server's bag, so that there is a free pet too weak for the site.
    player.data.bagData.deputyBagData.deputyArr.push(weak);
    const strong = toJson([player.data.deputyData.deputyPosArr[1].deputy.id]);
    await ask(Cmd.unionMineOpen);
    // The first search has left sites that are still there, so a second one is refused for now.
    expect((await ask(Cmd.unionMineOpen)).refusal).toBe(Refused.ConditionUnmet);
    const [{ guid, id }, other] = sites().filter(({ type }) => type !== JOINT_SITE);
    expect(DataCenter.mineNum).toBe(3);
    expect((await ask(Cmd.unionMineReward, [], [guid])).refusal).toBe(Refused.TooEarly);
    expect((await ask(Cmd.unionMineSet, [], [guid, toJson([weak.id])])).refusal).toBe("条件不足");
    await ask(Cmd.unionMineSet, [], [guid, strong]);
    // The strong pet already digs at the first site and cannot be sent to another at the same
    // time.
    expect((await ask(Cmd.unionMineSet, [], [other.guid, strong])).refusal).toBe(Refused.PetInUse);
    expect(fromJson(rival.ask(Cmd.unionMineInfo).value1[1])).toContainEqual(
      expect.objectContaining({ guid, nickname: "灯下客" }),
    );

    // The second number of the answer is the time at which the digging would end without help.
    const due = (await ask(Cmd.unionMineHelp, [], [guid])).value2[1];
    expect((await ask(Cmd.unionMineHelp, [], [guid])).refusal).toBe(Refused.AlreadyHelped);
    const requests = VQGuildHelpMgr.ins.guildHelpList.filter(({ str }) => str === guid);
    // The request for help stands in the guild's list with the site's `guid` as its text. The
    // rival answers by the request's own `guid`, which is a different one.
    rival.ask(Cmd.unionHelp, [], [toJson(requests.map((one) => one.guid))]);
    await play();
    // One helper takes 600 s off. The site still pays nothing until that earlier time has come.
    const sooner = due - 600;
    expect(DataCenter.getMineDataByGUID(guid)).toMatchObject({ isHelp: true, time: sooner });
    expect((await ask(Cmd.unionMineReward, [], [guid])).refusal).toBe(Refused.TooEarly);
    // One second past the end, so that the claim does not hang on the exact moment.
    await skip(sooner - ServerTime.serverTime + 1);
    // The site belongs to the player, so even after its time another member gets nothing from it.
    expect(rival.ask(Cmd.unionMineReward, [], [guid]).refusal).toBe(Refused.Outdated);
    await ask(Cmd.unionMineReward, [], [guid]);
    expect((await ask(Cmd.unionMineReward, [], [guid])).refusal).toBe(Refused.Outdated);
    const row = VQGuildMineTbl.getCfg(id);
    expect([DC.getItemCostNum(GUILD_COIN), DC.unionMineSelfExp]).toEqual([
      row?.reward[0][1],
      row?.soloexp,
    ]);
    expectSameStock(player);
  });

  test("a mine that has come further than its diggers has sites that their free pets can dig", async () => {
    const { player, server } = await startGame({ inGuild: true });
    const rival = connectRival(server, { account: "对手", inGuild: true });
    const [first, second, ...young] = petsToSend(rival.player);
    // Two pets of the rival keep their level and the rest are set to 12. Sending those two to the
    // joint site leaves him with free pets of level 12 at best.
    for (const pet of young) pet.lv = 12;
    teamOf(guildOf(player)!).level = 20;
    await skip(8 * SECONDS_PER_HOUR);
    await ask(Cmd.unionMineInfo); // the next joint site
    const [{ guid }] = sites();
    rival.ask(Cmd.unionMineSet, [], [guid, toJson([first.id, second.id])]);
    rival.ask(Cmd.unionMineOpen);
    await ask(Cmd.unionMineOpen);
    const { unionMineList: found } = fromJson(rival.ask(Cmd.unionMineInfo).value1[2]);
    const needed = [found, sites()].map((all) => Object.values(all).map(({ petlv }) => petlv));
    // The joint site comes first and asks 26 of both. The rival's own sites ask 11, which his
    // level 12 pets meet, while the player's ask 26 in the same mine.
    expect(needed).toEqual([
      [26, 11, 11],
      [26, 26, 26],
    ]);
  });

  test("sites that nobody digs are gone the next day, so that the search goes on", async () => {
    await startGame({ inGuild: true });
    await ask(Cmd.unionMineOpen);
    await skip(SECONDS_PER_DAY);
    expect(sites().map(({ type }) => type)).toEqual([JOINT_SITE]);
    // A refusal of 0 means that the command was accepted.
    expect((await ask(Cmd.unionMineOpen)).refusal).toBe(0);
  });

  // In these texts @ becomes the id of a pet of the player, and # that of the rival's pet. A
  // repeated id, an id written as text, an object shaped like a list and a single pet all have to
  // be turned down.
  test.each([
    { pets: "[]" },
    { pets: "[@,@]" },
    { pets: '[@,"@"]', refusal: Refused.Outdated },
    { pets: "[@,-1]", refusal: Refused.Outdated },
    { pets: "[@,1]", refusal: Refused.Outdated }, // the hero
    { pets: "[@,#]", refusal: Refused.Outdated }, // another member's
    { pets: '{"0":@,"length":2}' },
    { pets: "[@]", refusal: "条件不足" },
  ])(
    "the pets $pets do not dig, and earn nothing",
    async ({ pets, refusal = Refused.BadRequest }) => {
      const { player, server } = await startGame({ inGuild: true });
      const rival = connectRival(server, { account: "对手", inGuild: true });
      const foreign = grant(rival.player, [[10304, 50]]).deputyArr[49].id;
      const own = player.data.deputyData.deputyPosArr[0].deputy.id;
      const [{ guid }] = sites();
      const text = pets.replaceAll("@", `${own}`).replace("#", `${foreign}`);
      expect((await ask(Cmd.unionMineSet, [], [guid, text])).refusal).toBe(refusal);
      // Nine hours is longer than the eight after which the joint site pays elsewhere in these
      // tests. The claim still comes too early, so the refused order has not started any digging.
      await skip(9 * SECONDS_PER_HOUR);
      expect((await ask(Cmd.unionMineReward, [], [guid])).refusal).toBe(Refused.TooEarly);
    },
  );

  test("the joint site pays those who dug, by its tier, and begins anew", async () => {
    const { player, server } = await startGame({ inGuild: true, stock: { [GUILD_COIN]: 0 } });
    const idler = connectRival(server, { account: "对手", inGuild: true });
    const pets = player.data.deputyData.deputyPosArr.slice(0, 2).map(({ deputy }) => deputy.id);
    await ask(Cmd.unionMineSet, [], [sites()[0].guid, toJson(pets)]);
    await ask(Cmd.unionMineUserList);
    // A list of 3 members gives tier 2, the same step as in the test of the news above.
    expect([DC.unionMineTeamUserList.length, DataCenter.getMineTeamLv()]).toEqual([3, 2]);
    await skip(8 * SECONDS_PER_HOUR);
    await ask(Cmd.unionMineInfo);
    // The finished site's reward waits in the mine's record, while a new joint site without pets
    // has taken its place.
    expect(DC.unionMineDataIns.reward[0]).not.toBe("");
    expect(sites()).toMatchObject([{ petList: [] }]);
    expect(idler.ask(Cmd.unionMineReward, [], [sites()[0].guid]).refusal).toBe(Refused.TooEarly);
    // Claims at the new site as well as at the finished "joint_0". The coins come to 7 in total,
    // and the waiting reward is emptied.
    for (const guid of [sites()[0].guid, "joint_0"]) await ask(Cmd.unionMineReward, [], [guid]);
    expect([DC.getItemCostNum(GUILD_COIN), DC.unionMineDataIns.reward]).toEqual([7, ["", 0]]);
    expectSameStock(player);
  });
});

describe("the mirage", () => {
  /** It comes in from the server's third day on. */
  const asMember = () =>
    startGame({
      inGuild: true,
      stock: { [GUILD_COIN]: 0 },
      // Two days forward from the start is the third day.
      prepare: (_, server) => server.moveClock(2 * SECONDS_PER_DAY),
    });

  test("who has signed up rides with the later cars, and claims them and one box once", async () => {
    const { player } = await asMember();
    const { id, cfgId } = player.data.deputyData.deputyPosArr[0].deputy;
    const kind = VQPetTbl.getCfg(cfgId)?.type ?? 0;
    // Gives the kind of car that the player has signed up for, or -1 when there is none.
    const signedUp = () => DataCenter.getMirageSignType(player.data.username);
    const changes = heard(EventName.VQ_SLG_CAR_CHANGE);
    // The pet has to match the car's kind, so the next kind up is refused with the same pet.
    expect((await ask(Cmd.unionMirageApply, [kind + 1, id])).refusal).toBe(Refused.ConditionUnmet);
    expect((await ask(Cmd.unionMirageBox)).refusal).toBe("匣子还在车上，等车回来");
    expect([signedUp(), Object.keys(DC.mirageData.carData).length]).toEqual([-1, 3]);
    await ask(Cmd.unionMirageApply, [kind, id]);
    expect(signedUp()).toBe(kind);
    expect(
      (await ask(Cmd.unionMiragePetData, [], [toJson([player.data.username])])).value2,
    ).toEqual([1, id, kind]);

    // By now the cars have come home: none is left on the road, and 7 rewards wait to be claimed.
    await skip(11 * SECONDS_PER_HOUR);
    expect([DC.mirageRewardList.length, DC.mirageData.carData, changes.length > 0]).toEqual([
      7,
      {},
      true,
    ]);
    expect(DC.mirageData.boxs[kind]).toEqual([
      [0, 1],
      [1, 14],
    ]);
    // One claim takes the whole list and pays 28 coins together. The next finds nothing left.
    await ask(Cmd.unionMirageReward);
    expect((await ask(Cmd.unionMirageReward)).refusal).toBe(Refused.AlreadyClaimed);
    expect([DC.mirageRewardList, DC.getItemCostNum(GUILD_COIN)]).toEqual([[], 28]);
    await ask(Cmd.unionMirageBox);
    expect((await ask(Cmd.unionMirageBox)).refusal).toContain("今天开过了");
    expectSameStock(player);
    await skip(SECONDS_PER_DAY);
    // A sign-up holds for its day and has to be made again on the next.
    expect(signedUp()).toBe(-1);
  });

  test("blessings are counted by the day, element power by the week", async () => {
    const { player } = await asMember();
    const said = notices();
    const refusals = [];
    // A blank text is refused as a bad request and uses up none of the two daily blessings, so
    // "平安" and "顺利" pass and the fourth text finds the count spent.
    for (const text of [" ", "平安", "顺利", "再来"])
      refusals.push((await ask(Cmd.unionGetBlessingGift, [], [text])).refusal);
    // Sets the power on the server directly. 30 is too little for row 2 but enough for row 1,
    // which pays a single time.
    riderOf(player).power = 30;
    for (const row of [2, 1, 1]) refusals.push((await ask(Cmd.unionGetElementGift, [row])).refusal);
    expect(refusals).toEqual([
      Refused.BadRequest,
      0,
      0,
      "今日祈福次数已用完",
      Refused.ConditionUnmet,
      0,
      Refused.AlreadyClaimed,
    ]);
    const counts = () => [
      DC.mirageBlessingGiftCount,
      DC.mirageElementValArr,
      DC.mirageElementRewardArr,
    ];
    // Two blessings are counted, the own and the joint power both stand at 30, and row 1 is marked
    // as claimed.
    expect([counts(), said.includes("祝福成功")]).toEqual([[2, [30, 30], [1]], true]);
    expectSameStock(player);
    await skip(SECONDS_PER_DAY);
    // The residents' cars add to the joint power, and all are told.
    const together = () => DC.mirageElementValArr[1];
    const aDay = together();
    // A day later the blessings are back at 0, but the own power and the claimed row stay.
    expect([counts(), aDay > 30]).toEqual([[0, [30, aDay], [1]], true]);
    // The week turns at Monday's reset, on both sides.
    await skip(weekStart(ServerTime.serverTime) + SECONDS_PER_WEEK + 60 - ServerTime.serverTime);
    // One minute into the new calendar week nothing has been cleared yet. The week's values go at
    // the reset, which falls within the six hours skipped next.
    expect([counts(), together() > aDay]).toEqual([[0, [30, together()], [1]], true]);
    await skip(6 * SECONDS_PER_HOUR);
    expect(counts()).toEqual([0, [0, 0], []]);
  });

  test("sign-ups are not taken outside a guild, and come with the membership", async () => {
    const { player, server } = await startGame({
      prepare: (_, world) => world.moveClock(2 * SECONDS_PER_DAY),
    });
    // The server would not send this to a player without a guild. The client must drop it, or
    // sign-ups would show for somebody who is no member.
    player.push(Cmd.unionMirageApplyInfo, { texts: [toJson({ 1: {} })] });
    await play();
    expect([VQGuildMgr.ins.inGuild, DC.mirageData.signUser]).toEqual([false, {}]);
    setUpPlayer(server, { account: player.account, inGuild: true });
    await play();
    expect([VQGuildMgr.ins.selfUserData?.username, sites().length]).toEqual([
      player.data.username,
      1,
    ]);
    // Sign-ups are grouped by kind and then keyed by username, so this takes the first name from
    // whichever kind has one.
    const [first] = Object.values(DC.mirageData.signUser).flatMap((queue) => Object.keys(queue));
    expect(DataCenter.getMirageSignType(first)).toBeGreaterThan(0);
  });

  test("the luck image rests, rises and goes, over the guild world only", async () => {
    await startGame({ inGuild: true });
    // Looks among the direct children of the root, since the image floats above the windows and
    // belongs to none of them.
    const image = () => uiRoot.children.find((child) => child instanceof UILoader);
    // With the guild world closed the call does nothing, not even later.
    DataCenter.floatGodLucky();
    expect(image()).toBeUndefined();
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGuildWorldView);
    // The view does not stand at once after the opening call, and the image appears only over an
    // active one.
    await until(() => FGUIManager.ins.getActivePanel("VQGuildWorldView"));
    DataCenter.floatGodLucky();
    // After 480 ms the image still rests at mid height. 200 ms later it has risen by more than 50,
    // and after another 200 ms it is gone from the root.
    await play(480);
    expect([image()?.x, image()?.y, textsOnScreen().includes("鸿运当头")]).toEqual([
      160,
      uiRoot.height / 2,
      true,
    ]);
    await play(200);
    expect(image()?.y).toBeLessThan(uiRoot.height / 2 - 50);
    await play(200);
    expect(image()).toBeUndefined();
  });
});
