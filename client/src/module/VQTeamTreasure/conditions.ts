import { VQTeamTreasureMainTbl, VQTeamTreasureTbl } from "../../tbl";
import { StringUtils } from "../../utils/StringUtils";
import { VQTeamCtrl } from "../VQTeam/VQTeamCtrl";
import { eTeambattleType } from "../../../message/enums";
import type { VQTeamTreasure } from "./VQTeamTreasure";

export interface Condition {
  text: string;
  isMet: boolean;
}

/** All that a depth asks for before its lamp can be lit. */
export function conditionsOf(rules: VQTeamTreasure): Condition[] {
  const { row, mainLand, fightType } = rules;
  if (!row) return [];
  const easier = VQTeamTreasureTbl.getCfg(mainLand, fightType - 1);
  const best = VQTeamCtrl.getMyMaxScore(eTeambattleType.lingjing, mainLand, fightType - 1);
  const gate = VQTeamTreasureMainTbl.getCfg(row.unlock_condition)?.name2;
  const asked: [boolean, string, boolean][] = [
    [row.unlock_day > 1, `开服第${row.unlock_day}天`, rules.CondKFDay()],
    [row.unlock_condition > 0, `先过${gate}`, rules.CondMainLevelPass()],
    [row.unlock_level > 0, `等级到${row.unlock_level}`, rules.CondGrade()],
    [row.unlock_power > 0, `战力到${StringUtils.convertNum(row.unlock_power)}`, rules.CondPower()],
    [
      easier !== undefined,
      `${easier?.name}走到${easier?.reward_rate.at(-1)}`,
      best >= (easier?.reward_rate.length ?? 0),
    ],
  ];
  return asked.flatMap(([isAsked, text, isMet]) => (isAsked ? { text, isMet } : []));
}
