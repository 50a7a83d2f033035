/*
 * Shows a list of chances under their grades, with a description above and a note below. The list
 * is either worked out from a pool and a land or handed over ready with a text or the id of one.
 * `rowsOf` turns it into one flat list in which a head for each grade is followed by its lines of
 * cells, and the list's provider and renderer tell the two kinds apart by `cells`.
 */
import {
  ChanceHead,
  ChanceLine,
  UI_VQGachaAntiqueProbabilityView,
} from "../../../res/ui/VQGachaAntique";
import { qualities } from "../../../res/ui/VQCommon";
import { FUIBase } from "../../manager/FGUI";
import { VQDescribeTbl, VQGachaGeneralTbl, VQGachaSpecialTbl } from "../../tbl";
import { ItemMgr } from "../item/ItemMgr";
import { type Chance, chancesOf, prizeQuality } from "../VQGacha/rules/chances";
import { percentText } from "./percentText";

export type ProbabilityArgs =
  | { pool: number; land?: number }
  | { describeId: number; chances: readonly Chance[] }
  | { text: string; chances: readonly Chance[] };

const CELLS_A_LINE = 5;
const QUALITY_STEP = 100;

type Row = { grade: number; chance: number } | { cells: Chance[] };

/** The chances of a draw, as the server draws; the finest first. */
export class VQGachaAntiqueProbabilityView extends FUIBase<UI_VQGachaAntiqueProbabilityView> {
  static override ui = UI_VQGachaAntiqueProbabilityView;

  override onEnable(args: ProbabilityArgs): void {
    const { ui } = this;
    const pool = "pool" in args ? VQGachaGeneralTbl.getCfg(args.pool) : undefined;
    // An unknown pool leaves the list empty; a pool without a land is shown for land 1.
    const chances = "pool" in args ? (pool ? chancesOf(pool, args.land ?? 1) : []) : args.chances;
    const describeId = "describeId" in args ? args.describeId : pool?.describeID;
    ui.m_desc.text =
      "text" in args ? args.text : (VQDescribeTbl.getCfg(describeId ?? 0)?.text ?? "");
    // Only a pool with rows of guarantees gets the second half of the note; chances handed over
    // ready never do.
    const isGuaranteed = pool && VQGachaSpecialTbl.getArrByType(pool.type).length > 0;
    ui.m_foot.text = `写多少就是多少${isGuaranteed ? "；保底来时，只会更好" : ""}`;
    const rows = rowsOf(chances);
    ui.m_list.itemProvider = (index) => ("cells" in rows[index] ? ChanceLine : ChanceHead);
    ui.m_list.setData(rows, (row, cell) => {
      if ("cells" in row) {
        if (!("m_list" in cell)) return;
        cell.m_list.setData(row.cells, ({ prize: [key, count], chance }, one) => {
          one.m_item.setData(key, count);
          // Breaks the line before the ending when four or more characters precede it; shorter
          // names stay on one line.
          one.m_name.text = ItemMgr.getItemName(key).replace(/^(.{4,})碎片$/, "$1\n碎片");
          one.m_rate.text = percentText(chance);
        });
      } else if ("m_bg" in cell) {
        const { grade, chance } = row;
        // Materials are grade 0, which has no colour of its own, so they borrow that of grade 1.
        cell.m_bg.quality = Math.max(1, grade);
        cell.m_title.text = grade === 0 ? "材料" : `${Object.values(qualities)[grade - 1].name}品`;
        cell.m_rate.text = percentText(chance);
      }
    });
  }
}

/**
 * Twelve prizes of one grade give a head and three lines, of 5, 5 and 2 cells.
 */
function rowsOf(chances: readonly Chance[]): Row[] {
  const gradeOf = ({ prize }: Chance) => Math.floor(prizeQuality(prize[0]) / QUALITY_STEP);
  const grades = [...new Set(chances.map(gradeOf))].toSorted((a, b) => b - a);
  return grades.flatMap((grade): Row[] => {
    const ones = chances.filter((one) => gradeOf(one) === grade);
    const lines: Row[] = [];
    for (let at = 0; at < ones.length; at += CELLS_A_LINE)
      lines.push({ cells: ones.slice(at, at + CELLS_A_LINE) });
    // The head carries the sum of its grade: prizes at 0.1 and 0.05 read 15% together.
    return [{ grade, chance: ones.reduce((sum, one) => sum + one.chance, 0) }, ...lines];
  });
}
