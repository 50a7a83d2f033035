import type { KeYinPos } from "../../../message/game/KeYinMsg";
import { DC } from "../../manager/DataCenter";
import { type AttrPair, VQEquitmentMarkResonanceTbl } from "../../tbl";
import { sumProps } from "../VQProp/attributes";
import { markName } from "./markLooks";
import { allMarkProps, reachedStages } from "./rules";

/**
 * How much more power the player has with the mark in its slot than with none there, the resonance
 * that it takes part in included. Of a kept and a rolled one the difference is what taking brings.
 */
export function markPower(mark: KeYinPos | null): number {
  if (!mark) return 0;
  const { keYinArr: kept } = DC.selfVo.keYinData;
  const others = othersThan(mark);
  const lost = allMarkProps(kept).map(([key, value]): AttrPair => [key, -value]);
  const gainOf = (marks: KeYinPos[]) => DC.getPower(sumProps([allMarkProps(marks), lost]));
  return gainOf([...others, mark]) - gainOf(others);
}

/** The stages of resonance that come or go with a rolled mark, in words; empty when all stay. */
export function resonanceChange(rolled: KeYinPos): string {
  const { keYinArr: kept } = DC.selfVo.keYinData;
  const taken = [...othersThan(rolled), rolled];
  const stagesOf = (marks: KeYinPos[], type: number) =>
    reachedStages(marks).filter((stage) => stage.type === type).length;
  const changes = [...VQEquitmentMarkResonanceTbl.getAllCfg().keys()].flatMap((type) => {
    const more = stagesOf(taken, type) - stagesOf(kept, type);
    return more === 0 ? [] : `${markName(type)}${more > 0 ? "+" : ""}${more}层`;
  });
  return changes.join(" ");
}

function othersThan({ idx }: KeYinPos): KeYinPos[] {
  return DC.selfVo.keYinData.keYinArr.filter((mark) => mark.idx !== idx);
}
