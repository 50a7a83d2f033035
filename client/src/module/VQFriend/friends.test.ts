/*
 * Drives the friends feature from both ends: windows are tapped or commands asked on the client, a
 * server run by the test answers, and results are read from `FriendMgr`, the red dots, the screen
 * or the server's own ties. Time passes in two ways. `play` lets the game run for some
 * milliseconds so that pushes arrive, while `moveClock` moves the server by seconds, which
 * residents' answers and the turn of a day wait for. Shortcuts such as `befriend` and `tieOf`
 * change server state directly, so a `play` comes before the client is read. A command that went
 * through has the refusal 0.
 */
import { expect, test, vi } from "vitest";
import { tap, tapText, textsOnScreen } from "../../../../engine";
import { play, until } from "../../../../testing/bench";
import { ask, connectRival, expectSameStock } from "../../../../testing/commands";
import { notices } from "../../../../testing/heard";
import { mainScreen } from "../../../../testing/mainScreen";
import { moveClock, restartServer, stateAtLogin } from "../../../../testing/server";
import { startGame } from "../../../../testing/startGame";
import { opened, tapThrough } from "../../../../testing/walking";
import { eCmdType, toJson } from "../../../message/commands";
import {
  BondAction,
  enumInvZ7Z8Str,
  FriendBondState,
  PartnerDataSource,
  RenameKind,
} from "../../../message/enums";
import { GuideChgNicknameMSG } from "../../../message/game/GLoginMsg";
import { partnerDataBase } from "../../../message/vq/friendData";
import { foundGuild, guildOf, joinGuild, leaveGuild } from "../../../../server/guilds";
import { haveFriends } from "../../../../server/features/friends/samples";
import { isOnline } from "../../../../server/features/friends/presence";
import { befriend, circleOf, tieOf } from "../../../../server/features/friends/ties";
import { sendMail } from "../../../../server/features/mails";
import { grant, pay } from "../../../../server/players";
import { ChatManager } from "../../manager/ChatManager";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import {
  type ItemPair,
  VQPartnerInteractFoodTbl,
  VQRelationshipFriendTbl,
  VQRelationshipGiftTbl,
} from "../../tbl";
import { dayStart, timeOfDay } from "../../utils/calendar";
import { VQDogNet } from "../VQDogHouse/VQDogNet";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { FriendMgr } from "./FriendMgr";
import { waitingGifts } from "./waitingGifts";

const GROWN = { cLv: 13, chapter: 22 };
/**
 * Item ids as the stock and the meals name them. Gifts are sent by another number: the 2 in
 * `sendFlower` is a row of the gift table, not an item.
 */
const [TEA, DOG_FOOD] = [751, 701];
const SECONDS_PER_DAY = 86_400;

