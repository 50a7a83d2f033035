/*
 * Opens chests out of the dealt layer and, once that layer is empty, deals the next. `judge` makes
 * sure that a layer lies in `numArr`, on which `act` then draws, pays and gives. The reward for
 * emptying a layer is claimed apart from the chests, and `claimLayer` and `owed` find it through
 * the same `openRewards`.
 */
import { enumInvZ7Z8Str } from "../../../client/message/enums";
import { nextChests } from "../../../client/src/module/VQActivityDraws/rules/boards";
import { DrawAction, openLayers } from "../../../client/src/module/VQActivityDraws/rules";
import { VQActivityboxTbl } from "../../../client/src/tbl";
import { drawRow, grant, times } from "../../players";
import { Refused, refuse } from "../../refuse";
import { wholeNumber } from "../../requests";
import type { Activity } from "./Activity";
import { giveDrawn, payForDraws, recordsOf } from "./draws";
import type { ActivityKind } from "./kinds";

const FIRST_LAYER = 1;

/**
 * Layers of closed chests. `numArr` begins with the row of the layer, then come the open chests;
 * `allCount` are the layers emptied, `strArr` those whose reward was taken.
 */
export const drawBoxes: ActivityKind = {
  judge(activity) {
    if (activity.data.numArr.length === 0) deal(activity, FIRST_LAYER);
  },
  act(activity, entry, { type, text }) {
    if (type === DrawAction.Record) return recordsOf(activity);
    if (type === DrawAction.Claim) return claimLayer(activity, text);
    const { player, data } = activity;
    // `opened` is a copy, so the draws below can add to it before anything is stored.
    const [id, ...opened] = data.numArr;
    const row = VQActivityboxTbl.getCfg(id) ?? refuse(Refused.Outdated);
    // No more than the closed chests: with four in the row and two open, 2 is the most.
    const amount = wholeNumber(Number(text || 1), 1, row.reward.length - opened.length);
    payForDraws(activity, times(entry.row.cost?.slice(0, 1), amount));

    // Read before `allCount` moves on, so the answer names the layer of these chests even when the
    // last one deals a new layer.
    const layer = data.allCount + 1;
    const chests = Array.from({ length: amount }, () => {
      // `nextChests` must see the chests opened earlier in the same request, so `opened` grows
      // with each draw.
      const { chest } = drawRow(player.chance, nextChests(row, opened));
      opened.push(chest);
      return chest;
    });
    activity.set(entry, { count: entry.data.count + amount });
    if (opened.length < row.reward.length) activity.setAll({ numArr: [id, ...opened] });
    else {
      activity.setAll({ allCount: layer });
      deal(activity, row.next_post);
    }
    giveDrawn(
      activity,
      chests.map((chest) => row.reward[chest]),
      enumInvZ7Z8Str.activityBox,
    );
    return `${layer},${chests.at(-1)}`;
  },
  owed: (activity) => openRewards(activity).flatMap(({ reward }) => reward),
};

/**
 * Several rows may fit one layer of the box, and chance picks among them. Storing the ID alone
 * also forgets the chests opened before.
 */
function deal(activity: Activity, layer: number): void {
  const box = activity.entries[0]?.row.value;
  const rows = VQActivityboxTbl.getAllCfg().filter(
    ({ box_ID, layer_ID }) => box_ID === box && layer_ID === layer,
  );
  activity.setAll({ numArr: [drawRow(activity.player.chance, rows).ID] });
}

function claimLayer(activity: Activity, code: string): string {
  const { player, data } = activity;
  // Asked first, so that a second claim gets its own refusal and not that of a layer still closed.
  if (data.strArr.includes(code)) refuse(Refused.AlreadyClaimed);
  const row = openRewards(activity).find(({ layer }) => String(layer) === code);
  if (!row) refuse(Refused.ConditionUnmet);
  activity.setAll({ strArr: [...data.strArr, code] });
  player.send(grant(player, row.reward));
  return code;
}

const openRewards = ({ entries, data }: Activity) => openLayers(entries[0]?.row.value ?? 0, data);
