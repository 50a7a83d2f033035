/*
 * Plays across a reset and checks that the running client learns of the new day without a login.
 * One test compares what the managers hold after a weekly reset with what they hold once the page
 * is reloaded; the other watches the texts of windows left open over a day. Both run with the line
 * up and down through passReset, which takes the passing of time as a callback and returns when
 * the client is no longer reconnecting. The comparison rests on known, which blanks what PASSING
 * and NOTHING match.
 */
import { expect, test } from "vitest";
import { GSMIns } from "../client/src/manager/DataCenter";
import { FGUIManager, type FUIBase, type UIInfo, UINameConst } from "../client/src/manager/FGUI";
import { VQAuctionCompanyCtrl } from "../client/src/module/VQAuctionCompany/VQAuctionCompanyCtrl";
import { FriendMgr } from "../client/src/module/VQFriend/FriendMgr";
import { MirageMsg } from "../client/src/module/VQGuildMirage/rules";
import { VQGuildWonderMgr } from "../client/src/module/VQGuildWonder/VQGuildWonderMgr";
import { SECONDS_PER_DAY, SECONDS_PER_WEEK, weekStart } from "../client/src/utils/calendar";
import { clock, textsOnScreen } from "../engine";
import { noteDonation, stockOf } from "../server/features/guild/treasury";
import { pitchAll } from "../server/features/guildWorld/camps";
import { worldOf } from "../server/features/guildWorld/state";
import type { GameServer } from "../server/GameServer";
import { requireGuild } from "../server/guilds";
import { sync } from "../server/players";
import { resetTime } from "../server/resetTime";
import { LONG_FRAME_MS, play, reloadPage, until } from "./bench";
import { useUpDay } from "./dailyCounts";
import { mainScreen, startOnMainScreen } from "./mainScreen";
import { managersState } from "./managersState";
import { moveClock, stateAtLogin } from "./server";
import { logIn, type RunningGame } from "./startGame";

/** What a login alone changes, or a few seconds: in no state of a feature a new day may be missed. */
const PASSING = new RegExp(
  `^(${[
    // The line, the screen and the scene.
    "(ChatManager|E|GameSocketManager|LoginViewCtrl|Questions|Queue|ServerClock|SoundUtils)",
    "(FakeTricksMgr|FakeWorldMgr|FGUIManager|PopupCtrl|VQMapMgr|WorldObjectMgr)",
    "DataCenter\\.(_blackboard|_isFirstIntoSlot|lastTexts|writtenKeys)",
    "VQGambleStoneData\\._countDown",
    "VQGuildMirageMgr\\.miragePreviewOpen",
    "DataCenter\\.customData\\.24", // what he is still to be told of the day
    "VqGuildActivityManager\\.held", // made when somebody asks
    "[\\w.]+\\.uiData\\.askedAt",
    "\\w+\\.uiName", // the popup that it has shown last
    "VQRankCtrl\\.leaders", // asked for by whoever shows them
    "TravelClientData\\.portTbl", // the place of his last trip
    "DataCenter\\.selfVo\\.vq_partner\\.haEndArr", // only the server reads it
  ].join("|")})\\b`,
);
/**
 * Anchored at both ends, so that "0" counts as nothing but "10" does not.
 */
const NOTHING = /^(0|false|null|undefined|)$/;

/** What all managers know. A count that nobody has told reads like one of 0. */
const known = () =>
  new Set(
    Array.from(managersState(), ([path, value]) =>
      PASSING.test(path) || NOTHING.test(value) ? "" : `${path}: ${value}`,
    ),
  );

/**
 * As const keeps "up" and "down" as literal types, from which passReset takes the type of its
 * parameter.
 */
const LINES = [{ line: "up" }, { line: "down" }] as const;

