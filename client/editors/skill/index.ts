/** The rows of buffs and their effects, several at once, with undo. */
import { clock, type DisplayNode, stage } from "../../../engine";
import { G } from "../../src/module/combat/core/global";
import { rectLeft, rectRight } from "../../src/module/combat/core/rect";
import { duiBegin, type DuiContext, duiEnd, rect } from "../dui";
import { createEditorObjects, endFrameEditorObjects } from "../objects";
import { editBuffList, editBuffPropsAndBuffEffects } from "./panels";
import { loadGameTables } from "./rows";
import { Filters, Folders, type GEditor, Offsets, Pages } from "./state";

const LIST_WIDTH = 700;

export function superSkillEditor(root: DisplayNode, dui: DuiContext): GEditor {
  G.init();
  const eo = createEditorObjects();
  loadGameTables(eo);
  const editor: GEditor = {
    dui,
    root,
    eo,
    folders: Array.from({ length: Folders.Num }, () => true),
    offsets: Array.from({ length: Offsets.Num }, () => ({ x: 0, y: 0 })),
    filters: Array.from({ length: Filters.Num }, () => ""),
    page: Pages.Skill,
  };
  // `update` gets the editor and not `eo` itself, since opening a file puts another `eo` into it.
  clock.on("frame", root, () => update(editor));
  return editor;
}

function update(editor: GEditor): void {
  duiBegin(editor.dui);
  // Measured again in each frame, so the right part takes whatever width the stage has left beside
  // the list.
  const whole = rect(0, 0, stage.width, stage.height);
  if (editor.page === Pages.Skill) {
    editBuffList(editor, rectLeft(whole, LIST_WIDTH));
    editBuffPropsAndBuffEffects(editor, rectRight(whole, stage.width - LIST_WIDTH));
  }
  // Comes after the panels, because they write straight into the rows and fill the delete queue,
  // so this frame's edits and deletions are in place when it runs.
  endFrameEditorObjects(editor.eo, clock.deltaSeconds);
  duiEnd();
}
