import { enumStatus, ServerCounter } from "../../../client/message/enums";
import { Activity1Data, type Activity2Data } from "../../../client/message/game/ActivityMsg";
import type { DrawRecord } from "../../../client/src/module/VQActivityDraws/rules";
import { VQActivity1Tbl, VQActivity2Tbl } from "../../../client/src/tbl";
import { dayNumber } from "../../../client/src/utils/calendar";
import type { Player } from "../../Player";
import { redoneOf } from "../../players";
import { resetTime } from "../../resetTime";
import { playerState, storedClass, transientState } from "../../state";

/** What is stored of an activity that a player takes part in. */
export class HeldActivity {
  /** As the client has it. */
  data = new Activity1Data();
  /** The totals of the server's counters when its counts began. */
  since: Record<string, number> = {};
  /** What its kind keeps beyond the record. */
  notes: Record<string, number> = {};
  /** For each find of its drop row: how far he has come on a stretch of steps, and whether he has had it. */
  stretches: { steps: number; isFound: boolean }[] = [];
  /** The last draws, newest first. */
  records: DrawRecord[] = [];
}
storedClass("HeldActivity", HeldActivity);

export const activitiesOf = playerState("activities", () => ({
  held: [] as HeldActivity[],
  /** For activities that begin with a function: when it opened, by row. */
  origins: {} as Record<number, number>,
}));

/** The ids of the activities that the client must hear of. */
const changesOf = transientState((_: Player) => new Set<number>());

/** One entry with its row. */
export interface Entry {
  data: Activity2Data;
  row: VQActivity2Tbl;
}

/** A player's part in a running activity. Made anew for each request, never kept. */
export class Activity {
  constructor(
    readonly player: Player,
    readonly held: HeldActivity,
    readonly row: VQActivity1Tbl,
    private readonly changes = changesOf(player),
    private readonly now = player.server.now,
  ) {}

  get id(): number {
    return this.held.data.id;
  }

  get data(): Activity1Data {
    return this.held.data;
  }

  /** 1 on its first day. */
  get day(): number {
    return dayNumber(this.data.sT, this.now, resetTime());
  }

  /** Nothing counts any more; what has been reached can still be claimed. */
  get isOver(): boolean {
    return this.now >= this.data.eT;
  }

  /** In the order of the sheet. One whose row is gone is left out. */
  get entries(): Entry[] {
    return this.data.children.flatMap((data) => {
      const row = VQActivity2Tbl.getCfg(data.cfgId);
      return row ? [{ data, row }] : [];
    });
  }

  /**
   * How much of a deed was done since its counts began. The day on which they began is a day come. A
   * deed that the tables have named since then counts from now on.
   */
  counted(counter: ServerCounter): number {
    const total = totalOf(this.player, counter);
    return total - (this.held.since[counter] ??= total);
  }

  /** The same without what was taken back and done again, such as the levels of a reverted pet. */
  countedOnce(counter: ServerCounter): number {
    const redone = redoneOf(this.player, counter) - (this.held.since[redoneKey(counter)] ?? 0);
    return this.counted(counter) - redone;
  }

  /** Writes into an entry. The client hears of it after the request, if anything is new. */
  set(entry: Entry, fields: Partial<Pick<Activity2Data, "count" | "status" | "numArr">>): void {
    this.write(entry.data, fields);
  }

  /** The same for the activity itself. */
  setAll(fields: Partial<Pick<Activity1Data, "allCount" | "numArr" | "strArr">>): void {
    this.write(this.data, fields);
  }

  /** What he is ranked by, and since when. */
  setScore(score: number): void {
    if (this.held.notes.score !== score)
      Object.assign(this.held.notes, { score, scoredAt: this.now });
  }

  /** An entry that counts towards a goal: once reached it stays so until it is claimed. */
  reach(entry: Entry, count: number, goal = entry.row.value ?? 0, isOpen = true): void {
    const { status } = entry.data;
    const isReached = status === enumStatus.def0 && isOpen && count >= goal;
    this.set(entry, { count, status: isReached ? enumStatus.kelingqu : status });
  }

  /** In its last second, for trying out what a deed will have brought. Nobody hears of it. */
  foresee(): Activity {
    const { data, since, notes, records } = this.held;
    const held = Object.assign(new HeldActivity(), {
      data: data.copyOne(),
      since: { ...since },
      notes: { ...notes },
      records,
    });
    return new Activity(this.player, held, this.row, new Set(), data.eT - 1);
  }

  private write<T extends object>(record: T, fields: Partial<T>): void {
    const isNew = (key: string) =>
      JSON.stringify(Reflect.get(record, key)) !== JSON.stringify(Reflect.get(fields, key));
    if (!Object.keys(fields).some(isNew)) return;
    Object.assign(record, fields);
    this.changes.add(this.id);
  }
}

/** The activities that the player takes part in, in the order of the sheet. */
export function runningOf(player: Player): Activity[] {
  return activitiesOf(player).held.flatMap((held) => {
    const row = VQActivity1Tbl.getCfg(held.data.cfgId);
    return row ? [new Activity(player, held, row)] : [];
  });
}

/** Lets the counts of an activity begin now. */
export function beginCounting(activity: Activity): void {
  const { held, player, entries, row } = activity;
  const counters = [row.parameterone, ...entries.map((entry) => entry.row.limit)];
  for (const counter of counters)
    if (typeof counter === "number" && counter in ServerCounter)
      Object.assign(held.since, {
        [counter]: totalOf(player, counter),
        [redoneKey(counter)]: redoneOf(player, counter),
      });
  held.since[ServerCounter.Explorations] = totalOf(player, ServerCounter.Explorations);
  held.since[ServerCounter.LoginDays] = totalOf(player, ServerCounter.LoginDays) - 1;
}

/** The ids of what has changed since this was last asked. */
export function takeChanges(player: Player): Set<number> {
  const changes = new Set(changesOf(player));
  changesOf(player).clear();
  return changes;
}

const redoneKey = (counter: number): string => `redone${counter}`;

function totalOf({ data }: Player, counter: number): number {
  return data.achieveData.getType1One(counter, 0)?.[0].val ?? 0;
}
