import { clock, timer, type UIList, type UIObject } from "../../../../../engine";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { FGUIManager, UINameConst } from "../../../manager/FGUI";
import { VQGuideScene } from "../../VQGuide/VQGuideScene";
import {
  findControl,
  findScreen,
  isOfUse,
  isReachable,
  waitsForBuildings,
  waitsForHero,
} from "../data/guideScreens";
import { VQGuideOption } from "../view/VQGuideOption";
import { VQGuideExecutor } from "./VQGuideExecutor";

/** A control must lie free this long: between two popups no guide flashes up. */
const STEADY_MS = 250;
/** The pages of the bottom bar's `m_selectFunction` on which its buttons are pointed at. */
const GUIDED_PAGES = [0, 1, 3];
/** The way back from the other pages. */
const WAY_BACK = "m_worldBtn";

/** Points at a control until it is tapped. The screen is masked only while that tap is of use. */
export class VQGuideClickViewUI extends VQGuideExecutor {
  protected target: UIObject | undefined = undefined;

  private lockedList: UIList | undefined = undefined;
  private freeSince: number | undefined = undefined;
  private isCovered = false;
  /** Where the row's screen is a tab page, it goes with this window. */
  private windowName = "";

  override get isPossible(): boolean {
    const { sceneName, novice_value } = this.guideConfig;
    const screen = findScreen(sceneName);
    const control = screen && findControl(screen.root, novice_value);
    const isMovedIntoView = sceneName === UINameConst.VQMainCampsiteView.uiName;
    if (!control || !isOfUse(control.target)) return false;
    return isMovedIntoView || isReachable(control.target);
  }

  override get coveredSeconds(): number {
    return this.isCovered ? this.waitedSeconds : 0;
  }

  override preloadRes(): void {
    super.preloadRes();
    this.loadView(UINameConst.VQGuideView);
  }

  execute(): void {
    // A plain window has none of the controls that a row may name.
    if (!this.sceneInfo?.view) return this.finish();
    timer.frameLoop(1, this, this.continueGuide);
  }

  continueGuide(): void {
    if (this.isCompleted) return;
    const { sceneName, novice_value } = this.guideConfig;
    const screen = findScreen(sceneName);
    if (screen) this.windowName = screen.view.ui.name;
    const control = screen && this.checkAni() ? findControl(screen.root, novice_value) : undefined;
    this.isCovered = !!control && !isReachable(control.target);
    // A building may lie beyond the screen's edge.
    if (control && this.isCovered)
      FGUIManager.ins
        .getActivePanel(UINameConst.VQMainCampsiteView.uiName)
        ?.ctr.reveal(control.target);
    const isUseless = !control || this.isCovered || !isOfUse(control.target);
    if (isUseless || waitsForHero(sceneName) || !this._onBottomStateChanged()) {
      this.letGo();
      return this.keepWaiting();
    }
    if (control.target !== this.target) this.take(control.target, control.list);
    this.freeSince ??= clock.elapsed;
    if (clock.elapsed - this.freeSince >= STEADY_MS) this._guide(control.target);
  }

  onClickBtn(): void {
    if (this.isCompleted) return;
    this.letGo();
    this.finish();
  }

  onClose(uiName: string): void {
    if (this.returns) return;
    if (uiName === this.guideConfig.sceneName || uiName === this.windowName) this.onClickBtn();
  }

  protected override addEvent(): void {
    E.ins.on(EventName.UI_DESTROYED, this, this.onClose);
  }

  protected override onExit(): void {
    this.letGo();
  }

  /** Also after another feature has closed the guide view by its name. */
  private _guide(target: UIObject): void {
    const windows = FGUIManager.ins;
    const { VQGuideView } = UINameConst;
    if (windows.getActivePanel(VQGuideView.uiName)) return void (this._lastTime = 0);
    this.keepWaiting();
    if (this.isCompleted || windows.isUIOpening(VQGuideView.uiName)) return;
    const row = this.guideConfig;
    const option = VQGuideOption.with({
      target,
      isShowMask: true,
      dialogId: row.add_dialog_id,
      dialogOffset: row.dialog_deviation,
      gestureRotation: row.pointer_angle,
    });
    windows.createOrOpenPanel2(VQGuideView, {
      args: [row],
      completeCallback: (view) => {
        this.hasShown = true;
        view.guide(option);
      },
    });
  }

  private checkAni(): boolean {
    const { sceneName } = this.guideConfig;
    return !waitsForBuildings(sceneName) && VQGuideScene.isReady(sceneName);
  }

  /** Whether the bar, if the row is about it, shows a page on which it may be pointed at. */
  private _onBottomStateChanged(): boolean {
    const { uiName } = UINameConst.VQMainBottomView;
    const bar = FGUIManager.ins.getActivePanel(uiName)?.ui;
    const { sceneName, novice_value } = this.guideConfig;
    if (!bar || sceneName !== uiName || novice_value[0] === WAY_BACK) return true;
    return (
      bar.m_c1.selectedIndex === 0 && GUIDED_PAGES.includes(bar.m_selectFunction.selectedIndex)
    );
  }

  private take(target: UIObject, list?: UIList): void {
    this.letGo();
    this.target = target.onClick(this, this.onClickBtn);
    if (!list?.scrollPane.touchEffect) return;
    this.lockedList = list;
    list.scrollPane.touchEffect = false;
  }

  private letGo(): void {
    const { target, lockedList } = this;
    this.target = this.lockedList = this.freeSince = undefined;
    if (!target) return;
    target.offAllCaller(this);
    if (lockedList && !lockedList.isDisposed) lockedList.scrollPane.touchEffect = true;
    FGUIManager.ins.closePanel(UINameConst.VQGuideView.uiName);
  }
}
