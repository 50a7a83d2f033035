/*
 * Checks the guides' sheets against the real views: a row that names a control its view lacks
 * could never show its finger there. Rows are gathered by scene, each view is built once and put
 * on the stage, and the names are looked up in it. Faults are collected in `lost`, so one run
 * names them all.
 */
import { expect, test } from "vitest";
import { findNodes, UIList, uiRoot } from "../../../../engine";
import { play } from "../../../../testing/bench";
import { startGame } from "../../../../testing/startGame";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { makeView } from "../../manager/FGUI/viewClasses";
import { VQNoviceGuideTbl, VQTaskGuideTbl } from "../../tbl";
import { GuideStepType } from "../../../message/enums";
import { VQClaimButton } from "../kit/VQClaimButton";
import { membersNamed } from "./data/guideScreens";

test("each row of the guides' sheets whose view is built finds its control", async () => {
  await startGame();
  const pointing = [GuideStepType.ClickViewUI, GuideStepType.CollectionDeploy];
  const rows = [
    ...VQNoviceGuideTbl.getAllCfg().filter((row) => pointing.includes(row.novice_type)),
    ...VQTaskGuideTbl.getAllCfg(),
  ];
  const lost: string[] = [];
  for (const sceneName of new Set(rows.map((row) => row.sceneName))) {
    const info = UINameConst.getUIInfoByKey(sceneName);
    // A scene whose view is not built is passed over, so its rows are not checked.
    if (!info?.view) continue;
    await FGUIManager.ins.preload(info);
    const { ui } = makeView(info);
    // What lies in a list's cell is made only with that cell.
    for (const list of findNodes((node) => node instanceof UIList, ui) as UIList[])
      list.numItems ||= 1;
    uiRoot.addChild(ui);
    await play(50);
    for (const row of rows.filter((one) => one.sceneName === sceneName)) {
      const { id, novice_value } = row;
      const [name, cell] = novice_value;
      const [member] = membersNamed(ui, String(name));
      // With ["cells", 0] the member must be a list, since 0 is a cell too; ["cells"] alone
      // accepts any control of that name.
      if (!member || (cell !== undefined && !(member instanceof UIList)))
        lost.push(`row ${id}: ${sceneName} has no ${novice_value.join(" ")}`);
      // Its 前往 is tapped for another reason, and would count as the lesson.
      if (row instanceof VQNoviceGuideTbl && member instanceof VQClaimButton)
        lost.push(`row ${id}: of ${name} only m_claim claims`);
    }
    ui.dispose();
  }
  expect(lost).toEqual([]);
});
