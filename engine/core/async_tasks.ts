import { AsyncTask } from "./Coroutine";
import type { EaseFunction } from "./Ease";
import { Handler } from "./Handler";
import { timer } from "./timer";
import type { Tween } from "./Tween";
import { tweenMs, type TweenProps } from "./TweenStarter";

export class Delay extends AsyncTask {
  constructor(ms: number) {
    super();
    timer.once(ms, this, this.defaultOnFinished);
  }

  override abort(): void {
    timer.clearAll(this);
  }
}

/** Tweens the target to `props`. It also finishes when the tween is stopped or the target goes. */
export class To<T extends object> extends AsyncTask {
  private readonly tween: Tween;

  constructor(target: T, props: NoInfer<TweenProps<T>>, ms: number, ease?: EaseFunction) {
    super();
    const end = () => this.defaultOnFinished();
    this.tween = tweenMs.to(target, props, ms, { ease, onComplete: end, onCancel: end });
  }

  override abort(): void {
    this.tween.stop();
  }
}

/** Finishes when somebody runs `handler`. */
export class HandlerFinish extends AsyncTask {
  readonly handler = Handler.create(this, this.defaultOnFinished);

  override abort(): void {
    this.handler.recover();
  }
}