/** Lets `turn` bring the new day, on a good line or while the phone is out of reach. */
async function passReset(
  { network }: RunningGame,
  line: (typeof LINES)[number]["line"],
  turn: () => Promise<unknown>,
): Promise<void> {
  // The network is marked as down before the cut, so that the client cannot come back while the
  // turn passes. It is let in again only afterwards, and so misses the moment of the reset itself.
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
    // The seconds from now to one minute before the next weekly reset. If the week began 100000 s
    // ago, that is 604800 - 60 - 100000 = 504740.
    const minuteBefore = ({ now }: GameServer) =>
      weekStart(now, resetTime()) + SECONDS_PER_WEEK - 60 - now;
    const game = await startOnMainScreen({
      ...{ inGuild: true, friends: 2, cLv: 20, shipGrade: 60 },
      settings: { idleResidents: true },
      prepare(player, server) {
        // The clock moves first, so that all counts and times set below belong to the week that is
        // about to end.
        server.moveClock(minuteBefore(server));
        stateAtLogin(player); // which makes most of what he has
        useUpDay(player);
        const guild = requireGuild(player);
        // Comes before the assignment to the player's camp, which needs a camp to write to.
        pitchAll(guild);
        Object.assign(worldOf(guild).camps[player.username], {
          ...{ massTime: server.now, massCount: 2, massRewards: [1] },
        });
        Object.assign(stockOf(guild), { dayExp: 5, dayExpTime: server.now });
        noteDonation(player, 10);
      },
    });
    const { server } = game;
    // Of the minute before the reset 58 s are skipped, which leaves two at most. The 4000 ms of
    // the turn carry the game over it.
    await moveClock(server, 58);
    await passReset(game, line, () => play(4000, LONG_FRAME_MS));
    // Time for what the client asks for or is sent after the reset or the reconnection, before its
    // knowledge is noted.
    await play(4000, LONG_FRAME_MS);
    const before = known();
    reloadPage(server, clock.now);
    await logIn();
    await mainScreen();
    await play(4000, LONG_FRAME_MS);
    const anew = known();
    // What the running client still believes though a login no longer says so: counts that have
    // gone stale. The next line finds the reverse, what a login tells and the client never
    // learned. Filtered lists name the facts themselves when the test fails.
    expect([...before].filter((fact) => !anew.has(fact))).toEqual([]);
    expect([...anew].filter((fact) => !before.has(fact))).toEqual([]);
  },
);

test.each(LINES)(
  "what was used up is there again in the windows that stand open at the reset, the line $line",
  async ({ line }) => {
    const game = await startOnMainScreen({
      ...{ inGuild: true, friends: 1, cLv: 20, shipGrade: 60 },
      settings: { idleResidents: true },
    });
    const { server, player } = game;
    const { data } = player;
    // Used up on the server, and brought to the client by the sync below.
    data.opData.campCount = 1;
    data.shopData.mpCount = 10;
    data.crossDayResetCount = { 1: 5 };
    sync(player, "opData", "shopData", "crossDayResetCount");
    // From here on the counts are set in the client's managers directly, with no sync.
    VQGuildWonderMgr.ins.donateCountArr = [0, 3];
    VQAuctionCompanyCtrl.ins.fortune = 1;
    const [friend] = FriendMgr.ins.friendList;
    friend.sendItem = { 5: 1 };
    await play();

    const views = UINameConst;
    // Each row has a text for the count used up and one for after the reset. The five boxes set
    // above, for instance, read as 0 left and then as 5, the three donations as 0 and then 3.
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
      // Keeps the windows opened before, as all of them have to stand open when the reset comes.
      FGUIManager.ins.createOrOpenPanel2(view, { args: args as never, destroyOther: false });
      // Makes sure that the window did show the used count; otherwise the later text might have
      // stood there from the start.
      await until(() => textsOnScreen().some((text) => text.startsWith(used)));
    }
    // A full day crosses one daily reset, whatever the hour at which the game has started.
    await passReset(game, line, () => moveClock(server, SECONDS_PER_DAY));
    // Goes from the window opened last to the first, closing each once its new text has come,
    // which uncovers those beneath.
    for (const [{ uiName }, , , anew] of windows.toReversed()) {
      await until(anew);
      FGUIManager.ins.closePanel(uiName);
    }
  },
);
