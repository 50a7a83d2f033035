import type { BoutWinner } from "../enums";
import { userBaseInfo } from "./userInfo";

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
  job = 0;
  jobW = 0;
  skinCloth = 0;
  skinWeapon = 0;
  skinWing = 0;
}

/** A pairing and its fights, of which the third is only fought where two do not decide. */
export class cUnionRankingCompetitionFightInfo {
  fightGUID: string[] = ["", "", ""];
  win: BoutWinner[] = [0, 0, 0];
  teams: [left: string, right: string][] = []; // who stood where; empty until they have fought
  firstUser = new userBaseInfo(); // without a user name where a side had nobody
  secondUser = new userBaseInfo();
}
