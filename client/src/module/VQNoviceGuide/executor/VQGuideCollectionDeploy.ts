import {
  Ease,
  NodeEvent,
  type Pointer,
  timer,
  tweenMs,
  type UI,
  UIList,
  type UIObject,
  uiRoot,
} from "../../../../../engine";
import { UI_DragHand, UI_GuideDialog } from "../../../../res/ui/NoviceGuide";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { FGUIManager, UINameConst } from "../../../manager/FGUI";
import { VQDialogTbl } from "../../../tbl";
import { VQGuideScene } from "../../VQGuide/VQGuideScene";
import { findControl, findScreen, isOnTop } from "../data/guideScreens";
import { VQGuideDialog } from "../view/VQGuideDialog";
import { GUIDE_ORDER } from "../view/VQGuideOption";
import { VQGuideExecutor } from "./VQGuideExecutor";

/** The middle of the bag's first cell, and the bubble's foot as seen from there. */
const FIRST_CELL = { x: 102, y: 130 };
const BUBBLE_SHIFT = { x: 60, y: -130 };
/** The shelf's first cell: open from the start. */
const SHELF = ["cells", 0] as const;
const DRAW_MS = 900;
const GET_NEW_VIEW = "VQCollectionGetNewView";

/**
 * A finger shows the way from the bag up to the shelf, until the player has dragged something out,
 * or laid it there by a button.
 */
export class VQGuideCollectionDeploy extends VQGuideExecutor {
  private bag: UIObject | undefined = undefined;
  private finger: UI<typeof UI_DragHand> | undefined = undefined;
  private dialog: VQGuideDialog | undefined = undefined;
  /** The page goes with this window. */
  private windowName = "";

  /** It takes a collectible. */
  override get isPossible(): boolean {
    const { sceneName, novice_value } = this.guideConfig;
    const screen = findScreen(sceneName);
    const bag = screen && findControl(screen.root, novice_value)?.target;
    return bag instanceof UIList && bag.numItems > 0;
  }

  execute(): void {
    if (!this.sceneInfo?.view) return this.finish();
    timer.frameLoop(1, this, this.continueGuide);
  }

  protected override addEvent(): void {
    E.ins
      .on(EventName.OPEN_CLOSE_PANEL, this, this.onPanel)
      .on(EventName.VQ_COLLECTION_DECK_DATA_CHANGE, this, this.onDeck)
      .on(EventName.UI_DESTROYED, this, this.onClose);
  }

  protected override onExit(): void {
    this.hide();
    closeGuideView();
  }

  /** Under the popup of a new collectible the finger rests; it comes when that has gone. */
  private continueGuide(): void {
    const { sceneName, novice_value } = this.guideConfig;
    const isFree = VQGuideScene.isReady(sceneName) && isOnTop(sceneName);
    const screen = isFree ? findScreen(sceneName) : undefined;
    if (screen) this.windowName = screen.view.ui.name;
    const bag = screen && findControl(screen.root, novice_value)?.target;
    const shelf = screen && findControl(screen.root, SHELF)?.target;
    if (bag !== this.bag) this.hide();
    if (!bag || !shelf) return this.keepWaiting();
    this._lastTime = 0;
    if (!this.bag) this.show(bag, shelf);
    this.follow(bag);
  }

  private show(bag: UIObject, shelf: UIObject): void {
    this.bag = bag;
    this.hasShown = true;
    bag.on(NodeEvent.DOWN, this, (press: Pointer) => press.follow(this, undefined, this.onRelease));
    this.finger = uiRoot.addChild(UI_DragHand.create().set({ sortingOrder: GUIDE_ORDER }));
    this.drawTo(shelf);
    this._addDialog();
  }

  /** The page may still be on its way in. */
  private follow(bag: UIObject): void {
    const { x, y } = bag.localToGlobal(FIRST_CELL.x, FIRST_CELL.y);
    const start = uiRoot.globalToLocal(x, y);
    this.finger?.setXY(start.x, start.y);
    if (!this.dialog) return;
    const { width, height } = this.dialog.ui;
    const [footX, footY] = [start.x + BUBBLE_SHIFT.x, start.y + BUBBLE_SHIFT.y];
    this.dialog.place(footX - width / 2, footY - height);
  }

  /** The finger ends where a piece can be laid. */
  private drawTo(shelf: UIObject): void {
    if (!this.finger) return;
    const { m_finger: finger, m_drag } = this.finger;
    m_drag.setHook("press", () => finger.set({ offsetX: 0, offsetY: 0 }));
    m_drag.setHook("draw", () => {
      const { x, y } = shelf.localToGlobal(shelf.width / 2, shelf.height / 2);
      const end = finger.parent!.globalToLocal(x, y);
      const way = { offsetX: end.x, offsetY: end.y };
      tweenMs.to(finger, way, DRAW_MS, { owner: finger, ease: Ease.quadInOut });
    });
  }

  private _addDialog(): void {
    const line = VQDialogTbl.getCfg(this.guideConfig.add_dialog_id);
    if (!line || this.dialog) return;
    const bubble = uiRoot.addChild(UI_GuideDialog.create().set({ sortingOrder: GUIDE_ORDER }));
    this.dialog = new VQGuideDialog().wrap(bubble);
    this.dialog.init(line);
    this.dialog.show(true);
  }

  private onRelease({ stageX, stageY }: Pointer, isLost: boolean): void {
    if (isLost || !this.bag) return;
    if (!this.bag.localToGlobalRect().contains(stageX, stageY)) this.finish();
  }

  private onPanel(opens: boolean, uiName: string): void {
    if (opens && uiName === GET_NEW_VIEW) closeGuideView();
  }

  /** As the page opens, the shelf may grow: that lays nothing on it. */
  private onDeck(isNewStage: boolean): void {
    if (this.hasShown && !isNewStage) this.finish();
  }

  private onClose(uiName: string): void {
    if (this.returns) return;
    if (uiName === this.guideConfig.sceneName || uiName === this.windowName) this.finish();
  }

  private hide(): void {
    this.bag?.offAllCaller(this);
    this.finger?.dispose();
    this.dialog?.dispose();
    this.bag = this.finger = this.dialog = undefined;
  }
}

function closeGuideView(): void {
  FGUIManager.ins.closePanel(UINameConst.VQGuideView.uiName);
}
