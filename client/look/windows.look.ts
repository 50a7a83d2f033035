/*
 * Shows windows and the debug layer on a bare stage, over a plain ground that goes in at index 0,
 * beneath what is there already. The two window scenes end by waiting for a text.
 */
import { shape, stage } from "../../engine";
import { zvCfg } from "../cfg/zvCfg";
import { Debug } from "../src/debug/Debug";
import { FGUIManager, UINameConst } from "../src/manager/FGUI";
import { views } from "../src/manager/FGUI/UIInfo";
import { FlyIcon } from "../src/tools/FlyIcon";
import { onStage, until } from "./scene";

function ground(): void {
  stage.addChildAt(shape("#2A5F78", { inset: 0 }).create(), 0);
}

export const plainWindow = onStage(async () => {
  ground();
  FGUIManager.ins.createOrOpenPanel2(views({ VQSomeView: {} }).VQSomeView, { showAni: 1 });
  await until("VQSomeView");
});

export const slowView = onStage(async () => {
  ground();
  const never = {
    ...UINameConst.MaskView,
    showLoading: true,
    // A promise that never settles keeps the view loading for as long as the scene lasts. The
    // spread leaves the shared MaskView entry as it is.
    view: () => new Promise<never>(() => {}),
  };
  FGUIManager.ins.createOrOpenPanel(never);
  await until("加载中……");
});

export const debugLayer = onStage(() => {
  ground();
  zvCfg.debugLayer = true;
  Debug.init();
  Debug.creatTest("调试", 900, 180);
  Debug.debugStateChange();
  FlyIcon.fly({
    iconUrl: "dynamic/sign/coin.png",
    startPoint: { x: 540, y: 1400 },
    endPoint: { x: 700, y: 100 },
    quantity: 120,
  });
});
