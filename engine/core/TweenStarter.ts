import { lerp } from "./numbers";
import type { PointLike } from "./Point";
import { Tween, type Motion, type TweenOptions } from "./Tween";

/** Values for some of the numeric properties of `T`. */
export type TweenProps<T> = { [K in keyof T as T[K] extends number ? K : never]?: number };

/** Starts tweens whose durations and delays count in one unit. */
class TweenStarter {
  constructor(private readonly unitMs: number) {}

  /** From the values that the target has when the tween begins to move, to `props`. */
  to<T extends object>(
    target: T,
    props: NoInfer<TweenProps<T>>,
    duration: number,
    options?: TweenOptions,
  ): Tween {
    return this.start(target, propertyMotion(target, props), duration, options);
  }

  /** Sets `props` at once and moves back to the values that the target had. */
  from<T extends object>(
    target: T,
    props: NoInfer<TweenProps<T>>,
    duration: number,
    options?: TweenOptions,
  ): Tween {
    const goals = Object.keys(props).map((key) => [key, Reflect.get(target, key)]);
    Object.assign(target, props);
    return this.start(target, propertyMotion(target, Object.fromEntries(goals)), duration, options);
  }

  /** One bare number. */
  value(
    from: number,
    to: number,
    duration: number,
    show: (value: number) => void,
    options?: TweenOptions,
  ): Tween {
    return this.start(undefined, () => (ratio) => show(lerp(from, to, ratio)), duration, options);
  }

  /** Several bare numbers side by side. */
  values(
    from: readonly number[],
    to: readonly number[],
    duration: number,
    show: (...values: number[]) => void,
    options?: TweenOptions,
  ): Tween {
    const showAll = (ratio: number) => show(...from.map((start, i) => lerp(start, to[i], ratio)));
    return this.value(0, 1, duration, showAll, options);
  }

  /** Flies from where the target stands to `end`, on a curve bent toward `control`. */
  curve(
    target: PointLike,
    control: PointLike,
    end: PointLike,
    duration: number,
    options?: TweenOptions,
  ): Tween {
    return this.start(target, curveMotion(target, control, end), duration, options);
  }

  /** Walks from where the target stands through `points`, at one speed. */
  path(
    target: PointLike,
    points: readonly PointLike[],
    duration: number,
    options?: TweenOptions,
  ): Tween {
    return this.start(target, pathMotion(target, points), duration, options);
  }

  private start(
    target: object | undefined,
    motion: Motion,
    duration: number,
    options: TweenOptions = {},
  ): Tween {
    const delay = options.delay ?? 0;
    return new Tween(target, motion, duration * this.unitMs, delay * this.unitMs, options);
  }
}

export const tweenMs = new TweenStarter(1);
export const tweenSeconds = new TweenStarter(1000);

function propertyMotion(target: object, props: object): Motion {
  const fields = target as Record<string, number>;
  const goals = Object.entries(props) as [string, number][];
  return () => {
    const starts = goals.map(([key]) => fields[key]);
    return (ratio) =>
      goals.forEach(([key, goal], i) => (fields[key] = lerp(starts[i], goal, ratio)));
  };
}

function curveMotion(target: PointLike, control: PointLike, end: PointLike): Motion {
  const { x: controlX, y: controlY } = control;
  const { x: endX, y: endY } = end;
  return () => {
    const { x, y } = target;
    return (ratio) => {
      target.x = lerp(lerp(x, controlX, ratio), lerp(controlX, endX, ratio), ratio);
      target.y = lerp(lerp(y, controlY, ratio), lerp(controlY, endY, ratio), ratio);
    };
  };
}

function pathMotion(target: PointLike, points: readonly PointLike[]): Motion {
  return () => {
    const stops = [target, ...points].map(({ x, y }) => ({ x, y }));
    const legs = points.map(({ x, y }, i) => Math.hypot(x - stops[i].x, y - stops[i].y));
    const total = legs.reduce((sum, leg) => sum + leg, 0);
    return (ratio) => {
      if (total === 0) return;
      let left = total * ratio;
      let leg = 0;
      while (leg < legs.length - 1 && left >= legs[leg]) left -= legs[leg++];
      const share = ratio === 1 || legs[leg] === 0 ? 1 : left / legs[leg];
      target.x = lerp(stops[leg].x, stops[leg + 1].x, share);
      target.y = lerp(stops[leg].y, stops[leg + 1].y, share);
    };
  };
}
