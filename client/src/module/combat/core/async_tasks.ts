/** Waits for the engine's events: `import * as async_tasks from ".../core/async_tasks"`. */
import {
  AsyncTask,
  AsyncTaskState,
  type EaseFunction,
  packages,
  resources,
  type ResourceType,
  type Skeleton,
  SkeletonEvent,
  type Tween as RunningTween,
  type TweenOptions,
  type UIClip,
} from "../../../../../engine";

export { Delay, HandlerFinish, To } from "../../../../../engine/core/async_tasks";
export { TempletLoaded as SpineLoadComplete } from "../../../../../engine";

export enum LoadFlags {
  None = 0,
  Cache = 1,
  IgnoreCache = 2,
  /** The loader itself decides what is done off the main thread. */
  UseWorderLoader = 4,
}

/** Ends with the play that its caller starts. */
export class SpineStoped extends AsyncTask {
  constructor(protected readonly sk: Skeleton) {
    super();
    sk.once(SkeletonEvent.STOPPED, this, this.finish);
  }

  override abort(): void {
    this.sk.offAllCaller(this);
  }

  protected finish(): void {
    this.abort();
    this.defaultOnFinished();
  }
}

/** Plays an animation once, and ends with it or when another play takes over. */
export class SpineAnimStoped extends SpineStoped {
  constructor(sk: Skeleton, anim: string) {
    super(sk);
    sk.play(anim, false, true);
    // Only now: its own play is announced inside the call.
    sk.once(SkeletonEvent.PLAYED, this, this.finish);
  }
}

/** Gives the resource, or the list of them; `undefined` stands for one that did not load. */
export class Load extends AsyncTask<unknown> {
  constructor(url: string | readonly string[], type?: ResourceType, flags = LoadFlags.Cache) {
    super();
    const urls = [url].flat();
    const release = () => urls.forEach((one) => resources.release(one));
    if (flags & LoadFlags.IgnoreCache) release();
    resources.load(
      urls.map((one) => ({ url: one, type })),
      () => {
        const loaded = urls.map((one) => resources.get(one));
        if (this.state === AsyncTaskState.Aborted || !(flags & LoadFlags.Cache)) release();
        this.defaultOnFinished(typeof url === "string" ? loaded[0] : loaded);
      },
    );
  }
}

/** Gives the names of the packages that are loaded now. */
export class LoadPackages extends AsyncTask<string[]> {
  constructor(urls: readonly string[]) {
    super();
    const names = urls.map((url) => url.slice(url.lastIndexOf("/") + 1));
    const fresh = names.filter((name) => !packages.isLoaded(name));
    void packages.load(names).then(() => {
      if (this.state === AsyncTaskState.Aborted) fresh.forEach((name) => packages.remove(name));
      this.defaultOnFinished(names.filter((name) => packages.isLoaded(name)));
    });
  }
}

type Starter<T, P> = (target: T, props: P, duration: number, options: TweenOptions) => RunningTween;

/** Ends with the tween that `start` makes, also when that is stopped. */
export class Tween<T, P> extends AsyncTask {
  private readonly tween: RunningTween;

  constructor(start: Starter<T, P>, target: T, props: P, duration: number, ease?: EaseFunction) {
    super();
    const end = () => this.defaultOnFinished();
    this.tween = start(target, props, duration, { ease, onComplete: end, onCancel: end });
  }

  override abort(): void {
    this.tween.stop();
  }
}

/** Plays a clip once, and leaves it on its last frame. */
export class PlayGMovieClip extends AsyncTask {
  constructor(private readonly clip: UIClip) {
    super();
    clip.setPlaySettings(0, -1, 1, -1, () => this.defaultOnFinished());
    clip.playing = true;
  }

  override abort(): void {
    this.clip.playing = false;
  }
}
