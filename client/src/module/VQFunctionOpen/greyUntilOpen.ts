import type { UIObject } from "../../../../engine";
import type { FunctionOpenType } from "../../../message/enums";
import { VQFunctionOpenMgr } from "./VQFunctionOpenMgr";

/** Buttons of a page that lead to functions of their own. A grey one still takes the tap that tells why. */
export function greyUntilOpen(
  view: { readonly destroyed: boolean },
  ...buttons: readonly [id: FunctionOpenType, button: UIObject][]
): void {
  const node = {
    get destroyed() {
      return view.destroyed;
    },
    setOpenState(id: number, open: boolean): void {
      for (const [own, button] of buttons) if (own === id) button.grayed = !open;
    },
  };
  VQFunctionOpenMgr.ins.registerFunctionOpenNode(
    node,
    buttons.map(([id]) => id),
  );
}
