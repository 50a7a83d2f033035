/** What lies along the chapters: their objectives, the areas' trials and gifts, and the notes. */
import { type AreaProgress, eCmdType, toJson } from "../../../client/message/commands";
import { ChapterAction, eRankType, FunctionOpenType } from "../../../client/message/enums";
import type { InventoryAddGS2C } from "../../../client/message/game/Inventory";
import { VQ_AreaData, VQ_ChapterMsg } from "../../../client/message/vq/VQExploreChapterGS2C";
import {
  AreaAction,
  giftsOf,
  trialProgress,
  WEEKLY,
} from "../../../client/src/module/VQArea/rules";
import {
  areTasksClaimed,
  NoteAction,
  NoteTaskState,
  noteTaskState,
  tasksOf,
} from "../../../client/src/module/VQDigTomb/rules";
import { goalEventOf, isAreaBossBeaten } from "../../../client/src/module/VQMap/rules";
import {
  conditionProgress,
  furthestExploreEvent,
  isMet,
  VQAreaGiftTbl,
  VQAreaTaskTbl,
  VQAreaTbl,
  VQChapterObjectiveTbl,
  VQMojinNoteAreaTbl,
} from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import { sell } from "../../orders";
import type { Player } from "../../Player";
import { buy, grant, requireFunction, standingOf } from "../../players";
import { Refused, refuse } from "../../refuse";
import { playerState } from "../../state";
import { onRanking } from "../rankings";

/**
 * trials lists the ids already claimed; gifts counts purchases by gift id.
 */
const progressOf = playerState("areas", (): AreaProgress => ({ trials: [], gifts: {} }));

export function areas(server: GameServer): void {
  // The ranking is by the furthest explore event a player has reached.
  onRanking(server, eRankType.areaPeak, ({ seen }) => furthestExploreEvent(seen));

  server.onNewDay((player, isNewWeek) => {
    // Only gifts with a weekly limit start over, so ordinary days change nothing.
    if (!isNewWeek) return;
    const { gifts } = progressOf(player);
    // Object keys are strings, so they are turned into numbers for the table. Deleting an entry
    // makes its count 0 again.
    for (const id of Object.keys(gifts))
      if (VQAreaGiftTbl.getCfg(Number(id))?.limit_type === WEEKLY) delete gifts[id];
    player.push(eCmdType.area_3, { texts: [toJson(progressOf(player))] });
  });

  sell(server, (player, product) => {
    const gift = giftsOf(0).find((row) => row.recharge_id === product.id);
    // Undefined says that the product is not one of these gifts.
    if (!gift) return undefined;
    const { gifts } = progressOf(player);
    const bought = gifts[gift.id] ?? 0;
    // Looks for the area that leads to this one. An area without one before it is open from the
    // start.
    const before = VQAreaTbl.getCfgByNext(gift.area);
    const isReached = !before || isAreaBossBeaten(player.data, before.id);
    // A used-up limit is named before a closed area, if both apply.
    return {
      refusal: bought >= gift.limit_num ? Refused.SoldOut : isReached ? undefined : Refused.NotOpen,
      // Counts the purchase and shows the client the new progress. The reward is returned, not
      // granted here.
      deliver() {
        gifts[gift.id] = bought + 1;
        player.push(eCmdType.area_3, { texts: [toJson(progressOf(player))] });
        return gift.reward;
      },
    };
  });

  server.onCommand(eCmdType.area_3, (player, [action, id]) => {
    // Filled only by the actions that bring gains. Moving on sends the area instead, and selecting
    // only checks that the area exists.
    let inv: InventoryAddGS2C | undefined;
    if (action === AreaAction.ClaimTrial) inv = claimTrial(player, id);
    else if (action === AreaAction.BuyGift) inv = buyGift(player, id);
    else if (action === AreaAction.MoveOn)
      player.send(VQ_AreaData.with({ areaId: requireReached(player, id) }));
    else if (action !== AreaAction.Select || !VQAreaTbl.getCfg(id)) refuse(Refused.BadRequest);
    if (inv) player.send(inv);
    // Read after the action, so the reply already holds the new claim or purchase.
    return { texts: [toJson(progressOf(player))] };
  });

  server.onRecord(VQ_ChapterMsg, (player, { type, val }) => {
    const row = VQChapterObjectiveTbl.getCfg(val);
    const { coArr } = player.data.vq_exploreChapterData;
    // An unknown objective and a wrong action are refused alike, and only then is the row used.
    if (!row || type !== ChapterAction.Claim) refuse(Refused.BadRequest);
    if (coArr.includes(val)) refuse(Refused.AlreadyClaimed);
    // The goal is met once the furthest event is at or beyond it: a goal of 120 is met at 120 or
    // 135, not at 119.
    if (furthestExploreEvent(player.data) < goalEventOf(row)) refuse(Refused.ConditionUnmet);
    coArr.push(val);
    player.send(grant(player, row.reword));
    player.send(VQ_ChapterMsg.with({ type, val }));
  });

  // taskId only matters for claiming a task; left out, it is 0 and is echoed so.
  server.onCommand(eCmdType.mojinNote, (player, [action, areaId, taskId = 0]) => {
    requireFunction(player, FunctionOpenType.MojinNote, server.now);
    const area = VQMojinNoteAreaTbl.getCfg(areaId) ?? refuse(Refused.BadRequest);
    const inv =
      action === NoteAction.Task
        ? claimNoteTask(player, area, taskId)
        : claimNoteArea(player, area);
    // The note is written out after the claim, so the client sees it as taken.
    return {
      numbers: [action, areaId, taskId],
      texts: [toJson(player.data.moJinNote), toJson(inv)],
    };
  });
}

