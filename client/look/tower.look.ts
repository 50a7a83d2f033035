/*
 * Stages the pet tower, from its first view to a battle and the climb after it. `inTower` jumps
 * there, taps the given words one after another, makes sure the tower view is active and then runs
 * the scene's last step. The scenes differ in their words, in the layer or stock they start with
 * and in that step.
 */
import { tap, tapText } from "../../engine";
import { FGUIManager, UINameConst } from "../src/manager/FGUI";
import { JumpView } from "../src/module/jump/JumpView";
import { PetTowerTbl } from "../src/tbl";
import { film, type GameOptions, inGame, play, settle, until } from "./scene";

const TOWER = 1242;

const inTower = (words: string[], options?: GameOptions, then = async () => {}) =>
  inGame(async () => {
    JumpView.jump(TOWER);
    for (const word of words) {
      await until(word);
      await settle();
      tapText(word);
      await play(600);
    }
    // Comes after the words, so it also has to hold for scenes whose words have opened a window or
    // a battle over the tower.
    await until(() => FGUIManager.ins.getActivePanel(UINameConst.VQPetTowerView.uiName));
    await play(600);
    await then();
  }, options);

export const VQPetTowerView = inTower([]);
export const towerClimbed = inTower([], { petTowerLayer: 4 });
export const towerTop = inTower([], { petTowerLayer: 60 });
export const towerRanking = inTower(["排行"], { petTowerLayer: 4 });
export const towerShop = inTower(["商店"], { stock: { 239: 100 } });
export const VQPetTowerDeploy = inTower(["布阵", "一键上阵"]);
export const VQPetTowerReward = inTower(["首通"], { petTowerLayer: 2 });

export const VQPetTowerFight = inTower([], { petTowerLayer: 1 }, async () => {
  const args = { currIndex: 2, cfg: PetTowerTbl.getAllCfg()[1] };
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQPetTowerFight, { args });
  await until("开战");
});

export const VQPetTowerTreasure = inTower([], { petTowerLayer: 9 }, async () => {
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQPetTowerTreasure, { args: { layer: 3 } });
  const { ui } = await until(() =>
    FGUIManager.ins.getActivePanel(UINameConst.VQPetTowerTreasure.uiName),
  );
  await play(600);
  tap(ui.m_box_buff0.m_btn_sure);
  await play(900);
});

export const towerBattle = inTower(["布阵", "一键上阵", "出战", "开战"], {}, () => play(2500));

export const towerClimbing = inTower(["布阵", "一键上阵", "出战", "开战"], {}, async () => {
  const { VQFightSettlementView: settlement, VQCombat: battle } = UINameConst;
  const windows = FGUIManager.ins;
  const { ui } = await until(() => windows.getActivePanel(battle.uiName));
  // Runs until the settlement window is there. The battle's ui can be disposed before that, so
  // this is checked ahead of the button, and a grayed button is left alone until a later round.
  while (!windows.getActivePanel(settlement.uiName)) {
    if (!ui.isDisposed && !ui.m_btn_skip.grayed) tap(ui.m_btn_skip);
    await play(1000);
  }
  // The settlement has to go first, so that the film shows what lies behind it.
  windows.closePanel(settlement.uiName);
  await film(8, 130);
});
