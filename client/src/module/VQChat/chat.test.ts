/*
 * Drives the client's chat together with a server in one process, and checks what the player ends
 * up seeing: lines, private talks, cards, shares, notices and hostile text. Each test starts a
 * game of its own, lets rivals speak through the server, lets time pass and then looks at the
 * screen, at ChatManager or at the red dots. What the server sends reaches the client while time
 * passes, so an expectation placed before the wait would read the old state. Where a test hands a
 * line straight to ChatManager, it is the client's own handling that is under test.
 */
import { expect, test, vi } from "vitest";
import {
  canTap,
  Chance,
  clock,
  findNodes,
  NodeEvent,
  pretendDevice,
  sound,
  stage,
  tap,
  tapText,
  textsOnScreen,
  timer,
  UIText,
  type UIObject,
  uiRoot,
} from "../../../../engine";
import { play, reloadPage, until } from "../../../../testing/bench";
import { ask, connectRival, expectSameStock } from "../../../../testing/commands";
import { notices } from "../../../../testing/heard";
import { mainScreen, startOnMainScreen } from "../../../../testing/mainScreen";
import { moveClock, restartServer, successorOf } from "../../../../testing/server";
import { logIn, startGame } from "../../../../testing/startGame";
import { opened } from "../../../../testing/walking";
import { eCmdType } from "../../../message/commands";
import {
  ChatShareTypeEm,
  eChatType,
  enumChatType,
  eTeambattleType,
  PopupType,
  z7z8ChatType,
} from "../../../message/enums";
import { ChatC2GS, ChatGS2C, ChatGS2CArray } from "../../../message/game/ChatMsg";
import { LotteryMsg } from "../../../message/game/TreasureHuntMsg";
import { cardField } from "../../../message/vq/chatCards";
import { cUnionEvent } from "../../../message/vq/unionData";
import type { ChatDialogUI } from "../../../res/ui/VQChat";
import {
  broadcast,
  linesIn,
  post,
  postCard,
  postLetter,
} from "../../../../server/features/chat/lines";
import { setUpPlayer } from "../../../../server/features/development";
import { befriend, tieOf } from "../../../../server/features/friends/ties";
import { sendMail } from "../../../../server/features/mails";
import { foundGuild, guildOf, joinGuild, leaveGuild } from "../../../../server/guilds";
import type { Player } from "../../../../server/Player";
import { ChatContentVo, ChatManager } from "../../manager/ChatManager";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { GJJMgr } from "../../manager/GJJMgr";
import { VQQuestionTbl, VQRelationshipGiftTbl } from "../../tbl";
import { LocalUtil } from "../../utils/LocalUtil";
import { SDKUtils } from "../../utils/SDKUtils";
import { ServerTime } from "../../utils/ServerTime";
import { BulletManager } from "../chat/BulletManager";
import { cardLook } from "../chat/cardLook";
import { ItemMgr } from "../item/ItemMgr";
import { JumpView } from "../jump/JumpView";
import { DialogCtrl } from "../VQDialog/DialogCtrl";
import { waitingGifts } from "../VQFriend/waitingGifts";
import { BuyType, DrawKind, DrawPool } from "../VQGacha/rules";
import { VQMailMgr } from "../VQMail/VQMailMgr";
import { HeldPrizes } from "../VQMain/HeldPrizes";
import { OtherPlayerMgr } from "../VQOtherPlayer/OtherPlayerMgr";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { VQTeamCtrl } from "../VQTeam/VQTeamCtrl";
import { VQTeamData } from "../VQTeam/VQTeamData";
import type { VQChatBase } from "./lines/VQChatBase";

const { world, family, privateChat, GuildNotice } = enumChatType;
const TEAM_TAB = 8;
const IN_GUILD = { inGuild: true } as const;
/** Rows of `VQGamePanel`. */
const [GUILD_MAP, DICE_BOARD] = [1258, 1246];

/** What a client of the player would send. Gives the reason of a refusal. */
const say = (player: Player, type: number, msg: string, username = "", z7z8Str = "") =>
  player.server.act(player, ChatC2GS.with({ type, msg, username, z7z8Str }));

/**
 * Reads what the client has stored rather than what is drawn, so a comparison covers the number
 * and the order of the lines even when the list on the screen lags behind.
 */
const contents = (...channels: enumChatType[]) =>
  ChatManager.ins.getChatVoArr(channels).map(({ content }) => content);

/**
 * The tab that comes up depends on the last words and on waiting dots, so a test that needs a
 * certain tab has to choose it afterwards.
 */
async function openChat() {
  const { bar } = await mainScreen();
  tap(bar.ui.m_chatLine);
  return opened(UINameConst.VQChatView);
}

test("from the main screen a line is typed and sent; an answer calls, and is shown as typed", async () => {
  const { server, player } = await startGame(IN_GUILD);
  const rival = connectRival(server, { account: "石敢" }).player;
  const { bar } = await mainScreen();
  const chat = await openChat();
  const { m_input: input } = chat.ui.m_inputView.m_input;
  input.type("谁借半盏灯油 [#1/]");
  tap(chat.ui.m_inputView.m_btn_send);
  await play(600);
  expect([input.text, ...contents(world)]).toEqual(["", "谁借半盏灯油 [#1/]"]);
  // The quote below has to name this very line, and its uuid is known only after the line has come
  // back from the server.
  const [{ uuid }] = ChatManager.ins.getChatVoArr([world]);
  chat.close();
  await play(400);

  // An image tag, a size tag and a placeholder in braces. Each would change the look of the line
  // if it were interpreted, so the plain text must still contain them letter by letter.
  const hostile = "<img src='https://x/y.png'>[size=900]大[/size]{name}";
  // Two marks in one field: the quote carries the uuid of the player's line, the call his username
  // with a false nickname. The expected text below has his real nickname, so the name written in
  // the mark must not reach the screen.
  const call = `3|${uuid}!&!4|!//call/${player.username}@ 骗子//!`;
  expect(say(rival, world, hostile, "", call)).toBeUndefined();
  await play(1000);
  expect(bar.ui.m_chatLine.m_content.plainText).toBe(
    `${rival.data.nickname}：@ ${player.data.nickname} ${hostile}`,
  );
  // One line raises two dots here, one for the quote and one for the call. Each is cleared by a
  // notice of its own, which is why the loop below taps twice before the count is 0.
  expect(VQReddotManager.ins.getReddotCount(VQReddotConst.chatCallWorld)).toBe(2);

  // The line is already visible, so scrolling alone would prove nothing. The lowered alpha right
  // after the tap shows that the notice has pointed at it.
  const { m_list: lines } = (await openChat()).ui;
  for (const notice of ["被@的信息", "信息被引用"]) {
    tapText(notice);
    // The line has been in view all the time.
    expect(lines.cells.at(-1)!.alpha).toBeLessThan(1);
    await play(600);
  }
  expect(VQReddotManager.ins.getReddotCount(VQReddotConst.chatCallWorld)).toBe(0);
});

test("the chat line opens the chat where its words were said, and where a dot calls to", async () => {
  const { server, player } = await startGame(IN_GUILD);
  const rival = setUpPlayer(server, { account: "石敢", sample: "seasoned", inGuild: true });
  const tabs: number[] = [];
  // The second of waiting gives the main screen time to take up the new words, because the tap
  // follows the state of the chat line at that moment. The chat is closed again so that the next
  // round starts from the main screen.
  const openAfter = async (...words: Parameters<typeof say>) => {
    expect(say(...words)).toBeUndefined();
    await play(1000);
    const chat = await openChat();
    tabs.push(chat.ui.m_c1.selectedIndex);
    // Even after a private line the chat shows no single talk: it opens the list of conversations,
    // and the peer set by hand before the third round must not come back.
    expect(ChatManager.ins.shownPeer).toBe("");
    chat.close();
    await play(400);
  };
  await openAfter(rival, family, "明天打首领吗");
  await openAfter(rival, world, "谁借半盏灯油");
  // He has left the chat in a talk with somebody else.
  ChatManager.ins.tempPlayerData = { userName: "wang", nickName: "王五", guildName: "" };
  await openAfter(rival, privateChat, "在吗", player.username);
  await openAfter(rival, family, "到了没", "", `4|!//call/${player.username}@ 骗子//!`);
  // The guild's line leads to tab 3, the world's to 0 and the private one to 5. The last 3 comes
  // from a guild line that also calls the player.
  expect(tabs).toEqual([3, 0, 5, 3]);
});

