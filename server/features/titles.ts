/*
 * Carries a player's title level: he claims the tasks of his level, rises one level at a time, and
 * takes or buys what the levels he has reached offer. Requests are checked against his own data
 * before anything is marked or handed out, and what he has taken is noted in his record, which is
 * then sent back. Packs for money take a separate road through the orders, but are noted and
 * counted as the others are. The preview of the next level works without changing the player.
 */
import { eCmdType, toJson } from "../../client/message/commands";
import {
  enumInvZ7Z8Str,
  enumStatus,
  FunctionOpenType,
  PlayerAction,
  PowerPreviewKind,
  ServerCounter,
} from "../../client/message/enums";
import {
  CombatChgPreviewC2GS,
  CombatChgPreviewGS2C,
  CombatItem,
} from "../../client/message/game/GCommonMsg";
import type { InventoryAddGS2C } from "../../client/message/game/Inventory";
import {
  GetPlayerLevelTaskC2GS,
  type NewTaskData,
  PlayerMsg,
  VQ_OnePLData,
} from "../../client/message/game/PlayerLevelMsg";
import { UserDataGS2C } from "../../client/message/game/UserDataGS2C";
import {
  arrivalState,
  GiftBuyState,
  giftState,
  LevelClaim,
  levelRecord,
  levelTaskState,
  noteTaken,
  UNLOCK_HOUR,
} from "../../client/src/module/VQPlayerLevel/rules";
import { recalculate } from "../../client/src/module/VQProp/growthLines";
import {
  type ItemPair,
  VQPlayerlevelGiftTbl,
  VQPlayerlevelTaskTbl,
  VQPlayerLevelTbl,
  VQTaskTbl,
} from "../../client/src/tbl";
import { dayNumber, timeOfDay } from "../../client/src/utils/calendar";
import type { CommandHandler, GameServer } from "../GameServer";
import { sell } from "../orders";
import type { Player } from "../Player";
import {
  buy,
  count,
  giveTitleTasks,
  grant,
  growthOf,
  refreshPower,
  refreshTasks,
  requireClaimable,
  requireFunction,
  sync,
} from "../players";
import { Refused, refuse } from "../refuse";
import { broadcast } from "./chat/lines";

/** A row of `VQNotice`. */
const RISEN_NOTICE = 1300;

/** The titles: their tasks, the rise from one to the next, and what each has to take. */
export function titles(server: GameServer): void {
  // A product that belongs to no pack gives undefined, so it is not claimed here. For a pack, the
  // state is read when the order is asked about, and deliver does the noting and counting that
  // playerlevel_2 and take do for packs without a recharge_id.
  sell(server, (player, product) => {
    const gift = VQPlayerlevelGiftTbl.getAllCfg().find((row) => row.recharge_id === product.id);
    if (!gift) return undefined;
    const { data } = player;
    const state = giftState(data, gift);
    return {
      refusal:
        state === GiftBuyState.Locked
          ? Refused.TitleTooLow
          : state === GiftBuyState.SoldOut
            ? Refused.SoldOut
            : undefined,
      deliver() {
        noteTaken(data, gift.unlock_level, LevelClaim.Gift, gift.id);
        player.send(levelRecord(data.playerData, gift.unlock_level));
        count(player, ServerCounter.GiftPacks);
        return gift.reward;
      },
    };
  });

  server.onRecord(GetPlayerLevelTaskC2GS, getPlayerLevelTask);
  server.onRecord(PlayerMsg, playerMsg);
  server.onRecord(CombatChgPreviewC2GS, combatChgPreview);
  server.onCommand(eCmdType.playerlevel_2, playerlevel_2);
  server.onCommand(eCmdType.playerlevel_3, playerlevel_3);
}

