import { single } from "../../../single";
import { VQGuildWorldActivityTbl } from "../../../tbl";
import { SECONDS_PER_DAY } from "../../../utils/calendar";
import { ServerTime } from "../../../utils/ServerTime";
import { mayEnter } from "../mayEnter";
import { GuildActivity } from "../rules/activities";
import { VqGuildActivityData } from "./VqGuildActivityData";

/** The timed activities of the guild's world, in the order in which they are shown. */
export class VqGuildActivityManager {
  static get ins(): VqGuildActivityManager {
    return single(VqGuildActivityManager);
  }

  /** Those whose hours are not their row's, by id. */
  private readonly special: Partial<Record<number, typeof VqGuildActivityData>> = {};
  private held: VqGuildActivityData[] = [];

  /** For a mode with hours of its own. The main screen may have asked for the list before. */
  setSpecial(activityId: number, kind: typeof VqGuildActivityData): void {
    this.special[activityId] = kind;
    this.held = [];
  }

  get activities(): readonly VqGuildActivityData[] {
    // The tables may come after the manager.
    if (this.held.length === 0)
      this.held = VQGuildWorldActivityTbl.getAllCfg()
        .filter(({ show }) => show)
        .toSorted((a, b) => a.order - b.order)
        .map((row) => new (this.special[row.id] ?? VqGuildActivityData)(row));
    return this.held;
  }

  getById(activityId: number): VqGuildActivityData | undefined {
    return this.activities.find(({ tbl }) => tbl.id === activityId);
  }

  /** Whether it runs today. */
  checkOpen(activityId: number): boolean {
    return this.getById(activityId)?.isDayOpen() ?? false;
  }

  /** What runs now and lets the player in; the first of them stands first in the list. */
  getRunning(): VqGuildActivityData | undefined {
    return this.activities.find((one) => mayEnter(one.tbl.uiName, false) && one.isRunning());
  }

  /** The mirage is not here yet, and comes tomorrow. */
  isMiragePreview(): boolean {
    const mirage = this.getById(GuildActivity.Mirage);
    const tomorrow = ServerTime.serverTime + SECONDS_PER_DAY;
    return mirage !== undefined && !mirage.isDayOpen() && mirage.isDayOpen(tomorrow);
  }

  /** -1 for an activity that is not listed. */
  getIdxByAId(activityId: number): number {
    return this.activities.findIndex(({ tbl }) => tbl.id === activityId);
  }
}
