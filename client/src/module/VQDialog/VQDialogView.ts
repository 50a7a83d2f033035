import { clock, Ease, NodeEvent, stage, timer, type Tween, tweenMs } from "../../../../engine";
import { FunctionOpenType, PopupType, SoundEnum } from "../../../message/enums";
import { LINE_HEIGHT, UI_VQDialogView } from "../../../res/ui/VQDialog";
import { DC } from "../../manager/DataCenter";
import { enumBlackboard } from "../../manager/DataCenter/enumBlackboard";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, FUIBase } from "../../manager/FGUI";
import { SoundUtils } from "../../manager/SoundUtils";
import type { VQDialogTbl } from "../../tbl";
import { LocalUtil } from "../../utils/LocalUtil";
import { isInSight, readingMs, whenSure } from "../popup/attention";
import { noteShown } from "../popup/ledger";
import { PopupCtrl } from "../popup/PopupCtrl";
import { VQFunctionOpenMgr } from "../VQFunctionOpen/VQFunctionOpenMgr";
import { DialogCtrl } from "./DialogCtrl";
import "./VQDialogItem";
import type { VQDialogItem } from "./VQDialogItem";
import { VQAutoExploreMgr } from "../VQAutoExplore/VQAutoExploreMgr";
import { VQNoviceGuideData } from "../VQNoviceGuide/data/VQNoviceGuideData";

/** Later lines scroll in. */
const LINES_IN_VIEW = 2;
const GROW_MS = 300;
const AUTO_NEXT_MS = 200;
/** While the game explores by itself, it taps by itself. */
const AUTO_TAP_MS = 1000;
/** A frame that covers more is the first after an absence, in which nobody has read. */
const LONGEST_FRAME_MS = 1000;
const AUTO_NEXT_KEY = "VQDialogAutoNext";
const ON = "a";
const STATE_FLAG = "dialog";

/** Plays one group of story lines: a tap shows the rest of a line, or the next one. */
export class VQDialogView extends FUIBase<UI_VQDialogView> {
  static override ui = UI_VQDialogView;

  /** 0 until a group is shown. */
  dialogGroupId = 0;
  dialogArr: readonly VQDialogTbl[] = [];
  /** Off: it stays after the last line, until its starter closes it. */
  autoClose = true;
  showIndex = 0;
  nowShowCell: VQDialogItem | undefined = undefined;

  private listTween: Tween | undefined = undefined;
  /** So long the line has stood whole on a visible page. */
  private readMs = 0;
  /** It goes on by itself, and it is still to be learned whether he is there. */
  private unsure: object | undefined = undefined;
  /** A line has gone below a window of his own. */
  private isCut = false;

  private get isAutoNext(): boolean {
    return LocalUtil.getAnyLocal(AUTO_NEXT_KEY, DC.selfVo.username) === ON;
  }

  /** Unseen below his own windows it holds up nothing that he claims there. */
  private get isInTheWay(): boolean {
    return PopupCtrl.ins.hasNext && FGUIManager.ins.isBelowHisOwn(this.ui);
  }

  override onAwake(): void {
    const { m_list, m_mask, m_btn_skip, m_btn_autoNext, m_img_tiao } = this.ui;
    m_list.itemRenderer = (index, cell) => this.onListRender(index, cell);
    m_list.scrollPane.touchEffect = false;
    m_mask.onClick(this, this.onClick);
    m_btn_skip.visible = VQFunctionOpenMgr.ins.isOpen(FunctionOpenType.SkipDialog, false);
    m_btn_skip.onClick(this, this.onClickSkip);
    m_btn_autoNext.set({ visible: false, selected: this.isAutoNext });
    m_btn_autoNext.onClick(this, this.onClickAutoNext);
    m_img_tiao.visible = m_btn_autoNext.visible || m_btn_skip.visible;
  }

  override onEnable(): void {
    E.ins
      .on(EventName.UI_TOP_PAGE_CHANGED, this, this.tellState)
      .on(EventName.UI_TOP_PAGE_CHANGED, this, () => {
        if (this.isCut && isInSight(this.ui)) timer.callLater(this, this.tellAnew);
      })
      .on(EventName.START_POPUP, this, () => timer.callLater(this, this.makeWay));
    // Whoever takes the phone up again begins the line anew.
    stage.on(NodeEvent.VISIBILITY_CHANGE, this, () => (this.readMs = 0));
  }

  /** A story goes on. */
  protected override redraw(): void {}

  override onDestroy(): void {
    DC.setCommonState(enumBlackboard.StoryState, false, STATE_FLAG);
    VQNoviceGuideData.checkTrigger(this.dialogGroupId);
    E.ins.event(EventName.CLOSE_DIALOG_VIEW);
  }

