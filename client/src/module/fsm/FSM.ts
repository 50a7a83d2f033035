/*
 * Keeps a current state and moves it along transitions looked up by event, then filtered by source
 * and guard. A move runs exit hook, action, enter hook and state listeners, in that order, all
 * sharing one context object. One flag marks an event in progress: while it is set, sends are
 * queued and updates skipped, and the end of a send starts the next in the queue. Failures are
 * wrapped with a prefix, told to the error listeners and marked as reported, so that an outer
 * catch passes them on unchanged.
 */
import type { FSMTransition } from "./FSMTransition";
import {
  type ContextPropertyListener,
  type ErrorListener,
  type FSMConfig,
  type FSMContext,
  type FSMState,
  type StateChangeListener,
  StateWildcard,
} from "./FSMTypes";
import { FSMDebugger, FSMError, FSMValidator } from "./FSMUtils";

/**
 * A finite-state machine. It handles one event at a time, at once unless a guard answers later;
 * events sent meanwhile wait their turn. A failure that no error listener takes is thrown.
 */
export class FSM<Id = unknown, Event = unknown> {
  private _stateMap = new Map<Id, FSMState<Id, Event>>();
  private readonly _transitionMap = new Map<Event, FSMTransition<Id, Event>[]>();
  /**
   * Undefined before a first state is entered and after `clear`; sends and updates then do
   * nothing.
   */
  private _currentState: Id | undefined;
  private _context: FSMContext;
  private _eventQueue: { event: Event; eventData: unknown }[] = [];
  /**
   * Stays set while a guard's promise is awaited and while hooks and listeners run, so an event
   * sent from within a move is queued and cannot nest.
   */
  private _isProcessingEvent = false;
  private readonly _debugMode: boolean;
  private _stateChangeListeners: StateChangeListener<Id, Event>[] = [];
  private _errorListeners: ErrorListener<Id, Event>[] = [];
  private readonly _contextPropertyChangeListeners = new Map<string, ContextPropertyListener[]>();
  /**
   * Errors the listeners have been offered. Held weakly, so they can be collected.
   */
  private readonly reported = new WeakSet<object>();

  constructor(private readonly _config: FSMConfig<Id, Event>) {
    // Comes first because the validator searches `states` and needs an array.
    this._initializeStateMap();
    FSMValidator.validate(_config);
    this._debugMode = _config.debug ?? false;
    // A shallow copy: `updateContext` writes to this object and leaves the configuration's own
    // properties as they were.
    this._context = { ..._config.context };
    for (const transition of _config.transitions ?? []) {
      transition.stateMachine = this;
      const others = this._transitionMap.get(transition.event) ?? [];
      // Appending keeps the configured order, which decides between transitions that fit alike.
      // Events are `Map` keys, so 1 and "1" are different events.
      this._transitionMap.set(transition.event, [...others, transition]);
    }
    // Last, because the enter hook may already send an event. None is in progress here, so it is
    // handled at once and needs the transitions in place.
    if (_config.initialState !== undefined) this.enterState(_config.initialState);
  }

  getCurrentState(): Id | undefined {
    return this._currentState;
  }

  /** Like the other two registrations, answers with the function that ends it. */
  onStateChange(listener: StateChangeListener<Id, Event>): () => void {
    this._stateChangeListeners.push(listener);
    return () => removeFirst(this._stateChangeListeners, listener);
  }

  onError(listener: ErrorListener<Id, Event>): () => void {
    this._errorListeners.push(listener);
    return () => removeFirst(this._errorListeners, listener);
  }

  onContextPropertyChange(propertyName: string, listener: ContextPropertyListener): () => void {
    const byName = this._contextPropertyChangeListeners;
    byName.set(propertyName, [...(byName.get(propertyName) ?? []), listener]);
    return () => {
      // Looked up anew, since a later registration has put another array in the map. After `clear`
      // there is none, and nothing happens.
      const listeners = byName.get(propertyName) ?? [];
      removeFirst(listeners, listener);
      if (listeners.length === 0) byName.delete(propertyName);
    };
  }

