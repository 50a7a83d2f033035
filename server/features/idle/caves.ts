/*
 * Keeps a player's idle lines: opens them, starts those that wait, pays out what has gathered and
 * raises their level. A line stores a level, an active flag and lastTime; the waiting amount is
 * worked out from these when a request arrives, and a payout then sets lastTime anew. The opening
 * check runs on entering and again after answered requests, so a function earned during play can
 * open its line without a new login. The camp's quick purchase uses the line's level but leaves
 * its clock alone, and is limited by opData.campCount instead.
 */
import { eCmdType, toJson } from "../../../client/message/commands";
import { ServerCounter } from "../../../client/message/enums";
import {
  IdleActivateC2GS,
  IdleItem,
  IdleLevelUpC2GS,
  IdleLevelUpGS2C,
  IdleOpenGS2C,
  IdleRewardTakenC2GS,
  IdleRewardTakenGS2C,
} from "../../../client/message/game/IdleMsg";
import type { InventoryAddGS2C } from "../../../client/message/game/Inventory";
import { gatheredIn } from "../../../client/src/module/VQHangeUp/rules";
import {
  ALL_CAVES,
  FIRST_CAMP_LINE,
  isGrown,
  mainLevelOf,
  outputOf,
  timeAfterTaking,
  waitingIn,
} from "../../../client/src/module/VQHangUpCave/rules";
import { VQIdleExpTbl, VQIdleRewardLvTbl, VQIdleRewardTbl } from "../../../client/src/tbl";
import type { CommandHandler, GameServer } from "../../GameServer";
import type { Player } from "../../Player";
import { buy, count, grant, hasEarnedFunction, pay } from "../../players";
import { Refused, refuse } from "../../refuse";

const linesOf = (player: Player): IdleItem[] => player.data.idleUserData.idleList;
/**
 * Refuses instead of returning undefined, so the handlers can use the result without a check of
 * their own.
 */
const lineOf = (player: Player, id: number): IdleItem =>
  linesOf(player).find(({ idleId }) => idleId === id) ?? refuse(Refused.NotOpen);
const copies = (lines: IdleItem[]): IdleItem[] => lines.map((line) => line.copyOne());

/** The lines of the cave and the experience camp. */
export function caves(server: GameServer): void {
  server.onEnter(openLines);
  server.onAnswered((player) => player.isResident || openLines(player));
  server.onRecord(IdleActivateC2GS, idleActivate);
  server.onRecord(IdleRewardTakenC2GS, idleRewardTaken);
  server.onRecord(IdleLevelUpC2GS, idleLevelUp);
  server.onCommand(eCmdType.campFast, campFast);
}

/** The camp and the cave's first line start by themselves; the others wait to be started. */
function openLines(player: Player): void {
  const { server } = player;
  const lines = linesOf(player);
  const hasEarned = (id: number) => hasEarnedFunction(player, id, server.now);
  // Rows that already have a line drop out first, so a repeated call adds no second line for an id
  // and sends nothing. A row with a showId needs both that function and its openId earned; a row
  // without one needs openId alone.
  const opened = [...VQIdleRewardTbl.rows, ...VQIdleExpTbl.rows]
    .filter((row) => !lines.some(({ idleId }) => idleId === row.id))
    .filter((row) => (!("showId" in row) || hasEarned(row.showId)) && hasEarned(row.openId))
    .map((row) => {
      // A line that waits gets lastTime 0 as a placeholder; idleActivate replaces it with the
      // moment of the start.
      const isActive = !("order" in row) || row.order === 1;
      return IdleItem.with({
        idleId: row.id,
        level: 1,
        isActive,
        lastTime: isActive ? server.now : 0,
      });
    });
  lines.push(...opened);
  if (opened.length > 0) player.send(IdleOpenGS2C.with({ idleList: copies(opened) }));
}

/**
 * Keeps idleRewardTaken away from lines for which collect would throw or grant nothing.
 */
