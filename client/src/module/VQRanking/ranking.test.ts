/*
 * Plays rankings through from screen to server: taps and jumps open the real views, while the
 * tests reach into the server's state to add scores, settle a ranking, move the clock or restart.
 * A test that needs a game starts its own, so none relies on what another left behind. Replies
 * take time, hence the waiting with `until` or `play` before something is checked. The last tests
 * need no game and check only the rules that match places to rewards.
 */
import { expect, test } from "vitest";
import { tap, tapText, textsOnScreen } from "../../../../engine";
import { LONG_FRAME_MS, play, until } from "../../../../testing/bench";
import { expectSameStock } from "../../../../testing/commands";
import { moveClock, restartServer } from "../../../../testing/server";
import { startGame } from "../../../../testing/startGame";
import { opened, tapThrough } from "../../../../testing/walking";
import { eRankType } from "../../../message/enums";
import { HornMessageGS2C } from "../../../message/game/ChatMsg";
import { OneRankInfo } from "../../../message/game/OneRankInfo";
import { GetRankRewardMSG, OneRankRewardInfo, RankDataGS2C } from "../../../message/game/RankMsg";
import {
  addScore,
  onRanking,
  rankingOf,
  settleRanking,
} from "../../../../server/features/rankings";
import { guildOf, leaveGuild } from "../../../../server/guilds";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { UINameConst } from "../../manager/FGUI";
import { VQRankRewardTbl } from "../../tbl";
import { JumpView } from "../jump/JumpView";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { bandOf } from "./rules";
import { bandText, rewardBands } from "./rules/rewardBands";
import { RankRewardStatu, VQRankCtrl } from "./VQRankCtrl";

const GROWN = { cLv: 13, chapter: 22 };
/**
 * The jump that opens the hall of rankings.
 */
const RANKINGS = 25;
const MEDAL = 7402;
const SECONDS_PER_DAY = 86_400;

test("from the hall to a ranking and its rewards: a value that was reached pays once, also after a restart", async () => {
  const game = await startGame(GROWN);
  JumpView.jump(RANKINGS);
  const hall = await opened(UINameConst.VQRankMainView);
  // The player's place stands there only once the server has answered.
  await until(() => hall.ui.m_list.cells[0].m_own.text.startsWith("我在第"));
  // `map` makes a new array, so sorting it leaves the server's own order alone.
  const [first, ...others] = game.server.everybody
    .map(({ data }) => data)
    .sort((a, b) => b.combatPower - a.combatPower);
  expect(textsOnScreen()).toContain(first.nickname);

  tapText("战力榜");
  const list = await opened(UINameConst.VQRankListView);
  await until(() => list._userArr.length === 100);
  expect(list._userArr[1].username).toBe(others[0].username);
  // The dot's count is 1 for a ranking with something due, however many targets are reached.
  expect(VQReddotManager.ins.getReddotCount(`rank.${eRankType.power}`)).toBe(1);
  // Changed on the server alone: the open list can show it only through a new reply.
  first.nickname = "昨夜改的名";
  await moveClock(game.server, SECONDS_PER_DAY);
  await until(() => list._userArr.some(({ nickname }) => nickname === first.nickname));
  tap(list.ui.m_btn_reward);
  const rewards = await opened(UINameConst.VQRankRewardView);
  // Not he himself, though there were no others when he came in.
  const [{ id: target }] = VQRankRewardTbl.getAllCfgByType(eRankType.power);
  expect(VQRankCtrl.getRewardInfo(target)?.user.username).toBe(first.username);
  const jade = DC.getItemCostNum("GOLD");
  tap(rewards.ui.m_list.cells[0].m_claim);
  await play(300);
  // Asks once more for a reached reward; the sum below must stay at what the tap brought.
  VQRankCtrl.claimReward(VQRankCtrl.finishRewardId[0]);
  await play(300);
  expect(DC.getItemCostNum("GOLD") - jade).toBe(140); // one tap takes all targets that are reached
  expectSameStock(game.player);

  await restartServer(game);
  const { finishRewardId } = VQRankCtrl;
  // An empty list would pass the check for `Claimable` without showing anything.
  expect(finishRewardId.length).toBeGreaterThan(1);
  const status = (id: number) => VQRankCtrl.getRankRewardStatu(id, VQRankCtrl.getRewardInfo(id));
  const ofPower = (id: number) => VQRankRewardTbl.getCfg(id)?.type === eRankType.power;
  const { Claimed, Claimable } = RankRewardStatu;
  expect(finishRewardId.filter(ofPower).map(status)).not.toContain(Claimable);
  expect(finishRewardId.map(status)).toContain(Claimed);
});

