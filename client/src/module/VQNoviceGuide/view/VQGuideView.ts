/*
 * Leads the player to one control: frames it, aims the hand at it, lays masks around it and may
 * add a bubble and a skip button. guide stores the option that the later steps read, and the frame
 * has to be laid out first, because hand and bubble are both placed from m_window. After that a
 * check on each frame lays things out again once the control has moved. Masks, bubble and skip
 * button hang on the UI root, not on the view, so the view has to dispose of them itself.
 */
import {
  type DisplayNode,
  findNodes,
  itemURL,
  Point,
  timer,
  type UIComponent,
  type UIObject,
  uiRoot,
  UIText,
} from "../../../../../engine";
import { GuideType } from "../../../../message/enums";
import {
  UI_GuideDialog,
  UI_GuideMask,
  UI_GuideView,
  UI_SkipBtn,
} from "../../../../res/ui/NoviceGuide";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { FGUIManager, FUIBase } from "../../../manager/FGUI";
import { VQDialogTbl, VQNoviceGuideTbl } from "../../../tbl";
import { VQAutoExploreMgr } from "../../VQAutoExplore/VQAutoExploreMgr";
import { VQGuideDialog } from "./VQGuideDialog";
import { GUIDE_ORDER, hasMoved, VQGuideOption } from "./VQGuideOption";

const EFFECT_PACKAGE = "VQEffectGuide";
const SKIP_ORDER = 99999;
const SKIP_MARGIN = 20;
/** Between the control and the ring around it. */
const AIR = 14;
/** The shade ends below the ring: at its outer edge it would leave four bright corners. */
const UNDER_RING = 7;
/** The masks reach so far beyond the UI root: behind notch and home bar, and over a phone that is unfolded. */
const OVERHANG = 600;
/** What the hand covers below and beside the tip of its finger. */
const HAND = { width: 200, height: 240 };

/** Frames one control, puts a finger on it, and lets no other tap through. */
export class VQGuideView extends FUIBase<UI_GuideView> {
  static override ui = UI_GuideView;

  option = new VQGuideOption();
  /** Above, below, left and right of the frame. */
  readonly maskArr: (UIComponent | undefined)[] = [];
  dialog: VQGuideDialog | undefined = undefined;
  _guideType = GuideType.Other;

  private _guideConfig: VQNoviceGuideTbl | undefined = undefined;
  /**
   * The centre at the last layout, not at the last frame. While it is undefined, _checkPos does
   * nothing.
   */
  private _lastPos: Point | undefined = undefined;
  private _skipBtn: UIComponent | undefined = undefined;
  private _lastAutoState = false;

  guide(option: VQGuideOption): void {
    this.option = option;
    this.ui.m_mask.set({ alpha: Number(option.isShowMask), touchable: !option.canThrough });
    this.setWindowPos();
    this.setDialog();
    this._showSkipBtn();
    this.ui.m_t1.play(null, -1);
    timer.frameLoop(1, this, this._checkPos);
  }

  setWindowPos(): void {
    const { target, sizeOffset } = this.option;
    const { m_window, m_above, m_below, m_left, m_right } = this.ui;
    const centre = (this._lastPos = this._calUIPos());
    if (!centre || !target) return;
    // A target of 100 by 60 without offset gets a frame 128 wide, and lowerHalf is 44. With the
    // centre at y 500 the bottom is 544 and the top 456; words that reach 12 over the upper edge
    // move only the top, to 444.
    const width = Math.round(target.width + sizeOffset.x) + 2 * AIR;
    const lowerHalf = Math.round((target.height + sizeOffset.y) / 2) + AIR;
    const height = 2 * lowerHalf + wordsAbove(target);
    const [left, bottom] = [centre.x - Math.floor(width / 2), centre.y + lowerHalf];
    const [right, top] = [left + width, bottom - height];
    const [farRight, farBottom] = [uiRoot.width + OVERHANG, uiRoot.height + OVERHANG];
    m_window.setSize(width, height).setXY(left, top);
    const [from, to] = [left + UNDER_RING, right - UNDER_RING];
    const [above, below] = [top + UNDER_RING, bottom - UNDER_RING];
    const around = [
      [m_above, -OVERHANG, -OVERHANG, farRight, above],
      [m_below, -OVERHANG, below, farRight, farBottom],
      [m_left, -OVERHANG, above, from, below],
      [m_right, to, above, farRight, below],
    ] as const;
    // The four shades surround the frame without overlapping: the upper and lower ones span the
    // full width, the side ones only the height between those two. Each gets a mask with the same
    // rectangle.
    around.forEach(([shade, x, y, toX, toY], index) => {
      shade.setSize(toX - x, toY - y).setXY(x, y);
      this.setMask(true, index, toX - x, toY - y, x, y);
    });
    this.setGesturePos();
  }

