/** Idling and quick exploration. */
import { tapText, textsOnScreen } from "../../engine";
import { InventoryAddGS2C } from "../message/game/Inventory";
import { BoomHintData, BoomRouletteData } from "../message/vq/VQExploreProgressMsg";
import { DC } from "../src/manager/DataCenter";
import { FGUIManager, UINameConst } from "../src/manager/FGUI";
import { FakeTricksTypeEm } from "../src/module/fakeWorld/FakeWorldDefines";
import { tricks } from "../src/module/fakeWorld/scope";
import { JumpView } from "../src/module/jump/JumpView";
import { ServerTime } from "../src/utils/ServerTime";
import { film, type GameOptions, inGame, play, until } from "./scene";

const HOUR = 3600;
const rich: GameOptions = { cLv: 8, stock: { POWER: 600, MONEY: 90_000, 411: 30 } };

/** As after so many hours away; only on this side. */
function away(hours: number): void {
  const { opData, idleUserData } = DC.selfVo;
  // Moves the starting times back instead of the clock forward: away(7) takes 25,200 seconds off
  // each. Calls add up, since they subtract from what is there.
  opData.t1 -= hours * HOUR;
  opData.idleTime -= hours * HOUR;
  // Lines that are not active gather nothing, so their times stay as they are.
  for (const line of idleUserData.idleList) if (line.isActive) line.lastTime -= hours * HOUR;
}

/**
 * Returns a function, which can go straight to inGame or be awaited inside a longer scene. args
 * runs after away and before the panel opens, so whatever it puts into the data is there when the
 * panel looks for it.
 */
const opening = (name: string, args: () => unknown = () => undefined) =>
  async function open(): Promise<void> {
    away(7);
    JumpView.openNamed(name, args());
    await until(() => FGUIManager.ins.getActivePanel(name));
    await play(1200);
  };

/**
 * Puts an event into the data and returns its guid, by which the panel is to find it again. It
 * ends two hours after the server's present time, so it does not run out during the scene.
 */
const hint = (cfgId: number) => () => {
  const eT = ServerTime.serverTime + 2 * HOUR;
  DC.selfVo.z7z8Data.boomData.hintArr.push(BoomHintData.with({ guid: "seen", cfgId, eT }));
  return "seen";
};

/**
 * Works like hint, but the guid travels inside info. Both places have to name the same guid, or
 * the panel would be given one that no roulette has.
 */
function roulette() {
  const { rouletteArr } = DC.selfVo.z7z8Data.boomData;
  rouletteArr.push(BoomRouletteData.with({ guid: "seen", cLv: 80_003 }));
  return { info: { rouletteGuid: "seen" } };
}

/**
 * Nothing goes into the game data here; the contents of the box travel in the args themselves.
 */
const box = () => ({
  info: { inv: new InventoryAddGS2C().copydata({ itemArr: [{ id: 303, num: 1 }] }) },
});

async function spend(tab: string, button: string): Promise<void> {
  await opening("VQFastBoomView")();
  tapText(tab);
  // The button belongs to the tab just tapped, so it has to appear before it can be pressed.
  await until(button);
  await play(600);
  tapText(button);
}

export const hangUpButton = inGame(async () => {
  away(3);
  await play(1200);
  await film(4, 500, { x: 600, y: 1380, width: 480, height: 480 });
  // Comes on top of the three hours from before, so the second film shows about fifteen hours
  // away.
  away(12);
  await film(2, 1200, { x: 600, y: 1380, width: 480, height: 480 });
}, rich);

export const VQIdleRewardView = inGame(opening("VQIdleRewardView"), rich);
export const VQFastIdleView = inGame(opening("VQFastIdleView"), rich);
export const VQHangUpBunView = inGame(opening("VQHangUpBunView"), rich);
export const VQHangUpSecretPlaceView = inGame(opening("VQHangUpSecretPlaceView"), rich);
export const VQHangUpCaveView = inGame(opening("VQHangUpCaveView"), rich);
export const VQHangUpExpView = inGame(opening("VQHangUpExpView"), rich);

export const caveLevelUp = inGame(async () => {
  await opening("VQHangUpCaveView")();
  tapText("升级");
  await play(600);
}, rich);

export const VQFastBoomView = inGame(opening("VQFastBoomView"), rich);

export const VQFastBoomRewardView = inGame(
  opening("VQFastBoomRewardView", () => {
    // Used only for what it does to the data before the panel opens; it returns nothing, so the
    // panel gets undefined as its args.
    Object.assign(DC.selfVo.z7z8Data.boomData, { dayCount: 3, dailyArr: [1, 2] });
  }),
  rich,
);

export const boomDungeon = inGame(async () => {
  await opening("VQFastBoomEventHintView", hint(9))();
  tapText("进去看看");
  await play(400);
  // This question does not come up each time, so it is answered only when it stands on the screen.
  if (textsOnScreen().includes("继续挑战")) tapText("继续挑战");
  // Leaving the panel is not enough: the dungeon has to be the running scene before there is
  // anything to play.
  await until(() => tricks().checkType(FakeTricksTypeEm.BigWorldBoom));
  await play(4000);
}, rich);

export const boomSpend = inGame(async () => {
  await opening("VQFastBoomView")();
  const view = FGUIManager.ins.getActivePanel(UINameConst.VQFastBoomView.uiName);
  // Calls the panel's own handler and not a button. opening has already waited for the panel, so
  // it is there.
  view?.onFastClick();
  await film(8, 400);
}, rich);

export const VQFastBoomNewView = inGame(async () => {
  await spend("寻踪", "找线索");
  await play(1500);
}, rich);

export const VQFastBoomNewView2 = inGame(async () => {
  await spend("连探", "十连");
  // Waits longer than the single search above, for ten results to come in.
  await play(2800);
}, rich);

export const VQFastBoomEventBoxView = inGame(opening("VQFastBoomEventBoxView", box), rich);
export const VQFastBoomEventFightView = inGame(opening("VQFastBoomEventFightView", hint(4)), rich);
export const VQFastBoomEventHintView = inGame(opening("VQFastBoomEventHintView", hint(3)), rich);
export const VQBigWorldShopTip = inGame(opening("VQBigWorldShopTip", hint(2)), rich);
export const VQFastBoomEventRouletteView = inGame(
  opening("VQFastBoomEventRouletteView", roulette),
  rich,
);