test("a ranking by entered scores pays every place by mail, and begins anew", async () => {
  const type = Number(9999) as eRankType; // of no feature: only these two are in it
  // `prepare` enters the ranking into the world, so that the scores below have a place to go.
  const { server, player } = await startGame({
    prepare: (_, world) => onRanking(world, type),
  });
  addScore(server.residents[3], type, 50);
  addScore(player, type, 30);
  // Scores add up: 30 and 5 make 35, which is second to the resident's 50.
  addScore(player, type, 5);
  VQRankCtrl.RankDataC2GS([type, 1, 10]);
  // Two requests, as the first fills the leaders that `getValue` reads and the second fills
  // `ownerArr`.
  VQRankCtrl.GetRankDataSelfC2GS([type]);
  await play(300);
  expect([VQRankCtrl.getValue(type), VQRankCtrl.ownerArr[type]]).toEqual([50, [2, 35]]);

  settleRanking(server, type, {
    mail: 3100,
    bands: rewardBands(eRankType.travelDay),
    resets: true,
  });
  VQRankCtrl.RankDataC2GS([type, 1, 10]);
  VQRankCtrl.GetRankDataSelfC2GS([type]);
  await play(300);
  // With no first row the old leader is deleted and the value reads 0; the player's own pair is
  // overwritten with zeros.
  expect([VQRankCtrl.getValue(type), VQRankCtrl.ownerArr[type]]).toEqual([0, [0, 0]]);
  const mails = () => DC.selfVo.mailData.mailArr.map(({ mailCfgId }) => mailCfgId);
  expect(mails()).toEqual([3100]);
});

test("after a restart nobody is heralded as the first of the few who have come back so far", async () => {
  const game = await startGame(GROWN);
  // Makes sure that the first is one of the residents, who come back after a restart, and not the
  // player.
  expect(rankingOf(game.server, eRankType.power)[0][0].isResident).toBe(true);
  // Together 591 seconds: the look at 300 has passed and the one at 600 is 9 seconds off, so the
  // 15 seconds played after the restart reach it.
  for (const seconds of [301, 290]) await moveClock(game.server, seconds); // they look every 300
  const heralded: string[] = [];
  GSMIns.onRecord(HornMessageGS2C, heralded, ({ noticePara }) => heralded.push(noticePara[1]));
  await restartServer(game);
  await play(15_000, LONG_FRAME_MS);
  expect(heralded).toEqual([]);
});

test("the hall ranks the guilds too, and tells the place of the player's own", async () => {
  const { player } = await startGame({
    ...{ ...GROWN, inGuild: true },
    // The medal is in the second slot behind a 0, so the views must look for the first id above 0
    // and not take the first slot.
    prepare: ({ data }) => void (data.skinMedal = [0, MEDAL, 0]),
  });
  const { name } = guildOf(player)!.data;
  JumpView.jump(RANKINGS);
  await opened(UINameConst.VQRankMainView);
  await until(() => textsOnScreen().some((text) => /^我们团在第 \d+ 名$/.test(text)));
  await play(600);
  tapText("团战力榜");
  const list = await opened(UINameConst.VQRankListView);
  const { ui } = list;
  // The player's own line bears the guild's name only after the guilds' reply has been drawn.
  await until(() => ui.m_ranks.m_own.m_name.text === name);
  expect(ui.m_ranks.m_list.cells[0].m_name.text).toBe(ui.m_role0.m_name.title);
  tapText("赛季总分榜");
  await until(() => ui.m_ranks.m_own.m_name.text === player.data.nickname);
  const hasMedals = () =>
    ui.m_ranks.m_list.cells.some(({ m_extra }) => m_extra.getChild("medal")?.visible);
  await until(hasMedals);
  const { m_medal } = ui.m_ranks.m_own;
  expect(m_medal.visible).toBe(true);
  // Back from players to guilds: rows that showed medals are used again and must hide them.
  tapText("团战力榜");
  await until(() => ui.m_ranks.m_own.m_name.text === name);
  expect([hasMedals(), m_medal.visible]).toEqual([false, false]);

  list.close();
  // No guilds and a place of -1 stand for a ranking that the player's guild is not in.
  E.ins.event(EventName.VQ_RANK_DATA_CHANGE_GUILD, [[], -1]);
  await until("我们团还没上榜");
  leaveGuild(player);
  await until("我还没有团");
});

