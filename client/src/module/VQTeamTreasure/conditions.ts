/*
 * Turns the demands in a depth's row into lines of text, each with whether the player meets it,
 * and leaves out what the row does not ask.
 */
import { VQTeamTreasureMainTbl } from "../../tbl";
import { StringUtils } from "../../utils/StringUtils";
import { Demand, easierThan } from "./rules";
import type { VQTeamTreasure } from "./VQTeamTreasure";

export interface Condition {
  text: string;
  isMet: boolean;
}

/** All that a depth asks for before its lamp can be lit. */
export function conditionsOf(rules: VQTeamTreasure): Condition[] {
  const { row } = rules;
  if (!row) return [];
  const easier = easierThan(row);
  const gate = VQTeamTreasureMainTbl.getCfg(row.unlock_condition)?.name2;
  // Texts are built even for demands that are then dropped, hence the optional chaining on the
  // easier depth. Day 1 is not listed, since days count from 1 and it is met from the start.
  const asked: [boolean, string, Demand][] = [
    [row.unlock_day > 1, `开服第${row.unlock_day}天`, Demand.Day],
    [row.unlock_condition > 0, `先过${gate}`, Demand.Gate],
    [row.unlock_level > 0, `等级到${row.unlock_level}`, Demand.Level],
    [row.unlock_power > 0, `战力到${StringUtils.convertNum(row.unlock_power)}`, Demand.Power],
    [easier !== undefined, `${easier?.name}走到${easier?.reward_rate.at(-1)}`, Demand.Easier],
  ];
  return asked.flatMap(([isAsked, text, demand]) =>
    isAsked ? { text, isMet: rules.meets(demand) } : [],
  );
}
