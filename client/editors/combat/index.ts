/** Two camps are set up, and their battle is watched a simulated turn at a time, or counted many times. */
import { clock, DisplayNode, stage } from "../../../engine";
import { GetOtherDataGS2C } from "../../message/game/OtherDataGS2C";
import { GSMIns } from "../../src/manager/DataCenter";
import { rectLeft, rectRight } from "../../src/module/combat/core/rect";
import { duiBegin, duiBeginGroup, type DuiContext, duiEnd, duiEndGroup, rect } from "../dui";
import { createFullscreenLayer } from "../kit/layers";
import { updateCombatEditor } from "./battle";
import { campsToText, makeUnitEditor, onGetOtherData, saveUnitsEditor } from "./camps";
import { editBlueUnits, editRedUnits } from "./campPanels";
import { editCtrls, editStart, showReport } from "./controls";
import { editPeekUnitStats } from "./peek";
import { editPicker } from "./picker";
import { updateProfile } from "./profile";
import { type GEditor, PeekFlags } from "./state";

const PANEL_WIDTH = 1300;
const CONTROLS_HEIGHT = 300;
const PEEK_HEIGHT = 82;
const TEST_TIMES = 100;
const SAVE_SECONDS = 1;

export function superCombatEditor(root: DisplayNode, dui: DuiContext): GEditor {
  const gameLayer = new DisplayNode();
  // The battle's layer takes the index of root and pushes root one up, so the editor's panels lie
  // over the battle. Without a parent the layer is not attached.
  root.parent?.addChildAt(gameLayer, root.parent.getChildIndex(root));
  const editor: GEditor = {
    testTimes: TEST_TIMES,
    root,
    dui,
    worldLayers: {
      combatLayer: createFullscreenLayer(gameLayer),
      floatLayer: createFullscreenLayer(gameLayer),
    },
    unitsEditor: makeUnitEditor(),
    combatEditor: undefined,
    autoInput: false,
    peekFlags: PeekFlags.All,
    profile: undefined,
    report: undefined,
    picker: { offset: { x: 0, y: 0 }, filter: "", kind: 0 },
    offset: { x: 0, y: 0 },
  };
  GSMIns.onRecord(GetOtherDataGS2C, root, (reply) => onGetOtherData(editor.unitsEditor, reply));
  clock.on("frame", root, () => update(editor));
  // Starts from the camps as loaded, so nothing is written until something differs from them.
  let saved = campsToText(editor.unitsEditor);
  let sinceSave = 0;
  clock.on("frame", root, () => {
    sinceSave += clock.deltaSeconds;
    // The text of both camps is built about once a second instead of at each frame. With frames of
    // 0.4 seconds the sum reaches 1.2 at the third, and the surplus of 0.2 is dropped.
    if (sinceSave < SAVE_SECONDS) return;
    sinceSave = 0;
    const text = campsToText(editor.unitsEditor);
    // The panels change the camps in place without any signal, so comparing texts is how a change
    // is noticed. A later start loads what was written here.
    if (text !== saved) saveUnitsEditor(editor.unitsEditor);
    saved = text;
  });
  return editor;
}

function update(editor: GEditor): void {
  const { unitsEditor } = editor;
  // The battle and the count move on before anything is drawn, so the panels show this frame's
  // state.
  updateCombatEditor(editor, clock.deltaSeconds);
  updateProfile(editor);

  duiBegin(editor.dui);
  const { width, height } = stage;
  const whole = rect(0, 0, width, height);
  const [left, right] = [rectLeft(whole, PANEL_WIDTH), rectRight(whole, PANEL_WIDTH)];
  editBlueUnits(unitsEditor, left);
  editRedUnits(unitsEditor, right);
  // The controls get what the two side panels leave free: on a stage 3600 wide, with 1300 on
  // either side, that is 1000 from x 1300.
  const [x, w] = [left.maxx, right.x - left.maxx];
  const controls = rect(x, height - CONTROLS_HEIGHT, w, CONTROLS_HEIGHT);
  const above = rect(x, 0, w, height - CONTROLS_HEIGHT);
  const { combatEditor } = editor;
  if (combatEditor) {
    const { combat, player } = combatEditor;
    duiBeginGroup("peek", rect(x, 0, w, PEEK_HEIGHT), { x: 0, y: 0 });
    editor.peekFlags = editPeekUnitStats("game", combat, player, editor.peekFlags);
    duiEndGroup();
    editCtrls(editor, combatEditor, controls);
  } else {
    editStart(editor, controls);
    // The picker goes before the report in the same space, and the report comes back once the
    // selection is 0. While a battle is shown, neither is drawn.
    if (unitsEditor.selection > 0) editPicker(editor, above);
    else if (editor.report) showReport(editor, editor.report, above);
  }
  duiEnd();
}
