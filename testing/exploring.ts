/** A player's part in the exploration, for tests and figures. */
import { FGUIManager, UINameConst } from "../client/src/manager/FGUI";
import { PopupType } from "../client/message/enums";
import { crossOut, owedPopups } from "../client/src/module/popup/ledger";
import { FakeTricksMgr } from "../client/src/module/fakeWorld/mgr/FakeTricksMgr";
import { objects, world } from "../client/src/module/fakeWorld/scope";
import { canTap } from "../engine";
import { play, until } from "./bench";

const { VQDialogView, VQTipsLvUpView, VQFunctionOpenView, VQGetRewardView } = UINameConst;

/** Skips the story that is on, and closes what else the exploration has brought up. Gives the story's group. */
export function dismissPopups(): number | undefined {
  const open = FGUIManager.ins.getActivePanel.bind(FGUIManager.ins);
  open(VQTipsLvUpView.uiName)?.closePanel();
  open(VQFunctionOpenView.uiName)?.onClosePanel();
  open(UINameConst.VQGetNewPetView.uiName)?.closePanel();
  open(VQGetRewardView.uiName)?.onClosePanel();
  open(UINameConst.VQGetNewArtifactView.uiName)?.closePanel();
  open(UINameConst.VQGetNewArtifact2View.uiName)?.closePanel();
  open(UINameConst.VQMagicWeaponNewGetView.uiName)?.closePanel();
  open(UINameConst.VQFuyuanGetView.uiName)?.onClosePanel();
  open(UINameConst.VQCollectionGetNewView.uiName)?.closePanel();
  open(UINameConst.VQOldBookView.uiName)?.close();
  open(UINameConst.VQOldArtifactView.uiName)?.close();
  open(UINameConst.VQSlotExploreAwardShowView.uiName)?.close();
  open(UINameConst.VQTreasureBattleView.uiName)?.close();
  open(UINameConst.VQMiniGameConnectView.uiName)?.close();
  open(UINameConst.VQOpenTheDoorView.uiName)?.close();
  FGUIManager.ins.closePanel("VQTipsNewEquipView");
  FGUIManager.ins.closePanel(UINameConst.VQGuildMiragePreView.uiName);
  const story = open(VQDialogView.uiName);
  story?.onClickSkip();
  // He is quicker than any player, and has seen them all the same.
  if (story) crossOut(PopupType.VQDialog, story.dialogGroupId);
  for (const [type, key] of owedPopups()) if (type !== PopupType.VQDialog) crossOut(type, key);
  return story?.dialogGroupId;
}

/** The scene stands, nothing covers it, and no script plays. */
export function isAtRest(): boolean {
  const button = FGUIManager.ins.getPanel(UINameConst.VQMainView.uiName)?.ui.m_midBtns.m_tanbao;
  const isFree = !!button && canTap(button);
  const isCovered = FGUIManager.ins.getPanel(UINameConst.VQExploreLoadingView.uiName);
  const isSwitching = FakeTricksMgr.ins.refreshWait.length > 0;
  return world().isWorldLoaded && objects()._isStepFinish && isFree && !isCovered && !isSwitching;
}

/** Plays until the scene has been at rest for a moment. `eachFrame` stands for the player. */
export async function untilRest(eachFrame: () => unknown = dismissPopups): Promise<void> {
  do {
    await until(() => (eachFrame(), isAtRest()));
    await play(150);
  } while (!isAtRest());
}