test("only the author and the guild's leader take a line back, and only the server speaks for the game", async () => {
  const { server, player, network } = await startGame(IN_GUILD);
  const rival = setUpPlayer(server, { account: "石敢", sample: "seasoned", inGuild: true });
  say(player, family, "我的");
  say(rival, family, "他的");
  say(rival, world, "MIRAGE|团 人 201 1");
  say(rival, world, "GM|假的");
  await play(300);
  // Both lines imitate the prefix of a message from the game. They do arrive, but without the bar
  // that sets such a prefix apart, and so specialLog stays empty.
  expect(contents(world).map((words) => words.includes("|"))).toEqual([false, false]);
  expect(ChatManager.ins.specialLog).toEqual({});
  const [mine, theirs] = ChatManager.ins.getChatVoArr([family]);
  // Taking back is itself a chat message: it has no words, and its extra field names the uuid of
  // the line to remove. The result is the server's reason for a refusal, or undefined when it is
  // done.
  const drop = (by: Player, { uuid }: ChatContentVo) =>
    say(by, family, "", "", `${z7z8ChatType.Delete}|${uuid}`);
  // The client's own judgement, which has to agree with the server's refusals that follow: the
  // player may remove his line and not the rival's.
  expect([mine, theirs].map((line) => ChatManager.ins.mayDelete(line))).toEqual([true, false]);
  expect(drop(rival, mine)).toBeDefined();
  expect(drop(player, theirs)).toBeDefined();
  expect(say(player, GuildNotice, "我说了算")).toBeDefined();
  // Two guild lines were said, but the player's own does not count as unread. When the rival takes
  // his back, the count must fall to 0 as well, or a dot would call to a line that is gone.
  expect(ChatManager.ins.unreadOf(family)).toBe(1);
  expect(drop(rival, theirs)).toBeUndefined();
  await play(300);
  expect(contents(family)).toEqual(["我的"]);
  expect(ChatManager.ins.unreadOf(family)).toBe(0);
  say(rival, family, "断线时收回");
  await until(() => contents(family).length === 2);
  // The line is removed while the client is cut off, so no message about it can arrive. The client
  // has to find out from what it receives after it has connected again.
  network.cut();
  drop(rival, ChatManager.ins.getChatVoArr([family])[1]);
  await until(() => contents(family).length === 1);

  // Without a speaker the line comes from the server itself, and now the same words that were
  // harmless from a player are taken as a message of the game. Sent a second time, they must still
  // be logged once.
  post(server, undefined, { type: world, msg: "MIRAGE|团 人 201 1" });
  // The next login brings it once more.
  player.send(ChatGS2CArray.with({ chatArr: linesIn(player, world) }));
  await play(300);
  expect(ChatManager.ins.specialLog).toEqual({ MIRAGE: ["团 人 201 1"] });

  // The guild's lines go with it, and a new member reads what was said before him.
  E.ins.event(EventName.VQ_OPEN_OR_CLOSE_CHAT_VIEW, [true, 3, 0]);
  const { ui } = await opened(UINameConst.VQChatView);
  leaveGuild(player);
  // Leaving the guild empties the channel on the client and turns the open page to its guildless
  // state, without the chat being closed and opened again.
  await until(() => contents(family).length === 0);
  expect(ui.m_page.selectedPage).toBe("guildless");
  // Said between leaving and joining, to show that the exchange of the guild's lines leaves the
  // system channel alone.
  ChatManager.ins.sendSysChat("灯亮着");
  joinGuild(player, guildOf(rival)!);
  await play(300);
  // Of the three guild lines two were taken back, so the history given to the new member holds the
  // first one alone.
  expect([ui.m_page.selectedPage, ...contents(family)]).toEqual(["lines", "我的"]);
  expect(contents(enumChatType.system)).toContain("灯亮着");

  // The change of guild happens while the client is cut off. After connecting again it must drop
  // the lines of the former guild, although it never saw him leave.
  network.cut();
  joinGuild(
    player,
    foundGuild(setUpPlayer(server, { account: "柳青", sample: "seasoned" }), "别家"),
  );
  await until(() => contents(family).length === 0);
});

// At level 1 and chapter 2 guilds are still closed. Both buttons of the guildless page are tried,
// and the chat must remain the top page after each, since the check at the end looks at the
// outcome of both.
test("before guilds are open, the way to one is refused without leaving the chat", async () => {
  await startOnMainScreen({ cLv: 1, chapter: 2 });
  E.ins.event(EventName.VQ_OPEN_OR_CLOSE_CHAT_VIEW, [true, 3, 0]);
  await opened(UINameConst.VQChatView);
  for (const way of ["找个团", "创建一个"]) {
    tapText(way);
    await play(600);
  }
  expect(FGUIManager.ins.topPageName).toBe(UINameConst.VQChatView.uiName);
});

test("a private line stays readable over a popup that comes after it", async () => {
  const { server, player } = await startGame();
  say(connectRival(server, { account: "石敢" }).player, privateChat, "在吗", player.username);
  const bubble = await opened(UINameConst.VQPrivatePopView);
  E.ins.event(EventName.START_POPUP, [PopupType.VQGetFuyuan, 1]);
  await opened(UINameConst.VQFuyuanGetView);
  // VQPrivatePopView reacts to a change of the top page with a deferred call, so it needs a moment
  // to come forward. The wait has to stay well below its 6000 ms on the screen, or there would be
  // no bubble left to tap.
  await play(500);
  expect(canTap(bubble.ui.m_bubble)).toBe(true);
});

test("a private line leaves the title and the close button of an open window free", async () => {
  const { server, player } = await startOnMainScreen();
  // The window is open before the line arrives, so this covers the place chosen when the bubble
  // appears.
  FGUIManager.ins.show(UINameConst.VQMailView);
  const { m_ribbon, m_btn_close } = (await opened(UINameConst.VQMailView)).ui;
  await play(500);
  say(connectRival(server, { account: "石敢" }).player, privateChat, "在吗", player.username);
  const { m_bubble } = (await opened(UINameConst.VQPrivatePopView)).ui;
  await play(500);
  // The bubble and the window's parts belong to different views, so their rectangles can be
  // compared only in global coordinates.
  const line = m_bubble.localToGlobalRect();
  const covered = [m_ribbon, m_btn_close].filter((part) =>
    line.intersects(part.localToGlobalRect()),
  );
  expect(covered).toEqual([]);
});

test("a private line pops up, is answered by a tap, and stays on the device for this player", async () => {
  const game = await startGame();
  const { server, player } = game;
  const rival = connectRival(server, { account: "石敢" }).player;
  say(rival, privateChat, "在吗", player.username);
  const bubble = await opened(UINameConst.VQPrivatePopView);
  expect(bubble.ui.m_text.plainText).toBe("在吗");
  say(rival, privateChat, "出来挖坑", player.username);
  // The second line does not replace the first at once: the bubble stays for at least 1500 ms so
  // that it can be read, and then gives way to the next one.
  await until(() => bubble.ui.m_text.plainText === "出来挖坑");
  // The second belongs to the same call.
  expect(sound.history.filter((url) => url.includes("errand"))).toHaveLength(1);
  // Both letters count as unread although they shared one bubble and one sound. Answering opens
  // their conversation, and that clears the two together.
  expect(VQReddotManager.ins.getReddotCount(VQReddotConst.chatPersonal)).toBe(2);
  tap(bubble.ui.m_bubble);
  const chat = await opened(UINameConst.VQChatView);
  expect(VQReddotManager.ins.getReddotCount(VQReddotConst.chatPersonal)).toBe(0);
  const { m_input } = chat.ui.m_inputView.m_input;
  m_input.type("在，刚从坑里上来");
  tap(chat.ui.m_inputView.m_btn_send);
  // The field now holds the sent words and two more letters. When the answer comes, just the sent
  // part is taken off the front, which leaves the two letters.
  m_input.type("在，刚从坑里上来等我"); // he writes on while the line is on its way
  await play(600);
  expect(m_input.text).toBe("等我");
  expect(textsOnScreen()).toEqual(expect.arrayContaining(["在吗", "在，刚从坑里上来"]));
  // Leaving the private tab must forget the chosen peer, or the next opening of the chat would
  // lead back into this talk.
  chat.showTab(0);
  expect(ChatManager.ins.tempPlayerData).toBeNull();
  const kept = LocalUtil.getAnyLocal<{ lines: unknown[] }[]>("privateChatData", player.username);
  // One conversation with three lines, two from the rival and the player's answer. It is read from
  // the device under his username, so another account on the same device has its own.
  expect(kept?.map(({ lines }) => lines.length)).toEqual([3]);
  expect(Object.keys(kept![0].lines[0] as object)).not.toContain("joinNicknames"); // of a guild's event
  // The login repeats all lines.
  server.onLogin((connection) => server.admit(connection, player));
  await restartServer(game);
  // Still three: the lines kept on the device and those repeated by the login are the same ones
  // and must be merged, not added up.
  expect(ChatManager.ins.personalDatas.map(({ lines }) => lines.length)).toEqual([3]);
});

