/*
 * Sells growth funds and pays out their rows. A fund has a free track and two paid ones, each paid
 * one opened by its own product, and keeps the values claimed per track in its bpData entry. A
 * request is turned into pairs of row and track, each pair is judged by fundState, and those due
 * are marked, synced and granted together. Progress is the ship grade, or the stars of a land when
 * the fund belongs to one.
 */
import { PassRewardKind } from "../../../client/message/enums";
import { GetFundGrowthMsg, OneFGData } from "../../../client/message/game/BattlePassMsg";
import type { UserDataGS2C } from "../../../client/message/game/UserDataGS2C";
import {
  ALL_REACHED,
  fundClaimed,
  FundState,
  fundState,
  FundTrack,
  isFundBought,
} from "../../../client/src/module/VQGeneralFund/rules";
import { landOfFund } from "../../../client/src/module/VQMainPass/rules";
import { type ItemPair, VQGrowthFundTbl } from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import { sell } from "../../orders";
import { grant, sync } from "../../players";
import { Refused, refuse } from "../../refuse";
import { starsIn } from "../explore/difficulties";

/**
 * The values of FundTrack also serve as places in the list of rewards further down, so their order
 * must match it.
 */
const { Free, First, Second } = FundTrack;
/** Which tracks a request means. A fund's own kind takes all that the row has for him. */
const TRACKS = new Map<number, readonly FundTrack[]>([
  [PassRewardKind.Free, [Free]],
  [PassRewardKind.Paid, [First, Second]],
  [PassRewardKind.All, [Free, First, Second]],
  [PassRewardKind.Fund, [Free, First, Second]],
]);

/** Funds are bought once, and pay as the role's grade passes their rows; those of the lands by their stars. */
export function funds(server: GameServer): void {
  sell(server, (player, { id }) => {
    const row = VQGrowthFundTbl.getAllCfg().find(
      ({ rechargeid1, rechargeid2 }) => rechargeid1 === id || rechargeid2 === id,
    );
    if (!row) return undefined;
    const track = row.rechargeid1 === id ? First : Second;
    const held = player.data.bpData.getFGByType(row.type)?.[0];
    return {
      refusal: isFundBought(held, track) ? Refused.SoldOut : undefined,
      deliver() {
        // The entry is made on delivery, so merely asking for the product leaves no empty fund
        // behind.
        const fund = fundOf(player.data, row.type);
        if (track === First) fund.pay1 = 1;
        else fund.pay2 = 1;
        sync(player, "bpData");
        return track === First ? row.rechargereward1 : row.rechargereward2;
      },
    };
  });

  server.onRecord(GetFundGrowthMsg, (player, { type, rType, value }) => {
    const { data } = player;
    const tracks = TRACKS.get(rType) ?? refuse(Refused.BadRequest);
    // Both the kind and the value must say so; otherwise just the rows with exactly this value are
    // looked at.
    const takesAll = rType === PassRewardKind.All && value === ALL_REACHED;
    const rows = VQGrowthFundTbl.getCfgAll(type).filter(
      ({ typevalue }) => takesAll || typevalue === value,
    );
    if (rows.length === 0) refuse(Refused.BadRequest);
    const held = data.bpData.getFGByType(type)?.[0];
    const land = landOfFund(type);
    const reached = land > 0 ? starsIn(player, land) : data.shipGrade;
    // Three rows asked for on all three tracks give nine pairs, each with a state of its own.
    const asked = rows.flatMap((row) =>
      tracks.map((track) => ({ row, track, state: fundState(held, row, track, reached) })),
    );
    const due = asked.filter(({ state }) => state === FundState.CanReceive);
    if (due.length === 0) {
      const isClaimed = asked.some(({ state }) => state === FundState.Received);
      // He has just claimed the last by itself.
      if (isClaimed && takesAll) return;
      refuse(isClaimed ? Refused.AlreadyClaimed : Refused.ConditionUnmet);
    }

    const fund = fundOf(data, type);
    // Each value is noted in the claimed list of its own track, so buying a paid track later still
    // leaves its rewards open on rows whose free one is gone.
    for (const { row, track } of due) (fundClaimed(fund, track) as number[]).push(row.typevalue);
    // The track picks its reward by place: normal, reward1, reward2. A row without one on that
    // track adds nothing.
    const rewards = due.flatMap(
      ({ row, track }): ItemPair[] => [row.rewardNormal, row.reward1, row.reward2][track] ?? [],
    );
    sync(player, "bpData");
    player.send(grant(player, rewards));
  });
}

function fundOf({ bpData }: UserDataGS2C, type: number): OneFGData {
  const held = bpData.getFGByType(type)?.[0];
  if (held) return held;
  const fund = OneFGData.with({ type });
  // The new entry is pushed before it is returned, so what callers write to it stays with the
  // player.
  bpData.fgArr.push(fund);
  return fund;
}
