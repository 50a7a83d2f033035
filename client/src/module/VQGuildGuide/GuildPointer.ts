/*
 * Looks for one named control on every frame and lays the guide window over it while it can be
 * tapped. A tap, or a long enough absence, ends the search; the caller's callback then runs once
 * input is enabled again. stop() ends everything without that callback.
 */
import { releaseOwner, stage, timer, type UIObject } from "../../../../engine";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { ServerTime } from "../../utils/ServerTime";
import {
  findControl,
  findScreen,
  hasBeenAway,
  isCalm,
  isOfUse,
  isReachable,
  PATIENCE_SECONDS,
} from "../VQNoviceGuide/data/guideScreens";
import { VQGuideOption } from "../VQNoviceGuide/view/VQGuideOption";

const { VQGuideView } = UINameConst;

/** Points at a control until it is tapped. One that stays away lets the guide go on. */
export class GuildPointer {
  private target: UIObject | undefined = undefined;
  private lostSince = 0;

  constructor(
    private readonly sceneName: string,
    private readonly control: string,
    private readonly gestureRotation: number,
    private readonly done: () => void,
  ) {
    timer.frameLoop(1, this, this.look);
  }

  stop(): void {
    releaseOwner(this);
    this.letGo();
  }

  private look(): void {
    const screen = findScreen(this.sceneName);
    const target = screen && findControl(screen.root, [this.control])?.target;
    if (!target || !isReachable(target) || !isOfUse(target) || !isCalm(true)) {
      this.letGo();
      // The clock restarts while the screen is not calm or the player has been away, so only an
      // undisturbed absence counts towards PATIENCE_SECONDS. 0 means that no absence is being
      // timed.
      if (this.lostSince === 0 || !isCalm(true) || hasBeenAway())
        this.lostSince = ServerTime.serverTime;
      if (ServerTime.serverTime - this.lostSince >= PATIENCE_SECONDS) this.end();
      return;
    }
    this.lostSince = 0;
    if (target === this.target) return;
    this.letGo();
    this.target = target.onClick(this, this.end);
    const option = VQGuideOption.with({
      ...{ target, isShowMask: true, gestureRotation: this.gestureRotation },
    });
    FGUIManager.ins.createOrOpenPanel2(VQGuideView, {
      isCloseOther: false,
      // The window may be ready only after the target has changed or gone; it is then closed
      // rather than left pointing at the old control.
      completeCallback: (view) => {
        if (this.target === target) view.guide(option);
        else view.close();
      },
    });
  }

  private end(): void {
    this.stop();
    // It must follow stop(), which would release this loop as well.
    timer.frameLoop(1, this, this.goOn);
  }

  /** The tap may have sent the camera off: until it is there, no other reaches what comes next. */
  private goOn(): void {
    if (!stage.input.enabled) return;
    this.stop();
    this.done();
  }

  private letGo(): void {
    if (!this.target) return;
    this.target.offAllCaller(this);
    this.target = undefined;
    FGUIManager.ins.closePanel(VQGuideView.uiName);
  }
}