// One ranking ends in an open band, the other in a closed one, so the text of the last band
// differs in kind.
test.each([
  ["dogs", 1245, "101+"],
  ["pet tower", 1242, "31-100"],
])("the ranking of the %s leads to what its places get", async (_, jump, last) => {
  await startGame(GROWN);
  JumpView.jump(jump);
  await tapThrough("排行", "榜单奖励");
  await until(last);
});

test("requests leave the caller's list whole, and send nothing for the guilds' power alone", async () => {
  await startGame();
  const sent: number[][] = [];
  const { sendServer } = GSMIns;
  GSMIns.sendServer = (record: never) => {
    // The numbers are copied as they are sent, so a later change to the record could not alter
    // what is compared.
    sent.push([...(record as { rankIdArr: number[] }).rankIdArr]);
    return true;
  };
  const guilds = [eRankType.SLGPowerRank, 1, 1];
  const mixed = [54, 1, 5, ...guilds, 55, 1, 5];
  VQRankCtrl.RankDataC2GS(mixed);
  VQRankCtrl.RankDataC2GS(guilds);
  GSMIns.sendServer = sendServer;
  // One request for two calls: the guilds' three numbers are gone from the first, and the second
  // had nothing left to send.
  expect([sent, mixed.length, guilds.length]).toEqual([[[54, 1, 5, 55, 1, 5]], 9, 3]);

  const rows = [1, 2, 3, 4, 5].map((value1) => OneRankInfo.with({ value1 }));
  // The rows of all rankings lie in one array, and the second number of each five tells how many
  // belong to it. 54 takes two, 55 the three after them, and 601 none.
  const reply = RankDataGS2C.with({
    rankIdArr: [54, 2, 1, 9, 0, 55, 3, 0, 0, 0, 601, 0, 4, 1, 0],
    rankDataArr: rows,
  });
  expect(VQRankCtrl.getRankData(reply, 55)).toMatchObject({ userArr: rows.slice(2), selfRank: -1 });
  expect(VQRankCtrl.getRankData(reply, 601)).toMatchObject({ userArr: [], selfRank: -1 });

  const reached = OneRankRewardInfo.with({ cfgId: 4201 }); // of a ranking that the hall does not show
  GSMIns.event(GetRankRewardMSG.KEY, [
    GetRankRewardMSG.with({ type: 2, rankRewardArr: [reached, reached] }),
  ]);
  expect(VQRankCtrl.finishRewardId.filter((id) => id === 4201)).toHaveLength(1);
  expect(VQRankCtrl.canGetRank(eRankType.petTower)).toBe(false);
});

// At place 75 the points decide: 449 still finds a band, while 99 reaches neither its own nor a
// later one. No band holds place 1001, so its 900 points do not matter.
test.each([
  [1, 700, 2],
  [75, 449, 1],
  [75, 99, undefined],
  [1001, 900, undefined],
])("in a trial place %i with %i points pays %s goods", (place, score, goods) => {
  const band = bandOf(rewardBands(eRankType.trial_701), place, score);
  expect(band?.reward.length).toBe(goods);
});

test("bands read as places", () => {
  // Without a sheet of its own, each band starts one after the condition before it: conditions 1,
  // 3 and 10 give "1", "2-3" and "4-10".
  expect(rewardBands(eRankType.petTower).map(bandText)).toEqual([
    "1",
    "2-3",
    "4-10",
    "11-30",
    "31-100",
  ]);
  expect(rewardBands(eRankType.travelDay).map(bandText).at(-1)).toBe("101+");
});
