import { placeOfText, stage } from "../../engine";
import { ChatShareTypeEm, eChatType, enumChatType, enumStatus } from "../message/enums";
import { ChatGS2C } from "../message/game/ChatMsg";
import { InventoryAddGS2C } from "../message/game/Inventory";
import { OneMailBase } from "../message/game/MailMsg";
import { cardField } from "../message/vq/chatCards";
import { ChatManager } from "../src/manager/ChatManager";
import { DC } from "../src/manager/DataCenter";
import { E } from "../src/manager/E";
import { EventName } from "../src/manager/EventName";
import { FGUIManager, UINameConst } from "../src/manager/FGUI";
import { GJJMgr } from "../src/manager/GJJMgr";
import { BulletManager } from "../src/module/chat/BulletManager";
import { FriendMgr } from "../src/module/VQFriend/FriendMgr";
import { type TeamRoom, VQTeamData } from "../src/module/VQTeam/VQTeamData";
import { VQQuestionTbl } from "../src/tbl";
import { ServerTime } from "../src/utils/ServerTime";
import { film, type GameOptions, inGame, play, settle, until, viewScene } from "./scene";

const GROWN: GameOptions = {
  cLv: 13,
  chapter: 22,
  inGuild: true,
  friends: 6,
  stock: { 111: 3 },
};
const { world, family, privateChat, GuildNotice, team } = enumChatType;

let said = 0;

/** A line as the server would send it, by one of the player's friends. */
function hear(fields: Partial<ChatGS2C>, by = said): void {
  const friends = FriendMgr.ins.friendList;
  const { username, nickname, headIcon, cLv } = friends[by % friends.length];
  const who = { username, nickname, headIcon: headIcon || 1 + by, cLv, curTitle: by % 2 ? 0 : 301 };
  const createTime = ServerTime.serverTime;
  const line = ChatGS2C.with({ uuid: `look${said++}`, type: world, createTime, ...who, ...fields });
  ChatManager.ins.onSvrChatMsg(line, 0, createTime, true);
}

const chat = () => FGUIManager.ins.getActivePanel(UINameConst.VQChatView.uiName)!;

const inChat = (tab: number, before: () => unknown = () => {}, then: () => unknown = () => {}) =>
  inGame(async () => {
    before();
    E.ins.event(EventName.VQ_OPEN_OR_CLOSE_CHAT_VIEW, [true, tab]);
    await play(1200);
    await settle();
    await then();
    await play(900);
  }, GROWN);

function talk(): void {
  hear({ msg: "谁看见一把勺子？汤还在，勺子没了。" });
  hear({ msg: "老秦那儿有卖。汤两文，勺子另算。[#1/]", curChat: 6 });
  hear({ msg: "<b>我带狗</b>，算不算[color=#ff0000]两个[/color]人？", curChat: 3 });
  hear({ msg: ";//emoji/6//;" });
  const self = DC.selfVo;
  hear({
    msg: "看看我的?//xyz/1_201//?，刚从井里捞上来的，还滴着水呢",
    username: self.username,
    nickname: self.nickname,
  });
  const quoted = `3|look${said - 1}!&!4|!//call/${self.username}@ ${self.nickname}//!`;
  hear({ msg: "换不换？我有半盏灯油", z7z8Str: quoted });
}