test("what is written while a line is on its way waits in its conversation", async () => {
  const { network } = await startGame();
  const chat = await openChat();
  const { m_input } = chat.ui.m_inputView.m_input;
  // With 600 the answer arrives before he changes the tab, with 0 he has changed it while the line
  // is still on its way. Both orders must leave the same remainder in the world's field.
  for (const ms of [600, 0]) {
    m_input.type("井边有汤");
    tap(chat.ui.m_inputView.m_btn_send);
    m_input.type("井边有汤还有饼");
    await play(ms);
    chat.showTab(1);
    await play(600);
    chat.showTab(0);
    expect(m_input.text).toBe("还有饼");
  }
  expect(contents(world)).toEqual(["井边有汤", "井边有汤"]);
  // The face that he has sent before it is no answer to a line, which may be refused.
  let said = 0;
  // Counts only chat messages and refuses the second. The face is the first and passes, the typed
  // line is the second and fails.
  network.refuses = ({ mType }) => mType === eCmdType.oldMsg && ++said === 2;
  ChatManager.ins.sendChat(world, ";//emoji/1//;");
  m_input.type("谁要");
  tap(chat.ui.m_inputView.m_btn_send);
  await play(600);
  // The two lines from before and the face make three. The refused words are still in the field:
  // had the face's answer been taken for theirs, they would have been cleared.
  expect([contents(world).length, m_input.text]).toEqual([3, "谁要"]);
});

test("a double tap says nothing twice; who cannot talk somewhere yet reads what he lacks", async () => {
  await startGame();
  const chat = await openChat();
  const { m_input, m_btn_send, m_btn_emoji, m_list_emoji, m_hint, m_c4 } = chat.ui.m_inputView;
  const told = notices();
  const tapTwice = async (button: UIObject) => {
    // The second tap comes 150 ms after the first. One line and one face therefore make two
    // entries, and the empty list of notices shows that the extra taps are dropped without a
    // complaint.
    for (let taps = 0; taps < 2; taps++) {
      tap(button);
      await play(150);
    }
  };
  m_input.m_input.type("有人吗");
  await tapTwice(m_btn_send);
  tap(m_btn_emoji);
  m_c4.selectedIndex = 1;
  await play(600);
  await tapTwice(m_list_emoji.cells[0]);
  expect([contents(world).length, told]).toEqual([2, []]);

  // A hidden hint may still hold its last text, so visibility decides first whether anything is
  // lacking.
  const lacks = () => (m_hint.visible ? m_hint.text : "");
  chat.showTab(TEAM_TAB);
  expect(lacks()).toBe("进了队伍就能说");
  // The tab stays open while the team is made and left again, so the hint has to follow the team's
  // state and not just the change of tabs.
  VQTeamCtrl.rTeamCreate(eTeambattleType.lingjing, 1);
  await until(() => lacks() === "");
  VQTeamCtrl.rTeamLeave(VQTeamData.ins.myRoomId);
  await until(() => lacks() !== "");
  const { shipGrade } = DC.selfVo;
  // Set on the client's data alone, one below the level that the hint names. The change of tab
  // makes the bar look again; when the value is put back the tab stays, and the level event brings
  // the news.
  DC.selfVo.shipGrade = 9;
  chat.showTab(0);
  expect(lacks()).toBe("到10级就能说");
  DC.selfVo.shipGrade = shipGrade;
  E.ins.event(EventName.ON_PLAYER_LV_UP);
  await play();
  expect(lacks()).toBe("");
});

test("a line that the platform reads for long goes out once, also when the chat has been left", async () => {
  await startGame();
  const chat = await openChat();
  const { m_input, m_btn_send } = chat.ui.m_inputView;
  // Stands in for a check by the platform that approves every line, but only after 800 ms. The
  // timer is tied to a fresh object and not to the chat, so the approval also comes when the chat
  // is closed.
  vi.spyOn(SDKUtils, "chatReceive").mockImplementation((_name, _typed, done) =>
    timer.once(800, {}, done, [true]),
  );
  m_input.m_input.type("有人吗");
  tap(m_btn_send);
  // At 700 ms the first check is still running, so the second tap meets a line that is already on
  // its way and must not send it again.
  await play(700);
  tap(m_btn_send);
  await play(1500);
  m_input.m_input.type("那我走了");
  tap(m_btn_send);
  // The chat closes before the approval. The line must go out all the same, and the field must be
  // empty at the next opening, or he would find words waiting that have long been said.
  chat.close();
  await play(1500);
  expect(contents(world)).toEqual(["有人吗", "那我走了"]);
  expect((await openChat()).ui.m_inputView.m_input.m_input.text).toBe("");
});

test("a gift's bubble names it, only who gets it can take it from its card, and that tells when it is taken", async () => {
  const { server, player } = await startGame();
  const rival = connectRival(server, { account: "石敢" }).player;
  const [{ mail, item }] = VQRelationshipGiftTbl.getAllCfg();
  const z7z8Str = cardField(eChatType.FriendGift, { mail, item });
  // The gift itself lies in the mail; the letter just tells of it with a card. Both have to be
  // there for the card to offer anything.
  sendMail(player, mail, { values: ["石敢"] });
  postLetter(rival, player, { z7z8Str });
  const bubble = await opened(UINameConst.VQPrivatePopView);
  expect(bubble.ui.m_text.plainText).toBe(`送你${ItemMgr.getItemName(item)}`);
  postLetter(player, rival, { z7z8Str });
  await play(300);
  const cards = ChatManager.ins.getChatVoArr([privateChat]);
  // Both letters carry the same card data. The received one has a button to take the gift, the one
  // the player sent has none, so the direction of the letter decides.
  expect(cards.map((line) => cardLook(line).button)).toEqual(["收下", ""]);
  tap(bubble.ui.m_bubble);
  await until("收下");
  await play(300);
  // The gift is taken through the mail and not by the card's button. The card must notice it and
  // change its words, or it would offer a gift that is already taken.
  VQMailMgr.reqGetMailByMailDatas(waitingGifts());
  await until("已经收下了");
  expect(textsOnScreen()).not.toContain("收下");
  // Like words, what he has given stands at the other side.
  const told = findNodes(({ name }) => name === "told");
  expect(told.map(({ x }) => x > 0)).toEqual([true, false]);
});

