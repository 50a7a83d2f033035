/** What the screen of a team's fight is told. */
import type { FightResult, TeamMate } from "../../../message/commands";
import type { InventoryAddGS2C } from "../../../message/game/Inventory";

export enum BattleTeamViewType {
  TeamChapter = 0,
  GuildBoss = 1,
}

export interface BattleTeamArgs {
  type: BattleTeamViewType;
  bgURL: string;
  fightResult: FightResult;
  /** In fighting order. */
  players: TeamMate[];
  bossCurHP: number;
  bossMaxHP: number;
  /** The heaviest damage so far, to be beaten. */
  best?: number;
  /** Of a team chapter they come with the reward. */
  inventory?: InventoryAddGS2C;
  isWin?: boolean;
}
