/** The server has done what the player tapped for, and its answer is lost with the line. */
import { expect, test } from "vitest";
import type { ViewName } from "../client/look/frame/viewTypes";
import { GameSocketManager } from "../client/loginmodule/manager/GameSocketManager";
import { stockOf } from "../client/message/applyInventory";
import { eCmdType } from "../client/message/commands";
import { enumTaskType, eTeamtype, ReportedFight } from "../client/message/enums";
import { JoinNewSceneGS2C, NewFightEndC2GS } from "../client/message/game/FightMsg";
import { JJCFightEnd } from "../client/message/game/JJCMsg";
import { fightTrials } from "../client/src/debug/fightTrials";
import { E } from "../client/src/manager/E";
import { EventName } from "../client/src/manager/EventName";
import { FGUIManager, type FUIBase, type UIInfo, UINameConst } from "../client/src/manager/FGUI";
import { allViews } from "../client/src/manager/FGUI/UINameConst";
import { fightBoss } from "../client/src/module/combat/combat-mgr";
import { VQServerCombatMgr } from "../client/src/module/combat/server-combat";
import { VQBossWantedTbl } from "../client/src/tbl";
import { canTap, findNodes, pathOf, tap, textsOnScreen } from "../engine";
import { asOpponent, expectReport, onServerFight } from "../server/features/fights";
import { againstLevel } from "../server/features/fights/lineups";
import { pay } from "../server/players";
import { LONG_FRAME_MS, play, until } from "./bench";
import { fightUntil, openSettlement, skipFight, startFighter } from "./fights";
import { heard, notices } from "./heard";
import { startOnMainScreen } from "./mainScreen";
import { sampleArgs } from "./sampleArgs";
import type { RunningGame } from "./startGame";
import { PLAYERS, VETERAN } from "./tapper";
import { tapThrough } from "./walking";

/** What these windows show stands in no record: it must be asked for again. */
const DEEDS: [ViewName, button: RegExp][] = [
  ["VQAreaGiftView", /btn_buy$/],
  ["VQBoxShopView", /btn_buy$/],
  ["VQHuoShopMainView", /btn_buy$/],
  ["VQSacrificeMainView", /lotteryBtn0$/],
  ["VQTeamMainView", /btn_unlock$/],
];

/**
 * Id of an item. The first test pays away all but 20 of the player's stock: of 500 it would take
 * 480.
 */
const BOX_POINTS = 233;
/**
 * The time in which the windows and notices of one deed have to appear. toldOf reads its list
 * right after it, so what comes later would be missing there.
 */
const CELEBRATION_MS = 4000;
/**
 * These two stay open while toldOf closes all the rest. The cast lets includes take any string.
 */
const HOME = [UINameConst.VQMainView.uiName, UINameConst.VQMainBottomView.uiName] as string[];

/** Each brings something, by chance or for a price, in a window or a notice of its own. */
const GAINS: [ViewName, button: RegExp][] = [
  ["VQAncientTombBuyView", /btn_buy$/],
  ["VQGuildSignInView", /btn_free$/],
  ["VQHangUpBunView", /btn_fast$/],
  ["VQAntiqueStarUpView", /btn_up$/],
  ["VQAuctionCompanyFuView", /btn_draw$/],
  ["VQCollectionBagView", /BagEntry$/],
  ["VQFriendGiftView", /btn_send$/],
  ["VQHQZhaoHunView", /btn_zhao$/],
  ["VQPetConflateView", /right$/],
  ["VQPetLotteryView", /btn_open2$/],
  ["VQSacrificeMainView", /lotteryBtn0$/],
];

// Each window is read three times: before the tap, after the line has been lost and found again,
// and once more after it has been closed and reopened. The last two readings have to agree.
test("an open window says what a fresh one says", async () => {
  const { network, player } = await startOnMainScreen({
    ...{ ...VETERAN, inGuild: true },
    prepare(one) {
      // The prepare given here replaces the one spread in from VETERAN, so that one has to be
      // called by hand or its preparations would be lost.
      VETERAN.prepare(one);
      // Whoever can pay for several pieces is asked how many.
      pay(one, [[BOX_POINTS, stockOf(one.data, BOX_POINTS) - 20]]);
    },
  });
  const textsOf = async (name: ViewName) => {
    const window: UIInfo<FUIBase> = UINameConst[name];
    // Closed first, so that the second call for the same name reads a window opened anew and not
    // the one that has stood open since the tap.
    FGUIManager.ins.closePanel(window.uiName);
    FGUIManager.ins.createOrOpenPanel2(window, { args: sampleArgs[name]?.() });
    const view = await until(() => FGUIManager.ins.getActivePanel(window.uiName));
    await play(800, LONG_FRAME_MS);
    // The texts come as a function because the same window is read again after the reconnection.
    return { ui: view.ui, texts: () => textsOnScreen(view.ui) };
  };
  for (const [name, button] of DEEDS) {
    const { ui, texts } = await textsOf(name);
    const before = texts();
    tap(findNodes((node) => button.test(pathOf(node)), ui)[0]);
    // The shortest of plays: the request goes out, and the line is cut before the answer is in. A
    // longer one could let the answer through, and nothing would be lost.
    await play(1);
    network.cut();
    await play();
    // Both ends are asked: the server must have a connection for the player again, and the client
    // must have finished reconnecting.
    await until(() => player.connection && !GameSocketManager.ins.isReconnecting);
    await play(1000, LONG_FRAME_MS);
    // What he is told of it, one after the other, has come by then.
    await play(2 * CELEBRATION_MS, LONG_FRAME_MS);
    // Read before the next call of textsOf, which closes this very window.
    const after = texts();
    // A tap that did nothing would leave old and fresh texts alike and pass the next check, so the
    // deed must have changed something.
    expect(after, name).not.toEqual(before);
    expect(after, name).toEqual((await textsOf(name)).texts());
  }
});