function getPlayerLevelTask(
  player: Player,
  { cfgId, index, invZ7Z8Str }: GetPlayerLevelTaskC2GS,
): void {
  const { taskArr } = player.data.playerData;
  // Together the two tests demand as many places as ids, and no place twice. For two ids, the
  // places [0, 0] fail on the set's size of 1, and [0, 1, 1] pass that but fail on the length of
  // 3.
  if (cfgId.length === 0 || new Set(index).size !== cfgId.length || index.length > cfgId.length)
    refuse(Refused.BadRequest);
  // Each place must still hold the task that the client names for it. A list that has changed
  // since the client last saw it is refused as outdated, rather than paying for another task.
  const tasks = index.map((at, k) =>
    taskArr.at(at)?.curId === cfgId[k] ? taskArr[at] : refuse(Refused.Outdated),
  );
  // It is all or nothing: one claimed or unfinished task refuses the whole request before claim
  // has marked any.
  if (tasks.some(isClaimed)) refuse(Refused.AlreadyClaimed);
  if (!tasks.every(isDone)) refuse(Refused.ConditionUnmet);
  player.send(grant(player, claim(tasks), invZ7Z8Str));
  sync(player, "playerData");
}

function playerMsg(player: Player, request: PlayerMsg): void {
  const { server } = player;
  const { data } = player;
  if (request.type !== PlayerAction.LevelUp) refuse(Refused.BadRequest);
  requireFunction(player, FunctionOpenType.PlayerLv, server.now);
  // The client names the title it is rising from, so a request sent twice raises him once. After a
  // rise from 4 to 5, a second request with 4 no longer matches.
  if (request.val !== data.cLv) refuse(Refused.Outdated);
  const next = VQPlayerLevelTbl.getCfg(data.cLv + 1) ?? refuse(Refused.TopLevel);
  const day = dayNumber(data.svrOpenTime, server.now, timeOfDay(UNLOCK_HOUR));
  if (day < next.unlock_time) refuse(Refused.TooEarly);
  // Claimed tasks are left out, and the finished ones need not be claimed first: their rewards are
  // paid with the rise. If nothing is unclaimed, the test passes and no task rewards are added.
  const unclaimed = data.playerData.taskArr.filter((task) => !isClaimed(task));
  if (!unclaimed.every(isDone)) refuse(Refused.ConditionUnmet);
  // The argument is worked out first, so the old tasks are marked and their rewards collected
  // before promote changes the level and gives out new tasks.
  promote(player, next, claim(unclaimed));
  player.send(request);
}

function combatChgPreview(player: Player, { combatChgType }: CombatChgPreviewC2GS): void {
  if (combatChgType !== PowerPreviewKind.NextTitleLevel) refuse(Refused.BadRequest);
  player.send(previewOf(player));
}

const playerlevel_2: CommandHandler<eCmdType.playerlevel_2> = (player, [kind, level, id]) => {
  requireFunction(player, FunctionOpenType.PlayerLv, player.server.now);
  const title = VQPlayerLevelTbl.getCfg(level) ?? refuse(Refused.BadRequest);
  // Lower titles are allowed on purpose of this test: only levels above his own are refused, so
  // what he left behind can still be taken.
  if (level > player.data.cLv) refuse(Refused.TitleTooLow);
  // A refusal inside take ends the request here, so nothing is noted as taken unless it was handed
  // out.
  const inv = take(player, title, kind, id);
  noteTaken(player.data, level, kind, id);
  player.send(levelRecord(player.data.playerData, level));
  return { numbers: [kind, level, id], texts: [toJson(inv)] };
};

const playerlevel_3: CommandHandler<eCmdType.playerlevel_3> = (player, [, cLv]) => {
  const { data } = player;
  if (!VQPlayerLevelTbl.getCfg(cLv)) refuse(Refused.BadRequest);
  // A title above his own is not refused: the answer is a record that carries just the level asked
  // for.
  player.send(cLv > data.cLv ? VQ_OnePLData.with({ cLv }) : levelRecord(data.playerData, cLv));
  return {};
};

