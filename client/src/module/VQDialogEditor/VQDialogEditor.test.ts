/*
 * Drives the editor through its buttons in a started game and checks the texts that come out; the
 * tag parser alone is called directly. `openEditor` starts the game, opens the panel and waits for
 * the emoji button, which appears once the emoji list is in. The test of failing lists opens the
 * panel itself, because there the button stays hidden.
 */
import { expect, test } from "vitest";
import { tap } from "../../../../engine";
import { until } from "../../../../testing/bench";
import { notices } from "../../../../testing/heard";
import { startGame } from "../../../../testing/startGame";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { VQDialogTbl } from "../../tbl";
import { VQDialogEditor } from "./VQDialogEditor";

async function openEditor() {
  await startGame();
  FGUIManager.ins.createOrOpenPanel(UINameConst.VQDialogEditor);
  const view = await until(() => FGUIManager.ins.getActivePanel(UINameConst.VQDialogEditor.uiName));
  await until(() => view.ui.m_emojiBtn.visible);
  return view.ui;
}

test("a colour is '#' and any six characters", async () => {
  const { m_colorInput, m_color0, m_color1, m_btn_generate0 } = await openEditor();
  m_color0.text = "灯";
  // "E24A32" lacks the '#', "#E24" has four characters and "#E24A320" eight, so the result field
  // stays empty. "#zzzzzz" has the seven that are asked for.
  const results = ["E24A32", "#E24", "#E24A320", "#zzzzzz"].map((colour) => {
    m_colorInput.text = colour;
    tap(m_btn_generate0);
    return m_color1.text;
  });
  expect(results).toEqual(["", "", "", "<span style='color:#zzzzzz'>灯</span>"]);
  await until("颜色值输入错误，需要以‘#’开头");
});

test("a picked emoji becomes its tag", async () => {
  const ui = await openEditor();
  // Typing only the height leaves the width as the field already holds it, 64 in the expected tag.
  ui.m_emojiH.text = "48";
  tap(ui.m_emojiBtn);
  const { uiName } = UINameConst.VQDailogEditorPopView;
  tap((await until(() => FGUIManager.ins.getActivePanel(uiName))).ui.m_list.cells[1]);
  expect(ui.m_dynamic1.text).toBe(
    "<chatimg srcc='dynamic/emojiAni/小黄歪头.json' style='width:64px;height:48px;'/>",
  );
});

test("a preview needs the id of a line, and a picture its path", async () => {
  const { m_dialogId, m_btn_load, m_btn_generate1, m_html } = await openEditor();
  const told = notices();
  tap(m_btn_generate1);
  // The image button above has given the first notice. Of the ids, "" and "7" add one each and
  // 810501 loads silently, which makes three.
  for (const id of ["", "7", "810501"]) {
    m_dialogId.text = id;
    tap(m_btn_load);
  }
  expect(told).toEqual(["没有输入任何内容！", "请输入Dialog表id", "找不到配表，填错了！！"]);
  expect(m_html.text).toBe(VQDialogTbl.getCfg(810501)?.dialog);
});

test("lists that do not come are logged, and leave the picker hidden", async () => {
  const { network, errors } = await startGame();
  network.isUp = false;
  FGUIManager.ins.createOrOpenPanel(UINameConst.VQDialogEditor);
  const view = await until(() => FGUIManager.ins.getActivePanel(UINameConst.VQDialogEditor.uiName));
  await until(() => errors.filter((line) => line.includes("has not come")).length === 2);
  errors.length = 0;
  expect([view._urlArr, view._imgArr, view.ui.m_emojiBtn.visible]).toEqual([[], [], false]);
});

// The sizes are read from behind the path at the given index, so the 1px and 2px of the first tag
// are passed over.
test("the second tag of a text gives its own size", () => {
  const text =
    "<img src='a.png' style='width:1px;height:2px;'/><img src='b.png' style='width:30px;height:40px;'/>";
  expect(VQDialogEditor._parseUrlWH(text, text.lastIndexOf("src="), "src=")).toEqual([
    "b.png",
    30,
    40,
  ]);
});