test("a resident is asked by a tap, agrees, gets gifts, bonds, and his dog is fed once a day", async () => {
  const game = await startGame({ ...GROWN, stock: { [TEA]: 40, [DOG_FOOD]: 5, 706: 9, 105: 9 } });
  const { server } = game;
  const { main } = await mainScreen();
  tap(main.ui.m_btn_friend);
  const manager = await opened(UINameConst.VQFriendManagerView);
  await until("加好友");
  tapText("加好友");
  await until("已申请");
  // A resident answers by the server's clock, so it is moved on before the list is awaited. The
  // application must be gone from `hasApply` once he has become a friend.
  await moveClock(server, 30);
  await until(() => FriendMgr.ins.friendList.length === 1);
  const [{ username }] = FriendMgr.ins.friendList;
  expect(FriendMgr.ins.hasApply(username)).toBe(false);

  // Friendship starts at 0, so the bond is refused with the text that names the friendship it
  // takes. The loop below then earns that friendship with gifts.
  expect((await ask(eCmdType.friendBind, [BondAction.Bond], [username])).refusal).toContain(
    "友情到",
  );
  FriendMgr.ins.friendList.forEach((friend) => expect(friend.degree).toBe(0));
  // A day's gifts are limited, so 100 has to be earned over several days. The check on `day` lets
  // the body run for days 0 to 4: the gifts must bring 20 a day on average, or the test fails
  // instead of looping without end.
  for (let day = 0; FriendMgr.ins.getFriendData(username)!.degree < 100; day++) {
    expect(day).toBeLessThan(5);
    for (const [gift, count] of [
      [2, 5],
      [4, 2],
      [5, 1],
    ])
      await ask(eCmdType.sendFlower, [gift, count], [username]);
    // The one gift of kind 5 has been sent above, so a second on the same day must be refused.
    // Moving the clock by a day opens the limits again for the next round.
    expect((await ask(eCmdType.sendFlower, [5, 1], [username])).refusal).not.toBe(0);
    await moveClock(server, SECONDS_PER_DAY);
  }
  FriendMgr.ins.sendFriendBind(username, BondAction.Bond);
  await play(200);
  await moveClock(server, 40);
  expect(FriendMgr.ins.isBonded(username)).toBe(true);
  // The count is of friends, not of reasons: `VQFriendRedData` takes a friend in once, whether he
  // asks about a bond or his dog can be fed. With one friend whose dog can be fed it is 1.
  const calls = () => VQReddotManager.ins.getReddotCount(VQReddotConst.chatFriendBond);
  expect([FriendMgr.ins.canFeed(username), calls()]).toEqual([true, 1]);
  // Nobody is called with empty hands.
  const foods = VQPartnerInteractFoodTbl.getAllCfg().flatMap(({ item_id }): ItemPair[] => {
    // Each kind of food that is held becomes a pair of id and count, the rest is left out. The
    // same pairs are taken away and then given back, so the dot must go from 1 to 0 and return to
    // 1 through the change of stock alone.
    const held = DC.getItemCostNum(item_id);
    return held > 0 ? [[item_id, held]] : [];
  });
  game.player.send(pay(game.player, foods));
  await play();
  expect(calls()).toBe(0);
  game.player.send(grant(game.player, foods, enumInvZ7Z8Str.noPopSettlement));
  await play();
  expect(calls()).toBe(1);

  manager.close();
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQFeedDogView, { args: [username] });
  const { ui } = await opened(UINameConst.VQFeedDogView);
  await play(500);
  // What the dog that he has fed before brings comes late, and is told in passing.
  const floating = vi.spyOn(DC, "floatInv2");
  // The push is sent just before the taps, with no `play` between, so it arrives while the player
  // is busy feeding. Its tea must float exactly once; what the feeding itself brings is shown by
  // the success window and must not float as well.
  game.player.push(eCmdType.feedPartner, {
    numbers: [PartnerDataSource.Friends, 0, 0],
    texts: ["", toJson(new partnerDataBase()), toJson(grant(game.player, [[TEA, 1]]))],
  });
  tap(ui.m_list.cells[0]);
  tap(ui.m_btn_feed);
  const success = await opened(UINameConst.VQFeedSuccessView);
  expect(floating).toHaveBeenCalledOnce();
  expect(success.ui.m_intimacy.plainText).toBe("亲密 +5");
  expect([ui.m_btn_feed.grayed, calls()]).toEqual([true, 0]);
  // The button is already grey, so the command is asked directly: the server has to refuse a
  // second meal on the same day by itself, whatever the window allows.
  expect((await ask(eCmdType.feedPartner, [0], [username, "[[701,1]]"])).refusal).not.toBe(0);
  expectSameStock(game.player);

  // The restart hands back another server object, and from here on the clock must be moved on
  // `restarted`. Closeness and bond have to come through the restart.
  const { server: restarted } = await restartServer(game);
  expect(FriendMgr.ins.getFriendData(username)).toMatchObject({ intimacy: 5 });
  expect(FriendMgr.ins.isBonded(username)).toBe(true);

  // Who has asked to part is told in the window why it has no more bites.
  await moveClock(restarted, SECONDS_PER_DAY);
  success.close();
  await play(600);
  expect([ui.m_btn_feed.grayed, ui.m_btn_break.grayed]).toEqual([false, false]);
  FriendMgr.ins.sendFriendBind(username, BondAction.Release);
  await play(600);
  // Listening starts after the request to part was sent, so the list holds just what the two taps
  // say. Both buttons answer with a reason while the request is open.
  const said = notices();
  tap(ui.m_btn_feed);
  tap(ui.m_btn_break);
  expect(said).toEqual(["正等他回话，先不喂了", "已经问过了，等他回话"]);
  await moveClock(restarted, 40);
  expect(FriendMgr.ins.isBonded(username)).toBe(false);
  const { nickname: nickName } = FriendMgr.ins.getFriendData(username)!;
  // The chat view is told whom to talk to through `tempPlayerData`, so this has to be set before
  // the event opens it.
  ChatManager.ins.tempPlayerData = { userName: username, nickName, guildName: "" };
  E.ins.event(EventName.VQ_OPEN_OR_CLOSE_CHAT_VIEW, [true, 5, 0]);
  const chat = await opened(UINameConst.VQChatView);
  const { m_title, m_btn_ok, m_btn_cancel } = chat.ui.m_personal.m_apply;
  expect(m_title.plainText).toBe(`还能和${nickName}重新结缔`);
  expect([m_btn_ok.title, m_btn_cancel.visible]).toEqual(["结缔", false]);
  tap(chat.ui.m_personal.m_apply.m_btn_ok);
  await play(200);
  await moveClock(restarted, 40);
  expect(FriendMgr.ins.isBonded(username)).toBe(true);
});

