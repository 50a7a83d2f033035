/*
 * Moves a picture in a straight line by the time that has passed, and tells when it has left the
 * area on the side it drifts to. It stands still until its file is loaded. Having left, it either
 * stops for good or returns to its starting place, where a timer may hold it for a while.
 */
import { Picture, PictureEvent, timer } from "../../../../engine";

/** One picture of a moving background. It drifts through an area that begins at 0, 0. */
export class MoveImg extends Picture {
  loopInitX: number;
  loopInitY: number;
  loaded = false;

  private _speedX = 0;
  private _speedY = 0;
  private _isLoop = false;
  private _loopDelay = 0;
  private _isDisabled = false;
  private _isSleep = false;

  constructor(
    private readonly _boundWidth: number,
    private readonly _boundHeight: number,
    initX: number,
    initY: number,
    url: string,
    scaleX = 1,
    scaleY = 1,
    private readonly _debug = false,
  ) {
    super();
    this.setXY((this.loopInitX = initX), (this.loopInitY = initY)).setScale(scaleX, scaleY);
    // Listens before the source is set, so that no early load is missed.
    this.once(PictureEvent.LOADED, this, this.onLoaded);
    this.source = url;
  }

  /** Pixels a second; `loopDelay` is the pause in ms before it starts again. */
  setSpeed(speedX = 0, speedY = 0, isLoop = false, loopDelay = 0): void {
    this._speedX = Number(speedX) || 0;
    this._speedY = Number(speedY) || 0;
    this._isLoop = isLoop;
    this._loopDelay = loopDelay;
  }

  update(_now: number, deltaTime: number): void {
    // Until it is loaded it has no size by which to tell that it has left.
    if (!this.loaded || this._isSleep || this._isDisabled) return;
    const x = this.x + (this._speedX * deltaTime) / 1000;
    const y = this.y + (this._speedY * deltaTime) / 1000;
    const left =
      hasLeft(x, this._speedX, this.width * this.scaleX, this._boundWidth) ||
      hasLeft(y, this._speedY, this.height * this.scaleY, this._boundHeight);
    if (!left || !this._isLoop) {
      // Nothing clears this again, not even a new speed.
      this._isDisabled = left;
      this.setXY(x, y);
      return;
    }
    this.setXY(this.loopInitX, this.loopInitY);
    this._isSleep = this._loopDelay > 0;
    if (this._isSleep) timer.once(this._loopDelay, this, this.onWake);
  }

  private onLoaded(): void {
    if (this._debug) this.graphics.drawRect(0, 0, this.width, this.height, null, "#ff0000", 2);
    this.loaded = true;
    this.initLoopPos();
  }

  /**
   * A place given between construction and loading becomes the one that loops return to.
   */
  private initLoopPos(): void {
    this.loopInitX = this.x;
    this.loopInitY = this.y;
  }

  private onWake(): void {
    this._isSleep = false;
  }
}

/**
 * With speed -50 and length 200, -200 is still inside and -201 has left. Speed 0 never leaves. The
 * absolute value serves mirrored pictures, whose scale is negative.
 */
function hasLeft(place: number, speed: number, length: number, bound: number): boolean {
  return speed > 0 ? place > bound : speed < 0 && place < -Math.abs(length);
}
