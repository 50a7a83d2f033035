import type { FightResult } from "../../../message/commands";
import { type ArenaLogKind, enumArenaType, enumTaskType } from "../../../message/enums";
import {
  ArenaFightLogC2GS,
  ArenaFightLogGS2C,
  ArenaSceneLooksGS2C,
  ArenaStartC2GS,
  ArenaStartGS2C,
  type ArenaUserData,
  GetArenaRankC2GS,
  GetArenaRankGS2C,
  GetArenaSeasonGS2C,
} from "../../../message/game/ArenaMsg";
import { JoinNewSceneC2GS, JoinNewSceneGS2C } from "../../../message/game/FightMsg";
import { askRecord, sendOnce } from "../../manager/ask";
import { DC, GSMIns } from "../../manager/DataCenter";
import { DataCenter } from "../../manager/DataCenter/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { single } from "../../single";
import { type ItemPair, VQArenaTbl } from "../../tbl";
import type { PlayerLook } from "../../utils/VQViewUtils";
import { FloatEffect } from "../floatText/FloatEffect";
import { VQFightMgr } from "../VQFight/VQFightMgr";
import { ticketPrice } from "./rules";

const LOOKS_EACH = 3;
const PAGE = 20;
const MOST_REPLAYS = 10; // a whole fight is large

/** The arena's season, its ranking and its replays. The player's own record is in the data centre. */
export class ArenaMgr {
  static get inst(): ArenaMgr {
    return single(ArenaMgr);
  }

  /** Nothing until the server has told the season. */
  static get settings(): VQArenaTbl | undefined {
    return VQArenaTbl.getCfgBySeasonId(ArenaMgr.inst.seasonId);
  }

  /** The pair for the next ticket of the day, or null when all are bought. */
  static getCommonArenaTimesPrice(): ItemPair | null {
    return ticketPrice(ArenaMgr.settings?.buytime_cost ?? [], DC.selfVo.arenaData) ?? null;
  }

  /** Item and count of the next price are there only while something remains. */
  static getBuyArenaTicketTimes(): [remaining: number, limit: number, ...price: ItemPair | []] {
    const limit = ArenaMgr.settings?.buytime_cost.length ?? 0;
    const remaining = Math.max(limit - DC.selfVo.arenaData.buyTimes, 0);
    return [remaining, limit, ...(ArenaMgr.getCommonArenaTimesPrice() ?? [])];
  }

  /** The free challenges, with the one that was broken off. */
  private static get freeTimes(): number {
    const owed = VQFightMgr.ins.owedDuels(enumTaskType.type_arena);
    return DC.selfVo.arenaData.challengeTimes + owed;
  }

  /** What he can fight with: free challenges and tickets. */
  static get ticketCount(): number {
    const [key] = ArenaMgr.settings?.play_cost[0] ?? [];
    const held = key === undefined ? 0 : DC.getItemCostNum(key);
    return held + ArenaMgr.freeTimes;
  }

  /** Nothing is left to fight with, and none can be bought today. */
  static whyNoFight(): string | undefined {
    return ArenaMgr.isPaid || ArenaMgr.getCommonArenaTimesPrice()
      ? undefined
      : "今日挑战次数已用完";
  }

  static whyNoTicket(): string | undefined {
    return ArenaMgr.getCommonArenaTimesPrice() ? undefined : "今日购买次数已用完";
  }

  /** A cost is one that the player has to agree to. Says so if he cannot fight. */
  static checkCommonArenaCanFight(): [canFight: boolean, cost: ItemPair | null] {
    if (!ArenaMgr.settings) return [false, null];
    if (ArenaMgr.isPaid) return [true, null];
    const price = ArenaMgr.getCommonArenaTimesPrice();
    if (!price) FloatEffect.upItems(ArenaMgr.whyNoFight());
    return price && DC.chkItemCostEnough([price]) ? [true, price] : [false, null];
  }

  /** The next fight needs no purchase. */
  private static get isPaid(): boolean {
    const { settings } = ArenaMgr;
    return (
      ArenaMgr.freeTimes > 0 ||
      (settings !== undefined && DC.chkItemCostEnough(settings.play_cost, false))
    );
  }

  static rArenaTrackingPoint(text: string): void {
    DataCenter.ShuShuClient("竞技场", text, "");
  }

  seasonId = 0;
  readonly season = new GetArenaSeasonGS2C();
  /** The ranking as far as it has been asked for, and how many rows there are. */
  arenaInfo = { rankList: [] as ArenaUserData[], total: 0 };
  /** By fight. */
  readonly arenaReplayMap: Partial<Record<string, FightResult>> = {};
  /** Of the two sides of the replay that is being played. */
  blueArenaScore = 0;
  redArenaScore = 0;

  private readonly looks = new Map<string, Partial<PlayerLook>>();
  /** A record may be longer than a text can be, and then comes in pieces. */
  private readonly pieces = new Map<string, string>();

