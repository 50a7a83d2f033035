import { VQDescribeTbl, VQSeasonTbl } from "../../tbl";
import { VQSeasonHelper } from "./VQSeasonHelper";

/** The screens that have rules, by the numbers under which they ask. */
export enum RulePage {
  Overview = 1,
  Gameplay = 2,
  Collection = 3,
  Trial = 4,
  Pass = 5,
  Medal = 6,
  LoginDay = 7,
  Growth = 8,
}

/** The sections that belong to a screen, by their places in the season's list; the overview shows all. */
const SECTIONS: Partial<Record<number, readonly number[]>> = {
  [RulePage.Gameplay]: [1, 3],
  [RulePage.Growth]: [1, 3],
  [RulePage.Collection]: [2, 1, 3],
  [RulePage.Trial]: [7],
  [RulePage.Pass]: [8],
  [RulePage.Medal]: [6],
  [RulePage.LoginDay]: [9],
};

export class VQSeasonRuleAllData {
  /** Whether the screen has anything to explain. */
  static checkShowInfo(page: number): boolean {
    return VQSeasonRuleAllData.sectionsOf(page).length > 0;
  }

  static sectionsOf(page: number): VQDescribeTbl[] {
    const ids = VQSeasonTbl.getCfg(VQSeasonHelper.seasonId)?.VQ_season_scorelv_desc ?? [];
    const wanted = page === RulePage.Overview ? ids : (SECTIONS[page] ?? []).map((at) => ids[at]);
    return wanted.flatMap((id) => VQDescribeTbl.getCfg(id) ?? []);
  }
}
