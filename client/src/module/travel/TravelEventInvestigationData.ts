/*
 * Models a story event: the story and result its record points to, the options on offer and the
 * way its status advances. Both rows are looked up anew at each access, so a record changed in
 * place shows at once. Whether the story asks for a choice decides both if the auto traveller may
 * go on before DONE and if ING_0 is passed through.
 */
import { EnumTravelEventStatus, EnumTravelEventStatusDetail } from "../../../message/enums";
import { type Cell, TravelEventListTbl, TravelEventResultTbl } from "../../tbl";
import { type Talent } from "./rules";
import { TravelEventData } from "./TravelEventData";

const { ING_0, ING_1, DONE, END } = EnumTravelEventStatusDetail;

export const TALENT_NAMES: Record<Talent, string> = { HPC: "体力", ATT: "力气", HPD: "速度" };

export interface OpeaOption {
  name: string;
  resultId: number;
  /** What he must have for it; empty where anybody may. */
  condition: string;
  cell: Cell;
  /** Its number in a request, from 1. */
  index: number;
}

/** A short story, in which one may have to choose. */
export class TravelEventInvestigationData extends TravelEventData {
  get listTbl(): TravelEventListTbl | undefined {
    return TravelEventListTbl.getCfg(this.data.storyId);
  }

  get result(): TravelEventResultTbl | undefined {
    return TravelEventResultTbl.getCfg(this.data.resultId);
  }

  override getType(): number {
    return this.listTbl?.is_select ?? 0;
  }

  override canAuto(): boolean {
    if (this.getStatus() >= EnumTravelEventStatus.DONE) return true;
    return this.hasPower() && this.getType() === 0;
  }

  override nextStatusCode(): EnumTravelEventStatusDetail {
    // Without a choice ING_0 is skipped: UNSTART leads to ING_1, DONE, END; with one, to ING_0
    // first.
    if (this.status_code < ING_0) return this.getType() === 0 ? ING_1 : ING_0;
    if (this.status_code < ING_1) return ING_1;
    return this.status_code < DONE ? DONE : END;
  }

  override recallReward(): void {
    this.reward = this.result?.reward ?? [];
  }

  /**
   * Numbers are given before options without a result are dropped: if only A and C remain, C keeps
   * index 3.
   */
  getOpeaList(): OpeaOption[] {
    const row = this.listTbl;
    if (!row) return [];
    return [
      { name: row.selectA, resultId: row.result_a, cell: row.selectA_Condition },
      { name: row.selectB, resultId: row.result_b, cell: row.selectB_Condition },
      { name: row.selectC, resultId: row.result_c, cell: row.selectC_Condition },
    ]
      .map((one, at) => ({ ...one, condition: this.formatCondition(one.cell), index: at + 1 }))
      .filter(({ resultId }) => resultId > 0);
  }

  /**
   * ["ATT", 50] becomes "力气达到50"; a cell that is no array sets no condition.
   */
  formatCondition(cell: Cell): string {
    if (!Array.isArray(cell)) return "";
    const [key, least] = cell as [Talent, number];
    return `${TALENT_NAMES[key]}达到${least}`;
  }
}