// `rival.ask` gives its answer on the spot, while what it causes reaches this client by push.
// Hence each check of the client comes after a `play` or an `until`.
test("two players: an application, its answer, a bond refused, and the end on both sides", async () => {
  const { server, player } = await startGame(GROWN);
  const rival = connectRival(server, { account: "石敢", ...GROWN });
  const [me, other] = [player.username, rival.player.username];
  rival.ask(eCmdType.applyFriend, [], [me]);
  await play(200);
  expect(FriendMgr.ins.friendApplyList.map(({ username }) => username)).toEqual([other]);
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQFriendManagerView);
  await opened(UINameConst.VQFriendManagerView);
  // The application has opened its tab. On a slow line a thumb slips to the other answer.
  GSMIns.pause();
  // With the line paused the first answer is still on its way when the second button is tapped.
  // The first must win: the application is gone, and a new one from the rival is refused because
  // they are friends already.
  tapText("同意");
  await play(400);
  tapText("拒绝");
  GSMIns.resume();
  await until(() => FriendMgr.ins.getFriendData(other));
  expect([
    FriendMgr.ins.friendApplyList,
    rival.ask(eCmdType.applyFriend, [], [me]).refusal,
  ]).toEqual([[], "已是好友"]);

  // This state is written into the client alone; the server knows of no bond here. It shows that
  // the end of a friendship clears the bond entry along with the friend. The notice of success
  // must not appear, since it was the other who ended it.
  FriendMgr.ins.friendBindList[other] = [FriendBondState.Bonded, FriendBondState.AskedToRelease, 0];
  expect(FriendMgr.ins.checkBind(other)).toBe(true);
  rival.ask(eCmdType.deleteFriend, [], [me]);
  await play(200);
  const { friendList, friendBindList } = FriendMgr.ins;
  expect([friendList, friendBindList, textsOnScreen().includes("解除好友成功")]).toEqual([
    [],
    {},
    false,
  ]);

  // Whoever is refused may ask again.
  FriendMgr.ins.sendApplyFriend(other);
  await until(() => FriendMgr.ins.hasApply(other));
  // The 2 refuses the application. The client drops it from `hasApply`, which is what lets him ask
  // again further down.
  rival.ask(eCmdType.applyFriendAgree, [2], [me]);
  await until(() => !FriendMgr.ins.hasApply(other));

  // Who asks back is a friend at once, and reads so.
  rival.ask(eCmdType.applyFriend, [], [me]);
  const said = notices();
  // The rival's application is still open, so this one counts as agreement and no answer is
  // awaited. Exactly one notice may appear, and it must speak of friends, not of an application
  // sent.
  FriendMgr.ins.sendApplyFriend(other);
  await until(() => FriendMgr.ins.getFriendData(other));
  await play(200);
  expect(said).toEqual(["你们已经是好友了"]);
});

