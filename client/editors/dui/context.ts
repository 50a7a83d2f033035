/*
 * Gathers the stage's pointer events in one `mouse` record and hands it, with a surface, a hidden
 * text input and empty interaction records, to the widgets as their context. Events between two
 * frames add up until the clock's "end", which sets sums and flags back but leaves the position.
 * The listeners and the returned context share `mouse` and `curInteract`, so these are changed in
 * place; a replaced object would no longer be updated.
 */
import { clock, type DisplayNode, NodeEvent, type Pointer, stage, UIInput } from "../../../engine";
import { AllocParams, type DuiContext, Interaction } from "./records";
import { makeSkin } from "./skin";
import { Surface } from "./Surface";

const INPUT_ORDER = 1;

/** A context that draws into `root`, which lies unscaled at the stage's 0, 0. It ends with `root`. */
export function createDuiContext(root: DisplayNode): DuiContext {
  const g = root.addChild(new Surface());
  const textInput = root.addChild(new UIInput());
  const skin = makeSkin();
  textInput.zOrder = INPUT_ORDER;
  textInput.set({ visible: false, font: skin.fontName, color: skin.select.colorText });
  const mouse = { x: -1, y: -1, dx: 0, dy: 0, wheel: 0, hasDownEvent: false, hasUpEvent: false };

  const curInteract = new Interaction();
  // The difference is added before the position is overwritten. Moves from 10 to 15 and on to 22
  // within a frame give `dx` 5 + 7 = 12.
  const follow = ({ stageX, stageY }: Pointer) => {
    mouse.dx += stageX - mouse.x;
    mouse.dy += stageY - mouse.y;
    Object.assign(mouse, { x: stageX, y: stageY });
  };
  stage.on(NodeEvent.MOVE, root, follow);
  // Press and release have separate flags, so a tap that falls within one frame shows both.
  stage.on(NodeEvent.DOWN, root, (pointer: Pointer) => {
    follow(pointer);
    mouse.hasDownEvent = true;
  });
  stage.on(NodeEvent.UP, root, (pointer: Pointer) => {
    follow(pointer);
    mouse.hasUpEvent = true;
  });
  stage.on(NodeEvent.LEAVE, root, () => curInteract.reset());
  stage.on(NodeEvent.WHEEL, root, (pointer: Pointer) => {
    follow(pointer);
    mouse.wheel += pointer.delta;
  });
  clock.on("end", root, () =>
    Object.assign(mouse, { dx: 0, dy: 0, wheel: 0, hasDownEvent: false, hasUpEvent: false }),
  );

  return {
    mouse,
    lastHot: new Interaction(),
    curHot: new Interaction(),
    curInteract,
    curExecuted: new Interaction(),
    curEdit: new Interaction(),
    lastInteraction: new Interaction(),
    textInput,
    textInputLastNumberString: undefined,
    isEditSeen: false,
    tips: [],
    lastTipSize: { width: 0, height: 0 },
    skin,
    g,
    cx: 0,
    cy: 0,
    maxx: 0,
    maxy: 0,
    group: undefined,
    isOverGroup: false,
    menu: undefined,
    isInMenu: false,
    nextAlloc: new AllocParams(),
    scopes: [],
  };
}