test("neither a card nor the way of a tip takes the scene from under a team's room", async () => {
  const { player } = await startOnMainScreen({ cLv: 12, inGuild: true });
  GSMIns.send(eCmdType.teamCreate, [eTeambattleType.lingjing, 1, 1]);
  await opened(UINameConst.VQTeamCreateView);
  const said = notices();
  // An end time of 1 is long past, so the card tells of something that is over by the time it is
  // read.
  const card = { guid: "find", name: "半埋的箱子", endTime: 1 };
  postCard(player, family, eChatType.GuildExtraEvent, card);
  FGUIManager.ins.show(UINameConst.VQChatView, 3);
  await until("已经散了"); // a line stays longer than what it tells of
  await play(600);
  tapText("同去");
  await play(1000);
  for (const scene of [GUILD_MAP, DICE_BOARD]) JumpView.jump(scene);
  // Three refusals in the same words: one for the tap in the chat and one for each of the two
  // jumps. The team's room needs its scene, so each way out has to ask first.
  expect(said).toEqual(Array(3).fill("先从队伍里出来，再去别处"));
  expect(FGUIManager.ins.topPageName).toBe(UINameConst.VQChatView.uiName);
});

test("whom the player writes to first has his face in the list before he answers, and the list tells when he leaves", async () => {
  const { server, player } = await startGame({ cLv: 13, chapter: 22 });
  const friend = connectRival(server, { account: "石敢" }).player;
  // Values that can be told apart from the rival's defaults, so that the later match proves where
  // the face comes from.
  Object.assign(friend.data, { headIcon: 103, sex: 2 });
  befriend(player, friend);
  const chat = await openChat();
  tapText("好友");
  await play(300);
  tap(chat.ui.m_friends.m_list.cells[0].m_btn_chat);
  await play(300);
  say(player, privateChat, "在吗", friend.username);
  await play(300);
  // The friend has not said a word yet, so his face cannot have come with a line of his. It has to
  // be known from the friend himself.
  expect(ChatManager.ins.personalDatas[0]).toMatchObject({ headIcon: 103, sex: 2 });
  tap(chat.ui.m_personal.m_btn_back);
  // Fetches the cell anew at each call, since the list may have drawn its rows again in the
  // meantime.
  const isHere = () => chat.ui.m_personal.m_list.cells[0].m_state.visible;
  expect(isHere()).toBe(true);
  friend.connection?.close();
  await until(() => !isHere());
});

test("a stranger's conversation goes by the name of his card, or of the last line to him", async () => {
  const { server, player } = await startGame({ cLv: 13, chapter: 22 });
  const rival = connectRival(server, { account: "石敢" }).player;
  say(rival, privateChat, "在吗", player.username);
  await play(300);
  // The name changes on the server and nobody is told. The stored line still has the old one, so
  // the new name can reach the client only with the card that is asked for next.
  rival.data.nickname = "换了名字";
  OtherPlayerMgr.ins.getOtherInfo(rival.username);
  const card = await opened(UINameConst.VQTipsPlayerInfoView);
  tap(card.ui.m_btn_chat);
  const chat = await opened(UINameConst.VQChatView);
  expect(chat.ui.m_personal.m_peer.text).toBe("换了名字");
  rival.data.nickname = "又换一个";
  // This time no card is opened. The new name comes back with the player's own line to the rival,
  // and both the open talk and the row in the list must take it up.
  say(player, privateChat, "开门", rival.username);
  await play(300);
  expect(chat.ui.m_personal.m_peer.text).toBe("又换一个");
  tap(chat.ui.m_personal.m_btn_back);
  const [{ m_name, m_last }] = chat.ui.m_personal.m_list.cells;
  expect([m_name.text, m_last.plainText]).toEqual(["又换一个", "开门"]);
});

test("a row of the private list opens its own conversation, also after the list has grown", async () => {
  const { server, player } = await startGame();
  const [old, late] = ["石敢", "柳青"].map((account) => connectRival(server, { account }).player);
  say(old, privateChat, "在吗", player.username);
  const chat = await openChat();
  tapText("私聊");
  await until("在吗");
  // A minute later, so that the second letter is clearly the newer one and its conversation moves
  // to the top while the list is on the screen.
  await moveClock(server, 60);
  say(late, privateChat, "开门", player.username);
  await until("开门");
  await play(300);
  // The first rival was in row 0 and has slipped to row 1. A row that kept its former data would
  // open the wrong talk.
  tap(chat.ui.m_personal.m_list.cells[1]);
  expect(ChatManager.ins.shownPeer).toBe(old.username);
  // The newer talk comes first and is still unread; the opened one has no red count left.
  expect(ChatManager.ins.personalDatas.map(({ redCount }) => redCount)).toEqual([1, 0]);
});

test("a letter that comes into the open talk while he looks at another app is read when he is back", async () => {
  const { server, player } = await startGame();
  const friend = connectRival(server, { account: "石敢" }).player;
  say(friend, privateChat, "在吗", player.username);
  const chat = await openChat();
  tapText("私聊");
  await until("在吗");
  await play(300);
  tap(chat.ui.m_personal.m_list.cells[0]);
  const unread = () => ChatManager.ins.personalDatas.map(({ redCount }) => redCount);
  const seen = [unread()];
  // The page is hidden but the talk stays open. An open talk alone must therefore not count as
  // read, and coming back has to catch up on it without another tap.
  stage.pageVisible = false;
  say(friend, privateChat, "开门，小黄叼着你的鞋", player.username);
  await play(1000);
  seen.push(unread());
  stage.pageVisible = true;
  await play(1000);
  seen.push(unread());
  expect(seen).toEqual([[0], [1], [0]]);
});

test("on another phone letters that he has read or answered are no longer unread, nor are calls and notices new", async () => {
  const { server, player } = await startGame();
  const [read, answered, late] = ["石敢", "柳青", "小满"].map(
    (account) => connectRival(server, { account }).player,
  );
  // A call in the world channel, besides the private letters. Its state has to follow the player
  // to the other phone as well.
  say(read, world, "在吗", "", `4|!//call/${player.username}@ 阿满//!`);
  for (const rival of [read, answered, late]) say(rival, privateChat, "在吗", player.username);
  // This answer is all that marks the second rival's letter as read: his talk is not opened in
  // this test.
  say(player, privateChat, "在", answered.username);
  const chat = await openChat();
  const calls = () => ChatManager.ins.getChatVoCallArr([world], z7z8ChatType.At).length;
  expect(calls()).toBe(1);
  tapText("私聊");
  await play(300);
  // The call still counts when the chat has just opened, and is settled once he goes on to the
  // private tab.
  expect(calls()).toBe(0);
  const { ins } = ChatManager;
  const at = ins.personalDatas.findIndex(({ userName }) => userName === read.username);
  tap(chat.ui.m_personal.m_list.cells[at]);
  await play(300);
  ins.noteNoticeRead("notice");
  await play(300);
  chat.close();
  // Removes the letters kept on the device, as on a phone that he has never played on. What is
  // known after the login can then come only from the server.
  LocalUtil.setAnyLocal("privateChatData", undefined, player.username);
  const next = successorOf(server);
  reloadPage(next);
  await logIn();
  const unread = () =>
    Object.fromEntries(
      ChatManager.ins.personalDatas.map(({ userName, redCount }) => [userName, redCount]),
    );
  // The opened talk and the answered one are read, the third is not. A client that took all
  // repeated letters for new would show 1 for each.
  expect(unread()).toEqual({ [read.username]: 0, [answered.username]: 0, [late.username]: 1 });
  expect([calls(), ChatManager.ins.readNoticeIds]).toEqual([0, ["notice"]]);
  // The next letter must be later than the point up to which he has read. It then counts as
  // unread, so the mark covers the letters before it and not the whole talk.
  await moveClock(next, 5);
  say(next.findPlayer(read.username)!, privateChat, "还在吗", player.username);
  await play(300);
  expect(unread()[read.username]).toBe(1);
});

