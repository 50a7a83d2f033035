/*
 * Takes the mails, the friends and the rankings of a grown player. Most scenes jump to a panel and
 * tap their way in by words; the rest open a view directly with a friend's name or with kinds of
 * ranking. Mails and friends come from the game options, so they exist before the script begins.
 */
import { tapText } from "../../engine";
import { eRankType } from "../message/enums";
import { E } from "../src/manager/E";
import { EventName } from "../src/manager/EventName";
import { FGUIManager, UINameConst } from "../src/manager/FGUI";
import { JumpView } from "../src/module/jump/JumpView";
import { FriendMgr } from "../src/module/VQFriend/FriendMgr";
import { film, type GameOptions, inGame, play, settle, until, viewScene } from "./scene";

/** Rows of `VQGamePanel`. */
const [MAILS, FRIENDS, RANKINGS, TRAVEL] = [1333, 1233, 25, 1245];
const GROWN: GameOptions = { cLv: 13, chapter: 22 };

/**
 * Opens a panel by its jump row and follows the words. The scene's options are spread over
 * `GROWN`, so they add to its level and chapter or replace them.
 */
const at = (
  panel: number,
  words: string[] = [],
  options: GameOptions = {},
  then = async () => {},
) =>
  inGame(
    async () => {
      // Remembered before the jump, because the panels share no text to wait for: a new top page
      // is the sign of arrival. So `panel` must lead to a page of another name, or the wait is
      // never met.
      const home = FGUIManager.ins.topPageName;
      JumpView.jump(panel);
      await until(() => FGUIManager.ins.topPageName !== home);
      await settle();
      for (const word of words) {
        await until(word);
        await settle();
        tapText(word);
        await play(900);
      }
      await then();
    },
    { ...GROWN, ...options },
  );

const mails: GameOptions["mails"] = [
  [1301, "竞技场", 4],
  [3900, 12],
  [3304, "石敢"],
  [7800, "铁砂坡", 3],
  [6300],
  [5600, "竹溪支线塔", 2],
  [2301, "初出茅庐"],
  [1201],
  [7800, "碎瓷滩", 15],
  [3300, "灯给你留着。巷口的包子铺换了新招牌，味道没换。小黄昨晚又梦见骨头了。"],
];

export const VQMailView = at(MAILS, [], { mails });
export const mailEmpty = at(MAILS);
export const VQMailContentView = at(MAILS, ["洞里漏掉的那份"], { mails });
export const mailWords = at(MAILS, ["掌灯人来信"], { mails });
/**
 * `at` has already played 900 after the tap when filming starts, so the strip shows what follows,
 * not the tap itself.
 */
export const mailsTaken = at(MAILS, ["一键领取"], { mails }, () => film(6, 250));

/**
 * Friends and items go together here: the scenes that feed or give need both a friend to name and
 * something to hand over.
 */
const known = { friends: 6, stock: { 701: 12, 702: 3, 751: 4, 752: 9 } };
export const VQFriendManagerView = at(FRIENDS, ["我的好友"], known);
export const friendApplications = at(FRIENDS, [], known);
export const friendsToAdd = at(FRIENDS, []);
export const friendsNone = at(FRIENDS, ["我的好友"]);
const withFriend = (then: (username: string) => Promise<void> | void) =>
  inGame(
    async () => {
      JumpView.jump(FRIENDS);
      await play(900);
      // Read inside the script, after the friends' panel has had time to fill the list. The list
      // must not be empty, so `known` is part of the options.
      await then(FriendMgr.ins.friendList[0].username);
      await play(900);
    },
    { ...GROWN, ...known },
  );
export const VQFeedDogView = withFriend((name) =>
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQFeedDogView, { args: [name] }),
);
export const VQFeedSuccessView = withFriend(async (name) => {
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQFeedDogView, { args: [name] });
  await play(1500);
  // Feeds one of the twelve 701 in stock. The feeding view is opened first, so that it is there
  // when the answer comes.
  FriendMgr.ins.sendFeedPartner(name, [[701, 1]]);
});
export const VQFriendDelView = withFriend((args) =>
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQFriendDelView, { args }),
);
export const VQFriendGiftView = withFriend((name) =>
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQFriendGiftView, { args: [name] }),
);

const gifts: GameOptions["mails"] = [
  [3305, "看云小僧"],
  [3307, "阿芒"],
];
/**
 * Waits for each text instead of playing between the taps, and so goes one step further than
 * `friendsWithGifts`, which stops at the list.
 */
export const friendGifts = inGame(
  async () => {
    JumpView.jump(FRIENDS);
    await until("我的好友");
    await settle();
    tapText("我的好友");
    await until("拆礼物");
    tapText("拆礼物");
    await play(900);
  },
  { ...GROWN, ...known, mails: gifts },
);
export const friendsWithGifts = at(FRIENDS, ["我的好友"], { ...known, mails: gifts });
export const friendAsksToBond = at(FRIENDS, ["我的好友"], known, async () => {
  // Skips the first friend and takes the second, so at least two are needed; `known` brings six.
  const [, { username }] = FriendMgr.ins.friendList;
  // The request is written into the client's list by hand, and the event has the open list drawn
  // again.
  FriendMgr.ins.friendBindList[username] = [0, 1, 0];
  E.ins.event(EventName.VQ_FRIEND_LIST_REFRESH);
  await play(300);
});

export const VQRankMainView = at(RANKINGS);
export const VQRankListView = at(RANKINGS, ["战力榜"]);
export const rankPets = at(RANKINGS, ["灵兽榜"]);
export const rankGuilds = at(RANKINGS, ["团战力榜"]);
export const VQRankRewardView = at(RANKINGS, ["战力榜", "榜单奖励"]);
export const rankSeasonPays = at(RANKINGS, ["赛季总分榜", "榜单奖励"]);
export const VQWRankListView = at(RANKINGS, ["世界榜"]);
export const worldRankLands = at(RANKINGS, ["世界榜", "见闻"], {}, () => play(900));
export const VQRankingList2View = viewScene("VQRankingList2View", [
  eRankType.travelDay,
  eRankType.travelWeek,
]);
export const rankingOfTheWeek = inGame(async () => {
  const args: [eRankType, eRankType] = [eRankType.material1, eRankType.sideLines];
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQRankingList2View, { args });
  await until("本周");
  await settle();
  tapText("本周");
  await play(900);
});
export const rankBands = at(TRAVEL, ["排行", "榜单奖励"]);
/**
 * Does not use `at`, which would settle first: filming starts right after the jump, while the rows
 * are still coming in.
 */
export const ranksComeIn = inGame(async () => {
  JumpView.jump(RANKINGS);
  await film(8, 80);
}, GROWN);
