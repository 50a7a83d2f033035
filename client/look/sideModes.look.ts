/*
 * Pictures the crack in the ground, the side tower, the treasure pot and the contest. Some scenes
 * play through the server, by jumps, taps and dig commands; others hand a view a table row, a
 * hand-made loot or a made-up state of the maze. The contest scenes put a rival into the manager
 * first, because the views read him from there.
 */
import { placeOfText, tapText } from "../../engine";
import { eCmdType } from "../message/commands";
import { DeputyGS2C } from "../message/game/DeputyGS2C";
import { EquipGS2C } from "../message/game/EquipGS2C";
import { InventoryAddGS2C } from "../message/game/Inventory";
import { OtherDataGS2C } from "../message/game/OtherDataGS2C";
import { toJson } from "../message/json";
import { DC, GSMIns } from "../src/manager/DataCenter";
import { E } from "../src/manager/E";
import { EventName } from "../src/manager/EventName";
import { FGUIManager, UINameConst } from "../src/manager/FGUI";
import { JumpView } from "../src/module/jump/JumpView";
import { layoutOf } from "../src/module/VQExploreSideTower/rules";
import { VQTreasureBattleMgr } from "../src/module/VQTreasureBattle/VQTreasureBattleMgr";
import { VQDifengEventTbl, VQExploreSideFBTbl, VQTreasureCompetitionTbl } from "../src/tbl";
import { dropPrompts, film, inGame, play, settle, until, viewScene } from "./scene";

/**
 * Rows of the jump table, matched to their names by position: keep both lists in the same order.
 */
const [POT, TOWER, CRACK, CONTEST] = [1254, 1256, 1257, 1276];
const DIGS_TO_LAYER_7 = 42;
const player = { cLv: 14, stock: { 214: 80, 412: 8, 112: 3, POWER: 120 } };

/**
 * Each word is waited for and the screen settled before the tap, so a word may appear as late as
 * it likes. The longer `play` comes once, after the last tap. For "品质礼" and "灵兽" the second wait
 * covers the opening of the first.
 */
const after = (jump: number, words: string[], then = async () => {}) =>
  inGame(async () => {
    JumpView.jump(jump);
    for (const word of words) {
      await until(word);
      await settle();
      tapText(word);
    }
    await play(900);
    await then();
  }, player);

/**
 * Opens an event's view straight from its table row, so the player need not have dug the event up.
 */
const eventScene = (name: keyof typeof UINameConst, id: number) =>
  inGame(async () => {
    JumpView.openNamed(name, VQDifengEventTbl.getCfg(id));
    await play(2200);
  }, player);

export const crackDig = after(CRACK, []);
export const crackBreak = after(CRACK, [], async () => {
  // The three digs are sent without a pause, and filming starts at once to catch the ground
  // breaking. The picture is cut to the strip of screen from y 300 to 1500.
  for (let dig = 0; dig < 3; dig++) GSMIns.send(eCmdType.waNew, [1]);
  await film(8, 170, { x: 0, y: 300, width: 1080, height: 1200 });
});
export const crackEvents = inGame(async () => {
  // All digs are sent before the crack is opened. What they prompt is dropped after settling, so
  // that it does not lie over the view.
  for (let dig = 0; dig < DIGS_TO_LAYER_7; dig++) GSMIns.send(eCmdType.waNew, [1]);
  await settle();
  dropPrompts();
  JumpView.jump(CRACK);
  await until("地下见闻");
  await settle();
  // The text is asked for once more after settling, now by its place, since the tap below needs a
  // place to aim at.
  await until(() => placeOfText("地下见闻"));
  tapText("地下见闻");
  await play(900);
}, player);
export const crackChest = after(CRACK, ["宝箱"]);
export const crackLands = after(CRACK, ["各地裂缝"]);
export const VQDiFengDiscoveryEventsView = eventScene("VQDiFengDiscoveryEventsView", 3);
export const VQDiFengEventView = eventScene("VQDiFengEventView", 9);
export const VQDiFengFightView = eventScene("VQDiFengFightView", 2);
export const VQDiFengSelectArtifactView = eventScene("VQDiFengSelectArtifactView", 7);
export const VQDiFengGhostMarketView = eventScene("VQDiFengGhostMarketView", 6);
export const VQDiFengGhostMarketShopView = eventScene("VQDiFengGhostMarketShopView", 6);
export const VQDiFengDiscoverGouTouJinView = eventScene("VQDiFengDiscoverGouTouJinView", 1);
export const VQDialog2View = viewScene("VQDialog2View", 5702);