test("who looks for his letters finds the newest first; who reads back in a full channel keeps his place", async () => {
  const { server, player } = await startGame(IN_GUILD);
  // Fourteen conversations, enough that the list has to choose where to start. Only the first
  // rival is in the guild, since he alone speaks in its channel below.
  const rivals = Array.from(
    { length: 14 },
    (_, at) => connectRival(server, { account: `来客${at}`, inGuild: at === 0 }).player,
  );
  for (const rival of rivals) {
    // Two seconds between letters give each talk a time of its own; with equal times the newest
    // would not be defined.
    await moveClock(server, 2);
    say(rival, privateChat, "在吗", player.username);
  }
  const { ui } = await openChat();
  tapText("私聊");
  await play(600);
  const newest = ui.m_personal.m_list.cellAt(ui.m_personal.m_list.firstItemInView);
  expect(newest?.m_name.text).toBe(rivals.at(-1)?.data.nickname);

  const talk = (from: number, count: number) => {
    for (let line = from; line < from + count; line++)
      post(server, rivals[0], { type: family, msg: `第${line}句` });
  };
  // More lines than the channel keeps, so that from here on each new line pushes an old one out at
  // the top.
  talk(1, 150);
  tapText("探宝团");
  await play(4000);
  ui.m_list.scrollToView(60, false, true);
  // Looks up the words at the top of the view instead of comparing an index. If a hundred lines
  // are kept, the line at index 60 is at 55 after five more, and the list has to move along by
  // those five to show the same words.
  const inView = () => ChatManager.ins.getChatVoArr([family])[ui.m_list.firstItemInView].content;
  const read = inView();
  talk(151, 5);
  await play(4000);
  expect(inView()).toBe(read);

  // A new line takes the list out of nobody's hand.
  ui.m_list.scrollPane.scrollBottom();
  const { x, y } = ui.m_list.localToGlobal(ui.m_list.width / 2, 100);
  stage.input.press(x, y);
  // The finger is down and has pulled the list a little when the new line arrives. If the list
  // jumped to its end now, it would be torn from the drag; the further pull must still move it
  // away from the bottom.
  stage.input.move(x, y + 60);
  talk(156, 1);
  await play(4000);
  stage.input.move(x, y + 460);
  expect(ui.m_list.scrollPane.isBottomMost).toBe(false);
  stage.input.release(x, y + 460);
});

test("whoever reads the newest lines still sees them when a question or a friend's wish takes room above", async () => {
  const { server, player } = await startGame({ cLv: 13, chapter: 22 });
  const friend = connectRival(server, { account: "石敢" }).player;
  befriend(player, friend);
  // The tie is kept for each side separately, so both have to be raised before the friend can ask
  // for the bond below.
  for (const one of [player, friend]) tieOf(one, one === player ? friend : player)!.degree = 100;
  // Twenty lines in both channels, so that each list is taller than its view. In a list that fits,
  // the bottom would be reached whatever happens above it.
  for (let line = 0; line < 20; line++) {
    post(server, friend, { type: world, msg: `第${line}句` });
    post(server, friend, { type: privateChat, msg: `第${line}句`, username: player.username });
  }
  const { ui } = await openChat();
  tapText("世界");
  await play(300);
  await moveClock(server, 30 * 60);
  await until(() => ui.m_GJJQuestion.visible);
  await play(300);
  // The question takes height from the list after it was scrolled to its end. Without a correction
  // the newest lines would now lie below the edge.
  expect(ui.m_list.scrollPane.isBottomMost).toBe(true);

  tapText("私聊");
  await play(300);
  tap(ui.m_personal.m_list.cells[0]);
  await play(300);
  // The friend asks while the talk is open, and the request takes room above the lines just as the
  // question did. This is another list, so it has to be checked on its own.
  server.act(friend, eCmdType.friendBind, [1], [player.username]);
  await until(() => ui.m_personal.m_apply.visible);
  await play(300);
  expect(ui.m_personal.m_lines.scrollPane.isBottomMost).toBe(true);
});

test("after a rush of lines the next one shows at once, and a call is found before the list shows it", async () => {
  const { server, player } = await startGame();
  const rival = connectRival(server, { account: "来客" }).player;
  const { ui } = await openChat();
  const rush = () =>
    [1, 2, 3, 4].forEach((at) => post(server, rival, { type: world, msg: `${at}` }));
  rush();
  // Long enough for the list to work off the rush. The single line after it gets 500 ms, so a
  // delay left over from the rush would be noticed.
  await play(6000);
  post(server, rival, { type: world, msg: "散了吧" });
  await play(500);
  expect(textsOnScreen()).toContain("散了吧");

  rush();
  await play(300);
  const { username, nickname } = player.data;
  say(rival, world, "你也走吗", "", `${z7z8ChatType.At}|!//call/${username}@ ${nickname}//!`);
  await until("被@的信息");
  // Asks the cells that are drawn and not the store, for the store has the line before the list
  // does.
  const called = () =>
    ui.m_list.cells.some(({ data }) => (data as VQChatBase).info.content.includes("你也走吗"));
  expect(called()).toBe(false);
  // The notice is there while the called line still waits for its turn. The tap must bring the
  // line into the list at once instead of leading to a place that does not exist yet.
  tapText("被@的信息");
  await play(600);
  expect(called()).toBe(true);
});

test("a tag that is deleted takes its own entry with it; a cut halves no letter", async () => {
  await startGame();
  const { inputView, ui } = await openChat();
  const { m_input: input } = ui.m_inputView.m_input;
  ChatManager.ins.shareData = ["201", "701", "752"].map((data) => ({
    type: ChatShareTypeEm.Item,
    data,
    uid: data,
  }));
  E.ins.event(EventName.VQ_CHAT_SHARE_UPDATE);
  // The second of the three tags. Its entry in the middle has to go too: if entries were matched
  // by position alone, the last tag would be sent with the data of the deleted one.
  const [, second] = input.text.match(/\[[^\]]+\]/g)!;
  input.type(input.text.replace(second, ""));
  // The loose bracket before the tags and the mark after them are plain text. The conversion must
  // not take them for part of a tag, and still turn both remaining tags into their own entries.
  input.type(`[看${input.text}！`); // the next key press changes nothing
  expect(inputView.convert(input.text)).toBe("[看?//xyz/1_201//??//xyz/1_752//?！");
  inputView.clearInput();
  const line = "灯".repeat(99);
  // After 99 letters there is room for one. The lantern takes two code units, the face five and
  // the item's tag six, so none fits. Each is left out whole, because half of it would be a broken
  // letter or a loose bracket.
  for (const last of ["🏮", "[#1/]", "[木剑#1]"]) {
    input.type(line + last);
    expect(input.text).toBe(line);
  }
  await play(100);
  expect(textsOnScreen()).toContain("输入内容过长,最大100字");
});

test("words and shares wait in their own conversation, also while the chat is closed", async () => {
  const { server } = await startGame();
  const [WORLD, PERSONAL] = [0, 5];
  /** What stands in the bar there. */
  const open = async (tab: number, userName = "") => {
    ChatManager.ins.tempPlayerData = userName
      ? { userName, nickName: userName, guildName: "" }
      : null;
    E.ins.event(EventName.VQ_OPEN_OR_CLOSE_CHAT_VIEW, [true, tab]);
    return (await opened(UINameConst.VQChatView)).ui.m_inputView;
  };
  const [one, other] = server.residents.map(({ username }) => username);
  const secret = "只告诉你一个人";
  (await open(PERSONAL, one)).m_input.m_input.type(secret);
  // Neither another peer nor the world may show the words. A draft that shows up elsewhere would
  // be one tap away from being sent to the wrong person.
  const seen = [
    (await open(PERSONAL, other)).m_input.m_input.text,
    (await open(WORLD)).m_input.m_input.text,
  ];
  FGUIManager.ins.closePanel(UINameConst.VQChatView.uiName);
  await play(500);
  ChatManager.ins.onClickShare(ChatShareTypeEm.Item, "201");
  const shared = (await opened(UINameConst.VQChatView)).ui.m_inputView.m_input.m_input.text;
  const bar = await open(PERSONAL, one);
  // The draft wins over the share: this talk has words of its own, so they are what stands in the
  // field, although something to share was chosen after them.
  expect([...seen, bar.m_input.m_input.text]).toEqual(["", "", secret]);

  // Sent, it is gone from there, though he has turned to the world meanwhile, whose share still waits.
  tap(bar.m_btn_send);
  const world = await open(WORLD);
  await play(500);
  // The answer to the private line arrives while the world's field is shown. It must clear the
  // field of the talk it belongs to and leave the one on the screen alone.
  expect(world.m_input.m_input.text).toBe(shared);
  expect(shared).toContain("#1]");
  // What he has come to show goes with him, until the chat closes.
  expect((await open(PERSONAL, one)).m_input.m_input.text).toBe(shared);
  FGUIManager.ins.closePanel(UINameConst.VQChatView.uiName);
  await play(500);
  // Closing the chat ends the share, unlike a typed draft, which was still there after the chat
  // had been closed.
  expect((await open(WORLD)).m_input.m_input.text).toBe("");
});

