/*
 * Plays the dog's animations on skeletons that are kept by path, and turns him by mirroring them
 * or by changing between two views. `playAction` makes or finds the skeleton, shows it alone and
 * remembers the action, so that `setDir` can later play the same action in the other view. The
 * paths and action names are set from outside before `playIdle` or `playRun` uses them. `clear`
 * disposes of the skeletons.
 */
import { type DisplayNode, Skeleton } from "../../../../engine";
import { WorldObjectDirEm } from "../fakeWorld/FakeWorldDefines";

const { LeftUp, LeftDown, RightUp, RightDown } = WorldObjectDirEm;

/** What the dog plays, and where he looks. */
export class VQDogActionProxy {
  idleOrRunPath = "";
  idleActionName = "idle";
  runActionName = "run";

  private collarUrl: string | undefined = undefined;
  private dir: WorldObjectDirEm = RightDown;
  private _curAction = "idle";
  private loops = true;
  private shown: Skeleton | undefined = undefined;
  private readonly _skMap = new Map<string, Skeleton>();

  constructor(private readonly box: DisplayNode) {}

  private get _actionSuffix(): string {
    // Looking up takes the "_b" animations, looking down the "_a" ones; left and right make no
    // difference here.
    return this.dir === LeftUp || this.dir === RightUp ? "_b" : "_a";
  }

  getDir(): WorldObjectDirEm {
    return this.dir;
  }

  /** A turn to the other side only mirrors him. */
  setDir(dir: WorldObjectDirEm): void {
    // With no skeleton on show the turn is dropped, and `dir` keeps its old value.
    if (!this.shown || this.shown.destroyed) return;
    const suffix = this._actionSuffix;
    this.dir = dir;
    this.mirror(this.shown);
    // Playing starts the animation anew, so it is done only when the view changes: from `LeftDown`
    // to `RightDown` the suffix stays "_a" and his step goes on unbroken.
    if (suffix !== this._actionSuffix)
      this.shown.play(this._curAction + this._actionSuffix, this.loops);
  }

  /** Another collar than his own; with none he has his own again. */
  set collar(url: string | undefined) {
    if (url === this.collarUrl) return;
    this.collarUrl = url;
    // Hidden skeletons are changed too, as they may be shown again; those made later get the
    // collar in `makeSkeleton`.
    for (const skeleton of this._skMap.values()) skeleton.setSlot("collar", url);
  }

  /** He looks at whoever looks at him. */
  turnToFront(): void {
    if (this.dir === LeftUp) this.setDir(LeftDown);
    else if (this.dir === RightUp) this.setDir(RightDown);
  }

  playAction(path: string, action: string, loops = true): void {
    const skeleton = this._skMap.get(path) ?? this.makeSkeleton(path);
    // A loop that already runs is left alone, so this may be called again and again without a
    // jerk. An action that plays once starts anew at each call.
    if (loops && this.loops && skeleton === this.shown && action === this._curAction) return;
    for (const one of this._skMap.values()) one.visible = one === skeleton;
    this.shown = skeleton;
    this._curAction = action;
    this.loops = loops;
    this.mirror(skeleton);
    skeleton.play(action + this._actionSuffix, loops);
  }

  async playIdle(): Promise<void> {
    this.playAction(this.idleOrRunPath, this.idleActionName);
  }

  playRun(): void {
    this.playAction(this.idleOrRunPath, this.runActionName);
  }

  clear(): void {
    for (const skeleton of this._skMap.values()) skeleton.dispose();
    this._skMap.clear();
    // Without this `setDir` would go on with a disposed skeleton; the next `playAction` makes a
    // new one.
    this.shown = undefined;
  }

  private makeSkeleton(path: string): Skeleton {
    const skeleton = this.box.addChild(new Skeleton(path));
    if (this.collarUrl) skeleton.setSlot("collar", this.collarUrl);
    this._skMap.set(path, skeleton);
    return skeleton;
  }

  /** Both of his views are drawn looking right. */
  private mirror(skeleton: Skeleton): void {
    skeleton.scaleX = this.dir === LeftUp || this.dir === LeftDown ? -1 : 1;
  }
}
