/*
 * Opens the guild's mine in a running game and leads it to its dispatch views by tapping words as
 * a player would, with no state written by hand. onMountain brings each scene to the open page and
 * then runs its step; search and send are the pieces those steps are put together from. Sending to
 * 派灵兽 comes after a search here, while 合挖 is sent to without one.
 */
import { tapText } from "../../engine";
import { DC } from "../src/manager/DataCenter";
import { FGUIManager, UINameConst } from "../src/manager/FGUI";
import { JumpView } from "../src/module/jump/JumpView";
import { film, inGame, play, until } from "./scene";

const MINE = 1269;
const MEMBER = { cLv: 12, shipGrade: 40, inGuild: true, stock: { 232: 300 } };
const views = UINameConst;

const page = () => until(() => FGUIManager.ins.getActivePanel(views.VQGuildMineView.uiName));

const onMountain = (then = async () => {}) =>
  inGame(async () => {
    // The jump waits for this, as the list is empty until the mines have come.
    await until(() => Object.keys(DC.unionMineDataIns.unionMineList).length > 0);
    JumpView.jump(MINE);
    await page();
    await until("寻宝");
    await play(900);
    await then();
  }, MEMBER);

const search = async () => {
  tapText("寻宝");
  await play(2000);
};

const send = async (word: string) => {
  // The word must be on screen before the tap; 派遣 then shows that the dispatch view is up.
  await until(word);
  tapText(word);
  await until("派遣");
  await play(700);
};

export const VQGuildMineView = onMountain();
export const mineSearched = onMountain(async () => {
  tapText("寻宝");
  await film(8, 200);
});
export const VQGuildMineTips2 = onMountain(async () => {
  FGUIManager.ins.createOrOpenPanel2(views.VQGuildMineTips2);
  await play(600);
});
export const VQGuildMineDispatchView1 = onMountain(async () => {
  await search();
  await send("派灵兽");
});
export const VQGuildMineDispatchView3 = onMountain(async () => {
  await send("合挖");
});
export const VQGuildMineDispatchView2 = onMountain(async () => {
  await search();
  await send("派灵兽");
  tapText("派遣");
  await play(1500);
});

/** Pets at work, at the gate too. */
export const mineDug = onMountain(async () => {
  await send("合挖");
  tapText("派遣");
  await play(900);
  // Closed so that the search which follows taps the mine's page.
  FGUIManager.ins.closePanel(views.VQGuildMineDispatchView2.uiName);
  await search();
  await send("派灵兽");
  tapText("派遣");
  await play(900);
  FGUIManager.ins.closePanel(views.VQGuildMineDispatchView2.uiName);
  await play(2500);
});
