/*
 * Plays the shop of many floors through a running client and server. The first test buys until a
 * floor opens and checks sounds, mask, price and the state after a restart. The second claims
 * errands over the network, the third walks from the map into the tower and on to its errands.
 * They drive the screen by taps and visible texts, and read DC and VQHuoShopData for the outcome.
 */
import { expect, test } from "vitest";
import { findNodes, tap } from "../../../../engine";
import { play, until } from "../../../../testing/bench";
import { restartServer } from "../../../../testing/server";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { opened, tapThrough } from "../../../../testing/walking";
import type { Player } from "../../../../server/Player";
import { eCmdType, toJson } from "../../../message/commands";
import { ExploreMapInfo } from "../../../message/game/ExploreMapMsg";
import { ShopOneInfo } from "../../../message/game/ShopMsg";
import { DC } from "../../manager/DataCenter";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { SoundUtils } from "../../manager/SoundUtils";
import { VQExploreSideEventTbl, VQHuoshopTaskTbl } from "../../tbl";
import { JumpView } from "../jump/JumpView";
import { landName } from "../VQBigWorld/sideLineLooks";
import { VQBigWorldMapMgr } from "../VQBigWorld/VQBigWorldMapMgr";
import { floorOf, goodsOf, taskProgress } from "./rules";
import { VQHuoShopData } from "./VQHuoShopData";
import { VQHuoShopNet } from "./VQHuoShopNet";

const LAND = 1;
const { VQHuoShopMainView, MaskView } = UINameConst;

/**
 * Searched anew at each call, since a purchase fills the list again.
 */
const goods = () => findNodes(({ name, isShowing }) => name === "btn_buy" && isShowing);
const isMasked = () => FGUIManager.ins.getActivePanel(MaskView.uiName) !== undefined;

test("two goods open the second floor: its steps are heard, it is shown, and the screen takes taps again", async () => {
  const running = await startOnMainScreen({ cLv: 14, stock: { DRAGON: 100 } });
  const heard: number[] = [];
  const play0 = SoundUtils.ins.playSoundById.bind(SoundUtils.ins);
  // Records the ids on their way and still plays them. Only those above 10,000 are kept, so that
  // other sounds do not disturb the exact list compared below.
  SoundUtils.ins.playSoundById = (id) => {
    if (id > 10_000) heard.push(id);
    return play0(id);
  };
  VQBigWorldMapMgr.ins.curSelectMapId = LAND;
  JumpView.openNamed(VQHuoShopMainView.uiName);
  await opened(VQHuoShopMainView);
  await until("一楼·杂货");
  await play(900);
  // A floor that is shut sells nothing, whatever the client says.
  VQHuoShopNet.send(eCmdType.huo_shopBuy, [20, 1]);
  await play();
  // Goods id 20 belongs to row 2, place 0, as Math.floor(20 / 10) is 2. The request goes past the
  // page, so it is the server that has to refuse it.
  expect(DC.selfVo.shopData.huoArr).toEqual([]);
  for (const at of [0, 1]) {
    tap(goods()[at]);
    // The mask must be seen before the popup: the gain is held back until the floor's effect has
    // ended.
    await until(isMasked);
    await until("恭喜获得");
    await play(1500);
    FGUIManager.ins.closePanel("VQGetRewardView");
    await play(400);
  }
  await until(() => VQHuoShopData.isUnlock(LAND, 2) && heard.includes(10_128));
  await play(2000);
  // Two steps come before the opening sound, the mask is down again, and the two goods together
  // cost 30 of the 100 DRAGON.
  expect([heard, isMasked(), DC.getItemCostNum("DRAGON")]).toEqual([
    [10_127, 10_127, 10_128],
    false,
    70,
  ]);
  await restartServer(running);
  // Whether a floor is open is worked out from the goods sold, so the sales themselves must have
  // outlived the restart.
  expect(VQHuoShopData.isUnlock(LAND, 2)).toBe(true);
});

test("an errand is paid once it is done, and once only", async () => {
  // Gives the player one finished side line of the land and kind that the first task asks for.
  const finishOne = ({ data }: Player) => {
    const [{ param1, sub_type }] = VQHuoshopTaskTbl.getAllCfg();
    const line = VQExploreSideEventTbl.getAllCfg().find(
      (row) => row.geologyId === param1 && row.exploreSideType === sub_type,
    )!;
    data.exploreMapUserData.exploreMapList.push(
      ExploreMapInfo.with({ exploreMapId: param1, subLineFinishArr: [line.id] }),
    );
  };
  await startOnMainScreen({ cLv: 14, stock: { DRAGON: 0 }, prepare: finishOne });
  const [task] = VQHuoshopTaskTbl.getAllCfg();
  const undone = VQHuoshopTaskTbl.getAllCfg().find((one) => {
    const [reached, target] = taskProgress(DC.selfVo, one);
    return reached < target;
  })!;
  // The unfinished errand must pay nothing, the finished one its reward, and the repeat nothing.
  // Starting from 0, the stock therefore ends at exactly one reward.
  for (const { id } of [undone, task, task]) {
    VQHuoShopNet.send(eCmdType.huo_taskGet, [], [toJson([id])]);
    await play();
  }
  expect(DC.getItemCostNum("DRAGON")).toBe(task.reward[0][1]);
});

test("the tower opens for the land on the map, and sends nobody to an errand that is not there yet", async () => {
  const fresh = ExploreMapInfo.with({ exploreMapId: 5 });
  await startOnMainScreen({
    cLv: 14,
    prepare({ data }) {
      data.exploreMapUserData.exploreMapList.push(fresh);
      // Leaves the first article unsold and marks the other two as bought, so this land's tower
      // stands open beyond its first floor.
      for (const { id } of goodsOf(floorOf(fresh.exploreMapId, 1)).slice(1))
        data.shopData.huoArr.push(ShopOneInfo.with({ cfgId: id, count: 1 }));
    },
  });
  VQBigWorldMapMgr.ins.openBigWorldMapView(fresh.exploreMapId);
  const map = await opened(UINameConst.VQBigWorldMapMainView);
  tap(map.ui.m_btn_huoShop);
  const tower = await opened(VQHuoShopMainView);
  expect(tower.ui.m_combo.selectedIndex).toBe(VQHuoShopData.lands.indexOf(fresh.exploreMapId));
  await tapThrough("跑腿", "前往");
  await until("继续探宝后出现");
  // The tower lists all lands, and the map only those that he has reached.
  tap(tower.ui.m_combo);
  await tapThrough(landName(6), "前往");
  await until("还没有走到这里");
  // A refused jump must leave the tower open instead of closing it on the way.
  expect(tower.isOpening).toBe(true);
  // There nothing is bought yet: its first floor is shown, not the second, up to which he has come before.
  await tapThrough("逛楼");
  // This hint is shown only for an open floor; a shut one would say what has to be bought first.
  await until("每样只有一件");
});