test("whoever is asked to bond is called to answer, and whoever has asked hears the answer", async () => {
  const { server, player } = await startGame(GROWN);
  const rival = connectRival(server, { account: "石敢", ...GROWN });
  const [me, other] = [player.username, rival.player.username];
  befriend(player, rival.player);
  // A tie is kept for each side, so both are raised to 100, the friendship a bond needs, without
  // days of gifts.
  tieOf(player, rival.player)!.degree = tieOf(rival.player, player)!.degree = 100;
  await play();
  const said = notices();
  const { nickname } = rival.player.data;
  const calls = () => VQReddotManager.ins.getReddotCount(VQReddotConst.friendsPage);
  const { Bond, Release } = BondAction;

  rival.ask(eCmdType.friendBind, [Bond], [me]);
  await until(() => calls() === 1);
  // Dealing with a request this way turns it down: the dot goes out, no bond arises, and either
  // side may ask again. To agree, one asks back with `friendBind`, as the rival does below.
  FriendMgr.ins.sendDealFriendBind(other, Bond);
  await until(() => calls() === 0);
  expect(said).toEqual([`${nickname}想和你结缔`]);

  await ask(eCmdType.friendBind, [Bond], [other]);
  // The same two answers from the other side. The handled request is heard as a refusal; the
  // second is met by a request of the rival's own and becomes a bond. His wish to part then lights
  // the dot once more.
  rival.ask(eCmdType.friendBindHandle, [Bond], [me]);
  await ask(eCmdType.friendBind, [Bond], [other]);
  rival.ask(eCmdType.friendBind, [Bond], [me]);
  rival.ask(eCmdType.friendBind, [Release], [me]);
  await until(() => calls() === 1);
  // Nobody answers the wish to part, so the day that passes ends the bond, puts out the dot and
  // brings the last notice.
  await moveClock(server, SECONDS_PER_DAY);
  expect(calls()).toBe(0);
  // Other notices may come in a day, so only those with his name and the bond are kept. `slice(1)`
  // drops the first request, which was checked above.
  expect(said.filter((text) => text.includes(nickname) && text.includes("结缔")).slice(1)).toEqual([
    `${nickname}这次没答应结缔`,
    `${nickname}答应了，你们结缔了`,
    `${nickname}想解除结缔`,
    `你和${nickname}的结缔解除了`,
  ]);
});

test("of two who ask to bond, the one who is seen gets the answer, and he alone", async () => {
  const { server, player } = await startGame(GROWN);
  for (const account of ["石敢", "阿九"]) {
    const rival = connectRival(server, { account, ...GROWN });
    // The nickname is set to the account so that the two can be told apart by the beginning of the
    // panel's title.
    rival.player.data.nickname = account;
    befriend(player, rival.player);
    tieOf(player, rival.player)!.degree = tieOf(rival.player, player)!.degree = 100;
    rival.ask(eCmdType.friendBind, [BondAction.Bond], [player.username]);
  }
  await play();
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQFriendManagerView);
  const { m_apply: panel } = (await opened(UINameConst.VQFriendManagerView)).ui.m_friends;
  // Worked out anew at each call, so the last check sees who is still asking after the taps.
  const asking = () =>
    FriendMgr.ins.friendList.filter(({ username }) => FriendMgr.ins.checkBind(username));
  const isSeen = ({ nickname }: { nickname: string }) => panel.m_title.text.startsWith(nickname);
  const [seen, other] = [asking().find(isSeen)!, asking().find((one) => !isSeen(one))!];
  // The one who is not shown becomes closer, and the refresh makes the window take note of it. The
  // panel must stay with the one it shows, or the tap would answer somebody the player was not
  // looking at.
  other.intimacy = 50;
  E.ins.event(EventName.VQ_FRIEND_LIST_REFRESH);
  // The second tap follows 150 ms after the first, as from a hasty thumb. It must not agree to the
  // other request, which is still open at the end.
  for (let taps = 0; taps < 2; taps++) {
    await play(150);
    tap(panel.m_btn_ok);
  }
  await play(150);
  expect([FriendMgr.ins.isBonded(seen.username), asking()]).toEqual([true, [other]]);
});

