/** The second tap of a double one comes when the first is answered, and may meet another button. */
import { expect, test } from "vitest";
import type { ViewName } from "../client/look/frame/viewTypes";
import { eCmdType } from "../client/message/commands";
import { DC } from "../client/src/manager/DataCenter";
import { FGUIManager, type FUIBase, type UIInfo, UINameConst } from "../client/src/manager/FGUI";
import { canTap, findNodes, pathOf, placeOf, stage } from "../engine";
import type { Player } from "../server/Player";
import { encode } from "../server/store/codec";
import { LONG_FRAME_MS, play, until } from "./bench";
import { startOnMainScreen } from "./mainScreen";
import { sampleArgs } from "./sampleArgs";
import { VETERAN } from "./tapper";

/** Behind each lies the next draw, the next row, or its own contrary. */
const DEEDS: [ViewName, button: RegExp][] = [
  ["VQHangUpBunView", /btn_fast$/],
  ["VQPetLotteryView", /btn_open2$/],
  ["VQGuildBossInvitationListView", /btn_invite$/],
  ["VQGuildForbiddenLandMateView", /btn_add$/],
  ["VQMagicWeaponChooseMainView", /VQMagicChooseMainItem$/],
  ["VQHeadTitleNewView", /btn_wear$/],
  ["VQDogOrnamentView", /btn_wear$/],
  ["VQFashionView", /list\/Piece$/],
  ["VQFriendManagerView", /btn_refuse$/],
  ["VQTeamTicketBuyView", /btn_buy$/],
  ["VQFriendGiftView", /btn_send$/],
  ["VQGuildWorldView", /btn_bell$/],
  ["VQGuildLiuHeView", /btn_start$/],
];

const stateOf = ({ states }: Player): string[] =>
  Array.from(states.entries, ([name, { value }]) => `${name} ${encode(value)}`);

test("it changes nothing", async () => {
  const { player, server } = await startOnMainScreen({ ...VETERAN, inGuild: true, friends: 1 });
  for (const resident of server.residents.slice(0, 3))
    server.act(resident, eCmdType.applyFriend, [], [player.username]);
  for (const [name, button] of DEEDS) {
    const window: UIInfo<FUIBase> = UINameConst[name];
    FGUIManager.ins.createOrOpenPanel2(window, { args: sampleArgs[name]?.() });
    const { ui } = await until(() => FGUIManager.ins.getActivePanel(window.uiName));
    await play(800, LONG_FRAME_MS);
    const { x, y } = placeOf(
      findNodes((node) => button.test(pathOf(node)) && canTap(node), ui)[0],
    )!;
    const before = stateOf(player);
    stage.input.tap(x, y);
    await play(150);
    const after = stateOf(player);
    expect(after, name).not.toEqual(before);
    stage.input.tap(x, y);
    await play(150);
    expect(stateOf(player), name).toEqual(after);
    FGUIManager.ins.closeAllPanel();
    await play(300, LONG_FRAME_MS);
  }
});

test("nor does it buy again what a reward has covered that the first one puts away", async () => {
  await startOnMainScreen({ player: "seasoned", stock: { GOLD: 900 } });
  const { VQHangUpBunView, VQGetRewardView } = UINameConst;
  FGUIManager.ins.createOrOpenPanel2(VQHangUpBunView);
  const { ui } = await until(() => FGUIManager.ins.getActivePanel(VQHangUpBunView.uiName));
  await play(800, LONG_FRAME_MS);
  const { x, y } = placeOf(ui.m_btn_fast)!;
  const reward = () => FGUIManager.ins.getActivePanel(VQGetRewardView.uiName);
  stage.input.tap(x, y);
  await until(reward);
  await play(1000, LONG_FRAME_MS);
  const held = DC.getItemCostNum("GOLD");
  for (let taps = 0; taps < 2; taps++) {
    stage.input.tap(x, y);
    await play(150);
  }
  expect([reward(), DC.getItemCostNum("GOLD")]).toEqual([undefined, held]);
});
