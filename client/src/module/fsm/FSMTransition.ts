import type { FSM } from "./FSM";
import type { FSMContext, StateWildcard } from "./FSMTypes";

type Source<Id> = Id | typeof StateWildcard;

/** A way from one state to another. Subclasses set `from`, `to` and `event`. */
export class FSMTransition<Id = unknown, Event = unknown> {
  from: Source<Id> | Source<Id>[] = [];
  to!: Id;
  event!: Event;
  protected _stateMachine: FSM<Id, Event> | undefined;

  set stateMachine(machine: FSM<Id, Event>) {
    this._stateMachine = machine;
  }

  get sources(): Source<Id>[] {
    return Array.isArray(this.from) ? this.from : [this.from];
  }

  /** May answer later: the machine waits, and holds back other events meanwhile. */
  guard(_context: FSMContext, _eventData?: unknown): boolean | Promise<boolean> {
    return true;
  }

  /** Runs between leaving the old state and entering the new one. */
  action(_context: FSMContext, _eventData: unknown, _fromState: Id): void {}
}
