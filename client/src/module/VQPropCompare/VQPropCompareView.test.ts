/*
 * Checks the comparison from its pure row builders up to the running screen. The first tests need
 * at most the tables and plain player records. The last one starts the game, compares the local
 * player with a fresh one and works the tabs by tapping their texts.
 */
import { expect, test } from "vitest";
import { canTap, tap, tapText, textsOnScreen } from "../../../../engine";
import { loadTables } from "../../../../tables";
import { play, until } from "../../../../testing/bench";
import { startGame } from "../../../../testing/startGame";
import { GrowthLine } from "../../../message/enums";
import { OtherDataGS2C } from "../../../message/game/OtherDataGS2C";
import { DC } from "../../manager/DataCenter";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { recalculate, setLineProps } from "../VQProp/growthLines";
import { CompareTab, getAllKeys, getListDataByTab } from "./compareRows";

test("keys stand once, where they first appear", () => {
  expect(
    getAllKeys(
      [
        ["HP", 1],
        ["ATK", 1],
      ],
      [
        ["DEF", 1],
        ["HP", 1],
      ],
    ),
  ).toEqual(["HP", "ATK", "DEF"]);
});

test("whatever makes one of them stronger has its row", () => {
  loadTables();
  // A numeric enum also lists its names among its values, so the filter keeps the numbers.
  const sources = Object.values(GrowthLine).filter((line) => typeof line === "number");
  const unseen = sources.filter((line) => {
    const [one, other] = [new OtherDataGS2C(), new OtherDataGS2C()];
    setLineProps(line, one, [["ATK", 100]]);
    // One player gets 100 ATK from a single line and the other nothing, so a line that no module
    // covers gives no rows.
    return getListDataByTab(CompareTab.Growth, one, other).length === 0;
  });
  expect(unseen).toEqual([]);
});

test("the modules make up the player's power, and a tab keeps its rows and their folds", async () => {
  await startGame();
  const other = new OtherDataGS2C().copydata({ nickname: "新手" });
  recalculate(other);
  const modules = getListDataByTab(CompareTab.Growth, DC.selfVo, other);
  const sum = modules.reduce((power, row) => power + row.titleData.own.value, 0);
  // Nearly: the pets' share of the hero falls as he grows.
  expect(sum / DC.getHeroPower()).toBeCloseTo(1, 1);

  const { VQPropCompareView: view } = UINameConst;
  FGUIManager.ins.createOrOpenPanel2(view, { args: other });
  await until(`战力:${other.combatPower}`);
  await play(400);
  const { ui } = FGUIManager.ins.getActivePanel(view.uiName)!;
  tapText("阵容");
  tapText("上阵灵兽");
  const folded = textsOnScreen();
  expect(folded).not.toContain("第一");

  // The change comes after the lineup tab was filled. If returning to that tab built its rows
  // anew, the texts would differ from `folded`.
  DC.selfVo.equipData.equipPosArr[0].equArr = [];
  tapText("属性");
  // Attribute rows do not fold, so their heads take no taps.
  expect(canTap(ui.m_list1.cells[0].m_head)).toBe(false);
  tapText("阵容");
  expect(textsOnScreen()).toEqual(folded);
  tap(ui.m_btn_back);
  await until(() => !FGUIManager.ins.getActivePanel(view.uiName));
});
