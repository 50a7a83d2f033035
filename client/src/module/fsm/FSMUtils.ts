import { type FSMConfig, StateWildcard } from "./FSMTypes";

export class FSMError extends Error {
  override name = "FSMError";

  /** `prefix`, followed by what went wrong. */
  static of(prefix: string, cause: unknown): FSMError {
    return new FSMError(prefix + (cause instanceof Error ? cause.message : String(cause)), {
      cause,
    });
  }
}

export class FSMValidator {
  /** Throws when the first state or a transition names a state that is not listed. */
  static validate<Id, Event>({ states, transitions, initialState }: FSMConfig<Id, Event>): void {
    const named: unknown[] = initialState === undefined ? [] : [initialState];
    for (const { sources, to } of transitions ?? []) {
      named.push(to, ...sources.filter((id) => id !== StateWildcard));
    }
    for (const id of named) {
      if (!states.some((state) => state.id === id)) throw new FSMError(`未找到状态: ${String(id)}`);
    }
  }
}

export class FSMDebugger {
  static log(message: string): void {
    console.log("[FSM]", message);
  }

  static error(label: string, error: unknown): void {
    console.error("[FSM]", label, error);
  }
}
