/*
 * Gathers the activity icons behind one market button, which opens and closes their group. A timer
 * recounts the stalls, and from that count come the button's visibility, its red dot and the
 * closing of an empty market. Each change of state passes through `open`, which keeps the group,
 * the stage listener and the event in step.
 */
import { NodeEvent, type Pointer, stage, timer } from "../../../../../../engine";
import { signURL } from "../../../../../res/ui/VQCommon";
import type { GatedEntrance, UI_Entrance } from "../../../../../res/ui/VQMainFunction";
import { E } from "../../../../manager/E";
import { EventName } from "../../../../manager/EventName";
import { EntranceProxyBase } from "./EntranceProxyBase";

/** The stalls come, go and call by themselves. */
const RECOUNT_MS = 1000;

/** Passes and festivals stand at the market, so that they do not stand before the camp. */
export class MarketProxy extends EntranceProxyBase<GatedEntrance, UI_Entrance> {
  override addEvent(): void {
    timer.loop(RECOUNT_MS, this, this._refreshEntrance);
  }

  override _setEntranceIcon(): void {
    this._btn.icon = signURL("stall");
  }

  override _refreshEntrance(): void {
    // Takes each child's own flag, so stalls count while the market itself is closed. With two of
    // them, one dotted, the button shows and carries a dot.
    const stalls = this._ui.m_activitiesGroup.children.filter(
      (child): child is GatedEntrance => "m_red" in child && child.visible,
    );
    this._setBtnVisible(stalls.length > 0);
    if (stalls.length === 0) this.open(false);
    this._btn.m_red.visible = stalls.some(({ m_red }) => m_red.visible);
  }

  override _onClickEntrance(): void {
    this.open(!this._ui.m_activitiesGroup.visible);
  }

  private open(isOpen: boolean): void {
    const { m_activitiesGroup: market } = this._ui;
    // Nothing happens when the state stays the same, so the listener is added once per opening and
    // the event tells of real changes.
    if (market.visible === isOpen) return;
    market.visible = isOpen;
    if (isOpen) stage.on(NodeEvent.DOWN, this, this.onNextPress);
    else stage.off(NodeEvent.DOWN, this, this.onNextPress);
    E.ins.event(EventName.VQ_MARKET_OPEN_CLOSE, isOpen);
  }

  /** Beside it the market closes; a stall is tapped first. */
  private onNextPress({ target }: Pointer): void {
    // The button counts as inside: otherwise the press would close the market and the click after
    // it would open it again.
    const isInside = this._ui.m_activitiesGroup.contains(target) || this._btn.contains(target);
    if (!isInside) this.open(false);
  }
}

declare module "../../../../manager/E" {
  interface Payloads {
    [EventName.VQ_MARKET_OPEN_CLOSE]: [isOpen: boolean];
  }
}
