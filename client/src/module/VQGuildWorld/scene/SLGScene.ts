import type { DisplayNode, PointLike } from "../../../../../engine";
import type { MapGridData } from "../rules/grid";

/** What those who draw on the guild map need of its scene. */
export interface SLGScene {
  readonly running: boolean;
  readonly mapGridDatas: Readonly<Record<number, MapGridData | undefined>>;
  /** On the ground, below all that stands there. */
  readonly ground1: DisplayNode;
  readonly lineLayer: DisplayNode;
  /** What stands, each with its lower end as `zOrder`. */
  readonly figures: DisplayNode;
  /** Those who move, above all that stands: an order that changes all the time would cost too much. */
  readonly userStyleLayer: DisplayNode;
  /** Above all figures. */
  readonly ground3: DisplayNode;
  /** The middle of the cells of whatever stands there, in map pixels. */
  middleOf(point: number): PointLike | undefined;
}