test("what a friend does elsewhere is seen in the open window, which keeps the amount that is set", async () => {
  const { player, server } = await startGame({ ...GROWN, stock: { [TEA]: 5 } });
  const rival = connectRival(server, { account: "石敢", ...GROWN, stock: { [TEA]: 5 } }).player;
  befriend(player, rival);
  await play();
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQFriendGiftView, { args: [rival.username] });
  const { ui } = await opened(UINameConst.VQFriendGiftView);
  tap(ui.m_list.cells.find(({ m_item }) => m_item.cfgId === TEA)!.m_item);
  ui.m_amount.value = 3;
  server.act(rival, eCmdType.sendFlower, [2, 3], [player.username]);
  const { headIcon, headUrl, sex, curChat: chat } = rival.data;
  // The rival's present looks are copied into the message, so that the nickname is all that
  // changes.
  const card = { headIcon, headUrl, sex, chat, nickname: "换了名字", type: RenameKind.Free };
  server.act(rival, GuideChgNicknameMSG.with(card));
  await play(200);
  // Three gifts of kind 2 bring 3 each, which makes the 9 in the text.
  expect([ui.m_degree.plainText, ui.m_name.text]).toEqual(["友情 9，到 100 就能结缔", "换了名字"]);
  E.ins.event(EventName.VQ_FRIEND_GIFT_DATA_REFRESH); // the gift before this one is answered
  expect(ui.m_amount.value).toBe(3);
  const powerSeen = () => FriendMgr.ins.getFriendData(rival.username)?.combatPower ?? 0;
  const before = powerSeen();
  // Changing the figure on the server tells nobody. It is the rival's next command, the gift
  // below, after which the client has to see the higher power.
  rival.data.combatPower = Math.round(before * 1.1);
  server.act(rival, eCmdType.sendFlower, [2, 1], [player.username]);
  await play(200);
  expect(powerSeen()).toBeGreaterThan(before);
});

test("what others change about a friend who is away is seen at once, what time changed once he is back", async () => {
  const { player, server } = await startGame(GROWN);
  const guild = foundGuild(player, "提灯人");
  const friend = server.playerOf("石敢", 1);
  // The resident must be online and in no guild yet, so that he can join this one and his name
  // still stands without an addition. It is kept in `own` to compare with later.
  const resident = server.residents.find((one) => !guildOf(one) && isOnline(one))!;
  const own = resident.data.nickname;
  befriend(player, friend);
  befriend(player, resident);
  await play();
  const seen = ({ username }: typeof friend) => {
    const { nickname, unionName } = FriendMgr.ins.getFriendData(username)!;
    return [nickname, unionName];
  };

  for (const one of [friend, resident]) joinGuild(one, guild);
  await play();
  expect(seen(friend)[1]).toBe("提灯人");

  // The first text renames the guild, the fifth is the name its residents put before their own.
  // The friend therefore shows the new guild name alone, the resident `灯灯` and his nickname as
  // well.
  const names = ["点灯人", "", "", "", "灯灯", "", ""] as const;
  expect((await ask(eCmdType.unionSet, [], [...names])).refusal).toBe(0);
  moveClock(server, 600); // the residents take the shared name by and by
  await play();
  expect([seen(friend)[1], seen(resident)]).toEqual(["点灯人", [`灯灯${own}`, "点灯人"]]);

  // Leaving must undo both: the guild name becomes empty and the resident has his own nickname
  // back.
  for (const one of [friend, resident]) leaveGuild(one);
  await play();
  expect([seen(friend)[1], seen(resident)]).toEqual(["", [own, ""]]);

  friend.data.combatPower = 5_000_000;
  // Called for what it does to the player at login. The command after it is the first thing he
  // does on his return, and by then his friend has to see the new power.
  stateAtLogin(friend);
  server.act(friend, eCmdType.teamOnlineInfo);
  await play();
  expect(FriendMgr.ins.getFriendData(friend.username)?.combatPower).toBe(5_000_000);
});

