/*
 * Feeds the beast for awakening levels and for bloodline nodes. Both commands go through feed,
 * which repeats one step on a draft of the beast, charges for the steps that worked and then
 * writes the draft back. Bloodline feeding also hands out talent points for nodes that have become
 * full. The commands end in regrow, so attributes and skills match the new state before the reply
 * is built.
 */
import { type DogzData, eCmdType, toJson } from "../../../client/message/commands";
import {
  branchRows,
  isBloodlineOpen,
  isNodeFull,
} from "../../../client/src/manager/DataCenter/rules/beast";
import {
  type ItemPair,
  VQMythicalAnimalsAwakeTbl,
  VQMythicalAnimalsBloodNodeTbl,
  type VQMythicalAnimalsBloodTbl,
  VQMythicalAnimalsSettingTbl as Settings,
} from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import type { Player } from "../../Player";
import { drawByWeights, grant, pay, times } from "../../players";
import { Refused, refuse } from "../../refuse";
import { wholeNumber } from "../../requests";
import { regrow, wokenBeastOf } from "./state";

/**
 * Upper bound for the feedings in one request, and so for the rounds of the loop in feed.
 */
const MOST_AT_ONCE = 100;

/** Awakening and bloodlines: each feeding gives a drawn amount to something that is not full. */
export function feeding(server: GameServer): void {
  server.onCommand(eCmdType.dogzAwake, (player, [wanted]) => {
    const used = feed(player, wanted, Settings.awake_item, (draft) => awaken(player, draft));
    // The stored map becomes rows of group, experience and level.
    const groups = Object.entries(wokenBeastOf(player).awake).map(
      ([group, state]): [number, number, number] => [Number(group), ...state],
    );
    const { prop, skill } = regrow(player);
    return { numbers: [used], texts: [toJson(groups), prop, skill] };
  });

  server.onCommand(eCmdType.dogzBlood, (player, [type, subtype, wanted]) => {
    const beast = wokenBeastOf(player);
    const nodes = branchRows(type, subtype) ?? refuse(Refused.BadRequest);
    if (!isBloodlineOpen(beast, player.data.dogzMsg.stage, type)) refuse(Refused.ConditionUnmet);
    feed(player, wanted, Settings.blood_level, (draft) => feedNode(player, draft, nodes));
    // Runs after feed, when the fed nodes are already written to the real beast.
    giveTalentPoints(player, nodes);
    const { prop, skill } = regrow(player);
    return { texts: [toJson(beast.blood), prop, skill] };
  });
}

/** Feeds until `step` finds everything full, and takes the price of the feedings that were used. */
function feed(
  player: Player,
  wanted: number,
  price: ItemPair[] | undefined,
  step: (draft: DogzData) => boolean,
): number {
  const beast = wokenBeastOf(player);
  const most = wholeNumber(wanted, 1, MOST_AT_ONCE);
  // The steps change a copy, so if the payment throws, the real beast keeps its old state.
  const draft = structuredClone(beast);
  let used = 0;
  // If 10 are wanted and everything is full after 4, used is 4 and the player pays for 4.
  while (used < most && step(draft)) used++;
  if (used === 0) refuse(Refused.TopLevel);
  player.send(pay(player, times(price, used)));
  // Copies the fields into the same object, so callers holding the beast see the result. Its
  // nested objects are replaced, so read them again after feeding.
  Object.assign(beast, draft);
  return used;
}

function awaken({ chance }: Player, { awake }: DogzData): boolean {
  // A function and not a stored list, because the levels it compares with rise in the loop below.
  // It finds the row of the next level for each skill that still has one.
  const nextRows = () =>
    VQMythicalAnimalsAwakeTbl.getAllCfg().filter(
      (row) => row.level === (awake[row.skillid]?.[1] ?? 0) + 1,
    );
  if (nextRows().length === 0) return false;
  const { skillid } = chance.pick(nextRows());
  const state = (awake[skillid] ??= [0, 0]);
  state[0] += drawByWeights(chance, Settings.awake_exp, Settings.awake_weight);
  // One draw can pass several levels. At 30 experience on level 2, a draw of 50 makes 80; a next
  // level costing 60 leaves 20 on level 3, and the loop looks at the level after that. At the last
  // level the surplus is dropped.
  for (;;) {
    const next = nextRows().find((row) => row.skillid === skillid);
    if (!next) state[0] = 0;
    if (!next || state[0] < next.exp) return true;
    state[0] -= next.exp;
    state[1]++;
  }
}

function feedNode(
  { chance }: Player,
  beast: DogzData,
  nodes: VQMythicalAnimalsBloodTbl[],
): boolean {
  const open = nodes.filter((row) => !isNodeFull(beast, row));
  if (open.length === 0) return false;
  const { type, subtype, group, id, node } = chance.pick(open);
  // Creates the missing steps of the path. The entry is an array so its number can be changed in
  // place.
  const entry = ((((beast.blood[type] ??= {})[subtype] ??= {})[group] ??= {})[id] ??= [0]);
  // A node stores one running total over all its levels. With 100 experience a level and 5 levels
  // the cap is 500, so 480 plus a draw of 40 stays at 500.
  const full =
    VQMythicalAnimalsBloodNodeTbl.getMaxExp(type, node) *
    VQMythicalAnimalsBloodNodeTbl.getMaxLv(type, node);
  entry[0] = Math.min(
    entry[0] + drawByWeights(chance, Settings.blood_exp, Settings.blood_weight),
    full,
  );
  return true;
}

function giveTalentPoints(player: Player, nodes: VQMythicalAnimalsBloodTbl[]): void {
  const beast = wokenBeastOf(player);
  let points = 0;
  for (const row of nodes) {
    // talentGet records which nodes have paid. Testing for the key, not the value, also counts
    // nodes that gave 0 points.
    if (row.id in beast.talentGet || !isNodeFull(beast, row)) continue;
    beast.talentGet[row.id] =
      VQMythicalAnimalsBloodNodeTbl.getNode(row.type, row.node)?.talent_point ?? 0;
    points += beast.talentGet[row.id];
  }
  if (points === 0) return;
  const inv = grant(player, [[Settings.talent_point ?? 0, points]]);
  // Pushed on its own, apart from the reply to the feeding command.
  player.push(eCmdType.dogzTalentPoint, { texts: [toJson(inv), toJson(beast.talentGet)] });
}
