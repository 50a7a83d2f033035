/*
 * Drives small machines through events, guards, failures and clearing, and compares one log of
 * what ran, in order. Hooks, listeners and actions write to the same log, so a test proves both
 * what happened and what did not. Errors are heard only where a test asks for it, since the
 * machine behaves differently when nobody listens.
 */
import { expect, test } from "vitest";
import { FSM } from "./FSM";
import { FSMTransition } from "./FSMTransition";
import type { FSMConfig, FSMState } from "./FSMTypes";

/**
 * `more` puts a guard or an action on the instance, over the defaults of the class.
 */
const way = (from: unknown, event: unknown, to: string, more?: Partial<FSMTransition>) =>
  Object.assign(new FSMTransition(), { from, event, to }, more);

const fail = () => {
  throw new Error("坏了");
};

/** A machine of the states a, b and c that writes down what happens in it. */
function machine(transitions: FSMTransition[], a: Partial<FSMState> = {}) {
  const log: string[] = [];
  const state = (id: string): FSMState => ({
    id,
    onEnter: () => log.push(`+${id}`),
    onExit: () => log.push(`-${id}`),
    onUpdate: () => log.push(`~${id}`),
  });
  // `a` overrides hooks of the first state only.
  const states = [{ ...state("a"), ...a }, state("b"), state("c")];
  const fsm = new FSM({ states, transitions, initialState: "a" });
  const hearErrors = () => fsm.onError((error, event) => log.push(`${error.message}|${event}`));
  // The constructor has already entered "a" and logged "+a"; a test starts from an empty log.
  log.length = 0;
  return { fsm, log, hearErrors };
}

test("a bad configuration builds nothing", () => {
  expect(() => new FSM({} as FSMConfig)).toThrow("无效配置：states必须是一个数组");
  expect(() => machine([way("a", "go", "z")])).toThrow("未找到状态: z");
});

test("the first transition runs that fits state and event and whose guard agrees", () => {
  const { fsm, log } = machine([
    way("*", 1, "c", { guard: () => false }),
    way(["a", "c"], 1, "b", { action: (_context, data, from) => log.push(`${data} ${from}`) }),
    way("*", "home", "a"),
  ]);
  fsm.onStateChange((from, to) => log.push(`${from}>${to}`));
  // "1" is not 1, so it finds no transition. The first 1 is refused by the wildcard's guard and
  // then leads from a to b. The second finds only that guard, as b is not among the sources of the
  // other. "home" leads back.
  for (const event of ["1", 1, 1, "home"]) fsm.triggerEvent(event, "go");
  expect(log).toEqual(["-a", "go a", "+b", "a>b", "-b", "+a", "b>a"]);
});

test("while a guard thinks, updates rest and events queue; one that fails holds up no other", async () => {
  const { fsm, log, hearErrors } = machine([
    way("a", "slow", "b", { guard: async () => true }),
    way("b", "bad", "a", { guard: fail }),
    way("b", "on", "c"),
  ]);
  hearErrors();
  const slow = fsm.sendEvent("slow");
  fsm.triggerEvent("bad");
  fsm.triggerEvent("on");
  // Leaves no "~a" in the log, as the guard has not answered yet.
  fsm.update(1);
  await slow;
  // The queue has drained by the time `slow` completes, because the waiting events have
  // synchronous guards.
  expect(log).toEqual(["-a", "+b", "处理事件bad时出错: 坏了|bad", "-b", "+c"]);
});

test("a machine that is cleared while a guard thinks does nothing more", async () => {
  const { fsm, log } = machine([way("a", "slow", "b", { guard: async () => true })]);
  const slow = fsm.sendEvent("slow");
  fsm.clear();
  await slow;
  // The one exit comes from `clear` itself; the guard's late yes moves nothing.
  expect(log).toEqual(["-a"]);
});

test("a failing update hook is told to the listeners, and thrown all the same", () => {
  const { fsm, log, hearErrors } = machine([], { onUpdate: fail });
  // An error listener that fails itself must not keep the next from hearing.
  fsm.onError(fail);
  hearErrors();
  expect(() => fsm.update(1)).toThrow("执行当前状态a的onUpdate方法时出错: 坏了");
  expect(log).toHaveLength(1);
});

test("a failing state listener stops the next only when nobody hears errors", async () => {
  const { fsm, log, hearErrors } = machine([way("*", "go", "b")]);
  fsm.onStateChange(fail);
  fsm.onStateChange(() => log.push("second"));
  // The anchors prove that the message gets no second prefix on its way out of `sendEvent`.
  await expect(fsm.sendEvent("go")).rejects.toThrow(/^状态变化监听器出错: 坏了$/);
  hearErrors();
  await fsm.sendEvent("go");
  // Going from b to b leaves and enters it again. "second" appears once, from the send whose
  // errors were heard.
  expect(log).toEqual(["-a", "+b", "-b", "+b", "状态变化监听器出错: 坏了|go", "second"]);
});

test("an exit hook that fails in clear is reported twice, and the machine is cleared", () => {
  const { fsm, log, hearErrors } = machine([], { onExit: fail });
  hearErrors();
  fsm.clear();
  // `_exitState` reports and throws, then `clear` wraps what it caught and reports that, hence the
  // doubled prefix. No event is involved.
  expect(log).toEqual([
    "退出状态a时出错: 坏了|undefined",
    "退出状态a时出错: 退出状态a时出错: 坏了|undefined",
  ]);
  expect(fsm.getCurrentState()).toBeUndefined();
});

test("a property's listener hears real changes until it is removed", () => {
  const { fsm, log } = machine([]);
  const remove = fsm.onContextPropertyChange("fed", (value, old) => log.push(`${old}>${value}`));
  // The repeated 1 is no change, and `other` has no listener.
  for (const fed of [1, 1, 2]) fsm.updateContext({ fed, other: fed });
  remove();
  fsm.updateContext({ fed: 3 });
  expect(log).toEqual(["undefined>1", "1>2"]);
});
