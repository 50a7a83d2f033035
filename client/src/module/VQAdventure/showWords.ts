import type { UILoader, UIObject, UIText } from "../../../../engine";
import { type VQAdventureTbl, VQDialogGroupTbl, VQDialogTbl } from "../../tbl";
import { bustOf, HERO } from "../VQDialog/bustOf";

interface Words {
  m_desc: UIText;
  m_name: UIObject & { text: string };
  m_who: UILoader;
}

/** What is told below the table, a sentence a line, and whoever has spoken before it: seen, or only by name. */
export function showWords({ m_desc, m_name, m_who }: Words, row: VQAdventureTbl): void {
  const lines = VQDialogGroupTbl.getCfg(row.dialogGroupId ?? 0)?.dialog_id ?? [];
  const speaker = lines
    .map((id) => VQDialogTbl.getCfg(id))
    .find((line) => line?.title && line.origin !== HERO);
  m_desc.text = row.desc.replaceAll(/。(?=.)/g, "。\n");
  m_name.set({ text: speaker?.title ?? "", visible: speaker !== undefined });
  m_who.url = speaker ? bustOf(speaker) : "";
}
