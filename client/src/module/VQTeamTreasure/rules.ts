/** What the depths of the realm ask for before one may go there. */
import { VQTeamTreasureTbl } from "../../tbl";

export enum Demand {
  Day,
  Gate,
  Level,
  Power,
  /** The best grade in the depth before it. */
  Easier,
}

/** How far somebody has come. */
export interface Reach {
  /** Of the world, from 1. */
  day: number;
  gates: readonly number[];
  level: number;
  power: number;
  /** His best grade in the depth before. */
  best: number;
}

/** In the order in which they are told. */
const DEMANDS = [Demand.Day, Demand.Gate, Demand.Level, Demand.Power, Demand.Easier];

export const easierThan = ({
  mainland,
  fightType,
}: VQTeamTreasureTbl): VQTeamTreasureTbl | undefined =>
  VQTeamTreasureTbl.getCfg(mainland, fightType - 1);

export function meets(row: VQTeamTreasureTbl, demand: Demand, reach: Reach): boolean {
  switch (demand) {
    case Demand.Day:
      return reach.day >= row.unlock_day;
    case Demand.Gate:
      return row.unlock_condition <= 0 || reach.gates.includes(row.unlock_condition);
    case Demand.Level:
      return reach.level >= row.unlock_level;
    case Demand.Power:
      return reach.power >= row.unlock_power;
    case Demand.Easier:
      return reach.best >= (easierThan(row)?.reward_rate.length ?? 0);
  }
}

export const missing = (row: VQTeamTreasureTbl, reach: Reach): Demand | undefined =>
  DEMANDS.find((demand) => !meets(row, demand, reach));