test("the screen is lifted for the panel, and put back for the keyboard, on another screen or when the chat is left with it open", async () => {
  await startGame({ prepare: () => pretendDevice({ onAndroid: true }) });
  const { m_inputView: bar } = (await openChat()).ui;
  const leave = () => FGUIManager.ins.closePanel(UINameConst.VQChatView.uiName);
  const unfold = () => stage.setSize(1440, 2160);
  // Three ways for the panel to end: the keyboard takes over, the screen changes its size, or the
  // chat is closed. Closing has to come last, since the other two need the bar.
  for (const end of [() => bar.m_input.m_input.focus(), unfold, leave]) {
    tap(bar.m_btn_emoji);
    await play(500);
    // The screen goes up by the height of the panel less 120, so the lift depends on how tall the
    // panel is.
    expect(uiRoot.y).toBe(120 - bar.m_g_drop.height);
    end();
    await play(500);
    // Besides the position, the width must fit the new size, and canInit must be true again, or no
    // further panel could be opened.
    expect([uiRoot.y, uiRoot.width, FGUIManager.canInit]).toEqual([0, stage.width, true]);
  }
});

test("the things to share open on the screen, not above it, and a tap on a picture chooses one", async () => {
  await startGame();
  const { m_inputView: bar } = (await openChat()).ui;
  tap(bar.m_btn_share);
  await play(600);
  tapText("分享道具");
  const { ui } = await opened(UINameConst.VQChatShareView);
  // Opened from the lifted screen, the view must not inherit the lift, or its upper part would lie
  // outside the screen.
  expect([uiRoot.y, FGUIManager.canInit]).toEqual([0, true]);
  // The tap goes to the picture inside the cell and not to the cell itself: the picture must not
  // keep the tap for a purpose of its own.
  tap(ui.m_list.cells[0].m_item);
  expect(ui.m_count.plainText).toBe("选好了 1/3");
});

test("ten thousand hostile lines load nothing from elsewhere, and none covers the screen", async () => {
  const { server } = await startGame();
  const rival = connectRival(server, { account: "石敢" }).player;
  const chat = await openChat();
  const pieces =
    `<img src='https://x/y.png'/> <a href='javascript:1'> [size=999] [color=#ff0000] [/color] {a=b} &#60; ;//emoji/1//;
    [#3/] [#99/] ?//xyz/1_201//? ?//xyz/9_1//? !//call/1@ a//! //! | GM| \\ ' " 👨‍👩‍👧 ล็็็็็็็็็็ \u202e ${"汤".repeat(30)} \n <chatimg srcc='../x.json'/>`.split(
      / +/,
    );
  // A fixed seed gives the same lines at each run, so a failure can be repeated.
  const chance = new Chance().seed(7);
  const line = ChatGS2C.with({ type: world, username: rival.username, nickname: "<b>坏[b]" });
  const handle = ChatManager.ins;
  for (let i = 0; i < 10_000; i++) {
    // A new uuid for each round, as a line with a known one could be taken for a repetition.
    line.uuid = `h${i}`;
    // Pieces are joined without spaces, so that marks run into each other, and the cut at 100 may
    // leave a tag or a letter in half.
    line.msg = Array.from({ length: chance.int(1, 12) }, () => chance.pick(pieces))
      .join("")
      .slice(0, 100);
    line.z7z8Str = chance.pick(["", "3|h1!&!", `4|${line.msg}`, "6|99|{", "1|", "5|", "6|3|null"]);
    // Handed to the client directly, past the server and whatever it would refuse, so the client
    // has to cope with these lines alone.
    handle.onSvrChatMsg(line, 0, 0, true);
    // Twenty pauses in all, at 0, 500 and so on up to 9500, in which the list can draw what has
    // come. Without them most lines would be replaced before they reach the screen.
    if (i % 500 === 0) await play(350);
  }
  await play(800);
  expect(handle.getChatVoArr([world]).length).toBeLessThanOrEqual(100);
  // Makes sure that the following loop has something to measure; with no cells it would pass
  // without a check.
  expect(chat.ui.m_list.cells.length).toBeGreaterThan(0);
  for (const cell of chat.ui.m_list.cells) expect(cell.height).toBeLessThan(800);
  const sources = findNodes((node) => node instanceof UIText).map((node) => (node as UIText).text);
  // Looks for an image tag whose source leads to the web or up out of its folder. Such text may be
  // shown as words, but must not stand in a text's markup as a real tag.
  expect(sources.join().match(/<(?:img|chatimg) src[^>]*(?:https|\.\.)/g)).toBeNull();
});

test("the storyteller's question, once put away and brought back, is answered once, and the wheel shows what it has won", async () => {
  const game = await startGame();
  await moveClock(game.server, 30 * 60); // the first one of the day comes at half past twelve
  await until(() => GJJMgr.ins.isAsking);
  const first = await openChat();
  tap(first.ui.m_GJJQuestion.m_btn_close);
  first.onClosePanel();
  await play(600);
  const chat = await openChat();
  const { question, options } = GJJMgr.ins;
  // The config counts the right answer from one, the options from zero: a turn of 3 means
  // options[2].
  tapText(options[Number(VQQuestionTbl.getCfg(question!.id)!.turn) - 1]);
  const wheel = await opened(UINameConst.VQGJJQuestionTurntableView);
  expect(chat.ui.m_GJJQuestion.visible).toBe(false);
  // The wheel matches the prizes won against the cells by item and number. One target means that
  // the server's prize was found in the grid.
  expect(wheel.targetIdxs).toHaveLength(1);
  const [[prize]] = ItemMgr.getItemArrs(wheel._invs);
  // The player owns the prize already, but it is held back while the light runs, so that the purse
  // does not give away the result.
  expect(HeldPrizes.ins.countOf(prize)).toBeGreaterThan(0); // the purse tells of it when the light rests
  // The server has to refuse a second answer to the same question, whatever the client may still
  // show.
  expect((await ask(eCmdType.gjjAnswer, [question!.id, 1])).refusal).not.toBe(0);
  await opened(UINameConst.VQGetRewardView);
  // The reward view is the sign that the wheel is done. By then it must be destroyed and the prize
  // released, or the purse would stay too low.
  expect([wheel.destroyed, HeldPrizes.ins.countOf(prize)]).toEqual([true, 0]);
  expectSameStock(game.player);
});

test("residents answer a letter, and speak to all while somebody is there", async () => {
  const { server, player } = await startGame();
  const resident = server.residents.at(-1)!;
  say(player, privateChat, "在吗", resident.username);
  // Twelve steps of one minute instead of one leap, so that what the residents do from time to
  // time gets its turn along the way.
  for (let minutes = 0; minutes < 12; minutes++) await moveClock(server, 60);
  expect(ChatManager.ins.personalDatas).toMatchObject([
    { userName: resident.username, redCount: 1 },
  ]);
  // More than four lines from the world and the system together. The exact number is left open, as
  // the residents choose their moments themselves.
  expect(contents(world, enumChatType.system).length).toBeGreaterThan(4);
});

test("the ornament of a worn bubble lies beside the words, on the side away from the speaker", async () => {
  await startGame();
  const [FACE, ORNAMENT] = [32, 52]; // of the picture, from its sides
  const { username } = DC.selfVo;
  const createTime = ServerTime.serverTime;
  // The same words in the same bubble, once from a stranger and once from the player, so the two
  // differ only in the side they stand on.
  for (const [uuid, speaker] of Object.entries({ theirs: "石敢", own: username })) {
    const line = ChatGS2C.with({ type: world, uuid, msg: "好", curChat: 3, username: speaker });
    ChatManager.ins.onSvrChatMsg(line, 1, createTime, true);
  }
  const chat = await openChat();
  const bubbles = findNodes((node) => node.name === "bubble", chat.ui.m_list);
  const room = bubbles.map((bubble) => {
    const { m_content, m_frame } = bubble as ChatDialogUI["m_bubble"];
    const [words, frame] = [m_content.localToGlobalRect(), m_frame.localToGlobalRect()];
    // The free room left and right of the words. With a frame from 100 to 400 and words from 140
    // to 340 it is 40 and 60.
    const sides = [words.x - frame.x, frame.right - words.right];
    // The player's own bubble is drawn mirrored, so its sides are swapped. The first number is
    // then the side of the speaker in both cases.
    return m_frame.flipX ? sides.reverse() : sides;
  });
  // Both bubbles must be found, or the loop below would pass with one side unchecked.
  expect(room).toHaveLength(2);
  for (const [near, far] of room) expect([near > FACE, far > ORNAMENT]).toEqual([true, true]);
});

