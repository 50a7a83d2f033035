/*
 * Runs the mine cart activity: a player pays for row after row of carts, gets the loads they
 * bring, and moves on to the next layer when the table says so. What the client sees lies in the
 * player's record, while the run's id and the layer's event count stay in a server state beside
 * it. Requests from the client pass through `requireOpen`, which resets both for a new run before
 * anything is read or paid. Goals and shop purchases work on the same record.
 */
import {
  ActivityMineCarLayerData,
  ActivityMineCarNextLayerC2GS,
  ActivityMineCarRandomLayerC2GS,
  ActivityMineCarRandomLayerGS2C,
  ActivityMineCarShopBuyC2GS,
  ActivityMineCarStandardRewardC2GS,
  ActivityMineCarStandardRewardGS2C,
} from "../../../client/message/game/ActivityMineCarMsg";
import {
  CARTS,
  isGoalReached,
  MineCarEvent,
  nextCarOf,
  runIn,
} from "../../../client/src/module/VQMiracleMine/rules";
import { loadsOf } from "../../../client/src/module/VQMiracleMine/rules/loads";
import {
  VQActivityminecarEventTbl,
  VQActivityminecarShopTbl,
  VQActivityMineCarStandardTbl,
  VQActivityMineCarTbl,
} from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import { sell } from "../../orders";
import type { Player } from "../../Player";
import { drawByPairs, grant, pay } from "../../players";
import { Refused, refuse } from "../../refuse";
import { playerState } from "../../state";
import { type Activity, runningOf } from "../activities/Activity";
import type { ActivityKind } from "../activities/kinds";
import { buyRow, saleOfRow } from "./shops";

const TRIGGER = "VQ_minecar";

/** What the client need not know; the rest is `activityMineCarUserData`. */
const mineOf = playerState("mineCarts", () => ({
  /** The id of the activity for which the carts roll. */
  run: 0,
  /** The events that this layer has had. */
  events: 0,
}));

/** Each run of the activity begins on the first layer. */
export const mineCarts: ActivityKind = {
  // May be called repeatedly: once `run` holds the activity's id it does nothing, so progress is
  // kept. The lists are created anew on each reset because later requests push into them.
  judge({ player, id, isOver }) {
    const mine = mineOf(player);
    if (isOver || mine.run === id) return;
    Object.assign(mine, { run: id, events: 0 });
    const [first] = VQActivityMineCarTbl.getAllCfg();
    const lists = { layerDataArr: [], standardIdArr: [], shopIdArr: [] };
    Object.assign(recordOf(player), { carId: first.id, layer: first.layer, ...lists });
    player.send(recordOf(player));
  },
  // Rewards of goals that are reached but not claimed. A record left from another run owes nothing
  // for this one. The goals are not marked as claimed here.
  owed({ player, id }) {
    const record = recordOf(player);
    if (mineOf(player).run !== id) return [];
    return VQActivityMineCarStandardTbl.getAllCfg()
      .filter((goal) => !record.standardIdArr.includes(goal.id) && isGoalReached(goal, record))
      .flatMap(({ reward }) => reward);
  },
};

