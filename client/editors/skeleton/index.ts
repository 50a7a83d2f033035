/** The height and the named points of a skeleton, drawn over its animations. */
import { clock, DisplayNode, stage } from "../../../engine";
import { rectLeft, rectRight } from "../../src/module/combat/core/rect";
import { FloatEffect } from "../../src/module/floatText/FloatEffect";
import { duiBegin, type DuiContext, duiEnd, rect } from "../dui";
import { Surface } from "../dui/Surface";
import { createSpineEditor, type SpineEditor } from "./editor";
import { drawMeta } from "./marks";
import { loadSpineMetas, type SpineMetas } from "./metas";
import {
  dragMarks,
  editAnimations,
  editMetas,
  editPlay,
  editSkeletons,
  showEvents,
} from "./panels";

const LIST_WIDTH = 700;
const META_WIDTH = 1000;
const ANIMATIONS_WIDTH = 420;
const EVENTS_HEIGHT = 560;
const PLAY_HEIGHT = 140;
/** Where the skeletons stand: room for the tallest above, and for what hangs below its root. */
const GROUND_SHARE = 0.8;

export async function spineEditor(root: DisplayNode, dui: DuiContext): Promise<SpineEditor> {
  // A missing file gives an empty object without a word; only a failed load gets the notice, and
  // the editor opens all the same.
  const metas = await loadSpineMetas().catch((): SpineMetas => {
    FloatEffect.upItems("元数据文件坏了，从空的开始");
    return {};
  });
  const view = new DisplayNode();
  // Takes the root's own place among its siblings and so moves the root one up: the skeleton is
  // drawn beneath the panels.
  root.parent?.addChildAt(view, root.parent.getChildIndex(root));
  // The order matters, as the later child is drawn on top: marks over skeleton.
  const [spineRoot, topG] = [view.addChild(new DisplayNode()), view.addChild(new Surface())];
  const state = createSpineEditor(spineRoot, topG, FloatEffect, metas);
  clock.on("frame", root, () => update(state, dui));
  return state;
}

function update(state: SpineEditor, dui: DuiContext): void {
  const { spineRoot, topG, spine, scale, animSpeed } = state;
  const { width, height } = stage;
  const whole = rect(0, 0, width, height);
  const [left, right] = [rectLeft(whole, LIST_WIDTH), rectRight(whole, META_WIDTH)];
  // What the side columns leave: on a stage 3000 wide, x is 700 + 420 = 1120 and w is 2000 - 1120
  // = 880, with the skeleton's root at 1560.
  const [x, w] = [left.maxx + ANIMATIONS_WIDTH, right.x - left.maxx - ANIMATIONS_WIDTH];
  for (const node of [spineRoot, topG]) node.setXY(x + w / 2, Math.round(height * GROUND_SHARE));
  // The marks' surface shares the position but not the scale, so dots and letters keep their size.
  spineRoot.setScale(scale);
  // Set again each frame, which also covers a skeleton opened since the last one.
  if (spine) spine.playbackRate = animSpeed;

  duiBegin(dui);
  dragMarks(state);
  editSkeletons(state, left);
  const eventsTop = height - EVENTS_HEIGHT;
  editAnimations(state, rect(left.maxx, 0, ANIMATIONS_WIDTH, eventsTop));
  showEvents(state, rect(left.maxx, eventsTop, ANIMATIONS_WIDTH, EVENTS_HEIGHT));
  editPlay(state, rect(x, height - PLAY_HEIGHT, w, PLAY_HEIGHT));
  editMetas(state, right);
  duiEnd();

  // Drawn after the panels and drags, so the marks show what was changed in this pass.
  topG.clear();
  drawMeta(state);
  topG.flush();
}
