import { assert } from "../../src/module/combat/core/utils";
import type { DuiContext } from "./records";

let GDUI: DuiContext | undefined;

/** The context of the frame that is open. A widget outside a frame is a fault of its caller. */
export function curDUI(): DuiContext {
  assert(GDUI, "a widget outside duiBegin and duiEnd");
  return GDUI;
}

export function setCurDUI(dui: DuiContext | undefined): void {
  GDUI = dui;
}
