import type { UIObject } from "../../../../engine";
import { type FUIBase, offer } from "../../manager/FGUI";
import { JumpView } from "./JumpView";

/** A button that leads to a row of `VQGamePanel`. */
export function offerJump(view: FUIBase, button: UIObject, panel: number): void {
  offer(
    view,
    button,
    () => JumpView.whyNot(panel),
    () => JumpView.jump(panel),
  );
}
