import type { UIComponent } from "../../../../engine";
import { type Body, isInside, makeBody } from "./physics";
import { EnumCollisionType } from "./EnumPhysics";

/** A body of the scene, with what shows it. */
export class FilpCollision implements Body {
  type = EnumCollisionType.CIRCLE;
  localx = 0;
  localy = 0;
  width = 0;
  height = 0;
  vx = 0;
  vy = 0;
  ax = 0;
  ay = 0;
  isrun = false;
  hardness = 1;
  dead = false;
  group = "";
  __catched = false;
  gcom: UIComponent | undefined;
  onCollision: ((other: FilpCollision) => void) | undefined;
  /** It has come to rest on the floor. */
  onRest: (() => void) | undefined;

  constructor(values: Partial<Body> = {}) {
    Object.assign(this, makeBody(values));
  }

  ifPointIn(x: number, y: number): boolean {
    return isInside(this, x, y);
  }

  destory(): void {
    this.dead = true;
  }
}
