/*
 * Brings the activity pages and the play hub into view, one scene to an export. Scenes of a
 * position go through `atPosition`, which waits for the hall, opens its page and lets it come to
 * rest before further taps. The server day decides what is open, so position, day and index have
 * to be changed together.
 */
import { festivalNames } from "../../art/scenes/places/festivals";
import { grid, image, shape, tapText, uiRoot } from "../../engine";
import { FGUIManager, UINameConst } from "../src/manager/FGUI";
import { JumpView } from "../src/module/jump/JumpView";
import { openInstruction } from "../src/module/VQActivity/page/ActivityPage";
import { VQActivityManager } from "../src/module/VQActivity/VQActivityManager";
import { VQActivity1Tbl } from "../src/tbl";
import { inGame, onStage, play, settle, until, viewScene } from "./scene";

/** The row of `VQGamePanel` of the street. */
const ACTIVITIES = 1236;

/** On a day of the server on which the position is open. */
const atPosition = (pos: number, serverDay = 1, index = 0, then = async () => {}) =>
  inGame(
    async () => {
      // `openActivity` comes only after the hall of the position can be found, as the game may
      // still be loading it.
      await until(() => VQActivityManager.ins.getHall(pos));
      VQActivityManager.ins.openActivity(pos, undefined, null, null, index);
      await settle();
      await play(900);
      // Runs last, so that the words it taps are already on the page.
      await then();
    },
    { serverDay },
  );

export const festivals = onStage(async () => {
  // Pairs of name and picture, which `Object.fromEntries` turns into the grid's named children
  // `m_0`, `m_1` and so on.
  const cells = festivalNames.map((name, i) => [
    `m_${i}`,
    image(`dynamic/activity/${name}/bg.png`, { width: 260, height: 197 }),
  ]);
  uiRoot.addChild(shape("#1B4055", { inset: 0 }).create());
  // Four pictures of 260, three gaps of 6 and a padding of 4 on both sides make a row 1066 wide.
  uiRoot.addChild(grid({ columns: 4, gap: 6, padding: 4 }, Object.fromEntries(cells)).create());
  await settle();
});

export const VQActivityEntranceView = inGame(
  async () => {
    JumpView.jump(ACTIVITIES);
    await until(() => FGUIManager.ins.getActivePanel(UINameConst.VQActivityEntranceView.uiName));
    await play(900);
  },
  { serverDay: 1 },
);
export const activityShop = atPosition(104);
export const activityRanks = atPosition(107, 4);
export const activityDeals = atPosition(101);
/**
 * Position 107 holds several pages; the third argument picks one by its index, here 2.
 */
export const competeGuilds = atPosition(107, 1, 2);
export const VQActivityCompeteRankDescView = atPosition(107, 1, 2, async () => {
  tapText("奖励说明");
  await play(900);
});
export const competePets = atPosition(107, 4, 1);
export const VQCompeteRank2RewardView = atPosition(107, 4, 1, async () => {
  tapText("奖励一览");
  await play(900);
});
export const competeTasks = atPosition(107, 1, 3);

/** The bonfires burn from day 50 on. */
const BONFIRES = 102;
/**
 * Day 50 is the earliest that works here; a lower one would come before the bonfires.
 */
export const activityBonfire = atPosition(BONFIRES, 50);
export const VQActivityReLiDonateView = atPosition(BONFIRES, 50, 0, async () => {
  tapText("添柴");
  await until("火势 0");
  await play(600);
});
export const VQPlayInstructionView = inGame(async () => {
  // Row 120 must exist: the `!` checks nothing when it runs, and a missing row would throw here.
  openInstruction(VQActivity1Tbl.getCfg(120)!.desc!, "活动说明");
  await play(900);
});
export const VQActivityPushView = viewScene("VQActivityPushView", [1, 2]);
export const VQActivityXinChunPushView = viewScene("VQActivityXinChunPushView", [4]);
/** 玩法 from the bottom bar. */
export const playHub = inGame(async () => {
  tapText("玩法");
  await until("闲趣");
  await play(900);
});
export const playHubList = inGame(async () => {
  tapText("玩法");
  await until("冒险");
  await play(900);
  // The second tap needs the list that the first one opened, hence the wait for its word before
  // it.
  tapText("冒险");
  await until("灵兽塔");
  await play(600);
});
