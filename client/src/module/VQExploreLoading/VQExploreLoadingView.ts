import {
  type Callback,
  chance,
  clock,
  runCallback,
  timer,
  tweenMs,
  UIObject,
  whenDrawn,
} from "../../../../engine";
import { UI_VQExploreLoadingView } from "../../../res/ui/VQExploreLoading";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { single } from "../../single";
import { VQItemHintTbl } from "../../tbl";
import { markStart } from "../../utils/markStart";
import { BossWantedCmdComp } from "../fakeWorld/script/commands/BossWantedCmdComp";
import { world } from "../fakeWorld/scope";
import { readingMs } from "../popup/attention";

const FADE_MS = 160;
/** A room in which the fight begins sooner would only flash up. */
const PASSING_MS = 2000;
const CHECK_MS = 50;
/** Whoever waits so long gets something to read. */
const LONG_MS = 700;
/** `VQItemHint.type` */
const WHILE_LOADING = 1;

/** It comes again with the next wait until it has stood long enough to be read. */
class Hint {
  text = "";
  unreadMs = 0;
}

/** Stands from its opening until `VQ_EXPLORELOADING_CLOSE`, and until what it hides is drawn. */
export class VQExploreLoadingView extends FUIBase<UI_VQExploreLoadingView> {
  static override ui = UI_VQExploreLoadingView;
  override isCurtain = true;

  /** It fades away, and covers nothing any more. */
  isLifting = false;

  private hintSinceMs: number | undefined = undefined;

  /** `onCovered` runs once the view hides the world, which may then be exchanged. */
  override onEnable(onCovered?: Callback): void {
    this.isLifting = false;
    this.ui.set({ alpha: 1, touchable: true });
    this.ui.m_style.selectedPage = "bare";
    timer.once(LONG_MS, this, this.showHint);
    E.ins.once(EventName.VQ_EXPLORELOADING_CLOSE, this, this.lift);
    runCallback(onCovered);
  }

  /** The world is being exchanged already: until this is drawn, the screen stays as it was. */
  override doShowAniComplete(): void {
    this.winShell?.holdPicture();
  }

  /** It stands in the midst of a renewal, and must not begin anew. */
  protected override redraw(): void {}

  override onDisable(): void {
    if (this.hintSinceMs !== undefined) single(Hint).unreadMs -= clock.elapsed - this.hintSinceMs;
    this.hintSinceMs = undefined;
  }

  private showHint(): void {
    const hint = single(Hint);
    const hints = VQItemHintTbl.getAllCfg().filter(({ type }) => type === WHILE_LOADING);
    if (hint.unreadMs <= 0 && hints.length > 0) {
      hint.text = chance.pick(hints).desc;
      hint.unreadMs = readingMs(hint.text);
    }
    this.ui.m_title.text = hint.text;
    this.hintSinceMs = clock.elapsed;
    this.ui.m_style.selectedPage = "hint";
  }

  private async lift(): Promise<void> {
    UIObject.settleAll();
    await whenDrawn();
    if (BossWantedCmdComp.isFightAhead) this.awaitFight();
    else this.fade();
  }

  private awaitFight(waitedMs = 0): void {
    if (BossWantedCmdComp.isFightAhead && waitedMs < PASSING_MS)
      timer.once(CHECK_MS, this, () => this.awaitFight(waitedMs + CHECK_MS));
    else if (world().isWorldLoaded) this.fade();
    // The fight was called off, and he is led back already.
    else E.ins.once(EventName.VQ_EXPLORELOADING_CLOSE, this, this.lift);
  }

  private fade(): void {
    if (!this.isOpening) return;
    markStart("drawn");
    this.isLifting = true;
    this.ui.touchable = false;
    tweenMs.to(this.ui, { alpha: 0 }, FADE_MS, { owner: this, onComplete: () => this.close() });
  }
}
