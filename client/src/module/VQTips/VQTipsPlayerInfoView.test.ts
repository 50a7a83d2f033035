import { beforeEach, expect, onTestFinished, test, vi } from "vitest";
import { tap, tapText, textsOnScreen } from "../../../../engine";
import { setUpPlayer } from "../../../../server/features/development";
import type { Player } from "../../../../server/Player";
import { play, until } from "../../../../testing/bench";
import { notices } from "../../../../testing/heard";
import { startGame } from "../../../../testing/startGame";
import { PartnerDataSource } from "../../../message/enums";
import { OtherDataGS2C } from "../../../message/game/OtherDataGS2C";
import { cFriendData } from "../../../message/vq/friendData";
import { ChatManager } from "../../manager/ChatManager";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { VQTeamTreasureSetTbl } from "../../tbl";
import { ServerTime } from "../../utils/ServerTime";
import { FriendMgr } from "../VQFriend/FriendMgr";
import { OtherPlayerMgr } from "../VQOtherPlayer/OtherPlayerMgr";
import { VQTeamCtrl } from "../VQTeam/VQTeamCtrl";

let other: Player;

async function openCard(guildName = "") {
  OtherPlayerMgr.ins.getOtherInfo(other.data.username, false, guildName);
  const card = await until(() =>
    FGUIManager.ins.getActivePanel(UINameConst.VQTipsPlayerInfoView.uiName),
  );
  await play(400);
  return card;
}

beforeEach(async () => {
  const { server } = await startGame();
  other = setUpPlayer(server, { account: "柳青", sample: "seasoned" });
  other.data.nickname = "[b]柳青";
  other.data.vq_partner.isOpenInteract = true;
});

test("a quiet request opens no card; the card shows the name as it is typed, and the whole lineup", async () => {
  OtherPlayerMgr.ins.getOtherInfo(other.data.username, true);
  await until(() => OtherPlayerMgr.ins.otherDataArr[other.data.username]);
  await play();
  expect(textsOnScreen()).not.toContain("玩家信息");
  const card = await openCard();
  expect(card.ui.m_name.plainText).toBe("[b]柳青");
  expect(card._petDatas.map((entry) => entry?.id)).toEqual(
    other.data.formationData.formationArr[0].deputyId,
  );
  // That one's guild is looked up first, which takes longer.
  OtherPlayerMgr.ins.getOtherInfo(other.server.residents[3].username);
  expect((await openCard()).username).toBe(other.username);
});

test.each([
  ["the card", () => OtherPlayerMgr.ins.getOtherInfo(other.data.username, false, "")],
  [
    "the dog",
    () => FriendMgr.ins.sendFriendPartnerData(other.data.username, PartnerDataSource.Home),
  ],
])("%s does not come after him to where he has gone meanwhile", async (_, ask) => {
  const { VQMailView } = UINameConst;
  const ofOthers = ["VQTipsPlayerInfoView", "VQDogHouseVisitView"];
  for (const goesOn of [true, false]) {
    FGUIManager.ins.createOrOpenPanel2(VQMailView);
    await until(() => FGUIManager.ins.topPageName === VQMailView.uiName);
    ask();
    if (goesOn) FGUIManager.ins.closePanel(VQMailView.uiName);
    await play(1500);
    expect(ofOthers.includes(FGUIManager.ins.topPageName)).toBe(!goesOn);
  }
});

test("the records of the fifty who were asked for last are kept, whatever their numbers", async () => {
  const names = other.server.residents.slice(0, 55).map(({ username }) => username);
  for (const username of names.reverse()) OtherPlayerMgr.ins.getOtherInfo(username, true);
  const { otherDataArr } = OtherPlayerMgr.ins;
  await until(() => otherDataArr[names[54]]);
  expect(Object.keys(otherDataArr)).toEqual(names.slice(5).sort((a, b) => Number(a) - Number(b)));
});

