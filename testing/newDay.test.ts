import { expect, test } from "vitest";
import { DC, GSMIns } from "../client/src/manager/DataCenter";
import { FGUIManager, type FUIBase, type UIInfo, UINameConst } from "../client/src/manager/FGUI";
import { VQAuctionCompanyCtrl } from "../client/src/module/VQAuctionCompany/VQAuctionCompanyCtrl";
import { FriendMgr } from "../client/src/module/VQFriend/FriendMgr";
import { VQGuildEscortMgr } from "../client/src/module/VQGuildEscort/VQGuildEscortMgr";
import { MirageMsg } from "../client/src/module/VQGuildMirage/rules";
import { VQGuildWonderMgr } from "../client/src/module/VQGuildWonder/VQGuildWonderMgr";
import { VQReddotManager } from "../client/src/module/VQReddot/VQReddotManager";
import { VQWaBaoHelp } from "../client/src/module/VQWaBao/VQWaBaoHelp";
import { SECONDS_PER_DAY, SECONDS_PER_WEEK, weekStart } from "../client/src/utils/calendar";
import { clock, textsOnScreen } from "../engine";
import { sync } from "../server/player";
import { resetTime } from "../server/resetTime";
import { play, reloadPage, until } from "./bench";
import { mainScreen, startOnMainScreen } from "./mainScreen";
import { moveClock } from "./server";
import { logIn, type RunningGame } from "./startGame";

/** The dog writes his diary, and mates ask for help, while somebody comes in. */
const COMES_WITH_LOGIN = /^dog\.diary$|guildHelp$/;

const known = () => ({
  dots: Array.from(VQReddotManager.ins.nodeDic.values())
    .filter(({ name, childs }) => childs.size === 0 && !COMES_WITH_LOGIN.test(name))
    .flatMap(({ name, count }) => (count > 0 ? `${name} ${count}` : []))
    .sort(),
  currency: { ...DC.selfVo.currency },
  battles: DC.selfVo.vq_exploreChapterData.battleTimes,
  robberies: VQGuildEscortMgr.ins.freeRobNum,
  shelf: [...VQWaBaoHelp.shelf],
});

const LINES = [{ line: "up" }, { line: "down" }] as const;

/** Lets `turn` bring the new day, on a good line or while the phone is out of reach. */
async function passReset(
  { network }: RunningGame,
  line: (typeof LINES)[number]["line"],
  turn: () => Promise<unknown>,
): Promise<void> {
  if (line === "down") {
    network.isUp = false;
    network.cut();
  }
  await turn();
  network.isUp = true;
  await until(() => !GSMIns.isReconnecting);
}

test.each(LINES)(
  "whoever plays on into a new week, the line $line, knows as much as after a login",
  async ({ line }) => {
    const game = await startOnMainScreen({ inGuild: true, cLv: 20, shipGrade: 60 });
    const { server, player } = game;
    player.data.vq_exploreChapterData.battleTimes = 7;
    sync(player, "vq_exploreChapterData");
    const monday = weekStart(server.now, resetTime()) + SECONDS_PER_WEEK;
    await moveClock(server, monday - 2 - server.now);
    await passReset(game, line, () => play(4000, 50));
    await play(4000, 50);
    const before = known();
    reloadPage(server, clock.now);
    await logIn();
    await mainScreen();
    expect(before).toEqual(known());
  },
);

test.each(LINES)(
  "what was used up is there again in the windows that stand open at the reset, the line $line",
  async ({ line }) => {
    const game = await startOnMainScreen({
      ...{ inGuild: true, friends: 1, cLv: 20, shipGrade: 60 },
    });
    const { server, player } = game;
    const { data } = player;
    data.opData.campCount = 1;
    data.shopData.mpCount = 10;
    data.crossDayResetCount = { 1: 5 };
    sync(player, "opData", "shopData", "crossDayResetCount");
    VQGuildWonderMgr.ins.donateCountArr = [0, 3];
    VQAuctionCompanyCtrl.ins.fortune = 1;
    const [friend] = FriendMgr.ins.friendList;
    friend.sendItem = { 5: 1 };
    await play();

    const views = UINameConst;
    const windows: [view: UIInfo<FUIBase>, args: unknown, used: string, anew: string][] = [
      [
        views.VQHangUpExpView,
        undefined,
        "加练立得2小时阅历，今日剩余 0/1",
        "加练立得2小时阅历，今日剩余 1/1",
      ],
      [views.VQGoldExchangeView, undefined, "今天换完了", "还能换10次"],
      [views.VQOpenTreasureBoxView, undefined, "今天还能开0只", "今天还能开5只"],
      [views.VQAuctionCompanyFuView, undefined, "今天抽过了：", "一天一签，落签无悔"],
      [views.VQGuildMirageMsgView, [MirageMsg.Lamp], "今天还能添 0 次", "今天还能添 3 次"],
      [views.VQFriendGiftView, [friend.username], "今天还能送 0 份", "今天还能送 1 份"],
    ];
    for (const [view, args, used] of windows) {
      FGUIManager.ins.createOrOpenPanel2(view, { args: args as never, destroyOther: false });
      await until(() => textsOnScreen().some((text) => text.startsWith(used)));
    }
    await passReset(game, line, () => moveClock(server, SECONDS_PER_DAY));
    for (const [{ uiName }, , , anew] of windows.toReversed()) {
      await until(anew);
      FGUIManager.ins.closePanel(uiName);
    }
  },
);
