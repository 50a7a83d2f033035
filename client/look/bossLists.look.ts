import { tap, tapText } from "../../engine";
import { E } from "../src/manager/E";
import { EventName } from "../src/manager/EventName";
import { FGUIManager, UINameConst } from "../src/manager/FGUI";
import { VQBossTowerMgr } from "../src/module/VQBossTower/VQBossTowerMgr";
import { VQBossWantedMgr } from "../src/module/VQBossWanted/VQBossWantedMgr";
import { film, type GameOptions, inGame, play, until } from "./scene";

const hunter: GameOptions = { cLv: 12, shipGrade: 36, stock: { 209: 4 } };

const openWanted = async () => {
  E.ins.event(EventName.VQ_OPEN_OR_CLOSE_BOSS_WANTED_VIEW, [true]);
  const view = await until(() =>
    FGUIManager.ins.getActivePanel(UINameConst.VQBossWantedView.uiName),
  );
  await play(700);
  return view;
};

export const VQBossWantedView = inGame(async () => {
  VQBossWantedMgr.ins.record.beaten.push(1, 2);
  const { ui } = await openWanted();
  tap(ui.m_list.cells[1].m_btn_info);
  await play(100);
}, hunter);

export const VQBossTowerView = inGame(async () => {
  VQBossTowerMgr.ins.record.beaten.push(1, 2);
  E.ins.event(EventName.VQ_OPEN_OR_CLOSE_BOSS_TOWER_VIEW, [true]);
  await until(() => FGUIManager.ins.getActivePanel(UINameConst.VQBossTowerView.uiName));
  await play(700);
}, hunter);

/** From the notice into his room, up to the fight. */
export const wantedHunt = inGame(async () => {
  await openWanted();
  tapText("挑战");
  await until(() => !FGUIManager.ins.getActivePanel(UINameConst.VQBossWantedView.uiName));
  await film(12, 500);
}, hunter);
