/** How each view that waits for a tap is got past. */
import { timer } from "../../../../engine";
import { FGUIManager, type FUIBase, UINameConst } from "../../manager/FGUI";
import type { VQToStrongPowerView } from "../../module/VQBeStrong/VQToStrongPowerView";
import type { VQBossAppearView } from "../../module/VQChapterShow/VQBossAppearView";
import type { VQDialogView } from "../../module/VQDialog/VQDialogView";
import type { VQEquipCompareView } from "../../module/VQEquip/view/VQEquipCompareView";
import type { VQTipsNewEquipView } from "../../module/VQEquip/view/VQTipsNewEquipView";
import type { VQExploreTriggeredBossLeaderView } from "../../module/VQExploreDifficult/VQExploreTriggeredBossLeaderView";
import type { VQExploreTriggeredBossView } from "../../module/VQExploreSquare/VQExploreTriggeredBossView";
import type { VQFirstRechargeView } from "../../module/VQFirstRecharge/VQFirstRechargeView";
import type { VQGetNewArtifactView } from "../../module/VQGetNewArtifact/VQGetNewArtifactView";
import type { VQGetNewFuncView } from "../../module/VQGetNewFunc/VQGetNewFuncView";
import type { VQOldBookView } from "../../module/VQOldBook/VQOldBookView";
import type { VQPetEquipCompareView } from "../../module/VQPetEquip/VQPetEquipCompareView";
import type { VQPetSelectView } from "../../module/VQPetSelect/VQPetSelectView";
import type { VQTipsLvUpView } from "../../module/VQTipsLvUp/VQTipsLvUpView";
import { GetNewArtifactStyle } from "../../module/Tips/records/gains";
import { GM_ViewUtil } from "./GM_ViewUtil";
import { Tapper, ViewExecutor } from "./ViewExecutor";

/**
 * Gives only the interval in milliseconds and the control; `Tapper` does the rest. Both are
 * instance fields, which are set after the base constructor has returned, so that constructor
 * could not use them yet.
 */
export class GM_VQDialogViewExecutor extends Tapper<VQDialogView> {
  protected override readonly everyMs = 100;
  protected controlOf = (ui: VQDialogView["ui"]) => ui.m_mask;
}

export class GM_VQFirstRechargeExecutor extends Tapper<VQFirstRechargeView> {
  protected controlOf = (ui: VQFirstRechargeView["ui"]) => ui.m_mask;
}

export class GM_VQGetNewFuncExecutor extends Tapper<VQGetNewFuncView> {
  protected override readonly everyMs = 500;
  protected controlOf = (ui: VQGetNewFuncView["ui"]) => ui.m_mask;
}

/** For panels that only need closing. One that is not ready for it yet is asked again. */
export class GM_VQDefCloseExecutor extends ViewExecutor {
  /**
   * The `number` annotation is needed: without it the type would be the literal 800, and a
   * subclass could not override it with 1000.
   */
  protected readonly afterMs: number = 800;

  override onOpen(): void {
    // A loop, not a single call, so that a panel which does not close at the first try is asked
    // again after the same interval. A round that finds no view does nothing.
    timer.loop(this.afterMs, this, this.closePanel);
  }

  private closePanel(): void {
    this.view?.onClosePanel();
  }
}

export class GM_VQMiniGameConnectExecutor extends GM_VQDefCloseExecutor {
  protected override readonly afterMs = 1000;
}

export class GM_VQOldBookViewExecutor extends Tapper<VQOldBookView> {
  protected override readonly everyMs = 500;
  /**
   * A hidden button counts as no control, so this gives null until the button is visible.
   */
  protected controlOf = ({ btn_go }: VQOldBookView["ui"]) => (btn_go.visible ? btn_go : null);
}

export class GM_VQTipsLvUpExecutor extends Tapper<VQTipsLvUpView> {
  protected override readonly everyMs = 500;
  protected controlOf = (ui: VQTipsLvUpView["ui"]) => ui.m_mask;
}

export class GM_VQTipsNewEquipExecutor extends Tapper<VQTipsNewEquipView> {
  protected override readonly everyMs = 300;
  protected controlOf = (ui: VQTipsNewEquipView["ui"]) => ui.m_btn_puton;
}

/** Wears the better piece, also when asked whether a suit may go for it. */
export class GM_VQEquipCompareExecutor extends Tapper<VQEquipCompareView> {
  /** The offer below opens the view anew at each of its own taps, which are slower. */
  protected override readonly everyMs = 200;
  /**
   * The order matters. An open `TipsSelectView` comes first, so its question is confirmed before
   * the comparison is touched. Without one, `??` falls through: the page "weaker" gives the mask,
   * and any other page gives the replace button.
   */
  protected controlOf = ({ m_new, m_mask }: VQEquipCompareView["ui"]) =>
    FGUIManager.ins.getActivePanel(UINameConst.TipsSelectView.uiName)?.ui.m_btn_confirm ??
    (m_new.m_c1.selectedPage === "weaker" ? m_mask : m_new.m_btnsComp.m_btn_replace);
}