export const VQChatView = inChat(0, talk);
export const chatEmpty = inChat(1);
export const chatCards = inChat(3, () => {
  const card = (...data: Parameters<typeof cardField>) =>
    hear({ type: family, z7z8Str: cardField(...data), msg: "谁顺路，一起走" });
  card(eChatType.TeamRecruit, { guid: "1" });
  card(eChatType.PartnerShare, { name: "阿芒", level: 12, likes: 88 });
  card(eChatType.GuildRuinHuntShare, { guid: "1", title: "半埋的钟楼", stars: 3 });
  card(eChatType.Auction, { fortune: 2 });
  hear({ type: family, msg: "打沙虫去", z7z8Str: "5|打沙虫，缺两个不怕晒的|3|g1|1|2|3" });
  hear({
    username: "",
    nickname: "掌灯人",
    type: family,
    z7z8Str: cardField(eChatType.WorldGM, {}),
    msg: "灯油今晚加满，大家慢慢逛。",
  });
});
export const chatNotice = inChat(7, () => {
  hear({ type: GuildNotice, msg: "今晚九点一起点灯，带上自己的勺子。谁先到谁先喝汤。" });
});
export const chatEmoji = inChat(0, talk, () => chat().inputView.onClickEmoji());
export const chatStickers = inChat(0, talk, async () => {
  chat().inputView.onClickEmoji();
  await play(600);
  chat().ui.m_inputView.m_c4.selectedIndex = 1;
});
export const chatShares = inChat(0, talk, () => chat().inputView.onClickShare());
export const VQChatShareView = viewScene("VQChatShareView", ChatShareTypeEm.Item, GROWN);
const talkMore = () => {
  hear({ msg: "今晚谁守灯？" });
  hear({ msg: "我守。昨天那根灯芯还是我剪的。" });
  talk();
};
export const chatReply = inChat(0, talkMore, () => {
  const line = ChatManager.ins.getChatVoArr([world])[1];
  E.ins.event(EventName.VQ_CHAT_REFERENCE_PLAYER, line);
  E.ins.event(EventName.VQ_CHAT_CALL_PLAYER, line);
});
export const chatHeld = inChat(0, talk, async () => {
  const { x, y } = placeOfText(/半盏灯油/)!;
  stage.input.press(x, y);
  await until("引用");
  stage.input.release(x, y);
});
export const chatFriends = inChat(4);
export const chatTeam = inChat(8, () => {
  VQTeamData.ins.getRoom = () => ({}) as TeamRoom; // he is in a team
  hear({ type: team, msg: "走左边还是右边" });
});

function letters(): void {
  // A title beside the longest name, and the bond: no row holds more.
  for (const friend of FriendMgr.ins.friendList) friend.curTitle = 307;
  const gift = { mailCfgId: 3305, isGetBonus: enumStatus.kelingqu };
  const startTime = ServerTime.serverTime;
  DC.selfVo.mailData.mailArr.push(OneMailBase.with({ mailId: "look", startTime, ...gift }));
  hear({ type: privateChat, msg: "在呢，刚从坑里上来，手上都是泥。" }, 0);
  const old = { z7z8Str: cardField(eChatType.FriendGift, { mail: 3304, item: 752 }) };
  hear({ type: privateChat, createTime: startTime - 600, ...old }, 1);
  hear({ type: privateChat, msg: "汤给你留着 [#2/]" }, 1);
  hear(
    { type: privateChat, z7z8Str: cardField(eChatType.FriendGift, { mail: 3305, item: 751 }) },
    1,
  );
  hear({ type: privateChat, msg: ";//emoji/7//;" }, 2);
}
export const chatPersonal = inChat(5, letters);
export const chatPersonalEmpty = inChat(5);
export const chatTalk = inChat(5, () => {
  letters();
  const { username: userName, nickname: nickName } = FriendMgr.ins.friendList[1];
  FriendMgr.ins.friendBindList[userName] = [0, 1, 0];
  ChatManager.ins.tempPlayerData = { userName, nickName, guildName: "" };
});
export const VQPrivatePopView = inGame(async () => {
  hear({ type: privateChat, msg: "在呢，刚从坑里上来，手上都是泥。[#2/]" });
  await play(1200);
}, GROWN);

export const chatQuiz = inChat(0, () => {
  talk();
  GJJMgr.ins.question = VQQuestionTbl.getCfg(102);
  GJJMgr.ins.questionTime = ServerTime.serverTime - 20;
});
const prize = () => {
  const inv = new InventoryAddGS2C();
  inv.addCurrency("GOLD", 15);
  return inv;
};
export const VQGJJQuestionTurntableView = inGame(async () => {
  const args: [number[], InventoryAddGS2C[]] = [[1, 2, 3], [prize()]];
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGJJQuestionTurntableView, { args });
  await play(500);
  await film(10, 900);
}, GROWN);
export const VQNoticeView = inGame(async () => {
  BulletManager.addBroadcastById(1300, ["看云小僧", "点灯人"]);
  await play(1000);
  await film(4, 1500, { x: 0, y: 0, width: 1080, height: 400 });
}, GROWN);
