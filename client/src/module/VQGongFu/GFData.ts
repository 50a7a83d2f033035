/** The records that the tournament's controller keeps for its screens. */
import type { FreeBetCoin, TournamentEntrants } from "../../../message/commands";
import { BetKind, eTournamentChatType } from "../../../message/enums";
import {
  cTournamentChat,
  type cBetData,
  type cBetPlayer,
  type cTournamentFightDetail,
  type cTournamentUser,
  TournamentUserData,
} from "../../../message/vq/tournamentData";
import { VQGongFuGroupTbl } from "../../tbl";
import { ServerTime } from "../../utils/ServerTime";
import {
  DIVISIONS,
  groupsOf,
  matchSeconds,
  survivorOption,
  TournamentStage,
  victoryAfter,
} from "./rules";

const BOUTS_A_DIVISION = 100;
const [BLUE, RED] = [0, 1];

export class GFUserFightState extends TournamentUserData {
  copy(state: TournamentUserData | undefined): this {
    if (!state) return this;
    const { fightStatus, fightNum, protect } = state;
    return Object.assign(this, { fightStatus, fightNum, protect });
  }

  copyUser(user: cTournamentUser | undefined): this {
    return this.copy(user);
  }
}

export interface Duel {
  blueUsername: string;
  redUsername: string;
  hasFight: boolean;
  /** Of the kept fight; empty when there is nothing to replay. */
  guid: string;
}

/** A match between two groups. */
export class GFSession {
  static spellId(qu: number, sesCount: number): number {
    return qu * BOUTS_A_DIVISION + sesCount;
  }

  qu = 0;
  blueGroup = 0;
  redGroup = 0;
  userfight: Duel[] = [];
  readonly userState = new Map<string, GFUserFightState>();
  /** The side that holds the final victory: 0 blue, 1 red, -1 none. */
  finalVictory: -1 | 0 | 1 = -1;
  /** One that stands in before the first match. */
  isFake = false;
  /** When it began, in server seconds. */
  time = 0;
  /** Points, beaten opponents and unbeaten players of both sides by now. */
  scores: [blue: number[], red: number[]] = [[], []];

  constructor(public sesCount: number) {}

  getMyId(): number {
    return GFSession.spellId(this.qu, this.sesCount);
  }

  static of(detail: cTournamentFightDetail, entrants: TournamentEntrants | undefined): GFSession {
    const session = new GFSession(detail.count);
    const [blueGroup = 0, redGroup = 0] = detail.group.split("-").map(Number);
    Object.assign(session, { qu: detail.qu, blueGroup, redGroup, time: detail.timestamp });
    session.userfight = detail.userfight.map(([blueUsername, redUsername, , guid]) => ({
      ...{ blueUsername, redUsername, guid },
      hasFight: blueUsername !== "" && redUsername !== "",
    }));
    for (const [username, [fightStatus, fightNum, protect]] of Object.entries(detail.state)) {
      const state = { username, fightStatus, fightNum, protect: Boolean(protect) };
      session.userState.set(username, Object.assign(new GFUserFightState(), state));
    }
    session.scores = [detail.scoreA, detail.scoreB];
    if (entrants)
      session.finalVictory = victoryAfter(entrants.blueList, entrants.redList, detail.state);
    return session;
  }
}

export const isDecided = ({ time }: GFSession): boolean =>
  time + matchSeconds() <= ServerTime.serverTime;

/** The matches of a week. */
export class GFFightRecord {
  readonly fightRecord = new Map<number, GFSession>();

  constructor(
    readonly blueSvrId: number,
    readonly redSvrId: number,
    private readonly users: UserListData["users"],
  ) {}

  get blueScoreTotal(): number {
    return this.total(BLUE);
  }

  get redScoreTotal(): number {
    return this.total(RED);
  }

  /** Of all who stand in the group. */
  getSessionPower(bout: GFSession, side: number): number {
    const { blueList = [], redList = [] } = this.users[bout.qu] ?? {};
    const [list, group] = side === BLUE ? [blueList, bout.blueGroup] : [redList, bout.redGroup];
    return (groupsOf(list)[group] ?? []).reduce((sum, { combatPower }) => sum + combatPower, 0);
  }

  getPreSession(bout: GFSession): GFSession | undefined {
    return this.fightRecord.get(GFSession.spellId(bout.qu, bout.sesCount - 1));
  }

  blueIsWin(): boolean {
    return this.blueScoreTotal >= this.redScoreTotal;
  }

  sessionsOf(qu: number): GFSession[] {
    const ofDivision = [...this.fightRecord.values()].filter((session) => session.qu === qu);
    return ofDivision.sort((a, b) => a.sesCount - b.sesCount);
  }

