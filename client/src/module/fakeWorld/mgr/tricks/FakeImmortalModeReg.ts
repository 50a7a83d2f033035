/*
 * Keeps one map for the whole program: `regMode` enters a handler's name under its type, and
 * `getMode` finds it, or undefined.
 */
import type { FakeImmortalModeTypeEm } from "../../../../../message/enums";

export type FortuneHandler = "enterFoxMode" | "enterSnakeMode" | "enterWeaselMode" | "enterWidePig";

const handlers = new Map<FakeImmortalModeTypeEm, FortuneHandler>();

/** Which handler of the immortal mode plays which type of fortune. */
export class FakeImmortalModeReg {
  static regMode(type: FakeImmortalModeTypeEm): (handler: FortuneHandler) => void {
    // A later handler for the same type replaces the earlier one.
    return (handler) => void handlers.set(type, handler);
  }

  static getMode(type: FakeImmortalModeTypeEm): FortuneHandler | undefined {
    return handlers.get(type);
  }
}
