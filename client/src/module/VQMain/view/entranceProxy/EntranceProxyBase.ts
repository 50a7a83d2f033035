import { releaseOwner, type UIComponent, type UILoader } from "../../../../../../engine";
import type { ActivityHallStyle, FunctionOpenType } from "../../../../../message/enums";
import type { ReddotBadge } from "../../../../../res/ui/VQCommon";
import { MainViewData, NextViews } from "../../../../manager/FGUI";
import type { EntranceFrom } from "../../../../VQDefines";
import { JumpView } from "../../../jump/JumpView";
import { VQFunctionOpenMgr } from "../../../VQFunctionOpen/VQFunctionOpenMgr";
import { VQReddotManager } from "../../../VQReddot/VQReddotManager";
import { type GatedButton, showGate } from "../gates";

export type EntranceButton = GatedButton & { m_icon: UILoader; m_red: ReddotBadge };

export interface EntranceParams<Button extends EntranceButton = EntranceButton> {
  key: string;
  btn: Button;
  /** In place of the button's own caption. */
  btnName?: string;
  openType?: FunctionOpenType;
  /** It opens with its function, and leads to something else: no icon flies to it. */
  isBeside?: boolean;
  /** While its function is closed the icon shows a lock; without this it is hidden. */
  showsLocked?: boolean;
  /** By default the button's `m_red`. */
  reddot?: ReddotBadge;
  reddotName?: string;
  hallType?: ActivityHallStyle;
  /** The icon is shown only while this holds. */
  condition?: () => boolean;
  /** Where the standard tap leads: a row of `VQGamePanel`, or a view by its name. */
  leadsTo?: number | string;
  /** The place of the host, which sets it. */
  args?: EntranceFrom;
}

/** Decides whether one icon is shown, and what a tap on it does. */
export class EntranceProxyBase<
  Button extends EntranceButton = EntranceButton,
  Host extends UIComponent = UIComponent,
> {
  readonly _btn: Button;
  readonly _key: string;
  protected isFunctionOpen: boolean;

  constructor(
    readonly _params: EntranceParams<Button>,
    readonly _ui: Host,
  ) {
    this._btn = _params.btn;
    this._key = _params.key;
    this.isFunctionOpen = VQFunctionOpenMgr.ins.isOpen(_params.openType ?? 0);
  }

  /** For the host, once. */
  start(): void {
    const { btnName, reddot = this._btn.m_red, reddotName, leadsTo } = this._params;
    if (btnName !== undefined) this._btn.title = btnName;
    if (reddotName) VQReddotManager.ins.bindReddot(reddot, reddotName);
    this._btn.onClick(this, this.onTap);
    if (leadsTo) NextViews.ins.addEntrance(this._btn, () => JumpView.viewOf(leadsTo));
    this._setEntranceIcon();
    this.onAwake();
    this.addEvent();
    this.setOpen(this.isFunctionOpen);
  }

  setOpen(open: boolean): void {
    this.isFunctionOpen = open;
    this._refreshEntrance();
    showGate(this._btn, open);
  }

  onAwake(): void {}

  addEvent(): void {}

  _refreshEntrance(): void {
    this._setBtnVisible(true);
  }

  /** The standard icon is the one that the button was declared with. */
  _setEntranceIcon(): void {}

  _onClickEntrance(): void {
    const { leadsTo } = this._params;
    if (typeof leadsTo === "number") JumpView.jump(leadsTo);
    else if (leadsTo) JumpView.openNamed(leadsTo);
  }

  /** Its function and its `condition` may hide it all the same. */
  _setBtnVisible(visible: boolean): void {
    const { showsLocked = false, condition } = this._params;
    this._btn.visible = visible && (this.isFunctionOpen || showsLocked) && (condition?.() ?? true);
  }

  onDestroy(): void {
    releaseOwner(this);
  }

  private onTap(): void {
    if (!VQFunctionOpenMgr.ins.isOpen(this._params.openType ?? 0, true)) return;
    MainViewData.growFrom(this._btn, () => this._onClickEntrance());
  }
}
