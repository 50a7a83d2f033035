import { OneArtifactData } from "../../../message/game/OneArtifactData";
import { single } from "../../single";
import { ShowType } from "../../VQDefines";
import { entriesOf, pairOf, type RewardEntry } from "../item/RewardEntry";

/** Turns inventory deltas into the entries that reward screens show. */
export class GetRewardMgr {
  static get ins(): GetRewardMgr {
    return single(GetRewardMgr);
  }

  /** Marks for an entry's `isextra2`: an extra, and a great stroke of luck. */
  static readonly icons2 = ["dynamic/sign/gift.png", "dynamic/sign/star.png"] as const;

  /** The gains of a delta, or of its JSON form, in its order. What it takes away is no reward. */
  static parseVQData(inventory: object | null | undefined): RewardEntry[] {
    return (GetRewardMgr.ins._datas = GetRewardMgr.getInventoryAddDataList(inventory));
  }

  /** The same, for a list that the manager need not hold. */
  static getInventoryAddDataList(inventory: object | null | undefined): RewardEntry[] {
    return entriesOf(inventory)
      .filter((entry) => pairOf(entry)[1] > 0)
      .map((entry) => ({ ...entry, isextra: false, showType: ShowType.Show }));
  }

  /** The entries that were parsed last. */
  _datas: RewardEntry[] = [];

  changeData(id: number, isextra: boolean): void {
    for (const entry of this._datas) {
      if (entry.data instanceof OneArtifactData && entry.data.id === id) entry.isextra = isextra;
    }
  }
}
