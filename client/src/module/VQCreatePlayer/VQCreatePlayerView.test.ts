/*
 * Plays the creation of a character from the first screen to the main view, against a game server
 * run by the test bench. `arrive` brings a new player to the loaded view, and each test then taps
 * and types as a player would. What counts is read from the server's player data as well as from
 * the page. Reloads, cut lines, refused names and absent name files are all played through.
 */
import { expect, onTestFinished, test, vi } from "vitest";
import { resources, tap, tapText } from "../../../../engine";
import { play, reloadPage, until } from "../../../../testing/bench";
import { heard } from "../../../../testing/heard";
import { logIn, startGame } from "../../../../testing/startGame";
import { gameSdk } from "../../../channels/gameSdk";
import { GameSocketManager } from "../../../loginmodule/manager/GameSocketManager";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { VQFashionMgr } from "../VQFashion/VQFashionMgr";

const HER_JACKET = 7002;
const creation = () => FGUIManager.ins.getActivePanel(UINameConst.VQCreatePlayerView.uiName);
const mainView = () => FGUIManager.ins.getActivePanel(UINameConst.VQMainView.uiName);

async function arrive() {
  const game = await startGame({ player: "new" });
  // Waiting for `isLoaded` matters: when the name files arrive, the view writes the field anew
  // unless the player has typed a name, and would replace the one set here.
  const view = await until(() => creation()?.isLoaded && creation());
  const enterAs = (name: string) => {
    view.ui.m_input_name.text = name;
    tapText("进入游戏");
  };
  return { ...game, view, enterAs };
}

test("a heroine is made once, also by a double tap, and next time she skips the creation", async () => {
  const { server, player, view, enterAs } = await arrive();
  expect(view.ui.m_input_name.text).toBe(player.data.nickname);
  const reported = vi.spyOn(DC, "onCreateJoin");
  const finds = heard(EventName.VQ_SHOW_ITEM);
  tapText("探宝姑娘");
  // Exactly twelve characters, the longest name allowed; the blank inside it must survive the
  // trimming.
  enterAs("一二三四五六 -_\\十二");
  tapText("进入游戏");
  tapText("探宝少年");
  expect(view.sex).toBe(2); // she is on her way
  await until(() => mainView() && !creation());
  await play();
  expect(player.data).toMatchObject({ nickname: "一二三四五六 -_\\十二", sex: 2, headIcon: 2 });
  expect(DC.isCreatedPlayer()).toBe(true);
  // The first echo hides the enter button, and a later echo finds it hidden and does nothing, so
  // two taps report one creation.
  expect(reported.mock.calls.filter(([kind]) => kind === 2)).toHaveLength(1);
  // Her first jacket is cut anew for her, and no find.
  expect(DC.selfVo.fashionData.fashion_clothes).toContain(HER_JACKET);
  expect([finds, VQFashionMgr.ins.isNewFashion(HER_JACKET)]).toEqual([[], false]);

  reloadPage(server);
  await logIn();
  expect([creation(), DC.selfVo.sex]).toEqual([undefined, 2]);
});

test("a heroine whose page closes on the answer to her name comes back as one", async () => {
  const { server, player, enterAs } = await arrive();
  tapText("探宝姑娘");
  enterAs("柳小溪");
  // Waits for the server's data only, so the reload comes before the page has finished the
  // creation.
  await until(() => player.data.sex === 2);
  reloadPage(server);
  await logIn();
  await until(() => creation()?.isLoaded);
  // Nothing is chosen or typed again: the view picks the head by the stored sex and fills in the
  // stored nickname.
  tapText("进入游戏");
  await until(() => mainView() && !creation());
  expect(player.data).toMatchObject({ nickname: "柳小溪", sex: 2, headIcon: 2 });
});

test.each([
  { name: "<", notice: "不能含有特殊字符" },
  { name: "一二三四五六七八九十一二三", notice: "名字不能超过12个字符" },
  { name: "一", notice: "名字不能少于2个字符" },
  { name: "", notice: "名字不能少于2个字符" },
  { name: "平台不许", notice: "输入有误" },
])("the name '$name' is a notice and no request", async ({ name, notice }) => {
  const { view, enterAs } = await arrive();
  // Only the last row gets as far as this check; the others fail in `chkName` before the platform
  // is asked.
  gameSdk.Ins.sdk!.msgCheck = (_text, done) => done(false);
  const sent = vi.spyOn(GameSocketManager, "sendServer");
  enterAs(name);
  await until(notice);
  expect(sent).not.toHaveBeenCalled();
  expect(view.ui.m_input_name.text).toBe(name);
  sent.mockRestore();
});

test("after the server has refused a name, another may be tried", async () => {
  const { player, enterAs } = await arrive();
  enterAs("卖外挂的");
  await play(500);
  expect(player.data.create_time).toBe(0);
  enterAs("卖灯的 "); // as phones write a word that they propose
  await until(mainView);
  expect(player.data.nickname).toBe("卖灯的");
});

test("a name is drawn for the chosen sex, but not by a tap on the head that is chosen, nor in place of his own", async () => {
  const { view } = await arrive();
  const { m_input_name: name, m_btn_change } = view.ui;
  expect(view.createRoleData[1]).toMatchObject({ id: 2, name: "掌灯" });
  // With one row for each part the draw is certain: type 1 is followed by type 2 for him and type
  // 3 for her.
  view.randomName = [
    [1, 1, "柳"],
    [2, 2, "大山"],
    [3, 3, "小溪"],
  ];
  name.text = "自己起的";
  // His head is already chosen, so the tap returns before any name is drawn.
  tapText("探宝少年");
  expect(name.text).toBe("自己起的");
  tap(m_btn_change);
  expect(name.text).toBe("柳大山");
  tapText("探宝姑娘");
  expect(name.text).toBe("柳小溪");
  // Typing, unlike the draw, marks the name as the player's own, so changing heads now leaves it
  // alone.
  name.m_input.type("阿满");
  tapText("探宝少年");
  expect(name.text).toBe("阿满");
});

test("a creation that is lost with the line is made again", async () => {
  const { network, player, enterAs } = await arrive();
  // The view sends the creation just before this event, so the cut can lose it; after the
  // reconnection the controller sends it again.
  E.ins.once(EventName.CREATE_PLAYER_SUCCESS, null, () => network.cut());
  enterAs("石敢当");
  await until(() => mainView() && DC.isCreatedPlayer());
  expect(player.data.nickname).toBe("石敢当");
});

test("without the name files the player types a name, and draws one once they can be had", async () => {
  const get = resources.get.bind(resources);
  const spy = vi
    .spyOn(resources, "get")
    .mockImplementation((url) => (/random_name|chuangjue/.test(url) ? undefined : get(url)));
  onTestFinished(() => spy.mockRestore());
  const { view, enterAs } = await arrive();
  expect([view.getRandomName(), view.createRoleData]).toEqual(["", []]);
  const { m_input_name: name, m_btn_change } = view.ui;
  name.text = "石敢当";
  // This tap fetches the files again, finds no names and keeps what is in the field.
  tap(m_btn_change);
  await play(500);
  expect(name.text).toBe("石敢当");
  spy.mockRestore();
  tap(m_btn_change);
  await until(() => name.text !== "石敢当" && name.text.length > 1);
  enterAs("石敢当");
  await until(() => DC.isCreatedPlayer());
});
