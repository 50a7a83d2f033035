import { DataCenter } from "../src/manager/DataCenter";
import { FGUIManager, UINameConst } from "../src/manager/FGUI";
import { inGame, play, until } from "./scene";

export const godLucky = inGame(async () => {
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGuildWorldView);
  await until(() => FGUIManager.ins.getActivePanel(UINameConst.VQGuildWorldView.uiName));
  await play(400);
  DataCenter.floatGodLucky();
});
