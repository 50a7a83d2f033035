import { Handler } from "../../../../engine/core";
import type { FightResult } from "../../../message/commands";
import { ActorType, ArenaLogKind } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst, standingHere } from "../../manager/FGUI";
import { single } from "../../single";
import { beginReplay, endReplay, type ReplayHandle } from "../combat/combat-replay";
import { endingFight, makeWay } from "../combat/fightFlow";
import { WorldFightSign } from "../combat/WorldFightSign";
import { ArenaMgr } from "./ArenaMgr";

const BACKGROUND = "fightSite2.jpg";

/** The scores are those of the entry's own side and of the other. */
export interface ReplayedFight {
  fightuuid: string;
  isWin: boolean;
  selfScore: number;
  score: number;
  /** Whose own side it is, by user name; the player's unless told. */
  owner?: string;
  /** His nickname, where the player only looks on. */
  winner?: string;
}

/** Plays a kept fight, as often as the player likes. It outlives the screen that has started it. */
export class ArenaReplay {
  static get ins(): ArenaReplay {
    return single(ArenaReplay);
  }

  /** The entry that is being replayed, or waits for its record. */
  lastFight: ReplayedFight | null = null;
  /** Its record has been asked for, and begins the replay. */
  private isWaiting = false;
  private isHere = (_: string) => false;
  private leave: () => void = () => {};

  constructor() {
    E.ins.on(EventName.ARENA_REPLAY_DATA_CHANGED, this, this.onRecord);
  }

  /** `onExit` reopens the screens from which the player has come. */
  play(fight: ReplayedFight, onExit: () => void): void {
    this.lastFight = { ...fight };
    this.leave = onExit;
    const record = ArenaMgr.inst.arenaReplayMap[fight.fightuuid];
    this.isWaiting = !record;
    this.isHere = standingHere(fight.fightuuid);
    if (record) this.begin(record);
    else ArenaMgr.inst.rReplayInfo(fight.fightuuid, ArenaLogKind.PeakFight);
  }

  private onRecord(fightuuid: string): void {
    const record = ArenaMgr.inst.arenaReplayMap[fightuuid];
    if (!record || !this.isWaiting || this.lastFight?.fightuuid !== fightuuid) return;
    this.isWaiting = false;
    if (this.isHere(fightuuid)) this.begin(record);
    else this.lastFight = null;
  }

  private begin(record: FightResult): void {
    const fight = this.lastFight;
    if (!fight) return;
    if (!makeWay()) {
      this.lastFight = null;
      return;
    }
    const { owner = DC.selfVo.username, selfScore, score } = fight;
    const wasBlue = record.blueUnits[0]?.some(
      (unit) => unit?.type === ActorType.Hero && unit.username === owner,
    );
    const [blueArenaScore, redArenaScore] = wasBlue ? [selfScore, score] : [score, selfScore];
    Object.assign(ArenaMgr.inst, { blueArenaScore, redArenaScore });
    const handle = beginReplay(record, WorldFightSign.ArenaReplay, BACKGROUND, () =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQArenaSettlementReplayView, {
        args: [
          fight.isWin || fight.winner !== undefined,
          Handler.create(this, this.onResult, [handle]),
          fight.winner,
        ],
        ...endingFight(() => this.onResult(handle, false)),
      }),
    );
  }

  private onResult(handle: ReplayHandle, isAgain: boolean): void {
    endReplay(handle);
    if (isAgain && this.lastFight) return this.play(this.lastFight, this.leave);
    this.lastFight = null;
    this.leave();
  }
}