  constructor() {
    GSMIns.onRecord(GetArenaSeasonGS2C, this, this.onSeason)
      .onRecord(ArenaStartGS2C, this, this.onRivals)
      .onRecord(ArenaSceneLooksGS2C, this, this.onLooks)
      .onRecord(ArenaFightLogGS2C, this, this.onReplay);
  }

  rReplayInfo(fightuuid: string, fightType: ArenaLogKind): void {
    // What is left of one answer would stand before the next.
    if (sendOnce(ArenaFightLogC2GS.with({ fightuuid, fightType }))) this.pieces.delete(fightuuid);
  }

  /** Asks for the opponents as they are now, or draws others; meanwhile nobody can be challenged. */
  askRivals(arenaType: enumArenaType, isRefresh = false): void {
    const request = ArenaStartC2GS.with({ arenaType, isRefresh });
    askRecord(this, request, { answer: ArenaStartGS2C, isLast: isRefresh });
  }

  /** Begins the ranking anew. */
  askRanking(): void {
    const { rankList } = this.arenaInfo;
    rankList.length = Math.min(rankList.length, PAGE);
    this.askPage(0);
  }

  /** Also those before it: everybody fights meanwhile, and who moves would stand on two pages or on none. */
  askNextPage(): void {
    const { length } = this.arenaInfo.rankList;
    for (let offset = 0; offset <= length; offset += PAGE) this.askPage(offset);
  }

  /** Asks for the fight, which begins by itself when it is granted. */
  challenge({ username, robot_id }: Pick<ArenaUserData, "username" | "robot_id">): void {
    if (!VQFightMgr.ins.mayDuel()) return;
    const request = JoinNewSceneC2GS.with({
      taskType: enumTaskType.type_arena,
      tar_username: username,
      tar_robot_id: robot_id,
    });
    askRecord(this, request, { answer: JoinNewSceneGS2C, alone: true }, () =>
      E.ins.event(EventName.VQ_ARENA_UPDATE),
    );
  }

  lookOf({ username, sex }: Pick<ArenaUserData, "username" | "sex">): PlayerLook {
    return { username, sex, ...this.looks.get(username) };
  }

  private askPage(offset: number): void {
    const arenaType = enumArenaType.common;
    const request = GetArenaRankC2GS.with({ offset, count: PAGE, arenaType });
    // Another window may ask for the ranking of one tier.
    askRecord(this, request, { answer: GetArenaRankGS2C }, (page) => this.onRanking(page));
  }

  private onSeason(season: GetArenaSeasonGS2C): void {
    this.season.copydata(season);
    const isNext = this.seasonId > 0 && this.seasonId !== season.seasonId;
    this.seasonId = season.seasonId;
    // Everybody's points have changed; what has never been shown is asked for as it opens.
    if (isNext && this.arenaInfo.total > 0) this.askRanking();
    if (isNext && DC.selfVo.arenaData.fightUserList.length > 0)
      this.askRivals(enumArenaType.common);
    E.ins.event(EventName.VQ_ARENA_UPDATE);
  }

  private onRivals({ fightUserList, lastRefreshTime }: ArenaStartGS2C): void {
    DC.selfVo.arenaData.copydata({ fightUserList, lastRefreshTime });
    E.ins.event(EventName.VQ_ARENA_UPDATE);
  }

  private onRanking(page: GetArenaRankGS2C): void {
    const { offset, total, rankList } = page.copyOne();
    const held = this.arenaInfo.rankList;
    this.arenaInfo = { rankList: held.toSpliced(offset, PAGE, ...rankList), total };
    E.ins.event(EventName.VQ_ARENA_UPDATE);
  }

  private onLooks({ usernames, looks }: ArenaSceneLooksGS2C): void {
    usernames.forEach((username, at) => {
      const [skinCloth, skinWeapon, skinWing] = looks.slice(at * LOOKS_EACH);
      this.looks.set(username, { skinCloth, skinWeapon, skinWing });
    });
  }

  private onReplay({ fightuuid, fightData }: ArenaFightLogGS2C): void {
    const text = (this.pieces.get(fightuuid) ?? "") + fightData;
    this.pieces.set(fightuuid, text);
    try {
      this.arenaReplayMap[fightuuid] = JSON.parse(text) as FightResult;
    } catch {
      return; // Its end is still to come.
    }
    this.pieces.delete(fightuuid);
    const others = Object.keys(this.arenaReplayMap).filter((id) => id !== fightuuid);
    for (const id of others.slice(0, 1 - MOST_REPLAYS)) delete this.arenaReplayMap[id];
    E.ins.event(EventName.ARENA_REPLAY_DATA_CHANGED, fightuuid);
  }
}

declare module "../../manager/E" {
  interface Payloads {
    [EventName.ARENA_REPLAY_DATA_CHANGED]: [fightuuid: string];
  }
}