  /**
   * A repeated call for an index moves the mask already there. With show false or canThrough set
   * the mask is disposed of and its slot emptied, so that a later call creates a new one.
   */
  setMask(show: boolean, index: number, w = 0, h = 0, x = 0, y = 0): void {
    if (!show || this.option.canThrough) {
      this.maskArr[index]?.dispose();
      this.maskArr[index] = undefined;
      return;
    }
    const mask = (this.maskArr[index] ??= uiRoot
      .addChild(UI_GuideMask.create().set({ sortingOrder: GUIDE_ORDER }))
      .onClick(this, this._playFocusAni));
    mask.setSize(w, h).setXY(x, y);
  }

  /** At the screen's edges the hand comes from the side on which there is room. */
  setGesturePos(): void {
    const { m_window: frame, m_pointer, m_hand } = this.ui;
    const { isGestureCenter, gesturePos, gestureRotation } = this.option;
    const { x, y } = isGestureCenter
      ? { x: frame.x + frame.width / 2, y: frame.y + frame.height / 2 }
      : this.ui.globalToLocal(gesturePos.x, gesturePos.y);
    m_pointer.setXY(x, y).rotation = gestureRotation;
    // On a root 750 wide, a finger at x 600 would need room up to 800, so the hand is mirrored.
    // Its turn near the lower edge takes the sign of scaleX, so that a mirrored hand turns the
    // other way.
    m_hand.scaleX = x + HAND.width > uiRoot.width ? -1 : 1;
    m_hand.rotation = y + HAND.height > uiRoot.height ? -50 * m_hand.scaleX : 0;
  }

  setDialog(): void {
    const { dialogId } = this.option;
    if (!dialogId) return this.disposeDialog();
    const line = VQDialogTbl.getCfg(dialogId);
    if (!line) return console.error(`---- @novice dialog 表中找不到 id：${dialogId} 的数据 ----`);
    this.dialog ??= new VQGuideDialog().wrap(
      uiRoot.addChild(UI_GuideDialog.create().set({ sortingOrder: GUIDE_ORDER })),
    );
    this.dialog.init(line);
    this.dialog.show(true);
    this.updateDialogPos();
  }

  /** Above the frame; below it and the hand where there is no room above. */
  updateDialogPos(): void {
    if (!this.dialog) return;
    const frame = this.ui.m_window;
    const { width, height } = this.dialog.ui;
    const [byX, byY] = this.option.dialogOffset;
    const above = frame.y - height + byY;
    // Counted from the frame's top: a frame 88 high gives max(88, 44 + 120) = 164, which leaves
    // room for the hand. The y of dialogOffset counts only above the frame.
    const below = frame.y + Math.max(frame.height, frame.height / 2 + HAND.height / 2);
    this.dialog.place(frame.x + frame.width / 2 - width / 2 + byX, above < 0 ? below : above);
  }

  disposeDialog(): void {
    this.dialog?.dispose();
    this.dialog = undefined;
  }

  override onAwake(): void {
    this.ui.m_mask.onClick(this, this._playFocusAni);
    this.rememberAutoState();
    E.ins.on(EventName.VQ_AUTO_TANBAO_STATE_CHANGE, this, this.rememberAutoState);
    // The package may arrive after the view is gone, hence the look at destroyed before the ui is
    // touched.
    FGUIManager.ins.loadPackage(EFFECT_PACKAGE, (ok) => {
      if (ok && !this.destroyed) this.ui.m_gesture.url = itemURL(EFFECT_PACKAGE, "Guide");
    });
  }