test("a recruiting card shows a player's words as typed", async () => {
  const { server } = await startGame(IN_GUILD);
  const rival = connectRival(server, { account: "石敢", inGuild: true }).player;
  // The words are typed by a player and have markup in them. The card builds its text around them,
  // so they have to be made plain before they are put in.
  postCard(rival, family, eChatType.TeamRecruit, { guid: "1" }, "[size=300]来[/size]");
  await play(800);
  const chat = await openChat();
  chat.showTab(3);
  await play(300);
  expect(textsOnScreen()).toContain("[size=300]来[/size]");
});

test("guild events stand among the guild's lines until they expire", async () => {
  await startGame();
  const chat = ChatManager.ins;
  // An expireTime of 0 keeps the event in the list, while 1 is a moment long past, so the event
  // with the guid "old" below does not show at all.
  const event = Object.assign(new cUnionEvent(), {
    guid: "e1",
    ownerNickname: "甲",
    expireTime: 0,
  });
  chat.onUpdateEventChat(event);
  const [{ uuid }] = chat.getChatVoArr([family]);
  // The same guid with another owner changes the entry in place. Its uuid has to stay, because the
  // line is known by it elsewhere in the chat.
  chat.onUpdateEventChat({ ...event, ownerNickname: "乙" });
  chat.onAddEventChat({ ...event, guid: "old", expireTime: 1 });
  expect(chat.getChatVoArr([family])).toMatchObject([{ uuid, nickname: "乙", guid: "e1" }]);
  chat.onDelEventChat("e1");
  expect(chat.getChatVoArr([family])).toEqual([]);

  // The guild's record comes ahead of what its members said before.
  chat.onAddEventChat({ ...event, createTime: 20 });
  const said = ChatGS2C.with({ type: family, uuid: "old", msg: "早", createTime: 10 });
  chat.onSvrChatMsg(said, 1, said.createTime, true);
  expect(chat.getChatVoArr([family]).map(({ createTime }) => createTime)).toEqual([10, 20]);
});

test("two calls stand before the line, the last one first; half a mark is none", async () => {
  await startGame();
  const line = ChatContentVo.with({ content: "来吗" });
  ChatManager.ins.initCallMsg("4|!//call/u1@ 甲//!!//call/u2@ 乙//!", line);
  // Each call is put in front of what is there already, so u2, handled last, ends up first in the
  // words. The usernames are kept in the order in which they were written.
  expect([line.content, line.z7z8Str]).toEqual([
    "[color=#ff00ff]@ 乙[/color] [color=#ff00ff]@ 甲[/color] 来吗",
    ["u1", "u2"],
  ]);
  // Here the closing sign comes before the opening one and none follows. Nobody is called, and the
  // names left from the first round must be gone.
  ChatManager.ins.initCallMsg("//!4|!//call/u1@ 甲", line);
  expect(line.z7z8Str).toEqual([]);
});

test("a line blown through a horn runs across every screen, and takes the horn; the next is sold there", async () => {
  const { player, network } = await startGame({ stock: { 111: 2, GOLD: 5 } });
  const { m_inputView: bar } = (await openChat()).ui;
  // The number is part of the button's label, so finding it already checks how many horns the
  // player sees.
  const takeHorn = async (left: number) => {
    tap(bar.m_btn_share);
    await play(600);
    tapText(`传音号角 ${left}`);
    await play(600);
  };
  await takeHorn(2);
  bar.m_input.m_input.type("井边有汤");
  tapText("吹响");
  await play(600);
  // The horn is taken when the line is sent, and the words stand both in the world channel and,
  // with the speaker's name, among the system's lines.
  expect([DC.getItemCostNum(111), contents(world)]).toEqual([1, ["井边有汤"]]);
  expect(contents(enumChatType.system)).toContain(`${DC.getNickname()}：井边有汤`);
  // The next line is an ordinary one again, and its answer leaves him the horn that he takes meanwhile.
  bar.m_input.m_input.type("还有饼");
  // Holding the network keeps the answer back, so that he can take up a horn between sending the
  // ordinary line and hearing of it.
  network.isHeld = true;
  tapText("发送");
  await takeHorn(1);
  network.isHeld = false;
  await until(() => bar.m_input.m_input.text === "");
  // One horn is left, for the ordinary line has cost none, and the button still offers to blow it:
  // the late answer must clear the words but not the horn taken after them.
  expect([DC.getItemCostNum(111), bar.m_btn_send.title]).toEqual([1, "吹响"]);
  expectSameStock(player);

  // The answer to the last one is lost: no horn is left in his hand.
  bar.m_input.m_input.type("汤没了");
  tapText("吹响");
  // A single step lets the request go out before the line is cut. The server then acts on it, and
  // the client hears of it only from the state it gets after connecting again.
  await play(1);
  network.cut();
  await until(() => player.connection && bar.m_btn_send.title === "发送");
  expectSameStock(player);
  // No horn is left, so the one whose answer was lost has been used. The same button now leads to
  // buying one.
  await takeHorn(0);
  tapText("购买");
  await until(() => DC.getItemCostNum(111) === 1);
  // Of the 5 at the start 3 remain, so the horn has cost 2. The purchase is charged once.
  expect(DC.getItemCostNum("GOLD")).toBe(3);
});

test("a full marquee keeps what concerns the player and the operators", async () => {
  await startGame();
  // Keeps the notice view from opening, as it would take entries from the queue while the test is
  // counting them.
  vi.spyOn(FGUIManager.ins, "createOrOpenPanel2").mockImplementation(() => {});
  const own = DC.getNickname();
  BulletManager.addBroadcastById(0, []);
  BulletManager.addBroadcastById(1300, ["别人", "探路人"]);
  BulletManager.addBroadcastById(1300, [own, "探路人"]);
  BulletManager.addBroadcastById(10007, ["5"]);
  BulletManager.delNonSpecialNotice();
  // The other player's news is dropped and the player's own stays. The one with id 10007 comes
  // first though it was added last, so the order is not that of arrival.
  expect([BulletManager.noticeid, BulletManager.getNotvieList(1)]).toEqual([
    [10007, 1300],
    [expect.stringContaining(own)],
  ]);
  // Without digits at the end the result has one part and not an empty second one, which callers
  // can tell from the length.
  expect([BulletManager.splitEndDigit("box12"), BulletManager.splitEndDigit("box")]).toEqual([
    ["box", "12"],
    ["box"],
  ]);
});

test("what was told while the phone slept does not run across the screen when it wakes", async () => {
  const { network, server } = await startOnMainScreen();
  await play(1000);
  network.isHeld = true;
  // Five hours pass with one broadcast in each, all held back by the network, so that they arrive
  // together once it is released.
  for (let hour = 0; hour < 5; hour++) {
    clock.leap(3_600_000);
    broadcast(server, 1300, "甲", "探路人");
    clock.step(20);
  }
  network.isHeld = false;
  // The spy is set before the page wakes, so it sees each attempt to run a notice. A single result
  // of undefined means that the marquee looked once and found nothing to show.
  const runs = vi.spyOn(BulletManager, "next");
  stage.event(NodeEvent.VISIBILITY_CHANGE, true);
  await play(3000);
  expect(runs.mock.results.map(({ value }) => value)).toEqual([undefined]);
});

