/*
 * Runs ladders of levels on the server, keeping one record per level type with the entries used
 * today and the last level won. Fights and sweeps pass the same gate, requireEntry, and book their
 * entry through enter: a sweep at once, a fight only when it is settled as won. The player's
 * records are pushed in full when he enters, when a new day empties the day counts, and after each
 * win or sweep.
 */
import { eCmdType, toJson } from "../../client/message/commands";
import { eTeamtype, ServerCounter } from "../../client/message/enums";
import { DailyLevelQuickFightC2GS } from "../../client/message/game/PlayModeMsg";
import type { DailyLevelRecord } from "../../client/message/vq/playModeData";
import { DailyLevelState, stateOfLevel } from "../../client/src/module/VQDailyLevel/rules";
import { VQDailyLevelSettingTbl, VQDailyLevelTbl } from "../../client/src/tbl";
import type { GameServer } from "../GameServer";
import type { Player } from "../Player";
import { count, grant, requireFunction } from "../players";
import { Refused, refuse } from "../refuse";
import { playerState } from "../state";
import { againstGroup, onServerFight, openFight } from "./fights";

/** By kind. */
const recordsOf = playerState("dailyLevels", () => ({}) as Record<string, DailyLevelRecord>);

/** Ladders of levels, a few entries a day each: a new level is fought, a beaten one may be swept. */
export function dailyLevels(server: GameServer): void {
  const send = (player: Player) =>
    player.push(eCmdType.dailyLevelData, { texts: [toJson(recordsOf(player))] });
  server.onEnter(send);
  server.onNewDay((player) => {
    for (const record of Object.values(recordsOf(player))) record.dayCount = 0;
    send(player);
  });

  onServerFight(server, eTeamtype.dailyLevel, (player, { row }) => {
    const level = VQDailyLevelTbl.getCfg(row) ?? refuse(Refused.BadRequest);
    requireEntry(player, level, [DailyLevelState.Challenge, DailyLevelState.Both]);
    return {
      fight: againstGroup(player, level.monsterGroup),
      // A lost fight is no entry.
      settle({ isWin, isOfToday }) {
        if (!isWin) return;
        // With isOfToday false the win still sets cleared and pays its reward, but takes none of
        // the present day's entries.
        enter(player, level, isOfToday).cleared = level.id;
        send(player);
        return { reward: grant(player, level.reward) };
      },
    };
  });

  server.onRecord(DailyLevelQuickFightC2GS, (player, request) => {
    const level = VQDailyLevelTbl.getCfg(request.cfgId) ?? refuse(Refused.BadRequest);
    if (level.type !== request.type) refuse(Refused.BadRequest);
    requireEntry(player, level, [DailyLevelState.Sweep]);
    enter(player, level);
    player.send(grant(player, level.sweep_reward));
    send(player);
    player.send(request);
  });
}

function requireEntry(
  player: Player,
  level: VQDailyLevelTbl,
  states: readonly DailyLevelState[],
): void {
  const setting = VQDailyLevelSettingTbl.getCfg(level.type) ?? refuse(Refused.BadRequest);
  requireFunction(player, setting.funid, player.server.now);
  const record = recordsOf(player)[level.type];
  // A sweep leaves the entry that a fight is on for.
  const fought = VQDailyLevelTbl.getCfg(openFight(player, eTeamtype.dailyLevel)?.row ?? 0);
  // Is 1 only for a sweep while a fight of the same type is open. With a ceiling of 3 and a
  // dayCount of 2, the sweep sees 2 + 1 and is refused, so the open fight can still book the third
  // entry when it is won.
  const held = Number(states.includes(DailyLevelState.Sweep) && fought?.type === level.type);
  if (!states.includes(stateOfLevel(level, record, player.data.cLv)))
    refuse(Refused.ConditionUnmet);
  if ((record?.dayCount ?? 0) + held >= VQDailyLevelSettingTbl.getMaxCount(setting))
    refuse(Refused.NoTimesLeft);
}

/**
 * Makes the type's record on its first entry and returns the stored object itself, so that a
 * caller can set cleared on it. The server counter rises even when the day's count does not.
 */
function enter(player: Player, { type }: VQDailyLevelTbl, isOfToday = true): DailyLevelRecord {
  const record = (recordsOf(player)[type] ??= { dayCount: 0, cleared: 0 });
  if (isOfToday) record.dayCount++;
  count(player, ServerCounter.DailyLevels);
  return record;
}
