/** A file of the editor is a whole fight, which the game plays, with the camps that it was made of. */
import { escapeMarkup, page } from "../../../engine";
import type { FightResult } from "../../message/commands";
import { TurnInput } from "../../src/module/combat/logic";
import { cDebugSeed } from "../../src/module/combat/world";
import { FloatEffect } from "../../src/module/floatText/FloatEffect";
import { campsFromText, campsToText, fixSaveData } from "./camps";
import { createCombatFromUnitsEditor, generatePredictTurns } from "./params";
import type { GEditor } from "./state";

const ENDING = ".fight.json";

export function exportFight({ unitsEditor }: GEditor): void {
  const { combat, redParams, blueParams } = createCombatFromUnitsEditor(unitsEditor, cDebugSeed);
  const turns = generatePredictTurns(combat, { get: () => TurnInput.AutoCast });
  const fight: FightResult = { turns: [turns], redUnits: redParams, blueUnits: [blueParams] };
  const text = JSON.stringify({ ...JSON.parse(campsToText(unitsEditor)), ...fight });
  page.download(`战斗${ENDING}`, text);
}

/** The camps stay as they are when the file holds none. */
export async function openCamps({ unitsEditor }: GEditor): Promise<void> {
  const file = await page.chooseFile(".json").catch(() => ({ name: "文件", text: "" }));
  if (!file) return;
  const camps = campsFromText(file.text);
  if (!camps) return FloatEffect.upItems(`${escapeMarkup(file.name)}不是战斗编辑器的文件`);
  fixSaveData(camps.blue);
  fixSaveData(camps.red);
  Object.assign(unitsEditor, camps, { selection: 0 });
}
