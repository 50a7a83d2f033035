/** A member who has signed up. */
export class cUnionRankingCompetitionUserInfo {
  username = "";
  nickname = "";
  headIcon = 0;
  headUrl = "";
  curTitle = 0;
  sex = 0;
  count = 0; // stamina
  score = 0;
  power = 0;
  lv = 1;
}

/** The three fights of a match. */
export class cUnionRankingCompetitionFightInfo {
  fightGUID: string[] = ["", "", ""];
  win: number[] = [0, 0, 0]; // 1 for the first player, 2 for the second, 0 for a draw
  teams: [first: string, second: string][] = []; // who fought whom
}
