import {
  type FakeSLGMsgHandleTypeEm,
  unionSLGState,
  unionSLGType,
  VQModelGuideGuildType,
  VQModelGuideType,
} from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { VQGuildGuideTbl } from "../../tbl";
import { DialogCtrl } from "../VQDialog/DialogCtrl";
import type { Army } from "../VQGuildWorld/mgr/VQGuildSLGDataMgr";
import type { VQGuildWorldView } from "../VQGuildWorld/view/VQGuildWorldView";
import { VqMouldGuildMgr } from "../VQNoviceGuide/VqMouldGuildMgr";
import { openMask } from "./VQGuideCreatGuild";
import { VQGuideGuild } from "./VQGuideGuild";

enum Step {
  Noise = 1,
  RadarUp = 2,
  Rally = 3,
  Fight = 4,
}

const MASK_MS = 600;
const { zandou, jijie } = unionSLGType;
const { Radar } = VQModelGuideGuildType;

/** What the radar finds, and how to call others to it. */
export class VQGuideRadarGuild extends VQGuideGuild {
  count = 0;

  constructor() {
    super(Radar);
    if (this.config.length === 0) return;
    E.ins
      .on(EventName.VQ_SLG_GET_SLG_MAP_INIT_SUCCESS, this, this._initFinish)
      .on(EventName.DIALOG_VIEW_SHOW_COMPLETED, this, this._onDialogEnd)
      .on(EventName.VQ_GUILD_WORLD_VIEW_OPENED, this, this.setView);
    // His rally may be under way since he was here last.
    if (this.getCurConfig()?.stepid === Step.Fight) this.awaitFight();
  }

  onStartGuild(): void {
    const row = this.getCurConfig();
    if (!row) return;
    if (row.stepid === Step.Noise) return DialogCtrl.ins.showNow(row.add_dialog_id[0], true, true);
    if (row.stepid === Step.Rally) {
      VqMouldGuildMgr.ins.curGuideType = VQModelGuideType.Guild;
      return this.talk(row.add_dialog_id[0], () => this.view && this.refreshWorldPos(this.view));
    }
    if (FGUIManager.ins.getActivePanel(row.sceneName)) this.point(row, () => {});
    else VqMouldGuildMgr.ins.curGuideType = VQModelGuideType.NONE;
  }

  /** A step that waits for the player holds nothing back. */
  override resume(): void {
    const row = this.getCurConfig();
    if (!row || !waits(row) || FGUIManager.ins.getActivePanel(row.sceneName)) super.resume();
  }

  override onOpenUI(row: VQGuildGuideTbl): void {
    VqMouldGuildMgr.ins.curGuideType = VQModelGuideType.Guild;
    if (!this.view || this.view.destroyed) return;
    // The window is only about to open, and knows nothing of itself yet.
    if (waits(row)) this.point(row, () => {});
    else this.onStartGuild();
  }

  override onCloseUI(row: VQGuildGuideTbl): void {
    if (row.stepid === Step.RadarUp) return this.finish(row);
    if (row.stepid !== Step.Fight) return;
    this.stopPointing();
    openMask(MASK_MS);
    // A rally takes minutes: until it is over the player is free.
    VqMouldGuildMgr.ins.curGuideType = VQModelGuideType.NONE;
    this.awaitFight();
  }

  _onLineStateChange(_handtype: FakeSLGMsgHandleTypeEm, unionSLGUser: Army): void {
    if (!hasFought(unionSLGUser)) return;
    E.ins.off(EventName.VQ_SLG_ARMY_LINE_STATE_CHANGE, this, this._onLineStateChange);
    FGUIManager.ins.closePanel(UINameConst.MaskView.uiName);
    if (unionSLGUser.isWin) return this.finish();
    VqMouldGuildMgr.ins.log("the fight was lost");
    VqMouldGuildMgr.ins.curGuideType = VQModelGuideType.NONE;
  }

  refreshWorldPos({ destroyed }: VQGuildWorldView): void {
    const row = this.getCurConfig();
    if (!destroyed && row) this.point(row);
  }

  /** A story that somebody else has shown counts too. */
  private _onDialogEnd(dialogid: number): void {
    const row = this.getCurConfig();
    if (row?.stepid === Step.Noise && dialogid === row.add_dialog_id[0]) this.finish(row);
  }

  private _initFinish(): void {
    this.count++;
  }

  private awaitFight(): void {
    E.ins.on(EventName.VQ_SLG_ARMY_LINE_STATE_CHANGE, this, this._onLineStateChange);
  }
}

/** What is won after the player has left the map needs no finger either when he is back. */
export function noteVictory(_handtype: FakeSLGMsgHandleTypeEm, army: Army): void {
  const { ins } = VqMouldGuildMgr;
  if (ins.dataArr.has(Radar) || !army.isWin || !hasFought(army)) return;
  const step = ins.getStepIndex(Radar);
  if (VQGuildGuideTbl.getCfgArrByType(Radar)[step]?.stepid === Step.Fight)
    ins.recordStep(Radar, step + 1);
}

/** The player's own army turns home from a fight. */
function hasFought({ type, state, username }: Army): boolean {
  const isFight = type === zandou || type === jijie;
  return isFight && state === unionSLGState.gohome && username === DC.selfVo.username;
}

/** The radar grows with what the player finds, and a rally begins when he calls one. */
const waits = ({ stepid }: VQGuildGuideTbl): boolean =>
  stepid === Step.RadarUp || stepid === Step.Fight;
