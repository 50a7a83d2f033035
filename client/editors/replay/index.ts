/** A battle is fought once with the player's taps noted, and then watched turn by turn. */
import { clock, DisplayNode, stage } from "../../../engine";
import { rectLeft, rectRight } from "../../src/module/combat/core/rect";
import { duiBegin, type DuiContext, duiEnd, rect } from "../dui";
import { createFullscreenLayer } from "../kit/layers";
import { updateEditorWorld } from "./modes";
import { editModes, editRecorded, editSettings, editTurns } from "./panels";
import { EditorMode, type GEditor, load, save, settingsOf } from "./state";

const PANEL_WIDTH = 1300;
const CONTROLS_HEIGHT = 300;
const INPUTS_HEIGHT = 460;
const SAVE_SECONDS = 1;

/**
 * Puts two fullscreen layers for the battle directly before the root and starts two frame handlers
 * owned by it: one moves the battle and draws the panels, the other stores the settings. Of all
 * this state, only the settings are loaded; the rest starts empty.
 */
export function combatReplayEditor(root: DisplayNode, dui: DuiContext): GEditor {
  const gameLayer = new DisplayNode();
  root.parent?.addChildAt(gameLayer, root.parent.getChildIndex(root));
  const editor: GEditor = {
    ...load(),
    dui,
    layers: {
      combatLayer: createFullscreenLayer(gameLayer),
      floatLayer: createFullscreenLayer(gameLayer),
    },
    mode: EditorMode.LocalSim,
    world: undefined,
    player: undefined,
    shown: undefined,
    pause: false,
    resumeOnTurn: undefined,
    stopOnTurn: undefined,
    isOver: false,
    autoInput: false,
    inputs: [],
    replayCombat: undefined,
    replayTurns: [],
    replay: undefined,
    turnTexts: [],
    turnsOffset: { x: 0, y: 0 },
    inputsOffset: { x: 0, y: 0 },
  };
  clock.on("frame", root, () => update(editor));
  saveChanges(root, editor);
  return editor;
}

function update(editor: GEditor): void {
  // The battle moves on first, so the panels show the state of this frame.
  updateEditorWorld(editor, clock.deltaSeconds);
  duiBegin(editor.dui);
  const { width, height } = stage;
  const whole = rect(0, 0, width, height);
  const [left, right] = [rectLeft(whole, PANEL_WIDTH), rectRight(whole, PANEL_WIDTH)];
  // The right column is split here: on a stage 1000 high, the turns get 0 to 540 and the recorded
  // inputs the 460 below.
  const inputsTop = height - INPUTS_HEIGHT;
  editSettings(editor, left);
  editTurns(editor, rect(right.x, 0, right.w, inputsTop));
  editRecorded(editor, rect(right.x, inputsTop, right.w, INPUTS_HEIGHT));
  // Fills the gap between the two side panels, at the bottom.
  const controls = rect(left.maxx, height - CONTROLS_HEIGHT, right.x - left.maxx, CONTROLS_HEIGHT);
  editModes(editor, controls);
  duiEnd();
}

/**
 * Looks for changes about once a second instead of having each panel report them.
 */
function saveChanges(owner: object, editor: GEditor): void {
  // The starting text is taken from the loaded settings, so nothing is written until something
  // differs from them.
  let saved = JSON.stringify(settingsOf(editor));
  let passed = 0;
  clock.on("frame", owner, () => {
    passed += clock.deltaSeconds;
    if (passed < SAVE_SECONDS) return;
    passed = 0;
    const text = JSON.stringify(settingsOf(editor));
    // Comparing texts also catches changes made inside the unit lists, which are edited in place.
    if (text !== saved) save(editor);
    saved = text;
  });
}