/** Only what makes the lineup stronger is offered. */
export class GM_VQPetEquipCompareExecutor extends Tapper<VQPetEquipCompareView> {
  protected override readonly everyMs = 800;
  /**
   * Unlike the equip comparison, this has no branch for a weaker piece. It rests on the rule
   * above: a weaker one, if offered, would be put on as well.
   */
  protected controlOf = (ui: VQPetEquipCompareView["ui"]) => ui.m_btn_replace;
}

/** The new-antique view is left to itself. */
export class GM_VQGetNewAntiqueExecutor extends ViewExecutor {}

export class GM_VQVQJoinChapteExecutor extends Tapper<FUIBase> {
  /**
   * Found by its name, since `FUIBase` is the general type. The compiler does not notice if the
   * child is renamed.
   */
  protected controlOf = (ui: FUIBase["ui"]) => ui.getChild("m_btn_enter");
}

/** A view whose room may still be loading, or locked. */
interface Room extends FUIBase {
  _sk?: unknown;
  _lock?: boolean;
}

/**
 * Waits for the room instead of tapping from the start: `check` looks once a second, and taps the
 * mask only when `_sk` is set and `_lock` is not.
 */
export class GM_VQMiBaoRoomViewExecutor extends ViewExecutor<Room> {
  override onOpen(): void {
    timer.loop(1000, this, this.check);
  }

  private check(): void {
    const { view } = this;
    // Returning here leaves the loop running, so the next second looks again.
    if (!view?._sk || view._lock) return;
    // Stopped with the same caller and method that started it, and before the tap, so that one
    // opening gets one tap.
    timer.clear(this, this.check);
    GM_ViewUtil.ins.fireClickFgui(view.ui.getChild("m_mask"));
  }
}

/**
 * On a union only the members common to both views can be read, so both must keep an
 * `m_btn_fight`.
 */
type FightQuestion = VQBossAppearView | VQToStrongPowerView;

/** For what asks whether he is to be fought, however strong he is. */
export class GM_VQGoFightExecutor extends Tapper<FightQuestion> {
  protected override readonly afterMs = 800;
  protected controlOf = (ui: FightQuestion["ui"]) => ui.m_btn_fight;
}

export class GM_VQVQExploreTriggeredBossViewExecutor extends Tapper<VQExploreTriggeredBossView> {
  protected controlOf = (ui: VQExploreTriggeredBossView["ui"]) => ui.m_btn_start;
}

export class GM_VQExploreTriggeredBossLeaderViewExecutor extends Tapper<VQExploreTriggeredBossLeaderView> {
  protected override readonly everyMs = 100;
  protected controlOf = (ui: VQExploreTriggeredBossLeaderView["ui"]) => ui.m_btn_start;
}

/** For what ends a fight. A guide that pointed at it goes with it. */
export class GM_VQFightCloseExecutor extends Tapper<FUIBase> {
  protected override readonly everyMs = 100;
  protected controlOf = (ui: FUIBase["ui"]) => ui.getChild("m_mask");

  override onClose(): void {
    // Both are asked to close without a look at whether they are open, and before the base class
    // has its turn.
    for (const { uiName } of [UINameConst.VQGuideView, UINameConst.MaskView])
      FGUIManager.ins.closePanel(uiName);
    super.onClose();
  }
}

export class GM_VQPetSelectViewExecutor extends Tapper<VQPetSelectView> {
  protected override readonly afterMs = 1000;
  protected controlOf = (ui: VQPetSelectView["ui"]) => ui.m_btn_operate;
}

export class GM_VQBattleGuideViewExecutor extends Tapper<FUIBase> {
  protected override readonly afterMs = 800;
  protected controlOf = (ui: FUIBase["ui"]) => ui.getChild("m_btn_close");
}

export class GM_VQNoviceGuideExecutor extends ViewExecutor {
  constructor(private readonly log: (text: string) => void) {
    super();
  }

  override onOpen(): void {
    // Only tells that a guide wants a tap by hand. Nothing is tapped here, so the guide is left to
    // the tester.
    this.log("存在引导需要手动点击");
  }
}

/** Identifies the find without its show, and puts it to use. */
export class GM_VQGetNewArtifactExecutor extends Tapper<VQGetNewArtifactView> {
  protected override readonly everyMs = 1000;

  override onOpen(): void {
    // Has to come before `super.onOpen`, so that the view's data already carries the mark when the
    // base class begins.
    if (this.view) this.view.data.isAuto = true;
    super.onOpen();
  }

  /**
   * The style is read at each call, not once at opening: `GetNew` gives the activate button, any
   * other style the use button.
   */
  protected controlOf = ({ m_btn_active, m_btn_use }: VQGetNewArtifactView["ui"]) =>
    this.view?.data.style === GetNewArtifactStyle.GetNew ? m_btn_active : m_btn_use;
}
