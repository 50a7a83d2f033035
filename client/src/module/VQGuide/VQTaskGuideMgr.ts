/*
 * Leads the player along a task's chain of rows by laying a looping hand on one control at a time.
 * start picks the first row, and nextGuide arms a per-frame update that waits for the row's
 * screen, places the hand and then keeps it on the control. A tap on the control moves on to the
 * row named by nextId or ends the chain. Ending goes through clear, which drops listeners, timer
 * and hand together.
 */
import { clock, type Point, timer, type UI, type UIObject, uiRoot } from "../../../../engine";
import { UI_Hand } from "../../../res/ui/VQExploreScene";
import { enumStatus } from "../../../message/enums";
import { game } from "../../game";
import { DC } from "../../manager/DataCenter";
import { enumBlackboard } from "../../manager/DataCenter/enumBlackboard";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { UINameConst } from "../../manager/FGUI";
import { single } from "../../single";
import { VQTaskGuideTbl } from "../../tbl";
import {
  findControl,
  findScreen,
  hasBeenAway,
  isOfUse,
  isOnTop,
  isReachable,
  PATIENCE_SECONDS,
} from "../VQNoviceGuide/data/guideScreens";
import { GUIDE_ORDER, hasMoved } from "../VQNoviceGuide/view/VQGuideOption";
import { VQGuideScene } from "./VQGuideScene";

const AUTO_BUTTON = "m_btn_auto";

/**
 * Puts a finger on each control of a task's chain in turn. It blocks nothing, and goes with the task:
 * once that is done, or does itself by the automatic exploration.
 */
export class VQTaskGuideMgr {
  static get ins(): VQTaskGuideMgr {
    return single(VQTaskGuideMgr);
  }

  _cfg: VQTaskGuideTbl | undefined = undefined;
  _target: UIObject | undefined = undefined;
  _targetStr = "";
  _finger: UI<typeof UI_Hand> | undefined = undefined;
  _pause = true;

  private _lastPos: Point | undefined = undefined;
  /**
   * False while the control is still being looked for, true once the finger lies on it; update
   * picks its branch by this.
   */
  private _checkPos = false;
  /**
   * On the scale of clock.elapsed, in milliseconds. It counts only until a finger is placed.
   */
  private giveUpAt = 0;
  /**
   * Not reset by clear, which also runs between two rows of one task: onTaskChange still has to
   * compare with it.
   */
  private taskId = 0;

  /** For whoever sends the player to a main task's place. */
  start(taskId: number): void {
    this.taskId = taskId;
    const first = VQTaskGuideTbl.getStepCfgs(taskId)?.at(0);
    if (first) this.nextGuide(first.id);
    else this.clear();
  }

  nextGuide(id: number): void {
    // Comes first, so that the earlier row's finger, timer and listeners are gone before new ones
    // are set up.
    this.clear();
    this._cfg = VQTaskGuideTbl.getCfg(id) ?? undefined;
    if (!this._cfg) return;
    this._targetStr = String(this._cfg.novice_value[0]);
    this._pause = false;
    this.waitAnew();
    E.ins.on(EventName.UI_DESTROYED, this, this.onUIDestroyed);
    E.ins.on(EventName.NEW_TASK_CHANGE, this, this.onTaskChange);
    timer.frameLoop(1, this, this.update);
  }

  checkPos(): void {
    const { _lastPos, _finger, _target } = this;
    if (!_lastPos || !_finger || !_target) return;
    const centre = centreOf(_target);
    if (hasMoved(_lastPos, centre)) this.placeFinger(centre);
  }

  onClickBtn(): void {
    const nextId = this._cfg?.nextId ?? 0;
    if (nextId > 0) this.nextGuide(nextId);
    else this.clear();
  }

  clear(): void {
    E.ins.offAllCaller(this);
    timer.clearAll(this);
    this._target?.offAllCaller(this);
    this._finger?.dispose();
    this._cfg = this._target = this._finger = this._lastPos = undefined;
    this._targetStr = "";
    this._pause = true;
    this._checkPos = false;
  }

  private waitAnew(): void {
    this.giveUpAt = clock.elapsed + PATIENCE_SECONDS * 1000;
  }

  private update(): void {
    const { _cfg, _target, _finger } = this;
    // One finger at a time: a guide's comes first.
    if (!_cfg || _target?.isDisposed || DC.getBoardVal(enumBlackboard.GuideState) === true)
      return this.clear();
    if (_cfg.sceneName === UINameConst.VQMainView.uiName && game.VQAutoExploreMgr?.ins.isOpen)
      return this.clear();
    // The jump ahead needs all of this: the present control is neither reachable nor found on the
    // top screen, while the next row's control is.
    const next = VQTaskGuideTbl.getCfg(_cfg.nextId);
    // Who was faster than the finger meets it again where he is.
    if (next && !(_target && isReachable(_target)) && !isShown(_cfg) && isShown(next))
      return this.nextGuide(next.id);
    // Hidden, not disposed, so the finger comes back by itself when the control can be used again.
    if (_target && _finger) _finger.visible = isReachable(_target) && isOfUse(_target);
    // Renewed before the comparison below, so that time spent away does not end the chain on
    // return.
    if (hasBeenAway()) this.waitAnew();
    if (this._checkPos) this.checkPos();
    else if (clock.elapsed >= this.giveUpAt) this.clear();
    else if (VQGuideScene.isReady(_cfg.sceneName)) this.pointAt(_cfg);
  }

  private pointAt({ sceneName, novice_value }: VQTaskGuideTbl): void {
    const screen = findScreen(sceneName);
    const target = screen && findControl(screen.root, novice_value)?.target;
    if (!target) return;
    if (novice_value[0] === AUTO_BUTTON) readyAutoButton();
    this._target = target.onClick(this, this.onClickBtn);
    this._finger = uiRoot.addChild(UI_Hand.create().set({ sortingOrder: GUIDE_ORDER }));
    this._finger.m_t0.play(null, -1);
    this._lastPos = centreOf(target);
    this.placeFinger(this._lastPos);
    this._checkPos = true;
  }

  private placeFinger(global: Point): void {
    // The finger is a child of uiRoot, so a global point must be turned into that parent's
    // coordinates.
    const { x, y } = uiRoot.globalToLocal(global.x, global.y);
    this._finger?.setXY(x, y);
  }

  private onTaskChange(): void {
    const { curId, status } = DC.selfVo.newTask;
    if (curId !== this.taskId || status !== enumStatus.def0) this.clear();
  }

  private onUIDestroyed(uiName: string): void {
    if (uiName === this._cfg?.sceneName) this.clear();
  }
}

function isShown({ sceneName, novice_value }: VQTaskGuideTbl): boolean {
  const screen = isOnTop(sceneName) ? findScreen(sceneName) : undefined;
  return !!screen && findControl(screen.root, novice_value) !== undefined;
}

function centreOf(target: UIObject): Point {
  // The middle is taken in the control's own coordinates and then converted, so scaling on the way
  // up is counted in.
  return target.localToGlobal(target.width / 2, target.height / 2);
}

/** While it stands by, the tap would only switch it off: now it starts the walk. */
function readyAutoButton(): void {
  const auto = game.VQAutoExploreMgr?.ins;
  if (auto?.autoBtnState && !auto.isOpen) auto.switchButton(false);
}