export const sideTower = after(TOWER, []);
export const sideTowerRanks = after(TOWER, ["排行"]);
export const VQExploreSideFBView = after(TOWER, ["进入"], () => play(600));
export const sideMazeWithBox = after(TOWER, ["进入"], async () => {
  const maze = VQExploreSideFBTbl.getCfg(130);
  const view = await until(() =>
    FGUIManager.ins.getActivePanel(UINameConst.VQExploreSideFBView.uiName),
  );
  // Without the row the scene ends early, and the picture shows the view as the tap opened it.
  if (!maze) return;
  // Turns the open view to maze 130, whatever maze the tap led to.
  view.onEnable([130]);
  const nodes = Object.entries(layoutOf(maze));
  // All nodes but the last four, in the layout's order, get status 1. With 20 nodes, numbers 0 to
  // 15 get 1 and 16 to 19 get 0; with four or fewer, all get 0.
  const event = Object.fromEntries(
    nodes.map(([xy, { type }], at) => [xy, { type, status: Number(at < nodes.length - 4) }]),
  );
  // The made-up state reaches the view by the event alone; the server is not told of it and keeps
  // its own.
  E.ins.event(EventName.VQ_EXPLORE_SIDE_FB_DATA_INIT, [
    130,
    { event, isOver: false, isReward: false },
  ]);
  await play(900);
});
export const VQExploreSideFBEditView = viewScene("VQExploreSideFBEditView", 130);

export const treasurePot = after(POT, []);
export const treasurePotPets = after(POT, ["品质礼", "灵兽"]);
export const treasurePotRising = after(POT, ["升级"]);
export const treasurePotBurst = inGame(async () => {
  // One of each kind of loot: counted items go in through `addItem`, a pet and a piece of
  // equipment straight into their lists.
  const loot = new InventoryAddGS2C();
  loot.addItem(301, 1);
  loot.addItem(501, 5);
  loot.deputyArr.push(DeputyGS2C.with({ cfgId: 10102 }));
  loot.equipArr.push(EquipGS2C.with({ cfgId: 401140 }));
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQSlotExploreAwardShowView, {
    args: loot,
    completeCallback: (view) => view.refresh(),
  });
  await film(4, 250);
}, player);
export const treasureContest = after(CONTEST, []);
/**
 * `settledContest` is called here, above its own text. That works because it is a function
 * declaration; as a `const` arrow it would throw while the module loads.
 */
export const VQTreasueBattleSettlementView = settledContest(true);
export const treasureContestLost = settledContest(false);
export const treasureRival = inGame(async () => {
  // The rival must be in place before the jump, so that the view finds him when it opens.
  meetRival();
  JumpView.jump(CONTEST);
  await play(900);
}, player);

/** The server knows of no contest, so the view asks nothing, and the scene brings the reward. */
function settledContest(isWon: boolean) {
  return inGame(async () => {
    meetRival();
    // The view's class is loaded first, so that its request can be replaced on the prototype
    // before an instance opens and sends it.
    const kind = await UINameConst.VQTreasueBattleSettlementView.view?.();
    if (kind) kind.prototype["sendRewardGet"] = () => {};
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQTreasueBattleSettlementView, { args: isWon });
    const { uiName } = UINameConst.VQTreasueBattleSettlementView;
    const view = await until(() => FGUIManager.ins.getActivePanel(uiName));
    const { victoryReward, failureReward } = VQTreasureCompetitionTbl.rows[0];
    const loot = new InventoryAddGS2C();
    // A number as key means an item, a string a currency: `[301, 2]` would go to `addItem`,
    // `["GOLD", 50]` to `addCurrency`.
    for (const [key, count] of isWon ? victoryReward : failureReward)
      if (typeof key === "number") loot.addItem(key, count);
      else loot.addCurrency(key, count);
    // The callback takes the loot as JSON text, hence `toJson`. The brackets reach a member that
    // the type does not offer openly.
    view["endDataCB"](toJson(loot));
    await play(3500);
  }, player);
}

function meetRival(): void {
  // The rival is a copy of the player himself, so this can run only when he is logged in.
  const rival = new OtherDataGS2C().copydata(DC.selfVo);
  Object.assign(VQTreasureBattleMgr.ins, { rival, waiting: VQTreasureCompetitionTbl.getCfg(1) });
}
