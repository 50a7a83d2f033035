/*
 * Keeps the nodes of one position in a plain array. addNode appends, so a node that comes after
 * the last sort stands at the end, whatever its priority.
 */
import type { ActivityPosKind } from "../../../message/enums";
import type { VQActivityNode } from "./VQActivityNode";

/** The activities of one entrance that have a page. */
export class VQActivityHall {
  readonly nodeArr: VQActivityNode[] = [];

  constructor(
    readonly pos: number,
    readonly kind: ActivityPosKind,
  ) {}

  get activityCount(): number {
    return this.nodeArr.length;
  }

  addNode(node: VQActivityNode): void {
    this.nodeArr.push(node);
  }

  removeNode(node: VQActivityNode): void {
    const at = this.nodeArr.indexOf(node);
    if (at >= 0) this.nodeArr.splice(at, 1);
  }

  sort(): void {
    // The lower priority comes first; equal priorities give 0 and fall through to the lower id.
    this.nodeArr.sort((a, b) => a.config.priority - b.config.priority || a.id - b.id);
  }

  getNodeByClientKey(clientkey: string): VQActivityNode | undefined {
    return this.nodeArr.find(({ config }) => config.clientkey === clientkey);
  }
}
