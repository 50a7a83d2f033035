export interface StepParent {
  onChildComplete(step: StepBase): void;
}

/** A step of a sequence. It completes at most once. */
export class StepBase {
  isDone = false;
  private parent: StepParent | undefined = undefined;

  setParent(parent: StepParent): void {
    this.parent = parent;
  }

  start(): void {}

  /** Skips the step. */
  abort(): void {}

  onComplete(): void {
    if (this.isDone) return;
    const { parent } = this;
    this.isDone = true;
    this.parent = undefined;
    parent?.onChildComplete(this);
  }
}