test("a bond whose end nobody answers takes its place until the next day, and then is none", async () => {
  const { player, server } = await startGame(GROWN);
  const friends = Array.from(
    { length: 6 },
    (_, at) => connectRival(server, { account: `友${at}` }).player,
  );
  for (const friend of friends) {
    befriend(player, friend);
    tieOf(player, friend)!.degree = 100;
  }
  const [{ username }] = friends;
  // `pop` shortens the array, so the loop below bonds the five who are left. The sixth has the
  // friendship for a bond but finds no place.
  const last = friends.pop()!;
  for (const friend of friends)
    tieOf(player, friend)!.bond = tieOf(friend, player)!.bond = FriendBondState.Bonded;
  const release = () => ask(eCmdType.friendBind, [BondAction.Release], [username]);
  const bond = () => ask(eCmdType.friendBind, [BondAction.Bond], [last.username]);
  // The order matters: the release is asked first and accepted, yet until it is answered the bond
  // still counts. Five of five places are taken, so the sixth is refused.
  expect([(await release()).refusal, (await bond()).refusal]).toEqual([0, "最多和5位好友结缔"]);
  await moveClock(server, SECONDS_PER_DAY);
  // After a day neither a bond nor a request is left in the entry. Four bonds remain, and the same
  // request that was refused before now goes through.
  expect(FriendMgr.ins.friendBindList[username].slice(0, 2)).toEqual([0, 0]);
  expect((await bond()).refusal).toBe(0);
});

test("with the game's day, not at midnight, a friend's dog can be fed again, which pays and brings closeness anew", async () => {
  const { player, server } = await startGame({ ...GROWN, stock: { [DOG_FOOD]: 5, WBB: 0 } });
  const friend = connectRival(server, { account: "石敢", ...GROWN }).player;
  befriend(player, friend);
  friend.data.vq_partner.isOpenInteract = true;
  const [own, his] = [tieOf(player, friend)!, tieOf(friend, player)!];
  own.bond = his.bond = FriendBondState.Bonded;
  const feed = async () => {
    const meal = `[[${DOG_FOOD},1]]`;
    const { refusal } = await ask(eCmdType.feedPartner, [0], [friend.username, meal]);
    // A refusal comes back as its text, a success as closeness, meals today and the currency held,
    // so one comparison covers both cases.
    return refusal || [own.intimacy, VQDogNet.feedNum, DC.getItemCostNum("WBB")];
  };
  // Ten minutes into the next calendar day. Four hours later the meal is still today's and a
  // second is refused; one more hour crosses the turn of the game's day. The second meal then
  // makes closeness 5 + 5 = 10 and the currency 8 + 8 = 16, while the count of meals is 1 again.
  const night = dayStart(server.now) + SECONDS_PER_DAY + 600;
  await moveClock(server, night - server.now);
  expect(await feed()).toEqual([5, 1, 8]);
  // The day's closeness from feeding is set to its limit. Unless the turn of the day clears it,
  // the last meal would leave closeness at 5.
  circleOf(player).today.feeding = VQRelationshipFriendTbl.daily_feed_friendly!;
  await moveClock(server, timeOfDay(4));
  expect(await feed()).toBe("今天已经喂过他了");
  await moveClock(server, timeOfDay(1));
  expect(await feed()).toEqual([10, 1, 16]);
});

