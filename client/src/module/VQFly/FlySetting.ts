import { Point } from "../../../../engine/core";

/** The edges of flying icons. */
export class FlySetting {
  static size = 96;
  /** Idle drops, and flights inside a view. */
  static lvUpSize = 80;
  static functionSize = 168;

  private static point: Point | undefined;

  /** One point for all readers. */
  static get sizePoint(): Point {
    return (FlySetting.point ??= new Point()).setTo(FlySetting.size, FlySetting.size);
  }
}