test("what the game has told stands in the chat after a cut line, what others said only once", async () => {
  const game = await startOnMainScreen();
  const { server, player } = game;
  say(player, world, "有人吗");
  broadcast(server, 1300, "甲", "探路人");
  await play();
  const told = contents(enumChatType.system);
  expect(told).toHaveLength(2); // the first one greets him
  await restartServer(game);
  // The system's lines are still there after the server has started anew, while the player's own
  // line, which the login may bring again, must not be doubled.
  expect([contents(enumChatType.system), contents(world)]).toEqual([told, ["有人吗"]]);
});

test("a notice makes way for a story, and runs from its beginning afterwards, but not once it was read", async () => {
  await startOnMainScreen();
  BulletManager.addBroadcastById(1300, ["甲", "探路人"]);
  const { ui } = await opened(UINameConst.VQNoticeView);
  await play(1500);
  // Remembered in the middle of its run. The text moves to the left, so a greater x afterwards
  // means that it has started again from the right.
  const { text, x } = ui.m_desc;
  DialogCtrl.ins.showNow(7602);
  await until(() => !ui.m_band.visible);
  FGUIManager.ins.closePanel(UINameConst.VQDialogView.uiName);
  await until(() => ui.m_band.visible);
  expect([ui.m_desc.text, ui.m_desc.x > x]).toEqual([text, true]);

  // The end of the text has passed into the left third of the lane, so he has had time to read it.
  // Interrupted now, the notice counts as told and must not come back after the story.
  await until(() => ui.m_desc.x + ui.m_desc.width < ui.m_lane.width / 3);
  DialogCtrl.ins.showNow(7602);
  await until(() => !ui.m_band.visible);
  FGUIManager.ins.closePanel(UINameConst.VQDialogView.uiName);
  await play(2000);
  expect(ui.m_band.visible).toBe(false);
});

test("a notch covers the free strip at the top: a notice runs below it, and over and off a window that opens", async () => {
  await startOnMainScreen();
  pretendDevice({ safeTop: 44 });
  BulletManager.addBroadcastById(1300, ["甲", "探路人"]);
  const { m_band } = (await opened(UINameConst.VQNoticeView)).ui;
  await until(() => m_band.visible);
  // The free strip at the top is too narrow beside the notch, so the band must move well down
  // instead of running under it.
  expect(m_band.y).toBeGreaterThan(300);
  // As over an exploration that goes on by itself.
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQMailView, { mustTopLayer: true });
  // The window takes the place where the band was. The band has to leave it for a spot far below,
  // and yet stay the topmost page so that the window does not cover it.
  await until(() => m_band.y > 2000);
  const { y } = m_band;
  expect(FGUIManager.ins.pageNameOrderList.at(-1)).toBe(UINameConst.VQNoticeView.uiName);
  // It looks again at whatever comes or goes, and stays.
  E.ins.event(EventName.UI_TOP_PAGE_CHANGED, UINameConst.VQMailView.uiName);
  await play(500);
  // The event on its own changes nothing about the free places. Choosing again must give the same
  // result, or the band would wander at each page that comes or goes.
  expect(m_band.y).toBe(y);
});

test("the finest pet is told once its draw has been played, and cards keep the pace of words", async () => {
  const { server, player } = await startGame({ stock: { 201: 60 } });
  const draw = { type: DrawKind.Pool, cfgId: DrawPool.Pet, val1: BuyType.Cost1, count: 10 };
  // Six draws of ten use up the stock of 60. Each has to be accepted, or the finest pet might not
  // turn up and the wait below would run out.
  for (let i = 0; i < 6; i++) expect(server.act(player, LotteryMsg.with(draw))).toBeUndefined();
  const told = () => contents(enumChatType.system).filter((line) => line.includes("招来了"));
  await play(300);
  // The server knows the result at once, but telling it now would give it away while the draw is
  // still being played. Twenty seconds later it may be told.
  expect(told()).toEqual([]);
  await moveClock(server, 20);
  await until(() => told()[0]?.startsWith(player.data.nickname));

  const post = () => postCard(player, world, eChatType.Auction, { fortune: 2 });
  // Five cards in a row are accepted and the sixth is refused, so cards cannot be used to get
  // round the pace set for typed lines.
  for (let i = 0; i < 5; i++) post();
  expect(post).toThrow();
});

test("a piece is shared from its tip: the chat opens with it in the bar, and others read its name", async () => {
  const { server, player } = await startGame();
  await mainScreen();
  const [piece] = player.data.equipData.equipPosArr.flatMap(({ equArr }) => equArr);
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQEquipTipsView, { args: [piece, true, false] });
  const tips = await opened(UINameConst.VQEquipTipsView);
  await play(400);
  tap(tips.ui.m_share);
  const chat = await opened(UINameConst.VQChatView);
  await play(600);
  const name = ItemMgr.getItemName(piece.cfgId);
  // The bar shows the name with a number, while the line that is sent below carries type, kind and
  // id instead. Readers get the name from that.
  expect(chat.ui.m_inputView.m_input.m_input.text).toBe(`[${name}#1]`);
  tap(chat.ui.m_inputView.m_btn_send);
  await play(600);
  expect(contents(world)).toEqual([
    `?//xyz/${ChatShareTypeEm.Equip}_${piece.cfgId}_${piece.id}//?`,
  ]);

  // Whoever holds the line is offered what can be done with it, and letting go opens no piece.
  tips.close();
  const bubble = findNodes((node) => node.name === "bubble", chat.ui.m_list).at(-1)!;
  const { m_content: said } = bubble as ChatDialogUI["m_bubble"];
  // A little before the end of the text, where the name of the piece stands. Pressing there could
  // mean the piece or the whole line, and the long press must choose the line.
  const spot = said.localToGlobal(said.textWidth - 40, said.height / 2);
  stage.input.press(spot.x, spot.y);
  await until("复制");
  stage.input.release(spot.x, spot.y);
  await play(1000);
  // The heading of the piece's values would be on the screen if letting go had counted as a tap on
  // the name.
  expect(textsOnScreen()).not.toContain("附加属性");

  // On the main screen the name opens the piece, and the rest of the line the chat.
  chat.close();
  const { m_content: line } = (await mainScreen()).bar.ui.m_chatLine;
  await until(() => line.plainText.includes(name));
  // The main screen shows again, but closing the chat still takes a moment, and a tap before that
  // could land on it.
  await play(300); // he looks where the chat has been
  const { x, y } = line.localToGlobal(line.textWidth - 40, line.height / 2);
  stage.input.tap(x, y);
  await until("附加属性");
  // The tap on the name must be used up by the name. If it also reached the line behind it, the
  // chat would open along with the tip.
  expect(FGUIManager.ins.getActivePanel(UINameConst.VQChatView.uiName)).toBeUndefined();

  // Another's piece is shown with its own values while he wears it, and then as its kind.
  const rival = setUpPlayer(server, { account: "石敢", sample: "seasoned" });
  const { equArr } = rival.data.equipData.equipPosArr[0];
  const [{ collection }] = rival.data.collectionDeckData.collectionArr;
  // A value that can be recognised, so that the text found later must come from the rival's own
  // piece and not from the general entry of its kind.
  collection.price = 4321;
  const { Equip, Collection } = ChatShareTypeEm;
  for (const [words, type, { cfgId, id }, expected] of [
    ["刚换上的", Equip, equArr[0], "附加属性"],
    ["换下来了", Equip, equArr[0], "可能附带"],
    ["架子上的", Collection, collection, "价值 4321"],
  ] as const) {
    // Closes the tip of the round before, whose words could otherwise satisfy the wait although
    // the new tap has opened nothing.
    FGUIManager.ins.closePanel(UINameConst.VQTipsEquipView.uiName);
    expect(say(rival, world, `${words}?//xyz/${type}_${cfgId}_${id}//?`)).toBeUndefined();
    await until(() => line.plainText.includes(words));
    const end = line.localToGlobal(line.textWidth - 40, line.height / 2);
    stage.input.tap(end.x, end.y);
    await until(expected);
    // Takes the equipment off the rival after the first round. The table of cases already holds
    // the piece, so the second round shares the same one, now no longer worn, and gets the general
    // description.
    equArr.length = 0;
  }
});