test("gifts stay his when the friend ends the friendship, and one tap takes them all, also those further down than are shown", async () => {
  const { player, server } = await startGame(GROWN);
  const rival = connectRival(server, { account: "石敢", ...GROWN, stock: { [TEA]: 5 } }).player;
  befriend(player, rival);
  for (const count of [2, 1]) server.act(rival, eCmdType.sendFlower, [2, count], [player.username]);
  server.act(rival, eCmdType.deleteFriend, [], [player.username]);
  const [{ mail }] = VQRelationshipGiftTbl.getAllCfg();
  // Twenty more gifts join the two that were sent, more than the list shows at once. The single
  // tap on the first cell must take those out of sight too.
  for (let more = 0; more < 20; more++)
    sendMail(player, mail, { reward: [[TEA, 1]], isPaid: false });
  await play();
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQFriendManagerView);
  await until("拆礼物");
  tapText("拆礼物");
  const { ui } = await opened(UINameConst.VQFriendGiftView);
  await until(() => ui.m_got.cells.length > 0);
  tap(ui.m_got.cells[0].m_btn_get);
  await until("这会儿没有礼物");
  expect(waitingGifts()).toEqual([]);
  expectSameStock(player);
});

test("friends who come online are announced every two minutes at most", async () => {
  const { server, player } = await startGame({
    ...GROWN,
    prepare: (one) => haveFriends(one, 3),
  });
  const said = () => textsOnScreen().filter((text) => text.endsWith("上线了")).length;
  const come = async (at: number) => {
    const [username] = [FriendMgr.ins.friendList[at].username];
    player.push(eCmdType.friendOnline, { numbers: [1], texts: [username] });
    await play(200);
    const shown = said();
    // The wait lets the floating text go, so that the next count does not include it.
    await play(4000);
    return shown;
  };
  const notices = [await come(0)];
  await moveClock(server, 60);
  notices.push(await come(1));
  // 60 and 61 seconds make 121 since the first announcement, just past two minutes. The second
  // friend, who was passed over, must not start the wait again, or the third would stay silent
  // too.
  await moveClock(server, 61);
  notices.push(await come(2));
  expect(notices).toEqual([1, 0, 1]);
  expect(DC.selfVo.username).toBe(player.username);
});

test("who parts and makes friends again on the same day has no more gifts to send", async () => {
  const { player, server } = await startGame({ ...GROWN, stock: { 105: 9 } });
  const rival = connectRival(server, { account: "对手", ...GROWN });
  const { username } = rival.player;
  const sendCake = async () => (await ask(eCmdType.sendFlower, [5, 1], [username])).refusal;
  befriend(player, rival.player);
  expect(await sendCake()).toBe(0);
  // Parting ends the tie and `befriend` makes a new one. The count of cakes sent today must not go
  // with the old tie, or the limit of one a day could be reset at will.
  await ask(eCmdType.deleteFriend, [], [username]);
  befriend(player, rival.player);
  expect(await sendCake()).not.toBe(0);
});

