/*
 * Listens for panels opening and closing and hands each known one to its executor, which taps or
 * closes it. `addGM` switches this on: it first deals with the panels that are open already, then
 * subscribes to the events. Each entry of `viewMap` has an executor instance of its own, because
 * an executor holds a single view and one set of timers; with a shared one, the closing of one
 * panel would stop the work on another. A panel that is not in the map is left alone.
 */
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst as views } from "../../manager/FGUI";
import { GM_Ctr } from "../../module/GM/GM_Ctr";
import { single } from "../../single";
import { attach, type IGM_ViewExecutor } from "./ViewExecutor";
import * as executors from "./viewExecutors";

/** What only tells or offers something, and goes when it is closed. */
const CLOSED_BY_ITSELF = [
  views.VQActivityPushView,
  views.VQCollectionGetNewView,
  views.VQDialog2View,
  views.VQEquipReplace,
  views.VQEXPRecoveryView,
  views.VQFunctionOpenView,
  views.VQFuyuanGetView,
  views.VQGamePlayTutorialView,
  views.VQGetNewArtifact2View,
  views.VQGetNewArtifact3View,
  views.VQGetNewPetView,
  views.VQGetRewardView,
  views.VQGuildGVGPreView,
  views.VQGuildMiragePreView,
  views.VQHeadTitleLimitView,
  views.VQHookRewardUpView,
  views.VQMagicWeaponNewGetView,
  views.VQMagicWeaponShowView,
  views.VQMonthCardPopView,
  views.VQOldArtifactView,
  views.VQPlayerLevelGiftPushView,
  views.VQPlayResRecoveryView,
  views.VQPushGiftPackView,
  views.VQSlotExploreView,
];

/** Gets the automation past each view that would wait for a player. Once on, it stays on. */
export class GM_ViewMgr {
  static get ins(): GM_ViewMgr {
    return single(GM_ViewMgr);
  }

  /** By the panel's name. */
  readonly viewMap = new Map<string, IGM_ViewExecutor>([
    [views.VQDialogView.uiName, new executors.GM_VQDialogViewExecutor()],
    [views.VQFirstRechargeView.uiName, new executors.GM_VQFirstRechargeExecutor()],
    [views.VQGetNewFuncView.uiName, new executors.GM_VQGetNewFuncExecutor()],
    [views.VQMiniGameConnectView.uiName, new executors.GM_VQMiniGameConnectExecutor()],
    [views.VQOldBookView.uiName, new executors.GM_VQOldBookViewExecutor()],
    [views.VQTipsLvUpView.uiName, new executors.GM_VQTipsLvUpExecutor()],
    [views.VQTipsNewEquipView.uiName, new executors.GM_VQTipsNewEquipExecutor()],
    [views.VQEquipCompareView.uiName, new executors.GM_VQEquipCompareExecutor()],
    [views.VQPetEquipCompareView.uiName, new executors.GM_VQPetEquipCompareExecutor()],
    ["VQGetNewAntiqueView", new executors.GM_VQGetNewAntiqueExecutor()],
    [views.VQJoinChapterView.uiName, new executors.GM_VQVQJoinChapteExecutor()],
    [views.VQBossAppearView.uiName, new executors.GM_VQGoFightExecutor()],
    [views.VQToStrongPowerView.uiName, new executors.GM_VQGoFightExecutor()],
    ["VQMiBaoRoomView", new executors.GM_VQMiBaoRoomViewExecutor()],
    [
      views.VQExploreTriggeredBossView.uiName,
      new executors.GM_VQVQExploreTriggeredBossViewExecutor(),
    ],
    [
      views.VQExploreTriggeredBossLeaderView.uiName,
      new executors.GM_VQExploreTriggeredBossLeaderViewExecutor(),
    ],
    [views.VQFightSettlementView.uiName, new executors.GM_VQFightCloseExecutor()],
    [views.VQFightSettlementFailView.uiName, new executors.GM_VQFightCloseExecutor()],
    [views.VQPetSelectView.uiName, new executors.GM_VQPetSelectViewExecutor()],
    ["VQBattleGuideView", new executors.GM_VQBattleGuideViewExecutor()],
    [views.VQGuideView.uiName, new executors.GM_VQNoviceGuideExecutor((text) => this.log(text))],
    [views.VQGetNewArtifactView.uiName, new executors.GM_VQGetNewArtifactExecutor()],
    ...CLOSED_BY_ITSELF.map(
      ({ uiName }) => [uiName, new executors.GM_VQDefCloseExecutor()] as const,
    ),
  ]);

  /**
   * Keeps a second `addGM` from going through the open panels and subscribing again.
   */
  isOn = false;

  addGM(): void {
    // A call that comes before `canUseGM` is set changes nothing, so a later call can still switch
    // it on. `addExecutor` of `GM_ModuleMgr` calls this for each new flow, which makes repeated
    // calls normal.
    if (this.isOn || !GM_Ctr.ins.canUseGM) return;
    this.isOn = true;
    // The opening events of these panels have passed already. Without this loop a popup that is up
    // at the moment of switching on would stay until somebody closed it.
    for (const [name, view] of FGUIManager.ins.uiDic)
      if (view.isOpening) this.panelListen(true, name);
    E.ins.on(EventName.OPEN_CLOSE_PANEL, this, this.panelListen);
  }

  /**
   * Serves both the event and the loop in `addGM`, so a panel found open is treated just like one
   * that opens later.
   */
  panelListen(isOpen: boolean, panelName: string): void {
    const executor = this.viewMap.get(panelName);
    if (!executor) return;
    this.log(`panelName:${panelName} ${isOpen ? "打开" : "关闭"}`);
    // On opening, `onOpen` is put off by `callLater`. On closing, the executor's timers are
    // cleared, so a panel that comes again starts its waiting time from zero.
    attach(executor, isOpen, panelName);
  }

  /**
   * `GM_ModuleMgr` and the guide executor report through this method too.
   */
  log(text: string): void {
    console.log(text);
  }
}
