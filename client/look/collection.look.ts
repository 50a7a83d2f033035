/*
 * Stages the collection cabinet with its pages and tips, and one scene of the god idols. The
 * cabinet scenes go through atCabinet, which jumps there, waits for the main panel and then runs a
 * script, so a script can count on that panel being active. onPage is the short form for a script
 * that only taps a tab. Scripts move on by tapping shown texts, by opening a panel directly or by
 * sending a request through the data manager, and then give the view time to catch up. The drag at
 * the end works the pointer step by step instead.
 */
import { stage, tap, tapText } from "../../engine";
import { FGUIManager, UINameConst } from "../src/manager/FGUI";
import { JumpView } from "../src/module/jump/JumpView";
import { VQBigWorldMapMgr } from "../src/module/VQBigWorld/VQBigWorldMapMgr";
import { VQCollectionDataMgr } from "../src/module/VQCollection/VQCollectionDataMgr";
import { membersNamed } from "../src/module/VQNoviceGuide/data/guideScreens";
import { VQCollectionMgr } from "../src/module/VQCollection/VQCollectionMgr";
import { film, type GameOptions, holdTime, inGame, play, until } from "./scene";

const CABINET = 1221;
const IDOLS = 1330;
const OFFERING = 117;

/**
 * Called with nothing it shows the plain cabinet. The options go on to inGame untouched, so a
 * scene that wants only options still has to pass an empty script first.
 */
const atCabinet = (script = async () => {}, options: GameOptions = {}) =>
  inGame(async () => {
    JumpView.jump(CABINET);
    await until(() => FGUIManager.ins.getActivePanel(UINameConst.VQCollectionMainView.uiName));
    await play(900);
    await script();
  }, options);

const onPage = (tab: string) =>
  atCabinet(async () => {
    tapText(tab);
    await play(900);
  });

const ownPieces = () => VQCollectionDataMgr.ins.getAllCollection();

export const VQCollectionMainView = atCabinet();
export const collectionNone = atCabinet(async () => {}, {
  player: "created",
  shipGrade: 15,
  cLv: 5,
});
/** His pieces lie on a shelf that is not in use. */
export const collectionShelves = atCabinet(async () => {
  VQCollectionDataMgr.sendChangePreset(2);
  await play(900);
});
export const VQCollectionTalentView = onPage("天赋");
export const VQCollectionAtlasListView = onPage("图鉴");
export const VQCollectionDecomposeView = atCabinet(async () => {
  tapText("分解");
  await play(600);
  tapText("精品");
  await play(600);
});
export const VQCollectionTipsView = atCabinet(async () => {
  const { ins } = VQCollectionDataMgr;
  const laid = ins.getMyPresetCollection()[2];
  // Looks for a second piece of the same type as the laid one. The id check keeps the laid piece
  // from matching itself; when no twin is owned, the tip falls back to comparing the laid piece
  // with itself.
  const twin = ownPieces().find(
    ({ id, cfgId }) => id !== laid.id && VQCollectionMgr.isSameType(cfgId, laid.cfgId),
  );
  VQCollectionMgr.showTips({
    collectionInfo: twin ?? laid,
    compareInfo: laid,
    showBtn: true,
    showShare: true,
    showLock: true,
  });
  await play(700);
});
export const collectionTip = atCabinet(async () => {
  VQCollectionMgr.showTips({
    collectionInfo: VQCollectionDataMgr.ins.getMyPresetCollection()[0],
    showShare: true,
    showLock: true,
  });
  await play(700);
});
export const VQCollectionGetNewView = atCabinet(async () => {
  // Picks the first piece not yet identified, since the text awaited below belongs to a piece
  // still under its layer of earth.
  const piece = ownPieces().find(({ isIdentify }) => !isIdentify);
  VQCollectionMgr.showGetNewTips(piece?.id ?? "");
  await until("盖着一层土，看不真切");
  await play(900);
});
export const collectionIdentified = atCabinet(async () => {
  tapText("待鉴定");
  await until("点击空白处收好");
  await play(1500);
});
export const VQCollectionSpeedUpView = atCabinet(async () => {
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQCollectionSpeedUpView, { args: { x: 4, y: 5 } });
  await play(700);
});
export const VQCollectionTalentUpView = atCabinet(async () => {
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQCollectionTalentUpView, { args: 131 });
  await play(900);
});
export const VQCollectionAtlasLvView = atCabinet(async () => {
  VQCollectionDataMgr.sendAtlasLvUp(1);
  // Leaves the level-up request a moment to be answered before the panel for the same atlas opens.
  await play(200);
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQCollectionAtlasLvView, { args: 1 });
  await play(900);
});

/** One of the first land's idols has just been woken. */
export const VQGodIdolMainView = inGame(
  async () => {
    VQBigWorldMapMgr.ins.goMapByEvtId(OFFERING);
    // until hands back the first truthy result, so tip is the opened panel itself and its button
    // can be tapped without a second lookup.
    const tip = await until(() =>
      FGUIManager.ins.getActivePanel(UINameConst.VQBigWorldSacrificeTip.uiName),
    );
    await play(600);
    tap(tip.ui.m_comp_btn.m_btn_gogogo);
    await until("拜一拜");
    // Clears the panels left over from the offering, so that the idol page opens without them.
    FGUIManager.ins.closeAllPanel();
    await play(600);
    JumpView.jump(IDOLS);
    await until(() => FGUIManager.ins.getActivePanel(UINameConst.VQGodIdolMainView.uiName));
    await play(1800);
  },
  { stock: { 751: 8 } },
);

/** A piece lifts out of the bag, shows where it fits, and snaps. */
export const collectionDrag = atCabinet(async () => {
  const deck = FGUIManager.ins.getActivePanel(UINameConst.VQCollectionMainView.uiName)!.ui;
  const [board, bag] = await until(() => {
    const found = ["board", "bag"].map((name) => membersNamed(deck, name).at(0));
    // Yields false while either member is missing, which keeps until polling, and the pair itself
    // once both exist. The destructuring above relies on getting board and bag in that order.
    return found.every((one) => one !== undefined) && found;
  });
  // Both points are converted to global coordinates, because the bag and the board have their own
  // origins while the pointer works on the stage.
  const from = bag.localToGlobal(580, 100);
  // Aims 5 cells of 116 across and 1.7 down, which is (580, 197.2) inside the board.
  const over = board.localToGlobal(5 * 116, 1.7 * 116);
  holdTime();
  stage.input.press(from.x, from.y);
  stage.input.move(from.x, from.y - 60);
  // Half way between the two points: from (500, 1600) to (700, 600) it would be (600, 1100).
  stage.input.move((from.x + over.x) / 2, (from.y + over.y) / 2);
  await play(60);
  await film(1, 60);
  // The piece is held over the board and filmed before the release, since the preview of where it
  // fits exists only while it is being dragged.
  stage.input.move(over.x, over.y);
  await film(2, 60);
  stage.input.release(over.x, over.y);
  await film(5, 90);
});