function hasOutput(player: Player, line: IdleItem): boolean {
  const output = outputOf(player.data, line.idleId, line.level);
  return output !== undefined && waitingIn(line, output, player.server.now) > 0;
}

function collect(player: Player, line: IdleItem): InventoryAddGS2C {
  const { server } = player;
  const output = outputOf(player.data, line.idleId, line.level);
  if (!output) throw new Error(`the idle line ${line.idleId} has no level ${line.level}`);
  // The amount has to be worked out while the line still holds its old lastTime, as the next
  // statement overwrites it.
  const amount = waitingIn(line, output, server.now);
  line.lastTime = timeAfterTaking(line.lastTime, amount, output, server.now);
  return grant(player, [[output.itemId, amount]]);
}

function idleActivate(player: Player, { idleId }: IdleActivateC2GS): void {
  const line = lineOf(player, idleId);
  // A line that is active already keeps its lastTime, so asking twice does not throw away what has
  // gathered. The reply goes out either way.
  if (!line.isActive) Object.assign(line, { isActive: true, lastTime: player.server.now });
  player.send(IdleOpenGS2C.with({ idleList: copies([line]) }));
}

function idleRewardTaken(player: Player, { idleReward }: IdleRewardTakenC2GS): void {
  // Lines with an id below FIRST_CAMP_LINE answer only to ALL_CAVES and are taken together; a camp
  // line answers only to its own id.
  const asked = linesOf(player).filter(({ idleId }) =>
    idleId < FIRST_CAMP_LINE ? idleReward === ALL_CAVES : idleReward === idleId,
  );
  // An empty line is left out rather than refused, so one cave without output does not block the
  // others.
  const lines = asked.filter((line) => hasOutput(player, line));
  if (lines.length === 0) refuse(Refused.TooEarly);
  // Runs before the copies are made, so the reply carries the new lastTime of each line.
  const itemList = lines.map((line) => collect(player, line));
  player.send(IdleRewardTakenGS2C.with({ idleList: copies(lines), itemList }));
  count(player, ServerCounter.IdleClaims);
}

function idleLevelUp(player: Player, { idleId }: IdleLevelUpC2GS): void {
  const line = lineOf(player, idleId);
  // The row of the current level holds the price of the next one; no row, or a row without a cost,
  // means the line can rise no further.
  const row = VQIdleRewardLvTbl.getCfgByType2Lv(idleId, line.level);
  if (!row?.cost?.length) refuse(Refused.TopLevel);
  if (!line.isActive || row.mainLv > mainLevelOf(player.data).mainLv)
    refuse(Refused.ConditionUnmet);
  // What has gathered is paid out at the old rate.
  const inv = [pay(player, row.cost), collect(player, line)];
  // The reply is built after this, so it shows the new level together with the lastTime that
  // collect has just set.
  line.level++;
  player.send(IdleLevelUpGS2C.with({ idleList: copies([line]), inv }));
}

/**
 * Sells the output of row.fastTime at the level of the player's line, without touching what
 * gathers there. All camp lines share campCount, which is compared with the limit of the row asked
 * for and goes back to 0 on a new day.
 */
const campFast: CommandHandler<eCmdType.campFast> = (player, [id]) => {
  const { opData } = player.data;
  const row = VQIdleExpTbl.getCfg(id) ?? refuse(Refused.BadRequest);
  const output = outputOf(player.data, id, lineOf(player, id).level) ?? refuse(Refused.BadRequest);
  if (isGrown(player.data)) refuse(Refused.TopLevel);
  if (opData.campCount >= row.fast) refuse(Refused.NoTimesLeft);
  const inv = buy(player, row.fastCost, [
    [output.itemId, gatheredIn(row.fastTime, output.spawnPerHour)],
  ]);
  // Counted after buy, so a purchase that is refused uses up no turn.
  opData.campCount++;
  player.send(opData.copyOne());
  return { texts: [toJson(inv)] };
};
