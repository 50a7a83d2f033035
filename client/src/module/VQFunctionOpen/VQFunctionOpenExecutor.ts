import { faults, Handler, type UIObject } from "../../../../engine";
import type { EventName } from "../../manager/EventName";
import type { VQFunctionOpenTbl } from "../../tbl";
import type { VQFunctionOpenMgr } from "./VQFunctionOpenMgr";

/** A view, or a part of one, that shows the entrance of a function as open or closed. */
export interface IVQFunctionOpenNode {
  /** One that is gone counts as unregistered: a view has the first flag, a component the second. */
  readonly destroyed?: boolean;
  readonly isDisposed?: boolean;
  setOpenState(id: number, open: boolean, row: VQFunctionOpenTbl): void;
  /** Shows the opening, as a rule by `VQFunctionOpenMgr.showOpening`, and then runs the callback. */
  playOpenEffect?(id: number, callback: Handler): void;
  /** Where the function's icon flies to. A node that is a component need not tell. */
  getEntrance?(id: number): UIObject | null | undefined;
}

/** Opens a function without a show. */
export class VQOpenExecutorDefault {
  /** By function, then by the node's identifier. */
  nodeDic = new Map<number, Map<number, IVQFunctionOpenNode>>();
  isCompleted = false;
  row: VQFunctionOpenTbl | undefined = undefined;

  constructor(protected readonly manager: VQFunctionOpenMgr) {}

  bindNode(id: number, uuid: number, node: IVQFunctionOpenNode): void {
    this.nodeDic.set(id, (this.nodeDic.get(id) ?? new Map()).set(uuid, node));
  }

  unBindNode(id: number, uuid: number): void {
    this.nodeDic.get(id)?.delete(uuid);
  }

  nodesOf(id: number): IVQFunctionOpenNode[] {
    return [...(this.nodeDic.get(id)?.values() ?? [])].filter((node) => !isGone(node));
  }

  init(row: VQFunctionOpenTbl): void {
    this.row = row;
    this.isCompleted = false;
  }

  execute(): void {
    const { row } = this;
    if (!row) return;
    const done = Handler.create(this, this.complete, [row]);
    try {
      this.show(row, done);
    } catch (error) {
      faults.report(error, `the opening of function ${row.id}`);
      done.run();
    }
  }

  exit(): void {
    this.row = undefined;
  }

  protected show(_row: VQFunctionOpenTbl, done: Handler): void {
    done.run();
  }

  private complete(row: VQFunctionOpenTbl): void {
    this.isCompleted = true;
    this.manager.claimReward(row.id);
  }
}

/** Shows an opening once: by the first node that has an effect, else by the window alone. */
export class VQFunctionOpenExecutor extends VQOpenExecutorDefault {
  private playing: { node: IVQFunctionOpenNode; done: Handler } | undefined = undefined;

  /** A node that has gone in the middle of its effect may never call back. */
  releaseIfAbandoned(): void {
    const { playing, row } = this;
    if (playing && row && !this.nodesOf(row.id).includes(playing.node)) playing.done.run();
  }

  override exit(): void {
    super.exit();
    this.playing = undefined;
  }

  protected override show({ id }: VQFunctionOpenTbl, done: Handler): void {
    const node = this.nodesOf(id).find((each) => each.playOpenEffect);
    if (!node?.playOpenEffect) return this.manager.showOpening(id, done);
    this.playing = { node, done };
    node.playOpenEffect(id, done);
  }
}

export function isGone(node: IVQFunctionOpenNode): boolean {
  return Boolean(node.destroyed || node.isDisposed);
}

/** A view that fails is reported, and the others still learn. */
export function tell(node: IVQFunctionOpenNode, row: VQFunctionOpenTbl, open: boolean): void {
  try {
    node.setOpenState(row.id, open, row);
  } catch (error) {
    faults.report(error, `the entrance of function ${row.id}`);
  }
}

declare module "../../manager/E" {
  interface Payloads {
    [EventName.FUNCTION_OPEN]: [id: number];
  }
}
