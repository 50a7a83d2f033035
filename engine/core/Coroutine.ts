export enum AsyncTaskState {
  Pending,
  Finished,
  Aborted,
}

/** One wait. A task starts its work in its constructor and ends it with `defaultOnFinished`. */
export abstract class AsyncTask<Result = void> {
  state = AsyncTaskState.Pending;
  result: Result | undefined;
  /** Set by the coroutine that waits for the task. */
  onFinished: (() => void) | undefined;

  defaultOnFinished(result: Result): void {
    if (this.state !== AsyncTaskState.Pending) return;
    this.state = AsyncTaskState.Finished;
    this.result = result;
    this.onFinished?.();
  }

  /** Releases the hooks that the task holds. */
  abort(): void {}
}

/** Waits for tasks, and can give them all up at once. */
export class Coroutine {
  private readonly pending = new Set<AsyncTask<unknown>>();
  private aborts = 0;

  get taskNum(): number {
    return this.pending.size;
  }

  /** Completes with the task's result; after an abort it never completes. */
  task<Result>(task: AsyncTask<Result>): Promise<Result> {
    const aborts = this.aborts;
    return new Promise((resolve) => {
      // An abort later in the frame in which the task finished still holds the sequence back.
      const deliver = () =>
        queueMicrotask(() => {
          if (aborts === this.aborts) resolve(task.result as Result);
        });
      if (task.state === AsyncTaskState.Finished) deliver();
      if (task.state !== AsyncTaskState.Pending) return;
      this.pending.add(task);
      task.onFinished = () => {
        this.pending.delete(task);
        deliver();
      };
    });
  }

  /** Aborts what is pending. The coroutine can take new tasks afterwards. */
  abort(): void {
    this.aborts++;
    const tasks = Array.from(this.pending);
    this.pending.clear();
    for (const task of tasks) task.state = AsyncTaskState.Aborted;
    for (const task of tasks) task.abort();
  }
}

export function beginCoroutine(list: Coroutine[]): Coroutine {
  const coroutine = new Coroutine();
  list.push(coroutine);
  return coroutine;
}

export function endCoroutine(list: Coroutine[], coroutine: Coroutine): void {
  const at = list.indexOf(coroutine);
  if (at >= 0) list.splice(at, 1);
}

export function destroyCoroutines(list: Coroutine[]): void {
  for (const coroutine of list.splice(0)) coroutine.abort();
}
