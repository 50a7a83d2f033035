/*
 * Shows the treasure tree and the windows reached from it. atTree prepares the player, jumps to
 * the main view, waits until it is active and then runs the scene's script. The preparation goes
 * through VQLingBaoMgr before the jump, so the view opens on the finished state. Scenes that tap
 * nothing but words use the shorter form, after.
 */
import { stage, tapText } from "../../engine";
import { FGUIManager, UINameConst } from "../src/manager/FGUI";
import { JumpView } from "../src/module/jump/JumpView";
import { VQLingBaoMgr } from "../src/module/VQLingBao/VQLingBaoMgr";
import { openDevelop, openTips } from "../src/module/VQLingBao/lingbaoLook";
import { FGUITipsManager } from "../src/module/Tips/FGUITipsManager";
import { film, type GameOptions, inGame, play, until } from "./scene";

const TREE = 1220;
const RICH: GameOptions = {
  shipGrade: 60,
  cLv: 17,
  lingbao: [5001, 5004, 5002, 5003, 5005, 5007, 5008, 5009, 5010, 5011],
  stock: { MONEY: 900_000, 635: 900, 2545: 120, 5501: 40, 5503: 20, 5512: 70, 5506: 60 },
};

/** Five stars for the first, whose next step is a better quality; some places stay free. */
async function furnish(): Promise<void> {
  const mgr = VQLingBaoMgr.ins;
  // The star level is read anew on each round, and the loop ends only at 105 or more. The stock in
  // RICH therefore has to cover all the steps up to there.
  while (mgr.getLingBaoStarLv(5001) < 105) {
    mgr.sendLingBaoStarupMsg(5001);
    await play(100);
  }
  for (const slot of [1, 2, 11]) mgr.sendSlotLvupMsg(slot, 0);
  mgr.sendLingBaoBattleMsg(1, 5010, 0);
  mgr.sendLingBaoBattleMsg(1, 5011, 0);
  await play(300);
}

const atTree = (script = async () => {}, options = RICH) =>
  inGame(async () => {
    // Compared by identity, not by content: another options object skips furnish() even if its
    // values are the same. That is how lingbaoNone starts without upgrades or placed items.
    if (options === RICH) await furnish();
    JumpView.jump(TREE);
    await until(() => FGUIManager.ins.getActivePanel(UINameConst.VQLingBaoMainView.uiName));
    await play(900);
    await script();
  }, options);

const after = (...words: string[]) =>
  atTree(async () => {
    for (const word of words) {
      // Each word may belong to a window opened by the word before it, so it is awaited before the
      // tap.
      await until(word);
      tapText(word);
      await play(800);
    }
  });

export const VQLingBaoMainView = atTree();
export const lingbaoNone = atTree(async () => {}, { shipGrade: 26, cLv: 8 });
export const lingbaoGifts = after("礼包");
export const VQLingBaoRecView = after("搭配");
export const VQLingBaoBagLvView = atTree(async () => {
  // Seven level-ups are sent before the window is opened by its word, so it is first drawn with
  // their result.
  for (let level = 0; level < 7; level++) {
    VQLingBaoMgr.ins.sendTujianLvUp();
    await play(100);
  }
  tapText("图鉴");
  await play(2500);
});
export const lingbaoPresets = after("方案一");
export const VQLingBaoPresetNameView = atTree(async () => {
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQLingBaoPresetNameView, { args: 2 });
  await play(700);
});
/** In mid-air, with its places ringed. */
export const lingbaoCarried = atTree(async () => {
  // The press is never released, which keeps the item carried. The pointer goes from (144, 1600)
  // to (400, 900) in three moves rather than in one jump.
  stage.input.press(144, 1600);
  for (const y of [1500, 1200, 900]) stage.input.move(400, y);
  await play(200);
});
export const VQTipsLingBaoView = atTree(async () => {
  // The level is read from the manager when the script runs, after furnish() has brought 5001 to
  // at least 105.
  openTips({ cfgId: 5001, starLv: VQLingBaoMgr.ins.getLingBaoStarLv(5001), showBtns: true });
  await play(800);
});
export const VQTipsLingBaoFragmentView = atTree(async () => {
  FGUITipsManager.ins.showVQTips(5512);
  await play(800);
});
export const VQLingBaoLvupView = atTree(async () => {
  openDevelop(0, { slot: 1, cfgId: 5001 });
  await play(2500);
});
export const VQLingBaoStarupView = atTree(async () => {
  openDevelop(1, { slot: 1, cfgId: 5001 });
  await play(2500);
});
export const VQLingBaoAdvanceSuccessView = atTree(async () => {
  // Relies on furnish(): at its level 5001 is due for a better quality, and the word awaited next
  // belongs to that step.
  openDevelop(1, { slot: 1, cfgId: 5001 });
  await until("进阶");
  await play(600);
  tapText("进阶");
  await until(() => FGUIManager.ins.getActivePanel(UINameConst.VQLingBaoAdvanceSuccessView.uiName));
  await play(2600);
});
export const lingbaoOneKey = atTree(async () => {
  tapText("一键升级");
  await film(8, 120);
});
