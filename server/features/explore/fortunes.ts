import {
  type ItemPair,
  VQExploreEventFuYuanTbl,
  VQExploreEventFuYuanTriggerTbl,
} from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import type { Player } from "../../Player";
import { drawByWeights, times as timesOver } from "../../players";
import { playerState } from "../../state";
import { magnified } from "./steps";

const todayOf = playerState("fortunes", () => ({ explorations: 0, granted: [] as number[] }));

/** A few times a day an immortal joins the player for some points of the line. */
export function fortunes(server: GameServer): void {
  server.onNewDay((player) => Object.assign(todayOf(player), { explorations: 0, granted: [] }));
}

/** What the running fortune makes of a point's drops. */
export function fortunateLoot({ data }: Player, drawn: ItemPair[], times: number): ItemPair[] {
  const row = VQExploreEventFuYuanTbl.getCfg(data.vq_exploreChapterData.fuyuanId);
  if (!row) return drawn;
  const gifts = timesOver([...(row.itemLoot ?? []), ...(row.goldSet ?? [])], times);
  return [...drawn.map((pair) => magnified(pair, row.monsterLootChange)), ...gifts];
}

/** A point uses the fortune up by one. The next comes after a point without one, at the earliest. */
export function countFortuneStep(player: Player, times: number): void {
  const progress = player.data.vq_exploreChapterData;
  const today = todayOf(player);
  today.explorations += times;
  if (progress.fuyuanId) {
    if (--progress.fuyuanCount <= 0) progress.fuyuanId = progress.fuyuanCount = 0;
    return;
  }
  const trigger = VQExploreEventFuYuanTriggerTbl.getCfg(today.granted.length + 1);
  if (!trigger || today.explorations < trigger.explore_val) return;
  const pool = trigger.fuYuanPool.flatMap((id) => VQExploreEventFuYuanTbl.getCfg(id) ?? []);
  const weights = pool.map(({ id, maxTrigger }, at) =>
    today.granted.filter((one) => one === id).length < maxTrigger ? trigger.TriggerWeights[at] : 0,
  );
  const row = drawByWeights(player.chance, pool, weights);
  today.granted.push(row.id);
  progress.fuyuanId = row.id;
  progress.fuyuanCount = row.times;
}
