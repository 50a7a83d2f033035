/** What a member learns from the others: attributes of his own, which he keeps. */
import {
  GuildMasterLevel,
  GuildMasterUpgradeMsg,
  type UserGuildMasterData,
} from "../../client/message/game/GuildMasterMsg";
import {
  MASTERY_TYPES,
  masteryLevel,
  nextSkill,
  skillProps,
  whyNoLesson,
} from "../../client/src/module/VQGuildMaster/rules";
import { sumProps } from "../../client/src/module/VQProp/attributes";
import { VQGuildMasterTbl } from "../../client/src/tbl";
import type { GameServer } from "../GameServer";
import { guildOf, onMemberJoin, requireGuild } from "../guilds";
import { pay } from "../players";
import type { Player } from "../Player";
import { Refused, refuse, refuseIf } from "../refuse";
import { onGrowth } from "../residents/growth";
import { setGuildProps } from "./guild/attributes";

/** By level: so many lessons has a resident taken of each type. */
const LEVELS_A_LESSON = 4;

/**
 * Players buy one level at a time by command, while residents get theirs from learn when they grow
 * or join. Both ways write through setLevel and then refresh the attributes.
 */
export function guildMastery(server: GameServer): void {
  onGrowth(server, learn);
  onMemberJoin(server, learn);
  server.onRecord(GuildMasterUpgradeMsg, (player, { guildMasterId }) => {
    requireGuild(player);
    const { userGuildMasterData: held, shipGrade } = player.data;
    const row = VQGuildMasterTbl.getCfg(guildMasterId) ?? refuse(Refused.BadRequest);
    // The level being bought, one above the present one. whyNoLesson gets the present one, hence
    // the level - 1.
    const level = masteryLevel(held, row.id) + 1;
    refuseIf(whyNoLesson(row, level - 1, shipGrade));
    // Compared by identity: nextSkill has to return the table's own row object, not a copy.
    if (nextSkill(held, row.type) !== row) refuse(Refused.ConditionUnmet);
    player.send(pay(player, row.cost));
    setLevel(held, row.id, level);
    refreshProps(player);
    player.send(GuildMasterUpgradeMsg.with({ guildMasterId: row.id, level }));
  });
}

/**
 * Works out the levels from shipGrade afresh and sets them outright, so running it again at the
 * same grade changes nothing.
 */
function learn(member: Player): void {
  if (!member.isResident || !guildOf(member)) return;
  const { userGuildMasterData: held, shipGrade } = member.data;
  for (const type of MASTERY_TYPES) {
    // Each type has its own lessons, spent on its skills in table order. Grade 50 gives 12: with
    // three open skills of at most 5 levels, they get 5, 5 and 2. A skill whose firstlevel is
    // above the grade takes none and leaves them for the next.
    let left = Math.floor(shipGrade / LEVELS_A_LESSON);
    for (const { id, maxlevel, firstlevel } of VQGuildMasterTbl.getCfgArrByType(type)) {
      const level = shipGrade < firstlevel ? 0 : Math.min(left, maxlevel);
      left -= level;
      if (level > 0) setLevel(held, id, level);
    }
  }
  refreshProps(member);
}

/**
 * Changes the player's own list in place, and adds an entry only for a skill that has none yet.
 */
function setLevel(
  { guildMasterLevelList: list }: UserGuildMasterData,
  guildMasterId: number,
  level: number,
): void {
  const entry = list.find((one) => one.guildMasterId === guildMasterId);
  if (entry) entry.level = level;
  else list.push(Object.assign(new GuildMasterLevel(), { guildMasterId, level }));
}

/**
 * Sums the whole list anew instead of adding the latest gain, so it must run after the levels are
 * set.
 */
function refreshProps(player: Player): void {
  const learned = player.data.userGuildMasterData.guildMasterLevelList.map((one) => {
    const row = VQGuildMasterTbl.getCfg(one.guildMasterId);
    return row && skillProps(row, one.level);
  });
  setGuildProps(player, "mastery", sumProps(learned));
}
