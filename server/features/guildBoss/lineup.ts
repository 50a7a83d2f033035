/** The fight of a team against its guild's boss, and what it has done to him. */
import { ActorType, eUnionBossStatue } from "../../../client/message/enums";
import { Camps, IDAllocator, setPowerSupOn } from "../../../client/src/module/combat/logic";
import {
  makeCustomMonsterInitParams,
  makePlayerInitParams,
} from "../../../client/src/module/combat/world";
import { killBonus } from "../../../client/src/module/VQGuildBoss/rules";
import { WHOLE } from "../../../client/src/module/VQProp/attributes";
import { VQMonsterGroupTbl } from "../../../client/src/tbl";
import type { Guild } from "../../guilds";
import type { Player } from "../../Player";
import type { ComputedFight, Lineup } from "../fights";
import { lairOf, rowOf, settings } from "./lair";

/** A weak boss takes so much more damage, in ten-thousandths. */
const WEAKNESS = 3000;
/** In the middle of the front. */
const BOSS_PLACE = 0;

export function lineupOf(
  guild: Guild,
  fighters: readonly Player[],
  boss = lairOf(guild).boss,
): Lineup {
  const row = rowOf(guild, boss);
  const { curHp, maxHp, curProps, statue, killCount } = boss;
  const more = killBonus(row, killCount) * 100 + (statue === eUnionBossStatue.weak ? WEAKNESS : 0);
  const props = { ...row.attribute, ...curProps, HP: maxHp };

  const ids = new IDAllocator();
  const monster = VQMonsterGroupTbl.getCfg(row.monsterPool[0])?.monster.find(Boolean);
  const unit = makeCustomMonsterInitParams(ids, BOSS_PLACE, monster ?? row.showmonster, props);
  return {
    red: [{ ...unit, type: ActorType.GuildBoss }],
    blue: fighters.map(({ data }) => makePlayerInitParams(ids, data)),
    rules(combat, team) {
      combat.roundMax = settings().guildbossround;
      setPowerSupOn(combat, Camps.Blue, 1 + more / WHOLE);
      const power = combat.units.find(({ id }) => id === unit.uid)?.power;
      if (team === 0 && power) power.hp = curHp;
    },
  };
}

/** All that he has taken, also what he has healed since. His helpers' wounds are their own. */
export const harmOf = ({ result, statistics }: ComputedFight): number => {
  const boss = result.redUnits[0]?.uid;
  return statistics
    .flatMap(({ red }) => red)
    .reduce((sum, { uid, beDamage }) => (uid === boss ? sum + beDamage : sum), 0);
};
