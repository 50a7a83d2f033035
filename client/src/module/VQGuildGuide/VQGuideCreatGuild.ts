/*
 * Runs the guide that places a new member's tent on the guild's map, one table row after another.
 * The first row waits for three signals, two from the map and one from the loading of the host's
 * figure; the later ones go on when a dialog ends, a window closes, a timer runs out or a control
 * is tapped. finish() of the base class moves to the next row and calls onStartGuild again.
 * Pausing drops the figure and the timers, and remove() also brings the tent back into view.
 */
import { type Skeleton, timer } from "../../../../engine";
import { eUnionJob, VQModelGuideGuildType } from "../../../message/enums";
import { game } from "../../game";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { ResManager } from "../../manager/ResManager";
import type { VQGuildGuideTbl } from "../../tbl";
import { VQResUrlEm } from "../../VQDefines";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import { SLGArmyMgr } from "../VQGuildWorld/mgr/SLGArmyMgr";
import type { VQGuildWorldView } from "../VQGuildWorld/view/VQGuildWorldView";
import { VQGuideGuild } from "./VQGuideGuild";

/** The map, what stands on it, and who leads through it. */
const SIGNALS = 3;
const HOST = `${VQResUrlEm.skillBaseUrl}person/柳青`;
/** Her head stays clear of the words and of the screen's edge. */
const HOST_SCALE = 2;
const CHANGE_MS = 1000;
const CAMP_FALLS_MS = 1200;
/** From here one sees the neighbours. */
const FAR = { scale: 0.6, seconds: 0.8 };

enum Step {
  Ready = 1,
  Welcome = 2,
  Camp = 3,
  Neighbours = 4,
}

const views = UINameConst;

/** Finds the new member a place for his tent. */
export class VQGuideCreatGuild extends VQGuideGuild {
  /**
   * Set once when count reaches SIGNALS; later signals are then ignored.
   */
  _init2 = false;
  /** The signals of readiness that have come. */
  count = 0;
  sk: Skeleton | undefined = undefined;

  constructor() {
    super(VQModelGuideGuildType.Creat);
    E.ins
      .on(EventName.VQ_SLG_GET_SLG_MAP_INIT_SUCCESS, this, this._initFinish)
      .on(EventName.VQ_SLG_GET_SLG_MAP_OBJ_INIT_SUCCESS, this, this._initFinish)
      .on(EventName.VQ_GUILD_WORLD_VIEW_OPENED, this, this.setView);
    // On a map that stands already both signals have passed.
    if (game.FakePlaySLGMgr?.ins.running) this.count = SIGNALS - 1;
  }

  override setView(view: VQGuildWorldView): void {
    super.setView(view);
    void this.loadRoleSkin(HOST);
  }

  async loadRoleSkin(path: string): Promise<void> {
    // A living figure is kept, so a second call neither loads nor signals.
    if (this.sk && !this.sk.destroyed) return;
    const templet = await ResManager.loadSpine(path);
    // The view is read after the wait, for it may have been destroyed during the loading.
    const box = this.view && !this.view.destroyed ? this.view.ui.m_box_effect : undefined;
    // Who cannot come is not waited for.
    if (!templet || !box) return this._initFinish();
    box.removeChildren(true);
    this.sk = box.addChild(templet.buildArmature(0));
    this.sk.setXY(box.width / 2, box.height / 2).setScale(HOST_SCALE);
    this.sk.play(0, true);
    this._initFinish();
  }

  onStartGuild(): void {
    const row = this.getCurConfig();
    if (row && row.stepid <= Step.Camp) SLGArmyMgr.ins.hideOrShowSelf(true);
    if (row?.stepid === Step.Ready) {
      // The signals came before this row was started, and _initFinish will not finish it any more.
      if (this._init2) return this.finish(row);
      if (!this.sk) void this.loadRoleSkin(HOST);
    } else if (row?.stepid === Step.Welcome) this._onDialogStartGuild2();
    else if (row?.stepid === Step.Camp) this.openCamp();
    else if (row?.stepid === Step.Neighbours) this.setp4();
    else if (row) this.point(row);
  }

  override pause(): void {
    // Without this a pending _step4 or the talk after the camp's fall would still run in a paused
    // guide.
    timer.clearAll(this);
    super.pause();
    if (this.sk && !this.sk.destroyed) {
      this.sk.stop();
      this.sk.destroy();
      FGUIManager.ins.closePanel(views.VQDialogView.uiName);
    }
    this.sk = undefined;
    this.showGuideView(false);
    FGUIManager.ins.closePanel(views.MaskView.uiName);
  }

