/** What a march to the sandworm comes to. */
import { eRankType } from "../../../client/message/enums";
import { HERO_ID } from "../../../client/message/lineup";
import type { unionSLGEvent } from "../../../client/message/vq/unionWorld";
import { monsterOf } from "../../../client/src/module/VQGuildWorld/rules/targets";
import { blessed, Blessing } from "../../../client/src/module/VQGuildWorldBoss/rules";
import { VQGuildWorldBossSettingTbl, VQPetTbl } from "../../../client/src/tbl";
import type { Guild } from "../../guilds";
import type { Player } from "../../Player";
import { fightTogether, report } from "../guildWorld";
import { worldOf } from "../guildWorld/state";
import { addScore } from "../rankings";
import { beat } from "./drums";
import { hourOf, hunterOf, wormOf } from "./state";

/**
 * It is soothed for so many rounds: no damage is too much for it, and it only turns over, harming nobody.
 * In every mood the same marches count for as much.
 */
const WORM = { rounds: 12, attributes: { HP: 2_000_000_000, ATK: 1, DEF: 0 } };
/** A resident's day with it comes to such a share of his power, as a player's three marches do. */
const RESIDENT_HARM = 0.5;
/** One resident in so many beats a drum as he sets out. */
const DRUMMERS = 4;

export function hunt(players: Player[], event: unionSLGEvent, guild: Guild): void {
  const row = monsterOf(event, guild.data.level);
  if (!row) return;
  const { effects } = wormOf(guild);
  const battle = fightTogether(players, row.monstergroup, {
    ...WORM,
    raises: (player) => [...effects, ...hunterOf(player).effects],
  });
  const element = elementOf(players[0], event, guild);
  const pets = players.flatMap(petTypes);
  const damages = players.map((_, at) => blessed(battle.damage[at] ?? 0, element, pets));
  const { guid, point, type, cfgid: cfgID } = event;
  const told = {
    ...{ eventGuid: guid, point, type, cfgID, mowuId: row.id, isWin: true, damages },
    ...{ fightGuid: battle.fightGuid, usernames: players.map(({ username }) => username) },
  };
  players.forEach((player, at) => {
    land(player, guild, damages[at]);
    hunterOf(player).own.hitNum--;
    const [unit = 1, points = 0] = VQGuildWorldBossSettingTbl.getCfg(1)?.point ?? [];
    addScore(player, eRankType.explorerScoreRank, Math.floor(damages[at] / unit) * points);
    const isCaptain = players.length > 1 && at === 0;
    const goods = players.length > 1 ? row.join_reward : row.reward;
    report(player, {
      ...told,
      reward: [...(goods ?? []), ...((isCaptain && row.lead_reward) || [])],
    });
  });
}

function land(player: Player, guild: Guild, harm: number): void {
  const hunter = hunterOf(player);
  if (hunter.guildId !== guild.id) hunter.elsewhere = hunter.own.harm;
  hunter.guildId = guild.id;
  hunter.own.harm += harm;
  wormOf(guild).damage += harm;
}

/** Of the rally that he leads there. */
function elementOf({ username }: Player, { guid }: unionSLGEvent, guild: Guild): Blessing {
  const rally = Object.values(worldOf(guild).rallies).find(
    ({ tagGuid, massUsername }) => tagGuid === guid && massUsername === username,
  );
  return rally?.recommendAttr ?? Blessing.None;
}

const petTypes = ({ data }: Player): number[] =>
  data.deputyData.deputyPosArr.flatMap(({ deputy }) =>
    deputy.id === HERO_ID ? [] : (VQPetTbl.getCfg(deputy.cfgId)?.type ?? []),
  );

export const residentHarm = ({ seen }: Player): number =>
  Math.round(seen.combatPower * RESIDENT_HARM);

/** Each resident has his minute of the hour, also while nobody looks. Whether somebody went. */
export function residentsHunt(guild: Guild): boolean {
  const { server } = guild;
  const hour = hourOf(guild);
  if (server.settings.idleResidents || !hour || hour.startTime > server.now) return false;
  const residents = guild.members.filter(({ isResident }) => isResident);
  const each = (hour.endTime - hour.startTime) / (residents.length + 1);
  const due = residents.filter(
    (one, at) => hunterOf(one).guildId === "" && hour.startTime + (at + 1) * each <= server.now,
  );
  for (const resident of due) {
    if (residents.indexOf(resident) % DRUMMERS === 0) beat(resident, guild);
    land(resident, guild, Math.round(residentHarm(resident) * server.chance.between(0.8, 1.2)));
  }
  return due.length > 0;
}
