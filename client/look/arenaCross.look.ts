import { tap, tapText } from "../../engine";
import { DC } from "../src/manager/DataCenter";
import { FGUIManager, UINameConst } from "../src/manager/FGUI";
import { JumpView } from "../src/module/jump/JumpView";
import { type GameOptions, inGame, play, settle, until } from "./scene";

/** The title from which the terrace is open. */
const READY = { cLv: 15 };

const onTerrace = (words: string[], options?: GameOptions, then = async () => {}) =>
  inGame(
    async () => {
      JumpView.jump(1339);
      await until(() => FGUIManager.ins.getActivePanel(UINameConst.VQArenaCrossMainView.uiName));
      await until(() => DC.selfVo.jjcData.rank > 0);
      await play(1500);
      for (const word of words) {
        await until(word);
        await settle();
        tapText(word);
        await play(700);
      }
      await then();
    },
    { ...READY, ...options },
  );

export const VQArenaCrossMainView = onTerrace([]);
export const VQArenaCrossRankView = onTerrace(["座次"]);
export const terraceShop = onTerrace(["商店"], { stock: { 242: 200 } });
export const VQArenaCrossLogView = onTerrace(["战报"]);
export const VQArenaCrossRewardView = onTerrace(["奖励"]);
export const terraceAchievements = onTerrace(["奖励", "成就"]);
export const VQArenaCrossFightSettlementView = onTerrace([], {}, async () => {
  const windows = FGUIManager.ins;
  const page = windows.getActivePanel(UINameConst.VQArenaCrossMainView.uiName);
  if (!page) throw new Error("the terrace is closed");
  tapText(/^第\d+席$/);
  const { ui } = await until(() => windows.getActivePanel(UINameConst.VQCombat.uiName));
  while (!windows.getActivePanel(UINameConst.VQArenaCrossFightSettlementView.uiName)) {
    if (!ui.isDisposed && !ui.m_btn_skip.grayed) tap(ui.m_btn_skip);
    await play(1000);
  }
  await play(1200);
});
