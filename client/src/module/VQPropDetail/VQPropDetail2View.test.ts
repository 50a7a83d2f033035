/*
 * Opens the detail view on made-up attributes and follows it from overview to groups to
 * explanation. One extra entry has a key without a table row, to show that tapping it changes
 * nothing on screen.
 */
import { expect, test } from "vitest";
import { tapText, textsOnScreen } from "../../../../engine";
import { play, until } from "../../../../testing/bench";
import { startGame } from "../../../../testing/startGame";
import { FuncModuleEnum } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { VQPropTbl } from "../../tbl";

test("attributes are listed in groups that fold, and explain themselves until the view closes", async () => {
  await startGame();
  const data = VQPropTbl.getPropData({ ATK: 800, SKILL_DMG: 1250 });
  data.other.push({ uid: "NONE", name: "无名", value: 1, unit: "", sort: 99 });
  const { VQPropDetail2View: view } = UINameConst;
  FGUIManager.ins.createOrOpenPanel2(view, { args: [data, DC.selfVo, FuncModuleEnum.Equip] });
  // The raw 1250 of `SKILL_DMG` is shown as a percentage.
  await until("12.5%");
  await play(400);
  const before = textsOnScreen();
  tapText("无名");
  expect(textsOnScreen()).toEqual(before);

  tapText("详情");
  tapText("基础属性");
  // The group starts open, so this tap folds it and hides the ATK value.
  expect(textsOnScreen()).not.toContain("800");
  tapText("绝技增伤");
  expect(textsOnScreen()).toContain("绝技造成的伤害提高。");
  FGUIManager.ins.closePanel(view.uiName);
  await play(400);
  // The popup hangs on the UI root, outside the view, so closing must remove it separately.
  expect(textsOnScreen()).not.toContain("绝技造成的伤害提高。");
});