/** The windows and notices that come after each of the deeds. */
async function toldOf(losesAnswers: boolean): Promise<Record<string, string[]>> {
  // Each call plays a game of its own, so the run that loses answers does not build on what the
  // other run has gained.
  const { network, player } = await startOnMainScreen(PLAYERS.member);
  const told: Record<string, string[]> = {};
  for (const [name, button] of GAINS) {
    const window: UIInfo<FUIBase> = UINameConst[name];
    FGUIManager.ins.createOrOpenPanel2(window, { args: sampleArgs[name]?.() });
    const { ui } = await until(() => FGUIManager.ins.getActivePanel(window.uiName));
    await play(800, LONG_FRAME_MS);
    // Looks again and again until the button takes a tap. Every look first closes whatever else
    // has opened; at(0) gives undefined where no button is ready, which keeps the wait going.
    const target = await until(() => {
      // What has come of the last deed may still pop up.
      const others = Object.keys(allViews).filter((one) => one !== name && !HOME.includes(one));
      others.forEach((one) => FGUIManager.ins.closePanel(one));
      return findNodes((node) => button.test(pathOf(node)) && canTap(node), ui).at(0);
    });
    // Listens only from here on, so that opening this window and clearing away the others are not
    // counted as news of the deed.
    const news = heard(EventName.OPEN_CLOSE_PANEL, EventName.SHOW_FLOAT_PROMPT);
    let isDone = false;
    // The first message that is no heartbeat settles isDone, and only its answer can be lost. With
    // losesAnswers false the hook merely notes that the message has passed. Until the next deed
    // replaces it, it returns false for everything.
    network.losesAnswer = ({ mType }) => {
      if (mType === eCmdType.heartbeat || isDone) return false;
      isDone = true;
      return losesAnswers;
    };
    tap(target);
    await until(() => isDone);
    await until(() => player.connection && !GameSocketManager.ins.isCatchingUp);
    await play(CELEBRATION_MS, LONG_FRAME_MS);
    // The event's name is dropped, and so is an entry whose first argument is false, such as a
    // panel that closes. An entry of [event, true, "X"] is kept as "true X".
    told[name] = news.flatMap(([, ...what]) => (what[0] === false ? [] : what.join(" ")));
    // The list is also the caller under which heard has registered its listeners. Without this the
    // listeners of earlier deeds would stay on the bus and go on filling their lists.
    E.ins.offAllCaller(news);
    FGUIManager.ins.closePanel(window.uiName);
  }
  return told;
}

test("what a deed brings is told as with the line up", async () => {
  const told = await toldOf(false);
  // Two empty lists would also be equal, so each deed must have told something while the line was
  // up.
  expect(Object.keys(told).filter((name) => told[name].length === 0)).toEqual([]);
  expect(await toldOf(true)).toEqual(told);
});

/** Each has a settlement once the server has taken its end. */
test.each<[fight: string, begin: (game: RunningGame) => unknown]>([
  ["a level", () => fightTrials.主线关卡()],
  ["a tower's layer", () => fightTrials.爬塔()],
  ["the pet tower", () => tapThrough("灵兽", "灵兽塔", "布阵", "一键上阵", "出战", "开战")],
  [
    "the tournament",
    ({ player, server }) => {
      const fight = againstLevel(player, 1);
      // The fight is laid ready on the server before the client begins the tournament. Its settle
      // does nothing, as only the client's settlement matters here.
      onServerFight(server, eTeamtype.biWuDaHui, () => ({ fight, settle() {} }));
      VQServerCombatMgr.ins.beginBiWuDaHui();
    },
  ],
  [
    "a wanted boss",
    ({ player }) => {
      // The server has to expect the report before the fight begins, and here nothing needs to
      // follow from it.
      expectReport(player, ReportedFight.Boss, againstLevel(player, 1), () => {});
      fightBoss(VQBossWantedTbl.getAllCfg()[0], 1000, 0);
    },
  ],
  [
    "a duel",
    ({ player, server }) => {
      // The server opens the duel by itself: the player and one of the residents are sent as the
      // two sides, without a request from the client.
      const userList = [player, server.residents[40]].map(asOpponent);
      player.send(JoinNewSceneGS2C.with({ taskType: enumTaskType.type_jjc, userList }));
      // The result of the duel is sent from this callback, with the win that it is handed.
      expectReport(player, ReportedFight.Duel, againstLevel(player, 1), (win) =>
        player.send(JJCFightEnd.with({ win })),
      );
    },
  ],
])(
  "%s whose end is taken as the line is lost has its settlement, and is not called off",
  async (_, begin) => {
    const game = await startFighter();
    // Collected from before the fight, so that a notice at any point of it fails the test.
    const said = notices();
    let isLost = false;
    // Loses exactly one answer. The assignment at the end of the chain both returns true and sets
    // isLost, so from the next message on the first operand is false. The end of a fight is known
    // either by its command type or by the message id that stands first in the value.
    game.network.losesAnswer = ({ mType, value }) =>
      !isLost &&
      (mType === eCmdType.teamFightEnd || value[0] === NewFightEndC2GS.msgId) &&
      (isLost = true);
    await begin(game);
    await skipFight();
    const { VQArenaCrossFightSettlementView: ofDuel } = UINameConst;
    // A duel has a settlement window of its own, so either kind ends the wait.
    await fightUntil(() => openSettlement() ?? FGUIManager.ins.getActivePanel(ofDuel.uiName));
    // isLost is checked as well, since a run in which no answer was lost would prove nothing.
    expect([isLost, said]).toEqual([true, []]);
  },
);