  override onEnable(args?: [row?: VQNoviceGuideTbl]): void {
    const row = args?.[0];
    if (!(row instanceof VQNoviceGuideTbl)) return;
    this._guideConfig = row;
    this._guideType = row.guidance_type === GuideType.Novice ? GuideType.Novice : GuideType.Other;
  }

  /** Not only at its destruction: a mask left on the root by a cached view would lock the game. */
  override onDisable(): void {
    // splice empties the array while the masks are disposed of, so the next guide builds new ones
    // instead of moving dead ones.
    for (const mask of this.maskArr.splice(0)) mask?.dispose();
    this.disposeDialog();
    this._skipBtn?.dispose();
    this._skipBtn = this._lastPos = undefined;
  }

  override onDestroy(): void {
    // Puts back the state last remembered: that of onAwake, or that of the latest change event.
    VQAutoExploreMgr.ins.setOpen(this._lastAutoState);
  }

  private rememberAutoState(): void {
    this._lastAutoState = VQAutoExploreMgr.ins.isOpen;
  }

  private _showSkipBtn(): void {
    const row = this._guideConfig;
    // Rebuilt for each guide, since its click handler holds the row it was made with. Its order of
    // 99999 keeps it above the masks at 9999, which would otherwise take the tap.
    this._skipBtn?.dispose();
    this._skipBtn = undefined;
    this.ui.m_c2.selectedIndex = Number(row?.canSkip === 1);
    if (row?.canSkip !== 1) return;
    const button = uiRoot.addChild(UI_SkipBtn.create().set({ sortingOrder: SKIP_ORDER }));
    button.set({ right: SKIP_MARGIN, top: SKIP_MARGIN });
    this._skipBtn = button.onClick(this, () => E.ins.event(EventName.NOVICE_GUIDE_SKIP, [row]));
  }

  private _playFocusAni(): void {
    if (this.destroyed) return;
    const { m_c1, m_t0, m_t1 } = this.ui;
    m_c1.selectedIndex = 1;
    if (m_t0.playing) return;
    m_t1.stop();
    m_t0.play(() => m_t1.play(null, -1));
  }

  /** The target's centre on the UI root. */
  private _calUIPos(): Point | undefined {
    const { target, sizeOffset } = this.option;
    if (!target || target.isDisposed) return undefined;
    // The offset is added before halving, so the frame grows to the right and down. For an
    // unscaled target 100 wide with an offset of 20 the centre is at 60, and the frame of 148
    // starts at -14, still AIR away from the left edge.
    const [w, h] = [target.width + sizeOffset.x, target.height + sizeOffset.y];
    const global = target.localToGlobal(w / 2, h / 2);
    const { x, y } = uiRoot.globalToLocal(global.x, global.y);
    return new Point(Math.floor(x), Math.floor(y));
  }

  private _checkPos(): void {
    const centre = this._calUIPos();
    // Measuring from the last layout lets a slow drift add up until it passes the slop. A disposed
    // target has no centre, and the frame stays where it was.
    if (!this._lastPos || !centre || !hasMoved(this._lastPos, centre)) return;
    this.setWindowPos();
    this.updateDialogPos();
  }
}

/** How far its words reach over its upper edge, as a page's chip does. */
function wordsAbove(target: UIObject): number {
  const edge = heightOf(target);
  const words = findNodes(
    (node) => node instanceof UIText && !!node.text && node.isShowing,
    target,
  );
  return Math.max(0, ...words.map((one) => edge - heightOf(one)));
}

/**
 * The y of a node's upper edge on the UI root, not its size; a smaller value lies higher up.
 */
const heightOf = (node: DisplayNode): number =>
  uiRoot.globalToLocal(0, node.localToGlobal(0, 0).y).y;

declare module "../../../manager/E" {
  interface Payloads {
    [EventName.NOVICE_GUIDE_SKIP]: [row: VQNoviceGuideTbl];
  }
}