  override resume(): void {
    // A guide window that is still open is only made visible again; otherwise the row starts anew.
    if (this.showGuideView(true)) return;
    super.resume();
  }

  /** The leader is greeted as one. */
  _onDialogStartGuild2(): void {
    const row = this.getCurConfig();
    if (!row) return;
    const [forLeader, forMember] = row.add_dialog_id;
    const isLeader = VQGuildMgr.ins.selfUserData?.position === eUnionJob.president;
    // Listening starts before the talk, so that the mask goes as soon as the dialog is open.
    E.ins.on(EventName.OPEN_CLOSE_PANEL, this, this.openDialog);
    this.talk(isLeader ? forLeader : forMember, () => this.finish(row));
  }

  openDialog(isOpen: boolean, uiName: string): void {
    if (!isOpen || uiName !== views.VQDialogView.uiName) return;
    FGUIManager.ins.closePanel(views.MaskView.uiName);
    E.ins.off(EventName.OPEN_CLOSE_PANEL, this, this.openDialog);
  }

  setp4(): void {
    // The mask may last 2000 ms, but _step4 closes it after 1000; the surplus covers a delay.
    openMask(2 * CHANGE_MS);
    FGUIManager.ins.createOrOpenPanel2(views.VqGuildGuideChangeView, { isCloseOther: false });
    timer.once(CHANGE_MS, this, this._step4);
  }

  /** His tent falls into place. */
  override onCloseUI(row: VQGuildGuideTbl): void {
    if (row.stepid !== Step.Camp) return;
    // 2400 ms of mask against 1200 until the talk, whose dialog takes the mask away through
    // openDialog.
    openMask(2 * CAMP_FALLS_MS);
    this.raiseCamp();
    timer.once(CAMP_FALLS_MS, this, () => {
      E.ins.on(EventName.OPEN_CLOSE_PANEL, this, this.openDialog);
      this.talk(row.add_dialog_id[1], () => this.finish(row));
    });
  }

  override remove(): void {
    // Taken first, because super.remove() clears the field and the view is needed again below.
    const { view } = this;
    const isAlive = view !== undefined && !view.destroyed;
    if (isAlive) view.ui.m_box_effect.removeChildren(true);
    this.sk = undefined;
    super.remove();
    FGUIManager.ins.closePanel(views.VQGuildWorldCreatView.uiName);
    FGUIManager.ins.closePanel(views.VqGuildGuideChangeView.uiName);
    // A guide removed halfway would otherwise leave the tent hidden.
    this.raiseCamp();
    if (isAlive) E.ins.event(EventName.VQ_SLG_MODE_CHANGE, 0);
    E.ins.event(EventName.HIDE_OR_SHOW_MAIN_VIEW, true);
  }

  private _initFinish(): void {
    this.count++;
    // On a running map count starts at 2, so the figure alone brings it to 3.
    if (this.count < SIGNALS || this._init2) return;
    this._init2 = true;
    const row = this.getCurConfig();
    if (row?.stepid === Step.Ready) this.finish(row);
  }

  private openCamp(): void {
    if (this.view && !this.view.destroyed) this.view.ui.m_box_effect.removeChildren(true);
    game.FakePlaySLGMgr?.ins.goMyCamp(0);
    FGUIManager.ins.createOrOpenPanel2(views.VQGuildWorldCreatView, {
      isCloseOther: false,
      // A window that fails to open will never close either, so onCloseUI cannot carry the row on.
      openErrorBack: () => {
        this.raiseCamp();
        this.finish();
      },
    });
  }

  private raiseCamp(): void {
    const map = game.FakePlaySLGMgr?.ins;
    // The check makes repeated calls harmless: the window's closing and remove() both come here.
    if (map?.isCampHidden) map.setSelfCampVisible(true, true);
  }

  private _step4(): void {
    E.ins.event(EventName.VQ_GUILD_CAMERA_SCALE, [FAR.scale, FAR.seconds]);
    FGUIManager.ins.closePanel(views.VqGuildGuideChangeView.uiName);
    FGUIManager.ins.closePanel(views.MaskView.uiName);
    this.finish();
  }

  /** With its window and its masks. False when there is none. */
  private showGuideView(isShown: boolean): boolean {
    const guide = FGUIManager.ins.getActivePanel(views.VQGuideView.uiName);
    if (!guide) return false;
    for (const part of [guide.ui, guide.winShell, ...guide.maskArr])
      if (part) part.visible = isShown;
    return true;
  }
}

/** Takes every tap; it goes by itself, so that no lost step leaves the player before it. */
export function openMask(milliseconds: number): void {
  FGUIManager.ins.createOrOpenPanel2(views.MaskView, { args: milliseconds, isCloseOther: false });
}
