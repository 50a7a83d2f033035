/*
 * Watches the steps explored in an activity and records the levels that they open, until the
 * player has looked at them. When activity data changes, the level is worked out from the rows and
 * compared with the last one seen. That last level lives in memory, while the list of new levels
 * goes into the custom data of `DC`. Changing the list raises events, by which the page and the
 * dots follow. The watching starts with the constructor, so nothing is noticed before `ins` is
 * first used.
 */
import { CustomIndexEm, CustomKey } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { single } from "../../single";
import { VQActivity1Tbl } from "../../tbl";
import { entriesOfNode, type PageEntry } from "../VQActivity/entries";
import { VQActivityManager } from "../VQActivity/VQActivityManager";
import type { VQActivityNode } from "../VQActivity/VQActivityNode";

/** A level that has opened since the player looked, by the activity's unique id. */
interface NewTier {
  id: number;
  level: number;
}

/** The treasures of one level. */
export interface Tier {
  arr: PageEntry[];
  unlock: boolean;
  /** Steps explored. */
  need: number;
}

const { VQRareTreasure } = CustomIndexEm;
const { rareTreasureLevel } = CustomKey;
const TIER = 100;

/** Notes the levels of the treasure shelf that open while the player explores. */
export class VQRareTreasureMgr {
  static get ins(): VQRareTreasureMgr {
    return single(VQRareTreasureMgr);
  }

  private readonly levels = new Map<number, number>();

  constructor() {
    E.ins.on(EventName.ACTIVITY_DATA_CHANGE, this, this.watch);
  }

  get newTiers(): NewTier[] {
    return DC.getCustomData<NewTier[]>(VQRareTreasure, rareTreasureLevel) ?? [];
  }

  isNew(id: number, level: number): boolean {
    return this.newTiers.some((one) => one.id === id && one.level === level);
  }

  /**
   * Returns without an event if the level was not listed. The page calls this while showing itself
   * and redraws on that event, so an event each time would keep it going.
   */
  clearNew(id: number, level: number): void {
    const tiers = this.newTiers;
    const others = tiers.filter((one) => one.id !== id || one.level !== level);
    if (others.length === tiers.length) return;
    this.setNew(others);
  }

  private watch(): void {
    for (const { id, clientkey } of VQActivity1Tbl.getAllCfg()) {
      if (clientkey !== "VQRareTreasureLevelView") continue;
      const node = VQActivityManager.ins.getNodeByCfgId(id);
      if (node) this.note(node);
    }
  }

  private note(node: VQActivityNode): void {
    const level = levelOf(tiersOf(node));
    // On first sight the current level is its own predecessor, so levels that were open already
    // are not reported as new.
    const before = this.levels.get(node.id) ?? level;
    this.levels.set(node.id, level);
    if (level <= before) return;
    // A jump from 2 to 4 lists 3 and 4, so no level in between is missed.
    const opened = Array.from({ length: level - before }, (_, i) => ({
      id: node.id,
      level: before + i + 1,
    }));
    this.setNew([...this.newTiers, ...opened]);
  }

  private setNew(tiers: NewTier[]): void {
    // Stored before the events, because their listeners read the list again.
    DC.setCustomData(VQRareTreasure, rareTreasureLevel, tiers);
    E.ins.event(EventName.VQ_RARE_TREASURE_LEVEL_CHANGED);
    E.ins.event(EventName.ON_ACTiVITY_RERREFRESH); // the ways to it have their dots, too
  }
}

export function tiersOf(node: VQActivityNode): Tier[] {
  const tiers: Tier[] = [];
  for (const entry of entriesOfNode(node)) {
    // The hundreds of `childId` give the level: 203 leads to index 1, the second tier.
    const at = Math.floor(entry.row.childId / TIER) - 1;
    const need = entry.row.value ?? 0;
    const unlock = node.activityData.allCount >= need;
    // The first row of a tier sets its `need` and `unlock`; those of later rows are not looked at.
    (tiers[at] ??= { arr: [], unlock, need }).arr.push(entry);
  }
  // Closes the gaps left by unused hundreds. Levels are thus places in the result: with rows in
  // the 100s and 300s alone, the latter are level 2.
  return tiers.filter(Boolean);
}

/**
 * A count of open tiers, which is also the highest open level as long as `need` rises from tier to
 * tier.
 */
export const levelOf = (tiers: Tier[]): number => tiers.filter(({ unlock }) => unlock).length;
