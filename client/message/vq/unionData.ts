import { eEventType, eUnionJob, eUnionLog, eUnionRankingCompetition } from "../enums";

/** One player's membership. */
export class unionUserDataBase {
  username = "";
  fId = ""; // the guild: its founder's id, "_", the server
  position = eUnionJob.member;
  time = 0; // of his application
  joinTime = 0;
  giftBagGold = 0; // taken from gift bags today
  shutUpTime = 0; // muted until
  /** By attribute number: 133, 138 and 143 are `ATK_TEAM_BEAST`, `_PUPPET` and `_GHOST`. */
  propArr: number[] = [];
}

/** A row of the member list or of the applicants. */
export class cUnionMember extends unionUserDataBase {
  nickname = "";
  headIcon = 0;
  headUrl = "";
  cLv = 0;
  sex = 0;
  curTitle = 0;
  job = 0;
  jobW = 0;
  skinCloth = 0;
  skinWeapon = 0;
  skinWing = 0;
  skin2Weapon = 0;
  skinTent = 0;
  combatPower = 0;
  combat = 0; // the same, as the ruins and the competition read it
  online = 0;
  offTime = 0;
  donateToday = 0;
  donateWeek = 0;
  dogLikes = 0;
  isDogHome = false; // whether his dog can be visited
}

/** The summary of a guild. */
export class unionDataSim {
  cT = 0; // when it was founded
  fId = "";
  fName = "";
  fFlagStr = ""; // flag x 10000 + sign, as text
  fLv = 0;
  combatLimit = 0; // power needed to join
  needReview = false;
  fNickname = ""; // the name that its members may share
  nicknameCount = 0; // how many bear it
  rankingCompetition = eUnionRankingCompetition.Silver;
}

export class unionDataBase extends unionDataSim {
  declaration = "";
  notice = "";
  GDFUND = 0;
  GDEXP = 0;
  dayEXP = 0;
  dayEXPTime = 0;
  giftchip = 0; // gift fragments
}

/** A guild in full. */
export class cUnionData extends unionDataBase {
  count = 0; // of members
  power = 0;
  bName = ""; // the leader's account
  bNickname = "";
  chat: cUnionChat[] = [];
  impeacher = "";
  impeachTime = 0;
  event: cUnionEvent[] = [];
  members: cUnionMember[] = [];
  giftLv = 0;
  wonderLv = 0;
}

/** A row of the guild lists. */
export class cUnionDataList extends unionDataSim {
  count = 0; // of members
  canStealCount = 0; // ruins that can still be looted
  gatheringCount = 0; // ruins being gathered
  batch = 0; // its server
}

/** A row of a guild ranking. */
export class cUnionRankData {
  fId = "";
  fName = "";
  fFlagStr = "";
  fLv = 0;
  count = 0; // of members
  score = 0;
  batch = 0; // its server
  power = 0;
}

/** A line of the guild's chat history. */
export class cUnionChat {
  msg = "";
  noticeId = 0; // its template
  username = "";
  nickname = "";
  vip = 0;
  job = 0;
  sex = 0;
  headIcon = 0;
  headUrl = "";
  curTitle = 0;
  lvl = 0;
  fname = "";
  createTime = 0;
}

export class unionLog {
  GUID = "";
  time = 0;
  type = eUnionLog.none;
  str = ""; // the values for its text, parted by blanks
  headIcon = 0;
  headUrl = "";
  cLv = 0;
  tilte = 0; // the title worn
}

/** Something that members can join, such as a call to the boss or a red packet. */
export class unionEventBase {
  guid = "";
  type = eEventType.Null;
  ownerUsername = "";
  joinUserNames: string[] = [];
  createTime = 0;
  expireTime = 0; // 0 until the next maintenance
  eventCfgId = 0;
  /** Of a red packet, parted by commas: its worth, seconds until it was empty, each share. */
  z7z8Str = "";
}

export class cUnionEvent extends unionEventBase {
  ownerNickname = "";
  ownerHeadIcon = 0;
  ownerHeadUrl = "";
  ownerCurTitle = 0;
  joinNicknames: string[] = [];
  joinHeadIcons: number[] = [];
  joinHeadUrls: string[] = [];
  joinCurTitles: number[] = [];
}

/** A red packet that members snatch. */
export class unionGiftBag {
  id = 0; // its item
  guid = "";
  username = ""; // the giver
  time = 0;
  type = ""; // its currency
  getList: string[] = []; // who took a share
  isAnonymity = false;
}

export class cUnionGiftBag extends unionGiftBag {
  nickname = "";
  headIcon = 0;
  headUrl = "";
  curTitle = 0;
  cLv = 1;
}
