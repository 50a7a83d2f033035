import { DisplayNode, Ease, Picture, tweenMs } from "../../../../../engine";
import { objects } from "../scope";
import type { WorldObject } from "../worldObject/WorldObject";

const BUBBLE_URL = "dynamic/room/bubble.png";
/** The icon's side, and its middle above the bubble's tip. */
const ICON = { side: 72, y: -74 };
/** Beside the name over the head. */
const ASIDE = 150;
const POP_MS = 220;
const FADE_SECONDS = 0.2;

interface Bubble {
  node: DisplayNode;
  picture: Picture;
  secondsLeft: number;
}

/** Thoughts over heads, as icons: one for each figure. */
export class IconBubbles {
  private readonly bubbles = new Map<number, Bubble>();

  constructor(private readonly layer: DisplayNode) {}

  add(object: WorldObject, iconUrl: string, seconds: number): void {
    this.remove(object.id);
    const node = this.layer.addChild(new DisplayNode()).setScale(0);
    const picture = node.addChild(new Picture(BUBBLE_URL));
    [picture.anchorX, picture.anchorY] = [0.5, 1];
    const icon = node.addChild(new Picture(iconUrl)).setSize(ICON.side, ICON.side);
    icon.setXY(-ICON.side / 2, ICON.y - ICON.side / 2);
    tweenMs.to(node, { scale: 1 }, POP_MS, { ease: Ease.backOut });
    this.bubbles.set(object.id, { node, picture, secondsLeft: seconds });
    this.update(0);
  }

  update(dt: number): void {
    for (const [id, bubble] of this.bubbles) {
      const object = objects().getOneObjectById(id);
      bubble.secondsLeft -= dt;
      if (!object || bubble.secondsLeft <= 0) {
        this.remove(id);
        continue;
      }
      // What the dog thinks hangs on his far side from the hero, whose name and face it would cover.
      const side = (objects().getFirstHeroObj()?.x ?? 0) > object.x ? -1 : 1;
      bubble.picture.scaleX = side;
      bubble.node.setXY(
        object.x + side * ASIDE,
        object.y - (object.data.skin?.height ?? 0) * object.scale,
      );
      bubble.node.alpha = Math.min(1, bubble.secondsLeft / FADE_SECONDS);
    }
  }

  clear(): void {
    for (const id of this.bubbles.keys()) this.remove(id);
  }

  private remove(id: number): void {
    this.bubbles.get(id)?.node.dispose();
    this.bubbles.delete(id);
  }
}
