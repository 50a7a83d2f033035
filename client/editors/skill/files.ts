/** Both sheets in one file, which `tables/bringIn.ts` writes into the designers' files. */
import { escapeMarkup, page } from "../../../engine";
import { FloatEffect } from "../../src/module/floatText/FloatEffect";
import { createEditorObjects, saveStringToFile } from "../objects";
import {
  type BuffEffectRow,
  type BuffRow,
  createDefaultVQBuffEffectTbl,
  createDefaultVQBuffTbl,
  registerRows,
  rowsOf,
} from "./rows";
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
  const chosen = await page.chooseFile(".json").catch(() => ({ name: "文件", text: "" }));
  if (!chosen) return;
  const file = read(chosen.text);
  if (!file) return FloatEffect.upItems(`${escapeMarkup(chosen.name)}不是Buff表的文件`);
  editor.eo = createEditorObjects();
  registerRows(editor.eo, file.VQBuff, file.VQBuffEffect);
}

function read(text: string): BuffFile | undefined {
  try {
    const { VQBuff, VQBuffEffect } = JSON.parse(text) as Partial<BuffFile>;
    const areWhole =
      areRows(VQBuff, createDefaultVQBuffTbl()) &&
      areRows(VQBuffEffect, createDefaultVQBuffEffectTbl(0));
    return areWhole ? ({ VQBuff, VQBuffEffect } as BuffFile) : undefined;
  } catch {
    return undefined;
  }
}

/** Each has an id, and its cells are of the kinds that `like` has. */
function areRows(rows: unknown, like: object): boolean {
  const kindOf = (cell: unknown) => (Array.isArray(cell) ? "list" : typeof cell);
  const isRow = (row: Record<string, unknown> | null) =>
    Number.isInteger(row?.id) &&
    Object.entries(like).every(([key, cell]) => kindOf(row?.[key] ?? cell) === kindOf(cell));
  return Array.isArray(rows) && rows.every(isRow);
}
