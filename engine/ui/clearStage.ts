import { stage } from "../display/stage";
import { inputElement } from "../text/inputElement";
import { uiRoot } from "./uiRoot";

/** The stage as it is at the start: the empty UI root, and no listener. For tests and scenes. */
export function clearStage(): void {
  inputElement.offAll();
  uiRoot.blocked = uiRoot.suspended = false;
  uiRoot.hidePopup();
  uiRoot.removeChildren(true);
  for (const child of stage.children) if (child !== uiRoot) child.dispose();
  uiRoot.offAll().visible = true;
  stage.offAll().setXY(0, 0);
  stage.input.reset();
  stage.showStats = false;
  stage.followsWindow = true;
  uiRoot.fit(0);
}