export function miracleMine(server: GameServer): void {
  server.onRecord(ActivityMineCarRandomLayerC2GS, (player) => {
    const next = nextRow(player);
    // A row whose `train` is 0 opens a new layer and has to be asked for with the other message,
    // which in turn refuses all other rows.
    if (next.train === 0) refuse(Refused.BadRequest);
    // Paying comes before the draw, since drawing already adds to the layer's event count and a
    // refusal must leave that alone.
    player.send(pay(player, next.costitem));
    const layerData = sendRow(player, next);
    const record = recordOf(player);
    record.carId = next.id;
    record.layerDataArr.push(layerData);
    // Each load is granted by itself, so the client gets one delta per load.
    const rewardArr = loadsOf(layerData).map((load) => grant(player, load));
    player.send(ActivityMineCarRandomLayerGS2C.with({ carId: next.id, layerData, rewardArr }));
  });

  server.onRecord(ActivityMineCarNextLayerC2GS, (player) => {
    const next = nextRow(player);
    if (next.train !== 0) refuse(Refused.BadRequest);
    player.send(pay(player, next.costitem));
    const record = recordOf(player);
    // Entering a layer draws no carts; it makes room for new rows and a new event allowance.
    // Claimed goals and the shop list stay, as they belong to the whole run.
    Object.assign(record, { carId: next.id, layer: record.layer + 1, layerDataArr: [] });
    mineOf(player).events = 0;
    player.send(record);
  });

  server.onRecord(ActivityMineCarStandardRewardC2GS, (player, { standardId }) => {
    requireOpen(player);
    const record = recordOf(player);
    const goal = VQActivityMineCarStandardTbl.getCfg(standardId) ?? refuse(Refused.BadRequest);
    if (record.standardIdArr.includes(standardId)) refuse(Refused.AlreadyClaimed);
    if (!isGoalReached(goal, record)) refuse(Refused.ConditionUnmet);
    // Noted in the record so that a second request for the same goal is refused.
    record.standardIdArr.push(standardId);
    const rewardArr = [grant(player, goal.reward)];
    player.send(ActivityMineCarStandardRewardGS2C.with({ standardId, rewardArr }));
  });

  server.onRecord(ActivityMineCarShopBuyC2GS, (player, { shopId }) => {
    requireOpen(player);
    buyRow(player, VQActivityminecarShopTbl.getCfg(shopId), recordOf(player));
    player.send(recordOf(player));
  });

  // Gives `undefined` when no shop row has this recharge id or the activity is not running. The
  // record is handed over as a function, so it is looked up at the time of use.
  sell(server, (player, { id }) => {
    const row = VQActivityminecarShopTbl.getAllCfg().find(({ recharge_id }) => recharge_id === id);
    const mine = running(player);
    if (!row || !mine) return undefined;
    return saleOfRow(
      row,
      () => recordOf(player),
      () => player.send(recordOf(player)),
      mine.data.eT,
    );
  });
}

const recordOf = ({ data }: Player) => data.activityMineCarUserData;

const running = (player: Player): Activity | undefined =>
  runningOf(player).find(({ row, isOver }) => row.trigger === TRIGGER && !isOver);

/**
 * Call this before reading the record: the first request of a new run would otherwise work with
 * the old run's layer and lists.
 */
function requireOpen(player: Player): void {
  const activity = running(player) ?? refuse(Refused.Ended);
  mineCarts.judge?.(activity);
}

/**
 * Refuses when the current row is not in the table or has no successor.
 */
function nextRow(player: Player): VQActivityMineCarTbl {
  requireOpen(player);
  const now = VQActivityMineCarTbl.getCfg(recordOf(player).carId);
  return (now && nextCarOf(now)) ?? refuse(Refused.BadRequest);
}

/**
 * Draws a row without sending or storing it; the caller does both. Index 0 reads column `car1`,
 * and the cast merely lets the computed name pass the type check. Events are drawn last because
 * their number depends on the run.
 */
function sendRow(player: Player, row: VQActivityMineCarTbl): ActivityMineCarLayerData {
  const { chance } = player;
  const spotIdArr = Array.from({ length: CARTS }, (_, x) =>
    drawByPairs(chance, row[`car${x + 1}` as "car1"] ?? []),
  );
  const xArr = runIn(spotIdArr);
  const eventIdArr = drawEvents(player, row.layer, xArr.length);
  return ActivityMineCarLayerData.with({ carId: row.id, spotIdArr, xArr, eventIdArr });
}

/** One for each cart of a run. A row and a layer have only so many that change something. */
function drawEvents(player: Player, layer: number, carts: number): MineCarEvent[] {
  const mine = mineOf(player);
  const row = VQActivityminecarEventTbl.getCfg(layer);
  // With 2 allowed per row, 5 per layer and 4 already had, 1 is left. A layer without a row in the
  // table gets 0, so all its carts stay without an event.
  let left = Math.min(row?.singal_max_count ?? 0, (row?.layer_max_count ?? 0) - mine.events);
  return Array.from({ length: carts }, () => {
    const event = left > 0 ? drawByPairs(player.chance, row?.event_weight) : MineCarEvent.None;
    // Drawing `None` costs nothing of the allowance, so a later cart of the run can still get an
    // event. Once nothing is left, the remaining carts get `None` without a draw.
    if (event === MineCarEvent.None) return event;
    left--;
    mine.events++;
    return event;
  });
}
