import {
  type DisplayNode,
  Ease,
  Picture,
  type PointLike,
  Skeleton,
  timer,
  tweenMs,
  tweens,
} from "../../../../engine";
import { digArt } from "../../../res/ui/VQWaBao";
import { SoundUtils } from "../../manager/SoundUtils";
import { spineURL } from "../VQMaterial/materialLook";

const STRIKE_SOUND = 30032;
const SHOVEL = { width: 88, height: 216, foot: 16 } as const;
const SWING = { liftMs: 90, strikeMs: 110, restMs: 260, leaveMs: 140 } as const;
const CLOD = { width: 60, height: 54 } as const;
/** Where the clods fly to: sideways, and how high. */
const CLODS = [
  [-130, 120],
  [-84, 190],
  [-30, 230],
  [36, 210],
  [90, 170],
  [140, 110],
] as const;
const CLOD_MS = { up: 230, down: 290 } as const;
const DOG = { scale: 0.8, aside: 150, hopMs: 240, hop: 70 } as const;
const DOG_STRIKE_MS = 420;
/** The dog waits here, where no map has a sign. Around the well's foot he would hide it or its bubble. */
const WELL = { dog: { x: 150, y: 40 }, aside: 140, above: 330, below: 40 } as const;

/** What moves on the map while a player digs: the shovel, the earth, and the dog who must be there. */
export class DigShow {
  private readonly dog = new Skeleton(spineURL("dog_digger"));
  private shovel: Picture | undefined;
  private well: PointLike = { x: 0, y: 0 };

  /** `layer` has the map's measure. */
  constructor(private readonly layer: DisplayNode) {
    layer.addChild(this.dog).scaleX = this.dog.scaleY = DOG.scale;
    this.dog.play("idle1_a", true);
  }

  /** The dog waits beside the map's well, and never gets in its way. */
  putWell({ x, y }: PointLike): void {
    const { dog } = this;
    this.well = { x, y };
    tweens.stop(dog);
    dog.setXY(x + WELL.dog.x, y + WELL.dog.y);
    dog.scaleX = -DOG.scale;
  }

  /** The shovel strikes at once, whatever the server is going to say. */
  swing({ x, y }: PointLike): void {
    this.shovel?.dispose();
    const shovel = (this.shovel = this.layer.addChild(new Picture(digArt("shovel"))));
    shovel.setSize(SHOVEL.width, SHOVEL.height);
    shovel.setPivot(SHOVEL.width / 2, SHOVEL.height - SHOVEL.foot);
    shovel.setXY(x + 26, y - 70);
    shovel.rotation = 24;
    tweenMs.to(shovel, { y: y - 110, rotation: 38 }, SWING.liftMs, {
      ease: Ease.quadOut,
      onComplete: () =>
        tweenMs.to(shovel, { x, y: y + 6, rotation: 14 }, SWING.strikeMs, {
          ease: Ease.quadIn,
          onComplete: () =>
            tweenMs.to(shovel, { alpha: 0, y: y - 30 }, SWING.leaveMs, {
              delay: SWING.restMs,
              onComplete: () => shovel.dispose(),
            }),
        }),
    });
    this.callDog({ x, y });
  }

  /** Earth flies where the shovel has struck. */
  burst({ x, y }: PointLike): void {
    SoundUtils.ins.playFor(this.layer, STRIKE_SOUND);
    for (const [aside, height] of CLODS) {
      const clod = this.layer.addChild(new Picture(digArt("clod")));
      clod.setSize(CLOD.width, CLOD.height);
      clod.setPivot(CLOD.width / 2, CLOD.height / 2);
      clod.setXY(x, y);
      const turn = aside * 2;
      tweenMs.to(clod, { x: x + aside, rotation: turn }, CLOD_MS.up + CLOD_MS.down);
      tweenMs.to(clod, { y: y - height }, CLOD_MS.up, {
        ease: Ease.quadOut,
        onComplete: () =>
          tweenMs.to(clod, { y: y + 24, alpha: 0.5 }, CLOD_MS.down, {
            ease: Ease.quadIn,
            onComplete: () => clod.dispose(),
          }),
      });
    }
  }

  /** He hops to the hole and digs along. */
  private callDog({ x, y }: PointLike): void {
    const { dog } = this;
    const left = { x: x - DOG.aside, y: y + 34 };
    const isLeft = !this.isAtWell(left);
    const goal = isLeft ? left : { x: x + DOG.aside, y: left.y };
    dog.scaleX = isLeft ? DOG.scale : -DOG.scale; // he looks at the hole
    const isNear = Math.hypot(dog.x - goal.x, dog.y - goal.y) < 1;
    const dig = () => {
      dog.play("idle2_a2");
      timer.once(DOG_STRIKE_MS, dog, () => dog.play("idle1_a", true));
    };
    tweens.stop(dog);
    if (isNear) return dig();
    tweenMs.to(dog, { x: goal.x }, DOG.hopMs);
    const top = Math.min(dog.y, goal.y) - DOG.hop;
    tweenMs.to(dog, { y: top }, DOG.hopMs / 2, {
      ease: Ease.quadOut,
      onComplete: () =>
        tweenMs.to(dog, { y: goal.y }, DOG.hopMs / 2, { ease: Ease.quadIn, onComplete: dig }),
    });
  }

  private isAtWell({ x, y }: PointLike): boolean {
    const { well } = this;
    return Math.abs(x - well.x) < WELL.aside && y > well.y - WELL.above && y < well.y + WELL.below;
  }
}
