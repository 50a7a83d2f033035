/** What nodes, UI objects, controllers and the stage raise. */
export const NodeEvent = {
  // These carry a `Pointer` and rise from the node that is hit to the stage.
  CLICK: "click",
  DOWN: "down",
  UP: "up",
  MOVE: "move",
  WHEEL: "wheel",
  /** On the stage: the finger slid off it, or the system took the touch away. */
  LEAVE: "leave",

  DRAG_START: "dragStart",
  DRAG_MOVE: "dragMove",
  DRAG_END: "dragEnd",

  /** Came on stage, by itself or with a parent. */
  ADDED: "added",
  /** Left the stage, or was disposed wherever it stood: `isDisposed` tells which. */
  REMOVED: "removed",
  RESIZE: "resize",
  /** A controller's page, a toggle's state or a control's value. */
  CHANGED: "changed",

  // On the stage only.
  /** The UI root was fitted to the screen anew. */
  UI_RESIZE: "uiResize",
  /** These two carry the `KeyboardEvent`. */
  KEY_DOWN: "keyDown",
  KEY_UP: "keyUp",
  VISIBILITY_CHANGE: "visibilityChange",
  /** The device has a network again. */
  ONLINE: "online",
  /** The date has leapt: the device has slept, or its date was set on. */
  LEAP: "leap",
  /** A part of the game's script has not come. */
  SCRIPT_MISSING: "scriptMissing",
} as const;
