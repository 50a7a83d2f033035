import { DisplayNode, stage } from "../../../engine";

/** As large as the stage, and untouched by the pointer. */
export function createFullscreenLayer(parent: DisplayNode): DisplayNode {
  const layer = parent.addChild(new DisplayNode()).setSize(stage.width, stage.height);
  layer.mouseEnabled = false;
  return layer;
}
