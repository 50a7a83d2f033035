/*
 * Takes a guild member to the technology page and plays it there, with each scene differing only
 * in the words it taps. atTable waits for the active sciences, gives him the president's post,
 * jumps to the page and then taps the words in order, with a pause after each.
 */
import { tapText } from "../../engine";
import { eUnionJob } from "../message/enums";
import { FGUIManager, UINameConst } from "../src/manager/FGUI";
import { JumpView } from "../src/module/jump/JumpView";
import { VQGuildMgr } from "../src/module/VQGuild/VQGuildMgr";
import { VQGuildScienceMgr } from "../src/module/VQGuildTechnology/VQGuildScienceMgr";
import { inGame, play, until } from "./scene";

const SCIENCE = 1270;
const MEMBER = { cLv: 12, shipGrade: 40, inGuild: true, stock: { 232: 300 } };
const views = UINameConst;

const atTable = (words: string[] = []) =>
  inGame(async () => {
    await until(() => VQGuildScienceMgr.ins.activeScienceIds.length > 0);
    const { selfUserData } = VQGuildMgr.ins;
    // Set before the jump, so the page already finds him as president when it opens.
    if (selfUserData) selfUserData.position = eUnionJob.president;
    JumpView.jump(SCIENCE);
    await until(() => FGUIManager.ins.getActivePanel(views.VQGuildTechnologyMainView.uiName));
    await play(900);
    for (const word of words) {
      tapText(word);
      await play(700);
    }
  }, MEMBER);

export const VQGuildTechnologyMainView = atTable();
export const scienceBattle = atTable(["战斗"]);
/** To be researched; to be learned; being learned. */
export const VQGuildTechnologyDesc = atTable(["厚鞋底"]);
export const scienceToLearn = atTable(["热炕头"]);
export const scienceLearning = atTable(["热炕头", "学习"]);
