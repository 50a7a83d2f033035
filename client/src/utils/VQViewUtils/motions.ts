import {
  async_tasks,
  chance,
  type Coroutine,
  Ease,
  lerp,
  type PointLike,
  type Tween,
  tweenSeconds,
  type UIObject,
} from "../../../../engine";

const STRAIGHT_BELOW = 80; // so near that neither side suggests itself
const FADES_FROM = 0.75;

/** 1 until `percent` of the way, then down to 0. */
export const linearOutAtPercent = (percent: number, t: number): number =>
  t <= percent ? 1 : (1 - t) / (1 - percent);

/** Out and back: 0 at both ends, 1 in the middle. */
export const pingpong = (t: number): number => 4 * t * (1 - t);

/** Sails to a point in so many seconds, swinging out by `power` on the way. */
export function fallenLeaf(
  item: PointLike,
  dstx: number,
  dsty: number,
  duration: number,
  power: number,
): Tween {
  const { x, y } = item;
  const side = Math.abs(x - dstx) < STRAIGHT_BELOW ? chance.pick([-1, 1]) : Math.sign(x - dstx);
  const show = (t: number): void => {
    item.x = lerp(x, dstx, t) + pingpong(t) * power * side;
    item.y = lerp(y, dsty, t);
  };
  return tweenSeconds.value(0, 1, duration, show, { ease: Ease.quadInOut, owner: item });
}

/** Rises by `offset` in `time` ms, fades and disposes of itself. */
export function popup(ui: UIObject, offset: number, time: number): void {
  ui.visible = true;
  const { y } = ui;
  const show = (t: number): void => {
    ui.y = y - offset * t;
    ui.alpha = linearOutAtPercent(FADES_FROM, t);
  };
  const options = { ease: Ease.quadOut, owner: ui, onComplete: () => ui.dispose() };
  tweenSeconds.value(0, 1, time / 1000, show, options);
}

/** `datas`: x, y and ms of a first move, ms of a wait, and x, y and ms of a second move. */
export async function moveSkillUIEffect(
  co: Coroutine,
  effObj: PointLike,
  [x1, y1, duration1, wait, x2, y2, duration2]: readonly number[],
): Promise<void> {
  await co.task(new async_tasks.To(effObj, { x: x1, y: y1 }, duration1));
  await co.task(new async_tasks.Delay(wait));
  await co.task(new async_tasks.To(effObj, { x: x2, y: y2 }, duration2));
}
