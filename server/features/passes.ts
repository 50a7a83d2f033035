/*
 * Runs the battle passes: each kind has one pass at a time, which measures progress since it began
 * and gives way to its next group when its time is up. Progress is the growth of the player's
 * lasting counters over the totals noted in `sinceOf`, so nothing has to be counted separately.
 * `refresh` does both the changeover and the update, on a new day and after answers. Claims, the
 * changeover and the worth shown for an order all collect rewards through `takeReward`, which
 * marks levels as taken.
 */
import { enumBPType, PassRewardKind, ServerCounter } from "../../client/message/enums";
import { type GetBPRewardMSG, OneBPBase, OneBPData } from "../../client/message/game/BattlePassMsg";
import { mergePairs } from "../../client/src/module/item/rules";
import {
  PASS_COUNTERS,
  PASS_NAMES,
  PASSES_FUNCTION,
  PassState,
  passState,
} from "../../client/src/module/VQBattlePass/rules";
import { type ItemPair, type PassLevel, VQBattlePassHelper } from "../../client/src/tbl";
import { dayStart, SECONDS_PER_DAY } from "../../client/src/utils/calendar";
import type { GameServer } from "../GameServer";
import { sell } from "../orders";
import type { Player } from "../Player";
import { grant, hasEarnedFunction, sync } from "../players";
import { Refused, refuse } from "../refuse";
import { resetTime } from "../resetTime";
import { playerState } from "../state";
import { sendMail } from "./mails";

/**
 * The mail for rewards left over when a pass ends.
 */
const LEFT_MAIL = 5000;
const { Free, Paid } = PassRewardKind;
/**
 * Object keys are strings, so they are turned back into numbers before serving as kinds.
 */
const kinds = Object.keys(PASS_COUNTERS).map(Number) as enumBPType[];

/** The totals when each pass began, by its kind. */
const sinceOf = playerState("passes", () => ({}) as Record<number, number>);

/** Each pass runs for its days from the morning on which its function opened, then its next group follows. */
export function passes(server: GameServer): void {
  server.onNewDay((player) => {
    if (!player.isResident) refresh(player);
  });
  server.onAnswered((player) => {
    if (!player.isResident) refresh(player);
  });
  sell(server, (player, { id }) => {
    // The product stands on the first level of a group, so only the group that he holds now can be
    // bought.
    const pass = player.data.bpData.bpArr.find((one) => levelsOf(one)[0]?.rechargeid === id);
    if (!pass) return undefined;
    return {
      refusal: pass.pay === 1 ? Refused.SoldOut : undefined,
      // Gives no goods: being paid opens the second track, whose levels are then claimed one by
      // one.
      deliver() {
        pass.pay = 1;
        sync(player, "bpData");
        return [];
      },
      term: {
        endsAt: pass.eT,
        // Marks a copy as paid and adds up what could be claimed from the paid track at once. At
        // level 3 with nothing claimed there, that is the paid rewards of the levels already
        // reached.
        worth() {
          const bought = Object.assign(pass.copyOne(), { pay: 1 });
          return levelsOf(bought).flatMap((row) => takeReward(bought, row, Paid));
        },
      },
    };
  });
}

/** Claims a level of one of them. The client keeps the answer's level as claimed. */
export function claimPass(player: Player, { type, group, lv, rType }: GetBPRewardMSG): void {
  const pass = player.data.bpData.getBPByType(type)?.[0];
  // The group must match too, or a request meant for an ended pass would claim from the one that
  // followed.
  if (!pass || pass.group !== group || pass.eT <= player.server.now) refuse(Refused.Outdated);
  const row = levelsOf(pass).find(({ level }) => level === lv);
  if (!row || ![Free, Paid, PassRewardKind.All].includes(rType)) refuse(Refused.BadRequest);
  const tracks = ([Free, Paid] as const).filter(
    (kind) => rType === PassRewardKind.All || rType === kind,
  );
  const states = tracks.map((kind) => passState(pass, row, kind));
  // One claimable track is enough. If none is, the answer tells a reward already taken from a
  // level not yet reached or not paid for.
  if (!states.includes(PassState.CanReceive))
    refuse(states.includes(PassState.Recevied) ? Refused.AlreadyClaimed : Refused.ConditionUnmet);
  const rewards = tracks.flatMap((kind) => takeReward(pass, row, kind));
  player.send(grant(player, rewards));
}

