import { tap, tapText } from "../../engine";
import { BoomHintData } from "../message/vq/VQExploreProgressMsg";
import { DC } from "../src/manager/DataCenter";
import { E } from "../src/manager/E";
import { EventName } from "../src/manager/EventName";
import { FGUIManager, UINameConst } from "../src/manager/FGUI";
import { FGUITipsManager } from "../src/module/Tips/FGUITipsManager";
import { VQBigWorldMapMgr } from "../src/module/VQBigWorld/VQBigWorldMapMgr";
import { noteTravel } from "../src/module/VQMap/travelled";
import { ServerTime } from "../src/utils/ServerTime";
import { film, inGame, play, until, viewScene } from "./scene";

const onLand = (land: number, subLineId = "") =>
  inGame(async () => {
    VQBigWorldMapMgr.ins.openBigWorldMapView(land, subLineId, true);
    await until("大世界");
    await play(2000);
  });

export const VQBigWorldMapMainView = onLand(1);
export const bigWorldForest = inGame(async () => {
  VQBigWorldMapMgr.ins.openBigWorldMapView(2, "221");
  await until("大世界");
  await play(2000);
});
export const VQBigWorldNormalTip = onLand(1, "101");
export const bigWorldPet = onLand(1, "112");
export const bigWorldPassing = inGame(async () => {
  const eT = ServerTime.serverTime + 3600;
  DC.selfVo.z7z8Data.boomData.hintArr = [1, 2, 3].map((cfgId) =>
    BoomHintData.with({ guid: `met${cfgId}`, cfgId, eT }),
  );
  VQBigWorldMapMgr.ins.openBigWorldMapView(0, "met2");
  await until("大世界");
  await play(3000);
});
export const bigWorldContest = onLand(1, "109");
export const bigWorldRoulette = onLand(1, "115");
export const bigWorldCrack = onLand(1, "105");
export const bigWorldTeam = onLand(1, "103");
export const VQBigWorldSacrificeTip = onLand(1, "117");
export const VQBigWorldFriendTip = viewScene("VQBigWorldFriendTip", 109);
/** One that has found his way into the third land, and what follows from its next point. */
export const VQLoongMainView = inGame(
  async () => {
    DC.selfVo.vq_antiqueData.loong = 4;
    FGUITipsManager.ins.getData(EventName.VQ_LOONG_MAIN).show();
    await until("龙脉");
    await play(600);
  },
  { stock: { DRAGON: 20 } },
);
export const VQMapViewNew = inGame(async () => {
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQMapViewNew, { args: 106 });
  await until("竹溪");
  await film(8, 900);
});
export const VQMapJumpView = inGame(async () => {
  noteTravel(1312);
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQMapJumpView, {});
  await until("目标");
  await play(600);
});

const areaPage = (page: number, shown = "巅峰") =>
  inGame(async () => {
    E.ins.event(EventName.VQ_AREA_OPEN_OR_CLOSE_VIEW, [true, page]);
    await until(shown);
    await play(600);
  });

export const VQAreaMainView = areaPage(0);
const areaTip = (button: string, player = {}) =>
  inGame(async () => {
    E.ins.event(EventName.VQ_AREA_OPEN_OR_CLOSE_VIEW, [true, 0]);
    await until("巅峰");
    await play(600);
    tapText(button);
    await play(600);
  }, player);

export const areaIdleTip = areaTip("挂机产出");
export const areaGameplayTip = areaTip("新玩法", { chapter: 6 });
export const VQAreaTrialView = areaPage(1);
export const VQAreaGiftView = areaPage(2);
export const VQAreaPeakView = areaPage(3, "灯下客");
export const VQDigTombIslandTip = inGame(async () => {
  tapText("笔记");
  const notes = await until(() => FGUIManager.ins.getActivePanel(UINameConst.VQDigTombView.uiName));
  await play(500);
  tap(notes.ui.m_island1);
  await play(600);
});
