import {
  clock,
  Ease,
  type EaseFunction,
  stage,
  type Tween,
  tweenSeconds,
  UIComponent,
} from "../../../../engine";
import { FGUIManager } from "./FGUIManager";
import { MainViewData } from "./MainViewData";
import { enumWindowAniType } from "./UIData";

const SCALE_SECONDS = 0.3;
const SLIDE_SECONDS = 0.333;
const SMALLEST = 0.2;

type Done = () => void;

/** Holds one view's component for one opening, and moves it in and out. */
export class FWindowAniShell extends UIComponent {
  readonly createTime = clock.now;
  lastPivotX = 0.5;
  lastPivotY = 0.5;

  private motion: Tween | undefined = undefined;

  /** `order` counts the openings as they were asked for; many share one `createTime`. */
  constructor(
    content: UIComponent,
    readonly order: number,
  ) {
    super();
    this.name = content.name;
    this.sortingOrder = content.sortingOrder;
    this.makeFullScreen().addChild(content);
  }

  open(aniType: number | null | undefined, done: Done): void {
    if (aniType === enumWindowAniType.Scale) this.scaleIn(done);
    else if (aniType === enumWindowAniType.TranslationL) this.translationLIn(done);
    else if (aniType === enumWindowAniType.TranslationR) this.translationRIn(done);
    else done();
  }

  close(aniType: number | null | undefined, done: Done): void {
    if (aniType === enumWindowAniType.Scale) this.scaleOut(done);
    else if (aniType === enumWindowAniType.TranslationL) this.translationLOut(done);
    else if (aniType === enumWindowAniType.TranslationR) this.translationROut(done);
    else done();
  }

  /** Takes a running animation to its end at once. */
  finish(): void {
    this.motion?.finish();
  }

  scaleIn(done: Done): void {
    this.zoom(SMALLEST, 1, Ease.backOut, done);
  }

  scaleOut(done: Done): void {
    this.zoom(1, 0, Ease.backIn, done);
  }

  translationLIn(done: Done): void {
    this.slide(this.width, 0, done);
  }

  translationRIn(done: Done): void {
    this.slide(-this.width, 0, done);
  }

  translationLOut(done: Done): void {
    this.slide(0, -this.width, done);
  }

  translationROut(done: Done): void {
    this.slide(0, this.width, done);
  }

  private zoom(from: number, to: number, ease: EaseFunction, done: Done): void {
    const point = MainViewData.getFunctionCenterPoint(this.name);
    if (point) {
      this.lastPivotX = point.x / this.width;
      this.lastPivotY = (point.y - stage.uiTop) / this.height;
    }
    this.setPivot(this.lastPivotX, this.lastPivotY);
    const show = (value: number) => {
      this.setXY(0, 0).setScale(value).alpha = Math.min(1, value);
    };
    this.move(from, to, SCALE_SECONDS, ease, show, done);
  }

  private slide(from: number, to: number, done: Done): void {
    const show = (x: number) => {
      this.setXY(x, 0).setScale(1).alpha = 1;
    };
    this.move(from, to, SLIDE_SECONDS, Ease.backOut, show, done);
  }

  private move(
    from: number,
    to: number,
    seconds: number,
    ease: EaseFunction,
    show: (value: number) => void,
    done: Done,
  ): void {
    this.finish();
    const release = () => FGUIManager.ins.setClickMask(false);
    FGUIManager.ins.setClickMask(true);
    show(from);
    this.motion = tweenSeconds.value(from, to, seconds, show, {
      owner: this,
      ease,
      onCancel: release,
      onComplete: () => {
        release();
        done();
      },
    });
  }
}