  /** Sets all the properties, then tells the listeners of those that changed. */
  updateContext(values: FSMContext): void {
    // The context is changed in place, so the old values must be copied before the assignment.
    const old = { ...this._context };
    Object.assign(this._context, values);
    for (const [name, value] of Object.entries(values)) {
      // NaN set over NaN is no change, nor is undefined set on a property that was absent.
      if (Object.is(value, old[name])) continue;
      // The copy lets a listener remove itself without making the loop skip the next one.
      for (const listener of this._contextPropertyChangeListeners.get(name)?.slice() ?? []) {
        listener(value, old[name], this._context);
      }
    }
  }

  /** Sends an event for a caller that does not wait. */
  triggerEvent(event: Event, eventData?: unknown): void {
    // A failed send rejects its promise; without this catch the rejection would go unhandled.
    this.sendEvent(event, eventData).catch((error: unknown) => this.logUnheard(error));
  }

  /** Completes when the event has been handled, or at once when it has to wait in the queue. */
  async sendEvent(event: Event, eventData?: unknown): Promise<void> {
    if (this._isProcessingEvent) {
      this._eventQueue.push({ event, eventData });
      // The caller's promise says nothing of the outcome: a queued event's failure goes to the
      // error listeners or the log.
      return;
    }
    const from = this._currentState;
    if (from === undefined) return;
    this._isProcessingEvent = true;
    try {
      for (const transition of this._getTransitionsForState(from, event)) {
        const answer = transition.guard(this._context, eventData);
        // Only a promise is awaited. With boolean guards the whole move is over before `sendEvent`
        // returns, while an `await` on a boolean would put it off.
        const agreed = typeof answer === "boolean" ? answer : await answer;
        if (this._currentState === undefined) return; // cleared while the guard was thinking
        if (!agreed) continue;
        // `_currentState` is still the old state during the exit hook and the action; `enterState`
        // changes it. A transition to the same state runs both hooks.
        this._exitState(from, event, eventData);
        transition.action(this._context, eventData, from);
        this.enterState(transition.to, event, eventData);
        this._notifyStateChangeListeners(from, transition.to, event);
        return;
      }
    } catch (cause) {
      // Exit hooks and state listeners have reported their failures already. Wrapping these again
      // would tell the listeners twice.
      if (cause instanceof Error && this.reported.has(cause)) throw cause;
      const error = FSMError.of(`处理事件${String(event)}时出错: `, cause);
      this._notifyErrorListeners(error, event);
      throw error;
    } finally {
      this._isProcessingEvent = false;
      // Must follow the reset of the flag, or the next event would be put back in the queue. It
      // catches its own failures, so its promise can be dropped.
      void this._processNextQueuedEvent();
    }
  }

  update(deltaTime: number): void {
    if (this._isProcessingEvent || this._currentState === undefined) return;
    const id = this._currentState;
    try {
      this._stateMap.get(id)?.onUpdate?.(this._context, deltaTime);
    } catch (cause) {
      const error = FSMError.of(`执行当前状态${String(id)}的onUpdate方法时出错: `, cause);
      this._notifyErrorListeners(error);
      // Reached when somebody listens; otherwise the notification has thrown this same error.
      throw error;
    }
  }

  /** Leaves the current state and forgets everything. */
  clear(): void {
    const id = this._currentState;
    try {
      // Before the maps are emptied, as `_exitState` looks the state up and throws when it is not
      // found.
      if (id !== undefined) this._exitState(id);
    } catch (cause) {
      this._notifyErrorListeners(FSMError.of(`退出状态${String(id)}时出错: `, cause));
    }
    this._currentState = undefined;
    this._stateChangeListeners = [];
    this._errorListeners = [];
    this._contextPropertyChangeListeners.clear();
    this._eventQueue = [];
    this._context = {};
    // Also stops a move under way: after a `clear` from its action, `enterState` finds no state to
    // enter.
    this._stateMap.clear();
    this._transitionMap.clear();
  }

