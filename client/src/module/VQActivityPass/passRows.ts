import { enumStatus } from "../../../message/enums";
import { kindOfEntry, Track } from "../VQActivity/rules";
import { VQActivityManager } from "../VQActivity/VQActivityManager";
import { VQActivityNet } from "../VQActivity/VQActivityNet";
import type { VQActivityNode } from "../VQActivity/VQActivityNode";
import type { PageEntry } from "../VQActivity/entries";
import { PassState } from "../VQBattlePass/rules";
import { type TrackEntry, wayToNext } from "../VQBattlePass/track/PassTrack";
import type { TrackOffer } from "../VQBattlePass/track/TrackPurchaseView";

/** A level of an activity's pass: an entry on either track. */
export interface PassRow {
  value: number;
  free?: PageEntry;
  paid?: PageEntry;
}

/** In the order of their points. */
export function passRowsOf(entries: readonly PageEntry[]): PassRow[] {
  const rows = new Map<number, PassRow>();
  for (const entry of entries) {
    const kind = kindOfEntry(entry.row.id);
    const value = entry.row.value ?? 0;
    if (kind !== Track.Free && kind !== Track.Paid) continue;
    const row = rows.get(value) ?? { value };
    rows.set(value, Object.assign(row, kind === Track.Free ? { free: entry } : { paid: entry }));
  }
  return [...rows.values()].sort((a, b) => a.value - b.value);
}

const stateOf = (entry: PageEntry | undefined): PassState => {
  if (entry?.data.status === enumStatus.yilingqu) return PassState.Recevied;
  return entry?.data.status === enumStatus.kelingqu ? PassState.CanReceive : PassState.NoReceive;
};

/** Every `bigStep`th reward is a great one. `unit` is that of the points: "步". */
export function trackEntriesOf(
  rows: readonly PassRow[],
  points: number,
  { bigStep, unit }: { bigStep: number; unit: string },
): TrackEntry[] {
  const thresholds = rows.map(({ value }) => value);
  return rows.map(({ value, free, paid }, index) => ({
    title: (free ?? paid)?.row.title ?? "",
    need: `${value}${unit}`,
    free: free?.row.bonus ?? [],
    paid: paid?.row.bonus ?? [],
    state0: stateOf(free ?? paid),
    state1: stateOf(paid),
    isBig: (index + 1) % bigStep === 0,
    progress: wayToNext(thresholds, index, points),
  }));
}

/** One tap takes every level that is reached, on both tracks: nothing is left for a quick second one. */
export function claimLevels(page: object, { aId, data }: PageEntry): void {
  VQActivityNet.ins.askFor(page, [aId, data.cfgId], undefined, undefined, { alone: true });
}

/** As the activity stands now. */
export function isPassBought({ id }: VQActivityNode): boolean {
  return (VQActivityManager.ins.getNodeById(id)?.activityData.numArr.length ?? 0) > 0;
}

export function offerOf(rows: readonly PassRow[], points: number, rechargeId: number): TrackOffer {
  return {
    free: rows.flatMap(({ free }) => free?.row.bonus ?? []),
    paid: rows.flatMap(({ paid }) => paid?.row.bonus ?? []),
    dueLevels: rows.filter(({ value }) => value <= points).length,
    rechargeId,
  };
}
