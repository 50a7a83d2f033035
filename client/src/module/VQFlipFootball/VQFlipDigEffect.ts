/*
 * Plays a three-strike dig on the dog over and over, throwing clods from his body's position once
 * a round. The timer and the flights share this instance as owner, so `hide` and `destroy` release
 * both together.
 */
import {
  chance,
  Ease,
  releaseOwner,
  timer,
  tweenSeconds,
  type UIComponent,
  UILoader,
} from "../../../../engine";
import { SoundUtils } from "../../manager/SoundUtils";
import type { FilpDog } from "./FilpDog";

const STRIKE_MS = 130;
const STRIKES = 3;
const CLODS = 3;
const CLOD = { url: "dynamic/slingshot/clod.png", side: 40, seconds: 0.5 };
const SOUND = 10047;

/** Earth flies where he digs. */
export class VQFlipDigEffect {
  private strike = 0;

  constructor(private readonly place: UIComponent) {}

  show(dog: FilpDog): void {
    // Calling it again starts the round over at strike 1.
    this.hide();
    timer.loop(STRIKE_MS, this, () => {
      dog.dig((this.strike++ % STRIKES) + 1);
      // The counter has already moved on, so 2 means strike 2 was just played: clods fly after 260
      // ms, then every 390 ms.
      if (this.strike % STRIKES !== 2) return;
      SoundUtils.ins.playSoundById(SOUND);
      for (let i = 0; i < CLODS; i++) this.fling(dog.collision.localx, dog.collision.localy);
    });
  }

  hide(): void {
    releaseOwner(this);
    this.strike = 0;
    // Clods still in flight have not reached their own `onComplete`, so they are removed here.
    this.place.removeChildren(true);
  }

  destroy(): void {
    releaseOwner(this);
  }

  private fling(x: number, y: number): void {
    const clod = new UILoader();
    clod.url = CLOD.url;
    clod.setSize(CLOD.side, CLOD.side);
    this.place.addChild(clod).setXY(x, y);
    const way = chance.between(-240, 240);
    const height = y - chance.between(180, 380);
    const end = { x: x + way, y: y + 70 };
    tweenSeconds.curve(clod, { x: x + way / 2, y: height }, end, CLOD.seconds, {
      owner: this,
      ease: Ease.linear,
      onComplete: () => clod.dispose(),
    });
  }
}
