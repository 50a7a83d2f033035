import { clamp } from "../core";
import type { DisplayNode } from "../display/DisplayNode";
import { NodeEvent } from "../display/NodeEvent";
import { stage } from "../display/stage";
import { beyondRoot, safeArea } from "./safeArea";
import { UIComponent } from "./UIComponent";
import { UIObject } from "./UIObject";

const POPUP_ORDER = 90_000; // over every window, under the tap blocker
const BLOCKER_ORDER = 100_000;
const POPUP_GAP = 8;
const POPUP_EDGE = 24; // nearer to the side of the screen, a pop-up looks cut off

/** The component on the stage in which all windows lie. It ends at the notch and at the home bar. */
class UIRoot extends UIComponent {
  override holdsTaps = true;
  /** On: a change of the stage leaves the root as it is. */
  suspended = false;

  private least = 0;
  private blocker: UIObject | undefined = undefined;
  private popups: UIObject[] = [];

  constructor() {
    super();
    this.name = "uiRoot";
    stage.addChild(this);
    stage.input.beforePress = (target) => this.closePopupsBeside(target);
  }

  /** While on, a blocker over the whole stage takes every tap. */
  get blocked(): boolean {
    return this.blocker !== undefined;
  }
  set blocked(on: boolean) {
    if (on === this.blocked) return;
    this.blocker?.dispose();
    this.blocker = undefined;
    if (!on) return;
    this.blocker = new UIObject().set({
      name: "tapBlocker",
      inset: 0,
      opaque: true,
      sortingOrder: BLOCKER_ORDER,
    });
    stage.addChild(this.blocker);
  }

  /** Fits the root into the safe area of the stage, from now on at least `least` below its upper edge. */
  fit(least = this.least): void {
    this.least = least;
    const safe = safeArea();
    const top = (stage.uiTop = Math.max(least, safe.top));
    Object.assign(beyondRoot, { top, bottom: safe.bottom });
    stage.uiSize = { width: stage.width, height: stage.height - top - safe.bottom };
    this.setXY(0, top).setSize(stage.uiSize.width, stage.uiSize.height);
    stage.event(NodeEvent.UI_RESIZE);
  }

  /**
   * Shows `popup` until the next press elsewhere: below `beside` or at the pointer, or above where
   * there is no room or `side` says so, and always inside the screen. It is taken off, not disposed.
   */
  showPopup(
    popup: UIObject,
    beside?: DisplayNode | null,
    side: "auto" | "above" | "below" = "auto",
  ): void {
    this.popups = [
      ...this.popups.filter((other) => other !== popup && other.parent === this),
      popup,
    ];
    popup.sortingOrder = POPUP_ORDER;
    popup.holdsTaps = true;
    this.addChild(popup);

    const { x, y, width, height } = beside?.localToGlobalRect() ?? {
      x: stage.input.x,
      y: stage.input.y,
      width: 0,
      height: 0,
    };
    const near = this.globalToLocalRect(x, y, width, height);
    const below = near.bottom + POPUP_GAP;
    const above = side === "above" || (side === "auto" && below + popup.height > this.height);
    const spare = this.width - popup.width;
    const edge = clamp(spare / 2, 0, POPUP_EDGE);
    popup.setXY(
      clamp(near.x + (near.width - popup.width) / 2, edge, Math.max(edge, spare - edge)),
      clamp(
        above ? near.y - POPUP_GAP - popup.height : below,
        0,
        Math.max(0, this.height - popup.height),
      ),
    );
  }

  /** Without an argument: all of them. */
  hidePopup(popup?: UIObject): void {
    const hidden = this.popups.filter((other) => !popup || other === popup);
    this.popups = this.popups.filter((other) => !hidden.includes(other));
    for (const each of hidden) this.removeChild(each);
  }

  protected override parentChanged(): void {
    if (!this.suspended) this.fit();
  }

  /** A pop-up stays while the press lies in it or in one that was opened after it. */
  private closePopupsBeside(target: DisplayNode): void {
    for (const popup of [...this.popups].reverse()) {
      if (popup.contains(target)) return;
      this.hidePopup(popup);
    }
  }
}

export const uiRoot = new UIRoot();
