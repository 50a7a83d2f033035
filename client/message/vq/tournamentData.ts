import { type BetKind, type BetOutcome, FighterState } from "../enums";

const FIGHTS_TO_RETIRE = 5; // who has fought so often leaves the ring unbeaten

export class cTournamentChat {
  GUID = "";
  username = "";
  content = "";
  time = 0;
  sex = 0;
  headUrl = "";
  headIcon = 0;
  nickname = "";
  job = 0;
  cLv = 0;
  batch = 0;

  /** Two lines with one key count as one. */
  static keyOf(line: cTournamentChat): string {
    return `${line.username}_${line.time}`;
  }
}

export class TournamentUserData {
  username = "";
  fightStatus: FighterState = 0;
  fightNum = 0;
  protect = false;

  static isStanding(user: TournamentUserData, hasSideWon: boolean): boolean {
    return (
      user.fightStatus !== FighterState.Lost &&
      (user.protect || user.fightNum >= FIGHTS_TO_RETIRE || hasSideWon)
    );
  }
}

export class cTournamentUser extends TournamentUserData {
  headUrl = "";
  headIcon = 0;
  sex = 0;
  nickname = "";
  job = 0;
  cLv = 1;
  combatPower = 0;
  curTitle = 0;
  jobW = 0;
  skinWing = 0;
}

/** A match between two groups. */
export class TournamentFightDetail {
  qu = 0; // the bracket, 1 to 3
  group = ""; // the blue group's number, "-", the red one's
  userfight: [blue: string, red: string, hasBlueWon: boolean, fightGuid: string][] = [];
  timestamp = 0;
  count = 0; // its number in the bracket
}

export class cTournamentFightDetail extends TournamentFightDetail {
  user: Record<string, cTournamentUser> = {};
  /** Of the blue side by now: points, beaten opponents, unbeaten players. */
  scoreA: number[] = [];
  scoreB: number[] = [];
  /** After the match. */
  state: Record<string, [fightStatus: FighterState, fightNum: number, protect: number]> = {};
}

/** The pool of one bet. */
export class cBetData {
  type: BetKind | 0 = 0;
  qu = 0;
  betTotalPlayer = 0;
  betPlayer: number[] = []; // by option
  betMoney: number[] = []; // by option
  betTotal = 0;
}

/** One of the player's bets. */
export class cBetPlayer {
  guid = "";
  type: BetKind | 0 = 0;
  qu = 0;
  pet = 0; // his choice: a server, or the index of a survivor count
  isReward = false;
  betMoney = 0;
  isSettle: BetOutcome = 0;
  reward: [key: number | string, count: number][] = [];
}