  /** The matches whose outcome the ring has shown. */
  decidedOf(qu: number): GFSession[] {
    return this.sessionsOf(qu).filter(isDecided);
  }

  private total(side: number): number {
    return DIVISIONS.reduce(
      (sum, qu) => sum + (this.sessionsOf(qu).at(-1)?.scores[side]?.[0] ?? 0),
      0,
    );
  }
}

interface Bet {
  qu: number;
  type: BetKind | 0;
}
const findBet = <T extends Bet>(list: readonly T[] | undefined, qu: number, type: BetKind) =>
  list?.find((one) => one.qu === qu && one.type === type);

/** The guesses: pools, the player's own bets, and his free coins. */
export class GFBet {
  betData: cBetData[] | undefined;
  betPlayers: cBetPlayer[] | undefined;
  betCoin: FreeBetCoin[] | undefined;

  getBetData(qu: number, type: BetKind): cBetData | undefined {
    return findBet(this.betData, qu, type);
  }

  getPlayer(qu: number, type: BetKind): cBetPlayer | undefined {
    return findBet(this.betPlayers, qu, type);
  }

  /** What he has put on a pool, on whichever side. */
  getStaked(qu: number, kind: BetKind): number {
    return (this.betPlayers ?? [])
      .filter((bet) => bet.qu === qu && (bet.type || BetKind.Winner) === kind)
      .reduce((sum, { betMoney }) => sum + betMoney, 0);
  }

  getBetCoin(qu: number, type: BetKind): FreeBetCoin | undefined {
    return findBet(this.betCoin, qu, type);
  }

  putPool(pool: cBetData): void {
    this.betData = upsert(
      this.betData,
      pool,
      (one) => one.qu === pool.qu && one.type === pool.type,
    );
  }

  putBet(bet: cBetPlayer): void {
    this.betPlayers = upsert(this.betPlayers, bet, ({ guid }) => guid === bet.guid);
  }
}

function upsert<T>(list: T[] | undefined, entry: T, isSame: (one: T) => boolean): T[] {
  const at = list?.findIndex(isSame) ?? -1;
  if (!list) return [entry];
  return at < 0 ? [...list, entry] : list.with(at, entry);
}

export class CrossSvrChatVo {
  readonly id: string;

  constructor(
    readonly type: eTournamentChatType,
    readonly content: cTournamentChat,
  ) {
    this.id = cTournamentChat.keyOf(content);
  }
}

/** What both towns say to each other. */
export class CrossSvrChatData {
  readonly all = new Map<string, CrossSvrChatVo>();

  addChat(vo: CrossSvrChatVo): void {
    this.all.set(vo.id, vo);
  }

  /** The oldest first. */
  getChatVoArr(type: eTournamentChatType): CrossSvrChatVo[] {
    const lines = [...this.all.values()].filter((vo) => vo.type === type);
    return lines.sort((a, b) => a.content.time - b.content.time);
  }
}

export interface UserListData {
  blueSvrId: number;
  redSvrId: number;
  userInfo: Record<string, cTournamentUser | undefined>;
  /** By division. */
  users: Record<string, TournamentEntrants | undefined>;
}

export class VQGongFuData {
  static readonly quNames = ["云灯区", "楼灯区", "街灯区"];

  static get groupNames(): string[] {
    return VQGongFuGroupTbl.getAllCfg().map(({ name }) => name);
  }

  /** The stage that the screens show; in the last minutes before the fights it is their own. */
  stageId: TournamentStage | 0 = 0;
  realStageId: TournamentStage | 0 = 0;
  /** Of the real stage. */
  endTime = 0;
  userListData: UserListData | undefined;
  fightRecord: GFFightRecord | undefined;
  betData = new GFBet();
  /** The thumbs-up that each entrant has got. */
  userNuveNum: Record<string, number> = {};
  /** To whom the player has given one. */
  myNuveUsers: string[] = [];
  /** 1 once claimed; the server tells when all has been fought. */
  myJoinRewardState: number | undefined;
  mySvrRewardState: number | undefined;
  /** By division: 1 when its fights are over. */
  dayGameEnd = [0, 0, 0];
  maxSession = [0, 0, 0];

  get isEnd(): boolean {
    return this.dayGameEnd.length > 0 && this.dayGameEnd.every(Boolean);
  }

  /** The option that has come true, once the ring has shown how the division ends. */
  outcomeOf(qu: number, kind: BetKind): number | undefined {
    const last = this.fightRecord?.decidedOf(qu).at(-1);
    if (!last || last.finalVictory === -1) return undefined;
    const [, , standing = 0] = last.scores[last.finalVictory] ?? [];
    return kind === BetKind.Winner ? last.finalVictory : survivorOption(standing);
  }
}
