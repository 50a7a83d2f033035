/*
 * Draws one group of filter rows and remembers which of them are ticked. The ticks live here only
 * while the player is choosing: refresh takes them over from the confirmed selection, a click
 * flips one, and getSelected hands them back to the page.
 */
import type { FilterGroup } from "../../../res/ui/VQAuctionCompany";
import { type VQAuctionCompanyFilterTbl, VQCollectibleVolumeTbl } from "../../tbl";
import { gradeName } from "../item/gradeName";
import { KINDS } from "../VQCollection/pieceLook";
import { FilterType } from "./rules";

const TITLES: Record<FilterType, string> = {
  [FilterType.Quality]: "品质",
  [FilterType.Volume]: "图鉴",
  [FilterType.Shape]: "大小",
  [FilterType.Element]: "门类",
};

/** One kind of filter; several of its rows may be on. */
export class FilterCell {
  private rows: VQAuctionCompanyFilterTbl[] = [];
  private readonly on = new Set<number>();

  constructor(private readonly ui: FilterGroup) {}

  refresh(type: FilterType, rows: VQAuctionCompanyFilterTbl[], selected: number[]): void {
    this.rows = rows;
    this.on.clear();
    // The selection may hold ids of other groups; only those among this group's rows are kept.
    for (const { id } of rows) if (selected.includes(id)) this.on.add(id);
    this.ui.m_title.text = TITLES[type] ?? "";
    this.draw();
  }

  getSelected(): number[] {
    // A copy, so that a later click does not alter what the caller holds.
    return [...this.on];
  }

  clear(): void {
    this.on.clear();
    this.draw();
  }

  private draw(): void {
    this.ui.m_list.setData(this.rows, (row, cell) => {
      cell.m_title.text = nameOf(row);
      cell.m_on.selectedIndex = this.on.has(row.id) ? 1 : 0;
      cell.setClick(() => {
        // delete returns false for a row that was off, and only then is it added; one click thus
        // flips the tick.
        if (!this.on.delete(row.id)) this.on.add(row.id);
        this.draw();
      });
    });
  }
}

function nameOf({ type, para }: VQAuctionCompanyFilterTbl): string {
  const [first] = para;
  // All four names are worked out for any row and one is picked by type. A shape with para [2, 3]
  // reads 2×3, and an element of 1 takes the first of KINDS.
  const names: Record<number, string | undefined> = {
    [FilterType.Quality]: gradeName(first),
    [FilterType.Volume]: VQCollectibleVolumeTbl.getAllCfg().find(({ volume }) => volume === first)
      ?.name,
    [FilterType.Shape]: para.join("×"),
    [FilterType.Element]: KINDS[first - 1],
  };
  return names[type] ?? "";
}
