/** Fights on the guild map: nobody steers them, and they go on by the clock. */
import type { UnitSum } from "../../../client/message/commands";
import type { ActorInitParams } from "../../../client/message/fight/actorParams";
import { ActorType, FightRecordType, MonsterStatSource } from "../../../client/message/enums";
import { IDAllocator } from "../../../client/src/module/combat/logic";
import {
  getMonsterProps,
  makeMonstersInitParamsFromGroup,
  makePlayerInitParams,
} from "../../../client/src/module/combat/world";
import {
  type AttrMap,
  type AttrPair,
  VQMonsterGroupTbl,
  VQMonsterTbl,
} from "../../../client/src/tbl";
import type { Player } from "../../Player";
import { computeFight, keepFightRecord } from "../fights";

/** Of each monster, in ten-thousandths. */
const WHOLE = 10_000;
/** So many rounds a team that others come after stands in front, the last time for as long as it can. */
const TURNS = [1, 2, 4, Infinity];

export interface Battle {
  isWin: boolean;
  /** What is left of the monsters, by their places in the group. */
  health: number[];
  /** What each team has dealt, in the order of the players. */
  damage: number[];
  /** Of the replay; empty where only residents fought. */
  fightGuid: string;
}

export interface BattleOptions {
  /** What others have left of the monsters. */
  health?: readonly number[];
  rounds?: number;
  /** In place of what the monsters would have. */
  attributes?: AttrMap;
  /** Raises a player's fighters, in ten-thousandths of what they have. */
  raises?(player: Player): readonly AttrPair[];
}

/**
 * The players' teams go in one after another against what the one before has left. Each makes room
 * for the next as early as they can afford, so that all have a hand in it.
 */
export function fightTogether(
  players: readonly Player[],
  groupId: number,
  { health = [], rounds, attributes, raises }: BattleOptions = {},
): Battle {
  const { server, chance } = players[0];
  const ids = new IDAllocator();
  const slots = [...(VQMonsterGroupTbl.getCfg(groupId)?.monster ?? []).keys()];
  const left = slots.map((slot) => health[slot] ?? WHOLE);
  const red = makeMonstersInitParamsFromGroup(ids, groupId)
    .map((unit) => ({ ...unit, health: left[unit.pos] ?? WHOLE }))
    .map((unit): ActorInitParams => (attributes ? withAttributes(unit, attributes) : unit))
    .filter((unit) => unit.health !== 0);
  const lineup = {
    red,
    blue: players.map((player) =>
      makePlayerInitParams(ids, player.data).map((unit) => raised(unit, raises?.(player) ?? [])),
    ),
  };
  const seed = chance.int(1, 1_000_000);
  const isWatched = players.some(({ isResident }) => !isResident);
  const fightBy = (turn: number) =>
    computeFight(
      {
        ...lineup,
        rules: (combat, team) => {
          const most = rounds ?? combat.roundMax;
          combat.roundMax = team < players.length - 1 ? Math.min(most, turn) : most;
        },
      },
      seed,
    );
  const isShared = isWatched && !rounds && players.length > 1;
  const turns = isShared ? TURNS : [Infinity];
  let fight = fightBy(turns[0]);
  for (let at = 1; !fight.isWin && at < turns.length; at++) fight = fightBy(turns[at]);
  const { isWin, statistics, result } = fight;
  const last = statistics.at(-1)?.red ?? [];
  for (const unit of red) {
    const { lastHP = 0, maxHP = 1 } = last.find(({ uid }) => uid === unit.uid) ?? {};
    left[unit.pos] = isWin ? 0 : Math.ceil((Math.max(lastHP, 0) * WHOLE) / maxHP);
  }
  return {
    isWin,
    health: left,
    damage: statistics.map(({ blue }) => blue.reduce((sum, { damage }) => sum + damage, 0)),
    fightGuid: isWatched
      ? keepFightRecord(server, FightRecordType.GuildWorld, {
          ...result,
          roundMax: rounds,
          statistics: statistics.map(({ blue, red }) => ({
            blue: blue.map(sum),
            red: red.map(sum),
          })),
        })
      : "",
  };
}

const sum = ({ uid, lastHP, maxHP, damage, beDamage, heal, summoner }: UnitSum): UnitSum => ({
  ...{ uid, lastHP, maxHP, damage, beDamage, heal, summoner },
});

/** "ATK_MULTI" and "ATK_MULTI_TEAM" raise "ATK"; what has no "MULTI" is added. */
export function raised(unit: ActorInitParams, raises: readonly AttrPair[]): ActorInitParams {
  if (raises.length === 0 || !("props" in unit) || !unit.props) return unit;
  const props = Array.isArray(unit.props) ? Object.fromEntries(unit.props) : { ...unit.props };
  for (const [key, value] of raises) {
    const name = key.replace(/_MULTI(_TEAM)?$/, "");
    const held = props[name] ?? 0;
    props[name] = name === key ? held + value : Math.floor(held * (1 + value / WHOLE));
  }
  return { ...unit, props } as ActorInitParams;
}

function withAttributes(unit: ActorInitParams, attributes: AttrMap): ActorInitParams {
  const row = unit.type === ActorType.Monster ? VQMonsterTbl.getCfg(unit.cfgID) : undefined;
  if (unit.type !== ActorType.Monster || !row) return unit;
  const props = { ...Object.fromEntries(getMonsterProps(unit, row)), ...attributes };
  const plain = { attrAdj: WHOLE, extraAttID: 0, uniqueAttID: 0 };
  return { ...unit, ...plain, statSource: MonsterStatSource.FromCustom, props };
}
