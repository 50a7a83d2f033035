/**
 * Fills the templates of skill descriptions. `{buff.22110.buffTime}` is a cell of another table,
 * by level where it is a list; a `%` before the brace shows hundredths as per cent. `{@2211|看家}`
 * links to a skill, and from a pet's skills `{@1202|灼烧}` to the line that explains such a word.
 */
import {
  VQBuffEffectTbl,
  VQBuffTbl,
  VQSkillClientTbl,
  VQSkillEffectTbl,
  VQSkillTbl,
} from "../../tbl";

/** Readable on paper and on dark. */
const LINK_COLOUR = "#E08A12";
const CELL = /\{(\w+)\.(\d+)\.(\w+)(%?)\}/g;
const LINK = /\{@(\d+)\|([^}]*)\}/g;
const COLOUR = /\[color=[^\]]*\]/g;

export function getCfgByKeyAndId(key: string, id: number): object | undefined {
  if (key === "skill") return VQSkillTbl.getCfg(id);
  if (key === "skillClient") return VQSkillClientTbl.getCfg(id);
  if (key === "skillEffect") return VQSkillEffectTbl.getCfgByEffectID(id);
  if (key === "buff") return VQBuffTbl.getCfg(id);
  return key === "buffEffect" ? VQBuffEffectTbl.getCfgByEffectID(id) : undefined;
}

/** Gives markup. Level 0 reads as the first; `forcedColour` replaces every colour. */
export function fillSkillText(template: string, level = 0, forcedColour = ""): string {
  const text = template
    .replace(CELL, (_, table: string, id: string, column: string, percent: string) => {
      const cell: unknown = Reflect.get(getCfgByKeyAndId(table, Number(id)) ?? {}, column);
      const value = Array.isArray(cell)
        ? cell[Math.min(Math.max(level, 1), cell.length) - 1]
        : cell;
      if (typeof value === "string") return fillSkillText(value, level);
      if (typeof value === "number") return Math.abs(percent ? value / 100 : value) + percent;
      console.error(`A skill's text names no cell: ${table}.${id}.${column}`);
      return "?";
    })
    .replace(LINK, `[color=${LINK_COLOUR}]<a href='$1'>[u]$2[/u]</a>[/color]`);
  return forcedColour ? text.replace(COLOUR, () => `[color=${forcedColour}]`) : text;
}