  showDialog(
    dialogGroupId: number,
    arr: readonly VQDialogTbl[],
    showMask: boolean,
    autoClose = true,
  ): void {
    if (this.destroyed) return;
    timer.clearAll(this);
    this.dialogGroupId = dialogGroupId;
    this.tellState();
    this.dialogArr = arr;
    this.autoClose = autoClose;
    this.showIndex = 0;
    this.nowShowCell = undefined;
    this.unsure = undefined;
    this.isCut = false;
    this.ui.m_bg.alpha = showMask ? 1 : 0;
    this.resetSize(Math.min(1, arr.length));
    if (!VQAutoExploreMgr.ins.autoBtnState) return;
    this.learnIfHeard();
    timer.loop(AUTO_TAP_MS, this, this.tapByItself);
    timer.frameLoop(1, this, this.countReading);
  }

  beginAnew(): void {
    this.showDialog(this.dialogGroupId, this.dialogArr, this.ui.m_bg.alpha > 0, this.autoClose);
  }

  /** Below his own windows and pages it holds up nothing. */
  private tellState(): void {
    const isSeen = this.dialogGroupId !== 0 && !FGUIManager.ins.isBelowHisOwn(this.ui);
    DC.setCommonState(enumBlackboard.StoryState, isSeen, STATE_FLAG);
  }

  onClick(): void {
    timer.clear(this, this.onAutoNext);
    if (!this.nowShowCell) this.close();
    else if (this.isInTheWay) this.onClickSkip();
    else if (this.nowShowCell.isShowing) this.nowShowCell.isShowing = false;
    else if (++this.showIndex < this.dialogArr.length) this.resetSize(this.showIndex + 1);
    else this.end();
  }

  onClickSkip(): void {
    if (this.nowShowCell) this.nowShowCell.isShowing = false;
    timer.clear(this, this.onAutoNext);
    this.showIndex = this.dialogArr.length;
    this.end();
  }

  onClickAutoNext(): void {
    const isOn = !this.isAutoNext;
    LocalUtil.setAnyLocal(AUTO_NEXT_KEY, isOn ? ON : "", DC.selfVo.username);
    this.ui.m_btn_autoNext.selected = isOn;
    if (isOn && this.nowShowCell?.isShowing === false) this.onClick();
  }

  /** A line stays until it can have been read, the last one too. */
  private tapByItself(): void {
    const line = this.nowShowCell;
    const isUnread = line?.isShowing === false && this.readMs < readingMs(line.m_content.text);
    if (stage.pageVisible && !isUnread) this.goOnByItself();
  }

  private goOnByItself(): void {
    this.learnIfHeard();
    this.isCut ||= !isInSight(this.ui);
    this.onClick();
  }

  private learnIfHeard(): void {
    if (this.unsure) return;
    const telling = (this.unsure = {});
    whenSure((wasThere) => {
      if (this.unsure !== telling) return;
      this.unsure = undefined;
      // By the end of the frame it is known what else he has missed.
      if (!wasThere) timer.callLater(this, this.tellAnew);
    });
  }

  private tellAnew(): void {
    if (this.nowShowCell && this.showIndex < this.dialogArr.length) DialogCtrl.ins.tellAnew(this);
  }

  private countReading(): void {
    if (this.nowShowCell?.isShowing !== false) this.readMs = 0;
    else if (stage.pageVisible && clock.delta <= LONGEST_FRAME_MS) this.readMs += clock.delta;
  }

  private makeWay(): void {
    if (this.nowShowCell && this.isInTheWay) this.onClickSkip();
  }

  private resetSize(lines: number): void {
    const list = this.ui.m_list;
    SoundUtils.ins.playFor(this.ui, SoundEnum.VQ_DIALOG_SOUND);
    list.numItems = lines;
    this.listTween?.finish();
    if (lines > LINES_IN_VIEW) return list.scrollPane.scrollBottom(true);
    const options = { ease: Ease.cubicOut, owner: this };
    this.listTween = tweenMs.to(list, { height: lines * LINE_HEIGHT }, GROW_MS, options);
  }

  /** The cells of earlier lines keep what they show. */
  private onListRender(index: number, cell: VQDialogItem): void {
    if (index !== this.showIndex) return;
    const { id, soundId } = this.dialogArr[index];
    this.nowShowCell?.stepBack();
    this.nowShowCell = cell;
    this.readMs = 0;
    if (soundId) SoundUtils.ins.playFor(this.ui, soundId);
    cell.setData(id, () => this.onShowEnd());
  }

  private onShowEnd(): void {
    if (VQFunctionOpenMgr.ins.isOpen(FunctionOpenType.DialogAutoPlay, false) && this.isAutoNext)
      timer.once(AUTO_NEXT_MS, this, this.onAutoNext);
  }

  /** Not `onClick` itself: a timer is known by its method, and that one may be repeating. */
  private onAutoNext(): void {
    this.goOnByItself();
  }

  private end(): void {
    if (!this.isCut && isInSight(this.ui)) noteShown(PopupType.VQDialog, this.dialogGroupId);
    this.listTween?.finish();
    if (this.autoClose) {
      DialogCtrl.ins.recordToServer(this.dialogGroupId);
      this.close();
    }
    E.ins.event(EventName.DIALOG_VIEW_SHOW_COMPLETED, this.dialogGroupId);
  }
}
