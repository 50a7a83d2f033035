/*
 * Drives the map editor by taps and typed ids, and checks the files it exports. The helpers build
 * on each other: `openEditor` comes first, `makeGrid` selects cells and creates a grid from them,
 * and `rename` then works on the grid that is selected. The last test closes the circle by feeding
 * an export to the game and digging in it.
 */
import { expect, test } from "vitest";
import { http, page, stage, tap } from "../../../../engine";
import { play, until } from "../../../../testing/bench";
import { notices } from "../../../../testing/heard";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { opened } from "../../../../testing/walking";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { VQExploreEventWaBaoTbl } from "../../tbl";
import { JumpView } from "../jump/JumpView";
import { cellPlace, mapURL, type WaBaoMap } from "./mapFile";
import { VQWaBaoHelp } from "./VQWaBaoHelp";
import type { VQWaBaoEditorView } from "./VQWaBaoEditorView";

async function openEditor(): Promise<VQWaBaoEditorView> {
  // Item 214 is the shovel, needed by the test that goes on to dig.
  await startOnMainScreen({ cLv: 14, chapter: 30, stock: { 214: 20 } });
  FGUIManager.ins.createOrOpenPanel(UINameConst.VQWaBaoEditorView);
  return opened(UINameConst.VQWaBaoEditorView);
}

/**
 * The upper corner of cell (0, 0), from which `cellPlace` counts. Column 10, row 15 lies at x =
 * 1488 - 5 * 48 = 1248 and y = 60 + 25 * 24 = 660.
 */
const FIRST_CELL = { x: 1488, y: 60 };

async function tapCell({ ui }: VQWaBaoEditorView, column: number, row: number): Promise<void> {
  const { x, y } = cellPlace(FIRST_CELL, column, row);
  // `cellPlace` gives the diamond's upper corner; 24 is half its height and leads to the middle.
  const at = ui.m_field.localToGlobal(x, y + 24);
  stage.input.tap(at.x, at.y);
  await play(20);
}

/** Of a block of two by two cells. */
async function makeGrid(editor: VQWaBaoEditorView, column: number, row: number): Promise<void> {
  for (const x of [0, 1]) for (const y of [0, 1]) await tapCell(editor, column + x, row + y);
  tap(editor.ui.m_btn_create);
  await play(20);
}

async function rename({ ui }: VQWaBaoEditorView, id: string): Promise<void> {
  const { m_input } = ui.m_idM;
  m_input.focus();
  m_input.type(id);
  m_input.blur();
  tap(ui.m_btn_apply);
  await play(20);
}

async function load(editor: VQWaBaoEditorView, id: string): Promise<void> {
  editor.ui.m_mapId.text = id;
  tap(editor.ui.m_btn_load);
  await play(100);
}

test("every map of the game comes out of the editor as it went in", async () => {
  const editor = await openEditor();
  for (const { id, Dungeon } of VQExploreEventWaBaoTbl.getAllCfg()) {
    await load(editor, String(id));
    tap(editor.ui.m_btn_export);
    const { text } = await http.get(mapURL(Dungeon));
    // Parsing and writing the file again drops its white space but keeps the order of keys, so the
    // export must match in fields, values and order.
    expect(editor.ui.m_text.text).toBe(JSON.stringify(JSON.parse(text)));
    expect(page.requests.at(-1)).toBe(`download ${Dungeon}.json`);
  }
  await makeGrid(editor, 0, 0);
  expect(editor._curGrid?.id).toBe(17);
});

test("a refused load or rename leaves the work as it is; grids are exported by their ids", async () => {
  const editor = await openEditor();
  const { ui } = editor;
  const said = notices();
  tap(ui.m_btn_apply);
  // Made out of order, to show that the export sorts by id. The blocks start four columns apart
  // and are two wide, so they share no cell.
  for (const [at, id] of [3, 1, 2].entries()) {
    await makeGrid(editor, 4 * at, 10);
    await rename(editor, String(id));
  }
  // The grid made last, with id 2, is still selected, and 3 belongs to the first one.
  await rename(editor, "3");
  await rename(editor, "三");
  await load(editor, "一");
  await load(editor, "");
  expect(said).toEqual([
    "没有选中格子",
    "编号不能相同",
    "必须是数字",
    "必须是数字",
    "没有这个配置",
  ]);

  ui.m_path.text = "new";
  tap(ui.m_btn_export);
  const { grids, boxPos } = JSON.parse(ui.m_text.text) as WaBaoMap;
  expect(grids.map(({ id, area }) => [id, area.length])).toEqual([1, 2, 3].map((id) => [id, 4]));
  // JSON writes NaN as null, which `Number.isFinite` rejects.
  expect(boxPos.every(Number.isFinite)).toBe(true);
});

test("the game loads an exported map, and what was made there is dug", async () => {
  const editor = await openEditor();
  await makeGrid(editor, 10, 15);
  tap(editor.ui.m_btn_export);
  const exported = editor.ui.m_text.text;
  const { transport } = http;
  // Only the file of map 2 is replaced; other requests go on to the former transport. This has to
  // be in place before the view loads its map.
  http.transport = async (request) =>
    request.url.includes("wabao_2") ? { ok: true, text: exported } : transport(request);
  editor.close();
  JumpView.openNamed("VQWaBaoView", 2);
  const view = await opened(UINameConst.VQWaBaoView);
  await until(() => view._bigGridMap.size > 0);
  tap(view.ui.m_turn);
  await play(400);
  const { x, y } = cellPlace(FIRST_CELL, 10, 15);
  // 30 below the upper corner is still well inside the diamond, which is 48 high.
  const at = view.ui.m_field.localToGlobal(x, y + 30);
  stage.input.tap(at.x, at.y);
  await play(800);
  expect(VQWaBaoHelp.waBaoData[2][0]).toBe(1);
});