test("a day's presents add so much to all friendships together, and the window tells what is left", async () => {
  await startGame({
    ...{ ...GROWN, stock: { [TEA]: 9, 706: 9, 105: 9 } },
    prepare: (one) => haveFriends(one, 4),
  });
  // The first in the list is kept for the window. The gifts to the other three use up the day's
  // friendship until 4 is left.
  const [last, ...others] = FriendMgr.ins.friendList.map(({ username }) => username);
  const send = (gift: number, count: number, username: string) =>
    ask(eCmdType.sendFlower, [gift, count], [username]);
  for (const username of others) {
    await send(4, 2, username);
    await send(5, 1, username);
  }
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQFriendGiftView, { args: [last] });
  const { ui } = await opened(UINameConst.VQFriendGiftView);
  expect(ui.m_btn_send.grayed, "he holds the gift that is chosen").toBe(false);
  const gains = () => ui.m_list.cells.map(({ m_friendly }) => m_friendly.plainText);
  // A gift worth more than the 4 that are left is shown with 4; the smaller ones keep their own
  // value.
  expect(gains()).toEqual(["友情 +2", "友情 +3", "友情 +3", "友情 +4", "友情 +4"]);
  const degree = () => FriendMgr.ins.getFriendData(last)!.degree;
  const before = degree();
  tap(ui.m_list.cells[1]);
  // Three gifts at 3 each would bring 9 where 4 is left, so the window asks before sending.
  ui.m_amount.value = 3;
  tap(ui.m_btn_send);
  await until("今天的友情只能再长 4 点。\n礼物照样送到，还送吗？");
  await tapThrough("取消");
  // Two gifts at 3 each are worth 6, but the friendship grows by 4, the rest of the day's
  // allowance. After that every gift is shown with +0, and the question changes its wording.
  await send(2, 2, last);
  expect(new Set(gains())).toEqual(new Set(["友情 +0"]));
  expect(degree() - before).toBe(4);
  tap(ui.m_list.cells[1]);
  tap(ui.m_btn_send);
  await until("今天的友情已经长满了。\n礼物照样送到，还送吗？");
});

test("other recommendations may be asked for every three seconds, also when the window came forward meanwhile", async () => {
  await startGame(GROWN);
  const { VQFriendManagerView } = UINameConst;
  FGUIManager.ins.createOrOpenPanel2(VQFriendManagerView);
  await opened(VQFriendManagerView);
  await tapThrough("换一批");
  const said = notices();
  // Bringing the window forward must not start the wait afresh or lift it. The tap after it is
  // told the seconds left, and the one after 3000 ms goes through without a notice, so `said` has
  // a single entry.
  FGUIManager.ins.show(VQFriendManagerView);
  await tapThrough("换一批");
  await play(3000);
  await tapThrough("换一批");
  expect(said).toEqual([expect.stringMatching(/^[12]秒后可刷新$/)]);
});

test("nobody is said to be missing before the search is answered, and a lost one is made again", async () => {
  const { network, server } = await startGame(GROWN);
  const { VQFriendManagerView } = UINameConst;
  FGUIManager.ins.createOrOpenPanel2(VQFriendManagerView);
  const { ui } = await opened(VQFriendManagerView);
  ui.m_input.text = server.residents[0].data.nickname;
  tap(ui.m_btn_search);
  // One millisecond is too short for the answer, so an empty list here means not yet known rather
  // than nobody found. The line is then cut with the search under way, and results must still
  // arrive without another tap.
  await play(1);
  expect(textsOnScreen()).not.toContain("没有搜索到玩家");
  network.cut();
  await until(() => ui.m_list_add.cells.length > 0);
  await play(400);
  const last = server.residents.at(-1)!;
  // A name of a single character, given to the last of the residents, has to be found and stand
  // first in the list.
  last.data.nickname = "小";
  ui.m_input.text = "小";
  tap(ui.m_btn_search);
  await until(() => ui.m_list_add.cells[0]?.m_name.text === "小");
  await play(400);
  ui.m_input.text = "没有这么个人";
  tap(ui.m_btn_search);
  await until("没有搜索到玩家");
  await play(400);
  // Twenty names now contain the searched character, more than the list will hold, so the player
  // has to be told that it was cut short.
  for (const { data } of server.residents.slice(0, 20)) data.nickname += "灯";
  const said = notices();
  ui.m_input.text = "灯";
  tap(ui.m_btn_search);
  await until(() => said.some((text) => text.startsWith("最多列出")));
});
