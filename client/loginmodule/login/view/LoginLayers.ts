import { NodeEvent, stage, UIComponent, uiRoot } from "../../../../engine";
import { single } from "../../../src/single";

/** Over all of the game's own layers and its tap blocker. */
const LOGIN_ORDER = 200_000;
/** On `screen`: every pop-up is to go. */
export const CLOSE_POPUPS = "closePopups";

/** Where the login's screens lie on the stage. */
export class LoginLayers {
  static get ins(): LoginLayers {
    return single(LoginLayers);
  }

  /** The login screen and its pop-ups. It hides the game while that starts, and then ends. */
  readonly screen = layer("login", LOGIN_ORDER);
  /** What must reach the player at any time, also in the running game. */
  readonly top = layer("loginTop", LOGIN_ORDER + 1);

  closePopups(): void {
    this.screen.event(CLOSE_POPUPS);
  }
}

/** It lies where the UI root does: inside the safe area. */
function layer(name: string, sortingOrder: number): UIComponent {
  const made = stage.addChild(
    new UIComponent().set({ name, sortingOrder, left: 0, right: 0, holdsTaps: true }),
  );
  const follow = () => made.set({ top: uiRoot.y, height: uiRoot.height });
  stage.on(NodeEvent.UI_RESIZE, made, follow);
  return follow();
}
