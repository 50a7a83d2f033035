import type {
  FightLine,
  FightResult,
  Plain,
  TeamGrades,
  TeamMatch,
  TeamRankRow,
  TeamRunInfo,
} from "../../../message/commands";
import { eTeambattleType } from "../../../message/enums";
import {
  type cTeamInfo,
  type cTeamUser,
  type cTeamUserBase2,
  type FriendshipCoinUserInfoList,
  seatsOf,
} from "../../../message/vq/teamData";
import { DC } from "../../manager/DataCenter";
import { single } from "../../single";
import type { RewardEntry } from "../item/RewardEntry";
import { LetterChoice } from "../VQTeamBtn/LetterChoice";

/** A room by seats, its leader among them; a free seat holds nothing. */
export interface TeamRoom extends Omit<cTeamInfo, "teamMembers"> {
  teamMembers: (cTeamUser | undefined)[];
}

/** Somebody who wants to join the player's room. Times are the server's, in seconds. */
export interface TeamApplication {
  user: cTeamUserBase2;
  time: number;
}

/** An invitation into another room. */
export class VQTeamInvitationLetter {
  GUID = "";
  type: eTeambattleType = eTeambattleType.lingjing;
  mainland = 0;
  fightType = 1;
  luckyStar = false;
  /** Somebody of the player's guild is in that team. */
  sameFamily = false;
  teamLeader!: cTeamUser;
  time = 0;
}

export enum VQTeamRewardFlag {
  Fight = 0,
  Extra = 1,
}

export interface TeamReward {
  data: RewardEntry;
  flag: VQTeamRewardFlag;
}

export interface OpenedCard {
  pos: number;
  username: string;
  nickname: string;
  rewards: TeamReward[];
}

/** The run as the player's screens show it; the server may be further. */
export interface TeamFightComp {
  /** The wave that is shown next, and the road on which it lies, from 1. */
  readonly _currWave: number;
  readonly _currLine: number;
  /** Of the wave that was shown last. */
  readonly isWaveWon: boolean;
  start(): void;
}

/** What the player knows of a run. The next one takes its place whole: nothing of this one shows there. */
export class TeamRun {
  selectStartTime = 0;
  /** By wave: who recommends the left road, and who the right one. */
  readonly recommendInfo = new Map<number, [left: string[], right: string[]]>();
  fightLine: FightLine = [];
  /** By line and wave, from 0: what is left of the nine fighters, in ten-thousandths. */
  fightLineHps: number[][][] = [];
  readonly fightSpecialEvts = new Set<number>();
  /** The fights that the server has computed, by wave. They may come before the team is there. */
  readonly waveFights = new Map<number, Plain<FightResult>>();
  /** The last wave that the player's screen has shown, or let go by. */
  seenWave = 0;
  /** Set before `VQ_TEAM_FIGHT_END` is raised. */
  isLastFightWon = true;
  /** The room ends with it; he is in it until he has left the settlement. */
  isLast = false;
  readonly fightReward: { fanpaiInv: object | undefined } = { fanpaiInv: undefined };
  readonly openedCard = new Map<number, OpenedCard>();

  /** A run is known by the time of its first fight. */
  isSame({ fightLine }: Pick<TeamRunInfo, "fightLine">): boolean {
    return this.fightLine.length === 0 || this.fightLine[0][1] === fightLine.at(0)?.[1];
  }
}

/** What the client knows of team play. Only the controller writes it. */
export class VQTeamData {
  static get ins(): VQTeamData {
    return single(VQTeamData);
  }

  /** The grades of all dungeons, the lowest first. */
  static readonly scoreName = ["丁等", "丙等", "乙等", "甲等"];

  readonly teamRooms = new Map<string, TeamRoom>();
  myRoomId: string | undefined = undefined;
  /** The room's screen, or its run, waits until he is free. */
  isAwaited = false;
  /** A copy that the player will come back to. */
  tempRoom: TeamRoom | undefined = undefined;

  matching = false;
  matchTime = 0;
  /** What he has last asked to be matched for. */
  matchGoal: readonly [kind: eTeambattleType, land: number, difficulty: number] | undefined =
    undefined;
  /** Players who have been found for him, while he is asked. */
  matchInfo: TeamMatch | undefined = undefined;
  /** Others were found for him in a fight: he is matched anew once it has closed. */
  matchAfterFight = false;
  /** Until then he may not be matched. */
  limitMatchTime = 0;

