import {
  type Callback,
  chance,
  Ease,
  image,
  lerp,
  type PointLike,
  runCallback,
  stage,
  tweenSeconds,
} from "../../../engine";

const NAME = "flyIcon";
const POP_SECONDS = 0.25;
const FLIGHT_SECONDS = 0.55;
const POP_SCALE = 0.3;
const LANDING_SCALE = 0.6;
/** A flight bends aside by this part of its length. */
const BEND = 0.25;
/** Over the windows and their layers. */
const FLYING_ORDER = 1;
const DEFAULT_SIZE = { x: 96, y: 96 };

/** The settings of one burst. Times are seconds, points are the stage's. */
export class FlyOptions {
  delay = 0;
  quantity = 30;
  /** The icons spread so far around the start. */
  radius = 100;
  /** Between two icons. */
  interval = 0.02;
  /** The item or currency that flies. */
  flyItemId: number | string = 0;
  iconUrl = "";
  startPoint: PointLike | null = null;
  endPoint: PointLike | null = null;
  /** Width and height. */
  iconSize: PointLike | null = null;
  /** Runs once, when the first icon arrives. */
  firstCallback: Callback | null = null;
}

/** Icons that pop up where a reward shows, and fly to where it is counted. */
export class FlyIcon {
  static fly(options: Partial<FlyOptions>): void {
    const burst = Object.assign(new FlyOptions(), options);
    const { startPoint, endPoint, quantity, firstCallback } = burst;
    // With nothing to see, whoever waits for the arrival goes on.
    if (!startPoint || !endPoint || !(quantity > 0)) return void runCallback(firstCallback);
    const end = { x: endPoint.x, y: endPoint.y };
    for (let index = 0; index < quantity; index++) flyOne(burst, index, startPoint, end);
  }

  /** What is under way lands unseen: it would cross the words of what opens. */
  static hide(): void {
    for (const child of stage.children) if (child.name === NAME) child.visible = false;
  }
}

function flyOne(burst: FlyOptions, index: number, { x, y }: PointLike, end: PointLike): void {
  const size = burst.iconSize ?? DEFAULT_SIZE;
  const icon = image(burst.iconUrl, {
    width: size.x,
    height: size.y,
    x,
    y,
    pivot: 0.5,
    pivotAsAnchor: true,
  }).create();
  stage.addChild(
    icon.set({
      name: NAME,
      scale: POP_SCALE,
      alpha: 0,
      touchable: false,
      sortingOrder: FLYING_ORDER,
    }),
  );

  const angle = chance.random() * 2 * Math.PI;
  const distance = Math.sqrt(chance.random()) * burst.radius;
  const rest = { x: x + Math.cos(angle) * distance, y: y + Math.sin(angle) * distance };
  const bend = rest.x < end.x ? BEND : -BEND;
  const control = {
    x: lerp(rest.x, end.x, 0.5) - Math.abs(end.y - rest.y) * bend,
    y: lerp(rest.y, end.y, 0.5) - Math.abs(end.x - rest.x) * BEND,
  };
  const land = () => {
    icon.dispose();
    if (index === 0) runCallback(burst.firstCallback);
  };
  const leave = () => {
    tweenSeconds.to(icon, { scale: LANDING_SCALE }, FLIGHT_SECONDS, { ease: Ease.cubicIn });
    tweenSeconds.curve(icon, control, end, FLIGHT_SECONDS, { ease: Ease.quadIn, onComplete: land });
  };
  const delay = burst.delay + index * burst.interval;
  tweenSeconds.to(icon, { ...rest, scale: 1, alpha: 1 }, POP_SECONDS, {
    delay,
    ease: Ease.cubicOut,
    onComplete: leave,
  });
}
