import { timer } from "../../../../engine/core";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { findScreen } from "../VQNoviceGuide/data/guideScreens";

/** These are ready once they have opened, whatever still moves on them. */
const READY_WHEN_SHOWN: readonly string[] = [
  "VQTipsNewEquipView",
  "VQMainView",
  "VQPlayMain",
  "VQGachaView",
  "VQLevelView",
  "VQAutoExploreView",
  "VQPlayerLevelViewNew",
  "VQTeamChapterInvitationListView",
];

/** Waits until a view is on screen and at rest. */
export class VQGuideScene {
  constructor(readonly finishCallback: () => void) {}

  static isReady(name: string): boolean {
    const screen = findScreen(name);
    if (!screen?.view.isShowAniCompleted) return false;
    return READY_WHEN_SHOWN.includes(name) || !FGUIManager.ins.getUIAniAutoPlay(screen.root);
  }

  /** In place of any earlier wait. */
  wait(name: string): void {
    this.clear();
    timer.frameLoop(1, this, this.checkView, [name]);
    this.checkView(name);
  }

  openVQMainView(): void {
    const { VQMainView } = UINameConst;
    if (!FGUIManager.ins.getActivePanel(VQMainView.uiName))
      FGUIManager.ins.createOrOpenPanel(VQMainView);
    this.wait(VQMainView.uiName);
  }

  checkView(name: string): void {
    if (VQGuideScene.isReady(name)) this.finish();
  }

  clear(): void {
    timer.clearAll(this);
  }

  finish(): void {
    this.clear();
    this.finishCallback();
  }
}
