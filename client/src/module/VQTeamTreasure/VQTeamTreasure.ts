import { eTeambattleType } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { VQTeamTreasureTbl } from "../../tbl";
import { DateUtil } from "../../utils/DateUitl";
import { type Prize, prizesOfGrade } from "../VQTeamFight/rules";
import { DoubleTakeState, FirstRewardState } from "../VQTeam/TeamRewards";
import { VQTeamCtrl } from "../VQTeam/VQTeamCtrl";
import { VQTeamData } from "../VQTeam/VQTeamData";
import { Demand, meets } from "./rules";

const { lingjing } = eTeambattleType;

/** The rules of a land's dungeon at one depth. Made where it is needed, and thrown away. */
export class VQTeamTreasure {
  /** Those of the realm; the side lines have a row each in the same sheet. */
  static get lands(): number[] {
    const rows = VQTeamTreasureTbl.getAllCfg().filter(({ type }) => type === 0);
    return [...new Set(rows.map(({ mainland }) => mainland))];
  }

  readonly minDiff: number;
  readonly maxDiff: number;
  /** 0 until one is set. */
  fightType = 0;
  scoreCount = 0;
  minScoreStr = "";
  maxScoreStr = "";
  /** Of the lowest grade, among the names of all. */
  firstIndex = -1;
  readonly minScore = 1;
  maxScore = 0;

  constructor(
    readonly mainLand: number,
    difficulty?: number,
  ) {
    const depths = VQTeamTreasureTbl.getAllCfg()
      .filter(({ mainland }) => mainland === mainLand)
      .map(({ fightType }) => fightType);
    this.minDiff = Math.min(...depths);
    this.maxDiff = Math.max(...depths);
    if (difficulty) this.setDifficulty(difficulty);
  }

  get row(): VQTeamTreasureTbl | undefined {
    return VQTeamTreasureTbl.getCfg(this.mainLand, this.fightType);
  }

  /** The player's best there; 0 if he has none. */
  get myScore(): number {
    return VQTeamCtrl.getMyMaxScore(lingjing, this.mainLand, this.fightType);
  }

  setDifficulty(difficulty: number): void {
    this.fightType = difficulty;
    const grades = this.needRow().reward_rate;
    this.scoreCount = this.maxScore = grades.length;
    this.minScoreStr = grades[0] ?? "";
    this.maxScoreStr = grades.at(-1) ?? "";
    this.firstIndex = VQTeamData.scoreName.indexOf(this.minScoreStr);
  }

  getScoreRewardPreview(score: number): Prize[] {
    return prizesOfGrade(this.needRow(), score);
  }

  getScoreStr(score: number): string {
    return this.needRow().reward_rate[score - 1] ?? "";
  }

  /** Its page on the badge, which has the names of all grades in order. */
  getScoreIndex(score: number): number {
    return this.firstIndex + score - 1;
  }

  hasFirstReward(): boolean {
    const { mainLand, fightType } = this;
    for (let score = this.minScore; score <= this.maxScore; score++)
      if (
        VQTeamCtrl.getFirstRewardState(lingjing, mainLand, fightType, score) ===
        FirstRewardState.Claimable
      )
        return true;
    return false;
  }

  hasRankReward(): boolean {
    return this.needRow().finish_num.some((_, tier) => this.isRankRewardDue(tier));
  }

  /** The town has reached that tier, and he has not claimed it. */
  isRankRewardDue(tier: number): boolean {
    const { id, finish_num: needed } = this.needRow();
    const { lingjingRankPresonNum: counts, lingjingRankRewardStats: claimed } = VQTeamCtrl.data;
    return (counts[id] ?? 0) >= needed[tier] && !claimed[id]?.[tier];
  }

  hasDoubleReward(): boolean {
    const hasGift = (this.row?.gift ?? []).length > 0;
    return hasGift && VQTeamCtrl.getDoubleTakeState() === DoubleTakeState.Claimable;
  }

  isUnlock(): boolean {
    const last = VQTeamCtrl.data.unlockLingjingCfgId[this.mainLand];
    return last !== undefined && this.row !== undefined && this.row.id <= last;
  }

  CondMainLevelPass(): boolean {
    return this.meets(Demand.Gate);
  }

  CondKFDay(): boolean {
    return this.meets(Demand.Day);
  }

  CondShowKFDay(): boolean {
    return this.row !== undefined && DateUtil.getKFDay() >= this.row.show_day;
  }

  CondGrade(): boolean {
    return this.meets(Demand.Level);
  }

  CondPower(): boolean {
    return this.meets(Demand.Power);
  }

  checkTicket(): boolean {
    return this.row !== undefined && VQTeamCtrl.checkTicketsNum(this.mainLand, this.fightType);
  }

  /** The depth to begin with: the one after his best, once its day, level and power have come. */
  getSelectDiff(): number {
    const { mainLand, minDiff, maxDiff } = this;
    const passed = VQTeamCtrl.getLandPassLv(lingjing, mainLand);
    if (passed === 0) return minDiff;
    if (passed >= maxDiff) return maxDiff;
    const best = Math.max(passed, minDiff);
    const next = new VQTeamTreasure(mainLand, best + 1);
    return next.CondKFDay() && next.CondGrade() && next.CondPower() ? best + 1 : best;
  }

  meets(demand: Demand): boolean {
    const { mainLand, fightType, row } = this;
    const { shipGrade: level, combatPower: power } = DC.selfVo;
    const best = VQTeamCtrl.getMyMaxScore(lingjing, mainLand, fightType - 1);
    const gates = VQTeamCtrl.data.mainLevelPassIds;
    return (
      row !== undefined &&
      meets(row, demand, { day: DateUtil.getKFDay(), gates, level, power, best })
    );
  }

  private needRow(): VQTeamTreasureTbl {
    const { row, mainLand, fightType } = this;
    if (!row) throw new Error(`no team dungeon in land ${mainLand} at depth ${fightType}`);
    return row;
  }
}
