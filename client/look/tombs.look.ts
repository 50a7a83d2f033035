/*
 * Stages the tomb, the relic sites and the treasure page for a player with the level and stock in
 * `player`. `inTomb` and `inRelics` make the jump, wait until the place is ready, run the scene's
 * own script and let it play out. Scripts either open a window directly or go deeper with `scene`
 * and `journey`, which hand back the active view once it has had time to play. Progress is made
 * both by taps and by commands sent through `GSMIns`.
 */
import { tap, tapText } from "../../engine";
import { eCmdType } from "../message/commands";
import { TombCell } from "../message/enums";
import { DC, GSMIns } from "../src/manager/DataCenter";
import { FGUIManager, UINameConst } from "../src/manager/FGUI";
import { isReachable } from "../src/module/VQAncientTomb/rules";
import { JumpView } from "../src/module/jump/JumpView";
import { VQAncientTombExplorationTbl } from "../src/tbl";
import { dropPrompts, film, type GameOptions, inGame, play, settle, until } from "./scene";

const TOMB = 1244;
const player = { cLv: 14, stock: { 210: 12, 218: 5, 2590: 12, 2591: 3 } };

const inTomb = (then: () => Promise<unknown>, options: GameOptions = player) =>
  inGame(async () => {
    JumpView.jump(TOMB);
    const { VQRoyalCemeteryView: descent } = UINameConst;
    // The jump brings up this window over the tomb. It must be there before it can be closed;
    // closed too early, it would still appear later and cover the scene.
    await until(() => FGUIManager.ins.getActivePanel(descent.uiName));
    FGUIManager.ins.closePanel(descent.uiName);
    await play(500);
    await then();
    await play(900);
  }, options);

const scene = async () => {
  GSMIns.send(eCmdType.enterTomb, [1, 2]);
  const view = await until(() =>
    FGUIManager.ins.getActivePanel(UINameConst.VQAncientTombSceneView.uiName),
  );
  FGUIManager.ins.closePanel(UINameConst.VQGamePlayTutorialView.uiName);
  await play(700);
  // Closed on both sides of the pause: the first call deals with a tutorial that is already open,
  // this one with a tutorial that opens meanwhile.
  FGUIManager.ins.closePanel(UINameConst.VQGamePlayTutorialView.uiName);
  return view;
};

export const VQAncientTombView = inTomb(async () => {}, { ...player, tombMaxLayer: 4 });
export const VQAncientTombSceneView = inTomb(scene);
/** Some way in, with somebody at home. */
export const tombWalked = inTomb(async () => {
  const view = await scene();
  for (let step = 0; step < 14; step++) {
    // Board and run are read anew at each step, as a tap may have changed either.
    const { board } = view;
    const run = DC.tombData!;
    // Takes the first reachable cell, in the order of `blocks`, that holds neither an inhabitant
    // nor a great chest. A cell without an event qualifies too, because its type is undefined.
    // When nothing qualifies, the step only lets time pass, so there are at most 14 taps.
    const next = [...board!.blocks].find(
      ([cell]) =>
        isReachable(board!.layer, run, cell) &&
        run.event[cell]?.type !== TombCell.Inhabitant &&
        run.event[cell]?.type !== TombCell.GreatChest,
    );
    if (next) tap(next[1]);
    await play(400);
  }
});
export const VQAncientTombRewardView = inTomb(async () => {
  const args = VQAncientTombExplorationTbl.getCfg(1)!;
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQAncientTombRewardView, { args });
});
export const VQAncientTombBuyView = inTomb(async () => {
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQAncientTombBuyView);
});
export const VQRoyalCemeteryView = inGame(async () => {
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQRoyalCemeteryView, { args: 0 });
  await until(() => FGUIManager.ins.getActivePanel(UINameConst.VQRoyalCemeteryView.uiName));
  await play(600);
  await film(16, 420);
}, player);

const inRelics = (then: () => Promise<unknown>) =>
  inGame(async () => {
    JumpView.jump(1332);
    await until("探索");
    await play(500);
    await then();
    await play(700);
  }, player);

const journey = async () => {
  // Needs no wait of its own, because `inRelics` has already waited for this very caption.
  tapText("探索");
  const view = await until(() =>
    FGUIManager.ins.getActivePanel(UINameConst.VQRelicsAreaExploreView.uiName),
  );
  // Callers tap 前进 as soon as they get control back, so the pause has to be here.
  await play(3600);
  return view;
};

export const relicSites = inRelics(async () => {});
export const VQRelicsAreaExploreView = inRelics(async () => {
  await journey();
  for (let step = 0; step < 6; step++) {
    tapText("前进");
    await play(2300);
  }
  await play(1500);
});
export const relicsStep = inRelics(async () => {
  await journey();
  tapText("前进");
  await film(10, 180);
});
export const VQRelicsAreaExploreRewardView = inRelics(async () => {
  await journey();
  // Four steps go out as commands, without taps or pauses between them. The settle below comes
  // before `dropPrompts`, so that prompts raised by the answers are dropped as well and do not
  // cover the reward window.
  for (let step = 0; step < 4; step++) GSMIns.send(eCmdType.relicsForward, [1]);
  await settle();
  dropPrompts();
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQRelicsAreaExploreRewardView, { args: [1, 1] });
});
export const VQRelicsTreasureView = inRelics(async () => {
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQRelicsTreasureView);
});

export const VQTreasureView = inGame(async () => {
  JumpView.jump(1352);
  const { ui } = await until(() =>
    FGUIManager.ins.getActivePanel(UINameConst.VQTreasureView.uiName),
  );
  await play(600);
  ui.m_tab.selectedIndex = 1;
  tap(ui.m_btn_skill);
  await play(900);
}, player);