/**
 * Gives the id back, so the check can stand right where the id is needed. The first area has none
 * before it and passes; the others need the boss of the area before to be beaten.
 */
function requireReached({ data }: Player, areaId: number): number {
  if (!VQAreaTbl.getCfg(areaId)) refuse(Refused.BadRequest);
  const before = VQAreaTbl.getCfgByNext(areaId);
  if (before && !isAreaBossBeaten(data, before.id)) refuse(Refused.NotOpen);
  return areaId;
}

function claimTrial(player: Player, id: number): InventoryAddGS2C {
  const trial = VQAreaTaskTbl.getCfg(id) ?? refuse(Refused.BadRequest);
  const { trials } = progressOf(player);
  requireReached(player, trial.area);
  if (trials.includes(id)) refuse(Refused.AlreadyClaimed);
  // trialProgress chooses the condition and asks back through this function, which adds the
  // player's data and standing.
  const progress = trialProgress(trial, (...asked) =>
    conditionProgress(player.data, ...asked, standingOf(player)),
  );
  if (!isMet(progress)) refuse(Refused.ConditionUnmet);
  // Noted before the reward is granted; the check above then turns down a second claim.
  trials.push(id);
  return grant(player, trial.reward);
}

function buyGift(player: Player, id: number): InventoryAddGS2C {
  const gift = giftsOf(0).find((row) => row.id === id) ?? refuse(Refused.BadRequest);
  // Gifts with a recharge id go through the sell handler above and cannot be had for items here.
  if (gift.recharge_id) refuse(Refused.BadRequest);
  const { gifts } = progressOf(player);
  const bought = gifts[id] ?? 0;
  requireReached(player, gift.area);
  // With a limit of 3 and 2 bought, this purchase passes and makes 3; the next is refused.
  if (bought >= gift.limit_num) refuse(Refused.PurchaseLimit);
  // A gift without a cost is free. The count rises only after buy has returned, so a failed
  // purchase does not use up the limit.
  const inv = buy(player, gift.cost ?? [], gift.reward);
  gifts[id] = bought + 1;
  return inv;
}

function claimNoteTask(player: Player, area: VQMojinNoteAreaTbl, taskId: number): InventoryAddGS2C {
  // Searched only among this area's tasks, so a task id from another area is refused.
  const task = tasksOf(area).find(({ id }) => id === taskId) ?? refuse(Refused.BadRequest);
  // Two refusals tell the client apart what is wrong: already taken, or not finished yet. Any
  // other state may be claimed.
  const state = noteTaskState(player.data, task);
  if (state === NoteTaskState.Claimed) refuse(Refused.AlreadyClaimed);
  if (state === NoteTaskState.Running) refuse(Refused.ConditionUnmet);
  player.data.moJinNote.taskArr.push(taskId);
  return grant(player, task.reward);
}

function claimNoteArea(player: Player, area: VQMojinNoteAreaTbl): InventoryAddGS2C {
  const { areaArr } = player.data.moJinNote;
  if (areaArr.includes(area.id)) refuse(Refused.AlreadyClaimed);
  // The area's own reward waits until each of its tasks is claimed, not merely finished.
  if (!areTasksClaimed(player.data, area)) refuse(Refused.ConditionUnmet);
  areaArr.push(area.id);
  return grant(player, area.reward);
}
