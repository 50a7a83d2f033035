/*
 * Puts the tournament into a chosen stage on the client and shows its pages. `pretendStage` asks
 * for the groups of all divisions, makes up fights and bets out of them and writes the whole into
 * the controller's data. `onGround` runs it after the controller has begun and before the jump, so
 * the main view opens on that data; it then taps its words in order and runs the scene's last
 * step.
 */
import { tapText } from "../../engine";
import {
  cBetData,
  cBetPlayer,
  cTournamentFightDetail,
  type cTournamentUser,
} from "../message/vq/tournamentData";
import { E } from "../src/manager/E";
import { EventName } from "../src/manager/EventName";
import { FGUIManager, UINameConst } from "../src/manager/FGUI";
import { JumpView } from "../src/module/jump/JumpView";
import { GFFightRecord, GFSession, type UserListData } from "../src/module/VQGongFu/GFData";
import { DIVISIONS, TournamentStage } from "../src/module/VQGongFu/rules";
import type { ItemPair } from "../src/tbl";
import { VQGongFuCtrl } from "../src/module/VQGongFu/VQGongFuCtrl";
import { DateUtil } from "../src/utils/DateUitl";
import { ServerTime } from "../src/utils/ServerTime";
import { film, inGame, play, settle, spoilPage, until } from "./scene";

const GROUND = 1240;
const RED_TOWN = 10_000;

/** The week has come to this stage, on whatever day the picture is taken; `since` the last match began. */
async function pretendStage(stage: TournamentStage, since = 5): Promise<void> {
  const ctrl = VQGongFuCtrl.inst;
  const lists = new Map<number, cTournamentUser[]>();
  // Listening starts before the requests are sent, so that no answer is missed. The map is keyed
  // by division, so a repeated answer replaces its entry and the size counts distinct divisions.
  E.ins.on(EventName.VQ_GONGFU_TEMP_GROUP_DATA, lists, (qu: number, users: cTournamentUser[]) =>
    lists.set(qu, users),
  );
  for (const qu of DIVISIONS) ctrl.requestTempGroup(qu);
  await until(() => lists.size === DIVISIONS.length);
  const users: UserListData["users"] = {};
  const userInfo: UserListData["userInfo"] = {};
  for (const [qu, list] of lists) {
    // The first ten are blue and the rest red: 20 users give 10 and 10, while ten or fewer leave
    // red empty.
    users[qu] = { blueList: list.slice(0, 10), redList: list.slice(10) };
    for (const user of list) userInfo[user.username] = user;
  }
  const record = new GFFightRecord(1, RED_TOWN + 1, users);
  for (const qu of DIVISIONS) {
    const { blueList = [], redList = [] } = users[qu] ?? {};
    const detail = Object.assign(new cTournamentFightDetail(), {
      ...{ qu, count: 1, group: "1-1", scoreA: [212, 3, 8], scoreB: [164, 2, 7] },
      timestamp: ServerTime.serverTime - since,
    });
    blueList.slice(5).forEach(({ username }, line) => {
      const other = redList[5 + line]?.username ?? "";
      const isWin = line % 2 === 0;
      detail.userfight.push([username, other, isWin, line === 1 ? "1" : ""]);
      detail.state[username] = [isWin ? 2 : 1, 1 + line, 0];
      if (other) detail.state[other] = [isWin ? 1 : 2, 1, 0];
    });
    const session = GFSession.of(detail, users[qu]);
    record.fightRecord.set(session.getMyId(), session);
  }
  // `betTotal` is the sum of `betMoney`, 980 + 1240 = 2220, and has to be changed along with it.
  const pool = { type: 1, qu: 3, betMoney: [980, 1240], betPlayer: [17, 21], betTotal: 2220 };
  ctrl.data.betData.putPool(Object.assign(new cBetData(), pool));
  const reward: ItemPair[] = [[244, 71]];
  // Two bets alike but for `guid` and `isSettle`, so that both the open and the settled case are
  // there.
  for (const [guid, isSettle] of [
    ["a", 0],
    ["b", 1],
  ] as const) {
    const bet = { guid, qu: 3, type: 1, pet: 1, betMoney: 50, isSettle, reward };
    ctrl.data.betData.putBet(Object.assign(new cBetPlayer(), bet));
  }
  // The same `users` object and the same red server id go into the record and the user list, which
  // keeps the two in agreement.
  Object.assign(ctrl.data, {
    ...{ stageId: stage, fightRecord: record },
    userListData: { blueSvrId: 1, redSvrId: RED_TOWN + 1, users, userInfo },
    endTime: ServerTime.serverTime + 7500,
  });
  if (stage === TournamentStage.Result)
    Object.assign(ctrl.data, { dayGameEnd: [1, 1, 1], myJoinRewardState: 0, mySvrRewardState: 0 });
}

const onGround = (stage: TournamentStage, words: string[] = [], then = async () => {}) =>
  inGame(
    async () => {
      VQGongFuCtrl.inst.begin();
      await play(600);
      // Passing undefined lets the default of 5 seconds apply; only the result stage puts the
      // match an hour back.
      await pretendStage(stage, stage === TournamentStage.Result ? 3600 : undefined);
      JumpView.jump(GROUND);
      await until(() => FGUIManager.ins.getActivePanel(UINameConst.VQGongFuMainView.uiName));
      await play(1500);
      for (const word of words) {
        await until(word);
        await settle();
        tapText(word);
        await play(700);
      }
      await then();
    },
    { cLv: 15, stock: { 242: 200, 244: 300 } },
  );

export const VQGongFuFightStage1Page = onGround(1);
export const VQGongFuRulePage = onGround(1, ["章程"]);
export const VQGongFuFightStage2Page = onGround(2);
export const VQGongFuFightStage3Page = onGround(3, [], () => film(5, 300));
export const VQGongFuFightStage4Page = onGround(4);
export const VQGongFuDetailView = onGround(4, ["战报"]);
export const VQGongFuGuessView = onGround(3, ["竞猜"], async () => {
  // The guesses are those of a Thursday.
  DateUtil.getDay = () => 4;
  spoilPage();
  // The guess page is already open when `getDay` is replaced, so it has to be told to refresh
  // before the new day can show.
  E.ins.event(EventName.VQ_GONGFU_BET_CHANGED);
  await play(600);
});
