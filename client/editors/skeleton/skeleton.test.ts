/*
 * Drives the skeleton editor the way a user does, by labels tapped, fields filled and pointer
 * input, and checks what it holds and writes. Before each test the bench is reset, a new editor is
 * made and its toasts are collected in a list. The tests feed files in through a replaced
 * transport or file choice, let time pass, and then read the editor's state.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { clock, http, MetaManager, page, stage, templets } from "../../../engine";
import { loadTables } from "../../../tables";
import { freshStart, play, until } from "../../../testing/bench";
import { installArt } from "../../src/art";
import { work, type Worked } from "../worked";
import { spineEditor } from ".";
import { openPath, type SpineEditor } from "./editor";

const RAT = "monster/偷笋鼠";
const URL_OF_RAT = `dynamic/skin/${RAT}`;

let at: Worked<Promise<SpineEditor>>;
let state: SpineEditor;
let told: unknown[];

beforeEach(async () => {
  freshStart();
  loadTables();
  installArt();
  at = work(spineEditor);
  state = await at.editor;
  told = [];
  state.toasts = { upItems: (text) => told.push(text) };
  await play();
});

const marks = (...texts: string[]) => texts.map((text) => state.topG.placeOf(text) !== undefined);

test("height and points that were typed and drawn reach the file, by which the game then goes", async () => {
  at.tap(RAT);
  await until(() => state.spine);
  await play();
  expect(state.editMeta).toMatchObject({ basename: "偷笋鼠", height: 100, points: [] });
  expect(marks("root", "高:100", "hit_a")).toEqual([true, true, false]);
  at.tap("取用骨骼自带的高度和点");
  const own = MetaManager.getSpineMeta(URL_OF_RAT);
  expect(state.editMeta).toMatchObject({ height: own.height });
  expect(marks("hit_a", "hit_b")).toEqual([true, true]);

  at.fill("高", 250, "321");
  at.fill("新的点", 250, "hat");
  at.tap("添加点");
  // At twice the size a pointer distance counts half: the release at 60 to the right of the root
  // and 160 + 100 = 260 above it becomes x = 30, y = -130 in the file.
  at.tap("×2");
  const [x, y] = [state.spineRoot.x, state.spineRoot.y - 160];
  stage.input.move(x, y);
  clock.tick();
  clock.tick();
  stage.input.press(x, y);
  clock.tick();
  stage.input.move(x + 60, y - 100);
  clock.tick();
  stage.input.release(x + 60, y - 100);
  clock.tick();

  const saved = vi.spyOn(page, "download");
  at.tap("导出元数据");
  const [name, text] = saved.mock.lastCall!;
  expect(name).toBe("spine-metas.json");
  // Whatever URL is asked for, the answer is the text just exported, so the name below needs no
  // real file.
  http.transport = async () => ({ ok: true, text });
  await MetaManager.loadSpineMetas("exported.json");
  expect(MetaManager.getSpineMeta(URL_OF_RAT)).toEqual({
    height: 321,
    points: { ...own.points, hat: { x: 30, y: -130 } },
  });
});

test("the second skeleton ends the load of the first; backslashes and a folder's .sk are no matter", async () => {
  const [first, second] = [
    "dynamic\\skin\\monster\\竹叶蛇.sk",
    "dynamic/a.skins/monster/竹影鬼.sk",
  ];
  // Neither load is awaited, so the second starts while the first may still be under way.
  void openPath(state, first);
  void openPath(state, second);
  await play();
  expect(state.spineRoot.children).toEqual([state.spine]);
  expect(state.templet).toBe(templets.getOrCreateTemplet(second));
  void openPath(state, first);
  await play();
  expect(state.spineRoot.children).toEqual([state.spine]);
  expect(state.editMeta?.url).toBe("dynamic/skin/monster/竹叶蛇");
});

test("a chosen skeleton is opened by its name; a file of another kind leaves the one that is open", async () => {
  const motion = { seconds: 1, tracks: {}, labels: { hit: 0.4 } };
  const animations = [{ name: "idle_a", view: "a", motion }];
  const puppet = { height: 50, width: 20, points: {}, views: { a: [] }, animations };
  // The first file is good, the second is no JSON, and the third parses but its animation asks for
  // view `a`, which it lacks. After each round the same `hat` must be open.
  for (const [file, text] of [
    ["hat.sk", JSON.stringify(puppet)],
    ["bad.sk", "{"],
    ["other.sk", JSON.stringify({ ...puppet, views: {} })],
  ]) {
    http.transport = async ({ url }) => ({ ok: url.startsWith("blob:"), text });
    page.fileToChoose = { name: file, text };
    at.tap("打开文件");
    await play(1500);
    expect([state.editMeta?.basename, state.templet?.animationNames]).toEqual(["hat", ["idle_a"]]);
  }
  expect(told).toEqual(["bad.sk不是骨骼文件", "other.sk不是骨骼文件"]);
  expect(at.sees("0.40秒 hit")).toBe(true);
});
