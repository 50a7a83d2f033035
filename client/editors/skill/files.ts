/** Both sheets in one file, which `tables/bringIn.ts` writes into the designers' files. */
import { escapeMarkup, page } from "../../../engine";
import { FloatEffect } from "../../src/module/floatText/FloatEffect";
import { createEditorObjects, saveStringToFile } from "../objects";
import { type BuffEffectRow, type BuffRow, registerRows, rowsOf } from "./rows";
import { type GEditor, ObjectType } from "./state";

const FILE = "buffs.json";

interface BuffFile {
  VQBuff: BuffRow[];
  VQBuffEffect: BuffEffectRow[];
}

export function exportTables({ eo }: GEditor): void {
  const byId = (a: { id: number }, b: { id: number }) => a.id - b.id;
  const file: BuffFile = {
    VQBuff: rowsOf<BuffRow>(eo, ObjectType.Buff).sort(byId),
    VQBuffEffect: rowsOf<BuffEffectRow>(eo, ObjectType.BuffEffect).sort(byId),
  };
  saveStringToFile(JSON.stringify(file), FILE);
}

/** In place of all rows, with a history of its own. A file of another kind changes nothing. */
export async function openTables(editor: GEditor): Promise<void> {
  const chosen = await page.chooseFile(".json").catch(() => undefined);
  if (!chosen) return;
  const file = read(chosen.text);
  if (!file) return FloatEffect.upItems(`${escapeMarkup(chosen.name)}不是Buff表的文件`);
  editor.eo = createEditorObjects();
  registerRows(editor.eo, file.VQBuff, file.VQBuffEffect);
}

function read(text: string): BuffFile | undefined {
  try {
    const { VQBuff, VQBuffEffect } = JSON.parse(text) as Partial<BuffFile>;
    return areRows(VQBuff) && areRows(VQBuffEffect) ? { VQBuff, VQBuffEffect } : undefined;
  } catch {
    return undefined;
  }
}

function areRows<Row extends { id: number }>(rows: readonly Row[] | undefined): rows is Row[] {
  return Array.isArray(rows) && rows.every((row) => Number.isInteger(row?.id));
}
