/*
 * Moves the camp's dog frame by frame: he rests for _IDLE_TIME, runs to another random point of
 * dogWays and rests again. _moveProxy carries the movement and _actionProxy the animation and
 * facing, while _state follows the condition that VQDogHouseCtrl reports. The loop starts in the
 * constructor and runs until clear is called.
 */
import { chance, clock, timer } from "../../../../engine";
import { dogWays, type VQMainCampsiteDogCon } from "../../../res/ui/VQMainCampsite";
import { MARGIN } from "../../../res/ui/VQMainCampsite/buildings";
import { ServerTime } from "../../utils/ServerTime";
import { WorldObjectDirEm } from "../fakeWorld/FakeWorldDefines";
import { VQDogActionProxy } from "../VQDogHouse/VQDogActionProxy";
import { VQDogHouseCtrl } from "../VQDogHouse/VQDogHouseCtrl";
import { VQDogCondition } from "../VQDogHouse/VQDogTypes";
import { VQDogMoveProxy, VQDogMoveResult } from "../VQDogHouse/VQDogMoveProxy";

const { LeftUp, LeftDown, RightUp, RightDown } = WorldObjectDirEm;

const SCALE = 0.75;
/** He has more room here than at home. */
const SPEED = 260;
/** He shows his back only on a way that climbs by more than this for each unit sideways. */
const STEEP = 0.6;

/** The dog runs from point to point of the camp, and rests in between. */
export class VQMainCampsiteDog {
  /**
   * In seconds of server time: a rest begun at 100 ends at 103.
   */
  readonly _IDLE_TIME = 3;
  _moveProxy: VQDogMoveProxy | undefined;
  _actionProxy: VQDogActionProxy | undefined;
  _state: VQDogCondition | undefined = undefined;
  _isIdle = false;
  _lastIdleTime = 0;

  constructor(private readonly con: VQMainCampsiteDogCon) {
    con.m_box_spine.scale = SCALE;
    this._moveProxy = new VQDogMoveProxy(con, dogWays);
    this._moveProxy._speed = SPEED;
    this._actionProxy = new VQDogActionProxy(con.m_box_spine);
    // `_state` is still undefined here, so the first condition counts as a change, sets the look
    // and begins the first rest. Both proxies must exist by then.
    this._updateState();
    timer.frameLoop(1, this, this._update);
  }

  _update(): void {
    this._idleCountDown();
    const result = this._moveProxy?.updateMove(clock.delta / 1000);
    // A dead dog has no path either; without the second test the idle animation would replace his
    // death.
    if (result !== VQDogMoveResult.Normal && this._state !== VQDogCondition.Die)
      void this._actionProxy?.playIdle();
    // With no path the facing stays as _startIdle left it.
    if (result !== VQDogMoveResult.PathEmpty) this._updateDir();
    if (result === VQDogMoveResult.Arrived) void this._startIdle();
    this.con.sortingOrder = Math.round(this.con.y - MARGIN);
    this._updateState();
  }

  _updateState(): void {
    const state = VQDogHouseCtrl.ins.dataMgr.getDogState();
    if (state === this._state) return;
    this._state = state;
    this.con.m_c1.selectedIndex = Number(state === VQDogCondition.Die);
    if (state === VQDogCondition.Die) return this._playDie();
    // The animation names must be in place before the rest plays one of them.
    this._refreshIdleOrRunPath(state);
    void this._startIdle();
  }

  async _startIdle(): Promise<void> {
    this._isIdle = true;
    this._lastIdleTime = ServerTime.serverTime;
    await this._actionProxy?.playIdle();
    // After the wait clear may have dropped the proxy, hence the optional calls. A dog who arrived
    // with his back to the player is turned to the front on the same side.
    const dir = this._actionProxy?.getDir();
    if (dir === RightUp) this._actionProxy?.setDir(RightDown);
    else if (dir === LeftUp) this._actionProxy?.setDir(LeftDown);
  }

  _idleCountDown(): void {
    if (this._isIdle && this._lastIdleTime + this._IDLE_TIME <= ServerTime.serverTime)
      this._stopIdle();
  }

  clear(): void {
    this._moveProxy?.clear();
    this._actionProxy?.clear();
    this._moveProxy = this._actionProxy = undefined;
    timer.clearAll(this);
  }

  private _stopIdle(): void {
    this._isIdle = false;
    const here = this._moveProxy?._curPos;
    // The point he stands on is left out by identity, so he does not pick a run to where he
    // already is.
    this._moveProxy?.moveToTarget(chance.pick(dogWays.filter((point) => point !== here)));
    this._actionProxy?.playRun();
  }

  private _playDie(): void {
    this._isIdle = false;
    this._moveProxy?.clear();
    const { path } = VQDogHouseCtrl.ins.dataMgr.getIdleOrRunPath(VQDogCondition.Die);
    this._actionProxy?.playAction(path, "die", false);
  }

  /** He stops where he is, and goes on from there in his new look. */
  private _refreshIdleOrRunPath(state: VQDogCondition): void {
    this._moveProxy?.clear();
    if (!this._actionProxy) return;
    const { path, idle, run } = VQDogHouseCtrl.ins.dataMgr.getIdleOrRunPath(state);
    this._actionProxy.idleOrRunPath = path;
    this._actionProxy.idleActionName = idle;
    this._actionProxy.runActionName = run;
  }

  private _updateDir(): void {
    if (!this._moveProxy) return;
    const { x, y } = this._moveProxy.heading;
    // y grows downwards, so -y is the climb. A heading of (10, -7) climbs 7, more than 6, and
    // shows his back; (10, -5) shows his front. With x at 0 he faces right.
    const [left, right] = -y > STEEP * Math.abs(x) ? [LeftUp, RightUp] : [LeftDown, RightDown];
    this._actionProxy?.setDir(x < 0 ? left : right);
  }
}
