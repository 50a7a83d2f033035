import type { Activity1Data } from "../../../message/game/ActivityMsg";
import type { VQActivity1Tbl } from "../../tbl";
import type { VQActivityHall } from "./VQActivityHall";

/** A view that shows an activity. */
export interface ActivityView {
  readonly destroyed?: boolean;
  refresh?(node: VQActivityNode): void;
}

/**
 * One of the player's activities, with its row and its place. It lives as long as the activity, also
 * over a cut line.
 */
export class VQActivityNode {
  hall: VQActivityHall | undefined;
  private page: ActivityView | undefined;

  constructor(
    public activityData: Activity1Data,
    public config: VQActivity1Tbl,
  ) {}

  get id(): number {
    return this.activityData.id;
  }

  get cfgId(): number {
    return this.activityData.cfgId;
  }

  get pos(): number {
    return this.config.pos;
  }

  /** In the server's seconds. */
  isOpenAt(time: number): boolean {
    return this.activityData.sT <= time && time < this.activityData.rT;
  }

  bindPage(page: ActivityView): void {
    this.page = page;
  }

  unbindPage(): void {
    this.page = undefined;
  }

  /** A page that is a window of its own is closed by the player. */
  dropClosedPage(): void {
    if (this.page?.destroyed) this.unbindPage();
  }

  refreshPage(): void {
    this.page?.refresh?.(this);
  }
}