test.each([
  ["比较", "VQPropCompareView"],
  ["全部属性", "VQPropDetail2View"],
  ["魂灯", "VQPropDetail2View"],
  ["看狗子", "VQDogHouseVisitView"],
  ["铁盾玄龟", "VQTipsPetPreviewView"],
])("%s opens %s over the card", async (label, view) => {
  const card = await openCard();
  tapText(label);
  await until(() => FGUIManager.ins.topPageName === view);
  expect(card.isOpening).toBe(true);
});

test.each([
  ["", "加好友", "申请好友成功"],
  ["", "邀请", "只有队长可操作"],
  ["", "未加入探宝团", "该玩家没有加入探宝团~"],
  ["长明灯", "长明灯", "没有找到这个探宝团"],
])("in the guild '%s', %s answers %s", async (guildName, label, notice) => {
  await openCard(guildName);
  tapText(label);
  await until(notice);
});

test("whoever he has asked already is not asked again", async () => {
  await openCard();
  tapText("加好友");
  await until("已申请");
  await play(1000); // else it is a double tap, and says nothing
  const told = notices();
  tapText("已申请");
  await play();
  expect(told).toEqual(["已经申请过了，等他回个话"]);
});

test("a dog without a home is not visited", async () => {
  other.data.vq_partner.isOpenInteract = false;
  await openCard();
  tapText("看狗子");
  await until("他家的狗窝还没搭好");
});

test("a friend who has left meanwhile is not deleted again", async () => {
  FriendMgr.ins.friendList = [{ ...new cFriendData(), username: other.data.username }];
  await openCard();
  FriendMgr.ins.friendList = [];
  tapText("删除好友");
  await until("已经删除好友");
  expect(FGUIManager.ins.topPageName).toBe("VQTipsPlayerInfoView");
});

test("an invitation is refused until the cooldown is exceeded", async () => {
  const { ui } = await openCard();
  const invite = vi.spyOn(VQTeamCtrl, "rSendTeamInvite");
  onTestFinished(() => invite.mockRestore());
  vi.spyOn(VQTeamCtrl.data, "isLeader").mockReturnValue(true);
  const cooldown = VQTeamTreasureSetTbl.pervate_invation_cd ?? 0;
  const sentAfter = [cooldown, cooldown + 1].map((waited) => {
    VQTeamCtrl.data.userInviteTime.set(other.data.username, ServerTime.serverTime - waited);
    tap(ui.m_btn_invite);
    return invite.mock.calls.length;
  });
  expect(sentAfter).toEqual([0, 1]);
  await until("已经发送过邀请，请等待对方回复");
});

test("a private chat closes the card, and opens knowing with whom", async () => {
  const card = await openCard("长明灯");
  const heard: unknown[] = [];
  E.ins.on(EventName.VQ_OPEN_OR_CLOSE_CHAT_VIEW, null, (...args: unknown[]) =>
    heard.push(args, card.isOpening, ChatManager.ins.tempPlayerData),
  );
  tapText("私聊");
  expect(heard).toEqual([
    [true, 5, 0],
    false,
    expect.objectContaining({
      userName: other.data.username,
      nickName: "[b]柳青",
      guildName: "长明灯",
    }),
  ]);
});

test("his souls give the lamp's own level, full plates below the current one, and the lights so far", async () => {
  const card = await openCard();
  const player = new OtherDataGS2C().copydata({
    vq_horcruxData: {
      horcruxDic: { 5201: { id: 5201, lv: 1 } },
      hsfDic: { 1: { lv: 2, storeArr: [{ colorArr: [1, 1] }] } },
      fire: { lv: 1, num: 10 },
    },
  });
  expect(Object.fromEntries(card.getHQProp(player))).toMatchObject({
    HP: 6 * 3 + 10 + 2 * 3,
    HP_TEAM: 8 + 10 * 0.4 * 3,
  });
});
