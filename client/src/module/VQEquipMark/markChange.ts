import type { KeYinPos } from "../../../message/game/KeYinMsg";
import { DC } from "../../manager/DataCenter";
import { type AttrPair, VQEquitmentMarkResonanceTbl } from "../../tbl";
import { sumProps } from "../VQProp/attributes";
import { markName } from "./markLooks";
import { allMarkProps, reachedStages } from "./rules";

export interface MarkChange {
  power: number;
  /** The stages of resonance that come or go, in words; empty when all stay. */
  resonance: string;
}

/** What the player would gain or lose with a rolled mark in the place of the slot's own. */
export function markChange(rolled: KeYinPos): MarkChange {
  const { keYinArr: kept } = DC.selfVo.keYinData;
  const taken = [...kept.filter(({ idx }) => idx !== rolled.idx), rolled];
  const lost = allMarkProps(kept).map(([key, value]): AttrPair => [key, -value]);
  const stagesOf = (marks: KeYinPos[], type: number) =>
    reachedStages(marks).filter((stage) => stage.type === type).length;
  const changes = [...VQEquitmentMarkResonanceTbl.getAllCfg().keys()].flatMap((type) => {
    const more = stagesOf(taken, type) - stagesOf(kept, type);
    return more === 0 ? [] : `${markName(type)}${more > 0 ? "+" : ""}${more}层`;
  });
  return {
    power: DC.getPower(sumProps([allMarkProps(taken), lost])),
    resonance: changes.join(" "),
  };
}
