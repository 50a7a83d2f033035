/*
 * Runs a game of locks in which a hand swings between two angles and a touch counts by how close
 * the hand is to 0. `state` governs it: the hand moves and touches are taken only in Swing, a
 * touch leads to Judged, and from there a timer returns to Swing or the last lock leads to Done.
 * `opened` counts the open locks and is at the same time the index of the lock to be tried next.
 */
import { clock, NodeEvent, timer } from "../../../../engine";
import { zvCfg } from "../../../cfg/zvCfg";
import { SoundEnum } from "../../../message/enums";
import { OPEN_HALF, UI_VQAdventure103View } from "../../../res/ui/VQAdventure";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { SoundUtils } from "../../manager/SoundUtils";
import type { VQAdventureTbl } from "../../tbl";
import { AdventureView } from "./AdventureView";
import { showWords } from "./showWords";

export enum OpenLockState {
  None = 0,
  Swing = 1,
  /** The hand stands still after a touch. */
  Judged = 2,
  Done = 3,
}

const STAND_MS = 450;
const DONE_MS = 900;
const UNLOCKED_SOUND = 10121;

/** Locks, picked one after another by a touch while the hand is over the green. */
export class VQAdventure103View extends AdventureView<UI_VQAdventure103View> {
  static override ui = UI_VQAdventure103View;

  /**
   * Must lie between 1 and 3, because `locks` gives three locks and `opened` indexes them up to
   * this number.
   */
  lockNum = 1;
  state = OpenLockState.None;
  swingSign = 1;
  private opened = 0;

  get locks() {
    const { m_lock0, m_lock1, m_lock2 } = this.ui;
    return [m_lock0, m_lock1, m_lock2] as const;
  }

  override onAwake(): void {
    super.onAwake();
    this.ui.m_btn_open.on(NodeEvent.DOWN, this, this.onTouch);
  }

  override onEnable(row: VQAdventureTbl): void {
    this.lockNum = Number(row.Param1);
    this.ui.m_locks.selectedIndex = this.lockNum - 1;
    this.ui.makeFullScreen();
    showWords(this.ui, row);
    this.initLock(false);
    SoundUtils.ins.playSoundById(SoundEnum.VQ_ADVENTURE_103_SOUND);
    timer.frameLoop(1, this, this.update);
  }

  update(): void {
    if (this.state !== OpenLockState.Swing) return;
    const { ADVENTURE_OPEN_LOCK_POINTER_ROTATION_MIN: least } = zvCfg;
    const { ADVENTURE_OPEN_LOCK_POINTER_ROTATION_MAX: most } = zvCfg;
    const { m_hand: hand } = this.ui;
    // Milliseconds are turned into seconds, so the swing does not depend on the frame rate: at a
    // speed of 90, a frame of 20 ms turns the hand by 1.8.
    const turn = (clock.delta / 1000) * zvCfg.ADVENTURE_OPEN_LOCK_POINTER_SPEED * this.swingSign;
    const angle = hand.rotation + turn;
    // The limit is tested on the angle before it is held back. With a maximum of 60, an angle of
    // 61 turns the sign and the hand rests at 60; the next step leads inward, so the sign does not
    // flip again at once.
    if (angle < least || angle > most) this.swingSign = -this.swingSign;
    hand.rotation = Math.min(Math.max(angle, least), most);
  }

  /** All shut, or all open. */
  initLock(isOpen: boolean): void {
    this.opened = isOpen ? this.lockNum : 0;
    for (const lock of this.locks) lock.m_state.selectedIndex = Number(isOpen);
    this.state = isOpen ? OpenLockState.Done : OpenLockState.Swing;
  }

  private onTouch(): void {
    if (this.state !== OpenLockState.Swing) return;
    // Set before the touch is judged, so more touches while the hand stands still are ignored.
    this.state = OpenLockState.Judged;
    const lock = this.locks[this.opened];
    // The border itself still opens: with a half width of 10, both 10 and -10 succeed and 11
    // fails. After a failure `opened` is unchanged, so the same lock is tried again.
    if (Math.abs(this.ui.m_hand.rotation) > OPEN_HALF) {
      lock.m_failure.play();
      SoundUtils.ins.playSoundById(SoundEnum.VQ_ADVENTURE_103_SOUND);
      return timer.once(STAND_MS, this, () => (this.state = OpenLockState.Swing));
    }
    lock.m_state.selectedIndex = 1;
    lock.m_success.play();
    SoundUtils.ins.playSoundById(UNLOCKED_SOUND);
    // With two locks the first success gives 1, which is less than 2, and the swing goes on; the
    // second gives 2 and ends the game.
    this.opened++;
    if (this.opened < this.lockNum)
      return timer.once(STAND_MS, this, () => (this.state = OpenLockState.Swing));
    // Left at Done, the view takes no more touches while it waits to close, so the request below
    // is raised once.
    this.state = OpenLockState.Done;
    // At once: also whoever leaves now has opened them all.
    E.ins.event(EventName.REQUEST_ADVENTURE);
    timer.once(DONE_MS, this, () => this.close());
  }
}
