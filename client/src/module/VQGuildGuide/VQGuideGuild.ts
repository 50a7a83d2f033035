import { releaseOwner, timer } from "../../../../engine";
import { type VQModelGuideGuildType, VQModelGuideType } from "../../../message/enums";
import { game } from "../../game";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { VQGuildGuideTbl } from "../../tbl";
import { DialogCtrl } from "../VQDialog/DialogCtrl";
import type { VQGuildWorldView } from "../VQGuildWorld/view/VQGuildWorldView";
import { type GuildGuide, VqMouldGuildMgr } from "../VQNoviceGuide/VqMouldGuildMgr";
import { GuildPointer } from "./GuildPointer";

const CHECK_MS = 50;

/** Walks the rows of its type. Each step tells by itself when it is over. */
export abstract class VQGuideGuild implements GuildGuide {
  readonly config: readonly VQGuildGuideTbl[];
  curStep: number;
  view: VQGuildWorldView | undefined = undefined;

  private pointer: GuildPointer | undefined = undefined;

  constructor(readonly type: VQModelGuideGuildType) {
    this.config = VQGuildGuideTbl.getCfgArrByType(type);
    this.curStep = VQGuildGuideTbl.getGuildStep(type);
    this.view = FGUIManager.ins.getActivePanel(UINameConst.VQGuildWorldView.uiName);
    E.ins.on(EventName.OPEN_CLOSE_PANEL, this, this.onPanel);
  }

  getCurConfig(): VQGuildGuideTbl | undefined {
    return this.config[this.curStep];
  }

  setView(view: VQGuildWorldView): void {
    this.view = view;
  }

  /** Carries the current row out. */
  abstract onStartGuild(): void;

  /** `row` is the one that is over; without it the current one. */
  finish(row = this.getCurConfig()): void {
    if (!row) return;
    const { ins } = VqMouldGuildMgr;
    this.stopPointing();
    this.curStep = this.config.indexOf(row) + 1;
    if (row.recordStep === 1) ins.recordStep(this.type, this.curStep);
    if (this.getCurConfig()) return this.onStartGuild();
    ins.clearData(this.type);
    ins.curGuideType = VQModelGuideType.NONE;
    if (row.next_guidance_type) ins.initData(row.next_guidance_type)?.resume();
  }

  /** Whoever asks knows at once that a guide runs; it begins when the map stands. */
  resume(): void {
    VqMouldGuildMgr.ins.curGuideType = VQModelGuideType.Guild;
    // Its story goes on where another window has lain over it.
    const story = FGUIManager.ins.getActivePanel(UINameConst.VQDialogView.uiName);
    if (story && this.getCurConfig()?.add_dialog_id.includes(story.dialogGroupId)) return;
    if (game.FakePlaySLGMgr?.ins.running) this.onStartGuild();
    else
      E.ins.once(EventName.VQ_SLG_GET_SLG_MAP_OBJ_INIT_SUCCESS, this, () =>
        timer.callLater(this, this.startOnMap),
      );
  }

  /** What has led the player to the map opens as it stands, and is seen to first. */
  private startOnMap(): void {
    const { ins } = VqMouldGuildMgr;
    if (ins.isCovered) ins.stopGuild();
    else this.onStartGuild();
  }

  pause(): void {
    this.stopPointing();
  }

  remove(): void {
    this.stopPointing();
    releaseOwner(this);
    this.view = undefined;
  }

  onOpenUI(_row: VQGuildGuideTbl): void {}

  onCloseUI(_row: VQGuildGuideTbl): void {}

  /** Shows a story and goes on behind it. */
  protected talk(dialog: number | undefined, then: () => void): void {
    if (!dialog) return then();
    // Who speaks is heard when the curtain before the map has lifted.
    if (FGUIManager.ins.getPanel(UINameConst.VQExploreLoadingView.uiName))
      return void timer.once(CHECK_MS, this, () => this.talk(dialog, then));
    const onEnd = (group: number) => {
      if (group !== dialog) return;
      E.ins.off(EventName.DIALOG_VIEW_SHOW_COMPLETED, this, onEnd);
      then();
    };
    E.ins.on(EventName.DIALOG_VIEW_SHOW_COMPLETED, this, onEnd);
    DialogCtrl.ins.showNow(dialog, true, true);
  }

  protected point(row: VQGuildGuideTbl, done = () => this.finish(row)): void {
    this.stopPointing();
    this.pointer = new GuildPointer(row.sceneName, row.event ?? "", row.pointer_angle, done);
  }

  protected stopPointing(): void {
    this.pointer?.stop();
    this.pointer = undefined;
  }

  private onPanel(opens: boolean, uiName: string): void {
    const row = this.getCurConfig();
    if (row?.sceneName !== uiName) return;
    if (opens) this.onOpenUI(row);
    else this.onCloseUI(row);
  }
}
