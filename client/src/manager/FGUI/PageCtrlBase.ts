import type { FUIBase } from "./FUIBase";
import type { PageMainCtrl, PageMainView } from "./PageMainCtrl";
import type { UIInfo } from "./UIInfo";
import { makeView } from "./viewClasses";

/** One tab of a `PageMainCtrl`. Its hooks run those of the page's view. */
export class PageCtrlBase<V extends FUIBase = FUIBase> {
  /** The entry of the page's view: a subclass sets it, or `registerCtrl`. */
  uiInfo!: UIInfo<V>;
  mainCtrl!: PageMainCtrl;
  mainView: PageMainView | undefined = undefined;
  view: V | undefined = undefined;
  /** Its view has been made and awakened. */
  isActive = false;
  isSelected = false;
  isLoadingPackage = false;

  constructor(readonly pageIndex: number) {}

  createView(): void {
    this.view = makeView(this.uiInfo) as V;
    this.view.pageCtrl = this;
    this.view.mainCtrl = this.mainCtrl;
  }

  destroyView(): void {
    this.view?.dispose();
    this.view = undefined;
  }

  onAwake(): void {
    this.view?.awake();
  }

  onEnable(args?: unknown): void {
    this.view?.enable(args);
  }

  onDisable(): void {
    if (this.view?.isOpening) this.view.disable();
  }

  onDestroy(): void {
    this.view?._onDestroy();
  }
}
