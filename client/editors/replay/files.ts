/** A file holds the whole battle, which the game plays, with the settings and inputs that it came from. */
import { escapeMarkup, page } from "../../../engine";
import type { FightResult } from "../../message/commands";
import type { TurnInputFrame } from "../../src/module/combat/logic";
import { FloatEffect } from "../../src/module/floatText/FloatEffect";
import { hasBothCamps } from "./camps";
import { beginReplay, endMode, generateReplayDatas } from "./modes";
import { type GEditor, settingsFrom, settingsOf } from "./state";

const FILE = "回放.fight.json";

export function exportReplay(editor: GEditor): void {
  // The replay data is generated before `replayTurns` is read from the editor; keep this order.
  const { redParams, blueParams } = generateReplayDatas(editor);
  const fight: FightResult = {
    turns: [editor.replayTurns],
    redUnits: redParams,
    blueUnits: [blueParams],
  };
  const { inputs } = editor;
  // `settings` and `inputs` are the two fields that `read` takes back; the turns and units beside
  // them are not used when the file is opened here.
  page.download(FILE, JSON.stringify({ settings: settingsOf(editor), inputs, ...fight }));
}

/** Shows it from its first turn. A file of another kind changes nothing. */
export async function openReplay(editor: GEditor): Promise<void> {
  // A file that fails to load is handled like one of another kind, under a general name. When
  // nothing was chosen, the next line leaves without a message.
  const file = await page.chooseFile(".json").catch(() => ({ name: "文件", text: "" }));
  if (!file) return;
  const saved = read(file.text);
  if (!saved) return FloatEffect.upItems(`${escapeMarkup(file.name)}不是回放编辑器的文件`);
  Object.assign(editor, saved.settings, { inputs: saved.inputs });
  // The loaded settings may name units that the tables lack, and a replay needs somebody on both
  // sides.
  if (hasBothCamps(editor)) beginReplay(editor);
  else endMode(editor);
}

function read(text: string) {
  try {
    const { settings, inputs } = JSON.parse(text) as {
      settings: unknown;
      inputs: TurnInputFrame[];
    };
    // Turned into text again because `settingsFrom` takes a text.
    const whole = settingsFrom(JSON.stringify(settings));
    // An empty list passes. If `inputs` is missing or no list, the call throws and ends in the
    // `catch`, like broken JSON.
    const areInputs = inputs.every(({ frame, input }) =>
      [frame, input].every((value) => Number.isInteger(value)),
    );
    return whole && areInputs ? { settings: whole, inputs } : undefined;
  } catch {
    return undefined;
  }
}