  /** The room that he waits for, with the applying screen open. */
  applyGuid: string | undefined = undefined;
  /** When the server took his application, by room. */
  readonly applyTime = new Map<string, number>();
  readonly applyInvalidRoom: string[] = [];
  /** By the applicant's account. */
  readonly applyList = new Map<string, TeamApplication>();
  /** By room. */
  readonly invitationLetter = new Map<string, VQTeamInvitationLetter>();
  readonly choice = new LetterChoice();
  /** When each user was last invited. */
  readonly userInviteTime = new Map<string, number>();
  lastRecruitTime = 0;
  /** Who has his chat open. */
  readonly heroChatState = new Map<string, boolean>();

  run = new TeamRun();
  /** The run on the screen. */
  fightComp: TeamFightComp | undefined = undefined;

  /** The dungeon whose gift is shown when a token arrives. */
  lastMainLand = 0;
  lastFightType = 0;
  tickets = 0;
  ticketsTime = 0;
  ticketsBuy = 0;
  ticketsBuyTime = 0;
  doubleNum = 0;
  getDoubleTime = 0;

  history: TeamGrades = {};
  historyUpdateTime = 0;
  maxHistory: TeamGrades = {};
  maxHistoryUpdateTime = 0;
  mainLevelPassIds: number[] = [];
  /** Goals without a ticket whose card he has turned since `historyUpdateTime`'s day began. */
  paidToday: string[] = [];
  /** The gates that he has gone through with a team. */
  passedGates: number[] = [];
  /** By land, the row up to which it is unlocked. */
  unlockLingjingCfgId: Partial<Record<string, number>> = {};
  lingjingRankPresonNum: Partial<Record<string, number>> = {};
  lingjingRankRewardStats: Partial<Record<string, boolean[]>> = {};
  lingjingRankNumRequestTime = 0;
  readonly eleLord = {
    svrOpenTime: 0,
    currCfgId: 0,
    updateTime: 0,
    ranks: [] as readonly TeamRankRow[],
    /** 0: the player is not among them. */
    ownPlace: 0,
  };

  /** Today he brings his team luck. */
  isLuckyToday = false;

  friendshipCoinList: Plain<FriendshipCoinUserInfoList>[] = [];
  friendshipCoinNum = 0;
  friendshipCoinListUpdateTime = 0;
  friendshipCoinListChanged = true;

  get selectStartTime(): TeamRun["selectStartTime"] {
    return this.run.selectStartTime;
  }

  get recommendInfo(): TeamRun["recommendInfo"] {
    return this.run.recommendInfo;
  }

  get fightLine(): TeamRun["fightLine"] {
    return this.run.fightLine;
  }

  get fightLineHps(): TeamRun["fightLineHps"] {
    return this.run.fightLineHps;
  }

  get fightSpecialEvts(): TeamRun["fightSpecialEvts"] {
    return this.run.fightSpecialEvts;
  }

  get waveFights(): TeamRun["waveFights"] {
    return this.run.waveFights;
  }

  get isLastFightWon(): TeamRun["isLastFightWon"] {
    return this.run.isLastFightWon;
  }

  get fightReward(): TeamRun["fightReward"] {
    return this.run.fightReward;
  }

  get openedCard(): TeamRun["openedCard"] {
    return this.run.openedCard;
  }

  /** He stands in the hall of a full team, or is on the way with it. */
  get isSettingOut(): boolean {
    return this.fightComp !== undefined || (!this.isAwaited && this.getRoom()?.isOfficial === true);
  }

  getRoom(): TeamRoom | undefined {
    return this.myRoomId === undefined ? undefined : this.teamRooms.get(this.myRoomId);
  }

  isLeader(): boolean {
    return this.getRoom()?.teamLeader.username === DC.selfVo.username;
  }

  /** Gives the room that the server has sent its members by seats. */
  transRoomInfo(room: cTeamInfo): TeamRoom {
    return Object.assign(room as TeamRoom, { teamMembers: seatsOf(room) });
  }

  updateRoom(room: cTeamInfo): TeamRoom {
    const seated = this.transRoomInfo(room);
    this.teamRooms.set(room.GUID, seated);
    return seated;
  }

  /** `users` are accounts, by seat. */
  updateRoomPos(GUID: string | undefined, users: readonly string[]): void {
    const room = GUID === undefined ? undefined : this.teamRooms.get(GUID);
    if (!room) return;
    const members = new Map(room.teamMembers.map((user) => [user?.username, user]));
    room.pos = [...users];
    room.teamMembers = users.map((username) => (username ? members.get(username) : undefined));
  }

  clearMyTeam(): void {
    if (this.myRoomId !== undefined) this.teamRooms.delete(this.myRoomId);
    this.myRoomId = undefined;
    this.isAwaited = false;
    this.userInviteTime.clear();
    this.lastRecruitTime = 0;
    this.matching = false;
    this.matchTime = 0;
    this.heroChatState.clear();
    this.run.openedCard.clear();
    this.run.selectStartTime = 0;
    this.run.isLast = false;
  }
}