function isClaimed({ status }: NewTaskData): boolean {
  return status === enumStatus.yilingqu;
}

/** A task that the sheet no longer has must not bar the way. */
function isDone({ status, curId }: NewTaskData): boolean {
  return status === enumStatus.kelingqu || !VQTaskTbl.getCfg(curId);
}

/**
 * Writes into the task objects that it is given, which are the player's own, so the caller has to
 * sync playerData afterwards. A task without a row in the sheet is marked too, but adds no reward.
 */
function claim(tasks: NewTaskData[]): ItemPair[] {
  for (const task of tasks) task.status = enumStatus.yilingqu;
  return tasks.flatMap(({ curId }) => VQTaskTbl.getCfg(curId)?.reward ?? []);
}

/** The reward goes last: the client shows it with the new title and power. */
function promote(player: Player, next: VQPlayerLevelTbl, taskRewards: ItemPair[]): void {
  // The level is written first because the helpers below are handed only the player, and have to
  // find the new title in his data.
  player.data.cLv = next.player_lv;
  broadcast(player.server, RISEN_NOTICE, player.data.nickname, next.lv_name);
  // The arrival reward is paid at the end of this method, so it is noted here, as playerlevel_2
  // notes one that is fetched by hand.
  noteTaken(player.data, next.player_lv, LevelClaim.Arrival);
  giveTitleTasks(player);
  sync(player, "cLv", "playerData");
  refreshPower(player);
  refreshTasks(player);
  growthOf(player).isDue = true;
  const rewards = [...(next.reward ?? []), ...taskRewards];
  player.send(grant(player, rewards, enumInvZ7Z8Str.playerLevelUp));
}

/** No title has a spirit or a collectible to take. */
function take(player: Player, title: VQPlayerLevelTbl, kind: number, id: number): InventoryAddGS2C {
  const { data } = player;
  if (kind === LevelClaim.Arrival && id === 0) {
    requireClaimable(arrivalState(data, title));
    return grant(player, title.reward);
  }
  // The row must belong to the title asked for. A task of level 3 asked for under level 5 fails
  // the comparison, finds no gift below either, and ends as a bad request. Unknown kinds end the
  // same way.
  const task = kind === LevelClaim.Task ? VQPlayerlevelTaskTbl.getCfg(id) : undefined;
  if (task?.level === title.player_lv) {
    requireClaimable(levelTaskState(data, task));
    return grant(player, task.reward);
  }
  const gift = kind === LevelClaim.Gift ? VQPlayerlevelGiftTbl.getCfg(id) : undefined;
  // A pack that costs money comes with its order only.
  if (gift?.unlock_level !== title.player_lv || gift.recharge_id) refuse(Refused.BadRequest);
  if (giftState(data, gift) !== GiftBuyState.CanBuy) refuse(Refused.PurchaseLimit);
  const inv = buy(player, gift.cost, gift.reward);
  count(player, ServerCounter.GiftPacks);
  return inv;
}

/** Worked out on a copy: the count writes into the record and its pets. */
function previewOf({ data }: Player): CombatChgPreviewGS2C {
  const risen = new UserDataGS2C().copydata(data);
  // At the highest title there is no next one, so the preview is worked out for the level he has.
  risen.cLv = Math.min(data.cLv + 1, VQPlayerLevelTbl.maxLevel);
  recalculate(risen);
  // The power is the new total, not the gain, and the properties carry new values too. If one goes
  // from 100 to 120 and another stays at 50, only the first is listed, with 120.
  return CombatChgPreviewGS2C.with({
    combatChgType: PowerPreviewKind.NextTitleLevel,
    combatChg: risen.combatPower,
    propArr: Object.entries(risen.propFight1)
      .filter(([key, val]) => val !== data.propFight1[key])
      .map(([key, val]) => CombatItem.with({ key, val })),
  });
}