const levelsOf = ({ type, group }: OneBPBase): PassLevel[] =>
  VQBattlePassHelper.getCfgArr(type, group);

/**
 * Gives nothing unless the level can be received on that track, so callers may pass every level
 * and both tracks. It notes the level on the pass but grants nothing itself.
 */
function takeReward(pass: OneBPData, row: PassLevel, kind: typeof Free | typeof Paid): ItemPair[] {
  if (passState(pass, row, kind) !== PassState.CanReceive) return [];
  (kind === Paid ? pass.r1Arr : pass.rnArr).push(row.level);
  return kind === Paid ? row.rewardAdv : row.rewardNormal;
}

function refresh(player: Player): void {
  const { data, server } = player;
  if (!hasEarnedFunction(player, PASSES_FUNCTION, server.now)) return;
  let hasBegun = false;
  for (const type of kinds) {
    const held = data.bpData.getBPByType(type)?.[0];
    // `begin` stands before the `||` on purpose: the other way round, the first pass to begin
    // would keep the later kinds from beginning.
    if (!held || held.eT <= server.now) hasBegun = begin(player, type, held) || hasBegun;
  }
  // A new pass sends the whole record, with progress on the other kinds left to the next refresh.
  // Otherwise only passes whose value has moved are sent.
  if (hasBegun) return sync(player, "bpData");
  for (const type of kinds) {
    const pass = data.bpData.getBPByType(type)?.[0];
    if (!pass) continue;
    // With a total of 45 now and 40 noted at the start, the pass stands at 5.
    const value = totalOf(player, type) - (sinceOf(player)[type] ?? 0);
    if (value === pass.value) continue;
    count(pass, value);
    player.send(new OneBPBase().copydata(pass));
  }
}

/** What was reached on the last one and not taken goes by mail. */
function begin(player: Player, type: enumBPType, last: OneBPData | undefined): boolean {
  const { data, server } = player;
  const next = (last?.group ?? 0) + 1;
  // After the last group it starts over: if group 3 ends and there is no group 4, group 1 follows.
  const group = VQBattlePassHelper.getCfgArr(type, next).length > 0 ? next : 1;
  const days = VQBattlePassHelper.getCfgArr(type, group).at(0)?.days;
  // Without a length nothing begins, and the old pass stays where it is with its rewards unsent.
  if (!days) return false;
  if (last) {
    // Must be collected before the old pass is removed, as its levels and claims are read from it.
    // Only rewards still open on either track are taken.
    const left = levelsOf(last).flatMap((row) =>
      ([Free, Paid] as const).flatMap((kind) => takeReward(last, row, kind)),
    );
    const reward = mergePairs(left);
    const isPaid = last.pay === 1;
    if (left.length > 0)
      sendMail(player, LEFT_MAIL, { values: [PASS_NAMES[type]], reward, isPaid });
    data.bpData.bpArr.splice(data.bpData.bpArr.indexOf(last), 1);
  }
  // Counted from the start of the game's day, not from this moment, so a pass of 7 days begun in
  // the afternoon ends with the seventh reset after that morning's.
  const eT = dayStart(server.now, resetTime()) + days * SECONDS_PER_DAY;
  const pass = OneBPData.with({ type, group, eT });
  data.bpData.bpArr.push(pass);
  // The day on which it begins is a day come.
  const isByDays = PASS_COUNTERS[type]?.includes(ServerCounter.LoginDays);
  // For a pass by login days the start is set one lower: at a total of 40 it notes 39, so the
  // value is 1 today and 2 at a total of 41. Other kinds start at 0.
  sinceOf(player)[type] = totalOf(player, type) - Number(isByDays);
  count(pass, Number(isByDays));
  return true;
}

/**
 * The level is the last one whose `exp` is reached, so levels must stand in rising order. Below
 * the first it is 0.
 */
function count(pass: OneBPData, value: number): void {
  pass.value = value;
  pass.lv = levelsOf(pass).findLast(({ exp }) => exp <= value)?.level ?? 0;
}

/**
 * Some kinds add up several counters; one that the player has not started counts as 0.
 */
function totalOf({ data }: Player, type: enumBPType): number {
  const total = (counter: ServerCounter) => data.achieveData.getType1One(counter, 0)?.[0].val ?? 0;
  return (PASS_COUNTERS[type] ?? []).reduce((sum, counter) => sum + total(counter), 0);
}
