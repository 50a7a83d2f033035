import { tapText } from "../../engine";
import { FGUIManager, UINameConst } from "../src/manager/FGUI";
import { JumpView } from "../src/module/jump/JumpView";
import { VQMythicalAnimalsUnlockTbl } from "../src/tbl";
import { type GameOptions, inGame, play, settle, until, viewScene } from "./scene";

const BEAST = 1216;
const NOTICES_MS = 1800;
const asleep: GameOptions = { cLv: 12 };
const awake: GameOptions = {
  ...asleep,
  beastStage: 2,
  stock: { 506: 20, 507: 30, 508: 9, 510: 200, GOLD: 3000 },
};

const atShrine = (words: string[], options = awake) =>
  inGame(async () => {
    JumpView.jump(BEAST);
    await until(options.beastStage ? "家园" : "唤醒神兽");
    for (const word of words) {
      await until(word);
      await settle();
      // With luck the last tap has brought something, which is shown first.
      FGUIManager.ins.getActivePanel(UINameConst.VQGetRewardView.uiName)?.onClosePanel();
      await settle();
      tapText(word);
      await play(700);
    }
    await play(NOTICES_MS);
  }, options);

export const VQMythicalAnimalsUnlock = atShrine([], asleep);
export const VQMythicalAnimalsStory = inGame(async () => {
  const [row] = VQMythicalAnimalsUnlockTbl.getAllCfg();
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQMythicalAnimalsStory, { args: [row] });
  await until("知道了");
}, asleep);
export const VQMythicalAnimalsScene = atShrine([]);
export const VQMythicalAnimalsUpgrade = atShrine(["升阶", "升级", "升级"]);
export const beastNextStage = atShrine(["升阶", "下阶预览"]);
export const beastLooks = atShrine(["升阶", "外观"]);
export const beastChange = atShrine(["幻化", "解锁", "前往幻化"]);
export const beastValues = atShrine(["升阶", "属性"], { ...awake, beastStage: 5 });
export const VQMythicalAnimalsUpgradePreview1 = viewScene(
  "VQMythicalAnimalsUpgradePreview1",
  undefined,
  awake,
);
export const VQMythicalAnimalsAwakeView = atShrine(["觉醒", "觉醒十次", "觉醒十次"]);
export const VQMythicalAnimalsSkinView = atShrine(["幻化"]);
export const VQMythicalAnimalsSkinUpgradePreview = atShrine(["幻化", "解锁"]);
export const VQMythicalAnimalsBloodTalent = atShrine([
  "血脉天赋",
  "注入一次",
  "注入一次",
  "注入一次",
]);
export const beastTalents = atShrine(["血脉天赋", "天赋"]);
export const VQMythicalAnimalsTalentNodeInfo = atShrine([
  "血脉天赋",
  "天赋",
  "翻个身",
  "解锁",
  "升级",
  "升级",
  "升级",
]);
export const VQMythicalAnimalsTalentReset = viewScene(
  "VQMythicalAnimalsTalentReset",
  undefined,
  awake,
);