  private _initializeStateMap(): void {
    const { states } = this._config;
    if (!Array.isArray(states)) throw new FSMError("无效配置：states必须是一个数组");
    // Of two states with the same id the later one is kept.
    this._stateMap = new Map(states.map((state) => [state.id, state]));
    for (const state of states) state.stateMachine = this;
  }

  private _getTransitionsForState(state: Id, event: Event): FSMTransition<Id, Event>[] {
    // Wildcard and named sources rank alike: an earlier "*" comes before a later exact match. The
    // filtered array is a new one, so a `clear` during a guard does not disturb the loop over it.
    return (this._transitionMap.get(event) ?? []).filter(
      ({ sources }) => sources.includes(state) || sources.includes(StateWildcard),
    );
  }

  private enterState(stateId: Id, event?: Event, eventData?: unknown): void {
    const state = this._stateMap.get(stateId);
    if (!state) return; // an exit hook or the action has cleared the machine
    // Set before the hook, which therefore sees the new state as current.
    this._currentState = stateId;
    state.onEnter?.(this._context, event, eventData);
  }

  /**
   * Runs the hook only; changing `_currentState` is left to the caller.
   */
  private _exitState(stateId: Id, event?: Event, eventData?: unknown): void {
    const state = this._stateMap.get(stateId);
    if (!state) throw new FSMError(`未找到状态: ${String(stateId)}`);
    if (this._debugMode) {
      const reason = event === undefined ? "" : ` (由事件: ${String(event)} 触发)`;
      FSMDebugger.log(`退出状态: ${String(stateId)}${reason}`);
    }
    try {
      state.onExit?.(this._context, event, eventData);
    } catch (cause) {
      const error = FSMError.of(`退出状态${String(stateId)}时出错: `, cause);
      this._notifyErrorListeners(error);
      throw error;
    }
  }

  /** Every send ends here, whether it failed or not: that is how the queue drains. */
  private async _processNextQueuedEvent(): Promise<void> {
    const next = this._isProcessingEvent ? undefined : this._eventQueue.shift();
    if (!next) return;
    try {
      // `sendEvent` ends by calling this method again, so one call works through the queue in
      // order of arrival, past failures too.
      await this.sendEvent(next.event, next.eventData);
    } catch (error) {
      this.logUnheard(error);
    }
  }

  private _notifyStateChangeListeners(fromState: Id, toState: Id, event: Event): void {
    if (this._debugMode) FSMDebugger.log(`状态已更改: ${String(fromState)} -> ${String(toState)}`);
    for (const listener of this._stateChangeListeners.slice()) {
      try {
        listener(fromState, toState, event, this._context);
      } catch (cause) {
        // With an error listener the loop goes on to the next state listener. With none this
        // throws, which ends the loop and fails the send.
        this._notifyErrorListeners(FSMError.of("状态变化监听器出错: ", cause), event);
      }
    }
  }

  private _notifyErrorListeners(error: FSMError, event?: Event): void {
    // Marked before anything can throw, so that the catch in `sendEvent` recognises the error.
    this.reported.add(error);
    if (this._debugMode) FSMDebugger.error("发生错误:", error);
    if (this._errorListeners.length === 0) throw error;
    for (const listener of this._errorListeners.slice()) {
      try {
        listener(error, event, this._currentState, this._context);
      } catch (failure) {
        // Goes no further than the debug log: reporting it to the same listeners could repeat
        // without end.
        if (this._debugMode) FSMDebugger.error("错误监听器中的错误:", failure);
      }
    }
  }

  /** The failure of a send that nobody waits for must not vanish. */
  private logUnheard(error: unknown): void {
    // Listeners, where there are any, have been told already.
    if (this._errorListeners.length === 0) FSMDebugger.error("发生错误:", error);
  }
}

function removeFirst<T>(list: T[], item: T): void {
  const at = list.indexOf(item);
  // Without the check, an index of -1 would remove the last item.
  if (at >= 0) list.splice(at, 1);
}
