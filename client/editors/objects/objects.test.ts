/*
 * Drives the editor objects headless, the way a user would: rows are edited in place, the
 * selection moves, and a key event followed by the end of a frame steps through the history.
 * Nothing tells the history that a row was edited, so the tests check that edits are noticed
 * anyway. The shared `eo`, `rows` and `refs` are rebuilt before each test, with ids 1 and 2
 * registered in that order.
 */
import { beforeEach, expect, test } from "vitest";
import { clock, NodeEvent, stage } from "../../../engine";
import { startHeadless } from "../../../engine/headless";
import { G } from "../../src/module/combat/core/global";
import { forgetSingletons } from "../../src/single";
import * as objects from ".";

const BUFF = 0;

interface Row {
  id: number;
  name?: string;
}

let eo: objects.EditorObjects;
let rows: Row[];
let refs: objects.EditorObjectRef[];

beforeEach(() => {
  startHeadless();
  forgetSingletons();
  G.init();
  eo = objects.createEditorObjects();
  rows = [{ id: 1 }, { id: 2 }];
  refs = rows.map((row) => objects.regEditorObject(eo, BUFF, row));
});

/**
 * Replaces the whole selection. Opening the scope saves pending edits of the old selection, and
 * closing it takes the new baseline, so a bare `select()` also commits.
 */
function select(...chosen: objects.EditorObjectRef[]): void {
  objects.beginSelect(eo);
  objects.delSelectionBy(eo, () => true);
  for (const ref of chosen) objects.addSelection(eo, ref);
  objects.endSelect(eo);
}

/** Holds Ctrl, presses the key and ends the editor's frame. */
function press(key: "z" | "y"): void {
  stage.event(NodeEvent.KEY_DOWN, { key: "Control" });
  stage.event(NodeEvent.KEY_DOWN, { key });
  objects.endFrameEditorObjects(eo, 0.016);
  clock.tick();
}

const registered = () => objects.getEditorObjectRefs(eo, BUFF).map(({ value }) => value);

test("an edit is undone by the key press that follows it at once, with a field that it added", () => {
  select(refs[0]);
  rows[0].id = 10;
  rows[0].name = "新";
  press("z");
  expect([rows[0], eo.history.top]).toEqual([{ id: 1 }, 0]);
  // One press too many in each direction: the extra undo and the extra redo must not move past the
  // ends of the history.
  press("z");
  press("y");
  press("y");
  expect(rows[0]).toEqual({ id: 10, name: "新" });
});

test("an edit is kept although the selection moves on before any check", () => {
  select(refs[0]);
  rows[0].id = 10;
  select(refs[1]);
  rows[1].id = 20;
  select();
  press("z");
  // The newest edit goes back first, so the two rows were saved as separate commands.
  expect(rows).toEqual([{ id: 10 }, { id: 2 }]);
  press("z");
  expect(rows).toEqual([{ id: 1 }, { id: 2 }]);
});

test("records that are made together go and come together, and a new command drops the undone ones", () => {
  const made = [...objects.commandCreateEditorObjects(eo, BUFF, [{ id: 3 }, { id: 4 }])];
  select(refs[0], ...made);
  press("z");
  expect([registered(), eo.selections.refs]).toEqual([rows, [refs[0]]]);
  press("y");
  expect(registered()).toHaveLength(4);

  press("z");
  // The same reference is queued twice on purpose; it must still be deleted once, and one undo
  // must bring it back.
  eo.deleteQueue.push(refs[0], refs[0]);
  press("y");
  expect([registered(), eo.selections.refs]).toEqual([[rows[1]], []]);
  // The returning row has the lower uuid, so it stands before `rows[1]` again.
  press("z");
  expect(registered()).toEqual(rows);
});

test("a record is registered once, and selected inside a scope only", () => {
  expect(() => objects.regEditorObject(eo, BUFF, rows[0])).toThrow();
  expect(() => objects.addSelection(eo, refs[0])).toThrow();
});
