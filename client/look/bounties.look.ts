import { JumpView } from "../src/module/jump/JumpView";
import { tap } from "../../engine";
import { FGUIManager, UINameConst } from "../src/manager/FGUI";
import { MonsterRewardExploreMapInfo } from "../message/game/MonsterRewardMsg";
import { showMonsterRewardSettlement } from "../src/module/combat/manager/FGFightMonsterReward";
import { VQDailyWantedMgr } from "../src/module/VQDailyWanted/VQDailyWantedMgr";
import { film, type GameOptions, inGame, play, settle, until } from "./scene";

const WANTED = 1226;

const atBoard = (options?: GameOptions, then = async () => {}) =>
  inGame(async () => {
    JumpView.jump(WANTED);
    await until(() => FGUIManager.ins.getActivePanel(UINameConst.VQDailyWantedView.uiName));
    await settle();
    await play(900);
    await then();
  }, options);

const board = () => FGUIManager.ins.getActivePanel(UINameConst.VQDailyWantedView.uiName)!;

export const VQDailyWantedView = atBoard({ stock: { 208: 8 } });
export const VQDailyWantedTipsView = atBoard({ stock: { 208: 8 } }, async () => {
  tap(board().ui.m_boss);
  await play(600);
});
export const bountyDone = inGame(
  async () => {
    JumpView.openNamed("VQDailyWantedView", 1);
    await until("擒获");
    await settle();
    for (const cell of board().ui.m_list_monster.cells) {
      tap(cell.m_btn_fight);
      await play(900);
      FGUIManager.ins.closePanel(UINameConst.VQGetRewardView.uiName);
      await play(600);
    }
  },
  { stock: { 208: 8 } },
);
export const bountyOpening = inGame(async () => {
  JumpView.jump(WANTED);
  await film(8, 60);
});
/** A boss pays at the board, not here. */
export const bountyWon = atBoard({ stock: { 208: 8 } }, async () => {
  showMonsterRewardSettlement({ win: true, reward: [] });
  await play(1500);
});
export const bountyClaim = atBoard({ stock: { 208: 8 } }, async () => {
  VQDailyWantedMgr.ins.refeshCurOneDaliyData(
    MonsterRewardExploreMapInfo.with({ geoId: 1, groupId: 1, finishIds: [1, 2, 3, 4] }),
  );
  VQDailyWantedMgr.ins.lastLand = 1;
  board().refresh();
  await play(600);
});
export const bountyRanking = atBoard(undefined, async () => {
  tap(board().ui.m_btn_rank);
  await play(2000);
});
