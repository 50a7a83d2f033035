/*
 * Gives a few icons a tap of their own in place of the standard jump, and leaves visibility, gate
 * and red dot to the base class. The menu proxy works directly on the main view; the others raise
 * an event that asks for their view to open.
 */
import type { UI_VQMainView } from "../../../../../res/ui/VQMain";
import { E } from "../../../../manager/E";
import { EventName } from "../../../../manager/EventName";
import { FGUIManager, onceManaged } from "../../../../manager/FGUI";
import { type EntranceButton, EntranceProxyBase } from "./EntranceProxyBase";

export class VQMenuEntranceProxy extends EntranceProxyBase<EntranceButton, UI_VQMainView> {
  override _onClickEntrance(): void {
    FGUIManager.ins.leaveLoading(); // it would open over the menu
    // The menu's page is chosen first, then `playAppearAni` refreshes its icons and banner and
    // plays it in.
    this._ui.m_c8.selectedIndex = 1;
    this._ui.m_menuComp.playAppearAni();
  }
}

export class BossTowerProxy extends EntranceProxyBase {
  override _onClickEntrance(): void {
    E.ins.event(EventName.VQ_OPEN_OR_CLOSE_BOSS_TOWER_VIEW, [true]);
  }
}

export class RelicsExploreProxy extends EntranceProxyBase {
  override _onClickEntrance(): void {
    // Handed over as a callback, so `onceManaged` settles when the event goes out.
    onceManaged(() => E.ins.event(EventName.VQ_OPEN_OR_CLOSE_YML_PLAY_MAIN_VIEW, [true, 1]));
  }
}

export class BonusVoucherProxy extends EntranceProxyBase {
  override _onClickEntrance(): void {
    onceManaged(() => E.ins.event(EventName.VQ_OPEN_OR_CLOSE_BONUSVOUCHER_MAIN_VIEW, [true, 2]));
  }
}

/**
 * Types the arguments of the events, so that a wrong array does not compile.
 */
declare module "../../../../manager/E" {
  interface Payloads {
    [EventName.VQ_OPEN_OR_CLOSE_BOSS_TOWER_VIEW]: [opens: boolean];
    [EventName.VQ_OPEN_OR_CLOSE_YML_PLAY_MAIN_VIEW]: [opens: boolean, page?: number];
    [EventName.VQ_OPEN_OR_CLOSE_BONUSVOUCHER_MAIN_VIEW]: [opens: boolean, page?: number];
  }
}
