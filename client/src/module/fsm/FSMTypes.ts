import type { FSM } from "./FSM";
import type { FSMTransition } from "./FSMTransition";

/** In a transition's `from`, stands for every state. */
export const StateWildcard = "*";

/** The machine's property bag, handed to every hook, guard, action and listener. */
export type FSMContext = Record<string, unknown>;

export interface FSMState<Id = unknown, Event = unknown> {
  id: Id;
  /** Set by the machine. */
  stateMachine?: FSM<Id, Event>;
  /** The first state is entered without an event, and the last is left without one. */
  onEnter?(context: FSMContext, event?: Event, eventData?: unknown): void;
  onExit?(context: FSMContext, event?: Event, eventData?: unknown): void;
  onUpdate?(context: FSMContext, deltaTime: number): void;
}

export interface FSMConfig<Id = unknown, Event = unknown> {
  states: FSMState<Id, Event>[];
  /** Of those that fit a state and an event, the first whose guard agrees runs. */
  transitions?: FSMTransition<Id, Event>[];
  /** Entered as the machine is made. */
  initialState?: Id;
  context?: FSMContext;
  debug?: boolean;
}

export type StateChangeListener<Id, Event> = (
  fromState: Id,
  toState: Id,
  event: Event,
  context: FSMContext,
) => void;

export type ErrorListener<Id, Event> = (
  error: Error,
  event: Event | undefined,
  currentState: Id | undefined,
  context: FSMContext,
) => void;

export type ContextPropertyListener = (value: unknown, old: unknown, context: FSMContext) => void;
