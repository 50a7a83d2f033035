import { eUnionJob } from "../enums";

/** A player's public face. */
export class userBaseInfo {
  username = "";
  nickname = "";
  headIcon = 0; // frame x 10000 + head
  headUrl = "";
  sex = 0;
  cLv = 0;
  curTitle = 0;
  job = 0; // the hero's look
  jobW = 0; // the weapon's
  combatPower = 0;
  batch = 0; // his server
}

/** Another player, as the guild and the friend list know him. */
export class cOtherUserData {
  username = "";
  headUrl = "";
  headIcon = 0;
  sex = 0;
  nickname = "";
  job = 0;
  cLv = 1;
  combatPower = 0;
  curTitle = 0;
  position = eUnionJob.member;
  lv = 1;
  luckyStar = false;
  batch = 0; // his server
}
