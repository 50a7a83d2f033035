/** What team rooms are formed for: each kind enters itself here. */
import { eTeambattleType, type eTeamLeaveReason } from "../../../client/message/enums";
import type { ActorInitParams } from "../../../client/message/fight/actorParams";
import type { IDAllocator } from "../../../client/src/module/combat/logic";
import type { VQTeamTreasureMonTbl } from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import type { Player } from "../../Player";
import type { Rewards } from "../../players";
import { Refused, refuse } from "../../refuse";
import { transientState } from "../../state";
import type { Goal, Room, Run } from "./rooms";
import type { Settled } from "./settlements";

export interface TeamKind {
  /** Why the player may not play it, for whoever creates, matches or joins. */
  hindrance(player: Player, goal: Goal): Refused | string | undefined;
  /** Whether it is open to him by himself, and not only at somebody's side. Always, unless told. */
  mayBegin?(player: Player, goal: Goal): boolean;
  /** Its waves and roads. */
  waves(goal: Goal): VQTeamTreasureMonTbl | undefined;
  /** The rounds of one fight, where they are limited. */
  rounds?(goal: Goal): number;
  /** Who stands there, where it is somebody that outlives a run. */
  enemies?(leader: Player, ids: IDAllocator): ActorInitParams[] | undefined;
  /** A visit counts however the fight ends; the kind itself counts the visits of a day. */
  isVisit?: boolean;
  /** The last wave has been fought. A grade of 0 has won nothing. */
  onRunEnd?(server: GameServer, room: Room, run: Run, grade: number): void;
  /** The room ends with its run, with that reason. */
  endsWith?: eTeamLeaveReason;
  /** How many tickets a card costs. One that costs none pays once a day. */
  tickets(goal: Goal): number;
  /** Whether the run was his own affair, which pays him whatever he has had for helping others. */
  isOwn?(player: Player, settled: Settled): boolean;
  /** What his card holds. */
  card(player: Player, settled: Settled): Rewards;
  /** He has turned his card, or left it. */
  onCardDone?(player: Player, settled: Settled): void;
  /** A box that comes with it, by its row. */
  box?(player: Player, settled: Settled): { row: number; reward: Rewards } | undefined;
}

const kindsOf = transientState((_: GameServer) => new Map<eTeambattleType, TeamKind>());

export function onTeamKind(server: GameServer, type: eTeambattleType, kind: TeamKind): void {
  kindsOf(server).set(type, kind);
}

export function kindOf(server: GameServer, type: eTeambattleType): TeamKind {
  return kindsOf(server).get(type) ?? refuse(Refused.NotOpen);
}

/** Refuses a goal that does not exist, or is not open to him. */
export function requireGoal(player: Player, goal: Goal): TeamKind {
  const kind = kindOf(player.server, goal.type);
  if (!kind.waves(goal)) refuse(Refused.BadRequest);
  // Only the realm has depths. Elsewhere each would pay once a day.
  if (goal.type !== eTeambattleType.lingjing && goal.fightType !== 1) refuse(Refused.BadRequest);
  const hindrance = kind.hindrance(player, goal);
  return hindrance === undefined ? kind : refuse(hindrance as string);
}

/** For whoever forms a team for it, or has one found. */
export function requireOwnGoal(player: Player, goal: Goal): void {
  if (requireGoal(player, goal).mayBegin?.(player, goal) === false) refuse(Refused.ConditionUnmet);
}

export const mayPlay = (player: Player, goal: Goal): boolean =>
  kindOf(player.server, goal.type).hindrance(player, goal) === undefined;
