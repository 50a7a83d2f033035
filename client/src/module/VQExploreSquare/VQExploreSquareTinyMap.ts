import type { DisplayNode } from "../../../../engine";

/** @standIn The map that lies over the square. It draws nothing. */
export class VQExploreSquareTinyMap {
  visible = false;

  constructor(
    readonly _mapStage: DisplayNode,
    readonly _maxGrandfather: DisplayNode,
    readonly _needChangeVisDisObj: DisplayNode,
  ) {}

  clear(): void {}
}
