import { type DisplayNode, NodeEvent, type Pointer, stage, type UIObject } from "../../../engine";

/** While `owner` is open, a touch beside the box and the button that shows it hides the box. */
export function hideBeside(owner: object, box: UIObject, button: DisplayNode): void {
  stage.on(NodeEvent.UP, owner, ({ target }: Pointer) => {
    if (!box.contains(target) && !button.contains(target)) box.visible = false;
  });
}
